import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import type { JsonRecord } from '../../protocol/values';

/** The server says that the player has left the table for good, and the store has nothing left to ask about it. */
export function isConfirmedPoolExit(update: JsonRecord, participation: QuickJoinParticipation): boolean {
  const { quickJoinGroupId, requestId, roomId } = participation;
  const names = [requestId, quickJoinGroupId, roomId];
  const isSame =
    update.requestId === requestId && update.quickJoinGroupId === quickJoinGroupId && update.roomId === roomId;
  return (
    names.every(Boolean) &&
    isSame &&
    [update, participation].every(({ reason, status }) => status === 'idle' && reason === 'leftTable') &&
    participation.finalLeaveConfirmed === true &&
    !participation.reconciliationRequired &&
    !participation.ownershipConflict
  );
}

/** The record of the buy-in with which this seat in the pool began. */
export function isAdmissionOf(record: CashRecoveryRecord, participation: QuickJoinParticipation): boolean {
  return (
    record.kind === 'admission' &&
    record.requestId === participation.requestId &&
    record.quickJoinGroupId === participation.quickJoinGroupId &&
    record.roomId === participation.roomId
  );
}
