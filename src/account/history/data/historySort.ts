/**
 * Keeps a list's sort in the client's own column names and translates it into the server's. A list
 * holds a HistorySort; toggleHistorySort derives the next one from a click without changing the
 * old one, and the two converters look the column up in a table of server field names, so 'pl'
 * descending becomes netAmount with 'DESC'.
 */
export type CashHistoryColumn = 'room' | 'type' | 'blinds' | 'pot' | 'date' | 'pl';
export type TournamentHistoryColumn = 'name' | 'status' | 'pos' | 'buyin' | 'date' | 'prize';

export interface HistorySort<Column extends string> {
  column: Column;
  direction: 'asc' | 'desc';
}

/** The server sorts; what it sends keeps its order. */
export interface HistorySortVariables {
  sortBy: string;
  sortDirection: 'ASC' | 'DESC';
}

/**
 * The Record type makes a column without a server field fail to compile.
 */
const cashHistorySortFields: Record<CashHistoryColumn, string> = {
  room: 'roomName',
  type: 'gameType',
  blinds: 'blindsBig',
  pot: 'pot',
  date: 'startedAt',
  pl: 'netAmount',
};

const tournamentHistorySortFields: Record<TournamentHistoryColumn, string> = {
  name: 'name',
  status: 'status',
  pos: 'position',
  buyin: 'buyIn',
  date: 'startTime',
  prize: 'prize',
};

export const latestFirst = { column: 'date', direction: 'desc' } as const;

/** A second click on a column turns its order round. */
export function toggleHistorySort<Column extends string>(
  sort: HistorySort<Column>,
  column: Column,
): HistorySort<Column> {
  // Only a descending current column turns to ascending. From date/desc a click on date gives
  // date/asc, the next one date/desc again; a click on pot gives pot/desc whatever came before.
  const isTurned = sort.column === column && sort.direction === 'desc';
  return { column, direction: isTurned ? 'asc' : 'desc' };
}

export function toCashHistorySort({ column, direction }: HistorySort<CashHistoryColumn>): HistorySortVariables {
  return { sortBy: cashHistorySortFields[column], sortDirection: direction === 'asc' ? 'ASC' : 'DESC' };
}

export function toTournamentHistorySort({
  column,
  direction,
}: HistorySort<TournamentHistoryColumn>): HistorySortVariables {
  return { sortBy: tournamentHistorySortFields[column], sortDirection: direction === 'asc' ? 'ASC' : 'DESC' };
}
