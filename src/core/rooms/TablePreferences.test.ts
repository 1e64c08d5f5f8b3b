/*
 * Runs the table option requests through a TestClient: a test asks for an option, takes the sent
 * message, feeds back an answer with the same request id and then looks at the room, the notices
 * and the number of requestState messages. The setup puts table r1 at version 20, while the
 * default answer carries version 30 and so counts as newer. Each test gets a fresh client, so
 * pending requests and known versions don't leak between tests.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { JsonRecord } from '../../protocol/values';
import { snapshot } from './testing/tableFrames';
import { TestClient, VIEWER_ID } from './testing/TestClient';

const lists = (sitsOut: string[] = []): JsonRecord => ({
  topUpNextHandPlayers: [],
  topUpAllHandsPlayers: [],
  willSitOutNextHandPlayers: sitsOut,
  willSitOutNextBbPlayers: [],
});

let client: TestClient;

/** Asks to sit out, and gives the server's answer to that very request. */
function answerSitOut(fields: JsonRecord): void {
  // The request has to go out first, because an answer whose id is not pending changes nothing.
  client.handler.requestSitOutNextHand('r1');
  answer(fields);
}

function answer(fields: JsonRecord): void {
  const { requestId } = client.takeSent('sitOutNextHand')[0]!.data as { requestId: string };
  expect(requestId).toMatch(/^tp-/);
  client.receive('tablePreferenceResult', {
    requestId,
    roomId: 'r1',
    command: 'sitOutNextHand',
    accepted: true,
    gameId: 'g1',
    handId: 'h1',
    stateVersion: 30,
    preferences: { topUpMode: null, sitOutNextHand: true, sitOutNextBb: false },
    state: lists([VIEWER_ID, 'u2']),
    ...fields,
  });
}

beforeEach(() => {
  // Several cases end in a logged complaint, which would otherwise clutter the test output.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  client = new TestClient();
  client.receive('joinSuccessful', snapshot({ stateVersion: 20, seq: 20 }));
  client.takeSent();
});

afterEach(() => vi.restoreAllMocks());

describe('an answer to a table option', () => {
  // Columns: what differs from the default answer, who then sits out, and how many fresh snapshots
  // are asked for. With the table at 20, version 30 brings both lists and preferences, 20 brings
  // the preferences alone, and 19 brings neither.
  it.each([
    ['newer than the table', {}, [VIEWER_ID, 'u2'], 0],
    ['of the same version: only the player’s own choice', { stateVersion: 20 }, [VIEWER_ID], 0],
    ['older: nothing', { stateVersion: 19 }, [], 0],
    ['older and without lists', { stateVersion: 19, state: undefined }, [], 1],
    ['of another hand', { handId: 'h2' }, [], 1],
    ['with half the lists', { state: { willSitOutNextHandPlayers: ['u2'] } }, [VIEWER_ID], 1],
    ['to another command', { command: 'cancelTopUp' }, [], 1],
    ['without a verdict', { accepted: 'yes' }, [], 1],
  ])('%s', (_case, fields, sitsOut, requests) => {
    answerSitOut(fields);
    expect(client.room().willSitOutNextHandPlayers).toEqual(sitsOut);
    expect(client.takeSent('requestState')).toHaveLength(requests);
  });

  it('never takes back what a newer one said', () => {
    answerSitOut({});
    // The first answer leaves version 30 behind, so 29 is stale although it is above the
    // snapshot's 20.
    answerSitOut({ stateVersion: 29, state: lists() });
    expect(client.room().willSitOutNextHandPlayers).toEqual([VIEWER_ID, 'u2']);
    expect(client.takeSent('requestState')).toHaveLength(0);
  });

  it('counts after the time-out too, and says why it is a no, at the table, too', () => {
    client.windows.add('r1');
    client.handler.requestSitOutNextHand('r1');
    const [request] = client.takeSent('sitOutNextHand');
    // Matches ANSWER_TIME_MS. The time-out warns and asks for the state but keeps the request
    // pending, which is why the refusal below still finds it.
    client.environment.timers.advance(15_000);
    expect(client.notices).toEqual(['The table option did not receive a response. Please try again.']);
    expect(client.takeSent('requestState')).toHaveLength(1);

    client.receive('tablePreferenceResult', {
      ...(request!.data as JsonRecord),
      command: 'sitOutNextHand',
      accepted: false,
      reason: 'roomClosing',
    });
    expect(client.notices[1]).toBe('This table is closing, so the option could not be changed.');
    expect(client.room().pendingNotification?.message).toBe(client.notices[1]);
  });

  it('of an all-in-or-fold table needs no word on the big blind', () => {
    client.receive('joinSuccessful', { ...snapshot({ stateVersion: 21, seq: 21 }), type: 'aof' });
    const { willSitOutNextBbPlayers: _none, ...threeLists } = lists(['u2']);
    // The preferences lack sitOutNextBb and the state lacks its list, yet both must pass as
    // complete for this table type.
    answerSitOut({ preferences: { topUpMode: 'always', sitOutNextHand: false }, state: threeLists });
    expect(client.room().willSitOutNextHandPlayers).toEqual(['u2']);
    expect(client.takeSent('requestState')).toHaveLength(0);
  });
});

describe('requests', () => {
  it('are forgotten with their table, and beyond 500', () => {
    // This makes 501 requests: the last one finds 500 pending and pushes out the first. Removing
    // the table settles the rest, so no timer is left to give a notice.
    for (let request = 0; request <= 500; request += 1) client.handler.requestSitOutNextHand('r1');
    const [oldest] = client.takeSent('sitOutNextHand');
    client.handler.removeJoinedRoom('r1');
    client.receive('tablePreferenceResult', { ...(oldest!.data as JsonRecord), command: 'sitOutNextHand' });
    client.environment.timers.advance(15_000);
    expect(client.notices).toEqual([]);
  });

  it('for a pool’s top-up are never held back', () => {
    client = new TestClient({ cash: { isQuickJoinRoom: () => true } });
    // Without a link, the top-up must end in a notice before anything is registered or sent.
    client.environment.socket.drop();
    client.handler.requestTopUpAlways('r1');
    expect(client.notices).toEqual(['Reconnect before enabling a pool top-up. Nothing was queued.']);
  });
});
