import type { AllInEquityUpdate } from '../../src/protocol/gameplay';
import { toAmount, type Money } from '../ground/money';
import type { Card, HoleCards } from '../poker/cards';
import { allInEquity } from '../poker/equity';
import type { Pot } from '../poker/pots';
import type { SeatedPlayer } from './SeatedPlayer';

/**
 * The end of a hand reaches the client in one burst, and the client takes its time to show it: the cards of the
 * players, their chances, card after card, and the winners. A new hand would cut all that short.
 */
const REVEAL_MS = 400;
const CHANCES_MS = 450;
const CARD_MS = 400;
const LAST_CARD_OF_STREET_MS = 600;
const WINNERS_MS = 3500;
const FADE_MS = 180;

const FLOP_CARDS = 3;
const BOARD_CARDS = 5;

/** `boardCards`: how many lay there when the betting was over. */
export function timeUntilWinners({ isFoldWin, boardCards }: { isFoldWin: boolean; boardCards: number }): number {
  if (isFoldWin) return 0;
  if (boardCards === BOARD_CARDS) return REVEAL_MS;
  const flopMs = (FLOP_CARDS - 1) * CARD_MS + LAST_CARD_OF_STREET_MS + CHANCES_MS;
  const laterStreets = boardCards === 0 ? 2 : BOARD_CARDS - boardCards;
  const laterMs = laterStreets * (LAST_CARD_OF_STREET_MS + CHANCES_MS);
  return REVEAL_MS + CHANCES_MS + (boardCards === 0 ? flopMs : 0) + laterMs;
}

export const WINNERS_SHOWN_MS = WINNERS_MS + FADE_MS;

export type Chances = Omit<AllInEquityUpdate, 'kind'>;

/** What the players of an all-in may hope for with this board. */
export function describeChances(
  holeCards: ReadonlyMap<number, HoleCards>,
  board: readonly Card[],
  pots: readonly Pot[],
  players: ReadonlyMap<number, SeatedPlayer>,
  money: Money,
): Chances {
  const equity = allInEquity(holeCards, board, pots);
  const getUserId = (seat: number): string => players.get(seat)!.userId;
  return {
    ...equity,
    pots: equity.pots.map(({ id, kind, amount, seats, equities }) => ({
      potId: id,
      kind,
      amount: toAmount(amount, money),
      eligiblePlayerIds: seats.map(getUserId),
      playerEquities: equities.map(({ seat, ...chances }) => ({ playerId: getUserId(seat), ...chances })),
    })),
  };
}
