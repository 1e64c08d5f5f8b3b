import { isOnline } from '../../src/core/model/AppState';
import type { Random } from '../poker/random';
import type { PracticeRoom } from '../room/PracticeRoom';
import { ShakyPage, type Venue } from './ShakyPage';

/** What a player finds wrong with his evening. */
export type ComplaintKind =
  /** Nothing seemed to have happened, so he pressed once more for the same wish. */
  | 'pressed again'
  /** Of something that he has bought, or was refused. */
  | 'read nothing'
  | 'read it twice'
  | 'read something false'
  | 'paid twice'
  /** The one that he has taken. */
  | 'offer stayed'
  | 'could not buy'
  /** The one that he has left. */
  | 'table stayed'
  | 'table came back'
  | 'missed a turn';

const LONGEST_ANSWER_MS = 1_500;
const EMPTY_MS = 3_000;
const TICKET_MS = 3_600_000;

/** A player's visit to an ordinary server: his page, his money, and the book in which he writes what he finds wrong. */
export class OrdinaryVisit {
  readonly page: ShakyPage;
  readonly complaints: string[] = [];
  /** When his last link was lost. */
  private lostAt = -Infinity;
  private readonly start: number;

  constructor(
    private readonly venue: Venue,
    readonly random: Random,
  ) {
    this.page = new ShakyPage(venue);
    this.start = this.now;
  }

  get client(): ShakyPage['client'] {
    return this.page.client;
  }

  get room(): PracticeRoom {
    return this.venue.room;
  }

  get now(): number {
    return this.venue.clock.now();
  }

  get userId(): string {
    return this.client.model.getState().user.id;
  }

  get isOnline(): boolean {
    return isOnline(this.client.model.getState());
  }

  complain(kind: ComplaintKind, about: string): void {
    this.complaints.push(`${((this.now - this.start) / 1_000).toFixed(1)} s, ${kind}: ${about}`);
  }

  /** Else an answer may have been lost, and he doesn't complain. */
  hasHeardAllSince(time: number): boolean {
    return this.lostAt < time && this.page.presentMs >= this.now - time;
  }

  loseLink(): void {
    this.lostAt = this.now;
    this.page.cutLink();
  }

  /** While what he has just asked for may be under way. */
  loseLinkSoon(): void {
    this.venue.clock.setTimeout(() => this.loseLink(), this.random() * LONGEST_ANSWER_MS);
  }

  /** For a moment his money is elsewhere, and his page doesn't know it yet. */
  emptyPockets(): void {
    const { cash } = this.room;
    cash.getWallet = () => 0;
    this.venue.clock.setTimeout(() => Reflect.deleteProperty(cash, 'getWallet'), EMPTY_MS);
  }

  /** Now he can get into this tournament. */
  findMoneyFor(gameId: string): void {
    const { buyIn, entryFee } = this.room.tournaments.find(gameId)!.terms;
    this.room.cash.give(this.userId, buyIn + entryFee);
  }

  findTicketFor(gameId: string): void {
    const { book, tournaments } = this.room;
    const { name, templateId } = tournaments.find(gameId)!.terms;
    const account = book.get(this.userId);
    const times = { createdAt: this.now, expiresAt: this.now + TICKET_MS };
    const ticket = { id: `ticket-${gameId}`, name, templateId, tournamentName: name, ...times };
    book.save({ ...account, tickets: [...account.tickets, ticket] });
    tournaments.noteTickets(this.userId);
  }
}
