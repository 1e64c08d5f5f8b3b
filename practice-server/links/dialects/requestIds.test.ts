/*
 * Sends requests that are bound to fail and checks by which names the answers refer to them. Each
 * runs without a dialect, with the request's id added, and with that id alone.
 */
import { expect, test } from 'vitest';
import { Evening } from '../../testing/Evening';
import { readDialect, type DialectName } from './index';

const requests = [
  ['room/join', 'room/joinFailed', { roomId: 'gone' }],
  ['room/sit', 'room/sitFailed', { roomId: 't1', seatIndex: 9, buyInAmount: 100 }],
  ['room/sit', 'room/sitFailedNoMoney', { roomId: 't1', seatIndex: 0, buyInAmount: 100 }],
  ['tournament/addPlayer', 'tournament/addPlayerResult', { gameId: 'gone' }],
  ['tournament/registerWithTicket', 'tournament/registerWithTicketResult', { gameId: 'gone', ticketId: 'ticket' }],
  ['tournament/rebuyAccept', 'tournament/error', { gameId: 'gone' }],
  ['tournament/addonAccept', 'tournament/addonResult', { gameId: 'gone' }],
] as const;

/**
 * Covers both ids that the requests use, so one expectation fits them all.
 */
const place = expect.stringMatching(/^(t1|gone)$/) as string;

test.each<[DialectName | null, { place?: string; requestId?: string }]>([
  [null, { place }],
  ['requestIds', { place, requestId: 'r1' }],
  ['requestIdAlone', { requestId: 'r1' }],
])('answers name their request only where they are asked to: %s', (dialect, names) => {
  for (const [request, answer, data] of requests) {
    // A new evening for each request keeps the emptied wallet from reaching the next one.
    const evening = new Evening();
    const guest = evening.invite('Ann');
    const account = evening.room.book.get(guest.userId);
    if (answer === 'room/sitFailedNoMoney') evening.room.book.save({ ...account, wallet: 0 });
    if (dialect) evening.room.faults.dialect = readDialect(dialect);
    guest.say(request, { ...data, requestId: 'r1' });
    evening.clock.advance(0);
    const { gameId, requestId, roomId, tournamentId } = guest.last(answer) as Record<string, unknown>;
    // `toEqual` treats an undefined field like a missing one. So `{ requestId: 'r1' }` passes only
    // if the answer has no place, and `{ place }` only if it has no request id.
    expect({ place: roomId ?? gameId ?? tournamentId, requestId }, answer).toEqual(names);
  }
});
