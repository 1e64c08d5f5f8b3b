import type { Timers } from '../../core/environment';

const STEP_MS = 2_000;

/**
 * While questions about his money keep the player from a seat, they are asked as soon as they are due, and not only
 * with the connection's heartbeat.
 */
export class RecoveryPace {
  private timer: unknown = null;

  constructor(
    private readonly timers: Timers,
    private readonly askNext: () => void,
  ) {}

  hurry(): void {
    if (this.timer !== null) return;
    this.timer = this.timers.setTimeout(() => {
      this.timer = null;
      this.askNext();
    }, STEP_MS);
  }
}
