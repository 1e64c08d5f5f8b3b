import { useCallback, useLayoutEffect, useRef, type RefCallback } from 'react';
import { restMovedRows, type Places } from './restMovedRows';
import { useSteadyRows, type SteadyRowsOptions } from './useSteadyRows';

/**
 * A list that doesn't move under a hand: its rows stay as they are while one is among them, and a row that has just come
 * to another place rests. `listRef` is for the element of which the rows are the children.
 */
export function useSteadyList<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  options?: SteadyRowsOptions,
): { rows: readonly Row[]; listRef: RefCallback<HTMLElement> } {
  const { rows: shown, watchHand } = useSteadyRows(rows, keyOf, options);
  const list = useRef<HTMLElement>(null);
  const places = useRef<Places>(new Map());
  const listRef = useCallback(
    (element: HTMLElement) => {
      list.current = element;
      return watchHand(element);
    },
    [watchHand],
  );
  // Also when nothing but the height of a row has changed.
  useLayoutEffect(() => {
    if (list.current) places.current = restMovedRows(list.current, places.current);
  });
  return { rows: shown, listRef };
}
