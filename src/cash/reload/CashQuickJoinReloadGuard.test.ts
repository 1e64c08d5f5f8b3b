import { beforeEach, describe, expect, it } from 'vitest';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { createRecord, participationOf } from '../testing/recoveryFixtures';
import { CashQuickJoinReloadGuard } from './CashQuickJoinReloadGuard';

const KEY = 'cashQuickJoin.reload.v2.u1';
const details = { requestId: 'r1', amount: 10, currency: 'USD', participationId: 'stay' };
const completed = {
  roomId: 't1',
  status: 'completed',
  requestId: 'r1',
  operationId: 'o1',
  amount: 10,
  currency: 'USD',
};

let stored: Map<string, string>;
let isStorageFull: boolean;
let now: number;
let journal: CashQuickJoinReloadGuard;

function openPage(): CashQuickJoinReloadGuard {
  const storage = {
    getItem: (key: string) => stored.get(key) ?? null,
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
  now = 1_000_000;
  journal = openPage();
});

describe('a reload', () => {
  it('is open from before it is sent until its outcome, also after the page was reloaded', () => {
    expect(journal.begin('u1', 't1', details)).toBe(true);
    journal = openPage();
    expect(journal.hasPending('u1', 't1')).toBe(true);
    expect(journal.begin('u1', 't1', { ...details, requestId: 'r2' })).toBe(false);
    expect(journal.statusRequests('u1')).toEqual([{ roomId: 't1', requestId: 'r1' }]);
    expect(journal.statusRequests('u1')).toEqual([]);
    now += 2_000;
    expect(journal.statusRequests('u1')).toHaveLength(1);

    const { resolved } = journal.handleResult('u1', completed, 'stay');
    expect(resolved).toMatchObject({ status: 'completed', amount: 10 });
    expect(journal.handleResult('u1', completed, 'stay')).toEqual({ changed: false });
    expect(openPage().hasAnyPending('u1')).toBe(false);
    expect(journal.isMarkerPending('u1', 't1', 'stay', 'o1')).toBe(false);
  });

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
    const change = journal.applyDurableRecord('u1', record({ revision: 2, status: 'cancelled', active: false }));
    expect(change.resolved).toMatchObject({ status: 'cancelled', cashParticipationId: participationOf('a') });
    expect(journal.applyDurableRecord('u1', record({ revision: 3, status: 'pending' })).changed).toBe(false);
    expect(journal.hasPending('u1', 't1')).toBe(false);
  });

  it('of more decimals than the currency has is refused', () => {
    expect(journal.begin('u1', 't1', { ...details, amount: 10.001 })).toBe(false);
    expect(stored.size).toBe(0);
  });
});

describe('a reload journal that fails', () => {
  it('sends nothing while it can’t be written, and opens again with the storage', () => {
    isStorageFull = true;
    expect(journal.begin('u1', 't1', details)).toBe(false);
    expect(journal.getError('u1')).toBe(
      'Could not save the reload approval. Nothing was sent. Restore recovery storage before funding.',
    );
    expect(journal.hasPending('u1', 't2')).toBe(true);
    isStorageFull = false;
    journal.statusRequests('u1');
    expect(journal.getError('u1')).toBeNull();
    expect(journal.begin('u1', 't1', details)).toBe(true);
  });

  it('keeps the table blocked when the receipt can’t be written', () => {
    journal.begin('u1', 't1', details);
    isStorageFull = true;
    expect(journal.handleResult('u1', completed, 'stay')).toEqual({ changed: true });
    expect(journal.hasPending('u1', 't1')).toBe(true);
    isStorageFull = false;
    expect(journal.handleResult('u1', completed, 'stay').resolved).toBeDefined();
    expect(journal.hasAnyPending('u1')).toBe(false);
  });

  it.each([
    ['is no JSON', '{'],
    [
      'lists a settled reload as open',
      JSON.stringify({ version: 2, owners: [{ ...completed, participationId: '' }], completed: [] }),
    ],
  ])('blocks every table when it %s', (_, text) => {
    stored.set(KEY, text);
    expect(journal.hasPending('u1', 't1')).toBe(true);
    expect(journal.begin('u1', 't1', details)).toBe(false);
    expect(stored.get(KEY)).toBe(text);
    expect(journal.hasPending('u2', 't1')).toBe(false);
  });
});
