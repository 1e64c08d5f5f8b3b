import { useLayoutEffect, useRef, type RefObject } from 'react';
import { REST_MS } from './restMs';

/** For a moment the element takes no click. Gives what ends the rest at once. */
export function rest({ style }: HTMLElement): () => void {
  const wake = (): void => {
    clearTimeout(timer);
    style.removeProperty('pointer-events');
  };
  const timer = setTimeout(wake, REST_MS);
  style.pointerEvents = 'none';
  return wake;
}

/**
 * An element takes no click right after its `meaning` has changed: its place in a list, say, or what its buttons do. The
 * hand was aiming at what had been there before.
 */
export function useRestAfterChange(
  element: RefObject<HTMLElement | null>,
  meaning: string | number | null | undefined,
): void {
  const last = useRef(meaning);
  useLayoutEffect(() => {
    if (!element.current || last.current === meaning) return undefined;
    last.current = meaning;
    return rest(element.current);
  }, [element, meaning]);
}
