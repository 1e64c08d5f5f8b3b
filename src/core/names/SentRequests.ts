import { toIdentifier, toRecord, type JsonRecord } from '../../protocol/values';
import { keepNewest } from '../../store/keepNewest';
import { isRebuyFailure, readOutcome } from '../controller/outcomes';
import type { Lifetimes } from '../Lifetimes';
import { canAnswer, isAnswer, isAtTable, isPurchase, isRemembered } from './answers';
import type { KnownNames } from './KnownNames';

/** What the client has asked of the server, and about whom. */
export interface SentRequest {
  /** Such as "tournament/addPlayer". */
  readonly kind: string;
  readonly requestId?: string;
  readonly roomId?: string;
  /** Of the tournament. */
  readonly gameId?: string;
}

interface KnownRequest extends SentRequest {
  isSameLink(): boolean;
  /** So many answers are still to come: one for each time that it was sent. */
  awaited: number;
  /** The server has decided. Whoever asks for the same again asks under another id. */
  isAnswered: boolean;
  /** What he wanted has come about by itself. */
  isSettled: boolean;
}

const MAX_REQUESTS = 500;

/**
 * Whose answer is it? Many answers don't say so. But the server answers each message once and in order. So whatever the
 * client asks is written down here when it goes out, and every answer passes here before anybody reads it. Who reads one
 * hears from `findRequest` what it answers.
 *
 * - An answer that names its request belongs to that one.
 * - One that doesn't belongs to the oldest request of its kind and place that waits for an answer on this link, and only
 *   then to one from before.
 * - One that nobody waits for settles nothing.
 *
 * Money at cash tables needs none of this: only one purchase is open at a time, and the answer is about that one
 * (`cash/unanswered/`).
 */
export class SentRequests {
  /** In the order in which they went out. */
  private requests: readonly KnownRequest[] = [];
  /** By request id: tournaments that the requests themselves don't name. */
  private readonly tournaments = new Map<string, string>();
  private readonly answered = new WeakMap<object, KnownRequest>();
  private readonly repeated = new WeakSet<object>();

  constructor(
    private readonly names: KnownNames,
    private readonly lifetimes: Lifetimes,
  ) {
    lifetimes.account.atEnd(() => {
      this.requests = [];
      this.tournaments.clear();
    });
  }

  // What is asked

  /** Hears of each message that goes out. */
  readonly noteMessage = (type: string, event: string, data: unknown): void => {
    const kind = `${type}/${event}`;
    if (!isRemembered(kind)) return;
    const message = toRecord(data);
    const requestId = toIdentifier(message.requestId) ?? undefined;
    const former = requestId ? this.find(requestId) : undefined;
    const request: KnownRequest = {
      kind,
      requestId,
      roomId: toIdentifier(message.roomId) ?? undefined,
      gameId: toIdentifier(message.gameId) ?? this.tournaments.get(requestId ?? ''),
      isSameLink: this.lifetimes.link.capture(),
      awaited: (former?.isSameLink() ? former.awaited : 0) + 1,
      isAnswered: false,
      isSettled: false,
    };
    // Sent again, it is asked for now.
    this.requests = [...this.requests.filter((other) => other !== former), request].slice(-MAX_REQUESTS);
  };

  /** Before the request goes out: at which tournament it is for, though it may name only a table. */
  nameTournament(requestId: string, gameId: string): void {
    this.tournaments.set(requestId, gameId);
    keepNewest(this.tournaments, MAX_REQUESTS);
  }

  /** What he wanted has come about by itself. Its answer may still come, or never. */
  settle(isMeant: (request: SentRequest) => boolean): void {
    for (const request of this.requests.filter(isMeant)) request.isSettled = true;
  }

  /** Whether the server has decided. Undefined: it was never asked. */
  isAnswered(requestId: string): boolean | undefined {
    return this.find(requestId)?.isAnswered;
  }

  // Tables

  /** Tables for which the server has been asked, and which it has neither given nor refused. */
  listAwaitedTables(): string[] {
    const joins = this.requests.filter(
      ({ kind, awaited, isSameLink }) => kind === 'room/join' && awaited > 0 && isSameLink(),
    );
    return [...new Set(joins.flatMap(({ roomId }) => roomId ?? []))];
  }

  /** He has left, and the server has yet to let him go. */
  isLeaving(roomId: string): boolean {
    const last = this.listAtTable(roomId).at(-1);
    return last?.kind === 'room/leave' && last.awaited > 0;
  }

  /**
   * The server's last word about leaving a table, or a seat, ends every leave that was sent before. Gives what the player
   * has asked for there since: that still holds. Who is put out by the server itself has asked for nothing since.
   */
  endLeaves(roomId: string, leave: 'stand' | 'final'): SentRequest[] {
    const kind = leave === 'stand' ? 'room/stand' : 'room/leave';
    const requests = this.listAtTable(roomId);
    const last = requests.findLastIndex((request) => request.kind === kind);
    if (last < 0) return [];
    const since = requests.slice(last + 1).filter((request) => !isLeave(request));
    // What comes before the answer to a join is about the visit before that.
    const isComingBack = since.some((request) => request.kind === 'room/join' && request.awaited > 0);
    const isAwaited = isComingBack || requests[last]!.awaited > 0;
    for (const request of requests) if (request.kind === kind) request.awaited = 0;
    return isAwaited ? since : [];
  }

  /** Over this link. */
  private listAtTable(roomId: string): KnownRequest[] {
    return this.requests.filter((request) => request.roomId === roomId && request.isSameLink());
  }

  // What is answered

  /** The answer with all names of what it answers. Other messages stay as they are. */
  complete(type: unknown, event: unknown, data: unknown): unknown {
    const [typeName, eventName] = [String(type), String(event)];
    // Other messages name requests, too, such as those of pools and books.
    if (!isAnswer(typeName, eventName)) return data;
    const answer = toRecord(data);
    const id = toIdentifier(answer.requestId);
    const request = id ? this.find(id) : this.findOldest(typeName, eventName, answer);
    if (!request) return data;
    const completed = addNames(eventName, answer, request);
    this.answered.set(completed, request);
    const isPending = readOutcome(eventName, answer) === 'pending';
    if (!isPending && request.isAnswered) this.repeated.add(completed);
    if (!isPending) request.awaited = Math.max(0, request.awaited - 1);
    // Once he has given the password, he asks under another id.
    if (!isPending || eventName === 'accessRequired') request.isAnswered = true;
    return completed;
  }

  /** The request that this very message answers, also when only this class has told which one that is. */
  findRequest(answer: unknown): SentRequest | undefined {
    return this.answered.get(toRecord(answer));
  }

  /** Who has asked twice under one id is answered as often, and needs to read it only once. */
  isRepeated(answer: unknown): boolean {
    return this.repeated.has(toRecord(answer));
  }

  private find(requestId: string): KnownRequest | undefined {
    return this.requests.findLast((request) => request.requestId === requestId);
  }

  private findOldest(type: string, event: string, answer: JsonRecord): KnownRequest | undefined {
    const isOfOther = (kind: string): boolean =>
      event === 'error' && isRebuyFailure(answer) !== (kind === 'tournament/rebuyAccept');
    const waiting = this.requests.filter(
      ({ awaited, kind }) => awaited > 0 && canAnswer(type, event, kind) && !isOfOther(kind),
    );
    const present = waiting.filter(({ isSameLink }) => isSameLink());
    // What he has can't be refused any more, unless nobody else waits.
    const isDone = ({ isSettled }: KnownRequest): boolean => isSettled && readOutcome(event, answer) === 'refused';
    const inOrder = [
      present.filter((request) => !isDone(request)),
      present.filter(isDone),
      waiting.filter(({ isSameLink, kind }) => !isSameLink() && isPurchase(kind)),
    ];
    // Those that the answer names, else those that it may mean.
    const meant = [true, undefined].flatMap((verdict) =>
      inOrder.map((requests) => requests.filter((request) => this.isMeant(request, answer) === verdict)),
    );
    const [oldest, ...others] = meant.find(({ length }) => length > 0) ?? [];
    // Of several tables the refused one is that which doesn't come back.
    const isUnsure = type === 'room' && others.some(({ roomId }) => roomId !== oldest!.roomId);
    return isUnsure ? undefined : oldest;
  }

  /** Undefined when nobody can tell. */
  private isMeant({ gameId, kind, roomId }: SentRequest, answer: JsonRecord): boolean | undefined {
    const answeredRoomId = toIdentifier(answer.roomId);
    if (roomId && answeredRoomId) return roomId === answeredRoomId;
    // At a table `gameId` is the hand's.
    const id = isAtTable(kind) ? null : toIdentifier(answer.gameId);
    const name = { tournamentGameId: id && this.names.toGameId(id) };
    return gameId ? this.names.isAbout(gameId, name, answer) : undefined;
  }
}

function addNames(event: string, answer: JsonRecord, { gameId, kind, requestId, roomId }: SentRequest): JsonRecord {
  // Where nobody knew the game id, the table was asked for by the other one.
  const isSecondId = [answer, toRecord(answer.state)].some(({ tournamentId }) => tournamentId === gameId);
  const tournament = gameId && (isAtTable(kind) ? !isSecondId && { tournamentGameId: gameId } : { gameId });
  // Whoever asks for a password, and names another tournament, is not believed.
  const isQuestion = event === 'accessRequired';
  return {
    ...(isQuestion && tournament),
    ...answer,
    ...(requestId && { requestId }),
    // Whoever asks for his old table may be led to another one.
    ...(roomId && !answer.roomId && { roomId }),
    ...(!isQuestion && tournament),
  };
}

function isLeave({ kind }: SentRequest): boolean {
  return kind === 'room/leave' || kind === 'room/stand';
}
