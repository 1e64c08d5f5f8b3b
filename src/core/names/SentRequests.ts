import { keepNewest } from '../../store/keepNewest';
import { toIdentifier, toRecord, type JsonRecord } from '../../protocol/values';
import type { TournamentAccessKind } from '../controller/tournamentAccess';
import { isRebuyFailure } from '../controller/tournamentFailures';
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
  private readonly byId = new Map<string, SentRequest>();
  /** Those of the present link that have no answer yet. */
  private readonly open = new Set<SentRequest>();
  /** Those of the present link that were sent more than once, and can be answered as often. */
  private readonly repeated = new Set<SentRequest>();

  constructor(
    private readonly names: KnownNames,
    { link }: Lifetimes,
  ) {
    // Gone is every answer that doesn't say what it answers.
    link.atEnd(() => {
      this.open.clear();
      this.repeated.clear();
    });
  }

  /** Takes the place of a former one for the same. */
  note({ gameId, kind, requestId, roomId }: SentRequest): void {
    const isFormer = (other: SentRequest): boolean =>
      other.kind === kind && other.roomId === roomId && other.gameId === gameId;
    for (const requests of [this.open, this.repeated]) {
      for (const former of [...requests].filter(isFormer)) requests.delete(former);
    }
    const request = { gameId, kind, requestId, roomId };
    this.open.add(request);
    if (requestId) this.byId.set(requestId, request);
    keepNewest(this.open, MAX_REQUESTS);
    keepNewest(this.byId, MAX_REQUESTS);
  }

  noteRepeat(requestId: string): void {
    const request = this.byId.get(requestId);
    if (request) this.repeated.add(request);
    keepNewest(this.repeated, MAX_REQUESTS);
  }

  listOpen(kind: TournamentAccessKind): SentRequest[] {
    return [...this.open].filter((request) => request.kind === kind);
  }

  /** An answer with all names of what it answers. Other messages stay as they are. */
  complete(type: unknown, event: unknown, data: unknown): unknown {
    const answer = toRecord(data);
    const name = `${String(type)}/${String(event)}`;
    const request = answer.requestId == null ? this.findOpen(name, answer) : this.byId.get(String(answer.requestId));
    if (!request) return data;
    if (answer.terminal !== false) this.open.delete(request);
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

  private findOpen(name: string, answer: JsonRecord): SentRequest | undefined {
    const isRebuy = name === 'tournament/error' && isRebuyFailure(answer);
    if (name === 'tournament/error' && !isRebuy) return this.findRefusedEntry(answer);
    const kinds = isRebuy ? ['rebuy'] : (answeredKinds.get(name) ?? []);
    const isMeant = (request: SentRequest): boolean => kinds.includes(request.kind) && this.fits(request, answer);
    const [candidates] = [this.open, this.repeated]
      .map((requests) => [...requests].filter(isMeant))
      .filter(({ length }) => length > 0);
    return candidates?.length === 1 ? candidates[0] : undefined;
  }

  /** Who is still outside a tournament can only have been refused there when he wanted to register. */
  private findRefusedEntry(error: JsonRecord): SentRequest | undefined {
    if (!this.names.findTournament(error)) return undefined;
    const entries = [...this.open].filter(({ kind }) => registrations.includes(kind));
    const candidates = entries.filter((request) => this.fits(request, error));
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
