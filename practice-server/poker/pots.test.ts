/*
 * Checks how chips are split into pots, given back when unmatched and shared among winners. A
 * small notation spells out who paid what: stakes turns it into the input of splitPots and
 * uncalledStake, and each expected pot is written as its amount followed by the seats that can win
 * it.
 */
import { expect, test } from 'vitest';
import { shareOut, splitPots, uncalledStake } from './pots';

/** Seats 0, 1, 2, ... with what each has paid; folded ones in brackets, with a plus who may go on: "50 [20] 100+". */
function stakes(text: string) {
  // Without a plus the limit is left out, and splitPots then takes the chips paid as the height.
  // Players with a plus share the height Infinity, so 90+ and 70+ open no pot between them.
  return text.split(' ').map((entry, seat) => ({
    seat,
    committed: Number(entry.replace(/[[\]+]/g, '')),
    hasFolded: entry.startsWith('['),
    ...(entry.endsWith('+') && { limit: Infinity }),
  }));
}

test.each([
  ['equal stakes are one pot', '20 20 20', [[60, 0, 1, 2]]],
  ["folded chips don't open a side pot", '20 [5] 20 [12]', [[57, 0, 2]]],
  [
    'three all-ins of different height',
    '50 100 200 200',
    [
      [200, 0, 1, 2, 3],
      [150, 1, 2, 3],
      [200, 2, 3],
    ],
  ],
  [
    'two all-ins of the same height',
    '50 50 80 80',
    [
      [200, 0, 1, 2, 3],
      [60, 2, 3],
    ],
  ],
  [
    'a folded player paid between two all-ins',
    '50 [70] 100 100',
    [
      [200, 0, 2, 3],
      [120, 2, 3],
    ],
  ],
  ['a folded player paid more than anybody left', '10 [30] 10', [[50, 0, 2]]],
  [
    'a bet that others may still match opens no pot',
    '50 90+ 70+',
    [
      [150, 0, 1, 2],
      [60, 1, 2],
    ],
  ],
  [
    'an all-in in the middle of a round does',
    '50 90 [60] 70+',
    [
      [200, 0, 1, 3],
      [70, 1, 3],
    ],
  ],
  ['nothing paid yet', '0 0', []],
])('%s', (_, paid, expected) => {
  const pots = splitPots(stakes(paid));
  expect(pots.map((pot) => [pot.amount, ...pot.seats])).toEqual(expected);
  expect(pots.map((pot) => pot.id)).toEqual(['main', 'side-1', 'side-2'].slice(0, pots.length));
});

// Folded chips still count as a match: 100 against 30 and a folded 60 gets back 40, not 70.
test.each([
  ['30 100 [60]', { seat: 1, amount: 40 }],
  ['100 100 30', null],
  ['[100] 30 30', null],
])('uncalled of %s', (paid, expected) => {
  expect(uncalledStake(stakes(paid))).toEqual(expected);
});

test('odd chips go to the first winners', () => {
  expect(shareOut(101, 3)).toEqual([34, 34, 33]);
  expect(shareOut(2, 3)).toEqual([1, 1, 0]);
});
