/*
 * Sends the player's password for the active prompt and turns the server's answer into what that
 * prompt shows next. A granted code alone doesn't open anything: `takeUp` asks whether the
 * tournament is open now, refreshes the schedule and the history, and only then lets the waiting
 * wish go on. After each wait `isCurrent` is asked before the prompt is touched. One attempt runs
 * at a time, held in `running`.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { AccessChecks } from './AccessChecks';
import type { AccessKnowledge } from './AccessKnowledge';
import {
  accessRefreshFailedOutcome,
  getAccessErrorOutcome,
  isAccessGrantedCode,
  tournamentAccessCodeOutcomes,
} from './accessOutcomes';
import { refreshTournamentSchedule, tournamentHistoryQueryKey } from './accessQueries';
import { submitTournamentUnlock } from './accessRequests';
import type { PasswordPrompts } from './PasswordPrompts';

/** Takes the player's password to the server, and does what has waited for it. No password is kept here. */
export class PasswordAttempts {
  private readonly context: ControllerContext;
  private readonly queryClient: QueryClient;
  private readonly knowledge: AccessKnowledge;
  private readonly checks: AccessChecks;
  private readonly prompts: PasswordPrompts;
  /**
   * Both a lock against a second submit and the identity by which an attempt knows that it still
   * counts. Null between attempts.
   */
  private running: AbortController | null = null;

  constructor(
    context: ControllerContext,
    queryClient: QueryClient,
    knowledge: AccessKnowledge,
    checks: AccessChecks,
    prompts: PasswordPrompts,
  ) {
    this.context = context;
    this.queryClient = queryClient;
    this.knowledge = knowledge;
    this.checks = checks;
    this.prompts = prompts;
  }

  isRunningFor(gameId: string): boolean {
    return this.running !== null && this.prompts.getActive()?.gameId === gameId;
  }

  /**
   * Clearing `running` matters as much as the abort: a request that then fails finds `isCurrent`
   * false and puts no error into the prompt.
   */
  end(): void {
    this.running?.abort();
    this.running = null;
  }

  readonly submitPassword = async (password: string): Promise<void> => {
    const active = this.prompts.getActive();
    if (!active || this.running) return;
    if (!active.isCurrent()) {
      this.prompts.cancelActive();
      return;
    }
    const attempt = (this.running = new AbortController());
    const isSessionCurrent = this.context.operations.captureTournamentAccessSession();
    const isCurrent = (): boolean => this.running === attempt && isSessionCurrent() && active.isCurrent();
    this.prompts.startAttempt();
    try {
      await this.tryPassword(active.gameId, password, attempt.signal, isCurrent);
    } catch (error) {
      if (isCurrent()) this.prompts.endAttempt(getAccessErrorOutcome(error));
    } finally {
      // Compared first, since after `end` a newer attempt may own the field.
      if (this.running === attempt) this.running = null;
    }
  };

  private async tryPassword(
    gameId: string,
    password: string,
    signal: AbortSignal,
    isCurrent: () => boolean,
  ): Promise<void> {
    const { code, retryAfterMs } = await submitTournamentUnlock({ gameId, password, signal });
    if (!isCurrent()) return;
    this.knowledge.markPending(gameId);
    if (isAccessGrantedCode(code)) {
      await this.takeUp(gameId, isCurrent);
      return;
    }
    const outcome = tournamentAccessCodeOutcomes[code];
    // A rate limit with 5000 passes on 5000, one without a number passes 0, and any other outcome
    // passes null, which means no wait.
    this.prompts.endAttempt(outcome, outcome.rateLimited ? (retryAfterMs ?? 0) : null);
  }

  /** The password was right: first the lists are brought up to date, then everything goes on that has waited. */
  private async takeUp(gameId: string, isCurrent: () => boolean): Promise<void> {
    // A check that fails counts as not open, so the player gets the refresh outcome and not an
    // exception.
    const isOpen = await this.checks.isOpenNow(gameId).catch(() => false);
    if (!isCurrent()) return;
    if (!isOpen) {
      this.knowledge.markPending(gameId);
      this.prompts.endAttempt(accessRefreshFailedOutcome);
      return;
    }
    await Promise.all([
      refreshTournamentSchedule(this.queryClient),
      this.queryClient.invalidateQueries({ queryKey: tournamentHistoryQueryKey }),
    ]);
    if (!isCurrent()) return;
    // The retry comes last, so that the wish runs on refreshed lists.
    this.context.operations.requestLobbyUpdate();
    this.prompts.retryActive();
  }
}
