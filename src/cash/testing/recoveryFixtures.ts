import type { CashRecoveryQuery, CashRecoveryRecord, CashRecoverySnapshot } from '../../protocol/cashRecovery';

/** Records and answers of a server, for tests. */

export const participationOf = (digit: string): string => digit.repeat(64);

export function createRecord(changes: Partial<CashRecoveryRecord> = {}): CashRecoveryRecord {
  return {
    recordId: 'record-1',
    revision: 1,
    kind: 'admission',
    requestId: 'request-1',
    cashParticipationId: participationOf('a'),
    roomId: 't1',
    amount: 50,
    currency: 'USD',
    source: 'manual',
    status: 'completed',
    participationState: 'seated',
    active: true,
    exitConfirmed: false,
    legacy: false,
    createdAt: '2026-01-01T10:00:00.000Z',
    updatedAt: '2026-01-01T10:00:01.000Z',
    ...changes,
  };
}

/** The exit of a stay, as a later revision of its admission. */
export function createExit(changes: Partial<CashRecoveryRecord> = {}): CashRecoveryRecord {
  return createRecord({
    revision: 2,
    active: false,
    participationState: 'closed',
    exitConfirmed: true,
    ...changes,
  });
}

export function answer(
  query: CashRecoveryQuery | undefined,
  records: CashRecoveryRecord[] = [],
  changes: Partial<CashRecoverySnapshot> = {},
): CashRecoverySnapshot {
  if (!query) throw new Error('The store has asked nothing.');
  const { queryId, requestId, cashParticipationId } = query;
  return {
    version: 1,
    serverBootId: 'b1',
    status: 'ok',
    records,
    complete: true,
    nextCursor: null,
    lookup: requestId ? { requestId } : cashParticipationId ? { cashParticipationId } : { outstanding: true },
    queryId,
    ...changes,
  };
}
