/*
 * Spells the 52 cards as types and as a ready deck, and shuffles lists with a random source that
 * the caller hands in.
 */
import { randomBelow, type Random } from './random';

export const RANKS = ['2', '3', '4', '5', '6', '7', '8', '9', '10', 'J', 'Q', 'K', 'A'] as const;
export const SUITS = ['C', 'D', 'H', 'S'] as const;

export type Rank = (typeof RANKS)[number];
export type Suit = (typeof SUITS)[number];
/** A card as players and the wire know it: "AS", "10H". */
export type Card = `${Rank}${Suit}`;
export type HoleCards = readonly [Card, Card];

export const FULL_DECK: readonly Card[] = SUITS.flatMap((suit) => RANKS.map((rank): Card => `${rank}${suit}`));

export function shuffle<Item>(items: readonly Item[], random: Random): Item[] {
  // A copy, because dealing takes cards off the result while FULL_DECK is shared.
  const shuffled = [...items];
  for (let last = shuffled.length - 1; last > 0; last--) {
    // The + 1 lets an item stay where it is; without it some orders could never come up.
    const other = randomBelow(last + 1, random);
    [shuffled[last], shuffled[other]] = [shuffled[other]!, shuffled[last]!];
  }
  return shuffled;
}
