/*
 * Sets up the jade lantern scene once per viewport and then paints it frame by frame. `create`
 * picks the valley, scatters stars, petals, window lights and specks from one seeded generator,
 * and renders everything that stands still into a layer. `draw` lays that layer down first and
 * paints the moving things over it, in an order that decides what covers what. Nearly all of them
 * are computed from `time`; only the petals carry a position from frame to frame and advance by
 * `delta`.
 */
import type { GameRoomBackgroundSceneDefinition, GameRoomBackgroundSceneSetup } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { fillSceneRect, plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import { sceneClearance, type Clearance } from '../sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import { drawDragon } from './dragon';
import { drawValley, type Specks } from './drawValley';
import { drawFloatingLantern, drawGateLight, drawGateReflection, drawHangingLantern } from './lanterns';
import { lanternWindow } from './stoneLanternSprite';
import { valleys, type Cloud, type Moon, type Point, type Valley } from './valleys';

const LIGHT = '#f2c46b';

/** A moonlit river valley in which a dragon hunts a burning pearl. */
export const jadeLanternsScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'jade-lanterns',
  displayName: 'Jade Lanterns',
  create: (setup) => {
    const valley = valleys[setup.viewport];
    const { river, gate, stoneLantern } = valley;
    const riverDepth = setup.height - river;
    const clearance = sceneClearance(setup.viewport);
    // What is drawn from the generator first, and what later, decides how everything looks.
    const random = seededSceneRandom(valley.seed);
    // Filtered only after scattering, so that the clearance doesn't change how much is taken from
    // the generator and the petals and lights after it stay as they are.
    const stars = scatterStars(setup, valley, random).filter(({ x, y }) => clearance(x, y) >= 0.5);
    const petals = scatterPetals(setup, valley, random);
    const windows = lightWindows(valley, random);
    const specks = scatterSpecks(setup, valley, random);
    const backdrop = renderSceneLayer(setup, (context) => drawValley(context, setup, valley, specks));
    return {
      draw: ({ context, width, height, time, delta }) => {
        // Covers the whole previous frame, so nothing needs to be cleared.
        context.drawImage(backdrop, 0, 0);
        for (const star of stars) drawStar(context, star, time);
        for (const cloud of valley.clouds) drawCloud(context, cloud, width, time, clearance);
        drawDragon(context, valley.dragon, width, time, clearance);
        for (const { x, y, phase } of windows) {
          plotScenePixel(context, x, y, Math.sin(1.3 * time + phase) > -0.4 ? LIGHT : '#c8342b');
        }
        if (gate) drawGateLight(context, gate, river, time, clearance);
        if (Math.sin(1.7 * time + 1.1) > 0.35) {
          plotScenePixel(context, stoneLantern.x + lanternWindow.column, stoneLantern.y + lanternWindow.row, LIGHT);
        }
        for (const lantern of valley.hangingLanterns) drawHangingLantern(context, lantern, time);
        drawMoonReflection(context, valley.moon, river, riverDepth, time);
        if (gate) drawGateReflection(context, gate, river, riverDepth, time);
        for (const lantern of valley.floatingLanterns) {
          drawFloatingLantern(context, lantern, river, width, time, clearance);
        }
        for (const petal of petals) {
          // Two rows more than the canvas, so that a petal is out of sight for a moment before it
          // returns at the top.
          petal.y = wrapPositive(petal.y + petal.fall * delta, height + 2);
          // The wind adds up to 2 either way to a drift between -3 and 3, so a petal can turn
          // around and leave at either edge.
          const drift = petal.drift + 2 * Math.sin(1.3 * time + petal.phase);
          petal.x = wrapPositive(petal.x + drift * delta, width);
          // Hidden petals still move on above, so they reappear where their path has led them.
          if (clearance(petal.x, petal.y) >= 0.5) plotScenePixel(context, petal.x, petal.y, petal.shade);
        }
      },
    };
  },
};

type Star = Point & { phase: number; rate: number };

function scatterStars(
  { width }: GameRoomBackgroundSceneSetup,
  { stars, hillBase }: Valley,
  random: SceneRandom,
): Star[] {
  // The farthest ridge rises at most 24 rows above the hill base, 14 for its rise and 10 for its
  // wave. Ending 34 rows above it keeps the stars clear of the crests.
  return Array.from({ length: stars }, () => ({
    x: Math.round(randomBetween(random, 1, width - 2)),
    y: Math.round(randomBetween(random, 2, hillBase - 34)),
    phase: randomBetween(random, 0, 2 * Math.PI),
    rate: randomBetween(random, 0.7, 1.6),
  }));
}

function drawStar(context: SceneContext, { x, y, phase, rate }: Star, time: number): void {
  // Each star twinkles at its own rate: dark for a bit less than half the time, dim for most of
  // the rest, and bright only near the peak.
  const light = Math.sin(time * rate + phase);
  if (light > -0.1) plotScenePixel(context, x, y, light > 0.75 ? '#cfd8e0' : '#6b7f8e');
}

/**
 * Unlike the other scattered things, petals are writable, since `draw` moves them in place.
 */
type Petal = { x: number; y: number; fall: number; drift: number; phase: number; shade: string };

function scatterPetals(
  { width, height }: GameRoomBackgroundSceneSetup,
  { petals }: Valley,
  random: SceneRandom,
): Petal[] {
  return Array.from({ length: petals }, () => ({
    x: randomBetween(random, 0, width),
    y: randomBetween(random, 0, height),
    fall: randomBetween(random, 3, 8),
    drift: randomBetween(random, -3, 3),
    phase: randomBetween(random, 0, 2 * Math.PI),
    shade: random() > 0.5 ? '#f6d3e2' : '#d98bb0',
  }));
}

/** One window on every floor of a pagoda but the highest. */
function lightWindows({ pagodas, tierHeight }: Valley, random: SceneRandom): (Point & { phase: number })[] {
  // Must match `drawPagoda`: the middle window begins at x - 2 and three rows below the eave, so
  // its centre is one pixel and one row farther. For a base of 89 and floors of 10 the light of
  // the second floor is at 89 - 10 + 4 = 83.
  return pagodas.flatMap(({ x, baseY, tiers }) =>
    Array.from({ length: tiers - 1 }, (_, tier) => ({
      x: x - 1,
      y: baseY - tier * tierHeight + 4,
      phase: randomBetween(random, 0, 2 * Math.PI),
    })),
  );
}

function scatterSpecks({ width, height }: GameRoomBackgroundSceneSetup, valley: Valley, random: SceneRandom): Specks {
  const { river, shoreSpecks, riverSpecks } = valley;
  // Takes the column before the row for each speck; swapping them would scatter the specks
  // differently.
  const scatter = (length: number, row: () => number) =>
    Array.from({ length }, () => ({ x: Math.round(randomBetween(random, 0, width)), y: row() }));
  return {
    shore: scatter(shoreSpecks, () => river - Math.round(randomBetween(random, 2, 5))),
    river: scatter(riverSpecks, () => river + Math.round(randomBetween(random, 2, height - river - 2))),
  };
}

/** Clouds drift to the right, and come back from beyond the left edge. */
function drawCloud(
  context: SceneContext,
  { y, speed, offset, bars }: Cloud,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  // The 30 pixels of room on each side hide the jump back, as long as no bar sticks out farther.
  // An offset of 40 puts the cloud at 10 at the start.
  const left = wrapPositive(time * speed + offset, canvasWidth + 60) - 30;
  for (const { dx, dy, length, isLit } of bars) {
    // Tested at the middle of the bar, which is then painted or left out as a whole.
    if (clearance(left + dx + length / 2, y + dy) < 0.5) continue;
    fillSceneRect(context, left + dx, y + dy, length, 1, isLit ? '#5d7d82' : '#26424e');
  }
}

function drawMoonReflection(context: SceneContext, moon: Moon, river: number, depth: number, time: number): void {
  for (let row = 2; row < depth; row++) {
    for (let column = -1; column <= 1; column++) {
      const light = Math.sin(1.8 * time + 1.9 * row + 2.1 * column);
      // The bar to pass rises with depth and toward the sides, so the reflection narrows and
      // breaks up. In row 2 the middle needs 0.2 and the sides 0.6; beyond row 10 only the middle
      // can light up, and beyond row 18 nothing.
      if (light < 0.1 + 0.05 * row + 0.4 * Math.abs(column)) continue;
      plotScenePixel(context, moon.x + column, river + row, column === 0 && light > 0.93 ? '#e8e2d0' : '#9fb3ac');
    }
  }
}
