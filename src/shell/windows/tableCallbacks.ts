import type { ControllerOperations } from '../../core/controller/operations';

/** What a table asks of the controller, under the names by which the table knows it. */
export interface TableCallbacks
  extends Pick<
    ControllerOperations,
    | 'sendAction'
    | 'switchToLobby'
    | 'requestRoomState'
    | 'sendBalanceUpdate'
    | 'requestSitOptions'
    | 'requestSit'
    | 'updateRoomState'
    | 'requestShowCardsOption'
    | 'requestBalanceOptions'
    | 'requestTopUpNextHand'
    | 'requestTopUpAlways'
    | 'requestCancelTopUp'
    | 'requestSitOutNextHand'
    | 'requestCancelSitOutNextHand'
    | 'requestSitOutNextBb'
    | 'requestCancelSitOutNextBb'
    | 'requestSetAutoAction'
    | 'requestCancelAutoAction'
    | 'requestSendTableReaction'
    | 'requestSitBackIn'
  > {
  leaveRoom: ControllerOperations['requestLeaveRoom'];
  standFromRoom: ControllerOperations['requestStandFromRoom'];
  sitOnRoom: ControllerOperations['requestSitOnRoom'];
}

export function getTableCallbacks(controller: ControllerOperations): TableCallbacks {
  return {
    sendAction: controller.sendAction,
    leaveRoom: controller.requestLeaveRoom,
    standFromRoom: controller.requestStandFromRoom,
    sitOnRoom: controller.requestSitOnRoom,
    switchToLobby: controller.switchToLobby,
    requestRoomState: controller.requestRoomState,
    sendBalanceUpdate: controller.sendBalanceUpdate,
    requestSitOptions: controller.requestSitOptions,
    requestSit: controller.requestSit,
    updateRoomState: controller.updateRoomState,
    requestShowCardsOption: controller.requestShowCardsOption,
    requestBalanceOptions: controller.requestBalanceOptions,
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
