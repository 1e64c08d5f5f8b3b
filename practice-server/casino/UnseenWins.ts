import type { Clock } from '../ground/clock';

interface Win {
  readonly userId: string;
  readonly cents: number;
}

/** Longer than any game takes to show what it has dealt. */
const LONGEST_SHOW_MS = 8000;

/** The money is the player's at once, but his client tells him of it only when the reels stand still. */
export class UnseenWins {
  /** By the id of the visit: a game shows one round at a time. */
  private readonly wins = new Map<string, Win>();

  constructor(
    private readonly clock: Clock,
    private readonly onSeen: (userId: string) => void,
  ) {}

  hold(visitId: string, userId: string, cents: number): void {
    const win: Win = { userId, cents };
    this.wins.set(visitId, win);
    // The page may have been closed while the reels turned.
    this.clock.setTimeout(() => this.wins.get(visitId) === win && this.noteSeen(visitId), LONGEST_SHOW_MS);
  }

  noteSeen(visitId: string): void {
    const win = this.wins.get(visitId);
    this.wins.delete(visitId);
    if (win) this.onSeen(win.userId);
  }

  /** Cents. */
  sumOf(userId: string): number {
    return [...this.wins.values()].reduce((sum, win) => sum + (win.userId === userId ? win.cents : 0), 0);
  }
}
