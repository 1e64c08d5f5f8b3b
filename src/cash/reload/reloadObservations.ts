/*
 * Checks, compares and copies the two shapes that tie a reload to a seat: the context in which it
 * was observed and the closure that ends it. The guards take unknown values and prove each field,
 * so the comparisons and copies can take typed ones. A cash participation id may be missing from a
 * context. Two contexts then still agree, but a closure matches only a context that has one. The
 * functions keep no state and leave their arguments unchanged.
 */
import type { CashReloadObservationContext } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isRecord } from '../../protocol/values';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import { isAbsentOrName, isName } from './reloadNames';

/** A confirmed exit: with it, every reload that was seen on its way to the seat is settled. */
export interface CashReloadDurableClosure {
  cashParticipationId: string;
  roomId: string;
  recordId: string;
  revision: number;
  /** The quick join that had bought the seat. */
  requestId?: string;
  quickJoinGroupId?: string;
}

/**
 * Typed as `unknown[]` so that `includes` accepts a value whose type is not yet proven.
 */
const gameTypes: readonly unknown[] = ['aof', 'texas'];
const DELETE = '\u007f';

/** A name without white space around it or control characters in it. */
export function isTrimmedName(value: unknown): value is string {
  // `isName` comes first because it proves that the value is a string, which `trim` needs. A name
  // of spaces alone fails here, since trimming changes it.
  if (!isName(value) || value !== value.trim()) return false;
  // Inner spaces pass and inner tabs or line breaks do not: "a b" is accepted, "a\tb" is refused.
  return [...value].every((character) => character >= ' ' && character !== DELETE);
}

export function isCashReloadObservationContext(value: unknown): value is CashReloadObservationContext {
  if (!isRecord(value) || !gameTypes.includes(value.gameType)) return false;
  const { accountId, quickJoinRequestId, quickJoinGroupId, participationId, roomId, cashParticipationId } = value;
  return (
    [accountId, quickJoinRequestId, quickJoinGroupId, participationId, roomId].every(isTrimmedName) &&
    (cashParticipationId === undefined || isCashParticipationId(cashParticipationId))
  );
}

export function isCashReloadContextBound(
  context: unknown,
  accountId: string,
  roomId: string,
  participationId: string,
): context is CashReloadObservationContext {
  return (
    isCashReloadObservationContext(context) &&
    context.accountId === accountId &&
    context.roomId === roomId &&
    context.participationId === participationId
  );
}

/**
 * Picks the known fields, so extra properties of a stored or received object are dropped. A
 * missing cash participation id leaves its key out instead of setting it to undefined.
 */
export function copyContext(context: CashReloadObservationContext): CashReloadObservationContext {
  const { accountId, quickJoinRequestId, quickJoinGroupId, participationId, roomId, gameType } = context;
  const { cashParticipationId } = context;
  return {
    accountId,
    quickJoinRequestId,
    quickJoinGroupId,
    participationId,
    roomId,
    gameType,
    ...(cashParticipationId && { cashParticipationId }),
  };
}

/**
 * The JSON array keeps the borders between fields, so "a", "bc" and "ab", "c" give different keys.
 * The cash participation id is left out because it may be unknown; `isSameCashReloadObservation`
 * compares it separately.
 */
export function cashReloadObservationKey(context: CashReloadObservationContext): string {
  const { accountId, quickJoinRequestId, quickJoinGroupId, participationId, roomId, gameType } = context;
  return JSON.stringify([accountId, quickJoinRequestId, quickJoinGroupId, participationId, roomId, gameType]);
}

export function isSameCashReloadObservation(
  one: CashReloadObservationContext,
  other: CashReloadObservationContext,
): boolean {
  if (cashReloadObservationKey(one) !== cashReloadObservationKey(other)) return false;
  return areSameOrUnknown(one.cashParticipationId, other.cashParticipationId);
}

/**
 * Any falsy value counts as unknown and agrees with everything. So the relation does not chain: a
 * missing id agrees with both "A" and "B", though these two contradict each other.
 */
export function areSameOrUnknown(one: unknown, other: unknown): boolean {
  return !one || !other || one === other;
}

/** Whether the seat was bought by the quick join that this record is about. */
export function isOfAdmission(
  context: CashReloadObservationContext,
  accountId: string,
  record: CashRecoveryRecord,
): boolean {
  return (
    record.source === 'quickJoin' &&
    context.accountId === accountId &&
    context.roomId === record.roomId &&
    context.quickJoinRequestId === record.requestId &&
    context.quickJoinGroupId === record.quickJoinGroupId
  );
}

/**
 * Stricter than `areSameOrUnknown`: a context without a valid cash participation id matches no
 * closure, and the request and group must be equal too.
 */
export function closureMatchesContext(
  closure: CashReloadDurableClosure,
  context: CashReloadObservationContext,
): boolean {
  return (
    isCashParticipationId(context.cashParticipationId) &&
    closure.cashParticipationId === context.cashParticipationId &&
    closure.roomId === context.roomId &&
    closure.requestId === context.quickJoinRequestId &&
    closure.quickJoinGroupId === context.quickJoinGroupId
  );
}

export function isDurableClosure(value: unknown): value is CashReloadDurableClosure {
  if (!isRecord(value)) return false;
  const { cashParticipationId, roomId, recordId, revision, requestId, quickJoinGroupId } = value;
  // Revision 0 is valid; -1, 1.5 and 2 ** 53 are not. The cast is needed because
  // `Number.isSafeInteger` does not narrow the type.
  return (
    isCashParticipationId(cashParticipationId) &&
    [roomId, recordId].every(isName) &&
    Number.isSafeInteger(revision) &&
    (revision as number) >= 0 &&
    [requestId, quickJoinGroupId].every(isAbsentOrName)
  );
}

export function copyClosure(closure: CashReloadDurableClosure): CashReloadDurableClosure {
  const { cashParticipationId, roomId, recordId, revision, requestId, quickJoinGroupId } = closure;
  return {
    cashParticipationId,
    roomId,
    recordId,
    revision,
    ...(requestId && { requestId }),
    ...(quickJoinGroupId && { quickJoinGroupId }),
  };
}
