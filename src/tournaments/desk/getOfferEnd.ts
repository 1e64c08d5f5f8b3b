import type { AddonOffer, RebuyOffer } from '../../core/model/IJoinedRoomState';

/** The answer has to be with the server before it gives up. */
const ANSWER_MS = 1000;

/** Until when an offer can be answered, by the server's clock. A time that can't be read is over. */
export function getOfferEnd(offer: RebuyOffer | AddonOffer): number {
  const end = new Date('endsAt' in offer ? offer.endsAt : offer.expiresAt).getTime();
  return end - ANSWER_MS || 0;
}
