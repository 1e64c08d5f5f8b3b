import type { ControllerContext } from '../controller/ControllerContext';
import type { LeavingOperations } from '../controller/operations';
import { AppSection } from '../model/AppSection';
import { isOnline } from '../model/AppState';
import type { QuickJoinParticipation } from '../model/cashState';
import { findRoom } from './changeRoom';
import { canLeaveRoomImmediately } from './leaveRules';
import type { ProtocolMemory } from './ProtocolMemory';

const NOT_ONLINE = 'GameRoom:notifications.leaveOffline';
const NOT_SAVED = 'GameRoom:notifications.exitNotSaved';

/**
 * Leaves tables, and forgets everything about those that are gone.
 *
 * A table where the player holds no seat closes at once. Any other stays until the server lets him go, which may take as
 * long as the hand. If the server never answers, the table stays as well, and he can leave it once more; after a lost
 * link that is done for him (`RejoiningTables`). Leaving a pool is written down first, and repeated for as long as the
 * server lists him there (`cash/unanswered/patience.ts`).
 */
export class LeavingTables implements LeavingOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
  ) {}

  /** The table goes at once when the player holds no seat there, else when the server has confirmed. */
  readonly requestLeaveRoom = (roomId: string): void => {
    const { connection, model, money, operations } = this.context;
    operations.invalidateTournamentAccessUiIntents(roomId);
    operations.forgetExplicitRoomJoin(roomId);
    const room = findRoom(model, roomId);
    const participation = money.getQuickJoinParticipation(roomId);

    const isReentryClosed = room && money.closeRefusedReentry(room);
    if (isReentryClosed === false) {
      this.reportFailure(roomId);
      return;
    }
    if (isReentryClosed) {
      connection.leaveRoom(roomId);
      this.closeTable(roomId);
      return;
    }
    if (participation?.roomId === roomId && mayHoldSeat(participation)) {
      // He may close the table's window while the link is lost: what is written down is said as soon as it is back.
      const leaveIntentId = money.beginRoomLeave(roomId);
      if (leaveIntentId) connection.leaveRoom(roomId, { leaveIntentId });
      else this.reportFailure(roomId);
      return;
    }
    // A pool's table may list him until the hand is over, though he has given his seat back.
    const isFree = money.isQuickJoinRoom(roomId) || canLeaveRoomImmediately(room, model.getState().user.id);
    connection.leaveRoom(roomId);
    if (isFree) {
      money.noteSeatForgone(roomId);
      this.closeTable(roomId);
    } else if (room) this.memory.of(roomId).isLeaving = true;
  };

  readonly removeJoinedRoom = (roomId: string): void => {
    const { lifetimes, model } = this.context;
    // One that was only asked for is remembered, too.
    if (!findRoom(model, roomId)) lifetimes.table.end(roomId);
    else model.setState(({ joinedRooms }) => ({ joinedRooms: joinedRooms.filter((room) => room.roomId !== roomId) }));
  };

  /** The player is out of the table, and whoever looks at it comes back to a lobby. */
  readonly removeLeftRoom = (roomId: string): void => {
    const { operations } = this.context;
    const wasShown = operations.getSingleViewRoomId() === roomId;
    this.removeJoinedRoom(roomId);
    if (!wasShown) return;
    operations.clearSingleViewRoomId();
    const isLookingAtIt = operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    if (isLookingAtIt) operations.setSection(AppSection.LOBBY_AOF_FIAT);
  };

  private closeTable(roomId: string): void {
    const { operations } = this.context;
    const isShown = operations.getSingleViewRoomId() === roomId;
    this.removeJoinedRoom(roomId);
    if (!isShown) return;
    if (operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW)) operations.setSection(AppSection.LOBBY_HOME);
    else operations.clearSingleViewRoomId();
  }

  /** Leaving a pool must be written down first, and a window whose storage refuses that can't do it. */
  private reportFailure(roomId: string): void {
    const { model, operations, texts } = this.context;
    const message = texts.t(isOnline(model.getState()) ? NOT_SAVED : NOT_ONLINE);
    operations.tell({ message, roomId, variant: 'warning', urgency: 'important' });
  }
}

/** A quick join that was refused or cancelled has no seat to leave, though its table may be shown. */
function mayHoldSeat({ finalLeaveConfirmed, status }: QuickJoinParticipation): boolean {
  return !finalLeaveConfirmed && status !== 'failed' && status !== 'cancelled';
}
