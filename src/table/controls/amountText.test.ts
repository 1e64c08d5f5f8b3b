import { expect, test } from 'vitest';
import { amountPattern, formatAmountText, isAmountText, parseAmountText } from './amountText';

test.each([
  ['12', 2, true],
  ['12.', 2, true],
  ['.', 2, true],
  [',5', 2, true],
  ['1,25', 2, true],
  ['1.234', 2, false],
  ['1.5', 0, false],
  ['1.2.3', 2, false],
  ['1e3', 2, false],
  ['-4', 2, false],
  ['0.00000001', 8, true],
])('%j at %d decimals may stand in the field: %j', (text, decimals, isAccepted) => {
  expect(isAmountText(text, decimals)).toBe(isAccepted);
});

test('reads a comma as a point, and nothing from a lone one', () => {
  expect([parseAmountText('1,5'), parseAmountText('12.'), parseAmountText(',')]).toEqual([1.5, 12, null]);
});

test('writes every decimal', () => {
  expect([4, 1.005, 0].map((amount) => formatAmountText(amount, 2))).toEqual(['4.00', '1.01', '0']);
});

test('the pattern takes what the field writes', () => {
  expect(new RegExp(`^(?:${amountPattern(2)})$`).test(formatAmountText(12.5, 2))).toBe(true);
});
