import type { Clock } from '../clock';
import type { Person } from '../tables/people';
import { createEntrant } from './Entrant';
import { admits, type Ticket } from './tickets';
import type { Tournament } from './Tournament';
import { TournamentAccess } from './TournamentAccess';
import type { TournamentBook } from './TournamentBook';
import type { TournamentListener } from './TournamentListener';

export interface TournamentPorts {
  readonly clock: Clock;
  readonly book: TournamentBook;
  getPerson(userId: string): Person;
}

/** Why a player doesn't get into a tournament, or doesn't get what they asked for. */
export type TournamentRefusal =
  | 'tournamentNotFound'
  | 'accessRequired'
  | 'alreadyRegistered'
  | 'notRegistered'
  | 'registrationClosed'
  | 'tournamentFull'
  | 'ticketRequired'
  | 'ticketNotAccepted'
  | 'insufficientFunds'
  | 'offerExpired'
  | 'limitReached';

/** Where players ask for everything about tournaments. Null means that it is done. */
export class Tournaments {
  readonly access = new TournamentAccess();
  private readonly ports: TournamentPorts;
  private readonly byGameId = new Map<string, Tournament>();
  private readonly listeners: TournamentListener[] = [];

  constructor(ports: TournamentPorts) {
    this.ports = ports;
  }

  /** By start time. */
  get all(): Tournament[] {
    return [...this.byGameId.values()].sort((one, other) => one.terms.startsAt - other.terms.startsAt);
  }

  find(gameId: string): Tournament | undefined {
    return this.byGameId.get(gameId);
  }

  listen(listener: TournamentListener): void {
    this.listeners.push(listener);
  }

  noteTickets(userId: string): void {
    this.tell('onTickets', userId);
  }

  getTickets(userId: string): readonly Ticket[] {
    return this.ports.book.getTickets(userId);
  }

  register(userId: string, gameId: string): TournamentRefusal | null {
    const { book } = this.ports;
    const tournament = this.find(gameId);
    const refusal = this.getEntryRefusal(userId, tournament);
    if (refusal || !tournament) return refusal;
    const { buyIn, entryFee, entryMode } = tournament.terms;
    if (entryMode === 'ticket_only') return 'ticketRequired';
    if (book.getWallet(userId) < buyIn + entryFee) return 'insufficientFunds';
    const { registeredAt } = book.enterWithMoney(userId, gameId, buyIn + entryFee);
    this.admit(tournament, userId, registeredAt, false);
    return null;
  }

  registerWithTicket(userId: string, gameId: string, ticketId: string): TournamentRefusal | null {
    const { book, clock } = this.ports;
    const tournament = this.find(gameId);
    const refusal = this.getEntryRefusal(userId, tournament);
    if (refusal || !tournament) return refusal;
    const ticket = this.getTickets(userId).find(({ id }) => id === ticketId);
    if (!ticket || !admits(ticket, tournament.terms, clock.now())) return 'ticketNotAccepted';
    const { registeredAt } = book.enterWithTicket(userId, gameId, ticket);
    this.admit(tournament, userId, registeredAt, true);
    return null;
  }

  /** Only before the start. */
  unregister(userId: string, gameId: string): TournamentRefusal | null {
    const tournament = this.find(gameId);
    if (!tournament) return 'tournamentNotFound';
    if (!tournament.findEntrant(userId)) return 'notRegistered';
    if (tournament.phase !== 'announced') return 'registrationClosed';
    this.ports.book.refund(userId, gameId);
    tournament.entrants = tournament.entrants.filter(({ person }) => person.userId !== userId);
    this.tell('onUnregistered', tournament, userId);
    this.noteChange(tournament);
    return null;
  }

  acceptRebuy(_userId: string, _gameId: string): TournamentRefusal | null {
    return 'offerExpired';
  }

  declineRebuy(_userId: string, _gameId: string): void {}

  /** The offer comes to the listeners. */
  offerAddOn(_userId: string, _gameId: string): TournamentRefusal | null {
    return 'offerExpired';
  }

  acceptAddOn(_userId: string, _gameId: string): TournamentRefusal | null {
    return 'offerExpired';
  }

  declineAddOn(_userId: string, _gameId: string): void {}

  private getEntryRefusal(userId: string, tournament: Tournament | undefined): TournamentRefusal | null {
    if (!tournament) return 'tournamentNotFound';
    if (!this.access.hasAccess(userId, tournament)) return 'accessRequired';
    if (tournament.findEntrant(userId)) return 'alreadyRegistered';
    if (tournament.isRegistrationOpen) return null;
    return tournament.isFull ? 'tournamentFull' : 'registrationClosed';
  }

  private admit(tournament: Tournament, userId: string, registeredAt: number, hasPaidWithTicket: boolean): void {
    const entrant = createEntrant(this.ports.getPerson(userId), { registeredAt, hasPaidWithTicket });
    tournament.entrants = [...tournament.entrants, entrant];
    this.noteChange(tournament);
  }

  private noteChange(tournament: Tournament): void {
    tournament.updatedAt = this.ports.clock.now();
    this.tell('onChange', tournament);
  }

  private tell<Event extends keyof TournamentListener>(
    event: Event,
    ...news: Parameters<NonNullable<TournamentListener[Event]>>
  ): void {
    for (const listener of this.listeners) {
      (listener[event] as ((...heard: typeof news) => void) | undefined)?.apply(listener, news);
    }
  }
}
