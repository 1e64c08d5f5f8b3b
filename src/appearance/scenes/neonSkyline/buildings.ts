/*
 * Lays out two rows of buildings with their windows and signs, and paints walls, signs and a hazy
 * row of towers behind. The order of the array from raiseBuildings matters afterwards: a
 * building's index picks its roof, decides whether it carries a sign and shifts the blinking of
 * its windows. The layout functions take their numbers from a generator passed in by the caller,
 * so the order of calls and the number of draws are part of the result. The drawing functions use
 * no random numbers.
 */
import { fillSceneRect, plotScenePixel, type SceneContext } from '../sceneDrawing';
import { randomBetween, randomIntInclusive, type SceneRandom } from '../sceneRandom';
import { AMBER, CYAN, PINK, type City, type Range } from './cities';

const WALL = '#0a0618';
const WALL_EDGE = '#150c2e';

export type Building = { readonly x: number; readonly width: number; readonly top: number };

/** From the left edge inward, then from the right edge inward. */
export function raiseBuildings(canvasWidth: number, city: City, random: SceneRandom): Building[] {
  const { horizon, bandWidth, buildingWidth, leftRise, rightRise } = city;
  const buildings: Building[] = [];
  const raise = ([lowest, highest]: Range) => ({
    width: randomIntInclusive(random, ...buildingWidth),
    top: horizon - randomIntInclusive(random, lowest, highest),
  });
  for (let x = 0; x < bandWidth;) {
    const building = { x, ...raise(leftRise) };
    buildings.push(building);
    x += building.width + 1;
  }
  // x steps left before the building is stored, because x is its left edge. On a canvas 240 wide,
  // a building of width 7 gets x = 232 and covers columns 232 to 238, which leaves the last column
  // as the gap.
  for (let x = canvasWidth; x > canvasWidth - bandWidth;) {
    const building = raise(rightRise);
    x -= building.width + 1;
    buildings.push({ x, ...building });
  }
  return buildings;
}

export type LitWindow = {
  readonly x: number;
  readonly y: number;
  readonly color: string;
  /** Seconds from one blink to the next; 0 for a steady light. */
  readonly period: number;
  readonly offset: number;
};

export function lightWindows(building: Building, index: number, { horizon }: City, random: SceneRandom): LitWindow[] {
  const { x, width, top } = building;
  const windows: LitWindow[] = [];
  for (let row = top + 3; row < horizon - 2; row += 3) {
    for (let column = x + 1; column < x + width - 1; column += 2) {
      // A dark cell uses up one random number and a lit one several more, so a new threshold also
      // changes what later windows, signs and stars get.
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

export type NeonSign = {
  readonly x: number;
  readonly y: number;
  readonly height: number;
  readonly color: string;
  readonly period: number;
};

/** On every third building. */
export function hangSigns(buildings: readonly Building[], random: SceneRandom): NeonSign[] {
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

/** A tube with a short bar across it, and its light on the wall. */
export function drawSign(context: SceneContext, { x, y, height, color, period }: NeonSign, time: number): void {
  // The sine is below -0.55 for about 31% of a period, the time a sign stays dark. Returning here
  // leaves globalAlpha untouched.
  if (Math.sin((time * 2 * Math.PI) / period) < -0.55) return;
  const middle = y + Math.floor(height / 2);
  context.globalAlpha = 0.22;
  fillSceneRect(context, x - 2, y - 1, 5, height + 2, color);
  // Opaque again for the tube, and for whatever is drawn on this context next.
  context.globalAlpha = 1;
  fillSceneRect(context, x, y, 1, height, color);
  fillSceneRect(context, x - 1, middle, 3, 1, color);
}

export function drawBuilding(context: SceneContext, { x, top, width }: Building, index: number, horizon: number): void {
  fillSceneRect(context, x, top, width, horizon - top, WALL);
  fillSceneRect(context, x, top, 1, horizon - top, WALL_EDGE);
  fillSceneRect(context, x, top, width, 1, WALL_EDGE);
  if (index % 3 === 1) {
    fillSceneRect(context, x + 2, top - 2, Math.max(2, width - 5), 2, WALL);
    return;
  }
  const mast = x + Math.floor(width / 2);
  // Remainder 0 gives a mast of 3 pixels and remainder 2 one of 7; remainder 1 has already
  // returned with a flat roof box.
  const mastHeight = 3 + (index % 3) * 2;
  fillSceneRect(context, mast, top - mastHeight, 1, mastHeight, WALL);
  plotScenePixel(context, mast, top - mastHeight, '#c2255f');
}

/** Towers in the haze, lowest where the table stands. */
export function drawFarCity(context: SceneContext, canvasWidth: number, horizon: number): void {
  for (let x = 0, tower = 0; x < canvasWidth; tower++) {
    const width = 4 + ((tower * 5) % 7);
    const nearnessToSide = Math.abs((2 * (x + width / 2)) / canvasWidth - 1);
    // The factor grows from 0.5 in the middle to nearly 2 at the sides. The first tower on a
    // canvas 240 wide has width 4 and nearness 0.98, so 6 * 1.975 rounds to a rise of 12.
    const rise = Math.round((6 + ((tower * 11) % 17)) * (0.5 + 1.5 * nearnessToSide));
    fillSceneRect(context, x, horizon - rise, width, rise, tower % 2 === 0 ? '#35103f' : '#2a0d3c');
    x += width;
  }
}
