import { Tooltip as BaseTooltip } from '@base-ui/react/tooltip';
import { useEffect, useRef, useState, type PointerEvent, type ReactNode } from 'react';
import { classNames } from './classNames';
import { useWindowContext } from './WindowContext';
import styles from './TooltipArea.module.css';
import tooltip from './Tooltip.module.css';

const DELAY_MS = 400;

interface TooltipAreaProps {
  children: ReactNode;
  className?: string;
}

interface Tip {
  anchor: HTMLElement;
  text: string;
}

/**
 * One tooltip for everything inside that bears a text as `data-tooltip`. For long lists, whose rows are built while
 * they scroll: a tooltip of its own for each cell would take most of the time. The first of several lines is a title.
 * A text that changes under the pointer is shown at once, as when a button says what it has done.
 */
export function TooltipArea({ children, className }: TooltipAreaProps) {
  const { overlays } = useWindowContext();
  const hovered = useRef<HTMLElement | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const changes = useRef<MutationObserver>(undefined);
  const [tip, setTip] = useState<Tip | null>(null);
  const [isOpen, setIsOpen] = useState(false);

  const show = (anchor: HTMLElement): void => {
    setTip({ anchor, text: anchor.dataset.tooltip ?? '' });
    setIsOpen(true);
  };
  const hide = (): void => {
    clearTimeout(timer.current);
    setIsOpen(false);
  };
  const leave = (): void => {
    hide();
    changes.current?.disconnect();
    hovered.current = null;
  };

  const handlePointerOver = (event: PointerEvent): void => {
    // After a finger's tap the box would only lie in the way.
    if (event.pointerType === 'touch') return;
    const element = (event.target as Element).closest<HTMLElement>('[data-tooltip]');
    if (element === hovered.current) return;
    leave();
    if (!element) return;
    hovered.current = element;
    timer.current = setTimeout(() => show(element), DELAY_MS);
    changes.current = new MutationObserver(() => show(element));
    changes.current.observe(element, { attributeFilter: ['data-tooltip'] });
  };

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      changes.current?.disconnect();
    },
    [],
  );

  return (
    <div
      className={className}
      onPointerOver={handlePointerOver}
      onPointerLeave={leave}
      onPointerDown={hide}
      onScrollCapture={leave}
    >
      {children}
      <BaseTooltip.Root open={isOpen && tip?.anchor.isConnected === true}>
        <BaseTooltip.Portal container={overlays}>
          <BaseTooltip.Positioner
            anchor={tip?.anchor}
            sideOffset={8}
            collisionPadding={8}
            className={tooltip.positioner}
          >
            <BaseTooltip.Popup className={classNames(tooltip.popup, tip?.text.includes('\n') && styles.lines)}>
              <BaseTooltip.Arrow className={tooltip.arrow} />
              {tip?.text}
            </BaseTooltip.Popup>
          </BaseTooltip.Positioner>
        </BaseTooltip.Portal>
      </BaseTooltip.Root>
    </div>
  );
}
