import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip';
import type { ReactElement, ReactNode } from 'react';
import { classNames } from './classNames';
import { useWindowContext } from './WindowContext';
import styles from './Tooltip.module.css';

/** After a finger's press the box would only lie in the way. */
const canHover = matchMedia('(hover: hover)').matches;

export interface TooltipProps {
  /** Nothing: the element stands alone. */
  content: ReactNode;
  /** One element that passes on the properties and the reference it is given. */
  children: ReactElement;
  side?: 'top' | 'bottom' | 'left' | 'right';
  /** Milliseconds of rest before it shows. */
  delay?: number;
  followPointer?: boolean;
  /** While what the element opens says more. */
  disabled?: boolean;
  /** On the box, for content that brings its own look. */
  className?: string;
}

/** Only for the eye: a control needs its own name, and text that matters must be reachable without a pointer. */
export function Tooltip(props: TooltipProps) {
  const { content, children, side = 'top', delay = 400, followPointer, disabled, className } = props;
  const { overlays } = useWindowContext();
  const isEmpty = content === null || content === undefined || content === false || content === '';
  if (isEmpty || !canHover) return children;
  return (
    <BaseTooltip.Root trackCursorAxis={followPointer ? 'both' : 'none'} disabled={disabled}>
      <BaseTooltip.Trigger render={children} delay={delay} />
      <BaseTooltip.Portal container={overlays}>
        <BaseTooltip.Positioner side={side} sideOffset={8} collisionPadding={8} className={styles.positioner}>
          <BaseTooltip.Popup className={classNames(styles.popup, className)}>
            {!followPointer && <BaseTooltip.Arrow className={styles.arrow} />}
            {content}
          </BaseTooltip.Popup>
        </BaseTooltip.Positioner>
      </BaseTooltip.Portal>
    </BaseTooltip.Root>
  );
}
