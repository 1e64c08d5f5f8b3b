/*
 * Draws the backgrounds that lie behind a game's emblem. Each function in grounds gets a Place and
 * returns a piece of SVG without a root element, to be set into a picture of that width and
 * height. Shapes may reach over the edges, where the picture cuts them off. The classes l, d, s
 * and line get their look from the styles that drawPaints writes, so a piece is of no use without
 * them.
 */
import { seededRandom } from '../../poker/random';
import { around, round, star } from './shapes';
import { placeSuit } from './tableEmblems';

/** What lies behind the emblem: each maker of games has his own. `l` is a light on the ground, `d` a shade. */
export type Ground = keyof typeof grounds;

export interface Place {
  width: number;
  height: number;
  /** The middle of the emblem. */
  x: number;
  y: number;
  /**
   * Read by night, folds and bubbles, which pass it to seededRandom; the other grounds ignore it.
   */
  seed: string;
}

export const grounds = {
  /** Rays over arches. */
  theatre: ({ height, width, x, y }: Place): string => {
    // Long enough to pass the picture's corners in any direction once it is turned around the
    // emblem.
    const ray = `<path class="l" d="M${x} ${y}L${x - 26} -320L${x + 26} -320Z"/>`;
    // The rings are centred on the two lower corners, so only a quarter of each is seen.
    const arches = [60, 90, 120, 150].map((radius) => ring(0, height, radius) + ring(width, height, radius)).join('');
    return aroundPoint(16, ray, x, y) + arches;
  },

  /** Northern lights. */
  night: ({ height, seed, width }: Place): string => {
    const random = seededRandom(seed);
    const stars = Array.from({ length: 34 }, () => {
      // The numbers are used up in a fixed order: radius, then x, then y. One more call in between
      // would move all later stars.
      const radius = 0.8 + random() * 1.9;
      return `<circle class="s" cx="${round(random() * width)}" cy="${round(random() * height)}" r="${round(radius)}"/>`;
    });
    const bands = [0.2, 0.4, 0.62].map((share, index) => {
      const top = height * share;
      const drop = 60 + index * 14;
      // The upper edge runs to the right, V goes down by drop, and the lower edge runs back to the
      // left. T mirrors the last control point, which keeps the curve smooth in the middle.
      return `<path class="l" d="M0 ${round(top + 40)}Q${width * 0.3} ${round(top - 60)} ${width * 0.55} ${round(top + 20)}T${width} ${round(top - 30)}V${round(top - 30 + drop)}Q${width * 0.8} ${round(top + drop - 40)} ${width * 0.55} ${round(top + drop)}T0 ${round(top + 40 + drop)}Z"/>`;
    });
    return bands.join('') + stars.join('');
  },

  /** A low sun behind hills. */
  hills: ({ height, width, x, y }: Place): string => {
    const sun = [150, 116, 84].map((radius) => `<circle class="l" cx="${x}" cy="${y}" r="${radius}"/>`).join('');
    // The left half rises with a positive bend and sinks with a negative one, and T bends the
    // right half the other way. The shades are translucent, so the ground darkens where hills
    // overlap.
    const hill = (top: number, bend: number): string =>
      `<path class="d" d="M0 ${height}V${height * top}Q${width * 0.25} ${height * (top - bend)} ${width * 0.5} ${height * top}T${width} ${height * (top - 0.02)}V${height}Z"/>`;
    return sun + hill(0.66, 0.16) + hill(0.78, -0.12) + hill(0.9, 0.1);
  },

  /** Rows of waves, as on old cloth. */
  waves: ({ height, width }: Place): string => {
    const rows = Math.ceil(height / 22) + 1;
    const scale = [30, 21, 12].map((radius) => `<circle r="${radius}"/>`).join('');
    const row = (index: number): string => {
      // Odd rows are shifted by half a step of 60. Places begin 30 further left and there are two
      // more than the width needs, so no gap shows at either side.
      const start = index % 2 === 0 ? 0 : 30;
      const places = Array.from({ length: Math.ceil(width / 60) + 2 }, (_, column) => start + column * 60 - 30);
      return places.map((left) => `<use href="#scale" x="${left}" y="${index * 22 + 12}"/>`).join('');
    };
    return `<defs><g id="scale" class="scale">${scale}</g></defs>${Array.from({ length: rows }, (_, index) => row(index)).join('')}`;
  },

  /** Folded paper. */
  folds: ({ height, seed, width }: Place): string => {
    const random = seededRandom(seed);
    const columns = 6;
    const rows = 5;
    // Points lie row by row, seven in each: column 2 of row 1 is at 1 * 7 + 2 = 9. It reads points
    // only when called, after they are made.
    const corner = (column: number, row: number): string => points[row * (columns + 1) + column]!;
    const points = Array.from({ length: (columns + 1) * (rows + 1) }, (_, index) => {
      const column = index % (columns + 1);
      const row = Math.floor(index / (columns + 1));
      const isEdge = column === 0 || column === columns || row === 0 || row === rows;
      // Corners on the edge stay put, so the paper fills the picture. The others move by at most
      // 22 each way, too little for neighbours to change places in cells of 56 or more.
      const shift = (): number => (isEdge ? 0 : (random() - 0.5) * 44);
      return `${round((column * width) / columns + shift())} ${round((row * height) / rows + shift())}`;
    });
    const sheets = Array.from({ length: columns * rows }, (_, index) => {
      const [column, row] = [index % columns, Math.floor(index / columns)];
      const [a, b, c, d] = [corner(column, row), corner(column + 1, row), corner(column + 1, row + 1), corner(column, row + 1)];
      const fold = (outline: string): string =>
        `<path class="${random() < 0.5 ? 'l' : 'd'}" opacity="${round(0.2 + random() * 0.8)}" d="M${outline}Z"/>`;
      // Both triangles share the line from b to d, which becomes the fold.
      return fold(`${a}L${b}L${d}`) + fold(`${b}L${c}L${d}`);
    });
    return sheets.join('');
  },

  /** The back of a watch. */
  engraving: ({ x, y }: Place): string => {
    // The ellipse reaches from 208 above the middle to 16 below it, so the turned copies cross
    // each other there.
    const petal = `<ellipse cx="${x}" cy="${y - 96}" rx="44" ry="112"/>`;
    return `<g class="line">${aroundPoint(24, petal, x, y)}${[120, 170, 176, 230].map((radius) => `<circle cx="${x}" cy="${y}" r="${radius}"/>`).join('')}</g>`;
  },

  /** Printed dots around a burst. */
  comic: ({ height, width, x, y }: Place): string => {
    const step = 17;
    const dots: string[] = [];
    for (let row = 0; row * step < height + step; row += 1) {
      for (let column = 0; column * step < width + step; column += 1) {
        const [left, top] = [column * step + (row % 2) * (step / 2), row * step];
        // Dots grow with their distance from the emblem. In a picture of 400 by 300 the diagonal
        // is 500: at a distance of 100 the radius is 2.2 - 1 = 1.2, while at 80 it is 0.76 and the
        // dot is left out.
        const radius = (Math.hypot(left - x, top - y) / Math.hypot(width, height)) * 11 - 1;
        // The arc ends 0.1 beside its start, because an arc between two equal points draws
        // nothing.
        if (radius > 0.8) dots.push(`M${left} ${round(top - radius)}a${round(radius)} ${round(radius)} 0 1 0 .1 0Z`);
      }
    }
    return `<path class="l" d="${star(16, 250, 122, x, y)}"/><path class="d" d="${dots.join('')}"/>`;
  },

  /** A road into the evening. */
  highway: ({ height, width, x }: Place): string => {
    const horizon = height * 0.64;
    // Stripes get thinner towards the top, from 14 down to 4, and the clip path cuts them to the
    // round sun.
    const stripes = [0, 1, 2, 3, 4, 5]
      .map((index) => `<rect class="l" x="0" y="${round(horizon - 20 - index * 21)}" width="${width}" height="${round(14 - index * 2)}"/>`)
      .join('');
    // The gaps widen from 10 to 32 towards the viewer, which makes the road look flat.
    const across = [0, 10, 24, 43, 68, 100].map((drop) => `M0 ${round(horizon + drop)}H${width}`).join('');
    // The ninth line is upright under the sun; the others stand 14 apart at the horizon and 78 at
    // the lower edge.
    const along = Array.from({ length: 17 }, (_, index) => `M${round(x + (index - 8) * 14)} ${round(horizon)}L${round(x + (index - 8) * 78)} ${height}`).join('');
    return `<clipPath id="sun"><circle cx="${x}" cy="${round(horizon - 36)}" r="120"/></clipPath><g clip-path="url(#sun)">${stripes}</g><rect class="d" y="${round(horizon)}" width="${width}" height="${height}"/><path class="line" d="${across}${along}"/>`;
  },

  /** Bubbles in lemonade. */
  bubbles: ({ height, seed, width }: Place): string => {
    const random = seededRandom(seed);
    return Array.from({ length: 26 }, (_, index) => {
      // The product of two random numbers favours small bubbles: radii lie between 8 and 70, but
      // average about 23.
      const radius = 8 + random() * random() * 62;
      return `<circle class="${index % 4 === 0 ? 'd' : 'l'}" cx="${round(random() * width)}" cy="${round(random() * height)}" r="${round(radius)}"/>`;
    }).join('');
  },

  /** The cloth of a table. */
  felt: ({ height, width, x, y }: Place): string => {
    const suits = (['S', 'H', 'C', 'D'] as const).flatMap((suit, index) =>
      Array.from({ length: 6 }, (_, row) => placeSuit(suit, index * (width / 4) + (row % 2) * 46 + 6, row * 66 - 10, 36)),
    );
    // The centre lies 150 above the emblem's, so mainly the lower curve is seen, like the printed
    // arc on a card table.
    const arc = (radius: number): string => `<ellipse cx="${x}" cy="${y - 150}" rx="${radius * 1.2}" ry="${radius}"/>`;
    return `<g class="d">${suits.join('')}</g><g class="line">${arc(height * 0.74)}${arc(height * 0.78)}</g>`;
  },
};

function ring(x: number, y: number, radius: number): string {
  return `<circle class="line" cx="${x}" cy="${y}" r="${radius}"/>`;
}

function aroundPoint(count: number, content: string, x: number, y: number): string {
  // The copies come back turned around 100 100, the middle of an emblem's square; swapping that
  // text moves the centre to x and y. It depends on the exact spelling, with the space in front
  // and the bracket behind, so around and this line have to change together.
  return around(count, content).replaceAll(' 100 100)', ` ${x} ${y})`);
}
