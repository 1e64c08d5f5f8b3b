/*
 * Plays a visitor who presses the accept button of rebuy and add-on offers, and compares what the
 * server has sold him with what his client tells him. On each round of `play`, a tournament
 * without an open wish may start one, while an open wish is followed until its outcome is known,
 * its offer is gone or the presses run out. It reads both sides: the tournament's own entrants and
 * tables, and the client's notices and room state. Mismatches go to the visit as complaints.
 * `note` has to receive the server's frames as they come, since the decision to close a dialog
 * rests on the times it keeps.
 */
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { findPlayer } from '../../src/core/rooms/presence';
import { getTournamentOfTable } from '../../src/core/rooms/tournamentMarks';
import { getOfferEnd } from '../../src/tournaments/desk/getOfferEnd';
import type { ChipOffer } from '../../src/tournaments/desk/OpenOffers';
import type { Frame } from '../links/FaultScript';
import { CHIP } from '../tables/TableSettings';
import type { Tournament } from '../tournaments/Tournament';
import { findShownOffer, getOfferKind, offerButtons } from './chipDialog';
import type { OrdinaryVisit } from './OrdinaryVisit';

/** He wants what is offered, once. */
interface Wish {
  readonly offer: ChipOffer;
  readonly tournament: Tournament;
  /**
   * Stays at the first press, as do the two counts below, so that a verdict covers all presses of
   * the wish together.
   */
  readonly begunAt: number;
  /** How many the server had sold him, and how many notices he had read by then. */
  readonly soldBefore: number;
  readonly noticesBefore: number;
  /**
   * Moves with each press, and patience is measured from here.
   */
  pressedAt: number;
  presses: number;
}

/** Where the server counts what it has sold him. */
const counters = { rebuy: 'rebuys', addon: 'addOns' } as const;

/** Then he believes that nothing has happened. */
const PATIENCE_MS = 4_000;
/**
 * With four seconds between them, the presses come at 0, 4, 8 and 12 seconds at the earliest, and
 * the wish is settled from second 16 on.
 */
const MOST_PRESSES = 4;
/** An offer that is told again ends when it did. */
const SAME_OFFER_MS = 3_000;

/** Buys rebuys and add-ons, often several in a row, and at two tournaments at once. */
export class ChipWishes {
  /**
   * At most one open wish for each tournament; while it is here, `consider` isn't called for that
   * tournament.
   */
  private readonly wishes = new Map<Tournament, Wish>();
  /** When the server has made its last offer of each kind. */
  private readonly offeredAt = new Map<string, number>();

  constructor(private readonly visit: OrdinaryVisit) {}

  note({ data, event }: Frame): void {
    if (event === 'rebuyOffer' || event === 'addonOffer') {
      // The key is the event's name and the tournament's id, for instance "addonOffer" and the id;
      // `putAside` builds the same key from the kind of offer.
      this.offeredAt.set(`${event} ${String(data.tournamentId)}`, this.visit.now);
    }
  }

  play(): void {
    for (const tournament of this.visit.room.tournaments.all) {
      const table = this.findTable(tournament);
      const wish = this.wishes.get(tournament);
      if (wish) this.follow(wish, table);
      else if (table) this.consider(tournament, table);
    }
  }

  private consider(tournament: Tournament, table: IJoinedRoomState): void {
    const { client, random } = this.visit;
    const offer = findShownOffer(client, table);
    if (!offer && table.addonEnabled && random() < 0.01) {
      client.handler.requestTournamentAddonGetOffer(getTournamentOfTable(table)!);
    }
    // He starts only when his client shows the stack that the server has, so chips still on their
    // way from an earlier purchase hold him back.
    if (!offer || random() > 0.05 || !this.seesHisChips(tournament, table)) return;
    const { now } = this.visit;
    const soldBefore = this.countSold(tournament, offer);
    const noticesBefore = client.notices.length;
    // Both counts are taken before the press, or a sale made at once would be missed. `press`
    // raises the zero to one.
    this.press({ offer, tournament, begunAt: now, soldBefore, noticesBefore, pressedAt: now, presses: 0 });
  }

  private press(wish: Wish): void {
    const { client, now, random } = this.visit;
    // Stored before the handler is called, as a copy with the new time and count; `begunAt` and
    // the earlier counts are carried over.
    this.wishes.set(wish.tournament, { ...wish, pressedAt: now, presses: wish.presses + 1 });
    client.handler[offerButtons[getOfferKind(wish.offer)].accept](wish.offer.tournamentId);
    if (random() < 0.1) this.visit.loseLinkSoon();
  }

  private follow(wish: Wish, table: IJoinedRoomState | undefined): void {
    const { visit } = this;
    // Nothing is judged before the answer has had its time, even if the offer has already gone.
    if (visit.now - wish.pressedAt < PATIENCE_MS) return;
    const offer = table && findShownOffer(visit.client, table);
    const isOffered = offer !== undefined && isSameOffer(offer, wish.offer);
    if (isOffered && !this.knowsOutcome(wish, table!) && wish.presses < MOST_PRESSES) {
      // A second press is a fault only if he has heard everything since the first; after a lost
      // link it is to be expected.
      if (visit.hasHeardAllSince(wish.begunAt)) visit.complain('pressed again', describe(wish));
      this.press(wish);
      return;
    }
    this.wishes.delete(wish.tournament);
    this.judge(wish);
    if (isOffered) this.putAside(wish, table!);
  }

  /** Who was away looks at his chips. */
  private knowsOutcome(wish: Wish, table: IJoinedRoomState): boolean {
    const { offer, soldBefore, tournament } = wish;
    // A notice of either kind settles it, whatever the chips show.
    if (this.readSince(wish, 'error') > 0 || this.readSince(wish, 'success') > 0) return true;
    const isSold = this.countSold(tournament, offer) > soldBefore;
    // While the link has held, a sale without a notice doesn't count as known, so an offer that
    // still stands is pressed again and complained about.
    return isSold && !this.visit.hasHeardAllSince(wish.begunAt) && this.seesHisChips(tournament, table);
  }

  private judge(wish: Wish): void {
    const { visit } = this;
    const sold = this.countSold(wish.tournament, wish.offer) - wish.soldBefore;
    if (sold > 1) visit.complain('paid twice', describe(wish));
    // What he missed he can't have read, so after a gap only the double payment above is judged.
    if (!visit.hasHeardAllSince(wish.begunAt)) return;
    // A rebuy is told by the chips alone.
    const told = sold > 0 && getOfferKind(wish.offer) === 'addon' ? this.readSince(wish, 'success') : sold;
    if (sold > 0 && told === 0) visit.complain('read nothing', describe(wish));
    // One add-on sold and two notices read gives 2 > 1. Two sold and two read is reported only as
    // paid twice. For a rebuy `told` equals `sold`, so neither this check nor the one before can
    // fail.
    if (told > sold) visit.complain('read it twice', describe(wish));
    if (sold === 0 && this.readSince(wish, 'error') === 0) visit.complain('read nothing', `${describe(wish)}, refused`);
  }

  /** What he has bought, or can't have. The server may have made its next offer meanwhile. */
  private putAside(wish: Wish, { roomId }: IJoinedRoomState): void {
    const { client } = this.visit;
    const kind = getOfferKind(wish.offer);
    const isRefused = this.readSince(wish, 'error') > 0;
    // Without a noted offer the comparison with undefined is false, and the offer counts as the
    // old one.
    const isNew = this.offeredAt.get(`${kind}Offer ${wish.tournament.terms.gameId}`)! >= wish.begunAt;
    // The dialog stays open for a new offer, which he may consider in a later round; after a
    // refusal it is closed in any case.
    if (isNew && !isRefused) return;
    if (!isRefused && this.visit.hasHeardAllSince(wish.begunAt)) this.visit.complain('offer stayed', describe(wish));
    client.handler[offerButtons[kind].decline](wish.offer.tournamentId);
    client.handler.updateRoomState({ roomId, state: { showSitOptionsModal: false, sitOptions: null } });
  }

  /** Each tournament's add-ons have a size of their own. */
  private readSince({ noticesBefore, offer }: Wish, variant: 'error' | 'success'): number {
    const notices = this.visit.client.notices.slice(noticesBefore);
    // A success counts only if it names this offer's chips in quotes, which keeps apart purchases
    // at two tournaments; an error counts whatever its text.
    const isMeant = (message: string): boolean => variant === 'error' || message.includes(`"${offer.chips}"`);
    return notices.filter(({ message, options }) => options?.variant === variant && isMeant(message)).length;
  }

  private countSold(tournament: Tournament, offer: ChipOffer): number {
    // Zero for someone who isn't an entrant.
    return tournament.findEntrant(this.visit.userId)?.[counters[getOfferKind(offer)]] ?? 0;
  }

  /** Those that he has bought may come with the next hand. */
  private seesHisChips(tournament: Tournament, table: IJoinedRoomState): boolean {
    const { userId } = this.visit;
    const players = tournament.tables.map((entry) => entry.table.findPlayer(userId));
    const stack = players.find((player) => player !== undefined)?.stack ?? 0;
    // The server's stack is divided by `CHIP` to compare it with the balance that the client
    // shows. If the client's table doesn't list him, the result is false.
    return findPlayer(table, userId)?.balance === stack / CHIP;
  }

  private findTable({ tables }: Tournament): IJoinedRoomState | undefined {
    const { client, userId } = this.visit;
    const own = tables.find(({ table }) => table.findPlayer(userId));
    // Undefined when the server has him at none of the tables, or when the client holds no state
    // for the one where he sits.
    return own && client.handler.getRoomState(own.table.settings.roomId);
  }
}

function isSameOffer(one: ChipOffer, other: ChipOffer): boolean {
  // Ends that lie 2,500 ms apart still mean one offer, 3,001 ms apart mean two.
  return getOfferKind(one) === getOfferKind(other) && Math.abs(getOfferEnd(one) - getOfferEnd(other)) <= SAME_OFFER_MS;
}

function describe({ offer, tournament }: Wish): string {
  return `${getOfferKind(offer)} at ${tournament.terms.gameId}`;
}
