/*
 * Builds the night city once per setup and returns a draw function that repaints the moving parts
 * from the time alone. The layout takes buildings, windows, signs and stars, in that order, from
 * one seeded generator; another order would give another skyline for the same seed. What stands
 * still goes into a backdrop. A frame copies it over the previous one, then adds blinking windows,
 * signs, stars and the moving grid lines.
 */
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { fillRowGradient, fillSceneRect, plotScenePixel, type Rgb, type SceneContext } from '../sceneDrawing';
import { sceneClearance } from '../sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import {
  drawBuilding,
  drawFarCity,
  drawSign,
  hangSigns,
  lightWindows,
  raiseBuildings,
  type Building,
} from './buildings';
import { cities, type City } from './cities';
import { drawGridLines, drawRays, findTableGap } from './gridFloor';

/**
 * From the top of the sky down to the horizon. The fourth stop is the brightest, so the glow sits
 * a little above the horizon and fades again toward it.
 */
const skyStops: readonly Rgb[] = [
  [8, 4, 26],
  [26, 8, 58],
  [64, 12, 84],
  [126, 22, 96],
  [58, 14, 70],
  [14, 6, 30],
];
const groundStops: readonly Rgb[] = [
  [24, 12, 58],
  [14, 8, 43],
  [10, 6, 28],
];

/** Nothing is lit closer to the table. */
const MIN_CLEARANCE = 0.6;

/** A city at night on both sides of a glowing grid that runs toward the player. */
export const neonSkylineScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'neon-skyline',
  displayName: 'Neon Skyline',
  create: (setup) => {
    const city = cities[setup.viewport];
    const clearance = sceneClearance(setup.viewport);
    const isClear = ({ x, y }: { x: number; y: number }) => clearance(x, y) >= MIN_CLEARANCE;
    const random = seededSceneRandom(city.seed);
    const buildings = raiseBuildings(setup.width, city, random);
    // Filtered after the windows are made, so the clearance has no effect on how many random
    // numbers they take.
    const windows = buildings.flatMap((building, index) => lightWindows(building, index, city, random)).filter(isClear);
    const signs = hangSigns(buildings, random);
    const stars = scatterStars(setup, city, random).filter((star) => !isBehindBuilding(star, buildings));
    const steadyWindows = windows.filter(({ period }) => period === 0);
    const blinkingWindows = windows.filter(({ period }) => period > 0);
    const backdrop = renderSceneLayer(setup, (context) => {
      drawCity(context, setup, city, buildings);
      // After the walls, which would otherwise cover these pixels.
      for (const { x, y, color } of steadyWindows) plotScenePixel(context, x, y, color);
    });
    const tableGap = findTableGap(setup);
    return {
      draw: ({ context, height, width, time }) => {
        context.drawImage(backdrop, 0, 0);
        for (const { x, y, color, period, offset } of blinkingWindows) {
          // True for about 47% of a period. In the dark part nothing is painted, and the wall of
          // the backdrop shows.
          const isLit = Math.sin(((time + offset) * 2 * Math.PI) / period) >= 0.1;
          if (isLit) plotScenePixel(context, x, y, color);
        }
        signs.forEach((sign, index) => {
          // Signs too near the table are skipped here and stay in the list, so a sign keeps its
          // index and with it its shift of one second per place.
          if (isClear(sign)) drawSign(context, sign, time + index);
        });
        for (const star of stars) drawStar(context, star, time);
        drawGridLines(context, { width, height }, city, tableGap, time);
      },
    };
  },
};

type Star = { x: number; y: number; phase: number; rate: number; isHot: boolean };

function scatterStars({ viewport, width }: GameRoomBackgroundSceneSetup, city: City, random: SceneRandom): Star[] {
  const clearance = sceneClearance(viewport);
  const stars: Star[] = [];
  for (let candidate = 0; candidate < city.starCandidates; candidate++) {
    const x = randomBetween(random, 1, width - 2);
    const y = randomBetween(random, 1, city.horizon - 6);
    // A rejected candidate has used the numbers for x and y but none for phase, rate or heat, so a
    // change of the clearance also moves the stars after it.
    if (clearance(x, y) < MIN_CLEARANCE) continue;
    const phase = randomBetween(random, 0, 2 * Math.PI);
    stars.push({ x, y, phase, rate: randomBetween(random, 1.6, 4.4), isHot: random() > 0.55 });
  }
  return stars;
}

function isBehindBuilding(star: Star, buildings: readonly Building[]): boolean {
  // No lower limit is needed: stars lie above horizon - 6, and walls reach down to the horizon.
  return buildings.some(({ x, width, top }) => star.x >= x && star.x < x + width && star.y >= top);
}

function drawStar(context: SceneContext, { x, y, phase, rate, isHot }: Star, time: number): void {
  const light = Math.sin(time * rate + phase);
  if (light >= 0.45) plotScenePixel(context, x, y, isHot && light > 0.85 ? '#e8f2ff' : '#8fb6ff');
}

function drawCity(
  context: SceneContext,
  setup: GameRoomBackgroundSceneSetup,
  city: City,
  buildings: readonly Building[],
): void {
  const { width, height } = setup;
  const { horizon } = city;
  fillRowGradient(context, width, 0, horizon, skyStops);
  // Before the buildings, so that the near walls hide the towers behind them.
  drawFarCity(context, width, horizon);
  fillRowGradient(context, width, horizon, height, groundStops);
  buildings.forEach((building, index) => drawBuilding(context, building, index, horizon));
  drawRays(context, setup, city);
  // Last, so that this line covers the first row of the rays.
  fillSceneRect(context, 0, horizon, width, 1, '#8f1f72');
}
