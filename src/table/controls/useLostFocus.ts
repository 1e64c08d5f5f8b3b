import { useEffect, useRef, type RefObject } from 'react';

/**
 * Takes the focus when it was lost with the controls that had it. Who plays by keyboard goes on from here, and does
 * not have to walk around the table first while the clock is running.
 */
export function useLostFocus<T extends HTMLElement>(): RefObject<T | null> {
  const element = useRef<T>(null);
  useEffect(() => {
    const { activeElement, body } = element.current!.ownerDocument;
    if (activeElement === null || activeElement === body) element.current!.focus({ preventScroll: true });
  }, []);
  return element;
}
