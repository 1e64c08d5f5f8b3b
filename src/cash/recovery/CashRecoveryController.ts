import type { CashRecoveryState } from '../../core/model/cashState';
import type { ServerClock } from '../../core/ServerClock';
import type {
  CashRecoveryLookup,
  CashRecoveryQuery,
  CashRecoveryRecord,
  CashRecoverySnapshot,
} from '../../protocol/cashRecovery';
import { NOT_RECEIVED } from '../unanswered/patience';
import { isCashParticipationId, isCashRequestId } from '../vocabulary/cashShapes';
import { CashLedger, isCoveredBy, isProofOfExit, type CashLedgerPorts } from './CashLedger';
import type { ServerAccount } from './cashRecoveryCache';
import { isAdmissionRequest, type ManualCashAdmission, type ManualCashAdmissionRequest } from './manualAdmissions';
import {
  isTransient,
  type LastingRecoveryError,
  type RecoveryError,
  type TransientRecoveryError,
} from './recoveryErrors';
import { RecoveryQueries, RECOVERY_QUEUE_LIMIT, type RecoveryQuery, type SeenIds } from './RecoveryQueries';
import { cashRecoveryLookupKey, isCashRecoveryRecordUnresolved, parseCashRecoverySnapshot } from './recoveryRecords';

export interface CashRecoveryPorts extends CashLedgerPorts {
  send(query: CashRecoveryQuery): void;
  /** Receives the held version of every record that the server has just named. */
  onRecords(records: CashRecoveryRecord[]): void;
  onSnapshot(snapshot: CashRecoverySnapshot): void;
  /** A seat bought by hand has come to nothing, and so has its payment. Called once for each. */
  onSeatRefused(admission: ManualCashAdmission): void;
  onChange(state: CashRecoveryState): void;
  /** Both may throw where there is no secure random source. */
  createRequestId(): string;
  createQueryId(): string;
  /** For waits only. */
  now(): number;
  /** For what is written down. */
  readonly serverClock: Pick<ServerClock, 'now'>;
}

/** The run of the store for which the caller took a snapshot. */
export interface RecoveryRun extends ServerAccount {
  generation: number;
}

export type ExactLookup = { requestId: string } | { cashParticipationId: string };

/** With these reasons a request's answer may carry the record of the request that came before it. */
const replacingReasons: readonly (string | undefined)[] = ['created', 'replay', 'conflict', 'busy'];
/** With these reasons the server may speak of a request that nobody here remembers. */
const unaskedReasons: readonly (string | undefined)[] = [...replacingReasons, 'cashRecoveryBusy'];

/**
 * The client's memory of the server's cash records, and the gate in front of every buy-in. After each sign-in it
 * asks for all open outcomes; while one is open, or unknown, no money moves. What it knows survives a reload of
 * the page, so that a buy-in on its way can't be forgotten and paid again.
 *
 * It has no timer: operations and answers move it, and `UnansweredRequests`, which calls `tick` with each heartbeat, and
 * whenever a question is due that keeps the player from a seat.
 */
export class CashRecoveryController {
  private account: ServerAccount = { accountId: '', scope: '' };
  private generation = 0;
  private connected = false;
  private contractEstablished = false;
  private discoveryComplete = false;
  private serverBootId: string | undefined;
  /** Kept apart, so that a passing trouble neither hides nor clears a contradiction about money. */
  private lastingError: LastingRecoveryError | undefined;
  private transientError: TransientRecoveryError | undefined;
  private lastPublishedState = '';
  private readonly ledger: CashLedger;
  private readonly queries: RecoveryQueries;

  constructor(private readonly ports: CashRecoveryPorts) {
    this.ledger = new CashLedger(ports);
    this.queries = new RecoveryQueries({
      now: () => ports.now(),
      send: (query) => ports.send(query),
      createQueryId: () => ports.createQueryId(),
      hasOpenRecord: (lookup) => this.ledger.hasOpenRecord(lookup),
      onError: (error) => this.fail(error),
      onChange: () => this.publish(),
    });
  }

  getState(): CashRecoveryState {
    const error = this.lastingError ?? this.transientError;
    return {
      ...this.account,
      generation: this.generation,
      connected: this.connected,
      contractEstablished: this.contractEstablished,
      discoveryComplete: this.discoveryComplete,
      fundingBlocked: this.isFundingBlocked(),
      pendingQueryCount: this.queries.pendingCount,
      queryInFlight: this.queries.isInFlight,
      reconciliationRecordIds: this.ledger.reconciliationRecordIds,
      manualAdmissionRequestIds: this.ledger.unresolvedAdmissions.map((entry) => entry.requestId),
      ...(this.serverBootId !== undefined && { serverBootId: this.serverBootId }),
      ...(error && { error }),
    };
  }

  /** While true, no money moves. */
  isFundingBlocked(): boolean {
    const hasError = this.lastingError !== undefined || this.transientError !== undefined;
    return !this.connected || !this.discoveryComplete || hasError || this.ledger.hasOpenOutcome();
  }

  getRecords(): CashRecoveryRecord[] {
    return structuredClone(this.ledger.records);
  }

  getManualAdmissions(): ManualCashAdmission[] {
    return structuredClone(this.ledger.admissions);
  }

  getByRequestId(requestId: string): CashRecoveryRecord | undefined {
    return structuredClone(this.ledger.find({ requestId })[0]);
  }

  getByParticipationId(cashParticipationId: string): CashRecoveryRecord[] {
    return structuredClone(this.ledger.find({ cashParticipationId }));
  }

  /** Starts over for a sign-in. An empty account leaves the store idle, and funding blocked. */
  authenticate(accountId: string, scope: string): void {
    this.generation += 1;
    this.connected = accountId !== '';
    this.account = { accountId, scope };
    this.contractEstablished = false;
    this.discoveryComplete = false;
    this.serverBootId = undefined;
    this.transientError = undefined;
    this.lastingError = this.ledger.open(this.account) ?? undefined;
    this.queries.stop();
    if (this.connected) {
      this.queries.start(this.generation);
      this.requestOutstanding();
    }
    this.publish();
  }

  disconnect(): void {
    this.generation += 1;
    this.connected = false;
    this.contractEstablished = false;
    this.discoveryComplete = false;
    this.queries.stop();
    this.publish();
  }

  requestOutstanding(): boolean {
    return this.queries.enqueue({ outstanding: true });
  }

  requestExact(lookup: ExactLookup): boolean {
    return isExactLookup(lookup) && this.queries.enqueue(lookup);
  }

  /** Of a request about which the server has just spoken. */
  requestAnew(lookup: ExactLookup): void {
    if (isExactLookup(lookup)) this.queries.askAnew(lookup);
  }

  /** Asks whether a stay has ended, ahead of every other question. */
  requestExitConfirmation(lookup: ExactLookup): boolean {
    return isExactLookup(lookup) && this.queries.confirmExit(lookup, (exit) => this.ledger.isExitSettled(exit));
  }

  tick(): void {
    this.queries.tick();
  }

  /** Until the next question is due. Null: nothing is to be asked now. */
  get pauseMs(): number | null {
    return this.queries.pauseMs;
  }

  /** An answer that never came must not lock the player out until the next sign-in. */
  resumeDiscovery(): void {
    if (!this.connected || this.lastingError) return;
    if (!this.discoveryComplete || this.transientError) this.requestOutstanding();
  }

  /**
   * Writes a seat bought by hand into the journal and returns the request id under which it may be sent. Null:
   * send nothing.
   */
  beginManualAdmission(request: ManualCashAdmissionRequest): string | null {
    if (!isAdmissionRequest(request) || !this.account.scope || !this.contractEstablished) return null;
    if (this.isFundingBlocked() || this.ledger.hasFundedSeat(request.roomId)) return null;

    const requestId = this.createRequestId();
    const mark = { requestId, generation: this.generation, approvedAt: this.ports.serverClock.now() };
    const error = this.ledger.addAdmission(request, mark);
    if (error) this.fail(error);
    else this.publish();
    return error ? null : requestId!;
  }

  /** The request for a seat was refused, or lost on its way: no money has moved, and none will. */
  giveUpAdmission(requestId: string): void {
    const open = this.ledger.unresolvedAdmissions;
    const error = this.ledger.dropAdmission(requestId);
    if (error) this.fail(error);
    else this.reportRefusals(open);
    this.publish();
  }

  /** False when the snapshot was not for this run, or could not be believed. */
  handleSnapshot(payload: unknown, run?: RecoveryRun): boolean {
    if (!this.connected || (run && !this.isCurrentRun(run))) return false;
    const parsed = parseCashRecoverySnapshot(payload);
    if (!parsed) return this.refuse('cashRecoveryInvalidSnapshot');

    const snapshot = nameRecords(parsed);
    const { queryId, lookup } = snapshot;
    const answered = queryId ? this.queries.getAwaited(queryId, lookup) : null;
    if (queryId ? !answered : !this.concernsUs(snapshot)) return false;
    const contradiction = findContradiction(snapshot);
    if (contradiction) return this.refuse(contradiction);

    if (answered) this.queries.release();
    const hasServerRestarted = this.observeServerRun(snapshot.serverBootId);
    const isAccepted = this.apply(snapshot, answered);
    if (isAccepted) {
      this.ports.onSnapshot(structuredClone(snapshot));
      const isDiscovery = snapshot.status === 'ok' && snapshot.complete && isOutstanding(lookup);
      if (hasServerRestarted && !isDiscovery) this.requestOutstanding();
    }
    this.publish();
    this.queries.drainExits();
    return isAccepted;
  }

  private apply(snapshot: CashRecoverySnapshot, answered: RecoveryQuery | null): boolean {
    const { status, lookup } = snapshot;
    if (status === 'invalidRequest') this.fail('cashRecoveryInvalidRequest');
    if (status === 'invalidRequest' || !lookup) return true;
    if (status === 'ok') return this.applyRecords(snapshot, lookup, answered);

    if (status === 'unknown') {
      if (answered && snapshot.reason === NOT_RECEIVED) this.giveUp(lookup);
      if (answered && this.ledger.isOpen(lookup)) this.queries.retry(answered);
      return true;
    }
    if (snapshot.requestDisposition === 'notAccepted') this.giveUp(lookup);
    const error = status === 'busy' ? 'cashRecoveryBusy' : 'cashRecoveryUnavailable';
    if (answered) {
      this.queries.retry(answered, error);
      return true;
    }
    if (snapshot.requestDisposition !== 'notAccepted') this.fail(error);
    this.queries.defer(lookup);
    return true;
  }

  private giveUp(lookup: CashRecoveryLookup): void {
    if ('requestId' in lookup) this.giveUpAdmission(lookup.requestId);
  }

  /** `open`: the seats that were still to be settled before the server's last word. */
  private reportRefusals(open: readonly ManualCashAdmission[]): void {
    const mayBePaid = ({ activeParticipation, status }: ManualCashAdmission): boolean =>
      status === 'unresolved' || status === 'completed' || activeParticipation === true;
    const kept = new Set(this.ledger.admissions.filter(mayBePaid).map((entry) => entry.requestId));
    for (const admission of open) {
      if (!kept.has(admission.requestId)) this.ports.onSeatRefused(structuredClone(admission));
    }
  }

  private applyRecords(
    snapshot: CashRecoverySnapshot,
    lookup: CashRecoveryLookup,
    answered: RecoveryQuery | null,
  ): boolean {
    const openAdmissions = this.ledger.unresolvedAdmissions;
    const error = this.ledger.merge(snapshot.records);
    if (error) return this.refuse(error);
    this.reportRefusals(openAdmissions);
    this.contractEstablished = true;
    this.recoverFromOutage();

    const seen = addSeen(answered?.seen, snapshot.records);
    if (isOutstanding(lookup) && snapshot.complete) {
      this.discoveryComplete = true;
      this.followUpDiscovery(seen);
    }

    const namedIds = new Set(snapshot.records.map((record) => record.recordId));
    const records = this.ledger.records.filter((record) => namedIds.has(record.recordId));
    this.ports.onRecords(structuredClone(records));
    this.queries.settleExits(
      (exit) => records.some((record) => isProofOfExit(record, exit)) && this.ledger.isExitSettled(exit),
    );
    this.askAboutOpenOperations(records, lookup);
    this.askOn(snapshot, lookup, answered, seen);
    return true;
  }

  private askOn(
    { nextCursor }: CashRecoverySnapshot,
    lookup: CashRecoveryLookup,
    answered: RecoveryQuery | null,
    seen: SeenIds,
  ): void {
    if (nextCursor !== null) {
      this.queries.nextPage(answered, lookup, nextCursor, seen);
      return;
    }
    if (!this.ledger.isOpen(lookup)) return;
    if (answered) this.queries.retry(answered);
    else this.queries.defer(lookup);
  }

  /** Looks after everything that a complete list of open outcomes should have named and did not. */
  private followUpDiscovery(seen: SeenIds): void {
    const open = this.ledger.records.filter((record) => record.active || isCashRecoveryRecordUnresolved(record));
    const missing = open.filter((record) => !seen.recordIds.has(record.recordId));
    const error = this.ledger.awaitRecords(missing.filter((record) => record.active).map((record) => record.recordId));
    if (error) this.fail(error);

    // One question goes out at a time: first comes what keeps the player from buying in.
    for (const { requestId, cashParticipationId } of missing) {
      this.defer(requestId ? { requestId } : { cashParticipationId });
    }
    const requestIds = new Set([
      ...this.ledger.unresolvedAdmissions.map((entry) => entry.requestId),
      ...this.ports.getKnownRequestIds(),
      ...open.flatMap((record) => record.requestId ?? []),
    ]);
    const stayIds = new Set([
      ...this.ports.getKnownParticipationIds(),
      ...open.map((record) => record.cashParticipationId),
    ]);
    if (requestIds.size + stayIds.size > RECOVERY_QUEUE_LIMIT) this.fail('cashRecoveryQueueCapacity');

    const unseenRequests = [...requestIds].slice(0, RECOVERY_QUEUE_LIMIT).filter((id) => !seen.requestIds.has(id));
    const unseenStays = [...stayIds].slice(0, RECOVERY_QUEUE_LIMIT).filter((id) => !seen.stayIds.has(id));
    for (const requestId of unseenRequests) this.defer({ requestId });
    for (const cashParticipationId of unseenStays) this.defer({ cashParticipationId });
  }

  private defer(lookup: ExactLookup): void {
    if (isExactLookup(lookup)) this.queries.defer(lookup);
  }

  /** A stay's reloads and exits settle on records of their own. */
  private askAboutOpenOperations(records: readonly CashRecoveryRecord[], answered: CashRecoveryLookup): void {
    for (const { kind, cashParticipationId } of records) {
      const lookup = { cashParticipationId };
      if (kind !== 'admission' || cashRecoveryLookupKey(lookup) === cashRecoveryLookupKey(answered)) continue;
      const hasOpenOperation = this.ledger
        .find(lookup)
        .some((record) => record.kind !== 'admission' && isCashRecoveryRecordUnresolved(record));
      if (hasOpenOperation) this.defer(lookup);
    }
  }

  /** The server answers again: seats whose question was given up meanwhile are asked for once more. */
  private recoverFromOutage(): void {
    if (!this.transientError) return;
    this.transientError = undefined;
    for (const { requestId } of this.ledger.unresolvedAdmissions) this.requestExact({ requestId });
  }

  private observeServerRun(serverBootId: string): boolean {
    const hasRestarted = this.serverBootId !== undefined && this.serverBootId !== serverBootId;
    if (hasRestarted) this.discoveryComplete = false;
    this.serverBootId = serverBootId;
    return hasRestarted;
  }

  private isCurrentRun(run: RecoveryRun): boolean {
    const { accountId, scope } = this.account;
    return run.accountId === accountId && run.scope === scope && run.generation === this.generation;
  }

  private concernsUs({ lookup, reason }: CashRecoverySnapshot): boolean {
    if (!lookup || !('requestId' in lookup) || unaskedReasons.includes(reason)) return true;
    return this.ledger.isKnownRequest(lookup.requestId);
  }

  private createRequestId(): string | undefined {
    try {
      return this.ports.createRequestId();
    } catch {
      return undefined;
    }
  }

  private refuse(error: LastingRecoveryError): false {
    this.fail(error);
    return false;
  }

  private fail(error: RecoveryError): void {
    if (isTransient(error)) this.transientError = error;
    else this.lastingError = error;
    this.publish();
  }

  private publish(): void {
    const state = this.getState();
    const text = JSON.stringify(state);
    if (text === this.lastPublishedState) return;
    this.lastPublishedState = text;
    this.ports.onChange(state);
  }
}

/** Who is asked about one request needn't say again whose record he brings, unless it may be an earlier one's. */
function nameRecords(snapshot: CashRecoverySnapshot): CashRecoverySnapshot {
  const { lookup, reason, records } = snapshot;
  if (!lookup || !('requestId' in lookup) || replacingReasons.includes(reason)) return snapshot;
  const { requestId } = lookup;
  return { ...snapshot, records: records.map((record) => ({ requestId, ...record })) };
}

function findContradiction(snapshot: CashRecoverySnapshot): LastingRecoveryError | null {
  const { status, lookup, records, reason } = snapshot;
  if (status === 'notApplicable') return 'cashRecoveryUnexpectedSimulatedAccount';
  if (!lookup || records.every((record) => isCoveredBy(lookup, record))) return null;
  const mayReplace = 'requestId' in lookup && replacingReasons.includes(reason);
  return mayReplace ? null : 'cashRecoveryLookupConflict';
}

function isOutstanding(lookup: CashRecoveryLookup | undefined): boolean {
  return lookup !== undefined && 'outstanding' in lookup;
}

function isExactLookup(lookup: ExactLookup): boolean {
  return 'requestId' in lookup ? isCashRequestId(lookup.requestId) : isCashParticipationId(lookup.cashParticipationId);
}

function addSeen(seen: SeenIds | undefined, records: readonly CashRecoveryRecord[]): SeenIds {
  return {
    requestIds: new Set([...(seen?.requestIds ?? []), ...records.flatMap((record) => record.requestId ?? [])]),
    stayIds: new Set([...(seen?.stayIds ?? []), ...records.map((record) => record.cashParticipationId)]),
    recordIds: new Set([...(seen?.recordIds ?? []), ...records.map((record) => record.recordId)]),
  };
}
