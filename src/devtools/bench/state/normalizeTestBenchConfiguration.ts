/*
 * Fills the gaps in a partial configuration and makes its fields agree. The variant is read first
 * because it sets how many seats there can be; a settled hand then returns early with the rest
 * fixed. Otherwise a value that is not recognized gives way to its default.
 */
import { toFiniteNumber } from '../../../protocol/values';
import {
  BOARD_CARD_COUNT,
  FEWEST_SEATS_FOR_TURN,
  maximumSeats,
  type TestBenchConfiguration,
} from '../TestBenchConfiguration';

/** A whole configuration from what is known of it, without contradictions: the settled hand decides all else. */
export function normalizeTestBenchConfiguration(given: Partial<TestBenchConfiguration> = {}): TestBenchConfiguration {
  const variant = given.variant === 'aof' ? 'aof' : 'texas';
  const seats = maximumSeats[variant];
  if (given.winnerPresentationVisible === true) {
    return {
      variant,
      mode: 'showdown',
      playerCards: 'revealed',
      tableCardsVisible: true,
      playerStatusIndicatorsVisible: false,
      heroTurnActive: false,
      winnerPresentationVisible: true,
      occupiedSeatCount: seats,
      communityCardCount: BOARD_CARD_COUNT,
    };
  }
  const mode = given.mode === 'showdown' ? 'showdown' : 'river';
  const occupiedSeatCount = readCount(given.occupiedSeatCount, seats);
  // Switches that are on by default yield only to an explicit false; the others need an explicit
  // true. The hero's turn also needs the mode 'river' and enough seats, so asking for it at a
  // showdown has no effect.
  return {
    variant,
    mode,
    playerCards: given.playerCards === 'private' ? 'private' : 'revealed',
    tableCardsVisible: given.tableCardsVisible !== false,
    playerStatusIndicatorsVisible: given.playerStatusIndicatorsVisible === true,
    heroTurnActive: mode === 'river' && occupiedSeatCount >= FEWEST_SEATS_FOR_TURN && given.heroTurnActive !== false,
    winnerPresentationVisible: false,
    occupiedSeatCount,
    communityCardCount: readCount(given.communityCardCount, BOARD_CARD_COUNT),
  };
}

/** The most there can be, unless a number says otherwise. */
function readCount(value: unknown, most: number): number {
  // Decimals go before the limits apply: with a maximum of 3, 9.7 gives 9 and then 3, while -2
  // gives 0.
  return Math.min(Math.max(Math.trunc(toFiniteNumber(value) ?? most), 0), most);
}
