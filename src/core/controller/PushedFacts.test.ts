/*
 * Checks how facts pushed by the server end up in the model: wallet balance, lost connections,
 * table activity and failed balance updates. Before each test a handler is built, signed in and
 * seated at table r1. Messages then go in through the fake socket or straight to the handler, and
 * the tests read the resulting state. Tests that need another cash module build their own handler
 * in place of the shared one.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { createTableFrame, createTestHandler, type TestHandler } from '../testing/createTestHandler';
import { createInertCash } from './inertCash';

let test: TestHandler;
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // A failed balance update at an ordinary table also writes to the console, so that output is
  // silenced here and restored after each test.
  test = createTestHandler();
  signInAtTable(test);
});
afterEach(() => vi.restoreAllMocks());

function signInAtTable({ handler, signIn }: TestHandler): void {
  signIn();
  handler.joinRoom('r1');
  handler.handleRoomJoinSuccessful(createTableFrame('r1'));
}

/**
 * Reads the room afresh at each call, because an update replaces the state and a kept reference
 * would show the old room.
 */
const room = () => test.handler.getRoomState('r1')!;

// Numeric text counts as an amount. What cannot be read as one leaves the 1000 that the signed-in
// user starts with.
it.each([
  { amount: 12.5, balance: 12.5 },
  { amount: '12.5', balance: 12.5 },
  { amount: 'many', balance: 1000 },
  { amount: null, balance: 1000 },
])('takes a wallet balance of $amount as $balance', ({ amount, balance }) => {
  test.environment.socket.receive('player', 'walletBalanceUpdate', { amount });
  expect(test.model.getState().user.balance).toBe(balance);
});

it('marks a player whose link is down, and nobody else', () => {
  const { socket } = test.environment;
  socket.receive('player', 'updatePlayerConnectionStatus', { roomId: 'r1', userId: 'u2', isDisconnected: true });
  expect(room().players.map(({ isDisconnected }) => isDisconnected)).toEqual([undefined, true]);
  // An unknown table (r9) and an unknown player (u9) must leave the very same state object, hence
  // toBe and not toEqual.
  const before = test.model.getState();
  socket.receive('player', 'updatePlayerConnectionStatus', { roomId: 'r9', userId: 'u2', isDisconnected: true });
  socket.receive('player', 'updatePlayerConnectionStatus', { roomId: 'r1', userId: 'u9', isDisconnected: true });
  expect(test.model.getState()).toBe(before);
});

it("keeps the newest lines of a table's activity", () => {
  for (let line = 0; line <= 200; line += 1) {
    test.handler.addRoomActivityMessage({ roomId: 'r1', message: { template: `${line}` } });
  }
  test.handler.addRoomActivityMessage({ roomId: 'r1', message: 'nonsense' });
  expect(room().activityMessages).toHaveLength(200);
  expect(room().activityMessages[0]).toMatchObject({
    template: '1',
    data: { timestamp: test.environment.serverClock.nowAsText() },
  });
});

describe('a failed balance update', () => {
  it('opens the top-up again, within the limits of the table where the server names none', () => {
    // A minimum of 0 counts as not named, so the table's own 400 is used, while the named 1500
    // stands.
    test.handler.handleBalanceUpdateFailed({ roomId: 'r1', limits: { minBuyIn: 0, maxBuyIn: 1500 } });
    expect(room()).toMatchObject({
      showSitOptionsModal: true,
      sitOptions: {
        seatIndex: -1,
        buyInLimits: { min: 400, max: 1500 },
        gameState: { balanceWarning: { type: 'notEnoughBalance', currentBalance: 0 } },
      },
    });
  });

  it('settles the journalled reload that it names', () => {
    const handleCashReloadResult = vi.fn();
    // This handler neither signs in nor joins a table: a rejection with a request id is passed on
    // before any room is looked up.
    test = createTestHandler({ createCash: () => ({ ...createInertCash(), handleCashReloadResult }) });
    const failure = { roomId: 'r1', status: 'rejected', requestId: 'q1' };
    test.handler.handleBalanceUpdateFailed(failure);
    expect(handleCashReloadResult).toHaveBeenCalledWith(failure);
  });

  it("is spelt out at a pool's table, where no second reload may follow", () => {
    test = createTestHandler({ createCash: () => ({ ...createInertCash(), isQuickJoinRoom: () => true }) });
    signInAtTable(test);
    test.handler.handleBalanceUpdateFailed({ roomId: 'r1', reason: 'insufficientFunds' });
    expect(test.notices.map(({ message }) => message)).toEqual([
      'Pool reload rejected: insufficient Funds. No replacement was sent.',
    ]);
    expect(room().cashQuickJoinReloadError).toMatch(/^Reload rejected: insufficient Funds\./);
  });
});
