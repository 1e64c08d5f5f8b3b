import type { ControllerContext } from '../core/controller/ControllerContext';
import type { Notice } from '../core/controller/operations';
import { toIdentifier, type JsonRecord } from '../protocol/values';
import { keepNewest } from '../store/keepNewest';
import { knownRegistrations } from './registration/knownRegistrations';

/** What can be bought, and how the server is asked for it. A place is the same for money and for a ticket. */
const purchaseKinds = {
  register: { item: 'place', event: 'addPlayer' },
  registerWithTicket: { item: 'place', event: 'registerWithTicket' },
  rebuy: { item: 'rebuy', event: 'rebuyAccept' },
  addon: { item: 'addon', event: 'addonAccept' },
} as const;

type PurchaseKind = keyof typeof purchaseKinds;

interface PurchaseDetails {
  ticketId?: string;
  /** Of a rebuy. Who has lost his new chips, too, is made another offer, and buys anew. */
  offerEnd?: number;
}

interface Purchase {
  readonly offerEnd?: number;
  /** Absent once the server has answered. */
  requestId?: string;
}

/** The player has asked for a place, or to give it back, and doesn't know yet what has become of it. */
interface PlaceRequest {
  readonly wantsIn: boolean;
  isSameLink(): boolean;
}

/** So long a wish waits for the server's answer, unless the server has said that it takes a while. */
export const ANSWER_LIMIT_MS = 300_000;
const MAX_ANSWERS = 500;
/** An offer that is told again ends when it did. The next one comes a hand later. */
const SAME_OFFER_MS = 3000;
/** So long after the end of an offer the answer to the player's yes can still come. */
const LATE_ANSWER_MS = 3000;
const SILENCE_NOTICE_MS = 5000;
const LOSS_NOTICE_MS = 10_000;

/**
 * What becomes of the player's requests at tournaments, also when nobody answers them.
 *
 * What costs money is paid once. A place, a rebuy and an add-on keep their request id until the server has answered,
 * over however many links: who asks again asks under the same id, and the server does it once. The client never asks
 * again by itself, since the player may have changed his mind.
 * - A place, and giving it back: if the answer was lost with its link, the server is asked over the next one whether he is
 *   in. If that isn't what he wanted, he reads so.
 * - Chips: their offer stands until the answer or the chips have come, or its time is up (`OpenOffers`). Then he reads
 *   that his purchase isn't confirmed.
 *
 * All else can be done twice. Who opens a lobby or a table reads that he waits while the server is asked whether he may
 * (`access/WaitingNotices`). His wish ends with the link, with the screen that wanted it, or when no answer comes
 * (`access/AccessIntents`). A table that was open is asked for again (`core/rooms/RejoiningTables`).
 */
export class TournamentRequests {
  /** By item and tournament. */
  private readonly purchases = new Map<string, Purchase>();
  /** By tournament. */
  private readonly places = new Map<string, PlaceRequest>();
  /** Events and the request ids that they have answered. */
  private readonly knownAnswers = new Set<string>();

  constructor(private readonly context: ControllerContext) {
    const { account, link } = context.lifetimes;
    link.atEnd(() => knownRegistrations.doubt([...this.places.keys()]));
    account.atEnd(() => {
      this.purchases.clear();
      this.places.clear();
    });
    knownRegistrations.subscribe(this.comparePlaces);
  }

  buy(kind: PurchaseKind, gameId: string, { offerEnd, ticketId }: PurchaseDetails = {}): void {
    const { connection, operations } = this.context;
    const { event, item } = purchaseKinds[kind];
    const purchase = this.takeUp(`${item} ${gameId}`, offerEnd);
    const what = { gameId, ...(ticketId !== undefined && { ticketId }) };
    const send = (requestId: string): void => {
      purchase.requestId = requestId;
      if (item === 'place') this.notePlaceRequest(gameId, true);
      connection.send('tournament', event, { ...what, requestId });
    };
    // The tournament's password may have to be asked for first.
    const requestId = operations.sendWithTournamentAccess({ kind, ...what, requestId: purchase.requestId }, send);
    purchase.requestId = requestId ?? undefined;
  }

  leave(gameId: string): void {
    // Another place there is another purchase, whatever has become of this one.
    this.purchases.delete(`place ${gameId}`);
    this.notePlaceRequest(gameId, false);
    this.context.connection.send('tournament', 'removePlayer', { gameId });
  }

  /** Who wants the same again buys it anew. Not every answer names its request, and some only that. */
  noteAnswer(requestId: string | null, gameId: string | null): void {
    for (const purchase of this.purchases.values()) {
      if (purchase.requestId === requestId) purchase.requestId = undefined;
    }
    if (gameId) this.places.delete(gameId);
  }

  /** Nobody will answer them any more: they were asked for over a link that is gone. */
  listInterruptedPlaces(): string[] {
    return [...this.places].filter(([, { isSameLink }]) => !isSameLink()).map(([gameId]) => gameId);
  }

  /** Who has asked more than once, since the link is slow, is answered as often, for one purchase. */
  isRepeated(event: string, { requestId }: JsonRecord): boolean {
    const id = toIdentifier(requestId);
    if (!id) return false;
    const answer = `${event} ${id}`;
    const isKnown = this.knownAnswers.has(answer);
    this.knownAnswers.add(answer);
    keepNewest(this.knownAnswers, MAX_ANSWERS);
    return isKnown;
  }

  /** The player has said yes. He would take the chips for bought, since their offer has gone. */
  noteOfferEnd(kind: 'rebuy' | 'addon', gameId: string): void {
    const { names, texts, timers } = this.context;
    const findRequest = (): string | undefined => this.purchases.get(`${kind} ${gameId}`)?.requestId;
    const requestId = findRequest();
    timers.setTimeout(() => {
      if (!requestId || findRequest() !== requestId) return;
      const message = texts.t('Notifications:tournament.purchaseNotConfirmed');
      const roomId = names.findTable(gameId)?.roomId;
      this.tellOfLoss({ message, roomId, autoHideDuration: SILENCE_NOTICE_MS });
    }, LATE_ANSWER_MS);
  }

  /** However often he asks, it is one purchase until the server has answered. */
  private takeUp(what: string, offerEnd: number | undefined): Purchase {
    const former = this.purchases.get(what);
    if (former && isSameOffer(former.offerEnd, offerEnd)) return former;
    const purchase = { offerEnd };
    this.purchases.set(what, purchase);
    return purchase;
  }

  private notePlaceRequest(gameId: string, wantsIn: boolean): void {
    this.places.set(gameId, { wantsIn, isSameLink: this.context.lifetimes.link.capture() });
  }

  /** He would take himself for registered, and miss the start, or lose what he has paid for a place that he gave back. */
  private readonly comparePlaces = (): void => {
    const { texts } = this.context;
    for (const [gameId, { isSameLink, wantsIn }] of this.places) {
      const isIn = knownRegistrations.getState().get(gameId);
      const isLost = isIn === !wantsIn && !isSameLink();
      if (isIn === wantsIn || isLost) this.places.delete(gameId);
      if (!isLost) continue;
      const message = texts.t(`Notifications:tournament.${wantsIn ? 'registrationLost' : 'unregistrationLost'}`);
      this.tellOfLoss({ message, autoHideDuration: LOSS_NOTICE_MS });
    }
  };

  /** Also who wants to see no notices has to know that he hasn't got what he asked for. */
  private tellOfLoss(notice: Notice): void {
    this.context.operations.tell({ ...notice, variant: 'error', urgency: 'important' });
  }
}

/** Places and add-ons have no end to compare. */
function isSameOffer(formerEnd = 0, end = formerEnd): boolean {
  return Math.abs(end - formerEnd) <= SAME_OFFER_MS;
}
