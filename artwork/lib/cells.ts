import { between, type Point } from './shapes';

export type Cell = { readonly seed: Point; readonly corners: readonly Point[] };

/** Divides a plane among its seeds, as dry mud, cracked glass and crystals divide themselves. */
export function divide(seeds: readonly Point[], width: number, height: number): readonly Cell[] {
  const whole: readonly Point[] = [
    [0, 0],
    [width, 0],
    [width, height],
    [0, height],
  ];
  return seeds.map((seed) => ({
    seed,
    corners: seeds.reduce((corners, other) => (other === seed ? corners : keepNearer(corners, seed, other)), whole),
  }));
}

/** What of a polygon lies nearer to one point than to another. */
function keepNearer(corners: readonly Point[], seed: Point, other: Point): readonly Point[] {
  const middle = between(seed, other);
  const excess = ([x, y]: Point): number =>
    (x - middle[0]) * (other[0] - seed[0]) + (y - middle[1]) * (other[1] - seed[1]);
  return corners.flatMap((from, index) => {
    const to = corners[(index + 1) % corners.length]!;
    const [start, end] = [excess(from), excess(to)];
    const kept = start <= 0 ? [from] : [];
    return start <= 0 === end <= 0 ? kept : [...kept, between(from, to, start / (start - end))];
  });
}

/** Seeds at about equal distances, but in no order. */
export function scatter(random: () => number, width: number, height: number, distance: number): readonly Point[] {
  const rows = Math.ceil(height / distance) + 2;
  const columns = Math.ceil(width / distance) + 2;
  return Array.from({ length: rows * columns }, (_seed, index): Point => {
    const row = Math.floor(index / columns);
    const column = (index % columns) + (row % 2) / 2;
    return [(column - 0.75 + (random() - 0.5) * 0.75) * distance, (row - 0.5 + (random() - 0.5) * 0.75) * distance];
  });
}

/** The same cell with a gap around it. */
export function shrink({ corners }: Cell, gap: number): readonly Point[] {
  const center: Point = [
    corners.reduce((sum, [x]) => sum + x, 0) / corners.length,
    corners.reduce((sum, [, y]) => sum + y, 0) / corners.length,
  ];
  return corners.map((corner) => {
    const distance = Math.hypot(corner[0] - center[0], corner[1] - center[1]);
    return between(corner, center, Math.min(0.9, gap / Math.max(distance, 1)));
  });
}
