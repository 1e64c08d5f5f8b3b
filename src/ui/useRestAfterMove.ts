import { useLayoutEffect, useRef, type RefObject } from 'react';

/** In this time nobody can stop a hand that is on its way. */
const REST_MS = 500;

interface RestOptions {
  /** It may also have come by itself, where something else has stood. */
  restsWhenNew?: boolean;
}

/**
 * An element takes no click right after it has got another `place`, or whatever else tells what a click there means: the
 * hand was aiming at what had been there before.
 */
export function useRestAfterMove(
  element: RefObject<HTMLElement | null>,
  place: string | number | undefined,
  { restsWhenNew = false }: RestOptions = {},
): void {
  const lastPlace = useRef(restsWhenNew ? null : place);
  useLayoutEffect(() => {
    if (!element.current || lastPlace.current === place) return undefined;
    lastPlace.current = place;
    return rest(element.current);
  }, [element, place]);
}

function rest({ style }: HTMLElement): () => void {
  const wake = (): void => void style.removeProperty('pointer-events');
  const timer = setTimeout(wake, REST_MS);
  style.pointerEvents = 'none';
  return () => {
    clearTimeout(timer);
    wake();
  };
}
