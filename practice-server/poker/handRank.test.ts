/*
 * Checks hand ranking from three sides: a table of chosen hands with names, deciding ranks and
 * best five, a count over every five-card hand, and random seven-card hands compared with the best
 * of their five-card subsets. The count exercises only the scoring, while the other two also cover
 * `rankHand`, which reads category and ranks back out of the score.
 */
import { expect, test } from 'vitest';
import { FULL_DECK, shuffle, type Card } from './cards';
import { rankHand } from './handRank';
import { CATEGORY_SHIFT, scoreCards, scoreTogether, suitSets, together, type SuitSets } from './handScore';
import { seededRandom } from './random';

const hand = (codes: string) => codes.split(' ') as Card[];

// The rows lean on the tricky choices: an ace that counts low, two threes of a kind, and three
// pairs, where the spare pair can supply the fifth card. Cards of equal rank keep their input
// order in the best five.
test.each([
  // cards, name, category, deciding ranks, best five
  ['2C 9D KH 10S AS QS JS', 'Straight', 'straight', [14], 'AS KH QS JS 10S'],
  ['KS 2C QS 10S AS JS AD', 'Royal Flush', 'straight-flush', [14], 'AS KS QS JS 10S'],
  ['AH 2H 3H 4H 5H 6D 7D', 'Straight Flush', 'straight-flush', [5], '5H 4H 3H 2H AH'],
  ['8C 8D 8H 8S KC KD KH', 'Four of a Kind', 'four-of-a-kind', [8, 13], '8C 8D 8H 8S KC'],
  ['8C 8D 8H KC KD KH 2S', 'Full House', 'full-house', [13, 8], 'KC KD KH 8C 8D'],
  ['8C 8D 8H KC KD 2H 2S', 'Full House', 'full-house', [8, 13], '8C 8D 8H KC KD'],
  ['2D 9D KD 3D 7D 4D AS', 'Flush', 'flush', [13, 9, 7, 4, 3], 'KD 9D 7D 4D 3D'],
  ['AC 2D 3H 4S 5S KC KD', 'Straight', 'straight', [5], '5S 4S 3H 2D AC'],
  ['QC KD AH 2S 3C 9D 9H', 'One Pair', 'one-pair', [9, 14, 13, 12], '9D 9H AH KD QC'],
  ['7C 7D 7H KS 2C 9D 4H', 'Three of a Kind', 'three-of-a-kind', [7, 13, 9], '7C 7D 7H KS 9D'],
  ['7C 7D 9H 9S QC QD AH', 'Two Pair', 'two-pair', [12, 9, 14], 'QC QD 9H 9S AH'],
  ['7C 7D 9H 9S QC QD 2H', 'Two Pair', 'two-pair', [12, 9, 7], 'QC QD 9H 9S 7C'],
  ['10H 8C 5D 3S 2C', 'High Card', 'high-card', [10, 8, 5, 3, 2], '10H 8C 5D 3S 2C'],
])('%s is a %s', (cards, name, category, ranks, bestFive) => {
  expect(rankHand(hand(cards))).toMatchObject({ name, category, ranks, bestFive: hand(bestFive) });
});

test('all 2,598,960 hands of five cards fall into the categories as often as they must', () => {
  const deck = FULL_DECK.map((card) => suitSets([card]));
  const counts = Array.from({ length: 9 }, () => 0);
  // Each level goes on after the place just taken, so every combination comes up once. The loop
  // stops while enough cards remain: with five missing, the first card is at place 47 at the
  // latest.
  const countHands = (cards: SuitSets, from: number, missing: number) => {
    for (let place = from; place <= deck.length - missing; place++) {
      if (missing > 1) countHands(together(cards, deck[place]!), place + 1, missing - 1);
      else counts[scoreTogether(cards, deck[place]!) >> CATEGORY_SHIFT]! += 1;
    }
  };
  countHands(suitSets([]), 0, 5);
  // From high card to straight flush; the 40 include the four royal flushes, which have no
  // category of their own.
  expect(counts).toEqual([1_302_540, 1_098_240, 123_552, 54_912, 10_200, 5_108, 3_744, 624, 40]);
});

test('the score of seven cards is that of their best five', () => {
  const random = seededRandom('seven cards');
  for (let deal = 0; deal < 2_000; deal++) {
    const cards = shuffle(FULL_DECK, random).slice(0, 7);
    const without = (...left: Card[]) => cards.filter((card) => !left.includes(card));
    // Leaving out two cards in either order scores each of the 21 subsets twice, which doesn't
    // change the maximum.
    const scores = cards.flatMap((first) => without(first).map((second) => scoreCards(without(first, second))));
    const ranked = rankHand(cards);
    expect(ranked.score).toBe(Math.max(...scores));
    // Scoring the picked cards again shows that `bestFive` really makes the hand the score stands
    // for.
    expect(scoreCards(ranked.bestFive)).toBe(ranked.score);
  }
});
