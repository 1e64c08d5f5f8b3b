import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { Outcome } from '../../core/controller/outcomes';
import type { AddonOffer, IJoinedRoomState, RebuyOffer, SitOptions } from '../../core/model/IJoinedRoomState';
import { findPlayer } from '../../core/rooms/presence';
import { getOfferEnd } from './getOfferEnd';

export type OfferKind = 'rebuy' | 'addon';
export type ChipOffer = RebuyOffer | AddonOffer;

interface OpenOffer {
  readonly kind: OfferKind;
  readonly offer: ChipOffer;
  /** Whether its dialog was open when a table showed it last. */
  isDialogOpen: boolean;
  /** Absent unless he has said yes, and the server hasn't refused it. */
  purchase?: Purchase;
}

interface Purchase {
  readonly requestId: string;
  /** What he had when he said yes. Undefined until his table shows it: he may have won some while the link was lost. */
  chipsBefore: number | undefined;
}

/** An offer that is told again ends when it did. The next one comes a hand later. */
const SAME_OFFER_MS = 3000;
/** So long after the end of an offer the answer to the player's yes can still come. */
const LATE_ANSWER_MS = 3000;
const SILENCE_NOTICE_MS = 5000;

/** Where a table keeps them. */
const fields = { rebuy: 'rebuyOffer', addon: 'addonOffer' } as const;

/**
 * The chips that tournaments offer the player. Each offer stands at his table in the tournament, whichever that is by
 * now and whether its dialog is open or not, until it is answered or its time is up.
 */
export class OpenOffers {
  private offers: readonly OpenOffer[] = [];

  constructor(private readonly context: ControllerContext) {
    context.model.subscribe(this.follow);
    context.lifetimes.account.atEnd(() => {
      this.offers = [];
    });
  }

  open(kind: OfferKind, offer: ChipOffer): void {
    const { serverClock, timers } = this.context;
    const next = { kind, offer, isDialogOpen: true };
    this.offers = [...this.offers, next];
    this.dropReplaced();
    this.place(next);
    timers.setTimeout(() => this.expire(next), getOfferEnd(offer) - serverClock.now());
  }

  /**
   * However often he says yes, he buys it once. It stands until the server has answered, or he has the chips: the answer
   * may be lost with the link.
   */
  accept(kind: OfferKind, tournamentId: string): void {
    const { connection, names, operations } = this.context;
    const gameId = names.toGameId(tournamentId);
    const { chipsBefore = this.countChips(gameId), requestId: formerId } = this.find(kind, gameId)?.purchase ?? {};
    // Once more, and under another id, when the server wants the tournament's password first.
    const send = (requestId: string): void => {
      const open = this.find(kind, gameId);
      if (open) open.purchase = { requestId, chipsBefore };
      connection.send('tournament', `${kind}Accept`, { gameId, requestId });
    };
    operations.sendWithTournamentAccess({ kind, gameId, requestId: formerId }, send);
  }

  /** The offer to which he has said yes, if this answers it. */
  findAnswered(answer: unknown): OpenOffer | undefined {
    const requestId = this.context.names.requests.findRequest(answer)?.requestId;
    return requestId ? this.offers.find(({ purchase }) => purchase?.requestId === requestId) : undefined;
  }

  noteAnswer(answer: unknown, outcome: Outcome): void {
    const open = this.findAnswered(answer);
    if (open && outcome === 'refused') open.purchase = undefined;
    if (!open || outcome !== 'done') return;
    // These chips are not those of his other purchase.
    const other = this.findOther(open)?.purchase;
    if (other?.chipsBefore !== undefined) other.chipsBefore += open.offer.chips;
    this.end(open);
  }

  decline(kind: OfferKind, tournamentId: string): void {
    const { connection, names } = this.context;
    connection.send('tournament', `${kind}Decline`, { gameId: names.toGameId(tournamentId) });
    this.end(this.find(kind, tournamentId));
  }

  end(open: OpenOffer | undefined): void {
    if (!open) return;
    this.offers = this.offers.filter((other) => other !== open);
    this.show(open, null);
  }

  /** Of one kind only the last counts. Two may have named their tournament differently, and turn out to be for the same. */
  private dropReplaced(): void {
    for (const open of this.offers) {
      const last = this.find(open.kind, open.offer.tournamentId)!;
      if (last === open) continue;
      const isSame = Math.abs(getOfferEnd(last.offer) - getOfferEnd(open.offer)) <= SAME_OFFER_MS;
      if (isSame) last.purchase ??= open.purchase;
      this.offers = this.offers.filter((other) => other !== open);
    }
  }

  /** Tables come and go, and the player is moved from one to another. */
  private readonly follow = (): void => {
    this.dropReplaced();
    for (const open of this.offers) {
      if (!open.purchase || !this.hasChipsOf(open, open.purchase)) {
        this.place(open);
        continue;
      }
      const { requestId } = open.purchase;
      this.context.names.requests.settle((request) => request.requestId === requestId);
      this.end(open);
    }
  };

  /** When in doubt, the answer decides, or the offer's end. */
  private hasChipsOf(open: OpenOffer, purchase: Purchase): boolean {
    const { chips, tournamentId } = open.offer;
    const chipsNow = this.countChips(tournamentId);
    purchase.chipsBefore ??= chipsNow;
    if (chipsNow === undefined || this.findOther(open)?.purchase) return false;
    const gain = chipsNow - purchase.chipsBefore!;
    // Blinds may go off at once, and small pots be won.
    return gain > chips / 2 && gain <= chips;
  }

  private find(kind: OfferKind, tournament: string): OpenOffer | undefined {
    const { names } = this.context;
    const gameId = names.toGameId(tournament);
    return this.offers.findLast((open) => open.kind === kind && names.toGameId(open.offer.tournamentId) === gameId);
  }

  /** Of the same tournament. */
  private findOther({ kind, offer }: OpenOffer): OpenOffer | undefined {
    return this.find(kind === 'rebuy' ? 'addon' : 'rebuy', offer.tournamentId);
  }

  private place(open: OpenOffer): void {
    const { names } = this.context;
    const { tournamentId } = open.offer;
    const former = names.listTables(tournamentId).find((room) => findOffer(room, open.kind) === open.offer);
    if (former) open.isDialogOpen = former.showSitOptionsModal;
    const table = names.findOwnTable(tournamentId) ?? former ?? names.findTable(tournamentId);
    if (table && table !== former) this.show(open, table);
  }

  /** There, and nowhere else. */
  private show({ isDialogOpen, kind, offer }: OpenOffer, table: IJoinedRoomState | null): void {
    const { model, names } = this.context;
    const isFormer = (room: IJoinedRoomState): boolean => findOffer(room, kind) !== undefined;
    const formerTables = names.listTables(offer.tournamentId).filter(isFormer);
    const change = (room: IJoinedRoomState): IJoinedRoomState => {
      if (room === table) return { ...withOffer(room, kind, offer), showSitOptionsModal: isDialogOpen };
      return formerTables.includes(room) ? withoutOffer(room, kind) : room;
    };
    model.setState(({ joinedRooms }) => ({ joinedRooms: joinedRooms.map(change) }));
  }

  private expire(open: OpenOffer): void {
    if (!this.offers.includes(open)) return;
    const { kind, offer, purchase } = open;
    // A no could overtake the yes that is on its way, and after an outage it could meet the next offer.
    if (!purchase && this.context.model.getState().connected) this.decline(kind, offer.tournamentId);
    else this.end(open);
    if (purchase) this.context.timers.setTimeout(() => this.reportSilence(offer, purchase), LATE_ANSWER_MS);
  }

  /** He would take the chips for bought, since their offer has gone. */
  private reportSilence({ tournamentId }: ChipOffer, { requestId }: Purchase): void {
    const { names, operations, texts } = this.context;
    if (names.requests.isAnswered(requestId)) return;
    operations.tell({
      message: texts.t('Notifications:tournament.purchaseNotConfirmed'),
      roomId: names.findTable(tournamentId)?.roomId,
      autoHideDuration: SILENCE_NOTICE_MS,
      variant: 'error',
      // Also for who wants to see no notices.
      urgency: 'important',
    });
  }

  /** Undefined while nobody knows. */
  private countChips(tournamentId: string): number | undefined {
    const { model, names } = this.context;
    const table = names.findTable(tournamentId);
    return !table || table.isUnconfirmed ? undefined : (findPlayer(table, model.getState().user.id)?.balance ?? 0);
  }
}

function withOffer(room: IJoinedRoomState, kind: OfferKind, offer: ChipOffer | undefined): IJoinedRoomState {
  return { ...room, sitOptions: { ...room.sitOptions, [fields[kind]]: offer } as SitOptions };
}

/** The dialog goes with the last offer: without one it would ask for a buy-in, as at a cash table. */
function withoutOffer(room: IJoinedRoomState, kind: OfferKind): IJoinedRoomState {
  const isOtherLeft = findOffer(room, kind === 'rebuy' ? 'addon' : 'rebuy') !== undefined;
  return { ...withOffer(room, kind, undefined), showSitOptionsModal: room.showSitOptionsModal && isOtherLeft };
}

function findOffer({ sitOptions }: IJoinedRoomState, kind: OfferKind): ChipOffer | undefined {
  return sitOptions?.[fields[kind]];
}
