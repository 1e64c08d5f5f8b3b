import type { CSSProperties } from 'react';
import { withAppearanceRevision } from '../../../cards/appearanceRevision';
import type { Star, SynthwaveLayout } from './synthwaveLayouts';

/** Two clouds of haze, which take turns: middle, width and colour of each wisp. */
type Wisp = readonly [x: number, y: number, width: number, color: string];

const hazeA: readonly Wisp[] = [
  [22, 34, 24, '150 70 200'],
  [58, 44, 30, '120 50 190'],
  [84, 30, 20, '140 60 200'],
  [40, 56, 26, '200 80 190'],
  [74, 62, 24, '240 110 190'],
  [30, 66, 28, '255 140 200'],
  [90, 76, 22, '255 150 205'],
];
const hazeB: readonly Wisp[] = [
  [12, 28, 26, '140 70 200'],
  [46, 36, 24, '130 55 195'],
  [70, 40, 28, '150 65 200'],
  [20, 54, 22, '205 85 190'],
  [56, 64, 30, '245 120 195'],
  [82, 70, 26, '255 140 200'],
  [10, 78, 24, '255 150 205'],
];

/** Lights a pixel's width further than the dot itself, so that it has no hard edge. */
const STAR_EDGE = 0.8;

type SynthwavePart =
  | 'root'
  | 'sky'
  | 'skyHazeA'
  | 'skyHazeB'
  | 'starsA'
  | 'starsB'
  | 'starsC'
  | 'meteorA'
  | 'meteorB'
  | 'sunDisc'
  | 'sunGlow'
  | 'sunHalo'
  | 'floor'
  | 'grid'
  | 'floorGlow'
  | 'palms';

/** One style for each part of the evening. */
export function buildSynthwaveLayerStyles(layout: SynthwaveLayout): Readonly<Record<SynthwavePart, CSSProperties>> {
  const { viewport, width, height, horizonRow, sun, starGroups, starBandHeight } = layout;
  const length = (pixels: number) => synthwaveLength(layout, pixels);
  const horizon = `${percentOf(horizonRow, height)}cqh`;
  const aboveHorizon = (pixels: number) => `calc(${horizon} - ${length(pixels)})`;
  const belowHorizon = `calc(100cqh - ${horizon})`;
  const sky = box('0', '0', '100cqw', horizon);
  const starBand = box('0', '0', '100cqw', `${starBandHeight}cqh`);
  const sunDisc: CSSProperties = {
    ...box(
      `calc(50cqw - ${length(sun.r)})`,
      aboveHorizon(horizonRow - sun.cy + sun.r),
      length(2 * sun.r),
      length(2 * sun.r),
    ),
    borderRadius: '50%',
  };
  const haloRadius = length(1.9 * sun.r);
  const haloSide = `calc(2 * ${haloRadius})`;
  const [starsA, starsB, starsC] = starGroups.map((stars) => ({ ...starBand, background: drawStars(stars) }));
  const palmPainting = `./images/game-room-background/synthwave-klassik-palms-${viewport}.webp`;

  return {
    root: { background: layout.skyStops[0]![1] },
    sky: {
      ...sky,
      background: `linear-gradient(180deg, ${layout.skyStops
        .map(([row, color]) => `${color} ${percentOf(row, horizonRow)}%`)
        .join(', ')})`,
    },
    skyHazeA: { ...sky, background: drawHaze(hazeA) },
    skyHazeB: { ...sky, background: drawHaze(hazeB) },
    starsA: starsA!,
    starsB: starsB!,
    starsC: starsC!,
    meteorA: { ...box('8cqw', '6cqh', '28cqw', '2px'), ...meteor },
    meteorB: { ...box('58cqw', '4cqh', '24cqw', '2px'), ...meteor },
    sunDisc: {
      ...sunDisc,
      background: 'linear-gradient(180deg, #ff9448, #ff6f4e 34%, #f94e60 54%, #ec3468 72%)',
      maskImage: sunCuts,
    },
    sunGlow: {
      ...sunDisc,
      background:
        'radial-gradient(circle at 50% 28%, rgb(255 236 170 / 0.75), rgb(255 176 92 / 0.4) 34%, transparent 70%)',
      mixBlendMode: 'screen',
    },
    sunHalo: {
      ...box(
        `calc(50cqw - ${haloRadius})`,
        `calc(${aboveHorizon(horizonRow - sun.cy)} - ${haloRadius})`,
        haloSide,
        haloSide,
      ),
      background:
        'radial-gradient(circle closest-side, rgb(255 112 60 / 0.5), rgb(255 70 130 / 0.36) 38%, rgb(140 50 200 / 0.16) 54%, transparent 66%)',
      mixBlendMode: 'screen',
    },
    floor: {
      ...box('0', horizon, '100cqw', belowHorizon),
      background: 'linear-gradient(180deg, #0a2450, #071b3d 35%, #04122b)',
    },
    grid: drawGrid(layout, horizon),
    floorGlow: {
      ...box('0', aboveHorizon(10), '100cqw', `calc(${belowHorizon} + ${length(10)})`),
      background: [
        'linear-gradient(180deg, transparent 55%, rgb(2 8 22 / 0.62))',
        `linear-gradient(180deg, ${glowStops
          .map(([row, opacity]) => `rgb(70 226 255 / ${opacity}) ${row === 0 ? '0' : length(row)}`)
          .join(', ')})`,
      ].join(', '),
    },
    palms: {
      // Wider than the room: swaying palms must not come off its edge.
      ...box('-5cqw', '0', '110cqw', horizon),
      backgroundImage: `url("${withAppearanceRevision(palmPainting)}")`,
      backgroundSize: `${length(width)} auto`,
      backgroundPosition: `50% ${aboveHorizon(horizonRow)}`,
      backgroundRepeat: 'no-repeat',
      transformOrigin: '50% 100%',
    },
  };
}

/** A length of the design, scaled as in a picture that covers the room. */
export function synthwaveLength({ width, height }: SynthwaveLayout, pixels: number): string {
  const share = (whole: number) => ((pixels / whole) * 100).toFixed(3);
  return `max(${share(width)}cqw, ${share(height)}cqh)`;
}

/** Two decimals keep all that meets at the horizon on one line. */
export function percentOf(row: number, span: number): string {
  return ((row / span) * 100).toFixed(2);
}

function box(left: string, top: string, width: string, height: string): CSSProperties {
  return { inset: 'auto', left, top, width, height };
}

function drawHaze(wisps: readonly Wisp[]): string {
  return wisps
    .map(
      ([x, y, width, color]) =>
        `radial-gradient(ellipse ${width}% 2.6% at ${x}% ${y}%, rgb(${color} / 0.42), transparent)`,
    )
    .join(', ');
}

function drawStars(stars: readonly Star[]): string {
  return stars
    .map(([x, y, size]) => {
      const light = `rgb(255 255 255 / ${size === 1.2 ? 0.95 : 0.75})`;
      return `radial-gradient(circle at ${x}% ${y}%, ${light} ${size}px, transparent ${size + STAR_EDGE}px)`;
    })
    .join(', ');
}

/** Flies to its right end, and turns around its left one. */
const meteor: CSSProperties = {
  background: 'linear-gradient(90deg, transparent 58%, rgb(255 214 236 / 0.55) 86%, #fff)',
  transformOrigin: '0 50%',
  opacity: 0,
};

/** The sun is cut by stripes of sky that widen toward the horizon: from where to where, in percent of its height. */
const sunStripes = [
  [42, 42.8],
  [47.5, 48.8],
  [53, 54.9],
  [58.5, 61],
  [64, 67.2],
] as const;

const sunCuts = `linear-gradient(180deg, #000 0%, ${sunStripes
  .map(([from, to]) => `#000 ${from}%, transparent ${from}% ${to}%, #000 ${to}%`)
  .join(', ')})`;

/** Opacity of the light on the floor by design rows below its upper edge. */
const glowStops = [
  [0, 0],
  [8, 0.95],
  [19, 0.92],
  [28, 0.45],
  [56, 0.18],
  [120, 0],
] as const;

/** Lines of light on a plane that is tilted away from the player. */
function drawGrid(layout: SynthwaveLayout, horizon: string): CSSProperties {
  const { height, gridRows, gridPlaneHeight, gridLineWidth } = layout;
  const line = `rgb(64 224 255 / 0.9) ${gridLineWidth}px, transparent ${gridLineWidth}px`;
  const rowHeight = `${((gridPlaneHeight * 100) / gridRows).toFixed(4)}cqh`;
  const columnWidth = synthwaveLength(layout, (gridPlaneHeight * height) / gridRows);
  return {
    ...box('0', horizon, '100cqw', `${gridPlaneHeight * 100}cqh`),
    backgroundImage: `linear-gradient(90deg, ${line}), linear-gradient(180deg, ${line})`,
    backgroundSize: `${columnWidth} ${rowHeight}`,
    backgroundPosition: '50% 0',
    transform: 'perspective(70cqh) rotateX(62deg)',
    transformOrigin: '50% 0',
  };
}
