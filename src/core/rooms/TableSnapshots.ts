import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';
import { toNonNegativeNumber } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolCache, RoomProtocolSnapshot } from '../controller/operations';
import { findRoom } from './changeRoom';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';
import type { JoinReplies } from './JoinReplies';
import { newHandDefaults } from './newHand';
import { findPlayer } from './presence';
import type { PrivateProjection } from './PrivateProjection';
import type { ProtocolMemory, RecoveryMark } from './ProtocolMemory';
import type { PassedSnapshot, SnapshotGate } from './SnapshotGate';
import type { SnapshotReader } from './SnapshotReader';
import type { SnapshotRecords } from './SnapshotRecords';
import type { SnapshotRequests } from './SnapshotRequests';
import type { TableState } from './tableState';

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
    private readonly gate: SnapshotGate,
    private readonly reader: SnapshotReader,
    private readonly projection: PrivateProjection,
    private readonly requests: SnapshotRequests,
    private readonly records: SnapshotRecords,
    private readonly joins: Pick<JoinReplies, 'recoverSeat'>,
  ) {}

  readonly handleRoomStateUpdate = (frame: unknown): void => {
    const snapshot = this.gate.pass('stateUpdate', frame);
    if (!snapshot || snapshot.newerRoom) return;
    const room = findRoom(this.context.model, snapshot.roomId);
    if (room) this.applySnapshot(room, snapshot, frame);
    else if (this.isTableToRecover(snapshot, frame)) this.joins.recoverSeat(snapshot, frame);
  };

  /** A seat that the client doesn't show yet: the player sits there, so the table has to be built first. */
  private isTableToRecover(snapshot: PassedSnapshot, frame: unknown): boolean {
    const { operations } = this.context;
    if (snapshot.isPool) return true;
    if (this.memory.isGone(snapshot.roomId)) return false;
    return operations.isCashAdmissionUnresolved(snapshot, frame) && operations.hasSnapshotViewerSeat(snapshot);
  }

  private applySnapshot(room: IJoinedRoomState, snapshot: RoomProtocolSnapshot, frame: unknown): void {
    const { model } = this.context;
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
    const { debugCommunityCards, debugHandRankings, mainPot } = snapshot.state;
    const state: TableState = {
      ...this.records.readState(snapshot, frame),
      debugCommunityCards: normalizeDebugCommunityCards(debugCommunityCards),
      debugHandRankings: validateDebugHandRankings(debugHandRankings, debugCommunityCards),
      mainPot: toNonNegativeNumber(mainPot),
      lastGameplayEventSequence: newCache.lastGameplayEventSequence,
    };
    if (takesEquity) state.showdownEquity = equity.value;
    else delete state.showdownEquity;

    this.records.enter(this.layOver(room, { ...snapshot, state }, effects));
  }

  private layOver(
    room: IJoinedRoomState,
    snapshot: RoomProtocolSnapshot,
    { awaitsBaseline, isRepair, equityRevision, presentationRevision }: SnapshotEffects,
  ): IJoinedRoomState {
    const { availableActions: _ignored, ...state } = snapshot.state;
    const viewerId = this.context.model.getState().user.id;
    const isNewHand = !isSameHand(room, snapshot);
    const hasOtherSeat = hasChangedSeat(room, state.players ?? [], viewerId);
    const restarts = isNewHand || awaitsBaseline || hasOtherSeat;
    const endsAutoAction = isNewHand || hasOtherSeat || isOtherRound(room, state);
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
