/*
 * Looks up tables by id, and tournaments by any of their active tables.
 */
import type { TournamentRecord } from '../../protocol/tournament';
import { toList } from '../../protocol/values';
import { ListIndex } from './ListIndex';

interface Table {
  readonly roomId: string;
}

/** Of the player's tables, or the lobby's. */
export const tablesById = new ListIndex<Table>(({ roomId }) => [roomId]);

/**
 * If two tournaments name one table, the earlier in the list wins.
 */
export const tournamentsByTableId = new ListIndex<Pick<TournamentRecord, 'activeRooms'>>(({ activeRooms }) =>
  toList<Table>(activeRooms).map(({ roomId }) => roomId),
);
