import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { AddonOffer, RebuyOffer, SitOptions } from '../../protocol/room';
import { momentIn, useCountdown } from '../countdown';

const operations = {
  rebuy: { accept: 'sendTournamentRebuyAccept', decline: 'sendTournamentRebuyDecline' },
  addon: { accept: 'sendTournamentAddonAccept', decline: 'sendTournamentAddonDecline' },
} as const;

export type OfferKind = keyof typeof operations;
export type OfferAnswer = 'accept' | 'decline';

export interface TournamentOffer {
  readonly kind: OfferKind;
  readonly chips: number;
  readonly price: number;
  readonly secondsLeft: number;
  readonly answer: (answer: OfferAnswer) => void;
}

/**
 * The offer to buy back into a tournament, or else to add chips in its break. Each is answered once: by the
 * player, or with a no when its time is up. Any answer closes the dialog.
 */
export function useTournamentOffer(sitOptions: SitOptions | null, onClose: () => void): TournamentOffer | null {
  const rebuy = useOffer('rebuy', sitOptions?.rebuyOffer, onClose);
  const addon = useOffer('addon', sitOptions?.addonOffer, onClose);
  return rebuy ?? addon;
}

function useOffer(
  kind: OfferKind,
  offer: RebuyOffer | AddonOffer | undefined,
  onClose: () => void,
): TournamentOffer | null {
  const moment = useMemo(() => (offer ? momentIn(getOfferSeconds(offer)) : null), [offer]);
  const secondsLeft = useCountdown(moment);
  const isAnswered = useRef(false);
  const answer = (choice: OfferAnswer): void => {
    if (!offer || isAnswered.current) return;
    isAnswered.current = true;
    sendAnswer(kind, choice, offer.tournamentId);
    onClose();
  };
  const decline = useEffectEvent(() => answer('decline'));
  useEffect(() => {
    if (secondsLeft === 0) decline();
  }, [secondsLeft]);

  if (!offer || secondsLeft === null) return null;
  return { kind, chips: offer.chips, price: offer.price, secondsLeft, answer };
}

/** The whole seconds in which an offer can be answered. */
export function getOfferSeconds(offer: RebuyOffer | AddonOffer, now = Date.now()): number {
  if (!('endsAt' in offer) && !offer.expiresAt) return toWholeSeconds(offer.secondsToExpire);
  const end = 'endsAt' in offer ? offer.endsAt : offer.expiresAt!;
  return toWholeSeconds((new Date(end).getTime() - now) / 1000);
}

/** None for a time that can't be read. */
function toWholeSeconds(seconds: number): number {
  return Math.max(0, Math.floor(seconds) || 0);
}

function sendAnswer(kind: OfferKind, choice: OfferAnswer, tournamentId: string): void {
  try {
    window.interactionHandler?.[operations[kind][choice]](tournamentId);
  } catch (error) {
    console.error(`The answer to a tournament's ${kind} offer could not be sent:`, error);
  }
}
