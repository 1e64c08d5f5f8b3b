import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { isSameCashAmount, isSameCurrency } from '../vocabulary/cashAmounts';
import { isBoundedText, isCashParticipationId } from '../vocabulary/cashShapes';
import { isRevision } from './recoveryRecords';

export interface ManualCashAdmissionRequest {
  roomId: string;
  seatIndex: number;
  buyInAmount: number;
  currency: string;
  postOrWaitChoice?: 'post' | 'wait';
}

/**
 * One seat that the player bought by hand, written down before the server hears of it. Until the server's record
 * of the same request settles it, no other cash buy-in starts.
 */
export interface ManualCashAdmission extends ManualCashAdmissionRequest {
  requestId: string;
  accountId: string;
  scope: string;
  generation: number;
  /** Milliseconds since the epoch. */
  approvedAt: number;
  status: 'unresolved' | 'completed' | 'rejected' | 'cancelled';
  /** These four come together, from the server's record. */
  cashParticipationId?: string;
  recordId?: string;
  revision?: number;
  activeParticipation?: boolean;
}

export type AdmissionMap = ReadonlyMap<string, ManualCashAdmission>;

const MAX_SEAT_INDEX = 63;
const CURRENCY_LENGTH = 32;
const ADMISSION_REQUEST_ID = /^[A-Za-z0-9:_-]{1,128}$/;

const admissionFields: readonly string[] = [
  'roomId',
  'seatIndex',
  'buyInAmount',
  'currency',
  'postOrWaitChoice',
  'requestId',
  'accountId',
  'scope',
  'generation',
  'approvedAt',
  'status',
  'cashParticipationId',
  'recordId',
  'revision',
  'activeParticipation',
];

/** A participation id would be ambiguous in a lookup, so no request may look like one. */
export function isAdmissionRequestId(value: unknown): value is string {
  return typeof value === 'string' && ADMISSION_REQUEST_ID.test(value) && !isCashParticipationId(value);
}

export function isAdmissionRequest(value: unknown): value is ManualCashAdmissionRequest {
  if (!isRecord(value)) return false;
  const { roomId, seatIndex, buyInAmount, currency, postOrWaitChoice } = value;
  return (
    isBoundedText(roomId) &&
    Number.isInteger(seatIndex) &&
    (seatIndex as number) >= 0 &&
    (seatIndex as number) <= MAX_SEAT_INDEX &&
    typeof buyInAmount === 'number' &&
    Number.isFinite(buyInAmount) &&
    buyInAmount > 0 &&
    isBoundedText(currency, CURRENCY_LENGTH) &&
    (postOrWaitChoice === undefined || postOrWaitChoice === 'post' || postOrWaitChoice === 'wait')
  );
}

export function isManualCashAdmission(value: unknown): value is ManualCashAdmission {
  if (!isAdmissionRequest(value)) return false;
  const entry = value as unknown as JsonRecord;
  return (
    Object.keys(entry).every((field) => admissionFields.includes(field)) &&
    isAdmissionRequestId(entry.requestId) &&
    typeof entry.accountId === 'string' &&
    typeof entry.scope === 'string' &&
    isRevision(entry.generation) &&
    entry.generation >= 1 &&
    typeof entry.approvedAt === 'number' &&
    Number.isFinite(entry.approvedAt) &&
    entry.approvedAt >= 0 &&
    hasConsistentLink(entry)
  );
}

/** A final status can only come from a record, so an entry that claims one must name it. */
function hasConsistentLink(entry: JsonRecord): boolean {
  const link = [entry.cashParticipationId, entry.recordId, entry.revision, entry.activeParticipation];
  if (link.every((field) => field === undefined)) return entry.status === 'unresolved';
  return (
    ['unresolved', 'completed', 'rejected', 'cancelled'].includes(entry.status as string) &&
    isCashParticipationId(entry.cashParticipationId) &&
    isBoundedText(entry.recordId) &&
    isRevision(entry.revision) &&
    typeof entry.activeParticipation === 'boolean'
  );
}

/**
 * Settles the journalled seats from the server's records. Null when a record contradicts its entry: the same
 * request must mean the same seat at the same price.
 */
export function reconcileManualAdmissions(
  admissions: AdmissionMap,
  records: Iterable<CashRecoveryRecord>,
): AdmissionMap | null {
  const linked = new Map(admissions);
  for (const record of records) {
    const entry = record.requestId ? linked.get(record.requestId) : undefined;
    if (!entry) continue;
    if (!belongsTo(record, entry)) return null;
    if (isConclusive(record, entry)) linked.set(entry.requestId, link(entry, record));
  }
  return linked;
}

function belongsTo(record: CashRecoveryRecord, entry: ManualCashAdmission): boolean {
  return (
    record.kind === 'admission' &&
    record.source === 'manual' &&
    !record.quickJoinGroupId &&
    (record.roomId === undefined || record.roomId === entry.roomId) &&
    isSameCurrency(record.currency, entry.currency) &&
    isSameCashAmount(record.amount, entry.buyInAmount, entry.currency) &&
    (entry.recordId === undefined ||
      (record.recordId === entry.recordId && record.cashParticipationId === entry.cashParticipationId))
  );
}

function isConclusive(record: CashRecoveryRecord, entry: ManualCashAdmission): boolean {
  const isOutdated = entry.revision !== undefined && record.revision < entry.revision;
  if (record.legacy || isOutdated) return false;
  return isCashParticipationId(record.cashParticipationId);
}

function link(entry: ManualCashAdmission, record: CashRecoveryRecord): ManualCashAdmission {
  const isFinal = record.status === 'completed' || record.status === 'rejected' || record.status === 'cancelled';
  return {
    ...entry,
    status: isFinal ? (record.status as ManualCashAdmission['status']) : 'unresolved',
    cashParticipationId: record.cashParticipationId,
    recordId: record.recordId,
    revision: record.revision,
    activeParticipation: record.active,
  };
}
