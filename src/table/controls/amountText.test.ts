import { expect, test } from 'vitest';
import { formatAmountText, parseAmountText } from './amountText';

test.each([
  ['1,500', 120, 20_000, 2, 1500],
  ['12,000', 120, 20_000, 0, 12_000],
  ['20,000', 120, 19_940, 2, 20_000],
  ['1,5', 120, 20_000, 2, 1.5],
  // A figure too many must not put the whole stack in.
  ['12.500', 2, 200, 2, 12.5],
  ['12.504', 2, 200, 2, null],
  ['0.007', 0.004, 0.2, 3, 0.007],
  ['0.0075', 0.004, 0.2, 3, null],
  ['1,500', 1, 20_000, 8, 1.5],
  ['1,500', 100, 20_000, 8, 1500],
  ['4184.47', 1, 9000, 12, 4184.47],
  ['1.5', 1, 200, 0, null],
  ['ten', 1, 200, 2, null],
])('%j, where %d to %d can be bet with %d decimals, is %j', (text, minAmount, maxAmount, decimals, amount) => {
  expect(parseAmountText(text, { minAmount, maxAmount }, decimals)).toBe(amount);
});

test.each([
  [4, 2, '4.00'],
  [1.005, 2, '1.01'],
  [0, 2, '0'],
  [1500, 0, '1500'],
  [0.007, 9, '0.007'],
  [0.1, 9, '0.10'],
  [100, 9, '100.00'],
])('writes %d with up to %d decimals as %s', (amount, decimals, text) => {
  expect(formatAmountText(amount, decimals)).toBe(text);
});
