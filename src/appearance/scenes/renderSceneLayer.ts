/*
 * Makes a canvas from the setup, lets the callback paint it once and returns it; without a size it
 * takes that of the setup.
 */
import type { GameRoomBackgroundSceneSetup } from './GameRoomBackgroundScene';
import type { SceneContext } from './sceneDrawing';

type Size = { readonly width: number; readonly height: number };

/** Draws once what never moves, so that a frame only copies it. */
export function renderSceneLayer(
  setup: GameRoomBackgroundSceneSetup,
  draw: (context: SceneContext) => void,
  { width, height }: Size = setup,
): HTMLCanvasElement {
  const canvas = setup.createCanvas();
  // Setting the size clears a canvas, so this has to come before draw.
  canvas.width = width;
  canvas.height = height;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('GameRoom background scene needs a 2D context');
  draw(context);
  return canvas;
}
