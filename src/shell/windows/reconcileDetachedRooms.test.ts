/*
 * Checks which tables get windows of their own and how those windows are titled. Each reconciling
 * case lays a small change over one shared base and compares the whole answer, so a table wrongly
 * reported as removed fails it too.
 */
import { expect, it } from 'vitest';
import { formatRoomWindowTitle } from './formatRoomWindowTitle';
import { reconcileDetachedRooms } from './reconcileDetachedRooms';

const joined = (...roomIds: string[]) => roomIds.map((roomId) => ({ roomId }));
const marked = (...roomIds: string[]) => new Map(roomIds.map((roomId) => [roomId, true]));
/**
 * Table b is joined but closed by the player, so with no change at all only a and c get windows.
 */
const base = {
  detachedRooms: new Map<string, boolean>(),
  joinedRoomsState: joined('a', 'b', 'c'),
  manuallyClosedRooms: new Set(['b']),
  roomTransfer: null,
  enableAutoDetach: true,
  isMobile: false,
};

// In the move, x is first set to false and b to true. Since x is not joined it is dropped and
// reported, while b keeps its window although it is among the closed ones.
it.each([
  ['detaches all but what the player has closed', {}, marked('a', 'c'), []],
  ['forgets tables that are gone', { detachedRooms: marked('x') }, marked('a', 'c'), ['x']],
  ['follows a move, also to a closed table', { roomTransfer: { from: 'x', to: 'b' } }, marked('b', 'a', 'c'), ['x']],
  ['leaves all as it is when switched off', { enableAutoDetach: false, detachedRooms: marked('x') }, marked('x'), []],
])('%s', (_name, change, detachedRooms, removedRoomIds) => {
  expect(reconcileDetachedRooms({ ...base, ...change })).toEqual({ detachedRooms, removedRoomIds });
});

// Identity is compared here, not content: an equal copy would fail, because callers learn from the
// same map that nothing has changed.
it('answers the same map when nothing has changed', () => {
  const detachedRooms = marked('a', 'c');
  expect(reconcileDetachedRooms({ ...base, detachedRooms }).detachedRooms).toBe(detachedRooms);
});

it.each([
  [{ name: ' Oak ', type: 'texas' }, "Oak - Hold'em NL"],
  [{ name: '', type: 'aof' }, 'Table r1 - AoF'],
  [{ name: 'Elm', type: 'omaha' }, 'Elm - Poker'],
  [
    { name: 'T7', type: 'texas', isTournamentTable: true, isFinalTournamentTable: true, tournamentName: 'Sunday' },
    'Sunday - T7 Final Table',
  ],
  [{ name: 'T7', type: 'texas', isTournamentTable: true, isFinalTournamentTable: true }, 'T7 Final Table - MTT'],
  [{ name: 'Sunday', type: 'texas', isTournamentTable: true, tournamentName: 'Sunday' }, 'Sunday - MTT'],
])('names the window of %o', (room, title) => {
  expect(formatRoomWindowTitle({ roomId: 'r1', ...room })).toBe(title);
});
