/*
 * Checks which records make room when a full book of 256 receives new ones. The held book has 100
 * settled exits, oldest first, followed by 156 seats that must stay.
 */
import { expect, it } from 'vitest';
import type { CashRecoveryRecord } from '../../protocol/cashRecovery';
import { mergeRecords, RECOVERY_RECORD_LIMIT, type RecordBook } from './mergeRecords';
import { createExit, createRecord } from '../testing/recoveryFixtures';

/**
 * Plays the part of a caller that still needs exit-0, although the record itself is settled.
 */
const isKnownElsewhere = ({ requestId }: CashRecoveryRecord): boolean => requestId === 'exit-0';

function createMany(count: number, name: string, create = createRecord): CashRecoveryRecord[] {
  return Array.from({ length: count }, (_, index) =>
    create({ recordId: `${name}-${index}`, requestId: `${name}-${index}` }),
  );
}

it('drops the oldest settled records for new ones, and never money that may still move', () => {
  const old = [...createMany(100, 'exit', createExit), ...createMany(156, 'seat')];
  const held: RecordBook = {
    records: new Map(old.map((record) => [record.recordId, record])),
    reconciliationRecordIds: new Set(),
  };
  // 256 held and 2 new make 258, so two must go. The oldest, exit-0, is known elsewhere, which
  // leaves exit-1 and exit-2 to be dropped.
  const merged = mergeRecords(held, createMany(2, 'new'), isKnownElsewhere) as RecordBook;
  expect(merged.records.size).toBe(RECOVERY_RECORD_LIMIT);
  expect(merged.records.has('exit-0')).toBe(true);
  expect(merged.records.has('exit-1')).toBe(false);
  expect(merged.records.has('exit-3')).toBe(true);
  // 356 records less the 99 exits that may go are still 257, one too many.
  expect(mergeRecords(held, createMany(100, 'new'), isKnownElsewhere)).toBe('cashRecoveryRecordCapacity');
  expect(held.records.size).toBe(256);
});
