/*
 * Turns the server's messages about tournament wishes into steps on the wishes that AccessIntents
 * holds. A demand for access is checked, matched to its sent wish and passed to TournamentAccess
 * with controls for retrying or cancelling. A protocol result grants access, stops the timer or
 * settles the wish. The two ways share the registry of handled challenges: if a demand has
 * announced that a final result is still to come, that result is kept quiet when it arrives. The
 * registry is emptied when the session ends.
 */
import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import type { TournamentAccessProtocolResult } from '../../core/controller/tournamentAccess';
import { codeOf, readOutcome } from '../../core/controller/outcomes';
import { toFiniteNumber, toIdentifier, toRecord, toText, type JsonRecord } from '../../protocol/values';
import type { TournamentAccessChallengeControls, TournamentAccessChallengePayload } from './accessChallenge';
import { MAX_INTENTS, type AccessIntents, type OpenIntent } from './AccessIntents';
import type { AccessSession } from './AccessSession';
import { TournamentAccessChallengeRegistry } from './ChallengeRegistry';
import type { TournamentAccess } from './TournamentAccess';

const MAX_ID_LENGTH = 256;
const challengeCodes: readonly unknown[] = ['PASSWORD_REQUIRED', 'ACCESS_CONFIGURATION_ERROR', 'TOURNAMENT_NOT_FOUND'];
/**
 * Only a demand from one of these sources may come without a request id.
 */
const ownChecks: readonly unknown[] = ['loginReconnect', 'playerSatConfirmed'];
/** These name the tournament as tables do; their `gameId` is the hand's. */
const tableEvents: readonly string[] = [
  'joinSuccessful',
  'joinFailed',
  'rejoinSuccessful',
  'rejoinFailed',
  'joinInClient',
];

/** What the server says to wishes at tournaments: that it needs a password first, or what came of them. */
export class AccessReplies implements Partial<TournamentOperations> {
  private readonly handled = new TournamentAccessChallengeRegistry(MAX_INTENTS);

  constructor(
    private readonly context: ControllerContext,
    private readonly session: AccessSession,
    private readonly access: TournamentAccess,
    private readonly intents: AccessIntents,
  ) {
    session.atEnd(() => this.handled.clear());
  }

  readonly handleTournamentAccessRequired = (data: unknown): void => {
    const { model, operations } = this.context;
    const payload = readChallenge(toRecord(data));
    if (!payload || !model.getState().user.authenticated) {
      console.warn('[tournament-access] Ignored malformed accessRequired event.');
      return;
    }
    const { gameId, requestId, terminal } = payload;
    const open = this.intents.findSent(requestId ?? null);
    // An id that belongs to no sent wish, or to one for another tournament, ends here. Demands
    // without an id go on with no wish attached.
    if (requestId && open?.intent.gameId !== gameId) return;
    // A demand that is not final expects a separate result under the same id; this note lets that
    // result be recognised.
    if (requestId && !this.handled.remember({ gameId, requestId, pairedTerminalExpected: !terminal })) return;

    const isRetryable = payload.challenge && payload.canRetryAfterUnlock;
    const isChallenged = isRetryable && open?.intent.kind !== 'reconnectRoom' && open?.intent.isCurrent() === true;
    // The wish is kept for a retry only if the caller still wants it. The timer stops because a
    // person may take longer than the answer limit.
    if (isChallenged) {
      open.sent!.isChallenged = true;
      this.intents.stopTimer(open);
      operations.clearProtectedTournamentData(gameId, 'confirmed');
    }
    const tournamentName = open?.intent.tournamentName;
    this.access.handleAccessRequired({ ...payload, tournamentName }, this.createControls(payload, open));
    // Giving up comes last, since it makes the wish's `isCurrent` false, and the controls just
    // handed over use that same function.
    if (open && !isChallenged) this.intents.giveUp(open);
  };

  readonly handleTournamentAccessProtocolResult = (event: string, data: unknown): TournamentAccessProtocolResult => {
    const result = toRecord(data);
    const requestId = toIdentifier(result.requestId);
    const outcome = readOutcome(event, result);
    const terminal = outcome !== 'pending';
    const open = this.intents.findSent(requestId);
    const gameId = open?.intent.gameId ?? this.findTournament(event, data);
    // For example, a demand with `terminal: false` is followed by `joinFailed` under the same id:
    // the result is final, but both feedback and cleanup are suppressed.
    const isAnsweredByPrompt = this.handled.find(requestId, gameId)?.pairedTerminalExpected === true;

    // A wish that was withdrawn or belongs to an ended session grants nothing, even if the server
    // reports success.
    const isGranted = outcome === 'done' && open?.intent.isCurrent();
    if (isGranted) this.context.operations.setTournamentAccessAuthority(gameId!, true);
    if (open && !terminal) this.intents.stopTimer(open);
    // A challenged wish stays open past its final result, because `retry` still needs its send
    // function. Settling does not call the caller's cancel.
    if (open && terminal && !open.sent?.isChallenged) this.intents.settle(open);
    // Nobody has asked him for it, since a list had called the tournament open. The next click will.
    if (gameId && codeOf(result) === 'PASSWORD_REQUIRED' && !isAnsweredByPrompt) this.access.recheck(gameId);
    return { terminal, suppressUserFeedback: isAnsweredByPrompt, suppressCleanup: isAnsweredByPrompt };
  };

  /**
   * Needed only when no sent wish matches the answer and so names the tournament.
   */
  private findTournament(event: string, answer: unknown): string | null {
    const { names } = this.context;
    const isAboutTable = tableEvents.includes(event);
    return isAboutTable ? names.findTournamentOfTable(answer) : names.findTournament(answer);
  }

  private createControls(
    { canRetryAfterUnlock }: TournamentAccessChallengePayload,
    open: OpenIntent | null,
  ): TournamentAccessChallengeControls {
    // With no wish there is nothing to repeat or cancel, and the prompt stays current as long as
    // the session does.
    if (!open) {
      const isCurrent = this.session.capture();
      return { isCurrent, windowId: null, hasRetryableIntent: false, retryAfterUnlock: () => false, cancel: () => {} };
    }
    const { intent } = open;
    // A repeated wish carries retryAttempt 1, so a second demand for the password offers no
    // further retry.
    return {
      isCurrent: intent.isCurrent,
      intentKind: intent.kind,
      windowId: intent.windowId,
      hasRetryableIntent: canRetryAfterUnlock && intent.retryAttempt === 0,
      retryAfterUnlock: () => this.intents.retry(open),
      cancel: () => this.intents.giveUp(open),
    };
  }
}

/** Null when it is not what the server may say. */
function readChallenge(data: JsonRecord): TournamentAccessChallengePayload | null {
  const { canRetryAfterUnlock, challenge, code, terminal } = data;
  const gameId = readId(data.gameId);
  // The key itself must be absent: a `requestId` that is present but null or undefined rules out
  // an own check, and the message is then refused for want of an id.
  const isOwnCheck = !('requestId' in data) && ownChecks.includes(data.source) && terminal === false;
  const requestId = isOwnCheck ? null : readId(data.requestId);
  if (!gameId || (!requestId && !isOwnCheck) || !challengeCodes.includes(code) || typeof terminal !== 'boolean') {
    return null;
  }
  // An own check may leave out both flags, which then count as false; any other demand must state
  // them as booleans.
  const isComplete = typeof challenge === 'boolean' && typeof canRetryAfterUnlock === 'boolean';
  if (!isComplete && !isOwnCheck) return null;

  // Other codes cannot lead to a password prompt or a retry, whatever the flags say.
  const isPasswordAsked = code === 'PASSWORD_REQUIRED';
  // A negative delay becomes 0, so -50 gives 0, while null stays null.
  const delayMs = toFiniteNumber(data.retryAfterMs);
  return {
    gameId,
    requestId: requestId ?? undefined,
    code: code as TournamentAccessChallengePayload['code'],
    terminal,
    challenge: isPasswordAsked && challenge === true,
    canRetryAfterUnlock: isPasswordAsked && canRetryAfterUnlock === true,
    retryAfterMs: delayMs === null ? null : Math.max(0, delayMs),
  };
}

/**
 * An id of 256 characters passes, one of 257 does not. Blank ids are refused, but an accepted id
 * is not trimmed here, so that it still matches the stored one.
 */
function readId(value: unknown): string | null {
  const id = toText(value);
  return id && id.length <= MAX_ID_LENGTH && id.trim() ? id : null;
}
