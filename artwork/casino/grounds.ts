/*
 * Draws the backgrounds of the game pictures as SVG markup to be set into a larger picture. A
 * maker's look names a key of `grounds`, and the function behind it gets the picture's size, the
 * emblem's middle and a seed. Colours are left to classes such as `l`, `d` and `line`. Grounds
 * that scatter things take their numbers from one seeded sequence, so the order in which they ask
 * for them is part of the drawing.
 */
import { seededRandom } from '../../practice-server/poker/random';
import { around, round, star } from './shapes';
import { placeSuit } from './tableEmblems';

export interface Place {
  width: number;
  height: number;
  /** The middle of the emblem. */
  x: number;
  y: number;
  /** The same places get the same stars. */
  seed: string;
}

/** What lies behind the emblem: each maker of games has his own. `l` is a light on the ground, `d` a shade. */
export const grounds = { theatre, night, hills, waves, folds, engraving, comic, highway, bubbles, felt };

export type Ground = keyof typeof grounds;

/** Rays over arches. */
function theatre({ height, width, x, y }: Place): string {
  const ray = short`<path class="l" d="M${x} ${y}L${x - 26} -320L${x + 26} -320Z"/>`;
  // Centred on the two lower corners, so only a quarter of each ring lies in the picture.
  const arch = (radius: number): string => ring(0, height, radius) + ring(width, height, radius);
  return around(16, ray, 0, x, y) + [60, 90, 120, 150].map(arch).join('');
}

/** Northern lights. */
function night({ height, seed, width }: Place): string {
  const random = seededRandom(seed);
  // Each star takes x, y and radius in this order. The bands take no random numbers, so changing
  // them leaves the stars where they are.
  const stars = repeat(34, () => dot('s', random() * width, random() * height, 0.8 + random() * 1.9));
  const bands = [0.2, 0.4, 0.62].map((share, index) => {
    // Heights of the band's upper edge: for 300 and 0.2 they are 100, 80 and 30. The lower edge
    // runs back `drop` further down, from 90 on the right to 160 on the left.
    const [left, middle, right] = [height * share + 40, height * share + 20, height * share - 30];
    const drop = 60 + index * 14;
    const upper = short`M0 ${left}Q${width * 0.3} ${left - 100} ${width * 0.55} ${middle}T${width} ${right}`;
    const lower = short`V${right + drop}Q${width * 0.8} ${right + drop - 10} ${width * 0.55} ${middle + drop}T0 ${left + drop}Z`;
    return `<path class="l" d="${upper}${lower}"/>`;
  });
  return bands.join('') + stars;
}

/** A low sun behind hills. */
function hills({ height, width, x, y }: Place): string {
  const hill = (top: number, bend: number): string => {
    // `T` mirrors the control point, so the ridge rises on the left and dips on the right, or the
    // reverse for a negative `bend`. With height 300, `hill(0.66, 0.16)` starts at 198 and is
    // pulled towards 150.
    const ridge = short`V${height * top}Q${width / 4} ${height * (top - bend)} ${width / 2} ${height * top}`;
    return short`<path class="d" d="M0 ${height}${ridge}T${width} ${height * (top - 0.02)}V${height}Z"/>`;
  };
  const sun = [150, 116, 84].map((radius) => dot('l', x, y, radius)).join('');
  return sun + hill(0.66, 0.16) + hill(0.78, -0.12) + hill(0.9, 0.1);
}

/** Rows of waves, as on old cloth. */
function waves({ height, width }: Place): string {
  const [across, down] = [60, 22];
  const wave = [30, 21, 12].map((radius) => `<circle r="${radius}"/>`).join('');
  const row = (index: number): string => {
    const start = index % 2 === 0 ? -across / 2 : 0;
    const top = index * down + 12;
    return repeat(width / across + 2, (column) => short`<use href="#wave" x="${start + column * across}" y="${top}"/>`);
  };
  return `<defs><g id="wave" class="wave">${wave}</g></defs>${repeat(height / down + 1, row)}`;
}

/** Folded paper. */
function folds({ height, seed, width }: Place): string {
  const random = seededRandom(seed);
  const [columns, rows] = [6, 5];
  const corners = Array.from({ length: rows + 1 }, (_line, row) =>
    Array.from({ length: columns + 1 }, (_corner, column) => {
      // Corners on the edge stay put, so the paper fills the picture to its border.
      const isEdge = column === 0 || column === columns || row === 0 || row === rows;
      const shift = (): number => (isEdge ? 0 : (random() - 0.5) * 44);
      return short`${(column * width) / columns + shift()} ${(row * height) / rows + shift()}`;
    }),
  );
  const fold = (...points: string[]): string =>
    short`<path class="${random() < 0.5 ? 'l' : 'd'}" opacity="${0.2 + random() * 0.8}" d="M${points.join('L')}Z"/>`;
  return repeat(columns * rows, (index) => {
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // A row has seven corners for six columns, so the slice still holds two at the last one.
    const [upperLeft, upperRight] = corners[row]!.slice(column);
    const [lowerLeft, lowerRight] = corners[row + 1]!.slice(column);
    return fold(upperLeft!, upperRight!, lowerLeft!) + fold(upperRight!, lowerRight!, lowerLeft!);
  });
}

/** The back of a watch. */
function engraving({ x, y }: Place): string {
  const petal = short`<ellipse class="line" cx="${x}" cy="${y - 96}" rx="44" ry="112"/>`;
  return around(24, petal, 0, x, y) + [120, 170, 176, 230].map((radius) => ring(x, y, radius)).join('');
}

/** Printed dots, larger towards the edge, around a burst. */
function comic({ height, width, x, y }: Place): string {
  const step = 17;
  const columns = Math.ceil(width / step) + 1;
  const dots = repeat((height / step + 1) * columns, (index) => {
    const row = Math.floor(index / columns);
    const [left, top] = [(index % columns) * step + (row % 2) * (step / 2), row * step];
    // Grows with the distance from the emblem. In a picture of 400 by 300, whose diagonal is 500,
    // a dot 200 away gets 200 / 500 * 11 - 1 = 3.4; one 50 away gets 0.1 and is left out.
    const radius = (Math.hypot(left - x, top - y) / Math.hypot(width, height)) * 11 - 1;
    // The arc ends 0.1 beside its start, because an arc back to the same point draws nothing.
    return radius > 0.8 ? short`M${left} ${top - radius}a${radius} ${radius} 0 1 0 .1 0Z` : '';
  });
  return `<path class="l" d="${star(16, 250, 122, x, y)}"/><path class="d" d="${dots}"/>`;
}

/** A road into the evening. */
function highway({ height, width, x }: Place): string {
  const horizon = height * 0.64;
  const stripes = repeat(6, (index) => {
    const [top, thickness] = [horizon - 20 - index * 21, 14 - index * 2];
    return short`<rect class="l" y="${top}" width="${width}" height="${thickness}"/>`;
  });
  const across = [0, 10, 24, 43, 68, 100].map((drop) => short`M0 ${horizon + drop}H${width}`).join('');
  // The line with index 8 is upright; the others spread from 14 apart at the horizon to 78 at the
  // foot.
  const along = repeat(17, (index) => short`M${x + (index - 8) * 14} ${horizon}L${x + (index - 8) * 78} ${height}`);
  return [
    short`<clipPath id="sun"><circle cx="${x}" cy="${horizon - 36}" r="120"/></clipPath>`,
    `<g clip-path="url(#sun)">${stripes}</g>`,
    short`<rect class="d" y="${horizon}" width="${width}" height="${height}"/>`,
    `<path class="line" d="${across}${along}"/>`,
  ].join('');
}

/** Bubbles in lemonade. */
function bubbles({ height, seed, width }: Place): string {
  const random = seededRandom(seed);
  return repeat(26, (index) => {
    // The product of two random numbers leans to the small side, so large bubbles are rare: 0.5
    // and 0.5 give 8 + 15.5 = 23.5.
    const radius = 8 + random() * random() * 62;
    return dot(index % 4 === 0 ? 'd' : 'l', random() * width, random() * height, radius);
  });
}

/** The cloth of a table. */
function felt({ height, width, x, y }: Place): string {
  const column = (index: number): string => {
    const suit = (['S', 'H', 'C', 'D'] as const)[index]!;
    return repeat(6, (row) => placeSuit(suit, index * (width / 4) + (row % 2) * 46 + 6, row * 66 - 10, 36));
  };
  const arc = (radius: number): string =>
    short`<ellipse class="line" cx="${x}" cy="${y - 150}" rx="${radius * 1.2}" ry="${radius}"/>`;
  return `<g class="d">${repeat(4, column)}</g>${arc(height * 0.74)}${arc(height * 0.78)}`;
}

/** Markup whose numbers are no longer than they need to be. */
function short(texts: TemplateStringsArray, ...values: (string | number)[]): string {
  // Only numbers are rounded; strings pass as they are, so a piece made with `short` can go into
  // another one.
  return String.raw({ raw: texts }, ...values.map((value) => (typeof value === 'number' ? round(value) : value)));
}

function repeat(count: number, draw: (index: number) => string): string {
  // A fractional count is rounded up: 400 / 60 + 2 = 8.67 waves become 9.
  return Array.from({ length: Math.ceil(count) }, (_, index) => draw(index)).join('');
}

const dot = (paint: 'l' | 'd' | 's', x: number, y: number, radius: number): string =>
  short`<circle class="${paint}" cx="${x}" cy="${y}" r="${radius}"/>`;

const ring = (x: number, y: number, radius: number): string =>
  short`<circle class="line" cx="${x}" cy="${y}" r="${radius}"/>`;
