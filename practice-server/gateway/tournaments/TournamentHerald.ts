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

const SECOND_MS = 1_000;
const MOST_MISSED_NEWS = 5;

/** Tells players what happens in their tournaments. Bots hear nothing. */
export class TournamentHerald implements TournamentListener {
  private readonly ports: HeraldPorts;
  /** How tournaments came out for players who weren't there to hear it. */
  private readonly missedNews = new Map<string, readonly News[]>();

  constructor(ports: HeraldPorts) {
    this.ports = ports;
  }

  /** The player is back. */
  catchUp(session: Session): void {
    for (const tell of this.missedNews.get(session.userId) ?? []) tell(session);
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
      this.tellSurely(userId, (session) => {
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
    const { userId } = entrant.person;
    this.ports.findSession(userId)?.tell('room', 'tournamentEliminationStatus', {
      userId,
      tournamentGameId: terms.gameId,
      tournamentId: terms.tournamentId,
      tournamentName: terms.name,
      eliminated: true,
      eliminationTime: toIsoTime(entrant.elimination?.at ?? this.ports.clock.now()),
      position,
    });
  }

  onEnd(tournament: Tournament, winner: Entrant, lastRoomId: string): void {
    const { standings, terms } = tournament;
    const rankingData = standings.map(describePlace);
    const info: TournamentEndedInfo = {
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
      closeLastTableUponWinSeconds: LAST_TABLE_MS / SECOND_MS,
    };
    for (const { entrant, position } of standings) {
      if (entrant.bot) continue;
      this.tellSurely(entrant.person.userId, (session) =>
        session.tell('tournament', 'tournamentEnded', { ...info, position }));
    }
  }

  onTickets(userId: string): void {
    const { clock, findSession, tournaments } = this.ports;
    const tickets = tournaments.getTickets(userId).map((ticket) => describeTicket(ticket, clock.now()));
    findSession(userId)?.tell('player', 'ticketsUpdate', { tickets });
  }

  /** Now, or when the player is back. */
  private tellSurely(userId: string, tell: News): void {
    const session = this.ports.findSession(userId);
    if (session) tell(session);
    else this.missedNews.set(userId, [...(this.missedNews.get(userId) ?? []), tell].slice(-MOST_MISSED_NEWS));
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
