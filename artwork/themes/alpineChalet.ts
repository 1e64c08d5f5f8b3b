/*
 * Draws a mountain lodge: a felt with knitted borders, and a room of logs with a fireplace and a
 * snowy valley behind the window. The knitting starts as rows of text, where each # becomes one
 * stitch, and all stitches are merged into one path that is placed at both ends of the table. The
 * room is painted from far to near: the valley over the full width, then log walls that leave the
 * window free, then frame, beam and floor. Lights are separate shapes laid over the furniture,
 * with positions written by hand to match it.
 */
import { atEnds, rimShape, type Felt, type FeltView } from '../lib/felt';
import type { RoomView } from '../lib/room';
import { boardSeams, drawFloor, furnishedRoom, shine, standing } from '../lib/scenery';
import { draw, place, polygon, type Point } from '../lib/shapes';

/**
 * Shared by the knitting, the rail's trim and the bands on the skis.
 */
const wool = '#f1e6d6';

// The felt: a knitted border at each end.

const star = [
  '.......#.......',
  '......###......',
  '.#....###....#.',
  '.##...###...##.',
  '.###..###..###.',
  '..###..#..###..',
  '...###.#.###...',
  '######.#.######',
  '...###.#.###...',
  '..###..#..###..',
  '.###..###..###.',
  '.##...###...##.',
  '.#....###....#.',
  '......###......',
  '.......#.......',
];
/**
 * Pattern widths fit the stitch counts in the border: 9 goes into 45 five times, as the star's 15
 * does three times, and the waves' 8 goes into 48 six times. A count that does not fit would cut a
 * motif at the edge.
 */
const firs = ['....#....', '...###...', '..#####..', '...###...', '..#####..', '.#######.', '....#....', '....#....'];
const waves = ['#...#...', '.#.#.#.#', '..#...#.'];
/**
 * Knitted over 49 stitches, one more than twelve repeats, so the row both starts and ends with a
 * dot.
 */
const dots = ['#...'];

/**
 * The offsets inside a stitch are written for this size, so they have to be changed along with it.
 */
const STITCH = 19;

/** One stitch: two legs that meet below. */
const stitch = (column: number, row: number): string => {
  // Columns may be fractions: 45 stitches start at -22.5, which centers the row on 0. The upper
  // ends reach 2 above the cell, into the row before, so the rows interlock as in real knitting.
  const [x, y] = [column * STITCH, row * STITCH];
  return `M${x + 9.5} ${y + 19}L${x + 1} ${y + 9}V${y - 2}L${x + 9.5} ${y + 8}L${x + 18} ${y - 2}V${y + 9}Z`;
};

/** Repeats a pattern across the width of the cloth. */
function knit(pattern: readonly string[], firstRow: number, stitches: number): string {
  // The first row may be negative. The star's 15 lines from -18 fill rows -18 to -4, which leaves
  // two bare rows before the waves at -1.
  return pattern
    .map((line, row) =>
      draw(stitches, (column) => {
        // The remainder repeats the line; any character but # leaves the cloth bare.
        const isPattern = line[column % line.length] === '#';
        return isPattern ? stitch(column - stitches / 2, firstRow + row) : '';
      }),
    )
    .join('');
}

/** Read from the middle of the table to its end. */
const border = `<path d="${knit(dots, -25, 49)}${knit(waves, -23, 48)}${knit(star, -18, 45)}${knit(waves, -1, 48)}
  ${knit(firs, 4, 45)}" fill="${wool}"/>`;

const drawMotif = (view: FeltView): string => {
  // Scale and inset are chosen as a pair, because a wider border also reaches further along the
  // table.
  const [scale, inset] = view.name === 'desktop' ? [0.92, 118] : [0.8, 96];
  return `<g opacity=".42">${atEnds(view, `<g transform="scale(${scale})">${border}</g>`, inset)}</g>`;
};

// The room: pine, firelight, and blue snow behind the window.

/** The edge of the snow, from left to right, as shares of the peak's size. */
const snowLine: readonly Point[] = [
  [-0.62, -0.5],
  [-0.3, -0.56],
  [-0.1, -0.36],
  [0.12, -0.6],
  [0.3, -0.46],
  [0.5, -0.56],
];

function peak(x: number, y: number, size: number): string {
  // x and y mark the ground below the summit. The left slope runs out to 1.2 sizes and the right
  // to 1.1; the shadow comes last, so it darkens rock and snow together.
  const top: Point = [x, y - size];
  const foot: Point = [x + size * 1.1, y];
  const snow = snowLine.map(([across, up]): Point => [x + across * size, y + up * size]);
  return `<path d="${polygon([[x - size * 1.2, y], top, foot])}" fill="#4f6f9c"/>
    <path d="${polygon([top, ...snow])}" fill="#eaf3fb"/>
    <path d="${polygon([top, foot, [x + size * 0.16, y]])}" fill="#2f4a78" opacity=".45"/>`;
}

/**
 * The lowest branches end 0.2 sizes above y, so callers pass a point somewhat below the intended
 * foot.
 */
const fir = (x: number, y: number, size: number): string =>
  `<path d="M${x} ${y - size}L${x + size * 0.26} ${y - size * 0.56}H${x + size * 0.12}L${x + size * 0.36}
    ${y - size * 0.2}H${x - size * 0.36}L${x - size * 0.12} ${y - size * 0.56}H${x - size * 0.26}Z" fill="#24405f"/>`;

function drawValley({ width, floor, name }: RoomView): string {
  // Fractions of index times 0.618 spread the stars without a random source: 0, 0.618, 0.236,
  // 0.854. They stay in the upper half of the sky. The middle peak is drawn after its neighbors
  // and stands before them.
  const [ground, size] = name === 'desktop' ? [floor * 0.62, 170] : [floor * 0.72, 230];
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #1d2f5c #4a6ba3@50 #b5a3c9"/>
    ${draw(
      14,
      (index) => `<circle cx="${((index * 0.618) % 1) * width}" cy="${((index * 0.37) % 1) * ground * 0.5}"
    r="3.5" fill="#fff"/>`,
    )}
    ${peak(width * 0.34, ground, size)}${peak(width * 0.66, ground, size * 0.9)}
    ${peak(width * 0.5, ground, size * 1.05)}
    <rect x="-40" y="${ground - 4}" width="${width + 80}" height="${floor}" fill="down #dfe9f3 #9db7d6"/>
    ${draw(16, (index) => {
      const size = 66 + ((index * 17) % 44);
      return fir(width * (0.24 + index * 0.036), ground + 14 + (index % 3) * 13, size);
    })}`;
}

function drawLogs(view: RoomView): string {
  const { width, floor, name } = view;
  // The window's sides as shares of the width. Walls, posts and crossbar all derive from them.
  const [left, right] = name === 'desktop' ? [0.29, 0.71] : [0.22, 0.74];
  // Logs are 47 high at a step of 46, so neighbors overlap by 1 and no gap shows. For a floor at
  // 600 there are 15 rows, and the last runs from 624 to 671; the floor painted later hides it.
  const log = (x: number, length: number): string =>
    draw(
      Math.ceil(floor / 46) + 1,
      (row) => `<rect x="${x}" y="${row * 46 - 20}" width="${length}" height="47"
      fill="down #5a371f #b5804c@35 #7d5232@70 #3a2214"/>`,
    );
  const beam = `<rect x="-40" y="-44" width="${width + 80}" height="66" fill="down #4a2c18 #8d5e38"/>`;
  // Posts stand at both sides, in the middle, and halfway between: sides of 0.29 and 0.71 give
  // 0.395 and 0.605.
  const frame = `M${width * left} -40V${floor}M${width * right} -40V${floor}M${width * 0.5}
    -40V${floor}M${width * (left + 0.5) * 0.5} -40V${floor}M${width * (right + 0.5) * 0.5} -40V${floor}`;
  // The valley must come first, since the logs trim it to the window; the beam then covers the
  // upper ends of logs and posts.
  return `${drawValley(view)}${log(-40, width * left + 40)}${log(width * right, width * (1 - right) + 40)}
    <path d="${frame}M${width * left} ${floor * 0.86}H${width * right}" stroke="#6d4528" stroke-width="17"/>${beam}
    ${drawFloor(
      view,
      'down #8d5f3c #5a3a24@28 #26170e',
      `<path d="${boardSeams(view, 22)}" stroke="#20120a"
    stroke-opacity=".55" stroke-width="5"/>`,
    )}`;
}

/** A fireplace of field stones. */
const fireplace = `
  <path d="M-200 0V-360L-110 -400V-640H110V-400L200 -360V0Z" fill="#5a544f"/>
  ${draw(60, (index) => {
    const [column, row] = [index % 5, Math.floor(index / 5)];
    const half = row > 7 ? 104 : 190;
    const x = -half + (column + (row % 2 ? 0.3 : 0)) * half * 0.42;
    return `<rect x="${x}" y="${-46 - row * 50}" width="${half * 0.38}" height="42" rx="16"
      fill="${['#8d857c', '#a39a8e', '#776f68', '#968a7a'][(index * 7) % 4]}"/>`;
  })}
  <path d="M-118 0V-150Q-118 -232 0 -232Q118 -232 118 -150V0Z" fill="down #2a0f08 #8a2c10@60 #ff9a3c"/>
  <path d="M-84 -8Q-104 -90 -52 -140Q-50 -96 -26 -90Q-30 -160 10 -204Q16 -140 44 -120Q60 -140 56 -160Q104 -90 80 -8Z"
  fill="down #ff8a2c #ffd05e@60 #fff6c0"/>
  <path d="M-92 -2L70 -34M92 -2L-70 -34" stroke="#3a2214" stroke-width="24" stroke-linecap="round"/>
  <rect x="-232" y="-302" width="464" height="32" rx="5" fill="down #b5804c #5a371f"/>
  <rect x="-150" y="-356" width="22" height="54" fill="#f3ead8"/><path d="M-139 -386Q-128 -364 -139 -358Q-150 -364
  -139 -386Z" fill="#ffd98a"/><path d="M76 -302Q64 -360 104 -364Q144 -360 132 -302Z" fill="#b53a32"/>`;

/** Skis and poles that lean on the wall. */
const skis = `
  <g transform="rotate(7)"><path d="M-26 0V-470Q-26 -510 -8 -524Q2 -510 0 -470V0Z" fill="across #8f2a26 #e0604f@40
  #8f2a26"/><path d="M-20 -180h16M-20 -200h16" stroke="${wool}" stroke-width="10"/></g>
  <g transform="rotate(-6)"><path d="M0 0V-470Q0 -510 18 -524Q28 -510 26 -470V0Z" fill="across #8f2a26 #e0604f@40
  #8f2a26"/><path d="M6 -180h16M6 -200h16" stroke="${wool}" stroke-width="10"/></g>
  <path d="M-76 0L-30 -400M86 0L40 -400" stroke="#c9a06a" stroke-width="8"/>
  <g fill="none" stroke="#3a2214" stroke-width="6"><ellipse cx="-72" cy="-32" rx="25" ry="9"/>
  <ellipse cx="82" cy="-32" rx="25" ry="9"/></g>`;

/**
 * The origin lies inside the glass and the cord rises 200 above it. At height 66 and scale 0.74
 * the cord starts at -82, beyond the upper edge.
 */
const snowLantern = `<path d="M0 -200V-70" stroke="#2a1a10" stroke-width="5"/>
  <path d="M-40 -44L0 -76L40 -44Z" fill="#b53a32"/><rect x="-32" y="-44" width="64" height="76" fill="round #fffbe0
  #ffc45e@55 #d98a3a"/>
  <path d="M-32 -44V32M0 -44V32M32 -44V32M-40 34H40" stroke="#7a2420" stroke-width="7"/>`;

/**
 * The light is centered on the same point as the glass, and its radius follows the scale.
 */
const litLantern = (point: Point, scale: number): string =>
  place(snowLantern, point, { scale }) + shine(point, 230 * scale, '#ffbf66', 0.55);

/**
 * The fire's glow sits about half the hearth's height above the fireplace's foot, 110 in the wide
 * layout and 100 in the tall one. Its coordinates are separate, so moving the fireplace means
 * moving the glow too.
 */
const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(fireplace, [1430, 540], { scale: 0.92, foot: 210 })}${shine([1430, 430], 420, '#ff8a35', 0.6)}
      ${standing(skis, [150, 600], { scale: 1.02, foot: 90 })}
      ${litLantern([1190, 66], 0.74)}`
    : `${litLantern([110, 1560], 1.1)}${standing(fireplace, [690, 570], { scale: 0.78, foot: 210 })}
      ${shine([690, 470], 330, '#ff8a35', 0.6)}
      ${standing(skis, [80, 560], { scale: 0.86, foot: 90 })}${litLantern([220, 190], 0.8)}`;

/**
 * The group's fill of none is needed, or each rim shape would be painted as a solid area.
 */
const grooves = (view: FeltView): string =>
  `<g fill="none" stroke="#5f3a20" stroke-opacity=".6" stroke-width="5">
    ${rimShape(view, view.rail * 0.3)}${rimShape(view, view.rail * 0.66)}</g>`;

export const alpineChaletFelt: Felt = {
  name: 'alpine-chalet',
  cloth: ['#9c322d', '#7d2624', '#4d1516'],
  rail: { tones: ['#d9a870', '#a87444', '#6a4424'], trim: wool, polish: 0.12 },
  motif: drawMotif,
  ornament: grooves,
  quality: 54,
};

export const alpineChaletRoom = furnishedRoom({
  name: 'alpine-chalet',
  night: '#1c0f09',
  lamp: '#ffb066',
  surroundings: drawLogs,
  things: drawFurniture,
});
