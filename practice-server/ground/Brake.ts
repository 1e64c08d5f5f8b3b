import type { Clock } from './clock';
import type { Rate } from './limits';

/** Counts what each source does, and stops it for a while when that was too much. */
export class Brake {
  /** The oldest first. */
  private readonly counts = new Map<string, { readonly since: number; readonly count: number }>();

  constructor(
    private readonly clock: Clock,
    private readonly rate: Rate,
  ) {}

  /** Counts once more. False when it is too much. */
  allows(source: string): boolean {
    this.forgetOld();
    const { since, count } = this.counts.get(source) ?? { since: this.clock.now(), count: 0 };
    if (count >= this.rate.most) return false;
    this.counts.set(source, { since, count: count + 1 });
    return true;
  }

  /** Until the source is allowed something again; 0 when it is now. */
  getWaitMs(source: string): number {
    const entry = this.counts.get(source);
    if (!entry || entry.count < this.rate.most) return 0;
    return Math.max(0, entry.since + this.rate.perMs - this.clock.now());
  }

  private forgetOld(): void {
    const limit = this.clock.now() - this.rate.perMs;
    for (const [source, { since }] of this.counts) {
      if (since > limit) return;
      this.counts.delete(source);
    }
  }
}
