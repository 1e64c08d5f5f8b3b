/*
 * Picks the places for palms along the beach and paints them for a given time. Planting happens
 * once and fixes place, height and phase; drawing derives everything else from those and the time,
 * so a palm holds no state that changes between frames. The trunk stands still while its crown of
 * fronds sways.
 */
import { fillSceneRect, plotScenePixel, type SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import { randomBetween, randomIntInclusive, type SceneRandom } from '../sceneRandom';
import type { Seaside } from './seaside';

const LIGHT_FROND = '#46a163';
const DARK_FROND = '#2f7a4a';
const FRONDS = 9;

export type Palm = { readonly x: number; readonly height: number; readonly leanPhase: number };

/** Along the beach, where no table stands before them. */
export function plantPalms(
  canvasWidth: number,
  { palmSpacing, palmHeight, street }: Seaside,
  clearance: Clearance,
  random: SceneRandom,
): Palm[] {
  const palms = [];
  for (let x = 5; x < canvasWidth - 4; x += palmSpacing) {
    // Clearance is taken at the street row, not at the foot of the palm. On the desktop canvas x
    // runs 5, 31, 57 up to 213, and 5, 31 and 213 pass.
    if (clearance(x, street) >= 0.5) palms.push({ x, height: randomIntInclusive(random, ...palmHeight) });
  }
  return palms.map((palm) => ({ ...palm, leanPhase: randomBetween(random, 0, 2 * Math.PI) }));
}

export function drawPalm(context: SceneContext, { x, height, leanPhase }: Palm, baseY: number, time: number): void {
  const lean = Math.sin(leanPhase) > 0 ? 1 : -1;
  for (let row = 0; row < height; row++) {
    // The square bends the trunk mostly near its top: with a height of 24, row 12 is shifted by 1
    // pixel and row 23 by 3.
    const left = x + Math.round((row / height) ** 2 * lean * 3);
    plotScenePixel(context, left, baseY - row, row % 3 === 0 ? '#9c7752' : '#7a5a3c');
    plotScenePixel(context, left + 1, baseY - row, '#5c4229');
  }
  const sway = Math.round(1.4 * Math.sin(0.8 * time + leanPhase));
  const topX = x + 3 * lean + sway;
  const topY = baseY - height;
  for (let frond = 0; frond < FRONDS; frond++)
    drawFrond(context, frond, topX, topY, Math.max(6, Math.round(0.42 * height)));
  plotScenePixel(context, topX - 1, topY + 2, '#4a3220');
  plotScenePixel(context, topX + 1, topY + 3, '#4a3220');
}

function drawFrond(context: SceneContext, frond: number, topX: number, topY: number, longest: number): void {
  const side = frond % 2 === 0 ? -1 : 1;
  const length = longest - 2 * (frond % 4);
  const color = frond < 4 ? LIGHT_FROND : DARK_FROND;
  for (let pixel = 0; pixel <= length; pixel++) {
    // The droop grows with the square of the distance: for a longest frond of 13, the tip hangs 14
    // rows lower.
    const y = topY + Math.floor(frond / 3) - 1 + Math.round(pixel ** 2 / (0.9 * longest));
    plotScenePixel(context, topX + side * pixel, y, color);
    if (pixel < 0.6 * length) fillSceneRect(context, topX + side * pixel, y + 1, 1, 1, DARK_FROND);
  }
}
