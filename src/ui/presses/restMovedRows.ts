import { rest } from './rest';

/** Where each row stands. */
export type Places = ReadonlyMap<Element, string>;

/** In a list that was empty nobody has aimed at anything: who opens it may click at once. */
export function restMovedRows(list: HTMLElement, before: Places): Places {
  const rows = [...list.children] as HTMLElement[];
  const places = new Map(rows.map((row) => [row, `${row.offsetLeft} ${row.offsetTop}`]));
  for (const [row, place] of places) if (before.size > 0 && before.get(row) !== place) rest(row);
  return places;
}
