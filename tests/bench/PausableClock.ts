/*
 * Wraps the system's clock, whose timers run on during a pause. One that fires then puts its entry
 * in a set, which resuming empties in order of firing.
 */
import { systemClock, type Clock } from '../../practice-server/ground/clock';

interface Timer {
  callback: () => void;
  timer?: unknown;
}

/** The system's clock, but what falls due during a pause waits for its end. */
export class PausableClock implements Clock {
  private isPaused = false;
  private readonly due = new Set<Timer>();

  now(): number {
    return systemClock.now();
  }

  setTimeout(callback: () => void, delayMs: number): Timer {
    const entry: Timer = { callback };
    entry.timer = systemClock.setTimeout(() => {
      if (this.isPaused) this.due.add(entry);
      else callback();
    }, delayMs);
    return entry;
  }

  clearTimeout(entry: unknown): void {
    if (!entry) return;
    systemClock.clearTimeout((entry as Timer).timer);
    // The system timer may have fired during the pause, leaving the entry here.
    this.due.delete(entry as Timer);
  }

  pause(): void {
    this.isPaused = true;
  }

  resume(): void {
    this.isPaused = false;
    for (const entry of this.due) {
      // Removed before it runs, so a nested resume can't run it twice.
      this.due.delete(entry);
      entry.callback();
    }
  }
}
