/*
 * Decides from a table's type names and tournament marks whether chances are shown there. Names
 * are compared in lower case without spaces, underscores or hyphens, so "All-Or-Fold" is found as
 * "allorfold".
 */
import { isOfTournament } from '../../core/rooms/tournamentMarks';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

type TableKind = Partial<
  Pick<
    IJoinedRoomState,
    'type' | 'gameType' | 'isTournamentTable' | 'isFinalTournamentTable' | 'tournamentId' | 'tournamentGameId'
  >
> & { isTournament?: boolean };

/** Chances are shown at hold'em tables, and at all-in-or-fold tables outside tournaments. */
export function supportsAllInEquity(room: TableKind | null | undefined): boolean {
  if (!room) return false;
  // The second name counts only where the first one names neither game.
  const game = readGame(room.type) ?? readGame(room.gameType);
  return game === 'texas' || (game === 'aof' && !isTournament(room));
}

function readGame(name: string | null | undefined): 'texas' | 'aof' | null {
  const text = clean(name);
  // Tested before hold'em: "AOF Holdem" becomes "aofholdem", which would otherwise pass as texas
  // and skip the tournament test.
  if (text.startsWith('aof') || text.includes('allorfold')) return 'aof';
  return text.includes('texas') || text.includes('holdem') ? 'texas' : null;
}

function isTournament(room: TableKind): boolean {
  return (
    isOfTournament(room) ||
    room.isFinalTournamentTable === true ||
    /tournament|mtt/.test(`${clean(room.type)} ${clean(room.gameType)}`)
  );
}

function clean(name: string | null | undefined): string {
  return (name ?? '').toLowerCase().replace(/[\s_-]/g, '');
}
