/*
 * Pins the amounts that a pool offers and the way money is written, with the real rounding and
 * rules behind both.
 */
import { expect, it } from 'vitest';
import { buyInAmountOptions, formatRoomMoney } from './roomAmounts';
import { describeStake } from './stakes';

const pool = {
  seatingMode: 'pool',
  quickJoinGroupId: 'g1',
  quickJoinEnabled: true,
  currency: 'USD',
  currencyType: 'fiat',
};

it.each<[number | undefined, number, number[]]>([
  [1, 2, [1, 1.5, 2]],
  [5, 5, [5]],
  [0.01, 0.02, [0.01, 0.02]],
  [20, 10, []],
  [undefined, 10, []],
])('a pool from %s to %s offers %j', (minBuyIn, maxBuyIn, amounts) => {
  expect(buyInAmountOptions({ ...pool, minBuyIn, maxBuyIn })).toEqual(amounts);
});

it('a pool for half cents still sells its seats for whole ones', () => {
  const stake = { ...pool, smallBlind: 0.005, bigBlind: 0.01, minBuyIn: 0.25, maxBuyIn: 1 };
  // The middle is 0.25 + 0.75 / 2 = 0.625, which two decimals turn into 0.63; the blinds keep
  // their third decimal.
  expect(buyInAmountOptions(stake)).toEqual([0.25, 0.63, 1]);
  expect(describeStake(stake)).toBe('Blinds 0.005 / 0.010 USD');
});

it('amounts have their digits grouped, as in the header', () => {
  const texts = [
    formatRoomMoney(1001.5, 2, 'USD'),
    formatRoomMoney(1000.12345678, 8, 'BNB'),
    formatRoomMoney(1.005, 2),
  ];
  expect(texts).toEqual(['1,001.50 USD', '1,000.12345678 BNB', '1.01']);
});

it('a raised buy-in starts higher', () => {
  // The limits replace the table's own 2 to 200. Lowest, middle and highest are then all 250, and
  // the set keeps one.
  expect(buyInAmountOptions({ ...pool, minBuyIn: 2, maxBuyIn: 200 }, { min: 250, max: 250 })).toEqual([250]);
});
