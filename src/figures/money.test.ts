import { describe, expect, it } from 'vitest';
import { followReadingDirection } from '../i18n/setApart';
import {
  abbreviateMoney,
  formatBuyInAmount,
  formatDollars,
  formatDollarsAndCents,
  formatDollarsAsGiven,
  formatMoney,
  formatPlainMoney,
  formatShortDollars,
  formatTopUp,
  getSmallestAmount,
} from './money';
import { formatAmount, formatNumber } from './numbers';

const dollars = { currencyType: 'fiat', currency: 'USD' };
const chips = { currencyType: 'tournament_chips', currency: '' };
const bnb = { currencyType: 'crypto', currency: 'bnb' };
const usdt = { currencyType: 'crypto', currency: 'USDT' };
const btc = { currencyType: 'crypto', currency: 'BTC' };

it('keeps its sign in its place among Arabic letters', () => {
  followReadingDirection('ar');
  expect([formatMoney(3, dollars), formatMoney(0.1, bnb)]).toEqual(['\u2066$3.00\u2069', '\u20660.1 BNB\u2069']);
  const inDollars = [formatDollarsAndCents, formatDollars, formatShortDollars, formatDollarsAsGiven, formatPlainMoney];
  expect(new Set(inDollars.map((format) => format(3).replace('.00', '')))).toEqual(new Set(['\u2066$3\u2069']));
  followReadingDirection('en');
});

it.each([
  [1234, '1,234', '1,234', '$1,234.00', '$1,234', '$1,234', '$1234'],
  [1234.5, '1,234.5', '1,234.50', '$1,234.50', '$1,234.50', '$1,234.5', '$1234.5'],
  [33.333, '33.33', '33.33', '$33.33', '$33.33', '$33.33', '$33.333'],
  [0.004, '0.004', '0.004', '$0.00', '$0.004', '$0.004', '$0.004'],
  [-0, '0', '0', '$0.00', '$0', '$0', '$0'],
  [-2.5, '-2.5', '-2.50', '-$2.50', '-$2.50', '-$2.5', '-$2.5'],
])('writes %d as a number, an amount and dollars', (number, ...texts) => {
  const formats = [
    formatNumber,
    formatAmount,
    formatDollarsAndCents,
    formatDollars,
    formatShortDollars,
    formatDollarsAsGiven,
  ];
  expect(formats.map((format) => format(number))).toEqual(texts);
});

it.each([
  [1000, '1,000', '$1,000', '$1K', '1K'],
  [2.5, '2.50', '$2.50', '$2.50', '2.50'],
  [1500, '1,500', '$1,500', '$1.50K', '1.50K'],
  [1_250_000, '1,250,000', '$1,250,000', '$1.25M', '1.25M'],
  [999.5, '999.50', '$999.50', '$999.50', '999.50'],
  [0.001, '0.001', '$0.001', '$0.001', '0.001'],
])('abbreviates %d', (amount, plain, dollars, short, shortCoins) => {
  expect(formatAmount(amount)).toBe(plain);
  expect(formatDollars(amount)).toBe(dollars);
  expect(abbreviateMoney(amount, 'fiat')).toBe(short);
  expect(abbreviateMoney(amount, 'crypto')).toBe(shortCoins);
});

describe('formatMoney', () => {
  it.each([
    [19.99, dollars, '$19.99'],
    [1.15, dollars, '$1.15'],
    [4.35, dollars, '$4.35'],
    [8.2, dollars, '$8.20'],
    [1234.567, dollars, '$1,234.56'],
    [2, { currencyType: 'fiat', currency: 'eur' }, '€2.00'],
    [2, { currencyType: 'fiat', currency: 'XXX' }, '$2.00'],
    [0.1, bnb, '0.1 BNB'],
    [5, bnb, '5 BNB'],
    [100, usdt, '100 USDT'],
    [1e-8, bnb, '0.00000001 BNB'],
    [0.0042, btc, '0.0042 BTC'],
    [1.00420001, { ...btc, currencyPrecision: 8 }, '1.00420001 BTC'],
    [1.239, { ...btc, currencyPrecision: 1e9 }, '1.24 BTC'],
    [0.1965, { ...btc, currencyPrecision: 3 }, '0.1965 BTC'],
    [20000.1, { ...usdt, currencyPrecision: 18 }, '20000.1 USDT'],
    [0.004, dollars, '$0.004'],
    [1e-17, dollars, '$0.00'],
    [100_000_000.1 + 0.21, { ...bnb, currencyPrecision: 8 }, '100000000.31 BNB'],
    [16_560_982.25, { ...dollars, currencyPrecision: 12 }, '$16,560,982.25'],
    [0, btc, '0 BTC'],
    [1234.9, chips, '1,234'],
    [undefined, dollars, ''],
  ])('writes %s in %o as %s', (amount, currency, text) => expect(formatMoney(amount, currency)).toBe(text));
});

it.each([
  [12, dollars, '$12'],
  [0.5, dollars, '$0.50'],
  [1500, { currencyType: 'fiat', currency: 'EUR' }, '€1500'],
  [0.25, usdt, 'USDT 0.25'],
  [0.0005, { ...bnb, currency: 'BNB' }, 'BNB 0.0005'],
  [0.0042, btc, 'BTC 0.0042'],
  [40, chips, '40'],
])('writes a bet of %s in %o as %s', (amount, currency, text) => expect(formatPlainMoney(amount, currency)).toBe(text));

it.each([
  [1500.5, chips, '1500'],
  [1500.5, dollars, '$1,500.50'],
  [5, usdt, '5.00 USDT'],
  [0.005, bnb, '0.005 BNB'],
  [0.005, usdt, '0.005 USDT'],
])('writes a buy-in of %s in %o as %s', (amount, currency, text) => {
  expect(formatBuyInAmount(amount, currency)).toBe(text);
});

it('writes prizes and top-ups', () => {
  expect([1200, 12.5].map(formatDollars)).toEqual(['$1,200', '$12.50']);
  expect(formatTopUp(20, dollars)).toBe('+$20.00');
  expect(formatTopUp(0.5, bnb)).toBe('+0.5 BNB');
});

it('knows the smallest amount that is worth showing', () => {
  expect([dollars, chips, bnb].map(getSmallestAmount)).toEqual([0.01, 1, 1e-8]);
});
