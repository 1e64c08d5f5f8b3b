/*
 * Decides for each table whether it is a tournament, an ordinary cash table or a quick-join pool,
 * and from that whether money may move. The answers are worked out anew from the model and the
 * stores, and nothing is cached here. When the lobby publishes its tables,
 * reconcileCashRoomClassification writes the result into the joined rooms, and the funding checks
 * later read those flags. Frames from the server pass through the snapshot checks, which tell
 * seats still in doubt and tables already left.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations, RoomProtocolSnapshot } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { tablesById, tournamentsByTableId } from '../../core/names/listedTables';
import { findRoom } from '../../core/rooms/changeRoom';
import { findPlayer, isSeatIndex } from '../../core/rooms/presence';
import { isQuickJoinPoolRoom, poolFields } from '../../core/rooms/quickJoinPool';
import { findLobbyRoom } from '../../core/rooms/tableDescription';
import { isOfTournament, isTournamentChipRoom } from '../../core/rooms/tournamentMarks';
import type { LobbyRoom } from '../../protocol/lobby';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer, RoomServerState } from '../../protocol/room';
import { toRecord, type JsonRecord } from '../../protocol/values';
import type { CashStores } from './CashStores';

/**
 * The two lists overlap on purpose of use: 'seating' and 'pending' are unsettled and yet hold a
 * seat, 'queued' is unsettled without one, and 'seated' holds one and is settled.
 */
const openStatuses: readonly string[] = ['submitting', 'queued', 'seating', 'pending'];
const heldStatuses: readonly string[] = ['seating', 'pending', 'seated'];

/**
 * Tells what kind of table a table is, and whether money may go there. A seat is never shown as settled before the
 * server has confirmed its money.
 */
export class CashRooms implements Partial<CashOperations> {
  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
  ) {}

  readonly hasSnapshotViewerSeat = ({ state }: { state?: RoomServerState }): boolean => {
    // The seat may be given by the state itself or by the viewer's entry among the players; either
    // is enough.
    const viewer = findPlayer(state, this.viewerId);
    return [state?.playerSeatIndex, viewer?.seatIndex].some(isSeatIndex);
  };

  readonly getPublishedCashRoom = (roomId: string): LobbyRoom | undefined => {
    const { cashQuickJoinPools, lobby } = this.context.model.getState();
    const published = [cashQuickJoinPools, lobby.rooms]
      .map((rooms) => tablesById.find(roomId, rooms))
      .filter((room) => room !== undefined && !isOfTournament(room));
    // A pool entry wins over a plain one. If the lobby lists the table as ordinary and the pool
    // list has it as a pool, the pool is returned.
    return published.find(isQuickJoinPoolRoom) ?? published[0];
  };

  readonly isQuickJoinRoom = (roomId: string | null | undefined): boolean => {
    if (!roomId) return false;
    const { cashQuickJoinPools, joinedRooms, lobby } = this.context.model.getState();
    // One source that calls it a pool is enough, and so is a quick join bound to the table. A list
    // that hasn't caught up therefore can't lift the stricter funding rules.
    const known = [joinedRooms, lobby.rooms, cashQuickJoinPools].map((rooms) => tablesById.find(roomId, rooms));
    return known.some(isQuickJoinPoolRoom) || this.stores.quickJoins.getByRoomId(roomId) !== null;
  };

  readonly hasUnresolvedOwnedAdmission = (roomId: string): boolean => {
    const participation = this.stores.quickJoins.getByRoomId(roomId);
    // A seat being left isn't in doubt, even if reconciliation is required. If it is missing from
    // the inventory this exception falls away, and a 'seated' participation is then unresolved
    // only when reconciliation is required.
    if (!participation || isLeavingSeat(participation)) return false;
    return participation.reconciliationRequired === true || openStatuses.includes(participation.status);
  };

  readonly hasUnresolvedCashReload = (roomId: string): boolean =>
    this.viewerId !== '' && this.stores.reloads.hasPending(this.viewerId, roomId);

  readonly hasPendingCashSeat = (roomId: string): boolean => {
    const room = findRoom(this.context.model, roomId);
    if (!room || room.isTournamentTable) return false;
    return room.cashAdmissionUnresolved === true || this.findViewer(room)?.seatPending === true;
  };

  /** While true, nothing that moves money may be sent for this table. */
  readonly isCashFundingBlocked = (roomId: string): boolean => {
    const room = findRoom(this.context.model, roomId);
    const isRecovering = this.stores.recovery.isFundingBlocked();
    // A running recovery blocks a table that isn't known to be a tournament, so an unknown table
    // is blocked too.
    if (isRecovering && !this.isKnownTournamentTable(roomId)) return true;
    if (this.hasPendingCashSeat(roomId) || this.hasUnresolvedCashReload(roomId)) return true;
    if (this.findViewer(room)?.reloadPending) return true;
    // A pool table needs positive proof of a settled seat, while an ordinary one only needs the
    // absence of open questions.
    return this.isQuickJoinRoom(roomId) && !this.isSettledInPool(roomId);
  };

  /** While true, no new buy-in may start anywhere. */
  readonly isCashQuickJoinFundingBlocked = (): boolean => {
    const { quickJoins, recovery, reloads } = this.stores;
    if (recovery.isFundingBlocked() || quickJoins.hasAccountUncertainty()) return true;
    if (reloads.hasAnyPending(this.viewerId)) return true;
    return this.context.model.getState().joinedRooms.some((room) => {
      if (room.isTournamentTable) return false;
      if (room.cashQuickJoinReloadPending || this.findViewer(room)?.reloadPending) return true;
      // A table in doubt doesn't block when its own quick join is under way. With 'seating' and no
      // reconciliation required a further buy-in may start; with 'queued', or with no
      // participation, it may not.
      return room.cashAdmissionUnresolved === true && !isUnderWay(quickJoins.getByRoomId(room.roomId));
    });
  };

  readonly isCashAdmissionUnresolved = (snapshot: RoomProtocolSnapshot, frame?: unknown): boolean => {
    const { roomId, state } = snapshot;
    if (this.isTournamentSnapshot(snapshot, frame)) return false;
    // A participation bound to this table knows more than the frame, so its status decides alone.
    if (this.getBoundParticipation(roomId)) return this.hasUnresolvedOwnedAdmission(roomId);

    // With no participation, a pool seat that the snapshot shows is unexplained and therefore
    // unresolved; a pool without the viewer's seat is not.
    const room = findRoom(this.context.model, roomId);
    const published = this.getPublishedCashRoom(roomId);
    if ([published, room, state].some(isQuickJoinPoolRoom)) return this.hasSnapshotViewerSeat(snapshot);
    // Nobody can say what kind of table this is until the lobby lists it.
    return !published && room?.cashAdmissionUnresolved !== false;
  };

  /** Whether a late frame would bring back a table that the player has already left. */
  readonly shouldIgnoreExitedQuickJoinHydration = (roomId: string | null | undefined): boolean => {
    // A joined table, or one the player is asking to join himself, is never ignored. The checks
    // after this concern frames that nobody asked for.
    if (!roomId || findRoom(this.context.model, roomId)) return false;
    if (this.context.operations.isExplicitRoomJoin(roomId)) return false;
    const { quickJoins } = this.stores;
    const bound = this.getBoundParticipation(roomId);
    if (bound?.finalLeaveConfirmed || bound?.leaveIntentRequestId || bound?.rejectedReentryRoomClosed) return true;
    if (!quickJoins.hasCompletedRoomExit(roomId) && !quickJoins.hasClosedRejectedReentryRoom(roomId)) return false;
    // After an exit the table may come back only through a participation that holds a seat:
    // 'seating' lets the frame in, 'queued' doesn't.
    return !(bound?.requestId && heldStatuses.includes(bound.status));
  };

  /** The lobby has published its tables: look again at what kind each joined table is. */
  readonly reconcileCashRoomClassification = (rooms: LobbyRoom[]): void => {
    const { model } = this.context;
    const before = model.getState().joinedRooms;
    const findPublished = ({ roomId }: IJoinedRoomState): LobbyRoom | undefined =>
      rooms.find((room) => room.roomId === roomId);
    const joinedRooms = before.map((room) => this.classify(room, findPublished(room)));
    // classify returns the same object for an unchanged room, so identity tells whether the model
    // needs an update at all.
    if (joinedRooms.some((room, index) => room !== before[index])) model.setState({ joinedRooms });

    // The store hears of the tables only after the model has the new kinds. `before` still holds
    // the old records, which reportKind needs to see what has changed.
    for (const [index, room] of joinedRooms.entries()) {
      const published = findPublished(room);
      if (published && !room.isTournamentTable) this.reportKind(room, published, before[index]!);
    }
  };

  /** A snapshot shows the player at a seat that the quick-join store may not know. */
  readonly observeQuickJoinRosterRecovery = (
    snapshot: RoomProtocolSnapshot,
    requestId?: string | null,
    frame?: unknown,
  ): void => {
    if (!this.hasSnapshotViewerSeat(snapshot)) return;
    const { roomId, state } = snapshot;
    // The first source that calls the table a pool supplies the group: lobby, then joined room,
    // then snapshot. If none does, the seat is reported only while its admission is in doubt, and
    // without a group.
    const pool = [this.getPublishedCashRoom(roomId), findRoom(this.context.model, roomId), state].find(
      isQuickJoinPoolRoom,
    );
    if (!pool && !this.isCashAdmissionUnresolved(snapshot, frame)) return;
    this.observeAssignment(roomId, pool?.quickJoinGroupId, requestId ?? undefined);
  };

  /** Of a joined table, else of the lobby's. */
  isKnownTournamentTable(roomId: string): boolean {
    const { joinedRooms, lobby } = this.context.model.getState();
    return isTournamentChipRoom(tablesById.find(roomId, joinedRooms, lobby.rooms));
  }

  /** Of a state that is only about to become the table's. */
  isTournamentState(roomId: string, state: object | undefined): boolean {
    return isTournamentChipRoom(state) || findRoom(this.context.model, roomId)?.isTournamentTable === true;
  }

  /** The hand that the table shows; null when it isn't joined. Another run of the server plays other hands. */
  nameHand(roomId: string): string | null {
    const room = findRoom(this.context.model, roomId);
    if (!room) return null;
    const { gameId, handId } = room;
    // Written as JSON so that the parts can't run together: game 1 with hand 23 and game 12 with
    // hand 3 give different names.
    return JSON.stringify([this.stores.recovery.getState().serverBootId, gameId, handId]);
  }

  findViewer(room: { players?: RoomPlayer[] } | undefined): RoomPlayer | undefined {
    return findPlayer(room, this.viewerId);
  }

  private get viewerId(): string {
    return this.context.model.getState().user.id;
  }

  private observeAssignment(roomId: string, quickJoinGroupId?: string, requestId?: string): void {
    this.stores.quickJoins.observeRecoveryAssignment({
      roomId,
      ...(quickJoinGroupId && { quickJoinGroupId }),
      ...(requestId && { requestId }),
    });
  }

  private classify(room: IJoinedRoomState, published: LobbyRoom | undefined): IJoinedRoomState {
    if (room.isTournamentTable) return room;
    const bound = this.getBoundParticipation(room.roomId);
    // The lobby's pool fields are copied when it lists the table as a pool. Otherwise a bound
    // quick join with a group supplies the pool mode and its group id.
    const pool = isQuickJoinPoolRoom(published) ? published : undefined;
    const isBoundToPool = Boolean(bound?.quickJoinGroupId);
    const isPool = Boolean(pool) || isQuickJoinPoolRoom(room) || isBoundToPool;
    const cashAdmissionUnresolved = this.isAdmissionOpen(room, { bound, isPool, isPublished: Boolean(published) });

    // Later entries override earlier ones. An admission in doubt also closes the sit dialog and
    // drops its options; with them go the buy-in limits, without which CashReloads sends no
    // approved top-up.
    const changes: Partial<IJoinedRoomState> = {
      ...(published && { type: published.type, gameType: published.gameType ?? published.type }),
      ...(pool && Object.fromEntries(poolFields.map((field) => [field, pool[field]]))),
      ...(!pool && isBoundToPool && { seatingMode: 'pool', quickJoinGroupId: bound!.quickJoinGroupId }),
      cashAdmissionUnresolved,
      cashQuickJoinRequestId: bound && !bound.finalLeaveConfirmed ? bound.requestId : room.cashQuickJoinRequestId,
      cashQuickJoinReloadPending: this.hasUnresolvedCashReload(room.roomId),
      ...(cashAdmissionUnresolved && { showSitOptionsModal: false, sitOptions: null }),
    };
    return isChanged(room, changes) ? { ...room, ...changes } : room;
  }

  private isAdmissionOpen(
    room: IJoinedRoomState,
    kind: { bound: QuickJoinParticipation | null; isPool: boolean; isPublished: boolean },
  ): boolean | undefined {
    const { bound, isPool, isPublished } = kind;
    // A quick join with a group answers by its own status. Without a group, a pool table is in
    // doubt as long as the viewer has a seat there that no settled participation explains.
    if (bound?.quickJoinGroupId) return this.hasUnresolvedOwnedAdmission(room.roomId);
    if (isPool) {
      const isSeated = bound?.status === 'seated' && !bound.reconciliationRequired && !bound.finalLeaveConfirmed;
      return !isSeated && this.hasSnapshotViewerSeat({ state: room });
    }
    // An ordinary table that the lobby lists is settled. One that it doesn't list keeps its former
    // answer, which may be undefined.
    return isPublished ? false : room.cashAdmissionUnresolved;
  }

  /** What the lobby says of a table may settle, or begin, a question of the quick-join store. */
  private reportKind(room: IJoinedRoomState, published: LobbyRoom, before: IJoinedRoomState): void {
    if (!isQuickJoinPoolRoom(room)) {
      this.stores.quickJoins.resolveUnclassifiedCashRecovery(room.roomId);
      return;
    }
    // Only the change to a pool is reported. A room that was a pool before this pass is passed
    // over, so a new lobby list doesn't raise the same seat again.
    const isNewlyPooled = isQuickJoinPoolRoom(published) && !isQuickJoinPoolRoom(before);
    if (isNewlyPooled && this.hasSnapshotViewerSeat({ state: room })) {
      this.observeAssignment(room.roomId, room.quickJoinGroupId);
    }
  }

  private getBoundParticipation(roomId: string): QuickJoinParticipation | null {
    const participation = this.stores.quickJoins.getByRoomId(roomId);
    // The participation must name this very table; anything else the store returns for the id is
    // treated as none.
    return participation?.roomId === roomId ? participation : null;
  }

  private isSettledInPool(roomId: string): boolean {
    const { quickJoins, reloads } = this.stores;
    const bound = this.getBoundParticipation(roomId);
    // Both checks reach beyond this table: a reload pending at one table keeps the player's pool
    // tables elsewhere from counting as settled, and so blocks funding there.
    if (reloads.hasAnyPending(this.viewerId) || quickJoins.hasAccountUncertainty()) return false;
    return bound?.status === 'seated' && !bound.reconciliationRequired && !bound.leaveIntentRequestId;
  }

  private isTournamentSnapshot({ roomId, state }: RoomProtocolSnapshot, frame: unknown): boolean {
    const { lobbyTournament } = this.context.model.getState();
    // One source that speaks of a tournament is enough: the state, the frame, the lobby or the
    // joined room. The tournament list is asked last, by table id. Cash rules must not be applied
    // to chips that aren't money.
    const sources: JsonRecord[] = [
      toRecord(state),
      toRecord(frame),
      toRecord(findLobbyRoom(this.context, roomId)),
      { isTournamentTable: findRoom(this.context.model, roomId)?.isTournamentTable },
    ];
    return (
      sources.some((source) => isOfTournament(source) || source.type === 'tournament') ||
      state.currencyType === 'tournament_chips' ||
      tournamentsByTableId.find(roomId, lobbyTournament.tournaments) !== undefined
    );
  }
}

/** He has paid for the seat, and may have a hand to play to its end. */
function isLeavingSeat({ leaveIntentId, missingFromInventory, status }: QuickJoinParticipation): boolean {
  return status === 'seated' && leaveIntentId !== undefined && !missingFromInventory;
}

function isUnderWay(participation: QuickJoinParticipation | null): boolean {
  if (!participation?.requestId || !participation.quickJoinGroupId) return false;
  const { reconciliationRequired, status } = participation;
  // Only a quick join that needs no reconciliation excuses its table from blocking new buy-ins.
  return !reconciliationRequired && (status === 'seating' || status === 'seated');
}

function isChanged(room: IJoinedRoomState, changes: Partial<IJoinedRoomState>): boolean {
  // Compares by identity and looks only at the fields in `changes`; the room's other fields play
  // no part.
  return Object.entries(changes).some(([field, value]) => toRecord(room)[field] !== value);
}
