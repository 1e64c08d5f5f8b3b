/*
 * Checks the reading of single records, the rule for what counts as open, and the reading of whole
 * snapshots. The cases start from valid fixtures and change a few fields, so a row shows which
 * rule accepts or refuses it.
 */
import { describe, expect, it } from 'vitest';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { answer, createExit, createRecord, participationOf } from '../testing/recoveryFixtures';
import { isCashRecoveryRecordUnresolved, parseCashRecoveryRecord, parseCashRecoverySnapshot } from './recoveryRecords';

describe('a cash record', () => {
  it('keeps its known fields in their order and drops the rest', () => {
    const record = createRecord({ result: { walletAmountUsd: 50, simulated: false } });
    // One unknown field sits in front of the record and another inside its result, so both levels
    // have to drop what they do not know.
    const parsed = parseCashRecoveryRecord({ secret: 1, ...record, result: { ...record.result, extra: true } });
    // Comparing text instead of objects also fixes the order of the keys.
    expect(JSON.stringify(parsed)).toBe(JSON.stringify(record));
  });

  // Each row breaks one rule. The cent matters because the wallet must move by exactly the amount
  // in dollars: 50.01 does not fit 50.
  it.each<[string, unknown]>([
    ['an exit that is still active', createExit({ active: true })],
    ['an exit of a reload', createExit({ kind: 'reload' })],
    ['a simulated result', { ...createRecord(), result: { walletAmountUsd: 50, simulated: true } }],
    ['a result that is a cent off', createRecord({ result: { walletAmountUsd: 50.01, simulated: false } })],
    ['a participation id in capitals', createRecord({ cashParticipationId: participationOf('A') })],
    ['a legacy id without the legacy flag', createRecord({ cashParticipationId: 'legacy:7' })],
    ['a date without a time', createRecord({ createdAt: '2026-01-01' })],
    ['a control character', createRecord({ roomId: 't\n1' })],
    ['a negative amount', createRecord({ amount: -1 })],
  ])('is refused with %s', (_, value) => {
    expect(parseCashRecoveryRecord(value)).toBeNull();
  });

  // The first value of a row is the expected answer; the last is laid over a seated player. The
  // two quickJoin rows differ just in the group id, which alone turns a reserved place from open
  // to not open.
  it.each<[boolean, string, Partial<CashRecoveryRecord>]>([
    [false, 'a seated player', {}],
    [true, 'a seat that is still being taken', { participationState: 'admitting' }],
    [true, 'an outcome that the server does not know', { status: 'unknown', active: false }],
    [false, 'a settled exit', createExit()],
    [true, 'a running reload', { kind: 'reload', participationState: undefined, status: 'pending' }],
    [
      false,
      'a place in the queue of a pool',
      { source: 'quickJoin', status: 'reserved', participationState: 'queued', quickJoinGroupId: 'pool' },
    ],
    [
      true,
      'the same place without its pool',
      { source: 'quickJoin', status: 'reserved', participationState: 'queued' },
    ],
  ])('is open (%s): %s', (isOpen, _, changes) => {
    expect(isCashRecoveryRecordUnresolved(createRecord(changes))).toBe(isOpen);
  });
});

describe('a cash snapshot', () => {
  const outstanding = { queryId: 'q.1.1' };
  const exact = { queryId: 'q.1.1', requestId: 'request-1' };
  // Distinct record and request ids, so that a long page can fail for its length alone.
  const many = (count: number): CashRecoveryRecord[] =>
    Array.from({ length: count }, (_, index) =>
      createRecord({ recordId: `record-${index}`, requestId: `request-${index}` }),
    );
  // A query by stay may return 51 records, one more than a query for what is outstanding. The same
  // count of 51 therefore passes here and fails below.
  const ofStay = { queryId: 'q.1.1', cashParticipationId: participationOf('a') };

  // The refused query may lack its lookup only because its status is invalidRequest. The busy
  // answer may carry a requestDisposition because it concerns one exact request.
  it.each([
    ['records', answer(outstanding, [createRecord()])],
    ['a full page of one stay', answer(ofStay, many(51))],
    [
      'a refused query without its lookup',
      { ...answer(exact), status: 'invalidRequest', lookup: undefined, complete: false },
    ],
    [
      'a refused request',
      {
        ...answer(exact),
        status: 'busy',
        complete: false,
        reason: 'cashRecoveryBusy',
        requestDisposition: 'notAccepted',
      },
    ],
  ])('is taken with %s', (_, snapshot) => {
    expect(parseCashRecoverySnapshot(snapshot)).not.toBeNull();
  });

  // The records in these rows are valid by themselves; what fails is how they fit the status, the
  // paging or the question. For example, an unfinished ok answer must name a next page.
  it.each([
    ['two records of one id', answer(outstanding, [createRecord(), createRecord()])],
    ['a page that is too long', answer(outstanding, many(51))],
    ['a lookup of two keys', { ...answer(exact), lookup: { requestId: 'request-1', outstanding: true } }],
    ['a lookup that asks for nothing', { ...answer(outstanding), lookup: { outstanding: false } }],
    ['no knowledge of what is open', { ...answer(outstanding), status: 'unknown' }],
    ['an unfinished answer without a next page', answer(outstanding, [], { complete: false })],
    ['records beside a refusal', answer(exact, [createRecord()], { status: 'busy', complete: false })],
  ])('is refused with %s', (_, snapshot) => {
    expect(parseCashRecoverySnapshot(snapshot)).toBeNull();
  });
});
