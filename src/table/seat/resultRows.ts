import type { SeatPlateMetrics } from '../geometry/seatPlateMetrics';
import type { TableShape } from '../geometry/seatPlacement';

/** Pixels. */
const RANK_CARD_CLEARANCE = 4;
const RESULT_CARD_CLEARANCE = 16;

export interface RankBadgeLayout {
  readonly rankBadgeHeight: number;
  /** Distances from the bottom of the plate, with and without the name of a hand. */
  readonly rankBadgeBottom: number;
  readonly winnerRankRowBottom: number;
}

/** Where results stand: over the cards. `isDense`: a remark takes room too. */
export function rankBadgeLayout(plate: SeatPlateMetrics, isUpright: boolean, isDense = false): RankBadgeLayout {
  const { plateHeight, avatarTop, faceUpCardTop, badgeFontSize } = plate;
  const border = 2;
  const padding = isUpright ? 4 : 6;
  const cardTop = plateHeight - Math.min(avatarTop, faceUpCardTop);
  const tightening = isDense ? 3 : 0;
  return {
    rankBadgeHeight: isDense ? badgeFontSize + border : Math.ceil((badgeFontSize + 1) * 1.25) + padding + border,
    rankBadgeBottom: cardTop + RANK_CARD_CLEARANCE - tightening,
    winnerRankRowBottom: cardTop + RESULT_CARD_CLEARANCE - tightening,
  };
}

export type RowAlignment = 'left' | 'center' | 'right';

/** A long remark beside an amount grows towards the middle of the table, never over its edge. */
export function resultRowAlignment(visualSeat: number, { isUpright, isAof }: TableShape): RowAlignment {
  if (isUpright && isAof) return visualSeat === 1 ? 'right' : visualSeat === 0 ? 'left' : 'center';
  if (isAof) return 'center';
  const rightSeats = isUpright ? [1, 2] : [2];
  const leftSeats = isUpright ? [4, 5] : [5];
  if (rightSeats.includes(visualSeat)) return 'right';
  return leftSeats.includes(visualSeat) ? 'left' : 'center';
}

/** Where results stand, if not over the cards as their row is aligned. */
export function resultSide(visualSeat: number, shape: TableShape): RowAlignment | 'beside' | 'under-pots' {
  const { isUpright, isAof } = shape;
  // At the head of an upright table there is no room over the cards.
  if (isUpright && !isAof && visualSeat === 0) return 'beside';
  // The seat in front of the small table has the pots right over its cards.
  if (!isUpright && isAof && visualSeat === 2) return 'under-pots';
  return resultRowAlignment(visualSeat, shape);
}
