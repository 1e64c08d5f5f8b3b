import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { getTournamentOfTable } from '../../src/core/rooms/tournamentMarks';
import type { ChipOffer, OfferKind } from '../../src/tournaments/desk/OpenOffers';
import type { Random } from '../poker/random';
import { findShownOffer, getOfferKind, offerButtons } from './chipDialog';
import { isOffered } from './OfferWatch';
import type { ShakyPage } from './ShakyPage';
import { LONGEST_ANSWER_MS } from './speech';

type Client = ShakyPage['client'];

interface Purchase {
  readonly kind: OfferKind;
  readonly offer: ChipOffer;
  readonly client: Client;
  readonly roomId: string;
  readonly clicks: number;
  readonly clickedAt: number;
  /** How many he had read by then. */
  readonly notices: number;
}

/** A press of the button for an add-on. */
interface Question {
  readonly client: Client;
  readonly tournamentId: string;
  readonly askedAt: number;
  /** How many he had read by then. */
  readonly notices: number;
}

/** For so long the dialog takes no second click. */
const CLICK_LOCK_MS = 1_600;
/** At every moment: he thinks for a few seconds, and much can happen to his table meanwhile. */
const DECISION_CHANCE = 0.015;
const ACCEPT_CHANCE = 0.8;
const MOST_CLICKS = 5;
const PURCHASED = 'Notifications:addon.purchased';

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
  private question: Question | null = null;

  constructor(private readonly random: Random) {}

  play(page: ShakyPage): void {
    const { client } = page;
    const { joinedRooms } = client.model.getState();
    const table = joinedRooms.find((room) => findShownOffer(client, room));
    const offer = table && findShownOffer(client, table);
    if (this.isDone(client, offer)) this.endPurchase(page);
    if (offer && (this.purchase || this.random() < DECISION_CHANCE)) this.answerOffer(client, table, offer);
    else if (table) this.putAside(client, table);
    else if (!this.purchase) for (const room of joinedRooms) this.askForOffer(client, room);
  }

  /** That nothing has come of his question; the empty text when all is well. */
  findIgnoredQuestion({ client, presentMs }: ShakyPage): string {
    const { question } = this;
    if (!question) return '';
    const { joinedRooms, user } = client.model.getState();
    const waitedMs = client.environment.timers.now() - question.askedAt;
    const isLost = client !== question.client || presentMs < waitedMs;
    const tables = joinedRooms.filter((room) => getTournamentOfTable(room) === question.tournamentId);
    const isRefused = client.notices.length > question.notices;
    if (isLost || isRefused || isOffered('addonOffer', tables, user.id)) this.question = null;
    else if (waitedMs > LONGEST_ANSWER_MS) return `${user.username} asks for an add-on in vain`;
    return '';
  }

  /** The offer has gone, or he has read what he got for it and sees the next one. */
  private isDone(client: Client, offer: ChipOffer | undefined): boolean {
    const { purchase } = this;
    if (!purchase) return false;
    if (offer) return getOfferKind(offer) !== purchase.kind || (offer !== purchase.offer && this.hasRead('success'));
    return purchase.client !== client || client.environment.timers.now() - purchase.clickedAt > LONGEST_ANSWER_MS;
  }

  /** When his link was lost meanwhile, he can't tell what became of it. */
  private endPurchase({ client, presentMs }: ShakyPage): void {
    const { client: buyer, clickedAt, kind, roomId } = this.purchase!;
    const hasStayed = buyer === client && client.environment.timers.now() - clickedAt < presentMs;
    const isSeen = hasStayed && client.handler.getRoomState(roomId) !== undefined;
    if (isSeen && !this.hasRead('error')) this.receipts[kind] += 1;
    this.purchase = null;
  }

  /** Of what he has bought last. */
  private hasRead(variant: 'success' | 'error'): boolean {
    const { client, notices } = this.purchase!;
    const isMeant = (message: string): boolean => variant === 'error' || message.startsWith(PURCHASED);
    return client.notices
      .slice(notices)
      .some(({ message, options }) => options?.variant === variant && isMeant(message));
  }

  private answerOffer(client: Client, { roomId }: IJoinedRoomState, offer: ChipOffer): void {
    const { environment, handler } = client;
    const kind = getOfferKind(offer);
    const now = environment.timers.now();
    const begun = this.purchase;
    if (begun && now - begun.clickedAt < CLICK_LOCK_MS) return;
    const isWanted = begun ? begun.clicks < MOST_CLICKS : this.random() < ACCEPT_CHANCE;
    if (isWanted) {
      if (!begun) this.wishes[kind] += 1;
      const clicks = (begun?.clicks ?? 0) + 1;
      this.purchase = { kind, offer, client, roomId, clicks, clickedAt: now, notices: client.notices.length };
      handler[offerButtons[kind].accept](offer.tournamentId);
      return;
    }
    if (!begun) handler[offerButtons[kind].decline](offer.tournamentId);
    this.purchase = null;
    handler.updateRoomState({ roomId, state: { showSitOptionsModal: false, sitOptions: null } });
  }

  private putAside({ handler }: Client, { roomId }: IJoinedRoomState): void {
    if (!this.purchase && this.random() < 0.005)
      handler.updateRoomState({ roomId, state: { showSitOptionsModal: false } });
  }

  /** The table's tab has a button for each. */
  private askForOffer(client: Client, room: IJoinedRoomState): void {
    const { environment, handler, notices } = client;
    const { roomId, sitOptions } = room;
    const tournamentId = getTournamentOfTable(room);
    if (sitOptions?.rebuyOffer && this.random() < 0.05) {
      handler.updateRoomState({ roomId, state: { showSitOptionsModal: true } });
    }
    if (!tournamentId || !room.addonEnabled || this.random() > 0.02) return;
    this.question ??= { client, tournamentId, askedAt: environment.timers.now(), notices: notices.length };
    handler.requestTournamentAddonGetOffer(tournamentId);
  }
}
