/*
 * Raises a row of houses with random measures, paints them, and picks the windows in which the sun
 * flashes. Houses are plain data made once; painting and glints both take their windows from the
 * same helper, so a glint falls exactly on a painted window. Clearance thins out detail near the
 * table: houses there pale, and windows there get no glints.
 */
import { mixHexColors } from '../mixHexColors';
import { fillSceneRect, plotScenePixel, type SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import { randomBetween, randomIntInclusive, type SceneRandom } from '../sceneRandom';
import type { Seaside } from './seaside';

const HAZE = '#cadfe8';
const tones = ['#e6dac6', '#dccdb4', '#cfbda1', '#c2ae93', '#b39d81'];
const ROOF = '#8f7a63';
const SHADE = '#a8927a';
const WINDOW = '#9c8a72';
const AWNING = '#c8705e';

export type Building = {
  readonly x: number;
  readonly width: number;
  readonly top: number;
  readonly tone: string;
  /** Rows and columns from one window to the next. */
  readonly windowStep: number;
  /** 0 a flat roof, 1 a block on it, 2 two turrets. */
  readonly crown: number;
  readonly hasAwning: boolean;
};

/** Wall to wall along the street, from beyond the left edge to beyond the right one. */
export function raiseTown(canvasWidth: number, seaside: Seaside, random: SceneRandom): Building[] {
  const { street, skyline, buildingWidth } = seaside;
  const buildings: Building[] = [];
  // The last house may reach past the right edge, so no gap is left there.
  for (let x = -2; x < canvasWidth + 2;) {
    const width = randomIntInclusive(random, ...buildingWidth);
    // With street 87 and skyline 27, a rise of 0.26 puts the roof at row 73 and one of 0.62 at row
    // 53.
    const rise = randomBetween(random, 0.26, 0.62);
    buildings.push({
      x,
      width,
      top: Math.round(street - rise * (street - skyline) * 0.92),
      tone: tones[randomIntInclusive(random, 0, tones.length - 1)]!,
      windowStep: randomIntInclusive(random, 3, 4),
      crown: randomIntInclusive(random, 0, 2),
      hasAwning: random() > 0.55,
    });
    x += width + randomIntInclusive(random, 1, 2);
  }
  return buildings;
}

/** The corner of each window. */
function windowsOf({ x, width, top, windowStep }: Building, street: number): { x: number; y: number }[] {
  const windows = [];
  for (let row = top + 3; row < street - 2; row += windowStep) {
    // A house at x = 0 that is 12 wide with a step of 3 has windows in columns 2, 5 and 8.
    for (let column = x + 2; column < x + width - 2; column += windowStep) windows.push({ x: column, y: row });
  }
  return windows;
}

export type Glint = { readonly x: number; readonly y: number; readonly phase: number; readonly rate: number };

/** Windows well clear of the table in which the sun flashes. */
export function catchSun(
  buildings: readonly Building[],
  street: number,
  clearance: Clearance,
  random: SceneRandom,
): Glint[] {
  // A random number is drawn just for windows that pass the clearance test, so a change to that
  // limit also alters what is made later from the same generator.
  return buildings
    .flatMap((building) => windowsOf(building, street))
    .filter(({ x, y }) => clearance(x, y) >= 0.85 && random() <= 0.42)
    .map((window) => ({
      ...window,
      phase: randomBetween(random, 0, 2 * Math.PI),
      rate: randomBetween(random, 0.16, 0.5),
    }));
}

/** What stands behind the table fades into the haze. */
export function drawBuilding(context: SceneContext, building: Building, street: number, clearance: Clearance): void {
  const { x, width, top, tone, windowStep, crown, hasAwning } = building;
  // Taken once at the middle of the house, so it has one strength throughout; 0.18 keeps a faint
  // outline even where clearance is 0.
  const presence = 0.18 + 0.82 * clearance(x + width / 2, (top + street) / 2);
  const inHaze = (color: string, share = 1) => mixHexColors(HAZE, color, presence * share);
  fillSceneRect(context, x, top, width, street - top, inHaze(tone));
  fillSceneRect(context, x, top, width, 1, inHaze(ROOF));
  fillSceneRect(context, x + width - 1, top, 1, street - top, inHaze(SHADE));
  // These lines run right below every second row of windows and never cross one, as the step is at
  // least 3.
  for (let row = top + 4; row < street - 2; row += 2 * windowStep) {
    fillSceneRect(context, x + 1, row, width - 2, 1, inHaze(SHADE, 0.7));
  }
  for (const window of windowsOf(building, street)) plotScenePixel(context, window.x, window.y, inHaze(WINDOW));
  if (crown === 1) fillSceneRect(context, x + 2, top - 3, Math.max(3, width - 6), 3, inHaze(ROOF));
  if (crown === 2) {
    fillSceneRect(context, x + 1, top - 2, 2, 2, inHaze(ROOF));
    fillSceneRect(context, x + width - 3, top - 2, 2, 2, inHaze(ROOF));
  }
  // Painted last, since windows can reach the upper of its two rows.
  if (hasAwning) fillSceneRect(context, x + 1, street - 3, width - 2, 2, inHaze(AWNING));
}
