/*
 * Turns a snapshot that has passed into the table's record in the model. `takeIn` reads its
 * equity, closes the request it may answer, has the protocol memory accept it, and returns the
 * state with the client's own fields added. `addOrUpdateJoinedRoom` lays such a state over the old
 * record, or appends a new one, and then lets the private projection have its say. Both look up
 * the old record in the model, so `takeIn` must run while the former record still stands there.
 */
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import { isSameHand } from '../../protocol/sameHand';
import { toNonNegativeNumber } from '../../protocol/values';
import type { ControllerContext } from '../controller/ControllerContext';
import type { RoomProtocolCache, RoomProtocolSnapshot } from '../controller/operations';
import { findRoom } from './changeRoom';
import { normalizeDebugCommunityCards, validateDebugHandRankings } from './debugCards';
import { pickViewState } from './JoinedRoomStateFactory';
import { newHandDefaults, newHandMemory } from './newHand';
import { readTurnOfState } from './PlayerTurns';
import { findPlayer } from './presence';
import type { PrivateProjection } from './PrivateProjection';
import type { ProtocolMemory, RecoveryMark } from './ProtocolMemory';
import type { PassedSnapshot } from './SnapshotGate';
import type { SnapshotEquity, SnapshotReader } from './SnapshotReader';
import type { SnapshotRequests } from './SnapshotRequests';
import type { TableState } from './tableState';
import type { TournamentSeats } from './TournamentSeats';

/**
 * How a snapshot becomes a table's record, a new one or over the one before it. Those that come with a join are whole:
 * of what they leave out there is none. Any later one leaves out what is as before.
 */
export class SnapshotRecords {
  constructor(
    private readonly context: ControllerContext,
    private readonly memory: ProtocolMemory,
    private readonly reader: SnapshotReader,
    private readonly projection: PrivateProjection,
    private readonly requests: SnapshotRequests,
    private readonly tournamentSeats: TournamentSeats,
  ) {}

  /** The snapshot's state with all that the client adds to it. What comes next is compared with this snapshot. */
  takeIn(snapshot: PassedSnapshot, frame: unknown): TableState {
    const { model, money } = this.context;
    const { isWhole, roomId, gameId, handId, stateVersion, seq, lastAppliedGameplaySequence, serverTime } = snapshot;
    const { debugCommunityCards, debugHandRankings, mainPot, players = [] } = snapshot.state;
    const viewerId = model.getState().user.id;

    // Both are taken out before anything below changes the memory: `settle` may clear the mark,
    // and `accept` brings the cache up to this snapshot. The comparison for `answersRepair` needs
    // them as they stood before.
    const { cache: former, recovery } = this.memory.of(roomId);
    // Bad equity can itself cause a new request and so a new mark. `settle` gets the mark read
    // above, and leaves a newer one alone.
    const equity = this.reader.readEquity(snapshot);
    const answersRepair = isMatchingAnswer(recovery, former, snapshot) && !equity.isInvalid;
    this.requests.settle(roomId, recovery);
    const cache = this.memory.accept(snapshot, players, viewerId, isWhole);
    // The sequence is only ever raised here: with the cache at 41, a snapshot that has applied 44
    // gives 44, while one that names 39, or nothing, leaves 41.
    if (answersRepair) {
      cache.lastGameplayEventSequence = Math.max(cache.lastGameplayEventSequence, lastAppliedGameplaySequence ?? 0);
    }
    // A later snapshot gives no turn of its own, so it writes null actions and undefined ids over
    // the old ones. What then stands is up to the projection in `addOrUpdateJoinedRoom`.
    const turn = isWhole ? readTurnOfState(snapshot.state, cache) : null;
    if (turn) this.memory.of(roomId).hasFreshTurn = true;

    // A key with the value undefined would still overwrite the old record when this is spread over
    // it. So the applied sequence and the quick join's request id are left out altogether where
    // the snapshot has nothing to say of them.
    return {
      ...snapshot.state,
      roomId,
      gameId,
      handId,
      stateVersion,
      snapshotSeq: seq,
      serverTime,
      ...(lastAppliedGameplaySequence !== undefined && { lastAppliedGameplaySequence }),
      lastGameplayEventSequence: cache.lastGameplayEventSequence,
      mainPot: toNonNegativeNumber(mainPot),
      debugCommunityCards: normalizeDebugCommunityCards(debugCommunityCards),
      debugHandRankings: validateDebugHandRankings(debugHandRankings, debugCommunityCards),
      privateStateViewerId: viewerId,
      availableActions: turn,
      turnId: turn?.turnId,
      actionRequestId: turn?.actionRequestId,
      cashAdmissionUnresolved: money.isCashAdmissionUnresolved(snapshot, frame),
      cashQuickJoinReloadPending: money.hasUnresolvedCashReload(roomId),
      ...(isWhole && { cashQuickJoinRequestId: this.getOwningRequestId(roomId) }),
      ...this.guideViews(snapshot, equity.value, { isRepair: recovery !== null, answersRepair }),
    };
  }

  /** What tells the views whether they see something happen, or begin anew from how the table stands. */
  private guideViews(
    snapshot: PassedSnapshot,
    equity: SnapshotEquity,
    { isRepair, answersRepair }: { isRepair: boolean; answersRepair: boolean },
  ): Partial<TableState> {
    const { isWhole, roomId, state } = snapshot;
    const { model } = this.context;
    const old = findRoom(model, roomId);
    const isFirst = this.memory.awaitsBaseline(roomId);
    const isNewHand = !isSameHand(old, snapshot);
    // An equity with a value is taken only from a whole snapshot or a matching answer. Null, which
    // ends it, is taken from any snapshot, and undefined from none.
    const isTrusted = isWhole || answersRepair;
    const takesEquity = equity === null || (equity !== undefined && isTrusted);

    const restarts = isWhole || isFirst || isNewHand || hasChangedSeat(old, state, model.getState().user.id);
    // Grows by one at each restart and is never 0: an old 4 becomes 5, or stays 4 without a
    // restart; with no old record the sum is 0 or 1, and both give 1.
    const presentationEpoch = (old?.presentationEpoch ?? 0) + (restarts ? 1 : 0) || 1;
    // A new hand ties the forced bets to the epoch just reached. This lasts only if the snapshot
    // is neither whole, nor first, nor a repair; for those it becomes null below.
    const forcedBetEpoch = isNewHand ? presentationEpoch : (old?.forcedBetPresentationEpoch ?? null);
    const { showdownEquityHydrationRevision, showdownPresentationHydrationRevision } = old ?? {};
    // Equity that isn't taken leaves the old one within the same hand, and null in a new hand, so
    // that no hand shows the equity of the one before. A revision moves on only when its part is
    // taken afresh.
    return {
      isUnconfirmed: !isWhole && !isFirst && old?.isUnconfirmed,
      presentationEpoch,
      forcedBetPresentationEpoch: isWhole || isFirst || isRepair ? null : forcedBetEpoch,
      boardRepairRevision: (old?.boardRepairRevision ?? 0) + (isRepair ? 1 : 0),
      showdownEquity: takesEquity ? equity : isNewHand ? null : old?.showdownEquity,
      showdownEquityHydrationRevision:
        isWhole || takesEquity
          ? this.memory.nextShowdownEquityHydrationRevision(roomId, showdownEquityHydrationRevision)
          : showdownEquityHydrationRevision,
      showdownPresentationHydrationRevision: isTrusted
        ? this.memory.nextShowdownPresentationHydrationRevision(roomId, showdownPresentationHydrationRevision)
        : showdownPresentationHydrationRevision,
    };
  }

  /** `said`: a whole record, or what a later snapshot says of the table. */
  addOrUpdateJoinedRoom(said: IJoinedRoomState | TableState, snapshot?: PassedSnapshot): void {
    const { model, operations } = this.context;
    const { joinedRooms } = model.getState();
    const old = joinedRooms.find(({ roomId }) => roomId === said.roomId);
    // Read before the state is set, as the new record would hide that there was none. A table that
    // awaits its baseline counts as first even though it has a record.
    const isFirst = !old || this.memory.awaitsBaseline(old.roomId);
    // Later spreads win: the projection over the snapshot, and a turn that the snapshot itself
    // brings over the projection. A call without a snapshot is treated as whole.
    const room = {
      ...(old ? this.renew(old, said, snapshot?.isWhole !== false) : said),
      ...(snapshot && this.projection.project(snapshot, old)),
      // What the server says of it now counts more than what is still known.
      ...(said.availableActions && getTurn(said)),
    } as IJoinedRoomState;
    // The record keeps its place among the tables, and the array is a new one. The commit is
    // reported from the callback, once the state has been set.
    model.setState(
      { joinedRooms: old ? joinedRooms.with(joinedRooms.indexOf(old), room) : [...joinedRooms, room] },
      () => operations.completeRoomSnapshotCommit(room),
    );
    this.tournamentSeats.observe(room.roomId, !isFirst && !isSameHand(old, room));
    if (isFirst) this.takeBackChoice(room);
  }

  /**
   * The defaults of a new hand lie beneath what is said, so the snapshot can fill them; the memory
   * of a new hand lies above it and can't be overruled. A whole snapshot keeps the old view state,
   * and any other drops the automatic action when the seat or round has changed.
   */
  private renew(old: IJoinedRoomState, said: IJoinedRoomState | TableState, isWhole: boolean): RoomPatch {
    const isNewHand = !isSameHand(old, said);
    const room = { ...old, ...(isNewHand && newHandDefaults), ...said, ...(isNewHand && newHandMemory) };
    if (isWhole) return { ...room, ...pickViewState(old) };
    const viewerId = this.context.model.getState().user.id;
    const endsAutoAction = hasChangedSeat(old, said, viewerId) || isOtherRound(old, said);
    return endsAutoAction ? { ...room, autoActionIntent: null, autoActionRoundName: null } : room;
  }

  /**
   * Undefined for another table's participation or one that has ended. A whole snapshot writes
   * even this undefined, which clears a former id.
   */
  private getOwningRequestId(roomId: string): string | undefined {
    const participation = this.context.money.getQuickJoinParticipation(roomId);
    if (participation?.roomId !== roomId || participation.finalLeaveConfirmed) return undefined;
    return participation.requestId;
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
}

/** Whether a fresh snapshot finds the table where it stood when it was asked for. */
function isMatchingAnswer(
  recovery: RecoveryMark | null,
  cache: RoomProtocolCache | null,
  snapshot: RoomProtocolSnapshot,
): boolean {
  // An event taken in while the request was under way spoils the match: asked at 41 and still at
  // 41 is an answer, but at 42 it is not.
  if (!recovery || !cache) return false;
  const isOfSameHand = isSameHand(recovery, snapshot) && isSameHand(cache, snapshot);
  return isOfSameHand && cache.lastGameplayEventSequence === recovery.gameplaySequenceAtRequest;
}

/**
 * A viewer who isn't among the players has an undefined seat, so sitting down and standing up both
 * count, while being absent twice does not. In an unchanged seat, a new participation counts only
 * if both ids are known.
 */
function hasChangedSeat(room: IJoinedRoomState | undefined, said: TableState, viewerId: string): boolean {
  const before = findPlayer(room, viewerId);
  const now = findPlayer(said, viewerId);
  if (before?.seatIndex !== now?.seatIndex) return true;
  const { cashParticipationId } = before ?? {};
  return Boolean(cashParticipationId && now?.cashParticipationId && cashParticipationId !== now.cashParticipationId);
}

/**
 * A round that is unknown on either side is no change. An action chosen for "flop" ends once the
 * snapshot says "turn".
 */
function isOtherRound({ autoActionRoundName }: IJoinedRoomState, { roundName }: TableState): boolean {
  return Boolean(autoActionRoundName && roundName && roundName !== autoActionRoundName);
}

/**
 * The three go together, so that actions from one source never stand beside ids from another.
 */
function getTurn({ actionRequestId, availableActions, turnId }: TableState): RoomPatch {
  return { availableActions, turnId, actionRequestId };
}
