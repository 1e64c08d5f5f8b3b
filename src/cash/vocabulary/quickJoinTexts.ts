import type { QuickJoinParticipation } from '../../core/model/cashState';
import { describeCode } from '../../core/describeCode';
import { withCurrencyCode } from '../../figures/money';
import { formatPlainNumber } from '../../figures/numbers';
import { setDateApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import { findByName } from '../../protocol/values';
import { formatResetTime } from './resetTime';

/** What quick join tells the player, by the reason that the server or the client gives. */
const reasonMessages = {
  admissionAlreadyStarted: 'Cash:reason.admissionAlreadyStarted',
  insufficientFunds: 'Cash:reason.insufficientFunds',
  poolDisabled: 'Cash:reason.quickJoinDisabled',
  quickJoinDisabled: 'Cash:reason.quickJoinDisabled',
  invalidBuyIn: 'Cash:reason.invalidBuyIn',
  disconnected: 'Cash:reason.disconnected',
  connectionInterrupted: 'Cash:reason.connectionInterrupted',
  requestNotFound: 'Cash:reason.requestNotFound',
  poolRecoveryRequired: 'Cash:reason.poolRecoveryRequired',
  requestOutcomeUnknown: 'Cash:reason.requestOutcomeUnknown',
  recoveryStorageUnavailable: 'Cash:reason.recoveryStorageUnavailable',
  recoveryStorageCorrupt: 'Cash:reason.recoveryStorageCorrupt',
  recoveryCapacityExceeded: 'Cash:reason.recoveryCapacityExceeded',
  ownershipUnconfirmed: 'Cash:reason.ownershipUnconfirmed',
  ratholeBuyInRequired: 'Cash:reason.ratholeBuyInRequired',
  ratholeUnavailable: 'Cash:reason.ratholeUnavailable',
  ratholePayoutPending: 'Cash:reason.ratholePayoutPending',
};

const storageFaults: readonly (string | undefined)[] = [
  'recoveryStorageUnavailable',
  'recoveryStorageCorrupt',
  'recoveryCapacityExceeded',
];

export const LEAVE_POOL_FAILED_MESSAGE = 'Cash:status.leaveFailed';

type Participation = QuickJoinParticipation | null | undefined;

export function describeQuickJoinReason(reason: string | null | undefined): string {
  if (!reason) return '';
  const key = findByName(reasonMessages, reason);
  return key ? t(key) : describeCode(reason.replace(/[_-]+/g, ' '));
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
  if (reason === 'requestGroupMismatch') return t('Cash:status.groupMismatch');
  if (participation.persistenceError) return t('Cash:status.notSaved');
  if (participation.leavesAfterHand) return t('GameRoom:notifications.leavingAfterHand');
  if (participation.leaveIntentRequestId && participation.status !== 'idle') {
    return t(participation.finalLeaveConfirmed ? 'Cash:status.cashOutUnconfirmed' : 'Cash:status.exitUnconfirmed');
  }
  if (!participation.reconciliationRequired) return null;
  if (participation.unresolvedPreviousRequestId) return t('Cash:status.earlierUnconfirmed');
  return describeQuickJoinReason(reason) || t('Cash:reason.requestOutcomeUnknown');
}

function describeProgress(participation: QuickJoinParticipation): string {
  const reason = describeQuickJoinReason(participation.reason);
  switch (participation.status) {
    case 'submitting':
      return t('Cash:status.submitting');
    case 'queued':
      return t(participation.cancelRequested ? 'Cash:status.cancelling' : 'Cash:status.queued');
    case 'seating':
      return t('Cash:status.seating');
    case 'pending':
      return reason || t('Cash:status.pending');
    case 'seated':
      return t('Cash:status.seated');
    case 'cancelled':
      return t('Cash:status.cancelled');
    case 'failed':
      return reason
        ? [t('Cash:status.failed', { reason }), ...describeRequiredBuyIn(participation)].join(' ')
        : t('Cash:status.notCompleted');
    case 'idle':
      return t('Cash:status.idle');
    default:
      return '';
  }
}

/** Whole sentences. */
function describeRequiredBuyIn(participation: QuickJoinParticipation): string[] {
  const { reason, requiredBuyIn, currency, normalBuyinResetAt } = participation;
  if (reason !== 'ratholeBuyInRequired' || !Number.isFinite(requiredBuyIn)) return [];
  const amount = withCurrencyCode(formatPlainNumber(requiredBuyIn!), currency);
  const required = t('Cash:status.required', { amount });
  const time = formatResetTime(normalBuyinResetAt);
  return time === null ? [required] : [required, t('Cash:status.limitsReset', { time: setDateApart(time) })];
}
