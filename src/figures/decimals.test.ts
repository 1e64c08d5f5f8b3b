import { describe, expect, it } from 'vitest';
import { getCurrencyDecimals } from './decimals';

describe('getCurrencyDecimals', () => {
  it.each([
    ['fiat', ' usdt ', 2],
    ['crypto', 'xmr', 12],
    ['crypto', 'BNB', 8],
    ['crypto', 'ETH', 2],
    ['tournament_chips', 'BNB', 0],
    ['fiat', undefined, 2],
  ])('%s %s: %i', (type, currency, decimals) => {
    expect(getCurrencyDecimals(type, currency)).toBe(decimals);
  });
});
