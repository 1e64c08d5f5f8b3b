import type { Timers } from '../environment';

const LOOK_MS = 1000;
/** The timers of a busy page are late, too, and so are those of a hidden one. */
const SHORTEST_SLEEP_MS = 3000;

/** Notices when the page goes on after a sleep: browsers stop what is out of sight, and a phone in a pocket everything. */
export class SleepWatch {
  private timer: unknown;
  private lookedAt: number;

  constructor(
    private readonly timers: Timers,
    private readonly onWaking: () => void,
  ) {
    this.lookedAt = timers.now();
    this.timer = timers.setTimeout(this.look, LOOK_MS);
  }

  stop(): void {
    this.timers.clearTimeout(this.timer);
  }

  private readonly look = (): void => {
    const now = this.timers.now();
    const sleptMs = now - this.lookedAt - LOOK_MS;
    this.lookedAt = now;
    this.timer = this.timers.setTimeout(this.look, LOOK_MS);
    if (sleptMs >= SHORTEST_SLEEP_MS) this.onWaking();
  };
}
