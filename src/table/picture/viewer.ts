import { findPlayer, isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';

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
  const isReloadOpen = room.cashRecoveryFundingBlocked || room.cashQuickJoinReloadPending || entry?.reloadPending;
  return {
    player: entry && !entry.seatPending && !isAdmissionOpen ? entry : null,
    isSeated: isUserSeated(room, userId),
    isOnTurn: room.activePlayerId === userId,
    isCashSeatPending: isAdmissionOpen || (isCash && entry?.seatPending === true),
    isCashReloadPending: isCash && Boolean(isReloadOpen),
  };
}
