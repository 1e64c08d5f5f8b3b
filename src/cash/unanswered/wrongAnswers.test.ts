import { beforeEach, describe, expect, it } from 'vitest';
import { createTableFrame } from '../../core/testing/createTestHandler';
import { toRecord } from '../../protocol/values';
import { CashClient, poolTable, table } from '../testing/CashClient';
import { answer, createExit, createRecord, participationOf } from '../testing/recoveryFixtures';

/** The server's answers come late, twice or over the next link, and most don't say what they answer. */
let client: CashClient;
beforeEach(() => {
  client = new CashClient().open();
});

const viewer = { userId: 'u1', username: 'north', seatIndex: 2, balance: 50 };
const limits = { minBuyIn: 20, maxBuyIn: 200 };
let version = 1;

function createSnapshot(roomId: string, players: object[]): object {
  version += 1;
  const state = { ...(roomId === 'p1' ? poolTable : table), players };
  return createTableFrame(roomId, { stateVersion: version, seq: version, state });
}

/** He opens the table, or gets it back, and has no seat there yet. */
function watch(): void {
  client.handler.joinRoom('t1');
  client.receive('joinSuccessful', createSnapshot('t1', []));
}

const show = (roomId: string, players: object[]): void =>
  client.receive('stateUpdate', createSnapshot(roomId, players));
const sit = (): void => client.handler.requestSit('t1', 2, 50);
const promiseSeat = (): void => client.receive('sitSuccessNextRound', { roomId: 't1' });
const leave = (): void => client.handler.requestLeaveRoom('t1');
const confirmLeave = (details: object = {}): void =>
  client.receive('leaveSuccessful', { roomId: 't1', action: 'leaveRoom', deferred: false, ...details });

/** He sits out at the table, and is offered chips. */
function takeSeat(): void {
  client.joinTable({ cashParticipationId: participationOf('a') });
}

function topUp(): string {
  client.receive('balanceWarning', { roomId: 't1', type: 'x', limits });
  client.handler.sendBalanceUpdate('t1', 'u1', 50);
  return (client.sent('balanceUpdate').at(-1) as { requestId: string }).requestId;
}

function loseLink(): void {
  const { environment, signIn } = client.page;
  environment.socket.drop();
  environment.timers.advance(3_000);
  signIn();
  client.open();
}

function loadPageAnew(): void {
  client = new CashClient(client).open();
}

describe('the player can buy in again a minute after the link broke', () => {
  it.each<[string, () => void]>([
    [
      'a seat',
      () => {
        watch();
        sit();
        leave();
        promiseSeat();
      },
    ],
    [
      'chips',
      () => {
        takeSeat();
        const requestId = topUp();
        leave();
        confirmLeave();
        client.receive('balanceUpdateResult', { roomId: 't1', requestId, status: 'pending' });
      },
    ],
  ])('when he had left the table before he was promised %s', (_, ask) => {
    ask();
    expect(client.quickJoin()).toBeNull();
    loseLink();
    client.deny(100);
    expect(client.quickJoin()).not.toBeNull();
  });

  const place = { roomId: 'p1', seatIndex: 2 };
  it.each<[string, object, () => void]>([
    ['had a table', { status: 'seating', ...place }, loseLink],
    ['had a table, and he loads the page anew', { status: 'seating', ...place }, loadPageAnew],
    ['had a seat', { status: 'seated', ...place }, loseLink],
    ['had a stay of its own', { status: 'queued', cashParticipationId: participationOf('a') }, loseLink],
  ])('when the server has forgotten his quick join, which %s', (_, details, breakDown) => {
    const requestId = client.quickJoin();
    client.receive('quickJoinUpdate', { requestId, quickJoinGroupId: 'g1', ...details });
    breakDown();
    client.deny(100);
    expect(client.quickJoin()).not.toBeNull();
  });
});

it('a seat that never came to the server makes no pool of its table, and he gets the next one there', () => {
  watch();
  sit();
  const { requestId } = client.sent('sit')[0] as { requestId: string };
  client.receive('quickJoinUpdate', { status: 'cancelled', requestId, reason: 'notReceived' });
  client.deny(400);
  sit();
  expect(client.sent('sit')).toHaveLength(2);
});

describe('no second seat is sold while the first is on its way', () => {
  it.each<[string, () => void]>([
    [
      'an earlier leave is confirmed only now',
      () => {
        watch();
        leave();
        watch();
        sit();
        promiseSeat();
        confirmLeave();
      },
    ],
    [
      'he is told only now that he has stood up from the last one',
      () => {
        watch();
        sit();
        client.receive('sitSuccessful', { roomId: 't1' });
        const { requestId } = client.sent('sit')[0] as { requestId: string };
        client.serve(60, createRecord({ requestId }));
        client.handler.requestStandFromRoom('t1');
        client.receive(
          'cashRecoverySnapshot',
          answer({ queryId: '' }, [createExit({ requestId })], { queryId: undefined }),
        );
        sit();
        promiseSeat();
        confirmLeave({ action: 'stand' });
      },
    ],
    [
      'the link broke before it was promised',
      () => {
        watch();
        sit();
        loseLink();
        watch();
        promiseSeat();
      },
    ],
    [
      'the page was loaded anew before it was promised',
      () => {
        watch();
        sit();
        loadPageAnew();
        watch();
        promiseSeat();
      },
    ],
    [
      'one that he has asked for elsewhere is refused without a name',
      () => {
        const elsewhere = { ...table, roomId: 'o1', type: 'omaha' };
        client.page.model.setState(({ lobby }) => ({ lobby: { ...lobby, rooms: [...lobby.rooms, elsewhere] } }));
        client.handler.requestSit('o1', 2, 50);
        watch();
        sit();
        client.receive('sitFailed', { reason: 'noSeatsAvailable' });
        promiseSeat();
      },
    ],
  ])('though %s', (_, ask) => {
    ask();
    client.deny(200);
    expect(client.quickJoin()).toBeNull();
  });
});

describe('a table that he has opened again stays when the server confirms only then that he had left it', () => {
  it.each<[string, () => void]>([
    ['watches', () => {}],
    ['has asked for a seat', sit],
    [
      'has a seat',
      () => {
        sit();
        client.receive('sitSuccessful', { roomId: 't1' });
        show('t1', [viewer]);
      },
    ],
  ])('while he %s', (_, goOn) => {
    watch();
    leave();
    watch();
    goOn();
    confirmLeave();
    show('t1', [viewer]);
    expect(client.handler.getRoomState('t1')?.roomId).toBe('t1');
  });
});

it.each([{}, { requestId: 'j1' }])(
  'a table that he has left stays closed when it is given to him once more (%j)',
  (name) => {
    const give = (): void => client.receive('joinSuccessful', { ...createSnapshot('t1', [viewer]), ...name });
    client.handler.handleJoinNewRoom('t1', null, name.requestId);
    give();
    leave();
    confirmLeave();
    give();
    expect(client.handler.getRoomState('t1')).toBeUndefined();
    client.handler.joinRoom('t1');
    give();
    expect(client.handler.getRoomState('t1')?.roomId).toBe('t1');
  },
);

it.each<[string, string, () => void]>([
  ['an ordinary table', 't1', () => client.receive('joinSuccessful', createSnapshot('t1', []))],
  ['a pool’s table', 'p1', () => show('p1', [])],
])('%s that he has closed stays away, whatever of it was still on its way', (_, roomId, arrive) => {
  // Nothing seems to happen, so he presses twice.
  client.handler.joinRoom(roomId);
  client.handler.joinRoom(roomId);
  client.receive('joinSuccessful', createSnapshot(roomId, []));
  client.handler.requestLeaveRoom(roomId);
  arrive();
  expect(client.handler.getRoomState(roomId)).toBeUndefined();
});

it('a table that he has left stays closed, though a late state still shows him there', () => {
  takeSeat();
  leave();
  confirmLeave();
  const { length } = client.sent('join');
  show('t1', [viewer]);
  expect(client.handler.getRoomState('t1')).toBeUndefined();
  expect(client.sent('join')).toHaveLength(length);
});

describe('a pool’s table that he has left before his seat was ready', () => {
  const place = { quickJoinGroupId: 'g1', roomId: 'p1', seatIndex: 2 };
  /** The server hears that he leaves, and says so. */
  const letGo = (): void => {
    for (const { leaveIntentId } of client.sent('leave') as { leaveIntentId?: string }[]) {
      confirmLeave({ roomId: 'p1', leaveIntentId });
    }
  };

  it.each<[string, string, () => void]>([
    ['closes when the server confirms that', 'cancelled', letGo],
    ['closes when the server confirms that', 'failed', letGo],
    [
      'doesn’t come back to him over the next link',
      'cancelled',
      () => {
        loseLink();
        const isAskedFor = client.sent('join').some((data) => toRecord(data).roomId === 'p1');
        if (isAskedFor) client.receive('joinSuccessful', createSnapshot('p1', []));
        letGo();
      },
    ],
  ])('%s, and he can buy in again (%s)', (_, status, goOn) => {
    const requestId = client.quickJoin();
    client.receive('quickJoinUpdate', { ...place, requestId, status: 'seating' });
    show('p1', [{ ...viewer, seatPending: true }]);
    client.handler.requestLeaveRoom('p1');
    client.receive('quickJoinUpdate', { ...place, requestId, status });
    goOn();
    client.deny(10);
    expect(client.handler.getRoomState('p1')?.roomId).toBeUndefined();
    expect(client.quickJoin()).not.toBeNull();
  });

  it('closes also when he has only stood up', () => {
    const requestId = client.quickJoin();
    client.receive('quickJoinUpdate', { ...place, requestId, status: 'seating' });
    show('p1', [{ ...viewer, seatPending: true }]);
    client.handler.requestStandFromRoom('p1');
    client.receive('quickJoinUpdate', { ...place, requestId, status: 'cancelled' });
    client.receive('leaveSuccessful', { roomId: 'p1', action: 'stand' });
    expect(client.handler.getRoomState('p1')).toBeUndefined();
  });
});
