/*
 * Paints a moving sea on a canvas behind the table. Creating the scene picks the layout for the
 * viewport, draws its fish, bubbles, weed and light shafts from one seeded random sequence, and
 * renders the still water and sea bed once into a layer. Each frame then paints that layer, the
 * shafts, weed, fish and bubbles, in that order from back to front. Fish and bubbles keep a
 * position that is advanced by the time since the last frame; sway, bob and shimmer are worked out
 * afresh from the running time.
 */
import type { ForEachViewport } from '../AppearanceViewport';
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from './GameRoomBackgroundScene';
import { renderSceneLayer } from './renderSceneLayer';
import {
  fillRowGradient,
  fillSceneRect,
  plotScenePixel,
  wrapPositive,
  type Rgb,
  type SceneContext,
} from './sceneDrawing';
import { sceneClearance } from './sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from './sceneRandom';

/**
 * The mobile layout adds 613 to it, so the two layouts don't share one random sequence.
 */
const SEED = 1970168946;

/**
 * Each colour is darker than the one before it; the gradient runs through them over the full
 * height.
 */
const waterStops: readonly Rgb[] = [
  [22, 118, 138],
  [16, 86, 112],
  [11, 58, 86],
  [7, 38, 62],
  [4, 22, 40],
  [2, 12, 24],
];
const fishColors = ['#f2a33c', '#f2d06b', '#7fd4e8', '#e2765f', '#a5e0a0'];
const RED_CORAL = '#c65a5f';
const VIOLET_CORAL = '#9d5aa8';

type Range = readonly [min: number, max: number];
/**
 * `y` is the row just below the coral's foot: its lowest pixels lie at `y - 1`.
 */
type Coral = { x: number; y: number; size: number; color: string };

/**
 * Mixed units: `lanes` are shares of the height, while the other places and lengths are canvas
 * pixels that don't scale with the canvas.
 */
type Seascape = {
  seed: number;
  seaBed: number;
  /** By how much the sea bed rises toward the sides. */
  moundHeight: number;
  /**
   * Fish are dealt round the lanes in turn: 12 fish in 6 lanes make two in each, 9 make two in the
   * first three.
   */
  fish: number;
  /** Shares of the height at which fish swim, above and below the table. */
  lanes: readonly number[];
  bubbleColumns: readonly number[];
  bubblesPerColumn: number;
  seaweed: readonly number[];
  seaweedHeight: Range;
  shafts: number;
  /**
   * In rows from the top. The last quarter is never drawn: of 44 rows, light falls on rows 0 to
   * 33.
   */
  shaftReach: number;
  corals: readonly Coral[];
};

const seascapes: ForEachViewport<Seascape> = {
  desktop: {
    seed: SEED,
    seaBed: 95,
    moundHeight: 14,
    fish: 12,
    lanes: [0.1, 0.17, 0.24, 0.74, 0.82, 0.9],
    bubbleColumns: [6, 13, 22, 233, 225, 215],
    bubblesPerColumn: 3,
    seaweed: [4, 10, 17, 25, 235, 228, 220, 211],
    seaweedHeight: [18, 40],
    shafts: 6,
    shaftReach: 44,
    corals: [
      { x: 8, y: 114, size: 8, color: RED_CORAL },
      { x: 20, y: 117, size: 5, color: VIOLET_CORAL },
      { x: 230, y: 112, size: 9, color: VIOLET_CORAL },
      { x: 217, y: 116, size: 6, color: RED_CORAL },
    ],
  },
  mobile: {
    seed: SEED + 613,
    seaBed: 171,
    moundHeight: 10,
    fish: 9,
    lanes: [0.08, 0.15, 0.22, 0.78, 0.86, 0.93],
    bubbleColumns: [4, 9, 91, 86],
    bubblesPerColumn: 4,
    seaweed: [3, 8, 14, 92, 86, 80],
    seaweedHeight: [14, 30],
    shafts: 4,
    shaftReach: 62,
    corals: [
      { x: 6, y: 199, size: 7, color: RED_CORAL },
      { x: 88, y: 196, size: 9, color: VIOLET_CORAL },
      { x: 17, y: 203, size: 5, color: VIOLET_CORAL },
    ],
  },
};

/**
 * A low answer hides what moves there: fish and bubbles need at least 0.55, shafts 0.4. Weed isn't
 * tested, so its columns must themselves keep out of the way.
 */
type Clearance = (x: number, y: number) => number;

/** Deep water with light from above, fish in their lanes and weed in the current. */
export const underwaterScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'underwater',
  displayName: 'Underwater',
  create: (setup) => {
    const seascape = seascapes[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    // The four makers below take their numbers from this one sequence. One more draw in
    // `makeFish`, or another order of calls, changes everything made after it.
    const random = seededSceneRandom(seascape.seed);
    const shoal = makeFish(setup, seascape, random);
    const bubbles = makeBubbles(setup, seascape, random);
    const seaweed = makeSeaweed(seascape, random);
    const shafts = makeShafts(setup, seascape, random);
    // Nothing in the sea bed depends on time, so it is drawn once here and copied in each frame.
    const backdrop = renderSceneLayer(setup, (context) => drawSeaBed(context, setup, seascape));
    return {
      draw: ({ context, width, height, time, delta }) => {
        context.drawImage(backdrop, 0, 0);
        for (const shaft of shafts) drawShaft(context, shaft, seascape.shaftReach, width, time, clearance);
        for (const weed of seaweed) drawSeaweed(context, weed, height, time);
        for (const fish of shoal) {
          // Moves the fish even where it is hidden, so that it comes out again on the far side of
          // the table.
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

/**
 * Swimming changes `x` alone. `y` is the height at rest, to which the bob is added when drawing,
 * so the bob can't drift.
 */
type Fish = {
  x: number;
  y: number;
  /** Pixels in a second; negative swims left. */
  speed: number;
  size: 1 | 2;
  color: string;
  bobPhase: number;
  bobRate: number;
  bobAmount: number;
};

function makeFish(
  { width, height }: GameRoomBackgroundSceneSetup,
  { fish, lanes }: Seascape,
  random: SceneRandom,
): Fish[] {
  // Even fish swim right and odd ones left. As both layouts have six lanes, an even number, fish 0
  // and 6 share a lane and a direction; an odd number of lanes would let fish meet head-on.
  return Array.from({ length: fish }, (_, index) => ({
    x: randomBetween(random, -20, width + 20),
    y: Math.round(height * lanes[index % lanes.length]!) + randomBetween(random, -2, 2),
    speed: randomBetween(random, 4, 11) * (index % 2 === 0 ? 1 : -1),
    size: random() > 0.72 ? 2 : 1,
    color: fishColors[index % fishColors.length]!,
    bobPhase: randomBetween(random, 0, 2 * Math.PI),
    bobRate: randomBetween(random, 1.4, 2.8),
    bobAmount: randomBetween(random, 0.6, 1.6),
  }));
}

/** Fish turn up again on the other side. */
const BEYOND_THE_EDGE = 6;

/**
 * Each direction tests only the edge it swims toward. A fish may start as far out as -20: swimming
 * right it just comes in, swimming left it is put at `width + 6` at once.
 */
function swim(fish: Fish, width: number, delta: number): void {
  fish.x += fish.speed * delta;
  if (fish.speed > 0 && fish.x > width + BEYOND_THE_EDGE) fish.x = -BEYOND_THE_EDGE;
  if (fish.speed < 0 && fish.x < -BEYOND_THE_EDGE) fish.x = width + BEYOND_THE_EDGE;
}

function drawFish(context: SceneContext, fish: Fish, time: number, clearance: Clearance): void {
  const { size, color } = fish;
  const x = Math.floor(fish.x);
  const y = Math.floor(fish.y + Math.sin(time * fish.bobRate + fish.bobPhase) * fish.bobAmount);
  // Tests the body's upper left pixel for the whole fish, which therefore appears and vanishes in
  // one piece.
  if (clearance(x, y) < 0.55) return;
  const swimsRight = fish.speed > 0;
  // The body covers columns `x` to `x + size`, and the tail is the column behind it. At x 10 and
  // size 2 the body is 10 to 12, the tail 9 when swimming right and 13 when swimming left.
  const tail = swimsRight ? x - 1 : x + size + 1;
  fillSceneRect(context, x, y, size + 1, size, color);
  plotScenePixel(context, tail, y - 1, color);
  plotScenePixel(context, tail, y + size, color);
  // The eye sits in the foremost column, and only on the larger fish.
  if (size === 2) plotScenePixel(context, swimsRight ? x + size : x, y, '#0b2a3a');
}

type Bubble = { x: number; y: number; speed: number; wobblePhase: number; resetY: number };

function makeBubbles(
  { height }: GameRoomBackgroundSceneSetup,
  { bubbleColumns, bubblesPerColumn }: Seascape,
  random: SceneRandom,
): Bubble[] {
  // `resetY` lies up to 6 pixels below the canvas and differs by bubble, so those of one column
  // don't come back in step.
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
  if (bubble.y < -2) bubble.y = bubble.resetY;
}

function drawBubble(context: SceneContext, { x, y, wobblePhase }: Bubble, time: number, clearance: Clearance): void {
  // Rounding 1.2 times a sine gives -1, 0 or 1, so a bubble strays at most one pixel from its
  // column.
  const left = x + Math.round(1.2 * Math.sin(2.2 * time + wobblePhase));
  if (clearance(left, y) >= 0.55) plotScenePixel(context, left, y, '#bff0fb');
}

type Seaweed = { x: number; height: number; phase: number; sway: number; color: string };

function makeSeaweed({ seaweed, seaweedHeight: [shortest, longest] }: Seascape, random: SceneRandom): Seaweed[] {
  return seaweed.map((x, index) => ({
    x,
    height: randomBetween(random, shortest, longest),
    phase: randomBetween(random, 0, 2 * Math.PI),
    sway: randomBetween(random, 0.8, 2.1),
    color: index % 3 === 0 ? '#1d7a55' : '#0d4a3c',
  }));
}

/** The root stands still and the tip sways most. */
function drawSeaweed(context: SceneContext, weed: Seaweed, baseY: number, time: number): void {
  const { x, height, phase, sway, color } = weed;
  // `height` may be a fraction: 18.5 gives 19 rows, and `share` stays below 1.
  for (let row = 0; row < height; row++) {
    const share = row / height;
    // `share` counts twice: as a factor it holds the root still, and inside the sine it makes the
    // upper rows lag in phase, which bends the stem.
    const left = x + Math.round(Math.sin(0.7 * time + phase + 2.2 * share) * sway * share);
    fillSceneRect(context, left, baseY - row, row % 4 === 0 ? 2 : 1, 1, color);
  }
}

type Shaft = { x: number; width: number; phase: number; rate: number };

/**
 * Shafts are spread evenly and then shifted by up to 3 pixels: at a width of 240, six shafts stand
 * about 40 apart.
 */
function makeShafts({ width }: GameRoomBackgroundSceneSetup, { shafts }: Seascape, random: SceneRandom): Shaft[] {
  return Array.from({ length: shafts }, (_, index) => ({
    x: Math.round((width / shafts) * index) + randomBetween(random, -3, 3),
    width: randomBetween(random, 2, 5),
    phase: randomBetween(random, 0, 2 * Math.PI),
    rate: randomBetween(random, 0.25, 0.6),
  }));
}

function drawShaft(
  context: SceneContext,
  shaft: Shaft,
  reach: number,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  // The first shaft stands near 0 and also sways by 3, so its place can turn negative and has to
  // be wrapped into the canvas.
  const x = wrapPositive(shaft.x + 3 * Math.sin(time * shaft.rate + shaft.phase), canvasWidth);
  for (let row = 0; row < reach; row++) {
    // Narrows the shaft on its way down; the colour doesn't get fainter.
    const fade = 1 - row / reach;
    if (fade < 0.25 || clearance(x, row) < 0.4) continue;
    // The bright bands climb about 4 rows a second, as 2.4 / 0.6 shows, and repeat roughly every
    // 10 rows.
    const isBright = Math.sin(0.6 * row + 2.4 * time + shaft.phase) > 0.2;
    fillSceneRect(context, x, row, shaft.width * fade, 1, isBright ? '#9fe6e0' : '#5fa8ad');
  }
}

function drawSeaBed(context: SceneContext, setup: GameRoomBackgroundSceneSetup, seascape: Seascape): void {
  const { width, height } = setup;
  const { seaBed, moundHeight } = seascape;
  fillRowGradient(context, width, 0, height, waterStops);
  fillSceneRect(context, 0, seaBed - 6, width, 6, 'rgba(18,74,96,0.5)');
  for (let x = 0; x < width; x++) {
    // 0 at either side and nearly 1 in the middle.
    const nearness = Math.min(x, width - 1 - x) / (0.5 * width);
    const ripple = Math.round(1.2 * Math.sin(0.35 * x));
    // A smaller `top` is higher up. On desktop the bed starts at 95 + 2 - 14 = 83 at the left edge
    // and near 97 in the middle, give or take one for the ripple.
    const top = seaBed + 2 - Math.round((1 - nearness) * moundHeight) + ripple;
    fillSceneRect(context, x, top, 1, height - top, '#123243');
    plotScenePixel(context, x, top, '#1d4a5e');
  }
  for (const coral of seascape.corals) drawCoral(context, coral);
}

function drawCoral(context: SceneContext, { x, y, size, color }: Coral): void {
  fillSceneRect(context, x, y - size, 1, size, color);
  // Branches get shorter outward and end level with the stem. At size 8 the left ones are 6 and 4
  // high, the right ones 5 and 3. At size 5 the outer right one has height 0; anything smaller
  // would make it negative.
  for (const branch of [1, 2]) {
    fillSceneRect(context, x - branch, y - size + 2 * branch, 1, size - 2 * branch, color);
    fillSceneRect(context, x + branch, y - size + 2 * branch + 1, 1, size - 2 * branch - 1, color);
  }
}
