/*
 * Sets up the arcade for one viewport and draws its frames. Setup makes the reels, fixes the
 * places of bulbs and lights, and renders the sign and the still hall into layers. A frame copies
 * the hall and then adds reels, marquee bulbs, sign, loose lights, rail pulses and strip lights in
 * that order. The scene code keeps no state between frames: its motion is computed from the time.
 */
import type { GameRoomBackgroundSceneDefinition } from '../GameRoomBackgroundScene';
import { renderSceneLayer } from '../renderSceneLayer';
import { plotScenePixel, type SceneContext } from '../sceneDrawing';
import { sceneClearance } from '../sceneGeometry';
import { randomBetween, seededSceneRandom, type SceneRandom } from '../sceneRandom';
import { renderEmblem, type Emblem } from './arcadeEmblem';
import { arcadeHalls, type ArcadeHall, type Cabinet, type WallStrip } from './arcadeHall';
import { drawHall, RAIL } from './drawHall';
import { drawReel, makeReels } from './reels';

const LIT_BULB = '#f2f5fb';
const UNLIT_BULB = '#37456b';
const BLUE = '#2f6bff';
const RED = '#e82432';

/** A hall of slot machines at night, between two players. */
export const highRollerArcadeScene: GameRoomBackgroundSceneDefinition = {
  sceneId: 'high-roller-arcade',
  displayName: 'High Roller Arcade',
  create: (setup) => {
    const hall = arcadeHalls[setup.viewport];
    const random = seededSceneRandom(hall.seed);
    // Reels take their random numbers before the lights do, so a change to the cabinets can also
    // move the lights.
    const reels = hall.cabinets.flatMap((cabinet) => makeReels(cabinet, random));
    // flatMap hands over the index of the cabinet as the second argument, which the bulbs keep for
    // their offset.
    const marqueeBulbs = hall.cabinets.flatMap(hangMarqueeBulbs);
    const stripBulbs = hall.strips.flatMap(hangStripBulbs);
    // Needed before the lights are hung, as they avoid the area of the sign.
    const emblem = renderEmblem(setup);
    const lights = hangLights(setup.width, hall, emblem, random);
    const clearance = sceneClearance(setup.viewport);
    const backdrop = renderSceneLayer(setup, (context) => drawHall(context, setup, hall, clearance));
    return {
      draw: ({ context, width, time }) => {
        context.drawImage(backdrop, 0, 0);
        for (const reel of reels) drawReel(context, reel, time);
        marqueeBulbs.forEach(({ x, y, cabinet }, index) => {
          // Lights every third bulb and moves on 6 times per unit of time. At time 0 bulbs 0 and 3
          // of the first cabinet are lit, one step later 2 and 5, so the light runs to the left.
          const isLit = Math.floor(6 * time + 1.7 * cabinet + index) % 3 === 0;
          plotScenePixel(context, x, y, isLit ? LIT_BULB : UNLIT_BULB);
        });
        const { x, y, sway } = hall.sign;
        // Rounded to whole rows, so the pixels of the sign stay on the grid.
        context.drawImage(emblem.canvas, x, y + Math.round(Math.sin(0.55 * time) * sway));
        for (const light of lights) drawLight(context, light, time);
        drawRailPulses(context, hall.railRow, width, time);
        hall.strips.forEach((strip, index) => drawRunningLight(context, strip, index, time));
        // After the running lights, so a blue light passes behind the bulbs.
        stripBulbs.forEach((bulb, index) => {
          const isLit = Math.sin(1.1 * time + 0.9 * index) > 0;
          plotScenePixel(context, bulb.x, bulb.y, isLit ? LIT_BULB : UNLIT_BULB);
        });
      },
    };
  },
};

/** Along the upper edge of a marquee, where the light runs. */
function hangMarqueeBulbs({ x, y, width }: Cabinet, cabinet: number) {
  const bulbs = [];
  // Keeps two columns free at both ends. A cabinet 26 wide gets 8 bulbs, from x + 2 to x + 23.
  for (let column = x + 2; column < x + width - 2; column += 3) bulbs.push({ x: column, y: y + 1, cabinet });
  return bulbs;
}

function hangStripBulbs({ x, top, end }: WallStrip) {
  const bulbs = [];
  // A strip from 54 to 154 gets bulbs at rows 62, 80, 98, 116 and 134.
  for (let row = top + 8; row < end - 6; row += 18) bulbs.push({ x, y: row });
  return bulbs;
}

type Light = { x: number; y: number; phase: number; rate: number; isRed: boolean; sparkles: boolean };

/** In the dark under the ceiling; those that would hang in the sign hang on the other side of the hall. */
function hangLights(canvasWidth: number, hall: ArcadeHall, emblem: Emblem, random: SceneRandom): Light[] {
  const { sign } = hall;
  // The margin around the sign leaves room for its swing.
  const isInSign = (x: number, y: number) =>
    x > sign.x - 2 && x < sign.x + emblem.width + 2 && y > sign.y - 2 && y < sign.y + emblem.height + 2;
  return Array.from({ length: hall.lights }, (_, index) => {
    const x = Math.floor(randomBetween(random, 1, canvasWidth - 1));
    const y = Math.floor(randomBetween(random, 1, hall.lightsEnd));
    // The remainder brings a light moved by half the width back onto the canvas. Phase and rate
    // are drawn either way, so moving one light leaves the rest unchanged.
    return {
      x: isInSign(x, y) ? (x + Math.floor(canvasWidth / 2)) % canvasWidth : x,
      y,
      phase: randomBetween(random, 0, 2 * Math.PI),
      rate: randomBetween(random, 0.5, 1.6),
      isRed: index % 3 === 0,
      sparkles: index % 5 === 0,
    };
  });
}

function drawLight(context: SceneContext, { x, y, phase, rate, isRed, sparkles }: Light, time: number): void {
  const light = Math.sin(time * rate + phase);
  // Dim below -0.1, half bright up to 0.62, then in full colour; above 0.9 a sparkling light also
  // gets four arms.
  if (light < 0.62) {
    plotScenePixel(context, x, y, light < -0.1 ? '#1a2440' : '#4a5f96');
    return;
  }
  plotScenePixel(context, x, y, isRed ? RED : LIT_BULB);
  if (!sparkles || light <= 0.9) return;
  plotScenePixel(context, x - 1, y, '#4a5f96');
  plotScenePixel(context, x + 1, y, '#4a5f96');
  plotScenePixel(context, x, y - 1, '#4a5f96');
  plotScenePixel(context, x, y + 1, '#4a5f96');
}

/** A blue pulse from the left and a red one from the right, which meet in the middle. */
function drawRailPulses(context: SceneContext, row: number, width: number, time: number): void {
  // Runs from 0 to the last column of the left half and starts again; the red pulse uses the same
  // column counted from the right edge.
  const head = Math.floor(time * 9) % Math.floor(width / 2);
  for (let trail = 0; trail < 4; trail++) {
    const column = head - 3 * trail;
    // Columns only get smaller along the trail, so the rest would lie off the canvas too.
    if (column < 0) return;
    plotScenePixel(context, column, row, trail === 0 ? BLUE : RAIL);
    plotScenePixel(context, width - 1 - column, row, trail === 0 ? RED : RAIL);
  }
}

/** Runs down its strip; the second half a strip behind the first. */
function drawRunningLight(context: SceneContext, { x, top, end }: WallStrip, index: number, time: number): void {
  const length = end - top;
  // With a length of 100, at time 0 the first strip has its light at row 54 and the second at 104.
  // The remainder keeps it above end.
  const head = top + Math.floor((time * 7 + index * length * 0.5) % length);
  // Six pixels long, but cut at the top, so the light grows into view after each restart.
  for (let row = Math.max(top, head - 5); row <= head; row++) plotScenePixel(context, x, row, BLUE);
}
