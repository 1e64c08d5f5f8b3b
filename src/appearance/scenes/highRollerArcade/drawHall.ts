/*
 * Paints everything in the arcade that stays still, for use as a backdrop. Wall, ceiling, rail and
 * floor come first, then carpet, the boxes over the cabinets, the glow on the floor, the wall
 * strips and finally the cabinets. Later shapes cover earlier ones, so the order matters. Screens,
 * marquee bulbs and strip cores are left dark for the lights that each frame adds.
 */
import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { fillRowGradient, fillSceneRect, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import type { ArcadeHall, Cabinet, WallStrip } from './arcadeHall';

const wallStops: readonly Rgb[] = [
  [5, 7, 14],
  [9, 13, 28],
  [14, 20, 46],
  [10, 15, 34],
  [6, 8, 18],
];
export const RAIL = '#12275e';
const HOUSING = '#0a0e1a';
const EDGE_LIGHT = '#2c3a63';
const GLOW = '#16305e';
const FAINT_GLOW = '#12203f';
const RED = '#e82432';

/** All of the hall that never moves. */
export function drawHall(
  context: SceneContext,
  setup: GameRoomBackgroundSceneSetup,
  hall: ArcadeHall,
  clearance: Clearance,
): void {
  const { width, height } = setup;
  const { railRow, floor, cabinets } = hall;
  fillRowGradient(context, width, 0, floor, wallStops);
  // Covers the upper rows of the wall gradient, which was filled from row 0.
  fillSceneRect(context, 0, 0, width, railRow, '#03050c');
  fillSceneRect(context, 0, railRow, width, 1, RAIL);
  fillSceneRect(context, 0, floor, width, height - floor, '#06080f');
  fillSceneRect(context, 0, floor, width, 1, '#1a2c55');
  drawCarpet(context, setup, floor, clearance);
  for (const cabinet of cabinets) drawTopper(context, cabinet, railRow, clearance);
  for (const cabinet of cabinets) drawFloorGlow(context, cabinet, floor, height);
  for (const strip of hall.strips) drawStrip(context, strip);
  for (const cabinet of cabinets) drawCabinet(context, cabinet);
}

function drawCarpet(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  floor: number,
  clearance: Clearance,
): void {
  for (let y = floor + 2; y < height; y += 3) {
    for (let x = 0; x < width; x += 2) {
      // A sparse grid of dots, every second column and third row, left out where the clearance is
      // under 0.72.
      if (clearance(x, y) >= 0.72) plotScenePixel(context, x, y, FAINT_GLOW);
    }
  }
}

/** The box over a cabinet, where no table stands before it. */
function drawTopper(context: SceneContext, cabinet: Cabinet, railRow: number, clearance: Clearance): void {
  const { x, y, width } = cabinet;
  // Keeps two rows free below the rail. On desktop this is the larger of 9 and 43, so the box is
  // 11 rows high.
  const top = Math.max(railRow + 3, y - 11);
  // One point, the middle of the top edge, decides for the whole box.
  if (clearance(x + Math.floor(width / 2), top) < 0.6) return;
  fillSceneRect(context, x - 1, top, width + 2, y - top, HOUSING);
  fillSceneRect(context, x - 1, top, width + 2, 1, EDGE_LIGHT);
  fillSceneRect(context, x, y - 2, width, 1, GLOW);
}

function drawFloorGlow(context: SceneContext, { x, y, width, height }: Cabinet, floor: number, bottom: number): void {
  // Begins under the cabinet's foot, or at the floor line if the cabinet ends above it.
  const start = Math.max(floor, y + height);
  for (let row = 0; row < 4 && start + row < bottom; row++) {
    // Widens by 3 per row: a cabinet 26 wide gets 24, 27, 30 and 33, each centred to the nearest
    // pixel.
    const glowWidth = width - 2 + 3 * row;
    const left = x + Math.floor((width - glowWidth) / 2);
    fillSceneRect(context, left, start + row, glowWidth, 1, row < 2 ? GLOW : FAINT_GLOW);
  }
}

function drawStrip(context: SceneContext, { x, top, end }: WallStrip): void {
  fillSceneRect(context, x - 1, top, 3, end - top, HOUSING);
  // One row shorter at each end, so the housing closes around the core.
  fillSceneRect(context, x, top + 1, 1, end - top - 2, '#16203a');
}

function drawCabinet(context: SceneContext, cabinet: Cabinet): void {
  const { x, y, width, height, marqueeHeight, screenTop, screenHeight } = cabinet;
  fillSceneRect(context, x, y, width, height, '#141a2e');
  fillSceneRect(context, x, y, 1, height, EDGE_LIGHT);
  fillSceneRect(context, x + width - 1, y, 1, height, '#0e1424');

  fillSceneRect(context, x, y, width, marqueeHeight, HOUSING);
  // Row y + 1 stays dark for the bulbs. A marquee of 8 rows leaves 3 for the red field, one of 6
  // leaves a single row; anything lower would leave none.
  fillSceneRect(context, x + 1, y + 2, width - 2, marqueeHeight - 3, '#8a0f1e');
  fillSceneRect(context, x + 2, y + 3, width - 4, marqueeHeight - 5, RED);
  for (let gem = x + 4; gem < x + width - 4; gem += 4) {
    fillSceneRect(context, gem, y + 3 + Math.floor((marqueeHeight - 5) / 2), 2, 1, '#ff8a74');
  }

  fillSceneRect(context, x + 1, screenTop - 2, width - 2, screenHeight + 4, '#1d2a4d');
  // One pixel smaller than the frame on each side, which leaves a thin border around the dark
  // screen.
  fillSceneRect(context, x + 2, screenTop - 1, width - 4, screenHeight + 2, '#04060d');

  const tray = screenTop + screenHeight + 3;
  fillSceneRect(context, x + 1, tray, width - 2, 3, '#1a2440');
  for (const button of [4, 8, 12]) plotScenePixel(context, x + button, tray + 1, RED);
  fillSceneRect(context, x + 1, y + height - 3, width - 2, 2, GLOW);
  // The rows from the tray to the foot: 118 - 97 = 21 on the tall cabinet, which gets the
  // ornament, and 205 - 192 = 13 on the low one, which does not.
  const hasPanel = y + height - tray > 15;
  if (hasPanel) drawDiamond(context, x + width / 2, (tray + y + height) / 2);
}

/** An ornament on the lower panel. */
function drawDiamond(context: SceneContext, x: number, y: number): void {
  const reach = 4;
  for (let row = -reach; row <= reach; row++) {
    const half = reach - Math.abs(row);
    // The outline is even in width: its tips are the two pixels x - 1 and x, which centres it on a
    // cabinet of even width.
    plotScenePixel(context, x - half - 1, y + row, EDGE_LIGHT);
    plotScenePixel(context, x + half, y + row, EDGE_LIGHT);
    // Leaves a gap of one column inside the outline. With half at 1 the width would be 0, and at
    // the tips negative.
    if (half > 1) fillSceneRect(context, x - half + 1, y + row, 2 * half - 2, 1, '#1a2440');
  }
}
