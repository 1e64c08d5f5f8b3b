/*
 * Pins the number of decimals that a table's amounts get from its stakes and its stated precision,
 * and the fixed answer for a tournament.
 */
import { expect, it } from 'vitest';
import { getTableCurrency } from './tableCurrency';

const room = { isTournamentTable: false, currencyType: 'crypto', currency: 'SOL' };

// A stated precision can raise what the stakes need but not lower it: for 0.001 a stated 2 still
// gives 3, while 9 gives 9. A stated 18 ends at 12.
it.each([
  [{}, 2],
  [{ smallBlind: 0.001, bigBlind: 0.002 }, 3],
  [{ smallBlind: 0.001, bigBlind: 0.002, currencyPrecision: 2 }, 3],
  [{ smallBlind: 0.001, bigBlind: 0.002, currencyPrecision: 9 }, 9],
  [{ ante: 0.00025 }, 5],
  [{ currencyPrecision: 18 }, 12],
])('amounts of a table with %o have %d decimals', (terms, currencyPrecision) => {
  expect(getTableCurrency({ ...room, ...terms })).toEqual({
    currencyType: 'crypto',
    currency: 'SOL',
    currencyPrecision,
  });
});

it('knows that a tournament plays for whole chips', () => {
  const chips = { currencyType: 'tournament_chips', currency: '', currencyPrecision: 0 };
  // The tournament id decides alone here: the flag is still false and the room still names SOL.
  expect(getTableCurrency({ ...room, smallBlind: 0.5, tournamentId: 't1' })).toEqual(chips);
});
