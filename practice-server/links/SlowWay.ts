/*
 * Keeps callbacks in a queue and runs the oldest whenever a timer fires, or runs them at once when
 * there is neither delay nor queue.
 */
import type { Clock } from '../ground/clock';
import type { FaultScript } from './FaultScript';

/** One direction of a link: messages take their time, and arrive in order. */
export class SlowWay {
  private readonly underWay: (() => void)[] = [];
  private lastArrival = 0;

  constructor(
    private readonly script: FaultScript,
    private readonly clock: Clock,
  ) {}

  send(arrive: () => void): void {
    const { delay } = this.script;
    if (!delay && this.underWay.length === 0) {
      arrive();
      return;
    }
    const now = this.clock.now();
    // If one is due at 900, a later one due at 500 waits until 900 too.
    this.lastArrival = Math.max(this.lastArrival, now + (delay?.() ?? 0));
    this.underWay.push(arrive);
    this.clock.setTimeout(() => this.underWay.shift()!(), this.lastArrival - now);
  }
}
