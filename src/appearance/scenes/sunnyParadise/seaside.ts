/*
 * Holds the fixed layout of the seaside town for either viewport, in canvas pixels. The painters
 * subtract neighbouring rows to get the heights of their bands, so street, sand, water and the
 * canvas height must stay in ascending order.
 */
import type { ForEachViewport } from '../../AppearanceViewport';

const SEED = 1346458177;

type Range = readonly [min: number, max: number];

/** The rows and measures of the town on the canvas of a viewport. */
export type Seaside = {
  /**
   * The same seed gives the same town on every start.
   */
  readonly seed: number;
  /** The row near which the highest roofs end. */
  readonly skyline: number;
  readonly street: number;
  readonly sand: number;
  readonly water: number;
  readonly taxiRow: number;
  readonly taxiSpeed: number;
  readonly sun: { readonly x: number; readonly y: number; readonly radius: number };
  readonly buildingWidth: Range;
  /** Their left edges. */
  readonly parasols: readonly number[];
  readonly palmSpacing: number;
  /**
   * The lowest row of the trunks, which lies on the beach between sand and water.
   */
  readonly palmBase: number;
  readonly palmHeight: Range;
  readonly clouds: number;
  readonly cloudLength: Range;
  /**
   * Row 0 lies on the water line and the others go up the sand, so 4 rows with water at 117 reach
   * up to 114.
   */
  readonly foamRows: number;
};

export const seasides: ForEachViewport<Seaside> = {
  desktop: {
    seed: SEED,
    skyline: 27,
    street: 87,
    sand: 102,
    water: 117,
    taxiRow: 91,
    taxiSpeed: 13,
    sun: { x: 199, y: 13, radius: 8 },
    buildingWidth: [12, 24],
    parasols: [44, 188],
    palmSpacing: 26,
    palmBase: 112,
    palmHeight: [22, 30],
    clouds: 8,
    cloudLength: [7, 14],
    foamRows: 4,
  },
  mobile: {
    seed: SEED + 509,
    skyline: 33,
    street: 156,
    sand: 176,
    water: 198,
    taxiRow: 162,
    taxiSpeed: 9,
    sun: { x: 71, y: 15, radius: 6 },
    buildingWidth: [8, 16],
    parasols: [22, 60],
    palmSpacing: 21,
    palmBase: 192,
    palmHeight: [20, 28],
    clouds: 5,
    cloudLength: [5, 9],
    foamRows: 5,
  },
};
