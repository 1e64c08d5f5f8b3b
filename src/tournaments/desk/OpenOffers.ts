import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { AddonOffer, IJoinedRoomState, RebuyOffer, SitOptions } from '../../core/model/IJoinedRoomState';
import { findPlayer } from '../../core/rooms/presence';
import type { TournamentRequests } from '../TournamentRequests';
import { getOfferEnd } from './getOfferEnd';

export type OfferKind = 'rebuy' | 'addon';
export type ChipOffer = RebuyOffer | AddonOffer;

interface OpenOffer {
  readonly kind: OfferKind;
  readonly offer: ChipOffer;
  /** Whether its dialog was open when a table showed it last. */
  isDialogOpen: boolean;
  /** What he had when he said yes. Absent unless he has, and the server hasn't refused it. */
  chipsBefore?: number;
}

/** Where a table keeps them. */
const fields = { rebuy: 'rebuyOffer', addon: 'addonOffer' } as const;

/**
 * The chips that tournaments offer the player. Each offer stands at his table in the tournament, whichever that is by
 * now and whether its dialog is open or not, until it is answered or its time is up.
 */
export class OpenOffers {
  private offers: readonly OpenOffer[] = [];

  constructor(
    private readonly context: ControllerContext,
    private readonly requests: TournamentRequests,
  ) {
    context.model.subscribe(this.follow);
    context.lifetimes.account.atEnd(() => {
      this.offers = [];
    });
  }

  open(kind: OfferKind, offer: ChipOffer): void {
    const { serverClock, timers } = this.context;
    // The server may only have told it again.
    const former = this.find(kind, offer.tournamentId);
    const next = { kind, offer, isDialogOpen: true, chipsBefore: former?.chipsBefore };
    this.offers = [...this.offers.filter((other) => other !== former), next];
    this.place(next);
    timers.setTimeout(() => this.expire(next), getOfferEnd(offer) - serverClock.now());
  }

  find(kind: OfferKind, tournament: string | null): OpenOffer | undefined {
    const { names } = this.context;
    const isMeant = ({ tournamentId }: ChipOffer): boolean =>
      tournament !== null && names.toGameId(tournamentId) === names.toGameId(tournament);
    return this.offers.find((open) => open.kind === kind && isMeant(open.offer));
  }

  findEnd(kind: OfferKind, tournamentId: string): number | undefined {
    const open = this.find(kind, tournamentId);
    return open && getOfferEnd(open.offer);
  }

  /** It stands until the server has answered, or the player has the chips: the answer may be lost with the link. */
  noteAcceptance(kind: OfferKind, tournamentId: string): void {
    const open = this.find(kind, tournamentId);
    if (open) open.chipsBefore ??= this.countChips(tournamentId);
  }

  noteRefusal(kind: OfferKind, tournament: string | null): void {
    const open = this.find(kind, tournament);
    if (open) open.chipsBefore = undefined;
  }

  decline(kind: OfferKind, tournamentId: string): void {
    const { connection, names } = this.context;
    connection.send('tournament', `${kind}Decline`, { gameId: names.toGameId(tournamentId) });
    this.end(kind, tournamentId);
  }

  end(kind: OfferKind, tournamentId: string | null): void {
    const open = this.find(kind, tournamentId);
    if (!open) return;
    this.offers = this.offers.filter((other) => other !== open);
    this.show(open, null);
  }

  /** Tables come and go, and the player is moved from one to another. */
  private readonly follow = (): void => {
    for (const open of this.offers) {
      const { chipsBefore = Infinity, kind, offer } = open;
      const isBought = this.countChips(offer.tournamentId) > chipsBefore;
      if (isBought) this.end(kind, offer.tournamentId);
      else this.place(open);
    }
  };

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
    const { chipsBefore, kind, offer } = open;
    // A no could overtake the yes that is on its way, and after an outage it could meet the next offer.
    const isAccepted = chipsBefore !== undefined;
    if (!isAccepted && this.context.model.getState().connected) this.decline(kind, offer.tournamentId);
    else this.end(kind, offer.tournamentId);
    if (isAccepted) this.requests.noteOfferEnd(kind, this.context.names.toGameId(offer.tournamentId));
  }

  private countChips(tournamentId: string): number {
    const { model, names } = this.context;
    return findPlayer(names.findTable(tournamentId), model.getState().user.id)?.balance ?? 0;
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
