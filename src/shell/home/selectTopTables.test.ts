/*
 * Feeds one mixed list of rooms to `selectTopTables` and compares the ids that come back for all
 * three lists. The rooms are cast to `LobbyRoom`, so they carry just a few of its fields.
 */
import { expect, it } from 'vitest';
import type { LobbyRoom, LobbyRoomPlayer } from '../../protocol/lobby';
import { selectTopTables } from './selectTopTables';

const createRoom = (roomId: string, type: string, players: number, more: Partial<LobbyRoom> = {}): LobbyRoom =>
  ({
    roomId,
    type,
    currencyType: 'fiat',
    maxPlayers: 6,
    players: Array.from({ length: players }, () => ({}) as LobbyRoomPlayer),
    ...more,
  }) as LobbyRoom;

it('shows the fullest tables with a free seat, four at most, and none of the pools', () => {
  const rooms = [
    createRoom('A', 'aof', 5),
    createRoom('B', 'aof', 5, { currencyType: 'crypto' }),
    createRoom('C', 'aof', 6),
    createRoom('D', 'aof', 1, { currencyType: 'crypto', seatingMode: 'pool' }),
    ...[0, 4, 1, 4, 2, 3].map((players, index) => createRoom(`T${index}`, 'texas', players)),
  ];
  const select = (list: 'aof' | 'cash' | 'crypto'): string =>
    selectTopTables(rooms, list, 4)
      .map(({ roomId }) => roomId)
      .join(' ');
  // For cash, T1 and T3 tie at 4 players and keep their input order, then come T5 with 3 and T4
  // with 2; T2 with 1 falls past the limit of four. C has 6 of 6 seats taken, and D is a pool.
  expect([select('aof'), select('crypto'), select('cash')]).toEqual(['A B', 'B', 'T1 T3 T5 T4']);
});
