/*
 * Builds an animated underwater scene and returns the function that draws its frames. Setup draws
 * fish, bubbles, weed and light shafts from one seeded generator and paints the sea bed once into
 * a backdrop. Each frame copies the backdrop, then adds light, weed, fish and bubbles, so that
 * later ones cover earlier ones. Fish and bubbles carry their position from frame to frame and
 * move before they are drawn; light and weed depend on the time alone.
 */
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { fillSceneRect, plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import { sceneClearance, type Clearance } from '../sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import { drawSeaBed } from './drawSeaBed';
import { drawFish, makeShoal, swim } from './fish';
import { seascapes, type Seascape } from './seascapes';

/** Deep water with light from above, fish in their lanes and weed in the current. */
export const underwaterScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'underwater',
  displayName: 'Underwater',
  create: (setup) => {
    const seascape = seascapes[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    // The makers below share this generator, so changing their order or how many numbers one takes
    // changes the look of those that follow.
    const random = seededSceneRandom(seascape.seed);
    const shoal = makeShoal(setup, seascape, random);
    const bubbles = makeBubbles(setup, seascape, random);
    const seaweed = makeSeaweed(seascape, random);
    const shafts = makeShafts(setup, seascape, random);
    const backdrop = renderSceneLayer(setup, (context) => drawSeaBed(context, setup, seascape));
    return {
      draw: ({ context, width, height, time, delta }) => {
        context.drawImage(backdrop, 0, 0);
        for (const shaft of shafts) drawShaft(context, shaft, seascape.shaftReach, width, time, clearance);
        for (const weed of seaweed) drawSeaweed(context, weed, height, time);
        for (const fish of shoal) {
          swim(fish, width, delta);
          drawFish(context, fish, time, clearance);
        }
        for (const bubble of bubbles) {
          rise(bubble, delta);
          drawBubble(context, bubble, time, clearance);
        }
      },
    };
  },
};

type Bubble = { x: number; y: number; speed: number; wobblePhase: number; resetY: number };

function makeBubbles(
  { height }: GameRoomBackgroundSceneSetup,
  { bubbleColumns, bubblesPerColumn }: Seascape,
  random: SceneRandom,
): Bubble[] {
  // Bubbles of one column share its x but start at random heights with their own speeds, so they
  // do not rise as a group.
  return bubbleColumns.flatMap((x, column) =>
    Array.from({ length: bubblesPerColumn }, () => ({
      x,
      y: randomBetween(random, 0, height),
      speed: randomBetween(random, 5, 12),
      wobblePhase: randomBetween(random, 0, 2 * Math.PI) + column,
      resetY: height + randomBetween(random, 0, 6),
    })),
  );
}

function rise(bubble: Bubble, delta: number): void {
  bubble.y -= bubble.speed * delta;
  // The return row is fixed per bubble, 0 to 6 rows below the canvas. With a reset at 125 and a
  // speed of 10, a bubble needs about 12.7 units of time to reach -2.
  if (bubble.y < -2) bubble.y = bubble.resetY;
}

function drawBubble(context: SceneContext, { x, y, wobblePhase }: Bubble, time: number, clearance: Clearance): void {
  const left = x + Math.round(1.2 * Math.sin(2.2 * time + wobblePhase));
  // Tested at the wobbling position, so a bubble near the table can blink out while it keeps
  // rising.
  if (clearance(left, y) >= 0.55) plotScenePixel(context, left, y, '#bff0fb');
}

type Seaweed = { x: number; height: number; phase: number; sway: number; color: string; leaf: string };

function makeSeaweed({ seaweed, seaweedHeight: [shortest, longest] }: Seascape, random: SceneRandom): Seaweed[] {
  return seaweed.map((x, index) => ({
    x,
    height: randomBetween(random, shortest, longest),
    phase: randomBetween(random, 0, 2 * Math.PI),
    sway: randomBetween(random, 0.8, 2.1),
    ...(index % 3 === 0 ? { color: '#1d7a55', leaf: '#2f9a6c' } : { color: '#0d4a3c', leaf: '#14604c' }),
  }));
}

/** The root stands still and the tip sways most; leaves grow to the right and to the left. */
function drawSeaweed(context: SceneContext, weed: Seaweed, baseY: number, time: number): void {
  const { x, height, phase, sway, color, leaf } = weed;
  // The height may be a fraction, which counts as a started row: 18.4 gives 19 rows. Row 0 falls
  // just below the canvas, so the weed seems to grow out of its lower edge.
  for (let row = 0; row < height; row++) {
    const share = row / height;
    // The share is 0 at the root, which pins it, and nears 1 at the tip. It also shifts the phase,
    // so the stem bends in a wave and does not tilt as a whole.
    const left = x + Math.round(Math.sin(0.7 * time + phase + 2.2 * share) * sway * share);
    plotScenePixel(context, left, baseY - row, color);
    if (row % 4 === 0) fillSceneRect(context, left + 1, baseY - row - 1, 1, 2, leaf);
    if (row % 4 === 2) fillSceneRect(context, left - 1, baseY - row - 1, 1, 2, leaf);
  }
}

type Shaft = { x: number; width: number; phase: number; rate: number };

/**
 * Shafts are spread evenly and then nudged by up to 3 pixels: 6 of them on a width of 240 start
 * near 0, 40, 80 and so on.
 */
function makeShafts({ width }: GameRoomBackgroundSceneSetup, { shafts }: Seascape, random: SceneRandom): Shaft[] {
  return Array.from({ length: shafts }, (_, index) => ({
    x: Math.round((width / shafts) * index) + randomBetween(random, -3, 3),
    width: randomBetween(random, 2, 5),
    phase: randomBetween(random, 0, 2 * Math.PI),
    rate: randomBetween(random, 0.25, 0.6),
  }));
}

/** Light from the surface, which shimmers, widens and fades on its way down. */
function drawShaft(
  context: SceneContext,
  shaft: Shaft,
  reach: number,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  // The first shaft can drift below 0 and then comes back at the right: -2 on a width of 240
  // becomes 238.
  const x = wrapPositive(shaft.x + 3 * Math.sin(time * shaft.rate + shaft.phase), canvasWidth);
  for (let row = 0; row < reach; row++) {
    const fade = 1 - row / reach;
    const left = x + row * 0.3;
    const visibility = clearance(left, row);
    if (visibility < 0.2) continue;
    // The bright bands climb by 4 rows per unit of time, as 2.4 / 0.6 gives.
    const isBright = Math.sin(0.6 * row + 2.4 * time + shaft.phase) > 0.2;
    context.globalAlpha = 0.3 * fade * visibility;
    // As the fade falls from 1 toward 0, the shaft grows from its own width to nearly twice that.
    fillSceneRect(context, left, row, shaft.width * (2 - fade), 1, isBright ? '#9fe6e0' : '#5fa8ad');
  }
  // The context is shared, so without this the weed, the fish and the next backdrop would be
  // painted half transparent.
  context.globalAlpha = 1;
}
