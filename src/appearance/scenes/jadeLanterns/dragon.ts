/*
 * Paints the dragon and its pearl for a given time, without keeping any state. `drawDragon` finds
 * the head's position, then places every segment behind it by its distance along the body, with
 * `heightOf` giving the wave. Body, head and pearl each ask `clearance` on their own, so parts of
 * the dragon vanish where it is too low while the rest stays visible.
 */
import { fillSceneRect, plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import type { DragonBody } from './valleys';

const LIGHT_SCALE = '#3fa06e';
const DARK_SCALE = '#2c7a52';
const BELLY = '#8fd9a8';
const GOLD = '#f2c46b';
const IVORY = '#e8e2d0';
const FIRE = '#c8342b';

const SEGMENT_LENGTH = 2;
/** Where along the canvas its head is at the start. */
const START = 0.78;
const MIN_CLEARANCE = 0.5;

/** Flies to the right after a pearl it never catches. */
export function drawDragon(
  context: SceneContext,
  dragon: DragonBody,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  const { segments, speed, span } = dragon;
  const flown = time * speed + span + START * canvasWidth;
  // At time 0 this gives 0.78 of the width. On a canvas 240 wide with a span of 64 the head runs
  // from -64 to 304 before it starts again at the left.
  const headX = wrapPositive(flown, canvasWidth + 2 * span) - span;
  const headY = heightOf(dragon, 0, time);
  // From the tail forward, so that segments nearer the head lie on top.
  for (let segment = segments - 1; segment >= 0; segment--) {
    const x = headX - SEGMENT_LENGTH * segment;
    const y = heightOf(dragon, segment, time);
    if (x < -2 || x > canvasWidth + 1 || clearance(x, y) < MIN_CLEARANCE) continue;
    drawSegment(context, dragon, segment, x, y);
  }
  if (headX > -6 && headX < canvasWidth + 6 && clearance(headX, headY) >= MIN_CLEARANCE) {
    drawHead(context, headX, headY);
  }
  drawPearl(context, headX, headY, time, clearance);
}

/** The whole body bobs, and a wave runs through it that grows toward the tail. */
function heightOf({ baseY, amplitude, segments }: DragonBody, segment: number, time: number): number {
  // The head swings with 0.55 of the amplitude, the last segment with almost all of it.
  // Subtracting 0.55 per segment below makes each one repeat the motion of the one before it a
  // little later.
  const growth = 0.55 + (0.45 * segment) / segments;
  return baseY + 1.5 * Math.sin(0.35 * time) + Math.sin(2.3 * time - 0.55 * segment) * amplitude * growth;
}

function drawSegment(context: SceneContext, { segments }: DragonBody, segment: number, x: number, y: number): void {
  // The last three segments are single pixels, which thins out the tail.
  if (segment > segments - 4) {
    plotScenePixel(context, x, y, DARK_SCALE);
    return;
  }
  const isEven = segment % 2 === 0;
  fillSceneRect(context, x, y, 2, 2, isEven ? LIGHT_SCALE : DARK_SCALE);
  if (!isEven) fillSceneRect(context, x, y + 1, 2, 1, BELLY);
  if (segment > 0 && segment % 3 === 0) plotScenePixel(context, x, y - 1, GOLD);
  // Legs: with 26 segments they hang from 5 and 16, with 15 from 5 and 9.
  if (segment === 5 || segment === Math.round(0.62 * segments)) {
    plotScenePixel(context, x, y + 2, DARK_SCALE);
    plotScenePixel(context, x, y + 3, IVORY);
  }
}

function drawHead(context: SceneContext, x: number, y: number): void {
  fillSceneRect(context, x, y - 1, 3, 3, LIGHT_SCALE);
  plotScenePixel(context, x + 3, y, LIGHT_SCALE);
  plotScenePixel(context, x + 3, y + 1, BELLY);
  // Lies within the block filled above, so it has to come after it.
  plotScenePixel(context, x + 2, y - 1, '#ffdf8a');
  plotScenePixel(context, x + 1, y - 2, IVORY);
  plotScenePixel(context, x - 1, y - 2, IVORY);
  plotScenePixel(context, x - 1, y + 2, FIRE);
  plotScenePixel(context, x - 2, y + 3, FIRE);
}

function drawPearl(context: SceneContext, headX: number, headY: number, time: number, clearance: Clearance): void {
  const x = headX + 7 + 2 * Math.sin(1.2 * time);
  const y = headY - 3 + 2 * Math.cos(0.9 * time);
  if (clearance(x, y) < MIN_CLEARANCE) return;
  fillSceneRect(context, x, y, 2, 2, GOLD);
  plotScenePixel(context, x, y, IVORY);
  plotScenePixel(context, Math.sin(3.4 * time) > 0 ? x - 1 : x + 2, y - 1, FIRE);
}
