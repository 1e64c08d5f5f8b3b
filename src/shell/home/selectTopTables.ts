import { isManualSeatingRoom } from '../../core/rooms/quickJoinPool';
import type { LobbyRoom } from '../../protocol/lobby';

export type TopList = 'aof' | 'cash' | 'crypto';

/** The best-filled tables of a kind that still have a free seat. Equal ones keep the order of the feed. */
export function selectTopTables(rooms: readonly LobbyRoom[], list: TopList, most: number): LobbyRoom[] {
  return rooms
    .filter((room) => isOfList(room, list) && isManualSeatingRoom(room) && countPlayers(room) < room.maxPlayers)
    .sort((one, other) => countPlayers(other) - countPlayers(one))
    .slice(0, most);
}

/** A crypto table of all-in or fold stands in both lists. */
function isOfList({ currencyType, type }: LobbyRoom, list: TopList): boolean {
  if (list === 'crypto') return currencyType === 'crypto';
  return type === (list === 'aof' ? 'aof' : 'texas');
}

function countPlayers({ players }: LobbyRoom): number {
  return players?.length ?? 0;
}
