/*
 * Tells quick joins from other cash records and derives from the stored fields the one status that
 * a client hears.
 */
import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import type { QuickJoinStatus, QuickJoinUpdate } from '../../src/protocol/quickJoin';

/** The record of a quick join, from the request until the player has left the table. */
export type PoolAdmission = CashRecoveryRecord & { requestId: string; quickJoinGroupId: string };

export type Participation = QuickJoinUpdate & { requestId: string; quickJoinGroupId: string };

export function isPoolAdmission(record: CashRecoveryRecord): record is PoolAdmission {
  return record.kind === 'admission' && record.source === 'quickJoin';
}

/**
 * Both conditions count, since a seated admission is active as well.
 */
export function isWaiting({ active, participationState }: PoolAdmission): boolean {
  return active && participationState === 'queued';
}

/** The admission in the words of a quick join. */
export function describeParticipation(admission: PoolAdmission, seatIndex?: number): Participation {
  const { requestId, quickJoinGroupId, roomId, cashParticipationId, reason } = admission;
  return {
    status: getStatus(admission),
    requestId,
    quickJoinGroupId,
    cashParticipationId,
    ...(roomId && { roomId }),
    ...(seatIndex !== undefined && { seatIndex }),
    ...(admission.exitConfirmed ? { reason: 'leftTable' } : reason && { reason }),
  };
}

/**
 * The order of the checks matters. A player who sat down has the status 'completed', so a
 * confirmed exit must be seen before the last line, which would call it 'cancelled'. There,
 * 'rejected' becomes 'failed', whether the request was refused at once or closed while it waited.
 */
function getStatus(admission: PoolAdmission): QuickJoinStatus {
  if (isWaiting(admission)) return 'queued';
  if (admission.active) return 'seated';
  if (admission.exitConfirmed) return 'idle';
  return admission.status === 'rejected' ? 'failed' : 'cancelled';
}
