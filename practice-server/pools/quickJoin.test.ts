/*
 * Plays quick joins from end to end: guests sign in to a practice room, send what a client would
 * send, and the tests check what they are told and what the wallet holds. Elm has an empty table,
 * so a join there gets a seat at once, while Ash is full of bots and makes players wait. Expected
 * wallets count down from 1000 dollars. Pauses pass when a test advances the clock, so the order
 * of sending, advancing and checking matters.
 */
import { describe, expect, test } from 'vitest';
import { MemoryStorage } from '../accounts/AccountFile';
import type { PracticeRoomOptions } from '../room/PracticeRoom';
import { allInOrFoldTable, holdemTable, type TableSettings } from '../tables/TableSettings';
import { Evening, type Guest } from '../testing/Evening';

const nobody = { least: 0, most: 0 };
/**
 * Enough bots to fill an all-in-or-fold table.
 */
const full = { least: 3, most: 3 };

/** Hold'em for 40 to 100 dollars, and all-in-or-fold for 20. */
function poolTable(poolId: 'Elm' | 'Ash', tableNumber: number, bots = nobody): TableSettings {
  const table = { roomId: `${poolId}-${tableNumber}`, name: poolId, bots, pool: { poolId, tableNumber } };
  return poolId === 'Elm' ? holdemTable(table, 50, 100) : allInOrFoldTable(table, 100);
}

/**
 * The options come last, so a test can bring its own tables, or go on with the storage and clock
 * of an earlier evening.
 */
function open(options: (Partial<PracticeRoomOptions> & Pick<Evening, 'clock'>) | object = {}): Evening {
  return new Evening({ tables: [poolTable('Elm', 1), poolTable('Ash', 1, full)], ...options });
}

function signIn(evening: Evening, username: string): Guest {
  const guest = evening.connect();
  guest.say('authentication/login', { username, password: 'secret' });
  return guest;
}

/**
 * Holds all updates since the guest connected, so a test also notices one too many.
 */
function getStatuses(guest: Guest): string[] {
  return guest.all('room/quickJoinUpdate').map(({ status, reason }) => (reason ? `${status}: ${reason}` : status));
}

function askForQuote(guest: Guest, quickJoinGroupId: string) {
  guest.say('room/quickJoinQuote', { queryId: 'q', quickJoinGroupId });
  return guest.last('room/quickJoinQuoteResult');
}

/**
 * Without a quickJoinGroupId the desk answers with the whole list.
 */
function listParticipations(guest: Guest) {
  guest.say('room/quickJoinStatus', { allPools: true });
  return guest.last('room/quickJoinSnapshot').participations;
}

/**
 * Saying one of these twice repeats the same request, because the id stays the same. A new request
 * needs another id.
 */
const join = { requestId: 'r1', quickJoinGroupId: 'Elm', buyInAmount: 60 };
const wait = { requestId: 'r2', quickJoinGroupId: 'Ash', buyInAmount: 20 };

test('one tap leads into a seat with the right stack, and out again', () => {
  const evening = open();
  const ann = signIn(evening, 'Ann');
  expect(askForQuote(ann, 'Elm')).toMatchObject({
    status: 'ok',
    terms: { normalMinBuyIn: 40, normalMaxBuyIn: 100, minBuyIn: 40, maxBuyIn: 100, ratholeProtected: false },
  });

  ann.say('room/quickJoin', join);
  ann.say('room/requestState', { roomId: 'Elm-1' });
  // Longer than the 400 ms that lie between 'seating' and 'seated'.
  evening.clock.advance(1_000);
  expect(getStatuses(ann)).toEqual(['queued', 'seating', 'seated']);
  expect(ann.last('room/quickJoinUpdate')).toMatchObject({ requestId: 'r1', roomId: 'Elm-1', seatIndex: 0 });
  expect(ann.last('room/stateUpdate').state).toMatchObject({
    seatingMode: 'pool',
    quickJoinGroupId: 'Elm',
    playerSeatIndex: 0,
    players: [{ userId: ann.userId, balance: 60 }],
  });
  // The 60 dollars have left the wallet, and while the seat is held the pool quotes no terms.
  expect([ann.wallet, askForQuote(ann, 'Elm').reason]).toEqual([940, 'alreadyOwned']);

  ann.say('room/leave', { roomId: 'Elm-1', leaveIntentId: 'bye' });
  // The exit is held back until the table has said goodbye. The recovery snapshot comes last, and
  // only because the admission is no longer active.
  const names = ann.told.map((frame) => frame.name);
  expect(names.slice(names.indexOf('room/leaveSuccessful'))).toEqual([
    'room/leaveSuccessful',
    'room/quickJoinUpdate',
    'room/cashRecoverySnapshot',
  ]);
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ deferred: false, leaveIntentId: 'bye' });
  expect(ann.last('room/quickJoinUpdate')).toMatchObject({ status: 'idle', reason: 'leftTable', roomId: 'Elm-1' });
  expect(ann.wallet).toBe(1000);

  // The same request to leave comes late, when the player is back.
  ann.say('room/quickJoin', { ...join, requestId: 'r3' });
  // This intent was noted for the first stay, and the player now has another one. Were it obeyed,
  // the wallet would be back at 1000.
  ann.say('room/leave', { roomId: 'Elm-1', leaveIntentId: 'bye' });
  expect(ann.wallet).toBe(940);
});

describe('a full pool', () => {
  test('lets players wait, and makes room after a while', () => {
    const evening = open();
    const [ann, bob] = [signIn(evening, 'Ann'), signIn(evening, 'Bob')];
    // Both guests use the id r2, which doesn't clash, since requests are looked up by user.
    ann.say('room/quickJoin', wait);
    bob.say('room/quickJoin', wait);
    // The 20 dollars are taken when the wait begins, not when a seat is found.
    expect([ann.wallet, getStatuses(ann)]).toEqual([980, ['queued']]);
    // Enough for two bots to go: makeRoom sends one away at a time, and none while somebody is
    // leaving.
    evening.clock.advance(60_000);
    expect(getStatuses(ann)).toEqual(['queued', 'seating', 'seated']);
    expect(getStatuses(bob)).toEqual(['queued', 'seating', 'seated']);
  });

  test.each([
    ['cancels', 'cancelled', (ann: Guest) => ann.say('room/quickJoinCancel', wait)],
    [
      'hears that the pool is switched off',
      'failed: poolDisabled',
      (_: Guest, evening: Evening) => evening.room.quickJoins.setOpen('Ash', false),
    ],
  ])('gives the buy-in back when a player who waits %s', (_, outcome, change) => {
    const evening = open();
    const ann = signIn(evening, 'Ann');
    ann.say('room/quickJoin', wait);
    change(ann, evening);
    // The repeated request gets its old outcome again instead of a new place in the queue, so the
    // outcome is expected twice and the wallet stays at 1000.
    ann.say('room/quickJoin', wait);
    evening.clock.advance(60_000);
    expect([ann.wallet, getStatuses(ann)]).toEqual([1000, ['queued', outcome, outcome]]);
    // Both crossed on the way: the client believes no other word than this one.
    ann.say('room/quickJoinCancel', wait);
    // Only the start is compared, because after the switch-off the stored reason is still sent, as
    // 'cancelled: poolDisabled'.
    expect(getStatuses(ann).at(-1)).toMatch(/^cancelled/);
  });

  test('is waited for beside a seat in another one, also over a restart of the server', () => {
    const storage = new MemoryStorage();
    const evening = open({ storage });
    const ann = signIn(evening, 'Ann');
    ann.say('room/quickJoin', join);
    ann.say('room/quickJoin', wait);
    evening.room.close();

    // The same storage brings back the accounts, and the same clock lets the waiting time go on.
    const next = open({ storage, clock: evening.clock });
    const again = signIn(next, 'Ann');
    const participations = listParticipations(again);
    expect(participations.map(({ requestId, status }) => [requestId, status]).sort()).toEqual([
      ['r1', 'seated'],
      ['r2', 'queued'],
    ]);
    // The third one has the id of the first but another amount, and must not buy anything either.
    for (const request of [join, wait, { ...join, buyInAmount: 100 }]) again.say('room/quickJoin', request);
    // 1000 less 60 and 20 makes 920, and the stack is still 6000 cents, not 10000.
    expect([again.wallet, next.room.tables.get('Elm-1')!.table.players]).toMatchObject([920, [{ stack: 6_000 }]]);
    next.clock.advance(60_000);
    expect(getStatuses(again).at(-1)).toBe('seated');
    expect(again.wallet).toBe(920);
  });
});

test('a second request for the same pool leads to the seat that is there', () => {
  const ann = signIn(open(), 'Ann');
  ann.say('room/quickJoin', join);
  // Drops the updates of the first join, so that only the answers to r9 are compared.
  ann.told = ann.told.filter(({ name }) => name !== 'room/quickJoinUpdate');
  ann.say('room/quickJoin', { ...join, requestId: 'r9' });
  // One request gets two answers: the first points to the open participation, the second closes r9
  // itself.
  expect(ann.all('room/quickJoinUpdate')).toMatchObject([
    { requestId: 'r1', status: 'seated', submittedRequestId: 'r9', requestDisposition: 'existingParticipation' },
    { requestId: 'r9', status: 'failed', reason: 'alreadyOwned' },
  ]);
  expect(ann.wallet).toBe(940);
});

test.each([
  ['too little', { buyInAmount: 39.99 }, 'invalidBuyIn'],
  ['too much', { buyInAmount: 100.01 }, 'invalidBuyIn'],
  ['a pool that isn’t there', { quickJoinGroupId: 'Oak' }, 'poolNotFound'],
  ['more than the player has', { quickJoinGroupId: 'Gold', buyInAmount: 4000 }, 'insufficientFunds'],
])('%s buys nothing, and leaves a record', (_, mistake, reason) => {
  const gold = { roomId: 'g', name: 'Gold', bots: nobody, pool: { poolId: 'Gold', tableNumber: 1 } };
  // The limits are checked before the wallet, so Gold needs stakes high enough for 4000 to be a
  // valid buy-in. Only then does the wallet of 1000 become the reason.
  const ann = signIn(open({ tables: [poolTable('Elm', 1), holdemTable(gold, 5_000, 10_000)] }), 'Ann');
  ann.say('room/quickJoin', { ...join, ...mistake });
  expect([ann.wallet, getStatuses(ann)]).toEqual([1000, [`failed: ${reason}`]]);
  // A refusal is stored as well, with the amount that was asked for, so the client can find it by
  // its id.
  ann.say('room/cashRecoveryStatus', { queryId: 'q', requestId: 'r1' });
  expect(ann.last('room/cashRecoverySnapshot').records).toMatchObject([
    { status: 'rejected', active: false, amount: { ...join, ...mistake }.buyInAmount, source: 'quickJoin' },
  ]);
});

test('who leaves with more than the pool’s highest buy-in comes back with as much, for a while', () => {
  const evening = open({ reentryMs: 60_000 });
  const [ann, bob] = [signIn(evening, 'Ann'), signIn(evening, 'Bob')];
  const { table } = evening.room.tables.get('Elm-1')!;
  // Ann in seat 0 makes kings full of aces, while Bob has only the three kings of the board. She
  // wins his 100 and leaves with 200.
  table.script.cards.push({ holeCards: { 0: ['AS', 'AH'], 1: ['2C', '7D'] }, board: ['KS', 'KD', 'KH', 'QS', 'JD'] });
  for (const guest of [ann, bob]) {
    guest.say('room/quickJoin', { ...join, buyInAmount: 100 });
    guest.say('room/requestState', { roomId: 'Elm-1' });
  }
  while (!table.hand) evening.clock.advance(100);
  for (const guest of [ann, bob]) guest.act('all-in');
  evening.clock.advance(20_000);
  ann.say('room/leave', { roomId: 'Elm-1', leaveIntentId: 'bye' });
  // 1000 less the buy-in of 100, plus the stack of 200.
  expect(ann.wallet).toBe(1100);

  const { terms } = askForQuote(ann, 'Elm');
  // A stack of 200 is above the highest buy-in of 100, so both limits become 200, and the 60 asked
  // for next is refused.
  expect(terms).toMatchObject({ minBuyIn: 200, maxBuyIn: 200, normalMaxBuyIn: 100, requiredBuyIn: 200 });
  ann.say('room/quickJoin', { ...join, requestId: 'r2' });
  const { normalBuyinResetAt } = terms!;
  const asked = { reason: 'ratholeBuyInRequired', requiredBuyIn: 200, normalBuyinResetAt, currency: 'USD' };
  expect(ann.last('room/sitFailed')).toMatchObject({ requestId: 'r2', quickJoinGroupId: 'Elm', ...asked });
  const refusal = { status: 'failed', ...asked };
  expect(ann.last('room/quickJoinUpdate')).toMatchObject(refusal);

  // Exactly the protection time has passed since the exit, which is enough: the moment of the
  // reset already counts as over.
  evening.clock.advance(60_000);
  expect(askForQuote(ann, 'Elm').terms).toMatchObject({ minBuyIn: 40, maxBuyIn: 100, ratholeProtected: false });
  // The old refusal still names 200, because its terms are worked out for the time when the
  // request was made, not for now.
  ann.say('room/quickJoinStatus', { requestId: 'r2', quickJoinGroupId: 'Elm' });
  expect(ann.last('room/quickJoinUpdate')).toMatchObject(refusal);
});

describe('a request that got lost', () => {
  const ask = (guest: Guest): void => guest.say('room/cashRecoveryStatus', { queryId: 'q', requestId: 'r1' });

  test('is given up as soon as its client can’t repeat it', () => {
    const evening = open();
    const ann = signIn(evening, 'Ann');
    ask(ann);
    // Asked twice, but given up and told only once.
    ask(ann);
    evening.clock.advance(1_000);
    expect(getStatuses(ann)).toEqual(['cancelled: notReceived']);
    // The request arrives after all, and is turned away without touching the wallet: the client
    // has already heard that it is cancelled.
    ann.say('room/quickJoin', join);
    expect([ann.wallet, getStatuses(ann)]).toEqual([1000, ['cancelled: notReceived', 'cancelled: notReceived']]);
  });

  test('may be repeated on the link on which it was sent', () => {
    const evening = open();
    const ann = signIn(evening, 'Ann');
    // The quote makes the difference to the test above: after it, the same question doesn't give
    // the request up, and the join still counts 30 seconds later.
    askForQuote(ann, 'Elm');
    ask(ann);
    evening.clock.advance(30_000);
    ann.say('room/quickJoin', join);
    evening.clock.advance(60_000);
    expect(getStatuses(ann)).toEqual(['queued', 'seating', 'seated']);
  });

  test('is given up when the client asks for its status', () => {
    const ann = signIn(open(), 'Ann');
    // Here the request is given up at once, without any time passing.
    ann.say('room/quickJoinStatus', { requestId: 'r1', quickJoinGroupId: 'Elm' });
    expect(getStatuses(ann)).toEqual(['cancelled: notReceived']);
  });
});
