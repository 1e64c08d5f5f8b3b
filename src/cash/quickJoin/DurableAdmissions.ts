/*
 * Checks a server recovery record, compares it with what the ledger holds for the same request,
 * and merges it in when its revision is newer. A contradiction only flags the known entry, and an
 * equal revision can only retry a failed write or reopen a doubtful seat. The merged entry is
 * computed by pure functions. The class then puts it in the ledger, updates the link's live state
 * and commits, which writes the journal and tells listeners.
 */
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { isSettledCashExit } from '../recovery/recoveryRecords';
import { isSameCashAmount, isSameCurrency } from '../vocabulary/cashAmounts';
import { isCashParticipationId, isCashRequestId } from '../vocabulary/cashShapes';
import type { Participation } from './participation';
import { isGroupId, isRoomId } from './participationFields';
import type { QuickJoinAccount } from './QuickJoinAccount';

type Known = Participation | undefined;

/** A quick join's buy-in as the server has written it down. */
type Admission = CashRecoveryRecord & { requestId: string; quickJoinGroupId: string };

const seatStatuses: readonly string[] = ['queued', 'seating', 'seated'];

/** Takes the server's durable records of buy-ins into the ledger: they settle what messages have left open. */
export class DurableAdmissions {
  constructor(private readonly account: QuickJoinAccount) {}

  /** True when the record was applied. */
  readonly applyDurableAdmission = (record: CashRecoveryRecord): boolean => {
    const { account } = this;
    if (!account.isAuthenticated || !isQuickJoinAdmission(record)) return false;
    const known = account.ledger.findByRequest(record.requestId);
    // Checked before the revision, so even an outdated record can raise the conflict. The known
    // fields and revision stay as they were.
    if (known && contradicts(known, record)) {
      account.ledger.put({ ...known, reconciliationRequired: true, reason: 'cashRequestConflict' });
      account.commit();
      return false;
    }
    // An unknown request counts as revision 0, below the minimum of 1, so its first record is
    // stored. With 3 known, 2 is ignored, 3 goes to `repeat` and 4 is stored.
    const knownRevision = known?.cashRecoveryRevision ?? 0;
    if (known && knownRevision >= record.revision) {
      return knownRevision === record.revision && this.repeat(known);
    }
    return this.store(known, record);
  };

  /** The record says nothing new, but it may be all that this link has of a seat. */
  private repeat(known: Participation): boolean {
    const { account } = this;
    // The ledger is already up to date but not written down, so the repeat serves as another try
    // at writing.
    if (account.hasWriteFault) return account.commit();
    // `currentRuntimeOwners` is emptied when a session starts, so a seat remembered from before
    // counts as doubtful until the server names it again. Once the status is 'pending', a further
    // repeat changes nothing.
    const isDoubtful =
      !known.finalLeaveConfirmed &&
      !account.live.currentRuntimeOwners.has(known.requestId) &&
      seatStatuses.includes(known.status);
    if (!isDoubtful) return false;
    account.ledger.put({
      ...known,
      status: 'pending',
      reason: 'cashRecoveryRequired',
      reconciliationRequired: true,
    });
    account.commit();
    return true;
  }

  private store(known: Known, record: Admission): boolean {
    const { account } = this;
    const { requestId } = record;
    const isLive = seatStatuses.includes(known?.status ?? '') && account.live.currentRuntimeOwners.has(requestId);
    account.ledger.submittedIds.add(requestId);
    if (!account.ledger.put(applyAdmission(known, record, isLive))) {
      account.publish();
      return false;
    }
    // Without the approval `mayBeRepeated` turns false, so status questions about this request are
    // no longer held back.
    account.live.durableApprovals.delete(requestId);
    const next = account.ledger.findByRequest(requestId)!;
    if (hasEnded(record)) account.retire(next);
    // `known` is the entry from before the merge, so an exit already confirmed is not announced
    // twice. This must precede `commit`, which announces the queued exits once the write succeeds.
    if (known && !known.finalLeaveConfirmed && isSettledCashExit(record) && next.roomId)
      account.announceExitOnceWritten(next);
    account.commit();
    return true;
  }
}

function isQuickJoinAdmission(record: CashRecoveryRecord): record is Admission {
  const { cashParticipationId, kind, legacy, quickJoinGroupId, requestId, revision, roomId, source } = record;
  return (
    kind === 'admission' &&
    source === 'quickJoin' &&
    !legacy &&
    isCashRequestId(requestId) &&
    isGroupId(quickJoinGroupId) &&
    isCashParticipationId(cashParticipationId) &&
    Number.isSafeInteger(revision) &&
    revision >= 1 &&
    (roomId === undefined || isRoomId(roomId))
  );
}

function contradicts(known: Participation, record: Admission): boolean {
  // A value missing on either side is no contradiction: a known entry without a room accepts the
  // record's room.
  const differ = (one: unknown, other: unknown): boolean => Boolean(one && other && one !== other);
  const { approvedBuyInAmount, approvedCurrency } = known;
  return (
    differ(known.cashParticipationId, record.cashParticipationId) ||
    differ(known.quickJoinGroupId, record.quickJoinGroupId) ||
    differ(known.roomId, record.roomId) ||
    (approvedCurrency !== undefined && !isSameCurrency(approvedCurrency, record.currency)) ||
    (approvedBuyInAmount !== undefined && !isSameCashAmount(approvedBuyInAmount, record.amount, record.currency))
  );
}

/** No seat came of it, and no money is on its way. */
function hasFailed({ active, status }: Admission): boolean {
  // A cancelled record that is still active has not failed; it stays open for reconciliation.
  return !active && (status === 'cancelled' || status === 'rejected');
}

function hasEnded(record: Admission): boolean {
  return isSettledCashExit(record) || hasFailed(record);
}

/** `isLive`: the server's messages on this link say how the request stands, and know better. */
function applyAdmission(known: Known, record: Admission, isLive: boolean): Participation {
  // 'pending' applies only to a new entry, since the known status overwrites it. The record's ids
  // and revision come last and win.
  const next: Participation = {
    status: 'pending',
    ...known,
    requestId: record.requestId,
    quickJoinGroupId: record.quickJoinGroupId,
    cashParticipationId: record.cashParticipationId,
    cashRecoveryRevision: record.revision,
  };
  // A confirmed leave is not undone by a newer record that still looks open; only ids and revision
  // move on.
  if (known?.finalLeaveConfirmed && !hasEnded(record)) return next;

  const placed = { ...next, roomId: record.roomId ?? known?.roomId };
  const settled = { reconciliationRequired: false, missingFromInventory: false, cancelRequested: false };
  if (isSettledCashExit(record)) {
    return {
      ...placed,
      ...settled,
      status: 'idle',
      reason: 'leftTable',
      finalLeaveConfirmed: true,
      participationExitConfirmed: true,
    };
  }
  if (hasFailed(record)) {
    // This earlier reason outlives the record's own.
    const isReentryRefused = known?.reason === 'ratholeBuyInRequired';
    return {
      ...placed,
      ...settled,
      status: record.status === 'cancelled' ? 'cancelled' : 'failed',
      reason: isReentryRefused ? known.reason : record.reason,
    };
  }
  if (isLive) return placed;
  return {
    ...placed,
    status: 'pending',
    reason: record.reason || 'cashRecoveryRequired',
    reconciliationRequired: true,
  };
}
