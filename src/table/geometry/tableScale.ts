import { getSeatPlateMetrics } from './seatPlateMetrics';
import { SEAT_SLOT_SIZE } from './seatPlacement';

/** Width and height of the felt. */
export const TABLE_ASPECT = Object.freeze({ width: 300, height: 143, detachedHeight: 127 });
export const DETACHED_TABLE_ASPECT_RATIO = `${TABLE_ASPECT.width} / ${TABLE_ASPECT.detachedHeight}`;

/** At scale 1 a table is 1024 pixels wide. Smaller differences than the threshold are not worth drawing. */
export const TABLE_SCALE_LIMITS = Object.freeze({
  desktopBaseWidth: 1024,
  desktopBaseHeight: (1024 * TABLE_ASPECT.height) / TABLE_ASPECT.width,
  minDesktopScale: 0.58,
  maxDesktopScale: 1.7,
  updateThreshold: 0.01,
});

/** Pixels. */
export const MAX_TABLE_BOX = Object.freeze({
  width: TABLE_SCALE_LIMITS.desktopBaseWidth * TABLE_SCALE_LIMITS.maxDesktopScale,
  height: TABLE_SCALE_LIMITS.desktopBaseHeight * TABLE_SCALE_LIMITS.maxDesktopScale,
});

/** What has to stay readable grows as the table shrinks, from the first value to the second. */
const compactRanges = {
  chipAmountFontSize: [13, 23],
  staticChipScale: [1, 1.5],
  seatVisualScale: [1, 1.25],
  topSeatLift: [10, 18],
} as const;

/**
 * A small desktop table (one of several tiles) drops what there is no room for. What its controls measure then stands
 * in their style sheet.
 */
export const MICRO_DESKTOP_LAYOUT = Object.freeze({
  maxTableScale: 0.6,
  /** Higher, so that a table between the two doesn't flicker. */
  exitTableScale: 0.7,
  aggregatePotColumns: 1,
  aggregatePotChipsPerColumn: 4,
});

export interface BoxSize {
  width: number;
  height: number;
}

/** Null for a box that has not been laid out. */
export function computeTableScale({ width, height }: BoxSize): number | null {
  const { desktopBaseWidth, desktopBaseHeight, minDesktopScale, maxDesktopScale } = TABLE_SCALE_LIMITS;
  const scale = Math.min(width / desktopBaseWidth, height / desktopBaseHeight);
  return scale > 0 && Number.isFinite(scale) ? clamp(scale, minDesktopScale, maxDesktopScale) : null;
}

/** The scale to go on with after a measurement. */
export function followTableScale(kept: number, box: BoxSize): number {
  const scale = computeTableScale(box);
  if (scale === null) return kept;
  // The binary forms of 1.01 and 1 lie a trace less than a hundredth apart.
  const difference = Math.abs(scale - kept) + Number.EPSILON;
  return difference >= TABLE_SCALE_LIMITS.updateThreshold ? scale : kept;
}

/** 0 for a table of full size or larger, 1 for the smallest. */
export function tableCompactness(scale: number): number {
  const { minDesktopScale } = TABLE_SCALE_LIMITS;
  const bounded = Number.isFinite(scale) ? clamp(scale, minDesktopScale, 1) : 1;
  return (1 - bounded) / (1 - minDesktopScale);
}

export function staticChipScaleForScale(scale: number): number {
  return round(atCompactness(scale, compactRanges.staticChipScale), 4);
}

export function seatVisualScaleForScale(scale: number): number {
  return round(atCompactness(scale, compactRanges.seatVisualScale), 4);
}

/**
 * What the table sets on its box for the styles inside. `factor`: by how much the pots are drawn smaller, which
 * their amounts must not follow.
 */
export function buildTableScaleVariables(scale: number, factor = 1): Record<`--${string}`, string | number> {
  const { plateWidth, avatarCenterInSlot } = getSeatPlateMetrics(false);
  const seatVisualScale = seatVisualScaleForScale(scale);
  const growth = seatVisualScale - 1;
  const amountFontSize = round(atCompactness(scale, compactRanges.chipAmountFontSize), 2);
  return {
    '--poker-table-scale': scale,
    '--poker-seat-scale': scale,
    '--poker-ui-scale': scale,
    '--poker-reaction-scale': scale,
    '--poker-seat-visual-scale': seatVisualScale,
    '--poker-seat-visual-overhang-x': toPixels((plateWidth * growth) / 2),
    '--poker-seat-visual-avatar-offset-y': toPixels((avatarCenterInSlot - SEAT_SLOT_SIZE / 2) * growth),
    '--poker-chip-amount-font-size': toPixels(amountFontSize),
    '--poker-chip-amount-font-size-compensated': toPixels(amountFontSize / factor),
    '--poker-compact-top-seat-lift': toPixels(atCompactness(scale, compactRanges.topSeatLift)),
  };
}

export function isMicroDesktopScale(scale: number, isEnabled = true, isMicroAlready = false): boolean {
  const { maxTableScale, exitTableScale } = MICRO_DESKTOP_LAYOUT;
  return isEnabled && scale <= (isMicroAlready ? exitTableScale : maxTableScale);
}

function atCompactness(scale: number, [regular, compact]: readonly [number, number]): number {
  return regular + tableCompactness(scale) * (compact - regular);
}

function toPixels(value: number): string {
  return `${round(value, 2)}px`;
}

function round(value: number, decimals: number): number {
  const unit = 10 ** decimals;
  return Math.round(value * unit) / unit;
}

function clamp(value: number, minimum: number, maximum: number): number {
  return Math.min(Math.max(value, minimum), maximum);
}
