import { useRef, useState, type ComponentProps, type MouseEvent, type RefObject } from 'react';
import styles from './DragScrollArea.module.css';

/** So far the mouse may slip during a click. */
const CLICK_SLIP_PX = 4;

interface DragScrollAreaProps extends ComponentProps<'div'> {
  /** The element inside that scrolls. */
  scroller: RefObject<HTMLElement | null>;
}

/** Lets the mouse pull a list up and down, as a finger does. */
export function DragScrollArea({ scroller, ...rest }: DragScrollAreaProps) {
  const [isDragging, setIsDragging] = useState(false);
  const lastClientY = useRef(0);
  const pulledPx = useRef(0);

  const handleMouseDown = (event: MouseEvent): void => {
    if (event.button !== 0) return;
    lastClientY.current = event.clientY;
    pulledPx.current = 0;
    setIsDragging(true);
  };

  const handleMouseMove = (event: MouseEvent): void => {
    if (!isDragging) return;
    // The button was released elsewhere, on the scroll bar for instance.
    if (event.buttons === 0) return setIsDragging(false);
    const movedPx = lastClientY.current - event.clientY;
    lastClientY.current = event.clientY;
    pulledPx.current += Math.abs(movedPx);
    scroller.current?.scrollBy(0, movedPx);
  };

  const stopDragging = (): void => setIsDragging(false);

  /** A pull ends over the row or button where it began, which must not take it for a click. The keyboard's have no detail. */
  const handleClick = (event: MouseEvent): void => {
    if (event.detail > 0 && pulledPx.current > CLICK_SLIP_PX) event.stopPropagation();
  };

  return (
    <div
      {...rest}
      className={styles.area}
      data-dragging={isDragging || undefined}
      onMouseDown={handleMouseDown}
      onMouseMove={handleMouseMove}
      onMouseUp={stopDragging}
      onMouseLeave={stopDragging}
      onClickCapture={handleClick}
    />
  );
}
