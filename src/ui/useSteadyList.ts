import { useCallback, useLayoutEffect, useRef, type RefCallback } from 'react';
import { rest } from './useRestAfterChange';
import { useSteadyRows, type SteadyRowsOptions } from './useSteadyRows';

interface SeenRow {
  place: string;
  wake: () => void;
}

/**
 * A list that doesn't move under a hand: its rows stay as they are while one is among them, and a row that has just come
 * to another place takes no click yet. `listRef` is for the element of which the rows are the children.
 */
export function useSteadyList<Row>(
  rows: readonly Row[],
  keyOf: (row: Row) => string,
  options?: SteadyRowsOptions,
): { rows: readonly Row[]; listRef: RefCallback<HTMLElement> } {
  const { rows: shown, watchHand } = useSteadyRows(rows, keyOf, options);
  const list = useRef<HTMLElement>(null);
  const seenRows = useRef(new WeakMap<Element, SeenRow>());
  const listRef = useCallback(
    (element: HTMLElement) => {
      list.current = element;
      return watchHand(element);
    },
    [watchHand],
  );
  // Also when nothing but the height of a row has changed.
  useLayoutEffect(() => {
    if (list.current) restMovedRows(list.current, seenRows.current);
  });
  return { rows: shown, listRef };
}

function restMovedRows(list: HTMLElement, seenRows: WeakMap<Element, SeenRow>): void {
  const rows = [...list.children] as HTMLElement[];
  const places = rows.map(({ offsetLeft, offsetTop }) => `${offsetLeft} ${offsetTop}`);
  for (const [index, row] of rows.entries()) {
    const place = places[index]!;
    const seen = seenRows.get(row);
    if (seen?.place === place) continue;
    seen?.wake();
    seenRows.set(row, { place, wake: rest(row) });
  }
}
