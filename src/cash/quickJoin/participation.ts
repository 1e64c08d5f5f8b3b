import type { QuickJoinParticipation } from '../../core/model/cashState';

/** Never changed in place: a new version takes its place. */
export type Participation = Readonly<QuickJoinParticipation>;

const finalStatuses: readonly string[] = ['cancelled', 'failed', 'idle'];
/** The server refused for now, for want of an answer of its own. */
const undecidedReasons: readonly (string | undefined)[] = ['ratholePayoutPending', 'ratholeUnavailable'];
const PLACEHOLDER_PREFIX = '@room:';

export function isFinalStatus(status: Participation['status']): boolean {
  return finalStatuses.includes(status);
}

/** The server holds a place for the player, or is about to. */
export function isLiveStatus(status: Participation['status']): boolean {
  return status !== 'submitting' && !isFinalStatus(status);
}

/** It holds a place in its pool, or may hold one. */
export function isOwned(participation: Participation): boolean {
  return !isFinalStatus(participation.status) || isIdleWithoutExit(participation);
}

/** Nobody here knows how its money stands, so no other may move. */
export function isUncertain(participation: Participation): boolean {
  const { status, requestId, quickJoinGroupId, reason } = participation;
  return (
    participation.persistenceError === true ||
    participation.reconciliationRequired === true ||
    participation.missingFromInventory === true ||
    participation.ownershipConflict === true ||
    status === 'pending' ||
    isIdleWithoutExit(participation) ||
    (isOwned(participation) && (!requestId || !quickJoinGroupId)) ||
    undecidedReasons.includes(reason)
  );
}

/** Nothing more will come of it. */
export function isResolved(participation: Participation): boolean {
  if (participation.status === 'idle') return participation.finalLeaveConfirmed === true;
  return isFinalStatus(participation.status) && !isUncertain(participation);
}

export function hasConfirmedExit(participation: Participation): boolean {
  return participation.finalLeaveConfirmed === true && participation.participationExitConfirmed === true;
}

export function hasLeaveIntent(participation: Participation): boolean {
  return participation.leaveIntentId !== undefined || participation.leaveIntentRequestId !== undefined;
}

/** Under which a record is kept: its request id, or its table while nobody knows the request. */
export function getRecordKey({ requestId, roomId }: Pick<Participation, 'requestId' | 'roomId'>): string {
  return requestId || getPlaceholderKey(roomId);
}

export function getPlaceholderKey(roomId: string | undefined): string {
  return PLACEHOLDER_PREFIX + (roomId || 'unidentified');
}

function isIdleWithoutExit({ status, finalLeaveConfirmed }: Participation): boolean {
  return status === 'idle' && !finalLeaveConfirmed;
}
