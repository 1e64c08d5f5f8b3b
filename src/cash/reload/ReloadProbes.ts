import { keepNewest } from '../../store/keepNewest';

const PROBE_LIMIT = 128;
const PROBE_INTERVAL_MS = 2_000;

/** Keeps questions about the same thing two seconds apart. */
export class ReloadProbes {
  private readonly askedAt = new Map<string, number>();

  constructor(private readonly now: () => number) {}

  /** True when the question may be asked now; it then counts as asked. */
  claim(key: string): boolean {
    const now = this.now();
    if (now - (this.askedAt.get(key) ?? -Infinity) < PROBE_INTERVAL_MS) return false;
    this.askedAt.delete(key);
    this.askedAt.set(key, now);
    keepNewest(this.askedAt, PROBE_LIMIT);
    return true;
  }
}
