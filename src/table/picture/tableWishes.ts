/*
 * Copies the players' wishes out of the room into plain arrays, and tells whether a user appears
 * in at least one of them.
 */
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';

/** Who has asked for what at the next hands; user ids. */
export type TableWishes = Record<
  'topUpNextHandPlayers' | 'topUpAllHandsPlayers' | 'willSitOutNextHandPlayers' | 'willSitOutNextBbPlayers',
  readonly string[]
>;

/**
 * Makes new arrays at each call, so a later change to the room's own collections does not reach a
 * list already handed out, and two results are never the same object.
 */
export function listWishes(room: IJoinedRoomState): TableWishes {
  return {
    topUpNextHandPlayers: Array.from(room.topUpNextHandPlayers),
    topUpAllHandsPlayers: Array.from(room.topUpAllHandsPlayers),
    willSitOutNextHandPlayers: Array.from(room.willSitOutNextHandPlayers),
    willSitOutNextBbPlayers: Array.from(room.willSitOutNextBbPlayers),
  };
}

export function hasWishes(wishes: TableWishes, userId: string): boolean {
  return Object.values(wishes).some((userIds) => userIds.includes(userId));
}
