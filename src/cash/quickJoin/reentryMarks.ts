import { isSameCurrency } from '../vocabulary/cashAmounts';
import type { Participation } from './participation';

/**
 * What the player has done about the offer of a higher buy-in stays with the record. An offer that he dismissed is
 * made again only when the pool asks for something else.
 */
export function carryReentryMarks(known: Participation | undefined, next: Participation): Participation {
  if (!known) return next;
  const isDismissed = known.reentryOfferDismissed && !hasNewRequirement(known, next);
  return {
    ...next,
    ...(isDismissed && { reentryOfferDismissed: true }),
    ...(known.rejectedReentryRoomClosed && { rejectedReentryRoomClosed: true }),
  };
}

function hasNewRequirement(known: Participation, next: Participation): boolean {
  const { currency, normalBuyinResetAt, requiredBuyIn } = next;
  return (
    (requiredBuyIn !== undefined && requiredBuyIn !== known.requiredBuyIn) ||
    (currency !== undefined && !isSameCurrency(currency, known.currency)) ||
    (normalBuyinResetAt !== undefined && toInstant(normalBuyinResetAt) !== toInstant(known.normalBuyinResetAt))
  );
}

function toInstant(timestamp: string | undefined): number | null {
  return timestamp === undefined ? null : Date.parse(timestamp);
}
