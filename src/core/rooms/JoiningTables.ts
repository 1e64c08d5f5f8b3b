import { AppSection } from '../model/AppSection';
import type { ControllerContext } from '../controller/ControllerContext';
import type { JoiningOperations } from '../controller/operations';
import { findRoom } from './changeRoom';
import { findDecision } from './presence';

interface QuickJoinAssignment {
  requestId: string;
  /** The table is to be brought to the front as soon as it has a record. */
  focus: boolean;
}

/** Opens a table for the player, or brings it to the front when it is joined already. */
export class JoiningTables implements JoiningOperations {
  /** Tables that the player has asked for and that haven't come. Over a lost link they last as long as their windows. */
  private readonly explicitRoomJoinRequests = new Set<string>();
  private readonly quickJoinAssignments = new Map<string, QuickJoinAssignment>();
  private isShownDetached: ((roomId: string) => boolean) | null = null;

  constructor(private readonly context: ControllerContext) {
    const { account, link, table } = context.lifetimes;
    link.atEnd(() => {
      this.interruptJoins();
      this.quickJoinAssignments.clear();
    });
    account.atEnd(() => {
      for (const roomId of this.explicitRoomJoinRequests) context.windows.releaseReservedWindow(roomId);
      this.explicitRoomJoinRequests.clear();
    });
    table.atEnd((roomId) => {
      this.explicitRoomJoinRequests.delete(roomId);
      this.quickJoinAssignments.delete(roomId);
    });
  }

  readonly joinRoom = (
    roomId: string,
    seatIndex?: number | null,
    requestWindow?: Window | null,
    tournamentGameId?: string,
  ): void => {
    const { operations } = this.context;
    const gameId = tournamentGameId || this.resolveTournamentGameIdForRoom(roomId);
    if (!this.isJoined(roomId, gameId)) {
      this.reserveWindow(roomId, requestWindow);
      this.sendJoin(roomId, seatIndex, gameId);
      return;
    }
    if (!gameId) {
      this.handleAlreadyInRoom(roomId, seatIndex, requestWindow);
      return;
    }
    operations.guardTournamentIntent({ kind: 'openTable', gameId, roomId }, () => {
      // The tournament's password may have taken a while, and the table may be gone.
      if (this.isJoined(roomId, gameId)) this.handleAlreadyInRoom(roomId, seatIndex, requestWindow);
      else this.sendJoin(roomId, seatIndex, gameId);
    });
  };

  readonly resolveTournamentGameIdForRoom = (roomId: string): string | null =>
    this.context.names.findTournamentOfTable({ roomId });

  readonly handleJoinNewRoom = (roomId: string, seatIndex?: number | null, requestId?: string): void => {
    const { connection, isMobileLayout, operations } = this.context;
    this.leaveTransientLobby();
    this.expectExplicitRoomJoin(roomId);
    connection.joinRoom(roomId, requestId ? { requestId } : undefined);
    const showsAnotherTable = !isMobileLayout && operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    if (!showsAnotherTable) operations.setSingleViewRoomId(roomId);
    this.askForSeat(roomId, seatIndex);
  };

  readonly handleAlreadyInRoom = (roomId: string, seatIndex?: number | null, requestWindow?: Window | null): void => {
    const { isMobileLayout, windows } = this.context;
    if (!isMobileLayout && windows.focusWindow(roomId, requestWindow)) return;
    this.switchToRoomInMainView(roomId, seatIndex);
  };

  readonly switchToRoomInMainView = (roomId: string, seatIndex?: number | null): void => {
    const { operations } = this.context;
    this.leaveTransientLobby();
    operations.setSingleViewRoomId(roomId);
    operations.setSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    this.askForSeat(roomId, seatIndex);
  };

  // Tables that come by themselves, at a moment when the player may be deciding elsewhere

  readonly bringToMainView = (roomId: string): void => {
    const { isMobileLayout, operations } = this.context;
    // Should its window be blocked, `DetachedTables` brings it here after all.
    if (!isMobileLayout && this.isShownDetached?.(roomId)) return;
    if (this.isPlayerDeciding(roomId)) operations.updateRoomState({ roomId, state: { isHeldBack: true } });
    else this.switchToRoomInMainView(roomId);
  };

  readonly isPlayerDeciding = (exceptAtRoomId?: string): boolean => {
    const { joinedRooms, user } = this.context.model.getState();
    const room = findDecision(joinedRooms, user);
    return room !== undefined && room.roomId !== exceptAtRoomId;
  };

  // Joins that the player has asked for

  readonly isExplicitRoomJoin = (roomId: string): boolean => this.explicitRoomJoinRequests.has(roomId);

  readonly expectExplicitRoomJoin = (roomId: string): void => {
    this.explicitRoomJoinRequests.add(roomId);
  };

  readonly forgetExplicitRoomJoin = (roomId: string): void => {
    this.explicitRoomJoinRequests.delete(roomId);
  };

  readonly repeatInterruptedJoins = (): void => {
    const { texts, windows } = this.context;
    const joins = [...this.explicitRoomJoinRequests];
    this.explicitRoomJoinRequests.clear();
    for (const roomId of joins) {
      if (!windows.hasReservedWindow(roomId)) continue;
      windows.labelReservedWindow(roomId, texts.t('RoomInformation:loadingRoom'));
      this.sendJoin(roomId, null, this.resolveTournamentGameIdForRoom(roomId));
    }
  };

  // Tables that quick join has found for the player

  readonly registerQuickJoinDetachedPresentation = (isShownDetached: (roomId: string) => boolean): (() => void) => {
    this.isShownDetached = isShownDetached;
    return () => {
      if (this.isShownDetached === isShownDetached) this.isShownDetached = null;
    };
  };

  readonly getQuickJoinAssignment = (roomId: string): QuickJoinAssignment | undefined =>
    this.quickJoinAssignments.get(roomId);

  readonly setQuickJoinAssignment = (roomId: string, assignment: QuickJoinAssignment): void => {
    this.quickJoinAssignments.set(roomId, assignment);
  };

  readonly presentQuickJoinAssignment = (roomId: string): void => {
    const { isMobileLayout, windows } = this.context;
    if (isMobileLayout || !windows.focusWindow(roomId)) this.bringToMainView(roomId);
  };

  /** Which tables have windows of their own; so far nothing here depends on it. */
  readonly setDetachedRooms = (): void => {};

  /** The link has gone, and with it every answer. */
  private interruptJoins(): void {
    const { texts, windows } = this.context;
    for (const roomId of this.explicitRoomJoinRequests) {
      const isWaiting = !this.isJoined(roomId) && windows.hasReservedWindow(roomId);
      if (isWaiting) windows.labelReservedWindow(roomId, texts.t('RoomInformation:waitingForLink'));
      else this.explicitRoomJoinRequests.delete(roomId);
    }
  }

  /** The last tournament's table may still be open, and the next one's have its id. */
  private isJoined(roomId: string, gameId?: string | null): boolean {
    const { model, names } = this.context;
    const room = findRoom(model, roomId);
    const isOther = room && gameId && names.isOfOtherTournament(room, { tournamentGameId: gameId });
    return room !== undefined && !isOther;
  }

  /** At once, while the browser still takes the new window for the player's wish. */
  private reserveWindow(roomId: string, requestWindow?: Window | null): void {
    const { isMobileLayout, windows } = this.context;
    if (isMobileLayout || windows.hasReservedWindow(roomId)) return;
    // The last tournament's table leaves its own to the next one's.
    if (this.isJoined(roomId)) windows.focusWindow(roomId, requestWindow);
    else windows.reserveDetachedWindow(roomId, requestWindow, this.reportSilence);
  }

  private readonly reportSilence = (): void => {
    const { operations, texts } = this.context;
    operations.tell({ message: texts.t('Notifications:room.notOpened'), variant: 'warning', urgency: 'important' });
  };

  private sendJoin(roomId: string, seatIndex: number | null | undefined, gameId: string | null): void {
    if (!gameId) {
      this.handleJoinNewRoom(roomId, seatIndex);
      return;
    }
    const { operations, windows } = this.context;
    operations.sendWithTournamentAccess(
      { kind: 'joinRoom', gameId, roomId },
      (requestId) => this.handleJoinNewRoom(roomId, seatIndex, requestId),
      () => windows.releaseReservedWindow(roomId),
    );
  }

  private leaveTransientLobby(): void {
    const { operations } = this.context;
    operations.leaveTransientLobby(operations.getLobbyTypeFromSection(operations.getCurrentSection()));
  }

  private askForSeat(roomId: string, seatIndex: number | null | undefined): void {
    if (seatIndex != null) this.context.operations.requestSitOptions(roomId, seatIndex);
  }
}
