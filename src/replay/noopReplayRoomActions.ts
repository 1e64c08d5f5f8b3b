import type { GameRoomViewProps, TableOperations } from '../table/view/GameRoomViewProps';

const nothing = (): void => {};
const refused = (): boolean => false;

/** Nobody hears what a recorded table asks for. */
export const noopReplayRoomActions: TableOperations &
  Pick<GameRoomViewProps, 'openTournamentLobby' | 'guardTournamentDetails'> = Object.freeze({
  leaveRoom: nothing,
  standFromRoom: nothing,
  switchToLobby: nothing,
  sendAction: nothing,
  sendBalanceUpdate: nothing,
  requestSitOptions: nothing,
  requestSit: nothing,
  requestShowCardsOption: nothing,
  requestTopUpNextHand: nothing,
  requestTopUpAlways: nothing,
  requestCancelTopUp: nothing,
  requestSitOutNextHand: nothing,
  requestCancelSitOutNextHand: nothing,
  requestSitOutNextBb: nothing,
  requestCancelSitOutNextBb: nothing,
  requestSetAutoAction: nothing,
  requestCancelAutoAction: nothing,
  requestSendTableReaction: nothing,
  requestSitBackIn: nothing,
  updateRoomState: nothing,
  openTournamentLobby: refused,
  guardTournamentDetails: refused,
});
