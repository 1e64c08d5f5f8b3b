import type { HandCategory } from '../../src/protocol/gameplay';
import { RANKS, SUITS, type Card } from './cards';
import { CATEGORY_SHIFT, RANK_BITS, scoreCards } from './handScore';

export interface HandRank {
  readonly category: HandCategory;
  /** The category as players read it: "Two Pair". */
  readonly name: string;
  /** The ranks (2 to 14) that decide between hands of this category, the weightiest first, none twice. */
  readonly ranks: readonly number[];
  readonly bestFive: readonly Card[];
  /** The higher score wins; equal scores split. */
  readonly score: number;
}

interface Shape {
  readonly category: HandCategory;
  readonly name: string;
  /** How many of the best five have each deciding rank. A straight is decided by its highest card alone. */
  readonly copies: readonly number[];
}

/** From the weakest to the strongest, as scores count them. */
const SHAPES: readonly Shape[] = [
  { category: 'high-card', name: 'High Card', copies: [1, 1, 1, 1, 1] },
  { category: 'one-pair', name: 'One Pair', copies: [2, 1, 1, 1] },
  { category: 'two-pair', name: 'Two Pair', copies: [2, 2, 1] },
  { category: 'three-of-a-kind', name: 'Three of a Kind', copies: [3, 1, 1] },
  { category: 'straight', name: 'Straight', copies: [1] },
  { category: 'flush', name: 'Flush', copies: [1, 1, 1, 1, 1] },
  { category: 'full-house', name: 'Full House', copies: [3, 2] },
  { category: 'four-of-a-kind', name: 'Four of a Kind', copies: [4, 1] },
  { category: 'straight-flush', name: 'Straight Flush', copies: [1] },
];

const ACE = 14;
const FIVE = 5;

/** The best five of five to seven cards. Where only the winner matters, `scoreCards` is much cheaper. */
export function rankHand(cards: readonly Card[]): HandRank {
  if (cards.length < 5 || cards.length > 7) throw new RangeError(`${cards.length} cards make no hand`);

  const score = scoreCards(cards);
  const { category, name, copies } = SHAPES[score >> CATEGORY_SHIFT]!;
  const ranks = copies.map((_, place) => (score >> (RANK_BITS * (copies.length - 1 - place))) & 0xf);
  const isRoyal = category === 'straight-flush' && ranks[0] === ACE;
  return {
    category,
    name: isRoyal ? 'Royal Flush' : name,
    ranks,
    bestFive: pickBestFive(cards, category, ranks, copies),
    score,
  };
}

function pickBestFive(
  cards: readonly Card[],
  category: HandCategory,
  ranks: readonly number[],
  copies: readonly number[],
): Card[] {
  const candidates = category === 'flush' || category === 'straight-flush' ? flushCards(cards) : cards;
  const isStraight = category === 'straight' || category === 'straight-flush';
  if (isStraight) return straightRanks(ranks[0]!).flatMap((rank) => pick(candidates, rank, 1));
  return ranks.flatMap((rank, place) => pick(candidates, rank, copies[place]!));
}

function pick(cards: readonly Card[], rank: number, count: number): Card[] {
  return cards.filter((card) => card.slice(0, -1) === RANKS[rank - 2]).slice(0, count);
}

function flushCards(cards: readonly Card[]): readonly Card[] {
  const bySuit = SUITS.map((suit) => cards.filter((card) => card.endsWith(suit)));
  return bySuit.find((suited) => suited.length >= 5)!;
}

function straightRanks(high: number): number[] {
  return high === FIVE ? [5, 4, 3, 2, ACE] : [high, high - 1, high - 2, high - 3, high - 4];
}
