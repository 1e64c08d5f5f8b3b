/*
 * Reads from a client's state which chip offer its dialog shows, tells the offer's kind, and names
 * what accepts or declines it.
 */
import type { IJoinedRoomState } from '../../src/core/model/IJoinedRoomState';
import { getOfferEnd } from '../../src/tournaments/desk/getOfferEnd';
import type { ChipOffer, OfferKind } from '../../src/tournaments/desk/OpenOffers';
import type { ShakyPage } from './ShakyPage';

/** What the buttons of the dialog do. */
export const offerButtons = {
  rebuy: { accept: 'sendTournamentRebuyAccept', decline: 'sendTournamentRebuyDecline' },
  addon: { accept: 'sendTournamentAddonAccept', decline: 'sendTournamentAddonDecline' },
} as const;

/** The chips that a tournament's table offers, as its dialog shows them. */
export function findShownOffer(
  { environment }: ShakyPage['client'],
  { showSitOptionsModal, sitOptions }: IJoinedRoomState,
): ChipOffer | undefined {
  // A rebuy goes before an add-on when both are there.
  const offer = showSitOptionsModal ? (sitOptions?.rebuyOffer ?? sitOptions?.addonOffer) : undefined;
  // The end itself is too late: an offer is shown only while the server's clock stands before it.
  return offer && environment.serverClock.now() < getOfferEnd(offer) ? offer : undefined;
}

export function getOfferKind(offer: ChipOffer): OfferKind {
  return 'endsAt' in offer ? 'addon' : 'rebuy';
}
