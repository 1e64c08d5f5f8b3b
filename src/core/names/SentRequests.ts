import { toFiniteNumber, toIdentifier, toRecord, type JsonRecord } from '../../protocol/values';
import { keepNewest } from '../../store/keepNewest';
import { isRebuyFailure, type Outcome } from '../controller/outcomes';
import type { Timers } from '../environment';
import type { Lifetimes } from '../Lifetimes';
import { canAnswer, isAnswer, isAnswerable, isAtTable, isLeave, isPurchase, readAnswer } from './answers';
import type { KnownNames } from './KnownNames';

/** What the client has asked of the server, and about whom. */
export interface SentRequest {
  /** Such as "room/sit". */
  readonly kind: string;
  readonly requestId?: string;
  readonly roomId?: string;
  /** Of the tournament. */
  readonly gameId?: string;
  readonly seatIndex?: number;
}

interface KnownRequest extends SentRequest {
  readonly sentAt: number;
  isSameLink(): boolean;
  /** So many answers are still to come: one for each time that it was sent. */
  awaited: number;
  /** Later than this, only an answer that names it can be its own. */
  awaitedUntil: number;
  /** The last answer that was taken for its own without naming it. That may have been another's, and may come once more. */
  presumed?: { outcome: Outcome; at: number };
  /** What has come of it, as it has shown by itself or an answer by name has said: no other one can say the opposite. */
  isGranted?: boolean;
  /** The server has decided. Whoever asks for the same again asks under another id. */
  isAnswered?: boolean;
  /** He has left the table, and wants to be there again. */
  isTakenBack?: boolean;
}

const MAX_REQUESTS = 500;
const LONGEST_WAIT_MS = 300_000;
/** Not every server answers who leaves, and later it may put him out by itself. */
const LONGEST_LEAVE_MS = 60_000;
/** When the outcome shows, the answer is on its way, or lost. */
const LATE_ANSWER_MS = 30_000;

/**
 * Whose answer is it? Many answers don't say so, and they come late, twice, or over the next link. So whatever the client
 * asks is written down here when it goes out, and every answer passes here before anybody reads it. Who reads one hears
 * from `findRequest` what it answers.
 *
 * - An answer that names its request belongs to that one, whenever it comes.
 * - One that doesn't belongs to the oldest request of its kind and place that still waits for an answer. When it names no
 *   place either, and requests at several places wait, nobody can tell.
 * - One that nobody waits for belongs to no request: it settles nothing that was asked later.
 *
 * Where money hangs on a request, an answer that doesn't name it decides nothing alone: the server's books or lists are
 * asked before anything is freed or sold.
 */
export class SentRequests {
  /** In the order in which they went out. */
  private requests: readonly KnownRequest[] = [];
  /** By request id: tournaments that the requests themselves don't name. */
  private readonly tournaments = new Map<string, string>();
  private readonly answered = new WeakMap<object, KnownRequest>();
  /** Answers that may be those of an earlier request once more. */
  private readonly doubtful = new WeakSet<object>();
  /** Answers to what had its answer before. */
  private readonly repeated = new WeakSet<object>();

  constructor(
    private readonly names: KnownNames,
    private readonly timers: Timers,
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
    const { gameId, leaveIntentId, requestId = leaveIntentId, roomId, seatIndex } = toRecord(data);
    this.note({
      kind: `${type}/${event}`,
      requestId: toIdentifier(requestId) ?? undefined,
      roomId: toIdentifier(roomId) ?? undefined,
      gameId: toIdentifier(gameId) ?? undefined,
      seatIndex: toFiniteNumber(seatIndex) ?? undefined,
    });
  };

  /** What a former page has sent, and has written down for this one. */
  recall(request: SentRequest & { requestId: string }): void {
    if (!this.find(request.requestId)) this.note(request);
  }

  private note(request: SentRequest): void {
    if (!isAnswerable(request.kind)) return;
    const former = request.requestId ? this.find(request.requestId) : undefined;
    const now = this.timers.now();
    const sent: KnownRequest = {
      ...request,
      gameId: request.gameId ?? this.tournaments.get(request.requestId ?? ''),
      sentAt: now,
      isSameLink: this.lifetimes.link.capture(),
      awaited: (former?.isSameLink() ? former.awaited : 0) + 1,
      presumed: former?.presumed,
      awaitedUntil: now + (isLeave(request.kind) ? LONGEST_LEAVE_MS : LONGEST_WAIT_MS),
    };
    // Sent again, it is asked for now.
    this.requests = [...this.requests.filter((other) => other !== former), sent].slice(-MAX_REQUESTS);
  }

  /** Before the request goes out: at which tournament it is for, though it may name only a table. */
  nameTournament(requestId: string, gameId: string): void {
    this.tournaments.set(requestId, gameId);
    keepNewest(this.tournaments, MAX_REQUESTS);
  }

  /** What has come of it has shown at the table, in the books or in the lists. Its answer may still come, or never. */
  noteOutcome(requestId: string, isGranted: boolean): void {
    const request = this.find(requestId);
    if (!request) return;
    request.isGranted = isGranted;
    request.awaitedUntil = Math.min(request.awaitedUntil, this.timers.now() + LATE_ANSWER_MS);
  }

  /** Whether the server has decided. Undefined: it was never asked. */
  isAnswered(requestId: string): boolean | undefined {
    const request = this.find(requestId);
    return request && request.isAnswered === true;
  }

  /** The player opens the table, or asks for a seat there. A join alone may be the client's own. */
  noteReturn(roomId: string): void {
    for (const request of this.requests) {
      if (isLeave(request.kind) && request.roomId === roomId) request.isTakenBack = true;
    }
  }

  /** Tables for which the server has been asked, and which it has neither given nor refused. */
  listAwaitedTables(): string[] {
    const joins = this.requests.filter(
      (request) => request.kind === 'room/join' && request.awaited > 0 && this.mayArrive(request),
    );
    return [...new Set(joins.flatMap(({ roomId }) => roomId ?? []))];
  }

  // What is answered

  /** The answer with all names of what it answers. Other messages stay as they are. */
  complete(type: unknown, event: unknown, data: unknown): unknown {
    const answer = toRecord(data);
    const [typeName, eventName] = [String(type), String(event)];
    // Other messages name requests, too, such as those of pools and books.
    if (!isAnswer(typeName, eventName)) return data;
    const id = toIdentifier(answer.requestId ?? answer.leaveIntentId);
    const request = id ? this.find(id) : this.findOldest(typeName, eventName, answer);
    if (!request) {
      if (this.isAnswerOnceMore(typeName, eventName, answer)) this.repeated.add(answer);
      return data;
    }
    const completed = addNames(eventName, answer, request);
    this.answered.set(completed, request);
    // Another's answer comes once more, and not more often.
    const isDoubtful = !id && !request.presumed && this.isAnsweredLately(request);
    if (isDoubtful) this.doubtful.add(completed);
    if (request.isAnswered) this.repeated.add(completed);
    const outcome = readAnswer(eventName, answer);
    // Once he has given the password, he asks under another id: that one gets the yes.
    const isDecided = outcome === 'done' || outcome === 'refused' || eventName === 'accessRequired';
    if (isDecided && !isDoubtful) request.isAnswered = true;
    if (isDecided && id) request.isGranted = outcome === 'done';
    if (outcome === 'pending') return completed;
    request.awaited = Math.max(0, request.awaited - 1);
    if (!id) request.presumed = { outcome, at: this.timers.now() };
    return completed;
  }

  /** The request that this very message answers, also when only this class has told which one that is. */
  findRequest(answer: unknown): SentRequest | undefined {
    return this.answered.get(toRecord(answer));
  }

  /**
   * It doesn't name its request, and the one before that, for the same and at the same place, has had its answer only
   * lately: that may have come once more.
   */
  mayBeRepeated(answer: unknown): boolean {
    return this.doubtful.has(toRecord(answer));
  }

  /**
   * Who has asked more than once, since the link is slow, is answered as often, and an answer may come once more by
   * itself. One of them is enough.
   */
  isRepeated(answer: unknown): boolean {
    return this.repeated.has(toRecord(answer));
  }

  /**
   * He has thought better of the leave that this message confirms. Or it was confirmed before, and the table closed then:
   * if it is open, he was let in since.
   */
  hasComeBack(answer: unknown): boolean {
    const leave = this.findLeave(answer);
    const isConfirmedAgain = leave?.isAnswered === true && (!this.findRequest(answer) || this.isRepeated(answer));
    return leave?.isTakenBack === true || isConfirmedAgain;
  }

  /** He has closed the table after the join that this message answers, and hasn't opened it again. */
  hasLeftSince(answer: unknown): boolean {
    const later = this.listSince(this.answered.get(toRecord(answer)));
    return later.some(({ isTakenBack, kind }) => kind === 'room/leave' && !isTakenBack);
  }

  /** What has been asked for at the table after the leave that this message confirms. */
  listSinceLeave(answer: unknown): SentRequest[] {
    return this.listSince(this.findLeave(answer));
  }

  /** At the same table. */
  private listSince(request: KnownRequest | undefined): KnownRequest[] {
    const later = request ? this.requests.slice(this.requests.indexOf(request) + 1) : [];
    return later.filter(({ roomId }) => roomId === request!.roomId);
  }

  /** When nobody waits for the answer, it may be that to the last leave once more. */
  private findLeave(answer: unknown): KnownRequest | undefined {
    const leave = toRecord(answer);
    const roomId = toIdentifier(leave.roomId);
    const isRecent = ({ sentAt }: KnownRequest): boolean => this.timers.now() - sentAt < LONGEST_LEAVE_MS;
    const isLast = (request: KnownRequest): boolean =>
      canAnswer('room', 'leaveSuccessful', leave, request.kind) && request.roomId === roomId && isRecent(request);
    return this.answered.get(leave) ?? this.requests.findLast(isLast);
  }

  private find(requestId: string): KnownRequest | undefined {
    return this.requests.findLast((request) => request.requestId === requestId);
  }

  private findOldest(type: string, event: string, answer: JsonRecord): KnownRequest | undefined {
    const outcome = readAnswer(event, answer);
    const meant = this.requests.filter(
      (request) => this.mayArrive(request) && !contradicts(outcome, request) && this.fits(request, type, event, answer),
    );
    const awaiting = meant.filter(({ awaited }) => awaited > 0);
    // What was taken for its refusal may have been another's, and this be its yes.
    const doubted = outcome === 'refused' ? [] : meant.filter(({ presumed }) => presumed?.outcome === 'refused');
    const [oldest, ...others] = awaiting.length > 0 ? awaiting : doubted;
    return others.every((other) => isSamePlace(other, oldest!)) ? oldest : undefined;
  }

  private mayArrive({ awaitedUntil, isSameLink, kind, requestId }: KnownRequest): boolean {
    const outlivesLink = requestId !== undefined && isPurchase(kind);
    return (isSameLink() || outlivesLink) && this.timers.now() < awaitedUntil;
  }

  private isAnsweredLately(request: KnownRequest): boolean {
    return this.listAnsweredLately().some(
      (other) => other !== request && other.kind === request.kind && isSamePlace(other, request),
    );
  }

  /** Nobody waits for it, and it says the same as before. */
  private isAnswerOnceMore(type: string, event: string, answer: JsonRecord): boolean {
    const outcome = readAnswer(event, answer);
    return this.listAnsweredLately().some(
      (request) => request.presumed?.outcome === outcome && this.fits(request, type, event, answer),
    );
  }

  /** By answers that didn't name them. */
  private listAnsweredLately(): KnownRequest[] {
    const now = this.timers.now();
    return this.requests.filter(({ presumed }) => presumed && now - presumed.at < LATE_ANSWER_MS);
  }

  /** Every name that both have must be the same. */
  private fits({ gameId, kind, roomId }: SentRequest, type: string, event: string, answer: JsonRecord): boolean {
    if (!canAnswer(type, event, answer, kind)) return false;
    const isRebuy = isRebuyFailure(answer);
    if (event === 'error' && isRebuy !== (kind === 'tournament/rebuyAccept')) return false;
    // Who is still outside a tournament can only have been refused there when he wanted to register.
    if (event === 'error' && !isRebuy && !this.names.findTournament(answer)) return false;
    const named = isAtTable(kind) ? answer : { tournamentGameId: answer.gameId, ...answer };
    const { tournamentGameId } = this.names.nameTournamentOfTable(named);
    const isOtherTournament = isOther(gameId && this.names.toGameId(gameId), tournamentGameId);
    return !isOther(roomId, toIdentifier(answer.roomId)) && !isOtherTournament;
  }
}

/** What has shown by itself can't be said otherwise. */
function contradicts(outcome: Outcome, { isGranted }: KnownRequest): boolean {
  return outcome === 'refused' ? isGranted === true : outcome === 'done' && isGranted === false;
}

function addNames(event: string, answer: JsonRecord, request: SentRequest): JsonRecord {
  const { gameId, kind, requestId, roomId, seatIndex } = request;
  // At a table `gameId` is the hand's.
  const tournament = gameId && (isAtTable(kind) ? { tournamentGameId: gameId } : { gameId });
  // Whoever asks for a password, and names another tournament, is not believed.
  const isQuestion = event === 'accessRequired';
  // Where cash hangs on it, an answer that doesn't name its request mustn't look as if it did.
  const isNamed = !isAtTable(kind) || kind === 'room/join';
  return {
    ...(isQuestion && tournament),
    ...(seatIndex !== undefined && { seatIndex }),
    ...answer,
    ...(isNamed && requestId && { requestId }),
    // Whoever asks for his old table may be led to another one.
    ...(roomId && !answer.roomId && { roomId }),
    ...(!isQuestion && tournament),
  };
}

function isSamePlace(one: SentRequest, other: SentRequest): boolean {
  return one.gameId === other.gameId && one.roomId === other.roomId;
}

function isOther(one: string | undefined, other: string | null | undefined): boolean {
  return Boolean(one && other) && one !== other;
}
