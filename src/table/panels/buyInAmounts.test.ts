import { expect, test } from 'vitest';
import type { TableCurrency } from '../../figures/money';
import { listBuyInPresets } from './buyInAmounts';

const dollars: TableCurrency = { currencyType: 'fiat', currency: 'USD' };
const bnb: TableCurrency = { currencyType: 'crypto', currency: 'BNB' };
const chips: TableCurrency = { currencyType: 'tournament_chips', currency: '' };

test.each<[number, number, number, TableCurrency, (number | false)[]]>([
  [0.07, 2, 7, dollars, [2.1, 3.5, 7]],
  [2, 2, 200, dollars, [60, 100, 200]],
  [4, 2, 200, dollars, [120, 200, false]],
  [2, 80, 200, dollars, [false, 100, 200]],
  [0.00001, 0.0003, 0.001, bnb, [0.0003, 0.0005, 0.001]],
  [25, 500, 5000, chips, [750, 1250, 2500]],
  [1, 0, 0, dollars, [false, false, false]],
])('with a big blind of %d, from %d to %d, one can buy in for %j', (bigBlind, min, max, currency, amounts) => {
  const presets = listBuyInPresets(bigBlind, { min, max }, currency);
  expect(presets.map(({ amount, isAllowed }) => isAllowed && amount)).toEqual(amounts);
});
