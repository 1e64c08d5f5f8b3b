import { useCallback, useLayoutEffect, useRef, type RefCallback } from 'react';
import { rest } from './rest';
import { useSteadyRows, type SteadyRowsOptions } from './useSteadyRows';

/** Where each row stands. */
type Places = ReadonlyMap<Element, string>;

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

/** In a list that was empty nobody has aimed at anything: who opens it may click at once. */
function restMovedRows(list: HTMLElement, before: Places): Places {
  const rows = [...list.children] as HTMLElement[];
  const places = new Map(rows.map((row) => [row, `${row.offsetLeft} ${row.offsetTop}`]));
  for (const [row, place] of places) if (before.size > 0 && before.get(row) !== place) rest(row);
  return places;
}
