import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isRecord } from '../../protocol/values';
import {
  copyReloadEntry,
  isName,
  readReloadEntry,
  toReloadMinorUnits,
  type CashReloadEntry,
} from './reloadEntries';
import {
  contradicts,
  isCredible,
  isFinal,
  isOneStay,
  isSameReload,
  readOutcome,
  readRecordedOutcome,
} from './reloadOutcomes';

interface ReloadStorage {
  getItem(key: string): string | null;
  setItem(key: string, text: string): void;
}

type ErrorKind = 'storage' | 'corrupt' | 'overflow';

interface CashReloadJournal {
  /** Reloads whose outcome nobody here knows yet, oldest first. */
  owners: CashReloadEntry[];
  /** Settled ones, kept so that a repeated outcome is recognised. */
  completed: CashReloadEntry[];
  error?: string;
  errorKind?: ErrorKind;
}

export interface ReloadChange {
  changed: boolean;
  /** The reload that has just been settled. */
  resolved?: CashReloadEntry;
}

const OWNER_LIMIT = 64;
const COMPLETED_LIMIT = 128;
const PROBE_LIMIT = 128;
const PROBE_INTERVAL_MS = 2_000;
const ERROR_LENGTH = 300;
const VERSION = 2;

const UNREADABLE = 'Reload recovery storage is unreadable or corrupt. Contact support before funding.';
const APPROVAL_NOT_SAVED =
  'Could not save the reload approval. Nothing was sent. Restore recovery storage before funding.';
const OUTCOME_NOT_SAVED = 'Could not save reload outcome. Funding remains blocked.';
const RECEIPT_NOT_SAVED = 'Could not save the reload receipt. Funding remains blocked; contact support.';
const RECORD_NOT_SAVED = 'Could not save durable reload recovery. Funding remains blocked.';
const CAPACITY_EXCEEDED = 'Reload recovery capacity exceeded. Funding remains blocked.';

const unchanged: ReloadChange = { changed: false };

/**
 * Remembers every reload from before it is sent until the server has settled it, also over a reload of the page.
 * While one of a table is open, or the journal can't be trusted, no money goes to that table.
 */
export class CashQuickJoinReloadGuard {
  private readonly journals = new Map<string, CashReloadJournal>();
  private readonly probes = new Map<string, number>();
  private readonly storage: ReloadStorage;
  private readonly now: () => number;

  constructor(storage: ReloadStorage, now: () => number) {
    this.storage = storage;
    this.now = now;
  }

  getError(accountId: string): string | null {
    return this.journal(accountId).error ?? null;
  }

  hasPending(accountId: string, roomId: string): boolean {
    const { error, owners } = this.journal(accountId);
    return error !== undefined || owners.some((owner) => owner.roomId === roomId);
  }

  hasAnyPending(accountId: string): boolean {
    const { error, owners } = this.journal(accountId);
    return error !== undefined || owners.length > 0;
  }

  listPending(accountId: string): string[] {
    return [...new Set(this.journal(accountId).owners.map((owner) => owner.roomId))];
  }

  getOwners(accountId: string): CashReloadEntry[] {
    return this.journal(accountId).owners.map(copyReloadEntry);
  }

  /** False once the reload that marks a seat as pending is settled. */
  isMarkerPending(accountId: string, roomId: string, operationId: string | undefined): boolean {
    if (!isName(operationId)) return true;
    const { completed } = this.journal(accountId);
    return !completed.some((entry) => entry.roomId === roomId && entry.operationId === operationId);
  }

  /** Writes a reload down before it is sent. False: send nothing. */
  begin(
    accountId: string,
    roomId: string,
    details: { requestId: string; amount: number; currency: string; participationId: string },
  ): boolean {
    const journal = this.journal(accountId);
    const { requestId, amount, currency, participationId } = details;
    const units = toReloadMinorUnits(amount, currency);
    if (!accountId || !isName(roomId) || !isName(requestId) || !participationId || !units) return false;
    if (this.hasPending(accountId, roomId) || journal.owners.length >= OWNER_LIMIT) return false;
    if ([...journal.owners, ...journal.completed].some((entry) => entry.requestId === requestId)) return false;

    const owner: CashReloadEntry = { roomId, participationId, requestId, amount, currency, status: 'pending' };
    if (this.replace(accountId, { ...journal, owners: [...journal.owners, owner] })) return true;
    this.reportStorageError(journal, APPROVAL_NOT_SAVED);
    return false;
  }

  /** Takes the server's word on one reload. `participationId`: of the seat, if nobody here began the reload. */
  handleResult(accountId: string, message: unknown, participationId: string): ReloadChange {
    const journal = this.journal(accountId);
    const outcome = readOutcome(message);
    if (!outcome || journal.completed.some((entry) => isSameReload(entry, outcome))) return unchanged;

    const matches = journal.owners.filter((entry) => isSameReload(entry, outcome));
    const owner = matches.find((entry) => entry.requestId) ?? matches[0];
    if (matches.some((entry) => contradicts(entry, outcome)) || !isOneStay(matches, outcome)) return unchanged;
    if (!isCredible(outcome, owner)) return unchanged;
    if (!owner && (!outcome.operationId || outcome.status === 'rejected' || !participationId)) return unchanged;

    const entry = copyReloadEntry({
      participationId,
      ...owner,
      ...outcome,
      amount: owner?.amount ?? outcome.amount,
      currency: owner?.currency ?? outcome.currency,
      reason: outcome.reason,
    });
    const texts = { open: OUTCOME_NOT_SAVED, settled: RECEIPT_NOT_SAVED };
    return this.store(accountId, entry, matches, texts);
  }

  /** Takes the server's durable record of one reload. */
  applyDurableRecord(accountId: string, record: CashRecoveryRecord): ReloadChange {
    const journal = this.journal(accountId);
    if (!accountId || record.kind !== 'reload') return unchanged;
    if (!isName(record.roomId) || !isName(record.recordId)) return unchanged;
    if (toReloadMinorUnits(record.amount, record.currency) === null) return unchanged;

    const outcome = readRecordedOutcome(record);
    const matches = [...journal.owners, ...journal.completed].filter((entry) => isSameReload(entry, outcome));
    const match = matches.find((entry) => entry.requestId) ?? matches[0];
    const isOld = matches.some((entry) => (entry.durableRevision ?? -1) >= record.revision);
    if (isOld || !isOneStay(matches, outcome)) return unchanged;
    if (matches.some((entry) => contradicts(entry, outcome))) return unchanged;
    if (!isFinal(outcome) && matches.some(isFinal)) return unchanged;
    if (outcome.status === 'completed' && !(record.operationId && record.amount > 0)) return unchanged;

    const entry = copyReloadEntry({
      participationId: record.cashParticipationId,
      ...match,
      ...outcome,
      amount: match?.amount ?? outcome.amount,
      currency: match?.currency ?? outcome.currency,
      reason: record.reason,
    });
    return this.store(accountId, entry, matches, { open: RECORD_NOT_SAVED, settled: RECORD_NOT_SAVED });
  }

  /** The open reloads to ask the server about now, each at most every two seconds. */
  statusRequests(accountId: string, roomId?: string): { roomId: string; requestId?: string }[] {
    const journal = this.journal(accountId);
    // Perhaps the storage takes something again.
    if (journal.errorKind === 'storage') this.replace(accountId, withoutStorageError(journal));
    return journal.owners
      .filter((owner) => (roomId === undefined || owner.roomId === roomId) && this.isDue(accountId, owner))
      .map((owner) => ({ roomId: owner.roomId, ...(owner.requestId && { requestId: owner.requestId }) }));
  }

  /** Puts one entry in the place of all that spoke of the same reload. */
  private store(
    accountId: string,
    entry: CashReloadEntry,
    matches: CashReloadEntry[],
    texts: { open: string; settled: string },
  ): ReloadChange {
    const journal = this.journal(accountId);
    const isSettled = isFinal(entry);
    const owners = journal.owners.filter((other) => !matches.includes(other));
    const completed = journal.completed.filter((other) => !matches.includes(other));
    if (!isSettled && owners.length >= OWNER_LIMIT) {
      Object.assign(journal, { error: CAPACITY_EXCEEDED, errorKind: 'overflow' });
      this.replace(accountId, journal);
      return { changed: true };
    }

    if (isSettled) completed.push(entry);
    else owners.push(entry);
    const next = { ...withoutStorageError(journal), owners, completed: completed.slice(-COMPLETED_LIMIT) };
    if (this.replace(accountId, next)) return isSettled ? { changed: true, resolved: entry } : { changed: true };

    // What can't be written down keeps its table blocked, at least as long as this page lives.
    if (!isSettled) journal.owners = owners;
    else if (matches.length === 0) journal.owners.push({ ...entry, status: 'unknown' });
    this.reportStorageError(journal, isSettled ? texts.settled : texts.open);
    return { changed: true };
  }

  private isDue(accountId: string, owner: CashReloadEntry): boolean {
    const key = JSON.stringify([accountId, owner.roomId, owner.requestId ?? '', owner.operationId ?? '']);
    const last = this.probes.get(key);
    if (last !== undefined && this.now() - last < PROBE_INTERVAL_MS) return false;
    this.probes.set(key, this.now());
    if (this.probes.size > PROBE_LIMIT) this.probes.delete(this.probes.keys().next().value!);
    return true;
  }

  /** Read once in the life of the page; from then on the copy in memory leads. */
  private journal(accountId: string): CashReloadJournal {
    const known = this.journals.get(accountId);
    if (known) return known;
    const journal = this.load(accountId);
    this.journals.set(accountId, journal);
    return journal;
  }

  private load(accountId: string): CashReloadJournal {
    try {
      const text = this.storage.getItem(journalKey(accountId));
      const journal = text === null ? { owners: [], completed: [] } : readJournal(JSON.parse(text));
      if (journal) return journal;
    } catch {
      // Unreadable: the same as corrupt.
    }
    return { owners: [], completed: [], error: UNREADABLE, errorKind: 'corrupt' };
  }

  /** A change counts only once it is written. */
  private replace(accountId: string, journal: CashReloadJournal): boolean {
    try {
      this.storage.setItem(journalKey(accountId), JSON.stringify({ version: VERSION, ...journal }));
    } catch {
      return false;
    }
    this.journals.set(accountId, journal);
    return true;
  }

  /** A full storage may recover; a corrupt or overflowing journal doesn't, so that error stays. */
  private reportStorageError(journal: CashReloadJournal, error: string): void {
    if (journal.errorKind === 'corrupt' || journal.errorKind === 'overflow') return;
    Object.assign(journal, { error, errorKind: 'storage' });
  }
}

function withoutStorageError(journal: CashReloadJournal): CashReloadJournal {
  return journal.errorKind === 'storage' ? { owners: journal.owners, completed: journal.completed } : journal;
}

function journalKey(accountId: string): string {
  return `cashQuickJoin.reload.v2.${encodeURIComponent(accountId)}`;
}

function readJournal(document: unknown): CashReloadJournal | null {
  if (!isRecord(document) || document.version !== VERSION) return null;
  const owners = readEntries(document.owners, OWNER_LIMIT, (entry) => !isFinal(entry));
  const completed = readEntries(document.completed, COMPLETED_LIMIT, isFinal);
  if (!owners || !completed) return null;
  const { error, errorKind } = document;
  if (typeof error !== 'string' || !error) return { owners, completed };
  const kind = errorKind === 'storage' || errorKind === 'overflow' ? errorKind : 'corrupt';
  return { owners, completed, error: error.slice(0, ERROR_LENGTH), errorKind: kind };
}

function readEntries(
  list: unknown,
  limit: number,
  belongs: (entry: CashReloadEntry) => boolean,
): CashReloadEntry[] | null {
  if (!Array.isArray(list) || list.length > limit) return null;
  const entries = list.map(readReloadEntry).filter((entry) => entry !== null);
  return entries.length === list.length && entries.every(belongs) ? entries : null;
}
