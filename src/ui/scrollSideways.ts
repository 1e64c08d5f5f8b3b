import type { WheelEvent } from 'react';

/** For a row that is wider than its place: most mice have only the wheel that turns up and down. */
export function scrollSideways({ currentTarget, deltaX, deltaY }: WheelEvent): void {
  if (deltaX === 0) currentTarget.scrollLeft += deltaY;
}
