/*
 * Supplies a frozen set of table operations that do nothing, so that a screen gets the callbacks
 * it expects while no request goes out. The two that answer with a boolean return false.
 */
import type { GameRoomViewProps, TableOperations } from './GameRoomViewProps';

/**
 * One function serves them all, as it keeps no state and TypeScript accepts it for operations that
 * pass arguments.
 */
const nothing = (): void => {};
const refused = (): boolean => false;

/** For tables of which nobody hears what is asked: recorded hands, and those of the test bench. */
export const noopRoomActions: TableOperations &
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
