import type { CashReloadObservationContext } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { parseCashRecoveryRecord } from '../recovery/recoveryRecords';
import type { JournalStorage } from '../unanswered/Journal';
import { SHORTEST_PAUSE_MS } from '../unanswered/patience';
import { Repetitions } from '../unanswered/Repetitions';
import {
  copyReloadEntry,
  isCashReloadObservationMarker,
  isFinal,
  readReloadEntry,
  toReloadMinorUnits,
  type CashReloadEntry,
} from './reloadEntries';
import { HISTORY_LIMIT, OWNER_LIMIT, type CashReloadJournal } from './reloadJournal';
import { ReloadJournals, withoutStorageError } from './ReloadJournals';
import { ReloadMarkers } from './ReloadMarkers';
import { isName } from './reloadNames';
import { cashReloadObservationKey, copyContext, isCashReloadContextBound } from './reloadObservations';
import {
  contradicts,
  findMeantTopUp,
  isCredible,
  isCredibleRecord,
  isOneStay,
  isSameReload,
  readOutcome,
  readRecordedOutcome,
  type ReloadOutcome,
} from './reloadOutcomes';

export interface ReloadDetails {
  requestId: string;
  amount: number;
  currency: string;
  participationId: string;
}

export interface ReloadChange {
  changed: boolean;
  /** The reload that has just been settled. */
  resolved?: CashReloadEntry;
}

const APPROVAL_NOT_SAVED = 'Cash:reload.approvalNotSaved';
const OUTCOME_NOT_SAVED = 'Cash:reload.outcomeNotSaved';
const RECEIPT_NOT_SAVED = 'Cash:reload.receiptNotSaved';
const RECORD_NOT_SAVED = 'Cash:reload.recordNotSaved';
const CAPACITY_EXCEEDED = 'Cash:reload.capacityExceeded';

const unchanged: ReloadChange = { changed: false };

/**
 * Remembers every reload from before it is sent until the server has settled it, also over a reload of the page.
 * While one of a table is open, or the journal can't be trusted, no money goes to that table.
 */
export class CashQuickJoinReloadGuard {
  private readonly journals: ReloadJournals;
  private readonly questions: Repetitions;
  private readonly markers: ReloadMarkers;

  constructor(storage: JournalStorage, now: () => number) {
    this.journals = new ReloadJournals(storage);
    this.questions = new Repetitions(now, SHORTEST_PAUSE_MS);
    this.markers = new ReloadMarkers(this.journals);
  }

  // What is open

  /** The key of its text. */
  getError(accountId: string): string | null {
    return this.journal(accountId).error ?? null;
  }

  hasPending(accountId: string, roomId: string): boolean {
    const { error, owners } = this.journal(accountId);
    return error !== undefined || owners.some((topUp) => topUp.roomId === roomId);
  }

  hasAnyPending(accountId: string): boolean {
    const { error, owners } = this.journal(accountId);
    return error !== undefined || owners.length > 0;
  }

  listPending(accountId: string): string[] {
    return [...new Set(this.journal(accountId).owners.map((topUp) => topUp.roomId))];
  }

  getOwners(accountId: string): CashReloadEntry[] {
    return this.journal(accountId).owners.map(copyReloadEntry);
  }

  getCompleted(accountId: string): CashReloadEntry[] {
    return this.journal(accountId).completed.map(copyReloadEntry);
  }

  getResolvedObservations(accountId: string): CashReloadObservationContext[] {
    return this.journal(accountId).resolvedObservations.map(copyContext);
  }

  // The player's own reloads

  /** Writes a reload down before it is sent. False: send nothing. `context`: of a quick join's seat. */
  begin(accountId: string, roomId: string, details: ReloadDetails, context?: CashReloadObservationContext): boolean {
    const journal = this.journal(accountId);
    if (!accountId || this.hasPending(accountId, roomId) || !isNewReload(journal, roomId, details)) return false;
    const { participationId } = details;
    if (context && !isCashReloadContextBound(context, accountId, roomId, participationId)) return false;

    const topUp = copyReloadEntry({
      ...details,
      roomId,
      status: 'pending',
      ...(context && {
        source: 'submitted',
        observationContext: context,
        cashParticipationId: context.cashParticipationId,
      }),
    });
    if (this.journals.replace(accountId, { ...journal, owners: [...journal.owners, topUp] })) return true;
    this.journals.reportStorageError(accountId, APPROVAL_NOT_SAVED);
    return false;
  }

  /**
   * Takes the server's word on one reload. `participationId`: of the seat, if nobody here began the reload.
   * `mayBeAutomatic`: the server also adds chips there by itself.
   */
  handleResult(
    accountId: string,
    message: unknown,
    participationId: string,
    { mayBeAutomatic = false } = {},
  ): ReloadChange {
    const { completed, owners } = this.journal(accountId);
    const outcome = readOutcome(message);
    if (!outcome) return unchanged;
    const isMatch = (entry: CashReloadEntry): boolean =>
      entry.roomId === outcome.roomId && isSameReload(entry, outcome);
    const receipts = completed.filter(isMatch);
    const isMeantFor = receipts.length === 0 && !mayBeAutomatic;
    const meant = isMeantFor ? findMeantTopUp(owners, outcome, participationId) : undefined;
    const matches = owners.filter((entry) => isMatch(entry) || entry === meant);
    const topUp = preferRequested(matches);
    // An outcome that came without the request's id may have left the request itself open.
    const isKnown = receipts.length > 0 && (!topUp || receipts.some((receipt) => receipt.status !== outcome.status));
    if (isKnown || [...matches, ...receipts].some((entry) => contradicts(entry, outcome))) return unchanged;
    if (!isOneStay(matches, outcome) || !isCredible(outcome, topUp)) return unchanged;
    if (!topUp && (!outcome.operationId || outcome.status === 'rejected' || !participationId)) return unchanged;

    const entry: CashReloadEntry = {
      participationId,
      ...topUp,
      ...outcome,
      amount: topUp?.amount ?? outcome.amount,
      currency: topUp?.currency ?? outcome.currency,
      reason: outcome.reason,
    };
    const texts = { open: OUTCOME_NOT_SAVED, settled: RECEIPT_NOT_SAVED };
    return this.store(accountId, entry, [...matches, ...receipts], texts);
  }

  /** The server has never heard of the request: no money has moved, and none will. */
  giveUp(accountId: string, requestId: string, reason: string): ReloadChange {
    const topUp = this.journal(accountId).owners.find((entry) => entry.requestId === requestId);
    if (!topUp) return unchanged;
    const texts = { open: OUTCOME_NOT_SAVED, settled: RECEIPT_NOT_SAVED };
    return this.store(accountId, { ...topUp, status: 'rejected', reason }, [topUp], texts);
  }

  /** Takes the server's durable record: of a reload, or of the seat to which reloads belong. */
  applyDurableRecord(accountId: string, value: CashRecoveryRecord): ReloadChange {
    const record = parseCashRecoveryRecord(value);
    if (!accountId || !record || !isName(record.roomId) || !isName(record.recordId)) return unchanged;
    if (record.kind === 'admission') {
      const isBound = this.bindDurableParticipation(accountId, record);
      return { changed: this.applyDurableClosure(accountId, record) || isBound };
    }
    if (record.kind !== 'reload' || toReloadMinorUnits(record.amount, record.currency) === null) return unchanged;

    const outcome = readRecordedOutcome({ ...record, roomId: record.roomId });
    if (record.source === 'automatic' && !record.requestId) this.reopenRequest(accountId, outcome);
    const { completed, owners } = this.journal(accountId);
    const matches = [...owners, ...completed].filter((entry) => isSameReload(entry, outcome));
    // It may say of which request it is only now, and so end one that is still open.
    const isNews = matches.length === 0 || matches.some((entry) => (entry.durableRevision ?? -1) < record.revision);
    if (!isNews || matches.some((entry) => contradicts(entry, outcome)) || !isOneStay(matches, outcome)) {
      return unchanged;
    }
    if ((!isFinal(outcome) && matches.some(isFinal)) || !isCredibleRecord(record)) return unchanged;

    const match = preferRequested(matches);
    const entry: CashReloadEntry = {
      participationId: this.findStayName(accountId, record.cashParticipationId),
      ...match,
      ...outcome,
      amount: match?.amount ?? outcome.amount,
      currency: match?.currency ?? outcome.currency,
      reason: record.reason,
    };
    return this.store(accountId, entry, matches, { open: RECORD_NOT_SAVED, settled: RECORD_NOT_SAVED });
  }

  // Reloads that a table's snapshot tells of, and exits that settle them
  get observePending() {
    return this.markers.observePending;
  }
  get observeUnmarked() {
    return this.markers.observeUnmarked;
  }
  get bindDurableParticipation() {
    return this.markers.bindDurableParticipation;
  }
  get applyDurableClosure() {
    return this.markers.applyDurableClosure;
  }
  get resolveSnapshotObservations() {
    return this.markers.resolveSnapshotObservations;
  }
  get isSnapshotObservationResolved() {
    return this.markers.isSnapshotObservationResolved;
  }
  get isDurableObservationResolved() {
    return this.markers.isDurableObservationResolved;
  }
  get isMarkerPending() {
    return this.markers.isMarkerPending;
  }

  // What to ask the server

  /** The open reloads to ask about now, each at most every two seconds. */
  statusRequests(accountId: string, roomId?: string): { roomId: string; requestId?: string }[] {
    const journal = this.journal(accountId);
    // Perhaps the storage takes something again.
    if (journal.errorKind === 'storage') this.journals.replace(accountId, withoutStorageError(journal));

    const isDue = (topUp: CashReloadEntry): boolean => {
      const { operationId = '', participationId, requestId = '' } = topUp;
      return this.questions.claim(JSON.stringify([accountId, topUp.roomId, requestId, participationId, operationId]));
    };
    const requests = journal.owners
      .filter((topUp) => (roomId === undefined || topUp.roomId === roomId) && isDue(topUp))
      .map((topUp) => ({ roomId: topUp.roomId, ...(topUp.requestId && { requestId: topUp.requestId }) }));
    return distinct(requests);
  }

  /** The quick joins to ask about: only the exit from such a seat settles what its mark has told. */
  observationStatusRequests(accountId: string, roomId?: string): { requestId: string; quickJoinGroupId: string }[] {
    const contexts = this.journal(accountId)
      .owners.filter(isCashReloadObservationMarker)
      .map((topUp) => topUp.observationContext)
      .filter((context) => context.accountId === accountId && context.gameType === 'aof')
      .filter((context) => roomId === undefined || context.roomId === roomId)
      .filter((context) => this.questions.claim(`observation:${cashReloadObservationKey(context)}`));
    return distinct(
      contexts.map(({ quickJoinGroupId, quickJoinRequestId }) => ({ requestId: quickJoinRequestId, quickJoinGroupId })),
    );
  }

  private journal(accountId: string): CashReloadJournal {
    return this.journals.journal(accountId);
  }

  /** Of the stay that the server names, as the journal knows it. */
  private findStayName(accountId: string, cashParticipationId: string): string {
    const { completed, owners } = this.journal(accountId);
    const known = [...owners, ...completed].find((entry) => entry.cashParticipationId === cashParticipationId);
    return known?.participationId ?? cashParticipationId;
  }

  /** Chips have come by themselves: a request that they seemed to answer is still open. */
  private reopenRequest(accountId: string, automatic: ReloadOutcome): void {
    const journal = this.journal(accountId);
    const isMistaken = (entry: CashReloadEntry): boolean => Boolean(entry.requestId) && isSameReload(entry, automatic);
    const mistaken = [...journal.owners, ...journal.completed].filter(isMistaken);
    if (mistaken.length === 0) return;
    const reopened = mistaken.map((request) =>
      copyReloadEntry({ ...request, status: 'unknown', operationId: undefined, durableRecordId: undefined }),
    );
    this.journals.replace(accountId, {
      ...journal,
      owners: [...journal.owners.filter((entry) => !isMistaken(entry)), ...reopened],
      completed: journal.completed.filter((entry) => !isMistaken(entry)),
    });
  }

  /** Puts one entry in the place of all that spoke of the same reload. */
  private store(
    accountId: string,
    value: CashReloadEntry,
    matches: CashReloadEntry[],
    texts: { open: string; settled: string },
  ): ReloadChange {
    const entry = readReloadEntry(value, accountId);
    if (!entry) return unchanged;
    const journal = this.journal(accountId);
    const isSettled = isFinal(entry);
    const owners = journal.owners.filter((other) => !matches.includes(other));
    const completed = journal.completed.filter((other) => !matches.includes(other));
    if (!isSettled && owners.length >= OWNER_LIMIT) {
      this.journals.reportOverflow(accountId, CAPACITY_EXCEEDED);
      return { changed: true };
    }

    const next: CashReloadJournal = isSettled
      ? { ...withoutStorageError(journal), owners, completed: [...completed, entry].slice(-HISTORY_LIMIT) }
      : { ...journal, owners: [...owners, entry], completed };
    if (this.journals.replace(accountId, next)) return { changed: true, ...(isSettled && { resolved: entry }) };

    // What can't be written down keeps its table blocked, at least as long as this page lives.
    if (!isSettled) this.journals.keep(accountId, { owners: next.owners });
    else if (matches.length === 0 && owners.length < OWNER_LIMIT) {
      this.journals.keep(accountId, { owners: [...owners, { ...entry, status: 'unknown' }] });
    }
    this.journals.reportStorageError(accountId, isSettled ? texts.settled : texts.open);
    return { changed: true };
  }
}

function isNewReload(journal: CashReloadJournal, roomId: string, details: ReloadDetails): boolean {
  const { amount, currency, participationId, requestId } = details;
  const entries = [...journal.owners, ...journal.completed];
  return (
    isName(roomId) &&
    isName(requestId) &&
    Boolean(participationId && toReloadMinorUnits(amount, currency)) &&
    journal.owners.length < OWNER_LIMIT &&
    !entries.some((entry) => entry.requestId === requestId)
  );
}

/** Of several entries about one reload, the player's own request says most. */
function preferRequested(entries: CashReloadEntry[]): CashReloadEntry | undefined {
  return entries.find((entry) => entry.requestId) ?? entries[0];
}

function distinct<T>(items: T[]): T[] {
  const keys = items.map((item) => JSON.stringify(item));
  return items.filter((_, index) => keys.indexOf(keys[index]!) === index);
}
