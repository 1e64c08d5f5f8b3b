import { expect, it } from 'vitest';
import { getTableCurrency } from './tableCurrency';

it('knows what a table plays for', () => {
  const bnb = { currencyType: 'crypto', currency: 'bnb' };
  const room = { isTournamentTable: false, ...bnb };
  expect(getTableCurrency(room)).toEqual(bnb);
  expect(getTableCurrency({ ...room, tournamentId: 't1' })).toEqual({ currencyType: 'tournament_chips', currency: '' });
});
