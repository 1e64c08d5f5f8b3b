import { expect, it } from 'vitest';
import { buyInAmountOptions, formatRoomMoney } from './roomAmounts';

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

it('amounts have their digits grouped, as in the header', () => {
  const texts = [
    formatRoomMoney(1001.5, 2, 'USD'),
    formatRoomMoney(1000.12345678, 8, 'BNB'),
    formatRoomMoney(1.005, 2),
  ];
  expect(texts).toEqual(['1,001.50 USD', '1,000.12345678 BNB', '1.01']);
});

it('a raised buy-in starts higher', () => {
  expect(buyInAmountOptions({ ...pool, minBuyIn: 2, maxBuyIn: 200 }, { min: 250, max: 250 })).toEqual([250]);
});
