/*
 * Sells chips during a tournament and keeps track of the open offers. A person without chips gets
 * a rebuy offer with a timer, which ends in acceptRebuy or declineRebuy; the timer calls the
 * latter too. Add-ons have no timer: getAddOnRefusal checks the break, the seat and the count
 * afresh before an offer or a purchase. People pay through the book before they get chips, while
 * bots decide by a random draw and pay nothing. The onRebuy and onRebuyDeclined ports tell the
 * owner how a rebuy ended.
 */
import type { Clock } from '../ground/clock';
import type { Random } from '../poker/random';
import type { SeatedPlayer } from '../tables/SeatedPlayer';
import type { Table } from '../tables/Table';
import { CHIP } from '../tables/TableSettings';
import type { Entrant } from './Entrant';
import type { Tournament } from './Tournament';
import type { TournamentBook } from './TournamentBook';
import type { TournamentNews } from './TournamentNews';
import type { TournamentRefusal } from './TournamentRefusal';

export interface ChipSalesPorts {
  readonly clock: Clock;
  readonly random: Random;
  readonly book: TournamentBook;
  readonly news: TournamentNews;
  /** The player has not taken the rebuy. */
  onRebuyDeclined(entrant: Entrant): void;
  /** The player has chips again. */
  onRebuy(entrant: Entrant): void;
  findSeat(entrant: Entrant): { table: Table; player: SeatedPlayer } | undefined;
}

interface PendingRebuy {
  readonly entrant: Entrant;
  readonly endsAt: number;
  readonly timer: unknown;
}

const BOT_REBUY_CHANCE = 0.6;
const BOT_ADD_ON_CHANCE = 0.5;

/** Sells the players of one tournament new chips: rebuys to who has lost everything, add-ons to everybody in their break. */
export class ChipSales {
  /**
   * By userId. An entry lasts from the offer until the answer, the timeout or close().
   */
  private readonly pending = new Map<string, PendingRebuy>();
  /**
   * Not cleared after a break, so offerAddOns asks an entrant once in the whole tournament, and a
   * bot gets one draw.
   */
  private readonly askedForAddOn = new Set<Entrant>();
  /** Who has an offer of an add-on before him. */
  private readonly thinkingAboutAddOn = new Set<Entrant>();

  constructor(
    private readonly tournament: Tournament,
    private readonly ports: ChipSalesPorts,
  ) {}

  close(): void {
    // A timer left running could still eliminate somebody after the tournament is over. Nobody is
    // reported as declining here.
    for (const { timer } of this.pending.values()) this.ports.clock.clearTimeout(timer);
    this.pending.clear();
  }

  isThinking({ person }: Entrant): boolean {
    return this.pending.has(person.userId);
  }

  // Rebuys

  /** False when the player can't stay in. */
  offerRebuy(entrant: Entrant): boolean {
    const { clock, random } = this.ports;
    const { rebuy } = this.tournament.terms;
    // With mostPerPlayer 2, somebody with 1 rebuy gets another offer, and with 2 the answer is
    // false.
    if (!rebuy || !this.tournament.isRebuyOpen || entrant.rebuys >= rebuy.mostPerPlayer) return false;
    if (entrant.bot) {
      const isBuying = random() < BOT_REBUY_CHANCE;
      // A bot's rebuy is complete before this method returns, onRebuy included, so it needs no
      // pending entry.
      if (isBuying) this.rebuy(entrant);
      return isBuying;
    }
    const { userId } = entrant.person;
    const endsAt = clock.now() + rebuy.offerMs;
    const timer = clock.setTimeout(() => this.declineRebuy(userId), rebuy.offerMs);
    // Stored before the offer is sent, because sendRebuyOffer reads it from here.
    this.pending.set(userId, { entrant, endsAt, timer });
    this.sendRebuyOffer(userId);
    return true;
  }

  /** For a client that has lost its link, or was started anew. */
  repeatOffers(userId: string): void {
    this.sendRebuyOffer(userId);
    const entrant = this.tournament.findEntrant(userId);
    if (entrant && this.thinkingAboutAddOn.has(entrant)) this.offerAddOnAgain(entrant);
  }

  private sendRebuyOffer(userId: string): void {
    const offer = this.pending.get(userId);
    if (!offer) return;
    const { chips, price } = this.tournament.terms.rebuy!;
    this.ports.news.tell('onRebuyOffer', this.tournament, userId, { chips, price, endsAt: offer.endsAt });
  }

  acceptRebuy(userId: string): TournamentRefusal | null {
    const { book, clock } = this.ports;
    const { gameId, rebuy } = this.tournament.terms;
    const offer = this.pending.get(userId);
    if (!offer || !rebuy) return 'offerExpired';
    // The offer and its timer stay, so the player can try again until endsAt.
    if (book.getWallet(userId) < rebuy.price) return 'insufficientFunds';
    // Paid first: if the book throws, the offer still stands and no chips were given.
    book.addToEntry(userId, gameId, rebuy.price);
    clock.clearTimeout(offer.timer);
    this.pending.delete(userId);
    this.rebuy(offer.entrant);
    return null;
  }

  declineRebuy(userId: string): void {
    const offer = this.pending.get(userId);
    // An answer that comes after a purchase or a timeout finds nothing here, so it eliminates
    // nobody.
    if (!offer) return;
    this.ports.clock.clearTimeout(offer.timer);
    // Removed before the callback, so isThinking is already false when the table goes on.
    this.pending.delete(userId);
    this.ports.onRebuyDeclined(offer.entrant);
  }

  // Add-ons

  /** In the add-on break, once the players' table has stopped. */
  offerAddOns(entrants: readonly Entrant[]): void {
    for (const entrant of entrants) {
      // A refused entrant isn't marked as asked, so somebody whose hand is still running can get
      // the offer on a later call.
      if (this.askedForAddOn.has(entrant) || this.getAddOnRefusal(entrant)) continue;
      this.askedForAddOn.add(entrant);
      if (!entrant.bot) this.sendAddOnOffer(entrant);
      else if (this.ports.random() < BOT_ADD_ON_CHANCE) this.addOn(entrant);
    }
  }

  offerAddOnAgain(entrant: Entrant): TournamentRefusal | null {
    const refusal = this.getAddOnRefusal(entrant);
    if (!refusal) this.sendAddOnOffer(entrant);
    return refusal;
  }

  /** The offer can still be asked for, until the break is over. */
  declineAddOn(entrant: Entrant): void {
    this.thinkingAboutAddOn.delete(entrant);
  }

  /** Until when the player can buy an add-on; null when he can't. */
  findAddOnEnd(userId: string): number | null {
    const entrant = this.tournament.findEntrant(userId);
    return entrant && this.getAddOnRefusal(entrant) === null ? this.tournament.currentBreak!.endsAt : null;
  }

  acceptAddOn(entrant: Entrant): TournamentRefusal | null {
    const { book } = this.ports;
    const { userId } = entrant.person;
    const refusal = this.getAddOnRefusal(entrant);
    if (refusal) return refusal;
    const { price } = this.tournament.terms.addOn!;
    if (book.getWallet(userId) < price) return 'insufficientFunds';
    book.addToEntry(userId, this.tournament.terms.gameId, price);
    this.addOn(entrant);
    return null;
  }

  private getAddOnRefusal(entrant: Entrant): TournamentRefusal | null {
    const { currentBreak, terms } = this.tournament;
    if (!terms.addOn || currentBreak?.kind !== 'addOnBreak') return 'offerExpired';
    // An empty stack is refused as well: who still thinks about a rebuy can't buy an add-on.
    const place = this.ports.findSeat(entrant);
    // The hand that was under way when the break began is still played to its end.
    if (!place?.player.stack || place.table.hand?.holdsChipsOf(place.player)) return 'offerExpired';
    return entrant.addOns >= terms.addOn.mostPerPlayer ? 'limitReached' : null;
  }

  private sendAddOnOffer(entrant: Entrant): void {
    const { currentBreak, terms } = this.tournament;
    this.thinkingAboutAddOn.add(entrant);
    const { chips, price, mostPerPlayer } = terms.addOn!;
    const offer = { chips, price, endsAt: currentBreak!.endsAt, maxPerPlayer: mostPerPlayer };
    this.ports.news.tell('onAddOnOffer', this.tournament, entrant.person.userId, offer);
  }

  private rebuy(entrant: Entrant): void {
    entrant.rebuys += 1;
    this.addChips(entrant, this.tournament.terms.rebuy!.chips);
    this.ports.onRebuy(entrant);
  }

  private addOn(entrant: Entrant): void {
    entrant.addOns += 1;
    this.thinkingAboutAddOn.delete(entrant);
    this.addChips(entrant, this.tournament.terms.addOn!.chips);
  }

  private addChips(entrant: Entrant, chips: number): void {
    const { table, player } = this.ports.findSeat(entrant)!;
    // entrant.chips counts whole chips and the table's stack is in units of CHIP, so both must
    // grow together. The entrant must have a seat.
    entrant.chips += chips;
    table.addChips(player, chips * CHIP);
  }
}
