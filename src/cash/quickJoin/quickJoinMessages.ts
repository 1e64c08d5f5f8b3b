import type { QuickJoinStatus, QuickJoinUpdate } from '../../protocol/quickJoin';
import { isRecord, toList, toRecord, withoutNulls, type JsonRecord } from '../../protocol/values';
import { isCashParticipationId, isCashRequestId, isOffsetTimestamp } from '../vocabulary/cashShapes';
import { isFinalStatus } from './participation';
import { GROUP_ID_LENGTH, isGroupId, ROOM_ID_LENGTH } from './participationFields';
import { ACTIVE_LIMIT, UNCERTAIN_LIMIT } from './QuickJoinLedger';

/** What the server says of one request. Texts that it left empty are absent. */
export type ParticipationReport = Omit<QuickJoinUpdate, 'submittedRequestId' | 'requestDisposition'>;

export interface InventoryReport {
  participations: ParticipationReport[];
  /** The list names every quick join of the account. */
  complete: boolean;
}

const serverStatuses: readonly unknown[] = [
  'queued',
  'seating',
  'pending',
  'seated',
  'cancelled',
  'failed',
  'idle',
] satisfies QuickJoinStatus[];

const REASON_LENGTH = 256;
const CURRENCY_LENGTH = 32;

const isTextUpTo =
  (limit: number) =>
  (value: unknown): boolean =>
    typeof value === 'string' && value.length <= limit;

const optionalFields: readonly [field: string, isValid: (value: unknown) => boolean][] = Object.entries({
  requestId: (value) => value === '' || isCashRequestId(value),
  quickJoinGroupId: isTextUpTo(GROUP_ID_LENGTH),
  roomId: isTextUpTo(ROOM_ID_LENGTH),
  seatIndex: (value) => Number.isInteger(value) && (value as number) >= 0,
  reason: isTextUpTo(REASON_LENGTH),
  currency: isTextUpTo(CURRENCY_LENGTH),
  requiredBuyIn: (value) => typeof value === 'number' && Number.isFinite(value) && value > 0,
  normalBuyinResetAt: isOffsetTimestamp,
  cashParticipationId: isCashParticipationId,
});

/** Null when the message is of no use. */
export function readParticipation(source: unknown): ParticipationReport | null {
  const data = withoutNulls(toRecord(source));
  if (!serverStatuses.includes(data.status)) return null;
  const sent = optionalFields.filter(([field]) => data[field] !== undefined);
  if (!sent.every(([field, isValid]) => isValid(data[field]))) return null;
  const given = sent.filter(([field]) => data[field] !== '').map(([field]) => [field, data[field]]);
  return {
    status: data.status as QuickJoinStatus,
    ...Object.fromEntries(given),
    ...(data.reloadObservationResolved === true && { reloadObservationResolved: true }),
  };
}

export function readInventory(data: unknown): InventoryReport | null {
  if (!isRecord(data) || !Array.isArray(data.participations) || typeof data.complete !== 'boolean') return null;
  const participations = data.participations.map(readParticipation).filter(isIdentified);
  if (participations.length < data.participations.length || participations.length > UNCERTAIN_LIMIT) return null;
  const pools = participations
    .filter(({ status }) => !isFinalStatus(status))
    .map(({ quickJoinGroupId }) => quickJoinGroupId);
  const isConsistent =
    isDistinct(participations.map(({ requestId }) => requestId)) && isDistinct(pools) && pools.length <= ACTIVE_LIMIT;
  return isConsistent ? { participations, complete: data.complete } : null;
}

/** The entries of a list that can't be used as a whole: it still answers the questions about them. */
export function listAnsweredEntries(data: unknown): JsonRecord[] {
  return toList(toRecord(data).participations).slice(0, UNCERTAIN_LIMIT).map(toRecord);
}

function isIdentified(report: ParticipationReport | null): report is ParticipationReport {
  return report !== null && report.requestId !== undefined && isGroupId(report.quickJoinGroupId);
}

function isDistinct(values: unknown[]): boolean {
  return new Set(values).size === values.length;
}
