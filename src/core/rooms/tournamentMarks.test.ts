/*
 * Checks the two answers read from a table's record: whether it is a tournament's, and whether
 * tournament chips are played there.
 */
import { expect, it } from 'vitest';
import { isOfTournament, isTournamentChipRoom } from './tournamentMarks';

// An id outweighs a false flag, a blank id counts for nothing, and chips alone settle only the
// second answer.
it.each([
  [{ isTournamentTable: true }, true, true],
  [{ isTournament: true }, true, true],
  [{ tournamentId: 't1' }, true, true],
  [{ isTournamentTable: false, tournamentGameId: 7 }, true, true],
  [{ currencyType: 'tournament_chips' }, false, true],
  [{ isTournamentTable: false, tournamentGameId: null, tournamentId: ' ', currencyType: 'fiat' }, false, false],
  [undefined, false, false],
])('%o is marked as a tournament’s: %s, and plays for its chips: %s', (table, isMarked, isForChips) => {
  expect([isOfTournament(table), isTournamentChipRoom(table)]).toEqual([isMarked, isForChips]);
});
