import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { ControllerContext } from '../controller/ControllerContext';
import { findRoom } from './changeRoom';
import { isUserSeated } from './presence';
import { getTournamentOfTable } from './tournamentMarks';

/**
 * At which table of each tournament the player sits. He may be watching another one, and be moved to it: then the
 * server has nothing to open there, and says no more of his old table.
 */
export class TournamentSeats {
  /** Room ids, by tournament. */
  private readonly seats = new Map<string, string>();

  constructor(private readonly context: ControllerContext) {}

  find(tournamentId: string): string | undefined {
    return this.seats.get(tournamentId);
  }

  /** To be called whenever a record may show the player in a seat that he didn't have. */
  observe(roomId: string): void {
    const { model, operations } = this.context;
    const { joinedRooms, user } = model.getState();
    const room = findRoom(model, roomId);
    const tournamentId = room && getTournamentOfTable(room);
    if (!tournamentId || !isUserSeated(room, user.id)) return;
    if (room.isTableClosed) operations.expectTournamentResult(roomId);
    if (this.seats.get(tournamentId) === roomId) return;

    const formerRoomId = this.seats.get(tournamentId);
    this.seats.set(tournamentId, roomId);
    const isFormer = (other: IJoinedRoomState): boolean =>
      other !== room &&
      getTournamentOfTable(other) === tournamentId &&
      // Its record may be newer than the move, and show him no longer.
      (other.roomId === formerRoomId || isUserSeated(other, user.id));
    for (const former of joinedRooms.filter(isFormer)) operations.moveToWatchedTable(former.roomId, roomId);
  }
}
