import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { ControllerContext } from '../controller/ControllerContext';
import type { TournamentNames } from '../names/KnownNames';
import { changeRoom, findRoom } from './changeRoom';
import { endElimination, hasChips, isUserSeated } from './presence';
import { getTournamentId } from './tournamentMarks';

/**
 * Notices when the player sits at another table of his tournament. He may have watched it, and be moved to it: then the
 * server has nothing to open there, and says no more of his old table.
 */
export class TournamentSeats {
  constructor(private readonly context: ControllerContext) {}

  /**
   * To be called whenever a record may show the player in another seat, or with other chips, than the former one.
   * `isNextHand`: it shows a hand that began after the former one.
   */
  observe(roomId: string, isNextHand = false): void {
    const { model, names, operations } = this.context;
    const { user } = model.getState();
    const room = findRoom(model, roomId);
    if (!room?.isTournamentTable) return;
    const tournament = names.nameTournamentOfTable(room);
    if (!getTournamentId(tournament)) return;
    this.judgeElimination(room, tournament, isNextHand);
    if (!isUserSeated(room, user.id)) return;
    const formerRoomId = names.noteSeat(tournament, roomId);
    if (formerRoomId === roomId) return;
    const isFormer = (other: IJoinedRoomState): boolean =>
      other.roomId !== roomId &&
      // Its record may be newer than the move, and show him no longer.
      (other.roomId === formerRoomId || isUserSeated(other, user.id));
    for (const former of names.listTables(tournament).filter(isFormer))
      operations.moveToWatchedTable(former.roomId, roomId);
  }

  /** Who has chips is not out, whatever was said before. */
  private judgeElimination(room: IJoinedRoomState, tournament: TournamentNames, isNextHand: boolean): void {
    const { model, names, operations } = this.context;
    const { earlyElimination, roomId } = room;
    if (hasChips(room, model.getState().user.id)) {
      // The table may still show the hand in which he loses them.
      if (earlyElimination && !isNextHand) return;
      // The winner keeps his chips.
      if (!room.tournamentEndedInfo) operations.forgetTournamentPlace(getTournamentId(tournament)!);
      // All his tables there were told that he was out.
      for (const table of names.listTables(tournament)) changeRoom(model, table.roomId, endElimination);
    } else if (earlyElimination) {
      changeRoom(model, roomId, (told) => ({ ...told, earlyElimination: null }));
      operations.handleTournamentEliminationStatus(earlyElimination);
    }
  }
}
