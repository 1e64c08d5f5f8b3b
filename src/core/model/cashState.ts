import type { QuickJoinRequest, QuickJoinStatus } from '../../protocol/quickJoin';
import type { JsonRecord } from '../../protocol/values';

/** The request as the player approved it, and the server and account for which he did. */
export interface DurableApproval {
  version: 1;
  accountId: string;
  scope: string;
  payload: QuickJoinRequest;
}

/** One quick-join request, from its submission to the confirmed exit. A flag that is absent is false. */
export interface QuickJoinParticipation {
  /** Empty when all that is known is that the player holds a seat. */
  requestId: string;
  /** The pool; empty while it is unknown. */
  quickJoinGroupId: string;
  /** "submitting" exists only here: journalled, and not yet answered. */
  status: QuickJoinStatus | 'submitting';
  roomId?: string;
  seatIndex?: number;
  reason?: string;
  /** With a refusal after a recent exit: what the pool asks for until that time. */
  currency?: string;
  requiredBuyIn?: number;
  normalBuyinResetAt?: string;
  approvedBuyInAmount?: number;
  approvedCurrency?: string;
  durableApproval?: DurableApproval;
  cashParticipationId?: string;
  /** The revision of the server's durable record that was applied last. */
  cashRecoveryRevision?: number;
  /** The leave that the player has begun: its id, and the request and table it is for. */
  leaveIntentId?: string;
  leaveIntentRequestId?: string;
  leaveIntentRoomId?: string;
  /** Only on the published view: the hand after which the server lets the player go. */
  leavesAfterHand?: string;
  /** Set for a seat of which nobody knows yet whether it belongs to a pool. */
  unclassifiedRecoveryRoomId?: string;
  cancelRequested?: boolean;
  /** The server must confirm the outcome before more money moves. */
  reconciliationRequired?: boolean;
  /** The player has left the table for good. */
  finalLeaveConfirmed?: boolean;
  /** His money has left it too. */
  participationExitConfirmed?: boolean;
  persistenceError?: boolean;
  /** The server's complete list doesn't name this request. */
  missingFromInventory?: boolean;
  /** More than one request holds the pool. */
  ownershipConflict?: boolean;
  reentryOfferDismissed?: boolean;
  rejectedReentryRoomClosed?: boolean;
  /** Only on the published view: other requests whose outcome is open, and the first of them. */
  unresolvedRequestIds?: string[];
  unresolvedPreviousRequestId?: string;
}

/** What became of the last status check that the player asked for. */
export interface QuickJoinStatusCheck {
  state: 'checking' | 'updated' | 'error';
  requestId?: string;
  quickJoinGroupId?: string;
  reason?: string;
}

export interface CashQuickJoinAccountState {
  /** Each pool's preferred request comes last. */
  participations: QuickJoinParticipation[];
  activeRequestIdsByGroup: Readonly<JsonRecord>;
  /** A complete list from the server has been applied since the sign-in. */
  inventoryComplete: boolean;
  fundingBlocked: boolean;
  recoveryError?: string;
  statusCheck?: QuickJoinStatusCheck;
}

/** What the cash recovery store publishes. While `fundingBlocked`, no money moves. */
export interface CashRecoveryState {
  accountId: string;
  scope: string;
  generation: number;
  connected: boolean;
  contractEstablished: boolean;
  discoveryComplete: boolean;
  fundingBlocked: boolean;
  pendingQueryCount: number;
  queryInFlight: boolean;
  reconciliationRecordIds: string[];
  manualAdmissionRequestIds: string[];
  serverBootId?: string;
  error?: string;
}

/** Binds a top-up to the seat that a quick join has bought: the server settles it with the exit from that seat. */
export interface CashReloadObservationContext {
  accountId: string;
  quickJoinRequestId: string;
  quickJoinGroupId: string;
  /** One uninterrupted stay at the seat. */
  participationId: string;
  roomId: string;
  gameType: 'aof' | 'texas';
  cashParticipationId?: string;
}
