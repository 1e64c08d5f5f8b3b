/*
 * Builds the line ornaments printed on the felts, as SVG fragments without an outer element. Small
 * helpers make paths from points, `spin` repeats a motif around 0, 0, and the table at the end
 * combines them under the suffix of each felt. Colour comes from outside: solid parts take
 * `currentColor`, and bare lines inherit their stroke and fill from the element that holds the
 * print. All the prints are built once, when the module loads.
 */
import { around, at, draw, polygon, polyline, repeat, softLine, softShape, type Point } from '../lib/shapes';
import { short } from '../lib/svg';

// Fine lines as on a banknote, one drawing for each of the room's own felts, around 0, 0 with a reach of 100.

const center: Point = [0, 0];

/**
 * Shared by all calls of `spin`, so no two motifs get the same id, even when several prints end up
 * in one document.
 */
let lastId = 0;

/** The same line many times, each turned a little further. */
function spin(markup: string, count: number, wholeTurn = 360): string {
  // The motif is written once and the other `count - 1` copies refer to it. `wholeTurn` can be
  // smaller when the motif looks the same after part of a turn: an ellipse repeats after 180, so
  // 12 copies lie 15 degrees apart, where a full turn would lay half of them on top of the others.
  const id = `s${(lastId += 1)}`;
  const turned = draw(
    count - 1,
    (index) => `<use href="#${id}" transform="rotate(${short(((index + 1) * wholeTurn) / count)})"/>`,
  );
  return `<g id="${id}">${markup}</g>${turned}`;
}

const line = (path: string): string => `<path d="${path}"/>`;
const solid = (path: string): string => `<path fill="currentColor" stroke="none" d="${path}"/>`;
/**
 * `more` is pasted straight behind the radius, so it must begin with a space. The "-dot" print
 * uses it for dashes of length 0 with round caps, which show as dots: 8 on the innermost ring and
 * 32 on the outermost.
 */
const ring = (radius: number, more = ''): string => `<circle r="${short(radius)}"${more}/>`;
/**
 * The arrow function is needed: given `ring` itself, `map` would pass the index as `more`.
 */
const rings = (...radii: readonly number[]): string => radii.map((radius) => ring(radius)).join('');

/**
 * Corners are spaced as shares of a whole turn. `pentacle` takes off the same quarter turn, so
 * both figures start at the same place. There, `skip` and `corners` must share no divisor, or the
 * line would close before it has met all the corners.
 */
const regular = (corners: number, radius: number): string =>
  polygon(repeat(corners, (index) => around(center, index / corners - 0.25, radius)));

/** A star drawn without lifting the pen: each line passes over `skip` corners. */
const pentacle = (corners: number, skip: number, radius: number): string =>
  polygon(repeat(corners, (index) => around(center, (index * skip) / corners - 0.25, radius)));

const leaf = (length: number, width: number): string =>
  softShape([
    [0, 0],
    [-width, -length * 0.5],
    [0, -length],
    [width, -length * 0.5],
  ]);

/**
 * One branch only; the "-tournament" print mirrors it for the other. Seven pairs sit 20 degrees
 * apart, with `angle` going from 22 to 142.
 */
const laurel = draw(7, (index) => {
  const angle = 22 + index * 20;
  const [x, y] = around(center, (90 - angle) / 360, 78);
  const leafAt = (turn: number): string =>
    `<path fill="currentColor" stroke="none" transform="translate(${at([x, y])}) rotate(${turn})" d="${leaf(27, 8)}"/>`;
  // Subtracting `angle` turns the leaves along with the curve, and the two of a pair stay 66
  // degrees apart.
  return leafAt(68 - angle) + leafAt(134 - angle);
});

/**
 * Centred on 0, 0 so that it can be moved and scaled. The toes reach up to -28, so a copy moved
 * out by 70 ends at -98, inside the reach of 100, and the middle paw at 1.5 times the size reaches
 * 42.
 */
const paw = `${solid(
  softShape([
    [-17, 12],
    [-12, -8],
    [12, -8],
    [17, 12],
    [0, 20],
  ]),
)}${[
  [-21, -9],
  [-8, -22],
  [8, -22],
  [21, -9],
]
  .map(([x, y]) => `<circle cx="${x}" cy="${y}" r="6" fill="currentColor" stroke="none"/>`)
  .join('')}`;

/**
 * Seven points go outwards from 22 to 97 while turning by 0.33 of a circle in all. The start at 22
 * stays clear of the ring of 20 in the "-vlx" print.
 */
const blade = softLine(repeat(7, (index) => around(center, index * 0.055, 22 + index * 12.5)));
/**
 * The smaller set in "-solama" is scaled by 0.66, so its top at -82 comes to about -54 and stays
 * inside the larger set, which begins at -62.
 */
const steps = polyline([
  [-20, -62],
  [-20, -72],
  [-10, -72],
  [-10, -82],
  [10, -82],
  [10, -72],
  [20, -72],
  [20, -62],
]);
/**
 * Goes from -30 out to -98 and sways by up to 5. The "-sol" print squeezes it to run from -44 to
 * -98.4, so it starts between the rings of 40 and 46.
 */
const ripple = softLine(repeat(9, (index): Point => [Math.sin(index * 1.4) * 5, -30 - index * 8.5]));

/** By what follows "game-table" in the name of the felt's file. */
export const feltPrints: Readonly<Record<string, string>> = {
  '': spin('<ellipse rx="98" ry="36"/>', 12, 180) + rings(20, 25),
  '-tournament': `${laurel}<g transform="scale(-1 1)">${laurel}</g>${line(pentacle(5, 2, 40))}`,
  '-tournament-final':
    spin(
      solid(
        polygon([
          [-5, -52],
          [0, -100],
          [5, -52],
        ]),
      ) +
        solid(
          polygon([
            [7, -50],
            [9.6, -74],
            [12, -49],
          ]),
        ),
      16,
    ) +
    rings(34, 44) +
    solid(pentacle(5, 2, 27)),
  '-low': spin(line(regular(3, 98)), 8, 120),
  '-mid': spin(line(regular(4, 98)), 8, 90),
  '-high': spin(line(regular(6, 98)), 8, 60) + line(regular(6, 30)),
  '-aura': spin('<circle cy="-48" r="48"/>', 18),
  '-bnb':
    [98, 84, 70, 44, 30, 16].map((radius) => line(regular(4, radius))).join('') +
    spin(line(regular(4, 26)).replace('<path', '<path transform="translate(0 -57)"'), 4),
  '-busd':
    spin(
      line(
        softLine([
          [-38, -30],
          [-22, -76],
          [0, -98],
          [22, -76],
          [38, -30],
        ]),
      ),
      10,
    ) + rings(28, 34),
  '-dai': spin('<ellipse cy="-52" rx="20" ry="46"/>', 16) + rings(98),
  '-doge': spin(`<g transform="translate(0 -70)">${paw}</g>`, 6) + `<g transform="scale(1.5)">${paw}</g>`,
  '-dot': [14, 28, 42, 56, 70, 84, 98]
    .map((radius, index) =>
      ring(
        radius,
        ` stroke-width="${short(8.5 - index * 0.9)}" stroke-linecap="round" stroke-dasharray="0 ${short((2 * Math.PI * radius) / (8 + index * 4), 3)}"`,
      ),
    )
    .join(''),
  '-kltv':
    spin(
      solid(
        polygon([
          [0, 0],
          [-13, -24],
          [0, -98],
        ]),
      ) +
        line(
          polygon([
            [0, 0],
            [13, -24],
            [0, -98],
          ]),
        ),
      4,
    ) +
    `<g transform="rotate(45) scale(.66)">${spin(
      line(
        polygon([
          [0, 0],
          [-14, -26],
          [0, -98],
          [14, -26],
        ]),
      ),
      4,
    )}</g>${rings(76, 80)}`,
  '-opl':
    line(regular(8, 98)) +
    line(regular(8, 46)) +
    spin(
      line(polyline([around(center, -0.25, 46), around(center, -0.1875, 90.5), around(center, -0.125, 46)])) +
        line(polyline([around(center, -0.25, 46), around(center, -0.25, 98)])),
      8,
    ),
  '-shib': spin(line(softLine(repeat(12, (index) => around(center, index * 0.036, 14 + index * 7.6)))), 9),
  '-sol': rings(40, 46) + spin(line(ripple).replace('<path', '<path transform="translate(0 -20) scale(1 .8)"'), 22),
  '-solama':
    spin(line(steps), 8) + `<g transform="rotate(22.5) scale(.66)">${spin(line(steps), 8)}</g>${rings(30, 90)}`,
  '-usdc': [30, 42, 54, 66, 78, 90]
    .map((radius, index) =>
      ring(
        radius,
        ` stroke-width="3.4" stroke-dasharray="${short(radius * 1.2)} ${short(radius * 0.37)}" transform="rotate(${index * 24})"`,
      ),
    )
    .join(''),
  '-usdt': spin(line(pentacle(7, 3, 98)), 3, 360 / 7),
  '-vlx': spin(line(blade), 26) + rings(20),
  '-xmr': line(pentacle(16, 7, 98)) + line(pentacle(16, 5, 98)) + ring(98),
};
