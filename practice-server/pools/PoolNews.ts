import type { QuickJoinUpdate } from '../../src/protocol/quickJoin';
import { announceRecord } from '../accounts/recoveryAnswers';
import type { Session } from '../links/Session';
import type { Pool } from './Pool';
import { describeParticipation, type Participation, type PoolAdmission } from './PoolAdmission';
import type { PoolBook } from './PoolBook';

export interface PoolNewsPorts {
  readonly book: PoolBook;
  readonly pools: ReadonlyMap<string, Pool>;
  readonly serverBootId: string;
  findSession(userId: string): Session | undefined;
}

/** Tells players what becomes of their quick joins. */
export class PoolNews {
  constructor(private readonly ports: PoolNewsPorts) {}

  /** Clients look for the record themselves. Only what is over must not wait for that: it stands in their way. */
  tell(userId: string, admission: PoolAdmission, more: Partial<QuickJoinUpdate> = {}): void {
    const session = this.ports.findSession(userId);
    session?.tell('room', 'quickJoinUpdate', { ...this.describe(userId, admission), ...more });
    if (admission.active) return;
    session?.tell('room', 'cashRecoverySnapshot', announceRecord(admission, this.ports.serverBootId));
  }

  /** What the pool would have asked for comes first, as with any refused seat. */
  tellRefusal(userId: string, admission: PoolAdmission): void {
    const { status: _, cashParticipationId: __, requiredBuyIn, ...refusal } = this.describe(userId, admission);
    const session = requiredBuyIn && this.ports.findSession(userId);
    if (session) session.tell('room', 'sitFailed', { ...refusal, requiredBuyIn });
    this.tell(userId, admission);
  }

  describe(userId: string, admission: PoolAdmission): Participation {
    const { book, pools } = this.ports;
    const participation = describeParticipation(admission, book.getSeat(userId, admission));
    const pool = pools.get(admission.quickJoinGroupId);
    if (admission.reason !== 'ratholeBuyInRequired' || !pool) return participation;
    const { currency, requiredBuyIn, normalBuyinResetAt } = book.getTerms(
      userId,
      pool,
      Date.parse(admission.createdAt),
    );
    return { ...participation, currency, requiredBuyIn, normalBuyinResetAt };
  }
}
