/*
 * Keeps one account's cash records, hand-bought seats and awaited record ids together in a cache
 * that is replaced as a whole. Signing in through open must come first, since it creates the
 * journal that changes are written to. Changes build a new cache and pass it to one write step,
 * which adopts it once the journal has taken it; after a failure that step refuses until the next
 * open. The questions about open outcomes, funded seats and settled exits are answered from the
 * cache together with the ids that the ports report.
 */
import type { CashRecoveryLookup, CashRecoveryRecord } from '../../protocol/cashRecovery';
import { Journal, type JournalStorage } from '../unanswered/Journal';
import {
  MANUAL_ADMISSION_LIMIT,
  readRecoveryCache,
  writeRecoveryCache,
  type CashRecoveryCache,
  type ServerAccount,
} from './cashRecoveryCache';
import {
  isAdmissionRequestId,
  reconcileManualAdmissions,
  type ManualCashAdmission,
  type ManualCashAdmissionRequest,
} from './manualAdmissions';
import { mergeRecords } from './mergeRecords';
import type { LastingRecoveryError } from './recoveryErrors';
import { isCashRecoveryRecordUnresolved, isSettledCashExit } from './recoveryRecords';

export interface CashLedgerPorts {
  storage: JournalStorage;
  /** What the other cash stores and the joined tables still hold open. */
  getKnownRequestIds(): readonly string[];
  getKnownParticipationIds(): readonly string[];
}

/** The run of the store in which a seat is bought. */
export interface AdmissionMark {
  /**
   * May be undefined: addAdmission puts it through isAdmissionRequestId before anything is
   * journaled.
   */
  requestId: string | undefined;
  generation: number;
  approvedAt: number;
}

/**
 * Shared by all ledgers as their starting point, so its maps and set must not be changed in place.
 * Methods copy a collection before they alter it.
 */
const emptyCache: CashRecoveryCache = {
  records: new Map(),
  reconciliationRecordIds: new Set(),
  manualAdmissions: new Map(),
};

/**
 * The server's cash records and the journal of hand-bought seats of one account, in memory and in the page's
 * session storage. A change counts only once it is written. Operations that can fail answer with the error.
 */
export class CashLedger {
  /**
   * An empty accountId means that nobody is signed in.
   */
  private account: ServerAccount = { accountId: '', scope: '' };
  private cache = emptyCache;
  private journal: Journal | null = null;
  /** Once set, nothing is written until the next sign-in. */
  private storageError: LastingRecoveryError | null = null;

  constructor(private readonly ports: CashLedgerPorts) {}

  /**
   * The cache keeps a record as it came. A missing table is filled in on a copy handed to the
   * caller, so it doesn't reach the journal through here.
   */
  get records(): CashRecoveryRecord[] {
    return [...this.cache.records.values()].map((record) => this.addTable(record));
  }

  get admissions(): ManualCashAdmission[] {
    return [...this.cache.manualAdmissions.values()];
  }

  get unresolvedAdmissions(): ManualCashAdmission[] {
    return this.admissions.filter((entry) => entry.status === 'unresolved');
  }

  get reconciliationRecordIds(): string[] {
    return [...this.cache.reconciliationRecordIds];
  }

  /** Reads what an earlier page wrote; what this page still knows of the same account wins over older copies. */
  open(account: ServerAccount): LastingRecoveryError | null {
    const isSameAccount = account.accountId === this.account.accountId && account.scope === this.account.scope;
    // Taken before the fields below are reset. After a reconnect of the same account it holds what
    // could not be written; for another account or scope it is empty, so nothing crosses over.
    const carried = isSameAccount ? this.cache : emptyCache;
    this.account = account;
    this.cache = emptyCache;
    this.journal = null;
    this.storageError = null;
    // Without an account there is no journal, and a later write would fail and set the storage
    // error.
    if (!account.accountId) return null;

    this.journal = new Journal(this.ports.storage, 'cashRecovery.v1', account.scope, account.accountId);
    // Text that can't be parsed for this account is reported as not intact. The storage error that
    // follows from the journal's fault then keeps write from replacing that text.
    const stored = this.journal.read((text) => {
      const content = readRecoveryCache(text, account);
      return { content, isIntact: content !== null };
    });
    if (this.journal.fault) this.storageError = 'cashRecoveryCacheUnreadable';
    this.cache = layOver(stored ?? emptyCache, carried);
    return this.storageError;
  }

  merge(incoming: readonly CashRecoveryRecord[]): LastingRecoveryError | null {
    const knownRequests = this.ports.getKnownRequestIds();
    const knownStays = this.ports.getKnownParticipationIds();
    const isKnownElsewhere = ({ requestId, cashParticipationId }: CashRecoveryRecord): boolean =>
      (requestId !== undefined && knownRequests.includes(requestId)) || knownStays.includes(cashParticipationId);

    // Nothing is changed until both the records and the admissions have been reconciled. A
    // conflict in either returns early and leaves the cache and the stored text as they were.
    const merged = mergeRecords(this.cache, incoming, isKnownElsewhere);
    if (typeof merged === 'string') return merged;
    const manualAdmissions = reconcileManualAdmissions(this.cache.manualAdmissions, merged.records.values());
    if (!manualAdmissions) return 'cashRecoveryManualAdmissionConflict';

    const error = this.write({ ...merged, manualAdmissions });
    // Where nothing could be read, no stored text is contradicted by showing the records all the same.
    if (error && this.journal?.fault === 'silent') this.cache = { ...this.cache, records: merged.records };
    return error;
  }

  /** Journals a seat bought by hand. Its request may be sent only when this answers null. */
  addAdmission(request: ManualCashAdmissionRequest, mark: AdmissionMark): LastingRecoveryError | null {
    const { requestId } = mark;
    // An id used before, as a request or as the operation of a record, is refused: reusing it
    // would tie two purchases to one outcome.
    if (!isAdmissionRequestId(requestId) || this.isTaken(requestId)) return 'cashRecoveryManualRequestIdConflict';
    const manualAdmissions = new Map(this.cache.manualAdmissions);
    // Room is made in the copy, so the held admissions stay complete if the limit is still reached
    // or the write fails.
    dropSettledAdmissions(manualAdmissions);
    if (manualAdmissions.size >= MANUAL_ADMISSION_LIMIT) return 'cashRecoveryManualJournalCapacity';

    const { roomId, seatIndex, buyInAmount, currency, postOrWaitChoice } = request;
    manualAdmissions.set(requestId, {
      roomId,
      seatIndex,
      buyInAmount,
      currency,
      ...(postOrWaitChoice && { postOrWaitChoice }),
      requestId,
      ...this.account,
      generation: mark.generation,
      approvedAt: mark.approvedAt,
      status: 'unresolved',
    });
    // If the write fails, the cache stays without the new seat and the caller gets the error.
    return this.write({ ...this.cache, manualAdmissions });
  }

  /** Only a seat of which the server has no record can be forgotten. */
  dropAdmission(requestId: string): LastingRecoveryError | null {
    const admission = this.cache.manualAdmissions.get(requestId);
    // An unknown id also answers null: there is nothing to forget. So null alone doesn't show that
    // something was dropped.
    if (!admission || admission.recordId !== undefined) return null;
    const manualAdmissions = new Map(this.cache.manualAdmissions);
    manualAdmissions.delete(requestId);
    return this.write({ ...this.cache, manualAdmissions });
  }

  /** These records must be seen again before money moves. */
  awaitRecords(recordIds: readonly string[]): LastingRecoveryError | null {
    const reconciliationRecordIds = new Set([...this.cache.reconciliationRecordIds, ...recordIds]);
    // A union that hasn't grown holds no new id, so the write is spared.
    if (reconciliationRecordIds.size === this.cache.reconciliationRecordIds.size) return null;
    const cache = { ...this.cache, reconciliationRecordIds };
    const error = this.write(cache);
    // Adopted even when the write failed, unlike other changes: the awaited ids then still count
    // as open outcomes and hold funding back.
    this.cache = cache;
    return error;
  }

  find(lookup: CashRecoveryLookup): CashRecoveryRecord[] {
    return this.records.filter((record) => isCoveredBy(lookup, record));
  }

  hasOpenOutcome(): boolean {
    return (
      this.cache.reconciliationRecordIds.size > 0 ||
      this.unresolvedAdmissions.length > 0 ||
      this.records.some(isCashRecoveryRecordUnresolved)
    );
  }

  /** Whether a record that the lookup covers still waits for its outcome. */
  hasOpenRecord(lookup: CashRecoveryLookup): boolean {
    return this.find(lookup).some(
      (record) =>
        !record.legacy &&
        (isCashRecoveryRecordUnresolved(record) || this.cache.reconciliationRecordIds.has(record.recordId)),
    );
  }

  isOpen(lookup: CashRecoveryLookup): boolean {
    return this.hasOpenRecord(lookup) || this.unresolvedAdmissions.some((entry) => isCoveredBy(lookup, entry));
  }

  /**
   * Either source is enough. A record without a table can still count, because the records getter
   * takes it from the admission.
   */
  hasFundedSeat(roomId: string): boolean {
    return (
      this.admissions.some((entry) => entry.roomId === roomId && entry.activeParticipation === true) ||
      this.records.some((record) => record.kind === 'admission' && record.roomId === roomId && record.active)
    );
  }

  isExitSettled(lookup: CashRecoveryLookup): boolean {
    // The lookup may name just a request. The proof found for it supplies the participation, and
    // both must then be free of open records and unresolved admissions. A storage error rules out
    // a settled answer, whatever the records say.
    const exit = this.find(lookup).find((record) => isProofOfExit(record, lookup));
    if (this.storageError || !exit) return false;
    const stay = { cashParticipationId: exit.cashParticipationId };
    const knownRequests = this.ports.getKnownRequestIds();
    return (
      !this.ports.getKnownParticipationIds().includes(exit.cashParticipationId) &&
      !this.isOpen(stay) &&
      !this.isOpen(lookup) &&
      !this.find(stay).some(({ requestId }) => requestId !== undefined && knownRequests.includes(requestId))
    );
  }

  isKnownRequest(requestId: string): boolean {
    return this.cache.manualAdmissions.has(requestId) || this.ports.getKnownRequestIds().includes(requestId);
  }

  /** A record may leave out its table, which the request for the seat has named. */
  private addTable(record: CashRecoveryRecord): CashRecoveryRecord {
    if (record.roomId) return record;
    const seat = this.admissions.find(
      ({ cashParticipationId, requestId }) =>
        requestId === record.requestId || cashParticipationId === record.cashParticipationId,
    );
    return seat ? { ...record, roomId: seat.roomId } : record;
  }

  private isTaken(requestId: string): boolean {
    return (
      this.isKnownRequest(requestId) ||
      this.records.some((record) => record.requestId === requestId || record.operationId === requestId)
    );
  }

  private write(cache: CashRecoveryCache): LastingRecoveryError | null {
    if (this.storageError) return this.storageError;
    // Memory follows storage: the cache is swapped after the journal has accepted the text. With
    // no journal the optional call gives undefined, which counts as a failure too.
    if (this.journal?.write(writeRecoveryCache(this.account, cache))) this.cache = cache;
    else this.storageError = 'cashRecoveryCacheWriteFailed';
    return this.storageError;
  }
}

export function isCoveredBy(
  lookup: CashRecoveryLookup,
  subject: { requestId?: string; cashParticipationId?: string },
): boolean {
  // The request id decides when a lookup has one. A lookup with neither id covers every subject.
  if ('requestId' in lookup) return subject.requestId === lookup.requestId;
  if ('cashParticipationId' in lookup) return subject.cashParticipationId === lookup.cashParticipationId;
  return true;
}

export function isProofOfExit(record: CashRecoveryRecord, lookup: CashRecoveryLookup): boolean {
  return isCoveredBy(lookup, record) && record.status === 'completed' && isSettledCashExit(record);
}

function layOver(stored: CashRecoveryCache, carried: CashRecoveryCache): CashRecoveryCache {
  return {
    records: takeLatestRevisions(stored.records, carried.records),
    reconciliationRecordIds: new Set([...stored.reconciliationRecordIds, ...carried.reconciliationRecordIds]),
    manualAdmissions: takeLatestRevisions(stored.manualAdmissions, carried.manualAdmissions),
  };
}

/**
 * Without a revision an entry counts as -1, and a tie keeps the stored one. Stored revision 2
 * against carried 3 gives the carried entry; two entries without revisions give the stored one.
 */
function takeLatestRevisions<T extends { revision?: number }>(
  stored: ReadonlyMap<string, T>,
  carried: ReadonlyMap<string, T>,
): ReadonlyMap<string, T> {
  const latest = new Map(stored);
  for (const [id, entry] of carried) {
    const other = latest.get(id);
    if (!other || (other.revision ?? -1) < (entry.revision ?? -1)) latest.set(id, entry);
  }
  return latest;
}

/**
 * Goes through the map in insertion order and stops as soon as one place is free. Unresolved and
 * still active seats are passed over, so the map may stay full. Deleting the visited entry during
 * for...of is allowed for a Map.
 */
function dropSettledAdmissions(admissions: Map<string, ManualCashAdmission>): void {
  for (const [requestId, entry] of admissions) {
    if (admissions.size < MANUAL_ADMISSION_LIMIT) return;
    if (entry.status !== 'unresolved' && entry.activeParticipation !== true) admissions.delete(requestId);
  }
}
