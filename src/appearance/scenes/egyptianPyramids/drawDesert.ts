/*
 * Paints the still part of the desert, from the sky down to the torch poles. Nothing is erased, so
 * the order of calls is the order of depth: sky and ground, moon, pyramids, dunes, then the dark
 * shapes in front. Positions come from the landscape, the canvas size from the setup, and the
 * clearance only decides which sunlit edge pixels appear.
 */
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { drawSprite } from '../pixelSprite';
import { fillRowGradient, fillSceneRect, isInDisc, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import { sceneClearance, type Clearance } from '../sceneGeometry';
import { palmCrownSprite, ruinSprite } from './desertSprites';
import { extentOf, type Landscape, type Moon, type Palm, type Pyramid, type Torch } from './landscapes';

const skyStops: readonly Rgb[] = [
  [14, 16, 42],
  [38, 24, 66],
  [86, 40, 78],
  [168, 78, 66],
  [214, 126, 58],
  [128, 72, 46],
];
/** Back to front: the sand, its crests in the last light, and their lee. */
const dunes = [
  { sand: '#7b4a29', light: '#95592f', shade: '#6c3f24' },
  { sand: '#a86c39', light: '#c48347', shade: '#985f32' },
  { sand: '#c98a4b', light: '#dfa561', shade: '#b97c42' },
];
const SILHOUETTE = '#2c1a15';
const SUNLIT = '#facf84';

/** All of the desert that never moves. */
export function drawDesert(context: SceneContext, setup: GameRoomBackgroundSceneSetup, landscape: Landscape): void {
  const { width, height } = setup;
  const { horizon, pyramids } = landscape;
  const clearance = sceneClearance(setup.viewport);
  fillRowGradient(context, width, 0, horizon, skyStops);
  fillSceneRect(context, 0, horizon, width, height - horizon, dunes[0]!.sand);
  drawCrescent(context, landscape.moon);
  // Sorting into a new array leaves the shared landscape as it is. The desktop pyramids come out
  // as 0.4, 0.6, 0.9, 1.
  const farthestFirst = pyramids.toSorted((one, other) => one.depth - other.depth);
  for (const pyramid of farthestFirst) drawPyramid(context, pyramid, clearance);
  drawDunes(context, setup, landscape);
  fillSceneRect(context, 0, height - 2, width, 2, '#54321f');
  for (const { x, y } of landscape.ruins) drawSprite(context, ruinSprite, x, y - 10);
  for (const palm of landscape.palms) drawPalm(context, palm);
  for (const torch of landscape.torches) drawTorch(context, torch);
}

/** A disc without the same disc moved to the left. */
function drawCrescent(context: SceneContext, { x, y, radius }: Moon): void {
  const shift = Math.round(0.7 * radius);
  for (let dy = -radius; dy <= radius; dy++) {
    for (let dx = -radius; dx <= radius; dx++) {
      // Radius 5 gives a shift of 4. On the middle row, dx 1 lies 5 from the moved centre, within
      // 5.5, and stays sky; dx 2 lies 6 away and is lit.
      if (isInDisc(dx, dy, radius) && !isInDisc(dx + shift, dy, radius + 0.5)) {
        plotScenePixel(context, x + dx, y + dy, '#ffeec3');
      }
    }
  }
}

/** Lit from the left, with the joints of its stones. */
function drawPyramid(context: SceneContext, pyramid: Pyramid, clearance: Clearance): void {
  const { baseX, baseY, height, lit, dark } = pyramid;
  for (let row = 0; row < height; row++) {
    const extent = extentOf(pyramid, row);
    // The top row rounds to 0 once halfWidth is under half the height; the sunlit pixel would then
    // land on the bare axis.
    if (extent === 0) continue;
    const y = baseY - row;
    fillSceneRect(context, baseX - extent, y, extent, 1, lit);
    fillSceneRect(context, baseX, y, extent, 1, dark);
    if (row % 4 === 3) drawJoints(context, baseX - extent, baseX + extent, y);
    // Comes after the joints, which would otherwise darken the bright edge.
    if (clearance(baseX - extent, y) >= 0.6) plotScenePixel(context, baseX - extent, y, SUNLIT);
  }
}

/** Worn away in places. */
function drawJoints(context: SceneContext, left: number, right: number, y: number): void {
  for (let x = left; x < right; x++) {
    // Leaves out 4 of 13 neighbouring columns. At y 77, x 0 gives 10 and is drawn, x 1 gives 2 and
    // is not.
    const isWorn = (x * 5 + y * 3) % 13 < 4;
    if (!isWorn) plotScenePixel(context, x, y, 'rgb(24 10 14 / 0.2)');
  }
}

function drawDunes(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  { duneLine }: Landscape,
): void {
  dunes.forEach(({ sand, light, shade }, index) => {
    // With 34 rows below duneLine the three crests lie 0, 10 and 20 rows under it. Each dune is
    // filled to the bottom, so the next one covers its lower part.
    const crest = duneLine + Math.round((index * (height - duneLine)) / 3.4);
    const topAt = (x: number) => crest + Math.round(Math.sin(x * (0.05 + 0.03 * index) + 1.7 * index) * (2 + index));
    for (let x = 0; x < width; x++) {
      const top = topAt(x);
      // Rows count downwards, so a smaller top on the right means sand that rises to the right and
      // faces the light on the left. Level stretches count as lit too.
      const facesLight = topAt(x + 3) <= top && topAt(x - 3) >= top;
      fillSceneRect(context, x, top, 1, height - top, sand);
      plotScenePixel(context, x, top, facesLight ? light : shade);
      drawRipples(context, x, top + 3, height, facesLight ? light : shade);
    }
  });
}

/** What the wind has drawn into the sand. */
function drawRipples(context: SceneContext, x: number, top: number, bottom: number, color: string): void {
  // Rows are counted from the column's own top, which makes the ripples follow the wave of the
  // crest.
  for (let y = top; y < bottom; y += 4) {
    if ((x + 11 * y) % 23 < 5) plotScenePixel(context, x, y, color);
  }
}

function drawPalm(context: SceneContext, { x, y, height }: Palm): void {
  for (let row = 0; row < height; row++) {
    // Two pixels tall, so the trunk stays joined where it steps one column to the right, as
    // between rows 2 and 3.
    fillSceneRect(context, x + Math.round(row / 6), y - row, 1, 2, SILHOUETTE);
  }
  drawSprite(context, palmCrownSprite, x + Math.round(height / 6) - 6, y - height - 2);
}

/** The pole and the bowl in which a flame stands. */
function drawTorch(context: SceneContext, { x, y }: Torch): void {
  // Row y itself stays empty for the flame, which is drawn anew in each frame.
  fillSceneRect(context, x - 1, y + 1, 3, 1, SILHOUETTE);
  fillSceneRect(context, x, y + 2, 1, 3, SILHOUETTE);
}
