import type { Timers } from '../../core/environment';

/** A browser that raises a window at all has done so by then. */
const RAISING_MS = 500;

/** Whether a table that is asked to the front comes there. Browsers raise a window when they like. */
export class Raising {
  /** The table that is on its way. */
  roomId: string | null = null;
  private timer: unknown = null;

  constructor(private readonly timers: Timers) {}

  watch(roomId: string, whenBlocked: () => void): void {
    this.stop();
    this.roomId = roomId;
    this.timer = this.timers.setTimeout(() => {
      this.roomId = null;
      whenBlocked();
    }, RAISING_MS);
  }

  /** It has come, or nobody waits for it any more. */
  stop(): void {
    this.timers.clearTimeout(this.timer);
    this.roomId = null;
  }
}
