/*
 * Checks which currencies the cash filter offers for a game and currency type, and how the chosen
 * one is found among them.
 */
import { expect, it } from 'vitest';
import type { CashHistoryFilterForm } from '../data/cashHistoryFilters';
import { findChosenCurrency, offerCurrencies } from './currencyChoice';

const option = (currency: string, currencyType: string) => ({ currency, currencyType, baseCurrency: null });
const eur = option('EUR', 'FIAT');
const usd = option('USD', 'FIAT');
const btc = option('BTC', 'CRYPTO');

/**
 * Nothing chosen; each case below overrides only what it is about.
 */
const any = { gameType: 'all', currency: '', currencyType: 'ANY' } as const;

// Fiat comes down to one currency: USD where it is there, otherwise EUR in the fourth case, and
// USD again for an empty answer. Crypto has no such stand-by. Texas offers USD even when the
// answer holds only EUR and BTC.
it.each<{ options: object[]; filter: Partial<CashHistoryFilterForm>; offered: string[] }>([
  { options: [usd, eur, btc], filter: {}, offered: ['BTC', 'EUR', 'USD'] },
  { options: [usd, eur, btc], filter: { currencyType: 'CRYPTO' }, offered: ['BTC'] },
  { options: [usd, eur, btc], filter: { currencyType: 'FIAT' }, offered: ['USD'] },
  { options: [eur, btc], filter: { currencyType: 'FIAT' }, offered: ['EUR'] },
  { options: [], filter: { currencyType: 'FIAT' }, offered: ['USD'] },
  { options: [], filter: { currencyType: 'CRYPTO' }, offered: [] },
  { options: [eur, btc], filter: { gameType: 'texas' }, offered: ['USD'] },
])('offers $offered for $filter', ({ filter, offered, options }) => {
  const list = offerCurrencies(options as (typeof usd)[], { ...any, ...filter });
  expect(list.map(({ currency }) => currency)).toEqual(offered);
});

// The form says crypto, yet the fiat USD is found, and as the very object that was offered.
it('shows a chosen currency under whichever type it is offered', () => {
  expect(findChosenCurrency([btc, usd], { ...any, currency: 'USD', currencyType: 'CRYPTO' })).toBe(usd);
  expect(findChosenCurrency([btc, usd], any)).toBeUndefined();
});
