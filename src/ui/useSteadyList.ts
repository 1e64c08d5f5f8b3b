import { useCallback, useLayoutEffect, useRef, type RefCallback } from 'react';
import { rest } from './useRestAfterChange';
import { useSteadyRows, type SteadyRowsOptions } from './useSteadyRows';

interface SeenRow {
  place: string;
  wake?: () => void;
}

type SeenRows = ReadonlyMap<Element, SeenRow>;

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
  const seenRows = useRef<SeenRows>(new Map());
  const listRef = useCallback(
    (element: HTMLElement) => {
      list.current = element;
      return watchHand(element);
    },
    [watchHand],
  );
  // Also when nothing but the height of a row has changed.
  useLayoutEffect(() => {
    if (list.current) seenRows.current = restMovedRows(list.current, seenRows.current);
  });
  return { rows: shown, listRef };
}

/** In a list that was empty nobody has aimed at anything: who opens it may click at once. */
function restMovedRows(list: HTMLElement, seenRows: SeenRows): SeenRows {
  const rows = [...list.children] as HTMLElement[];
  const places = rows.map(({ offsetLeft, offsetTop }) => `${offsetLeft} ${offsetTop}`);
  return new Map(
    rows.map((row, index) => {
      const place = places[index]!;
      const seen = seenRows.get(row);
      if (seen?.place === place) return [row, seen];
      seen?.wake?.();
      return [row, { place, wake: seenRows.size > 0 ? rest(row) : undefined }];
    }),
  );
}
