/*
 * Turns the server's frames about joined tables into room records, and decides which table the
 * player gets to see. A frame first passes the gate; a state is then prepared from it, made into a
 * room and laid over any older record of the same table. Answers to a join go through `openTable`.
 * Joins that the server starts end in a mere update of the record, a first join or a tournament
 * table move, except that pool tables take the path of the answers. Preparing a state also renews
 * the table's protocol memory, so it belongs to a record that is about to be written.
 */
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
import type { PrivateProjection } from './PrivateProjection';
import type { ProtocolMemory } from './ProtocolMemory';
import type { PassedSnapshot, SnapshotGate } from './SnapshotGate';
import type { SnapshotReader } from './SnapshotReader';
import type { SnapshotRecords } from './SnapshotRecords';
import type { SnapshotRequests } from './SnapshotRequests';
import { describeTable } from './tableDescription';
import type { TableState } from './tableState';
import { isOfTournament } from './tournamentMarks';
import type { TournamentSeats } from './TournamentSeats';

/** Two of the server's requests within this time are one: the second only brings newer data. */
const SAME_JOIN_MS = 2000;

/**
 * Tells `storeRoom` whether to project the private view in any case, keeping known cards, or only
 * where an old record meets a state without a turn.
 */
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
    private readonly gate: SnapshotGate,
    private readonly reader: SnapshotReader,
    private readonly projection: PrivateProjection,
    private readonly requests: SnapshotRequests,
    private readonly records: SnapshotRecords,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  // Answers to a join

  readonly handleRoomJoinSuccessful = (frame: unknown): void => {
    const snapshot = this.gate.pass('joinSuccessful', frame);
    if (snapshot) this.openTable(snapshot, frame, 'publicJoin');
  };

  /** The server shows the player in a seat, and nobody has asked for its table. */
  recoverSeat(snapshot: PassedSnapshot, frame: unknown): void {
    this.openTable(snapshot, frame, 'privateRecovery');
  }

  private openTable(snapshot: PassedSnapshot, frame: unknown, mode: JoinMode): void {
    const { isMobileLayout, model, operations, windows } = this.context;
    const { isPool, newerRoom, roomId } = snapshot;
    // Both are read before anything is stored or forgotten: after `storeRoom` the table could pass
    // for a renewed one, and after `forgetExplicitRoomJoin` the player's wish is gone.
    const isExplicit = operations.isExplicitRoomJoin(roomId);
    const isRenewed = !isExplicit && findRoom(model, roomId) !== undefined;
    // Before the record shows: the table's own window takes the reservation as soon as it is drawn.
    const hasOwnWindow = !isMobileLayout && windows.hasWindow(roomId);
    // If the gate names a newer room, that one is presented as it is. Nothing is built then, so
    // this frame doesn't reseed the memory either.
    const room = newerRoom ?? this.buildFromReply(snapshot, frame);
    if (!newerRoom) this.storeRoom(room, snapshot, mode);
    // The wish is used up by this answer. A later one for the same table counts as renewed, and
    // leaves the main view alone.
    operations.forgetExplicitRoomJoin(roomId);
    if (!hasOwnWindow) this.presentTable(room, { isPool, isExplicit, isRenewed });
  }

  private buildFromReply(snapshot: RoomProtocolSnapshot, frame: unknown): IJoinedRoomState {
    const { roomId, gameId, state } = snapshot;
    const reply = toRecord(frame);
    const known = describeTable(this.context, roomId, frame);
    const serverState = this.prepareState(snapshot, frame);
    // A state without a name keeps that of the old record. One mark of a tournament is enough, be
    // it in the reply, the state or the known table.
    const room = JoinedRoomStateFactory.createFromRoomJoin({
      roomId,
      gameId,
      type: resolveType(toText(reply.type), known, state),
      name: state.name || findRoom(this.context.model, roomId)?.name,
      isTournament: [reply, state, known].some(isOfTournament),
      roomState: known,
      serverState,
    });
    const { tournamentGameId, tournamentId, turnId, actionRequestId } = serverState;
    const { cashAdmissionUnresolved, cashQuickJoinReloadPending, cashQuickJoinRequestId } = serverState;
    // These fields come from the prepared state whatever the factory made of them, also when they
    // are undefined: without a turn, `turnId` and `actionRequestId` are emptied.
    return {
      ...room,
      tournamentGameId,
      tournamentId,
      turnId,
      actionRequestId,
      cashAdmissionUnresolved,
      cashQuickJoinReloadPending,
      cashQuickJoinRequestId,
    };
  }

  /** Without a window of its own the table comes to the main view, unless nobody has asked for it yet. */
  private presentTable(room: IJoinedRoomState, { isPool, isExplicit, isRenewed }: JoinReply): void {
    const { operations } = this.context;
    const { roomId } = room;
    const participation = operations.getQuickJoinParticipation(roomId);
    // The player already wants to leave this quick join, so its late answer must not bring the
    // table up.
    if (!isExplicit && participation?.leaveIntentRequestId) return;
    // A pool table, or one with an unresolved cash admission, goes on to the assignment below
    // unless the player asked for it himself.
    if (isExplicit || !(isPool || room.cashAdmissionUnresolved)) {
      if (!isRenewed) operations.bringToMainView(roomId);
      return;
    }
    const assignment = operations.getQuickJoinAssignment(roomId);
    // The assignment must still want focus, and belong to the same request as the player's
    // participation.
    if (!assignment?.focus || assignment.requestId !== participation?.requestId) return;
    // Cleared before presenting, so that the next answer for this table stops at the check above
    // and doesn't pull the player back.
    operations.setQuickJoinAssignment(roomId, { ...assignment, focus: false });
    operations.presentQuickJoinAssignment(roomId);
  }

  // Joins that the server starts

  readonly joinRoomFromServerRequest = (frame: unknown): void => {
    const { model, names, operations } = this.context;
    const snapshot = this.gate.pass('joinInClient', frame);
    // Unlike an answer to a join, a frame older than the record ends here: nobody waits to be
    // shown the table.
    if (!snapshot || snapshot.newerRoom) return;
    if (snapshot.isPool) {
      this.recoverSeat(snapshot, frame);
      return;
    }
    const { roomId } = snapshot;
    const room = findRoom(model, roomId);
    const isTournament = [toRecord(frame), snapshot.state].some(isOfTournament);
    const { newRoomId, tableAssignment } = toRecord(frame);
    const state = {
      ...this.prepareState(snapshot, frame),
      newRoomId: toText(newRoomId) ?? undefined,
      tableAssignment,
    };
    // The frame alone may say it.
    if (isTournament) state.isTournamentTable ??= true;
    const isUnresolvedSeat = !isTournament && state.cashAdmissionUnresolved && !operations.isExplicitRoomJoin(roomId);
    // In these cases the record is written and the view stays as it is. `isRepeated` also starts
    // the time span, so its place matters: an unresolved seat or a known table never gets that
    // far.
    if (isUnresolvedSeat || room || this.isRepeated(roomId) || operations.getSingleViewRoomId() === roomId) {
      this.storeRoom(JoinedRoomStateFactory.createFromServerRequest(state), snapshot, 'privateRecovery');
      return;
    }
    const tournament = names.findTournamentOfTable(state);
    // Whatever the player looks at meanwhile.
    const isTableMove = tournament && names.listTables(tournament).length > 0;
    // A move needs both a tournament found for this table and a table already listed for it.
    // Otherwise this is a first join.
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
      // Without a snapshot the private view isn't projected.
      this.storeRoom(room);
      // On the desktop layout a tournament table is only announced; on mobile it is also brought
      // to the main view.
      if (!isTournament || isMobileLayout) operations.bringToMainView(room.roomId);
      if (isTournament) this.announceTournamentTable(room.roomId);
    } catch (error) {
      console.error('[joinInClient] Error in handleFirstRoomJoin:', error);
      // Thrown on, so the caller doesn't take the join for done. A record that was stored before
      // the error stays.
      throw error;
    }
  };

  /** For checks from outside. A tournament's next table takes the last one's place whatever this says. */
  readonly isPlayerInTournamentTable = (): boolean => {
    const { model, operations } = this.context;
    const shownRoomId = operations.getSingleViewRoomId();
    // In the single table view the shown table alone decides: a cash table there gives false, even
    // with a tournament table joined elsewhere.
    if (shownRoomId && operations.isUserInSection(AppSection.POKER_SINGLE_ROOM_VIEW)) {
      return findRoom(model, shownRoomId)?.isTournamentTable === true;
    }
    return model.getState().joinedRooms.some((room) => room.isTournamentTable);
  };

  private isRepeated(roomId: string): boolean {
    const now = this.context.timers.now();
    const table = this.memory.of(roomId);
    // After a join at 10000, one at 11500 is repeated and one at 12000 is not. A repeated join
    // doesn't move the time, so the span can't be stretched by further ones.
    if (table.lastServerJoinAt !== null && now - table.lastServerJoinAt < SAME_JOIN_MS) return true;
    table.lastServerJoinAt = now;
    return false;
  }

  private announceTournamentTable(roomId: string): void {
    const { model, operations, texts } = this.context;
    // The new table counts even if its record isn't marked as a tournament's. With one marked
    // table before it, the count is 2.
    const tables = model.getState().joinedRooms.filter((room) => room.isTournamentTable || room.roomId === roomId);
    const message =
      tables.length > 1
        ? texts.t('Notifications:tournament.joinedAdditionalTable', { count: tables.length })
        : texts.t('Notifications:tournament.joinedTable');
    operations.tell({ message, variant: 'success', scope: 'room', roomId });
  }

  // Both

  /** The state for a record that is built anew, and so is the table's memory. */
  private prepareState(snapshot: RoomProtocolSnapshot, frame: unknown): TableState {
    const { model } = this.context;
    const { roomId, state } = snapshot;
    const old = findRoom(model, roomId);
    // Taken from the table's memory before `seed` builds that anew.
    const { recovery } = this.memory.of(roomId);
    const equity = this.reader.readEquity(snapshot).value;
    this.requests.settle(roomId, recovery);
    const cache = this.memory.seed(snapshot, state.players ?? [], model.getState().user.id);
    // The turn is read against the cache that `seed` has just made, so it can't come earlier.
    const turn = readTurnOfState(state, cache);
    if (turn) this.memory.of(roomId).hasFreshTurn = true;
    // What follows overrides the state that was read. The epoch goes from 4 to 5, or starts at 1
    // without an old record. An undefined equity keeps the old one within the same hand, while
    // null clears it.
    return {
      ...this.records.readState(snapshot, frame),
      availableActions: turn,
      turnId: turn?.turnId,
      actionRequestId: turn?.actionRequestId,
      cashQuickJoinRequestId: this.getOwningRequestId(roomId),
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
    const old = findRoom(this.context.model, room.roomId);
    const isPublic = mode === 'publicJoin';
    const keepsPrivateView = snapshot && (isPublic || (old && !room.availableActions));
    // Later parts win: the new room over the old one, then the private view, and last the turn, if
    // the room has one.
    const stored = {
      ...(old ? renewRoom(old, room) : room),
      ...(keepsPrivateView && this.projection.project(snapshot, old, { keepsKnownCards: isPublic })),
      // What the server says of it now counts more than what is still known.
      ...(room.availableActions && getTurn(room)),
    } as IJoinedRoomState;
    this.records.enter(stored);
  }

  private getOwningRequestId(roomId: string): string | undefined {
    const participation = this.context.operations.getQuickJoinParticipation(roomId);
    // Without a participation the first comparison fails too. Once the final leave is confirmed,
    // the request no longer owns the table.
    if (participation?.roomId !== roomId || participation.finalLeaveConfirmed) return undefined;
    return participation.requestId;
  }
}

function getTurn({ actionRequestId, availableActions, turnId }: IJoinedRoomState): Partial<IJoinedRoomState> {
  return { availableActions, turnId, actionRequestId };
}

/** The new record over the old one. The log of the table goes on, and what the player is asked stays open. */
function renewRoom(old: IJoinedRoomState, room: IJoinedRoomState): IJoinedRoomState {
  // For another hand `newHandMemory` lies over both records, so nothing that it resets survives
  // from either. The fields after it are the old record's, whatever the new room says.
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
  // 'tournament' is no game: with a known `gameType` of 'omaha' it becomes 'omaha', and without
  // one 'texas'.
  return type === 'tournament' ? known?.gameType || 'texas' : type;
}
