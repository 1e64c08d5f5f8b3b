/*
 * Turns a client's question about its requests and stays into a snapshot of the records that fit.
 * The question is first read into exactly one kind of lookup, which then picks the records and is
 * sent back with them. Unasked news of a single record takes the same form, so a client can read
 * both alike. Nothing is stored or changed here.
 */
import type {
  CashRecoveryLookup,
  CashRecoveryQuery,
  CashRecoveryRecord,
  CashRecoverySnapshot,
} from '../../src/protocol/cashRecovery';
import { isId } from '../ground/readers';

const QUERY_ID = /^[A-Za-z0-9._:-]{1,96}$/;
const STAY_ID = /^[0-9a-f]{64}$/;
const RECORDS_PER_ANSWER = 50;

/** Answers what an account asks about its money. `records`: all that it has, the newest last. */
export function answerRecoveryQuery(
  query: CashRecoveryQuery,
  records: readonly CashRecoveryRecord[],
  serverBootId: string,
): CashRecoverySnapshot {
  const { queryId } = query;
  const isQueryId = QUERY_ID.test(queryId);
  // A query id that doesn't fit the pattern is left out of the answer and not echoed.
  const head = { version: 1, serverBootId, nextCursor: null, ...(isQueryId && { queryId }) } as const;
  const lookup = readLookup(query);
  if (!isQueryId || !lookup) return { ...head, status: 'invalidRequest', records: [], complete: false };

  // Sorting keeps the order among equals and moves admissions to the end, where the cut spares
  // them. Of 60 top-ups and one admission, the newest 49 top-ups and the admission remain.
  const found = records
    .filter((record) => isCovered(record, lookup))
    // Of a long stay with many top-ups the client needs the seat's own record above all.
    .toSorted((one, other) => Number(one.kind === 'admission') - Number(other.kind === 'admission'))
    .slice(-RECORDS_PER_ANSWER);
  // Having nothing outstanding is a proper answer, so an empty list is 'ok' there. Only a named
  // request or stay can be unknown.
  const isUnknown = found.length === 0 && !('outstanding' in lookup);
  return {
    ...head,
    status: isUnknown ? 'unknown' : 'ok',
    // And never will be.
    ...(isUnknown && 'requestId' in lookup && { reason: 'notReceived' }),
    records: found,
    complete: true,
    lookup,
  };
}

/** Tells a client unasked that a seat's record has changed. */
export function announceRecord(record: CashRecoveryRecord, serverBootId: string): CashRecoverySnapshot {
  const { cashParticipationId } = record;
  return {
    version: 1,
    serverBootId,
    status: 'ok',
    records: [record],
    complete: true,
    nextCursor: null,
    lookup: { cashParticipationId },
  };
}

/**
 * Both ids at once are refused, as it would be unclear which one counts. Neither means everything
 * still active.
 */
function readLookup({ requestId, cashParticipationId }: CashRecoveryQuery): CashRecoveryLookup | null {
  if (requestId !== undefined && cashParticipationId !== undefined) return null;
  if (requestId !== undefined) return isId(requestId) ? { requestId } : null;
  if (cashParticipationId !== undefined) return STAY_ID.test(cashParticipationId) ? { cashParticipationId } : null;
  return { outstanding: true };
}

function isCovered(record: CashRecoveryRecord, lookup: CashRecoveryLookup): boolean {
  if ('requestId' in lookup) return record.requestId === lookup.requestId;
  if ('cashParticipationId' in lookup) return record.cashParticipationId === lookup.cashParticipationId;
  return record.active;
}
