import type { CashRecoveryRecord } from '../../src/protocol/cashRecovery';
import { MOST_REQUESTS_KEPT } from '../ground/limits';
import type { Diaries } from './Diaries';
import { Diary } from './Diary';

interface SettledRequest {
  readonly id: string;
  readonly record: CashRecoveryRecord;
}

/**
 * What became of the seats and chips that players have asked for, once their accounts no longer say so. A page that
 * was away for many evenings asks for what it remembers, and buys nothing before it is answered.
 */
export class SettledRequests {
  private readonly diary: Diary<SettledRequest>;

  constructor(diaries: Diaries) {
    this.diary = new Diary(diaries, 'requests', {
      read: (line) => toEntry(JSON.parse(line) as CashRecoveryRecord),
      write: ({ record }) => JSON.stringify(record),
      most: MOST_REQUESTS_KEPT,
    });
  }

  add(userId: string, record: CashRecoveryRecord): void {
    this.diary.add(userId, toEntry(record));
  }

  find(userId: string, requestId: string): CashRecoveryRecord | undefined {
    return this.diary.find(userId, requestId)?.record;
  }

  list(userId: string): CashRecoveryRecord[] {
    return this.diary.list(userId).map(({ record }) => record);
  }
}

/** What was asked for without an id is found by its stay, which may have several such records. */
function toEntry(record: CashRecoveryRecord): SettledRequest {
  return { id: record.requestId ?? record.recordId, record };
}
