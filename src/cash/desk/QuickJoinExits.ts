/*
 * Follows the player's exit from a pool table, from the leave request to the settled money. The
 * leave id from the quick join store ties the steps together: acknowledgements are matched against
 * it, a postponement is noted under it, and a repeated leave carries it again. When a stay ends,
 * the table is removed unless it already shows a newer seat, and the recovery journal is asked
 * about the money as long as records or top-ups of that stay are open. Stays are matched by
 * request id, stay id and room together, because one room can serve several stays in a row.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { changeRoom, findRoom } from '../../core/rooms/changeRoom';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord, toText, type JsonRecord } from '../../protocol/values';
import { isCashRecoveryRecordUnresolved, isSettledCashExit } from '../recovery/recoveryRecords';
import { UNHEARD_MS } from '../unanswered/patience';
import { Repetitions } from '../unanswered/Repetitions';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import { isReentryOfferActionable } from '../vocabulary/quickJoinRules';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';
import { isAdmissionOf, isConfirmedPoolExit } from './quickJoinExitRules';

/**
 * Leaves tables of a pool: they close when the server has confirmed the very exit that was journalled, or when it says by
 * itself that the player's stay is over.
 */
export class QuickJoinExits implements Partial<CashOperations> {
  /** On this link. */
  private readonly sentLeaves: Repetitions;

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
    private readonly rooms: CashRooms,
  ) {
    // The keys are leave ids, not rooms, so a second leave from the same table is counted by
    // itself.
    this.sentLeaves = new Repetitions(() => context.timers.now(), UNHEARD_MS);
    // What was sent may not have arrived.
    context.lifetimes.link.atEnd(() => this.sentLeaves.clear());
  }

  readonly isCurrentQuickJoinLeaveAcknowledgement = (data: unknown): boolean => {
    const { action, leaveIntentId, roomId } = toRecord(data);
    // Data without a room, or about a table outside the pools, has no journalled leave to be
    // compared with, so it passes.
    if (typeof roomId !== 'string' || !this.rooms.isQuickJoinRoom(roomId)) return true;
    const participation = this.stores.quickJoins.getByRoomId(roomId);
    return (
      action === 'leaveRoom' &&
      Boolean(leaveIntentId) &&
      participation?.leaveIntentId === leaveIntentId &&
      participation?.roomId === roomId &&
      participation.leaveIntentRoomId === roomId &&
      participation.leaveIntentRequestId === participation.requestId
    );
  };

  /** True when the caller may remove the table. */
  readonly reconcileQuickJoinRoomLeave = (data: unknown): boolean => {
    const { leaveIntentId, roomId: room } = toRecord(data);
    const roomId = toText(room);
    if (!roomId || !this.rooms.isQuickJoinRoom(roomId)) return true;
    const { quickJoins } = this.stores;
    // Looked up before the store observes the leave, which may change the participation. The
    // status question below still needs its request and group.
    const leaving = quickJoins
      .getAccountState()
      .participations.find(
        (other) =>
          other.roomId === roomId && other.leaveIntentRoomId === roomId && other.leaveIntentId === leaveIntentId,
      );
    const isConfirmed = quickJoins.observeFinalRoomLeave(data);
    const participation = leaving ?? quickJoins.getByRoomId(roomId);
    // Asked whether or not the exit was confirmed, so that the store also gets the server's view
    // of the request.
    this.context.money.requestQuickJoinStatus(participation?.requestId, participation?.quickJoinGroupId, false);
    return isConfirmed;
  };

  /** The id goes with the leave; null: nothing may be sent. */
  readonly beginRoomLeave = (roomId: string): string | null => {
    const leaveIntentId = this.stores.quickJoins.beginRoomLeave(roomId);
    // The leave counts as sent from here on, so that repeatLostLeaves takes this first sending
    // into account.
    if (leaveIntentId) this.sentLeaves.note(leaveIntentId);
    return leaveIntentId;
  };

  /**
   * Undefined means that the table is no refused re-entry to be dealt with here. False means that
   * the player is offline or that the store did not mark the room closed.
   */
  readonly closeRefusedReentry = (room: IJoinedRoomState): boolean | undefined => {
    const { quickJoins, session } = this.stores;
    const participation = quickJoins.getByRoomId(room.roomId);
    if (!participation || !isReentryOfferActionable(participation)) return undefined;
    if (room.isTournamentTable || room.cashAdmissionUnresolved) return undefined;
    const isOwner = room.cashQuickJoinRequestId === participation.requestId;
    // For a participation with request r1, a table showing r1 goes on, even with a seat. A table
    // showing r2 stops here, and one showing no request goes on only if the player has no seat in
    // it.
    if (!isOwner && (room.cashQuickJoinRequestId || this.rooms.hasSnapshotViewerSeat({ state: room })))
      return undefined;
    const funded = this.rooms.findViewer(room)?.cashParticipationId;
    if (funded && funded !== participation.cashParticipationId) return undefined;
    return session.isOnline() && quickJoins.markRejectedReentryRoomClosed(participation.requestId, room.roomId);
  };

  /**
   * Remembers the hand in which the leave was put off. If the hand can't be named, nothing is
   * noted, and repeatLostLeaves won't wait for its end.
   */
  readonly noteDeferredRoomLeave = (data: unknown): void => {
    const { leaveIntentId, roomId } = toRecord(data);
    if (typeof leaveIntentId !== 'string' || typeof roomId !== 'string') return;
    const hand = this.rooms.nameHand(roomId);
    if (hand) this.stores.quickJoins.noteDeferredLeave(leaveIntentId, hand);
  };

  /** Says once more that the player leaves, where the server has not heard it: nobody else would free his seat. */
  repeatLostLeaves(): void {
    const { participations } = this.stores.quickJoins.getAccountState();
    for (const { leaveIntentId, leavesAfterHand, missingFromInventory, roomId, status } of participations) {
      const isSeatHeld = status === 'seating' || status === 'seated';
      if (!isSeatHeld || missingFromInventory || !roomId || !leaveIntentId) continue;
      // A leave put off in hand h1 is skipped while the table is still at h1. At h2 the mark is
      // cleared and the leave may go out again.
      if (leavesAfterHand === this.rooms.nameHand(roomId)) continue;
      if (leavesAfterHand) this.stores.quickJoins.noteDeferredLeave(leaveIntentId, null);
      if (this.sentLeaves.claim(leaveIntentId)) this.context.connection.leaveRoom(roomId, { leaveIntentId });
    }
  }

  /** The player's stay in a pool is over, and so is his seat at the table. */
  handleQuickJoinParticipationEnded(roomId: string, requestId: string): void {
    const { model, operations } = this.context;
    // Comes before the search for the table, because a top-up can be open even when the table
    // isn't.
    operations.requestCashReloadStatus(roomId);
    const room = findRoom(model, roomId);
    if (!room) return;
    const shownRequestId = room.cashQuickJoinRequestId;
    if (!shownRequestId && !room.cashAdmissionUnresolved && !this.rooms.hasSnapshotViewerSeat({ state: room })) return;
    const bound = this.stores.quickJoins.getByRoomId(roomId);
    // A request id shown by the table decides alone. Only a table without one falls back on the
    // participation bound to the room.
    const isItsSeat = shownRequestId
      ? shownRequestId === requestId
      : bound?.requestId === requestId && bound.roomId === roomId;
    if (!isItsSeat) return;
    // He is there again already, and perhaps it is his turn.
    if (this.hasNewSeat(room, requestId)) changeRoom(model, roomId, forgetQuickJoin);
    else operations.removeLeftRoom(roomId);
  }

  /**
   * Makes sure that the money of a stay which the server calls over is over, too. False when this update is no such
   * exit, so that its request is to be looked up in the ordinary way.
   */
  reconcileQuickJoinExit(update: JsonRecord, after: QuickJoinParticipation | null): boolean {
    const { recovery, session } = this.stores;
    if (!session.isOnline() || !session.isOfPlayer()) return false;
    if (!after || !isConfirmedPoolExit(update, after)) return false;
    // An update that names another stay must not settle this one.
    if (update.cashParticipationId && update.cashParticipationId !== after.cashParticipationId) return false;

    const record = recovery.getByRequestId(after.requestId);
    if (record && !isRecordOf(record, after)) return false;
    // The participation may not have learned its stay id yet, while the journal's record already
    // has it.
    const cashParticipationId = after.cashParticipationId ?? record?.cashParticipationId;
    const records = this.listRecords(cashParticipationId, record);
    if (records.some((other) => other.kind === 'admission' && !isAdmissionOf(other, after))) return false;

    if (!this.isExitSettled(after, record, records)) {
      // The stay id is preferred because several records can belong to one stay. The request id
      // serves when the stay id is absent or malformed.
      const byStay = isCashParticipationId(cashParticipationId);
      recovery.requestExitConfirmation(byStay ? { cashParticipationId } : { requestId: after.requestId });
    }
    return true;
  }

  /** Every stay has an id of its own. */
  private hasNewSeat(room: IJoinedRoomState, endedRequestId: string): boolean {
    // Both ids must be known and differ. If either is missing, the seat counts as the old one and
    // the table is removed.
    const seated = this.rooms.findViewer(room)?.cashParticipationId;
    const ended = this.stores.quickJoins.getByRequestId(endedRequestId)?.cashParticipationId;
    return Boolean(seated && ended && seated !== ended);
  }

  private listRecords(
    cashParticipationId: string | undefined,
    record: CashRecoveryRecord | undefined,
  ): CashRecoveryRecord[] {
    const records = cashParticipationId ? this.stores.recovery.getByParticipationId(cashParticipationId) : [];
    if (records.length > 0) return records;
    return record ? [record] : [];
  }

  private isExitSettled(
    participation: QuickJoinParticipation,
    record: CashRecoveryRecord | undefined,
    records: CashRecoveryRecord[],
  ): boolean {
    // Without a record of the admission nothing proves that the money came back, so the exit
    // counts as open.
    if (record?.status !== 'completed' || !isSettledCashExit(record)) return false;
    const { reconciliationRecordIds } = this.stores.recovery.getState();
    // A completed record is still open while its id is listed for reconciliation.
    const isOpen = (other: CashRecoveryRecord): boolean =>
      isCashRecoveryRecordUnresolved(other) || reconciliationRecordIds.includes(other.recordId);
    return !records.some(isOpen) && !this.hasOpenReload(participation);
  }

  private hasOpenReload({ cashParticipationId, quickJoinGroupId, requestId, roomId }: QuickJoinParticipation): boolean {
    const { reloads, session } = this.stores;
    // A top-up at the same table belongs to the stay if its stay id, its request, or the request
    // and group seen when it was made agree. One such top-up keeps the exit open.
    return reloads.getOwners(session.playerId).some((topUp) => {
      if (topUp.roomId !== roomId) return false;
      if (cashParticipationId && topUp.cashParticipationId === cashParticipationId) return true;
      if (topUp.participationId === requestId) return true;
      const { observationContext: seen } = topUp;
      return seen?.quickJoinRequestId === requestId && seen.quickJoinGroupId === quickJoinGroupId;
    });
  }
}

function forgetQuickJoin(room: IJoinedRoomState): IJoinedRoomState {
  return { ...room, cashQuickJoinRequestId: undefined };
}

function isRecordOf(record: CashRecoveryRecord, participation: QuickJoinParticipation): boolean {
  const { cashParticipationId } = participation;
  if (record.source !== 'quickJoin' || !isAdmissionOf(record, participation)) return false;
  // A participation without a stay id accepts the record on its source and admission alone. With
  // one, a record lacking that id is turned down.
  return !cashParticipationId || record.cashParticipationId === cashParticipationId;
}
