import type { ControllerContext } from '../../core/controller/ControllerContext';
import type { CashOperations } from '../../core/controller/operations';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { findRoom } from '../../core/rooms/changeRoom';
import type { CashStores } from './CashStores';

/** Brings the tables to the player at which quick joins have found a seat. */
export class QuickJoinAssignments implements Partial<CashOperations> {
  /** By table: the request for which its state was already asked for. */
  private readonly hydrations = new Map<string, string>();

  constructor(
    private readonly context: ControllerContext,
    private readonly stores: CashStores,
  ) {
    const { link, table } = context.lifetimes;
    link.atEnd(() => this.hydrations.clear());
    table.atEnd((roomId) => this.hydrations.delete(roomId));
  }

  /** `focus`: the player has just asked for this seat, so the table comes to the front. */
  observe(roomId: string, requestId: string, { focus }: { focus: boolean }): void {
    const { model, operations } = this.context;
    const participation = this.stores.quickJoins.getByRequestId(requestId);
    if (participation?.roomId !== roomId) return;
    const known = operations.getQuickJoinAssignment(roomId);
    if (focus || known?.requestId !== requestId) operations.setQuickJoinAssignment(roomId, { requestId, focus });

    if (findRoom(model, roomId)) this.adopt(participation, roomId, focus);
    else this.hydrate(roomId, requestId);
  }

  readonly focusQuickJoinRoom = (roomId: string): void => {
    const { model, operations } = this.context;
    if (findRoom(model, roomId)) {
      operations.handleAlreadyInRoom(roomId);
      return;
    }
    const participation = this.stores.quickJoins.getByRoomId(roomId);
    if (!participation || participation.finalLeaveConfirmed || participation.leaveIntentRequestId) return;
    operations.setQuickJoinAssignment(roomId, { requestId: participation.requestId, focus: true });
    operations.requestRoomState(roomId);
  };

  private adopt({ quickJoinGroupId, requestId }: QuickJoinParticipation, roomId: string, focus: boolean): void {
    const { operations } = this.context;
    operations.updateRoomState({
      roomId,
      state: { seatingMode: 'pool', quickJoinGroupId, cashQuickJoinRequestId: requestId },
    });
    if (!focus) return;
    operations.setQuickJoinAssignment(roomId, { requestId, focus: false });
    operations.presentQuickJoinAssignment(roomId);
  }

  /** The table shows itself when its state has come. */
  private hydrate(roomId: string, requestId: string): void {
    if (this.hydrations.get(roomId) === requestId) return;
    this.hydrations.set(roomId, requestId);
    this.context.operations.requestRoomState(roomId);
  }
}
