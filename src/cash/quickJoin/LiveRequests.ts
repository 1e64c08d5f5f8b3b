import type { DurableApproval } from '../../core/model/cashState';
import { REPEATS_END_MS, UNHEARD_MS } from '../unanswered/patience';
import { Repetitions } from '../unanswered/Repetitions';

/** What only this page knows of the requests. None of it is needed after a reload of the page. */
export class LiveRequests {
  /** Sent for the first time on this link, and not yet answered. */
  readonly freshFirstSends = new Set<string>();
  /** When each request was first sent on this link. */
  readonly sentAt = new Map<string, number>();
  /** Whose first table is to come to the front. */
  readonly focusActions = new Set<string>();
  /** Of each, on this link. */
  readonly cancellations: Repetitions;
  /** Request → the hand after which the server lets the player go, as it has said on this link. */
  readonly deferredLeaves = new Map<string, string>();
  /** Which the server itself has named on this link as holding a place. */
  readonly currentRuntimeOwners = new Set<string>();
  /** Request → the statuses and tables that were reported. */
  readonly deliveredAssignments = new Map<string, Set<string>>();
  /** Requests and pools that were asked about once more, after the server had named another pool. */
  readonly mismatchReconciled = new Set<string>();
  /** From whose seats the player has stood up. */
  readonly standing = new Set<string>();
  /** What may be sent again. It outlives a lost link. */
  readonly durableApprovals = new Map<string, DurableApproval>();

  constructor(private readonly now: () => number) {
    this.cancellations = new Repetitions(now, UNHEARD_MS);
  }

  get deliveredCount(): number {
    return [...this.deliveredAssignments.values()].reduce((count, { size }) => count + size, 0);
  }

  /** To ask the server about such a request would make it give the request up. */
  mayBeRepeated(requestId: string): boolean {
    const sentAt = this.sentAt.get(requestId);
    return sentAt !== undefined && this.now() - sentAt < REPEATS_END_MS && this.durableApprovals.has(requestId);
  }

  /** The link is gone: no answer to what was sent on it will come. */
  endLink(): void {
    this.freshFirstSends.clear();
    this.sentAt.clear();
    this.focusActions.clear();
    this.cancellations.clear();
    this.deferredLeaves.clear();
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
    this.currentRuntimeOwners.delete(requestId);
    this.deliveredAssignments.delete(requestId);
    this.deferredLeaves.delete(requestId);
    this.standing.delete(requestId);
    this.durableApprovals.delete(requestId);
  }
}
