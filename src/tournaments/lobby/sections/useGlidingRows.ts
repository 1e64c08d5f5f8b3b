import { useLayoutEffect, useRef, type RefObject } from 'react';
import { useReducedMotion } from '../../../ui/useMediaQuery';

const GLIDE_MS = 500;

/** Lets the rows of a table body glide to their new places, so that one sees who has overtaken whom. */
export function useGlidingRows(): RefObject<HTMLTableSectionElement | null> {
  const body = useRef<HTMLTableSectionElement>(null);
  const heights = useRef(new Map<Element, number>());
  const isStill = useReducedMotion();
  useLayoutEffect(() => {
    const rows = Array.from(body.current?.rows ?? []);
    const before = heights.current;
    heights.current = new Map(rows.map((row) => [row, row.offsetTop]));
    if (isStill) return;
    for (const [row, height] of heights.current) {
      const distance = (before.get(row) ?? height) - height;
      if (distance === 0) continue;
      const steps = [{ transform: `translateY(${distance}px)` }, { transform: 'none' }];
      row.animate(steps, { duration: GLIDE_MS, easing: 'ease-in-out' });
    }
  });
  return body;
}
