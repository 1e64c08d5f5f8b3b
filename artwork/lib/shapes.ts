import { short } from './svg';

export type Point = readonly [x: number, y: number];

const CIRCLE = 2 * Math.PI;

/** Clockwise from 3 o'clock; `turn` 1 is the whole way round. */
export const around = ([x, y]: Point, turn: number, radius: number, flatness = 1): Point => [
  x + radius * Math.cos(turn * CIRCLE),
  y + radius * flatness * Math.sin(turn * CIRCLE),
];

export const repeat = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_item, index) => make(index));

/** The same, for markup. */
export const draw = (count: number, make: (index: number) => string): string => repeat(count, make).join('');

export const at = ([x, y]: Point): string => `${short(x)} ${short(y)}`;

export const polyline = (points: readonly Point[]): string => `M${points.map(at).join('L')}`;

export const polygon = (points: readonly Point[]): string => `${polyline(points)}Z`;

/** An open line that passes halfway between its points, without a corner. */
export function softLine(points: readonly Point[]): string {
  const [first, ...rest] = points;
  const last = rest.at(-1);
  if (!first || !last) return '';
  const bends = rest.slice(0, -1).map((point, index) => `Q${at(point)} ${at(between(point, rest[index + 1]!))}`);
  return `M${at(first)}${bends.join('')}L${at(last)}`;
}

/** A closed line that bends towards each point without a corner. */
export function softShape(points: readonly Point[]): string {
  const halfway = points.map((point, index) => between(point, points[(index + 1) % points.length]!));
  const bends = points.map((point, index) => `Q${at(point)} ${at(halfway[index]!)}`);
  return `M${at(halfway.at(-1)!)}${bends.join('')}Z`;
}

/** The point that lies `share` of the way from one to the other. */
export const between = (from: Point, to: Point, share = 0.5): Point => [
  from[0] + (to[0] - from[0]) * share,
  from[1] + (to[1] - from[1]) * share,
];

/** Draws something made around 0, 0 at another place: turned by degrees, then scaled. */
export function place(markup: string, [x, y]: Point, { turn = 0, scale = 1 } = {}): string {
  const rotation = turn ? ` rotate(${short(turn)})` : '';
  const size = scale === 1 ? '' : ` scale(${short(scale, 3)})`;
  return `<g transform="translate(${short(x)} ${short(y)})${rotation}${size}">${markup}</g>`;
}

/** A stroke that thins out, like a root, a crack or a stroke of the brush. */
export function tapered(points: readonly Point[], startWidth: number, endWidth = 0): string {
  const sides = points.map(([x, y], index): readonly [Point, Point] => {
    const [fromX, fromY] = points[Math.max(0, index - 1)]!;
    const [toX, toY] = points[Math.min(points.length - 1, index + 1)]!;
    const length = Math.hypot(toX - fromX, toY - fromY) || 1;
    const half = (startWidth + ((endWidth - startWidth) * index) / (points.length - 1)) / 2;
    const [acrossX, acrossY] = [(-(toY - fromY) / length) * half, ((toX - fromX) / length) * half];
    return [
      [x + acrossX, y + acrossY],
      [x - acrossX, y - acrossY],
    ];
  });
  return polygon([...sides.map(([left]) => left), ...sides.map(([, right]) => right).reverse()]);
}
