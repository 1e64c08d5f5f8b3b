/*
 * Holds the fixed layout of the underwater scene for either viewport, in canvas pixels except for
 * the lanes. Plants and bubbles sit near the left and right edges, which keeps them clear of the
 * table in the middle.
 */
import type { ForEachViewport } from '../../AppearanceViewport';

/**
 * The mobile layout adds an offset, so its random numbers differ from those of the desktop.
 */
const SEED = 1970168946;

const redCoral = { color: '#c65a5f', tips: '#ee9a8c' };
const violetCoral = { color: '#9d5aa8', tips: '#cf93d6' };

export type Range = readonly [min: number, max: number];
/**
 * The stem ends in the row just above y and is size rows tall.
 */
export type Coral = { x: number; y: number; size: number; color: string; tips: string };

export type Seascape = {
  seed: number;
  /**
   * The row around which the sand lies in the middle of the canvas.
   */
  seaBed: number;
  /** By how much the sea bed rises toward the sides. */
  moundHeight: number;
  fish: number;
  /** Shares of the height at which fish swim, above and below the table. */
  lanes: readonly number[];
  bubbleColumns: readonly number[];
  bubblesPerColumn: number;
  /**
   * The order counts: every third entry, beginning with the first, gets the lighter colours.
   */
  seaweed: readonly number[];
  seaweedHeight: Range;
  shafts: number;
  /**
   * Rows from the surface down to where the light has faded out.
   */
  shaftReach: number;
  corals: readonly Coral[];
};

export const seascapes: ForEachViewport<Seascape> = {
  desktop: {
    seed: SEED,
    seaBed: 95,
    moundHeight: 14,
    fish: 12,
    lanes: [0.1, 0.17, 0.24, 0.74, 0.82, 0.9],
    bubbleColumns: [6, 13, 22, 233, 225, 215],
    bubblesPerColumn: 3,
    seaweed: [4, 10, 17, 25, 235, 228, 220, 211],
    seaweedHeight: [18, 40],
    shafts: 6,
    shaftReach: 44,
    corals: [
      { x: 8, y: 114, size: 8, ...redCoral },
      { x: 20, y: 117, size: 5, ...violetCoral },
      { x: 230, y: 112, size: 9, ...violetCoral },
      { x: 217, y: 116, size: 6, ...redCoral },
    ],
  },
  mobile: {
    seed: SEED + 613,
    seaBed: 171,
    moundHeight: 10,
    fish: 9,
    lanes: [0.08, 0.15, 0.22, 0.78, 0.86, 0.93],
    bubbleColumns: [4, 9, 91, 86],
    bubblesPerColumn: 4,
    seaweed: [3, 8, 14, 92, 86, 80],
    seaweedHeight: [14, 30],
    shafts: 4,
    shaftReach: 62,
    corals: [
      { x: 6, y: 199, size: 7, ...redCoral },
      { x: 88, y: 196, size: 9, ...violetCoral },
      { x: 17, y: 203, size: 5, ...violetCoral },
    ],
  },
};
