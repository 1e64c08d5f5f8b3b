import { findPlayer, isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer, TurnCommand } from '../../protocol/room';
import { isSameHand } from '../../protocol/sameHand';

/** How the signed-in player stands at a table. */
export interface ViewerAtTable {
  /** Null while the seat, or the money for it, is not confirmed. */
  readonly player: RoomPlayer | null;
  readonly isSeated: boolean;
  readonly isOnTurn: boolean;
  readonly isCashSeatPending: boolean;
  readonly isCashReloadPending: boolean;
}

/** A seat or a top-up is being paid for: until that is settled, nothing else may be bought. */
export function isMoneyPending({ isCashSeatPending, isCashReloadPending }: ViewerAtTable): boolean {
  return isCashSeatPending || isCashReloadPending;
}

export function describeViewer(room: IJoinedRoomState, userId: string): ViewerAtTable {
  const entry = findPlayer(room, userId);
  const isCash = !room.isTournamentTable;
  const isAdmissionOpen = isCash && room.cashAdmissionUnresolved === true;
  // Whom the server asks to act has his seat, whatever is still open about the money for it.
  const isAsked = room.activePlayerId === userId && room.availableActions?.userId === userId;
  const isReloadOpen = room.cashRecoveryFundingBlocked || room.cashQuickJoinReloadPending || entry?.reloadPending;
  return {
    player: entry && !entry.seatPending && (isAsked || !isAdmissionOpen) ? entry : null,
    isSeated: isUserSeated(room, userId),
    isOnTurn: room.activePlayerId === userId,
    isCashSeatPending: isAdmissionOpen || (isCash && entry?.seatPending === true),
    isCashReloadPending: isCash && Boolean(isReloadOpen),
  };
}

/** The open turn, if it is the viewer's and of the hand that the table shows. */
export function findTurnCommand(room: IJoinedRoomState, userId: string): TurnCommand | null {
  const { isOnTurn, player } = describeViewer(room, userId);
  const command = room.availableActions;
  const isOwnTurn = isOnTurn && player !== null && !player.isTournamentSitOut;
  if (!command || !isOwnTurn || room.isUnconfirmed) return null;
  const isComplete = Boolean(command.turnId && command.actionRequestId);
  return command.userId === userId && isSameHand(command, room) && isComplete ? command : null;
}
