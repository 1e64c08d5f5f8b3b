import type { ControllerContext } from '../../core/controller/ControllerContext';
import { changeRoom } from '../../core/rooms/changeRoom';
import type { AddonOffer, IJoinedRoomState, RebuyOffer, SitOptions } from '../../core/model/IJoinedRoomState';
import { getOfferEnd } from './getOfferEnd';

export type OfferKind = 'rebuy' | 'addon';
type ChipOffer = RebuyOffer | AddonOffer;

/** Where a table keeps them. */
const fields = { rebuy: 'rebuyOffer', addon: 'addonOffer' } as const;

/**
 * The chips that a tournament offers at the player's table. An offer stands there, whether its dialog is open or not,
 * until it is answered or its time is up.
 */
export class OpenOffers {
  private readonly accepted = new WeakSet<ChipOffer>();

  constructor(private readonly context: ControllerContext) {}

  open(kind: OfferKind, offer: ChipOffer): void {
    const { model, names, serverClock, timers } = this.context;
    const table = names.findTable(offer.tournamentId);
    if (!table) return;
    // The server may only have told it again.
    const former = findOffer(table, kind);
    if (former && this.accepted.has(former)) this.accepted.add(offer);
    changeRoom(model, table.roomId, (room) => ({
      ...room,
      sitOptions: { ...room.sitOptions, [fields[kind]]: offer } as SitOptions,
      showSitOptionsModal: true,
    }));
    timers.setTimeout(() => this.expire(kind, offer), getOfferEnd(offer) - serverClock.now());
  }

  /** It stands until the server has answered. */
  noteAcceptance(kind: OfferKind, tournamentId: string): void {
    for (const room of this.listTables(kind, tournamentId)) this.accepted.add(findOffer(room, kind)!);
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

  private expire(kind: OfferKind, offer: ChipOffer): void {
    const { tournamentId } = offer;
    if (!this.listTables(kind, tournamentId).some((room) => findOffer(room, kind) === offer)) return;
    // A no could overtake the yes that is on its way, and after an outage it could meet the next offer.
    const isAnswerDue = !this.accepted.has(offer) && this.context.model.getState().connected;
    if (isAnswerDue) this.decline(kind, tournamentId);
    else this.end(kind, tournamentId);
  }

  /** Where such an offer stands. The player may look at another table of the tournament by now. */
  private listTables(kind: OfferKind, tournamentId: string | null): IJoinedRoomState[] {
    return this.context.names.listTables(tournamentId).filter((room) => findOffer(room, kind));
  }
}

function findOffer({ sitOptions }: IJoinedRoomState, kind: OfferKind): ChipOffer | undefined {
  return sitOptions?.[fields[kind]];
}
