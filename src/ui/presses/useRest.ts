import { useCallback, useRef, type RefCallback } from 'react';
import { rest, restUnlessChosen } from './rest';

/**
 * The `ref` of an element that rests whenever its `meaning` changes: its place in a list, say, or what its buttons do.
 * One that `comesUnasked` also rests when it appears.
 */
export function useRest(
  meaning: string | number | null | undefined,
  { comesUnasked = false } = {},
): RefCallback<HTMLElement> {
  const last = useRef({ element: null as HTMLElement | null, meaning });
  return useCallback(
    (element: HTMLElement | null) => {
      if (!element) return;
      const hasJustCome = last.current.element !== element;
      if (!hasJustCome && last.current.meaning !== meaning) rest(element);
      if (hasJustCome && comesUnasked) restUnlessChosen(element, meaning);
      last.current = { element, meaning };
    },
    [meaning, comesUnasked],
  );
}
