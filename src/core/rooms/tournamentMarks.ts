import { toIdentifier, toRecord } from '../../protocol/values';

/**
 * Whether anything marks a table as a tournament's: its record, its entry in the lobby, or a message about it. Servers
 * do it in several ways, and seldom in all of them.
 */
export function isOfTournament(table: unknown): boolean {
  const { isTournament, isTournamentTable, tournamentGameId, tournamentId } = toRecord(table);
  return Boolean(isTournament || isTournamentTable) || isId(tournamentGameId) || isId(tournamentId);
}

/** Also true where only the chips tell it: no money lies on such a table. */
export function isTournamentChipRoom(table: unknown): boolean {
  return isOfTournament(table) || toRecord(table).currencyType === 'tournament_chips';
}

/** The tournament of a table, by the id that its lobby and its ranking go by. */
export function getTournamentId(table: { tournamentGameId?: string; tournamentId?: string }): string | undefined {
  return table.tournamentGameId || table.tournamentId;
}

/** Undefined at a cash table, whatever ids its record carries. */
export function getTournamentOfTable(
  table: Parameters<typeof getTournamentId>[0] & { isTournamentTable?: boolean },
): string | undefined {
  return table.isTournamentTable ? getTournamentId(table) : undefined;
}

function isId(value: unknown): boolean {
  return Boolean(toIdentifier(value)?.trim());
}
