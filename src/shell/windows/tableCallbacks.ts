/*
 * Hands a table the controller's operations as one plain object, so that the table depends on its
 * own interface and not on the controller. Leaving and standing up are renamed on the way; the
 * others keep their names.
 */
import type { ControllerOperations } from '../../core/controller/operations';
import type { TableOperations } from '../../table/model/GameRoomViewProps';

/** The controller, under the names by which a table knows it. */
export function getTableCallbacks(controller: ControllerOperations): TableOperations {
  // The functions are passed as they are, not bound, so none may count on the controller being its
  // `this`. Each call makes a new object around the same functions, which matters to whoever
  // compares the callbacks by identity.
  return {
    sendAction: controller.sendAction,
    leaveRoom: controller.requestLeaveRoom,
    standFromRoom: controller.requestStandFromRoom,
    switchToLobby: controller.switchToLobby,
    sendBalanceUpdate: controller.sendBalanceUpdate,
    requestSitOptions: controller.requestSitOptions,
    requestSit: controller.requestSit,
    updateRoomState: controller.updateRoomState,
    requestShowCardsOption: controller.requestShowCardsOption,
    requestTopUpNextHand: controller.requestTopUpNextHand,
    requestTopUpAlways: controller.requestTopUpAlways,
    requestCancelTopUp: controller.requestCancelTopUp,
    requestSitOutNextHand: controller.requestSitOutNextHand,
    requestCancelSitOutNextHand: controller.requestCancelSitOutNextHand,
    requestSitOutNextBb: controller.requestSitOutNextBb,
    requestCancelSitOutNextBb: controller.requestCancelSitOutNextBb,
    requestSetAutoAction: controller.requestSetAutoAction,
    requestCancelAutoAction: controller.requestCancelAutoAction,
    requestSendTableReaction: controller.requestSendTableReaction,
    requestSitBackIn: controller.requestSitBackIn,
  };
}
