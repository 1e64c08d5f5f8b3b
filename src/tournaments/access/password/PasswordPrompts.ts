import type { TournamentPasswordPrompt } from '../../../core/controller/tournamentAccess';
import type { TournamentAccessOutcome } from '../server/accessOutcomes';
import { splitRetryOnce, type PasswordChallenge } from './PasswordChallenge';

const MAX_WAITING = 64;

type Attempt = Omit<TournamentPasswordPrompt, 'key' | 'gameId' | 'tournamentName' | 'windowId'>;

const noAttempt: Attempt = { isSubmitting: false, errorMessage: null, terminalFailure: false, rateLimitUntil: null };

/** One question for a password at a time; the others wait in order. */
export class PasswordPrompts {
  private active: PasswordChallenge | null = null;
  private waiting: PasswordChallenge[] = [];
  private attempt = noAttempt;

  constructor(
    private readonly onChange: () => void,
    private readonly now: () => number,
  ) {}

  getActive(): PasswordChallenge | null {
    return this.active;
  }

  describe(): TournamentPasswordPrompt | null {
    if (!this.active) return null;
    const { gameId, key, tournamentName, windowId } = this.active;
    return { key, gameId, tournamentName, windowId, ...this.attempt };
  }

  add(challenge: PasswordChallenge): void {
    const isKnown = [this.active, ...this.waiting].some((known) => known?.key === challenge.key);
    if (!challenge.isCurrent()) challenge.cancel();
    else if (isKnown) return;
    else if (!this.active) this.show(challenge);
    else if (this.waiting.length >= MAX_WAITING) challenge.cancel();
    else this.waiting.push(challenge);
  }

  startAttempt(): void {
    this.attempt = { ...noAttempt, isSubmitting: true };
    this.onChange();
  }

  /** Says how it has ended, if the player is still being asked. */
  endAttempt(
    challenge: PasswordChallenge,
    { message, terminal }: TournamentAccessOutcome,
    retryAfterMs: number | null = null,
  ): void {
    if (this.active !== challenge) return;
    this.attempt = {
      isSubmitting: false,
      errorMessage: message ?? null,
      terminalFailure: terminal,
      rateLimitUntil: retryAfterMs === null ? null : this.now() + retryAfterMs,
    };
    this.onChange();
  }

  /** The tournament in question is open: everything that has waited for it is done, once. */
  retryActive(): void {
    const { active } = this;
    if (!active) return;
    const { remaining, retryOnce } = splitRetryOnce(active, this.waiting);
    this.waiting = remaining;
    this.show(null);
    for (const challenge of retryOnce) if (!challenge.isCurrent() || !challenge.retry()) challenge.cancel();
    this.advance();
  }

  cancelActive(): void {
    const { active } = this;
    if (active) this.cancelWhere((challenge) => challenge === active);
  }

  cancelWhere(matches: (challenge: PasswordChallenge) => boolean): void {
    const { active } = this;
    const cancelled = this.waiting.filter(matches);
    this.waiting = this.waiting.filter((challenge) => !matches(challenge));
    if (active && matches(active)) {
      cancelled.push(active);
      this.show(null);
      this.advance();
    }
    for (const challenge of cancelled) challenge.cancel();
  }

  private advance(): void {
    while (!this.active && this.waiting.length > 0) {
      const next = this.waiting.shift()!;
      if (next.isCurrent()) this.show(next);
      else next.cancel();
    }
  }

  private show(challenge: PasswordChallenge | null): void {
    this.active = challenge;
    const delayMs = challenge?.retryAfterMs;
    this.attempt = { ...noAttempt, rateLimitUntil: delayMs ? this.now() + delayMs : null };
    this.onChange();
  }
}
