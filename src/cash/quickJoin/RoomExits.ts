import { toRecord } from '../../protocol/values';
import { isOwned, type Participation } from './participation';
import { isLeaveIntentId } from './participationFields';
import type { QuickJoinAccount } from './QuickJoinAccount';

/** The player leaves a pool's table: journalled before it is sent, and over when the server answers just that. */
export class RoomExits {
  constructor(private readonly account: QuickJoinAccount) {}

  /** Journals that the player leaves the table. The id goes with the leave; null: send nothing. */
  readonly beginRoomLeave = (roomId: string, requestId?: string): string | null => {
    const { account } = this;
    const record = requestId ? account.ledger.findByRequest(requestId) : account.ledger.findByRoom(roomId);
    if (!record || record.roomId !== roomId || !isOwned(record) || !account.isJournalReadable) return null;
    // Whoever asks twice leaves once.
    if (record.leaveIntentId && isOpen(record)) return record.leaveIntentId;

    const leaveIntentId = this.createIntentId();
    if (!leaveIntentId) return null;
    const ledger = account.ledger.copy();
    ledger.put({
      ...record,
      leaveIntentId,
      leaveIntentRequestId: record.requestId,
      leaveIntentRoomId: roomId,
      reconciliationRequired: true,
    });
    const isWritten = account.adopt(ledger);
    account.publish();
    return isWritten ? leaveIntentId : null;
  };

  /** The player stands up, perhaps before his seat is ready. */
  readonly noteStanding = (roomId: string): void => {
    const { ledger, live } = this.account;
    const record = ledger.findByRoom(roomId);
    if (record) live.standing.add(record.requestId);
  };

  /** The server has heard the leave, and lets the player go after this hand. Null: he is still there after it. */
  readonly noteDeferredLeave = (leaveIntentId: string, hand: string | null): void => {
    const { ledger, live } = this.account;
    const record = ledger.participations.find((other) => other.leaveIntentId === leaveIntentId);
    if (record && hand) live.deferredLeaves.set(record.requestId, hand);
    else if (record) live.deferredLeaves.delete(record.requestId);
    this.account.publish();
  };

  /** The server confirms a leave (`leaveSuccessful`). True when it closed a participation. */
  readonly observeFinalRoomLeave = (acknowledgement: unknown): boolean => {
    const { account } = this;
    const { action, deferred, leaveIntentId, roomId } = toRecord(acknowledgement);
    if (action !== 'leaveRoom' || deferred !== false || typeof roomId !== 'string' || !leaveIntentId) return false;
    const record = account.ledger.participations.find(
      (other) => other.roomId === roomId && other.leaveIntentId === leaveIntentId,
    );
    if (!record || record.finalLeaveConfirmed || !isOpen(record)) return false;

    const left: Participation = {
      ...record,
      status: 'idle',
      reason: 'exitAcknowledged',
      finalLeaveConfirmed: true,
      reconciliationRequired: false,
      missingFromInventory: false,
    };
    account.ledger.put(left);
    account.retire(left);
    account.commit();
    account.ports.onExit(roomId, record.requestId);
    return true;
  };

  /** Whether the player has left this table for good. */
  readonly hasCompletedRoomExit = (roomId: string): boolean =>
    [...this.account.ledger.exitingParticipations.values()].some((exit) => exit.roomId === roomId);

  private createIntentId(): string | null {
    try {
      const id = this.account.ports.createLeaveIntentId();
      return isLeaveIntentId(id) ? id : null;
    } catch {
      return null;
    }
  }
}

/** The leave is of this record's own request and table. */
function isOpen(record: Participation): boolean {
  return record.leaveIntentRequestId === record.requestId && record.leaveIntentRoomId === record.roomId;
}
