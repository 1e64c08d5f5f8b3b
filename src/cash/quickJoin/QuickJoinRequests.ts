import type { DurableApproval } from '../../core/model/cashState';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import type { QuickJoinRequest } from '../../protocol/quickJoin';
import { NOT_RECEIVED } from '../unanswered/patience';
import { getRoomCurrencyPrecision, toExactAmount } from '../vocabulary/cashAmounts';
import { isCashRequestId } from '../vocabulary/cashShapes';
import { validateQuickJoinBuyIn } from '../vocabulary/quickJoinRules';
import { isFinalStatus, isOwned, type Participation } from './participation';
import { isGroupId, SCOPE_LENGTH } from './participationFields';
import type { QuickJoinAccount } from './QuickJoinAccount';
import { ACTIVE_LIMIT } from './QuickJoinLedger';

interface QuickJoinStartOptions {
  /** The quote whose terms the player has approved. Without one nothing starts. */
  quoteQueryId?: string;
}

/** A request that may be sent again, unchanged, while the scope is the same. */
interface ReplayableApproval {
  scope: string;
  payload: QuickJoinRequest;
}

/** What the player asks for: a seat in a pool, or to be let out of its queue. */
export class QuickJoinRequests {
  constructor(private readonly account: QuickJoinAccount) {}

  /** Journals and sends a new request. False: nothing was sent. */
  readonly start = (table: PoolTable, amount: number, options: QuickJoinStartOptions): boolean => {
    const { account } = this;
    const payload = this.approve(table, amount, options);
    if (!payload) return false;

    const { requestId } = payload;
    const durableApproval = this.createDurableApproval(payload);
    const wasUsed = account.ledger.submittedIds.has(requestId);
    account.ledger.submittedIds.add(requestId);
    const ledger = account.ledger.copy();
    ledger.put({
      requestId,
      quickJoinGroupId: payload.quickJoinGroupId,
      status: 'submitting',
      approvedBuyInAmount: payload.buyInAmount,
      approvedCurrency: table.currency || undefined,
      durableApproval,
    });
    if (!account.adopt(ledger)) {
      account.passingError = 'recoveryStorageUnavailable';
      account.publish();
      return false;
    }

    if (!wasUsed) account.live.freshFirstSends.add(requestId);
    if (!wasUsed && durableApproval) account.live.durableApprovals.set(requestId, durableApproval);
    account.live.focusActions.add(requestId);
    account.live.sentAt.set(requestId, account.ports.now());
    account.publish();
    this.send(payload);
    account.ports.onApproved(requestId);
    return true;
  };

  /** Cancels a queued request: this one, else the pool's, else the only one. False: nothing was sent. */
  readonly cancel = (requestId?: string, quickJoinGroupId?: string): boolean => {
    const { account } = this;
    const record = this.findForCancellation(requestId, quickJoinGroupId);
    if (!account.isAuthenticated || !record?.requestId || !record.quickJoinGroupId) return false;
    if (record.status !== 'queued' || record.cancelRequested) return false;

    account.ledger.put({ ...record, cancelRequested: true });
    account.commit();
    this.sendCancellation(record.requestId, quickJoinGroupId || record.quickJoinGroupId);
    return true;
  };

  /** Of a request that is still queued: a lost one would keep the player in the queue, and out of all other pools. */
  repeatLostCancellations(): void {
    const { ledger, live } = this.account;
    for (const { cancelRequested, quickJoinGroupId, requestId, status } of ledger.participations) {
      const isLost = status === 'queued' && cancelRequested && live.cancellations.claim(requestId);
      if (isLost) this.sendCancellation(requestId, quickJoinGroupId);
    }
  }

  /** What may be sent again for a request of this page that the server has never received; else null. */
  readonly getDurableApproval = (requestId: string): ReplayableApproval | null => {
    const { account } = this;
    const approval = account.live.durableApprovals.get(requestId);
    const record = account.ledger.findByRequest(requestId);
    if (!account.isAuthenticated || !account.isSound || !approval || !record) return null;
    if (!isAwaitingFirstWord(record) || account.live.currentRuntimeOwners.has(requestId)) return null;
    if (this.getScope() !== approval.scope) return null;
    return { scope: approval.scope, payload: { ...approval.payload } };
  };

  /**
   * Sends it again. The server tells a repeated request by its id, so it can't pay twice. False when it may not be
   * repeated, or when the scope has changed.
   */
  readonly retryDurableApproval = (requestId: string, scope: string): boolean => {
    const approval = this.getDurableApproval(requestId);
    if (!approval || approval.scope !== scope) return false;
    this.account.live.freshFirstSends.delete(requestId);
    try {
      this.account.ports.send('quickJoin', approval.payload);
    } catch {
      // It may be sent once more.
    }
    return true;
  };

  /** The server has never heard of it: no money has moved, and none will. */
  readonly giveUp = (requestId: string): void => {
    const { account } = this;
    const known = account.ledger.findByRequest(requestId);
    if (!known) return;
    const { approvedBuyInAmount, approvedCurrency, durableApproval } = known;
    const { cashParticipationId, quickJoinGroupId, roomId, seatIndex } = known;
    const lost: Participation = {
      requestId,
      quickJoinGroupId,
      status: 'cancelled',
      reason: NOT_RECEIVED,
      roomId,
      seatIndex,
      cashParticipationId,
      approvedBuyInAmount,
      approvedCurrency,
      durableApproval,
    };
    account.ledger.put(lost);
    account.retire(lost);
    account.commit();
  };

  /** The request as it will be sent; null when anything speaks against it. */
  private approve(table: PoolTable, amount: number, options: QuickJoinStartOptions): QuickJoinRequest | null {
    const { quickJoinGroupId } = table;
    if (!isGroupId(quickJoinGroupId) || !this.isFree(quickJoinGroupId)) return null;
    const buyInAmount = this.approveAmount(table, amount, options);
    const requestId = buyInAmount === null ? null : this.createRequestId();
    if (buyInAmount === null || requestId === null) return null;
    return {
      requestId,
      quickJoinGroupId,
      buyInAmount,
      multiPool: true,
      protocolVersion: 2,
      clientType: 'human',
      stateProfile: 'human-ui',
      gameplayEvents: true,
    };
  }

  private isFree(quickJoinGroupId: string): boolean {
    const { isAuthenticated, ledger } = this.account;
    if (!isAuthenticated || this.account.hasAccountUncertainty()) return false;
    return !ledger.activeByGroup.has(quickJoinGroupId) && ledger.activeByGroup.size < ACTIVE_LIMIT;
  }

  private approveAmount(table: PoolTable, amount: number, options: QuickJoinStartOptions): number | null {
    const { ports } = this.account;
    // Only the quote says what the pool takes; a caller that brings terms of its own is out of date.
    if (!options.quoteQueryId || 'reentryRequestId' in options || 'useNormalBuyInLimits' in options) return null;
    try {
      const terms = ports.resolveQuote(table, options.quoteQueryId, amount);
      if (!terms || validateQuickJoinBuyIn(table, amount, { min: terms.minBuyIn, max: terms.maxBuyIn })) return null;
      const exactAmount = toExactAmount(amount, getRoomCurrencyPrecision(table));
      const funds = ports.getAvailableFunds(table);
      return exactAmount !== null && funds !== null && funds >= exactAmount ? exactAmount : null;
    } catch {
      return null;
    }
  }

  private createRequestId(): string | null {
    const { ledger, ports } = this.account;
    try {
      const requestId = ports.createRequestId();
      const isNew = !ledger.findByRequest(requestId) && !ledger.retiredRequestIds.has(requestId);
      return isCashRequestId(requestId) && isNew ? requestId : null;
    } catch {
      return null;
    }
  }

  private createDurableApproval(payload: QuickJoinRequest): DurableApproval | undefined {
    const scope = this.getScope();
    if (!scope || scope.length > SCOPE_LENGTH) return undefined;
    return { version: 1, accountId: this.account.ledger.accountId, scope, payload: { ...payload } };
  }

  private getScope(): string | null {
    try {
      return this.account.ports.getDurableApprovalScope();
    } catch {
      return null;
    }
  }

  private send(payload: QuickJoinRequest): void {
    const { account } = this;
    try {
      account.ports.send('quickJoin', payload);
    } catch {
      const record = account.ledger.findByRequest(payload.requestId);
      if (!record) return;
      account.ledger.put({
        ...record,
        status: 'pending',
        reason: 'connectionInterrupted',
        reconciliationRequired: true,
      });
      account.commit();
    }
  }

  private sendCancellation(requestId: string, quickJoinGroupId: string): void {
    this.account.live.cancellations.note(requestId);
    try {
      this.account.ports.send('quickJoinCancel', { requestId, quickJoinGroupId });
    } catch {
      // The request counts as being cancelled until the server says how it stands.
    }
  }

  private findForCancellation(requestId?: string, quickJoinGroupId?: string): Participation | undefined {
    const { ledger } = this.account;
    if (requestId) return ledger.findByRequest(requestId);
    if (quickJoinGroupId) return ledger.findByGroup(quickJoinGroupId);
    const owned = ledger.participations.filter(isOwned);
    return owned.length === 1 ? owned[0] : undefined;
  }
}

/** Nothing has come of the request yet, and the player hasn't thought better of it. */
function isAwaitingFirstWord(record: Participation): boolean {
  const { cancelRequested, finalLeaveConfirmed, leaveIntentId, status } = record;
  return !isFinalStatus(status) && !finalLeaveConfirmed && !cancelRequested && !leaveIntentId;
}
