import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { drawSprite } from '../pixelSprite';
import { fillRowGradient, fillSceneRect, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import { stoneLanternSprite } from './stoneLanternSprite';
import type { Moon, MoonGate, Pagoda, Point, Valley } from './valleys';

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
  fillSceneRect(context, 0, river, width, height - river, '#071a24');
  fillSceneRect(context, 0, river, width, 1, '#0c1d26');
  for (const { x, y } of specks.river) plotScenePixel(context, x, y, '#1e5a56');
}

function drawMoon(context: SceneContext, { x, y, radius }: Moon): void {
  const reach = radius + 3;
  for (let dy = -reach; dy <= reach; dy++) {
    for (let dx = -reach; dx <= reach; dx++) {
      const distance = Math.hypot(dx, dy);
      if (distance > reach) continue;
      context.globalAlpha = distance <= radius ? 1 : distance <= radius + 1.6 ? 0.26 : 0.1;
      plotScenePixel(context, x + dx, y + dy, MOON);
    }
  }
  context.globalAlpha = 1;
  for (const [dx, dy] of craters) plotScenePixel(context, x + dx, y + dy, '#d6cfba');
}

const craters = [
  [-2, -1],
  [3, 2],
  [1, 4],
  [-3, 3],
] as const;

/** Back to front. */
const ridges = [
  { color: '#1c4150', rise: 14, amplitude: 7, frequency: 0.04, phase: 1.3 },
  { color: '#16323f', rise: 8, amplitude: 6, frequency: 0.055, phase: 0.4 },
  { color: '#0d2029', rise: 0, amplitude: 4, frequency: 0.09, phase: 2.1 },
];

function drawHills(context: SceneContext, width: number, height: number, hillBase: number): void {
  for (const { color, rise, amplitude, frequency, phase } of ridges) {
    for (let x = 0; x < width; x++) {
      const wave = Math.sin(x * frequency + phase) + 0.4 * Math.sin(2.3 * x * frequency + phase);
      const top = hillBase - rise - Math.round(wave * amplitude);
      fillSceneRect(context, x, top, 1, height - top, color);
    }
  }
}

function drawPagoda(context: SceneContext, { x, baseY, tiers, width }: Pagoda, tierHeight: number): void {
  for (let tier = 0; tier < tiers; tier++) {
    const half = Math.round((width * (1 - (0.55 * tier) / tiers)) / 2);
    drawTier(context, x, baseY - tier * tierHeight, half, tierHeight);
  }
  const top = baseY - tiers * tierHeight;
  fillSceneRect(context, x - 1, top - 3, 1, 4, TIMBER);
  plotScenePixel(context, x - 1, top - 4, '#d8a84e');
}

/** A roof with upturned tips over a wall. */
function drawTier(context: SceneContext, x: number, eave: number, half: number, tierHeight: number): void {
  const halfWall = Math.max(2, half - 2);
  fillSceneRect(context, x - half, eave, 2 * half, 1, ROOF);
  fillSceneRect(context, x - half, eave + 1, 2 * half, 1, TIMBER);
  for (const rise of [1, 2]) {
    plotScenePixel(context, x - half - rise, eave - rise, TIMBER);
    plotScenePixel(context, x + half + rise - 1, eave - rise, TIMBER);
  }
  fillSceneRect(context, x - halfWall, eave + 2, 2 * halfWall, tierHeight - 2, TIMBER);
  plotScenePixel(context, x - halfWall, eave + 2, '#c8342b');
  plotScenePixel(context, x + halfWall - 1, eave + 2, '#c8342b');
}

function drawGateWall(
  context: SceneContext,
  { wallLeft, wallTop, x, y, radius }: MoonGate,
  width: number,
  river: number,
): void {
  fillSceneRect(context, wallLeft, wallTop, width - wallLeft, river - wallTop, '#120b10');
  fillSceneRect(context, wallLeft, wallTop, width - wallLeft, 1, ROOF);
  fillSceneRect(context, wallLeft - 1, wallTop - 1, 2, 1, TIMBER);
  for (let dy = -10; dy <= 10; dy++) {
    for (let dx = -10; dx <= 10; dx++) {
      const distance = Math.hypot(dx, dy);
      if (distance > radius && distance <= radius + 1.8) plotScenePixel(context, x + dx, y + dy, '#2b1a26');
    }
  }
}
