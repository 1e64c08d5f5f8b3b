/*
 * Drives the router through whole practice evenings: guests connect, are invited or seated and
 * send raw frames or named messages, and the tests read what they were told and whether their link
 * was cut. Broken and oversized frames come first, then guests without a sign-in, then a fault in
 * the middle of a hand. The frame brake is tested on both sides of its limit.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { FRAMES } from '../ground/limits';
import { Evening } from '../testing/Evening';

// The spies sit on the shared JSON and console objects, so without this a later test would run
// with them still replaced.
afterEach(() => void vi.restoreAllMocks());

test.each([
  ['no JSON', '{"type":'],
  ['no message', '"hello"'],
  ['no event', '{"type":"room"}'],
  ['an unknown event', '{"type":"room","event":"robBank","data":{}}'],
  ['an event of every object', '{"type":"room","event":"constructor","data":{}}'],
  ['a type of every object', '{"type":"__proto__","event":"toString","data":{}}'],
  ['no data', '{"type":"room","event":"sit"}'],
  ['data of the wrong kind', '{"type":"room","event":"sit","data":{"roomId":1,"seatIndex":"0","buyInAmount":null}}'],
  [
    'an id that is too long to be kept',
    `{"type":"room","event":"balanceUpdate","data":{"roomId":"t1","amount":9,"requestId":"${'x'.repeat(129)}"}}`,
  ],
  [
    'an id of strange characters',
    '{"type":"room","event":"balanceUpdate","data":{"roomId":"t1","amount":9,"requestId":"a b"}}',
  ],
  ['a table that isn’t there', '{"type":"room","event":"sitBackIn","data":{"roomId":"t9"}}'],
])('%s gets a clear answer, and nothing else happens', (_, frame) => {
  const evening = new Evening();
  const guest = evening.seat('Ann', 0);
  // Drops whatever seating has sent, so that the match below demands exactly one answer: an array
  // must agree in length too.
  guest.told = [];
  guest.link.receive(frame);
  expect(guest.told).toMatchObject([{ name: 'app/serverMessage', data: { type: 'SYSTEM_ERROR' } }]);
  expect(evening.table.players).toHaveLength(1);
});

/**
 * Comes to 300,004 characters: 300,000 for the repeats, two for the last pair and two for the
 * outer brackets.
 */
const lists = `[${'[],'.repeat(100_000)}[]]`;

test.each([
  ['of another kind', `{"type":"room","event":"sit","data":${lists}}`],
  [
    'that calls itself a picture',
    `{"type":"player","event":"updateAvatar","data":{"x":${lists},"contentBase64":"AA=="}}`,
  ],
])('a long frame %s ends its link before anybody parses it', (_, frame) => {
  const guest = new Evening().invite('Ann');
  // Set up after the invitation, so that parsing done before the long frame doesn't count.
  const parse = vi.spyOn(JSON, 'parse');
  guest.link.receive(frame);
  expect(parse).not.toHaveBeenCalled();
  expect(guest.isCutOff).toBe(true);
});

test('who has never signed in is told so, once', () => {
  const guest = new Evening().connect();
  guest.say('room/join', { roomId: 't1' });
  // Brings no second answer, because the session remembers the first refusal in wasRefused.
  guest.say('room/sit', { roomId: 't1', seatIndex: 0, buyInAmount: 100 });
  expect(guest.told).toEqual([{ name: 'authentication/notAuthenticated', data: {} }]);
});

test.each(['ping', '{"type":"authentication","event":"loginWithToken","data":{"token":"guess"}}'])(
  'who has never signed in can’t keep the server busy with %s',
  (frame) => {
    const guest = new Evening().connect();
    for (let count = 0; count < FRAMES.most; count += 1) guest.link.receive(frame);
    expect(guest.isCutOff).toBe(false);
    guest.link.receive(frame);
    expect(guest.isCutOff).toBe(true);
  },
);

test('a fault on the server voids the hand and not the evening', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {});
  const evening = new Evening();
  const [ann] = [evening.seat('Ann', 0), evening.seat('Bob', 1)];
  evening.startHand();
  // Breaks the running hand from within, so that the raise throws after play has begun; both
  // stacks must then be back at 20,000.
  evening.table.hand!.log.add = () => {
    throw new Error('broken');
  };
  ann.act('raise', 10);
  expect(log).toHaveBeenCalled();
  expect(evening.table.players.map((player) => player.stack)).toEqual([20_000, 20_000]);
  evening.startHand();
  expect(evening.table.hand).not.toBeNull();
});
