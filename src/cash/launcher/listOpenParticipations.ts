/*
 * Picks from the account's participations those that the launcher still has to show. One of three
 * tests is enough: under way, leaving without confirmation, or refused and not yet settled. The
 * account's order is kept.
 */
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { QuickJoinQuotes } from '../../core/model/quickJoinQuotes';
import type { CashQuickJoin } from '../context/CashQuickJoinContext';
import { isOfferDismissed, isQuickJoinParticipationActive } from '../vocabulary/quickJoinRules';

type IsSuperseded = QuickJoinQuotes['isReentryOfferSuperseded'];

/** The quick joins that are under way, unclear or refused, and that the player has not settled yet. */
export function listOpenParticipations(joins: CashQuickJoin, isSuperseded: IsSuperseded): QuickJoinParticipation[] {
  return joins.accountState.participations.filter(
    (participation) =>
      isQuickJoinParticipationActive(participation) ||
      isLeaving(participation) ||
      isOpenRefusal(participation, joins, isSuperseded),
  );
}

/**
 * A participation whose status no longer counts as active stays listed until its leave is
 * confirmed.
 */
function isLeaving({ leaveIntentRequestId, finalLeaveConfirmed }: QuickJoinParticipation): boolean {
  return Boolean(leaveIntentRequestId) && !finalLeaveConfirmed;
}

function isOpenRefusal(
  participation: QuickJoinParticipation,
  { getPoolParticipation }: CashQuickJoin,
  isSuperseded: IsSuperseded,
): boolean {
  const { status, requestId, quickJoinGroupId } = participation;
  // A refusal matters only while the pool still points to this request; once a newer one holds the
  // pool, the old refusal drops out.
  if (status !== 'failed' || getPoolParticipation(quickJoinGroupId)?.requestId !== requestId) return false;
  return !isOfferDismissed(participation) && !isSuperseded(participation);
}
