/*
 * Draws a world of cubes for the felt and the room of one theme. Scenery such as the castle, the
 * tree and the islands starts as a list of blocks on a grid, which `build` sorts, projects and
 * turns into a string of SVG when the module loads. The drawing functions then place those
 * finished strings and work out the lawn, the turf rail and the country from the view they
 * receive. Variety comes from remainders of an index rather than from chance, so the patterns
 * computed here repeat exactly.
 */
import { alongRim, besideBoard, type Felt, type FeltView } from '../lib/felt';
import { mix } from '../lib/color';
import type { RoomView } from '../lib/room';
import { furnishedRoom, standing } from '../lib/scenery';
import { draw, place, type Point } from '../lib/shapes';

/** The top of a block, its left and its right side. */
type Paint = readonly [top: string, left: string, right: string];

/**
 * `satisfies` checks the entries without widening their keys, so `Material` stays a union of
 * exactly these names and a misspelt one fails to compile. The order inside an entry matters,
 * because `build` takes it apart by position.
 */
const paints = {
  grass: ['#7cc95a', '#8f6a42', '#6d4d2e'],
  leaf: ['#5fae4a', '#3f8f3a', '#2f6f2d'],
  wood: ['#b5875a', '#8a6038', '#6a4628'],
  stone: ['#c9ced2', '#98a1a8', '#737c84'],
  roof: ['#e06a4a', '#b5482f', '#8a3422'],
  gate: ['#98a1a8', '#4a3018', '#3a2412'],
  flag: ['#ffd35a', '#f0b52c', '#c98a1a'],
} satisfies Readonly<Record<string, Paint>>;

type Material = keyof typeof paints;
/**
 * In the picture x runs down to the right, y down to the left and z straight up.
 */
type Block = readonly [x: number, y: number, z: number, material: Material];

/**
 * Half the width of a block: its top is 60 wide and 30 high in the picture, and its sides are 33
 * high.
 */
const HALF = 30;

/** Blocks seen from above one corner; the nearer ones cover the others. */
function build(blocks: readonly Block[], shade = 0): string {
  // A larger sum is nearer and is drawn later. Blocks in one cell have equal sums and the sort is
  // stable, so the last one listed covers the others: the gate at [2, 0, 1] shows because it
  // follows the stone wall in `castleBlocks`.
  const depth = ([x, y, z]: Block): number => x + y + z;
  return [...blocks]
    .sort((one, other) => depth(one) - depth(other))
    .map(([x, y, z, material]) => {
      const [top, left, right] = paints[material].map((color) => mix(color, '#0c200c', shade));
      // The point found here is the near corner of the top face. For the gate at [2, 0, 1] it is 2
      // * 30 = 60 across and 2 * 15 - 33 = -3 down.
      const [acrossX, downY] = [(x - y) * HALF, (x + y) * HALF * 0.5 - z * HALF * 1.1];
      const height = HALF * 1.1;
      return `<g transform="translate(${acrossX} ${downY})">
        <path d="M0 0L${HALF} ${-HALF / 2}L0 ${-HALF}L${-HALF} ${-HALF / 2}Z" fill="${top}"/>
        <path d="M0 0L${-HALF} ${-HALF / 2}V${-HALF / 2 + height}L0 ${height}Z" fill="${left}"/>
        <path d="M0 0L${HALF} ${-HALF / 2}V${-HALF / 2 + height}L0 ${height}Z" fill="${right}"/></g>`;
    })
    .join('');
}

/**
 * Both corners are included, so `to` must not lie before `from` on either axis. From [-4, -4] to
 * [4, 4] there are 9 * 9 = 81 blocks on a level, and index 10 falls on [-3, -3].
 */
const fill = (from: Point, to: Point, levels: readonly number[], material: Material): Block[] =>
  levels.flatMap((z) =>
    Array.from({ length: (to[0] - from[0] + 1) * (to[1] - from[1] + 1) }, (_block, index): Block => {
      const across = to[0] - from[0] + 1;
      return [from[0] + (index % across), from[1] + Math.floor(index / across), z, material];
    }),
  );

/**
 * Stone begins at level 1, above the ground, so a height of 4 fills levels 1 to 4 and sets the
 * roof at 5.
 */
const tower = (x: number, y: number, height: number): Block[] => [
  ...fill(
    [x, y],
    [x, y],
    Array.from({ length: height }, (_level, z) => z + 1),
    'stone',
  ),
  [x, y, height + 1, 'roof'],
];

/** A castle on its own piece of land: its walls have teeth, and its gate is open. */
const castleBlocks: readonly Block[] = [
  ...fill([-4, -4], [4, 4], [0], 'grass'),
  ...fill([-2, -2], [2, 2], [1, 2], 'stone'),
  [3, 0, 0, 'wood'],
  [4, 0, 0, 'wood'],
  [2, 0, 1, 'gate'],
  [2, -1, 3, 'stone'],
  [2, 1, 3, 'stone'],
  [-1, 2, 3, 'stone'],
  [1, 2, 3, 'stone'],
  ...fill([-1, -1], [0, 0], [3, 4, 5], 'stone'),
  ...fill([-1, -1], [0, 0], [6], 'roof'),
  [-1, -1, 7, 'flag'],
  ...tower(2, -2, 4),
  ...tower(-2, 2, 4),
  ...tower(2, 2, 3),
  [4, 4, 1, 'leaf'],
  [-4, 4, 1, 'leaf'],
];

const castle = build(castleBlocks);
const castleAtDusk = build(castleBlocks, 0.46);

// The felt: a castle at each end, on a lawn of squares.

const SQUARE = 86;

const lawn = ({ width, height }: FeltView): string =>
  draw(Math.ceil(width / SQUARE) * Math.ceil(height / SQUARE), (index) => {
    const columns = Math.ceil(width / SQUARE);
    const [column, row] = [index % columns, Math.floor(index / columns)];
    // Tones 2 and 3 leave the cloth bare, 1 is the lighter green and 0 the darker. Column 2 in row
    // 3 gives 14 + 33 + 1 = 48, so tone 0.
    const tone = (column * 7 + row * 11 + ((column * row) % 5)) % 4;
    return tone > 1
      ? ''
      : `<rect x="${column * SQUARE}" y="${row * SQUARE}" width="${SQUARE}" height="${SQUARE}"
      fill="${tone ? '#35782f' : '#235a24'}"/>`;
  });

/**
 * The castle reaches 291 above its origin, at the flag, and 153 below it, at the front of the
 * lawn. Moving it down by 66 therefore brings its middle close to the given point.
 */
const drawMotif = (view: FeltView): string =>
  `<g opacity=".4">${lawn(view)}</g><g opacity=".85">
    ${besideBoard(view)
      .map(([x, y]) => place(castleAtDusk, [x, y + 66], { scale: view.name === 'desktop' ? 0.98 : 0.94 }))
      .join('')}</g>`;

/** The rail is cut out of the ground: turf outside, earth below it. */
const ground = (view: FeltView): string => {
  const count = view.name === 'desktop' ? 132 : 104;
  const half = view.rail * 0.5;
  return alongRim(view, view.rail * 0.45, count)
    .map(({ point, turn }, index) => {
      // The remainder is 0, 1 or 2, so the turf ends at three depths. With a `half` of 50 its
      // lower edge lies at -22.5, -9.5 or 3.5.
      const turf = half * (0.55 + ((index * 37) % 3) * 0.26);
      const earth = ['#9a6a3f', '#84572f', '#a87848', '#8f6238'][(index * 7) % 4];
      return place(
        `<path d="M-24 ${-half * 1.1}H24V${half}H-24Z" fill="${earth}"/>
        <path d="M-24 ${-half * 1.1}H24V${-half + turf}H-24Z" fill="${index % 2 ? '#5fae4a' : '#6fc055'}"/>
        <path d="M${-14 + (index % 3) * 9} ${half * 0.3}h13v13h-13Z" fill="#5f3d20"/>`,
        point,
        { turn },
      );
    })
    .join('');
};

// The room: a country in which even the sun has corners.

const BLOCK = 54;

/** Hills in steps, as high as `heightAt` says for each column. */
function drawHills(
  { width, floor }: RoomView,
  heightAt: (column: number) => number,
  [turf, earth, deep]: readonly [string, string, string],
): string {
  return draw(Math.ceil(width / BLOCK) + 1, (column) => {
    // Whole blocks keep the steps square. A height of 2.6 becomes 3 blocks, or 162. A column may
    // round to 0 and still get its strip of turf, which the ground drawn later in `drawCountry`
    // hides.
    const height = Math.round(heightAt(column)) * BLOCK;
    return `<rect x="${column * BLOCK - 10}" y="${floor - height}" width="${BLOCK + 1}" height="${height + 4}"
      fill="${column % 2 ? earth : deep}"/><rect x="${column * BLOCK - 10}" y="${floor - height}" width="${BLOCK + 1}"
      height="22" fill="${turf}"/>`;
  });
}

const cloud = `<path d="M-120 0V-34H-80V-62H20V-44H70V-20H120V0Z" fill="#ffffff"/>
  <path d="M-120 0H120V13H-120Z" fill="#cfe6f7"/>`;

function drawCountry(view: RoomView): string {
  const { width, height, floor, name } = view;
  const isWide = name === 'desktop';
  const sun: Point = isWide ? [980, 66] : [500, 158];
  const squares = draw(20 * 10, (index) => {
    const [column, row] = [(index % 20) - 10, Math.floor(index / 20)];
    // The power of 1.7 squeezes the rows together towards the horizon: the first takes about 2% of
    // the ground's height, the last about 16%.
    const [near, far] = [
      floor + ((row + 1) / 10) ** 1.7 * (height - floor),
      floor + (row / 10) ** 1.7 * (height - floor),
    ];
    const spread = (y: number): number => 40 + ((y - floor) / (height - floor)) * (isWide ? 170 : 150);
    // Columns start at -10, and a remainder in JavaScript keeps the sign of its dividend. Adding
    // 60 keeps the sum positive; without it, negative remainders would slip past this test and
    // fill the left side with squares.
    if ((column * 5 + row * 3 + 60) % 4 > 1) return '';
    return `<path d="M${width / 2 + column * spread(far)} ${far}H${width / 2 + (column + 1) * spread(far)}
      L${width / 2 + (column + 1) * spread(near)} ${near}H${width / 2 + column * spread(near)}Z"
      fill="${(column + row) % 2 ? '#7cc95a' : '#3f8f3a'}" opacity=".5"/>`;
  });
  // Painted from far to near: sky, sun, clouds, pale hills, green hills, ground. The ground must
  // follow the hills, since they reach 4 below the floor line.
  return `<rect x="-40" y="-40" width="${width + 80}" height="${floor + 42}" fill="down #3f8fd9 #9ad4f7"/>
    <rect x="${sun[0] - 52}" y="${sun[1] - 52}" width="104" height="104" fill="#fff6c0"/>
    <rect x="${sun[0] - 36}" y="${sun[1] - 36}" width="72" height="72" fill="#ffe26a"/>
    ${place(cloud, [width * 0.36, floor * 0.26], { scale: 0.9 })}
    ${place(cloud, [width * 0.78, floor * 0.4], { scale: 0.7 })}
    ${drawHills(view, (column) => 2.6 + Math.sin(column * 0.7) * 1.2, ['#8fd0a8', '#7fb0a0', '#74a596'])}
    ${drawHills(view, (column) => 1.4 + Math.cos(column * 0.52 + 1) * 1.1, ['#7cc95a', '#9a6a3f', '#8a5d36'])}
    <rect x="-40" y="${floor}" width="${width + 80}" height="${height}" fill="down #5fae4a #3a8036@40 #1f4d22"/>
    ${squares}`;
}

/** A tree that nobody has pruned round. */
const tree = build([
  ...fill([0, 0], [0, 0], [0, 1, 2, 3, 4], 'wood'),
  ...fill([-2, -2], [2, 2], [5, 6], 'leaf'),
  ...fill([-1, -1], [1, 1], [7, 8], 'leaf'),
  [0, 0, 9, 'leaf'],
]);

const island = build([...fill([-1, -1], [1, 1], [0], 'grass'), [0, 0, 1, 'leaf'], [1, -1, 1, 'flag']]);

const drawFurniture = ({ name }: RoomView): string =>
  name === 'desktop'
    ? `${standing(tree, [136, 560], { scale: 1.36, foot: 90 })}
      ${standing(castle, [1470, 420], { scale: 1.16, foot: 260 })}
      ${standing(island, [250, 760], { scale: 0.9, foot: 90 })}${standing(island, [1400, 770], { scale: 1, foot: 90 })}`
    : `${standing(tree, [74, 460], { scale: 1, foot: 90 })}${standing(castle, [706, 370], { scale: 0.86, foot: 240 })}
      ${standing(tree, [700, 1590], { scale: 0.94, foot: 90 })}
      ${standing(island, [130, 1540], { scale: 1.1, foot: 90 })}`;

export const blockKingdomFelt: Felt = {
  name: 'block-kingdom',
  cloth: ['#2f6b2a', '#245623', '#143415'],
  rail: { tones: ['#9a6a3f', '#7a5230', '#4a3018'], trim: '#c9ced2', trimWidth: 12 },
  motif: drawMotif,
  ornament: ground,
  calm: 0.7,
  quality: 48,
};

export const blockKingdomRoom = furnishedRoom({
  name: 'block-kingdom',
  night: '#12301c',
  lamp: '#e6ffb0',
  surroundings: drawCountry,
  things: drawFurniture,
});
