/*
 * Carries tournament events to the sessions of the human entrants. Starts, withdrawals and offers
 * go to whoever is connected at that moment. Cancellations, eliminations and final results go
 * through tellSurely, which speaks at once if it can and also keeps the news per player until
 * catchUp tells it or it is known to be heard. News counts as heard when the session it was told
 * to has been active afterwards. At most one piece of news is kept for a tournament, so a final
 * result replaces an earlier elimination.
 */
import type { TournamentEndedInfo } from '../../../src/protocol/room';
import { toIsoTime, type Clock } from '../../ground/clock';
import { toDollars } from '../../ground/money';
import type { Session } from '../../links/Session';
import type { Entrant } from '../../tournaments/Entrant';
import type { Standing, Tournament } from '../../tournaments/Tournament';
import type { AddOnOffer, ChipsOffer, TournamentListener } from '../../tournaments/TournamentListener';
import { LAST_TABLE_MS } from '../../tournaments/TournamentPlay';
import type { Tournaments } from '../../tournaments/Tournaments';
import { describeTicket } from './describeTicket';

export interface HeraldPorts {
  readonly clock: Clock;
  readonly tournaments: Tournaments;
  /**
   * Undefined while the player has no session. onTickets calls this detached from the ports
   * object, so an implementation must not rely on its own this.
   */
  findSession(userId: string): Session | undefined;
  /** Lists and rankings are different now. */
  onChange(): void;
}

type News = (session: Session) => void;

interface LateNews {
  readonly gameId: string;
  /** Says it to who is back. */
  readonly tell: News;
  /**
   * In milliseconds of the ports' clock; compared with the session's lastActivityAt, so both must
   * come from the same time scale.
   */
  readonly toldAt: number;
  /** To whom it was told when it happened. */
  readonly session?: Session;
}

const SECOND_MS = 1_000;
/**
 * Per player. A sixth tournament's news pushes out the oldest.
 */
const MOST_LATE_NEWS = 5;

/** Tells players what happens in their tournaments. Bots hear nothing. */
export class TournamentHerald implements TournamentListener {
  /** How tournaments came out for players who may not have heard it. */
  private readonly lateNews = new Map<string, readonly LateNews[]>();

  constructor(private readonly ports: HeraldPorts) {}

  /** The player is back. */
  catchUp(session: Session): void {
    // Told from oldest to newest. The whole entry is deleted afterwards, so late news is repeated
    // once at most.
    for (const news of this.lateNews.get(session.userId) ?? []) if (!wasHeard(news)) news.tell(session);
    this.lateNews.delete(session.userId);
  }

  onChange(): void {
    this.ports.onChange();
  }

  onStart(tournament: Tournament): void {
    const { gameId, name } = tournament.terms;
    for (const { person } of listPeople(tournament)) {
      this.ports
        .findSession(person.userId)
        ?.tell('tournament', 'tournamentStarted', { name, tournamentGameId: gameId });
    }
  }

  /** The others look at the same list of players. */
  onUnregistered(tournament: Tournament, userId: string): void {
    // Names who left, which is not the person being told.
    const news = { tournamentGameId: tournament.terms.gameId, userId };
    for (const { person } of listPeople(tournament)) {
      this.ports.findSession(person.userId)?.tell('tournament', 'playerUnregistered', news);
    }
  }

  onCancel(tournament: Tournament): void {
    const { gameId, name } = tournament.terms;
    const notice = {
      messageKey: 'tournament.cancelled',
      params: { name },
      message: `The tournament ${name} was cancelled. You have back what you paid for it.`,
      type: 'SYSTEM_INFO',
      scope: 'app',
    } as const;
    for (const { person } of listPeople(tournament)) {
      const { userId } = person;
      // Both messages belong to one piece of news. Two calls of tellSurely for the same tournament
      // would make the second drop the first, and a returning player would hear only half.
      this.tellSurely(userId, gameId, (session) => {
        session.tell('tournament', 'playerUnregistered', { tournamentGameId: gameId, userId });
        session.tell('app', 'serverMessage', notice);
      });
    }
  }

  /**
   * The client gets a remaining time here, rounded down so that it never promises more than is
   * left: 14,900 ms become 14 seconds. The add-on offer below sends the end itself.
   */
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

  onElimination(tournament: Tournament, { entrant }: Standing): void {
    if (entrant.bot) return;
    const { userId } = entrant.person;
    const { gameId, name, tournamentId } = tournament.terms;
    // The position is looked up when this runs, not when the player goes out, because later
    // entrants can still move it. The elimination time stays that of the event, if the entrant has
    // one.
    const tellAtTable: News = (session) =>
      session.tell('room', 'tournamentEliminationStatus', {
        userId,
        tournamentGameId: gameId,
        tournamentId,
        tournamentName: name,
        eliminated: true,
        eliminationTime: toIsoTime(entrant.elimination?.at ?? this.ports.clock.now()),
        position: findPosition(tournament, userId),
      });
    // The first function speaks now, the second on return. The late one checks for a table at that
    // time: a viewer gets the usual table event, anyone else a message for the whole app.
    this.tellSurely(userId, gameId, tellAtTable, (session) => {
      // Who comes back may find no table at which this could be said.
      const isWatching = tournament.tables.some(({ table }) => table.feed.getViewer(userId));
      const params = { name, position: findPosition(tournament, userId) };
      if (isWatching) tellAtTable(session);
      else
        session.tell('app', 'serverMessage', {
          messageKey: 'tournament.eliminated',
          params,
          tournamentGameId: gameId,
          tournamentId,
          type: 'TOURNAMENT_ELIMINATED',
          scope: 'app',
        });
    });
  }

  onEnd(tournament: Tournament, winner: Entrant, lastRoomId: string): void {
    const { standings, terms } = tournament;
    // Built once for all, with the position added per player. Someone who returns later hears the
    // result as it stood at the end.
    const info = this.describeEnd(tournament, winner, lastRoomId);
    for (const { entrant, position } of standings) {
      if (entrant.bot) continue;
      this.tellSurely(entrant.person.userId, terms.gameId, (session) =>
        session.tell('tournament', 'tournamentEnded', { ...info, position }),
      );
    }
  }

  /**
   * For someone who opens the last table after the end. The winner is taken from the first
   * standing, so there must be at least one.
   */
  onLateViewer(tournament: Tournament, userId: string, lastRoomId: string): void {
    const info = this.describeEnd(tournament, tournament.standings[0]!.entrant, lastRoomId);
    const position = findPosition(tournament, userId);
    // The result is told right here, so the kept news of this tournament goes first; otherwise
    // catchUp could say it again.
    this.forget(userId, tournament.terms.gameId);
    this.ports.findSession(userId)?.tell('tournament', 'tournamentEnded', { ...info, position });
  }

  private describeEnd(tournament: Tournament, winner: Entrant, lastRoomId: string): TournamentEndedInfo {
    const { endedAt, standings, terms } = tournament;
    const now = this.ports.clock.now();
    // Before an end is recorded, the full closing time counts from now. For a late viewer it
    // counts from the real end, so the seconds are fewer. They are rounded up: 4,200 ms left are
    // sent as 5.
    const closesAt = (endedAt ?? now) + LAST_TABLE_MS;
    // In the order of the standings; the winner's prize below is read from the first row and so
    // relies on the winner standing first.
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

  /**
   * Sends the whole list, not the change, so a player who was away misses nothing that the next
   * update won't bring.
   */
  onTickets(userId: string): void {
    const { clock, findSession, tournaments } = this.ports;
    const tickets = tournaments.getTickets(userId).map((ticket) => describeTicket(ticket, clock.now()));
    findSession(userId)?.tell('player', 'ticketsUpdate', { tickets });
  }

  /**
   * Now, and when the player is back if he wasn't there: a link may have been dead for a while before anybody notices.
   * Of each tournament only the latest is told late.
   */
  private tellSurely(userId: string, gameId: string, tell: News, tellLate = tell): void {
    // May be undefined. The news is then kept without a session, which wasHeard treats as not
    // heard.
    const session = this.ports.findSession(userId);
    if (session) tell(session);
    // Must come before the new entry is added, since it removes whatever is kept for this
    // tournament.
    this.forget(userId, gameId);
    const news = { gameId, tell: tellLate, toldAt: this.ports.clock.now(), session };
    // slice with a negative count keeps the end of the list, which is the newest news.
    this.lateNews.set(userId, [...(this.lateNews.get(userId) ?? []), news].slice(-MOST_LATE_NEWS));
  }

  private forget(userId: string, gameId: string): void {
    // Also clears away news of other tournaments that has been heard meanwhile. Players with
    // nothing left lose their entry, so the map doesn't fill with empty lists.
    const others = (this.lateNews.get(userId) ?? []).filter((news) => news.gameId !== gameId && !wasHeard(news));
    if (others.length > 0) this.lateNews.set(userId, others);
    else this.lateNews.delete(userId);
  }
}

/** The player's client has spoken since. */
function wasHeard({ session, toldAt }: LateNews): boolean {
  // Strictly later: news told at 1,000 is heard with activity at 1,001, but not at 1,000. A dead
  // link shows no later activity, so its news is told again on the next one.
  return session !== undefined && session.lastActivityAt > toldAt;
}

/** Who comes late to a tournament pushes those who are out by then one place down. */
function findPosition({ standings }: Tournament, userId: string): number | undefined {
  // Undefined for someone without a standing.
  return standings.find(({ entrant }) => entrant.person.userId === userId)?.position;
}

function listPeople({ entrants }: Tournament): Entrant[] {
  return entrants.filter(({ bot }) => !bot);
}

/**
 * The balance is in chips and the prize in dollars; who won nothing gets a prize of 0.
 */
function describePlace({ entrant, position, prize }: Standing) {
  const { userId, username, countryCode } = entrant.person;
  const balance = entrant.chips;
  return { id: userId, position, username, country: countryCode, balance, prize: toDollars(prize?.amount ?? 0) };
}
