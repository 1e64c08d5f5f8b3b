import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { ControllerContext } from '../controller/ControllerContext';
import { changeRoom, findRoom } from './changeRoom';
import { endElimination, hasChips, isUserSeated } from './presence';

/**
 * Notices when the player sits at another table of his tournament. He may have watched it, and be moved to it: then the
 * server has nothing to open there, and says no more of his old table.
 */
export class TournamentSeats {
  constructor(private readonly context: ControllerContext) {}

  /** To be called whenever a record may show the player in a seat, or with chips, that he didn't have in the former one. */
  observe(roomId: string, formerRecord?: IJoinedRoomState): void {
    const { model, names, operations } = this.context;
    const { user } = model.getState();
    const room = findRoom(model, roomId);
    const tournamentId = room && names.findTournamentOfRoom(room);
    if (!tournamentId || !isUserSeated(room, user.id)) return;
    // All his tables there were told that he was out.
    if (hasChips(room, user.id) && !hasChips(formerRecord, user.id)) {
      for (const table of names.listTables(tournamentId)) changeRoom(model, table.roomId, endElimination);
    }
    const formerRoomId = names.noteSeat(tournamentId, roomId);
    if (formerRoomId === roomId) return;
    const isFormer = (other: IJoinedRoomState): boolean =>
      other.roomId !== roomId &&
      // Its record may be newer than the move, and show him no longer.
      (other.roomId === formerRoomId || isUserSeated(other, user.id));
    for (const former of names.listTables(tournamentId).filter(isFormer))
      operations.moveToWatchedTable(former.roomId, roomId);
  }
}
