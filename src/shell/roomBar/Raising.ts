import type { Timers } from '../../core/environment';

/** A browser that raises a window at all has done so by then. */
const RAISING_MS = 500;

/** Whether a table that is asked to the front comes there. Browsers raise a window when they like. */
export class Raising {
  /** The table that is on its way. */
  roomId: string | null = null;
  /** The last one didn't come in time. */
  isBlocked = false;
  private timer: unknown = null;

  constructor(
    private readonly timers: Timers,
    private readonly isInFront: (roomId: string) => boolean,
  ) {}

  watch(roomId: string, whenBlocked: () => void): void {
    this.stop();
    this.roomId = roomId;
    this.timer = this.timers.setTimeout(() => {
      // It was there before.
      if (this.isInFront(roomId)) {
        this.noteFront(roomId);
        return;
      }
      this.roomId = null;
      this.isBlocked = true;
      whenBlocked();
    }, RAISING_MS);
  }

  noteFront(roomId: string): void {
    if (roomId !== this.roomId) return;
    this.isBlocked = false;
    this.stop();
  }

  /** Nobody waits for it any more. */
  stop(): void {
    this.timers.clearTimeout(this.timer);
    this.roomId = null;
  }
}
