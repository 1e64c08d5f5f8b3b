/*
 * Checks the helpers the scenes share: seeded numbers, pixel rectangles, gradients, table
 * clearance and wrapping, then the registry of scenes. The drawing tests replace the canvas with a
 * recorder and compare the rectangles it received.
 */
import { expect, test } from 'vitest';
import { createBackgroundSceneRuntime, registerBackgroundScene } from './backgroundSceneRegistry';
import { canvasBackgroundPresets } from './canvasBackgroundPresets';
import { fillRowGradient, fillSceneRect, wrapPositive, type SceneContext } from './sceneDrawing';
import { sceneClearance } from './sceneGeometry';
import { seededSceneRandom } from './sceneRandom';

function recordingContext() {
  const rects: { rect: number[]; color: string }[] = [];
  const context = {
    fillStyle: '',
    // Copies the fill colour at the moment of the call, since later calls overwrite fillStyle.
    fillRect: (...rect: number[]) => rects.push({ rect, color: context.fillStyle }),
  };
  return { context: context as unknown as SceneContext, rects };
}

test('a seed always gives the same numbers', () => {
  const first = (seed: number, count: number) => Array.from({ length: count }, seededSceneRandom(seed));
  expect(first(1, 4)).toEqual([0.70369, 0.34689, 0.35461, 0.99695]);
  expect(first(0, 3)).toEqual([0.58873, 0.32862, 0.58394]);
  expect(first(2654435769, 3)).toEqual(first(0, 3));
});

test('every rectangle paints at least a pixel, and lies on whole ones', () => {
  const { context, rects } = recordingContext();
  // The position rounds down, -0.2 to -1, and sizes of 0 and -3 become 1.
  fillSceneRect(context, 3.7, -0.2, 0, -3, 'red');
  fillSceneRect(context, 0, 0, 2.5, 1, 'red');
  expect(rects.map(({ rect }) => rect)).toEqual([
    [3, -1, 1, 1],
    [0, 0, 3, 1],
  ]);
});

test('a gradient comes in bands, and stops above its end', () => {
  const { context, rects } = recordingContext();
  fillRowGradient(context, 9, 4, 6, [
    [14, 16, 42],
    [214, 126, 58],
  ]);
  // Row 4 lies at share 0 and row 5 at one half. Red there is 14 and 114, which come out as 15 and
  // 115, steps of five. Row 6 is the end and stays unpainted.
  expect(rects).toEqual([
    { rect: [0, 4, 9, 1], color: 'rgb(15,15,40)' },
    { rect: [0, 5, 9, 1], color: 'rgb(115,70,50)' },
  ]);
});

test('detail comes back over the rim of the table', () => {
  const clearance = sceneClearance('desktop');
  const halfZone = 60;
  expect([0, 1, 1.125, 1.25, 1.9].map((extents) => clearance(120 + extents * halfZone, 61))).toEqual([0, 0, 0.5, 1, 1]);
});

test('what leaves on one side comes back on the other', () => {
  // A plain remainder would give -1 for the first value. The length itself wraps to 0.
  expect([wrapPositive(-1, 10), wrapPositive(23, 10), wrapPositive(10, 10)]).toEqual([9, 3, 0]);
});

test.each([
  ['Underwater', 'Invalid GameRoom background scene id: Underwater'],
  ['-reef', 'Invalid GameRoom background scene id: -reef'],
  ['a'.repeat(65), `Invalid GameRoom background scene id: ${'a'.repeat(65)}`],
  ['underwater', 'Duplicate GameRoom background scene: underwater'],
])('no scene can be registered as %s', (sceneId, message) => {
  // The first three ids fail on their form; the last is well formed and fails because that scene
  // is already registered.
  const register = () => registerBackgroundScene({ sceneId, displayName: 'Reef', create: () => ({ draw: () => {} }) });
  expect(register).toThrow(message);
});

test('every living room of the menu has its scene', () => {
  const options = { viewport: 'desktop', motion: 'full' } as const;
  for (const { name, source } of canvasBackgroundPresets) {
    expect(source).toMatchObject({ kind: 'canvas', sceneId: name });
    // The name is passed as the message, so a failure tells which preset has no scene.
    expect(createBackgroundSceneRuntime(name, options), name).not.toBeNull();
  }
  expect(createBackgroundSceneRuntime('nowhere', options)).toBeNull();
});
