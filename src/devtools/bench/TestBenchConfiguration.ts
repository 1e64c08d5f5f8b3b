export type TestBenchVariant = 'texas' | 'aof';
export type TestBenchMode = 'river' | 'showdown';
export type TestBenchPlayerCards = 'revealed' | 'private';

/** What the bench's table shows. */
export interface TestBenchConfiguration {
  readonly variant: TestBenchVariant;
  readonly mode: TestBenchMode;
  readonly playerCards: TestBenchPlayerCards;
  readonly tableCardsVisible: boolean;
  /** One player is disconnected and one sits out. */
  readonly playerStatusIndicatorsVisible: boolean;
  readonly heroTurnActive: boolean;
  /** A settled hand with a tie, a side pot and an unmatched bet. It decides all else. */
  readonly winnerPresentationVisible: boolean;
  readonly occupiedSeatCount: number;
  readonly communityCardCount: number;
}

export const BOARD_CARD_COUNT = 5;
export const FLOP_CARD_COUNT = 3;
export const FEWEST_SEATS_FOR_TURN = 2;
export const maximumSeats: Readonly<Record<TestBenchVariant, number>> = { texas: 6, aof: 3 };
