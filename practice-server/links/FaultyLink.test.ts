import { expect, test } from 'vitest';
import { Evening } from '../testing/Evening';
import type { Fault } from './FaultScript';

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
