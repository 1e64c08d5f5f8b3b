import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type {
  TournamentAccessHints,
  TournamentAccessKeeper,
  TournamentAccessObservation,
  TournamentAccessState,
} from '../../core/controller/tournamentAccess';
import type {
  TournamentAccessChallengeControls,
  TournamentAccessChallengePayload,
  TournamentAccessIntent,
} from './accessIntent';
import { AccessKnowledge } from './AccessKnowledge';
import {
  accessRefreshFailedOutcome,
  getAccessErrorOutcome,
  isAccessGrantedCode,
  tournamentAccessCodeOutcomes,
} from './accessOutcomes';
import {
  historyQueryKey,
  refetchTournamentAccessStatus,
  refreshTournamentSchedule,
  tournamentAccessQueryKeys,
  tournamentAccessStatusQuery,
  tournamentHistoryQueryKey,
} from './accessQueries';
import { submitTournamentUnlock } from './accessRequests';
import {
  decideListingAccess,
  toChallengeKey,
  tournamentStatusAllowsAccess,
  type TournamentAccessStatusRecord,
} from './accessRules';
import { PasswordPrompts, type PasswordChallenge } from './PasswordPrompts';
import { tournamentScheduleQueryKey } from '../schedule/scheduleKeys';

const DEFAULT_NAME = 'Tournament';

/**
 * Knows which tournaments are open to the player, and asks him for the passwords of the others. Whatever he wants
 * there waits for the answer. No password is kept: it goes from the field into its one request.
 */
export class TournamentAccess implements TournamentAccessKeeper {
  private readonly context: ControllerContext;
  private readonly queryClient: QueryClient;
  private readonly knowledge: AccessKnowledge;
  private readonly prompts: PasswordPrompts;
  private readonly checks = new Map<string, Promise<TournamentAccessStatusRecord>>();
  /** Tournaments that are checked because somebody has said that they are locked. */
  private readonly rechecks = new Set<string>();
  private readonly listeners = new Set<() => void>();
  private state: TournamentAccessState = { revision: 0, prompt: null };
  private unlock: AbortController | null = null;

  constructor(context: ControllerContext, queryClient: QueryClient) {
    this.context = context;
    this.queryClient = queryClient;
    const now = (): number => context.timers.now();
    const publishKnowledge = (): void => this.publish({ revision: this.state.revision + 1 });
    this.knowledge = new AccessKnowledge(context.operations, publishKnowledge, now);
    this.prompts = new PasswordPrompts(this.publishPrompt, now);
  }

  readonly getState = (): TournamentAccessState => this.state;

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  readonly getKnownAccess = (gameId: string): boolean | undefined => this.knowledge.getKnownAccess(gameId);

  readonly getAuthoritativeAccess = (gameId: string): boolean | undefined =>
    this.knowledge.getAuthoritativeAccess(gameId);

  readonly getKnownProtection = (gameId: string): boolean | undefined => this.knowledge.getKnownProtection(gameId);

  // What lists, badges and tables say

  readonly observeTournament = ({ gameId, ...hints }: TournamentAccessObservation): void => {
    if (!gameId || this.knowledge.isJustOpened(gameId)) return;
    const observation = this.knowledge.observe(gameId, hints);
    const { accessRequired, hasPasswordAccess, isPasswordProtected } = observation;
    if (accessRequired === true) {
      const isKnownLocked = !this.knowledge.isPending(gameId) && this.getAuthoritativeAccess(gameId) === false;
      if (!isKnownLocked) void this.recheck(gameId);
      return;
    }
    if (typeof isPasswordProtected !== 'boolean' || typeof hasPasswordAccess !== 'boolean') return;

    const listing = { gameId, isPasswordProtected, hasAccess: hasPasswordAccess, isRegistered: false };
    const decision = decideListingAccess(
      this.knowledge.getStatus(gameId),
      listing,
      this.knowledge.isPending(gameId),
    );
    if (decision === 'remember') this.knowledge.rememberListing(listing);
    if (decision === 'verify') void this.recheck(gameId);
  };

  /** Until the server has answered, the tournament counts as locked. If it is open, the lists are read anew. */
  private async recheck(gameId: string): Promise<void> {
    this.knowledge.markPending(gameId);
    if (this.rechecks.has(gameId)) return;
    this.rechecks.add(gameId);
    const isCurrent = this.context.operations.captureTournamentAccessSession();
    const status = await this.verify(gameId).catch(() => null);
    if (!isCurrent()) return;
    this.rechecks.delete(gameId);
    if (!status || !tournamentStatusAllowsAccess(status)) return;
    void refreshTournamentSchedule(this.queryClient);
    this.context.operations.requestLobbyUpdate();
  }

  // What the player wants

  /** Calls `proceed` once the tournament is open, else `cancel`. `proceed` says whether it did anything. */
  runWithAccess(intent: TournamentAccessIntent, proceed: () => boolean, cancel: () => void): void {
    if (!intent.isCurrent()) {
      cancel();
      return;
    }
    const { gameId } = intent;
    const { accessRequired } = this.knowledge.observe(gameId, hintsOf(intent));
    if (accessRequired === true) this.knowledge.markPending(gameId);
    if (this.getKnownAccess(gameId) !== true) void this.checkAndRun(intent, proceed, cancel);
    else if (!proceed()) cancel();
  }

  private async checkAndRun(
    intent: TournamentAccessIntent,
    proceed: () => boolean,
    cancel: () => void,
  ): Promise<void> {
    const { gameId, isCurrent, kind, requestId } = intent;
    let isOpen: boolean;
    try {
      isOpen = tournamentStatusAllowsAccess(await this.verify(gameId));
    } catch (error) {
      if (isCurrent()) {
        this.knowledge.markPending(gameId);
        if (kind !== 'reconnectRoom') this.reportFailure(gameId, getAccessErrorOutcome(error).message);
      }
      cancel();
      return;
    }
    if (!isCurrent() || (!isOpen && kind === 'reconnectRoom')) cancel();
    else if (!isOpen) this.ask({ gameId, requestId, retryAfterMs: null, retry: proceed, cancel, isCurrent });
    else if (!proceed()) cancel();
  }

  /** One question at a time for each tournament. */
  private verify(gameId: string): Promise<TournamentAccessStatusRecord> {
    const running = this.checks.get(gameId);
    if (running) return running;
    const check = this.fetchStatus(gameId).finally(() => {
      if (this.checks.get(gameId) === check) this.checks.delete(gameId);
    });
    this.checks.set(gameId, check);
    return check;
  }

  private async fetchStatus(gameId: string): Promise<TournamentAccessStatusRecord> {
    const isCurrent = this.context.operations.captureTournamentAccessSession();
    const status = await this.queryClient.fetchQuery(tournamentAccessStatusQuery({ gameId, accountId: this.accountId }));
    if (!isCurrent()) throw new Error('Tournament access session changed. Please try again.');
    this.rememberAnswer(status);
    return status;
  }

  private rememberAnswer(status: TournamentAccessStatusRecord): void {
    this.knowledge.rememberAnswer(status);
    // While a password is on its way, what waits for it is done when the lists are up to date.
    const isUnlocking = this.unlock !== null && this.prompts.getActive()?.gameId === status.gameId;
    if (!tournamentStatusAllowsAccess(status) || isUnlocking) return;
    this.prompts.cancelWhere(({ gameId }) => gameId === status.gameId);
  }

  // What the server refuses

  handleAccessRequired(payload: TournamentAccessChallengePayload, controls: TournamentAccessChallengeControls): void {
    const { code, gameId, requestId } = payload;
    if (!controls.isCurrent()) {
      controls.cancel();
      return;
    }
    if (!requestId || controls.intentKind === 'reconnectRoom') {
      void this.recheck(gameId);
      return;
    }
    if (code !== 'PASSWORD_REQUIRED') {
      this.knowledge.markPending(gameId);
      this.reportFailure(gameId, tournamentAccessCodeOutcomes[code].message);
      return;
    }
    if (!payload.challenge || !payload.canRetryAfterUnlock) {
      void this.recheck(gameId);
      controls.cancel();
      return;
    }
    this.knowledge.observe(gameId, hintsOf(payload));
    this.knowledge.rememberAnswer({ gameId, isPasswordProtected: true, hasAccess: false, isRegistered: false });
    const { cancel, hasRetryableIntent, isCurrent, retryAfterUnlock } = controls;
    const retry = hasRetryableIntent ? retryAfterUnlock : () => false;
    this.ask({ gameId, requestId, retryAfterMs: payload.retryAfterMs, retry, cancel, isCurrent });
  }

  private ask(challenge: Omit<PasswordChallenge, 'key' | 'tournamentName'>): void {
    const { gameId, requestId } = challenge;
    const { tournamentName = DEFAULT_NAME } = this.knowledge.getObservation(gameId);
    this.prompts.add({ ...challenge, key: toChallengeKey(gameId, requestId), tournamentName });
  }

  private reportFailure(gameId: string, message = ''): void {
    this.context.operations.reportTournamentAccessFailure(gameId, message);
  }

  // The password

  readonly submitPassword = async (password: string): Promise<void> => {
    const active = this.prompts.getActive();
    if (!active || this.unlock) return;
    if (!active.isCurrent()) {
      this.prompts.cancelActive();
      return;
    }
    const unlock = (this.unlock = new AbortController());
    const isSessionCurrent = this.context.operations.captureTournamentAccessSession();
    const isCurrent = (): boolean =>
      this.unlock === unlock && isSessionCurrent() && this.prompts.getActive() === active && active.isCurrent();
    this.prompts.startAttempt();
    try {
      await this.tryPassword(active, password, unlock.signal, isCurrent);
    } catch (error) {
      if (isCurrent()) this.prompts.endAttempt(getAccessErrorOutcome(error));
    } finally {
      if (this.unlock === unlock) this.unlock = null;
    }
  };

  private async tryPassword(
    { gameId }: PasswordChallenge,
    password: string,
    signal: AbortSignal,
    isCurrent: () => boolean,
  ): Promise<void> {
    const { code, retryAfterMs } = await submitTournamentUnlock({ gameId, password, signal });
    if (!isCurrent()) return;
    this.knowledge.markPending(gameId);
    if (!isAccessGrantedCode(code)) {
      const outcome = tournamentAccessCodeOutcomes[code];
      this.prompts.endAttempt(outcome, outcome.rateLimited ? (retryAfterMs ?? 0) : null);
      return;
    }
    const isOpen = await this.refreshStatus(gameId, isCurrent);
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
    this.context.operations.requestLobbyUpdate();
    this.prompts.retryActive();
  }

  /** The server's word after the password was accepted. */
  private async refreshStatus(gameId: string, isCurrent: () => boolean): Promise<boolean> {
    try {
      const status = await refetchTournamentAccessStatus(this.queryClient, { gameId, accountId: this.accountId });
      if (isCurrent()) this.rememberAnswer(status);
      return tournamentStatusAllowsAccess(status);
    } catch {
      return false;
    }
  }

  readonly cancelPrompt = (): void => this.prompts.cancelActive();

  retireIntent(gameId: string, requestId: string): void {
    const key = toChallengeKey(gameId, requestId);
    this.prompts.cancelWhere((challenge) => challenge.key === key);
  }

  cancelObsoleteChallenges(): void {
    this.prompts.cancelWhere((challenge) => !challenge.isCurrent());
  }

  /** The session is over: what one player could see is nothing to the next. */
  reset(): void {
    this.endUnlock();
    this.checks.clear();
    this.rechecks.clear();
    this.knowledge.clear();
    for (const queryKey of [tournamentScheduleQueryKey, historyQueryKey, tournamentAccessQueryKeys.all]) {
      void this.queryClient.cancelQueries({ queryKey });
      this.queryClient.removeQueries({ queryKey });
    }
    this.prompts.cancelWhere(() => true);
  }

  private get accountId(): string {
    return this.context.model.getState().user.id;
  }

  private readonly publishPrompt = (): void => {
    const prompt = this.prompts.describe();
    // Another question ends the attempt at the former one.
    if (prompt?.key !== this.state.prompt?.key) this.endUnlock();
    this.publish({ prompt });
  };

  private endUnlock(): void {
    this.unlock?.abort();
    this.unlock = null;
  }

  private publish(change: Partial<TournamentAccessState>): void {
    this.state = { ...this.state, ...change };
    for (const listener of this.listeners) listener();
  }
}

/** Only what is said: an open question must not hide an earlier answer. */
function hintsOf(source: TournamentAccessHints): TournamentAccessHints {
  const { accessCode, accessRequired, hasPasswordAccess, isPasswordProtected, tournamentName } = source;
  const hints = { accessCode, accessRequired, hasPasswordAccess, isPasswordProtected, tournamentName };
  return Object.fromEntries(Object.entries(hints).filter(([, value]) => value !== undefined));
}
