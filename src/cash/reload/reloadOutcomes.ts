import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord, withoutNulls } from '../../protocol/values';
import { isAmount, isCashParticipationId } from '../vocabulary/cashShapes';
import {
  normalizeReloadCurrency,
  toReloadMinorUnits,
  type CashReloadEntry,
  type CashReloadStatus,
} from './reloadEntries';
import { isAbsentOrName, isName } from './reloadNames';
import { areSameOrUnknown } from './reloadObservations';

/** What the server or one of its records says about a reload. */
export type ReloadOutcome = Partial<CashReloadEntry> & { roomId: string; status: CashReloadStatus };

export function readOutcome(message: unknown): ReloadOutcome | null {
  const { roomId, status, requestId, operationId, cashParticipationId, ...details } = withoutNulls(toRecord(message));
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

export function readRecordedOutcome(record: CashRecoveryRecord & { roomId: string }): ReloadOutcome {
  const { status, active, roomId, requestId, operationId, cashParticipationId, amount, currency, result } = record;
  const isSettled = !active && (status === 'completed' || status === 'rejected' || status === 'cancelled');
  const isDoubtful = status === 'unknown' || status === 'completed';
  return {
    roomId,
    status: isSettled ? status : isDoubtful ? 'unknown' : 'pending',
    amount,
    currency,
    ...(requestId && { requestId }),
    // A record may bear a longer name than the journal can keep.
    ...(isName(operationId) && { operationId }),
    ...(isCashParticipationId(cashParticipationId) && { cashParticipationId }),
    ...result,
    durableRecordId: record.recordId,
    durableRevision: record.revision,
  };
}

export function isSameReload(entry: CashReloadEntry, outcome: ReloadOutcome): boolean {
  const isSame = (field: 'requestId' | 'operationId' | 'durableRecordId'): boolean =>
    outcome[field] !== undefined && entry[field] === outcome[field];
  return isSame('requestId') || isSame('operationId') || isSame('durableRecordId');
}

/**
 * The top-up of which an outcome speaks without naming its request: the only one that is open at the table, if seat
 * and amount are the same.
 */
export function findMeantTopUp(
  owners: readonly CashReloadEntry[],
  outcome: ReloadOutcome,
  participationId: string,
): CashReloadEntry | undefined {
  if (outcome.requestId || outcome.amount === undefined) return undefined;
  const open = owners.filter(({ requestId, roomId }) => requestId && roomId === outcome.roomId);
  const [topUp] = open;
  const isMeant = open.length === 1 && topUp?.participationId === participationId && !contradicts(topUp, outcome);
  return isMeant ? topUp : undefined;
}

/**
 * Two stays at one table share no outcome, unless the server itself says that they are one: it names the stay, or it
 * names a request or a record of one and an operation of the other as the same reload. A seat may have shown its stay's
 * name only after the request was written down.
 */
export function isOneStay(matches: CashReloadEntry[], outcome: ReloadOutcome): boolean {
  const { cashParticipationId, durableRecordId, operationId, requestId } = outcome;
  const stays = new Set(matches.map((entry) => entry.participationId));
  if (stays.size <= 1 || (operationId && (requestId || durableRecordId))) return true;
  return Boolean(cashParticipationId) && matches.every((entry) => entry.cashParticipationId === cashParticipationId);
}

export function contradicts(entry: CashReloadEntry, outcome: ReloadOutcome): boolean {
  const { cashParticipationId } = outcome;
  return (
    entry.roomId !== outcome.roomId ||
    !areSameOrUnknown(entry.requestId, outcome.requestId) ||
    !areSameOrUnknown(entry.operationId, outcome.operationId) ||
    !areSameOrUnknown(entry.cashParticipationId, cashParticipationId) ||
    !areSameOrUnknown(entry.observationContext?.cashParticipationId, cashParticipationId) ||
    !areSameOrUnknown(entry.durableRecordId, outcome.durableRecordId) ||
    !isSameMoney(entry, outcome)
  );
}

function isSameMoney(entry: CashReloadEntry, outcome: ReloadOutcome): boolean {
  const currency = entry.currency ?? outcome.currency;
  if (outcome.currency !== undefined) {
    if (normalizeReloadCurrency(outcome.currency) !== normalizeReloadCurrency(currency)) return false;
  }
  if (entry.amount === undefined || outcome.amount === undefined) return true;
  const units = toReloadMinorUnits(outcome.amount, currency);
  return units !== null && units === toReloadMinorUnits(entry.amount, currency);
}

/** A reload that runs or is done must say which one it is and how much it moves. */
export function isCredible(outcome: ReloadOutcome, topUp: CashReloadEntry | undefined): boolean {
  const { status, amount, currency, operationId } = outcome;
  if (amount !== undefined && !toReloadMinorUnits(amount, currency ?? topUp?.currency)) return false;
  if (currency !== undefined && !normalizeReloadCurrency(currency)) return false;
  const isMoving = status === 'pending' || status === 'completed';
  if (isMoving && !(operationId && toReloadMinorUnits(amount, currency))) return false;
  return status !== 'rejected' || !topUp?.operationId || topUp.operationId === operationId;
}

/** A record that says "completed" must say what was moved, and really have moved it. */
export function isCredibleRecord({ amount, currency, operationId, result, status }: CashRecoveryRecord): boolean {
  if (status !== 'completed') return true;
  if (!operationId || amount === 0 || result?.simulated) return false;
  if (!result || normalizeReloadCurrency(currency) !== 'USD') return true;
  return toReloadMinorUnits(result.walletAmountUsd, 'USD') === toReloadMinorUnits(amount, 'USD');
}
