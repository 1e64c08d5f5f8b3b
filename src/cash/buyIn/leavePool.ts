import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { CashQuickJoin } from '../context/CashQuickJoinContext';

/** Declines the offer to come back for a higher buy-in. */
export function leavePool({ dismissReentry }: CashQuickJoin, offer: QuickJoinParticipation): boolean {
  try {
    return dismissReentry(offer.requestId, offer.quickJoinGroupId);
  } catch {
    return false;
  }
}
