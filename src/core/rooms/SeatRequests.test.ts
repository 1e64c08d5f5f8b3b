/*
 * Feeds server messages and player requests to a test client, then checks the table's record and
 * what the client has sent. A new client sits before table r1 in each test, with its outgoing
 * messages already taken, so that later checks see what the test itself causes. The cases go from
 * the buy-in dialog through requests for a seat to a seat granted at a table that the player has
 * left.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { snapshot } from './testing/tableFrames';
import { TestClient } from './testing/TestClient';

let client: TestClient;

beforeEach(() => {
  client = new TestClient();
  // The limits 40 and 200 and the blinds 1 and 2 are what the dialog falls back on when an answer
  // brings none.
  client.receive('joinSuccessful', snapshot({}, { smallBlind: 1, bigBlind: 2, minBuyIn: 40, maxBuyIn: 200 }));
  client.takeSent();
});

describe('the buy-in dialog', () => {
  // The first two cases name the same limits differently and must win over the table's 40 and 200;
  // the last names none and gets those.
  it.each([
    ['as minBuyIn and maxBuyIn', { buyInLimits: { minBuyIn: 50, maxBuyIn: 100 } }, { min: 50, max: 100 }],
    ['as min and max', { buyInLimits: { min: 50, max: 100 } }, { min: 50, max: 100 }],
    ['nowhere but at the table', {}, { min: 40, max: 200 }],
  ])('finds the limits %s', (_case, fields, limits) => {
    client.receive('sitOptionsResponse', { roomId: 'r1', seatIndex: 3, ...fields });
    expect(client.room()).toMatchObject({
      showSitOptionsModal: true,
      sitOptions: {
        seatIndex: 3,
        buyInLimits: limits,
        gameState: { isGameActive: false, requiresChoice: false },
      },
    });
    // A granted seat closes the dialog and clears its options, so nothing of them is left for the
    // next question.
    client.receive('sitSuccessful', { roomId: 'r1' });
    expect(client.room()).toMatchObject({ showSitOptionsModal: false, sitOptions: null });
  });

  it.each([
    ['sitOptionsResponse', {}],
    ['postOrWaitOptions', { options: {} }],
  ])('is for the seat that was clicked, where a %s names none and comes twice', (event, fields) => {
    client.handler.requestSitOptions('r1', 3);
    // The second round shows that the asked seat isn't used up by the first answer: a repeated
    // message still finds seat 3, either in the table's memory or in the open dialog.
    for (let time = 0; time < 2; time += 1) client.receive(event, { roomId: 'r1', ...fields });
    expect(client.room().sitOptions?.seatIndex).toBe(3);
  });

  // Nobody has clicked a seat here, so the index is 0. The loosely typed fields are converted on
  // the way: 1 becomes true and '2' becomes 2.
  it('offers to post a blind, with the table’s blinds and limits', () => {
    const options = { canPost: 1, postAmount: '2', postType: 'bigBlind' };
    client.receive('postOrWaitOptions', { roomId: 'r1', options });
    expect(client.room().sitOptions).toEqual({
      seatIndex: 0,
      buyInLimits: { min: 40, max: 200 },
      gameState: {
        isGameActive: true,
        requiresChoice: true,
        postOrWaitOptions: {
          canPost: true,
          postAmount: 2,
          postType: 'bigBlind',
          blinds: { small: 1, big: 2 },
        },
      },
    });
  });

  // Index -1 stands for no seat. The balance of 1 lacks 39 to reach the minimum of 40, and the
  // fixed buy-in of 100 becomes the recommended amount.
  it('tops up instead of choosing a seat', () => {
    const limits = { minBuyIn: 40, maxBuyIn: 200 };
    const balance = { currentBalance: 1, requiredTopUp: 39, fixedBuyIn: 100, limits };
    client.receive('balanceOptionsResponse', { roomId: 'r1', ...balance });
    expect(client.room().sitOptions).toEqual({
      seatIndex: -1,
      buyInLimits: { min: 40, max: 200 },
      gameState: {
        isGameActive: true,
        requiresChoice: false,
        balanceWarning: {
          type: 'shouldReload',
          currentBalance: 1,
          requiredAmount: 39,
          recommendedAmount: 100,
          willSitOut: false,
          limits,
        },
      },
    });
  });
});

describe('a seat', () => {
  it('that was not asked for tells the player so at the table', () => {
    client.handler.requestSit('r1', 3, 100);
    // Nothing may go out, and the table must say so, since a closed dialog alone would look like
    // success.
    expect(client.takeSent()).toEqual([]);
    expect(client.room().pendingNotification).toMatchObject({ message: 'Notifications:seat.notSent' });
  });

  // Neither answer has a roomId, so the client must remember where the seat was asked for. Two
  // tables are open, and the alert must land at r2, the later one.
  it.each([{ requestId: 'q1' }, {}])('for which the money is missing is told at its table by %j', (answer) => {
    const submitApprovedSit = (roomId: string, seatIndex: number, buyInAmount: number): boolean => {
      // The callback can name buyer before its declaration, for it runs when a seat is requested,
      // after the client exists.
      buyer.handler.connection.send('room', 'sit', { roomId, seatIndex, buyInAmount, requestId: 'q1' });
      return true;
    };
    const buyer = new TestClient({ cash: { submitApprovedSit } });
    for (const roomId of ['r1', 'r2']) buyer.receive('joinSuccessful', snapshot({ roomId }));
    buyer.handler.requestSit('r2', 3, 100);
    buyer.receive('sitFailedNoMoney', answer);
    expect(buyer.room('r2').showSitFailedNoMoneyAlert).toBe(true);
    expect(buyer.room('r1').showSitFailedNoMoneyAlert).toBe(false);
  });

  // Each override alone is enough to hold the question back, and the other conditions keep the
  // test client's defaults.
  it.each([
    ['of a quick-join pool', { isQuickJoinRoom: () => true }],
    ['that is being paid for', { hasPendingCashSeat: () => true }],
    ['while money is blocked', { isCashFundingBlocked: () => true }],
  ])('%s is not negotiated', (_case, cash) => {
    const blocked = new TestClient({ cash });
    blocked.takeSent();
    blocked.handler.requestSitOptions('r1', 3);
    expect(blocked.takeSent()).toEqual([]);
  });
});

describe('a seat that the server gives him after he has left its table', () => {
  const seat = { userId: 'u1', username: 'north', seatIndex: 2, balance: 80 };
  const letGo = (deferred: boolean): void =>
    client.receive('leaveSuccessful', { roomId: 'r2', action: 'leaveRoom', deferred });

  beforeEach(() => {
    client.receive('joinSuccessful', snapshot({ roomId: 'r2' }, { players: [] }));
    client.handler.requestLeaveRoom('r2');
    expect(client.handler.getJoinedRoomIds()).toEqual(['r1']);
  });

  // Both cases ask for the table again. With his seat in the snapshot, r2 opens and nothing more
  // is sent; with no players in it, the client leaves again and r2 stays closed.
  it.each([
    ['is shown, for it holds his money', [seat], ['r1', 'r2'], []],
    ['stays away when the server has heard of his leaving meanwhile', [], ['r1'], ['leave']],
  ])('%s', (_case, players, tables, answers) => {
    letGo(false);
    // Takes away the leave message from the setup, so that the next check sees the join alone.
    client.takeSent();
    client.receive('sitSuccessful', { roomId: 'r2' });
    expect(client.takeSent().map(({ event }) => event)).toEqual(['join']);
    client.receive('joinSuccessful', snapshot({ roomId: 'r2', seq: 2 }, { players }));
    expect(client.handler.getJoinedRoomIds()).toEqual(tables);
    expect(client.takeSent().map(({ event }) => event)).toEqual(answers);
  });

  it('doesn’t bring the table back when he is about to be let go', () => {
    client.takeSent();
    // The seat arrives while the leave is still unanswered, which is what keeps the client from
    // asking for the table again.
    client.receive('sitSuccessNextRound', { roomId: 'r2' });
    for (const deferred of [true, false]) letGo(deferred);
    expect(client.takeSent()).toEqual([]);
    expect(client.handler.getJoinedRoomIds()).toEqual(['r1']);
  });
});
