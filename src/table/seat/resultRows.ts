import type { SeatPlateMetrics } from '../geometry/seatPlateMetrics';
import type { TableShape } from '../geometry/seatPlacement';

/** Pixels between what stands above a seat when a hand is decided. */
const RANK_BADGE_SPACING = { rankCardClearance: 4, winnerAboveRankGap: 4, winnerRankRowClearance: 12 };

export interface RankBadgeLayout {
  readonly rankBadgeHeight: number;
  /** Distances from the bottom of the plate. */
  readonly rankBadgeBottom: number;
  readonly winnerAboveRankBottom: number;
  readonly winnerRankRowBottom: number;
}

/** `isDense`: a remark takes room too. */
export function rankBadgeLayout(plate: SeatPlateMetrics, isMobile: boolean, isDense = false): RankBadgeLayout {
  const { plateHeight, avatarTop, faceUpCardTop, badgeFontSize } = plate;
  const { rankCardClearance, winnerAboveRankGap, winnerRankRowClearance } = RANK_BADGE_SPACING;
  const border = 2;
  const padding = isMobile ? 4 : 6;
  const rankBadgeHeight = isDense
    ? badgeFontSize + border
    : Math.ceil((badgeFontSize + 1) * 1.25) + padding + border;
  const rankBadgeBottom = plateHeight - Math.min(avatarTop, faceUpCardTop) + (isDense ? 1 : rankCardClearance);
  return {
    rankBadgeHeight,
    rankBadgeBottom,
    winnerAboveRankBottom: rankBadgeBottom + rankBadgeHeight + (isDense ? 0 : winnerAboveRankGap),
    winnerRankRowBottom: rankBadgeBottom + winnerRankRowClearance,
  };
}

export type RowAlignment = 'left' | 'center' | 'right';

/** A long remark beside an amount grows towards the middle of the table, never over its edge. */
export function resultRowAlignment(visualSeat: number, { isMobile, isAof }: TableShape): RowAlignment {
  if (isMobile && isAof) return visualSeat === 1 ? 'right' : visualSeat === 0 ? 'left' : 'center';
  if (isAof) return 'center';
  const rightSeats = isMobile ? [1, 2] : [2];
  const leftSeats = isMobile ? [4, 5] : [5];
  if (rightSeats.includes(visualSeat)) return 'right';
  return leftSeats.includes(visualSeat) ? 'left' : 'center';
}
