import type { QuickJoinStatus } from '../../protocol/quickJoin';

/** One quick-join request, from its submission to the confirmed exit. */
export interface QuickJoinParticipation {
  requestId: string;
  quickJoinGroupId: string;
  /** "submitting" exists only here: journalled, and not yet answered. */
  status: QuickJoinStatus | 'submitting';
  roomId?: string;
  seatIndex?: number;
  reason?: string;
  currency?: string;
  requiredBuyIn?: number;
  normalBuyinResetAt?: string;
  approvedBuyInAmount?: number;
  approvedCurrency?: string;
  cashParticipationId?: string;
  cashRecoveryRevision?: number;
  leaveIntentId?: string;
  leaveIntentRequestId?: string;
  leaveIntentRoomId?: string;
  unclassifiedRecoveryRoomId?: string;
  cancelRequested?: boolean;
  reconciliationRequired?: boolean;
  finalLeaveConfirmed?: boolean;
  participationExitConfirmed?: boolean;
  persistenceError?: boolean;
  missingFromInventory?: boolean;
  ownershipConflict?: boolean;
  reentryOfferDismissed?: boolean;
  rejectedReentryRoomClosed?: boolean;
  unresolvedRequestIds?: string[];
  unresolvedPreviousRequestId?: string;
}

export interface CashQuickJoinAccountState {
  participations: QuickJoinParticipation[];
  activeRequestIdsByGroup: Record<string, string>;
  inventoryComplete: boolean;
  fundingBlocked: boolean;
  recoveryError?: string;
  statusCheck?: {
    state: 'checking' | 'updated' | 'error';
    requestId?: string;
    quickJoinGroupId?: string;
    reason?: string;
  };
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
