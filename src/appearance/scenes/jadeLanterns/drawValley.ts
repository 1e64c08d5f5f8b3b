/*
 * Paints the still backdrop of the valley from back to front: sky, moon, ridges, pagodas, shore,
 * garden wall, river and finally the branches. Each step covers what reaches too far down from the
 * one before, so the order of the calls in `drawValley` is what shapes the picture. Positions come
 * from the `Valley` and the specks handed in; ripples, firs and tiles follow from simple
 * arithmetic on the coordinates, so no random generator is needed here.
 */
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { drawSprite } from '../pixelSprite';
import { fillRowGradient, fillSceneRect, isInDisc, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import { drawBlossomBranch } from './blossomBranch';
import { drawPagoda } from './pagoda';
import { stoneLanternSprite } from './stoneLanternSprite';
import type { Moon, MoonGate, Point, Valley } from './valleys';

const skyStops: readonly Rgb[] = [
  [7, 12, 28],
  [16, 30, 54],
  [22, 52, 68],
  [30, 78, 78],
  [22, 54, 60],
  [12, 26, 34],
];
const MOON = '#e8e2d0';
const ROOF = '#2c6e57';
const TIMBER = '#160d14';

/** Specks of light on the shore and in the river. */
export type Specks = { readonly shore: readonly Point[]; readonly river: readonly Point[] };

/** All of the valley that never moves. */
export function drawValley(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  valley: Valley,
  specks: Specks,
): void {
  const { river, gate } = valley;
  fillRowGradient(context, width, 0, height, skyStops);
  drawMoon(context, valley.moon);
  drawHills(context, width, height, valley.hillBase);
  for (const pagoda of valley.pagodas) drawPagoda(context, pagoda, valley.tierHeight);
  fillSceneRect(context, 0, river - 6, width, 6, '#0a161e');
  for (const { x, y } of specks.shore) plotScenePixel(context, x, y, '#14313e');
  drawSprite(context, stoneLanternSprite, valley.stoneLantern.x, valley.stoneLantern.y);
  if (gate) drawGateWall(context, gate, width, river);
  // Has to follow the hills, whose columns run down to the bottom, and the gate, whose ring can
  // dip below the river line: with its centre at 97 it reaches row 106, the first row of water.
  fillSceneRect(context, 0, river, width, height - river, '#071a24');
  fillSceneRect(context, 0, river, width, 1, '#0c1d26');
  drawRipples(context, width, river, height);
  for (const { x, y } of specks.river) plotScenePixel(context, x, y, '#1e5a56');
  for (const branch of valley.branches) drawBlossomBranch(context, branch);
}

/** Longer and farther apart toward the player. */
function drawRipples(context: SceneContext, width: number, river: number, bottom: number): void {
  for (let row = river + 2; row < bottom; row += 2) {
    const length = 3 + Math.floor((row - river) / 3);
    // The start differs from row to row, so the ripples don't line up in columns. With the river
    // at 106, row 108 has ripples of 3 pixels at 19, 45 and so on; in row 118 they are 7 long.
    for (let x = (row * 17) % 23; x < width; x += 23 + length) fillSceneRect(context, x, row, length, 1, '#0c2833');
  }
}

function drawMoon(context: SceneContext, { x, y, radius }: Moon): void {
  const reach = radius + 3;
  for (let dy = -reach; dy <= reach; dy++) {
    for (let dx = -reach; dx <= reach; dx++) {
      if (!isInDisc(dx, dy, reach)) continue;
      // Full light in the disc, then two fainter rings as a halo. Each pixel is painted once, so
      // the transparent ones don't add up.
      context.globalAlpha = isInDisc(dx, dy, radius) ? 1 : isInDisc(dx, dy, radius + 1.6) ? 0.26 : 0.1;
      plotScenePixel(context, x + dx, y + dy, MOON);
    }
  }
  // The context is shared, so without this everything painted later would stay faint.
  context.globalAlpha = 1;
  for (const [dx, dy] of craters) plotScenePixel(context, x + dx, y + dy, '#d6cfba');
}

/**
 * Offsets from the moon's centre. They must stay within its radius, or they would show as spots on
 * the halo or the sky.
 */
const craters = [
  [-2, -1],
  [3, 2],
  [1, 4],
  [-3, 3],
] as const;

/** Back to front: the mist lies at the foot of each. */
const ridges = [
  { color: '#1c4150', crest: '#265363', rise: 14, amplitude: 7, frequency: 0.04, phase: 1.3 },
  { color: '#16323f', crest: '#1f4250', rise: 8, amplitude: 6, frequency: 0.055, phase: 0.4 },
  { color: '#0d2029', crest: '#0d2029', rise: 0, amplitude: 4, frequency: 0.09, phase: 2.1 },
];
const MIST_ROWS = 9;

function drawHills(context: SceneContext, width: number, height: number, hillBase: number): void {
  ridges.forEach(({ color, crest, rise, amplitude, frequency, phase }, index) => {
    const isWooded = index === ridges.length - 1;
    for (let x = 0; x < width; x++) {
      const wave = Math.sin(x * frequency + phase) + 0.4 * Math.sin(2.3 * x * frequency + phase);
      // The wave lies between -1.4 and 1.4. For the first ridge at x = 0 it is 1.35, which times 7
      // rounds to 9: with a hill base of 83 the crest is at 83 - 14 - 9 = 60.
      const top = hillBase - rise - Math.round(wave * amplitude);
      fillSceneRect(context, x, top, 1, height - top, color);
      plotScenePixel(context, x, top, crest);
      if (isWooded) fillSceneRect(context, x, top - firHeight(x), 1, firHeight(x) + 1, color);
    }
    // Before the next ridge is painted, so that the nearer one stands in front of this mist. The
    // wooded ridge in front gets none.
    if (!isWooded) drawMist(context, width, hillBase - rise);
  });
}

/** Firs of five pixels' width, some higher than others. */
function firHeight(x: number): number {
  const fir = Math.floor(x / 5);
  // Repeats 1, 4, 3, 2 from fir to fir. The second one, at x 5 to 9, has the heights 2, 3, 4, 3,
  // 2; the smallest would go below zero at its edges without the `Math.max`.
  const tallness = 1 + ((fir * 7) % 4);
  return Math.max(0, tallness - Math.abs((x % 5) - 2));
}

function drawMist(context: SceneContext, width: number, bottom: number): void {
  for (let row = 0; row < MIST_ROWS; row++) {
    fillSceneRect(context, 0, bottom + row, width, 1, `rgb(70 128 128 / ${(0.24 * (row + 1)) / MIST_ROWS})`);
  }
}

function drawGateWall(
  context: SceneContext,
  { wallLeft, wallTop, x, y, radius }: MoonGate,
  width: number,
  river: number,
): void {
  fillSceneRect(context, wallLeft, wallTop, width - wallLeft, river - wallTop, '#120b10');
  drawMasonry(context, wallLeft, wallTop, width, river);
  fillSceneRect(context, wallLeft, wallTop, width - wallLeft, 1, ROOF);
  fillSceneRect(context, wallLeft - 1, wallTop - 1, 2, 1, TIMBER);
  // The loops reach 10 pixels each way, enough for a radius of 8 with its ring of 1.8. Only the
  // ring is painted: `drawGateLight` fills the disc inside it in every frame.
  for (let dy = -10; dy <= 10; dy++) {
    for (let dx = -10; dx <= 10; dx++) {
      const distance = Math.hypot(dx, dy);
      if (distance > radius && distance <= radius + 1.8) plotScenePixel(context, x + dx, y + dy, '#2b1a26');
    }
  }
}

/** Roof tiles, plaster between two rows of stone, and a window with a lattice. */
function drawMasonry(context: SceneContext, left: number, top: number, width: number, bottom: number): void {
  // Ends at `bottom - 4` and leaves the two rows below it to the stones, whose joints are half a
  // stone apart.
  fillSceneRect(context, left + 1, top + 4, width - left, bottom - top - 7, '#241722');
  for (let x = left; x < width; x++) {
    plotScenePixel(context, x, top + 1, x % 3 === 0 ? '#1a4438' : '#235a49');
    if (x % 3 !== 0) plotScenePixel(context, x, top + 2, '#17382f');
    if (x % 6 !== 0) plotScenePixel(context, x, bottom - 3, '#34303c');
    if (x % 6 !== 3) plotScenePixel(context, x, bottom - 2, '#2a2732');
  }
  const windowLeft = left + 6;
  fillSceneRect(context, windowLeft, top + 6, 7, 7, '#3c2a36');
  for (const column of [1, 3, 5]) {
    for (const row of [1, 3, 5]) plotScenePixel(context, windowLeft + column, top + 6 + row, '#a34d28');
  }
}
