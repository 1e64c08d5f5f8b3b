/*
 * A clock that starts in the past and keeps its own list of timers. Until `catchUp` is called,
 * time stands still and callbacks only gather. Then those already due run in order, each at its
 * own time, and the rest are handed to the real clock.
 */
import type { Clock } from '../ground/clock';

interface PendingTimer {
  readonly dueAt: number;
  readonly callback: () => void;
  /** Of the real clock, once the past is over. */
  timer?: unknown;
}

/** Lives through a stretch of the past in no time, and then goes on with the real clock. */
export class CatchUpClock implements Clock {
  private readonly pending = new Map<number, PendingTimer>();
  private time: number;
  private isInPast = true;
  private lastId = 0;

  constructor(
    private readonly clock: Clock,
    startsAt: number,
  ) {
    this.time = startsAt;
  }

  now(): number {
    return this.isInPast ? this.time : this.clock.now();
  }

  /**
   * Ids are its own, so that one given out in the past still clears its timer after the change of
   * clocks.
   */
  setTimeout(callback: () => void, delayMs: number): number {
    this.lastId += 1;
    const entry = { dueAt: this.now() + delayMs, callback };
    this.pending.set(this.lastId, entry);
    if (!this.isInPast) this.arm(this.lastId, entry);
    return this.lastId;
  }

  clearTimeout(id: unknown): void {
    this.clock.clearTimeout(this.pending.get(id as number)?.timer);
    this.pending.delete(id as number);
  }

  catchUp(): void {
    // Searched anew each round, because a callback may set or clear timers.
    for (let due = this.findNext(); due && due[1].dueAt <= this.clock.now(); due = this.findNext()) {
      const [id, { callback, dueAt }] = due;
      this.pending.delete(id);
      // Set before the call, so that new delays count from this moment.
      this.time = dueAt;
      callback();
    }
    this.isInPast = false;
    for (const [id, entry] of this.pending) this.arm(id, entry);
  }

  private findNext(): [number, PendingTimer] | undefined {
    let next: [number, PendingTimer] | undefined;
    // Of two due at once, the one set first goes first.
    for (const entry of this.pending) if (!next || entry[1].dueAt < next[1].dueAt) next = entry;
    return next;
  }

  private arm(id: number, entry: PendingTimer): void {
    const run = (): void => {
      this.pending.delete(id);
      entry.callback();
    };
    entry.timer = this.clock.setTimeout(run, Math.max(0, entry.dueAt - this.clock.now()));
  }
}
