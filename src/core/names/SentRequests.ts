import { keepNewest } from '../../store/keepNewest';
import { toIdentifier, toRecord, type JsonRecord } from '../../protocol/values';
import type { TournamentAccessKind } from '../controller/tournamentAccess';
import { isLastAnswer, isRebuyFailure } from '../controller/tournamentFailures';
import type { Lifetimes } from '../Lifetimes';
import type { KnownNames } from './KnownNames';

/** What the client has asked of the server, and about whom. */
export interface SentRequest {
  readonly kind: TournamentAccessKind;
  readonly requestId?: string;
  readonly roomId?: string;
  /** Of the tournament. */
  readonly gameId?: string;
}

interface KnownRequest extends SentRequest {
  /** Sent over the present link, and not answered yet. */
  isOpen: boolean;
  /** Sent more than once over the present link: it can be answered as often. */
  isRepeated: boolean;
}

const MAX_REQUESTS = 500;
const joins: readonly TournamentAccessKind[] = ['joinRoom', 'reconnectRoom'];
const registrations: readonly TournamentAccessKind[] = ['register', 'registerWithTicket'];

/** What each message can answer. */
const answeredKinds = new Map<string, readonly TournamentAccessKind[]>([
  ['room/joinSuccessful', joins],
  ['room/joinFailed', joins],
  ['room/rejoinSuccessful', joins],
  ['room/rejoinFailed', joins],
  ['room/joinInClient', joins],
  ['tournament/addPlayerResult', registrations],
  ['tournament/addPlayerSuccess', registrations],
  ['tournament/registerWithTicketResult', ['registerWithTicket']],
  ['tournament/rebuyResult', ['rebuy']],
  ['tournament/addonResult', ['addon']],
]);

/** Finds the request to which an answer belongs: that of its id, else the only open one of its kind that it can mean. */
export class SentRequests {
  private readonly requests = new Set<KnownRequest>();

  constructor(
    private readonly names: KnownNames,
    { link }: Lifetimes,
  ) {
    // Gone is every answer that doesn't say what it answers.
    link.atEnd(() => this.closeAll(() => true));
  }

  /** Takes the place of a former one for the same. */
  note({ gameId, kind, requestId, roomId }: SentRequest): void {
    this.closeAll((other) => other.kind === kind && other.roomId === roomId && other.gameId === gameId);
    this.requests.add({ gameId, kind, requestId, roomId, isOpen: true, isRepeated: false });
    keepNewest(this.requests, MAX_REQUESTS);
  }

  noteRepeat(requestId: string): void {
    const request = this.find(requestId);
    if (request) request.isRepeated = true;
  }

  listOpen(...kinds: readonly TournamentAccessKind[]): KnownRequest[] {
    return [...this.requests].filter(({ isOpen, kind }) => isOpen && kinds.includes(kind));
  }

  /** An answer with all names of what it answers. Other messages stay as they are. */
  complete(type: unknown, event: unknown, data: unknown): unknown {
    const answer = toRecord(data);
    const name = `${String(type)}/${String(event)}`;
    const request = answer.requestId == null ? this.findOpen(name, answer) : this.find(answer.requestId);
    if (!request) return data;
    if (isLastAnswer(String(event), answer)) request.isOpen = false;
    const { gameId, requestId, roomId } = request;
    // At a table `gameId` is the hand's.
    const tournament = gameId && (type === 'tournament' ? { gameId } : { tournamentGameId: gameId });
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

  private find(requestId: unknown): KnownRequest | undefined {
    return [...this.requests].findLast((request) => request.requestId === String(requestId));
  }

  private closeAll(matches: (request: SentRequest) => boolean): void {
    for (const request of this.requests) {
      if (matches(request)) Object.assign(request, { isOpen: false, isRepeated: false });
    }
  }

  private findOpen(name: string, answer: JsonRecord): KnownRequest | undefined {
    const isRebuy = name === 'tournament/error' && isRebuyFailure(answer);
    if (name === 'tournament/error' && !isRebuy) return this.findRefusedEntry(answer);
    const kinds: readonly TournamentAccessKind[] = isRebuy ? ['rebuy'] : (answeredKinds.get(name) ?? []);
    if (kinds.length === 0) return undefined;
    const repeated = [...this.requests].filter(({ isRepeated, kind }) => isRepeated && kinds.includes(kind));
    const [candidates] = [this.listOpen(...kinds), repeated]
      .map((requests) => requests.filter((request) => this.fits(request, answer)))
      .filter(({ length }) => length > 0);
    return candidates?.length === 1 ? candidates[0] : undefined;
  }

  /** Who is still outside a tournament can only have been refused there when he wanted to register. */
  private findRefusedEntry(error: JsonRecord): KnownRequest | undefined {
    if (!this.names.findTournament(error)) return undefined;
    const candidates = this.listOpen(...registrations).filter((request) => this.fits(request, error));
    return candidates.length === 1 ? candidates[0] : undefined;
  }

  /** Every name that both have must be the same. */
  private fits({ gameId, kind, roomId }: SentRequest, answer: JsonRecord): boolean {
    const named = joins.includes(kind) ? answer : { tournamentGameId: answer.gameId, ...answer };
    const { tournamentGameId } = this.names.nameTournamentOfTable(named);
    const isOtherTournament = isOther(gameId && this.names.toGameId(gameId), tournamentGameId);
    return !isOther(roomId, toIdentifier(answer.roomId)) && !isOtherTournament;
  }
}

function isOther(one: string | undefined, other: string | null | undefined): boolean {
  return Boolean(one && other) && one !== other;
}
