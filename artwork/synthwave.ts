// Paints the city and the palms of the synthwave evening, whose other layers are styles:
// node scripts/run.mjs artwork/synthwave.ts
import { gradient } from './lib/light';
import { toWebp } from './lib/raster';
import { around, between, draw, place, polygon, polyline, repeat, softLine, type Point } from './lib/shapes';
import { drawing, reportPictures, writePicture } from './lib/svg';

/** In the pixels of the design: the painted canvas, and the row on which everything stands. */
interface View {
  readonly name: 'desktop' | 'mobile';
  readonly width: number;
  readonly height: number;
  readonly horizon: number;
  /**
   * Width of the finished picture in pixels; the mobile one is painted at twice its design width
   * to stay sharp on dense screens.
   */
  readonly paintedWidth: number;
  readonly towers: readonly Tower[];
  readonly palms: readonly Palm[];
}

/** `top` says how it ends: flat, in steps, in a mast, or cut at a slant. */
type Tower = readonly [x: number, width: number, height: number, top?: 'steps' | 'mast' | 'slant'];
type Palm = { readonly root: Point; readonly crown: Point; readonly size: number };

const NIGHT = '#0d0630';
const INK = '#07031c';

/**
 * Towers run from left to right and sink towards the middle, where a gap stays open around the
 * centre that `litSide` takes for the sun. A tower's place in the list also seeds its windows and
 * its twin in the far row, so inserting one changes the look of all that follow.
 */
const views: readonly View[] = [
  {
    name: 'desktop',
    width: 1440,
    height: 730,
    horizon: 297,
    paintedWidth: 1440,
    towers: [
      [0, 34, 44],
      [36, 32, 58],
      [70, 40, 66],
      [112, 30, 92, 'slant'],
      [144, 46, 74],
      [192, 34, 128, 'mast'],
      [228, 44, 96, 'steps'],
      [274, 30, 66],
      [306, 38, 142, 'steps'],
      [346, 26, 88],
      [374, 46, 108, 'slant'],
      [422, 32, 62],
      [456, 40, 80, 'mast'],
      [498, 34, 46],
      [534, 44, 30],
      [580, 30, 20],
      [612, 52, 14],
      [780, 40, 15],
      [822, 34, 24],
      [858, 46, 34],
      [906, 32, 52],
      [940, 44, 84, 'steps'],
      [986, 28, 64],
      [1016, 40, 120, 'mast'],
      [1058, 32, 82],
      [1092, 46, 100, 'slant'],
      [1140, 30, 150, 'steps'],
      [1172, 42, 90],
      [1216, 34, 70],
      [1252, 44, 112, 'mast'],
      [1298, 32, 78, 'slant'],
      [1332, 42, 56],
      [1376, 30, 72],
      [1408, 32, 48],
    ],
    palms: [
      { root: [176, 297], crown: [216, 128], size: 92 },
      { root: [112, 297], crown: [132, 70], size: 104 },
      { root: [1276, 297], crown: [1230, 142], size: 84 },
      { root: [1330, 297], crown: [1310, 76], size: 102 },
    ],
  },
  {
    name: 'mobile',
    width: 390,
    height: 844,
    horizon: 273,
    paintedWidth: 780,
    towers: [
      [0, 16, 26],
      [17, 16, 34],
      [34, 16, 40],
      [51, 14, 62, 'slant'],
      [66, 20, 46],
      [87, 14, 78, 'steps'],
      [102, 18, 50],
      [121, 14, 34, 'mast'],
      [136, 18, 22],
      [155, 14, 14],
      [170, 24, 8],
      [206, 18, 9],
      [225, 14, 18],
      [240, 18, 30],
      [259, 14, 52, 'mast'],
      [274, 20, 42],
      [295, 14, 84, 'steps'],
      [310, 18, 56],
      [329, 14, 66, 'slant'],
      [344, 18, 38],
      [363, 14, 30],
      [378, 12, 22],
    ],
    palms: [
      { root: [56, 273], crown: [74, 166], size: 44 },
      { root: [40, 273], crown: [50, 118], size: 48 },
      { root: [338, 273], crown: [324, 172], size: 42 },
      { root: [354, 273], crown: [340, 124], size: 48 },
    ],
  },
];

/** A number from 0 to 1 that looks like chance, and is always the same. */
const chance = (seed: number): number => {
  // Scaling the sine up makes its fraction jump between neighbouring seeds.
  const wave = Math.sin(seed * 127.1 + 11.7) * 43758.5453;
  // Subtracting the floor, not the truncated value, keeps negative waves in range: -3.2 becomes
  // 0.8.
  return wave - Math.floor(wave);
};

/** The city: a pale row far away, and a dark one before it with lights in its windows. */
function drawSkyline({ width, height, horizon, towers, name }: View): string {
  // Shrinks gradients and windows to suit the smaller mobile towers; tower sizes are already given
  // in each view's own pixels.
  const scale = name === 'desktop' ? 1 : 0.62;
  const far = gradient(
    [0, horizon - 110 * scale],
    [0, horizon],
    [
      [0, '#5b2a96', 0.85],
      [1, '#c24a9e', 0.75],
    ],
  );
  const near = gradient(
    [0, horizon - 150 * scale],
    [0, horizon],
    [
      [0, '#1b0c4c'],
      [0.7, '#2c1160'],
      [1, '#4b1a72'],
    ],
  );
  // The far row reuses the near towers, shifted by about half a width so that they show in the
  // gaps, and 0.75 to 1.25 times as high. The first desktop tower, [0, 34, 44], gives one at 18.7
  // that is 27.2 wide and 33 to 55 high. No top is passed on, so these end flat.
  const behind = towers.map(([x, towerWidth, towerHeight], index): Tower => [
    x + towerWidth * 0.55,
    towerWidth * 0.8,
    towerHeight * (0.75 + 0.5 * chance(index)),
  ]);
  // SVG paints in document order: the far row first, then the near one, then edges and windows on
  // top.
  return drawing(
    width,
    height,
    `${far.definition}${near.definition}
    <path fill="${far.fill}" d="${behind.map((tower) => outline(tower, horizon)).join('')}"/>
    <path fill="${near.fill}" d="${towers.map((tower) => outline(tower, horizon)).join('')}"/>
    ${towers.map((tower, index) => litSide(tower, horizon, width) + windows(tower, horizon, index, scale)).join('')}`,
  );
}

/**
 * Runs from the left foot over the roof to the right foot. A mast rises above the stated height by
 * 0.9 of the width, while steps and slants cut into it, so the highest point of those equals
 * `height`.
 */
function outline([x, width, height, top]: Tower, ground: number): string {
  const roof = ground - height;
  const right = x + width;
  const middle = x + width / 2;
  const tops: Readonly<Record<'flat' | 'steps' | 'mast' | 'slant', readonly Point[]>> = {
    flat: [
      [x, roof],
      [right, roof],
    ],
    slant: [
      [x, roof + width * 0.45],
      [right, roof],
    ],
    steps: [
      [x, roof + width * 0.5],
      [x + width * 0.18, roof + width * 0.5],
      [x + width * 0.18, roof + width * 0.2],
      [x + width * 0.36, roof + width * 0.2],
      [x + width * 0.36, roof],
      [right - width * 0.36, roof],
      [right - width * 0.36, roof + width * 0.2],
      [right - width * 0.18, roof + width * 0.2],
      [right - width * 0.18, roof + width * 0.5],
      [right, roof + width * 0.5],
    ],
    mast: [
      [x, roof],
      [middle - 2, roof],
      [middle - 0.7, roof - width * 0.9],
      [middle + 0.7, roof - width * 0.9],
      [middle + 2, roof],
      [right, roof],
    ],
  };
  return polygon([[x, ground], ...tops[top ?? 'flat'], [right, ground]]);
}

/** The edge that the sun reaches. */
function litSide([x, width, height, top]: Tower, ground: number, canvasWidth: number): string {
  const isLeftOfSun = x + width / 2 < canvasWidth / 2;
  // The inset is half of the stroke width of 1.2, which keeps the line within the wall.
  const edge = isLeftOfSun ? x + width - 0.6 : x + 0.6;
  // The line has to start where the wall really does. Steps lower both outer edges by half the
  // width; a slant lowers only the left edge, which is the lit one just for towers right of the
  // sun.
  const drop = top === 'steps' ? width * 0.5 : top === 'slant' && !isLeftOfSun ? width * 0.45 : 0;
  return `<path d="${polyline([
    [edge, ground - height + drop],
    [edge, ground],
  ])}" stroke="#ff7ab8" stroke-opacity=".55" stroke-width="1.2"/>`;
}

/**
 * The first colour is listed twice, so it gets about half of the lit windows.
 */
const lights = ['#ffd27a', '#ffd27a', '#ff8ac6', '#7ee9ff'];

function windows([x, width, height]: Tower, ground: number, tower: number, scale: number): string {
  const [across, down] = [6 * scale, 8 * scale];
  // A desktop tower 34 wide and 44 high gets floor(29 / 6) = 4 columns and floor(20 / 8) = 2 rows.
  const columns = Math.floor((width - 5 * scale) / across);
  const rows = Math.floor((height - 24 * scale) / down);
  // Low towers give a negative number of rows, such as -2 for a height of 14, and must end up with
  // no windows.
  return draw(Math.max(0, rows) * columns, (index) => {
    // Each tower has 97 seeds to itself. The fullest one here uses 70; beyond 97, its windows
    // would repeat the pattern of the next tower.
    const seed = tower * 97 + index;
    // Leaves roughly seven in ten windows dark.
    if (chance(seed) > 0.3) return '';
    const left = x + 4 * scale + (index % columns) * across;
    const top = ground - height + 18 * scale + Math.floor(index / columns) * down;
    // Offsets of 0.5 and 0.3 give colour and opacity draws of their own; the bare seed is below
    // 0.3 for every lit window and would favour the first colours.
    const light = lights[Math.floor(chance(seed + 0.5) * lights.length)]!;
    return `<rect x="${left.toFixed(1)}" y="${top.toFixed(1)}" width="${2.6 * scale}" height="${3.4 * scale}" fill="${light}" opacity="${(0.45 + 0.5 * chance(seed + 0.3)).toFixed(2)}"/>`;
  });
}

/** Only the part above the horizon is painted: the palms sway about their roots. */
function drawPalms({ width, horizon, palms }: View): string {
  // The canvas ends at the horizon, so the roots stand on its bottom edge.
  return drawing(width, horizon, palms.map((palm) => drawPalm(palm, width)).join(''));
}

function drawPalm({ root, crown, size }: Palm, canvasWidth: number): string {
  // 1 means that the sun is to the right, -1 to the left.
  const sunSide = root[0] < canvasWidth / 2 ? 1 : -1;
  // The handle of the trunk's curve stays near the root sideways, so the trunk first climbs
  // steeply and leans over later. With a root at 176 and a crown at 216, it sits at x = 182.
  const bend: Point = [root[0] + (crown[0] - root[0]) * 0.15, between(root, crown, 0.55)[1]];
  // Blending two blends by the same share draws a quadratic curve from root to crown; thirteen
  // points make twelve even steps from 0 to 1.
  const trunk = repeat(13, (step): Point => {
    const way = step / 12;
    return between(between(root, bend, way), between(bend, crown, way), way);
  });
  // The trunk tapers from step to step and flares at the foot. For a size of 92, half the width is
  // 7.4 at the root, 4.4 one step higher and 2.2 at the crown.
  const halfWidth = (step: number) => size * (0.05 - 0.0022 * step) + (step === 0 ? size * 0.03 : 0);
  const left = trunk.map(([x, y], step): Point => [x - halfWidth(step), y]);
  const right = trunk.map(([x, y], step): Point => [x + halfWidth(step), y]);
  // Taken before `right.reverse()` below, which turns that array round in place so that the
  // outline can go up one side and down the other.
  const rim = softLine(sunSide > 0 ? right : left);
  return `<path fill="${INK}" d="${polygon([...left, ...right.reverse()])}"/>
    <path fill="none" stroke="#ff5fae" stroke-opacity=".7" stroke-width="${size * 0.012}" d="${rim}"/>
    ${place(drawCrown(size, sunSide), crown)}`;
}

/** Fronds from the back of the crown to its front: the direction in which they set out, in turns, and their length. */
const fronds = [
  [0.66, 0.84],
  [0.84, 0.84],
  [0.72, 0.7],
  [0.46, 0.7],
  [0.04, 0.7],
  [0.58, 1],
  [0.92, 1],
  [0.7, 0.9],
  [0.8, 0.92],
  [0.52, 0.94],
  [0.98, 0.94],
] as const;

function drawCrown(size: number, sunSide: number): string {
  // Covers the spot where all ribs meet, and is therefore appended last.
  const heart = `<circle cy="${size * 0.01}" r="${size * 0.055}" fill="${INK}"/>`;
  return fronds
    .map(([turn, length], index) => {
      // The first five fronds form the dark back of the crown and get no light. Of the others,
      // those that point clearly towards the sun shine: a turn of 0.92 has a cosine of 0.88 and is
      // lit when the sun is to the right.
      const isLit = index > 4 && Math.cos(turn * 2 * Math.PI) * sunSide > 0.1;
      return drawFrond(turn, size * length, index < 5 ? NIGHT : INK, isLit);
    })
    .concat(heart)
    .join('');
}

const LEAVES = 24;

/** A rib that bows to the ground, with leaves hanging from both of its sides. */
function drawFrond(turn: number, length: number, color: string, isLit: boolean): string {
  const [across, up] = around([0, 0], turn, length);
  // The squared term is the sag: halfway along it lowers the rib by 0.15 of the length, at the tip
  // by 0.6, so the frond sets out straight and then bows.
  const pointAt = (way: number): Point => [across * way, up * 0.95 * way + length * 0.6 * way ** 2];
  const leaves = draw(LEAVES, (leaf) => {
    // Leaves start a tenth of the way out, leaving the stalk bare, and end at about 0.96.
    const way = 0.1 + (leaf / LEAVES) * 0.9;
    const [x, y] = pointAt(way);
    // Leaves are longest, at 0.3 of the frond, about 0.42 of the way along, and shorten towards
    // both ends.
    const reach = length * (0.1 + 0.2 * Math.sin(Math.PI * way ** 0.8));
    // Lies beyond the tip for the outermost leaves, which is fine because the formula simply
    // carries on.
    const [aheadX, aheadY] = pointAt(way + 0.16);
    // A leaf's base spans 0.042 while leaves are 0.0375 apart, so the bases overlap and leave no
    // gaps along the rib.
    const root = pointAt(way + 0.042);
    const hanging: Point = [aheadX * 0.5 + x * 0.5, y + reach];
    // The upper leaves rise by only 0.42 of the reach, so the hanging side looks heavier.
    const standing: Point = [aheadX, aheadY - reach * 0.42];
    return polygon([[x, y], hanging, root]) + polygon([[x, y], standing, root]);
  });
  const rib = polyline(repeat(12, (step) => pointAt(step / 11)));
  // The shine follows the same rib with less than half its width, so a dark margin remains on both
  // sides.
  const shine = isLit
    ? `<path d="${rib}" fill="none" stroke="#ff6fb5" stroke-opacity=".7" stroke-width="${length * 0.012}"/>`
    : '';
  return `<path fill="${color}" d="${leaves}"/>
    <path d="${rib}" fill="none" stroke="${color}" stroke-width="${length * 0.026}"/>${shine}`;
}

const QUALITY = 70;

reportPictures(
  views.flatMap((view) => {
    // The view's name becomes part of the file name, so renaming a view renames its pictures.
    const path = (part: string) => `game-room-background/synthwave-klassik-${part}-${view.name}.webp`;
    return [
      writePicture(path('skyline'), toWebp(drawSkyline(view), view.paintedWidth, QUALITY)),
      writePicture(path('palms'), toWebp(drawPalms(view), view.paintedWidth, QUALITY)),
    ];
  }),
);
