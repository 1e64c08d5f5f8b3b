/*
 * Paints the lanterns and the lit round gate for a given time, each from its own fixed data and
 * sine waves, without any state. The hanging lanterns and the gate's light belong to the land, the
 * floating lanterns and the gate's reflection to the water below the river line. Those that take a
 * `clearance` skip what would lie where there is too little of it.
 */
import { fillSceneRect, plotScenePixel, wrapPositive, type SceneContext } from '../sceneDrawing';
import type { Clearance } from '../sceneGeometry';
import type { FloatingLantern, HangingLantern, MoonGate } from './valleys';

const CORD = '#2a1a1c';
const PAPER = '#c8342b';
const CAP = '#d8a84e';
const LIGHT = '#f2c46b';
const GATE_GLOW = '#e8a45c';
const GATE_RIM = '#a34d28';

/** Swings in the wind on its cord. */
export function drawHangingLantern(context: SceneContext, lantern: HangingLantern, time: number): void {
  const { x, y, phase, swing, size } = lantern;
  const shift = Math.round(Math.sin(0.9 * time + phase) * swing);
  const middle = x + shift;
  // The top of the cord stays at x while its lower end follows the lantern. With a shift of 1 the
  // five rows are off by 0, 0, 0, 1, 1, and the cap then covers the last one.
  for (let row = 0; row < 5; row++) plotScenePixel(context, x + Math.round((shift * row) / 5), y - 5 + row, CORD);
  plotScenePixel(context, middle, y - 1, CAP);
  fillSceneRect(context, middle - Math.floor(size / 2), y, size, size + 2, PAPER);
  plotScenePixel(context, middle, y + 1, LIGHT);
  if (Math.sin(2.6 * time + 1.6 * phase) > 0.1) plotScenePixel(context, middle, y + 2, LIGHT);
  plotScenePixel(context, middle, y + size + 2, CAP);
  plotScenePixel(context, middle, y + size + 3, PAPER);
  plotScenePixel(context, middle - Math.round(0.5 * shift), y + size + 4, PAPER);
}

/** Drifts down the river and comes back at the left. */
export function drawFloatingLantern(
  context: SceneContext,
  { offset, row, speed, phase }: FloatingLantern,
  river: number,
  canvasWidth: number,
  time: number,
  clearance: Clearance,
): void {
  // Runs from 3 pixels left of the canvas to 3 beyond its right edge, so the jump back happens out
  // of sight.
  const x = wrapPositive(offset + time * speed, canvasWidth + 6) - 3;
  const y = river + row;
  if (clearance(x, y) < 0.5) return;
  plotScenePixel(context, x - 1, y, PAPER);
  plotScenePixel(context, x, y, LIGHT);
  if (Math.sin(2.2 * time + phase) > 0) plotScenePixel(context, x, y + 2, '#b07a3a');
}

/** The light in the round gate breathes; a small lantern hangs in it. */
export function drawGateLight(
  context: SceneContext,
  { x, y, radius }: MoonGate,
  river: number,
  time: number,
  clearance: Clearance,
): void {
  // Between 3.3 and 4.7 pixels, so it always stays inside a gate with a radius of 8.
  const glow = 4 + 0.7 * Math.sin(0.8 * time);
  for (let dy = -radius; dy <= radius; dy++) {
    for (let dx = -radius; dx <= radius; dx++) {
      const distance = Math.hypot(dx, dy);
      if (distance > radius || clearance(x + dx, y + dy) < 0.5) continue;
      plotScenePixel(context, x + dx, y + dy, gateColor(dx, y + dy >= river - 3, distance < glow));
    }
  }
  const swing = Math.round(Math.sin(0.9 * time + 2.2));
  fillSceneRect(context, x, y - radius + 1, 1, 2, CORD);
  fillSceneRect(context, x + swing - 1, y - radius + 3, 2, 2, PAPER);
  plotScenePixel(context, x + swing, y - radius + 4, LIGHT);
}

function gateColor(dx: number, isFloor: boolean, isGlowing: boolean): string {
  // The floor is decided first, so the glow never colours the lowest rows of the gate.
  if (isFloor) return dx === 0 ? GATE_RIM : '#0a161e';
  return isGlowing ? GATE_GLOW : GATE_RIM;
}

/** Ripples under the gate, wider apart the farther they are. */
export function drawGateReflection(
  context: SceneContext,
  gate: MoonGate,
  river: number,
  depth: number,
  time: number,
): void {
  for (let row = 1; row < depth - 1; row++) {
    for (let column = -2; column <= 2; column++) {
      const light = Math.sin(1.5 * time + 2.2 * row + 1.3 * column);
      // Starts at 0.3 in the middle of row 1 and at 0.7 two columns out. The outer columns go dark
      // beyond row 7, the middle beyond row 15.
      if (light < 0.25 + 0.05 * row + 0.2 * Math.abs(column)) continue;
      plotScenePixel(context, gate.x + column, river + row, column === 0 && light > 0.85 ? GATE_GLOW : GATE_RIM);
    }
  }
}
