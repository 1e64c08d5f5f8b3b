/*
 * Turns untrusted server or cache data into typed records and snapshots, and tells whether a
 * record still stands for moving money. Parsing goes from shape to meaning: fields are checked one
 * by one, then against each other, and then a new object is built from the known fields. A
 * snapshot is checked the same way, with its records passing through the record parser, and one
 * bad record refuses the whole answer. The predicates at the end work on parsed records and are
 * shared by merging and by the description of open items.
 */
import type {
  CashParticipationState,
  CashRecordKind,
  CashRecordSource,
  CashRecordStatus,
  CashRecoveryLookup,
  CashRecoveryRecord,
  CashRecoverySnapshot,
  CashRecoveryStatus,
} from '../../protocol/cashRecovery';
import { isRecord, toRecord, withoutNulls, type JsonRecord } from '../../protocol/values';
import {
  isAmount,
  isBoundedText,
  isCashParticipationId,
  isCashQueryId,
  isCashRequestId,
} from '../vocabulary/cashShapes';

/** Reads what the server says about cash outcomes. Whatever breaks a rule is refused as a whole. */

const kinds: readonly CashRecordKind[] = ['admission', 'reload', 'exit'];
const sources: readonly CashRecordSource[] = ['manual', 'quickJoin', 'automatic', 'exit'];
const outcomes: readonly CashRecordStatus[] = ['reserved', 'pending', 'completed', 'rejected', 'cancelled', 'unknown'];
const participationStates: readonly CashParticipationState[] = ['queued', 'admitting', 'seated', 'leaving', 'closed'];
const answers: readonly CashRecoveryStatus[] = [
  'ok',
  'unknown',
  'unavailable',
  'busy',
  'invalidRequest',
  'notApplicable',
];

/**
 * The largest page for any question; a query for what is outstanding has the narrower limit below.
 */
const MAX_SNAPSHOT_RECORDS = 51;
const MAX_OUTSTANDING_RECORDS = 50;
const CURRENCY_LENGTH = 32;
const BOOT_ID_LENGTH = 128;
const TIMESTAMP_LENGTH = 40;
/**
 * Date.parse alone also accepts a bare date such as 2026-01-01, so the T is demanded here.
 */
const TIMESTAMP_START = /^\d{4}-\d{2}-\d{2}T/;
const LEGACY_PREFIX = 'legacy:';

/**
 * Null means refused. Optional fields that arrive as null are removed first and so count as
 * absent.
 */
export function parseCashRecoveryRecord(source: unknown): CashRecoveryRecord | null {
  const value = withCapitalCurrency(withoutNulls(toRecord(source)));
  if (!hasValidFields(value) || !hasValidState(value)) return null;
  const result = value.result === undefined ? undefined : parseResult(value.result);
  // Here null stands for a broken result and undefined for none; only the first refuses the
  // record.
  if (result === null || (result && !hasPlausibleValue(value, result))) return null;

  // The result goes in last and in its parsed form, because it is not among the fields that are
  // simply copied.
  const record = { ...pickPresent(value, recordFields), ...(result && { result }) };
  return record as unknown as CashRecoveryRecord;
}

/** A record that an older page has stored may say "usd", and must not contradict the server's next revision. */
function withCapitalCurrency(value: JsonRecord): JsonRecord {
  // This must happen before the result is checked: "usd" would slip past the comparison in
  // hasPlausibleValue, which looks for "USD".
  return typeof value.currency === 'string' ? { ...value, currency: value.currency.toUpperCase() } : value;
}

/** In the order in which they are kept; everything else that the server sends is dropped. */
const recordFields = [
  'recordId',
  'revision',
  'kind',
  'requestId',
  'cashParticipationId',
  'quickJoinGroupId',
  'roomId',
  'operationId',
  'amount',
  'currency',
  'source',
  'status',
  'participationState',
  'active',
  'exitConfirmed',
  'legacy',
  'reason',
  'createdAt',
  'updatedAt',
] as const;

/**
 * Looks at each field by itself. The three flags must be real booleans, while the request, group,
 * room, operation and reason may be missing.
 */
function hasValidFields(value: JsonRecord): boolean {
  return (
    isBoundedText(value.recordId) &&
    isRevision(value.revision) &&
    isOneOf(kinds, value.kind) &&
    isOneOf(sources, value.source) &&
    isOneOf(outcomes, value.status) &&
    isAmount(value.amount) &&
    isBoundedText(value.currency, CURRENCY_LENGTH) &&
    [value.active, value.exitConfirmed, value.legacy].every((flag) => typeof flag === 'boolean') &&
    isTimestamp(value.createdAt) &&
    isTimestamp(value.updatedAt) &&
    isStayReference(value) &&
    isAbsentOr(value.requestId, isCashRequestId) &&
    [value.quickJoinGroupId, value.roomId, value.operationId, value.reason].every((text) =>
      isAbsentOr(text, isBoundedText),
    )
  );
}

function isStayReference({ cashParticipationId, legacy }: JsonRecord): boolean {
  if (isCashParticipationId(cashParticipationId)) return true;
  // An id such as legacy:7 passes only together with the legacy flag; the flag does not forbid an
  // ordinary participation id.
  return legacy === true && isBoundedText(cashParticipationId) && cashParticipationId.startsWith(LEGACY_PREFIX);
}

function hasValidState({ kind, participationState, exitConfirmed, active, legacy }: JsonRecord): boolean {
  if (participationState !== undefined) {
    // Reloads and exits may not carry a participation state at all.
    if (kind !== 'admission' || !isOneOf(participationStates, participationState)) return false;
  }
  // A confirmed exit has to agree with the other fields: an inactive, closed admission that is not
  // legacy. With exitConfirmed false, none of this is asked.
  return !exitConfirmed || (kind === 'admission' && !active && participationState === 'closed' && !legacy);
}

function parseResult(value: unknown): CashRecoveryRecord['result'] | null {
  const { simulated, walletAmountUsd, walletBalance } = withoutNulls(toRecord(value));
  // A missing simulated flag is refused just like true. The balance may be absent, but not
  // malformed.
  if (simulated !== false || !isAmount(walletAmountUsd) || !isAbsentOr(walletBalance, isAmount)) return null;
  return { walletAmountUsd, ...(isAmount(walletBalance) && { walletBalance }), simulated: false };
}

/** In dollars, the wallet moved exactly the amount. */
function hasPlausibleValue({ currency, amount }: JsonRecord, result: { walletAmountUsd: number }): boolean {
  // No exchange rate is at hand, so amounts in other currencies are not compared.
  if (currency !== 'USD') return true;
  const expected = amount as number;
  // Allows for floating point rounding and nothing more: for 50 the tolerance is about 4.4e-14, so
  // 50.01 fails. Amounts below 1 use the tolerance of 1.
  return Math.abs(result.walletAmountUsd - expected) <= 4 * Number.EPSILON * Math.max(1, expected);
}

export function parseCashRecoverySnapshot(source: unknown): CashRecoverySnapshot | null {
  // The cursor is set aside because its null means that no page follows, and removing nulls would
  // lose that. A cursor missing altogether stays undefined and is refused by hasValidHead.
  const { nextCursor, ...fields } = toRecord(source);
  const value: JsonRecord = { ...withoutNulls(fields), nextCursor };
  if (!hasValidHead(value)) return null;
  // Undefined means that no lookup came, which may be allowed; null means that one came and is
  // malformed.
  const lookup = value.lookup === undefined ? undefined : parseLookup(value.lookup);
  if (lookup === null || !isConsistentAnswer(value, lookup)) return null;

  const records = (value.records as unknown[]).map(parseCashRecoveryRecord);
  if (!records.every((record) => record !== null)) return null;
  // The set shrinks when an id repeats: two records with one id give a size of 1 against a length
  // of 2.
  if (new Set(records.map((record) => record.recordId)).size !== records.length) return null;

  return {
    version: 1,
    serverBootId: value.serverBootId as string,
    status: value.status as CashRecoveryStatus,
    records,
    complete: value.complete as boolean,
    nextCursor: value.nextCursor as string | null,
    ...(lookup && { lookup }),
    ...pickPresent(value, ['queryId', 'reason', 'requestDisposition']),
  };
}

/**
 * Checks the types and sizes that the later steps rely on, such as records being an array. Whether
 * the values suit each other is left to isConsistentAnswer.
 */
function hasValidHead(value: JsonRecord): boolean {
  return (
    value.version === 1 &&
    isBoundedText(value.serverBootId, BOOT_ID_LENGTH) &&
    isOneOf(answers, value.status) &&
    Array.isArray(value.records) &&
    value.records.length <= MAX_SNAPSHOT_RECORDS &&
    typeof value.complete === 'boolean' &&
    (value.nextCursor === null || isCashParticipationId(value.nextCursor)) &&
    isAbsentOr(value.queryId, isCashQueryId) &&
    isAbsentOr(value.reason, isBoundedText)
  );
}

function parseLookup(value: unknown): CashRecoveryLookup | null {
  // With exactly one key, the order of the checks below cannot hide a second question. A lone
  // outstanding: false gets through here and ends in the final null.
  if (!isRecord(value) || Object.keys(value).length !== 1) return null;
  if (value.outstanding === true) return { outstanding: true };
  if (isCashRequestId(value.requestId)) return { requestId: value.requestId };
  if (isCashParticipationId(value.cashParticipationId)) return { cashParticipationId: value.cashParticipationId };
  return null;
}

/** Whether status, records and paging fit each other and the question. */
function isConsistentAnswer(value: JsonRecord, lookup: CashRecoveryLookup | undefined): boolean {
  const { status, complete, nextCursor, requestDisposition } = value;
  const recordCount = (value.records as unknown[]).length;
  const isExactRequest = lookup !== undefined && 'requestId' in lookup;
  const isOutstanding = lookup !== undefined && 'outstanding' in lookup;

  // Only an invalidRequest may leave open which question it answers.
  if (!lookup && status !== 'invalidRequest') return false;
  if (requestDisposition !== undefined) {
    const isRefusal = status === 'busy' && isExactRequest && value.reason === 'cashRecoveryBusy';
    // The one accepted disposition is notAccepted, and only for a busy answer to an exact request
    // with the matching reason.
    if (requestDisposition !== 'notAccepted' || !isRefusal) return false;
  }
  if (status !== 'ok' && recordCount > 0) return false;
  if (complete && nextCursor !== null) return false;
  // One request has at most one record, so there is nothing to page through.
  if (isExactRequest && (recordCount > 1 || nextCursor !== null)) return false;
  if (isOutstanding && recordCount > MAX_OUTSTANDING_RECORDS) return false;
  // Together with the test of complete above, an ok answer is either finished or names its next
  // page, never both.
  if (status === 'ok') return complete === true || nextCursor !== null;
  // Unknown is a finished search without records, which makes no sense as an answer to what is
  // outstanding.
  if (status === 'unknown') return complete === true && !isOutstanding;
  // Here notApplicable may be complete or not. The remaining refusals must be incomplete and
  // without a cursor, so nobody reads them as an empty but final list.
  return status === 'notApplicable' || (complete === false && nextCursor === null);
}

/** The record proves that the player has left the table and been paid out. */
export function isSettledCashExit(record: CashRecoveryRecord): boolean {
  // For a parsed record exitConfirmed already implies the other conditions; they are spelled out
  // so that the answer does not depend on the parser. The status plays no part.
  return (
    record.kind === 'admission' &&
    !record.legacy &&
    isCashParticipationId(record.cashParticipationId) &&
    !record.active &&
    record.participationState === 'closed' &&
    record.exitConfirmed
  );
}

/** Whether money may still be on its way. Any such record blocks cash funding. */
export function isCashRecoveryRecordUnresolved(record: CashRecoveryRecord): boolean {
  // Must come first: a place in a pool is reserved, and the next line would call it open.
  if (isSettledCashExit(record) || isWaitingInPool(record)) return false;
  // Being inactive does not help here: an unknown outcome stays open with active false.
  if (record.status === 'reserved' || record.status === 'pending' || record.status === 'unknown') return true;
  // Reloads and exits have no participation state, so the active flag alone decides.
  if (record.kind !== 'admission') return record.active;
  // An active admission is open until the player is seated or queued; a missing state counts as
  // open too.
  return record.active && record.participationState !== 'seated' && record.participationState !== 'queued';
}

function isWaitingInPool(record: CashRecoveryRecord): boolean {
  // Each condition is needed. Without its group id, for instance, the same reserved place counts
  // as open.
  return (
    record.kind === 'admission' &&
    record.source === 'quickJoin' &&
    !record.legacy &&
    record.active &&
    record.status === 'reserved' &&
    record.participationState === 'queued' &&
    Boolean(record.requestId && record.quickJoinGroupId)
  );
}

/**
 * The prefixes keep a request and a participation with equal ids from sharing a key.
 */
export function cashRecoveryLookupKey(lookup: CashRecoveryLookup): string {
  if ('requestId' in lookup) return `request:${lookup.requestId}`;
  if ('cashParticipationId' in lookup) return `participation:${lookup.cashParticipationId}`;
  return 'outstanding';
}

function isOneOf<T>(values: readonly T[], value: unknown): value is T {
  return values.includes(value as T);
}

/**
 * Absent means undefined alone, which is enough because the parsers remove nulls beforehand.
 */
function isAbsentOr(value: unknown, isValid: (value: unknown) => boolean): boolean {
  return value === undefined || isValid(value);
}

export function isRevision(value: unknown): value is number {
  // Zero is allowed. Beyond the safe integers two neighbouring revisions could compare as equal,
  // and merging depends on their order.
  return Number.isSafeInteger(value) && (value as number) >= 0;
}

function isTimestamp(value: unknown): value is string {
  return (
    typeof value === 'string' &&
    value.length <= TIMESTAMP_LENGTH &&
    TIMESTAMP_START.test(value) &&
    Number.isFinite(Date.parse(value))
  );
}

function pickPresent(value: JsonRecord, fields: readonly string[]): JsonRecord {
  // Follows the order of the given list, not that of the input, which gives the output a fixed key
  // order. Undefined fields get no key, as overlaying one record on another requires.
  const present = fields.filter((field) => value[field] !== undefined);
  return Object.fromEntries(present.map((field) => [field, value[field]]));
}
