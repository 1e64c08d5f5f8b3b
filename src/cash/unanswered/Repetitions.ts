import { keepNewest } from '../../store/keepNewest';

const LIMIT = 128;

/** Keeps repetitions of the same thing apart. */
export class Repetitions {
  private readonly doneAt = new Map<string, number>();

  constructor(
    private readonly now: () => number,
    private readonly pauseMs: number,
  ) {}

  /** True when it may be done now; it then counts as done. */
  claim(key: string): boolean {
    if (this.now() - (this.doneAt.get(key) ?? -Infinity) < this.pauseMs) return false;
    this.note(key);
    return true;
  }

  /** It is done now, due or not. */
  note(key: string): void {
    this.doneAt.delete(key);
    this.doneAt.set(key, this.now());
    keepNewest(this.doneAt, LIMIT);
  }

  clear(): void {
    this.doneAt.clear();
  }
}
