/*
 * Runs the built-in scenes against a context that writes down strokes instead of painting them,
 * then checks the lists. paint makes a new scene on every call and feeds it evenly spaced frames,
 * so two calls can be compared to show that nothing depends on chance or a clock.
 */
import { expect, test } from 'vitest';
import type { AppearanceViewport } from '../AppearanceViewport';
import { builtInBackgroundScenes } from './builtInBackgroundScenes';
import type { GameRoomBackgroundSceneDefinition } from './GameRoomBackgroundScene';
import { SCENE_CANVAS_SIZES } from './sceneGeometry';

type Stroke = (number | string)[];

/**
 * A filled rectangle is noted as colour, alpha and place, a drawn image as its width, height and
 * place. The first part thus tells them apart: a string for one, a number for the other.
 */
class RecordingContext {
  fillStyle = '';
  globalAlpha = 1;
  strokes: Stroke[] = [];
  readonly fillRect = (...rect: number[]) => this.strokes.push([this.fillStyle, this.globalAlpha, ...rect]);
  readonly drawImage = ({ width, height }: HTMLCanvasElement, ...place: number[]) =>
    this.strokes.push([width, height, ...place]);
}

const createCanvas = () => ({ width: 0, height: 0, getContext: () => new RecordingContext() });

/** Paints a scene for that long, and gives the strokes of each picture. */
function paint(
  { create }: GameRoomBackgroundSceneDefinition,
  viewport: AppearanceViewport,
  seconds: number,
  delta: number,
) {
  const size = SCENE_CANVAS_SIZES[viewport];
  const scene = create({ viewport, ...size, createCanvas: createCanvas as unknown as () => HTMLCanvasElement });
  // 120 seconds in steps of 0.25 make 480 pictures, the first at time 0.25 rather than 0.
  return Array.from({ length: seconds / delta }, (_, index) => {
    const recording = new RecordingContext();
    const context = recording as unknown as CanvasRenderingContext2D;
    scene.draw({ context, ...size, time: (index + 1) * delta, delta });
    return recording.strokes;
  });
}

const LONG_SECONDS = 120;
const MOST_STROKES = 1500;

test.each(
  builtInBackgroundScenes.flatMap(
    (scene) =>
      [
        [scene.sceneId, 'desktop', scene],
        [scene.sceneId, 'mobile', scene],
      ] as const,
  ),
)('%s on the %s is the same each time, and nothing in it goes astray', (_sceneId, viewport, scene) => {
  const { width, height } = SCENE_CANVAS_SIZES[viewport];
  expect(paint(scene, viewport, 1, 0.25)).toEqual(paint(scene, viewport, 1, 0.25));
  for (const strokes of paint(scene, viewport, LONG_SECONDS, 0.25)) {
    const [backdrop] = strokes;
    // It covers what was painted before.
    expect(backdrop).toEqual([width, height, 0, 0]);
    expect(strokes.length).toBeLessThan(MOST_STROKES);
    const numbers = strokes.flat().filter((part) => typeof part === 'number');
    expect(numbers.every(Number.isFinite)).toBe(true);
  }
});

test('the wind carries no sand into the sky', () => {
  // Relies on the desert being the first scene in the list.
  const [desert] = builtInBackgroundScenes;
  const lastPicture = paint(desert!, 'desktop', 600, 0.25).at(-1)!;
  const grains = lastPicture.filter(([color]) => color === '#e2b578' || color === '#c08a53');
  // Makes sure there are grains to look at, since the loop below would pass with none.
  expect(grains.length).toBeGreaterThan(10);
  // The fourth part of a rectangle's stroke is its y, which grows downwards.
  for (const [, , , y] of grains) expect(y).toBeGreaterThan(70);
});
