import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../../core/controller/ControllerContext';
import type { AccessSession } from '../AccessSession';
import type { AccessChecks } from '../knowledge/AccessChecks';
import type { AccessKnowledge } from '../knowledge/AccessKnowledge';
import {
  accessRefreshFailedOutcome,
  getAccessErrorOutcome,
  isAccessGrantedCode,
  tournamentAccessCodeOutcomes,
} from '../server/accessOutcomes';
import { refreshTournamentSchedule, tournamentHistoryQueryKey } from '../server/accessQueries';
import { submitTournamentUnlock } from '../server/accessRequests';
import type { PasswordChallenge } from './PasswordChallenge';
import type { PasswordPrompts } from './PasswordPrompts';

/** So long an open tournament waits for the lists to say so, too. */
const LISTS_LIMIT_MS = 3000;

/**
 * Takes the player's password to the server, and does what has waited for it. No password is kept here. The player may
 * leave the question before the answer comes: then he gains access, and nothing opens.
 */
export class PasswordAttempts {
  /** The questions whose password is with the server. */
  private readonly running = new Set<PasswordChallenge>();
  private questions = new AbortController();

  constructor(
    private readonly context: ControllerContext,
    private readonly queryClient: QueryClient,
    private readonly session: AccessSession,
    private readonly knowledge: AccessKnowledge,
    private readonly checks: AccessChecks,
    private readonly prompts: PasswordPrompts,
  ) {
    session.atEnd(() => {
      this.questions.abort();
      this.questions = new AbortController();
      this.running.clear();
    });
  }

  isRunningFor(gameId: string): boolean {
    return [...this.running].some((challenge) => challenge.gameId === gameId);
  }

  readonly submitPassword = async (password: string): Promise<void> => {
    const challenge = this.prompts.getActive();
    if (!challenge || this.running.has(challenge)) return;
    if (!challenge.isCurrent()) {
      this.prompts.cancelActive();
      return;
    }
    const { signal } = this.questions;
    const isSessionCurrent = this.session.capture();
    this.running.add(challenge);
    this.prompts.startAttempt();
    try {
      await this.tryPassword(challenge, password, signal, isSessionCurrent);
    } catch (error) {
      if (isSessionCurrent()) this.prompts.endAttempt(challenge, getAccessErrorOutcome(error));
    } finally {
      this.running.delete(challenge);
    }
  };

  private async tryPassword(
    challenge: PasswordChallenge,
    password: string,
    signal: AbortSignal,
    isSessionCurrent: () => boolean,
  ): Promise<void> {
    const { gameId } = challenge;
    const { code, retryAfterMs } = await submitTournamentUnlock({ gameId, password, signal });
    if (!isSessionCurrent()) return;
    if (isAccessGrantedCode(code)) {
      await this.takeUp(challenge, isSessionCurrent);
      return;
    }
    // He may have got in since, with another attempt.
    if (this.prompts.getActive() !== challenge) return;
    this.knowledge.markPending(gameId);
    const outcome = tournamentAccessCodeOutcomes[code];
    this.prompts.endAttempt(challenge, outcome, outcome.rateLimited ? (retryAfterMs ?? 0) : null);
  }

  /** The password was right: first the lists are brought up to date, then everything goes on that still waits. */
  private async takeUp(challenge: PasswordChallenge, isSessionCurrent: () => boolean): Promise<void> {
    const { gameId } = challenge;
    const isOpen = await this.confirm(gameId);
    if (!isSessionCurrent()) return;
    if (!isOpen) {
      this.knowledge.markPending(gameId);
      this.prompts.endAttempt(challenge, accessRefreshFailedOutcome);
      return;
    }
    await this.refreshLists();
    if (!isSessionCurrent()) return;
    this.context.operations.requestLobbyUpdate();
    if (this.prompts.getActive()?.gameId === gameId) this.prompts.retryActive();
  }

  private async confirm(gameId: string): Promise<boolean> {
    if (this.knowledge.getAuthoritativeAccess(gameId) === true) return true;
    this.knowledge.markPending(gameId);
    return this.checks.isOpenNow(gameId).catch(() => false);
  }

  private async refreshLists(): Promise<void> {
    const { timers } = this.context;
    await new Promise<void>((resolve) => {
      const timer = timers.setTimeout(resolve, LISTS_LIMIT_MS);
      const settle = (): void => {
        timers.clearTimeout(timer);
        resolve();
      };
      void Promise.all([
        refreshTournamentSchedule(this.queryClient),
        this.queryClient.invalidateQueries({ queryKey: tournamentHistoryQueryKey }),
      ]).then(settle, settle);
    });
  }
}
