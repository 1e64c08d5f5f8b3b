import type { CashReloadObservationContext } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord } from '../../protocol/values';
import { isSettledCashExit, parseCashRecoveryRecord } from '../recovery/recoveryRecords';
import { isCashParticipationId } from '../vocabulary/cashShapes';
import {
  isCashReloadObservationMarker,
  isCashReloadSnapshotMarker,
  MARKED_AS_PENDING,
  type CashReloadEntry,
} from './reloadEntries';
import { HISTORY_LIMIT, OWNER_LIMIT, type CashReloadJournal } from './reloadJournal';
import type { ReloadJournals } from './ReloadJournals';
import { isName } from './reloadNames';
import {
  areSameOrUnknown,
  closureMatchesContext,
  copyClosure,
  copyContext,
  isCashReloadContextBound,
  isCashReloadObservationContext,
  isDurableClosure,
  isOfAdmission,
  isSameCashReloadObservation,
  isTrimmedName,
  type CashReloadDurableClosure,
} from './reloadObservations';

const OWNERSHIP_NOT_SAVED = 'Cash:reload.ownershipNotSaved';
const IDENTITY_NOT_SAVED = 'Cash:reload.identityNotSaved';
const CLOSURE_NOT_SAVED = 'Cash:reload.closureNotSaved';
const PROOF_NOT_SAVED = 'Cash:reload.proofNotSaved';
const CAPACITY_EXCEEDED = 'Cash:reload.markersFull';
const CLOSURES_FULL = 'Cash:reload.closuresFull';
const PROOFS_FULL = 'Cash:reload.proofsFull';

/**
 * Reloads that the client learns of by a mark on the player's seat, and the exits that settle them: whoever has left
 * a seat with his money has nothing on its way there.
 */
export class ReloadMarkers {
  constructor(private readonly journals: ReloadJournals) {}

  /** The server shows a reload on its way to the player's seat. */
  readonly observePending = (
    accountId: string,
    roomId: string,
    participationId: string,
    operationId?: string,
    context?: CashReloadObservationContext,
    cashParticipationId?: string,
  ): void => {
    const marker = createMarker(accountId, roomId, participationId, { operationId, context, cashParticipationId });
    if (!isName(roomId) || this.isSettled(accountId, marker)) return;
    const { owners } = this.journals.journal(accountId);
    if (owners.some((topUp) => covers(topUp, marker))) return;
    if (owners.length >= OWNER_LIMIT) {
      this.journals.reportOverflow(accountId, CAPACITY_EXCEEDED);
      return;
    }
    const changes = { owners: [...owners, marker] };
    if (this.change(accountId, changes)) return;
    this.journals.keep(accountId, changes);
    this.journals.reportStorageError(accountId, OWNERSHIP_NOT_SAVED);
  };

  /**
   * The server shows none any more. That ends a mark that didn't name its reload: no outcome or record could ever say
   * that it is meant. `stays`: the names of the stay that is shown without a mark; none when the player isn't shown.
   */
  readonly observeUnmarked = (accountId: string, roomId: string, stays: readonly (string | undefined)[]): boolean => {
    const { owners } = this.journals.journal(accountId);
    const isShown = ({ cashParticipationId, participationId }: CashReloadEntry): boolean =>
      stays.includes(participationId) || (cashParticipationId !== undefined && stays.includes(cashParticipationId));
    const isGone = (topUp: CashReloadEntry): boolean =>
      isNameless(topUp) || (isCashReloadSnapshotMarker(topUp) && isShown(topUp));
    const remaining = owners.filter((topUp) => topUp.roomId !== roomId || !isGone(topUp));
    return remaining.length < owners.length && this.change(accountId, { owners: remaining });
  };

  /** Tells the journal's entries which funded stay they belong to. */
  readonly bindDurableParticipation = (accountId: string, value: CashRecoveryRecord): boolean => {
    const record = parseCashRecoveryRecord(value);
    const { completed, error, owners } = this.journals.journal(accountId);
    if (!accountId || error || !record || record.kind !== 'admission' || record.legacy) return false;
    if (!isCashParticipationId(record.cashParticipationId) || !isName(record.roomId)) return false;

    const isOwn = ({ observationContext: context }: CashReloadEntry): boolean =>
      context !== undefined && isOfAdmission(context, accountId, record);
    const stays = new Set([...owners, ...completed].filter(isOwn).map((entry) => entry.participationId));
    const bind = (entry: CashReloadEntry): CashReloadEntry =>
      entry.roomId === record.roomId
        ? bindEntry(entry, record.cashParticipationId, isOwn(entry) && stays.size === 1)
        : entry;
    const changes = { owners: owners.map(bind), completed: completed.map(bind) };
    const isChanged =
      changes.owners.some((entry, index) => entry !== owners[index]) ||
      changes.completed.some((entry, index) => entry !== completed[index]);
    return isChanged && this.changeOrReport(accountId, changes, IDENTITY_NOT_SAVED);
  };

  /** The player has left a seat for good, with his money. */
  readonly applyDurableClosure = (accountId: string, record: CashRecoveryRecord): boolean => {
    const { durableClosures, error, owners } = this.journals.journal(accountId);
    if (error || !isSettledCashExit(record)) return false;
    const isSameStay = (closure: { cashParticipationId?: string }): boolean =>
      closure.cashParticipationId === record.cashParticipationId;
    const known = durableClosures.find(isSameStay);
    const revision = Math.max(record.revision, known?.revision ?? 0);
    const closure = copyClosure({ ...record, roomId: record.roomId ?? '', revision });
    if (!isDurableClosure(closure) || (known && !isSameExit(known, closure))) return false;

    const remaining = owners.filter((topUp) => !isEndedBy(closure, topUp, accountId));
    if (known && known.revision >= record.revision && remaining.length === owners.length) return false;

    const others = makeRoom(
      durableClosures.filter((other) => !isSameStay(other)),
      (old) => remaining.some((topUp) => topUp.cashParticipationId === old.cashParticipationId),
    );
    if (!others) {
      this.journals.reportOverflow(accountId, CLOSURES_FULL);
      return false;
    }
    const changes = { owners: remaining, durableClosures: [...others, closure] };
    return this.changeOrReport(accountId, changes, CLOSURE_NOT_SAVED);
  };

  /** The server says that an all-in-or-fold seat was left with every reload settled. */
  readonly resolveSnapshotObservations = (
    accountId: string,
    update: unknown,
    context: CashReloadObservationContext,
  ): boolean => {
    const { error, owners, resolvedObservations } = this.journals.journal(accountId);
    if (error || !provesResolution(update, accountId, context)) return false;
    const known = [...owners.flatMap((topUp) => topUp.observationContext ?? []), ...resolvedObservations];
    if (known.some((other) => isSameQuickJoin(other, context) && !isSameStay(other, context))) return false;

    const isResolved = resolvedObservations.some((other) => isSameCashReloadObservation(other, context));
    const remaining = owners.filter(
      (topUp) =>
        !isCashReloadObservationMarker(topUp) || !isSameCashReloadObservation(topUp.observationContext, context),
    );
    if (isResolved && remaining.length === owners.length) return false;

    if (isResolved) return this.changeOrReport(accountId, { owners: remaining }, PROOF_NOT_SAVED);

    const others = makeRoom(resolvedObservations, (old) =>
      remaining.some((topUp) => topUp.roomId === old.roomId && topUp.participationId === old.participationId),
    );
    if (!others) {
      this.journals.reportOverflow(accountId, PROOFS_FULL);
      return false;
    }
    const changes = { owners: remaining, resolvedObservations: [...others, copyContext(context)] };
    return this.changeOrReport(accountId, changes, PROOF_NOT_SAVED);
  };

  readonly isSnapshotObservationResolved = (accountId: string, context: unknown): boolean => {
    const { durableClosures, error, resolvedObservations } = this.journals.journal(accountId);
    if (error || !isCashReloadObservationContext(context) || context.accountId !== accountId) return false;
    const isProven =
      context.gameType === 'aof' && resolvedObservations.some((other) => isSameCashReloadObservation(other, context));
    return isProven || durableClosures.some((closure) => closureMatchesContext(closure, context));
  };

  readonly isDurableObservationResolved = (
    accountId: string,
    roomId: string,
    participationId: string,
    cashParticipationId: string | undefined,
  ): boolean => {
    if (!accountId || !isName(roomId) || !isTrimmedName(participationId)) return false;
    const { durableClosures, error } = this.journals.journal(accountId);
    if (error || !isCashParticipationId(cashParticipationId)) return false;
    return durableClosures.some(
      (closure) => closure.cashParticipationId === cashParticipationId && closure.roomId === roomId,
    );
  };

  /** False once the reload that marks a seat as pending is settled. */
  readonly isMarkerPending = (
    accountId: string,
    roomId: string,
    participationId: string,
    operationId: string | undefined,
    cashParticipationId?: string,
  ): boolean => {
    if (!isName(operationId) || !participationId) return true;
    const isSameStay = (entry: CashReloadEntry): boolean =>
      cashParticipationId && entry.cashParticipationId
        ? entry.cashParticipationId === cashParticipationId
        : entry.participationId === participationId;
    const { completed } = this.journals.journal(accountId);
    return !completed.some(
      (entry) => entry.roomId === roomId && entry.operationId === operationId && isSameStay(entry),
    );
  };

  private isSettled(accountId: string, marker: CashReloadEntry): boolean {
    const { cashParticipationId, observationContext, operationId, participationId, roomId } = marker;
    if (operationId) {
      return !this.isMarkerPending(accountId, roomId, participationId, operationId, cashParticipationId);
    }
    return (
      this.isSnapshotObservationResolved(accountId, observationContext) ||
      this.isDurableObservationResolved(accountId, roomId, participationId, cashParticipationId)
    );
  }

  private change(accountId: string, changes: Partial<CashReloadJournal>): boolean {
    return this.journals.replace(accountId, { ...this.journals.journal(accountId), ...changes });
  }

  private changeOrReport(accountId: string, changes: Partial<CashReloadJournal>, error: string): boolean {
    const isStored = this.change(accountId, changes);
    if (!isStored) this.journals.reportStorageError(accountId, error);
    return isStored;
  }
}

interface MarkerDetails {
  operationId?: string;
  context?: CashReloadObservationContext;
  cashParticipationId?: string;
}

/** Takes over only those names of the seat that agree with each other. */
function createMarker(
  accountId: string,
  roomId: string,
  participationId: string,
  { operationId, context, cashParticipationId: stayId }: MarkerDetails,
): CashReloadEntry {
  const marker: CashReloadEntry = { roomId, participationId, status: 'unknown', reason: MARKED_AS_PENDING };
  if (isName(operationId)) marker.operationId = operationId;
  const isStayCredible =
    stayId === undefined || (isCashParticipationId(stayId) && areSameOrUnknown(context?.cashParticipationId, stayId));
  if (!isStayCredible || (operationId !== undefined && !marker.operationId)) return marker;

  if (isCashReloadContextBound(context, accountId, roomId, participationId)) {
    const observationContext = copyContext({ ...context, ...(stayId && { cashParticipationId: stayId }) });
    const { cashParticipationId } = observationContext;
    return { ...marker, source: 'snapshot', observationContext, ...(cashParticipationId && { cashParticipationId }) };
  }
  if (!stayId || !isTrimmedName(participationId)) return marker;
  return { ...marker, source: 'snapshot', cashParticipationId: stayId };
}

function isNameless(entry: CashReloadEntry): boolean {
  const { cashParticipationId, durableRecordId, observationContext, operationId, requestId } = entry;
  const names = [cashParticipationId, durableRecordId, observationContext, operationId, requestId];
  return entry.reason === MARKED_AS_PENDING && names.every((name) => name === undefined);
}

/** Whether the journal knows already what the marker tells. */
function covers(topUp: CashReloadEntry, marker: CashReloadEntry): boolean {
  const { cashParticipationId, observationContext: context, operationId } = marker;
  const isSameStay =
    topUp.participationId === marker.participationId ||
    Boolean(operationId && cashParticipationId && topUp.cashParticipationId === cashParticipationId);
  const isSameReload = operationId ? topUp.operationId === operationId : !topUp.operationId && !topUp.requestId;
  return (
    topUp.roomId === marker.roomId &&
    isSameStay &&
    isSameReload &&
    areSameOrUnknown(topUp.cashParticipationId, cashParticipationId) &&
    (!topUp.observationContext || !context || isSameCashReloadObservation(topUp.observationContext, context))
  );
}

/** `isOwn`: the entry's seat was bought by the very quick join that the server now names. */
function bindEntry(entry: CashReloadEntry, cashParticipationId: string, isOwn: boolean): CashReloadEntry {
  const { observationContext: context } = entry;
  const names = [entry.cashParticipationId, context?.cashParticipationId];
  const isOther = names.some((name) => !areSameOrUnknown(name, cashParticipationId));
  const isBound = entry.cashParticipationId && (!context || context.cashParticipationId);
  if (isOther || isBound || !(entry.cashParticipationId || isOwn)) return entry;
  return {
    ...entry,
    cashParticipationId,
    ...(context && { observationContext: { ...context, cashParticipationId } }),
  };
}

function isSameExit(one: CashReloadDurableClosure, other: CashReloadDurableClosure): boolean {
  const fields = ['roomId', 'requestId', 'quickJoinGroupId', 'recordId'] as const;
  return fields.every((field) => one[field] === other[field]);
}

function isEndedBy(closure: CashReloadDurableClosure, topUp: CashReloadEntry, accountId: string): boolean {
  const { cashParticipationId, observationContext: context, roomId } = topUp;
  return (
    isCashReloadSnapshotMarker(topUp) &&
    cashParticipationId === closure.cashParticipationId &&
    roomId === closure.roomId &&
    (!context || (context.accountId === accountId && closureMatchesContext(closure, context)))
  );
}

function provesResolution(update: unknown, accountId: string, context: CashReloadObservationContext): boolean {
  if (!isCashReloadObservationContext(context) || context.accountId !== accountId) return false;
  const { accountId: named, requestId, quickJoinGroupId, roomId, ...outcome } = toRecord(update);
  return (
    context.gameType === 'aof' &&
    outcome.status === 'idle' &&
    outcome.reason === 'leftTable' &&
    outcome.reloadObservationResolved === true &&
    (named === undefined || named === accountId) &&
    requestId === context.quickJoinRequestId &&
    quickJoinGroupId === context.quickJoinGroupId &&
    roomId === context.roomId
  );
}

function isSameQuickJoin(one: CashReloadObservationContext, other: CashReloadObservationContext): boolean {
  const fields = ['accountId', 'quickJoinRequestId', 'quickJoinGroupId', 'roomId'] as const;
  return fields.every((field) => one[field] === other[field]);
}

function isSameStay(one: CashReloadObservationContext, other: CashReloadObservationContext): boolean {
  return one.participationId === other.participationId && one.gameType === other.gameType;
}

/** A full history loses its oldest item that nothing open needs; null when there is none. */
function makeRoom<T>(history: readonly T[], isNeeded: (item: T) => boolean): readonly T[] | null {
  if (history.length < HISTORY_LIMIT) return history;
  const dropped = history.findIndex((item) => !isNeeded(item));
  return dropped < 0 ? null : history.toSpliced(dropped, 1);
}
