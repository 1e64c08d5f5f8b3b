import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { toIdentifier, toRecord, toText } from '../../protocol/values';
import { isOnline } from '../model/AppState';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RejoiningOperations } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';
import { isPlaceUnread, isUserSeated } from './presence';
import type { ProtocolMemory } from './ProtocolMemory';
import type { SnapshotRequests } from './SnapshotRequests';

/** In the code or the reason of a refusal. Whatever else the server says may pass. */
const FINAL_REFUSALS: readonly unknown[] = ['ROOM_NOT_FOUND', 'TOURNAMENT_NOT_FOUND'];
/** Until a refused table is asked for once more. After the last time it goes. */
const WAITS_MS = [2000, 4000, 8000, 16_000];
/** The server's word on where the player sits now, or how his tournament ended, comes right behind the refusal. */
const TOURNAMENT_NEWS_MS = 1500;
const UNNAMED_REFUSAL_MS = 2000;
/** The question or its answer was lost by then. */
const LONGEST_ANSWER_MS = 15_000;
const NOTICE_MS = 10_000;

/** Takes the joined tables up again when a lost link is back, and removes those that the server no longer has. */
export class RejoiningTables implements RejoiningOperations {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly requests: SnapshotRequests,
  ) {}

  readonly rejoinTables = (): void => {
    for (const room of this.context.model.getState().joinedRooms) this.rejoin(room);
  };

  readonly rejoinTable = (roomId: string): void => {
    const room = findRoom(this.context.model, roomId);
    if (room) this.rejoin(room);
  };

  /** False when the table isn't joined: it was refused to somebody who wanted to open it. */
  readonly handleRejoinRefusal = (answer: unknown): boolean => {
    const { code, reason, roomId: id } = toRecord(answer);
    const roomId = toIdentifier(id);
    if (!roomId) {
      this.findRefusedTable();
      return false;
    }
    const room = findRoom(this.context.model, roomId);
    const isFinal = [code, reason].some((word) => FINAL_REFUSALS.includes(toText(word)?.toUpperCase()));
    // A table that plays on was only asked for once too often.
    if (room && !this.memory.cacheOf(roomId)) this.refuse(room, isFinal);
    return room !== undefined;
  };

  readonly handleRejoinFailed = (data: unknown): void => {
    const { operations, texts } = this.context;
    const { message: reason, roomId } = toRecord(data);
    const message = toText(reason)
      ? texts.t('Notifications:room.rejoinFailed', { message: reason })
      : texts.t('Notifications:room.rejoinFailedUnknown');
    operations.tell({ message, roomId: toText(roomId), urgency: 'blocking' });
    this.handleRejoinRefusal(data);
  };

  /** Several have been asked for. The server gives back those that it doesn't mean, and is asked for the others again. */
  private findRefusedTable(): void {
    for (const roomId of this.context.names.requests.listAwaitedTables()) {
      this.afterSilence(roomId, UNNAMED_REFUSAL_MS, (room) => this.refuse(room, false));
    }
  }

  /** Its callbacks wait for the server, perhaps longer than the player may see the table: they hold only its id. */
  private rejoin(room: IJoinedRoomState): void {
    const { connection, lifetimes, names, operations } = this.context;
    const { roomId, isPasswordProtected, hasPasswordAccess } = room;
    const gameId = names.findTournamentOfRoom(room);
    const join = (options?: { requestId: string }): void => {
      connection.joinRoom(roomId, options);
      this.afterSilence(roomId, LONGEST_ANSWER_MS, (unanswered) => this.refuse(unanswered, false));
      // The first time it was lost with its link, or heard before the join.
      if (this.memory.of(roomId).isLeaving) connection.leaveRoom(roomId);
    };
    if (!gameId) {
      join();
      return;
    }
    const tournamentName = room.tournamentName || room.name;
    const isSameLink = lifetimes.link.capture();
    operations.sendWithTournamentAccess(
      { kind: 'reconnectRoom', gameId, roomId, tournamentName, isPasswordProtected, hasPasswordAccess },
      (requestId) => join({ requestId }),
      () => {
        // The server has asked for the tournament's password. If it turns out that the player may sit there after all,
        // nobody else would bring him back.
        const isWaiting = isSameLink() && !this.memory.cacheOf(roomId);
        if (!isWaiting || !findRoom(this.context.model, roomId)) return;
        this.suspend(roomId);
        this.tryAgain(roomId);
      },
    );
  }

  private refuse(room: IJoinedRoomState, isFinal: boolean): void {
    const { roomId } = room;
    this.suspend(roomId);
    if (!isFinal) {
      this.tryAgain(roomId);
      return;
    }
    const remove = (): void => this.remove(roomId, 'Notifications:room.closed');
    const isPlaying = room.isTournamentTable && isUserSeated(room, this.context.model.getState().user.id);
    if (isPlaying) this.afterSilence(roomId, TOURNAMENT_NEWS_MS, remove);
    else remove();
  }

  /** Nothing more comes from the table. While it seemed to wait for the player, no other one would be raised. */
  private suspend(roomId: string): void {
    this.requests.forget(roomId);
    this.memory.noteRefusal(roomId);
    changeRoom(this.context.model, roomId, (room) => ({
      ...room,
      activePlayerId: null,
      availableActions: null,
      turnId: undefined,
      actionRequestId: undefined,
    }));
  }

  private tryAgain(roomId: string): void {
    const table = this.memory.of(roomId);
    const waitMs = WAITS_MS[table.retries];
    table.retries += 1;
    if (waitMs === undefined) this.remove(roomId, 'Notifications:room.unreachable');
    else this.afterSilence(roomId, waitMs, (room) => this.rejoin(room));
  }

  /** Unless the table has come back by then, is gone, or belongs to another link. */
  private afterSilence(roomId: string, waitMs: number, act: (room: IJoinedRoomState) => void): void {
    const { lifetimes, model, timers } = this.context;
    const table = this.memory.of(roomId);
    const isSameLink = lifetimes.link.capture();
    timers.setTimeout(() => {
      const room = findRoom(model, roomId);
      if (room && isSameLink() && isOnline(model.getState()) && this.memory.of(roomId) === table && !table.cache)
        act(room);
    }, waitMs);
  }

  private remove(roomId: string, reason: string): void {
    const { model, money, operations, texts } = this.context;
    const room = findRoom(model, roomId);
    if (!room) return;
    if (room.showTournamentWinModal || isPlaceUnread(room)) {
      // Nothing more is to come: what it shows can be read and closed.
      changeRoom(model, roomId, (shown) => ({ ...shown, isTableClosed: true, isUnconfirmed: false }));
      return;
    }
    // While the table still says which seat was paid for.
    money.requestDurableCashRecovery(roomId);
    if (money.isQuickJoinRoom(roomId)) money.requestQuickJoinStatus();
    operations.tell({
      message: texts.t(reason, { name: room.name }),
      roomId,
      variant: 'warning',
      autoHideDuration: NOTICE_MS,
      urgency: 'important',
      isLastWord: true,
    });
    operations.removeLeftRoom(roomId);
  }
}
