/*
 * Follows money between wallets and tables, and checks that a purchase is charged once however
 * often its request arrives. Guests send events with `say` and read the answers with `last` and
 * `all`. Time stands still unless a test moves the clock, so whatever is deferred stays open until
 * then or until the next hand. Messages and wallets count in dollars, tables and stacks in cents
 * or in small parts of a coin. A breakdown is played by opening a second Evening on the storage of
 * the first, without closing that one.
 */
import { describe, expect, test, vi } from 'vitest';
import { MemoryStorage } from '../accounts/AccountFile';
import { REFUSED_PURCHASES } from '../ground/limits';
import { coins } from '../ground/money';
import { holdemTable } from '../tables/TableSettings';
import { countMoney, emptyTable, Evening, type Guest } from '../testing/Evening';

/**
 * Sent again as it is, this counts as a repeat because of its requestId; a test that wants another
 * purchase must give it another one.
 */
const sit = { roomId: 't1', seatIndex: 0, buyInAmount: 150, requestId: 'r1' };

/** What an account is worth, in dollars. */
function getWorth({ room }: Evening, username: string): number {
  // Read from the books and not from a message, so it includes what still lies on a table. The
  // account has to exist.
  return countMoney(room.book.find((candidate) => candidate.username === username)!) / 100;
}

function findRecords(guest: Guest, lookup: object = {}) {
  // Without a lookup the answer holds the guest's records in general; a requestId narrows it to
  // one purchase.
  guest.say('room/cashRecoveryStatus', { queryId: 'q1', ...lookup });
  return guest.last('room/cashRecoverySnapshot');
}

describe('a seat', () => {
  test('costs its buy-in once, however often it is asked for, and pays out what is left', () => {
    const evening = new Evening();
    const guest = evening.invite('Ann');
    guest.say('room/requestSitOptions', { roomId: 't1', seatIndex: 0 });
    expect(guest.last('room/sitOptionsResponse')).toMatchObject({ buyInLimits: { minBuyIn: 80, maxBuyIn: 200 } });

    guest.say('room/sit', sit);
    const pushed = guest.last('room/cashRecoverySnapshot');
    expect(pushed).toMatchObject({
      status: 'ok',
      records: [{ requestId: 'r1', amount: 150, status: 'completed', participationState: 'seated', active: true }],
    });
    // The repeat of r1 costs nothing more, while r2 is a new request and is refused because Ann
    // already sits: 1000 - 150 leaves 850.
    guest.say('room/sit', sit);
    guest.say('room/sit', { ...sit, seatIndex: 1, requestId: 'r2' });
    expect(guest.last('room/sitFailed')).toEqual({ roomId: 't1', reason: 'alreadySeated' });
    expect([guest.wallet, evening.table.players.length]).toEqual([850, 1]);
    expect(findRecords(guest).records).toMatchObject([{ requestId: 'r1' }]);

    guest.say('room/leave', { roomId: 't1' });
    // The second goodbye finds no seat and is still confirmed, so a client that missed the first
    // answer isn't left hanging. The money comes back once.
    guest.say('room/leave', { roomId: 't1' });
    expect(guest.wallet).toBe(1000);
    expect(guest.all('room/leaveSuccessful')).toHaveLength(2);
    const closed = { requestId: 'r1', revision: 2, active: false, exitConfirmed: true, participationState: 'closed' };
    expect(guest.last('room/cashRecoverySnapshot')).toMatchObject({ records: [closed] });
    // This snapshot was pushed by the server, so there is no query for it to name.
    expect(guest.last('room/cashRecoverySnapshot')).not.toHaveProperty('queryId');

    // r1 is used up. Should it turn up again after the seat was left, it must not buy the seat a
    // second time.
    guest.say('room/sit', sit);
    expect([guest.wallet, evening.table.players.length]).toEqual([1000, 0]);
  });

  // The table takes 80 to 200 dollars, so the first two amounts miss by one cent, and 100.005
  // would be 10,000.5 cents. None of these mistakes may touch the wallet or the table.
  test.each([
    ['too little', { buyInAmount: 79.99 }, 'room/sitFailed', 'invalidSit'],
    ['too much', { buyInAmount: 200.01 }, 'room/sitFailed', 'invalidSit'],
    ['less than nothing', { buyInAmount: -150 }, 'room/sitFailed', 'invalidSit'],
    ['no whole cents', { buyInAmount: 100.005 }, 'room/sitFailed', 'invalidSit'],
    ['no seat of this table', { seatIndex: 6 }, 'room/sitFailed', 'invalidSit'],
    ['half a seat', { seatIndex: 0.5 }, 'room/sitFailed', 'invalidSit'],
    ['a table that isn’t there', { roomId: 't9' }, 'room/sitFailed', 'invalidSit'],
  ] as const)('is refused for %s', (_, mistake, event, reason) => {
    const evening = new Evening();
    const guest = evening.invite('Ann');
    guest.say('room/sit', { ...sit, ...mistake });
    expect(guest.last(event)).toMatchObject({ reason });
    expect([guest.wallet, evening.table.players]).toEqual([1000, []]);
  });

  test('that can’t be paid leaves a record by which the client knows that no money moved', () => {
    // The second table costs 900 dollars, and after the first seat Ann has 850, so the amount is
    // valid and only the money is lacking.
    const tables = [emptyTable, { ...emptyTable, roomId: 't2', minBuyIn: 90_000, maxBuyIn: 90_000 }];
    const guest = new Evening({ tables }).invite('Ann');
    guest.say('room/sit', sit);
    guest.say('room/sit', { ...sit, roomId: 't2', buyInAmount: 900, requestId: 'r2' });
    expect(guest.last('room/sitFailedNoMoney')).toMatchObject({ roomId: 't2' });
    expect(findRecords(guest, { requestId: 'r2' })).toMatchObject({
      lookup: { requestId: 'r2' },
      records: [{ roomId: 't2', amount: 900, status: 'rejected', active: false }],
    });
    // r3 was never sent. The answer must differ from that for r2, which did arrive and was
    // rejected.
    expect(findRecords(guest, { requestId: 'r3' })).toMatchObject({
      status: 'unknown',
      reason: 'notReceived',
      records: [],
      complete: true,
    });
  });
});

test('a table that plays for a coin counts in parts of it, and the wallet in dollars', () => {
  // Blinds of 10 and 20 units. A unit is 0.0001 SOL and worth one cent here, as 0.1 SOL costs 10
  // dollars.
  const orbit = holdemTable({ roomId: 't1', name: 'Orbit', bots: { least: 0, most: 0 }, money: coins }, 10, 20);
  const evening = new Evening({ tables: [orbit] });
  const [ann, bob] = [evening.seat('Ann', 0, 0.1), evening.seat('Bob', 1, 0.2)];
  expect([ann.wallet, bob.wallet]).toEqual([990, 980]);
  expect(findRecords(ann).records).toMatchObject([{ amount: 0.1, currency: 'SOL', result: { walletAmountUsd: 10 } }]);

  evening.startHand();
  // Ann has put in 10 units and lacks 10 more to call, hence 0.001. The least raise goes to 40
  // units, or 0.004, and the highest to her whole stack.
  expect(ann.last('room/playerTurn').availableActions).toMatchObject([
    { type: 'fold' },
    { type: 'call', minAmount: 0.001 },
    { type: 'raise', minAmount: 0.004, maxAmount: 0.1 },
    { type: 'all-in' },
  ]);
  // This is 70.5 units, no whole number; the 0.0071 of the next line is 71.
  ann.act('raise', 0.00705);
  ann.act('raise', 0.0071);
  bob.act('fold');
  ann.say('room/leave', { roomId: 't1' });
  bob.say('room/leave', { roomId: 't1' });
  evening.clock.advance(60_000);
  // Ann has won just the big blind, 20 units or 0.20 dollars, since nobody called her raise.
  expect([ann.wallet, bob.wallet]).toEqual([1000.2, 999.8]);
});

describe('in the middle of a hand', () => {
  test('who leaves folds, and takes away what was not bet', () => {
    const evening = new Evening();
    const [ann, bob] = [evening.seat('Ann', 0), evening.seat('Bob', 1)];
    evening.startHand();
    ann.act('raise', 10);
    bob.act('raise', 30);
    ann.say('room/leave', { roomId: 't1' });
    // The hand isn't settled yet, so the first answer is provisional and the final one follows
    // once the clock has moved.
    expect(ann.last('room/leaveSuccessful')).toMatchObject({ deferred: true });
    evening.clock.advance(1_000);
    expect(ann.last('room/leaveSuccessful')).toMatchObject({ action: 'leaveRoom', deferred: false });
    // Ann loses the 10 dollars she had bet and no more; they are Bob's now, though still on the
    // table.
    expect([ann.wallet, getWorth(evening, 'Bob')]).toEqual([990, 1010]);
  });

  test('a server that breaks down gives every stack back, and finds the players’ seats again', () => {
    const storage = new MemoryStorage();
    const evening = new Evening({ storage });
    const [ann, bob] = [evening.seat('Ann', 0, 150), evening.seat('Bob', 1)];
    evening.startHand();
    ann.act('call');
    bob.act('check');
    evening.clock.advance(700);
    bob.act('all-in');

    // The unfinished hand is dropped and its bets are undone: the stacks are again the 150 and 200
    // dollars from before it, in spite of Bob's all-in.
    const next = new Evening({ storage, clock: evening.clock });
    expect(next.table.players).toMatchObject([
      { username: 'Ann', stack: 15_000 },
      { username: 'Bob', stack: 20_000 },
    ]);
    const again = next.connect();
    // The token was given out by the server that broke down, so sessions have to outlive it as
    // well.
    again.say('authentication/loginWithToken', { token: ann.last('authentication/loginSuccess').sessionToken });
    // The buy-in is still on the table, so the wallet lacks 150 until Ann stands up.
    expect(again.wallet).toBe(850);
    expect(findRecords(again).records).toMatchObject([{ requestId: 'Ann-sits', active: true }]);
    again.say('room/join', { roomId: 't1' });
    again.say('room/stand', { roomId: 't1' });
    expect([again.wallet, getWorth(next, 'Bob')]).toEqual([1000, 1000]);
  });

  test('a table that is gone after a restart has paid its players out', () => {
    const storage = new MemoryStorage();
    new Evening({ storage }).seat('Ann', 0);
    // Only t2 exists now, so the stay at t1 can't be resumed and its 100 or more dollars must
    // already be back in the wallet.
    const next = new Evening({ storage, tables: [{ ...emptyTable, roomId: 't2' }] });
    const guest = next.invite('Ann');
    expect([guest.wallet, next.table.players, findRecords(guest).records]).toEqual([1000, [], []]);
    // Its client may still show the table, and must get rid of it.
    guest.say('room/leave', { roomId: 't1' });
    expect(guest.last('room/leaveSuccessful')).toMatchObject({ roomId: 't1', action: 'leaveRoom', deferred: false });
  });
});

describe('new chips', () => {
  const topUp = { roomId: 't1', amount: 120, requestId: 'top' };

  function loseAllChips(evening: Evening) {
    // Set before the hand starts. Ann is left with the three kings, queen and jack of the board,
    // against Bob's kings full of aces.
    evening.table.script.cards.push({
      holeCards: { 0: ['2C', '7D'], 1: ['AS', 'AH'] },
      board: ['KS', 'KD', 'KH', 'QS', 'JD'],
    });
    const [loser, winner] = [evening.seat('Ann', 0, 100), evening.seat('Bob', 1)];
    evening.startHand();
    loser.act('all-in');
    winner.act('call');
    // Time for the rest of the board and the settling of the hand. Ann then has no chips and 900
    // dollars in her wallet.
    evening.clock.advance(15_000);
    return loser;
  }

  function buyWhileOthersPlay(evening: Evening) {
    const ann = loseAllChips(evening);
    // Bob needs somebody to play with, as Ann has no chips. Her request then falls into a hand she
    // has no part in, and has to wait for its end.
    evening.seat('Cem', 2);
    evening.startHand();
    ann.say('room/balanceUpdate', topUp);
    return ann;
  }

  test('are offered to a player who has lost everything, again when that player wants to play on, and paid once', () => {
    const evening = new Evening();
    const ann = loseAllChips(evening);
    expect(ann.last('room/balanceWarning')).toMatchObject({
      type: 'shouldReload',
      currentBalance: 0,
      limits: { minBuyIn: 80, maxBuyIn: 200 },
    });
    ann.say('room/rejoinNextHand', { roomId: 't1', userId: ann.userId });
    expect(ann.all('room/balanceWarning')).toHaveLength(2);
    ann.say('room/balanceUpdate', topUp);
    ann.say('room/balanceUpdate', topUp);
    ann.say('room/balanceUpdateStatus', { roomId: 't1', requestId: 'top' });
    const results = ann.all('room/balanceUpdateResult');
    // The purchase, its repeat and the question about it all get the same result. The single
    // operationId below shows that they speak of one payment, and 900 - 120 leaves 780.
    expect(results).toMatchObject(Array.from({ length: 3 }, () => ({ status: 'completed', amount: 120 })));
    expect(new Set(results.map((result) => result.operationId)).size).toBe(1);
    expect([ann.wallet, evening.table.findPlayer(ann.userId)]).toMatchObject([780, { stack: 12_000, isSitOut: false }]);
  });

  test('are offered again after the server has broken down, and the game goes on with them', () => {
    const storage = new MemoryStorage();
    const evening = new Evening({ storage });
    loseAllChips(evening);

    const next = new Evening({ storage, clock: evening.clock });
    const again = next.invite('Ann');
    // Comes with the login, without Ann asking, so her empty stack must have been read back from
    // storage.
    expect(again.last('room/balanceWarning')).toMatchObject({ type: 'shouldReload', currentBalance: 0 });
    again.say('room/balanceUpdate', topUp);
    next.startHand();
    // There are just two players, so a hand can only begin if Ann's new chips have arrived.
    expect(next.table.hand).not.toBeNull();
  });

  // With 100 dollars on the table and a limit of 200, 50 would fit but for the hand, and 100.01 is
  // a cent too much.
  test.each([
    ['during a hand', 50, 'handInProgress'],
    ['beyond the table’s limit', 100.01, 'amountOutOfRange'],
  ])('are refused %s, also when asked for again', (_, amount, reason) => {
    const evening = new Evening();
    const ann = evening.seat('Ann', 0, 100);
    if (reason === 'handInProgress') {
      evening.seat('Bob', 1);
      evening.startHand();
    }
    ann.say('room/balanceUpdate', { ...topUp, amount });
    evening.clock.advance(1_000);
    // Ann no longer sits when the request is repeated, yet the old reason comes back: the answer
    // belongs to the requestId and isn't worked out anew.
    ann.say('room/stand', { roomId: 't1' });
    ann.say('room/balanceUpdate', { ...topUp, amount });
    expect(ann.all('room/balanceUpdateResult')).toMatchObject([
      { status: 'rejected', reason },
      { status: 'rejected', reason },
    ]);
  });

  // Each case acts between the promise and the next hand, which is when a waiting purchase is paid
  // or refused.
  test.each<[string, string, (ann: Guest) => void, Record<string, unknown>]>([
    ['come with the next one', 'completed', () => {}, { amount: 120, walletAmountUsd: 120 }],
    [
      'are forgone by standing up',
      'rejected',
      (ann) => ann.say('room/stand', { roomId: 't1' }),
      { reason: 'notSeated' },
    ],
    [
      'are not paid when the money is gone by then',
      'rejected',
      (ann) => ann.say('room/sit', { ...sit, roomId: 't2', buyInAmount: 800 }),
      { reason: 'insufficientFunds' },
    ],
  ])('that are bought while others play %s', (_, status, act, outcome) => {
    // Takes up to 800 dollars. Of her 900 Ann then keeps 100, too little for the promised 120.
    const dearTable = { ...emptyTable, roomId: 't2', maxBuyIn: 80_000 };
    const evening = new Evening({ tables: [emptyTable, dearTable] });
    const ann = buyWhileOthersPlay(evening);
    ann.say('room/balanceUpdate', topUp);
    const { operationId } = ann.last('room/balanceUpdateResult');
    const promise = { status: 'pending', requestId: 'top', operationId, amount: 120, currency: 'USD' };
    // The repeat gets the same promise with the same operationId, and nothing is charged until the
    // purchase is carried out.
    expect(ann.all('room/balanceUpdateResult')).toMatchObject([promise, promise]);
    expect(ann.wallet).toBe(900);

    act(ann);
    evening.startHand();
    expect(ann.last('room/balanceUpdateResult')).toMatchObject({ status, requestId: 'top', operationId, ...outcome });
    // However it ends, nothing is lost: 780 and 120 on the table, 900 in the wallet, or 100 and
    // 800 at the other table.
    expect(getWorth(evening, 'Ann')).toBe(900);
    expect(evening.table.hand!.players.has(0)).toBe(status === 'completed');
  });

  test('that are still to come when the server breaks down are there when it starts again', () => {
    const storage = new MemoryStorage();
    const evening = new Evening({ storage });
    buyWhileOthersPlay(evening);
    // The hand that stood in the way is gone with the old server, so the purchase is completed
    // without another hand being started.
    const again = new Evening({ storage, clock: evening.clock }).invite('Ann');
    again.say('room/balanceUpdateStatus', { roomId: 't1', requestId: 'top' });
    expect(again.last('room/balanceUpdateResult')).toMatchObject({ status: 'completed' });
    // The empty objects match whatever the other two players look like.
    expect([again.wallet, again.last('room/joinSuccessful').state.players]).toMatchObject([
      780,
      [{ balance: 120 }, {}, {}],
    ]);
  });

  test('that were asked for without a name are refused with what would be possible', () => {
    const evening = new Evening();
    const ann = loseAllChips(evening);
    // Without a requestId the refusal comes as another event, which names the amounts that would
    // do. For an empty stack these are the table's own limits, and 200.01 is one cent above.
    ann.say('room/balanceUpdate', { roomId: 't1', amount: 200.01 });
    expect(ann.last('room/balanceUpdateFailed')).toEqual({
      roomId: 't1',
      reason: 'amountOutOfRange',
      currentBalance: 0,
      requiredAmount: 80,
      recommendedAmount: 200,
      limits: { minBuyIn: 80, maxBuyIn: 200 },
    });
  });

  test('that got lost on the way are reported as never received, and refused should they still come', () => {
    const evening = new Evening();
    const [ann, bob] = [evening.seat('Ann', 0, 80), evening.seat('Bob', 1, 80)];
    const lost = { status: 'rejected', requestId: 'top', reason: 'notReceived' };
    // Asking first settles the matter: once the client has been told that the request never came,
    // a late arrival must not take money after all.
    ann.say('room/balanceUpdateStatus', { roomId: 't1', requestId: 'top' });
    expect(ann.last('room/balanceUpdateResult')).toMatchObject(lost);
    for (const guest of [ann, bob]) guest.say('room/balanceUpdate', topUp);
    // Both requests would bring a stack of 80 to exactly 200, so Ann's isn't refused for its
    // amount.
    expect(ann.last('room/balanceUpdateResult')).toMatchObject(lost);
    // Bob's request only has the same name.
    expect([ann.wallet, bob.wallet]).toEqual([920, 800]);
  });

  test('come by themselves before each hand when the player wants that', () => {
    const evening = new Evening();
    const [ann] = [evening.seat('Ann', 0, 100), evening.seat('Bob', 1)];
    ann.say('room/topUpAlways', { roomId: 't1', requestId: 'tp-1' });
    expect(ann.last('room/tablePreferenceResult')).toMatchObject({
      accepted: true,
      preferences: { topUpMode: 'always', sitOutNextHand: false, sitOutNextBb: false },
      state: { topUpAllHandsPlayers: [ann.userId] },
    });
    // The stack is filled from 100 up to the table's limit of 200, so the wallet goes down to 800
    // while her worth stays the same.
    evening.startHand();
    expect([ann.wallet, getWorth(evening, 'Ann')]).toEqual([800, 1000]);
  });
});

test('who is refused again and again costs the others nothing, and is sent away', () => {
  const storage = new MemoryStorage();
  const evening = new Evening({ storage });
  // Two addresses, so that the refusals of one guest can't be counted against the other.
  const [greedy, friend] = ['10.0.0.1', '10.0.0.2'].map((address) => evening.connect(true, address));
  greedy!.say('authentication/login', { username: 'Greedy', password: 'secret' });
  friend!.say('authentication/login', { username: 'Friend', password: 'secret' });
  // Set up after the logins, so that what they write isn't counted.
  const write = vi.spyOn(storage, 'write');
  // One dollar is below the least buy-in, so each request is refused, and a new requestId keeps it
  // from being a mere repeat.
  const ask = (requestId: string): void =>
    greedy!.say('room/sit', { roomId: 't1', seatIndex: 0, buyInAmount: 1, requestId });
  for (let count = 0; count < REFUSED_PURCHASES.most; count += 1) ask(`r${count}`);
  expect(greedy!.all('room/sitFailed')).toHaveLength(REFUSED_PURCHASES.most);
  expect(write).not.toHaveBeenCalled();
  // The limit itself is still tolerated; the one request after it ends the connection.
  expect(greedy!.isCutOff).toBe(false);
  ask('last');
  expect(greedy!.isCutOff).toBe(true);
  friend!.say('room/sit', { roomId: 't1', seatIndex: 0, buyInAmount: 1, requestId: 'r1' });
  expect(friend!.all('room/sitFailed')).toHaveLength(1);
});
