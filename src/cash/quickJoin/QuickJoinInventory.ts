/*
 * Asks the server for its list of quick joins and keeps only whether a complete list has come.
 * Login clears the state and sends the first question; later questions are spaced out, and each
 * snapshot updates completeness and the error. Resets and snapshots handled while authenticated
 * publish a new account state. Funding stays blocked until the list is complete. The store's
 * remaining methods give fixed answers, because no request is ever recorded here.
 */
import type { CashQuickJoinAccountState } from '../../core/model/cashState';
import { isRecord } from '../../protocol/values';
import type { QuickJoinRecoveryStats, QuickJoinStore } from './QuickJoinStore';

export interface QuickJoinInventoryPorts {
  /** May be dropped on the way; then no answer comes. */
  send(query: { allPools: true }): void;
  onAccountChange(state: CashQuickJoinAccountState): void;
  now(): number;
}

/**
 * Least time between questions once the last one was answered. Asked at 10,000 and answered, the
 * next may go at 11,000.
 */
const PROBE_INTERVAL_MS = 1_000;
/**
 * Least time while an answer is outstanding, after which the question counts as lost. Asked at
 * 10,000, it is repeated at 15,000 at the earliest.
 */
const UNANSWERED_INTERVAL_MS = 5_000;

/**
 * Follows the server's list of quick joins without taking part: the client starts none yet, so it owns none. All
 * that counts is whether the server has answered.
 */
export class QuickJoinInventory implements QuickJoinStore {
  private readonly ports: QuickJoinInventoryPorts;
  private isAuthenticated = false;
  private isComplete = false;
  private recoveryError: string | undefined;
  /**
   * Null after a reset, which lets the next question go at once.
   */
  private askedAt: number | null = null;
  private isAwaitingAnswer = false;

  constructor(ports: QuickJoinInventoryPorts) {
    this.ports = ports;
  }

  authenticate(accountId: string): void {
    if (!accountId) return;
    // Forgets the previous account's answer and time of asking, so the question below isn't held
    // back by the interval.
    this.reset(true);
    this.requestStatus();
  }

  disconnect(): void {
    this.reset(false);
  }

  start(): boolean {
    return false;
  }

  cancel(): boolean {
    return false;
  }

  requestStatus(): boolean {
    if (!this.isAuthenticated) return false;
    const interval = this.isAwaitingAnswer ? UNANSWERED_INTERVAL_MS : PROBE_INTERVAL_MS;
    if (this.askedAt !== null && this.ports.now() - this.askedAt < interval) return false;
    // Both fields are set before sending: an answer that arrived during the send would otherwise
    // be marked as still awaited.
    this.askedAt = this.ports.now();
    this.isAwaitingAnswer = true;
    this.ports.send({ allPools: true });
    return true;
  }

  /**
   * Asks nothing once a complete list has come.
   */
  requestOpenStatus(): void {
    if (this.hasAccountUncertainty()) this.requestStatus();
  }

  handleSnapshot(data: unknown): boolean {
    if (!this.isAuthenticated) return false;
    // Only the outer shape is checked; the entries themselves are never read.
    const isValid = isRecord(data) && Array.isArray(data.participations) && typeof data.complete === 'boolean';
    this.isAwaitingAnswer = false;
    // Once complete, a valid partial list doesn't change that, but a malformed one takes it back
    // and blocks funding again.
    this.isComplete = isValid && (this.isComplete || data.complete === true);
    this.recoveryError = isValid ? undefined : 'invalidOwnershipSnapshot';
    this.publish();
    return isValid;
  }

  handleUpdate(): boolean {
    return false;
  }

  handleSitFailure(): void {}

  getState(): null {
    return null;
  }

  /**
   * The error's key is left out altogether when there is none.
   */
  getAccountState(): CashQuickJoinAccountState {
    return {
      participations: [],
      activeRequestIdsByGroup: {},
      inventoryComplete: this.isComplete,
      fundingBlocked: !this.isComplete,
      ...(this.recoveryError && { recoveryError: this.recoveryError }),
    };
  }

  getByRequestId(): null {
    return null;
  }

  getByGroupId(): null {
    return null;
  }

  getByRoomId(): null {
    return null;
  }

  hasAccountUncertainty(): boolean {
    return !this.isComplete;
  }

  getRecoveryStats(): QuickJoinRecoveryStats {
    return {
      records: 0,
      activeGroups: 0,
      unknownOwners: 0,
      completedRequests: 0,
      exitIntents: 0,
      deliveredAssignments: 0,
      firstSendAcknowledgements: 0,
      statusProbes: 0,
      submittedIdFilterWords: 0,
      capacityExceeded: false,
    };
  }

  /**
   * No room is ever tied to a request here, so the leave, reentry and recovery methods below have
   * nothing to act on and refuse or return null.
   */
  beginRoomLeave(): null {
    return null;
  }

  observeFinalRoomLeave(): boolean {
    return false;
  }

  hasCompletedRoomExit(): boolean {
    return false;
  }

  dismissReentry(): boolean {
    return false;
  }

  markRejectedReentryRoomClosed(): boolean {
    return false;
  }

  hasClosedRejectedReentryRoom(): boolean {
    return false;
  }

  getDurableApproval(): null {
    return null;
  }

  retryDurableApproval(): boolean {
    return false;
  }

  applyDurableAdmission(): boolean {
    return false;
  }

  observeRecoveryAssignment(): boolean {
    return false;
  }

  resolveUnclassifiedCashRecovery(): boolean {
    return false;
  }

  bindDurableRecoveryRoom(): boolean {
    return false;
  }

  /**
   * Serves login and logout alike, and publishes in both cases, so the state shown is blocked
   * until the next complete list.
   */
  private reset(isAuthenticated: boolean): void {
    this.isAuthenticated = isAuthenticated;
    this.isComplete = false;
    this.recoveryError = undefined;
    this.askedAt = null;
    this.isAwaitingAnswer = false;
    this.publish();
  }

  private publish(): void {
    this.ports.onAccountChange(this.getAccountState());
  }
}
