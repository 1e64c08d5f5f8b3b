/*
 * Checks three of the pot figures as pure sums: how a pot splits into layers, what lies in the
 * middle in total, and how a wished bet is brought into range.
 */
import { expect, it } from 'vitest';
import { clampBetAmount, splitPotLayers, visibleTotalPot } from './potArithmetic';

// In the last row a side pot of 0 still makes the settlement layered, so the pot of 30 is ignored
// and the total is 0.
it.each([
  [30, 0, [], [30, 0, 30, false]],
  [30, 20, [10], [20, 10, 30, true]],
  [30, 0, [0], [0, 0, 0, true]],
])('splits a pot of %s, main pot %s, side pots %o', (pot, mainPot, sidePots, expected) => {
  expect(
    Object.values(
      splitPotLayers(
        pot,
        mainPot,
        sidePots.map((amount) => ({ amount })),
      ),
    ),
  ).toEqual(expected);
});

it('adds the bets of the round unless they are in the side pots already', () => {
  const players = [{ currentBet: 2 }, { currentBet: 3 }];
  const sidePots = [{ amount: 5 }];
  expect(visibleTotalPot(10, [], players)).toBe(15);
  expect(visibleTotalPot(10, sidePots, players)).toBe(15);
  expect(visibleTotalPot(10, sidePots, players, { includeCurrentBetsWithSidePots: true })).toBe(20);
});

// A target that can't be read falls to the minimum of 2, and a missing maximum leaves only that
// minimum.
it.each([
  [3.456, 10, 2, 3.46],
  [50, 10, 2, 10],
  [undefined, 10, 2, 2],
  ['abc', 10, 2, 2],
  [5, undefined, 2, 2],
  [2.5, 10, 0, 3],
])('brings a bet of %s between 2 and %s at %s decimals to %s', (target, maxAmount, currencyDecimals, amount) => {
  expect(clampBetAmount({ target, minAmount: 2, maxAmount, currencyDecimals })).toBe(amount);
});
