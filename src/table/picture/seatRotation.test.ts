import { expect, it } from 'vitest';
import { getTableSeatCount, rotateSeat } from './seatRotation';

it.each([
  ['desktop', 0, [4, 5, 0, 1, 2, 3]],
  ['desktop', 4, [0, 1, 2, 3, 4, 5]],
  ['desktop', null, [0, 1, 2, 3, 4, 5]],
  ['mobile', 0, [3, 4, 5, 0, 1, 2]],
  ['aof', 0, [2, 1, 0]],
  ['aof', 2, [0, 1, 2]],
  ['aof', null, [0, 1, 2]],
])('turns the %s table for a player on seat %s', (kind, viewerSeat, places) => {
  const shape = { isAof: kind === 'aof', isUpright: kind === 'mobile' };
  const seats = Array.from({ length: getTableSeatCount(kind === 'aof' ? 'aof' : 'texas') }, (_, seat) => seat);
  expect(seats.map((seat) => rotateSeat(seat, viewerSeat, shape))).toEqual(places);
});
