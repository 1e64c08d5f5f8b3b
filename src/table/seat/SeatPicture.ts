import type { TableCurrency } from '../../figures/money';
import type { TableShape } from '../geometry/seatPlacement';
import type { PlayerEquityView } from '../presentation/playerEquityView';
import type { ForcedBetLabel, ForcedBetPlacementCue } from './forcedBets';
import type { SeatMarks } from './seatMarks';
import type { TurnTimerClock } from './turnProgress';

/**
 * A seat as it is drawn, in plain values: it is drawn again only when one of them has changed, however often the
 * server speaks.
 */
export interface SeatPicture {
  /** The server's number. */
  readonly index: number;
  /** Its place on the table as the viewer sits at it. */
  readonly visualSeat: number;
  /** Somebody else has won. */
  readonly isDimmedByWinner: boolean;
  /** The viewer can't sit down here. */
  readonly isLocked: boolean;
  readonly occupant: SeatOccupant | null;
}

export interface SeatOccupant {
  readonly userId: string;
  readonly username: string;
  readonly avatarUrl: string;
  readonly countryCode: string;
  readonly isViewer: boolean;
  readonly isOnTurn: boolean;
  /** Null: no time runs for the player. */
  readonly turn: SeatTurn | null;
  readonly isFolded: boolean;
  readonly isSittingOut: boolean;
  readonly isDisconnected: boolean;
  /** Null: unknown. */
  readonly balance: number | null;
  readonly balancePulse: BalancePulse | null;
  /** The player's part in this hand. What the player did last stands in its place. */
  readonly badge: string | null;
  readonly holeCards: HoleCards | null;
  readonly winningCards: readonly string[];
  readonly result: SeatResult | null;
  readonly handName: string | null;
  /** What decided between two hands of one kind. */
  readonly remark: string | null;
  readonly equity: PlayerEquityView;
  /** What lies in front of the seat. 0: nothing. */
  readonly bet: number;
  readonly forcedBet: ForcedBetPicture;
  readonly pendingTopUps: readonly number[];
  readonly canBeThrownAt: boolean;
}

/** What all seats of a table have in common. */
export interface SeatTable {
  readonly shape: Readonly<TableShape>;
  readonly currency: TableCurrency;
  readonly handKey: string;
  readonly presentationEpoch: number;
  /** The finished hand is leaving the table. */
  readonly isFadingOut: boolean;
  readonly isMicroDesktop: boolean;
  readonly turnTimerClock?: TurnTimerClock;
  readonly isTurnTimerDiscreet?: boolean;
  readonly marks: SeatMarks;
}

export interface SeatTurn {
  /** ISO text. */
  readonly startTime: string;
  readonly seconds: number;
}

export interface BalancePulse {
  readonly key: string;
  readonly tone: 'winner' | 'return';
}

export interface HoleCards {
  /** Card codes, or backs. */
  readonly cards: readonly string[];
  readonly areFaceUp: boolean;
}

/** "returned": chips of a bet that nobody could match. */
export interface SeatResult {
  readonly kind: 'won' | 'returned';
  readonly amount: number;
}

export interface ForcedBetPicture {
  readonly isEnabled: boolean;
  readonly infersFromBet: boolean;
  readonly inferredLabel: ForcedBetLabel | null;
  readonly explicitCue: ForcedBetPlacementCue | null;
}
