/*
 * Plays out what happens to requests for seats and chips that are long over, once many newer ones
 * have come on the same account. The first group drives a whole client page that hears nothing
 * while another device uses its account, and then has to find out by itself that its stay has
 * ended. The second group speaks single messages as a guest and compares the answers before and
 * after a restart. A restart means calling open with the evening so far: storage and clock go on,
 * the room is new, so what is still known afterwards has come out of the storage.
 */
import { describe, expect, test } from 'vitest';
import { getCashFundingNotice } from '../../src/cash/vocabulary/fundingNotice';
import { holdemTable } from '../tables/TableSettings';
import { emptyTable, Evening, type Guest } from '../testing/Evening';
import { ShakyPage } from '../testing/ShakyPage';
import { MemoryStorage } from './AccountFile';

const bots = { least: 0, most: 0 };
/**
 * Its pool is the group that quickJoin names, while leaving goes by the room id: 'Elm' to come in,
 * 'elm' to go.
 */
const pool = holdemTable({ roomId: 'elm', name: 'Elm', bots, pool: { poolId: 'Elm', tableNumber: 1 } }, 50, 100);
const tables = [emptyTable, pool];
/** More than an account keeps of what is settled. */
const MANY = 120;
const STEP_MS = 50;

/**
 * Closes the earlier room before the new one opens on the same storage, so that two servers never
 * write to it at once. The clock is handed on too, or times already stored would lie in the new
 * server's future.
 */
const open = (storage: MemoryStorage, previous?: Evening): Evening => {
  previous?.room.close();
  const evening = new Evening({ tables, storage, clock: previous?.clock });
  evening.keepBotsAway();
  return evening;
};

/**
 * The first call for a name creates its account. Later ones on the same storage, also from a
 * second device, reach that account because the password stays the same.
 */
function signIn(evening: Evening, username = 'Ann'): Guest {
  const guest = evening.connect();
  guest.say('authentication/login', { username, password: 'secret' });
  evening.clock.advance(2_000);
  return guest;
}

/**
 * Every stay has ids of its own, so none is taken for a repetition of another. Each seat is left
 * before the next is bought: 120 stays take two minutes of the clock and leave no seat behind.
 */
function playManyStays({ clock }: Evening, guest: Guest): void {
  for (let stay = 0; stay < MANY; stay += 1) {
    guest.say('room/quickJoin', { requestId: `stay-${stay}`, quickJoinGroupId: 'Elm', buyInAmount: 40 });
    guest.say('room/leave', { roomId: 'elm', leaveIntentId: `exit-${stay}` });
    clock.advance(1_000);
  }
}

describe('a page that was away while its player had many other stays', () => {
  type Buy = (page: ShakyPage) => Promise<void>;
  // The purchase names the quote it rests on, so the quote is asked for first and given a second
  // to arrive. Without that pause there might be no query id to send.
  const joinPool: Buy = async (page) => {
    const { handler, model } = page.client;
    const [table] = model.getState().cashQuickJoinPools;
    const quotes = handler.cashQuickJoinQuoteController!;
    quotes.select('Elm', 'texas', 'form');
    await page.pass(1_000);
    handler.quickJoin(table!, 40, { quoteQueryId: quotes.getState().queryId! });
  };
  const takeSeat: Buy = async (page) => {
    page.client.handler.joinRoom('t1');
    await page.pass(1_000);
    page.client.handler.requestSit('t1', 0, 100);
  };

  test.each([
    ['in a pool', 'elm', joinPool],
    ['at a table of his own choice', 't1', takeSeat],
  ])('learns that its own stay %s is over, and buys in again', async (_, roomId, buy) => {
    const storage = new MemoryStorage();
    let evening = open(storage);
    const { clock } = evening;
    const venue = { clock, room: evening.room };
    const page = new ShakyPage(venue);
    // Looks into venue.room at each call, so after the restart it counts the seats in the new
    // room's book.
    const listSeats = (): string[] => venue.room.book.all.flatMap(({ stays }) => stays.map((stay) => stay.roomId));
    await page.pass(STEP_MS);
    page.client.handler.login('Ann', 'secret');
    await page.pass(15_000);
    await buy(page);
    await page.pass(15_000);
    expect(listSeats()).toEqual([roomId]);

    // From here the page can't follow its account: the seat it believes in is given up by the
    // other device, and the records of that are buried under 120 newer stays.
    page.silenceLink();
    const otherDevice = signIn(evening);
    otherDevice.say('room/leave', { roomId, leaveIntentId: 'bye' });
    playManyStays(evening, otherDevice);
    expect(listSeats()).toEqual([]);
    // A new evening has a new room, which the page finds through the venue. Its link to the old
    // one is cut only afterwards, so that it comes back to the restarted server.
    evening = open(storage, evening);
    venue.room = evening.room;

    page.cutLink();
    page.wake();
    await page.pass(120_000);
    const { handler, model } = page.client;
    // No notice means that the page no longer waits for word of its old purchase. Buying once more
    // proves it, as the same steps must lead to exactly one seat again.
    expect(getCashFundingNotice(model.getState(), handler.isCashQuickJoinFundingBlocked())).toBeNull();
    await buy(page);
    await page.pass(1_000);
    expect(listSeats()).toEqual([roomId]);
  });
});

describe('after many other requests and a restart', () => {
  const sit = { roomId: 't1', seatIndex: 0, buyInAmount: 100, requestId: 'seat' };
  const topUp = { roomId: 't1', amount: 50, requestId: 'chips' };
  const join = { quickJoinGroupId: 'Elm', buyInAmount: 40, requestId: 'pool' };

  test('a request that comes again gets its first answer, and moves no money', () => {
    const storage = new MemoryStorage();
    let evening = open(storage);
    let ann = signIn(evening);
    ann.say('room/join', { roomId: 't1' });
    ann.say('room/sit', sit);
    ann.say('room/balanceUpdate', topUp);
    // A refusal has to be remembered as well. Its id differs from that of the accepted top-up, so
    // that the two can be asked for separately later.
    ann.say('room/balanceUpdate', { ...topUp, amount: 9_000, requestId: 'too-much' });
    ann.say('room/quickJoin', join);
    for (const { roomId } of tables) ann.say('room/leave', { roomId });
    playManyStays(evening, ann);

    evening = open(storage, evening);
    ann = signIn(evening);
    ann.say('room/sit', sit);
    expect(ann.last('room/sitSuccessful')).toEqual({ roomId: 't1' });
    for (const [name, data] of [
      ['balanceUpdate', topUp],
      ['balanceUpdateStatus', topUp],
    ] as const) {
      // The repeated request and the mere question about it must sound alike: both tell of the 50
      // chips that were added the first time.
      ann.say(`room/${name}`, data);
      expect(ann.last('room/balanceUpdateResult')).toMatchObject({
        status: 'completed',
        requestId: 'chips',
        amount: 50,
      });
    }
    ann.say('room/balanceUpdateStatus', { roomId: 't1', requestId: 'too-much' });
    expect(ann.last('room/balanceUpdateResult')).toMatchObject({ status: 'rejected', reason: 'amountOutOfRange' });
    ann.say('room/quickJoin', join);
    expect(ann.last('room/quickJoinUpdate')).toMatchObject({ requestId: 'pool', status: 'idle', reason: 'leftTable' });
    // Ann began with 1,000 and paid 100, 50 and 40, all of which came back when she left. Had one
    // of the repeated requests been carried out, the wallet would be short or a stay would be
    // open.
    expect([ann.wallet, evening.room.book.all[0]!.stays]).toEqual([1_000, []]);

    // What one player has asked for is nothing to another.
    const bob = signIn(evening, 'Bob');
    // Bob uses the very id of Ann's seat and still gets one of his own, for which 100 of his 1,000
    // are taken.
    bob.say('room/join', { roomId: 't1' });
    bob.say('room/sit', sit);
    expect(bob.wallet).toBe(900);
  });

  test('a stay whose requests had no ids is still known with all of them', () => {
    const evening = open(new MemoryStorage());
    const ann = signIn(evening);
    ann.say('room/join', { roomId: 't1' });
    ann.say('room/sit', { ...sit, requestId: undefined });
    ann.say('room/balanceUpdate', { ...topUp, requestId: undefined });
    // Has to be read while Ann is seated, since the stay is gone from the account once she leaves.
    const { id: cashParticipationId } = evening.room.book.get(ann.userId).stays[0]!;
    ann.say('room/leave', { roomId: 't1' });
    playManyStays(evening, ann);
    ann.say('room/cashRecoveryStatus', { queryId: 'stay', cashParticipationId });
    const { records } = ann.last('room/cashRecoverySnapshot');
    // The admission is the older record but comes last, because answers put it at the end, where
    // their limit can't cut it off.
    expect(records.map(({ kind }) => kind)).toEqual(['reload', 'admission']);
  });

  test('chips that come with every hand make no account longer, and push nothing else out', () => {
    const evening = open(new MemoryStorage());
    const ann = signIn(evening);
    ann.say('room/quickJoin', join);
    ann.say('room/leave', { roomId: 'elm' });
    ann.say('room/sit', sit);
    const [stay] = evening.room.book.get(ann.userId).stays;
    // These top-ups bypass the messages and carry no request id. The stay in the pool was over
    // before them, so its exit is among the oldest records and would be the first to go if each
    // top-up took a place.
    for (let hand = 0; hand < MANY; hand += 1) evening.room.cash.topUp(stay!.id, 100);
    const { records } = evening.room.book.get(ann.userId);
    expect(records.length).toBeLessThan(MANY / 4);
    expect(records.map(({ kind }) => kind)).toEqual(expect.arrayContaining(['admission', 'exit']));
  });
});
