/*
 * Defines a complete desert scene in one module: its measures for each viewport, the still picture
 * and the moving parts. Creating the scene picks a landscape, scatters stars and grains from its
 * seed and renders sky, pyramids, dunes, colonnades and palms into a layer. Each frame then copies
 * that layer and draws stars, flames and grains over it. Grains are the only state that changes
 * between frames; twinkling and flicker are worked out from the time.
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
 * The mobile landscape adds an offset to it, so the two viewports scatter their stars and grains
 * differently.
 */
const SEED = 1164406900;

const skyStops: readonly Rgb[] = [
  [14, 16, 42],
  [38, 24, 66],
  [86, 40, 78],
  [168, 78, 66],
  [214, 126, 58],
  [128, 72, 46],
];
/**
 * From back to front. The first colour also fills the ground from the horizon down, so the
 * farthest dune merges with the plain behind it.
 */
const duneColors = ['#7b4a29', '#a86c39', '#c98a4b'];
const SILHOUETTE = '#2c1a15';

type Pyramid = {
  baseX: number;
  /**
   * The bottom row of the stone; rows are counted upwards from here.
   */
  baseY: number;
  halfWidth: number;
  height: number;
  lit: string;
  dark: string;
  /** Near ones cover far ones. */
  depth: number;
};
type Moon = { x: number; y: number; radius: number };
/**
 * The foot of the flame. The phase sets this torch apart from the others, which would flicker in
 * step without it.
 */
type Torch = { x: number; y: number; phase: number };
type Palm = { x: number; y: number; height: number; fronds: number };
/**
 * The row y is the one the base stands on; scale multiplies the measures before they are rounded
 * to whole pixels.
 */
type Colonnade = { x: number; y: number; scale: number };
type Star = { x: number; y: number; phase: number; speed: number };
type SandGrain = { x: number; y: number; speed: number; drift: number; shade: string };

type Landscape = {
  seed: number;
  horizon: number;
  duneLine: number;
  /**
   * The number of stars tried for, not the number that ends up in the sky.
   */
  starCandidates: number;
  grains: number;
  /**
   * May be listed in any order, because drawing sorts them by depth.
   */
  pyramids: readonly Pyramid[];
  moon: Moon;
  torches: readonly Torch[];
  palms: readonly Palm[];
  colonnades: readonly Colonnade[];
};

/**
 * Spread into the pyramids below, which supplies their lit and dark colours.
 */
const sandstones = {
  near: { lit: '#8d5a34', dark: '#3d2418' },
  middle: { lit: '#845330', dark: '#3a2217' },
  far: { lit: '#7b4d2d', dark: '#331e15' },
  farthest: { lit: '#6a422a', dark: '#2c1a13' },
};

const landscapes: ForEachViewport<Landscape> = {
  desktop: {
    seed: SEED,
    horizon: 77,
    duneLine: 85,
    starCandidates: 34,
    grains: 34,
    pyramids: [
      { baseX: 22, baseY: 80, halfWidth: 32, height: 36, depth: 1, ...sandstones.near },
      { baseX: 43, baseY: 77, halfWidth: 16, height: 18, depth: 0.6, ...sandstones.far },
      { baseX: 216, baseY: 79, halfWidth: 30, height: 33, depth: 0.9, ...sandstones.middle },
      { baseX: 194, baseY: 75, halfWidth: 15, height: 17, depth: 0.4, ...sandstones.farthest },
    ],
    moon: { x: 197, y: 20, radius: 5 },
    torches: [
      { x: 10, y: 92, phase: 0.4 },
      { x: 27, y: 99, phase: 2.1 },
      { x: 228, y: 94, phase: 3.6 },
      { x: 209, y: 101, phase: 5 },
    ],
    palms: [
      { x: 18, y: 103, height: 13, fronds: 5 },
      { x: 220, y: 106, height: 11, fronds: 4 },
      { x: 231, y: 100, height: 9, fronds: 4 },
    ],
    colonnades: [
      { x: 3, y: 96, scale: 1 },
      { x: 216, y: 98, scale: 0.85 },
    ],
  },
  mobile: {
    seed: SEED + 977,
    horizon: 125,
    duneLine: 137,
    starCandidates: 30,
    grains: 26,
    pyramids: [
      { baseX: 2, baseY: 127, halfWidth: 22, height: 27, depth: 1, ...sandstones.near },
      { baseX: 93, baseY: 125, halfWidth: 17, height: 20, depth: 0.6, ...sandstones.far },
      { baseX: 83, baseY: 122, halfWidth: 9, height: 10, depth: 0.25, ...sandstones.farthest },
    ],
    moon: { x: 73, y: 27, radius: 4 },
    torches: [
      { x: 7, y: 143, phase: 0.4 },
      { x: 88, y: 149, phase: 2.1 },
      { x: 15, y: 196, phase: 3.6 },
    ],
    palms: [
      { x: 82, y: 157, height: 12, fronds: 4 },
      { x: 10, y: 202, height: 9, fronds: 4 },
    ],
    colonnades: [{ x: 2, y: 147, scale: 0.9 }],
  },
};

/** A desert at dusk, lit from the left, with wind in the sand. */
export const egyptianPyramidsScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'egyptian-pyramids',
  displayName: 'Egyptian Pyramids',
  create: (setup) => {
    const landscape = landscapes[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    const random = seededSceneRandom(landscape.seed);
    // Must stay ahead of the grains: both draw from the same generator, so the order decides where
    // everything lands for a given seed.
    const stars = scatterStars(setup, landscape, random);
    const grains = scatterGrains(setup, landscape, random);
    // Rendered once here, which spares each frame the many single-pixel fills of dunes and
    // pyramids.
    const backdrop = renderSceneLayer(setup, (context) => drawLandscape(context, setup, landscape));
    return {
      draw: ({ context, width, height, time, delta }) => {
        context.drawImage(backdrop, 0, 0);
        for (const star of stars) drawStar(context, star, time);
        for (const torch of landscape.torches) drawFlame(context, torch, time);
        for (const grain of grains) {
          // Speed is scaled by delta, so the pace does not depend on the frame rate. A grain may
          // travel up to 4 columns past the right edge before it returns at the left.
          grain.x = wrapPositive(grain.x + grain.speed * delta, width + 4);
          grain.y = wrapPositive(grain.y + grain.drift * delta, height);
          if (clearance(grain.x, grain.y) >= 0.5) plotScenePixel(context, grain.x, grain.y, grain.shade);
        }
      },
    };
  },
};

const MIN_STAR_CLEARANCE = 0.6;

/** A star that falls behind the table gets two more tries. */
function scatterStars(
  { viewport, width }: GameRoomBackgroundSceneSetup,
  { horizon, starCandidates }: Landscape,
  random: SceneRandom,
): Star[] {
  const clearance = sceneClearance(viewport);
  const stars: Star[] = [];
  for (let candidate = 0; candidate < starCandidates; candidate++) {
    for (let attempt = 0; attempt < 3; attempt++) {
      const x = randomBetween(random, 1, width - 2);
      const y = randomBetween(random, 1, horizon - 12);
      // The comparison includes 0.6 itself, so a star needs more clearance than that. Phase and
      // speed are drawn only after this check.
      if (clearance(x, y) <= MIN_STAR_CLEARANCE) continue;
      const phase = randomBetween(random, 0, 2 * Math.PI);
      stars.push({ x, y, phase, speed: randomBetween(random, 0.35, 1.1) });
      // Ends the tries for this candidate; without it one candidate could yield up to three stars.
      break;
    }
  }
  return stars;
}

function scatterGrains(
  { width, height }: GameRoomBackgroundSceneSetup,
  { horizon, grains }: Landscape,
  random: SceneRandom,
): SandGrain[] {
  return Array.from({ length: grains }, () => ({
    x: randomBetween(random, 0, width),
    y: randomBetween(random, horizon - 6, height),
    speed: randomBetween(random, 2.5, 8),
    drift: randomBetween(random, -0.5, 0.5),
    shade: random() > 0.55 ? '#e2b578' : '#c08a53',
  }));
}

function drawLandscape(context: SceneContext, setup: GameRoomBackgroundSceneSetup, landscape: Landscape): void {
  const { width, height } = setup;
  const { horizon, pyramids } = landscape;
  fillRowGradient(context, width, 0, horizon, skyStops);
  fillSceneRect(context, 0, horizon, width, height - horizon, duneColors[0]!);
  drawCrescent(context, landscape.moon);
  // A sorted copy, as the landscape is read again whenever a scene is created.
  const farthestFirst = pyramids.toSorted((one, other) => one.depth - other.depth);
  for (const pyramid of farthestFirst) drawPyramid(context, pyramid);
  for (const pyramid of farthestFirst) drawSunlitEdge(context, pyramid, sceneClearance(setup.viewport));
  // Painted before the colonnades and palms, whose feet stand on the sand and would be buried by a
  // later fill.
  drawDunes(context, setup, landscape);
  // Covers the lowest two rows of the dunes, which were filled down to the bottom edge.
  fillSceneRect(context, 0, height - 2, width, 2, '#54321f');
  for (const colonnade of landscape.colonnades) drawColonnade(context, colonnade);
  for (const palm of landscape.palms) drawPalm(context, palm);
}

/** A disc without the same disc moved to the left. */
function drawCrescent(context: SceneContext, { x, y, radius }: Moon): void {
  const shift = Math.round(0.7 * radius);
  for (let dy = -radius; dy <= radius; dy++) {
    for (let dx = -radius; dx <= radius; dx++) {
      const isInDisc = dx * dx + dy * dy <= radius * radius;
      // The shadow is a disc of the same radius, moved to the left. For radius 5 and shift 4, the
      // middle row has dx 1 at exactly 25, still in shadow, so columns 2 to 5 are lit.
      const isInShadow = (dx + shift) ** 2 + dy * dy <= radius * radius;
      if (isInDisc && !isInShadow) plotScenePixel(context, x + dx, y + dy, '#ffeec3');
    }
  }
}

/** The pixels from a pyramid's middle to its edge, so many rows above its base. */
function extentAt({ halfWidth, height }: Pyramid, row: number): number {
  // Expects a row from 0 to height - 1, as both callers supply. Halfwidth 16 and height 18 give 16
  // at the base, 8 in row 9 and 1 in the top row; a row above the height would give a negative
  // extent.
  return Math.round((halfWidth * (height - row)) / height);
}

function drawPyramid(context: SceneContext, pyramid: Pyramid): void {
  const { baseX, baseY, height, lit, dark } = pyramid;
  for (let row = 0; row < height; row++) {
    const extent = extentAt(pyramid, row);
    if (extent === 0) continue;
    // The two halves meet at baseX without overlapping, so a row is twice its extent wide.
    fillSceneRect(context, baseX - extent, baseY - row, extent, 1, lit);
    fillSceneRect(context, baseX, baseY - row, extent, 1, dark);
  }
}

function drawSunlitEdge(context: SceneContext, pyramid: Pyramid, clearance: (x: number, y: number) => number): void {
  for (let row = 0; row < pyramid.height; row++) {
    const x = pyramid.baseX - extentAt(pyramid, row);
    const y = pyramid.baseY - row;
    // The first test skips rows whose extent rounds to 0, where x would equal baseX and no stone
    // was painted.
    if (x < pyramid.baseX && clearance(x, y) >= 0.6) plotScenePixel(context, x, y, '#facf84');
  }
}

function drawDunes(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  { duneLine }: Landscape,
): void {
  duneColors.forEach((color, index) => {
    // Dividing by 3.4 rather than 3 places the crests at 0, about 29 and about 59 percent of the
    // way from duneLine to the bottom, leaving the nearest dune the deepest band.
    const crest = duneLine + Math.round((index * (height - duneLine)) / 3.4);
    for (let x = 0; x < width; x++) {
      // Nearer dunes have shorter and higher waves: about 126, 79 and 57 columns long, and 2, 3
      // and 4 rows up or down. The added 1.7 per dune keeps the crests from lining up.
      const wave = Math.sin(x * (0.05 + 0.03 * index) + 1.7 * index) * (2 + index);
      const top = crest + Math.round(wave);
      // Fills from the crest to the bottom edge, so the dunes must be drawn from back to front.
      fillSceneRect(context, x, top, 1, height - top, color);
    }
  });
}

function drawColonnade(context: SceneContext, { x, y, scale }: Colonnade): void {
  // At scale 1 the columns are 6 rows high, the lintel is 11 wide and the columns stand 3 apart,
  // at offsets 0, 3, 6 and 9.
  const columnHeight = Math.round(6 * scale);
  const width = Math.round(11 * scale);
  // The minimum of 2 keeps a gap between columns, and a step that rounded to 0 would make the loop
  // below endless.
  const step = Math.max(2, Math.round(3 * scale));
  fillSceneRect(context, x, y - columnHeight - 2, width, 2, SILHOUETTE);
  for (let column = 0; column <= width; column += step) {
    fillSceneRect(context, x + column, y - columnHeight, 1, columnHeight, SILHOUETTE);
  }
  // The base starts one column before the lintel and ends two after it, so it also carries a
  // column standing at offset width.
  fillSceneRect(context, x - 1, y, width + 3, 1, SILHOUETTE);
}

function drawPalm(context: SceneContext, { x, y, height, fronds }: Palm): void {
  // The trunk leans one column to the right about every 6 rows: rows 0 to 2 stay on x, rows 3 to 8
  // move to x + 1.
  for (let row = 0; row < height; row++) plotScenePixel(context, x + Math.round(row / 6), y - row, SILHOUETTE);
  for (let frond = 0; frond < fronds; frond++) {
    const side = frond % 2 === 0 ? -1 : 1;
    for (let pixel = 1; pixel <= 3 + (frond % 2); pixel++) {
      // Gives -1, 0, 1 and 2 for pixels 1 to 4: a frond starts one row up and then bends down ever
      // more steeply.
      const droop = Math.round(pixel ** 2 / 6) - 1;
      plotScenePixel(context, x + side * pixel, y - height + droop, SILHOUETTE);
    }
  }
}

function drawStar(context: SceneContext, { x, y, phase, speed }: Star, time: number): void {
  const light = Math.sin(time * speed + phase);
  // Below 0.55 nothing is drawn and the sky of the backdrop shows. Above 0.9 the star takes its
  // brighter colour, for about a seventh of the cycle.
  if (light >= 0.55) plotScenePixel(context, x, y, light > 0.9 ? '#fff6dc' : '#cfc0a4');
}

function drawFlame(context: SceneContext, { x, y, phase }: Torch, time: number): void {
  // Ranges between -2 and 2. The tip needs a higher value than the middle pixel, so the flame
  // grows upwards without a gap.
  const flicker = Math.sin(6.5 * time + phase) + Math.sin(2.7 * time + 1.7 * phase);
  plotScenePixel(context, x, y, '#f08840');
  if (flicker > -0.2) plotScenePixel(context, x, y - 1, '#ffdd93');
  if (flicker > 1.1) plotScenePixel(context, x, y - 2, '#f08840');
}
