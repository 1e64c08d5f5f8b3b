import type { QuickJoinParticipation } from '../../core/model/cashState';
import { splitCamelCase } from '../../core/splitCamelCase';
import { findByName } from '../../protocol/values';
import { formatPlainNumber } from './cashAmounts';

/** Fixed English texts of quick join; support reads them to players word for word. */

const reasonMessages = {
  admissionAlreadyStarted: 'Your seat assignment has already started. Please wait for confirmation.',
  insufficientFunds: 'Your available balance is too low for this buy-in.',
  poolDisabled: 'Quick Join is currently disabled for this pool.',
  quickJoinDisabled: 'Quick Join is currently disabled for this pool.',
  invalidBuyIn: 'The buy-in is outside the pool limits or currency precision.',
  disconnected: 'Connection lost. Your Quick Join status will be checked after reconnecting.',
  connectionInterrupted:
    'Your request may have reached the server. Waiting for its status before continuing.',
  requestNotFound:
    'The server could not confirm this request. Its earlier funding outcome still needs to be checked.',
  poolRecoveryRequired:
    'The pool is temporarily unable to admit another player while recovery is in progress. This attempt did not debit a buy-in.',
  requestOutcomeUnknown:
    'Your previous buy-in is still unconfirmed. Please wait before joining again. If this continues, contact support.',
  recoveryStorageUnavailable:
    'Quick Join could not safely save its recovery information. Nothing was sent. Restore browser storage before approving another request.',
  recoveryStorageCorrupt:
    'Existing Quick Join recovery information could not be read safely. Contact support before buying in again.',
  recoveryCapacityExceeded:
    'Too many unresolved Quick Join owners require reconciliation. Contact support before buying in again.',
  ownershipUnconfirmed:
    'We’re still confirming your place in this pool. Please wait before joining again. If this continues, contact support.',
  ratholeBuyInRequired: 'This pool requires a higher re-entry buy-in based on your previous exit stack.',
  ratholeUnavailable:
    'Your re-entry limit could not be verified. Please wait before requesting another buy-in.',
  ratholePayoutPending:
    'A previous cash-out is still being settled. This attempt did not debit a new buy-in; wait for that payout to resolve.',
};

const storageFaults: readonly (string | undefined)[] = [
  'recoveryStorageUnavailable',
  'recoveryStorageCorrupt',
  'recoveryCapacityExceeded',
];

export const LEAVE_POOL_FAILED_MESSAGE =
  'Leave Pool could not be completed. Please reconnect and try again. If this continues, contact support.';

const STILL_UNCONFIRMED = 'Please wait before joining again. If this continues, contact support.';

type Participation = QuickJoinParticipation | null | undefined;

/** A code without a text of its own is shown as words. */
export function describeQuickJoinReason(reason: string | null | undefined): string {
  if (!reason) return '';
  return findByName(reasonMessages, reason) ?? splitCamelCase(reason).replace(/[_-]+/g, ' ');
}

/** Null for a trouble that passes by itself. */
export function describeStorageFault(recoveryError: string | undefined): string | null {
  const isFault = storageFaults.includes(recoveryError);
  return isFault ? describeQuickJoinReason(recoveryError) : null;
}

export function describeQuickJoinStatus(participation: Participation): string {
  if (!participation) return '';
  return describeOpenQuestion(participation) ?? describeProgress(participation);
}

/** What keeps the player from knowing where the money is comes before the request's own progress. */
function describeOpenQuestion(participation: QuickJoinParticipation): string | null {
  const { reason } = participation;
  if (reason === 'recoveryStorageUnavailable') return describeQuickJoinReason(reason);
  if (reason === 'requestGroupMismatch') {
    return (
      'The request belongs to a different pool. Your participation is still active; ' +
      'checking its original request and pool.'
    );
  }
  if (participation.persistenceError) {
    return (
      'Quick Join recovery information could not be saved. Its outcome remains unconfirmed; ' +
      'do not submit replacement funding.'
    );
  }
  if (participation.leaveIntentRequestId && participation.status !== 'idle') {
    return participation.finalLeaveConfirmed
      ? 'You have left the table. We’re still confirming the cash-out before you can join again. ' +
          'If this continues, contact support.'
      : `Your table exit is still unconfirmed. ${STILL_UNCONFIRMED}`;
  }
  if (!participation.reconciliationRequired) return null;
  if (participation.unresolvedPreviousRequestId) {
    return `Your earlier buy-in is still unconfirmed. ${STILL_UNCONFIRMED}`;
  }
  return describeQuickJoinReason(reason) || `Your previous buy-in is still unconfirmed. ${STILL_UNCONFIRMED}`;
}

function describeProgress(participation: QuickJoinParticipation): string {
  const reason = describeQuickJoinReason(participation.reason);
  switch (participation.status) {
    case 'submitting':
      return 'Requesting a Quick Join seat…';
    case 'queued':
      return participation.cancelRequested ? 'Cancelling Quick Join…' : 'Waiting for a seat in this pool…';
    case 'seating':
      return 'Preparing your assigned table…';
    case 'pending':
      return reason || 'Your admission is still being confirmed. Please wait…';
    case 'seated':
      return 'Your Quick Join seat is ready.';
    case 'cancelled':
      return 'Quick Join cancelled.';
    case 'failed':
      return reason
        ? `Quick Join failed: ${reason}${describeRequiredBuyIn(participation)}`
        : 'Quick Join could not be completed. Please try again when ready.';
    case 'idle':
      return 'No active Quick Join request.';
    default:
      return '';
  }
}

function describeRequiredBuyIn(participation: QuickJoinParticipation): string {
  const { reason, requiredBuyIn, currency, normalBuyinResetAt } = participation;
  if (reason !== 'ratholeBuyInRequired' || !Number.isFinite(requiredBuyIn)) return '';
  const amount = `${formatPlainNumber(requiredBuyIn!)} ${currency ?? ''}`.trim();
  const reset = normalBuyinResetAt ? ` Normal buy-in limits reset at ${normalBuyinResetAt}.` : '';
  return ` Required buy-in: ${amount}.${reset}`;
}
