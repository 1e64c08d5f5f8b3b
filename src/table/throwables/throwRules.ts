/*
 * Tells from the room's data whether the user may throw at all and, building on that, whether at a
 * given player.
 */
import { findPlayer, includesUser } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';

type ThrowingRoom = Pick<IJoinedRoomState, 'players' | 'type' | 'isTournamentTable' | 'playersWaitingForBB'>;

/** At a cash table only those who play may throw; at a tournament's everybody with a seat. */
export function canCurrentUserSendTableReactions(room: ThrowingRoom, userId: string): boolean {
  const player = findPlayer(room, userId);
  // Compared with null, since 0 is a valid seat.
  if (!player || player.seatPending === true || player.seatIndex == null) return false;
  const isCashGame = !room.isTournamentTable && (room.type === 'texas' || room.type === 'aof');
  // Other types, such as omaha, also end here: a seat is enough for them.
  if (!isCashGame) return true;
  // The waiting list counts only at a texas table; an aof table ignores it.
  const isWaitingForBigBlind = room.type === 'texas' && includesUser(room.playersWaitingForBB, userId);
  return !isWaitingForBigBlind && !isAway(player) && player.isActiveInCurrentGame === true;
}

export function canOpenTableReactionPickerForPlayer(
  room: ThrowingRoom,
  userId: string,
  player: Pick<RoomPlayer, 'userId'> | null | undefined,
): boolean {
  return player != null && player.userId !== userId && canCurrentUserSendTableReactions(room, userId);
}

function isAway(player: RoomPlayer): boolean {
  const { isSitOut, isDisconnected, isWaitingForNextHand, willSitOutNextGame } = player;
  // Someone who will sit out the next game counts as away already during this one.
  return Boolean(isSitOut || isDisconnected || isWaitingForNextHand || willSitOutNextGame);
}
