/*
 * Plays the server against a whole cash client, to show when a player may spend money and when an
 * earlier payment still stands in the way. Messages come in through `receive`, `reply`, `serve`
 * and `deny`, and time moves only as the tests advance it. They then look at what was sent, at the
 * journals in the session storage and at the notices. A `CashClient` made from another one plays
 * the same page after a reload: it finds the journals again but counts its own messages.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { isManualSeatingRoom } from '../core/rooms/quickJoinPool';
import { createTableFrame } from '../core/testing/createTestHandler';
import type { CashRecoveryQuery } from '../protocol/cashRecovery';
import { CashClient, HEARTBEAT_MS, RECOVERY_KEY, RELOAD_KEY, table } from './testing/CashClient';
import { answer, createExit, createRecord, participationOf } from './testing/recoveryFixtures';
import { SHORTEST_PAUSE_MS } from './unanswered/patience';

let client: CashClient;
beforeEach(() => {
  // The client has asked its first questions but has no answers yet, so funding is still closed.
  // Tests that want to buy call `open()` first.
  client = new CashClient();
});

describe('after a sign-in', () => {
  it('asks how the money stands and opens funding with the answers', () => {
    const { events } = client.page.environment.socket;
    // Other events are filtered out, so that only the order of these three is compared: the lobby
    // first, then the two questions about money.
    const asked = events.filter((event) => /lobby\/join|Status/.test(event));
    expect(asked).toEqual(['lobby/join', 'room/quickJoinStatus', 'room/cashRecoveryStatus']);
    expect(client.sent('quickJoinStatus')).toEqual([{ allPools: true }]);
    expect(client.notice).toBe('Checking your cash sessions…');
    expect(client.handler.isCashFundingBlocked('t1')).toBe(true);
    client.open();
    expect(client.notice).toBeNull();
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  it('asks again with the heartbeat when an answer got lost', () => {
    // Nothing is answered during these three beats. The sign-in has sent each question once, so a
    // count above one must come from asking again.
    client.page.environment.timers.advance(HEARTBEAT_MS);
    client.page.environment.timers.advance(HEARTBEAT_MS);
    client.page.environment.timers.advance(HEARTBEAT_MS);
    expect(client.sent('quickJoinStatus').length).toBeGreaterThan(1);
    expect(client.sent('cashRecoveryStatus').length).toBeGreaterThan(1);
    client.open();
    expect(client.notice).toBeNull();
  });
});

it('who has left his seats and reloads the page can buy again as soon as the server has told of each', () => {
  const seats = ['a', 'b', 'c'].map((digit) => ({
    recordId: `record-${digit}`,
    requestId: `request-${digit}`,
    cashParticipationId: participationOf(digit),
  }));
  // The server's first answer lists three seats, so the client has three stays on its books when
  // the page is reloaded.
  client.open(seats.map(createRecord));
  const reloaded = new CashClient(client).open();
  const { timers } = reloaded.page.environment;
  // The first question about a single seat may have to wait this long. After that, one millisecond
  // is enough from seat to seat, so the player doesn't wait a full pause for each.
  timers.advance(SHORTEST_PAUSE_MS);
  for (const _ of seats) {
    expect(reloaded.notice).toMatch(/^We’re confirming/);
    const { requestId } = reloaded.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
    // The exit is picked by the id that the client has asked for, so the test doesn't depend on
    // the order in which it goes through the seats.
    reloaded.reply([createExit(seats.find((seat) => seat.requestId === requestId))]);
    timers.advance(1);
  }
  expect(reloaded.notice).toBeNull();
});

it('an answer that got lost locks nobody out while the client has something else to ask all the time', () => {
  client.open().deny(60);
  // Each time, the client looks for a record.
  const tell = (): void => client.receive('quickJoinUpdate', { requestId: 'r1', status: 'cancelled' });
  // Puts a question about `r1` in the way before the general one can be repeated.
  tell();
  // Three beats without an answer turn the waiting into a failed check, which is where the player
  // would be stuck.
  client.page.environment.timers.advance(3 * HEARTBEAT_MS);
  expect(client.notice).toMatch(/^We couldn’t check your cash sessions\./);
  const answered = new Set<string>();
  for (let second = 0; second < 120; second += 1) {
    client.page.environment.timers.advance(1000);
    client.page.environment.socket.receiveFrame('pong');
    const query = client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
    // The loop looks each second and may see the same question again; each is answered once, as a
    // server would do.
    if (answered.has(query.queryId)) continue;
    answered.add(query.queryId);
    // A question about one request learns that it is unknown, and a general one gets an answer
    // without records. Only the latter can lift the notice.
    client.receive('cashRecoverySnapshot', answer(query, [], query.requestId ? { status: 'unknown' } : {}));
    // Gives the client something new to look up right after each answer. If such questions always
    // went first, the general one would not get its turn within the 120 seconds.
    tell();
  }
  expect(client.notice).toBeNull();
});

describe('a seat bought by hand', () => {
  const sit = (amount = 50): void => client.handler.requestSit('t1', 2, amount);
  // Reads the first `sit` that was sent, so it can be called only after a `sit()` that went out.
  const getRequestId = (): string => (client.sent('sit')[0] as { requestId: string }).requestId;

  beforeEach(() => {
    client.open();
  });

  it('is journalled before it is sent, and opens funding again when the server has settled it', () => {
    const { environment } = client.page;
    // Notes at each write how many seats had been asked for by then. The expected `[0]` says two
    // things: there was one write, and nothing had been sent before it.
    const sentAtWriting: number[] = [];
    const { setItem } = environment.sessionStorage;
    environment.sessionStorage.setItem = (key, text) => {
      sentAtWriting.push(client.sent('sit').length);
      // The stored method was taken off its object, so it needs the storage as `this` again.
      setItem.call(environment.sessionStorage, key, text);
    };
    sit();
    expect(sentAtWriting).toEqual([0]);
    const requestId = getRequestId();
    expect(client.sent('sit')).toEqual([{ roomId: 't1', seatIndex: 2, buyInAmount: 50, requestId }]);
    expect(JSON.parse(client.read(RECOVERY_KEY)!).manualAdmissions).toMatchObject([
      { requestId, status: 'unresolved', buyInAmount: 50 },
    ]);

    sit();
    // This refusal doesn't say which request it means, so it can't settle the open one. With the
    // second press refused as well, one `sit` remains and the notice stays.
    client.receive('sitFailed', { roomId: 't1', reason: 'invalidSit' });
    expect(client.sent('sit')).toHaveLength(1);
    expect(client.notice).toMatch(/^We’re confirming your previous buy-in\./);

    client.serve(60, createRecord({ requestId }));
    expect(client.notice).toBeNull();
    // The entry stays in the journal as completed; it isn't removed.
    expect(JSON.parse(client.read(RECOVERY_KEY)!).manualAdmissions).toMatchObject([{ status: 'completed' }]);
  });

  it('is found again, and not paid again, after the page was reloaded before the answer', () => {
    sit();
    const requestId = getRequestId();
    const next = new CashClient(client).open();
    expect(next.notice).toMatch(/^We’re confirming/);
    // The player presses again while the old request is open. `next` counts only its own messages,
    // so the empty list below means that this press sent nothing.
    next.handler.requestSit('t1', 2, 50);
    next.serve(30, createRecord({ requestId }));
    expect(next.sent('cashRecoveryStatus')).toContainEqual({ queryId: expect.any(String), requestId });
    expect(next.sent('sit')).toEqual([]);
    expect(next.notice).toBeNull();
  });

  it('is given up, and not sent again, when the server says that it was lost on the way', () => {
    sit();
    // The new page knows of the request only from the journal.
    const next = new CashClient(client).open();
    /** The server, which knows of no seat, answers a few questions. */
    const serveNothing = (reason?: string): void => {
      // Several beats, because the client may have a general question to ask as well as the one
      // about this request.
      for (let beat = 0; beat < 4; beat += 1) {
        next.page.environment.timers.advance(HEARTBEAT_MS);
        next.page.environment.socket.receiveFrame('pong');
        const query = next.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
        next.receive('cashRecoverySnapshot', answer(query, [], query.requestId ? { status: 'unknown', reason } : {}));
      }
    };
    // That the server doesn't know the request is not enough to give it up, as it might still
    // arrive. Only the reason `notReceived` settles that.
    serveNothing();
    expect(next.notice).toMatch(/^We’re confirming/);
    serveNothing('notReceived');
    expect(next.notice).toBeNull();
    expect(next.sent('sit')).toEqual([]);
    // A third page starts without the notice, so the end of the request was written down and not
    // just kept in memory.
    expect(new CashClient(next).open().notice).toBeNull();
  });

  // Each row is a single message that has to settle the request on its own. The first two carry a
  // record with a gap or an odd spelling, the last two a refusal that names the request.
  it.each<[string, (requestId: string) => void]>([
    ['a record without its table', (requestId) => client.serve(60, createRecord({ requestId, roomId: undefined }))],
    ['a record in small letters', (requestId) => client.serve(60, createRecord({ requestId, currency: 'usd' }))],
    ['a refusal of this very request', (requestId) => client.receive('sitFailed', { requestId, reason: 'invalidSit' })],
    [
      'a server too busy for it',
      (requestId) => {
        const refusal = { status: 'busy', complete: false, reason: 'cashRecoveryBusy' } as const;
        const query = { queryId: '', requestId };
        const word = { ...answer(query, [], refusal), requestDisposition: 'notAccepted' };
        // Without a query id the message answers no particular question, so the request id and
        // `notAccepted` have to be enough.
        client.receive('cashRecoverySnapshot', { ...word, queryId: undefined });
      },
    ],
  ])('is settled by %s', (_, settle) => {
    sit();
    expect(client.notice).toMatch(/^We’re confirming/);
    settle(getRequestId());
    expect(client.notice).toBeNull();
  });

  it('is settled by a record that never says which request it is about', () => {
    sit();
    for (let beat = 0; beat < 4; beat += 1) {
      // The same nameless record answers whichever question is the latest, over several beats,
      // until the client can tie it to the only open request.
      client.reply([createRecord({ requestId: undefined })]);
      client.page.environment.timers.advance(HEARTBEAT_MS);
      client.page.environment.socket.receiveFrame('pong');
    }
    expect(client.notice).toBeNull();
    expect(JSON.parse(client.read(RECOVERY_KEY)!).manualAdmissions).toMatchObject([{ status: 'completed' }]);
  });

  it('is not settled by an answer to an earlier link', () => {
    sit();
    const { environment } = client.page;
    // The answer is built for a question of the first link but held back. It names the right
    // request, so nothing but its lateness speaks against it.
    const record = answer(client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery, [
      createRecord({ requestId: getRequestId() }),
    ]);
    // The order matters: the link drops, the client has three seconds to connect again, and only
    // then does the old answer arrive on the new link.
    environment.socket.drop();
    environment.timers.advance(3_000);
    environment.socket.open();
    client.receive('cashRecoverySnapshot', record);
    expect(JSON.parse(client.read(RECOVERY_KEY)!).manualAdmissions).toMatchObject([{ status: 'unresolved' }]);
  });

  it('is not sent when the journal can’t be written, and the player is told', () => {
    // Stands for a full storage. A seat that isn't in the journal couldn't be found again after a
    // reload, so it must not be paid for.
    client.page.environment.sessionStorage.setItem = () => {
      throw new Error('full');
    };
    sit();
    expect(client.sent('sit')).toEqual([]);
    expect(client.notice).toMatch(/^We couldn’t check your cash sessions\./);
  });

  // The first two amounts are off by a rounding error of binary fractions and are put right.
  // 10.005 has a real third decimal and is refused, not rounded, just as a value that is no
  // number.
  it.each([
    [10.299999999999999, 10.3],
    [0.1 + 0.2, 0.3],
    [10.005, undefined],
    [Number.NaN, undefined],
  ])('of %s is sent as %s', (amount, sentAmount) => {
    sit(amount);
    const amounts = client.sent('sit').map((data) => (data as { buyInAmount: number }).buyInAmount);
    expect(amounts).toEqual(sentAmount === undefined ? [] : [sentAmount]);
  });

  it('can be taken again right after the player has left it', () => {
    sit();
    const requestId = getRequestId();
    client.serve(60, createRecord({ requestId }));
    // Leaving alone doesn't free the money. The client first asks about the stay, and only the
    // exit record lets the second `sit` through.
    client.receive('leaveSuccessful', { roomId: 't1', action: 'leaveRoom', deferred: false });
    expect(client.sent('cashRecoveryStatus').at(-1)).toMatchObject({ cashParticipationId: participationOf('a') });
    client.reply([createExit({ requestId })]);
    sit();
    expect(client.sent('sit')).toHaveLength(2);
  });

  it('is refused while the server may still hold the last one, and asked about until it is free', () => {
    sit();
    const requestId = getRequestId();
    client.serve(60, createRecord({ requestId }));
    // The server takes the seat away, and says so with a snapshot alone.
    client.joinTable({ userId: 'u2' });
    // Counted after the snapshot and before the press, so the one question found below was caused
    // by the refused press itself.
    const asked = client.sent('cashRecoveryStatus').length;
    sit();
    expect(client.sent('sit')).toHaveLength(1);
    const questions = client.sent('cashRecoveryStatus').slice(asked);
    expect(questions).toMatchObject([{ cashParticipationId: participationOf('a') }]);
    // The exit is what frees the player: the same press that was refused a moment ago now goes
    // out.
    client.reply([createExit({ requestId })]);
    sit();
    expect(client.sent('sit')).toHaveLength(2);
  });

  it('at a tournament table needs no journal', () => {
    client.receive('joinInClient', {
      ...createTableFrame('mtt'),
      roomState: { ...table, roomId: 'mtt', isTournamentTable: true, players: [] },
      tournamentGameId: 'g1',
    });
    // Tournament chips aren't cash: the message bears no `requestId`, and the amount of 1500
    // passes as it is.
    client.handler.requestSit('mtt', 1, 1500);
    expect(client.sent('sit')).toEqual([{ roomId: 'mtt', seatIndex: 1, buyInAmount: 1500 }]);
    expect(client.read(RECOVERY_KEY)).not.toContain('mtt');
  });
});

describe('a top-up', () => {
  const topUp = (amount = 50): void => client.handler.sendBalanceUpdate('t1', 'u1', amount);
  // Brings the limits of 20 to 200 that a top-up is measured against; the refusal text further
  // down quotes them.
  const warn = (): void =>
    client.receive('balanceWarning', { roomId: 't1', type: 'x', limits: { minBuyIn: 20, maxBuyIn: 200 } });
  // Gives the whole first message, whose `requestId` ties later answers to it.
  const getRequest = (): { requestId: string } => client.sent('balanceUpdate')[0] as { requestId: string };
  /** The server says that chips have come, and not for which request. */
  const tellOfChips = (names = {}): void => {
    // Unless `names` adds a `requestId`, the message bears only the server's own operation `o1`.
    const topUp = { operationId: 'o1', amount: 50, currency: 'USD', ...names };
    client.receive('balanceUpdateResult', { roomId: 't1', status: 'completed', ...topUp });
  };
  const complete = (): void => tellOfChips(getRequest());

  beforeEach(() => {
    client.open();
    // By default the player sits at the table and sits out, which a top-up needs; one test below
    // turns that off.
    client.joinTable();
    warn();
  });

  it('is journalled, sent once, and done when the server says so', () => {
    topUp();
    // The second press finds the first request open, so one message is sent and one owner is
    // journalled.
    topUp();
    expect(client.sent('balanceUpdate')).toEqual([{ roomId: 't1', amount: 50, requestId: expect.any(String) }]);
    expect(JSON.parse(client.read(RELOAD_KEY)!).owners).toMatchObject([getRequest()]);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(true);

    complete();
    // The same outcome comes twice, as it may after a repeated answer, yet the player is told
    // once.
    complete();
    const notices = client.page.notices.map(({ message }) => message);
    expect(notices).toEqual(['Reload completed: 50 USD.']);
    expect(client.handler.getRoomState('t1')?.cashQuickJoinReloadPending).toBe(false);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  it('is told once, though the books tell it before the answer comes', () => {
    topUp();
    const { requestId } = getRequest();
    const reload = { kind: 'reload', operationId: 'o1', active: false, participationState: undefined } as const;
    // The record already names the request and the operation and is no longer active, so it
    // completes the top-up. The answer that follows finds nothing open to tell of.
    client.reply([createRecord({ ...reload, requestId })]);
    complete();
    expect(client.page.notices.map(({ message }) => message)).toEqual(['Reload completed: 50 USD.']);
  });

  it.each([
    ['the player has asked for', () => topUp()],
    ['comes by itself', () => client.joinTable({ reloadPending: true, reloadOperationId: 'o2' })],
  ])('that %s is not judged by how the last one ended', (_origin, begin) => {
    topUp();
    // Leaves an error at the table, which the next top-up must not inherit.
    client.receive('balanceUpdateResult', { roomId: 't1', status: 'rejected', ...getRequest() });
    expect(client.handler.getRoomState('t1')?.cashQuickJoinReloadError).toMatch(/^Reload rejected/);
    warn();
    begin();
    const { cashQuickJoinReloadError, cashQuickJoinReloadPending } = client.handler.getRoomState('t1')!;
    // The new top-up is pending and the old error is gone, whether it came from a press or from
    // the table's own mark `o2`.
    expect([cashQuickJoinReloadPending, cashQuickJoinReloadError]).toEqual([true, null]);
  });

  it('bears its id also at a table that writes its dollars in small letters', () => {
    const { players } = client.handler.getRoomState('t1')!;
    // The lobby and the table may spell the currency differently. The `requestId` below shows that
    // the table still counts as one for cash.
    const state = { ...table, currency: 'usd', players };
    client.receive('stateUpdate', createTableFrame('t1', { stateVersion: 2, seq: 2, state }));
    topUp();
    expect(client.sent('balanceUpdate')).toEqual([{ roomId: 't1', amount: 50, requestId: expect.any(String) }]);
  });

  it('is asked for and not sent again after the page was reloaded before the answer', () => {
    topUp();
    const next = new CashClient(client);
    const { requestId } = getRequest();
    // The question goes out from the new page by itself, before `open()` has answered anything.
    expect(next.sent('balanceUpdateStatus')).toEqual([{ roomId: 't1', requestId }]);
    next.open();
    next.joinTable();
    next.handler.sendBalanceUpdate('t1', 'u1', 50);
    expect(next.sent('balanceUpdate')).toEqual([]);
    // Names the journalled request and so ends it, though this page has not sent it. The reason is
    // split into words for the player.
    next.receive('balanceUpdateFailed', { roomId: 't1', status: 'rejected', requestId, reason: 'tableIsClosed' });
    expect(next.page.notices.at(-1)?.message).toBe('Reload rejected: table Is Closed. No replacement was sent.');
    expect(next.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  it('refused without its name is over when the server says that it holds nothing of it', () => {
    topUp();
    // A refusal without an id could belong to something else, so funding stays closed until the
    // server has been asked.
    client.receive('balanceUpdateFailed', { roomId: 't1', reason: 'tableIsClosed' });
    expect(client.handler.isCashFundingBlocked('t1')).toBe(true);
    client.deny(1);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
    const notices = client.page.notices.map(({ message }) => message);
    expect(notices).toEqual(['Pool reload rejected: table Is Closed. No replacement was sent.']);
  });

  it.each([
    [
      'the player is not sitting out',
      'Chips can be added only while you sit out, between two hands. Nothing was sent.',
    ],
    ['the link is down', 'Reconnect before approving a cash reload. Nothing was queued.'],
  ])('is not sent while %s, and the player is told at the table, too', (situation, text) => {
    // With the table's window open, the text must also reach the table's own notification and not
    // just the general notices.
    client.page.windows.add('t1');
    if (situation === 'the link is down') client.page.environment.socket.drop();
    else client.joinTable({ isSitOut: false });
    topUp();
    expect(client.sent('balanceUpdate')).toEqual([]);
    expect(client.page.notices.map(({ message }) => message)).toEqual([text]);
    expect(client.handler.getRoomState('t1')?.pendingNotification?.message).toBe(text);
    // The checks come before the journal, so a refused top-up leaves nothing behind to be
    // resolved.
    expect(client.read(RELOAD_KEY)).toBeNull();
  });

  it('stays open when the connection has not taken it, and is asked about', () => {
    // The connection reports that it didn't take the message. The entry is already journalled by
    // then, and the client asks for its fate with the next heartbeat.
    client.page.connection.sendPoolBalanceUpdate = () => false;
    topUp();
    expect(client.handler.getRoomState('t1')?.cashQuickJoinReloadError).toMatch(/^Connection interrupted/);
    client.page.environment.timers.advance(HEARTBEAT_MS);
    expect(client.sent('balanceUpdateStatus')).toHaveLength(1);
  });

  it('that the table shows is followed once, and its mark is gone with the outcome', () => {
    const show = (stateVersion: number): void => {
      const player = { userId: 'u1', username: 'north', seatIndex: 2, balance: 5, isSitOut: true };
      const marked = { ...player, reloadPending: true, reloadOperationId: 'o1' };
      const state = { players: [marked] };
      // The version has to rise with each frame, so that it counts as newer than the last.
      client.receive('stateUpdate', createTableFrame('t1', { stateVersion, seq: stateVersion, state }));
    };
    const isMarked = (): boolean | undefined => client.handler.getRoomState('t1')?.players[0]?.reloadPending;
    show(2);
    // The same operation is shown a second time. It still has one owner, and one question has been
    // sent for it.
    show(3);
    expect(isMarked()).toBe(true);
    expect(JSON.parse(client.read(RELOAD_KEY)!).owners).toMatchObject([{ operationId: 'o1', reason: 'reloadPending' }]);
    expect(client.sent('balanceUpdateStatus')).toEqual([{ roomId: 't1' }]);
    tellOfChips();
    expect(isMarked()).toBe(false);
    // This frame still bears the mark of `o1`, which has ended meanwhile. The mark is taken off,
    // or the finished top-up would close funding again.
    show(4);
    expect(isMarked()).toBe(false);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  it('is done when the server names only its own operation', () => {
    topUp();
    // No request is named, and the currency is spelled differently. The amount fits the only open
    // top-up, and nothing at this table adds chips by itself.
    tellOfChips({ currency: 'usd' });
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  describe('of the same amount as one that comes by itself', () => {
    it('goes on where the player wants his stack filled up', () => {
      const { players } = client.handler.getRoomState('t1')!;
      // With the player in `topUpAllHandsPlayers`, the table may add 50 on its own, so a nameless
      // 50 proves nothing about the request.
      const state = { players, topUpAllHandsPlayers: ['u1'] };
      client.receive('stateUpdate', createTableFrame('t1', { stateVersion: 2, seq: 2, state }));
      topUp();
      tellOfChips();
      expect(client.handler.isCashFundingBlocked('t1')).toBe(true);
      // Only an answer that names the request can end it here.
      client.receive('balanceUpdateResult', { roomId: 't1', status: 'rejected', ...getRequest() });
      expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
    });

    it('goes on as soon as a record says that nobody has asked for the other', () => {
      topUp();
      // At first these chips pass for the player's own, as in the test above that names only the
      // operation.
      tellOfChips();
      const automatic = createRecord({
        kind: 'reload',
        source: 'automatic',
        requestId: undefined,
        operationId: 'o1',
        participationState: undefined,
        active: false,
      });
      // The snapshot comes unasked, without a query id. It says that `o1` was automatic, so the
      // chips were not the requested ones and the request is open again.
      client.receive('cashRecoverySnapshot', answer({ queryId: '' }, [automatic], { queryId: undefined }));
      expect(client.handler.isCashFundingBlocked('t1')).toBe(true);
      expect(JSON.parse(client.read(RELOAD_KEY)!).owners).toMatchObject([getRequest()]);
    });
  });

  it('that the table shows without a name is over when it no longer shows it', () => {
    const show = (stateVersion: number, players: object[]): void => {
      const frame = createTableFrame('t1', { stateVersion, seq: stateVersion, state: { players } });
      client.receive('stateUpdate', frame);
    };
    const seat = { userId: 'u1', username: 'north', seatIndex: 2, balance: 5, isSitOut: true };
    const player = { ...seat, cashParticipationId: participationOf('d') };
    // The mark comes without an operation id, so no later message could name it. Only the table
    // itself can show that it is over.
    show(2, [{ ...player, reloadPending: true }]);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(true);
    // Whoever is not shown at all may have left with the chips still on their way.
    show(3, []);
    expect(client.handler.hasUnresolvedCashReload('t1')).toBe(true);
    // The same stay is shown again, now without the mark, and that ends the top-up.
    show(4, [player]);
    expect(client.handler.isCashFundingBlocked('t1')).toBe(false);
  });

  // 10.005 has one decimal too many, and 500 lies above the highest 200. Both get the same text.
  it.each([10.005, 500])('of %s is refused, and the player is told what can be had', (amount) => {
    topUp(amount);
    expect(client.sent('balanceUpdate')).toEqual([]);
    expect(client.page.notices).toMatchObject([{ message: 'Choose a buy-in between 20 and 200 USD.' }]);
  });

  it('needs the money in the wallet', () => {
    client.page.environment.socket.receive('player', 'walletBalanceUpdate', { amount: 20 });
    // 25 lies within the table's 20 to 200, so only the wallet's 20 can be the reason for the
    // refusal.
    topUp(25);
    expect(client.sent('balanceUpdate')).toEqual([]);
    expect(client.page.notices.at(-1)?.message).toBe(
      'A verified, sufficient table-currency balance is required for a cash reload.',
    );
  });
});

describe('a joined table', () => {
  it('counts as unconfirmed until the lobby says what kind of table it is', async () => {
    client.joinTable();
    expect(client.handler.hasPendingCashSeat('t1')).toBe(true);
    client.open();
    // Lets waiting promise callbacks run, since the lobby's word about the table takes effect only
    // after them.
    await Promise.resolve();
    expect(client.handler.hasPendingCashSeat('t1')).toBe(false);
    expect(client.handler.isQuickJoinRoom('t1')).toBe(false);
  });

  it('keeps the server’s cash fields on the player’s own seat only, and looks his stay up once', () => {
    client.open();
    const cashParticipationId = participationOf('d');
    client.joinTable({ cashParticipationId, cashSessionId: 'x' });
    const own = { userId: 'u1', username: 'north', seatIndex: 2, balance: 5 };
    const other = { ...own, userId: 'u2', seatIndex: 1, cashParticipationId: participationOf('e') };
    // The new frame leaves the id off the player's own seat and puts one on the other seat. The
    // first has to be carried over from the join, the second dropped.
    const frame = createTableFrame('t1', { stateVersion: 2, seq: 2, state: { players: [own, other] } });
    client.receive('stateUpdate', frame);
    const players = client.handler.getRoomState('t1')!.players;
    expect(players[0]).toMatchObject({ cashParticipationId });
    expect(players[1]).not.toHaveProperty('cashParticipationId');
    // Searches the whole text, so the session id that came with the join can't remain on either
    // seat.
    expect(JSON.stringify(players)).not.toContain('cashSessionId');
  });
});

it.each(['joinSuccessful', 'stateUpdate'])(
  'an ordinary table that came by %s before the lobby offers its seats when the player has stood up',
  async (firstEvent) => {
    const show = (event: string, stateVersion: number, players: object[]): void =>
      client.receive(event, createTableFrame('t1', { stateVersion, seq: stateVersion, state: { ...table, players } }));
    show(firstEvent, 1, [{ userId: 'u1', username: 'north', seatIndex: 2, balance: 50 }]);
    client.open();
    // Waits for a full turn of the event loop, by which all promise callbacks queued so far have
    // run.
    await new Promise((resolve) => setImmediate(resolve));
    // The player is gone from the seats. The table came before the lobby, and must by now be known
    // as one where seats are chosen by hand.
    show('stateUpdate', 2, []);
    expect(isManualSeatingRoom(client.handler.getRoomState('t1')!)).toBe(true);
    client.handler.requestSitOptions('t1', 2);
    expect(client.sent('requestSitOptions')).toHaveLength(1);
  },
);
