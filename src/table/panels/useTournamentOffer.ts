import type { SitOptions } from '../../core/model/IJoinedRoomState';
import { getOfferEnd } from '../../tournaments/desk/getOfferEnd';
import type { ChipOffer, OfferKind } from '../../tournaments/desk/OpenOffers';
import { useClickLock } from '../controls/useClickLock';
import { useCountdown } from '../countdown';

const operations = {
  rebuy: { accept: 'sendTournamentRebuyAccept', decline: 'sendTournamentRebuyDecline' },
  addon: { accept: 'sendTournamentAddonAccept', decline: 'sendTournamentAddonDecline' },
} as const;

export type OfferAnswer = 'accept' | 'decline';

export interface TournamentOffer {
  readonly kind: OfferKind;
  readonly chips: number;
  readonly price: number;
  readonly secondsLeft: number;
  /** The player has just accepted. */
  readonly isPending: boolean;
  readonly answer: (answer: OfferAnswer) => void;
}

/**
 * The offer to buy back into a tournament, or else to add chips in its break. Accepted, it stays until the server
 * has answered: if nothing comes, it can be accepted once more, and is paid once.
 */
export function useTournamentOffer(sitOptions: SitOptions | null): TournamentOffer | null {
  const rebuy = useOffer('rebuy', sitOptions?.rebuyOffer);
  const addon = useOffer('addon', sitOptions?.addonOffer);
  return rebuy ?? addon;
}

function useOffer(kind: OfferKind, offer: ChipOffer | undefined): TournamentOffer | null {
  const secondsLeft = useCountdown(offer ? getOfferEnd(offer) : null);
  const lock = useClickLock();
  const answer = (choice: OfferAnswer): void => {
    if (offer && lock.acquire(choice)) sendAnswer(kind, choice, offer.tournamentId);
  };

  if (!offer || secondsLeft === null) return null;
  return { kind, chips: offer.chips, price: offer.price, secondsLeft, isPending: lock.pending !== null, answer };
}

function sendAnswer(kind: OfferKind, choice: OfferAnswer, tournamentId: string): void {
  try {
    window.interactionHandler?.[operations[kind][choice]](tournamentId);
  } catch (error) {
    console.error(`The answer to a tournament's ${kind} offer could not be sent:`, error);
  }
}
