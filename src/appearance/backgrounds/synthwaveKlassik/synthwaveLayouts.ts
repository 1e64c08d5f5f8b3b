/*
 * Holds the measures of the synthwave evening for desktop and mobile as plain data. Rows and the
 * sun are counted in pixels of each design canvas and scaled to the room by the style builder,
 * while the star band and the grid plane are shares of the room's height. The horizon row ties the
 * parts together, since sky, floor, grid, palms and skyline are placed by it.
 */
import type { AppearanceViewport } from '../../AppearanceViewport';

/** A colour from a row of the design on. */
type SkyStop = readonly [row: number, color: string];
/** Its place in the band of stars in percent, and its size in pixels. */
export type Star = readonly [x: number, y: number, size: 0.8 | 1.2];

/** The evening on a canvas of its own, which covers the room as a picture would. */
export interface SynthwaveLayout {
  readonly viewport: AppearanceViewport;
  readonly width: number;
  readonly height: number;
  readonly horizonRow: number;
  /**
   * On the desktop the disc spans rows 22 to 412 (217 ± 195), beyond the horizon at 297; the floor
   * is listed after it among the layers.
   */
  readonly sun: { readonly cy: number; readonly r: number };
  /**
   * Rows rise from 0 to the horizon row, by which they are divided: row 60 of 297 lies at 20.20%
   * of the sky. The first colour also fills the root, so the list can't be empty.
   */
  readonly skyStops: readonly SkyStop[];
  /** Percent of the room's height. */
  readonly starBandHeight: number;
  /**
   * The style builder takes exactly three groups, one for each star layer with its own rhythm.
   */
  readonly starGroups: readonly (readonly Star[])[];
  /**
   * Sets the size of a cell before the tilt: 0.72 of the height over 16 rows makes each 4.5cqh
   * high.
   */
  readonly gridRows: number;
  /** Share of the room's height, before it is tilted away. */
  readonly gridPlaneHeight: number;
  /**
   * In screen pixels, not scaled with the design.
   */
  readonly gridLineWidth: number;
  /**
   * Used as it stands, so it needs the full keyframe name.
   */
  readonly gridAnimation: string;
}

export const synthwaveDesktopLayout: SynthwaveLayout = {
  viewport: 'desktop',
  width: 1440,
  height: 730,
  horizonRow: 297,
  sun: { cy: 217, r: 195 },
  skyStops: [
    [0, '#06143f'],
    [20, '#0b1a67'],
    [40, '#14227f'],
    [60, '#26248a'],
    [80, '#3f2591'],
    [100, '#5a2699'],
    [120, '#782792'],
    [140, '#9a2993'],
    [160, '#c43394'],
    [180, '#e2409a'],
    [200, '#ef4c96'],
    [230, '#f4569b'],
    [270, '#f45f9e'],
    [297, '#f36ba8'],
  ],
  starBandHeight: 30,
  starGroups: [
    [
      [4, 18, 0.8],
      [19, 52, 1.2],
      [27, 12, 0.8],
      [34, 38, 0.8],
      [43, 8, 1.2],
      [55, 26, 0.8],
      [66, 10, 0.8],
      [74, 44, 1.2],
      [86, 20, 0.8],
      [96, 58, 0.8],
    ],
    [
      [8, 44, 1.2],
      [13, 8, 0.8],
      [23, 30, 0.8],
      [38, 20, 1.2],
      [48, 34, 0.8],
      [59, 6, 0.8],
      [69, 30, 1.2],
      [80, 8, 0.8],
      [90, 40, 0.8],
      [98, 14, 1.2],
    ],
    [
      [2, 62, 0.8],
      [11, 26, 0.8],
      [16, 70, 0.8],
      [30, 58, 1.2],
      [40, 50, 0.8],
      [51, 16, 0.8],
      [63, 42, 0.8],
      [77, 24, 1.2],
      [84, 62, 0.8],
      [93, 6, 0.8],
    ],
  ],
  gridRows: 16,
  gridPlaneHeight: 0.72,
  gridLineWidth: 1.5,
  gridAnimation: 'game-room-background-synthwave-grid-desktop 2.4s linear infinite',
};

export const synthwaveMobileLayout: SynthwaveLayout = {
  viewport: 'mobile',
  width: 390,
  height: 844,
  horizonRow: 273,
  sun: { cy: 205, r: 93 },
  skyStops: [
    [0, '#020b2a'],
    [20, '#020c2e'],
    [40, '#010d32'],
    [60, '#021442'],
    [80, '#051952'],
    [100, '#0f206f'],
    [120, '#232780'],
    [140, '#502b8c'],
    [160, '#853894'],
    [180, '#b9449d'],
    [200, '#e6599d'],
    [220, '#f26a9d'],
    [250, '#f477a6'],
    [273, '#f27fae'],
  ],
  starBandHeight: 19,
  starGroups: [
    [
      [6, 60, 0.8],
      [27, 88, 1.2],
      [42, 96, 0.8],
      [58, 34, 0.8],
      [76, 70, 1.2],
      [92, 42, 0.8],
    ],
    [
      [12, 26, 1.2],
      [33, 48, 0.8],
      [49, 66, 0.8],
      [65, 12, 1.2],
      [83, 28, 0.8],
      [95, 84, 0.8],
    ],
    [
      [4, 90, 0.8],
      [20, 8, 0.8],
      [38, 22, 1.2],
      [54, 84, 0.8],
      [71, 46, 0.8],
      [88, 8, 1.2],
    ],
  ],
  gridRows: 28,
  gridPlaneHeight: 0.6,
  gridLineWidth: 1.2,
  gridAnimation: 'game-room-background-synthwave-grid-mobile 1.6s linear infinite',
};
