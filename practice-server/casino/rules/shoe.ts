import { randomBelow, type Random } from '../../poker/random';

const ranks = ['A', '2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K'];
const suits = ['C', 'D', 'H', 'S'];

/** Out of so many decks that every card is as likely as the last time. */
export function drawCard(random: Random): string {
  return ranks[randomBelow(ranks.length, random)]! + suits[randomBelow(suits.length, random)]!;
}

/** From 1, the ace, to 13. */
export function getRank(card: string): number {
  return ranks.indexOf(card.slice(0, -1)) + 1;
}
