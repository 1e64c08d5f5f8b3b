import type { CashRecoveryLookup, CashRecoveryQuery } from '../../protocol/cashRecovery';
import { keepNewest } from '../../store/keepNewest';
import { ANSWER_DEADLINE_MS, getPauseMs, SHORTEST_PAUSE_MS, STEADY_PAUSE_MS } from '../unanswered/patience';
import { isCashQueryId } from '../vocabulary/cashShapes';
import { cashRecoveryLookupKey } from './recoveryRecords';
import type { RecoveryError } from './recoveryErrors';

/** One question to the server, waiting or on its way. */
export interface RecoveryQuery {
  lookup: CashRecoveryLookup;
  /** How often this question has been asked in vain, at most the cap. */
  attempts: number;
  /** By the timers' clock. */
  notBefore: number;
  /** Follow-up pages fetched so far. */
  pages: number;
  cursor?: string;
  cursors: readonly string[];
  /** What earlier pages of the same answer have listed. */
  seen: SeenIds;
}

export interface SeenIds {
  requestIds: ReadonlySet<string>;
  stayIds: ReadonlySet<string>;
  recordIds: ReadonlySet<string>;
}

const nothingSeen: SeenIds = { requestIds: new Set(), stayIds: new Set(), recordIds: new Set() };

interface Flight {
  query: RecoveryQuery;
  queryId: string;
  deadline: number;
}

interface Probe {
  at: number;
  attempts: number;
}

export interface RecoveryQueryPorts {
  now(): number;
  send(query: CashRecoveryQuery): void;
  createQueryId(): string;
  /** Whether a held record that this lookup covers still waits for its outcome. */
  hasOpenRecord(lookup: CashRecoveryLookup): boolean;
  onError(error: RecoveryError): void;
  onChange(): void;
}

export const RECOVERY_QUEUE_LIMIT = 128;
const RECOVERY_PAGE_LIMIT = 64;
const RECOVERY_ATTEMPT_CAP = 6;
const QUERY_ID_LENGTH = 96;

/**
 * Asks one question at a time, each with a deadline, and repeats it ever more slowly. What is due goes out with `tick`.
 */
export class RecoveryQueries {
  private isRunning = false;
  private generation = 0;
  private sequence = 0;
  private readonly queue = new Map<string, RecoveryQuery>();
  /** When each question was last asked; the most recent stands last. */
  private readonly probes = new Map<string, Probe>();
  /** Exits that go before everything else; true while the question has not been sent. */
  private readonly exitConfirmations = new Map<string, { lookup: CashRecoveryLookup; isPending: boolean }>();
  private flight: Flight | null = null;

  constructor(private readonly ports: RecoveryQueryPorts) {}

  get isInFlight(): boolean {
    return this.flight !== null;
  }

  get pendingCount(): number {
    return this.queue.size + (this.flight ? 1 : 0);
  }

  /** How long the next question still has to wait. Null: there is none, or an answer is on its way. */
  get pauseMs(): number | null {
    if (this.flight || this.queue.size === 0) return null;
    const dueTimes = [...this.queue.values()].map(({ notBefore }) => notBefore);
    return Math.max(0, Math.min(...dueTimes) - this.ports.now());
  }

  start(generation: number): void {
    this.stop();
    this.probes.clear();
    this.isRunning = true;
    this.generation = generation;
  }

  stop(): void {
    this.isRunning = false;
    this.queue.clear();
    this.exitConfirmations.clear();
    this.flight = null;
  }

  /** False when the same question already waits or is on its way. */
  enqueue(lookup: CashRecoveryLookup): boolean {
    const key = cashRecoveryLookupKey(lookup);
    if (!this.isRunning || this.isBusyWith(key) || !this.hasRoom()) return false;
    this.queue.set(key, this.createQuery(lookup));
    this.tick();
    return true;
  }

  /** Something has happened: it is asked at once, unless an answer is on its way, and its pauses begin anew. */
  askAnew(lookup: CashRecoveryLookup): void {
    const key = cashRecoveryLookupKey(lookup);
    this.probes.delete(key);
    this.queue.delete(key);
    this.enqueue(lookup);
  }

  /** For questions that an answer raises: they wait for the next tick. */
  defer(lookup: CashRecoveryLookup): void {
    const key = cashRecoveryLookupKey(lookup);
    if (!this.isRunning || this.isBusyWith(key)) return;
    const isWornOut = this.getAttempts(key) >= RECOVERY_ATTEMPT_CAP && !this.ports.hasOpenRecord(lookup);
    if (isWornOut || !this.hasRoom()) return;

    const query = this.createQuery(lookup);
    const notBefore = Math.max(query.notBefore, this.ports.now() + SHORTEST_PAUSE_MS);
    this.queue.set(key, { ...query, notBefore });
  }

  /** The query that the server answers, if that answer is still wanted. */
  getAwaited(queryId: string, lookup: CashRecoveryLookup | undefined): RecoveryQuery | null {
    if (this.flight?.queryId !== queryId || !lookup) return null;
    const { query } = this.flight;
    return cashRecoveryLookupKey(query.lookup) === cashRecoveryLookupKey(lookup) ? query : null;
  }

  release(): void {
    this.flight = null;
  }

  /** Asks for the next page. `query` is the one that fetched this page; null when the server spoke unasked. */
  nextPage(query: RecoveryQuery | null, lookup: CashRecoveryLookup, cursor: string, seen: SeenIds): void {
    const previous = query ?? { ...this.createQuery(lookup), attempts: 0 };
    if (previous.pages >= RECOVERY_PAGE_LIMIT || previous.cursors.includes(cursor)) {
      this.ports.onError('cashRecoveryPaginationLimit');
      return;
    }
    this.moveToBack({
      ...previous,
      cursor,
      cursors: [...previous.cursors, cursor],
      pages: previous.pages + 1,
      notBefore: this.ports.now(),
      seen,
    });
  }

  /** Asks the same question again later, from its first page. */
  retry(query: RecoveryQuery, error?: RecoveryError): void {
    if (error) this.ports.onError(error);
    const isWornOut = query.attempts >= RECOVERY_ATTEMPT_CAP;
    if (isWornOut && !this.ports.hasOpenRecord(query.lookup)) {
      this.ports.onChange();
      return;
    }
    this.moveToBack({
      ...withoutPages(query),
      attempts: Math.min(query.attempts + 1, RECOVERY_ATTEMPT_CAP),
      notBefore: this.ports.now() + (isWornOut ? STEADY_PAUSE_MS : getPauseMs(query.attempts)),
    });
  }

  /** Drops a question that was not answered in time, and sends the next one that is due. */
  tick(): void {
    if (!this.isRunning) return;
    const late = this.flight;
    if (late && this.ports.now() >= late.deadline) {
      this.flight = null;
      this.retry(late.query, 'cashRecoveryTimeout');
    }
    if (this.flight) return;
    const next = this.findNext();
    if (next) this.send(next);
  }

  /** Puts an exit's confirmation ahead of every other question, once in a run. */
  confirmExit(lookup: CashRecoveryLookup, isSettled: (lookup: CashRecoveryLookup) => boolean): boolean {
    const key = cashRecoveryLookupKey(lookup);
    if (!this.isRunning || this.exitConfirmations.has(key) || isSettled(lookup)) return false;
    if (this.exitConfirmations.size >= RECOVERY_QUEUE_LIMIT) this.forgetSettledExits(isSettled);
    if (this.exitConfirmations.size >= RECOVERY_QUEUE_LIMIT) return false;

    const waiting = this.queue.get(key);
    if (!waiting && !this.hasRoom()) return false;
    const flying = this.isFlying(key) ? this.flight?.query : undefined;
    const attempts = (waiting ?? flying)?.attempts ?? this.getAttempts(key);
    const notBefore = waiting?.notBefore ?? this.ports.now();
    this.exitConfirmations.set(key, { lookup, isPending: true });
    this.queue.set(key, { ...this.createQuery(lookup), attempts, notBefore });
    this.tick();
    this.ports.onChange();
    return true;
  }

  /** An exit that the last records prove need not be asked for any more. */
  settleExits(isProven: (lookup: CashRecoveryLookup) => boolean): void {
    for (const [key, confirmation] of this.exitConfirmations) {
      if (!confirmation.isPending || !isProven(confirmation.lookup)) continue;
      confirmation.isPending = false;
      this.queue.delete(key);
    }
  }

  /** Sends a waiting exit confirmation without waiting for the next tick. */
  drainExits(): void {
    const hasWaitingExit = [...this.queue.keys()].some((key) => this.exitConfirmations.get(key)?.isPending);
    if (!this.flight && hasWaitingExit) this.tick();
  }

  private findNext(): RecoveryQuery | undefined {
    const waiting = [...this.queue.values()];
    const isExit = ({ lookup }: RecoveryQuery): boolean =>
      this.exitConfirmations.get(cashRecoveryLookupKey(lookup))?.isPending === true;
    return waiting.find(isExit) ?? waiting.find((query) => query.notBefore <= this.ports.now());
  }

  private send(waiting: RecoveryQuery): void {
    const key = cashRecoveryLookupKey(waiting.lookup);
    this.queue.delete(key);
    const confirmation = this.exitConfirmations.get(key);
    const query = confirmation?.isPending ? withoutPages(waiting) : waiting;
    if (confirmation) confirmation.isPending = false;

    const queryId = this.createQueryId();
    if (!queryId) {
      this.ports.onError('cashRecoveryInvalidQueryId');
      return;
    }
    this.flight = { query, queryId, deadline: this.ports.now() + ANSWER_DEADLINE_MS };
    this.rememberProbe(key, query.attempts + 1);
    try {
      this.ports.send(toPayload(query, queryId));
    } catch {
      this.flight = null;
      this.retry(query, 'cashRecoveryTransportUnavailable');
      this.drainExits();
    }
    this.ports.onChange();
  }

  /** Ends with the run and a running number, so that no late answer fits a new question. */
  private createQueryId(): string | null {
    this.sequence += 1;
    const suffix = `.${this.generation}.${this.sequence}`;
    const base = this.createQueryIdBase();
    return isCashQueryId(base) ? base.slice(0, QUERY_ID_LENGTH - suffix.length) + suffix : null;
  }

  private createQueryIdBase(): string {
    try {
      return this.ports.createQueryId();
    } catch {
      // The id only tells answers apart; it need not be a secret.
      return `probe-${this.generation}-${this.sequence}`;
    }
  }

  private createQuery(lookup: CashRecoveryLookup): RecoveryQuery {
    const probe = this.probes.get(cashRecoveryLookupKey(lookup));
    const now = this.ports.now();
    return {
      lookup,
      attempts: probe?.attempts ?? 0,
      notBefore: probe ? Math.max(now, probe.at + getPauseMs(probe.attempts - 1)) : now,
      pages: 0,
      cursors: [],
      seen: nothingSeen,
    };
  }

  private moveToBack(query: RecoveryQuery): void {
    const key = cashRecoveryLookupKey(query.lookup);
    this.queue.delete(key);
    this.queue.set(key, query);
  }

  private rememberProbe(key: string, attempts: number): void {
    this.probes.delete(key);
    this.probes.set(key, { at: this.ports.now(), attempts: Math.min(attempts, RECOVERY_ATTEMPT_CAP) });
    keepNewest(this.probes, RECOVERY_QUEUE_LIMIT);
  }

  private forgetSettledExits(isSettled: (lookup: CashRecoveryLookup) => boolean): void {
    for (const [key, { lookup, isPending }] of this.exitConfirmations) {
      if (!isPending && !this.isBusyWith(key) && isSettled(lookup)) this.exitConfirmations.delete(key);
    }
  }

  private hasRoom(): boolean {
    if (this.queue.size < RECOVERY_QUEUE_LIMIT) return true;
    this.ports.onError('cashRecoveryQueueCapacity');
    return false;
  }

  private getAttempts(key: string): number {
    return this.probes.get(key)?.attempts ?? 0;
  }

  private isFlying(key: string): boolean {
    return this.flight !== null && cashRecoveryLookupKey(this.flight.query.lookup) === key;
  }

  private isBusyWith(key: string): boolean {
    return this.queue.has(key) || this.isFlying(key);
  }
}

function withoutPages(query: RecoveryQuery): RecoveryQuery {
  const { cursor: _, ...firstPage } = query;
  return { ...firstPage, pages: 0, cursors: [], seen: nothingSeen };
}

function toPayload({ lookup, cursor }: RecoveryQuery, queryId: string): CashRecoveryQuery {
  if ('requestId' in lookup) return { queryId, requestId: lookup.requestId };
  const page = cursor === undefined ? {} : { cursor };
  if ('cashParticipationId' in lookup) {
    return { queryId, cashParticipationId: lookup.cashParticipationId, ...page };
  }
  return { queryId, ...page };
}
