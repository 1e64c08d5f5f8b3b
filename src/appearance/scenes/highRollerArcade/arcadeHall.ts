/*
 * Holds the measures of the arcade for each viewport: cabinets, wall strips, sign, and the rows of
 * rail and floor. Cabinets of one viewport share a template and differ only in x.
 */
import type { ForEachViewport } from '../../AppearanceViewport';

/**
 * The seed of both halls comes from this number, with an offset for mobile.
 */
const SEED = 1213350226;

/** A slot machine. */
export type Cabinet = {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  readonly marqueeHeight: number;
  /**
   * A row of the canvas, not a distance from y: the tall cabinet starts at 54 and its screen at
   * 67.
   */
  readonly screenTop: number;
  readonly screenHeight: number;
  readonly reelCount: number;
};

/** A strip of light down a wall. */
export type WallStrip = { readonly x: number; readonly top: number; readonly end: number };

export type ArcadeHall = {
  readonly seed: number;
  /** Along the ceiling, with pulses of light on it. */
  readonly railRow: number;
  readonly floor: number;
  /**
   * Their order counts, as the index of a cabinet shifts the running light on its marquee.
   */
  readonly cabinets: readonly Cabinet[];
  readonly strips: readonly WallStrip[];
  /**
   * The upper left corner, and how many rows it swings up or down from there.
   */
  readonly sign: { readonly x: number; readonly y: number; readonly sway: number };
  readonly lights: number;
  /** Lights hang above this row. */
  readonly lightsEnd: number;
};

/**
 * Ends at row 118, which leaves space under the buttons for an ornament; the low cabinet has too
 * little.
 */
const tallCabinet = { y: 54, width: 26, height: 64, marqueeHeight: 8, screenTop: 67, screenHeight: 27, reelCount: 3 };
const lowCabinet = { y: 163, width: 30, height: 42, marqueeHeight: 6, screenTop: 172, screenHeight: 17, reelCount: 3 };

export const arcadeHalls: ForEachViewport<ArcadeHall> = {
  desktop: {
    seed: SEED,
    railRow: 6,
    floor: 90,
    cabinets: [2, 212, 30, 184].map((x) => ({ x, ...tallCabinet })),
    strips: [],
    sign: { x: 16, y: 6, sway: 1 },
    lights: 22,
    lightsEnd: 29,
  },
  mobile: {
    seed: SEED + 887,
    railRow: 7,
    floor: 166,
    cabinets: [1, 33, 65].map((x) => ({ x, ...lowCabinet })),
    strips: [4, 91].map((x) => ({ x, top: 54, end: 154 })),
    sign: { x: 1, y: 15, sway: 1.5 },
    lights: 16,
    lightsEnd: 44,
  },
};
