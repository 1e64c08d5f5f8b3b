/*
 * Holds a whole night scene in one module: the measures for each viewport, the seeded layout, the
 * still backdrop and the moving parts. create runs the layout once, with buildings first because
 * windows and signs are placed on them, and draws gradients, walls, rays and steady windows into a
 * layer. The draw function it returns keeps no state between frames: it copies that layer and
 * works out blinking, twinkling and the grid from the time. Windows, signs, stars and rays are
 * tested against the clearance around the table, while the lines across leave a gap there.
 */
import type { ForEachViewport } from '../AppearanceViewport';
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from './GameRoomBackgroundScene';
import { renderSceneLayer } from './renderSceneLayer';
import { fillRowGradient, fillSceneRect, plotScenePixel, type Rgb, type SceneContext } from './sceneDrawing';
import { SCENE_TABLE_ZONE, sceneClearance } from './sceneGeometry';
import { randomBetween, randomIntInclusive, seededSceneRandom, type SceneRandom } from './sceneRandom';

const SEED = 1852141422;

const skyStops: readonly Rgb[] = [
  [8, 4, 26],
  [26, 8, 58],
  [64, 12, 84],
  [126, 22, 96],
  [58, 14, 70],
  [14, 6, 30],
];
/**
 * Begins on the horizon row, where the sky gradient stops.
 */
const groundStops: readonly Rgb[] = [
  [24, 12, 58],
  [14, 8, 43],
  [10, 6, 28],
];
const AMBER = '#ffb03a';
const CYAN = '#22e8ff';
const PINK = '#ff2d95';
const WALL = '#0a0618';
const WALL_EDGE = '#150c2e';
const FAR_GRID = '#6d1a63';
const NEAR_GRID = PINK;

/** Nothing is lit closer to the table. */
const MIN_CLEARANCE = 0.6;

type Range = readonly [min: number, max: number];

/**
 * Measures in canvas pixels, with y growing downward. A rise has to stay below the horizon value
 * to keep a roof on the canvas: on desktop the highest is 76 - 52 = row 24.
 */
type City = {
  seed: number;
  horizon: number;
  /** From either side of the canvas, so far in are buildings. */
  bandWidth: number;
  /**
   * Both ends count, and the gap of one column comes on top. On desktop a step is 8 to 15 columns,
   * so a band of 58 holds 4 to 8 buildings on a side.
   */
  buildingWidth: Range;
  /** Heights of the buildings at the left and at the right. */
  leftRise: Range;
  rightRise: Range;
  /**
   * Tries, not stars: those too near the table are dropped without a replacement.
   */
  starCandidates: number;
  gridLines: number;
};

const cities: ForEachViewport<City> = {
  desktop: {
    seed: SEED,
    horizon: 76,
    bandWidth: 58,
    buildingWidth: [7, 14],
    leftRise: [20, 52],
    rightRise: [18, 50],
    starCandidates: 44,
    gridLines: 11,
  },
  mobile: {
    seed: SEED + 283,
    horizon: 125,
    bandWidth: 19,
    buildingWidth: [5, 9],
    leftRise: [16, 44],
    rightRise: [14, 42],
    starCandidates: 34,
    gridLines: 9,
  },
};

/**
 * In the desktop test this is 0 up to the edge of the table zone, 0.5 at 1.125 times its half
 * width and 1 from 1.25 times on.
 */
type Clearance = (x: number, y: number) => number;

/** A city at night on both sides of a glowing grid that runs toward the player. */
export const neonSkylineScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'neon-skyline',
  displayName: 'Neon Skyline',
  create: (setup) => {
    const city = cities[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    const isClear = ({ x, y }: { x: number; y: number }) => clearance(x, y) >= MIN_CLEARANCE;
    // One generator serves the whole layout, so the calls below have to keep their order for a
    // seed to give the same picture.
    const random = seededSceneRandom(city.seed);
    const buildings = raiseBuildings(setup.width, city, random);
    const windows = buildings.flatMap((building, index) => lightWindows(building, index, city, random)).filter(isClear);
    const signs = hangSigns(buildings, random);
    const stars = scatterStars(setup.width, city, clearance, random);
    const steadyWindows = windows.filter(({ period }) => period === 0);
    const blinkingWindows = windows.filter(({ period }) => period > 0);
    const backdrop = renderSceneLayer(setup, (context) => {
      drawCity(context, setup, city, buildings);
      // Rays go over the ground, then steady windows over the walls; drawn earlier, they would be
      // covered by drawCity.
      drawRays(context, setup, city, clearance);
      for (const { x, y, color } of steadyWindows) plotScenePixel(context, x, y, color);
    });
    const tableGap = findTableGap(setup);
    return {
      draw: ({ context, height, width, time }) => {
        context.drawImage(backdrop, 0, 0);
        for (const { x, y, color, period, offset } of blinkingWindows) {
          const isLit = Math.sin(((time + offset) * 2 * Math.PI) / period) >= 0.1;
          if (isLit) plotScenePixel(context, x, y, color);
        }
        signs.forEach((sign, index) => {
          // The index shifts signs by a second from one to the next. Testing the clearance here
          // and not filtering the list keeps that index unchanged.
          if (isClear(sign)) drawSign(context, sign, time + index);
        });
        for (const star of stars) drawStar(context, star, time);
        drawGridLines(context, { width, height }, city, tableGap, time);
      },
    };
  },
};

type Building = { x: number; width: number; top: number };

/** From the left edge inward, then from the right edge inward. */
function raiseBuildings(canvasWidth: number, city: City, random: SceneRandom): Building[] {
  const { horizon, bandWidth, buildingWidth, leftRise, rightRise } = city;
  const buildings: Building[] = [];
  // Width is drawn before height, and swapping them would change the skyline. A greater rise means
  // a smaller top.
  const raise = ([lowest, highest]: Range) => ({
    width: randomIntInclusive(random, ...buildingWidth),
    top: horizon - randomIntInclusive(random, lowest, highest),
  });
  for (let x = 0; x < bandWidth;) {
    const building = { x, ...raise(leftRise) };
    buildings.push(building);
    x += building.width + 1;
  }
  // Moves x first, since x is the left edge: from 240 a width of 7 leads to x = 232, with column
  // 239 left free.
  for (let x = canvasWidth; x > canvasWidth - bandWidth;) {
    const building = raise(rightRise);
    x -= building.width + 1;
    buildings.push({ x, ...building });
  }
  return buildings;
}

type LitWindow = {
  x: number;
  y: number;
  color: string;
  /** Seconds from one blink to the next; 0 for a steady light. */
  period: number;
  /**
   * Seconds added to the time before the sine, so that windows with similar periods do not blink
   * together.
   */
  offset: number;
};

function lightWindows({ x, width, top }: Building, index: number, { horizon }: City, random: SceneRandom): LitWindow[] {
  const windows: LitWindow[] = [];
  // Starts three rows under the roof and stays off the last two above the horizon. With top 50 and
  // horizon 76 the rows are 53, 56 and so on to 71.
  for (let row = top + 3; row < horizon - 2; row += 3) {
    for (let column = x + 1; column < x + width - 1; column += 2) {
      if (random() > 0.44) continue;
      windows.push({
        x: column,
        y: row,
        color: random() > 0.3 ? AMBER : CYAN,
        period: random() > 0.82 ? randomBetween(random, 2.4, 7) : 0,
        offset: randomBetween(random, 0, 6) + index,
      });
    }
  }
  return windows;
}

type NeonSign = { x: number; y: number; height: number; color: string; period: number };

/** On every third building. */
function hangSigns(buildings: readonly Building[], random: SceneRandom): NeonSign[] {
  // Returning an empty array adds nothing to the flattened list. The indices 0, 3, 6 are even and
  // odd in turn, so pink and cyan alternate.
  return buildings.flatMap(({ x, width, top }, index) => {
    if (index % 3 !== 0) return [];
    return {
      x: x + Math.floor(width / 2),
      y: top + 4,
      height: randomIntInclusive(random, 5, 11),
      color: index % 2 === 0 ? PINK : CYAN,
      period: randomBetween(random, 1.6, 4.2),
    };
  });
}

function drawSign(context: SceneContext, { x, y, height, color, period }: NeonSign, time: number): void {
  if (Math.sin((time * 2 * Math.PI) / period) < -0.55) return;
  // For height 5 this is y + 2, the exact middle. The tube already covers column x there, so the
  // bar needs just a pixel on either side.
  const middle = y + Math.floor(height / 2);
  fillSceneRect(context, x, y, 1, height, color);
  plotScenePixel(context, x - 1, middle, color);
  plotScenePixel(context, x + 1, middle, color);
}

/**
 * phase is in radians and rate in radians per second: rates of 1.6 to 4.4 mean a twinkle about
 * every 3.9 to 1.4 seconds.
 */
type Star = { x: number; y: number; phase: number; rate: number; isHot: boolean };

function scatterStars(width: number, city: City, clearance: Clearance, random: SceneRandom): Star[] {
  const stars: Star[] = [];
  for (let candidate = 0; candidate < city.starCandidates; candidate++) {
    const x = randomBetween(random, 1, width - 2);
    const y = randomBetween(random, 1, city.horizon - 6);
    if (clearance(x, y) < MIN_CLEARANCE) continue;
    const phase = randomBetween(random, 0, 2 * Math.PI);
    stars.push({ x, y, phase, rate: randomBetween(random, 1.6, 4.4), isHot: random() > 0.55 });
  }
  return stars;
}

function drawStar(context: SceneContext, { x, y, phase, rate, isHot }: Star, time: number): void {
  // A star shows for about 35% of its cycle; a hot one turns whiter near the peak, above 0.85.
  const light = Math.sin(time * rate + phase);
  if (light >= 0.45) plotScenePixel(context, x, y, isHot && light > 0.85 ? '#e8f2ff' : '#8fb6ff');
}

function drawCity(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  { horizon }: City,
  buildings: readonly Building[],
): void {
  fillRowGradient(context, width, 0, horizon, skyStops);
  fillRowGradient(context, width, horizon, height, groundStops);
  for (const { x, top, width } of buildings) {
    // The wall ends just above the horizon row. Its lighter left and top edges are painted over
    // it, so they have to follow.
    fillSceneRect(context, x, top, width, horizon - top, WALL);
    fillSceneRect(context, x, top, 1, horizon - top, WALL_EDGE);
    fillSceneRect(context, x, top, width, 1, WALL_EDGE);
  }
}

/** The lines of the grid that run toward the player. */
function drawRays(
  context: SceneContext,
  { width, height }: GameRoomBackgroundSceneSetup,
  { horizon }: City,
  clearance: Clearance,
): void {
  const depth = height - horizon;
  for (let ray = -12; ray <= 12; ray++) {
    for (let row = 0; row < depth; row++) {
      const nearness = row / depth;
      // The square bends the rays outward as they come nearer. On a canvas 240 wide, ray 3 at
      // nearness 0.5 lies 3 * 0.16 * 240 * 0.25 = 28.8 columns right of the middle.
      const x = width / 2 + ray * 0.05 * width * 3.2 * nearness ** 2;
      // The outer rays leave the canvas before the bottom row: ray 12 does so just past nearness
      // 0.51.
      if (x < 0 || x >= width || clearance(x, horizon + row) < 0.5) continue;
      plotScenePixel(context, x, horizon + row, nearness > 0.55 ? NEAR_GRID : FAR_GRID);
    }
  }
}

type TableGap = { left: number; right: number; halfHeight: number };

function findTableGap({ viewport, width, height }: GameRoomBackgroundSceneSetup): TableGap {
  const zone = SCENE_TABLE_ZONE[viewport];
  // 1.25 is the extent at which the clearance is back to 1 in the desktop test. A zone half as
  // wide as a canvas of 240 gives 75, so the gap runs from 45 to 195.
  const halfWidth = (1.25 * width * zone.width) / 2;
  return {
    left: Math.round(width / 2 - halfWidth),
    right: Math.round(width / 2 + halfWidth),
    halfHeight: (1.25 * height * zone.height) / 2,
  };
}

/** The lines across: they come nearer and apart, and each takes the place of the next. */
function drawGridLines(
  context: SceneContext,
  { width, height }: { width: number; height: number },
  { horizon, gridLines }: City,
  gap: TableGap,
  time: number,
): void {
  // Goes from 0 to 1 in about 3.6 seconds. When it wraps, a line stands where the next one began,
  // so no jump shows.
  const progress = (0.28 * time) % 1;
  for (let line = 0; line < gridLines; line++) {
    const nearness = ((line + progress) / gridLines) ** 2;
    const row = Math.round(horizon + nearness * (height - horizon));
    // Leaves the horizon row alone, and drops the nearest line once rounding puts it below the
    // canvas.
    if (row <= horizon || row >= height) continue;
    const color = nearness > 0.42 ? NEAR_GRID : FAR_GRID;
    // Rows above or below the gap run the full width; the others are painted in two pieces beside
    // it.
    if (Math.abs(row - height / 2) >= gap.halfHeight) {
      fillSceneRect(context, 0, row, width, 1, color);
      continue;
    }
    fillSceneRect(context, 0, row, gap.left, 1, color);
    fillSceneRect(context, gap.right, row, width - gap.right, 1, color);
  }
}
