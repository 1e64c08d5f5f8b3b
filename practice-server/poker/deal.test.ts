/*
 * Checks what a deal promises: a seed repeats it, stacked cards keep their places while the rest
 * fills up without duplicates, and both random sources spread the cards evenly.
 */
import { expect, test } from 'vitest';
import { FULL_DECK } from './cards';
import { dealCards, type Deal } from './deal';
import { secureRandom, seededRandom } from './random';

const allCards = ({ holeCards, board }: Deal) => [...[...holeCards.values()].flat(), ...board];

test('a seed deals the same cards for ever', () => {
  const deal = dealCards([0, 3], seededRandom('table 1'));
  // Two cards each for seats 0 and 3, then five for the board. Drawing the board first would break
  // this even with the same shuffle.
  expect(allCards(deal).join(' ')).toBe('JH 5D 9H 3D 4S 3C AD 6H 6C');
});

test('stacked cards come as told, the others from the rest of the deck', () => {
  const random = seededRandom('stacked');
  for (let time = 0; time < 200; time++) {
    const deal = dealCards([1, 2, 4], random, { holeCards: { 2: ['AS', 'AH'] }, board: ['KC', 'KD'] });
    expect(deal.holeCards.get(2)).toEqual(['AS', 'AH']);
    expect(deal.board.slice(0, 2)).toEqual(['KC', 'KD']);
    // Three hands of two and a board of five; a card dealt twice would make the set smaller.
    expect(new Set(allCards(deal)).size).toBe(11);
  }
  const twice = { holeCards: { 1: ['AS', 'AH'] }, board: ['AS'] } as const;
  expect(() => dealCards([1, 2], random, twice)).toThrow('different cards');
});

test.each([
  ['seeded', seededRandom('fair')],
  ['secure', secureRandom()],
])('a %s deal favours no card', (_, random) => {
  const deals = 20_000;
  const counts = new Map(FULL_DECK.map((card) => [card, 0]));
  for (let time = 0; time < deals; time++) {
    const [first] = dealCards([0, 1], random).holeCards.get(0)!;
    counts.set(first, counts.get(first)! + 1);
  }
  // Six standard deviations: a fair deal fails this less than once in a million runs.
  const expected = deals / FULL_DECK.length;
  const furthest = Math.max(...[...counts.values()].map((count) => Math.abs(count - expected)));
  // About 385 of each card are expected, and the limit is about 118 more or fewer.
  expect(furthest).toBeLessThan(6 * Math.sqrt(expected));
});
