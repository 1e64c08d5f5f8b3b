/*
 * Turns the state of a tournament and one of its tables into snapshot fields, with cents converted
 * to dollars.
 */
import type { RoomServerState } from '../../src/protocol/room';
import { toDollars } from '../ground/money';
import type { Table } from '../tables/Table';
import { describeExtraInformation } from './extraInformation';
import type { Tournament } from './Tournament';

/** What a table's snapshot says about its tournament. */
export function describePlay(tournament: Tournament, table: Table): RoomServerState {
  // A break that has begun shows as a pause once this table's hand is over, so tables can differ
  // for a while.
  const { currentBreak, isFinalTable } = tournament;
  // A table missing from the tournament's list is reported as closed.
  const isInPlay = tournament.tables.some((entry) => entry.table === table);
  return {
    isFinalTournamentTable: isFinalTable,
    isTournamentStarting: tournament.phase === 'running' && tournament.handsPlayed === 0 && table.hand === null,
    isPausedForTableOperation: currentBreak !== null && table.hand === null,
    isTableClosed: !isInPlay,
    prizePool: toDollars(tournament.prizePool),
    guaranteedPrizePool: toDollars(tournament.guaranteedMoney),
    tournamentExtraInformation: describeExtraInformation(tournament, table.clock.now()),
  };
}
