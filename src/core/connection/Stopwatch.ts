import type { Environment } from '../environment';

export type Clocks = Pick<Environment, 'timers' | 'readOwnClock'>;

/** Goes by whichever clock has gone on: the timers' may sleep with the computer, and its own be set back. */
export class Stopwatch {
  private startedAt = 0;
  private startedOnOwnClock = 0;

  constructor(private readonly clocks: Clocks) {
    this.restart();
  }

  restart(): void {
    this.startedAt = this.clocks.timers.now();
    this.startedOnOwnClock = this.clocks.readOwnClock();
  }

  getMs(): number {
    const { readOwnClock, timers } = this.clocks;
    return Math.max(timers.now() - this.startedAt, readOwnClock() - this.startedOnOwnClock);
  }
}
