/*
 * Puts the guard through scenarios in which a page is reloaded, storage fails, and the server
 * answers late, twice or about something else. The page is a guard built on a fake storage whose
 * contents, failure flags and clock are shared variables, set anew before each test. Tests
 * therefore switch failures on and off in mid-scenario, and open a second guard to check what was
 * really written down rather than merely remembered. Most then check whether a table stays
 * blocked, since an open reload or a journal error must both keep money back.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { CashReloadObservationContext } from '../../core/model/cashState';
import { t } from '../../i18n/textFiles';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { createExit, createRecord, participationOf } from '../testing/recoveryFixtures';
import { CashQuickJoinReloadGuard } from './CashQuickJoinReloadGuard';

const KEY = 'cashQuickJoin.reload.v2.u1';
const details = { requestId: 'r1', amount: 10, currency: 'USD', participationId: 'stay' };
/**
 * Answers `details` exactly: same table, request, amount and currency. Tests override single
 * fields, so a refusal comes from the field that was changed.
 */
const completed = {
  roomId: 't1',
  status: 'completed',
  requestId: 'r1',
  operationId: 'o1',
  amount: 10,
  currency: 'USD',
};

/**
 * Its own request is q1, not the reload's r1. `gameType` has to be 'aof', because
 * `observationStatusRequests` skips other contexts.
 */
const seat: CashReloadObservationContext = {
  accountId: 'u1',
  quickJoinRequestId: 'q1',
  quickJoinGroupId: 'g1',
  participationId: 'stay',
  roomId: 't1',
  gameType: 'aof',
};
const foreignSeat = { ...seat, accountId: 'u2' };
const marker = { roomId: 't1', participationId: 'stay', status: 'unknown', source: 'snapshot' };
const closure = { cashParticipationId: participationOf('a'), roomId: 't1', recordId: 'record-1', revision: 1 };
/**
 * Starts from an empty journal of version 2, so that only the given changes can make the text
 * unacceptable.
 */
const write = (changes: object): string => JSON.stringify({ version: 2, owners: [], completed: [], ...changes });

let stored: Map<string, string>;
let isStorageFull: boolean;
let isStorageBroken: boolean;
let now: number;
let journal: CashQuickJoinReloadGuard;

/**
 * The closures look at the flags and the clock on every call, so a test can break the storage
 * under a guard that is already running. Two guards share nothing but `stored`.
 */
function openPage(): CashQuickJoinReloadGuard {
  const storage = {
    getItem: (key: string) => {
      if (isStorageBroken) throw new Error('broken');
      return stored.get(key) ?? null;
    },
    setItem: (key: string, text: string) => {
      if (isStorageFull) throw new Error('full');
      stored.set(key, text);
    },
  };
  return new CashQuickJoinReloadGuard(storage, () => now);
}

beforeEach(() => {
  stored = new Map();
  isStorageFull = false;
  isStorageBroken = false;
  now = 1_000_000;
  journal = openPage();
});

describe('a reload', () => {
  it('is open from before it is sent until its outcome, also after the page was reloaded', () => {
    expect(journal.begin('u1', 't1', details)).toBe(true);
    journal = openPage();
    expect(journal.hasPending('u1', 't1')).toBe(true);
    // A new request id doesn't help: r1 still holds the table, also for a guard that knows it from
    // storage alone.
    expect(journal.begin('u1', 't1', { ...details, requestId: 'r2' })).toBe(false);
    expect(journal.statusRequests('u1')).toEqual([{ roomId: 't1', requestId: 'r1' }]);
    // Asking claims the question, so the same reload isn't due again until the clock has moved by
    // 2,000 ms.
    expect(journal.statusRequests('u1')).toEqual([]);
    now += 2_000;
    expect(journal.statusRequests('u1')).toHaveLength(1);

    const { resolved } = journal.handleResult('u1', completed, 'stay');
    expect(resolved).toMatchObject({ status: 'completed', amount: 10 });
    // The receipt kept from the first answer has the same status, so a repeated message settles
    // nothing twice.
    expect(journal.handleResult('u1', completed, 'stay')).toEqual({ changed: false });
    expect(openPage().hasAnyPending('u1')).toBe(false);
    expect(journal.isMarkerPending('u1', 't1', 'stay', 'o1')).toBe(false);
  });

  // Where no request matches, the operation's name is dropped too. A completed outcome that names
  // its operation can be recorded even without an open reload, and `changed` would then be true.
  it.each([
    ['no request was made', { requestId: 'other', operationId: undefined, status: 'rejected' }],
    ['the amount differs by a cent', { amount: 9.99 }],
    ['the amount is no whole cent', { amount: 10.001 }],
    ['the currency differs', { currency: 'EUR' }],
    ['the operation has no name', { operationId: undefined }],
    ['the table is another', { roomId: 't2', operationId: undefined }],
  ])('is not settled by an outcome for which %s', (_, changes) => {
    journal.begin('u1', 't1', details);
    expect(journal.handleResult('u1', { ...completed, ...changes }, 'stay').changed).toBe(false);
    expect(journal.hasPending('u1', 't1')).toBe(true);
  });

  // The third column reaches the same amount by arithmetic that may leave a rounding error.
  // Comparing raw floating-point numbers could refuse it, while a loose tolerance could let the
  // wrong amount through.
  it.each([
    ['BTC', 0.00002, 0.00002 * 3 - 0.00004],
    ['SOL', 0.0803, 0.0801 + 0.0002],
    ['SHIB', 123_456_789.5, 123_456_789.2 + 0.3],
  ])('of %s is settled by the same amount alone, however fine it is', (currency, amount, sameAmount) => {
    // Nothing was begun here: a pending outcome that names its operation is enough to open a
    // reload for the seat.
    journal.handleResult('u1', { ...completed, currency, amount, requestId: undefined, status: 'pending' }, 'stay');
    expect(journal.hasPending('u1', 't1')).toBe(true);
    // For BTC this is 0.00002002 instead of 0.00002, a difference of a tenth of a percent that
    // must still be refused.
    const other = { ...completed, currency, amount: amount * 1.001, requestId: undefined };
    expect(journal.handleResult('u1', other, 'stay').changed).toBe(false);
    expect(journal.handleResult('u1', { ...other, amount: sameAmount }, 'stay').resolved).toMatchObject({ currency });
    expect(journal.hasPending('u1', 't1')).toBe(false);
  });

  it('is settled by its durable record alone', () => {
    journal.begin('u1', 't1', details);
    const record = (changes: Partial<CashRecoveryRecord>): CashRecoveryRecord =>
      createRecord({
        kind: 'reload',
        participationState: undefined,
        requestId: 'r1',
        operationId: 'o1',
        amount: 10,
        ...changes,
      });
    journal.applyDurableRecord('u1', record({ status: 'pending' }));
    expect(journal.hasPending('u1', 't1')).toBe(true);
    // The revision must be higher than the one kept from the pending record, or the record would
    // count as old news.
    const change = journal.applyDurableRecord('u1', record({ revision: 2, status: 'cancelled', active: false }));
    expect(change.resolved).toMatchObject({ status: 'cancelled', cashParticipationId: participationOf('a') });
    // Revision 3 is newer, yet an unfinished state can't reopen a reload that has already ended.
    expect(journal.applyDurableRecord('u1', record({ revision: 3, status: 'pending' })).changed).toBe(false);
    expect(journal.hasPending('u1', 't1')).toBe(false);
  });

  it('of more decimals than the currency has is refused', () => {
    expect(journal.begin('u1', 't1', { ...details, amount: 10.001 })).toBe(false);
    // The amount is checked before anything is written, so a refusal leaves no trace in the
    // storage.
    expect(stored.size).toBe(0);
  });
});

describe('a reload journal that fails', () => {
  it('sends nothing while it can’t be written, and opens again with the storage', () => {
    isStorageFull = true;
    expect(journal.begin('u1', 't1', details)).toBe(false);
    expect(t(journal.getError('u1')!)).toBe(
      'Could not save the reload approval. Nothing was sent. Restore recovery storage before funding.',
    );
    // No reload was ever tried at t2. An error of the journal blocks every table of the account,
    // not just the one where it arose.
    expect(journal.hasPending('u1', 't2')).toBe(true);
    isStorageFull = false;
    // Called for its side effect: after a storage error it tries to write the journal again, and
    // success clears the error.
    journal.statusRequests('u1');
    expect(journal.getError('u1')).toBeNull();
    // The same request id is accepted, because the failed attempt left no entry behind.
    expect(journal.begin('u1', 't1', details)).toBe(true);
  });

  it('keeps the table blocked when the receipt can’t be written', () => {
    journal.begin('u1', 't1', details);
    isStorageFull = true;
    // `changed` without `resolved` means that the outcome was understood but not recorded, so
    // callers can't take the reload as settled.
    expect(journal.handleResult('u1', completed, 'stay')).toEqual({ changed: true });
    expect(journal.hasPending('u1', 't1')).toBe(true);
    isStorageFull = false;
    // The server's repeated message serves as the retry. It isn't taken for a duplicate, since no
    // receipt was kept the first time.
    expect(journal.handleResult('u1', completed, 'stay').resolved).toBeDefined();
    expect(journal.hasAnyPending('u1')).toBe(false);
  });

  it.each([
    ['is no JSON', '{'],
    ['lists a settled reload as open', write({ owners: [{ ...completed, participationId: '' }] })],
    ['names another account’s seat', write({ owners: [{ ...marker, observationContext: foreignSeat }] })],
    ['proves an exit twice', write({ durableClosures: [closure, closure] })],
    ['can’t be fetched', null],
  ])('blocks every table when it %s, learns outcomes, and leaves the text as it is', (_, text) => {
    // A null text stands for a read that throws; nothing is put into the storage in that case.
    if (text === null) isStorageBroken = true;
    else stored.set(KEY, text);
    expect(journal.hasPending('u1', 't1')).toBe(true);
    isStorageBroken = false;
    // The storage works again by now, but this guard has already failed to read its journal and
    // must go on refusing.
    expect(journal.begin('u1', 't1', details)).toBe(false);

    journal.observePending('u1', 't2', 'stay', 'o2');
    expect(journal.handleResult('u1', completed, 'stay').resolved).toMatchObject({ operationId: 'o1' });
    // The receipt is known from memory alone, as the stored text must not be overwritten.
    expect(journal.handleResult('u1', completed, 'stay')).toEqual({ changed: false });
    // The retry that lifts a storage error must not lift this one, or an unreadable journal would
    // be replaced by an empty one.
    journal.statusRequests('u1');
    expect(t(journal.getError('u1')!)).toMatch(/unreadable or corrupt/);
    expect(stored.get(KEY)).toBe(text ?? undefined);
    expect(journal.hasPending('u2', 't1')).toBe(false);
  });

  it('knows the tables of its first form, and can’t learn what became of them', () => {
    // The older form lists only table names, so it holds no request, operation or amount to
    // compare an outcome with. The repeated t1 is listed once.
    stored.set('cashQuickJoin.reload.v1.u1', '["t1","t2","t1"]');
    expect(journal.listPending('u1')).toEqual(['t1', 't2']);
    journal.handleResult('u1', { ...completed, requestId: undefined }, 'stay');
    expect(openPage().listPending('u1')).toEqual(['t1', 't2']);
  });

  it('is full with 64 open reloads, and stays so', () => {
    // Tables t0 to t63 fill the journal; the 65th reload, at t64, finds no place.
    for (let count = 0; count < 65; count += 1) journal.observePending('u1', `t${count}`, 'stay', `o${count}`);
    expect(journal.getOwners('u1')).toHaveLength(64);
    // This names the open reload o1 at t1. Even so, the capacity error has to be there on the next
    // page, since a reload was lost from the list.
    journal.handleResult('u1', { ...completed, roomId: 't1' }, 'stay');
    expect(t(openPage().getError('u1')!)).toBe('Reload recovery capacity exceeded. Contact support before funding.');
  });
});

describe('a reload that a seat shows', () => {
  const stay = participationOf('a');
  const reload = (changes: Partial<CashRecoveryRecord>): CashRecoveryRecord =>
    createRecord({ kind: 'reload', participationState: undefined, amount: 10, ...changes });

  it('is written down once and settled by its operation, whoever began it', () => {
    journal.observePending('u1', 't1', 'stay', 'o1', undefined, stay);
    journal.observePending('u1', 't1', 'stay', 'o1', undefined, stay);
    expect(openPage().getOwners('u1')).toHaveLength(1);
    journal.handleResult('u1', { ...completed, requestId: undefined }, 'stay');
    expect(journal.hasAnyPending('u1')).toBe(false);
    // A late snapshot may still show the reload; its receipt keeps it from being opened again.
    journal.observePending('u1', 't1', 'stay', 'o1', undefined, stay);
    expect(journal.hasAnyPending('u1')).toBe(false);
  });

  it('belongs to the player’s own request when the server says so, also if the seat got its name later', () => {
    journal.begin('u1', 't1', details);
    journal.observePending('u1', 't1', `cash:${stay}`, 'o1', undefined, stay);
    // The outcome carries both r1 and o1, and so joins the player's request with what the seat
    // showed under another name. One receipt must replace all of it.
    expect(journal.handleResult('u1', completed, 'stay').resolved).toMatchObject({ requestId: 'r1' });
    expect(journal.hasAnyPending('u1')).toBe(false);
  });

  it('and has no name of its own is settled by the exit from the seat only', () => {
    journal.observePending('u1', 't1', 'stay', undefined, undefined, stay);
    // The mark has no operation, so nothing ties this outcome to it, although table and seat
    // agree.
    journal.handleResult('u1', completed, 'stay');
    expect(journal.hasPending('u1', 't1')).toBe(true);
    const otherExit = createExit({ cashParticipationId: participationOf('b') });
    // An exit from another stay is news worth keeping, hence `changed`, but it proves nothing
    // about this seat's reload.
    expect(journal.applyDurableRecord('u1', otherExit).changed).toBe(true);
    expect(journal.hasPending('u1', 't1')).toBe(true);
    expect(journal.applyDurableRecord('u1', createExit()).changed).toBe(true);
    expect(openPage().hasAnyPending('u1')).toBe(false);
    expect(journal.isDurableObservationResolved('u1', 't1', 'stay', stay)).toBe(true);
    journal.observePending('u1', 't1', 'stay', undefined, undefined, stay);
    expect(journal.hasAnyPending('u1')).toBe(false);
  });

  it('at an all-in-or-fold pool is settled when the server says so with the exit', () => {
    journal.observePending('u1', 't1', 'stay', undefined, seat);
    expect(journal.observationStatusRequests('u1')).toEqual([{ requestId: 'q1', quickJoinGroupId: 'g1' }]);
    const exit = { status: 'idle', reason: 'leftTable', requestId: 'q1', quickJoinGroupId: 'g1', roomId: 't1' };
    // Leaving the table isn't enough by itself: without the explicit flag the chips could still be
    // on their way.
    expect(journal.resolveSnapshotObservations('u1', exit, seat)).toBe(false);
    expect(journal.resolveSnapshotObservations('u1', { ...exit, reloadObservationResolved: true }, seat)).toBe(true);
    journal = openPage();
    expect(journal.hasAnyPending('u1')).toBe(false);
    expect(journal.isSnapshotObservationResolved('u1', seat)).toBe(true);
    // The proof holds for one stay only; a later stay at the same table starts with nothing
    // resolved.
    expect(journal.isSnapshotObservationResolved('u1', { ...seat, participationId: 'next stay' })).toBe(false);
  });

  it('learns which stay it belongs to from the record of the quick join', () => {
    journal.begin('u1', 't1', details, seat);
    const admission = { requestId: 'q1', quickJoinGroupId: 'g1', source: 'quickJoin' } as const;
    // The quick join's group agrees but its request doesn't, and one of the two isn't enough to
    // bind the stay.
    expect(journal.bindDurableParticipation('u1', createRecord({ ...admission, requestId: 'q2' }))).toBe(false);
    expect(journal.bindDurableParticipation('u1', createRecord(admission))).toBe(true);
    expect(openPage().getOwners('u1')).toMatchObject([
      { cashParticipationId: stay, observationContext: { cashParticipationId: stay } },
    ]);
  });

  it.each([
    ['another table', { roomId: 't2' }],
    ['another request', { requestId: 'r2' }],
    ['another stay', { cashParticipationId: participationOf('b') }],
    ['another amount', { amount: 10.01 }],
    ['another currency', { currency: 'EUR' }],
  ])('is not settled by a record that names %s', (_, changes) => {
    journal.begin('u1', 't1', details);
    const pending = { requestId: 'r1', operationId: 'o1', status: 'pending' } as const;
    // This first ties r1 to o1 and to a stay, so that the next record can contradict each of them.
    journal.applyDurableRecord('u1', reload(pending));
    const record = reload({ ...pending, revision: 2, status: 'completed', active: false, ...changes });
    expect(journal.applyDurableRecord('u1', record)).toEqual({ changed: false });
    expect(journal.hasPending('u1', 't1')).toBe(true);
  });

  it('can be read again although its record bears longer names than the journal keeps', () => {
    journal.begin('u1', 't1', details);
    journal.applyDurableRecord('u1', reload({ requestId: 'r1', operationId: 'o'.repeat(200), status: 'pending' }));
    expect(openPage().getError('u1')).toBeNull();
    // Gives no status of its own; the fixture's default ends the reload, as the expected
    // 'completed' shows.
    const end = { requestId: 'r1', operationId: 'o'.repeat(200), revision: 2, active: false };
    expect(journal.applyDurableRecord('u1', reload(end)).resolved).toMatchObject({ status: 'completed' });
  });
});
