import type { QuickJoinUpdate } from '../../src/protocol/quickJoin';
import { announceRecord } from '../gateway/recoveryAnswers';
import type { Session } from '../gateway/Session';
import { describeParticipation, type PoolAdmission } from './PoolAdmission';
import type { PoolBook } from './PoolBook';

/** Tells players what becomes of their quick joins: first in a word, then by the record. */
export class PoolNews {
  private readonly book: PoolBook;
  private readonly serverBootId: string;
  readonly findSession: (userId: string) => Session | undefined;

  constructor(book: PoolBook, serverBootId: string, findSession: (userId: string) => Session | undefined) {
    this.book = book;
    this.serverBootId = serverBootId;
    this.findSession = findSession;
  }

  tell(userId: string, admission: PoolAdmission, more: Partial<QuickJoinUpdate> = {}): void {
    const session = this.findSession(userId);
    const participation = describeParticipation(admission, this.book.getSeat(userId, admission));
    session?.tell('room', 'quickJoinUpdate', { ...participation, ...more });
    session?.tell('room', 'cashRecoverySnapshot', announceRecord(admission, this.serverBootId));
  }
}
