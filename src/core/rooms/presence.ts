import type { IJoinedRoomState } from '../model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';

type SeatedTable = Pick<IJoinedRoomState, 'players' | 'playerSeatIndex'>;

export function findPlayer(
  room: { players?: RoomPlayer[] } | null | undefined,
  userId: string | null | undefined,
): RoomPlayer | undefined {
  return userId ? room?.players?.find((player) => player.userId === userId) : undefined;
}

/** The seat of the signed-in user at a table, or null. A seat that is only reserved doesn't count. */
export function seatIndexOfUser(
  room: SeatedTable | null | undefined,
  userId: string | null | undefined,
): number | null {
  if (!room || !userId) return null;
  const player = findPlayer(room, userId);
  if (player?.seatPending === true) return null;
  return toSeatIndex(room.playerSeatIndex) ?? toSeatIndex(player?.seatIndex);
}

export function isUserSeated(room: SeatedTable | null | undefined, userId: string | null | undefined): boolean {
  return seatIndexOfUser(room, userId) !== null;
}

/** Whether the table waits for the user to act. */
export function isTurnOf({ activePlayerId }: Pick<IJoinedRoomState, 'activePlayerId'>, userId: string): boolean {
  return activePlayerId !== null && activePlayerId === userId;
}

/** Whether a table's collection of user ids, such as those who sit out next, holds the user. */
export function includesUser(userIds: Iterable<string> | null | undefined, userId: string): boolean {
  return userIds ? Array.from(userIds).includes(userId) : false;
}

export function isSeatIndex(value: unknown): value is number {
  return Number.isInteger(value) && (value as number) >= 0;
}

function toSeatIndex(value: number | null | undefined): number | null {
  return typeof value === 'number' && Number.isFinite(value) && value >= 0 ? value : null;
}
