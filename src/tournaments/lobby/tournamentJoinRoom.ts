import { isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

interface OpenRoomQuery {
  joinedRooms: readonly IJoinedRoomState[];
  tournamentGameId: string | null | undefined;
  userId: string | null | undefined;
  /** Of several, the one that the player looks at. */
  preferredRoomId?: string | null;
}

interface JoinRoomQuery extends OpenRoomQuery {
  /** Where the server says that the player sits. */
  viewerRoomId?: string | null;
}

/** The table of the tournament at which the player sits and still plays. */
export function findOpenTournamentRoom(query: OpenRoomQuery): IJoinedRoomState | null {
  const { joinedRooms, userId } = query;
  const gameId = trim(query.tournamentGameId);
  if (!gameId || !userId) return null;
  const rooms = joinedRooms.filter(
    (room) =>
      (trim(room.tournamentGameId) || trim(room.tournamentId)) === gameId &&
      room.isTableClosed !== true &&
      room.tournamentEliminated !== true &&
      !room.tournamentEliminationTime &&
      isUserSeated(room, userId),
  );
  const preferredId = trim(query.preferredRoomId);
  return rooms.find(({ roomId }) => roomId === preferredId) ?? rooms[0] ?? null;
}

/** The id of the player's own table, or null. */
export function resolveTournamentJoinRoom({ viewerRoomId, ...query }: JoinRoomQuery): string | null {
  return findOpenTournamentRoom(query)?.roomId ?? (trim(viewerRoomId) || null);
}

function trim(id: string | null | undefined): string {
  return typeof id === 'string' ? id.trim() : '';
}
