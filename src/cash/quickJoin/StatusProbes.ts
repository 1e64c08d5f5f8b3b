/*
 * Spaces out repeated questions and, apart from that, keeps the result of the one check that the
 * player asked for last. A question goes from `ask` through `isTooEarly` to `send`, which records
 * a probe under the lookup's JSON text. Answers come back through `finishAllPools` or
 * `finishMatching`, and both end in `finish`, as does a failed send. There the two kinds of state
 * meet: the probe is closed, and the player's check takes the outcome if it asked the same
 * question.
 */
import type { QuickJoinStatusCheck } from '../../core/model/cashState';
import type { QuickJoinStatusQuery } from '../../protocol/quickJoin';
import { keepNewest } from '../../store/keepNewest';
import { POOL_ANSWER_DEADLINE_MS, POOL_PAUSE_MS } from '../unanswered/patience';

interface Probe {
  lookup: QuickJoinStatusQuery;
  /**
   * The time of sending, which `finish` leaves alone, so the pause after an answer is counted from
   * the question.
   */
  at: number;
  inFlight: boolean;
  outcome?: ProbeOutcome;
}

export interface ProbeOutcome {
  state: 'updated' | 'error';
  reason?: 'disconnected' | 'sendFailed' | 'invalidResponse';
}

interface ProbePorts {
  now(): number;
  /** Throws when the question can't be sent. */
  send(lookup: QuickJoinStatusQuery): void;
}

const PROBE_LIMIT = 64;

/** Paces the questions about quick joins, and tells the player what became of those that he asked himself. */
export class StatusProbes {
  private readonly probes = new Map<string, Probe>();
  private checkedLookup: QuickJoinStatusQuery | null = null;
  private checkState: Pick<QuickJoinStatusCheck, 'state' | 'reason'> | null = null;

  constructor(private readonly ports: ProbePorts) {}

  get count(): number {
    return this.probes.size;
  }

  get statusCheck(): QuickJoinStatusCheck | undefined {
    if (!this.checkedLookup || !this.checkState) return undefined;
    const { state, reason } = this.checkState;
    // A lookup for all pools names no request or pool, so only the state and reason are reported.
    const ids = 'allPools' in this.checkedLookup ? {} : this.checkedLookup;
    return { state, ...ids, ...(reason && { reason }) };
  }

  startSession(): void {
    this.probes.clear();
    this.checkedLookup = null;
    this.checkState = null;
  }

  /** No answer will come any more. */
  endLink(): void {
    this.probes.clear();
    // Only a check still waiting turns into an error; one that has its outcome keeps it.
    if (this.checkState?.state === 'checking') this.checkState = { state: 'error', reason: 'disconnected' };
  }

  /** False when the question was not sent. */
  ask(lookup: QuickJoinStatusQuery, options: { isUserInitiated: boolean; isOnline: boolean }): boolean {
    const last = this.probes.get(JSON.stringify(lookup));
    const isTooEarly = last !== undefined && this.isTooEarly(last);
    if (options.isUserInitiated) {
      // Set before sending, because a failed `send` finishes the probe at once and must overwrite
      // `checking` with its error. A player who asks too early is shown the earlier probe's
      // outcome, or `checking` while that one is in flight.
      this.checkedLookup = lookup;
      if (!options.isOnline) this.checkState = { state: 'error', reason: 'disconnected' };
      else if (!isTooEarly || last.inFlight) this.checkState = { state: 'checking' };
      else this.checkState = last.outcome ?? { state: 'error' };
    }
    return options.isOnline && !isTooEarly && this.send(lookup);
  }

  finishAllPools(outcome: ProbeOutcome): void {
    for (const probe of this.probes.values()) {
      if ('allPools' in probe.lookup) this.finish(probe, outcome);
    }
  }

  /** The server has spoken about a request, or about a pool. */
  finishMatching(requestId: unknown, quickJoinGroupId: unknown, outcome: ProbeOutcome): void {
    for (const probe of this.probes.values()) {
      const { lookup } = probe;
      if ('allPools' in lookup || lookup.quickJoinGroupId !== quickJoinGroupId) continue;
      // A lookup without a request id asks about the pool as a whole, so news of any request there
      // settles it.
      if (lookup.requestId === undefined || lookup.requestId === requestId) this.finish(probe, outcome);
    }
  }

  private isTooEarly({ at, inFlight }: Probe): boolean {
    return this.ports.now() - at < (inFlight ? POOL_ANSWER_DEADLINE_MS : POOL_PAUSE_MS);
  }

  private send(lookup: QuickJoinStatusQuery): boolean {
    const key = JSON.stringify(lookup);
    const probe: Probe = { lookup, at: this.ports.now(), inFlight: true };
    // Stored before the port is called, so a failed send also starts the pause and isn't repeated
    // at once.
    this.probes.set(key, probe);
    keepNewest(this.probes, PROBE_LIMIT);
    try {
      this.ports.send(lookup);
      return true;
    } catch {
      this.finish(probe, { state: 'error', reason: 'sendFailed' });
      return false;
    }
  }

  private finish(probe: Probe, outcome: ProbeOutcome): void {
    Object.assign(probe, { inFlight: false, outcome });
    const isChecked = JSON.stringify(probe.lookup) === JSON.stringify(this.checkedLookup);
    if (isChecked) this.checkState = outcome;
  }
}
