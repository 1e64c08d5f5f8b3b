import type { ForEachViewport } from '../../AppearanceViewport';

const SEED = 1852141422;

export type Range = readonly [min: number, max: number];

export type City = {
  readonly seed: number;
  readonly horizon: number;
  /** From either side of the canvas, so far in are buildings. */
  readonly bandWidth: number;
  readonly buildingWidth: Range;
  /** Heights of the buildings at the left and at the right. */
  readonly leftRise: Range;
  readonly rightRise: Range;
  readonly starCandidates: number;
  readonly gridLines: number;
};

export const cities: ForEachViewport<City> = {
  desktop: {
    seed: SEED,
    horizon: 76,
    bandWidth: 58,
    buildingWidth: [7, 14],
    leftRise: [20, 52],
    rightRise: [18, 50],
    starCandidates: 44,
    gridLines: 11,
  },
  mobile: {
    seed: SEED + 283,
    horizon: 125,
    bandWidth: 19,
    buildingWidth: [5, 9],
    leftRise: [16, 44],
    rightRise: [14, 42],
    starCandidates: 34,
    gridLines: 9,
  },
};

export const AMBER = '#ffb03a';
export const CYAN = '#22e8ff';
export const PINK = '#ff2d95';
