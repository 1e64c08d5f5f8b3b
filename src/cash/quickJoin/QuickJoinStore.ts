import type { CashQuickJoinAccountState, QuickJoinParticipation } from '../../core/model/cashState';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import type { QuickJoinRequest } from '../../protocol/quickJoin';
import type { PoolTable } from '../vocabulary/quickJoinRules';

export interface QuickJoinStartOptions {
  /** The quote whose terms the player has approved. Without one nothing starts. */
  quoteQueryId?: string;
}

export interface SeatAssignment {
  roomId: string;
  quickJoinGroupId?: string;
  requestId?: string;
}

/** A request that may be sent again, unchanged, while the scope is the same. */
export interface ReplayableApproval {
  scope: string;
  payload: QuickJoinRequest;
}

/** How full the store's bounded memories are. */
export interface QuickJoinRecoveryStats {
  records: number;
  activeGroups: number;
  unknownOwners: number;
  completedRequests: number;
  exitIntents: number;
  deliveredAssignments: number;
  firstSendAcknowledgements: number;
  statusProbes: number;
  submittedIdFilterWords: number;
  capacityExceeded: boolean;
}

/**
 * The client's memory of the account's quick joins: of money that may have left the wallet. Every change is written
 * to the journal; whatever moves money is written before it is sent. Everything handed out is a copy.
 */
export interface QuickJoinStore {
  /** Opens the account's session and asks the server for its list. */
  authenticate(accountId: string): void;
  /** The link is gone: funding is blocked until the next sign-in's list. */
  disconnect(): void;

  /** Journals and sends a new request. False: nothing was sent. */
  start(table: PoolTable, amount: number, options: QuickJoinStartOptions): boolean;
  /** Cancels a queued request: this one, else the pool's, else the only one. False: nothing was sent. */
  cancel(requestId?: string, quickJoinGroupId?: string): boolean;
  /** Asks how a request, a pool or, with neither, the account stands. False: asked too often, or not sent. */
  requestStatus(requestId?: string, quickJoinGroupId?: string, options?: { userInitiated?: boolean }): boolean;
  /** For each heartbeat: asks again while anything is open, so that no lost answer keeps the player waiting. */
  requestOpenStatus(): void;

  /** The server's word on one request. True when it was valid and is journalled. */
  handleUpdate(data: unknown): boolean;
  /** The server's list. True when it was valid and is journalled. */
  handleSnapshot(data: unknown): boolean;
  /** A refused seat may tell of a higher buy-in that the pool asks after a recent exit. */
  handleSitFailure(data: unknown): void;

  /** The request that the player cares about most, as shown to him; or the record of the given request. */
  getState(requestId?: string): QuickJoinParticipation | null;
  getAccountState(): CashQuickJoinAccountState;
  getByRequestId(requestId: string): QuickJoinParticipation | null;
  /** The request that holds the pool, else the pool's latest. */
  getByGroupId(quickJoinGroupId: string): QuickJoinParticipation | null;
  /** The request that holds the seat at the table, else one whose outcome is open, else the latest. */
  getByRoomId(roomId: string): QuickJoinParticipation | null;
  /** While true, no new buy-in may start: no complete list has come yet, or some request's outcome is unknown. */
  hasAccountUncertainty(): boolean;
  getRecoveryStats(): QuickJoinRecoveryStats;

  /** Journals that the player leaves the table. The id goes with the leave; null: send nothing. */
  beginRoomLeave(roomId: string, requestId?: string): string | null;
  /** The server confirms a leave (`leaveSuccessful`). True when it closed a participation. */
  observeFinalRoomLeave(acknowledgement: unknown): boolean;
  /** Whether the player has left this table for good. */
  hasCompletedRoomExit(roomId: string): boolean;

  /** The player doesn't want the offer of a higher buy-in. True when that is journalled. */
  dismissReentry(requestId: string, quickJoinGroupId: string): boolean;
  /** The player closes the table that refused his re-entry. True when that is journalled. */
  markRejectedReentryRoomClosed(requestId: string, roomId: string): boolean;
  hasClosedRejectedReentryRoom(roomId: string): boolean;

  /** What may be sent again for a request of this page that the server has never received; else null. */
  getDurableApproval(requestId: string): ReplayableApproval | null;
  /** Sends it again. False when it may not be, or when the scope has changed. */
  retryDurableApproval(requestId: string, scope: string): boolean;

  /** The server's durable record of a buy-in. True when it was applied. */
  applyDurableAdmission(record: CashRecoveryRecord): boolean;
  /** The server holds a seat for the player that this store may not know. True when it was taken down. */
  observeRecoveryAssignment(assignment: SeatAssignment): boolean;
  /** A seat of unknown kind turned out to belong to no pool. True when its placeholder is gone. */
  resolveUnclassifiedCashRecovery(roomId: string): boolean;
  /** A seat of unknown kind turned out to be this stay. True when its placeholder is gone. */
  bindDurableRecoveryRoom(roomId: string, cashParticipationId: string): boolean;
}
