import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { ControllerContext } from '../controller/ControllerContext';
import { findRoom } from './changeRoom';
import { isUserSeated } from './presence';

/**
 * At which table of each tournament the player sits. He may be watching another one, and be moved to it: then the
 * server has nothing to open there, and says no more of his old table.
 */
export class TournamentSeats {
  /** Room ids, by tournament. */
  private readonly seats = new Map<string, string>();

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.account.atEnd(() => this.seats.clear());
  }

  find(tournamentId: string): string | undefined {
    return this.seats.get(tournamentId);
  }

  /** To be called whenever a record may show the player in a seat that he didn't have. */
  observe(roomId: string): void {
    const { model, names, operations } = this.context;
    const { user } = model.getState();
    const room = findRoom(model, roomId);
    const tournamentId = room && names.findTournamentOfRoom(room);
    if (!tournamentId || !isUserSeated(room, user.id)) return;
    if (this.seats.get(tournamentId) === roomId) return;

    const formerRoomId = this.seats.get(tournamentId);
    this.seats.set(tournamentId, roomId);
    const isFormer = (other: IJoinedRoomState): boolean =>
      other !== room &&
      // Its record may be newer than the move, and show him no longer.
      (other.roomId === formerRoomId || isUserSeated(other, user.id));
    for (const former of names.listTables(tournamentId).filter(isFormer))
      operations.moveToWatchedTable(former.roomId, roomId);
  }
}
