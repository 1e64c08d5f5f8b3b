/*
 * Checks the state behind the throwables, the rules of who may throw, the height of a flight and
 * the paths of the pictures. Each test gets a fresh TableThrowables on a faked clock. Requests are
 * only collected in an array and events are handed in by the tests, so that sending and drawing
 * can be looked at apart from each other.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import type { RoomPlayer } from '../../protocol/room';
import type { TableReactionEvent } from '../../protocol/tableReaction';
import { getFlightLift } from './TableReactionOverlay';
import { tableReactionList } from './tableReactionCatalog';
import { TableThrowables } from './TableThrowables';
import { canCurrentUserSendTableReactions, canOpenTableReactionPickerForPlayer } from './throwRules';

const sent: unknown[][] = [];
const east = { userId: 'east', username: 'East' } as RoomPlayer;
/**
 * An empty object will do, because the anchor is only stored and handed on, never read.
 */
const seat = {} as HTMLElement;
let throwables: TableThrowables;

beforeEach(() => {
  // Has to come before the object is built: Date.now and setTimeout are picked up there, and would
  // otherwise be the real ones.
  vi.useFakeTimers();
  sent.length = 0;
  throwables = new TableThrowables({
    roomId: 'r1',
    timers: { now: Date.now, setTimeout, clearTimeout: (timer) => clearTimeout(timer as never) },
    requestSendTableReaction: (...request) => sent.push(request),
    // "gone" plays the one whose avatar isn't on the screen. All others share one point, since
    // places don't matter in these tests.
    getTableReactionPoint: (userId) => (userId === 'gone' ? null : { x: 10, y: 20 }),
  });
});

/**
 * An event that would fly at table r1; a test overrides only the fields it is about.
 */
function throwOf(reactionEventId: string, change: Partial<TableReactionEvent> = {}): TableReactionEvent {
  return {
    reactionEventId,
    roomId: 'r1',
    sequence: 1,
    serverTime: '',
    reactionId: 'fish',
    sourceUserId: 'north',
    sourceUsername: 'North',
    targetUserId: 'east',
    targetUsername: 'East',
    ...change,
  };
}

const countFlights = (): number => throwables.getState().activeTableReactions.length;

describe('throwing', () => {
  test('asks the server, draws nothing by itself, and then waits 5 seconds', () => {
    throwables.handleOpenTableReactionPicker(east, seat);
    throwables.handleSelectTableReaction('fish');
    expect(sent).toEqual([['r1', 'east', 'fish']]);
    expect(throwables.getState()).toMatchObject({ tableReactionPickerTarget: null, activeTableReactions: [] });

    // Opened again so that the next choices fail because of the pause and not for want of a
    // target.
    throwables.handleOpenTableReactionPicker(east, seat);
    // Each round tries to throw, reads the seconds and only then moves on by one, so the readings
    // are taken at 0 to 4 seconds.
    const seconds = [0, 1, 2, 3, 4].map(() => {
      throwables.handleSelectTableReaction('bomb');
      const { tableReactionCooldownSecondsRemaining } = throwables.getState();
      vi.advanceTimersByTime(1000);
      return tableReactionCooldownSecondsRemaining;
    });
    expect(seconds).toEqual([5, 4, 3, 2, 1]);
    expect(sent).toHaveLength(1);
    // Exactly 5000 ms have passed, which already ends the pause. The refused choices have left the
    // picker open, so the next one goes out.
    expect(throwables.getState()).toMatchObject({
      tableReactionPickerTarget: { userId: 'east' },
      tableReactionCooldownSecondsRemaining: 0,
    });
    throwables.handleSelectTableReaction('bomb');
    expect(sent).toHaveLength(2);
  });
});

describe('a throw', () => {
  test('flies and is told of for 2.4 seconds, once', () => {
    throwables.handleTableReactionEvent(throwOf('a'));
    // The same id again, and then another table's event: neither adds a flight.
    throwables.handleTableReactionEvent(throwOf('a'));
    throwables.handleTableReactionEvent(throwOf('b', { roomId: 'r2' }));
    expect(countFlights()).toBe(1);
    expect(throwables.getState().tableReactionStatus).toMatchObject({ sourceUsername: 'North', reactionLabel: 'Fish' });
    // One millisecond before the end, to pin down the exact duration.
    vi.advanceTimersByTime(2399);
    expect(countFlights()).toBe(1);
    vi.advanceTimersByTime(1);
    expect(throwables.getState()).toMatchObject({ activeTableReactions: [], tableReactionStatus: null });
  });

  test('is only told of when a player is not on the screen', () => {
    throwables.handleTableReactionEvent(throwOf('a', { targetUserId: 'gone' }));
    expect(countFlights()).toBe(0);
    expect(throwables.getState().tableReactionStatus).not.toBeNull();
  });

  test('takes the place of the oldest when ten are in the air', () => {
    for (let index = 0; index < 11; index += 1) throwables.handleTableReactionEvent(throwOf(`e${index}`));
    const { activeTableReactions } = throwables.getState();
    expect(activeTableReactions).toHaveLength(10);
    // Eleven were thrown, so e0 has gone and e1 is now the oldest.
    expect(activeTableReactions[0]!.animationId).toMatch(/^e1:/);
  });

  test('is remembered for 200 others', () => {
    for (let index = 0; index < 200; index += 1) throwables.handleTableReactionEvent(throwOf(`e${index}`));
    // Lets all the flights end, so that the counts below start from 0. The ids outlast them.
    vi.advanceTimersByTime(3000);
    throwables.handleTableReactionEvent(throwOf('e0'));
    expect(countFlights()).toBe(0);
    // e0 to e199 filled the memory exactly. This one pushes e0 out, so the next e0 flies as if it
    // were new, which makes two.
    throwables.handleTableReactionEvent(throwOf('new'));
    throwables.handleTableReactionEvent(throwOf('e0'));
    expect(countFlights()).toBe(2);
  });

  test('disappears when throwables are hidden, and does not come back', () => {
    throwables.handleTableReactionEvent(throwOf('a'));
    throwables.handleToggleTableReactions();
    expect(throwables.getState()).toMatchObject({ activeTableReactions: [], tableReactionStatus: null });
    // Comes while throwables are hidden: it isn't drawn, but its id is kept, so the repeat after
    // showing them again is dropped.
    throwables.handleTableReactionEvent(throwOf('b'));
    throwables.handleToggleTableReactions();
    throwables.handleTableReactionEvent(throwOf('b'));
    expect(countFlights()).toBe(0);
  });
});

describe('who may throw', () => {
  // This player may throw at this table as they stand. Each row below changes only what it is
  // about.
  const player = { userId: 'me', seatIndex: 0, isActiveInCurrentGame: true } as RoomPlayer;
  const room = { type: 'texas', isTournamentTable: false, playersWaitingForBB: [] as string[] };
  const may = (change: Partial<RoomPlayer>, table: Partial<IJoinedRoomState> = {}): boolean =>
    canCurrentUserSendTableReactions({ ...room, ...table, players: [{ ...player, ...change }] }, 'me');

  // The last three rows show where the stricter rules don't apply: the waiting list at an aof
  // table, sitting out at a tournament, and taking no part in the hand at a type that isn't a cash
  // game here.
  test.each<[boolean, Partial<RoomPlayer>, Partial<IJoinedRoomState>]>([
    [true, {}, {}],
    [false, { seatPending: true }, {}],
    [false, { userId: 'other' }, {}],
    [false, { isSitOut: true }, {}],
    [false, { isDisconnected: true }, {}],
    [false, { isWaitingForNextHand: true }, {}],
    [false, { willSitOutNextGame: true }, {}],
    [false, { isActiveInCurrentGame: false }, {}],
    [false, {}, { playersWaitingForBB: ['me'] }],
    [true, {}, { type: 'aof', playersWaitingForBB: ['me'] }],
    [true, { isActiveInCurrentGame: false, isSitOut: true }, { isTournamentTable: true }],
    [true, { isActiveInCurrentGame: false }, { type: 'omaha' }],
  ])('%j: a player %j at a table %j', (isAllowed, change, table) => {
    expect(may(change, table)).toBe(isAllowed);
  });

  test('never at oneself', () => {
    const table = { ...room, players: [player, east] };
    expect(canOpenTableReactionPickerForPlayer(table, 'me', east)).toBe(true);
    expect(canOpenTableReactionPickerForPlayer(table, 'me', player)).toBe(false);
  });
});

// The distances are 50, 500 and 300 pixels, and 30% of them 15, 150 and 90. Only the first is
// changed, up to the least lift of 64.
test.each([
  [30, 40, 64],
  [300, 400, 150],
  [240, 180, 90],
])('a throw over %d by %d pixels rises by %d', (dx, dy, lift) => {
  expect(getFlightLift(dx, dy)).toBe(lift);
});

test('pictures are found by the name in hyphens', () => {
  expect(tableReactionList.find(({ id }) => id === 'faceInClouds')?.assetUrl).toBe(
    './images/poker/throwables/face-in-clouds.svg',
  );
});
