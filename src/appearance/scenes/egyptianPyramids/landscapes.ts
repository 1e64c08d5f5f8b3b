/*
 * Holds the positions, counts and colours of the desert for each viewport, along with the one
 * formula for a pyramid's outline. Both the painting of the pyramids and the test that removes
 * stars behind them rely on that formula, so they agree on where the stone is. The tables are
 * shared and only read.
 */
import type { ForEachViewport } from '../../AppearanceViewport';

/**
 * Both landscapes derive their seed from this, so a new value moves the stars and grains of both
 * viewports.
 */
const SEED = 1164406900;

export type Pyramid = {
  /**
   * The axis: the lit half ends one column before it and the dark half starts on it.
   */
  baseX: number;
  /**
   * The lowest row of stone, painted as row 0.
   */
  baseY: number;
  halfWidth: number;
  height: number;
  lit: string;
  dark: string;
  /** Near ones cover far ones. */
  depth: number;
};
export type Moon = { x: number; y: number; radius: number };
/**
 * The lowest pixel of the flame; bowl and pole reach down to y + 4.
 */
export type Torch = { x: number; y: number; phase: number };
export type Palm = { x: number; y: number; height: number };
export type Ruin = { x: number; y: number };

export type Landscape = {
  seed: number;
  /**
   * The sky ends above this row and the ground starts on it.
   */
  horizon: number;
  /**
   * The mean row of the farthest dune's crest; the nearer crests are spaced between it and the
   * bottom.
   */
  duneLine: number;
  starCandidates: number;
  grains: number;
  pyramids: readonly Pyramid[];
  moon: Moon;
  torches: readonly Torch[];
  palms: readonly Palm[];
  ruins: readonly Ruin[];
};

/**
 * Both faces get darker with distance.
 */
const sandstones = {
  near: { lit: '#8d5a34', dark: '#3d2418' },
  middle: { lit: '#845330', dark: '#3a2217' },
  far: { lit: '#7b4d2d', dark: '#331e15' },
  farthest: { lit: '#6a422a', dark: '#2c1a13' },
};

/**
 * Shapes may reach past the canvas: the first desktop pyramid starts at column 22 - 32 = -10 and
 * is cut off by the edge.
 */
export const landscapes: ForEachViewport<Landscape> = {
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
      { x: 18, y: 103, height: 13 },
      { x: 220, y: 106, height: 11 },
      { x: 231, y: 100, height: 9 },
    ],
    ruins: [
      { x: 3, y: 96 },
      { x: 197, y: 98 },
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
      { x: 82, y: 157, height: 12 },
      { x: 10, y: 202, height: 9 },
    ],
    ruins: [{ x: 2, y: 147 }],
  },
};

/** The pixels from a pyramid's middle to its edge, so many rows above its base. */
export function extentOf({ halfWidth, height }: Pyramid, row: number): number {
  // Halfwidth 32 and height 36 give 32 in row 0, 16 in row 18 and 1 in row 35. Rows outside the
  // pyramid give 0, so a caller may ask about a point far above it.
  return row < 0 || row >= height ? 0 : Math.round((halfWidth * (height - row)) / height);
}
