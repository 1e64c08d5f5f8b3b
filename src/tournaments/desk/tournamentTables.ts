import type { AppState } from '../../core/model/AppState';
import type { TournamentRecord } from '../../protocol/tournament';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

/** Messages and records name a tournament by its game id, its tournament id, or both. */
export function isTableOf(room: IJoinedRoomState, tournamentId: string | null): boolean {
  if (!room.isTournamentTable || !tournamentId) return false;
  return room.tournamentGameId === tournamentId || room.tournamentId === tournamentId;
}

/** The player's table in the tournament: the one in view, when there are two. */
export function findJoinedTournamentTable(
  { joinedRooms, user }: AppState,
  tournamentId: string | null,
): IJoinedRoomState | undefined {
  const tables = joinedRooms.filter((room) => isTableOf(room, tournamentId));
  return tables.find((room) => room.roomId === user.singleViewRoomId) ?? tables[0];
}

export function isNamed(tournament: TournamentRecord, id: string | null): boolean {
  const { gameId, tournamentGameId, tournamentId } = tournament;
  return Boolean(id) && [gameId, tournamentGameId, tournamentId].includes(id!);
}
