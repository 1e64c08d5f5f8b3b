import { Popover as BasePopover } from '@base-ui/react/popover';
import type { ReactElement, ReactNode } from 'react';
import { classNames } from './classNames';
import { isMobileLayout } from './isMobileLayout';
import { useWindowContext } from './WindowContext';
import styles from './Popover.module.css';

export interface PopoverProps {
  /** The control that opens it: a `Button` or an `IconButton`. */
  trigger: ReactElement;
  /** Its name for assistive technology. */
  label: string;
  children: ReactNode;
  side?: 'top' | 'bottom' | 'left' | 'right';
  align?: 'start' | 'center' | 'end';
  /** Also opens while the pointer rests on the control, and stays while it is over the content. */
  openOnHover?: boolean;
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

export function Popover({
  trigger,
  label,
  children,
  side = 'bottom',
  align = 'center',
  openOnHover,
  open,
  onOpenChange,
  className,
}: PopoverProps) {
  const { overlays } = useWindowContext();
  return (
    <BasePopover.Root
      open={open}
      onOpenChange={(next) => onOpenChange?.(next)}
      // A tap beside it only puts it away: it must not also fold a hand or open a table that lies there.
      modal={isMobileLayout}
    >
      <BasePopover.Trigger render={trigger} openOnHover={openOnHover} delay={150} closeDelay={120} />
      <BasePopover.Portal container={overlays}>
        <BasePopover.Positioner
          className={styles.positioner}
          side={side}
          align={align}
          sideOffset={8}
          collisionPadding={8}
        >
          <BasePopover.Popup className={classNames(styles.popup, className)} aria-label={label}>
            {children}
          </BasePopover.Popup>
        </BasePopover.Positioner>
      </BasePopover.Portal>
    </BasePopover.Root>
  );
}
