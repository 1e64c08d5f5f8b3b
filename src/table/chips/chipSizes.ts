/** A chip is drawn in a box of 40 by 33. */
export const CHIP_BOX = { width: 40, height: 33 };

export const POKER_CHIP_VISUAL_SCALE = 0.9;

/** Pixels, at a table of regular size. */
export const POKER_CHIP_WIDTHS = Object.freeze({
  defaultStack: scalePokerChipWidth(22),
  player: { desktop: scalePokerChipWidth(23), mobile: scalePokerChipWidth(16) },
  mainPot: { desktop: scalePokerChipWidth(23), mobile: scalePokerChipWidth(19) },
  sidePot: scalePokerChipWidth(14),
  flight: scalePokerChipWidth(24),
  /** Beside the stakes in the table's header. */
  stakes: { multiRow: scalePokerChipWidth(30), singleRow: scalePokerChipWidth(20) },
});

export function scalePokerChipWidth(width: number): number {
  return Math.max(1, Math.round(width * POKER_CHIP_VISUAL_SCALE));
}

export function chipHeightFor(width: number): number {
  return (width * CHIP_BOX.height) / CHIP_BOX.width;
}
