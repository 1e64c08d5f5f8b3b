/*
 * Puts the tournaments of the schedule in order by one column of the grid.
 * `sortScheduleTournaments` looks up how to read that column's value, reads it once for each row
 * and compares the results, with start and name to settle ties. The state column has no natural
 * order, so `scheduleStatusRank` gives it a number. The time and the player are passed in, which
 * keeps the whole sort to one moment.
 */
import type { TournamentRecord } from '../../../protocol/tournament';
import { findByName } from '../../../protocol/values';
import { compareValues } from '../../../ui/sortRows';
import type { GridSort } from '../../../ui/VirtualGrid';
import { getPlayersRemaining, getRegisteredPlayerCount, showsPlayersRemaining } from '../../record/playerCounts';
import { isLateRegistrationOpen, isUserRegisteredForTournament } from '../../record/registration';
import { displayPrizePool } from '../../record/tournamentAmounts';

export const defaultScheduleSort: GridSort = { column: 'startTime', descending: false };

export function isDefaultScheduleSort({ column, descending }: GridSort): boolean {
  return column === defaultScheduleSort.column && !descending;
}

export type ScheduleSortColumn =
  | 'startTime'
  | 'name'
  | 'type'
  | 'buyIn'
  | 'registeredPlayerCount'
  | 'status'
  | 'prizePool';

type ReadValue = (row: TournamentRecord, userId: string, now: number) => string | number;

/**
 * The `Record` type demands an entry here as soon as a column is added to `ScheduleSortColumn`.
 */
const sortValues: Record<ScheduleSortColumn, ReadValue> = {
  // An unreadable start parses to NaN, which would leave the comparison without a consistent
  // answer. As 0 it counts as 1970 and comes first in ascending order.
  startTime: (row) => Date.parse(row.startTime) || 0,
  name: (row) => row.name,
  type: (row) => row.type,
  // Sorts by what a player pays in all: 10 with a fee of 1 counts as 11, behind 10.50 without one.
  buyIn: (row) => (row.buyIn || 0) + (row.entryFee || 0),
  // Picks between the two counts as the players cell does, so the order follows the first figure
  // that is on show.
  registeredPlayerCount: (row) =>
    showsPlayersRemaining(row) ? getPlayersRemaining(row) : getRegisteredPlayerCount(row),
  status: (row, userId, now) => scheduleStatusRank(row, userId, now),
  prizePool: displayPrizePool,
};

/** Equal tournaments stand by start, then by name, earliest and smallest first in either direction. */
export function sortScheduleTournaments(
  rows: readonly TournamentRecord[],
  { column, descending }: GridSort,
  now: number,
  userId: string,
): TournamentRecord[] {
  // `column` is any string as far as `GridSort` goes, so an unknown one sorts by the start.
  const readValue = findByName(sortValues, column) ?? sortValues.startTime;
  // Multiplies the first comparison only. A tie gives 0 in both directions and passes on to start
  // and name, which stay ascending.
  const direction = descending ? -1 : 1;
  return rows
    .map((row) => ({ row, value: readValue(row, userId, now), start: Date.parse(row.startTime) || 0 }))
    .sort(
      (a, b) =>
        direction * compareValues(a.value, b.value) || a.start - b.start || compareValues(a.row.name, b.row.name),
    )
    .map(({ row }) => row);
}

/** The player's own first, then those that he can still enter. */
export function scheduleStatusRank(row: TournamentRecord, userId: string, now: number): number {
  const { status } = row;
  if (status === 'completed') return 7;
  if (status === 'cancelled') return 8;
  // Decided before the ranks below, since registration lifts a tournament to 0 only while it
  // hasn't begun.
  const isUnderWay = status === 'running' || status === 'paused';
  if (!isUnderWay && isUserRegisteredForTournament(row, userId)) return 0;
  // Must come before the test for 'running': a tournament under way that still admits players
  // ranks 1, not 4.
  if (status === 'late_registration' || isLateRegistrationOpen(row, now)) return 1;
  if (status === 'registration' || status === 'scheduled') return 2;
  if (status === 'starting') return 3;
  if (status === 'running') return 4;
  // 6 takes in any status not named above, ahead of completed (7) and cancelled (8).
  return status === 'paused' ? 5 : 6;
}
