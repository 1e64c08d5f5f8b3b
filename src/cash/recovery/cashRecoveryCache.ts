/*
 * Turns the cash recovery state of one account and server into a JSON text and back. Writing
 * flattens the maps and the set into lists. Reading rebuilds them in order: the head, the records,
 * the ids to be reconciled, then the manual admissions, since the last two are checked against the
 * records. Any failed step gives null for the whole text, so a caller gets a complete cache or
 * none.
 */
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isRecord, parseJson } from '../../protocol/values';
import {
  isManualCashAdmission,
  reconcileManualAdmissions,
  type AdmissionMap,
  type ManualCashAdmission,
} from './manualAdmissions';
import { hasDistinctIdentities, RECOVERY_RECORD_LIMIT, type RecordBook } from './mergeRecords';
import { parseCashRecoveryRecord } from './recoveryRecords';

/** What survives a reload of the page: one entry of the session storage for each account and server. */
export interface CashRecoveryCache extends RecordBook {
  manualAdmissions: AdmissionMap;
}

/**
 * The owner of a cache. Both parts are written into the text and must match exactly on reading.
 */
export interface ServerAccount {
  accountId: string;
  scope: string;
}

export const MANUAL_ADMISSION_LIMIT = 128;
const RECONCILIATION_LIMIT = 256;
/**
 * Counted in UTF-16 units, not bytes, and checked before the text is parsed.
 */
const TEXT_LENGTH_LIMIT = 1_048_576;
const VERSION = 1;

/**
 * JSON would turn a Map or a Set into an empty object, hence the lists. Records go out in map
 * order, which mergeRecords later takes as their age.
 */
export function writeRecoveryCache({ accountId, scope }: ServerAccount, cache: CashRecoveryCache): string {
  return JSON.stringify({
    version: VERSION,
    accountId,
    scope,
    records: [...cache.records.values()],
    reconciliationRecordIds: [...cache.reconciliationRecordIds],
    manualAdmissions: [...cache.manualAdmissions.values()],
  });
}

/** Null when anything in the text is doubtful: then nobody knows what money is on its way. */
export function readRecoveryCache(text: string, account: ServerAccount): CashRecoveryCache | null {
  if (text.length > TEXT_LENGTH_LIMIT) return null;
  const document = parseJson(text);
  if (!isRecord(document) || document.version !== VERSION || !belongsTo(document, account)) return null;

  const records = readRecords(document.records);
  // Unique record ids are not enough: two records with different ids may still claim one request
  // or operation.
  if (!records || !hasDistinctIdentities(records.values())) return null;
  const reconciliationRecordIds = readReconciliationIds(document.reconciliationRecordIds, records);
  const written = readAdmissions(document.manualAdmissions, account);
  // A null from readAdmissions passes straight through; an empty map is truthy and is linked like
  // any other.
  const manualAdmissions = written && linkAgain(written, records);
  if (!reconciliationRecordIds || !manualAdmissions) return null;
  return { records, reconciliationRecordIds, manualAdmissions };
}

function belongsTo(value: { accountId?: unknown; scope?: unknown }, account: ServerAccount): boolean {
  return value.accountId === account.accountId && value.scope === account.scope;
}

function readRecords(list: unknown): Map<string, CashRecoveryRecord> | null {
  if (!Array.isArray(list) || list.length > RECOVERY_RECORD_LIMIT) return null;
  const records = new Map<string, CashRecoveryRecord>();
  for (const value of list) {
    const record = parseCashRecoveryRecord(value);
    // A repeated id is refused here, because the map would silently keep just the later record.
    if (!record || records.has(record.recordId)) return null;
    records.set(record.recordId, record);
  }
  return records;
}

function readReconciliationIds(list: unknown, records: ReadonlyMap<string, CashRecoveryRecord>): Set<string> | null {
  // A text without this list counts as one with nothing to reconcile; the same holds for the
  // admissions below.
  if (list === undefined) return new Set();
  if (!Array.isArray(list) || list.length > RECONCILIATION_LIMIT) return null;
  // Each id must name a record read above, or nothing could be looked up for it.
  return list.every((id) => typeof id === 'string' && records.has(id)) ? new Set(list as string[]) : null;
}

function readAdmissions(list: unknown, account: ServerAccount): Map<string, ManualCashAdmission> | null {
  if (list === undefined) return new Map();
  if (!Array.isArray(list) || list.length > MANUAL_ADMISSION_LIMIT) return null;
  const admissions = new Map<string, ManualCashAdmission>();
  for (const entry of list) {
    if (!isManualCashAdmission(entry) || !belongsTo(entry, account) || admissions.has(entry.requestId)) return null;
    admissions.set(entry.requestId, entry);
  }
  return admissions;
}

/**
 * The records and the journal were written together, so linking them again can change nothing: but for a seat whose
 * record names no table, which an older client has left open.
 */
function linkAgain(admissions: AdmissionMap, records: ReadonlyMap<string, CashRecoveryRecord>): AdmissionMap | null {
  // Null here means that a record contradicts its admission, which makes the cache unreadable.
  const linked = reconcileManualAdmissions(admissions, records.values());
  if (!linked) return null;
  const isAsWritten = (entry: ManualCashAdmission): boolean => {
    // Linking starts from a copy of the admissions and removes none, so the entry is always found.
    const now = linked.get(entry.requestId)!;
    const wasLeftOpen = entry.recordId === undefined && !records.get(now.recordId ?? '')?.roomId;
    // Comparing text is enough, as linking spreads the entry first and so leaves existing keys in
    // their places.
    return wasLeftOpen || JSON.stringify(now) === JSON.stringify(entry);
  };
  return [...admissions.values()].every(isAsWritten) ? linked : null;
}
