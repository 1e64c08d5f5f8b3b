/*
 * Keeps the register of tournaments by game id and carries out what the programme and the players
 * ask of them. A tournament is announced first and gathers entrants; then `start` either gives it
 * a play, which opens and closes tables through callbacks, or cancels it with refunds. A player's
 * request passes a chain of checks and ends in a refusal or null. On entry the book takes the
 * payment before the list of entrants grows. Changes to that list end in `noteChange`, which
 * stamps the tournament and tells the listeners. News, bots and rooms are shared by all
 * tournaments here.
 */
import type { Ticket } from '../accounts/Account';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../ground/clock';
import type { Random } from '../poker/random';
import { BotPeople, type Person } from '../tables/people';
import { PlayerRequests } from '../tables/PlayerRequests';
import { Table } from '../tables/Table';
import type { Viewer } from '../tables/TableFeed';
import type { TableSettings } from '../tables/TableSettings';
import type { TournamentHost } from '../tables/TournamentHost';
import { createEntrant, type Entrant } from './Entrant';
import { comparePlaces, getPlace } from './place';
import type { TournamentTerms } from './terms';
import { admits } from './tickets';
import { Tournament } from './Tournament';
import { TournamentAccess } from './TournamentAccess';
import type { TournamentBook } from './TournamentBook';
import type { TournamentListener } from './TournamentListener';
import { TournamentNews } from './TournamentNews';
import { TournamentPlay } from './TournamentPlay';
import type { TournamentRefusal } from './TournamentRefusal';

export interface TournamentPorts {
  /**
   * The clock for the validity of tickets, and the default for announced tournaments. A tournament
   * may run on another one, so what concerns its course is read from `tournament.clock`.
   */
  readonly clock: Clock;
  /** How many times faster than people the bots play. */
  readonly speed: number;
  readonly book: TournamentBook;
  readonly cash: CashBook;
  /**
   * Asked with a name for the part that needs chance: the bots, a game id or a room id. This
   * function and `findSession` are taken out of the object before use, so an implementation can't
   * rely on `this`.
   */
  createRandom(part: string): Random;
  getPerson(userId: string): Person;
  findSession(userId: string): Viewer | undefined;
}

/**
 * Both are made together in `openTable` and dropped together in `closeTable`.
 */
export interface TournamentRoom {
  readonly table: Table;
  readonly requests: PlayerRequests;
}

/** Where players ask for everything about tournaments. Null in place of a refusal means that it is done. */
export class Tournaments {
  readonly access = new TournamentAccess();
  /** The tables at which tournaments are played now. */
  readonly rooms = new Map<string, TournamentRoom>();
  readonly people: BotPeople;
  private readonly news = new TournamentNews();
  private readonly byGameId = new Map<string, Tournament>();
  /**
   * An entry is there from `start` until `forget`, even after a cancellation. The key is the
   * tournament object itself, not its id.
   */
  private readonly plays = new Map<Tournament, TournamentPlay>();

  constructor(private readonly ports: TournamentPorts) {
    this.people = new BotPeople(ports.createRandom('tournament people'), 'tournament-bot');
  }

  /** In the order of the programme. */
  get all(): Tournament[] {
    // Sorts a fresh array on each read, so a caller may change the result without touching the
    // register.
    return [...this.byGameId.values()].sort((one, other) => comparePlaces(getPlace(one), getPlace(other)));
  }

  find(gameId: string): Tournament | undefined {
    return this.byGameId.get(gameId);
  }

  /** Whether the player may see what happens there. */
  isOpenTo(userId: string, gameId: string): boolean {
    const tournament = this.find(gameId);
    // An unknown game id counts as not open, the same as a missing right of access.
    return tournament !== undefined && this.access.hasAccess(userId, tournament);
  }

  listen(listener: TournamentListener): void {
    this.news.listen(listener);
  }

  getTickets(userId: string): readonly Ticket[] {
    return this.ports.book.getTickets(userId);
  }

  noteTickets(userId: string): void {
    this.news.tell('onTickets', userId);
  }

  close(): void {
    for (const play of this.plays.values()) play.close();
    for (const { table } of this.rooms.values()) table.close();
  }

  // What the programme does

  /**
   * Who has registered before the server was started anew is still in. `clock`: for a tournament that was played in
   * part, or whole, before the server was started.
   */
  announce(terms: TournamentTerms, clock = this.ports.clock): Tournament {
    const tournament = new Tournament(terms, clock);
    // Announcing a game id that is already there puts the new tournament in place of the earlier
    // one.
    this.byGameId.set(terms.gameId, tournament);
    const known = this.ports.book.getEntries(terms.gameId);
    // Set directly instead of through `add`: these players have paid already, and a tournament
    // just created has no play that would have to admit them.
    tournament.entrants = known.map(({ account, entry }) =>
      createEntrant(this.ports.getPerson(account.id), {
        registeredAt: entry.registeredAt,
        hasPaidWithTicket: entry.ticket !== null,
      }),
    );
    this.noteChange(tournament);
    return tournament;
  }

  /**
   * No money moves for a bot, and none of the checks for players are made here, so the caller has
   * to know that there is room.
   */
  admitBot(tournament: Tournament): void {
    const bot = this.people.invite();
    this.add(tournament, createEntrant(bot, { bot, registeredAt: tournament.clock.now() }));
  }

  start(tournament: Tournament): void {
    // A second call, or one for a cancelled tournament, does nothing.
    if (tournament.phase !== 'announced') return;
    // One player alone can't play, so at least two are needed even if the terms ask for fewer.
    // With `minPlayers` 6 and five entrants the tournament is cancelled and the money goes back.
    if (tournament.entrants.length < Math.max(2, tournament.terms.minPlayers)) {
      this.cancel(tournament);
      return;
    }
    const { book, createRandom, findSession } = this.ports;
    const { clock, terms } = tournament;
    const { gameId } = terms;
    const play = new TournamentPlay(tournament, {
      book,
      clock,
      findSession,
      news: this.news,
      people: this.people,
      random: createRandom(gameId),
      openTable: (settings, host) => this.openTable(settings, host, clock),
      closeTable: (table) => this.closeTable(table),
    });
    // Entered before the play starts, so that `findPlay` already knows it if something asks during
    // the start.
    this.plays.set(tournament, play);
    play.start();
  }

  /** Everybody gets back what they have paid. */
  cancel(tournament: Tournament): void {
    const { gameId } = tournament.terms;
    // Picks the entries by game id, so it works the same whether or not the tournament has a play.
    this.ports.book.refundAll((entry) => entry.gameId === gameId);
    this.plays.get(tournament)?.close();
    for (const { bot } of tournament.entrants) if (bot) this.people.sendHome(bot);
    // The phase and the end are set before the listeners are told, so they see a tournament that
    // is already cancelled.
    tournament.phase = 'cancelled';
    tournament.endedAt = tournament.clock.now();
    this.news.tell('onCancel', tournament);
    this.noteChange(tournament);
  }

  /** Gives back what was paid for tournaments that ended with the last run of the server. */
  refundLost(): void {
    // Call it after the programme is announced and before anything starts: an entry whose
    // tournament isn't found gives undefined here, which differs from 'announced', so it is
    // refunded like one that was lost.
    this.ports.book.refundAll((entry) => this.find(entry.gameId)?.phase !== 'announced');
  }

  /**
   * Neither the play nor its tables are closed here, so this is for tournaments that are over.
   */
  forget(tournament: Tournament): void {
    this.byGameId.delete(tournament.terms.gameId);
    this.plays.delete(tournament);
  }

  // What players ask for

  register(userId: string, gameId: string): TournamentRefusal | null {
    const { book } = this.ports;
    const tournament = this.find(gameId);
    const refusal = this.getEntryRefusal(userId, tournament);
    // A missing tournament has already led to a refusal; the second condition is there for the
    // type.
    if (refusal || !tournament) return refusal;
    const { buyIn, entryFee, entryMode } = tournament.terms;
    if (entryMode === 'ticket_only') return 'ticketRequired';
    // Buy-in and fee are needed together: for 500 and 50 a wallet of 549 is refused and one of 550
    // is enough.
    if (book.getWallet(userId) < buyIn + entryFee) return 'insufficientFunds';
    // The book's own time of registration is used, so the entrant has the same one when `announce`
    // restores it from the book.
    const { registeredAt } = book.enterWithMoney(userId, gameId, buyIn + entryFee);
    this.add(tournament, createEntrant(this.ports.getPerson(userId), { registeredAt }));
    return null;
  }

  registerWithTicket(userId: string, gameId: string, ticketId: string): TournamentRefusal | null {
    const { book, clock } = this.ports;
    const tournament = this.find(gameId);
    const refusal = this.getEntryRefusal(userId, tournament);
    if (refusal || !tournament) return refusal;
    const ticket = this.getTickets(userId).find(({ id }) => id === ticketId);
    // An id that isn't among the player's own tickets gets the same answer as a ticket that
    // doesn't fit.
    if (!ticket || !admits(ticket, tournament.terms, clock.now())) return 'ticketNotAccepted';
    const { registeredAt } = book.enterWithTicket(userId, gameId, ticket);
    this.add(tournament, createEntrant(this.ports.getPerson(userId), { registeredAt, hasPaidWithTicket: true }));
    return null;
  }

  /** Only before the start. */
  unregister(userId: string, gameId: string): TournamentRefusal | null {
    const tournament = this.find(gameId);
    if (!tournament) return 'tournamentNotFound';
    if (!tournament.findEntrant(userId)) return 'notRegistered';
    // Tested after the entry itself, so somebody who never registered hears 'notRegistered' even
    // when it is too late.
    if (tournament.phase !== 'announced') return 'registrationClosed';
    this.ports.book.refund(userId, gameId);
    tournament.entrants = tournament.entrants.filter(({ person }) => person.userId !== userId);
    this.news.tell('onUnregistered', tournament, userId);
    this.noteChange(tournament);
    return null;
  }

  /** For a client that has lost its link, or was started anew. */
  repeatOffers(userId: string): void {
    // Goes through all plays, because the player names no tournament here.
    for (const { sales } of this.plays.values()) sales.repeatOffers(userId);
  }

  acceptRebuy(userId: string, gameId: string): TournamentRefusal | null {
    const play = this.findPlay(gameId);
    // A tournament that is announced but has no play yet gives this refusal too.
    return play ? play.sales.acceptRebuy(userId) : 'tournamentNotFound';
  }

  declineRebuy(userId: string, gameId: string): void {
    this.findPlay(gameId)?.sales.declineRebuy(userId);
  }

  /** The offer comes to the listeners. */
  offerAddOn(userId: string, gameId: string): TournamentRefusal | null {
    const entrant = this.find(gameId)?.findEntrant(userId);
    const play = this.findPlay(gameId);
    // One refusal covers an unknown tournament, a player who isn't in it and a tournament without
    // a play.
    return entrant && play ? play.sales.offerAddOnAgain(entrant) : 'notRegistered';
  }

  acceptAddOn(userId: string, gameId: string): TournamentRefusal | null {
    const entrant = this.find(gameId)?.findEntrant(userId);
    const play = this.findPlay(gameId);
    return entrant && play ? play.sales.acceptAddOn(entrant) : 'notRegistered';
  }

  declineAddOn(userId: string, gameId: string): void {
    const entrant = this.find(gameId)?.findEntrant(userId);
    if (entrant) this.findPlay(gameId)?.sales.declineAddOn(entrant);
  }

  /**
   * The order decides which reason a player hears: without access nothing more is told, and who is
   * already in learns that rather than that registration is closed. `isFull` is asked just to
   * explain why registration isn't open; it doesn't close it.
   */
  private getEntryRefusal(userId: string, tournament: Tournament | undefined): TournamentRefusal | null {
    if (!tournament) return 'tournamentNotFound';
    if (!this.access.hasAccess(userId, tournament)) return 'accessRequired';
    if (tournament.findEntrant(userId)) return 'alreadyRegistered';
    if (tournament.isRegistrationOpen) return null;
    return tournament.isFull ? 'tournamentFull' : 'registrationClosed';
  }

  private add(tournament: Tournament, entrant: Entrant): void {
    // A new array takes the place of the old one, so a list somebody is going through doesn't grow
    // under them.
    tournament.entrants = [...tournament.entrants, entrant];
    // During late registration the play has to find the newcomer a place. Before the start there
    // is no play, and being on the list is enough.
    this.plays.get(tournament)?.admit(entrant);
    this.noteChange(tournament);
  }

  private findPlay(gameId: string): TournamentPlay | undefined {
    const tournament = this.find(gameId);
    return tournament && this.plays.get(tournament);
  }

  // Tables

  private openTable(settings: TableSettings, host: TournamentHost, clock: Clock): Table {
    const { cash, createRandom, speed } = this.ports;
    const table = new Table(settings, {
      clock,
      speed,
      random: createRandom(settings.roomId),
      cashier: cash,
      people: this.people,
      tournament: host,
      onSeatsChange: () => {},
    });
    this.rooms.set(settings.roomId, { table, requests: new PlayerRequests(table) });
    return table;
  }

  /** Who still looks at it sees that it is closed. */
  private closeTable(table: Table): void {
    table.close();
    // Published after closing, so that the feed shows the closed table, and before the room is
    // taken out of the map.
    table.feed.publish('newHand');
    this.rooms.delete(table.settings.roomId);
  }

  private noteChange(tournament: Tournament): void {
    // Stamped first, so that listeners read the new time.
    tournament.updatedAt = tournament.clock.now();
    this.news.tell('onChange', tournament);
  }
}
