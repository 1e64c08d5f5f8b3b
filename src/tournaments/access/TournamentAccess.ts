/*
 * Keeps the revision and the prompt that the screens read, and joins the parts that know, ask,
 * prompt and hide. Hints from lists go into `knowledge`, and where they conflict with it `checks`
 * asks the server. A player's wish comes in through `runWithAccess`, a refusal by the server
 * through `handleAccessRequired`. Both may end in `ask`, which queues a challenge together with
 * the ways to go on and to give up. The end of the session and the end of the account each clear
 * their own share.
 */
import type { QueryClient } from '@tanstack/react-query';
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type {
  TournamentAccessHints,
  TournamentAccessKeeper,
  TournamentAccessObservation,
  TournamentAccessState,
} from '../../core/controller/tournamentAccess';
import { Store } from '../../store/Store';
import { tournamentScheduleQueryKey } from '../schedule/scheduleKeys';
import type { AccessSession } from './AccessSession';
import type { TournamentAccessChallengeControls, TournamentAccessChallengePayload } from './accessChallenge';
import { AccessChecks } from './knowledge/AccessChecks';
import { isTournamentAccessDenied } from './knowledge/accessDenial';
import { AccessKnowledge } from './knowledge/AccessKnowledge';
import { PasswordAttempts } from './password/PasswordAttempts';
import { toChallengeKey, type PasswordChallenge } from './password/PasswordChallenge';
import { PasswordPrompts } from './password/PasswordPrompts';
import { ProtectedData } from './redaction/ProtectedData';
import { getAccessErrorOutcome, tournamentAccessCodeOutcomes } from './server/accessOutcomes';
import { historyQueryKey, tournamentAccessQueryKeys } from './server/accessQueries';
import type { TournamentAccessIntent } from './TournamentAccessIntent';
import { WaitingNotices } from './WaitingNotices';

/**
 * Knows which tournaments are open to the player, and asks him for the passwords of the others. Whatever he wants
 * there waits for the answer.
 */
export class TournamentAccess extends Store<TournamentAccessState> implements TournamentAccessKeeper {
  readonly knowledge: AccessKnowledge;
  private readonly protectedData: ProtectedData;
  private readonly checks: AccessChecks;
  private readonly prompts: PasswordPrompts;
  private readonly attempts: PasswordAttempts;
  private readonly waiting: WaitingNotices;

  constructor(
    private readonly context: ControllerContext,
    private readonly queryClient: QueryClient,
    session: AccessSession,
  ) {
    super({ revision: 0, prompt: null });
    const now = (): number => context.timers.now();
    // Knowledge lies outside the store's state, so a changed number is what makes subscribers read
    // it again.
    const publishKnowledge = (): void => this.publish({ revision: this.state.revision + 1 });
    const knowledge = new AccessKnowledge({
      now,
      onChange: publishKnowledge,
      // `protectedData` needs the knowledge and is made after it, so it is looked up only when the
      // callback runs. A denial reported while the constructor still works would find nothing
      // here.
      onDenied: (denied) => this.protectedData.remove(denied),
      onDenialLifted: (gameId) => this.protectedData.giveBack(gameId),
    });
    // `dropPrompts` exists already, because field initializers run as soon as `super` returns. It
    // reads `attempts` only when called, and that is set further down.
    const checks = new AccessChecks(context, queryClient, session, knowledge, this.dropPrompts);
    const prompts = new PasswordPrompts(this.publishPrompt, now);
    this.knowledge = knowledge;
    this.protectedData = new ProtectedData(context, queryClient, knowledge);
    this.checks = checks;
    this.prompts = prompts;
    this.attempts = new PasswordAttempts(context, queryClient, session, knowledge, checks, prompts);
    this.waiting = new WaitingNotices(context, session);
    // The end of a session leaves `protectedData` as it is; `forgetPlayer` clears that as well.
    session.atEnd(this.forgetAnswers);
    context.lifetimes.account.atEnd(this.forgetPlayer);
  }

  readonly getKnownAccess = (gameId: string): boolean | undefined => this.knowledge.getKnownAccess(gameId);

  readonly getKnownProtection = (gameId: string): boolean | undefined => this.knowledge.getKnownProtection(gameId);

  readonly submitPassword = (password: string): Promise<void> => this.attempts.submitPassword(password);

  readonly cancelPrompt = (): void => this.prompts.cancelActive();

  // What lists, badges and tables say

  readonly observeTournament = ({ gameId, ...hints }: TournamentAccessObservation): void => {
    if (!gameId) return;
    if (this.knowledge.isJustOpened(gameId)) {
      // The list may be older than the server's word, or newer.
      if (hints.tournamentName) this.knowledge.observe(gameId, { tournamentName: hints.tournamentName });
      // The list's no isn't recorded here but only put to the server, so an old list can't lock
      // what was just opened.
      if (isTournamentAccessDenied(hints)) void this.checks.confirm(gameId);
      return;
    }
    const observation = this.knowledge.observe(gameId, hints);
    const { accessRequired, hasPasswordAccess, isPasswordProtected } = observation;
    const isPending = this.knowledge.isPending(gameId);
    if (accessRequired === true) {
      // A refusal that the server itself has given, with no question open, needs no further
      // question. A yes, an unknown or a pending state leads to a recheck.
      const isKnown = !isPending && this.knowledge.getAuthoritativeAccess(gameId) === false;
      if (!isKnown) this.recheck(gameId);
      return;
    }
    if (this.checks.isAsking(gameId)) return;
    // A listing needs both flags. With one of them unknown there is nothing to compare or to
    // remember.
    if (typeof isPasswordProtected !== 'boolean' || typeof hasPasswordAccess !== 'boolean') return;

    const listing = { gameId, isPasswordProtected, hasAccess: hasPasswordAccess, isRegistered: false };
    // If the server has said open and the list says protected without access, the server is asked
    // again and the listing isn't stored.
    if (this.knowledge.contradicts(listing)) this.recheck(gameId);
    else this.knowledge.rememberListing(listing);
  };

  /** A list calls it open. It may have been denied only for a question that was never answered. */
  doubtDenial(gameId: string): void {
    // A known no with nothing pending stands, whatever a list says. Otherwise the denial rests on
    // an unsettled question and may be asked about anew.
    const isOpenQuestion = this.knowledge.isPending(gameId) || this.knowledge.getKnownAccess(gameId) !== false;
    if (this.knowledge.isDenied(gameId) && isOpenQuestion && !this.checks.isAsking(gameId)) this.recheck(gameId);
  }

  /** The server seats nobody whom it refuses: the player may have been let in since, and sits there once it says so. */
  claimSeat(gameId: string, roomId: string): void {
    // Noted first, so that the seat is on record when the answer to the recheck comes.
    this.protectedData.noteSeat(gameId, roomId);
    this.recheck(gameId);
  }

  recheck(gameId: string): void {
    void this.checks.recheck(gameId);
  }

  // What the player wants

  /** Calls `proceed` once the tournament is open, else `cancel`. `proceed` says whether it did anything. */
  runWithAccess(intent: TournamentAccessIntent, proceed: () => boolean, cancel: () => void): void {
    if (!intent.isCurrent()) {
      cancel();
      return;
    }
    const { gameId } = intent;
    // What the wish says comes from the lists, which may not know yet that the tournament is open.
    if (!this.knowledge.isJustOpened(gameId)) {
      const { accessRequired } = this.knowledge.observe(gameId, hintsOf(intent));
      // This is the lists' word and not the server's, so it opens a question and isn't stored as
      // an answer.
      if (accessRequired === true) this.knowledge.markPending(gameId);
    }
    // A known no and an unknown are treated alike: both go through the check. With a known yes
    // `proceed` runs before this method returns.
    if (this.getKnownAccess(gameId) !== true) void this.checkAndRun(intent, proceed, cancel);
    else if (!proceed()) cancel();
  }

  private async checkAndRun(intent: TournamentAccessIntent, proceed: () => boolean, cancel: () => void): Promise<void> {
    const { gameId, isCurrent, kind, requestId, windowId } = intent;
    let isOpen = false;
    if (kind !== 'reconnectRoom') this.waiting.start(requestId, this.getName(gameId));
    try {
      isOpen = await this.checks.isOpen(gameId);
    } catch (error) {
      // He was at this table until the link broke. The server itself lets nobody back who may not be there.
      if (kind === 'reconnectRoom' && proceed()) return;
      // A wish that has gone stale fails silently, but its `cancel` is called all the same.
      if (isCurrent()) {
        this.knowledge.markPending(gameId);
        this.reportFailure(gameId, getAccessErrorOutcome(error).message);
      }
      cancel();
      return;
    } finally {
      // Runs on the early returns, too. A reconnect has started no notice, and `end` ignores a
      // request id that it doesn't know.
      this.waiting.end(requestId);
    }
    // The order decides who sees a prompt. A stale wish or a reconnect to a closed tournament is
    // cancelled without one, a click on a closed tournament gets one, and an open tournament whose
    // `proceed` returns false ends in `cancel`.
    if (!isCurrent() || (!isOpen && kind === 'reconnectRoom')) cancel();
    else if (!isOpen) this.ask({ gameId, requestId, windowId, retryAfterMs: null, retry: proceed, cancel, isCurrent });
    else if (!proceed()) cancel();
  }

  // What the server refuses

  handleAccessRequired(payload: TournamentAccessChallengePayload, controls: TournamentAccessChallengeControls): void {
    const { code, gameId, requestId } = payload;
    if (!controls.isCurrent()) {
      controls.cancel();
      return;
    }
    if (!requestId || controls.intentKind === 'reconnectRoom') {
      this.recheck(gameId);
      return;
    }
    // Another code, such as TOURNAMENT_NOT_FOUND, brings a message and no prompt.
    if (code !== 'PASSWORD_REQUIRED') {
      this.knowledge.markPending(gameId);
      this.reportFailure(gameId, tournamentAccessCodeOutcomes[code].message);
      return;
    }
    // Without a challenge or the leave to retry, a password would have nothing to resume.
    if (!payload.challenge || !payload.canRetryAfterUnlock) {
      this.recheck(gameId);
      controls.cancel();
      return;
    }
    this.knowledge.observe(gameId, hintsOf(payload));
    // Stored as an answer and not as a listing, since here the server itself has refused.
    this.knowledge.rememberAnswer({ gameId, isPasswordProtected: true, hasAccess: false, isRegistered: false });
    const { cancel, hasRetryableIntent, isCurrent, retryAfterUnlock, windowId } = controls;
    // With no wish to repeat the prompt still opens, and false reports that nothing was done after
    // it.
    const retry = hasRetryableIntent ? retryAfterUnlock : () => false;
    this.ask({ gameId, requestId, windowId, retryAfterMs: payload.retryAfterMs, retry, cancel, isCurrent });
  }

  private ask(challenge: Omit<PasswordChallenge, 'key' | 'tournamentName'>): void {
    const { gameId, requestId } = challenge;
    this.prompts.add({
      ...challenge,
      key: toChallengeKey(gameId, requestId),
      tournamentName: this.getName(gameId),
    });
  }

  private getName(gameId: string): string {
    return (
      this.knowledge.getObservation(gameId).tournamentName ??
      this.context.texts.t('Notifications:tournament.defaultName')
    );
  }

  private reportFailure(gameId: string, message = ''): void {
    this.context.operations.reportTournamentAccessFailure(gameId, message);
  }

  // What has become pointless

  retireIntent(gameId: string, requestId: string): void {
    // The wish may still wait for the check or already have its prompt, so both are ended.
    this.waiting.end(requestId);
    const key = toChallengeKey(gameId, requestId);
    this.prompts.cancelWhere((challenge) => challenge.key === key);
  }

  /**
   * `isCurrent` tells nobody when it turns false, so this has to be called after a change that can
   * make wishes stale.
   */
  readonly cancelObsoleteChallenges = (): void => this.prompts.cancelWhere((challenge) => !challenge.isCurrent());

  private readonly forgetAnswers = (): void => {
    this.knowledge.forgetAnswers();
    for (const queryKey of [tournamentScheduleQueryKey, historyQueryKey, tournamentAccessQueryKeys.all]) {
      // Fetches under way are cancelled before their entries go, so that no answer for the old
      // session comes in behind the removal.
      void this.queryClient.cancelQueries({ queryKey });
      this.queryClient.removeQueries({ queryKey });
    }
    this.prompts.cancelWhere(() => true);
  };

  /** What one player may not see is nothing to the next. */
  readonly forgetPlayer = (): void => {
    this.knowledge.clear();
    this.protectedData.clear();
  };

  /** The tournament is open without a password. One that is on its way has its own say. */
  private readonly dropPrompts = (gameId: string): void => {
    if (!this.attempts.isRunningFor(gameId)) this.prompts.cancelWhere((challenge) => challenge.gameId === gameId);
  };

  private readonly publishPrompt = (): void => this.publish({ prompt: this.prompts.describe() });

  private publish(change: Partial<TournamentAccessState>): void {
    this.replace({ ...this.state, ...change });
  }
}

/** Only what is said: an open question must not hide an earlier answer. */
function hintsOf(source: TournamentAccessHints): TournamentAccessHints {
  const { accessCode, accessRequired, hasPasswordAccess, isPasswordProtected, tournamentName } = source;
  const hints = { accessCode, accessRequired, hasPasswordAccess, isPasswordProtected, tournamentName };
  // Only undefined is dropped, while false and null stay: an undefined `accessRequired` beside the
  // name 'Owl' leaves just the name.
  return Object.fromEntries(Object.entries(hints).filter(([, value]) => value !== undefined));
}
