import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import { AppSection } from '../../core/model/AppSection';
import { findRoom } from '../../core/rooms/changeRoom';
import { JoinedRoomStateFactory } from '../../core/rooms/JoinedRoomStateFactory';
import { findPlayer, isPlayedFor, isUserSeated } from '../../core/rooms/presence';
import { getTournamentId } from '../../core/rooms/tournamentMarks';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { toRecord } from '../../protocol/values';

/** The player sees his new table before he reads about it. */
const NOTICE_DELAY_MS = 200;

/** The server evens out a tournament's tables and takes the player, with his window, to another one. */
export class TableMoves implements Partial<TournamentOperations> {
  constructor(private readonly context: ControllerContext) {}

  readonly handleTournamentTableMove = (state: unknown): void => {
    const { names, operations } = this.context;
    const tournament = names.nameTournamentOfTable(state);
    if (!getTournamentId(tournament)) {
      console.error('[Tournament Move] Missing tournament identity on joinInClient payload:', state);
    }
    const old = names.findTable(tournament);
    if (!old) {
      operations.handleFirstRoomJoin(toRecord(state), true);
      return;
    }
    try {
      this.move(old, state as object);
    } catch (error) {
      console.error('[Tournament Move] Error in handleTournamentTableMove:', error);
      throw error;
    }
  };

  readonly moveToWatchedTable = (fromRoomId: string, toRoomId: string): void => {
    const { connection, model, operations, timers } = this.context;
    const former = findRoom(model, fromRoomId);
    if (!former) return;
    const isShown =
      operations.getSingleViewRoomId() === fromRoomId && operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    // The link was renewed after the move, and has made him a spectator there.
    if (!isUserSeated(former, model.getState().user.id)) connection.leaveRoom(fromRoomId);
    if (isShown) operations.handleAlreadyInRoom(toRoomId);
    operations.removeLeftRoom(fromRoomId);
    timers.setTimeout(() => this.tell(toRoomId), NOTICE_DELAY_MS);
  };

  private move(old: IJoinedRoomState, state: object): void {
    const { operations, windows } = this.context;
    const isOther = old.roomId !== toRecord(state).roomId;
    if (isOther) operations.invalidateTournamentAccessUiIntents(old.roomId);
    const room = JoinedRoomStateFactory.createFromServerRequest(state);
    if (!room.roomId || !room.gameId) {
      console.error('[Tournament Move] Invalid new room state:', room);
      return;
    }
    const followsView = this.comesToMainView(old, room);
    // Before the records change: else the old table's window would close with it.
    if (isOther) windows.transferWindow(old.roomId, room.roomId);
    this.replaceTable(old, room, followsView);
    this.context.timers.setTimeout(() => this.tell(room.roomId), NOTICE_DELAY_MS);
    if (!followsView) return;
    operations.leaveTransientLobby(operations.getLobbyTypeFromSection(operations.getCurrentSection()));
    if (!operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW)) {
      operations.setSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    }
  }

  /** Where the old table stood. Another one in the main view goes on there while it waits for the player. */
  private comesToMainView(old: IJoinedRoomState, room: IJoinedRoomState): boolean {
    const { isMobileLayout, operations, windows } = this.context;
    const { roomId } = old;
    if (operations.getSingleViewRoomId() !== roomId && this.needsNobody(old, room)) return false;
    if (isMobileLayout) return !operations.isPlayerDeciding(roomId);
    const isTableShown = operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    return isTableShown && !windows.hasWindow(roomId) && !operations.isPlayerDeciding(roomId);
  }

  /** Where he sits out or has no chips he isn't waited for, and may be busy elsewhere. */
  private needsNobody(old: IJoinedRoomState, room: IJoinedRoomState): boolean {
    const { id } = this.context.model.getState().user;
    return isPlayedFor(old, id) || findPlayer(room, id)?.balance === 0;
  }

  /** In one change: at no moment are there two tables, or none. */
  private replaceTable(old: IJoinedRoomState, room: IJoinedRoomState, followsView: boolean): void {
    const { model, operations } = this.context;
    const next = { ...room, isHeldBack: old.isHeldBack };
    model.setState(
      ({ joinedRooms, user }) => ({
        joinedRooms: [...joinedRooms.filter(({ roomId }) => roomId !== old.roomId && roomId !== room.roomId), next],
        ...(followsView && { user: { ...user, singleViewRoomId: room.roomId } }),
      }),
      () => operations.completeRoomSnapshotCommit(room),
    );
  }

  private tell(roomId: string): void {
    const { operations, texts } = this.context;
    const message = texts.t('Notifications:tournament.movedToNewTable');
    operations.tell({ message, type: 'TOURNAMENT_INFO', scope: 'room', roomId });
  }
}
