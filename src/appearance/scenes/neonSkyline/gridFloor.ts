import type { GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { fillSceneRect, type SceneContext } from '../sceneDrawing';
import { SCENE_TABLE_ZONE, sceneClearance } from '../sceneGeometry';
import { PINK, type City } from './cities';

const FAR_GRID = '#6d1a63';
const NEAR_GRID = PINK;
/** Duller than the lines across, so that the floor stays calm under the controls. */
const NEAR_RAY = '#c0247a';
/** To either side of the middle; more would only crowd the horizon. */
const RAYS = 7;

/** The lines that run toward the player. Where they lie flat, they take several pixels of a row. */
export function drawRays(context: SceneContext, setup: GameRoomBackgroundSceneSetup, { horizon }: City): void {
  const { width, height } = setup;
  const clearance = sceneClearance(setup.viewport);
  const depth = height - horizon;
  for (let ray = -RAYS; ray <= RAYS; ray++) {
    const xAt = (row: number) => Math.floor(width / 2 + (ray * 0.16 * width * row) / depth);
    for (let row = 0; row < depth; row++) {
      const [start, end] = [xAt(row), xAt(row + 1)].sort((one, other) => one - other) as [number, number];
      if (clearance(start, horizon + row) < 0.5) continue;
      fillSceneRect(context, start, horizon + row, end - start, 1, row / depth > 0.55 ? NEAR_RAY : FAR_GRID);
    }
  }
}

export type TableGap = { readonly left: number; readonly right: number; readonly halfHeight: number };

/** Nothing moves behind the table. */
export function findTableGap({ viewport, width, height }: GameRoomBackgroundSceneSetup): TableGap {
  const zone = SCENE_TABLE_ZONE[viewport];
  const halfWidth = (1.25 * width * zone.width) / 2;
  return {
    left: Math.round(width / 2 - halfWidth),
    right: Math.round(width / 2 + halfWidth),
    halfHeight: (1.25 * height * zone.height) / 2,
  };
}

/** The lines across: they come nearer and apart, and each takes the place of the next. */
export function drawGridLines(
  context: SceneContext,
  { width, height }: { width: number; height: number },
  { horizon, gridLines }: City,
  gap: TableGap,
  time: number,
): void {
  const progress = (0.28 * time) % 1;
  for (let line = 0; line < gridLines; line++) {
    const nearness = ((line + progress) / gridLines) ** 2;
    const row = Math.round(horizon + nearness * (height - horizon));
    if (row <= horizon || row >= height) continue;
    const color = nearness > 0.42 ? NEAR_GRID : FAR_GRID;
    if (Math.abs(row - height / 2) >= gap.halfHeight) {
      fillSceneRect(context, 0, row, width, 1, color);
      continue;
    }
    fillSceneRect(context, 0, row, gap.left, 1, color);
    fillSceneRect(context, gap.right, row, width - gap.right, 1, color);
  }
}
