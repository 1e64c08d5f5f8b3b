/*
 * Puts a room's side pots into words, looking up a name for each player id.
 */
import { findPlayer } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { toList, toText } from '../../protocol/values';

export interface SidePotInfo {
  amount: string;
  /** Names; of a player who has left the table, the id. */
  eligiblePlayers: string;
}

export function getSidePotInfo(room: IJoinedRoomState): SidePotInfo[] {
  // With ??, even an empty eligiblePlayers wins over eligiblePlayerIds; the ids count only when
  // the former is missing or null.
  return room.sidePots.map(({ amount, eligiblePlayerIds, eligiblePlayers }) => ({
    amount: `$${amount}`,
    eligiblePlayers: toList<string>(eligiblePlayers ?? eligiblePlayerIds)
      .filter(toText)
      .map((userId) => findPlayer(room, userId)?.username || userId)
      .join(', '),
  }));
}
