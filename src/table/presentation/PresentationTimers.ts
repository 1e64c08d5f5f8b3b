/**
 * Runs delayed callbacks only while the presentation that started them lasts. A timer remembers
 * the epoch at its start, and on firing compares it with both the epoch set here and the one read
 * from the getter. Started in epoch 3, it does nothing once either of them is 4.
 */
export interface PresentationClock {
  setTimeout(callback: () => void, delayMs: number): unknown;
  clearTimeout(timer: unknown): void;
}

const platformClock: PresentationClock = {
  setTimeout: (callback, delayMs) => setTimeout(callback, delayMs),
  clearTimeout: (timer) => clearTimeout(timer as ReturnType<typeof setTimeout>),
};

/** Timers that do nothing any more once the table has started its presentation anew. */
export class PresentationTimers {
  private epoch: number;

  constructor(
    private readonly getPresentationEpoch: () => number,
    private readonly clock: PresentationClock = platformClock,
  ) {
    this.epoch = getPresentationEpoch();
  }

  getEpoch(): number {
    return this.epoch;
  }

  setEpoch(epoch: number): void {
    this.epoch = epoch;
  }

  start(callback: () => void, delayMs: number): unknown {
    const { epoch } = this;
    return this.clock.setTimeout(() => {
      if (epoch === this.epoch && epoch === this.getPresentationEpoch()) callback();
    }, delayMs);
  }

  cancel(timer: unknown): void {
    if (timer !== null) this.clock.clearTimeout(timer);
  }
}
