/*
 * Merges the server's reports on quick-join requests into the account's ledger, from single
 * updates as well as from whole lists. Both paths first settle the waiting status probes, then
 * merge each report while collecting its consequences, then commit, and call the ports only after
 * that. The ledger, the live sets and the probes belong to the shared account object. A list that
 * says it is complete also casts doubt on owned records it fails to name. An unreadable message
 * ends probes with an error and leaves the ledger's records as they were.
 */
import { toRecord, type JsonRecord } from '../../protocol/values';
import { AssignmentReports, isAssignment } from './AssignmentReports';
import { contradictsStay, isConfirmedExit, isOutdated, mergeParticipation } from './mergeParticipation';
import {
  hasConfirmedExit,
  hasLeaveIntent,
  isLiveStatus,
  isOwned,
  isResolved,
  type Participation,
} from './participation';
import { isGroupId } from './participationFields';
import type { QuickJoinAccount } from './QuickJoinAccount';
import { listAnsweredEntries, readInventory, readParticipation, type ParticipationReport } from './quickJoinMessages';
import type { ResolvedReloadObservation } from './QuickJoinPorts';

const UPDATED = { state: 'updated' } as const;
const INVALID_RESPONSE = { state: 'error', reason: 'invalidResponse' } as const;
/**
 * Bounds the request and pool pairs remembered as asked about; once 64 are stored, no further pair
 * is asked about.
 */
const MISMATCH_LIMIT = 64;

/** What the server's word has brought about, to be told once the ledger is up to date. */
interface Consequences {
  /**
   * Holds the new version of a record, or the version from before the merge if the player was
   * already leaving.
   */
  exits: Participation[];
  reloads: ResolvedReloadObservation[];
  assignments: Participation[];
}

/** Takes the server's word on quick joins into the ledger, in whatever order and however often it comes. */
export class QuickJoinAnswers {
  private readonly assignments: AssignmentReports;

  constructor(private readonly account: QuickJoinAccount) {
    this.assignments = new AssignmentReports(account);
  }

  /** The server's word on one request. True when it was valid and is journalled. */
  readonly handleUpdate = (data: unknown): boolean => {
    const { account } = this;
    if (!account.isAuthenticated) return false;
    const report = readParticipation(data);
    if (!report) {
      // No report could be read, so the raw fields must serve to find the probes that this answer
      // ends.
      const { quickJoinGroupId, requestId } = toRecord(data);
      account.probes.finishMatching(requestId, quickJoinGroupId, INVALID_RESPONSE);
      account.publish();
      return false;
    }

    this.finishProbes(report);
    const consequences: Consequences = { exits: [], reloads: [], assignments: [] };
    // Must come before the merge, which treats the reported request differently if it stands in
    // for a refused one. The refused record is dropped only afterwards, once the existing request
    // has had its chance to enter the ledger.
    const refusedId = this.findRefusedRequest(report, toRecord(data));
    this.merge(report, consequences, { isRevival: refusedId !== null });
    if (refusedId) this.dropRefusedRequest(refusedId, report.requestId!);
    const isWritten = account.commit();
    // Told even when the commit returns false: the result reports the journalling, not whether the
    // ports were called.
    this.tell(consequences, { mayFocus: true });
    this.askAboutOtherGroup(report);
    return isWritten;
  };

  /**
   * Merges a whole list, with one commit and one round of port calls for all its entries. Returns
   * what the commit returns, or false for a list that can't be read.
   */
  handleSnapshot(data: unknown): boolean {
    const { account } = this;
    if (!account.isAuthenticated) return false;
    const inventory = readInventory(data);
    if (!inventory) return this.refuseSnapshot(data);

    account.probes.finishAllPools(UPDATED);
    // Cleared before the merges, because an entry without a request id may set it again.
    account.passingError = undefined;
    const consequences: Consequences = { exits: [], reloads: [], assignments: [] };
    for (const report of inventory.participations) {
      this.finishProbes(report);
      this.merge(report, consequences);
    }
    const listed = new Set(inventory.participations.map(({ requestId }) => requestId));
    // An incomplete list proves nothing about the requests it leaves out.
    if (inventory.complete) this.noteMissing(listed);
    // A later partial list doesn't undo completeness; an unreadable one does, in refuseSnapshot.
    account.isInventoryComplete ||= inventory.complete;
    const isWritten = account.commit();
    this.tell(consequences, { mayFocus: false });
    if (inventory.complete) account.requestEachOpenStatus(listed);
    return isWritten;
  }

  /**
   * Publishes without a commit, since no record has changed. Entries that can still be picked out
   * of the bad answer end their own probes, too.
   */
  private refuseSnapshot(data: unknown): false {
    const { account } = this;
    account.isInventoryComplete = false;
    account.passingError = 'invalidOwnershipSnapshot';
    account.probes.finishAllPools(INVALID_RESPONSE);
    for (const { quickJoinGroupId, requestId } of listAnsweredEntries(data)) {
      account.probes.finishMatching(requestId, quickJoinGroupId, INVALID_RESPONSE);
    }
    account.publish();
    return false;
  }

  private finishProbes({ quickJoinGroupId, requestId }: ParticipationReport): void {
    // A report may omit the pool; the ledger's record then supplies it, read before the merge can
    // change that record.
    const known = this.account.ledger.findByRequest(requestId);
    this.account.probes.finishMatching(requestId, quickJoinGroupId ?? known?.quickJoinGroupId, UPDATED);
  }

  /** `isRevival`: the server has named this request in place of a new one, so it lives, whatever was known. */
  private merge(report: ParticipationReport, consequences: Consequences, { isRevival = false } = {}): void {
    const { ledger, live } = this.account;
    const { cashParticipationId, requestId, status } = report;
    if (!requestId) {
      this.noteUnidentifiedSeat(report);
      return;
    }
    // Even an id that is ignored further down counts as used from now on.
    ledger.submittedIds.add(requestId);
    if (status !== 'idle') live.freshFirstSends.delete(requestId);

    const known = ledger.findByRequest(requestId);
    const exit = ledger.exitingParticipations.get(requestId);
    // Only a request with a remembered final exit can be revived. Any other retired request
    // without a record stays ignored, even if the server names it in place of a new one.
    const isRevived = isRevival && exit !== undefined;
    if (!known && ledger.retiredRequestIds.has(requestId) && !isRevived) return;
    // The contradicting report is not merged: the record keeps its data and is only marked for
    // reconciliation.
    if (known && contradictsStay(known, report)) {
      ledger.amend(known, { reconciliationRequired: true, reason: 'cashRequestConflict' });
      return;
    }
    const isExit = isConfirmedExit(known, report);
    // Comes before the return for confirmed exits, so that a reload observation is passed on even
    // if the exit itself is old news.
    if (isExit && known) this.noteReload(known, report, consequences);
    if (known && hasConfirmedExit(known)) {
      // After a confirmed exit only a participation id that was lacking is still filled in.
      if (isExit && !known.cashParticipationId) ledger.amend(known, { cashParticipationId });
      return;
    }
    if (known && isOutdated(known, report) && !isRevived) return;

    // Judged on the old record, before put replaces it. A false result from put means the ledger
    // is full, and then nothing follows from the report.
    const wasLeaving = known && !isResolved(known) && (hasLeaveIntent(known) || live.standing.has(requestId));
    if (!ledger.put(mergeParticipation(known, report, exit))) return;
    // Read back because put stores a converted version, not the object it was given.
    const record = ledger.findByRequest(requestId)!;
    this.settle(record);
    // No exit is told if the player had already confirmed the final leave, or if a seat of an
    // unknown request is recorded at the same table.
    if (isExit && !known?.finalLeaveConfirmed && !ledger.findPlaceholder(record.roomId)) {
      consequences.exits.push(record);
    }
    // He has gone before his seat was ready: nothing else would close the table.
    if (wasLeaving && !isExit && isResolved(record)) consequences.exits.push(known);
    if (isAssignment(record)) consequences.assignments.push(record);
  }

  /**
   * Takes pool and room from the known record, not from the report, and does nothing if either is
   * lacking.
   */
  private noteReload(known: Participation, report: ParticipationReport, { reloads }: Consequences): void {
    const { quickJoinGroupId, requestId, roomId } = known;
    if (!report.reloadObservationResolved || !quickJoinGroupId || !roomId) return;
    reloads.push({
      accountId: this.account.ledger.accountId,
      requestId,
      quickJoinGroupId,
      roomId,
      status: 'idle',
      reason: 'leftTable',
      reloadObservationResolved: true,
    });
  }

  /** The server speaks of a seat without saying whose request it was. */
  private noteUnidentifiedSeat({ quickJoinGroupId = '', roomId, status }: ParticipationReport): void {
    const { account } = this;
    // An idle report without a request id can't say which owned record has ended, so none is
    // changed and only an error is raised.
    if (status === 'idle' && account.ledger.participations.some(isOwned)) {
      account.passingError = 'ownershipUnconfirmed';
    }
    if (!isLiveStatus(status)) return;
    // Stored without a request id, as a placeholder found by its room, until a request with a
    // matching seat takes its place in settle.
    account.ledger.put({
      requestId: '',
      quickJoinGroupId,
      roomId,
      status: 'pending',
      reason: 'ownershipUnconfirmed',
      reconciliationRequired: true,
    });
  }

  /** What follows from the record as it stands now. */
  private settle(record: Participation): void {
    const { account } = this;
    const { quickJoinGroupId, requestId, roomId, status } = record;
    // A pending request counts only once it has a table.
    if (isLiveStatus(status) && (status !== 'pending' || roomId)) {
      account.live.currentRuntimeOwners.add(requestId);
      account.live.durableApprovals.delete(requestId);
    }
    const hasTable = isLiveStatus(status) && status !== 'queued' && roomId && quickJoinGroupId;
    const placeholder = hasTable ? account.ledger.findPlaceholder(roomId) : undefined;
    // A placeholder of unknown pool gives way to any request seated at its table; one that names
    // another pool stays.
    const isSamePool = !placeholder?.quickJoinGroupId || placeholder.quickJoinGroupId === quickJoinGroupId;
    if (placeholder && isSamePool) account.ledger.remove(placeholder);
    if (isResolved(record)) account.retire(record);
  }

  /** The request that the server didn't admit, because the account already holds the place that it now reports. */
  private findRefusedRequest(report: ParticipationReport, data: JsonRecord): string | null {
    // Example: r2 was submitted and the report names r1 as seated. With the disposition
    // existingParticipation the result is r2, provided that r2 is still among the fresh first
    // sends; otherwise it is null.
    const { requestDisposition, submittedRequestId } = data;
    if (requestDisposition !== 'existingParticipation' || typeof submittedRequestId !== 'string') return null;
    if (!report.requestId || report.requestId === submittedRequestId || !isLiveStatus(report.status)) return null;
    return this.account.live.freshFirstSends.has(submittedRequestId) ? submittedRequestId : null;
  }

  private dropRefusedRequest(refusedId: string, existingId: string): void {
    const { ledger } = this.account;
    const refused = ledger.findByRequest(refusedId);
    const existing = ledger.findByRequest(existingId);
    // If the merge didn't bring the existing request into the ledger, the refused one is kept, so
    // that the pool doesn't lose its only record.
    if (!refused || !existing) return;
    const { quickJoinGroupId } = existing;
    if (ledger.preferredByGroup.get(quickJoinGroupId) === refusedId) {
      ledger.preferredByGroup.set(quickJoinGroupId, existingId);
    }
    ledger.remove(refused);
    // Set after the removal, which may itself have moved the latest key to the last record left.
    ledger.latestKey = existingId;
    this.account.retire(refused);
  }

  /** Marks what the server's complete list should have named. */
  private noteMissing(listed: ReadonlySet<string | undefined>): void {
    const { ledger } = this.account;
    // The getter returns a new array, so records can be removed during the loop.
    for (const record of ledger.participations) {
      if (!isOwned(record) || listed.has(record.requestId)) continue;
      // No request of ours is behind such a seat; it was seen at a table, and two lists in a row don't know it.
      if (!record.requestId && record.missingFromInventory) ledger.remove(record);
      else {
        // The record stays, as it may stand for money. Amending, unlike putting, doesn't make it
        // the latest, and a reason already given is kept.
        ledger.amend(record, {
          missingFromInventory: true,
          reconciliationRequired: true,
          reason: record.reason || 'requestOutcomeUnknown',
        });
      }
    }
  }

  private tell({ assignments, exits, reloads }: Consequences, options: { mayFocus: boolean }): void {
    const { ports } = this.account;
    for (const reload of reloads) ports.onReloadObservationResolved(reload);
    for (const { requestId, roomId } of exits) ports.onExit(roomId!, requestId);
    this.assignments.report(assignments, options);
  }

  /** The server has named another pool than the request's: that is asked once. */
  private askAboutOtherGroup({ quickJoinGroupId, requestId }: ParticipationReport): void {
    const { ledger, live } = this.account;
    const isMismatch = ledger.findByRequest(requestId)?.reason === 'requestGroupMismatch';
    // Encoded as JSON so that two different pairs can't give the same text, as plain joining
    // could.
    const pair = JSON.stringify([requestId, quickJoinGroupId]);
    if (!isMismatch || !isGroupId(quickJoinGroupId) || live.mismatchReconciled.has(pair)) return;
    if (live.mismatchReconciled.size >= MISMATCH_LIMIT) return;
    // Remembered before asking, so a repeated mismatch for r1 and g2 asks nothing more, whatever
    // became of the first question.
    live.mismatchReconciled.add(pair);
    this.account.requestStatus(requestId, quickJoinGroupId);
  }
}
