/*
 * Pins down how amounts, times, results and names from the server are written, using the English
 * texts. The cases lean towards the edges: missing values, tiny amounts, rounding residue and
 * names without a text of their own.
 */
import { expect, it } from 'vitest';
import { readEnglishTexts } from '../../../i18n/testing/readEnglishTexts';
import {
  cashHandNet,
  formatHistoryDateTime,
  formatHistoryMoney,
  historyActionLabel,
  historyRoundLabel,
  tournamentStatusStyle,
} from './historyFormat';
import { readCashHand } from './readHistory';

const t = readEnglishTexts('History', 'GameRoom', 'Tournament', 'TurnActionControls');

// Small amounts keep the digits that two decimals would hide, as 0.004 does, while 1.239 dollars
// is rounded to $1.24. The code may come in either case, and a missing amount gives a dash
// whatever the currency.
it.each([
  { amount: -1234.5, currency: 'usdt', text: '-$1,234.50' },
  { amount: 0.5, currency: 'btc', text: '0.50 BTC' },
  { amount: 0.0042, currency: 'BTC', text: '0.0042 BTC' },
  { amount: 1.2345, currency: 'BTC', text: '1.2345 BTC' },
  { amount: 1234567.891, currency: 'SHIB', text: '1,234,567.89 SHIB' },
  { amount: 0.004, currency: 'USDT', text: '$0.004' },
  { amount: 1.239, currency: 'USD', text: '$1.24' },
  { amount: -0.5, currency: null, text: '-0.50' },
  { amount: null, currency: 'USD', text: '—' },
])('writes $amount in $currency as $text', ({ amount, currency, text }) => {
  expect(formatHistoryMoney(amount, currency)).toBe(text);
});

it("writes times as the player's clock shows them", () => {
  // Built from local parts, so the expected text holds in any time zone; the number and the ISO
  // string name the same instant.
  const time = new Date(2025, 2, 7, 21, 5);
  expect(formatHistoryDateTime(time.getTime())).toBe('2025, Mar 7 09:05 PM');
  expect(formatHistoryDateTime(time.toISOString())).toBe('2025, Mar 7 09:05 PM');
  expect(formatHistoryDateTime('yesterday')).toBe('—');
});

it('counts no hand as won or lost for the inexactness of sums', () => {
  const netOf = (user: object) => cashHandNet(readCashHand({ user }));
  // The raw difference is about -5.6e-17 and rounds to negative zero. toBe(0) tells that from
  // zero, so the comparison is made with === instead.
  expect(netOf({ balanceBefore: 0.1 + 0.2, balanceAfter: 0.3 }) === 0).toBe(true);
  expect(netOf({ balanceBefore: 5, balanceAfter: 7.5 })).toBe(2.5);
  expect(netOf({ balanceBefore: 5, balanceAfter: 7.5, netAmount: 2 })).toBe(2);
  expect(netOf({ balanceAfter: 7.5 })).toBeNull();
});

it('shows what it has no word for', () => {
  expect(historyRoundLabel('dealing', t)).toBe('Preflop');
  expect(historyRoundLabel('run_it_twice', t)).toBe('RUN IT TWICE');
  // Every plain object inherits a "constructor", so a careless lookup would find a function here
  // instead of no text.
  expect(historyRoundLabel('constructor', t)).toBe('CONSTRUCTOR');
  expect(historyActionLabel('all_in', t)).toBe('All In');
  expect(tournamentStatusStyle('canceled', t).label).toBe('Cancelled');
  expect(tournamentStatusStyle('Paused', t).label).toBe('Paused');
});
