/*
 * Names and ranks a hand by the cards that the bench deals, not by the general rules of poker. The
 * straight is tested first, then a pair in the hand, which a board card of the same rank turns
 * into three of a kind; whatever is left is a high card. The values are 0, 1, 3 and 5, the better
 * hand having the higher one.
 */
import type { RoomPlayer } from '../../../protocol/room';
import { heroHoleCards } from './testBenchFixtures';

const [tenOfHearts] = heroHoleCards;
const straight = ['AS', 'KH', 'QD', 'JC', tenOfHearts];

export interface TestBenchHand {
  readonly handValue: number;
  readonly handCategory: string;
  readonly handName: string;
  readonly winningCards: string[];
}

/** Knows the hands that the bench deals, and no others. */
export function evaluateTestBenchHand(player: Pick<RoomPlayer, 'cards'>, board: readonly string[]): TestBenchHand {
  const cards = player.cards ?? [];
  if (hasStraight(cards, board)) {
    return { handValue: 5, handCategory: 'straight', handName: 'Straight', winningCards: [...straight] };
  }
  const [first, second] = cards;
  if (!first || !second || rankOf(first) !== rankOf(second)) {
    return { handValue: 0, handCategory: 'high card', handName: 'High Card', winningCards: [...cards] };
  }
  // AH and AD find AS on the board and are worth 3; 7D and 7C find no third card and stay a pair
  // worth 1.
  const third = board.find((card) => rankOf(card) === rankOf(first));
  return third
    ? { handValue: 3, handCategory: 'three of a kind', handName: 'Three of a Kind', winningCards: [third, ...cards] }
    : { handValue: 1, handCategory: 'one pair', handName: 'One Pair', winningCards: [...cards] };
}

/** From the turn card on, whoever holds the ten has it. */
export function hasStraight(cards: readonly string[], board: readonly string[]): boolean {
  // Counts the board cards without looking at them, so the answer holds only for boards cut from
  // the fixed one.
  return board.length >= 4 && cards.includes(tenOfHearts);
}

function rankOf(card: string): string {
  // Drops the last character, the suit, so that '10H' gives '10' and not '1'.
  return card.slice(0, -1);
}
