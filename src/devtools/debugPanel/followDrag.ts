import type { PointerEvent } from 'react';

/** Tells how far the pointer has come since it was pressed on a handle, until it is let go. */
export function followDrag(
  { currentTarget: handle, pointerId, clientX, clientY }: PointerEvent<HTMLElement>,
  handleMove: (byX: number, byY: number) => void,
  handleEnd?: () => void,
): void {
  const move = (event: globalThis.PointerEvent): void => {
    if (event.pointerId === pointerId) handleMove(event.clientX - clientX, event.clientY - clientY);
  };
  const end = (event: globalThis.PointerEvent): void => {
    if (event.pointerId !== pointerId) return;
    handle.removeEventListener('pointermove', move);
    handle.removeEventListener('lostpointercapture', end);
    handleEnd?.();
  };
  handle.setPointerCapture(pointerId);
  handle.addEventListener('pointermove', move);
  handle.addEventListener('lostpointercapture', end);
}
