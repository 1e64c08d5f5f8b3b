import type { TournamentEndedInfo } from '../../../src/protocol/room';
import { toIsoTime, type Clock } from '../../clock';
import { toDollars } from '../../money';
import type { Entrant } from '../../tournaments/Entrant';
import type { Standing, Tournament } from '../../tournaments/Tournament';
import type { AddOnOffer, ChipsOffer, TournamentListener } from '../../tournaments/TournamentListener';
import { LAST_TABLE_MS } from '../../tournaments/TournamentPlay';
import type { Tournaments } from '../../tournaments/Tournaments';
import type { Session } from '../Session';
import { describeTicket } from './describeTicket';

export interface HeraldPorts {
  readonly clock: Clock;
  readonly tournaments: Tournaments;
  findSession(userId: string): Session | undefined;
  /** Lists and rankings are different now. */
  onChange(): void;
}

type News = (session: Session) => void;

interface MissedNews {
  readonly gameId: string;
  readonly tell: News;
}

const SECOND_MS = 1_000;
const MOST_MISSED_NEWS = 5;

/** Tells players what happens in their tournaments. Bots hear nothing. */
export class TournamentHerald implements TournamentListener {
  private readonly ports: HeraldPorts;
  /** How tournaments came out for players who weren't there to hear it. */
  private readonly missedNews = new Map<string, readonly MissedNews[]>();

  constructor(ports: HeraldPorts) {
    this.ports = ports;
  }

  /** The player is back. */
  catchUp(session: Session): void {
    for (const { tell } of this.missedNews.get(session.userId) ?? []) tell(session);
    this.missedNews.delete(session.userId);
  }

  onChange(): void {
    this.ports.onChange();
  }

  onStart(tournament: Tournament): void {
    const { gameId, name } = tournament.terms;
    for (const { person } of listPeople(tournament)) {
      this.ports.findSession(person.userId)?.tell('tournament', 'tournamentStarted', { name, tournamentGameId: gameId });
    }
  }

  /** The others look at the same list of players. */
  onUnregistered(tournament: Tournament, userId: string): void {
    const news = { tournamentGameId: tournament.terms.gameId, userId };
    for (const { person } of listPeople(tournament)) {
      this.ports.findSession(person.userId)?.tell('tournament', 'playerUnregistered', news);
    }
  }

  onCancel(tournament: Tournament): void {
    const { gameId, name } = tournament.terms;
    const message = `The tournament ${name} was cancelled. You have back what you paid for it.`;
    for (const { person } of listPeople(tournament)) {
      const { userId } = person;
      this.tellSurely(userId, gameId, (session) => {
        session.tell('tournament', 'playerUnregistered', { tournamentGameId: gameId, userId });
        session.tell('app', 'serverMessage', { message, type: 'SYSTEM_INFO', scope: 'app' });
      });
    }
  }

  onRebuyOffer({ terms }: Tournament, userId: string, { chips, endsAt, price }: ChipsOffer): void {
    this.ports.findSession(userId)?.tell('tournament', 'rebuyOffer', {
      tournamentId: terms.gameId,
      chips,
      price: toDollars(price),
      secondsToExpire: Math.floor((endsAt - this.ports.clock.now()) / SECOND_MS),
    });
  }

  onAddOnOffer({ terms }: Tournament, userId: string, { chips, endsAt, maxPerPlayer, price }: AddOnOffer): void {
    this.ports.findSession(userId)?.tell('tournament', 'addonOffer', {
      tournamentId: terms.gameId,
      chips,
      price: toDollars(price),
      endsAt: toIsoTime(endsAt),
      maxPerPlayer,
    });
  }

  onElimination({ terms }: Tournament, { entrant, position }: Standing): void {
    if (entrant.bot) return;
    const { userId } = entrant.person;
    const { gameId, name, tournamentId } = terms;
    const session = this.ports.findSession(userId);
    session?.tell('room', 'tournamentEliminationStatus', {
      userId,
      tournamentGameId: gameId,
      tournamentId,
      tournamentName: name,
      eliminated: true,
      eliminationTime: toIsoTime(entrant.elimination?.at ?? this.ports.clock.now()),
      position,
    });
    if (session) return;
    // Who comes back may find no table at which this could be said.
    const notice = { messageKey: 'tournament.eliminated', params: { name, position }, type: 'TOURNAMENT_ELIMINATED' };
    this.remember(userId, gameId, (later) => later.tell('app', 'serverMessage', { ...notice, scope: 'app' }));
  }

  onEnd(tournament: Tournament, winner: Entrant, lastRoomId: string): void {
    const { standings, terms } = tournament;
    const info = this.describeEnd(tournament, winner, lastRoomId);
    for (const { entrant, position } of standings) {
      if (entrant.bot) continue;
      this.tellSurely(entrant.person.userId, terms.gameId, (session) =>
        session.tell('tournament', 'tournamentEnded', { ...info, position }));
    }
  }

  onLateViewer(tournament: Tournament, userId: string, lastRoomId: string): void {
    const { standings, terms } = tournament;
    const info = this.describeEnd(tournament, standings[0]!.entrant, lastRoomId);
    const position = standings.find(({ entrant }) => entrant.person.userId === userId)?.position;
    this.forget(userId, terms.gameId);
    this.ports.findSession(userId)?.tell('tournament', 'tournamentEnded', { ...info, position });
  }

  private describeEnd(tournament: Tournament, winner: Entrant, lastRoomId: string): TournamentEndedInfo {
    const { endedAt, standings, terms } = tournament;
    const now = this.ports.clock.now();
    const closesAt = (endedAt ?? now) + LAST_TABLE_MS;
    const rankingData = standings.map(describePlace);
    return {
      tournamentGameId: terms.gameId,
      tournamentId: terms.tournamentId,
      name: terms.name,
      roomId: lastRoomId,
      winnerInformation: {
        username: winner.person.username,
        country: winner.person.countryCode,
        prize: rankingData[0]?.prize,
        chips: winner.chips,
      },
      rankingData,
      closeLastTableUponWinSeconds: Math.ceil((closesAt - now) / SECOND_MS),
    };
  }

  onTickets(userId: string): void {
    const { clock, findSession, tournaments } = this.ports;
    const tickets = tournaments.getTickets(userId).map((ticket) => describeTicket(ticket, clock.now()));
    findSession(userId)?.tell('player', 'ticketsUpdate', { tickets });
  }

  /** Now, or when the player is back. */
  private tellSurely(userId: string, gameId: string, tell: News): void {
    const session = this.ports.findSession(userId);
    if (session) tell(session);
    else this.remember(userId, gameId, tell);
  }

  /** Of each tournament only the latest. */
  private remember(userId: string, gameId: string, tell: News): void {
    this.forget(userId, gameId);
    this.missedNews.set(userId, [...(this.missedNews.get(userId) ?? []), { gameId, tell }].slice(-MOST_MISSED_NEWS));
  }

  private forget(userId: string, gameId: string): void {
    const others = (this.missedNews.get(userId) ?? []).filter((news) => news.gameId !== gameId);
    if (others.length > 0) this.missedNews.set(userId, others);
    else this.missedNews.delete(userId);
  }
}

function listPeople({ entrants }: Tournament): Entrant[] {
  return entrants.filter(({ bot }) => !bot);
}

function describePlace({ entrant, position, prize }: Standing) {
  const { userId, username, countryCode } = entrant.person;
  const balance = entrant.chips;
  return { id: userId, position, username, country: countryCode, balance, prize: toDollars(prize?.amount ?? 0) };
}
