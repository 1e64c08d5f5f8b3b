import type { Cell, Size, WorkArea } from './tiling';

export type Place = Pick<Cell, 'left' | 'top'>;

/** Where there is no room, a window is shifted at least so far from the one that it covers. */
export const SHIFT_PX = 40;

/** Where a new window covers least of those that stand already: nothing of them, if there is room. */
export function findFreePlace(size: Size, others: readonly Cell[], area: WorkArea): Place {
  const { screenLeft, screenTop, screenWidth, screenHeight } = area;
  const columns = others.map(({ left, width }) => ({ start: left, length: width }));
  const rows = others.map(({ top, height }) => ({ start: top, length: height }));
  const lefts = listStarts(columns, screenLeft, screenLeft + screenWidth - size.width);
  const tops = listStarts(rows, screenTop, screenTop + screenHeight - size.height);
  const all = tops.flatMap((top) => lefts.map((left) => ({ left, top })));
  const apart = all.filter((place) => !others.some((other) => isSamePlace(place, other)));
  const places = apart.length > 0 ? apart : all;
  const covered = places.map((place) =>
    others.reduce((sum, other) => sum + getSharedArea({ ...place, ...size }, other), 0),
  );
  return places[covered.indexOf(Math.min(...covered))]!;
}

/** The screen's two edges, and whatever lies between them: the end of each window, and a little beside its start. */
function listStarts(others: readonly { start: number; length: number }[], first: number, last: number): number[] {
  const starts = others.flatMap(({ start, length }) => [start + length, start + SHIFT_PX]);
  return [first, ...starts.filter((start) => start > first && start < last), Math.max(first, last)];
}

/** One window would hide the other, and have its buttons where that has its own. */
function isSamePlace(one: Place, other: Place): boolean {
  return Math.abs(one.left - other.left) < SHIFT_PX && Math.abs(one.top - other.top) < SHIFT_PX;
}

export function getSharedArea(one: Cell, other: Cell): number {
  const width = Math.min(one.left + one.width, other.left + other.width) - Math.max(one.left, other.left);
  const height = Math.min(one.top + one.height, other.top + other.height) - Math.max(one.top, other.top);
  return Math.max(0, width) * Math.max(0, height);
}
