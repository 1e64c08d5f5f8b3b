import { expect, test } from 'vitest';
import { Evening, type Guest } from '../testing/Evening';
import { allInOrFoldTable, holdemTable, type TableSettings } from '../tables/TableSettings';

const nobody = { least: 0, most: 0 };

/** Hold'em for 40 to 100 dollars, and all-in-or-fold for 20. */
function poolTable(poolId: 'Elm' | 'Ash', tableNumber: number, bots = nobody): TableSettings {
  const table = { roomId: `${poolId}-${tableNumber}`, name: poolId, bots, pool: { poolId, tableNumber } };
  return poolId === 'Elm' ? holdemTable(table, 50, 100) : allInOrFoldTable(table, 100);
}

function signIn(evening: Evening, username: string): Guest {
  const guest = evening.connect();
  guest.say('authentication/login', { username, password: 'secret' });
  return guest;
}

const join = { requestId: 'r1', quickJoinGroupId: 'Elm', buyInAmount: 60 };

test('one tap leads into a seat with the right stack, and out again', () => {
  const evening = new Evening({ tables: [poolTable('Elm', 1), poolTable('Elm', 2)] });
  const ann = signIn(evening, 'Ann');
  ann.say('room/quickJoinQuote', { queryId: 'q1', quickJoinGroupId: 'Elm' });
  expect(ann.last('room/quickJoinQuoteResult')).toMatchObject({
    status: 'ok',
    terms: { normalMinBuyIn: 40, normalMaxBuyIn: 100, minBuyIn: 40, maxBuyIn: 100, ratholeProtected: false },
  });

  ann.say('room/quickJoin', join);
  ann.say('room/requestState', { roomId: 'Elm-1' });
  evening.clock.advance(1_000);
  expect(ann.all('room/quickJoinUpdate').map(({ status, roomId }) => [status, roomId])).toEqual([
    ['queued', undefined],
    ['seating', 'Elm-1'],
    ['seated', 'Elm-1'],
  ]);
  expect(ann.last('room/stateUpdate').state).toMatchObject({
    seatingMode: 'pool',
    quickJoinGroupId: 'Elm',
    playerSeatIndex: 0,
    players: [{ userId: ann.userId, balance: 60 }],
  });
  expect(ann.wallet).toBe(940);

  ann.say('room/leave', { roomId: 'Elm-1', leaveIntentId: 'bye' });
  const names = ann.told.map((frame) => frame.name);
  expect(names.slice(names.indexOf('room/leaveSuccessful'))).toEqual([
    'room/leaveSuccessful',
    'room/quickJoinUpdate',
    'room/cashRecoverySnapshot',
  ]);
  expect(ann.last('room/leaveSuccessful')).toMatchObject({ deferred: false, leaveIntentId: 'bye' });
  expect(ann.last('room/quickJoinUpdate')).toMatchObject({ status: 'idle', reason: 'leftTable', roomId: 'Elm-1' });
  expect(ann.wallet).toBe(1000);
});
