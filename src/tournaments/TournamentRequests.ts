import type { ControllerContext } from '../core/controller/ControllerContext';
import { toIdentifier, type JsonRecord } from '../protocol/values';
import { keepNewest } from '../store/keepNewest';
import { knownRegistrations } from './registration/knownRegistrations';
import { tellAtTournament } from './desk/tellAtTournament';

/** What asks the server for each thing that is sold. */
const questions = {
  register: 'addPlayer',
  registerWithTicket: 'registerWithTicket',
  rebuy: 'rebuyAccept',
  addon: 'addonAccept',
} as const;

type PurchaseKind = keyof typeof questions;

interface PurchaseDetails {
  ticketId?: string;
  /** Of a rebuy. Who has lost his new chips, too, is made another offer, and buys anew. */
  offerEnd?: number;
}

interface Purchase {
  readonly gameId: string;
  readonly isPlace: boolean;
  readonly offerEnd?: number;
  /** Absent once the server has answered. */
  requestId?: string;
  /** Whether the link that carried the request is gone. Absent when the player knows what has become of it. */
  isLost?: () => boolean;
}

const MAX_ANSWERS = 500;
/** An offer that is told again ends when it did. The next one comes a hand later. */
const SAME_OFFER_MS = 3000;
/** So long after the end of an offer the answer to the player's yes can still come. */
const LATE_ANSWER_MS = 3000;
const LOSS_NOTICE_MS = 10_000;

/**
 * What becomes of the player's requests at tournaments, also when nobody answers them.
 *
 * What costs money is paid once. A place, a rebuy and an add-on keep their request id until the server has answered,
 * over however many links: who asks again asks under the same id, and the server does it once. The client never asks
 * again by itself, since the player may have changed his mind.
 * - A place: if the answer was lost with its link, the lists say whether he is in. He reads it when he isn't.
 * - Chips: their offer stands until the answer or the chips have come, or its time is up (`OpenOffers`). Then he reads
 *   that his purchase isn't confirmed.
 *
 * All else can be done twice. Opening a lobby or a table is given up with the link, with the screen that wanted it, or
 * after some minutes (`access/AccessIntents`); a table that was open is asked for again (`core/rooms`). Whether he has
 * left a tournament, the lists say.
 */
export class TournamentRequests {
  /** By what is bought, and where. */
  private readonly purchases = new Map<string, Purchase>();
  /** Events and the request ids that they have answered. */
  private readonly knownAnswers = new Set<string>();

  constructor(private readonly context: ControllerContext) {
    context.lifetimes.account.atEnd(() => this.purchases.clear());
    knownRegistrations.subscribe(this.findLostPlaces);
  }

  buy(kind: PurchaseKind, gameId: string, { offerEnd, ticketId }: PurchaseDetails = {}): void {
    const { connection, lifetimes, operations } = this.context;
    const purchase = this.takeUp(kind, gameId, offerEnd);
    const what = { gameId, ...(ticketId !== undefined && { ticketId }) };
    const send = (requestId: string): void => {
      const isSameLink = lifetimes.link.capture();
      purchase.requestId = requestId;
      purchase.isLost = () => !isSameLink();
      connection.send('tournament', questions[kind], { ...what, requestId });
    };
    // The tournament's password may have to be asked for first.
    const requestId = operations.sendWithTournamentAccess({ kind, ...what, requestId: purchase.requestId }, send);
    purchase.requestId = requestId ?? undefined;
  }

  /** The player leaves. Another place there is another purchase, whatever has become of this one. */
  endPlace(gameId: string): void {
    this.purchases.delete(toKey('register', gameId));
  }

  /** Who wants the same again buys it anew. */
  noteAnswer(requestId: string): void {
    for (const purchase of this.purchases.values()) {
      if (purchase.requestId !== requestId) continue;
      purchase.requestId = undefined;
      purchase.isLost = undefined;
    }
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
  noteOfferEnd(kind: PurchaseKind, gameId: string): void {
    const { texts, timers } = this.context;
    const findRequest = (): string | undefined => this.purchases.get(toKey(kind, gameId))?.requestId;
    const requestId = findRequest();
    timers.setTimeout(() => {
      if (!requestId || findRequest() !== requestId) return;
      tellAtTournament(this.context, gameId, texts.t('Notifications:tournament.purchaseNotConfirmed'), 'error');
    }, LATE_ANSWER_MS);
  }

  /** However often he asks, it is one purchase until the server has answered. */
  private takeUp(kind: PurchaseKind, gameId: string, offerEnd: number | undefined): Purchase {
    const key = toKey(kind, gameId);
    const former = this.purchases.get(key);
    if (former && isSameOffer(former.offerEnd, offerEnd)) return former;
    const purchase = { gameId, offerEnd, isPlace: key === toKey('register', gameId) };
    this.purchases.set(key, purchase);
    return purchase;
  }

  /** He would take himself for registered, and miss the start. */
  private readonly findLostPlaces = (): void => {
    const { operations, texts } = this.context;
    for (const place of this.purchases.values()) {
      const isIn = knownRegistrations.getState().get(place.gameId);
      if (!place.isPlace || !place.isLost || isIn === undefined) continue;
      const isLost = !isIn && place.isLost();
      if (isIn || isLost) place.isLost = undefined;
      if (!isLost) continue;
      const message = texts.t('Notifications:tournament.registrationLost');
      operations.showNotification(message, { variant: 'error', autoHideDuration: LOSS_NOTICE_MS });
    }
  };
}

/** A place is the same whether it is paid with money or a ticket. */
function toKey(kind: PurchaseKind, gameId: string): string {
  return `${kind === 'registerWithTicket' ? 'register' : kind} ${gameId}`;
}

function isSameOffer(one: number | undefined, other: number | undefined): boolean {
  return one === undefined || other === undefined || Math.abs(one - other) <= SAME_OFFER_MS;
}
