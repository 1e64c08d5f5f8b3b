import type { ControllerContext } from '../../core/controller/ControllerContext';
import { changeRoom } from '../../core/rooms/changeRoom';
import type { AddonOffer, IJoinedRoomState, RebuyOffer, SitOptions } from '../../core/model/IJoinedRoomState';
import { findPlayer } from '../../core/rooms/presence';
import { getOfferEnd } from './getOfferEnd';

export type OfferKind = 'rebuy' | 'addon';
export type ChipOffer = RebuyOffer | AddonOffer;

/** Where a table keeps them. */
const fields = { rebuy: 'rebuyOffer', addon: 'addonOffer' } as const;

/**
 * The chips that a tournament offers at the player's table. An offer stands there, whether its dialog is open or not,
 * until it is answered or its time is up.
 */
export class OpenOffers {
  /** With the request id of the purchase. */
  private readonly accepted = new WeakMap<ChipOffer, string>();

  constructor(
    private readonly context: ControllerContext,
    /** Its time is up, and the player may still wait for the answer to his yes. */
    private readonly onAcceptedEnd: (requestId: string, offer: ChipOffer) => void,
  ) {}

  open(kind: OfferKind, offer: ChipOffer): void {
    const { model, names, serverClock, timers } = this.context;
    const table = names.findTable(offer.tournamentId);
    if (!table) return;
    // The server may only have told it again.
    const former = findOffer(table, kind);
    const requestId = former && this.accepted.get(former);
    if (requestId) this.accepted.set(offer, requestId);
    changeRoom(model, table.roomId, (room) => ({
      ...room,
      sitOptions: { ...room.sitOptions, [fields[kind]]: offer } as SitOptions,
      showSitOptionsModal: true,
    }));
    timers.setTimeout(() => this.expire(kind, offer), getOfferEnd(offer) - serverClock.now());
  }

  /** It stands until the server has answered, or the player has the chips. */
  noteAcceptance(kind: OfferKind, tournamentId: string, requestId: string): void {
    const offers = this.listTables(kind, tournamentId).map((room) => findOffer(room, kind)!);
    if (offers.some((offer) => !this.accepted.has(offer))) this.endWithChips(kind, tournamentId);
    for (const offer of offers) this.accepted.set(offer, requestId);
  }

  decline(kind: OfferKind, tournamentId: string): void {
    const { connection, names } = this.context;
    connection.send('tournament', `${kind}Decline`, { gameId: names.toGameId(tournamentId) });
    this.end(kind, tournamentId);
  }

  /** The dialog goes with the last offer: without one it would ask for a buy-in, as at a cash table. */
  end(kind: OfferKind, tournamentId: string | null): void {
    const otherKind = kind === 'rebuy' ? 'addon' : 'rebuy';
    for (const { roomId } of this.listTables(kind, tournamentId)) {
      changeRoom(this.context.model, roomId, (room) => ({
        ...room,
        sitOptions: { ...room.sitOptions, [fields[kind]]: undefined } as SitOptions,
        showSitOptionsModal: room.showSitOptionsModal && findOffer(room, otherKind) !== undefined,
      }));
    }
  }

  /** The answer may be lost with the link, and the offer would lie over the player's next turn. */
  private endWithChips(kind: OfferKind, tournamentId: string): void {
    const { model } = this.context;
    const countChips = (): number[] =>
      this.listTables(kind, tournamentId).map((room) => findPlayer(room, model.getState().user.id)?.balance ?? 0);
    const former = Math.max(...countChips());
    const stopWatching = model.subscribe(() => {
      const chips = countChips();
      if (chips.length > 0 && Math.max(...chips) <= former) return;
      stopWatching();
      this.end(kind, tournamentId);
    });
  }

  private expire(kind: OfferKind, offer: ChipOffer): void {
    const { tournamentId } = offer;
    if (!this.listTables(kind, tournamentId).some((room) => findOffer(room, kind) === offer)) return;
    const requestId = this.accepted.get(offer);
    // A no could overtake the yes that is on its way, and after an outage it could meet the next offer.
    const isAnswerDue = !requestId && this.context.model.getState().connected;
    if (isAnswerDue) this.decline(kind, tournamentId);
    else this.end(kind, tournamentId);
    if (requestId) this.onAcceptedEnd(requestId, offer);
  }

  /** Where such an offer stands. The player may look at another table of the tournament by now. */
  private listTables(kind: OfferKind, tournamentId: string | null): IJoinedRoomState[] {
    return this.context.names.listTables(tournamentId).filter((room) => findOffer(room, kind));
  }
}

function findOffer({ sitOptions }: IJoinedRoomState, kind: OfferKind): ChipOffer | undefined {
  return sitOptions?.[fields[kind]];
}
