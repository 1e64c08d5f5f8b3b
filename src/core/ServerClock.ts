import type { Timers } from './environment';

/** How long the quickest message counts: two clocks never run quite alike. */
const WINDOW_MS = 600_000;

/**
 * What time it is at the server, by whose clock turns, offers and tournaments begin and end. That of the computer may be
 * wrong, and may be set at any moment; it only stands in until the server has said what time it is.
 */
export class ServerClock {
  /** By how much the server's time is ahead of the timers', at least. */
  private distance = -Infinity;
  private formerDistance = -Infinity;
  private windowStart = -Infinity;

  constructor(
    private readonly timers: Pick<Timers, 'now'>,
    private readonly readOwnClock: () => number,
  ) {}

  /** Whole milliseconds since the epoch. */
  now(): number {
    const distance = Math.max(this.distance, this.formerDistance);
    return Math.round(distance === -Infinity ? this.readOwnClock() : this.timers.now() + distance);
  }

  nowAsText(): string {
    return new Date(this.now()).toISOString();
  }

  /** When a message was sent. Each has been on its way for a while, so the quickest one is nearest to the truth. */
  hear(serverTime: unknown): void {
    const sentAt = typeof serverTime === 'string' ? Date.parse(serverTime) : Number.NaN;
    if (Number.isNaN(sentAt)) return;
    const now = this.timers.now();
    if (now - this.windowStart >= WINDOW_MS) {
      this.windowStart = now;
      this.formerDistance = this.distance;
      this.distance = -Infinity;
    }
    this.distance = Math.max(this.distance, sentAt - now);
  }
}

export function readOwnClock(): number {
  // oxlint-disable-next-line no-restricted-properties -- the one place that reads it
  return Date.now();
}

/** That of the server to which this page speaks. */
export const serverClock = new ServerClock({ now: () => performance.now() }, readOwnClock);
