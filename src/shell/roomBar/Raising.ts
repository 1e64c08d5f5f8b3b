import type { Timers } from '../../core/environment';

/** A browser that raises a window at all has done so by then. */
const RAISING_MS = 500;

/** Whether a table that is asked to the front comes there. Browsers raise a window when they like. */
export class Raising {
  /** So it was the last time. */
  isBlocked = false;
  private coming: { roomId: string; isLate: boolean } | null = null;
  private timer: unknown = null;

  constructor(
    private readonly timers: Timers,
    /** It is in front, or nobody waits for it any more. */
    private readonly isSettled: (roomId: string) => boolean,
  ) {}

  watch(roomId: string, whenBlocked: () => void): void {
    const coming = { roomId, isLate: false };
    this.coming = coming;
    this.stop();
    this.timer = this.timers.setTimeout(() => {
      if (this.coming !== coming || this.isSettled(roomId)) return;
      coming.isLate = true;
      this.isBlocked = true;
      whenBlocked();
    }, RAISING_MS);
  }

  noteFront(roomId: string): void {
    if (roomId !== this.coming?.roomId) return;
    this.isBlocked = this.coming.isLate;
    this.coming = null;
  }

  stop(): void {
    this.timers.clearTimeout(this.timer);
  }
}
