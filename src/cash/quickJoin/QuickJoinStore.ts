import type { QuickJoinParticipation } from '../../core/model/cashState';

export interface SeatAssignment {
  roomId: string;
  quickJoinGroupId?: string;
  requestId?: string;
}

/** What the cash desk asks of the store that remembers the account's quick joins. */
export interface QuickJoinStore {
  authenticate(accountId: string): void;
  disconnect(): void;
  /** Asks the server for its list; the store itself keeps the questions apart. */
  requestStatus(): void;
  /** False when the server's message could not be used. */
  handleUpdate(data: unknown): boolean;
  handleSnapshot(data: unknown): boolean;
  handleSitFailure(data: unknown): void;

  getByRequestId(requestId: string): QuickJoinParticipation | null;
  getByRoomId(roomId: string): QuickJoinParticipation | null;
  /** No complete list has come yet, or some request's outcome is unknown. */
  hasAccountUncertainty(): boolean;
  hasCompletedRoomExit(roomId: string): boolean;
  hasClosedRejectedReentryRoom(roomId: string): boolean;
  /** Tells of a seat that the server holds for the player. True when it was taken down. */
  observeRecoveryAssignment(assignment: SeatAssignment): boolean;
  /** The seat turned out to belong to no pool. */
  resolveUnclassifiedCashRecovery(roomId: string): void;
}
