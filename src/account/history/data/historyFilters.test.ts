/*
 * Checks the way from a typed form to the filters that are sent, for cash games and tournaments.
 * Most cases run the conversion and then compactHistoryFilters, as the queries do, so they compare
 * what is left after empty values are dropped.
 */
import { expect, it } from 'vitest';
import {
  cashHistoryFilterDefaults,
  chooseGameType,
  toCashHistoryFilters,
  type CashHistoryFilterForm,
} from './cashHistoryFilters';
import { compactHistoryFilters, toDecimal, toWholeNumber } from './filterValues';
import { toTournamentHistoryFilters, tournamentHistoryFilterDefaults } from './tournamentHistoryFilters';

/**
 * Fills the untouched form with the given fields, so each case names just what the player changed.
 */
const cashFilters = (typed: Partial<CashHistoryFilterForm>) =>
  compactHistoryFilters(toCashHistoryFilters({ ...cashHistoryFilterDefaults, ...typed }));

it('sends no filter for a form that nobody has touched', () => {
  expect(cashFilters({})).toBeNull();
  expect(compactHistoryFilters(toTournamentHistoryFilters(tournamentHistoryFilterDefaults))).toBeNull();
});

// Zero must survive as a filter, while "abc", "soon" and blanks vanish. A date and time without a
// zone is read as local time, hence the expected value built from local parts, where month 2 is
// March.
it('reads what was typed, and leaves out what says nothing', () => {
  expect(
    cashFilters({
      roomNameContains: '  Oak ',
      result: 'WIN',
      minNetAmount: '1e3',
      maxNetAmount: 'abc',
      minAnte: '0',
      maxAnte: ' ',
      startTimeFrom: '2026-03-07T21:05',
      startTimeTo: 'soon',
    }),
  ).toEqual({
    roomNameContains: 'Oak',
    result: 'WIN',
    minNetAmount: 1000,
    minAnte: 0,
    startTimeFrom: new Date(2026, 2, 7, 21, 5).getTime(),
  });
  // The false of rebuyEnabled has to stay, because it filters just as true does.
  const form = { ...tournamentHistoryFilterDefaults, minMaxPlayers: ' 12abc ', maxMaxPlayers: 'abc', minBuyIn: '2.5' };
  const filters = toTournamentHistoryFilters({ ...form, status: 'cancelled', rebuyEnabled: 'FALSE' });
  expect(compactHistoryFilters(filters)).toEqual({
    statusIn: ['CANCELLED'],
    minMaxPlayers: 12,
    minBuyIn: 2.5,
    rebuyEnabled: false,
  });
});

// The minus sign of the fifth row is the typographic one, which toDecimal strips before reading
// the amount and then applies by negating 12.5.
it.each([
  ['1,500', 1500, 1500],
  ['1.500', 1500, 1500],
  ['١٥٠٠', 1500, 1500],
  ['1,5', 1.5, 1],
  ['−$12.50', -12.5, undefined],
  ['-', undefined, undefined],
])('reads %j as an amount of %j and a count of %j', (text, amount, count) => {
  expect([toDecimal(text), toWholeNumber(text)]).toEqual([amount, count]);
});

it("asks for Hold'em hands in dollars, whatever currency was chosen before", () => {
  const texas = { gameType: 'TEXAS', currency: 'USD', currencyType: 'FIAT' };
  expect(cashFilters({ gameType: 'texas', currency: 'BTC', currencyType: 'CRYPTO' })).toEqual(texas);
  // Goes through Hold'em and out again to show that its dollars don't stay behind as a filter.
  const back = chooseGameType(chooseGameType(cashHistoryFilterDefaults, 'texas'), 'aof');
  expect(compactHistoryFilters(toCashHistoryFilters(back))).toEqual({ gameType: 'AOF' });
});
