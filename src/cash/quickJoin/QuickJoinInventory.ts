import type { CashQuickJoinAccountState } from '../../core/model/cashState';
import { isRecord } from '../../protocol/values';
import type { QuickJoinStore } from './QuickJoinStore';

export interface QuickJoinInventoryPorts {
  /** May be dropped on the way; then no answer comes. */
  send(query: { allPools: true }): void;
  onAccountChange(state: CashQuickJoinAccountState): void;
  now(): number;
}

const PROBE_INTERVAL_MS = 1_000;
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
  private askedAt: number | null = null;
  private isAwaitingAnswer = false;

  constructor(ports: QuickJoinInventoryPorts) {
    this.ports = ports;
  }

  authenticate(accountId: string): void {
    if (!accountId) return;
    this.reset(true);
    this.requestStatus();
  }

  disconnect(): void {
    this.reset(false);
  }

  requestStatus(): void {
    if (!this.isAuthenticated) return;
    const interval = this.isAwaitingAnswer ? UNANSWERED_INTERVAL_MS : PROBE_INTERVAL_MS;
    if (this.askedAt !== null && this.ports.now() - this.askedAt < interval) return;
    this.askedAt = this.ports.now();
    this.isAwaitingAnswer = true;
    this.ports.send({ allPools: true });
  }

  handleSnapshot(data: unknown): boolean {
    if (!this.isAuthenticated) return false;
    const isValid = isRecord(data) && Array.isArray(data.participations) && typeof data.complete === 'boolean';
    this.isAwaitingAnswer = false;
    this.isComplete = isValid && (this.isComplete || data.complete === true);
    this.recoveryError = isValid ? undefined : 'invalidOwnershipSnapshot';
    this.publish();
    return isValid;
  }

  handleUpdate(): boolean {
    return false;
  }

  handleSitFailure(): void {}

  getByRequestId(): null {
    return null;
  }

  getByRoomId(): null {
    return null;
  }

  hasAccountUncertainty(): boolean {
    return !this.isComplete;
  }

  hasCompletedRoomExit(): boolean {
    return false;
  }

  hasClosedRejectedReentryRoom(): boolean {
    return false;
  }

  observeRecoveryAssignment(): boolean {
    return false;
  }

  resolveUnclassifiedCashRecovery(): void {}

  private reset(isAuthenticated: boolean): void {
    this.isAuthenticated = isAuthenticated;
    this.isComplete = false;
    this.recoveryError = undefined;
    this.askedAt = null;
    this.isAwaitingAnswer = false;
    this.publish();
  }

  private publish(): void {
    this.ports.onAccountChange({
      participations: [],
      activeRequestIdsByGroup: {},
      inventoryComplete: this.isComplete,
      fundingBlocked: !this.isComplete,
      ...(this.recoveryError && { recoveryError: this.recoveryError }),
    });
  }
}
