import type { CashReloadObservationContext } from '../../core/model/cashState';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { normalizeCurrency, toComparableUnits } from '../vocabulary/cashAmounts';
import { isAmount, isCashParticipationId } from '../vocabulary/cashShapes';
import { isAbsentOrName, isName } from './reloadNames';
import {
  areSameOrUnknown,
  copyContext,
  isCashReloadContextBound,
  isCashReloadObservationContext,
  isTrimmedName,
} from './reloadObservations';

const reloadStatuses = ['pending', 'unknown', 'completed', 'rejected', 'cancelled'] as const;
export type CashReloadStatus = (typeof reloadStatuses)[number];

/** One reload of a seated stack. */
export interface CashReloadEntry {
  roomId: string;
  /** Names one uninterrupted stay at a seat, so that two stays at a table are not taken for one. */
  participationId: string;
  status: CashReloadStatus;
  requestId?: string;
  /** The server's own name of the reload. */
  operationId?: string;
  /** In units of the currency. */
  amount?: number;
  currency?: string;
  reason?: string;
  simulated?: boolean;
  walletAmountUsd?: number;
  walletBalance?: number;
  /** "snapshot": a table's snapshot told of it. "submitted": the player's own, at a seat of a quick join. */
  source?: 'snapshot' | 'submitted';
  observationContext?: CashReloadObservationContext;
  cashParticipationId?: string;
  /** The server's durable record that was folded into this entry, and its revision. */
  durableRecordId?: string;
  durableRevision?: number;
}

/** The reason of an entry that a seat's mark has brought in. */
export const MARKED_AS_PENDING = 'reloadPending';

const REASON_LENGTH = 160;

export function isFinal({ status }: { status: CashReloadStatus }): boolean {
  return status === 'completed' || status === 'rejected' || status === 'cancelled';
}

export function normalizeReloadCurrency(currency: unknown): string | null {
  return (isName(currency) && normalizeCurrency(currency)) || null;
}

/** By these two amounts are compared. Null when there is no such amount. */
export function toReloadMinorUnits(amount: unknown, currency: unknown): number | null {
  const code = normalizeReloadCurrency(currency);
  return code && isAmount(amount) ? toComparableUnits(amount, code) : null;
}

/** All that is known of the entry is that a seat showed a reload on its way. */
export function isCashReloadSnapshotMarker(entry: CashReloadEntry): boolean {
  const { amount, currency, operationId, requestId, simulated, walletAmountUsd, walletBalance } = entry;
  const details = [amount, currency, operationId, requestId, simulated, walletAmountUsd, walletBalance];
  return (
    entry.source === 'snapshot' &&
    entry.reason === MARKED_AS_PENDING &&
    !isFinal(entry) &&
    details.every((detail) => detail === undefined) &&
    (isCashReloadObservationContext(entry.observationContext) || isCashParticipationId(entry.cashParticipationId))
  );
}

export function isCashReloadObservationMarker(
  entry: CashReloadEntry,
): entry is CashReloadEntry & { observationContext: CashReloadObservationContext } {
  return isCashReloadSnapshotMarker(entry) && isCashReloadObservationContext(entry.observationContext);
}

/** Keeps what is known of an entry and drops the rest. */
export function copyReloadEntry(entry: CashReloadEntry): CashReloadEntry {
  return {
    roomId: entry.roomId,
    participationId: entry.participationId,
    status: entry.status,
    ...(entry.requestId && { requestId: entry.requestId }),
    ...(entry.operationId && { operationId: entry.operationId }),
    ...(entry.amount !== undefined && { amount: entry.amount }),
    ...(entry.currency && { currency: entry.currency }),
    ...(entry.reason && { reason: entry.reason.slice(0, REASON_LENGTH) }),
    ...(typeof entry.simulated === 'boolean' && { simulated: entry.simulated }),
    ...(isAmount(entry.walletAmountUsd) && { walletAmountUsd: entry.walletAmountUsd }),
    ...(isAmount(entry.walletBalance) && { walletBalance: entry.walletBalance }),
    ...(entry.source && { source: entry.source }),
    ...(entry.observationContext && { observationContext: copyContext(entry.observationContext) }),
    ...(entry.cashParticipationId && { cashParticipationId: entry.cashParticipationId }),
    ...(entry.durableRecordId && {
      durableRecordId: entry.durableRecordId,
      durableRevision: entry.durableRevision,
    }),
  };
}

/** Null when the entry can't be trusted. What fails here must not be stored either: no page could read it again. */
export function readReloadEntry(value: unknown, accountId: string): CashReloadEntry | null {
  if (!isRecord(value) || !hasValidNames(value) || !hasValidOrigin(value, accountId)) return null;
  const { status, participationId, amount, currency, reason } = value;
  const isValid =
    reloadStatuses.includes(status as CashReloadStatus) &&
    typeof participationId === 'string' &&
    (amount === undefined || isAmount(amount)) &&
    isAbsentOrName(currency) &&
    (reason === undefined || typeof reason === 'string') &&
    hasValidRecordReference(value);
  return isValid ? copyReloadEntry(value as unknown as CashReloadEntry) : null;
}

function hasValidNames({ roomId, requestId, operationId, cashParticipationId }: JsonRecord): boolean {
  return (
    isName(roomId) &&
    [requestId, operationId].every((id) => id === '' || isAbsentOrName(id)) &&
    (cashParticipationId === undefined || isCashParticipationId(cashParticipationId))
  );
}

function hasValidRecordReference({ durableRecordId, durableRevision }: JsonRecord): boolean {
  if (durableRecordId === undefined) return durableRevision === undefined;
  return isName(durableRecordId) && Number.isSafeInteger(durableRevision) && (durableRevision as number) >= 0;
}

/** An entry that a snapshot or a quick join's seat has brought in names its seat, and is checked more closely. */
function hasValidOrigin(value: JsonRecord, accountId: string): boolean {
  const { source, observationContext: context, roomId, participationId, cashParticipationId } = value;
  if (source === undefined && context === undefined) return true;
  if (source !== 'snapshot' && source !== 'submitted') return false;

  const isNamedBySeat = source === 'snapshot' && context === undefined && isTrimmedName(participationId);
  const isBound =
    isCashReloadContextBound(context, accountId, roomId as string, participationId as string) &&
    areSameOrUnknown(context.cashParticipationId, cashParticipationId);
  const { requestId, operationId, simulated, walletAmountUsd, walletBalance } = value;
  return (
    (isBound || (isNamedBySeat && isCashParticipationId(cashParticipationId))) &&
    isAbsentOrName(requestId) &&
    isAbsentOrName(operationId) &&
    (simulated === undefined || typeof simulated === 'boolean') &&
    [walletAmountUsd, walletBalance].every((amount) => amount === undefined || isAmount(amount))
  );
}
