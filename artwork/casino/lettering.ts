import { letterforms, type SignTypeface } from '../lib/letterforms';
import { placeOutline } from '../lib/svg';

const SPACE = 32;
export const inTenths = 'transform="scale(.1)"';

/** One line of capitals in the middle of a place. */
export interface LetteredLine {
  text: string;
  typeface: SignTypeface;
  /** Of the capitals. */
  height: number;
  /** It becomes smaller where it would be wider. */
  maxWidth: number;
  centre: number;
  top: number;
}

/** Outlines in tenths of a unit, and from point to point: that takes the fewest figures. `inTenths` goes with them. */
export function outlineLine({ text, typeface, height, maxWidth, centre, top }: LetteredLine): string {
  const letters = [...text.toUpperCase()];
  const widths = letters.map((letter) => letterforms[typeface][letter]?.[0] ?? SPACE);
  const width = widths.reduce((sum, advance) => sum + advance, 0) / 100;
  const size = Math.min(height, maxWidth / width);
  let x = centre - (width * size) / 2;
  // A smaller line stays on the base line.
  const y = top + height - size;
  const line = letters
    .map((letter, index) => {
      const outline = letterforms[typeface][letter]?.[1] ?? '';
      const placed = placeOutline(outline, { x: x * 10, y: y * 10, scale: size / 10 }, 0);
      x += (widths[index]! * size) / 100;
      return placed;
    })
    .join('');
  return toSteps(line);
}

/** Its place on the line, and how far its outline reaches from there. A capital is 1 high. */
export function measureLetter(typeface: SignTypeface, letter: string) {
  const [width, outline] = letterforms[typeface][letter]!;
  const places = [...outline.matchAll(/(-?[\d.]+) (-?[\d.]+)/g)];
  const across = places.map(([, x]) => Number(x) / 100);
  const down = places.map(([, , y]) => Number(y) / 100);
  return { width: width / 100, left: Math.min(...across), right: Math.max(...across), bottom: Math.max(...down) };
}

/** From absolute M, L and Q, but for the first place. A command that follows its like needs no letter. */
function toSteps(outline: string): string {
  let [x, y] = [0, 0];
  let lastCommand = '';
  const steps = outline.replace(/([MLQ])([^MLQ]*)/g, (_step, command: string, places: string) => {
    const numbers = places.split(' ').map(Number);
    const way = numbers.map((number, index) => number - (index % 2 === 0 ? x : y)).join(' ');
    [x, y] = numbers.slice(-2) as [number, number];
    const isLikeLast = command === lastCommand;
    lastCommand = command;
    return (isLikeLast ? ' ' : command.toLowerCase()) + way;
  });
  return steps.replace('m', 'M').replaceAll(' -', '-');
}

/** Two lines of like length, or one where the title is short. */
export function breakTitle(title: string, longestLine = 11): string[] {
  if (title.length <= longestLine) return [title];
  const words = title.split(' ');
  const join = (from: number, to?: number): string => words.slice(from, to).join(' ');
  const breaks = words.slice(1).map((_, index) => [join(0, index + 1), join(index + 1)]);
  const longest = (lines: string[]): number => Math.max(...lines.map((line) => line.length));
  return breaks.sort((one, other) => longest(one) - longest(other))[0] ?? [title];
}
