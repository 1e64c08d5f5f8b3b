import type { GameRoomViewProps, TableOperations } from '../../../table/view/GameRoomViewProps';

type TableActions = TableOperations & Pick<GameRoomViewProps, 'openTournamentLobby' | 'guardTournamentDetails'>;

const doNothing = (): void => undefined;
const refuse = (): boolean => false;

/** Nothing that is clicked on the bench reaches a server. */
export const testBenchNoopRoomActions: TableActions = {
  leaveRoom: doNothing,
  standFromRoom: doNothing,
  switchToLobby: doNothing,
  updateRoomState: doNothing,
  sendAction: doNothing,
  sendBalanceUpdate: doNothing,
  requestSitOptions: doNothing,
  requestSit: doNothing,
  requestSitBackIn: doNothing,
  requestShowCardsOption: doNothing,
  requestTopUpNextHand: doNothing,
  requestTopUpAlways: doNothing,
  requestCancelTopUp: doNothing,
  requestSitOutNextHand: doNothing,
  requestCancelSitOutNextHand: doNothing,
  requestSitOutNextBb: doNothing,
  requestCancelSitOutNextBb: doNothing,
  requestSetAutoAction: doNothing,
  requestCancelAutoAction: doNothing,
  requestSendTableReaction: doNothing,
  openTournamentLobby: refuse,
  guardTournamentDetails: refuse,
};
