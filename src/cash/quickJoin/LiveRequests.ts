import type { DurableApproval } from '../../core/model/cashState';

/** So long a request that got lost may still be sent again. */
const REPLAY_MS = 60_000;
/** What the server hasn't acted on for so long, it has not heard. */
export const UNHEARD_MS = 20_000;

/** What only this page knows of the requests. None of it is needed after a reload of the page. */
export class LiveRequests {
  /** Sent for the first time on this link, and not yet answered. */
  readonly freshFirstSends = new Set<string>();
  /** When each request was first sent on this link. */
  readonly sentAt = new Map<string, number>();
  /** Whose first table is to come to the front. */
  readonly focusActions = new Set<string>();
  /** When the cancellation of each was sent last on this link. */
  readonly cancellations = new Map<string, number>();
  /** Which the server itself has named on this link as holding a place. */
  readonly currentRuntimeOwners = new Set<string>();
  /** Request → the statuses and tables that were reported. */
  readonly deliveredAssignments = new Map<string, Set<string>>();
  /** Requests and pools that were asked about once more, after the server had named another pool. */
  readonly mismatchReconciled = new Set<string>();
  /** What may be sent again. It outlives a lost link. */
  readonly durableApprovals = new Map<string, DurableApproval>();

  get deliveredCount(): number {
    return [...this.deliveredAssignments.values()].reduce((count, { size }) => count + size, 0);
  }

  /** To ask the server about such a request would make it give the request up. */
  mayBeReplayed(requestId: string, now: number): boolean {
    const sentAt = this.sentAt.get(requestId);
    return sentAt !== undefined && now - sentAt < REPLAY_MS && this.durableApprovals.has(requestId);
  }

  /** The link is gone: no answer to what was sent on it will come. */
  endLink(): void {
    this.freshFirstSends.clear();
    this.sentAt.clear();
    this.focusActions.clear();
    this.cancellations.clear();
  }

  startSession(): void {
    this.endLink();
    this.currentRuntimeOwners.clear();
    this.deliveredAssignments.clear();
    this.mismatchReconciled.clear();
  }

  /** The request is finished. */
  forget(requestId: string): void {
    this.freshFirstSends.delete(requestId);
    this.sentAt.delete(requestId);
    this.focusActions.delete(requestId);
    this.cancellations.delete(requestId);
    this.currentRuntimeOwners.delete(requestId);
    this.deliveredAssignments.delete(requestId);
    this.durableApprovals.delete(requestId);
  }
}
