import { serverClock } from '../../core/ServerClock';
import type { ReadableStore } from '../../store/Store';
import { haveSameFields, useStore } from '../../ui/useStore';

const TICK_MS = 1000;

/** The time as lists show it. It moves on once a second, and for all their parts at the same moment. */
class SecondClock implements ReadableStore<number> {
  private now = serverClock.now();
  private timer: ReturnType<typeof setInterval> | undefined;
  private readonly listeners = new Set<() => void>();

  readonly getState = (): number => {
    // Nobody has kept it going.
    if (this.listeners.size === 0 && Math.abs(serverClock.now() - this.now) >= TICK_MS) this.now = serverClock.now();
    return this.now;
  };

  readonly subscribe = (listener: () => void): (() => void) => {
    if (this.listeners.size === 0) this.timer = setInterval(this.tick, TICK_MS);
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
      if (this.listeners.size === 0) clearInterval(this.timer);
    };
  };

  private readonly tick = (): void => {
    this.now = serverClock.now();
    for (const listener of this.listeners) listener();
  };
}

const clock = new SecondClock();

export function useNow(): number {
  return useStore(clock);
}

/** What `describe` makes of the time. Draws again only when one of its fields has changed. */
export function useEverySecond<Description extends object>(describe: (now: number) => Description): Description {
  return useStore(clock, describe, haveSameFields);
}
