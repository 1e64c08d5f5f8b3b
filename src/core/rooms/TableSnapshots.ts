import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { isRecord, toFiniteNumber, toNonNegativeNumber, toRecord, toText } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolCache, RoomProtocolSnapshot } from '../controller/operations';
import { changeRoom, findRoom } from './changeRoom';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';
import { newHandDefaults } from './newHand';
import { findPlayer } from './presence';
import type { PrivateProjection } from './PrivateProjection';
import { toSnapshotMark, type ProtocolMemory, type RecoveryMark } from './ProtocolMemory';
import { isQuickJoinPoolRoom } from './quickJoinPool';
import { getFrameRoomId, type SnapshotReader } from './SnapshotReader';
import type { SnapshotRequests } from './SnapshotRequests';
import type { TableState } from './tableState';
import type { TournamentSeats } from './TournamentSeats';

/** What becomes of a record when a snapshot is laid over it, besides the snapshot's own fields. */
interface SnapshotEffects {
  awaitsBaseline: boolean;
  /** It is the first since a fresh one was asked for. */
  isRepair: boolean;
  equityRevision?: number;
  presentationRevision?: number;
}

/** Lays the server's snapshots over the records of the joined tables: each that counts, and in order. */
export class TableSnapshots {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly reader: SnapshotReader,
    private readonly projection: PrivateProjection,
    private readonly requests: SnapshotRequests,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  readonly handleRoomStateUpdate = (frame: unknown): void => {
    const { operations } = this.context;
    const frameRoomId = getFrameRoomId(frame, 'state');
    if (operations.shouldIgnoreExitedQuickJoinHydration(frameRoomId)) return;
    const snapshot = this.reader.read(frame, 'state');
    if (!snapshot) return;
    if (this.isTableToRecover(snapshot, frame)) {
      operations.handleRoomJoinSuccessful(frame, 'privateRecovery');
      return;
    }
    operations.rememberExplicitRoomAccessDenial(operations.getTournamentGameIdFromRoomPayload(frame), frame);
    if (operations.isProtectedTournamentRoomFrameDenied(frame)) return;
    if (!this.memory.isNewer(snapshot)) return;

    const room = findRoom(this.context.model, snapshot.roomId);
    if (room && isCashAllInOrFold(room) && !isValidCashAofPotSnapshot(toRecord(frame).state)) {
      const reason = 'Invalid cash-AoF full snapshot pot fields';
      operations.requestRoomStateForProtocolError(snapshot.roomId, reason, frame);
      return;
    }
    const state = operations.observeCashReloadSnapshot(snapshot.roomId, snapshot.state);
    operations.observeQuickJoinRosterRecovery(snapshot, toText(toRecord(frame).requestId), frame);
    if (room) this.applySnapshot(room, { ...snapshot, state }, frame);
  };

  /** A seat that the client doesn't show yet: the player sits there, so the table has to be built first. */
  private isTableToRecover(snapshot: RoomProtocolSnapshot, frame: unknown): boolean {
    const { model, operations } = this.context;
    const { roomId, state } = snapshot;
    if (findRoom(model, roomId)) return false;
    if (operations.isQuickJoinRoom(roomId) || isQuickJoinPoolRoom(state)) return true;
    if (this.memory.isGone(roomId)) return false;
    return operations.isCashAdmissionUnresolved(snapshot, frame) && operations.hasSnapshotViewerSeat(snapshot);
  }

  private applySnapshot(room: IJoinedRoomState, snapshot: RoomProtocolSnapshot, frame: unknown): void {
    const { model, operations } = this.context;
    const { roomId } = snapshot;
    const { awaitsBaseline, cache, recovery } = this.memory.of(roomId);
    const equity = this.reader.readEquity(snapshot);
    const answersRepair = isMatchingAnswer(recovery, cache, snapshot) && !equity.isInvalid;
    const takesEquity = equity.value === null || (equity.value !== undefined && answersRepair);
    const effects: SnapshotEffects = {
      awaitsBaseline,
      isRepair: recovery !== null,
      equityRevision: takesEquity
        ? this.memory.nextEquityRevision(roomId, room.showdownEquityHydrationRevision)
        : undefined,
      presentationRevision: answersRepair
        ? this.memory.nextPresentationRevision(roomId, room.showdownPresentationHydrationRevision)
        : undefined,
    };
    this.requests.settle(roomId, recovery);

    const newCache = this.memory.accept(snapshot, snapshot.state.players ?? [], model.getState().user.id);
    if (answersRepair && snapshot.lastAppliedGameplaySequence !== undefined) {
      newCache.lastGameplayEventSequence = Math.max(
        newCache.lastGameplayEventSequence,
        snapshot.lastAppliedGameplaySequence,
      );
    }
    const state: TableState = {
      ...this.projectState(snapshot, frame),
      lastGameplayEventSequence: newCache.lastGameplayEventSequence,
    };
    if (takesEquity) state.showdownEquity = equity.value;
    else delete state.showdownEquity;

    changeRoom(
      model,
      roomId,
      (record) => this.layOver(record, { ...snapshot, state }, effects),
      () => operations.completeRoomSnapshotCommit(toSnapshotMark(snapshot)),
    );
    this.tournamentSeats.observe(roomId, room);
  }

  /** The snapshot's state as it enters the record. */
  private projectState(snapshot: RoomProtocolSnapshot, frame: unknown): TableState {
    const { operations } = this.context;
    const { roomId, gameId, handId, stateVersion, seq, lastAppliedGameplaySequence, serverTime, state } = snapshot;
    return {
      ...state,
      cashAdmissionUnresolved: operations.isCashAdmissionUnresolved(snapshot, frame),
      cashQuickJoinReloadPending: operations.hasUnresolvedCashReload(roomId),
      debugCommunityCards: normalizeDebugCommunityCards(state.debugCommunityCards),
      debugHandRankings: validateDebugHandRankings(state.debugHandRankings, state.debugCommunityCards),
      mainPot: toNonNegativeNumber(state.mainPot),
      roomId,
      gameId,
      handId,
      stateVersion,
      snapshotSeq: seq,
      serverTime,
      ...(lastAppliedGameplaySequence !== undefined && { lastAppliedGameplaySequence }),
    };
  }

  private layOver(
    room: IJoinedRoomState,
    snapshot: RoomProtocolSnapshot,
    { awaitsBaseline, isRepair, equityRevision, presentationRevision }: SnapshotEffects,
  ): IJoinedRoomState {
    const { availableActions: _ignored, ...state } = snapshot.state;
    const viewerId = this.context.model.getState().user.id;
    const isNewHand = !isSameHand(room, snapshot);
    const restarts = isNewHand || awaitsBaseline || hasChangedSeat(room, state.players ?? [], viewerId);
    const endsAutoAction = restarts || isOtherRound(room, state);
    const presentationEpoch = restarts ? (room.presentationEpoch ?? 0) + 1 : (room.presentationEpoch ?? 1);
    const showsForcedBets = !awaitsBaseline && !isRepair;
    const forcedBetPresentationEpoch = isNewHand ? presentationEpoch : (room.forcedBetPresentationEpoch ?? null);

    return {
      ...room,
      ...(isNewHand && newHandDefaults),
      ...(state as IJoinedRoomState),
      ...(this.projection.project(snapshot, room, {
        keepsKnownCards: false,
      }) as IJoinedRoomState),
      isUnconfirmed: room.isUnconfirmed && !awaitsBaseline,
      privateStateViewerId: viewerId,
      presentationEpoch,
      forcedBetPresentationEpoch: showsForcedBets ? forcedBetPresentationEpoch : null,
      autoActionIntent: endsAutoAction ? null : room.autoActionIntent,
      autoActionRoundName: endsAutoAction ? null : room.autoActionRoundName,
      showdownEquityHydrationRevision: equityRevision ?? room.showdownEquityHydrationRevision,
      showdownPresentationHydrationRevision: presentationRevision ?? room.showdownPresentationHydrationRevision,
      boardRepairRevision: (room.boardRepairRevision ?? 0) + (isRepair ? 1 : 0),
    };
  }
}

/** Whether a fresh snapshot finds the table where it stood when it was asked for. */
function isMatchingAnswer(
  recovery: RecoveryMark | null,
  cache: RoomProtocolCache | null,
  snapshot: RoomProtocolSnapshot,
): boolean {
  if (!recovery || !cache) return false;
  const isOfSameHand = isSameHand(recovery, snapshot) && isSameHand(cache, snapshot);
  return isOfSameHand && cache.lastGameplayEventSequence === recovery.gameplaySequence;
}

function hasChangedSeat(room: IJoinedRoomState, players: RoomPlayer[], viewerId: string): boolean {
  const before = findPlayer(room, viewerId);
  const now = findPlayer({ players }, viewerId);
  if (before?.seatIndex !== now?.seatIndex) return true;
  const { cashParticipationId } = before ?? {};
  return Boolean(cashParticipationId && now?.cashParticipationId && cashParticipationId !== now.cashParticipationId);
}

function isOtherRound(room: IJoinedRoomState, state: TableState): boolean {
  return Boolean(room.autoActionRoundName && state.roundName && state.roundName !== room.autoActionRoundName);
}

function isCashAllInOrFold(room: IJoinedRoomState): boolean {
  return !room.isTournamentTable && (room.type === 'aof' || room.gameType === 'aof');
}

function isValidCashAofPotSnapshot(state: unknown): boolean {
  const isAmount = (value: unknown): boolean => (toFiniteNumber(value) ?? -1) >= 0;
  if (!isRecord(state) || !isAmount(state.pot) || !isAmount(state.mainPot)) return false;
  return Array.isArray(state.sidePots) && state.sidePots.every((pot) => isRecord(pot) && isAmount(pot.amount));
}
