import { RANKS, type Card } from './cards';

/**
 * Scores five to seven cards: the higher score wins, equal scores split.
 *
 * A set of ranks is a number with one bit for each rank (2 is bit 0, the ace bit 12), and cards are four such
 * sets, one for each suit. Pairs, straights and flushes then come out of a few bit operations, which is what
 * makes an all-in's tens of thousands of boards affordable.
 *
 * A score holds the category above the ranks that decide within it, four bits each.
 */
export type SuitSets = readonly [clubs: number, diamonds: number, hearts: number, spades: number];

export const CATEGORY_SHIFT = 20;
export const RANK_BITS = 4;

const HIGH_CARD = 0;
const ONE_PAIR = 1 << CATEGORY_SHIFT;
const TWO_PAIR = 2 << CATEGORY_SHIFT;
const THREE_OF_A_KIND = 3 << CATEGORY_SHIFT;
const STRAIGHT = 4 << CATEGORY_SHIFT;
const FLUSH = 5 << CATEGORY_SHIFT;
const FULL_HOUSE = 6 << CATEGORY_SHIFT;
const FOUR_OF_A_KIND = 7 << CATEGORY_SHIFT;
const STRAIGHT_FLUSH = 8 << CATEGORY_SHIFT;

const LOWEST_RANK = 2;
const NO_CARDS: SuitSets = [0, 0, 0, 0];

const singleCards = new Map<Card, SuitSets>();
for (const [place, rank] of RANKS.entries()) {
  const bit = 1 << place;
  singleCards.set(`${rank}C`, [bit, 0, 0, 0]);
  singleCards.set(`${rank}D`, [0, bit, 0, 0]);
  singleCards.set(`${rank}H`, [0, 0, bit, 0]);
  singleCards.set(`${rank}S`, [0, 0, 0, bit]);
}

export function suitSets(cards: readonly Card[]): SuitSets {
  return cards.reduce<SuitSets>((sets, card) => together(sets, singleCards.get(card)!), NO_CARDS);
}

export function together(some: SuitSets, others: SuitSets): SuitSets {
  return [some[0] | others[0], some[1] | others[1], some[2] | others[2], some[3] | others[3]];
}

export function scoreCards(cards: readonly Card[]): number {
  const [clubs, diamonds, hearts, spades] = suitSets(cards);
  return scoreSuits(clubs, diamonds, hearts, spades);
}

export function scoreTogether(some: SuitSets, others: SuitSets): number {
  return scoreSuits(some[0] | others[0], some[1] | others[1], some[2] | others[2], some[3] | others[3]);
}

function scoreSuits(clubs: number, diamonds: number, hearts: number, spades: number): number {
  const flush = fiveOrNone(clubs) | fiveOrNone(diamonds) | fiveOrNone(hearts) | fiveOrNone(spades);
  if (flush) {
    const straightFlush = straightHigh(flush);
    if (straightFlush) return STRAIGHT_FLUSH | straightFlush;
  }

  const ranks = clubs | diamonds | hearts | spades;
  const fours = clubs & diamonds & hearts & spades;
  if (fours) return FOUR_OF_A_KIND | (highest(fours, 1) << RANK_BITS) | highest(ranks & ~fours, 1);

  const pairs = (clubs & diamonds) | (hearts & spades) | ((clubs | diamonds) & (hearts | spades));
  const threes = (clubs & diamonds & (hearts | spades)) | ((clubs | diamonds) & hearts & spades);
  const three = highestBit(threes);
  const pairBesideThree = three ? pairs & ~three : 0;
  if (pairBesideThree) return FULL_HOUSE | (highest(three, 1) << RANK_BITS) | highest(pairBesideThree, 1);

  if (flush) return FLUSH | highest(flush, 5);

  const straight = straightHigh(ranks);
  if (straight) return STRAIGHT | straight;

  if (three) return THREE_OF_A_KIND | (highest(three, 1) << (2 * RANK_BITS)) | highest(ranks & ~three, 2);
  if (!pairs) return HIGH_CARD | highest(ranks, 5);

  const firstPair = highestBit(pairs);
  const secondPair = highestBit(pairs & ~firstPair);
  const others = ranks & ~firstPair & ~secondPair;
  if (secondPair) return TWO_PAIR | (highest(firstPair | secondPair, 2) << RANK_BITS) | highest(others, 1);
  return ONE_PAIR | (highest(firstPair, 1) << (3 * RANK_BITS)) | highest(others, 3);
}

/** The set itself when it holds five ranks or more, else the empty set. */
function fiveOrNone(ranks: number): number {
  let rest = ranks;
  for (let removed = 0; removed < 4; removed++) rest &= rest - 1;
  return rest ? ranks : 0;
}

/** The highest rank of the best straight (5 when the ace plays low), or 0 without one. */
function straightHigh(ranks: number): number {
  const withLowAce = (ranks << 1) | (ranks >> 12);
  const lowEnds = withLowAce & (withLowAce >> 1) & (withLowAce >> 2) & (withLowAce >> 3) & (withLowAce >> 4);
  return lowEnds ? 36 - Math.clz32(lowEnds) : 0;
}

function highestBit(ranks: number): number {
  return ranks ? 1 << (31 - Math.clz32(ranks)) : 0;
}

/** The highest ranks of a set, 2 to 14, the highest first. */
function highest(ranks: number, count: number): number {
  let rest = ranks;
  let packed = 0;
  for (let found = 0; found < count; found++) {
    const top = 31 - Math.clz32(rest);
    packed = (packed << RANK_BITS) | (top + LOWEST_RANK);
    rest &= ~(1 << top);
  }
  return packed;
}
