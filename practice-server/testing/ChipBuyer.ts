import type { AddonOffer, IJoinedRoomState, RebuyOffer } from '../../src/core/model/IJoinedRoomState';
import { getTournamentOfTable } from '../../src/core/rooms/tournamentMarks';
import type { Random } from '../poker/random';
import type { ShakyPage } from './ShakyPage';

type Client = ShakyPage['client'];

interface Purchase {
  readonly kind: keyof ChipBuyer['wishes'];
  readonly client: Client;
  readonly roomId: string;
  readonly clicks: number;
  readonly clickedAt: number;
  /** How many he had read by then. */
  readonly notices: number;
}

const answers = {
  rebuy: { accept: 'sendTournamentRebuyAccept', decline: 'sendTournamentRebuyDecline' },
  addon: { accept: 'sendTournamentAddonAccept', decline: 'sendTournamentAddonDecline' },
} as const;

/** For so long the dialog takes no second click. */
const CLICK_LOCK_MS = 1_600;
const ACCEPT_CHANCE = 0.8;
const MOST_CLICKS = 5;

/**
 * Buys rebuys and add-ons at a tournament's tables. As long as the dialog goes on asking, nothing seems to have happened,
 * and the player accepts once more.
 */
export class ChipBuyer {
  /** How many he has wanted. */
  readonly wishes = { rebuy: 0, addon: 0 };
  /** How many were sold to him, as far as he can see: the offer that he had accepted went away without a refusal. */
  readonly receipts = { rebuy: 0, addon: 0 };
  private purchase: Purchase | null = null;

  constructor(private readonly random: Random) {}

  play({ client }: ShakyPage): void {
    const { joinedRooms } = client.model.getState();
    const table = joinedRooms.find(({ showSitOptionsModal, sitOptions }) => {
      return showSitOptionsModal && (sitOptions?.rebuyOffer ?? sitOptions?.addonOffer);
    });
    if (table) this.answerOffer(client, table);
    else {
      this.noteReceipt(client);
      for (const room of joinedRooms) this.askForMore(client, room);
    }
  }

  private noteReceipt(client: Client): void {
    const { purchase } = this;
    this.purchase = null;
    if (purchase?.client !== client || !client.handler.getRoomState(purchase.roomId)) return;
    const isRefused = client.notices.slice(purchase.notices).some(({ options }) => options?.variant === 'error');
    if (!isRefused) this.receipts[purchase.kind] += 1;
  }

  private answerOffer(client: Client, { roomId, sitOptions }: IJoinedRoomState): void {
    const { environment, handler } = client;
    const { rebuyOffer, addonOffer } = sitOptions!;
    const offer = (rebuyOffer ?? addonOffer)!;
    const kind = rebuyOffer ? 'rebuy' : 'addon';
    const now = environment.timers.now();
    if (this.purchase && this.purchase.kind !== kind) this.noteReceipt(client);
    const begun = this.purchase;
    if (begun && now - begun.clickedAt < CLICK_LOCK_MS) return;
    const isWanted = begun ? begun.clicks < MOST_CLICKS : this.random() < ACCEPT_CHANCE;
    if (isWanted && environment.serverClock.now() < getEnd(offer)) {
      if (!begun) this.wishes[kind] += 1;
      this.purchase = {
        kind,
        client,
        roomId,
        clicks: (begun?.clicks ?? 0) + 1,
        clickedAt: now,
        notices: client.notices.length,
      };
      handler[answers[kind].accept](offer.tournamentId);
      return;
    }
    if (!begun) handler[answers[kind].decline](offer.tournamentId);
    this.purchase = null;
    handler.updateRoomState({ roomId, state: { showSitOptionsModal: false, sitOptions: null } });
  }

  private askForMore({ handler }: Client, room: IJoinedRoomState): void {
    const tournamentId = getTournamentOfTable(room);
    if (tournamentId && room.addonEnabled && this.random() < 0.02) handler.requestTournamentAddonGetOffer(tournamentId);
  }
}

function getEnd(offer: RebuyOffer | AddonOffer): number {
  return new Date('endsAt' in offer ? offer.endsAt : offer.expiresAt!).getTime();
}
