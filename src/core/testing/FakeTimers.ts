import { LONGEST_TIMER_MS } from '../browserEnvironment';
import type { Timers } from '../environment';

interface PendingTimer {
  dueAt: number;
  callback: () => void;
}

/** A clock that stands still until a test moves it. */
export class FakeTimers implements Timers {
  private time: number;
  private lastId = 0;
  private readonly pending = new Map<number, PendingTimer>();

  constructor(startTime = 1_700_000_000_000) {
    this.time = startTime;
  }

  now = (): number => this.time;

  setTimeout = (callback: () => void, delayMs: number): number => {
    this.lastId += 1;
    this.pending.set(this.lastId, { dueAt: this.time + Math.min(delayMs, LONGEST_TIMER_MS), callback });
    return this.lastId;
  };

  clearTimeout = (timer: unknown): void => {
    this.pending.delete(timer as number);
  };

  /** Runs what falls due on the way, each at its own time. */
  advance(durationMs: number): void {
    const end = this.time + durationMs;
    for (let next = this.nextDue(end); next !== undefined; next = this.nextDue(end)) {
      const { dueAt, callback } = this.pending.get(next)!;
      this.pending.delete(next);
      this.time = dueAt;
      callback();
    }
    this.time = end;
  }

  /** The page was frozen: time has passed, and everything that fell due runs only now. */
  freeze(durationMs: number): void {
    this.time += durationMs;
    for (const timer of this.pending.values()) timer.dueAt = Math.max(timer.dueAt, this.time);
    this.advance(0);
  }

  private nextDue(end: number): number | undefined {
    const due = [...this.pending].filter(([, { dueAt }]) => dueAt <= end);
    due.sort(([firstId, first], [secondId, second]) => first.dueAt - second.dueAt || firstId - secondId);
    return due[0]?.[0];
  }
}
