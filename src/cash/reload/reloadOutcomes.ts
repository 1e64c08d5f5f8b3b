import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord } from '../../protocol/values';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import {
  isAbsentOrName,
  isAmount,
  isName,
  normalizeReloadCurrency,
  toReloadMinorUnits,
  type CashReloadEntry,
  type CashReloadStatus,
} from './reloadEntries';

/** What the server or one of its records says about a reload. */
type ReloadOutcome = Partial<CashReloadEntry> & { roomId: string; status: CashReloadStatus };

export function readOutcome(message: unknown): ReloadOutcome | null {
  const { roomId, status, requestId, operationId, cashParticipationId, ...details } = toRecord(message);
  const isKnownStatus = ['pending', 'unknown', 'completed', 'rejected'].includes(status as string);
  if (!isName(roomId) || !isKnownStatus || !isAbsentOrName(requestId) || !isAbsentOrName(operationId)) return null;
  if (cashParticipationId !== undefined && !isCashParticipationId(cashParticipationId)) return null;
  return {
    roomId,
    status: status as CashReloadStatus,
    ...(requestId && { requestId }),
    ...(operationId && { operationId }),
    ...(cashParticipationId && { cashParticipationId }),
    ...(details.amount !== undefined && { amount: details.amount as number }),
    ...(details.currency !== undefined && { currency: details.currency as string }),
    ...(typeof details.reason === 'string' && { reason: details.reason }),
    ...(typeof details.simulated === 'boolean' && { simulated: details.simulated }),
    ...(isAmount(details.walletAmountUsd) && { walletAmountUsd: details.walletAmountUsd }),
    ...(isAmount(details.walletBalance) && { walletBalance: details.walletBalance }),
  };
}

export function readRecordedOutcome(record: CashRecoveryRecord): ReloadOutcome {
  const { status, active, requestId, operationId, cashParticipationId, amount, currency, result } = record;
  const isSettled = !active && (status === 'completed' || status === 'rejected' || status === 'cancelled');
  const isDoubtful = status === 'unknown' || status === 'completed';
  return {
    roomId: record.roomId!,
    status: isSettled ? status : isDoubtful ? 'unknown' : 'pending',
    amount,
    currency,
    ...(requestId && { requestId }),
    ...(operationId && { operationId }),
    ...(isCashParticipationId(cashParticipationId) && { cashParticipationId }),
    ...result,
    durableRecordId: record.recordId,
    durableRevision: record.revision,
  };
}

export function isFinal({ status }: { status: CashReloadStatus }): boolean {
  return status === 'completed' || status === 'rejected' || status === 'cancelled';
}

export function isSameReload(entry: CashReloadEntry, outcome: ReloadOutcome): boolean {
  const isSame = (field: 'requestId' | 'operationId' | 'durableRecordId'): boolean =>
    outcome[field] !== undefined && entry[field] === outcome[field];
  return (
    entry.roomId === outcome.roomId && (isSame('requestId') || isSame('operationId') || isSame('durableRecordId'))
  );
}

/** Two stays at one table never share an outcome, unless the server itself says that they are one. */
export function isOneStay(matches: CashReloadEntry[], { cashParticipationId }: ReloadOutcome): boolean {
  const stays = new Set(matches.map((entry) => entry.participationId));
  if (stays.size <= 1) return true;
  if (!cashParticipationId) return false;
  return matches.every((entry) => entry.cashParticipationId === cashParticipationId);
}

export function contradicts(entry: CashReloadEntry, outcome: ReloadOutcome): boolean {
  const differ = (one: unknown, other: unknown): boolean =>
    one !== undefined && other !== undefined && one !== other;
  if (
    differ(entry.requestId, outcome.requestId) ||
    differ(entry.operationId, outcome.operationId) ||
    differ(entry.cashParticipationId, outcome.cashParticipationId) ||
    differ(entry.durableRecordId, outcome.durableRecordId)
  ) {
    return true;
  }
  const currency = entry.currency ?? outcome.currency;
  if (outcome.currency !== undefined) {
    if (normalizeReloadCurrency(outcome.currency) !== normalizeReloadCurrency(currency)) return true;
  }
  if (entry.amount === undefined || outcome.amount === undefined) return false;
  const units = toReloadMinorUnits(outcome.amount, currency);
  return units === null || units !== toReloadMinorUnits(entry.amount, currency);
}

/** A reload that runs or is done must say which one it is and how much it moves. */
export function isCredible(outcome: ReloadOutcome, owner: CashReloadEntry | undefined): boolean {
  const { status, amount, currency, operationId } = outcome;
  const hasAmount = Boolean(toReloadMinorUnits(amount, currency));
  if (amount !== undefined && !toReloadMinorUnits(amount, currency ?? owner?.currency)) return false;
  if (currency !== undefined && !normalizeReloadCurrency(currency)) return false;
  if ((status === 'pending' || status === 'completed') && !(operationId && hasAmount)) return false;
  return status !== 'rejected' || !owner?.operationId || owner.operationId === operationId;
}
