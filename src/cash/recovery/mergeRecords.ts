/*
 * Combines the records that the server has just sent with those already held. It works on copies:
 * each record is checked against its predecessor and laid over it, then the whole book is checked
 * for shared identities and trimmed to its limit. The result is a new book or an error code, and
 * after an error the held book stands as it was.
 */
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isCashRecoveryRecordUnresolved, isSettledCashExit } from './recoveryRecords';

/** What one record says may never change: it is the same money, asked for by the same request. */
export const CASH_RECOVERY_IMMUTABLE_FIELDS = [
  'recordId',
  'kind',
  'requestId',
  'cashParticipationId',
  'quickJoinGroupId',
  'roomId',
  'operationId',
  'amount',
  'currency',
  'source',
  'legacy',
  'createdAt',
] as const satisfies readonly (keyof CashRecoveryRecord)[];

/**
 * Reading the cache refuses longer lists, so a lower limit would make larger stored caches
 * unreadable.
 */
export const RECOVERY_RECORD_LIMIT = 256;

/**
 * Keyed by recordId. Insertion order counts as age when records are dropped.
 */
export type RecordMap = ReadonlyMap<string, CashRecoveryRecord>;

export interface RecordBook {
  records: RecordMap;
  /** Records that were active and then missing from a complete list: each must be seen again. */
  reconciliationRecordIds: ReadonlySet<string>;
}

export type MergeError =
  | 'cashRecoveryImmutableConflict'
  | 'cashRecoveryRevisionConflict'
  | 'cashRecoveryIdentityConflict'
  | 'cashRecoveryRecordCapacity';

/** Lays the server's records over the held ones. Nothing held is changed; a contradiction refuses them all. */
export function mergeRecords(
  held: RecordBook,
  incoming: readonly CashRecoveryRecord[],
  isKnownElsewhere: (record: CashRecoveryRecord) => boolean,
): RecordBook | MergeError {
  const records = new Map(held.records);
  const reconciliationRecordIds = new Set(held.reconciliationRecordIds);

  for (const record of incoming) {
    const previous = records.get(record.recordId);
    // Comes before the revision check, so even an outdated record is refused when it contradicts
    // the held one.
    if (previous && contradicts(previous, record)) return 'cashRecoveryImmutableConflict';
    // An outdated record changes nothing and does not count as seen again: its id stays among
    // those to reconcile.
    if (previous && record.revision < previous.revision) continue;

    const merged = previous ? overlay(previous, record) : record;
    // A repeated revision may leave fields out, but never add or change one.
    if (previous?.revision === record.revision && !isSameContent(previous, merged)) {
      return 'cashRecoveryRevisionConflict';
    }
    // Setting an existing key keeps its place in the map, so an updated record does not become
    // younger.
    records.set(record.recordId, merged);
    reconciliationRecordIds.delete(record.recordId);
  }

  // Done over the whole book, as a new record may clash with a held one that this answer does not
  // mention.
  if (!hasDistinctIdentities(records.values())) return 'cashRecoveryIdentityConflict';

  const incomingIds = new Set(incoming.map((record) => record.recordId));
  // Incoming records are protected too; otherwise a settled one could be dropped in the very merge
  // that brought it.
  const mustStay = (record: CashRecoveryRecord): boolean =>
    incomingIds.has(record.recordId) ||
    reconciliationRecordIds.has(record.recordId) ||
    record.active ||
    record.legacy ||
    isCashRecoveryRecordUnresolved(record) ||
    isKnownElsewhere(record);
  dropOldest(records, mustStay);
  if (records.size > RECOVERY_RECORD_LIMIT) return 'cashRecoveryRecordCapacity';
  return { records, reconciliationRecordIds };
}

function contradicts(held: CashRecoveryRecord, incoming: CashRecoveryRecord): boolean {
  // A value missing on either side is no contradiction: a held operation id survives a record
  // without one, but two different ids conflict.
  const differs = <T>(one: T | undefined, other: T | undefined): boolean =>
    one !== undefined && other !== undefined && one !== other;
  return (
    CASH_RECOVERY_IMMUTABLE_FIELDS.some((field) => differs(held[field], incoming[field])) ||
    differs(held.result?.walletAmountUsd, incoming.result?.walletAmountUsd) ||
    differs(held.result?.walletBalance, incoming.result?.walletBalance)
  );
}

function overlay(held: CashRecoveryRecord, incoming: CashRecoveryRecord): CashRecoveryRecord {
  // Fields left out keep their held value. This relies on absent fields having no key at all,
  // since an explicit undefined would overwrite.
  const merged: CashRecoveryRecord = { ...held, ...incoming };
  // The spread above replaces the result as a whole and could lose a held wallet balance.
  if (held.result && incoming.result) merged.result = { ...held.result, ...incoming.result };

  const isPlainExit = incoming.status === 'completed' && isSettledCashExit(incoming) && !incoming.reason;
  // Without this, the reason of an earlier revision would cling to a completed exit. At an equal
  // revision it must stay, or the merged record would differ from the held one and be taken for a
  // conflict.
  if (incoming.revision > held.revision && isPlainExit) delete merged.reason;
  return merged;
}

/** Apart from the request: elsewhere the server may leave it out. */
function isSameContent(one: CashRecoveryRecord, other: CashRecoveryRecord): boolean {
  return toSortedText(one) === toSortedText(other);
}

function toSortedText(record: CashRecoveryRecord): string {
  // Sorted pairs make the text independent of key order, in the record and in its result.
  const sort = (value: object): [string, unknown][] =>
    Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1));
  return JSON.stringify(sort({ ...record, requestId: undefined, result: record.result && sort(record.result) }));
}

/** No request and no operation may belong to two records. */
export function hasDistinctIdentities(records: Iterable<CashRecoveryRecord>): boolean {
  const requestIds = new Set<string>();
  const operationIds = new Set<string>();
  // Missing ids are skipped and may repeat. Participation ids are not compared, because several
  // records can belong to one stay.
  for (const { requestId, operationId } of records) {
    if (requestId && requestIds.has(requestId)) return false;
    if (operationId && operationIds.has(operationId)) return false;
    if (requestId) requestIds.add(requestId);
    if (operationId) operationIds.add(operationId);
  }
  return true;
}

function dropOldest(records: Map<string, CashRecoveryRecord>, mustStay: (record: CashRecoveryRecord) => boolean): void {
  for (const record of records.values()) {
    // Tested before each removal, so no more goes than needed. Deleting from a Map while walking
    // through it is well defined.
    if (records.size <= RECOVERY_RECORD_LIMIT) return;
    if (!mustStay(record)) records.delete(record.recordId);
  }
}
