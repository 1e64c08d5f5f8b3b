import type { QuickJoinParticipation } from '../../core/model/cashState';
import { keepNewest } from '../../store/keepNewest';

const POOL_LIMIT = 16;

/** The re-entry offers that newer terms of their pool have made obsolete: one for each pool. */
export class SupersededReentryOffers {
  private readonly keys = new Map<string, string>();

  has(offer: QuickJoinParticipation): boolean {
    return this.keys.get(offer.quickJoinGroupId) === getOfferKey(offer);
  }

  /** False when it was known. */
  add(offer: QuickJoinParticipation): boolean {
    if (this.has(offer)) return false;
    this.keys.set(offer.quickJoinGroupId, getOfferKey(offer));
    keepNewest(this.keys, POOL_LIMIT);
    return true;
  }

  clear(): void {
    this.keys.clear();
  }
}

/** The same request may be offered other terms later: then it is another offer. */
function getOfferKey(offer: QuickJoinParticipation): string {
  const { requestId, quickJoinGroupId, currency, requiredBuyIn, normalBuyinResetAt } = offer;
  const resetAt = normalBuyinResetAt ? Date.parse(normalBuyinResetAt) : null;
  return JSON.stringify([requestId, quickJoinGroupId, currency, requiredBuyIn, resetAt]);
}
