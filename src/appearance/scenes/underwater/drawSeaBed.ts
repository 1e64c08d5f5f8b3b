/*
 * Paints the still part of the underwater scene, from the far water to the near corals. Cliffs and
 * sand are built column by column from sine waves of x, without random numbers, so the same canvas
 * size and seascape give the same picture. The order matters: haze must dim the cliffs but not the
 * sand, and the sand hides the feet of both.
 */
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { fillRowGradient, fillSceneRect, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import type { Coral, Seascape } from './seascapes';

const waterStops: readonly Rgb[] = [
  [22, 118, 138],
  [16, 86, 112],
  [11, 58, 86],
  [7, 38, 62],
  [4, 22, 40],
  [2, 12, 24],
];

/** All of the sea that never moves. */
export function drawSeaBed(context: SceneContext, setup: GameRoomBackgroundSceneSetup, seascape: Seascape): void {
  const { width, height } = setup;
  const { seaBed, moundHeight } = seascape;
  fillRowGradient(context, width, 0, height, waterStops);
  for (let x = 0; x < width; x++) drawCliff(context, x, width, seascape);
  drawHaze(context, width, seaBed);
  for (let x = 0; x < width; x++) {
    // On the desktop canvas the sand starts at row 83 at the left edge and near 97 in the middle,
    // with ripples of one row up or down.
    const top = seaBed + 2 - Math.round(nearnessToSide(x, width) * moundHeight) + Math.round(1.2 * Math.sin(0.35 * x));
    drawSand(context, x, top, height);
  }
  for (const coral of seascape.corals) drawCoral(context, coral);
}

/** 1 at either side of the canvas, 0 in the middle. */
const nearnessToSide = (x: number, width: number) => 1 - Math.min(x, width - 1 - x) / (0.5 * width);

/** Rocks far away, which rise toward the sides. */
function drawCliff(context: SceneContext, x: number, width: number, { seaBed, moundHeight }: Seascape): void {
  const rise = nearnessToSide(x, width) ** 2 * 3.4 * moundHeight;
  const crags = Math.round(3 * Math.sin(0.31 * x)) + Math.round(2 * Math.sin(0.83 * x + 1));
  // Crags shrink with the rise, so the rock is jagged at the sides and flat in the middle. Its
  // foot at seaBed + 4 lies below the lowest sand top, seaBed + 3, and leaves no gap.
  const top = Math.round(seaBed + 4 - rise + (rise / 20) * crags);
  fillSceneRect(context, x, top, 1, Math.max(1, seaBed + 4 - top), '#0a2c42');
  plotScenePixel(context, x, top, '#0f3d55');
}

const HAZE_ROWS = 6;

/** Stirred-up sand over the ground, which it hides more and more. */
function drawHaze(context: SceneContext, width: number, seaBed: number): void {
  for (let row = 1; row <= 2 * HAZE_ROWS; row++) {
    // Density climbs over six rows to 0.5 and then stays there.
    const density = 0.5 * Math.min(1, row / HAZE_ROWS);
    fillSceneRect(context, 0, seaBed - HAZE_ROWS + row - 1, width, 1, `rgb(18 74 96 / ${density})`);
  }
}

function drawSand(context: SceneContext, x: number, top: number, bottom: number): void {
  fillSceneRect(context, x, top, 1, bottom - top, '#123243');
  plotScenePixel(context, x, top, '#1d4a5e');
  const nearTop = top + 11 + Math.round(2 * Math.sin(0.09 * x + 2));
  if (nearTop < bottom) fillSceneRect(context, x, nearTop, 1, bottom - nearTop, '#0d2635');
  for (let y = top + 3; y < bottom; y += 4) {
    // Gives runs of four specks every 29 columns, moved 6 to the right from one speckled row to
    // the next.
    if ((x + 13 * y) % 29 < 4) plotScenePixel(context, x, y, y < nearTop ? '#1a4356' : '#143345');
  }
}

/** A stem with two branches on either side, which end in lighter tips. */
function drawCoral(context: SceneContext, { x, y, size, color, tips }: Coral): void {
  for (const branch of [-2, -1, 0, 1, 2]) {
    const left = x + 2 * branch;
    const top = y - size + 2 * Math.abs(branch) + (branch > 0 ? 1 : 0);
    const foot = y - 2 + Math.abs(branch);
    // Outer branches of a small coral can vanish: at size 5 the rightmost has its top and foot
    // both at y.
    if (top >= foot) continue;
    fillSceneRect(context, left, top, 1, foot - top, color);
    plotScenePixel(context, left, top, tips);
    if (branch !== 0) plotScenePixel(context, left - Math.sign(branch), foot - 1, color);
  }
  fillSceneRect(context, x, y - 2, 1, 2, color);
}
