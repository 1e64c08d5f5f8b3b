import { useEffect, useRef, type RefObject } from 'react';

/**
 * For an element that takes the focus as it comes, if that was lost with other controls. Who works by keyboard goes on
 * from here, and does not have to walk through the whole page first. No key does anything on the element itself.
 */
export function useLostFocus<T extends HTMLElement>(isWanted = true): RefObject<T | null> {
  const element = useRef<T>(null);
  useEffect(() => {
    const { activeElement, body } = element.current!.ownerDocument;
    const isLost = activeElement === null || activeElement === body;
    if (isWanted && isLost) element.current!.focus({ preventScroll: true });
  }, [isWanted]);
  return element;
}
