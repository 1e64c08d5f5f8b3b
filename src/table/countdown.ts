import { useCallback, useMemo, useSyncExternalStore } from 'react';
import { serverClock } from '../core/ServerClock';

const SECOND_MS = 1000;
/** A tick comes this long after the second has passed, so that it never finds the old count. */
const TICK_LAG_MS = 10;
const SHORTEST_TICK_MS = 25;

/** Whole seconds, the running one included. */
export function secondsUntil(moment: number, now: number): number {
  return Math.max(0, Math.ceil((moment - now) / SECOND_MS));
}

export function nextTickDelay(moment: number, now: number): number {
  const remaining = moment - now;
  const delay = remaining - (secondsUntil(moment, now) - 1) * SECOND_MS + TICK_LAG_MS;
  return Math.max(SHORTEST_TICK_MS, Math.min(SECOND_MS, delay));
}

/** The whole seconds until a moment of the server's time, drawn again as each of them passes. Null without a moment. */
export function useCountdown(moment: number | null): number | null {
  const follow = useCallback(
    (draw: () => void) => {
      if (moment === null) return () => undefined;
      let timer: ReturnType<typeof setTimeout> | undefined;
      const tick = (): void => {
        draw();
        const now = serverClock.now();
        if (moment > now) timer = setTimeout(tick, nextTickDelay(moment, now));
      };
      tick();
      return () => clearTimeout(timer);
    },
    [moment],
  );
  return useSyncExternalStore(follow, () => (moment === null ? null : secondsUntil(moment, serverClock.now())));
}

/** Counts down from when a number of seconds is first given. Null without one, and when they have passed. */
export function useSecondsCountdown(seconds: number | null | undefined, isEnabled = true): number | null {
  const count = isEnabled && Number.isFinite(seconds) ? Math.ceil(seconds!) : 0;
  // The same number given again goes on with the running count.
  const moment = useMemo(() => (count > 0 ? momentIn(count) : null), [count]);
  return useCountdown(moment) || null;
}

/** Until the time in a text. Null without a readable time; 0 once it has passed. */
export function useDeadlineCountdown(time: string | null | undefined, isEnabled = true): number | null {
  const moment = isEnabled && time ? Date.parse(time) : Number.NaN;
  return useCountdown(Number.isNaN(moment) ? null : moment);
}

export function momentIn(seconds: number): number {
  return serverClock.now() + seconds * SECOND_MS;
}
