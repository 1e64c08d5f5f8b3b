/*
 * Paints a pagoda into the still backdrop, from the spire down to the terrace. `baseY` is the eave
 * of the lowest roof, and each floor hangs below its own eave, so the building ends one floor's
 * height farther down. `halfAt` gives the half width from which roofs, walls and the spire are all
 * derived.
 */
import { fillSceneRect, plotScenePixel, type SceneContext } from '../sceneDrawing';
import type { Pagoda } from './valleys';

const ROOF = '#2c6e57';
const ROOF_LIGHT = '#43977a';
const ROOF_SHADE = '#1d4c3e';
const TIMBER = '#160d14';
const POST = '#3a2230';
const RED = '#c8342b';
const DIM_WINDOW = '#6a3323';

export function drawPagoda(context: SceneContext, pagoda: Pagoda, tierHeight: number): void {
  const { x, baseY, tiers, width } = pagoda;
  // Narrows toward the top: a width of 26 with five floors gives halves of 13, 12, 10, 9 and 7.
  const halfAt = (tier: number) => Math.round((width * (1 - (0.55 * tier) / tiers)) / 2);
  drawSpire(context, pagoda, tierHeight, halfAt(tiers - 1));
  // From the top: each roof covers the foot of the floor above it.
  for (let tier = tiers - 1; tier >= 0; tier--) {
    const eave = baseY - tier * tierHeight;
    // At least 2, so that the middle window passes the test in `drawWall`; the scene puts its
    // lights there.
    drawWall(context, x, eave, Math.max(2, halfAt(tier) - 2), tierHeight);
    drawRoof(context, x, eave, halfAt(tier));
  }
  drawTerrace(context, x, baseY + tierHeight, halfAt(0));
}

/** Three rows of tiles, with upturned tips. */
function drawRoof(context: SceneContext, x: number, eave: number, half: number): void {
  // A half of 4 leaves this row no width at all, and a smaller one would make it negative.
  fillSceneRect(context, x - half + 4, eave - 2, 2 * half - 8, 1, ROOF_SHADE);
  fillSceneRect(context, x - half + 2, eave - 1, 2 * half - 4, 1, ROOF);
  fillSceneRect(context, x - half, eave, 2 * half, 1, ROOF);
  for (let tile = x - half + 1; tile < x + half; tile += 3) plotScenePixel(context, tile, eave, ROOF_LIGHT);
  fillSceneRect(context, x - half, eave + 1, 2 * half, 1, TIMBER);
  for (const rise of [1, 2]) {
    plotScenePixel(context, x - half - rise, eave - rise, ROOF_SHADE);
    plotScenePixel(context, x + half + rise - 1, eave - rise, ROOF_SHADE);
  }
}

/** Posts and paper windows; the one in the middle is lit while the scene runs. */
function drawWall(context: SceneContext, x: number, eave: number, half: number, tierHeight: number): void {
  fillSceneRect(context, x - half, eave + 2, 2 * half, tierHeight - 2, TIMBER);
  fillSceneRect(context, x - half, eave + 2, 2 * half, 1, POST);
  for (const column of [x - half, x + half - 1]) {
    fillSceneRect(context, column, eave + 3, 1, tierHeight - 3, POST);
    plotScenePixel(context, column, eave + 2, RED);
  }
  for (const offset of [-5, 0, 5]) {
    // Side windows need a wall with a half above 6, so narrow floors have only the middle one.
    if (Math.abs(offset) < half - 1) fillSceneRect(context, x - 2 + offset, eave + 3, 3, 3, DIM_WINDOW);
  }
}

/** The highest roof runs up into a spire. */
function drawSpire(context: SceneContext, { x, baseY, tiers }: Pagoda, tierHeight: number, half: number): void {
  const top = baseY - tiers * tierHeight;
  for (let row = 1; row < tierHeight; row++) {
    // The square makes the sides curve outward toward the eave. With a half of 7 and floors of 10
    // the reach is 2 in row 5 and 6 in row 9. The lowest rows are later covered by the roof.
    const reach = Math.max(1, Math.round(half * (row / tierHeight) ** 2));
    fillSceneRect(context, x - reach, top + row, 2 * reach, 1, row % 2 === 0 ? ROOF : ROOF_SHADE);
  }
  fillSceneRect(context, x - 1, top - 3, 1, 4, TIMBER);
  plotScenePixel(context, x - 1, top - 4, '#d8a84e');
}

function drawTerrace(context: SceneContext, x: number, top: number, half: number): void {
  fillSceneRect(context, x - half - 1, top, 2 * half + 2, 1, '#35505a');
  fillSceneRect(context, x - half - 2, top + 1, 2 * half + 4, 2, '#1d3038');
}
