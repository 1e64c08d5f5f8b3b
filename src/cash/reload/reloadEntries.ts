import { getCurrencyDecimals } from '../../core/rooms/currencies';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { toMinorUnits } from '../vocabulary/cashAmounts';
import { isCashParticipationId } from '../vocabulary/cashShapes';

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
  cashParticipationId?: string;
  /** The server's durable record that was folded into this entry, and its revision. */
  durableRecordId?: string;
  durableRevision?: number;
}

const NAME_LENGTH = 128;
const REASON_LENGTH = 160;

export function isName(value: unknown): value is string {
  return typeof value === 'string' && value !== '' && value.length <= NAME_LENGTH;
}

export function isAbsentOrName(value: unknown): value is string | undefined {
  return value === undefined || isName(value);
}

export function isAmount(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0;
}

export function normalizeReloadCurrency(currency: unknown): string | null {
  const code = isName(currency) ? currency.trim().toUpperCase() : '';
  return code || null;
}

/** Null when the amount is no whole count of its currency's minor units. */
export function toReloadMinorUnits(amount: unknown, currency: unknown): number | null {
  const code = normalizeReloadCurrency(currency);
  return code && isAmount(amount) ? toMinorUnits(amount, getCurrencyDecimals(undefined, code)) : null;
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
    ...(entry.cashParticipationId && { cashParticipationId: entry.cashParticipationId }),
    ...(entry.durableRecordId && {
      durableRecordId: entry.durableRecordId,
      durableRevision: entry.durableRevision,
    }),
  };
}

/** Null when a stored entry can't be trusted. */
export function readReloadEntry(value: unknown): CashReloadEntry | null {
  if (!isRecord(value) || !hasValidNames(value)) return null;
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
