/*
 * Checks which shares of a full stack can be bought, and at what rounded amounts.
 */
import { expect, test } from 'vitest';
import { listBuyInPresets } from './buyInAmounts';

// False marks a preset outside the limits: with a big blind of 4, 100 of them are 400, above the
// maximum of 200.
test.each<[number, number, number, number, (number | false)[]]>([
  [0.07, 2, 7, 2, [2.1, 3.5, 7]],
  [2, 2, 200, 2, [60, 100, 200]],
  [4, 2, 200, 2, [120, 200, false]],
  [2, 80, 200, 2, [false, 100, 200]],
  [0.00001, 0.0003, 0.001, 8, [0.0003, 0.0005, 0.001]],
  [25, 500, 5000, 0, [750, 1250, 2500]],
  [1, 0, 0, 2, [false, false, false]],
])('with a big blind of %d, from %d to %d, one can buy in for %j', (bigBlind, min, max, decimals, amounts) => {
  const presets = listBuyInPresets(bigBlind, { min, max }, decimals);
  expect(presets.map(({ amount, isAllowed }) => isAllowed && amount)).toEqual(amounts);
});
