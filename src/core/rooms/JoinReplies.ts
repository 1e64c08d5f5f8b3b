import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import { isHandUnchanged, isSameHand } from '../../protocol/sameHand';
import { toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolSnapshot } from '../controller/operations';
import { AppSection } from '../model/AppSection';
import { findRoom } from './changeRoom';
import { JoinedRoomStateFactory, type TableDescription } from './JoinedRoomStateFactory';
import { newHandMemory } from './newHand';
import { readTurnOfState } from './PlayerTurns';
import { findPlayer } from './presence';
import type { PrivateProjection } from './PrivateProjection';
import type { ProtocolMemory } from './ProtocolMemory';
import { isQuickJoinPoolRoom } from './quickJoinPool';
import { getFrameRoomId, readSnapshot, type SnapshotReader, type StateField } from './SnapshotReader';
import type { SnapshotRequests } from './SnapshotRequests';
import { describeTable } from './tableDescription';
import type { TableState } from './tableState';
import { isOfTournament } from './tournamentMarks';
import type { TournamentSeats } from './TournamentSeats';

/** Two of the server's requests within this time are one: the second only brings newer data. */
const SAME_JOIN_MS = 2000;

type JoinMode = 'publicJoin' | 'privateRecovery';

interface JoinReply {
  isPool: boolean;
  /** The player has asked for the table. */
  isExplicit: boolean;
  /** The table comes back after a lost link. The player may be elsewhere by now, and stays there. */
  isRenewed: boolean;
}

/** Turns the server's answers to a join, and the joins that it starts itself, into records of joined tables. */
export class JoinReplies {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly reader: SnapshotReader,
    private readonly projection: PrivateProjection,
    private readonly requests: SnapshotRequests,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  // Answers to a join

  readonly handleRoomJoinSuccessful = (frame: unknown, mode: JoinMode = 'publicJoin'): void => {
    const { connection, isMobileLayout, model, operations, windows } = this.context;
    if (operations.shouldIgnoreExitedQuickJoinHydration(getFrameRoomId(frame, 'state'))) {
      this.keepTurn(frame, 'state');
      return;
    }
    const reply = this.reader.read(frame, 'state');
    if (!reply) return;
    const { roomId } = reply;
    const isRejoin = mode === 'publicJoin' && this.memory.isRejoining(roomId);
    if (isRejoin && this.isGone(reply, frame)) {
      // Else he would go on as a spectator there.
      if (!this.holdsSeat(reply.state)) connection.leaveRoom(roomId);
      return;
    }
    // Not before: the answer for a table that has gone may come twice.
    if (isRejoin) this.memory.settleRejoin(roomId);
    const isPool = operations.isQuickJoinRoom(roomId) || isQuickJoinPoolRoom(reply.state);
    if (isPool && findRoom(model, roomId) && !this.memory.isNewer(reply)) return;
    const snapshot = this.admit(reply, frame);
    if (!snapshot) return;

    const isExplicit = operations.isExplicitRoomJoin(roomId);
    const isRenewed = !isExplicit && findRoom(model, roomId) !== undefined;
    // Before the record shows: the table's own window takes the reservation as soon as it is drawn.
    const hasOwnWindow = !isMobileLayout && windows.hasWindow(roomId);
    const room = this.buildFromReply(snapshot, frame);
    this.storeRoom(room, snapshot, mode);
    operations.forgetExplicitRoomJoin(roomId);
    if (!hasOwnWindow) this.presentTable(room, { isPool, isExplicit, isRenewed });
  };

  /** The player has left the table, or a tournament has moved him, while it was asked for after a lost link. */
  private isGone({ roomId, state }: RoomProtocolSnapshot, frame: unknown): boolean {
    const { model, operations } = this.context;
    if (findRoom(model, roomId) || operations.isExplicitRoomJoin(roomId)) return false;
    // A seat that holds money is shown all the same. One in a tournament may be that of before the move.
    return !this.holdsSeat(state) || [toRecord(frame), state].some(isOfTournament);
  }

  private holdsSeat(state: TableState): boolean {
    return findPlayer(state, this.context.model.getState().user.id) !== undefined;
  }

  private buildFromReply(snapshot: RoomProtocolSnapshot, frame: unknown): IJoinedRoomState {
    const { operations } = this.context;
    const { roomId, gameId, state } = snapshot;
    const reply = toRecord(frame);
    const known = describeTable(this.context, roomId, frame);
    const isTournament = [reply, state, known].some(isOfTournament);
    const serverState = this.prepareState(snapshot);
    const room = JoinedRoomStateFactory.createFromRoomJoin({
      roomId,
      gameId,
      type: resolveType(toText(reply.type), known, state),
      name: state.name || findRoom(this.context.model, roomId)?.name,
      isTournament,
      roomState: known,
      serverState,
    });
    return {
      ...room,
      tournamentGameId: state.tournamentGameId,
      tournamentId: state.tournamentId,
      cashAdmissionUnresolved: !isTournament && operations.isCashAdmissionUnresolved(snapshot, frame),
      cashQuickJoinRequestId: this.getOwningRequestId(roomId),
      cashQuickJoinReloadPending: !isTournament && operations.hasUnresolvedCashReload(roomId),
      turnId: serverState.turnId,
      actionRequestId: serverState.actionRequestId,
    };
  }

  /** Without a window of its own the table comes to the main view, unless nobody has asked for it yet. */
  private presentTable(room: IJoinedRoomState, { isPool, isExplicit, isRenewed }: JoinReply): void {
    const { operations } = this.context;
    const { roomId } = room;
    const participation = operations.getQuickJoinParticipation(roomId);
    if (!isExplicit && participation?.leaveIntentRequestId) return;
    if (isExplicit || !(isPool || room.cashAdmissionUnresolved)) {
      if (!isRenewed) operations.bringToMainView(roomId);
      return;
    }
    const assignment = operations.getQuickJoinAssignment(roomId);
    if (!assignment?.focus || assignment.requestId !== participation?.requestId) return;
    operations.setQuickJoinAssignment(roomId, { ...assignment, focus: false });
    operations.presentQuickJoinAssignment(roomId);
  }

  // Joins that the server starts

  readonly joinRoomFromServerRequest = (frame: unknown): void => {
    const { model, names, operations } = this.context;
    if (operations.shouldIgnoreExitedQuickJoinHydration(getFrameRoomId(frame, 'roomState'))) {
      this.keepTurn(frame, 'roomState');
      return;
    }
    const request = this.reader.read(frame, 'roomState');
    if (!request) return;
    const { roomId } = request;
    const room = findRoom(model, roomId);
    const isOutdated = room !== undefined && !this.memory.isNewer(request);
    const pool = this.findPool(request);
    if (pool || operations.isQuickJoinRoom(roomId)) {
      if (!isOutdated) this.recoverPoolSeat(request, pool, frame);
      return;
    }
    const isTournament = [toRecord(frame), request.state].some(isOfTournament);
    if (isTournament ? room && this.memory.isOlder(request) : isOutdated) return;
    const snapshot = this.admit(request, frame);
    if (!snapshot) return;

    const state = this.prepareServerJoin(snapshot, frame);
    // The frame alone may say it.
    if (isTournament) state.isTournamentTable ??= true;
    const isUnresolvedSeat = !isTournament && state.cashAdmissionUnresolved && !operations.isExplicitRoomJoin(roomId);
    if (isUnresolvedSeat || room || this.isRepeated(roomId) || operations.getSingleViewRoomId() === roomId) {
      this.storeRoom(JoinedRoomStateFactory.createFromServerRequest(state), snapshot, 'privateRecovery');
      return;
    }
    const tournament = names.findTournamentOfTable(state);
    // Whatever the player looks at meanwhile.
    const isTableMove = tournament && names.listTables(tournament).length > 0;
    if (!isTableMove) {
      this.handleFirstRoomJoin(state, isOfTournament(state));
      return;
    }
    operations.handleTournamentTableMove(state);
    this.tournamentSeats.observe(roomId);
  };

  readonly handleFirstRoomJoin = (state: object, isTournament: boolean): void => {
    const { isMobileLayout, operations } = this.context;
    try {
      const room = JoinedRoomStateFactory.createFromServerRequest(state);
      this.storeRoom(room);
      if (!isTournament || isMobileLayout) operations.bringToMainView(room.roomId);
      if (isTournament) this.announceTournamentTable(room.roomId);
    } catch (error) {
      console.error('[joinInClient] Error in handleFirstRoomJoin:', error);
      throw error;
    }
  };

  /** For checks from outside. A tournament's next table takes the last one's place whatever this says. */
  readonly isPlayerInTournamentTable = (): boolean => {
    const { model, operations } = this.context;
    const shownRoomId = operations.getSingleViewRoomId();
    if (shownRoomId && operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW)) {
      return findRoom(model, shownRoomId)?.isTournamentTable === true;
    }
    return model.getState().joinedRooms.some((room) => room.isTournamentTable);
  };

  private findPool({ roomId, state }: RoomProtocolSnapshot): TableDescription | undefined {
    const { cashQuickJoinPools } = this.context.model.getState();
    const listed = cashQuickJoinPools.find((room) => room.roomId === roomId);
    return [state, findRoom(this.context.model, roomId), listed].find(isQuickJoinPoolRoom);
  }

  private recoverPoolSeat(request: RoomProtocolSnapshot, pool: TableDescription | undefined, frame: unknown): void {
    const { operations } = this.context;
    const reply = toRecord(frame);
    if (pool && operations.hasSnapshotViewerSeat(request)) {
      operations.observeRecoveryAssignment({
        roomId: request.roomId,
        quickJoinGroupId: pool.quickJoinGroupId,
        requestId: toText(reply.requestId) ?? undefined,
      });
    }
    operations.handleRoomJoinSuccessful({ ...reply, ...request }, 'privateRecovery');
  }

  private prepareServerJoin(snapshot: RoomProtocolSnapshot, frame: unknown): TableState {
    const { operations } = this.context;
    const { roomId } = snapshot;
    const { newRoomId, tableAssignment } = toRecord(frame);
    return {
      ...this.prepareState(snapshot),
      cashQuickJoinRequestId: this.getOwningRequestId(roomId),
      cashAdmissionUnresolved: operations.isCashAdmissionUnresolved(snapshot, frame),
      cashQuickJoinReloadPending: operations.hasUnresolvedCashReload(roomId),
      newRoomId: toText(newRoomId) ?? undefined,
      tableAssignment,
    };
  }

  private isRepeated(roomId: string): boolean {
    const now = this.context.timers.now();
    const table = this.memory.of(roomId);
    if (table.lastServerJoinAt !== null && now - table.lastServerJoinAt < SAME_JOIN_MS) return true;
    table.lastServerJoinAt = now;
    return false;
  }

  private announceTournamentTable(roomId: string): void {
    const { model, operations, serverClock, texts } = this.context;
    const tables = model.getState().joinedRooms.filter((room) => room.isTournamentTable || room.roomId === roomId);
    const message =
      tables.length > 1
        ? texts.t('Notifications:tournament.joinedAdditionalTable', { count: tables.length })
        : texts.t('Notifications:tournament.joinedTable');
    operations.updateRoomState({
      roomId,
      state: { pendingNotification: { message, type: 'SYSTEM_SUCCESS', timestamp: serverClock.now() } },
    });
  }

  // Both

  /**
   * The player has left the table. If he is back there, the client may hear of his new seat after this. Then it asks for
   * the table, but the server may not tell his turn again.
   */
  private keepTurn(frame: unknown, field: StateField): void {
    this.memory.observeConnection();
    const snapshot = readSnapshot(toRecord(frame), field);
    if (!snapshot) return;
    const { roomId, state } = snapshot;
    const turn = readTurnOfState(state, { ...snapshot, viewerId: this.context.model.getState().user.id });
    if (!turn) return;
    this.memory.of(roomId).earlyTurn = { ...turn, roomId, playerId: turn.userId, availableActions: turn.actions };
  }

  /** What a table passes before it is shown. Null when the player may not see it. */
  private admit(snapshot: RoomProtocolSnapshot, frame: unknown): RoomProtocolSnapshot | null {
    const { operations } = this.context;
    operations.observeQuickJoinRosterRecovery(snapshot, toText(toRecord(frame).requestId), frame);
    operations.rememberExplicitRoomAccessDenial(operations.getTournamentGameIdFromRoomPayload(frame), frame);
    if (operations.isProtectedTournamentRoomFrameDenied(frame)) return null;
    return { ...snapshot, state: operations.observeCashReloadSnapshot(snapshot.roomId, snapshot.state) };
  }

  /** The snapshot's state with the protocol's marks; the table's memory starts anew from it. */
  private prepareState(snapshot: RoomProtocolSnapshot): TableState {
    const { model } = this.context;
    const { roomId, gameId, handId, stateVersion, seq, lastAppliedGameplaySequence, serverTime, state } = snapshot;
    const viewerId = model.getState().user.id;
    const old = findRoom(model, roomId);
    const { recovery } = this.memory.of(roomId);
    const equity = this.reader.readEquity(snapshot).value;
    this.requests.settle(roomId, recovery);
    const turn = readTurnOfState(state, this.memory.seed(snapshot, state.players ?? [], viewerId));
    if (turn) this.memory.of(roomId).hasFreshTurn = true;
    return {
      ...state,
      availableActions: turn,
      turnId: turn?.turnId,
      actionRequestId: turn?.actionRequestId,
      roomId,
      gameId,
      handId,
      stateVersion,
      snapshotSeq: seq,
      lastAppliedGameplaySequence,
      serverTime,
      privateStateViewerId: viewerId,
      presentationEpoch: (old?.presentationEpoch ?? 0) + 1,
      showdownEquity: equity === undefined && isSameHand(old, snapshot) ? old?.showdownEquity : equity,
      showdownEquityHydrationRevision: this.memory.nextEquityRevision(roomId, old?.showdownEquityHydrationRevision),
      showdownPresentationHydrationRevision: this.memory.nextPresentationRevision(
        roomId,
        old?.showdownPresentationHydrationRevision,
      ),
    };
  }

  /** With a snapshot, what the player already knows of his own hand outlives the new record. */
  private storeRoom(room: IJoinedRoomState, snapshot?: RoomProtocolSnapshot, mode?: JoinMode): void {
    const { model, operations } = this.context;
    const { joinedRooms } = model.getState();
    const old = findRoom(model, room.roomId);
    const isPublic = mode === 'publicJoin';
    const keepsPrivateView = snapshot && (isPublic || (old && !room.availableActions));
    const stored = {
      ...(old ? renewRoom(old, room) : room),
      ...(keepsPrivateView && this.projection.project(snapshot, old, { keepsKnownCards: isPublic })),
      // What the server says of it now counts more than what is still known.
      ...(room.availableActions && getTurn(room)),
    } as IJoinedRoomState;
    const index = joinedRooms.findIndex((other) => other.roomId === room.roomId);
    model.setState({ joinedRooms: index < 0 ? [...joinedRooms, stored] : joinedRooms.with(index, stored) }, () =>
      operations.completeRoomSnapshotCommit(stored),
    );
    this.tournamentSeats.observe(room.roomId, old);
    if (!old || this.memory.of(room.roomId).awaitsBaseline) this.takeBackChoice(stored);
  }

  /**
   * Before the page was loaded anew, or when its link broke, he may have chosen to call any bet, or no longer to do so.
   * The server may have heard otherwise than the table shows: now he is asked.
   */
  private takeBackChoice({ autoActionIntent, players, roomId }: IJoinedRoomState): void {
    const { model, operations } = this.context;
    const viewer = findPlayer({ players }, model.getState().user.id);
    if (autoActionIntent || viewer?.potentialActions?.length) operations.requestCancelAutoAction(roomId);
  }

  private getOwningRequestId(roomId: string): string | undefined {
    const participation = this.context.operations.getQuickJoinParticipation(roomId);
    if (participation?.roomId !== roomId || participation.finalLeaveConfirmed) return undefined;
    return participation.requestId;
  }
}

function getTurn({ actionRequestId, availableActions, turnId }: IJoinedRoomState): Partial<IJoinedRoomState> {
  return { availableActions, turnId, actionRequestId };
}

/** The new record over the old one. The log of the table goes on, and what the player is asked stays open. */
function renewRoom(old: IJoinedRoomState, room: IJoinedRoomState): IJoinedRoomState {
  return {
    ...old,
    ...room,
    ...(!isHandUnchanged(room, old) && newHandMemory),
    activityMessages: old.activityMessages,
    chatMessages: old.chatMessages,
    sitOptions: old.sitOptions,
    showSitOptionsModal: old.showSitOptionsModal,
    showSitFailedNoMoneyAlert: old.showSitFailedNoMoneyAlert,
    showLeaveSeatDialog: old.showLeaveSeatDialog,
    showLeaveRoomDialog: old.showLeaveRoomDialog,
  };
}

function resolveType(named: string | null, known: TableDescription | null, state: TableState): string {
  const type = named || known?.type || known?.gameType || state.type || state.gameType || 'texas';
  return type === 'tournament' ? known?.gameType || 'texas' : type;
}
