/*
 * Plays the server's part against a whole client, with socket frames and a hand-driven clock, and
 * checks what the client sends, shows and keeps. A test starts with a freshly opened client in
 * `client`; `join` asks for a seat and gives the request id or null, while `update` and `seat`
 * deliver the server's answers to it. Where a test needs a reload, it builds a second client from
 * the first and opens that. The order in which frames are received is mostly the very thing under
 * test, so it can't be changed freely.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { playerTurn } from '../../core/rooms/testing/tableFrames';
import { createTableFrame } from '../../core/testing/createTestHandler';
import type { CashRecoveryQuery, CashRecoveryRecord } from '../../protocol/cashRecovery';
import { toRecord } from '../../protocol/values';
import { CashClient, HEARTBEAT_MS, poolTable, QUICK_JOIN_KEY } from '../testing/CashClient';
import { describeQuickJoinStatus } from '../vocabulary/quickJoinTexts';
import { answer, createExit, createRecord, participationOf } from '../testing/recoveryFixtures';

let client: CashClient;
beforeEach(() => {
  client = new CashClient().open();
});

/**
 * The default is read at each call, so once a test has put a new page into `client`, it is that
 * page that joins.
 */
const join = (page = client): string | null => page.quickJoin();

/**
 * Speaks of pool g1 unless `changes` says otherwise, as they are spread last. It goes to the page
 * that `client` holds at the time of the call.
 */
function update(requestId: string | null, changes: Record<string, unknown>): void {
  client.receive('quickJoinUpdate', { requestId, quickJoinGroupId: 'g1', ...changes });
}

/**
 * The participation id names one stay. The same player in the same chair with participation b, as
 * in `newSeat` below, is a later stay, and several tests rest on that difference.
 */
const viewer = {
  userId: 'u1',
  username: 'north',
  seatIndex: 2,
  balance: 50,
  cashParticipationId: participationOf('a'),
};

/** The server seats the player and shows him the table. */
function seat(requestId: string | null): void {
  // The first update ties the request to room p1 before the table's own frame comes in, and the
  // last one confirms the seat.
  update(requestId, { status: 'seating', roomId: 'p1', seatIndex: 2 });
  client.receive('stateUpdate', createTableFrame('p1', { state: { ...poolTable, players: [viewer] } }));
  update(requestId, { status: 'seated', roomId: 'p1', seatIndex: 2 });
}

const admission = (
  requestId: string | null,
  changes: Partial<CashRecoveryRecord> = {},
): Partial<CashRecoveryRecord> => ({
  requestId: requestId!,
  source: 'quickJoin',
  quickJoinGroupId: 'g1',
  roomId: 'p1',
  ...changes,
});

describe('a quick join', () => {
  it('brings the player to the table that was found, and asks for it once', async () => {
    const requestId = join();
    expect(client.sent('quickJoin')).toEqual([
      expect.objectContaining({ requestId, buyInAmount: 50, multiPool: true }),
    ]);
    expect(client.handler.cashQuickJoinQuoteController!.getState()).toMatchObject({ reason: 'admissionPending' });
    // While the first request is pending, a second one gives null instead of another id.
    expect(join()).toBeNull();

    seat(requestId);
    // Two updates and a frame have named the room by now, yet its state is asked for just once.
    expect(client.sent('requestState')).toEqual([{ roomId: 'p1' }]);
    expect(client.handler.getSingleViewRoomId()).toBe('p1');
    // Promise callbacks that are already queued run before `setImmediate` fires, so work that the
    // client has put off is done when the room is read.
    await new Promise((resolve) => setImmediate(resolve));
    expect(client.handler.getRoomState('p1')).toMatchObject({
      cashQuickJoinRequestId: requestId,
      cashAdmissionUnresolved: false,
    });
  });

  // A row spoils one condition and leaves the rest in order. The first turns off the flag that
  // `quickJoin` reads, and the third leaves `findOpenPool` nothing to find.
  it.each([
    ['the lobby is not there', () => client.page.model.setState({ cashQuickJoinDiscoveryAvailable: false })],
    ['another buy-in is open', () => client.handler.requestSit('t1', 2, 50)],
    ['the pool has gone from the lobby', () => client.page.model.setState({ cashQuickJoinPools: [] })],
  ])('sends and writes nothing while %s', (_reason, arrange) => {
    arrange();
    // Read after the arrangement, since opening another buy-in may write something itself. What is
    // compared is then the effect of `join` alone.
    const journal = client.read(QUICK_JOIN_KEY);
    expect(join()).toBeNull();
    expect(client.sent('quickJoin')).toEqual([]);
    expect(client.read(QUICK_JOIN_KEY)).toBe(journal);
  });

  // By the rules of the replays the first repeat is due 10 s after the approval and the second 20
  // s after the first; with two attempts counted there is no third, however many beats follow.
  it('is repeated twice at most while the server says that it never got it', () => {
    const requestId = join();
    const sentAt: number[] = [];
    const answered = new Set<string>();
    for (let beat = 1; beat <= 12; beat += 1) {
      client.page.environment.timers.advance(HEARTBEAT_MS);
      client.page.environment.socket.receiveFrame('pong');
      // The 1 stands for the request that `join` sent itself. Two frames in all are more than 0 +
      // 1 and note the beat of the first repeat; three are more than 1 + 1 and note the second.
      if (client.sent('quickJoin').length > sentAt.length + 1) sentAt.push(beat);
      const query = client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
      // The latest query may still be the one of an earlier beat. Its id is remembered, so that
      // one question doesn't get two answers.
      if (answered.has(query.queryId)) continue;
      answered.add(query.queryId);
      // Only a question about a single request is answered with `unknown`, which is what makes a
      // repeat ready. A question about the whole account gets the ordinary answer without records.
      client.receive('cashRecoverySnapshot', answer(query, [], query.requestId ? { status: 'unknown' } : {}));
    }
    const requests = client.sent('quickJoin');
    // The repeats equal the first frame in full, request id included, so the server can recognise
    // them as one buy-in.
    expect(requests).toEqual([requests[0], requests[0], requests[0]]);
    expect(requests[0]).toMatchObject({ requestId });
    // The gap is counted in beats and shows that the second wait is a longer one than a single
    // heartbeat.
    expect(sentAt[1]! - sentAt[0]!).toBeGreaterThanOrEqual(2);
  });

  it('is never repeated to another run of the server', () => {
    join();
    const answered = new Set<string>();
    for (let beat = 1; beat <= 9; beat += 1) {
      client.page.environment.timers.advance(HEARTBEAT_MS);
      client.page.environment.socket.receiveFrame('pong');
      const query = client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
      if (answered.has(query.queryId)) continue;
      answered.add(query.queryId);
      const status = query.requestId ? 'unknown' : 'ok';
      // Here the answers come from run b2. The run is part of the scope that `replayNext` compares
      // with the scope of the approval, so the check is dropped and the `unknown` leads to no
      // repeat.
      client.receive('cashRecoverySnapshot', answer(query, [], { status, serverBootId: 'b2' }));
    }
    expect(client.sent('quickJoin')).toHaveLength(1);
  });
});

// The loss is learned in two ways: from an update about the quick join itself, or from the answers
// of the cash recovery. The second row has no use for the request id that it is called with.
it.each([
  [
    'the server says so',
    (requestId: string | null) => update(requestId, { status: 'cancelled', reason: 'notReceived' }),
  ],
  ['the books never know it', () => client.deny(120)],
])('tells the player once, and also on a new page, that his quick join was lost: %s', (_, lose) => {
  const requestId = join();
  // The request was made on the first page. From here on `client` is the second one, so both
  // losses are told to a page that knows the request only from what it took over.
  client = new CashClient(client).open();
  lose(requestId);
  // The same news again must not bring a second notice.
  lose(requestId);
  expect(client.page.notices.map(({ message }) => message)).toEqual(['Notifications:seat.notConfirmed']);
  // A third page stays silent too, so that the player has been told must outlast the page.
  expect(new CashClient(client).open().page.notices).toEqual([]);
});

it('tells the player of a lost quick join also at the table in whose window he has asked for it', () => {
  // The table is open with nobody seated, so the player is watching it when he asks for a seat
  // from its window.
  client.receive('joinSuccessful', createTableFrame('p1', { state: { ...poolTable, players: [] } }));
  client.page.windows.add('p1');
  // The argument is evaluated first: the request has gone out before its refusal is received.
  update(join(), { status: 'cancelled', reason: 'notReceived' });
  expect(client.handler.getRoomState('p1')?.pendingNotification?.message).toBe('Notifications:seat.notConfirmed');
});

// The first denial finds no entry for the request, so `handleQuickJoinUpdate` asks the recovery
// about it. Later denials find it resolved before and after and ask nothing; otherwise question
// and denial could call each other forth without end.
it('asks about a request once more when the server says that it never got it, and not each time that it says so', () => {
  const requestId = 'seat-1';
  const deny = (): void => client.receive('quickJoinUpdate', { requestId, status: 'cancelled', reason: 'notReceived' });
  client.deny(300, 'unknown', deny);
  expect(client.sent('cashRecoveryStatus').filter((query) => toRecord(query).requestId === requestId)).toHaveLength(1);
});

describe('leaving a pool', () => {
  let requestId: string | null;
  /** It is the player's turn, in a seat that he has found since. */
  const newSeat = {
    ...poolTable,
    activePlayerId: 'u1',
    players: [{ ...viewer, cashParticipationId: participationOf('b') }],
  };
  // The latest leave on the page in `client`. Its intent id is what a confirmation has to repeat
  // to count for this exit.
  const getLeave = (): { leaveIntentId: string } => client.sent('leave').at(-1) as { leaveIntentId: string };
  const confirm = (leaveIntentId: string): void =>
    client.receive('leaveSuccessful', { roomId: 'p1', action: 'leaveRoom', deferred: false, leaveIntentId });

  // Runs after the outer `beforeEach`, so a test here begins with the player seated at p1 and his
  // leave sent but not answered.
  beforeEach(() => {
    requestId = join();
    seat(requestId);
    client.handler.requestLeaveRoom('p1');
  });

  it('closes the table when the server confirms this very exit, and not before', () => {
    const { leaveIntentId } = getLeave();
    // A confirmation with a foreign intent id belongs to some other exit and must leave the table
    // open.
    confirm('another');
    expect(client.handler.getRoomState('p1')).toBeDefined();
    confirm(leaveIntentId);
    expect(client.handler.getRoomState('p1')).toBeUndefined();
    // A frame that was still on its way when the table closed must not open it again.
    client.receive('stateUpdate', createTableFrame('p1', { stateVersion: 2, seq: 2, state: { ...poolTable } }));
    expect(client.handler.getRoomState('p1')).toBeUndefined();
  });

  it('closes the table at once for who comes back to watch, though the server lists him until the hand is over', () => {
    confirm(getLeave().leaveIntentId);
    client.handler.joinRoom('p1');
    // The frame still lists the player with participation a, the stay whose end has been
    // confirmed. It must not count as a seat that he would have to leave once more.
    const state = { ...poolTable, players: [viewer] };
    client.receive('joinSuccessful', createTableFrame('p1', { stateVersion: 2, seq: 2, state }));
    expect(client.handler.getRoomState('p1')).toBeDefined();
    client.handler.requestLeaveRoom('p1');
    expect(client.handler.getRoomState('p1')).toBeUndefined();
  });

  it('is unconfirmed only until the server says on this link that it lets the player go after the hand', () => {
    const { leaveIntentId } = getLeave();
    // Hides vitest's `describe` within this test. It reads the participation anew at each call, so
    // the same call gives a different text as the state moves on.
    const describe = (): string =>
      describeQuickJoinStatus(client.page.model.getState().cashQuickJoinAccount.participations[0]);
    expect(describe()).toMatch(/^Your table exit is still unconfirmed/);
    client.receive('leaveSuccessful', { roomId: 'p1', action: 'leaveRoom', deferred: true, leaveIntentId });
    expect(describe()).toBe('You will leave the table after the current hand ends');
    client.page.environment.socket.drop();
    // The promise to let him go was given on the old link. Without that link it no longer counts,
    // and the text falls back to unconfirmed.
    expect(describe()).toMatch(/^Your table exit is still unconfirmed/);
  });

  // The turn comes either in a frame of its own after the table or inside the table's frame. Both
  // times it comes before the client knows that the seat is his, and it must not get lost.
  it.each([
    ['after the table', false],
    ['with the table', true],
  ])('offers the turn in a new seat there, told %s but before the news of the seat', async (_, isInTable) => {
    const { leaveIntentId } = getLeave();
    confirm(leaveIntentId);
    update(requestId, { status: 'idle', reason: 'leftTable', roomId: 'p1' });
    const nextRequestId = join();
    const head = { stateVersion: 3, seq: 3 };
    const turn = playerTurn({ roomId: 'p1' });
    const availableActions = isInTable ? { ...turn, actions: turn.availableActions } : null;
    client.receive('joinInClient', createTableFrame('p1', { ...head, roomState: { ...newSeat, availableActions } }));
    if (!isInTable) client.receive('playerTurn', turn);
    // Until the new request is confirmed as seated, the frames don't bring back the table that he
    // has just left.
    expect(client.handler.getRoomState('p1')).toBeUndefined();
    update(nextRequestId, { status: 'seated', roomId: 'p1', seatIndex: 2 });
    // This frame carries no actions, so the turn that is found below must have been kept from the
    // earlier frames.
    client.receive('stateUpdate', createTableFrame('p1', { ...head, seq: 4, state: newSeat }));
    await new Promise((resolve) => setImmediate(resolve));
    expect(client.handler.getRoomState('p1')!.availableActions).toMatchObject({ userId: 'u1' });
  });

  it('leaves the table alone where he has another seat by now, in which it may be his turn', async () => {
    const place = { quickJoinGroupId: 'g1', roomId: 'p1', seatIndex: 2 };
    update(requestId, { ...place, status: 'seated', cashParticipationId: participationOf('a') });
    client.receive(
      'joinInClient',
      createTableFrame('p1', { handId: 'h2', stateVersion: 2, seq: 2, roomState: newSeat }),
    );
    client.receive('playerTurn', playerTurn({ roomId: 'p1', handId: 'h2' }));
    const left = {
      ...place,
      requestId,
      status: 'idle',
      reason: 'leftTable',
      cashParticipationId: participationOf('a'),
    };
    // The new stay has the same pool, room and chair as the old one. Just the request id and the
    // participation id tell them apart.
    const seated = { ...place, requestId: 'another', status: 'seated', cashParticipationId: participationOf('b') };
    // The end of the old stay and the new seat arrive together. If the exit were matched by room
    // alone, it would close the table and take away a turn that belongs to participation b.
    client.receive('quickJoinSnapshot', { participations: [left, seated], complete: true });
    await new Promise((resolve) => setImmediate(resolve));
    expect(client.handler.getRoomState('p1')).toMatchObject({
      cashQuickJoinRequestId: 'another',
      availableActions: { userId: 'u1' },
    });
  });

  it('leaves the player his seat until then, with the hand that he is in', () => {
    client.receive('leaveSuccessful', { roomId: 'p1', action: 'leaveRoom', deferred: true, ...getLeave() });
    client.receive(
      'stateUpdate',
      createTableFrame('p1', { stateVersion: 2, seq: 2, state: { ...poolTable, players: [viewer] } }),
    );
    expect(client.handler.getRoomState('p1')!.cashAdmissionUnresolved).toBe(false);
    // The player keeps his seat for the hand, but he can't put more money on a table that he is
    // leaving: nothing is sent and he is told why.
    client.handler.requestTopUpNextHand('p1');
    expect(client.sent('topUpNextHand')).toEqual([]);
    expect(client.page.notices.at(-1)!.message).toMatch(/still needs to be resolved/);
  });

  it('is said once more on a new link where the server has not heard it', () => {
    const next = new CashClient(client).open();
    const held = { requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1', seatIndex: 2 };
    next.receive('quickJoinSnapshot', { participations: [held], complete: true });
    // The same snapshot again adds no second leave, although the server still holds the seat.
    next.receive('quickJoinSnapshot', { participations: [held], complete: true });
    // `getLeave` reads the first page. Equal frames show that the new page repeats the old intent
    // id and doesn't make up another exit.
    expect(next.sent('leave')).toEqual([{ roomId: 'p1', ...getLeave() }]);
  });

  it('is also said once more on the same link, when no answer can be on its way', () => {
    const held = { requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1', seatIndex: 2 };
    // One heartbeat after the leave an answer may still come, so the count stays 1. After the
    // second heartbeat the leave is said again and makes 2. The third snapshot comes at that same
    // moment and adds none, since the wait starts anew with the repeat.
    const counts = [HEARTBEAT_MS, HEARTBEAT_MS, 0].map((durationMs) => {
      client.page.environment.timers.advance(durationMs);
      client.receive('quickJoinSnapshot', { participations: [held], complete: true });
      return client.sent('leave').length;
    });
    expect(counts).toEqual([1, 2, 2]);
    expect(client.sent('leave')).toEqual([getLeave(), getLeave()]);
  });

  it('is not repeated during the hand after which the server lets the player go, unless it has forgotten him', () => {
    const { environment } = client.page;
    const held = { requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1', seatIndex: 2 };
    const defer = () =>
      client.receive('leaveSuccessful', { roomId: 'p1', action: 'leaveRoom', deferred: true, ...getLeave() });
    const countLeaves = (): number => {
      // Two heartbeats are enough for a repeat in the test above, so where the count stays the
      // same here, it is the server's promise that holds the leave back.
      environment.timers.advance(2 * HEARTBEAT_MS);
      client.receive('quickJoinSnapshot', { participations: [held], complete: true });
      return client.sent('leave').length;
    };
    defer();
    expect([countLeaves(), countLeaves()]).toEqual([1, 1]);

    // The player is still listed in hand h2, so the hand after which he was to go is over and the
    // promise is spent. The next snapshot brings the second leave.
    const nextHand = { handId: 'h2', stateVersion: 2, seq: 2, state: { ...poolTable, players: [viewer] } };
    client.receive('stateUpdate', createTableFrame('p1', nextHand));
    expect(countLeaves()).toBe(2);
    // He is still there, and no longer reads that he will be gone after the hand.
    expect(client.handler.getQuickJoinParticipation('p1')!.leavesAfterHand).toBeUndefined();
    defer();
    expect(countLeaves()).toBe(2);

    // Another run of the server knows nothing of the promise that was made by the earlier one. The
    // leave is said a third time, and a new promise then holds it back again.
    client.receive('cashRecoverySnapshot', answer({ queryId: '' }, [], { queryId: undefined, serverBootId: 'b2' }));
    expect(countLeaves()).toBe(3);
    defer();
    expect(countLeaves()).toBe(3);

    environment.socket.drop();
    client.page.signIn();
    client.receive('quickJoinSnapshot', { participations: [held], complete: true });
    // `sent` starts anew with the link: the three earlier leaves are not in it, and this one is
    // the repeat on the new link.
    expect(client.sent('leave')).toHaveLength(1);
  });

  it('opens the pool again once the money of the stay is back', () => {
    confirm(getLeave().leaveIntentId);
    update(requestId, { status: 'idle', reason: 'leftTable', roomId: 'p1', cashParticipationId: participationOf('a') });
    // The record bears the request id, pool and room of the stay, which lets the client match the
    // returned money to it.
    client.serve(60, createExit(admission(requestId)));
    expect(client.notice).toBeNull();
    expect(client.handler.isCashQuickJoinFundingBlocked()).toBe(false);
    expect(join()).not.toBeNull();
  });

  it('makes the terms that are shown out of date, but not those that were asked for since', () => {
    confirm(getLeave().leaveIntentId);
    const exit = createExit(admission(requestId));
    // Tells of the same exit in a snapshot that nobody asked for, then lets two seconds pass so
    // that a delayed request for terms gets out before they are counted.
    const tellAgain = (): number => {
      client.receive('cashRecoverySnapshot', answer({ queryId: '' }, [exit], { queryId: undefined }));
      client.page.environment.timers.advance(2000);
      return client.sent('quickJoinQuote').length;
    };
    const quotes = client.handler.cashQuickJoinQuoteController!;
    quotes.select('g1', 'texas', 'before');
    const asked = client.sent('quickJoinQuote').length;
    expect(tellAgain()).toBe(asked + 1);
    quotes.select('g1', 'texas', 'after');
    // The first telling has made asked + 1 and the new selection itself asked + 2. Terms that were
    // asked for after the exit take account of it already, so telling it twice more adds nothing.
    expect([tellAgain(), tellAgain()]).toEqual([asked + 2, asked + 2]);
  });
});

it('leaves a pool over the next link when the player has closed its table without one', () => {
  seat(join());
  const { environment, signIn } = client.page;
  environment.socket.drop();
  // There is no link to say it on. The wish to leave has to be kept over the pause and goes out
  // once, after signing in.
  client.handler.requestLeaveRoom('p1');
  environment.timers.advance(3000);
  signIn();
  expect(client.sent('leave')).toEqual([{ roomId: 'p1', leaveIntentId: expect.any(String) }]);
});

it('closes the table of a seat that was refused after all', () => {
  const requestId = join();
  update(requestId, { status: 'seating', roomId: 'p1', seatIndex: 2 });
  client.receive('stateUpdate', createTableFrame('p1', { state: { ...poolTable } }));
  update(requestId, { status: 'failed', reason: 'insufficientFunds' });
  // The request has failed, so there is no seat whose end the server would have to confirm, and
  // the table closes at once.
  client.handler.requestLeaveRoom('p1');
  expect(client.handler.getRoomState('p1')).toBeUndefined();
});

describe('after a reload of the page', () => {
  it('a quick join without an answer is not sent again, and its late refusal frees the player', () => {
    const requestId = join();
    const next = new CashClient(client).open();
    expect(next.notice).toMatch(/^We’re confirming your previous buy-in\./);
    expect(join(next)).toBeNull();

    next.receive('quickJoinUpdate', { requestId, quickJoinGroupId: 'g1', status: 'failed', reason: 'poolDisabled' });
    // The recovery answers with a record of another request that is closed. It does not hold the
    // player up either.
    next.serve(
      30,
      createRecord({
        recordId: 'other',
        requestId: 'other',
        active: false,
        participationState: 'closed',
        exitConfirmed: true,
      }),
    );
    expect(next.notice).toBeNull();
    expect(join(next)).not.toBe(requestId);
    // The one frame from this page is the new join. The request of the old page has not been sent
    // again.
    expect(next.sent('quickJoin')).toHaveLength(1);
  });

  it('a seat that the server still holds is found again', () => {
    const requestId = join();
    seat(requestId);
    const next = new CashClient(client).open([createRecord(admission(requestId))]);
    next.receive('quickJoinSnapshot', {
      participations: [{ requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1', seatIndex: 2 }],
      complete: true,
    });
    // The recovery speaks of the same request as the snapshot, so both agree on one seat.
    next.serve(30, createRecord(admission(requestId) as CashRecoveryRecord));
    expect(next.sent('requestState')).toContainEqual({ roomId: 'p1' });
    expect(next.handler.getQuickJoinParticipation('p1')).toMatchObject({ requestId, status: 'seated' });
    // The seat was found by its request id, without a second buy-in.
    expect(next.sent('quickJoin')).toEqual([]);
  });
});
