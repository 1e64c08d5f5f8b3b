import { isQuickJoinPoolRoom } from '../../core/rooms/quickJoinPool';
import type { LobbyRoom } from '../../protocol/lobby';

export interface QuickJoinPool {
  /** The table that stands for all of its pool: one that takes quick joins, if there is any. */
  room: LobbyRoom;
  /** Over all tables of the pool. */
  playerCount: number;
}

export function groupQuickJoinPools(rooms: readonly LobbyRoom[]): QuickJoinPool[] {
  const groups = new Map<string, Map<string, LobbyRoom>>();
  for (const room of rooms) {
    if (!isQuickJoinPoolRoom(room)) continue;
    const tables = groups.get(room.quickJoinGroupId!) ?? new Map<string, LobbyRoom>();
    groups.set(room.quickJoinGroupId!, tables.set(room.roomId, room));
  }
  return Array.from(groups.values(), (group) => {
    const tables = [...group.values()];
    return {
      room: tables.find(({ quickJoinEnabled }) => quickJoinEnabled === true) ?? tables[0]!,
      playerCount: tables.reduce((sum, table) => sum + countPlayers(table), 0),
    };
  });
}

function countPlayers({ playerSatCount }: LobbyRoom): number {
  return Number.isFinite(playerSatCount) ? Math.max(0, Math.floor(playerSatCount)) : 0;
}
