import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip';
import { useEffect, useRef, useState, type MouseEvent, type ReactNode } from 'react';
import { classNames } from './classNames';
import { useWindowContext } from './WindowContext';
import styles from './TooltipArea.module.css';
import tooltip from './Tooltip.module.css';

const DELAY_MS = 400;

interface TooltipAreaProps {
  children: ReactNode;
  className?: string;
}

/**
 * One tooltip for everything inside that bears a text as `data-tooltip`. For long lists, whose rows are built while
 * they scroll: a tooltip of its own for each cell would take most of the time. The first of several lines is a title.
 */
export function TooltipArea({ children, className }: TooltipAreaProps) {
  const { overlays } = useWindowContext();
  const hovered = useRef<HTMLElement | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpen, setIsOpen] = useState(false);

  const close = (): void => {
    clearTimeout(timer.current);
    hovered.current = null;
    setIsOpen(false);
  };

  const handleMouseOver = (event: MouseEvent): void => {
    const element = (event.target as Element).closest<HTMLElement>('[data-tooltip]');
    if (element === hovered.current) return;
    close();
    if (!element) return;
    hovered.current = element;
    timer.current = setTimeout(() => {
      setAnchor(element);
      setIsOpen(true);
    }, DELAY_MS);
  };

  useEffect(() => () => clearTimeout(timer.current), []);

  const text = anchor?.dataset.tooltip ?? '';
  return (
    <div
      className={className}
      onMouseOver={handleMouseOver}
      onMouseLeave={close}
      onPointerDown={close}
      onScrollCapture={close}
    >
      {children}
      <BaseTooltip.Root open={isOpen && anchor?.isConnected === true}>
        <BaseTooltip.Portal container={overlays}>
          <BaseTooltip.Positioner anchor={anchor} sideOffset={8} collisionPadding={8} className={tooltip.positioner}>
            <BaseTooltip.Popup className={classNames(tooltip.popup, text.includes('\n') && styles.lines)}>
              <BaseTooltip.Arrow className={tooltip.arrow} />
              {text}
            </BaseTooltip.Popup>
          </BaseTooltip.Positioner>
        </BaseTooltip.Portal>
      </BaseTooltip.Root>
    </div>
  );
}
