import type {
  CashQuickJoinAccountState,
  QuickJoinParticipation,
  QuickJoinStatusCheck,
} from '../../core/model/cashState';
import type { Participation } from './participation';
import type { QuickJoinLedger } from './QuickJoinLedger';

interface AccountFacts {
  inventoryComplete: boolean;
  fundingBlocked: boolean;
  recoveryError: string | undefined;
  statusCheck: QuickJoinStatusCheck | undefined;
  deferredLeaves: ReadonlyMap<string, string>;
}

/** A copy for the outside. Two requests in one pool need the server's word, whatever else is known of them. */
export function copyParticipation(record: Participation): QuickJoinParticipation {
  const { durableApproval } = record;
  const copy: QuickJoinParticipation = {
    ...record,
    ...(durableApproval && {
      durableApproval: { ...durableApproval, payload: { ...durableApproval.payload } },
    }),
  };
  if (!copy.ownershipConflict) return copy;
  return { ...copy, reconciliationRequired: true, reason: copy.reason || 'groupOwnershipConflict' };
}

/** The latest request as the player sees it, with what is wrong beside it. */
export function describeView(
  ledger: QuickJoinLedger,
  { hasWriteFault, recoveryError }: { hasWriteFault: boolean; recoveryError: string | undefined },
): QuickJoinParticipation | null {
  const { latest } = ledger;
  if (!latest && !hasWriteFault && !recoveryError) return null;
  const view: QuickJoinParticipation = latest
    ? copyParticipation(latest)
    : { requestId: '', quickJoinGroupId: '', status: 'pending' };

  const unresolvedRequestIds = ledger.uncertainParticipations
    .filter((record) => record !== latest)
    .map((record) => record.requestId);
  return {
    ...view,
    ...(recoveryError && { reason: recoveryError }),
    ...(unresolvedRequestIds.length > 0 && {
      unresolvedRequestIds,
      unresolvedPreviousRequestId: unresolvedRequestIds[0],
    }),
    ...(hasWriteFault && { persistenceError: true }),
    ...((hasWriteFault || recoveryError || unresolvedRequestIds.length > 0) && { reconciliationRequired: true }),
  };
}

export function describeAccount(ledger: QuickJoinLedger, facts: AccountFacts): CashQuickJoinAccountState {
  const { participations, preferredByGroup } = ledger;
  const isPreferred = ({ quickJoinGroupId, requestId }: Participation): boolean =>
    preferredByGroup.get(quickJoinGroupId) === requestId;
  const { deferredLeaves, recoveryError, statusCheck } = facts;
  const publish = (record: Participation): QuickJoinParticipation => {
    const leavesAfterHand = deferredLeaves.get(record.requestId);
    return { ...copyParticipation(record), ...(leavesAfterHand && { leavesAfterHand }) };
  };
  return {
    participations: [
      ...participations.filter((record) => !isPreferred(record)),
      ...participations.filter(isPreferred),
    ].map(publish),
    activeRequestIdsByGroup: Object.fromEntries(ledger.activeByGroup),
    inventoryComplete: facts.inventoryComplete,
    fundingBlocked: facts.fundingBlocked,
    ...(recoveryError && { recoveryError }),
    ...(statusCheck && { statusCheck }),
  };
}
