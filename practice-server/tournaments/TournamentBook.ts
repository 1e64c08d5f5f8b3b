import type { Account, Ticket, TournamentEntry } from '../accounts/Account';
import type { AccountBook } from '../accounts/AccountBook';
import type { Clock } from '../ground/clock';
import { createId } from '../ground/ids';
import type { Prize } from './prizes';
import type { TicketTerms } from './terms';

/** Told only once the change is safe. */
export interface TournamentBookEvents {
  onWallet(userId: string, cents: number): void;
  onTickets(userId: string): void;
}

/**
 * The money and the tickets that people have put into tournaments. Until a tournament is decided they stay with their
 * entry, so whatever becomes of the server, they can go back. Every operation is one stored step.
 */
export class TournamentBook {
  constructor(
    private readonly book: AccountBook,
    private readonly clock: Clock,
    private readonly events: TournamentBookEvents,
  ) {}

  getWallet(userId: string): number {
    return this.book.get(userId).wallet;
  }

  getTickets(userId: string): readonly Ticket[] {
    return this.book.get(userId).tickets;
  }

  /** Who has an entry, the first one first. */
  getEntries(gameId: string): { account: Account; entry: TournamentEntry }[] {
    const entries = this.book.all.flatMap((account) =>
      account.entries.filter((entry) => entry.gameId === gameId).map((entry) => ({ account, entry })),
    );
    return entries.sort((one, other) => one.entry.registeredAt - other.entry.registeredAt);
  }

  /** The caller has made sure that the wallet holds the price. */
  enterWithMoney(userId: string, gameId: string, price: number): TournamentEntry {
    const entry: TournamentEntry = { gameId, paid: price, ticket: null, registeredAt: this.clock.now() };
    const account = this.book.get(userId);
    this.save({ ...account, wallet: account.wallet - price, entries: [...account.entries, entry] });
    return entry;
  }

  enterWithTicket(userId: string, gameId: string, ticket: Ticket): TournamentEntry {
    const entry: TournamentEntry = { gameId, paid: 0, ticket, registeredAt: this.clock.now() };
    const account = this.book.get(userId);
    const tickets = account.tickets.filter((other) => other.id !== ticket.id);
    this.save({ ...account, tickets, entries: [...account.entries, entry] });
    return entry;
  }

  /** More chips. The caller has made sure that the wallet holds the price. */
  addToEntry(userId: string, gameId: string, price: number): void {
    const account = this.book.get(userId);
    const pay = (entry: TournamentEntry): TournamentEntry =>
      entry.gameId === gameId ? { ...entry, paid: entry.paid + price } : entry;
    this.save({ ...account, wallet: account.wallet - price, entries: account.entries.map(pay) });
  }

  /** Gives back what one player has paid. */
  refund(userId: string, gameId: string): void {
    this.save(giveBack(this.book.get(userId), (entry) => entry.gameId === gameId));
  }

  /** Gives back what all players of these tournaments have paid. */
  refundAll(isVoid: (entry: TournamentEntry) => boolean): void {
    this.save(
      ...this.book.all.filter(({ entries }) => entries.some(isVoid)).map((account) => giveBack(account, isVoid)),
    );
  }

  /** The tournament is decided: the entries are used up, and the winners have what they won. */
  payPrizes(gameId: string, prizes: ReadonlyMap<string, Prize>): void {
    const players = this.getEntries(gameId).map(({ account }) => account);
    this.save(
      ...players.map((account) => {
        const prize = prizes.get(account.id);
        return {
          ...account,
          wallet: account.wallet + (prize?.amount ?? 0),
          tickets: prize?.ticket ? [...account.tickets, this.issue(prize.ticket)] : account.tickets,
          entries: account.entries.filter((entry) => entry.gameId !== gameId),
        };
      }),
    );
  }

  private issue({ name, templateId, tournamentName, validMs }: TicketTerms): Ticket {
    const now = this.clock.now();
    return { id: `ticket-${createId()}`, name, templateId, tournamentName, createdAt: now, expiresAt: now + validMs };
  }

  private save(...accounts: readonly Account[]): void {
    if (accounts.length === 0) return;
    const before = accounts.map((account) => this.book.get(account.id));
    this.book.save(...accounts);
    for (const [index, { id, tickets, wallet }] of accounts.entries()) {
      if (wallet !== before[index]!.wallet) this.events.onWallet(id, wallet);
      if (tickets !== before[index]!.tickets) this.events.onTickets(id);
    }
  }
}

function giveBack(account: Account, isVoid: (entry: TournamentEntry) => boolean): Account {
  const returned = account.entries.filter(isVoid);
  const tickets = returned.flatMap((entry) => entry.ticket ?? []);
  return {
    ...account,
    wallet: returned.reduce((sum, entry) => sum + entry.paid, account.wallet),
    tickets: tickets.length > 0 ? [...account.tickets, ...tickets] : account.tickets,
    entries: account.entries.filter((entry) => !isVoid(entry)),
  };
}
