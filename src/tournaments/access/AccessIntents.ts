import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { TournamentOperations } from '../../core/controller/operations';
import type {
  TournamentAccessHints,
  TournamentAccessKind,
  TournamentAccessRequest,
} from '../../core/controller/tournamentAccess';
import { toText } from '../../protocol/values';
import type { AccessGate } from './AccessGate';
import type { AccessSession } from './AccessSession';
import { describeAccessMessage } from './server/describeAccessMessage';
import type { TournamentAccess } from './TournamentAccess';
import type { TournamentAccessIntent } from './TournamentAccessIntent';

/** So many wishes at a time; beyond that the oldest are given up. */
export const MAX_INTENTS = 500;
/** So long a wish waits for the server's answer, unless the server has said that it takes a while. */
const ANSWER_LIMIT_MS = 300_000;
const FAILURE_NOTICE_MS = 6000;

/** The server itself has offered what the player buys. */
const offeredKinds: readonly TournamentAccessKind[] = ['rebuy', 'addon'];

/** What the server has been asked. */
export interface SentIntent {
  send(requestId: string): void;
  /** Gives the wish up when no answer comes. Null: it waits as long as it takes. */
  timer: unknown;
  /** The player is being asked for the password. */
  isChallenged: boolean;
}

export interface OpenIntent {
  intent: TournamentAccessIntent;
  /** Session and screen are the same, whatever has become of the wish. */
  isWanted(): boolean;
  /** Tells the caller that nothing comes of it; once. */
  cancel(): void;
  /** False once it is done or given up. */
  isAlive: boolean;
  sent: SentIntent | null;
}

/** Everything that the player wants at tournaments and that is not settled yet. It ends with the session. */
export class AccessIntents implements Partial<TournamentOperations> {
  /** By request id. */
  private readonly intents = new Map<string, OpenIntent>();

  constructor(
    private readonly context: ControllerContext,
    private readonly session: AccessSession,
    private readonly access: TournamentAccess,
    private readonly gate: AccessGate,
  ) {
    context.lifetimes.table.atEnd((roomId) => this.invalidateTournamentAccessUiIntents(roomId));
    session.atEnd(() => {
      for (const open of this.intents.values()) this.giveUp(open);
    });
  }

  readonly guardTournamentIntent = (
    request: TournamentAccessRequest,
    action: () => void,
    cancel?: () => void,
  ): string | null =>
    this.start(request, cancel, (open) => {
      this.settle(open);
      action();
    });

  readonly sendWithTournamentAccess = (
    request: TournamentAccessRequest,
    send: (requestId: string) => void,
    cancel?: () => void,
  ): string | null => this.start(request, cancel, (open) => this.send(open, send));

  readonly reportTournamentAccessFailure = (gameId: string, message: string): void => {
    const { operations, texts } = this.context;
    const { tournamentName = texts.t('Notifications:tournament.defaultName') } = this.getHints(gameId);
    operations.tell({
      message: `${tournamentName}: ${describeAccessMessage(message, texts.t)}`,
      variant: 'error',
      autoHideDuration: FAILURE_NOTICE_MS,
      urgency: 'important',
    });
  };

  readonly cancelTournamentAccessUiIntent = (requestId: string, gameId: string): void => {
    const open = this.intents.get(requestId);
    if (open?.intent.gameId === gameId) this.withdraw(open);
    this.access.retireIntent(gameId, requestId);
  };

  readonly invalidateTournamentAccessUiIntents = (roomId?: string, gameId?: string): void => {
    for (const { intent } of this.intents.values()) {
      const isMeant = (!roomId || intent.roomId === roomId) && (!gameId || intent.gameId === gameId);
      if (isMeant) this.cancelTournamentAccessUiIntent(intent.requestId, intent.gameId);
    }
    this.access.cancelObsoleteChallenges();
  };

  findSent(requestId: string | null): OpenIntent | null {
    const open = this.intents.get(requestId ?? '');
    return open?.sent ? open : null;
  }

  /** The password was given: the same message goes out once more, under a new id. */
  retry(open: OpenIntent): boolean {
    const { intent, sent } = open;
    if (!sent || intent.retryAttempt > 0 || !intent.isCurrent()) return false;
    const requestId = this.createRequestId();
    if (!requestId) return false;
    this.settle(open);
    const { cancel, isWanted } = open;
    const next = this.add({ ...intent, isCurrent: isWanted, hasPasswordAccess: true }, requestId, cancel, 1);
    this.send(next, sent.send);
    return true;
  }

  settle(open: OpenIntent): void {
    open.isAlive = false;
    this.stopTimer(open);
    this.intents.delete(open.intent.requestId);
  }

  giveUp(open: OpenIntent): void {
    const wasAlive = open.isAlive;
    this.settle(open);
    if (wasAlive) open.cancel();
  }

  /** It waits for a person, or for a server that has said that it takes a while. */
  stopTimer({ sent }: OpenIntent): void {
    if (!sent) return;
    this.context.timers.clearTimeout(sent.timer);
    sent.timer = null;
  }

  private start(
    request: TournamentAccessRequest,
    cancel: (() => void) | undefined,
    run: (open: OpenIntent) => void,
  ): string | null {
    const { gameId, requestId: formerId = '' } = request;
    const former = this.intents.get(formerId);
    if (former && this.repeat(former)) return formerId;
    const isOver = former !== undefined || this.context.names.requests.isAnswered(formerId);
    const openId = isOver ? '' : formerId;
    const requestId = gameId ? openId || this.createRequestId() : null;
    if (!requestId) {
      cancel?.();
      return null;
    }
    const open = this.add(request, requestId, () => cancel?.(), 0);
    const { intent } = open;
    const proceed = (): boolean => {
      if (open.sent || !intent.isCurrent()) return false;
      run(open);
      return true;
    };
    const giveUp = (): void => this.giveUp(open);
    // Wherever he plays he has been let in.
    const isInvited = offeredKinds.includes(intent.kind) || this.gate.isSeatedIn(intent.gameId);
    if (!isInvited) this.access.runWithAccess(intent, proceed, giveUp);
    else if (!proceed()) giveUp();
    return requestId;
  }

  /** Under the same id the server does it once. False when it has to begin anew. */
  private repeat(open: OpenIntent): boolean {
    const { gameId, requestId, windowId } = open.intent;
    if (open.sent && !open.sent.isChallenged) {
      open.sent.send(requestId);
      return true;
    }
    if (windowId === this.context.windows.getPlayersWindowId()) return true;
    // He may be asked for the password in a window at which he no longer looks.
    this.cancelTournamentAccessUiIntent(requestId, gameId);
    return false;
  }

  private add(
    request: TournamentAccessRequest,
    requestId: string,
    cancel: () => void,
    retryAttempt: 0 | 1,
  ): OpenIntent {
    if (this.intents.size >= MAX_INTENTS) {
      const [oldest] = this.intents.values();
      this.access.retireIntent(oldest!.intent.gameId, oldest!.intent.requestId);
      this.giveUp(oldest!);
    }
    const isSessionCurrent = this.session.capture();
    const isWanted = (): boolean => isSessionCurrent() && isWantedByCaller(request);
    const open: OpenIntent = {
      intent: {
        ...this.getHints(request.gameId),
        ...request,
        requestId,
        windowId: this.context.windows.getPlayersWindowId(),
        retryAttempt,
        isCurrent: () => open.isAlive && isWanted(),
      },
      isWanted,
      cancel,
      isAlive: true,
      sent: null,
    };
    this.intents.set(requestId, open);
    return open;
  }

  private send(open: OpenIntent, send: SentIntent['send']): void {
    const { gameId, requestId } = open.intent;
    this.context.names.requests.nameTournament(requestId, gameId);
    open.sent = {
      send,
      timer: this.context.timers.setTimeout(() => this.giveUp(open), ANSWER_LIMIT_MS),
      isChallenged: false,
    };
    send(requestId);
  }

  /** Nobody waits for it any more. What has been sent can still be answered. */
  private withdraw(open: OpenIntent): void {
    if (!open.sent || open.sent.isChallenged) {
      this.giveUp(open);
      return;
    }
    if (!open.isAlive) return;
    open.isAlive = false;
    open.cancel();
  }

  private createRequestId(): string | null {
    try {
      return this.context.createUuid();
    } catch {
      return null;
    }
  }

  private getHints(gameId: string): TournamentAccessHints {
    const { registeredTournaments, tournaments, upcomingTournaments } = this.context.model.getState().lobbyTournament;
    const record = [...tournaments, ...(upcomingTournaments ?? []), ...(registeredTournaments ?? [])].find(
      (listed) => this.context.names.findTournament(listed) === gameId,
    );
    if (!record) return {};
    const { accessCode, accessRequired, hasPasswordAccess, isPasswordProtected, name } = record;
    return {
      tournamentName: toText(name) ?? undefined,
      isPasswordProtected,
      hasPasswordAccess,
      accessRequired: accessRequired === true || undefined,
      accessCode,
    };
  }
}

function isWantedByCaller(request: TournamentAccessRequest): boolean {
  try {
    return request.isCurrent?.() !== false;
  } catch {
    return false;
  }
}
