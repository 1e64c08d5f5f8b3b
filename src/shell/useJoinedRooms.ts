import { useState } from 'react';
import type { AppState } from '../core/model/AppState';
import type { OpenTable } from '../lobbies/lobbyRoom';
import type { IJoinedRoomState } from '../core/model/IJoinedRoomState';
import { useAppState } from './AppShellContext';

type Rooms = readonly IJoinedRoomState[];

/** They count what has come from the server, and no screen shows them. */
const counters: ReadonlySet<string> = new Set(['lastGameplayEventSequence', 'lastGameplayEventId']);

/**
 * The joined tables, for whoever draws them. Many events change nothing but their table's counters: it stays the
 * same record here, and nothing is drawn for it.
 */
export function useJoinedRooms(): Rooms {
  const [select] = useState(createSelector);
  return useAppState(select);
}

function createSelector(): (state: AppState) => Rooms {
  let joined: Rooms = [];
  let shown: Rooms = [];
  return ({ joinedRooms }) => {
    if (joinedRooms === joined) return shown;
    const rooms = joinedRooms.map((room, index) => {
      const before = shown[index];
      return room === joined[index] || (before && areAlike(room, before)) ? before! : room;
    });
    joined = joinedRooms;
    if (rooms.length !== shown.length || rooms.some((room, index) => room !== shown[index])) shown = rooms;
    return shown;
  };
}

function areAlike(room: IJoinedRoomState, other: IJoinedRoomState): boolean {
  const names = Object.keys(room) as (keyof IJoinedRoomState)[];
  if (names.length !== Object.keys(other).length) return false;
  return names.every((name) => counters.has(name) || Object.is(room[name], other[name]));
}

/** Only which tables are open: nothing is drawn for what happens at them, and a list keeps nothing of it. */
export function useOpenTables(): readonly OpenTable[] {
  return useAppState(selectOpenTables, haveSameIds);
}

function selectOpenTables({ joinedRooms }: AppState): OpenTable[] {
  return joinedRooms.map(({ roomId }) => ({ roomId }));
}

function haveSameIds(one: readonly OpenTable[], other: readonly OpenTable[]): boolean {
  return one.length === other.length && one.every(({ roomId }, index) => roomId === other[index]!.roomId);
}
