/*
 * Checks what becomes of joined tables once a lost link is back and the server refuses them, stays
 * silent, or hears that the player wants to go. A test client is brought to table r1, its link is
 * renewed, and server messages are fed in by hand. Timers are advanced by hand as well, so the
 * waits of RejoiningTables can be measured exactly. Reading the sent messages also removes them,
 * so a later look finds just what has been sent since.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { TournamentRecord } from '../../protocol/tournament';
import { AppSection } from '../model/AppSection';
import type { RoomPatch } from '../model/IJoinedRoomState';
import { playerTurn, snapshot } from './testing/tableFrames';
import { TestClient, type TestClientOptions } from './testing/TestClient';

/**
 * The code alone makes this refusal final: ROOM_NOT_FOUND is among FINAL_REFUSALS, while the
 * reason, even in capitals, is not.
 */
const notFound = { code: 'ROOM_NOT_FOUND', reason: 'room_not_available' };
const closedNotice = 'Notifications:room.closed {"name":"Oak"}';

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(() => vi.restoreAllMocks());

/** The player is at table r1, where it is his turn. */
function play(fields: object = {}, options?: TestClientOptions): TestClient {
  const client = new TestClient(options);
  // Has the id that the tournament cases give as tournamentGameId. Just two fields are filled in,
  // hence the cast.
  const open = { gameId: 'g', isPasswordProtected: false } as TournamentRecord;
  client.model.setState({ lobbyTournament: { tournaments: [open], chatMessages: [] } });
  client.receive('joinSuccessful', snapshot({}, { name: 'Oak', activePlayerId: 'u1', ...fields }));
  return client;
}

/** The link to his table has just come back. */
function comeBack(fields: object = {}, options?: TestClientOptions): TestClient {
  const client = play(fields, options);
  client.reconnect();
  // Takes the join of this reconnect out of the record, so that a test which finds another one
  // knows it for a retry.
  expect(client.takeSent('join')).toHaveLength(1);
  return client;
}

const listSent = (client: TestClient): string[] => client.takeSent().map(({ event }) => event);

describe('a table that the server no longer has', () => {
  // The number is how long the table outlives the refusal. A tournament table where the player
  // still sits gets TOURNAMENT_NEWS_MS, 1500 ms; a cash seat goes at once, as does a table whose
  // player list is empty.
  it.each([
    ['a cash seat', {}, 0],
    ['a table that was only watched', { players: [] }, 0],
    ['a tournament seat, of which more may be said first', { isTournamentTable: true, tournamentGameId: 'g' }, 1500],
  ])('goes, and the player is told: %s', (_, fields, afterMs) => {
    const client = comeBack(fields);
    client.receive('joinFailed', { roomId: 'r1', ...notFound });
    if (afterMs > 0) {
      // The snapshot had made it u1's turn. The refusal clears that at once, although the table
      // itself stays for another 1500 ms.
      expect(client.room()).toMatchObject({ activePlayerId: null, availableActions: null });
      client.environment.timers.advance(afterMs);
    }
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
    expect(client.notices).toEqual([closedNotice]);
    expect(client.model.getState().user).toMatchObject({ section: AppSection.LOBBY_AOF_FIAT, singleViewRoomId: null });
  });

  it('is asked about its money while it still says whose it is', () => {
    // The check inside runs at the moment of the call: r1 must still be joined then, because
    // remove asks for the money before it calls removeLeftRoom.
    const requestDurableCashRecovery = vi.fn(() => expect(client.handler.getJoinedRoomIds()).toEqual(['r1']));
    const client = comeBack({}, { cash: { requestDurableCashRecovery } });
    client.receive('joinFailed', { roomId: 'r1', ...notFound });
    expect(requestDurableCashRecovery).toHaveBeenCalledWith('r1');
  });

  it.each<[string, RoomPatch]>([
    ['the winner', { showTournamentWinModal: true }],
    ['the player’s own place', { eliminationNotice: 'Rank #4' }],
  ])('stays for as long as it shows %s, and can then be left at once', (_, state) => {
    const client = comeBack({ isTournamentTable: true, tournamentGameId: 'g' });
    client.receive('joinFailed', { roomId: 'r1', ...notFound });
    // Comes after the refusal but within the 1500 ms. When the wait ends, remove finds something
    // left to read, marks the table closed and returns before the notice and the removal.
    client.handler.updateRoomState({ roomId: 'r1', state });
    client.environment.timers.advance(5000);
    expect(client.notices).toEqual([]);
    // No answer from the server is fed in: the player's request alone must take the closed table
    // away.
    client.handler.requestLeaveRoom('r1');
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
  });
});

describe('a refusal', () => {
  const openTables = (client: TestClient): string[] => client.handler.getJoinedRoomIds();

  it.each<[string, object, (requestId: unknown) => object]>([
    ['the request', { isTournamentTable: true, tournamentGameId: 'g' }, (requestId) => ({ requestId })],
    ['the tournament', { isTournamentTable: true, tournamentGameId: 'g' }, () => ({ tournamentGameId: 'g' })],
    ['nothing', {}, () => ({ message: 'gone' })],
  ])('takes the table away, too, when it names only %s', (_, fields, nameTable) => {
    const client = new TestClient();
    const open = { gameId: 'g', isPasswordProtected: false } as TournamentRecord;
    client.model.setState({ lobbyTournament: { tournaments: [open], chatMessages: [] } });
    // With no players listed, the tournament cases skip the 1500 ms wait, so the table must be
    // gone without a timer being advanced.
    client.receive('joinSuccessful', snapshot({}, { ...fields, players: [] }));
    client.reconnect();
    const [join] = client.takeSent('join');
    client.receive('rejoinFailed', { ...nameTable((join!.data as { requestId: unknown }).requestId), ...notFound });
    expect(openTables(client)).toEqual([]);
  });

  it('that names none of several tables means the one that doesn’t come back', () => {
    const client = new TestClient();
    for (const roomId of ['r1', 'r2', 'r3']) client.receive('joinSuccessful', snapshot({ roomId }));
    client.reconnect();
    client.receive('rejoinFailed', { message: 'gone', ...notFound });
    for (const roomId of ['r1', 'r3']) client.receive('joinSuccessful', snapshot({ roomId }));
    client.takeSent();
    // The unnamed refusal gives each awaited table 2000 ms to come back. r1 and r3 do; r2 then
    // counts as refused for now and waits the first 2000 ms of WAITS_MS, which puts its new join
    // at 4000 ms.
    client.environment.timers.advance(4000);
    expect(client.takeSent('join').map(({ data }) => data)).toMatchObject([{ roomId: 'r2' }]);
    // Now r2 is the only one still awaited, so the same unnamed refusal points to it and is final.
    client.receive('rejoinFailed', { message: 'gone', ...notFound });
    expect(openTables(client)).toEqual(['r1', 'r3']);
  });

  it('of a second request leaves a table alone that plays on', () => {
    const client = new TestClient();
    client.receive('joinSuccessful', snapshot({}, { activePlayerId: 'u1' }));
    client.receive('playerTurn', playerTurn());
    // The table has its snapshot on this link, so handleRejoinRefusal doesn't go on to refuse it.
    // Otherwise suspend would clear the running turn.
    client.receive('joinFailed', { roomId: 'r1', reason: 'alreadyJoined' });
    expect(client.room()).toMatchObject({ activePlayerId: 'u1', turnId: 't1' });
  });
});

describe('a table that the server refuses for now', () => {
  // This code is not among FINAL_REFUSALS, so the table gets another try for as long as WAITS_MS
  // has one left.
  const refuse = (client: TestClient): void => client.receive('joinFailed', { roomId: 'r1', code: 'RATE_LIMITED' });

  it('is asked for again, less and less often, and goes in the end', () => {
    const client = comeBack();
    const waits: number[] = [];
    for (let refusals = 0; refusals < 4; refusals += 1) {
      refuse(client);
      let seconds = 0;
      // Sixty seconds only ends the loop should no join come; the longest wait expected is 16.
      while (client.takeSent('join').length === 0 && seconds < 60) {
        client.environment.timers.advance(1000);
        seconds += 1;
      }
      waits.push(seconds);
    }
    // The answer timers of all four joins, 15 seconds each, run out during the last wait and must
    // have lapsed by then: one more refusal would find no wait left and take the table away early.
    expect(waits).toEqual([2, 4, 8, 16]);
    // The fifth refusal reads WAITS_MS[4], which is undefined, so the table goes as unreachable
    // and not as closed.
    refuse(client);
    expect(client.handler.getJoinedRoomIds()).toEqual([]);
    expect(client.notices).toEqual(['Notifications:room.unreachable {"name":"Oak"}']);
  });

  it('is asked for again, too, when the refusal has another name', () => {
    const client = comeBack();
    client.receive('rejoinFailed', { roomId: 'r1', message: 'busy' });
    client.environment.timers.advance(2000);
    expect(client.takeSent('join')).toHaveLength(1);
  });

  it('is asked for again, too, when no answer comes', () => {
    const client = comeBack();
    client.environment.timers.advance(14_999);
    expect(client.takeSent('join')).toEqual([]);
    // Silence turns into a refusal at 15,000 ms and the first retry follows 2000 ms later: 14,999
    // + 2001 = 17,000.
    client.environment.timers.advance(2001);
    expect(client.takeSent('join')).toHaveLength(1);
  });

  it('asks for nothing more when it is back, or when the link has broken again', () => {
    const client = comeBack();
    refuse(client);
    client.handler.requestRoomState('r1');
    expect(client.takeSent('requestState')).toEqual([]);
    client.receive('joinSuccessful', snapshot({}, { activePlayerId: 'u1' }));
    // Goes past the retry that was due at 2000 ms. Its callback finds the table back and does
    // nothing.
    client.environment.timers.advance(3000);
    expect(client.takeSent('join')).toEqual([]);
    expect(client.room().activePlayerId).toBe('u1');

    client.reconnect();
    refuse(client);
    // The pending retry belongs to the link that ends here, so isSameLink turns it down. The new
    // link's own join is taken out of the record below, and 3000 ms is too short for its 15-second
    // answer timer.
    client.reconnect();
    client.takeSent();
    client.environment.timers.advance(3000);
    expect(client.takeSent('join')).toEqual([]);
  });
});

it('a table that the player has left before the server gave it back stays away', () => {
  const client = comeBack({ players: [] });
  client.handler.requestLeaveRoom('r1');
  client.receive('joinSuccessful', snapshot({}, { players: [] }));
  expect(client.handler.getJoinedRoomIds()).toEqual([]);
});

it('a tournament doesn’t wait for a player who has left while the link was away', () => {
  const seat = { isTournamentTable: true, tournamentGameId: 'g' };
  const client = play(seat);
  client.environment.socket.drop();
  client.handler.requestLeaveRoom('r1');
  client.reconnect();
  // The first was held back, and is heard before the table is asked for again.
  expect(listSent(client)).toEqual(['leave', 'join', 'leave']);

  client.receive('leaveSuccessful', { roomId: 'r1', action: 'leaveRoom' });
  // The same snapshot twice, after the leave was confirmed: neither the first nor its repeat may
  // open the table again.
  for (const seq of [20, 20]) client.receive('joinSuccessful', snapshot({ seq }, seat));
  client.receive('playerTurn', playerTurn());
  expect(client.handler.getJoinedRoomIds()).toEqual([]);
  // Else the server would take him for present.
  expect(client.takeSent()).toEqual([]);
});

it('a leave that was lost with its link is said again, but none that the player has stayed after', () => {
  const client = play();
  client.handler.requestLeaveRoom('r1');
  client.reconnect();
  // The leave behind the join comes from rejoin, which finds isLeaving still set.
  expect(listSent(client)).toEqual(['join', 'leave']);

  client.receive('joinSuccessful', snapshot({ handId: 'h2', seq: 30, stateVersion: 30 }));
  client.handler.requestLeaveRoom('r1');
  client.receive('leaveFailed', { roomId: 'r1' });
  // After the failed leave the table has gone on to another hand with the player in it. isLeaving
  // must be unset by now, or rejoin would send a leave behind the join.
  client.receive('stateUpdate', snapshot({ handId: 'h3', seq: 40, stateVersion: 40 }));
  client.reconnect();
  expect(listSent(client)).toEqual(['join']);
});

it('a leave is not said again when the player has asked for a seat there since', () => {
  const client = play({}, { cash: { submitApprovedSit: () => true } });
  client.handler.requestLeaveRoom('r1');
  // Must take the leave back: if isLeaving stayed set, the reconnect would give up the very place
  // he has asked for.
  client.handler.requestSit('r1', 2, 100);
  client.reconnect();
  expect(listSent(client)).toEqual(['join']);
});

it('the refusal of a table that was just to be opened only closes its window', () => {
  const client = new TestClient();
  client.handler.joinRoom('r1');
  // The table was never joined, so findRoom gives nothing and there is no retry and no removal to
  // announce.
  client.receive('joinFailed', { roomId: 'r1', ...notFound });
  expect([...client.windows]).toEqual([]);
  expect(client.notices).toEqual([]);
});
