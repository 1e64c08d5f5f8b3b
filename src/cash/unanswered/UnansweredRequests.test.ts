import { beforeEach, describe, expect, it } from 'vitest';
import { createTableFrame } from '../../core/testing/createTestHandler';
import type { CashRecoveryQuery } from '../../protocol/cashRecovery';
import { CashClient } from '../testing/CashClient';
import { answer, createExit, createRecord, participationOf } from '../testing/recoveryFixtures';

let client: CashClient;
beforeEach(() => {
  client = new CashClient().open();
});

const sit = (): void => client.handler.requestSit('t1', 2, 50);
const comeBack = (): void => {
  const { environment, signIn } = client.page;
  environment.socket.drop();
  environment.timers.advance(3_000);
  signIn();
  client.open();
};

describe('a seat that the server doesn’t know', () => {
  it.each(['unknown', 'ok'] as const)('is given up after some minutes, and no window closes for it (%s)', (status) => {
    sit();
    client.deny(240, status);
    expect(client.notice).toMatch(/^We’re confirming/);
    client.deny(240, status);
    expect(client.notice).toBeNull();
    expect(client.page.environment.sockets).toHaveLength(1);
  });

  it.each(['unknown', 'ok'] as const)('is given up after a minute on a later link (%s)', (status) => {
    const { environment, signIn } = client.page;
    sit();
    client.deny(50, status);
    environment.socket.drop();
    environment.timers.advance(3_000);
    signIn();
    client.open();
    client.deny(50, status);
    expect(client.notice).toMatch(/^We’re confirming/);
    client.deny(50, status);
    expect(client.notice).toBeNull();
    expect(client.sent('sit')).toEqual([]);
  });

  it.each<[string, () => void]>([
    [
      'had pressed a free seat twice',
      () => {
        for (const seatIndex of [4, 5]) client.handler.requestSitOptions('t1', seatIndex);
        client.receive('sitOptionsResponse', { roomId: 't1', seatIndex: 5 });
        sit();
      },
    ],
    [
      'was promised it with the next round',
      () => {
        sit();
        client.receive('sitSuccessNextRound', { roomId: 't1' });
        client.deny(60);
      },
    ],
    [
      'never heard the yes to the one before',
      () => {
        sit();
        const { requestId } = client.sent('sit')[0] as { requestId: string };
        comeBack();
        client.serve(60, createExit({ requestId }));
        sit();
      },
    ],
  ])('lets the player buy another within ten seconds of its refusal, also when he %s', (_, ask) => {
    client.joinTable({ userId: 'u2' });
    ask();
    client.receive('sitFailed', { roomId: 't1', reason: 'noSeatsAvailable' });
    expect(client.notice).toMatch(/^We’re confirming/);
    client.deny(10);
    expect(client.notice).toBeNull();
    expect(client.page.alerts).toHaveLength(1);
  });

  it('is refused for want of money, also when he has just read that another is taken', () => {
    client.joinTable({ userId: 'u2' });
    sit();
    client.receive('sitFailed', { roomId: 't1', reason: 'noSeatsAvailable' });
    client.receive('sitFailedNoMoney', { roomId: 't1' });
    expect(client.handler.getRoomState('t1')?.showSitFailedNoMoneyAlert).toBe(true);
  });

  it('is refused once, by the books or by a message', () => {
    const refuse = (): void => client.receive('sitFailed', { roomId: 't1', reason: 'noSeatsAvailable' });
    sit();
    const query = client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
    client.receive('cashRecoverySnapshot', answer(query, [], { status: 'unknown', reason: 'notReceived' }));
    refuse();
    client.page.environment.timers.advance(5_000);
    expect([client.page.alerts.length, client.page.notices.length]).toEqual([1, 0]);
    // Another seat of which he has only asked the terms.
    refuse();
    expect(client.page.alerts).toHaveLength(2);
  });

  it.each<[string, string[], () => void]>([
    ['who still waits', ['Notifications:seat.notConfirmed'], () => {}],
    ['who has asked for a seat again meanwhile', [], sit],
    ['but to nobody else', [], () => client.handler.setUserState({ authenticated: true, id: 'u2' })],
  ])('is told to the player %s', (_, notices, goOn) => {
    sit();
    const query = client.sent('cashRecoveryStatus').at(-1) as CashRecoveryQuery;
    client.receive('cashRecoverySnapshot', answer(query, [], { status: 'unknown', reason: 'notReceived' }));
    expect(client.notice).toBeNull();
    goOn();
    client.page.environment.timers.advance(5_000);
    expect(client.page.notices.map(({ message }) => message)).toEqual(notices);
  });

  it.each([{ roomId: 't1' }, {}])('is given up soon after a refusal that names only %j', (names) => {
    sit();
    client.receive('sitFailed', { ...names, reason: 'noSeatsAvailable' });
    expect(client.notice).toMatch(/^We’re confirming/);
    client.deny(10);
    expect(client.notice).toBeNull();
    expect(client.page.alerts).toHaveLength(1);
  });
});

describe('what somebody has acknowledged', () => {
  const viewer = { userId: 'u1', username: 'north', seatIndex: 2, balance: 5, isSitOut: true };
  let version = 1;
  const show = (players: object[], frame: object = {}): void => {
    version += 1;
    client.receive(
      'stateUpdate',
      createTableFrame('t1', { stateVersion: version, seq: version, state: { players }, ...frame }),
    );
  };
  const topUp = (): string => {
    client.joinTable({ cashParticipationId: participationOf('a') });
    client.receive('balanceWarning', { roomId: 't1', type: 'x', limits: { minBuyIn: 20, maxBuyIn: 200 } });
    client.handler.sendBalanceUpdate('t1', 'u1', 50);
    return (client.sent('balanceUpdate')[0] as { requestId: string }).requestId;
  };
  const say = (requestId: string | null, status: string): void => {
    const quickJoin = { requestId, quickJoinGroupId: 'g1', status };
    client.receive('quickJoinSnapshot', { participations: status === 'idle' ? [] : [quickJoin], complete: true });
    client.receive('quickJoinUpdate', quickJoin);
  };

  /** What he asks for; what the server says at once, and with each heartbeat. */
  const requests: [string, () => () => void][] = [
    [
      'a seat that he will have with the next hand',
      () => {
        client.joinTable({ userId: 'u2' });
        sit();
        client.receive('sitSuccessNextRound', { roomId: 't1' });
        return () => {};
      },
    ],
    [
      'a seat that the table keeps for him',
      () => {
        client.joinTable({ userId: 'u2' });
        sit();
        return () => show([{ ...viewer, seatPending: true }]);
      },
    ],
    ...['pending', 'queued', 'seating'].map((status): [string, () => () => void] => [
      `a quick join that is "${status}"`,
      () => {
        const requestId = client.quickJoin();
        return () => say(requestId, status);
      },
    ]),
    [
      'chips that his seat shows to be on their way',
      () => {
        topUp();
        return () => show([{ ...viewer, cashParticipationId: participationOf('a'), reloadPending: true }]);
      },
    ],
    [
      'chips that are "pending"',
      () => {
        const requestId = topUp();
        return () => client.receive('balanceUpdateResult', { roomId: 't1', requestId, status: 'pending' });
      },
    ],
  ];

  it.each(requests)('is not given up while the books say nothing: %s', (_, ask) => {
    const repeat = ask();
    client.deny(600, 'unknown', repeat);
    expect(client.quickJoin()).toBeNull();
    comeBack();
    // The table that he had, if any, is his again.
    show(client.handler.getRoomState('t1')?.players ?? []);
    repeat();
    client.deny(200, 'unknown', repeat);
    expect(client.quickJoin()).toBeNull();
    expect(client.page.notices).toEqual([]);
  });

  it.each<[string, () => void, () => void]>([
    [
      'has stood up before it was paid',
      () => {
        client.joinTable({ userId: 'u2' });
        sit();
        client.receive('sitSuccessNextRound', { roomId: 't1' });
      },
      () => client.receive('leaveSuccessful', { roomId: 't1', action: 'stand' }),
    ],
    [
      'has no seat when the next hand begins',
      () => {
        client.joinTable({ userId: 'u2' });
        sit();
        client.receive('sitSuccessNextRound', { roomId: 't1' });
      },
      () => show([{ ...viewer, userId: 'u2' }], { handId: 'h2' }),
    ],
    [
      'has no seat where nobody plays any more',
      () => {
        client.joinTable({ userId: 'u2' });
        sit();
        client.receive('sitSuccessNextRound', { roomId: 't1' });
      },
      () => show([], { state: { players: [], stateName: 'waitingForPlayers' } }),
    ],
    [
      'is in no pool’s queue any more',
      () => say(client.quickJoin(), 'queued'),
      () => client.receive('quickJoinSnapshot', { participations: [], complete: true }),
    ],
  ])('is given up once the player %s', (_, ask, takeBack) => {
    ask();
    client.deny(400);
    expect(client.quickJoin()).toBeNull();
    takeBack();
    client.deny(480);
    expect(client.quickJoin()).not.toBeNull();
  });

  it.each<[string, () => void]>([
    [
      'stands up',
      () => {
        client.receive('leaveSuccessful', { roomId: 't1', action: 'stand' });
        show([]);
      },
    ],
    [
      'leaves the table',
      () => {
        client.handler.requestLeaveRoom('t1');
        client.receive('leaveSuccessful', { roomId: 't1', action: 'leaveRoom', deferred: false });
      },
    ],
  ])('keeps nobody waiting who %s before he was dealt in', (_, leave) => {
    client.joinTable({ userId: 'u2' });
    sit();
    show([{ ...viewer, seatPending: true }]);
    leave();
    client.deny(30);
    expect(client.notice).toBeNull();
    expect(client.page.notices).toEqual([]);
  });

  it('is no seat of which the server had not heard when he left the table: it may still be sold to him', () => {
    client.joinTable({ userId: 'u2' });
    sit();
    client.handler.requestLeaveRoom('t1');
    client.receive('leaveSuccessful', { roomId: 't1', action: 'leaveRoom', deferred: false });
    client.deny(30);
    expect(client.quickJoin()).toBeNull();
  });

  it('is not the next seat, when the answer belongs to the one before', () => {
    sit();
    const { requestId } = client.sent('sit')[0] as { requestId: string };
    client.serve(60, createRecord({ requestId }));
    client.receive('leaveSuccessful', { roomId: 't1', action: 'leaveRoom', deferred: false });
    client.reply([createExit({ requestId })]);
    sit();
    expect(client.sent('sit')).toHaveLength(2);
    client.receive('sitSuccessful', { roomId: 't1' });
    client.deny(480);
    expect(client.quickJoin()).not.toBeNull();
  });

  it('is no quick join of which the server says that none is active', () => {
    const requestId = client.quickJoin();
    client.deny(480, 'unknown', () => say(requestId, 'idle'));
    expect(client.quickJoin()).not.toBeNull();
  });
});
