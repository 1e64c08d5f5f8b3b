import { hasLeaveIntent, isFinalStatus, isLiveStatus, isOwned, isResolved, type Participation } from './participation';
import { isGroupId } from './participationFields';
import type { CompletedExit } from './QuickJoinLedger';
import type { ParticipationReport } from './quickJoinMessages';

type Known = Participation | undefined;

/** With these the server refuses a request that may well have moved money. */
const inconclusiveReasons: readonly (string | undefined)[] = ['requestNotFound', 'admissionAlreadyStarted'];

/** The server says that the player and his money have left the table. */
export function isConfirmedExit(known: Known, report: ParticipationReport): boolean {
  if (!isLeftTable(report) || !report.roomId || !isGroupId(report.quickJoinGroupId)) return false;
  return !namesOtherGroup(known, report) && (!known?.roomId || known.roomId === report.roomId);
}

/** One request can't stand for two stays at a table. */
export function contradictsStay(known: Participation, { cashParticipationId }: ParticipationReport): boolean {
  if (!known.cashParticipationId || !cashParticipationId) return false;
  return known.cashParticipationId !== cashParticipationId;
}

/** Whether the report is older than what is known: a seat never falls back, and what is over stays over. */
export function isOutdated(known: Participation, report: ParticipationReport): boolean {
  const { status } = report;
  if (known.finalLeaveConfirmed) return status !== 'idle';
  if (known.status === 'seated') return status !== 'seated' && status !== 'idle';
  const isNoNews = isForgottenRefusal(known, report) || (status === 'idle' && !isConfirmedExit(known, report));
  if (isResolved(known) && isNoNews) return true;
  return !isOwned(known) && isLiveStatus(status);
}

/** The record after the server's report. `exit`: how the player has already left the table of this request. */
export function mergeParticipation(
  known: Known,
  report: ParticipationReport,
  exit: CompletedExit | undefined,
): Participation {
  const status = mergeStatus(known, report);
  const reason = mergeReason(known, report);
  const quickJoinGroupId = known?.quickJoinGroupId || report.quickJoinGroupId || '';
  const isExit = isConfirmedExit(known, report);
  const finalLeaveConfirmed = isExit || exit !== undefined || known?.finalLeaveConfirmed === true;
  const hasOpenLeave = exit !== undefined || (known !== undefined && hasLeaveIntent(known));
  return {
    requestId: report.requestId!,
    quickJoinGroupId,
    status,
    ...mergePlace(known, report, status),
    reason: namesOtherGroup(known, report) ? 'requestGroupMismatch' : reason,
    ...mergeRequirement(known, report, reason),
    approvedBuyInAmount: known?.approvedBuyInAmount,
    approvedCurrency: known?.approvedCurrency,
    durableApproval: known?.durableApproval,
    cashParticipationId: report.cashParticipationId ?? known?.cashParticipationId,
    cashRecoveryRevision: known?.cashRecoveryRevision,
    ...(status !== 'cancelled' && status !== 'failed' && mergeLeaveIntent(known, report, exit)),
    finalLeaveConfirmed,
    participationExitConfirmed: isExit,
    cancelRequested: status === 'queued' && known?.cancelRequested === true && report.reason !== 'requestGroupMismatch',
    reconciliationRequired:
      namesOtherGroup(known, report) ||
      isInconclusive(known, report) ||
      (status === 'idle' && !finalLeaveConfirmed) ||
      (!isFinalStatus(status) && (hasOpenLeave || !quickJoinGroupId)),
  };
}

function isLeftTable({ reason, status }: ParticipationReport): boolean {
  return status === 'idle' && reason === 'leftTable';
}

/** A request never changes its pool, so a report of another one is a question to settle. */
function namesOtherGroup(known: Known, { quickJoinGroupId }: ParticipationReport): boolean {
  return Boolean(known?.quickJoinGroupId && quickJoinGroupId && known.quickJoinGroupId !== quickJoinGroupId);
}

/** A refusal proves nothing when the seat may be on its way, or when it may be the cancellation that was refused. */
function isInconclusive(known: Known, report: ParticipationReport): boolean {
  if (report.status !== 'failed' || isForgottenRefusal(known, report)) return false;
  return inconclusiveReasons.includes(report.reason) || known?.cancelRequested === true;
}

/** The server no longer knows a request that it has refused or cancelled before: no money was moved. */
function isForgottenRefusal(known: Known, { reason, status }: ParticipationReport): boolean {
  const wasRefused = known?.status === 'failed' || known?.status === 'cancelled';
  return wasRefused && status === 'failed' && inconclusiveReasons.includes(reason);
}

function mergeStatus(known: Known, report: ParticipationReport): Participation['status'] {
  const { reason, status } = report;
  if (reason !== 'admissionAlreadyStarted' && !isInconclusive(known, report)) return status;
  if (status === 'seating' || status === 'seated') return status;
  return known?.status === 'seating' ? 'seating' : 'pending';
}

function mergeReason(known: Known, report: ParticipationReport): string | undefined {
  const isLateExit = isLeftTable(report) && !isConfirmedExit(known, report) && known?.finalLeaveConfirmed;
  if (isLateExit) return known?.reason;
  if (isForgottenRefusal(known, report)) return undefined;
  const isSameRefusal = report.status === 'failed' && known?.status === 'failed' && asksForMore(known.reason);
  return report.reason ?? (isSameRefusal ? known.reason : undefined);
}

/** Where the player sits, or will sit. A request that is back in the queue has no table. */
function mergePlace(
  known: Known,
  report: ParticipationReport,
  status: Participation['status'],
): Pick<Participation, 'roomId' | 'seatIndex'> {
  const kept = status === 'queued' ? undefined : known;
  // Else the server has moved the player meanwhile, or this is an old message. Asked once more, it will say which.
  const isLateExit = isLeftTable(report) && known?.finalLeaveConfirmed === true;
  return {
    roomId: (isLateExit ? known.roomId : undefined) ?? report.roomId ?? kept?.roomId,
    seatIndex: report.seatIndex ?? kept?.seatIndex,
  };
}

/** The higher buy-in that the pool asks for stays known while that is still the reason. */
function mergeRequirement(
  known: Known,
  report: ParticipationReport,
  reason: string | undefined,
): Pick<Participation, 'currency' | 'normalBuyinResetAt' | 'requiredBuyIn'> {
  const kept = asksForMore(reason) && asksForMore(known?.reason) ? known : undefined;
  return {
    currency: report.currency ?? kept?.currency,
    normalBuyinResetAt: report.normalBuyinResetAt ?? kept?.normalBuyinResetAt,
    requiredBuyIn: report.requiredBuyIn ?? kept?.requiredBuyIn,
  };
}

function mergeLeaveIntent(
  known: Known,
  { requestId }: ParticipationReport,
  exit: CompletedExit | undefined,
): Pick<Participation, 'leaveIntentId' | 'leaveIntentRequestId' | 'leaveIntentRoomId'> {
  if (exit) {
    return { leaveIntentId: exit.leaveIntentId, leaveIntentRequestId: requestId, leaveIntentRoomId: exit.roomId };
  }
  return {
    leaveIntentId: known?.leaveIntentId,
    leaveIntentRequestId: known?.leaveIntentRequestId,
    leaveIntentRoomId: known?.leaveIntentRoomId,
  };
}

function asksForMore(reason: string | undefined): boolean {
  return reason === 'ratholeBuyInRequired';
}
