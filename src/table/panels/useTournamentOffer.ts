import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import type { AddonOffer, RebuyOffer, SitOptions } from '../../core/model/IJoinedRoomState';
import { serverClock } from '../../core/ServerClock';
import { useClickLock } from '../controls/useClickLock';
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
  /** The player has just accepted. */
  readonly isPending: boolean;
  readonly answer: (answer: OfferAnswer) => void;
}

/**
 * The offer to buy back into a tournament, or else to add chips in its break. Accepted, it stays until the server
 * has answered: if nothing comes, it can be accepted once more, and is paid once. A no closes the dialog, and so does
 * the end of its time.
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
  const lock = useClickLock();
  const accepted = useRef<typeof offer>(undefined);
  const isClosed = useRef(false);
  const close = (): void => {
    isClosed.current = true;
    onClose();
  };
  const answer = (choice: OfferAnswer): void => {
    if (!offer || isClosed.current || !lock.acquire(choice)) return;
    sendAnswer(kind, choice, offer.tournamentId);
    if (choice === 'accept') accepted.current = offer;
    else close();
  };
  const expire = useEffectEvent(() => {
    if (!offer || isClosed.current) return;
    // A no could overtake the yes that is on its way.
    if (accepted.current !== offer) sendAnswer(kind, 'decline', offer.tournamentId);
    close();
  });
  useEffect(() => {
    if (secondsLeft === 0) expire();
  }, [secondsLeft]);

  if (!offer || secondsLeft === null) return null;
  return { kind, chips: offer.chips, price: offer.price, secondsLeft, isPending: lock.pending !== null, answer };
}

/** The whole seconds in which an offer can be answered. */
export function getOfferSeconds(offer: RebuyOffer | AddonOffer, now = serverClock.now()): number {
  if (!('endsAt' in offer) && !offer.expiresAt) return cutToSeconds(offer.secondsToExpire);
  const end = 'endsAt' in offer ? offer.endsAt : offer.expiresAt!;
  return cutToSeconds((new Date(end).getTime() - now) / 1000);
}

/** None for a time that can't be read. */
function cutToSeconds(seconds: number): number {
  return Math.max(0, Math.floor(seconds) || 0);
}

function sendAnswer(kind: OfferKind, choice: OfferAnswer, tournamentId: string): void {
  try {
    window.interactionHandler?.[operations[kind][choice]](tournamentId);
  } catch (error) {
    console.error(`The answer to a tournament's ${kind} offer could not be sent:`, error);
  }
}
