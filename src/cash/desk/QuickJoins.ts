import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { LobbyRoom } from '../../protocol/lobby';
import { isQuickJoinPoolRoom } from '../../core/rooms/quickJoinPool';
import { toRecord, toText } from '../../protocol/values';
import type { CashRooms } from './CashRooms';
import type { CashStores } from './CashStores';

/** Hands the server's word on quick joins to their store, and answers what the tables ask of it. */
export class QuickJoins {
  private readonly context: ControllerContext;
  private readonly stores: CashStores;
  private readonly rooms: CashRooms;

  constructor(context: ControllerContext, stores: CashStores, rooms: CashRooms) {
    this.context = context;
    this.stores = stores;
    this.rooms = rooms;
  }

  readonly handleQuickJoinUpdate = (data: unknown): void => {
    this.stores.quickJoins.handleUpdate(data);
  };

  readonly handleQuickJoinSnapshot = (data: unknown): void => {
    this.stores.quickJoins.handleSnapshot(data);
    this.context.operations.requestDurableCashRecovery();
  };

  readonly handleQuickJoinSitFailure = (data: unknown): boolean => {
    const { requestId, roomId } = toRecord(data);
    const { quickJoins } = this.stores;
    quickJoins.handleSitFailure(data);
    const isKnownRequest = typeof requestId === 'string' && quickJoins.getByRequestId(requestId) !== null;
    return isKnownRequest || this.rooms.isQuickJoinRoom(toText(roomId));
  };

  readonly requestQuickJoinStatus = (requestId?: string): void => {
    const { quickJoins, recovery, session } = this.stores;
    quickJoins.requestStatus();
    if (!session.isOnline()) return;
    this.context.operations.requestCashReloadStatus();
    if (requestId) recovery.requestExact({ requestId });
    else this.context.operations.requestDurableCashRecovery();
  };

  readonly focusQuickJoinRoom = (roomId: string): void => {
    if (findRoom(this.context.model, roomId)) this.context.operations.handleAlreadyInRoom(roomId);
  };

  readonly getQuickJoinParticipation = (roomId: string): QuickJoinParticipation | undefined =>
    this.stores.quickJoins.getByRoomId(roomId) ?? undefined;

  readonly getQuickJoinPoolTerms = (quickJoinGroupId: string): LobbyRoom | undefined =>
    this.context.model
      .getState()
      .cashQuickJoinPools.find((room) => isQuickJoinPoolRoom(room) && room.quickJoinGroupId === quickJoinGroupId);

  /** True when the caller may remove the table. */
  readonly reconcileQuickJoinRoomLeave = (data: unknown): boolean => {
    const roomId = toText(toRecord(data).roomId);
    // No quick join of this client owns the seat, so nothing but the table is left to settle.
    if (roomId && this.rooms.isQuickJoinRoom(roomId)) this.context.operations.removeJoinedRoom(roomId);
    return true;
  };

  readonly isCurrentQuickJoinLeaveAcknowledgement = (data: unknown): boolean => {
    const { action, leaveIntentId, roomId } = toRecord(data);
    if (typeof roomId !== 'string' || !this.rooms.isQuickJoinRoom(roomId)) return true;
    const participation = this.stores.quickJoins.getByRoomId(roomId);
    return (
      action === 'leaveRoom' &&
      Boolean(leaveIntentId) &&
      participation?.leaveIntentId === leaveIntentId &&
      participation?.roomId === roomId &&
      participation.leaveIntentRoomId === roomId &&
      participation.leaveIntentRequestId === participation.requestId
    );
  };
}
