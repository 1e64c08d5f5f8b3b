/*
 * Decides which parts of a participation may be stored and whether a stored one may be used. Each
 * field is tested alone through `optionalFields`, then `fitsRecord` tests those that make sense
 * only together with others. The two directions differ in strictness: `toStoredParticipation`
 * drops what fails, while `readStoredParticipation` refuses the whole record for a malformed field
 * or a decisive one that contradicts the rest. What passes the reading goes through the writing
 * filter too, so both give the same shape.
 */
import type { DurableApproval } from '../../core/model/cashState';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { isCashParticipationId, isCashRequestId, isOffsetTimestamp } from '../vocabulary/cashShapes';
import type { Participation } from './participation';

/**
 * The fields that a record keeps, each with the test that it must pass. What is stored and what is read back are
 * checked against the same table, so the client can always read what it has written.
 */

export const GROUP_ID_LENGTH = 96;
export const ROOM_ID_LENGTH = 128;
export const SCOPE_LENGTH = 2_048;
const TEXT_LENGTH = 256;
const LEAVE_INTENT_ID = /^[A-Za-z0-9:_-]{1,128}$/;

const statuses: readonly unknown[] = [
  'submitting',
  'queued',
  'seating',
  'pending',
  'seated',
  'cancelled',
  'failed',
  'idle',
];

type Test = (value: unknown) => boolean;
/**
 * `optionalFields` must have a test for each key left here, so a new field of `Participation`
 * doesn't compile until it gets a test or is excluded. Excluded keys other than the three basic
 * ones are not kept.
 */
type OptionalField = Exclude<
  keyof Participation,
  | 'requestId'
  | 'quickJoinGroupId'
  | 'status'
  | 'leavesAfterHand'
  | 'unresolvedRequestIds'
  | 'unresolvedPreviousRequestId'
>;

const isText: Test = (value) => typeof value === 'string' && value.length <= TEXT_LENGTH;
const isFlag: Test = (value) => typeof value === 'boolean';
/**
 * NaN and infinity must fail: JSON would write them as `null`, which no reader of an amount
 * accepts.
 */
const isPositive: Test = (value) => typeof value === 'number' && Number.isFinite(value) && value > 0;

/** In the order in which they are written. */
const optionalFields: Record<OptionalField, Test> = {
  roomId: isText,
  reason: isText,
  currency: isText,
  approvedCurrency: isText,
  leaveIntentId: isLeaveIntentId,
  leaveIntentRequestId: isText,
  leaveIntentRoomId: isText,
  unclassifiedRecoveryRoomId: isText,
  cashParticipationId: isCashParticipationId,
  // Seats count from zero, so zero is a real seat and must not be taken for a missing one.
  seatIndex: (value) => Number.isInteger(value) && (value as number) >= 0,
  approvedBuyInAmount: isPositive,
  cashRecoveryRevision: (value) => Number.isSafeInteger(value) && (value as number) >= 1,
  cancelRequested: isFlag,
  reconciliationRequired: isFlag,
  finalLeaveConfirmed: isFlag,
  participationExitConfirmed: isFlag,
  persistenceError: isFlag,
  missingFromInventory: isFlag,
  ownershipConflict: isFlag,
  reentryOfferDismissed: isFlag,
  rejectedReentryRoomClosed: isFlag,
  durableApproval: isRecord,
  requiredBuyIn: isPositive,
  normalBuyinResetAt: isOffsetTimestamp,
};
const leaveFields: readonly OptionalField[] = ['leaveIntentId', 'leaveIntentRequestId', 'leaveIntentRoomId'];
const optionalFieldNames = Object.keys(optionalFields) as OptionalField[];

/**
 * Blank text is refused, but the length is measured with its spaces.
 */
export function isGroupId(value: unknown): value is string {
  return typeof value === 'string' && value.trim() !== '' && value.length <= GROUP_ID_LENGTH;
}

export function isRoomId(value: unknown): value is string {
  return typeof value === 'string' && value !== '' && value.length <= ROOM_ID_LENGTH;
}

export function isLeaveIntentId(value: unknown): value is string {
  return typeof value === 'string' && LEAVE_INTENT_ID.test(value);
}

/** The record with everything that is worth keeping, and nothing that couldn't be read back. */
export function toStoredParticipation(record: Participation, accountId: string): Participation {
  const { requestId, quickJoinGroupId, status } = record;
  const isKept = (field: OptionalField): boolean => {
    const value = record[field];
    // A flag that is `false` is left out like an absent one, so `cancelRequested: false` comes
    // back as `undefined`. Zero is not dropped here, which keeps seat 0.
    if (value === undefined || value === false || !optionalFields[field](value)) return false;
    return fitsRecord(field, record, accountId);
  };
  const kept = optionalFieldNames.filter(isKept).map((field) => [field, record[field]]);
  return { requestId, quickJoinGroupId, status, ...Object.fromEntries(kept) };
}

/** Null when a record of the journal can't be trusted. */
export function readStoredParticipation(value: unknown, accountId: string): Participation | null {
  if (!isRecord(value) || !hasValidFields(value)) return null;
  const record = value as unknown as Participation;
  // A contradiction in one of these refuses the record. A stray `leaveIntentRequestId` or
  // `leaveIntentRoomId` without an intent id is merely dropped by `toStoredParticipation`.
  const decisive = ['participationExitConfirmed', 'leaveIntentId', 'durableApproval'] as const;
  const isConsistent = decisive.every((field) => !record[field] || fitsRecord(field, record, accountId));
  // Builds a new object from the known fields, so unknown keys of the journal don't get through.
  return isConsistent ? toStoredParticipation(record, accountId) : null;
}

function fitsRecord(field: OptionalField, record: Participation, accountId: string): boolean {
  // The three leave fields stand or fall together, so half an intent is never kept.
  if (leaveFields.includes(field)) return hasMatchingLeaveIntent(record);
  if (field === 'durableApproval') return hasMatchingApproval(record, accountId);
  return field !== 'participationExitConfirmed' || record.finalLeaveConfirmed === true;
}

function hasValidFields(value: JsonRecord): boolean {
  const { requestId, quickJoinGroupId, status } = value;
  return (
    (requestId === '' || isCashRequestId(requestId)) &&
    typeof quickJoinGroupId === 'string' &&
    quickJoinGroupId.length <= GROUP_ID_LENGTH &&
    statuses.includes(status) &&
    optionalFieldNames.every((field) => value[field] === undefined || optionalFields[field](value[field]))
  );
}

/** The leave of one table says nothing about a seat at another. */
function hasMatchingLeaveIntent({ requestId, roomId, ...record }: Participation): boolean {
  // For request A at table 5, an intent for A at table 6 doesn't match. Writing then drops all
  // three leave fields; reading refuses the record if it has an intent id.
  return record.leaveIntentRequestId === requestId && record.leaveIntentRoomId === roomId;
}

function hasMatchingApproval(record: Participation, accountId: string): boolean {
  // Relies on the caller having run the field's own test first, because destructuring a missing
  // approval would throw.
  const { version, scope, payload, ...approval } = record.durableApproval as Partial<DurableApproval>;
  if (version !== 1 || approval.accountId !== accountId || !isRecord(payload)) return false;
  if (typeof scope !== 'string' || scope === '' || scope.length > SCOPE_LENGTH) return false;
  // The key count goes with the comparisons below, which cover eight different keys, so a payload
  // with one extra field fails. The amount must also equal the record's `approvedBuyInAmount`,
  // which ties the approval to this very buy-in.
  return (
    Object.keys(payload).length === 8 &&
    payload.requestId === record.requestId &&
    payload.quickJoinGroupId === record.quickJoinGroupId &&
    isPositive(payload.buyInAmount) &&
    payload.buyInAmount === record.approvedBuyInAmount &&
    payload.multiPool === true &&
    payload.protocolVersion === 2 &&
    payload.clientType === 'human' &&
    payload.stateProfile === 'human-ui' &&
    payload.gameplayEvents === true
  );
}
