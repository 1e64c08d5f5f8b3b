/*
 * Plays evenings with one guest and checks which answers about seats arrive, and in which order,
 * when the link has a fault or is slow.
 */
import { expect, test } from 'vitest';
import { LONGEST_FRAME } from '../ground/limits';
import { randomBelow, seededRandom } from '../poker/random';
import { Evening } from '../testing/Evening';
import { requestIdAlone } from './dialects/requestIdAlone';
import type { Fault } from './FaultScript';

/**
 * The digits are the seats whose answers the guest hears when the fault strikes the first request
 * or the first answer, that of seat 0. "late" lets both others pass, giving 120, and "overtaken"
 * only the next one, giving 102.
 */
const cases: [fault: Fault, request: string, answer: string][] = [
  ['lose', '12', '12'],
  ['twice', '0012', '0012'],
  ['late', '120', '120'],
  ['overtaken', '102', '102'],
  ['cutBefore', '', ''],
  ['cutAfter', '', '0'],
];

test.each(cases)('%s: a request, and an answer', (fault, request, answer) => {
  const ask = (event: string): string => {
    const evening = new Evening();
    const guest = evening.invite('Ann');
    evening.room.faults.planned.push({ event, fault });
    for (const seatIndex of [0, 1, 2]) guest.say('room/requestSitOptions', { roomId: 't1', seatIndex });
    evening.clock.advance(evening.room.faults.lateMs);
    expect(guest.isCutOff).toBe(fault.startsWith('cut'));
    return guest
      .all('room/sitOptionsResponse')
      .map((response) => response.seatIndex)
      .join('');
  };
  expect([ask('requestSitOptions'), ask('sitOptionsResponse')]).toEqual([request, answer]);
});

test('a slow link in another dialect keeps the order, and closes behind the last word', () => {
  const evening = new Evening();
  const guest = evening.invite('Ann');
  const random = seededRandom('way');
  Object.assign(evening.room.faults, { delay: () => randomBelow(800, random), dialect: requestIdAlone });
  const seats = [0, 1, 2, 3, 4, 5];
  for (const seatIndex of seats) guest.say('room/requestSitOptions', { roomId: 't1', seatIndex });
  // A frame above the limit makes the server close the link. The six answers still under way must
  // arrive before that.
  guest.link.receive('x'.repeat(LONGEST_FRAME + 1));
  while (!guest.isCutOff) evening.clock.advance(50);
  expect(guest.all('room/sitOptionsResponse').map(({ seatIndex }) => seatIndex)).toEqual(seats);
});
