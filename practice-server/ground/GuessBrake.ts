import type { Clock } from './clock';
import { PASSWORD_GUESSES } from './limits';

interface Guesses {
  readonly count: number;
  readonly lastAt: number;
  readonly waitMs: number;
}

/** Stops who guesses a password, each time for twice as long, until he knows it. */
export class GuessBrake {
  /** The latest last. */
  private readonly guesses = new Map<string, Guesses>();

  constructor(private readonly clock: Clock) {}

  /** Counts one more guess, right or wrong. False when it comes too early. */
  allows(source: string): boolean {
    this.forgetOld();
    const now = this.clock.now();
    const { count, lastAt, waitMs } = this.guesses.get(source) ?? { count: 0, lastAt: now, waitMs: 0 };
    if (now < lastAt + waitMs) return false;
    this.guesses.delete(source);
    this.guesses.set(source, { count: count + 1, lastAt: now, waitMs: getWaitMs(count + 1) });
    return true;
  }

  /** The last guess was right. */
  forgive(source: string): void {
    this.guesses.delete(source);
  }

  private forgetOld(): void {
    const limit = this.clock.now() - PASSWORD_GUESSES.rememberedMs;
    for (const [source, { lastAt }] of this.guesses) {
      if (lastAt > limit) return;
      this.guesses.delete(source);
    }
  }
}

/** After so many guesses. */
function getWaitMs(count: number): number {
  const { firstWaitMs, inARow, longestWaitMs } = PASSWORD_GUESSES;
  return count % inARow === 0 ? Math.min(longestWaitMs, firstWaitMs * 2 ** (count / inARow - 1)) : 0;
}
