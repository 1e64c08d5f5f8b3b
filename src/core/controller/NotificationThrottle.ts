import type { Timers } from '../environment';

const SECOND_MS = 1000;

/** From the most frequent: the lowest frequency of each step, and how far apart notices are there. */
const minIntervals: readonly { frequency: number; seconds: number }[] = [
  { frequency: 1, seconds: 0 },
  { frequency: 0.9, seconds: 120 },
  { frequency: 0.8, seconds: 300 },
  { frequency: 0.7, seconds: 600 },
  { frequency: 0.6, seconds: 900 },
  { frequency: 0.5, seconds: 1200 },
  { frequency: 0.4, seconds: 1800 },
  { frequency: 0.3, seconds: 2400 },
  { frequency: 0.2, seconds: 3000 },
  { frequency: 0.1, seconds: 3600 },
];

/** Lets as many ordinary notices through as the player wants to see. */
export class NotificationThrottle {
  private lastNotificationTime = -Infinity;
  private userFrequencySetting = 1;

  constructor(private readonly timers: Pick<Timers, 'now'>) {}

  /** 0: none, 1: all. */
  setUserFrequency(frequency: number): void {
    this.userFrequencySetting = Math.min(Math.max(frequency, 0), 1);
  }

  shouldAllowNotification(): boolean {
    const minIntervalMs = this.getMinIntervalSeconds(this.userFrequencySetting) * SECOND_MS;
    return minIntervalMs < Infinity && this.timers.now() - this.lastNotificationTime >= minIntervalMs;
  }

  recordNotification(): void {
    this.lastNotificationTime = this.timers.now();
  }

  getMinIntervalSeconds(frequency: number): number {
    return minIntervals.find((step) => frequency >= step.frequency)?.seconds ?? Infinity;
  }
}
