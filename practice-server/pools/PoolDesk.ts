/*
 * Answers what clients send about quick joins: quotes, joins, cancellations and questions about
 * their status. A join is first looked up by its id, then checked against the terms of the pool
 * and the wallet, and only then reserved in the book, told to the player and offered to the
 * seating. The book holds the lasting state, and requests without a record are left to the lost
 * ones. Quotes and joins share the same check of the pool, so both refuse for the same reasons.
 */
import type { ClientMessages } from '../../src/protocol/messages';
import type { QuickJoinEntryTerms } from '../../src/protocol/quickJoin';
import type { Clock } from '../ground/clock';
import { toCents } from '../ground/money';
import type { Session } from '../links/Session';
import { LostRequests } from './LostRequests';
import type { Pool } from './Pool';
import { isPoolAdmission, type PoolAdmission } from './PoolAdmission';
import type { PoolBook, PoolRequest } from './PoolBook';
import type { PoolNews } from './PoolNews';
import type { PoolSeating } from './PoolSeating';
import { quote, type QuoteRefusal } from './quotes';

type RoomMessages = ClientMessages['room'];

export interface PoolDeskPorts {
  readonly pools: ReadonlyMap<string, Pool>;
  readonly book: PoolBook;
  readonly news: PoolNews;
  readonly seating: PoolSeating;
  readonly clock: Clock;
  readonly serverBootId: string;
}

const MOST_PARTICIPATIONS = 32;
/** A client that was away finds what has become of its quick joins in the list, too. */
const RECENT_MS = 600_000;

/** Where players join pools. A request that comes again gets the answer of the first time. */
export class PoolDesk {
  private readonly lost: LostRequests;

  constructor(private readonly ports: PoolDeskPorts) {
    // Any record under the id counts as found, also that of a refusal.
    this.lost = new LostRequests(
      ports.clock,
      (userId, requestId) => ports.book.findRequest(userId, requestId) !== undefined,
    );
  }

  quote(session: Session, question: RoomMessages['quickJoinQuote']): void {
    const { clock, serverBootId } = this.ports;
    const head = { serverBootId, now: clock.now() };
    const result = quote(question, head, () => this.getTerms(session.userId, question.quickJoinGroupId));
    if (result.terms) this.lost.noteTerms(session);
    session.tell('room', 'quickJoinQuoteResult', result);
  }

  join(session: Session, { requestId, quickJoinGroupId, buyInAmount }: RoomMessages['quickJoin']): void {
    const { book, news, seating } = this.ports;
    const { userId } = session;
    // The id alone decides, whatever pool or amount comes with it. If r1 bought in for 60 and
    // comes again with 100, the player hears about the 60 and pays nothing more.
    const known = book.findRequest(userId, requestId);
    if (known) {
      if (isPoolAdmission(known)) news.tell(userId, known);
      return;
    }
    // An amount that can't be read counts as zero, and is given up without a record in the book.
    const amount = toCents(buyInAmount) ?? 0;
    if (this.lost.isGivenUp(userId, requestId) || amount <= 0) {
      this.lost.giveUp(session, requestId, quickJoinGroupId);
      return;
    }
    const request: PoolRequest = { userId, requestId, quickJoinGroupId, amount };
    const open = this.findOpen(userId, quickJoinGroupId);
    // This doesn't end the join. With an open admission getTerms has no terms to give, so the new
    // request is refused below and gets a record of its own.
    if (open) {
      news.tell(userId, open, { submittedRequestId: requestId, requestDisposition: 'existingParticipation' });
    }
    const reason = this.getRefusal(request);
    if (reason) {
      news.tellRefusal(userId, book.refuse(request, reason));
      return;
    }
    // The order matters: look() finds players through the book and may seat this one at once. Told
    // afterwards, the older 'queued' would reach the client after 'seating'.
    news.tell(userId, book.reserve(request));
    seating.look();
  }

  cancel(session: Session, { requestId, quickJoinGroupId }: RoomMessages['quickJoinCancel']): void {
    const { book, news } = this.ports;
    const { userId } = session;
    const admission = this.find(userId, requestId);
    // Only a queued admission gives money back. Release closes it, so a second cancel can't pay
    // twice, and one that comes after the seat was given leaves the player seated.
    if (!admission) this.lost.giveUp(session, requestId, quickJoinGroupId);
    else if (admission.participationState === 'queued') news.tell(userId, book.release(userId, admission, 'cancelled'));
    // Of a request that was cancelled, no client believes that it has failed.
    else if (admission.status === 'rejected') news.tell(userId, admission, { status: 'cancelled' });
    else news.tell(userId, admission);
  }

  report(session: Session, { requestId, quickJoinGroupId }: RoomMessages['quickJoinStatus']): void {
    const { news } = this.ports;
    const { userId } = session;
    if (!quickJoinGroupId) {
      this.list(session);
      return;
    }
    // With an id the record is found even when it is closed; without one, only an open admission
    // in this pool counts.
    const admission = requestId ? this.find(userId, requestId) : this.findOpen(userId, quickJoinGroupId);
    if (admission) news.tell(userId, admission);
    else if (requestId) this.lost.giveUp(session, requestId, quickJoinGroupId);
    else session.tell('room', 'quickJoinUpdate', { status: 'cancelled', quickJoinGroupId });
  }

  noteUnknownRequest(session: Session, requestId: string): void {
    this.lost.noteQuestion(session, requestId);
  }

  private list(session: Session): void {
    const { book, clock, news } = this.ports;
    const { userId } = session;
    const isRecent = ({ active, updatedAt }: PoolAdmission): boolean =>
      active || Date.parse(updatedAt) + RECENT_MS > clock.now();
    // The filter makes a new array, oldest first, which may be sorted in place. The sort keeps
    // that order among equals and moves open ones to the end, where the slice takes from. Of 35
    // closed and 2 open ones, the 30 newest closed and both open ones are left.
    const admissions = book.getAdmissions(userId).filter(isRecent);
    // The open ones have to be there, whatever else is.
    admissions.sort((one, other) => Number(one.active) - Number(other.active));
    session.tell('room', 'quickJoinSnapshot', {
      participations: admissions.slice(-MOST_PARTICIPATIONS).map((admission) => news.describe(userId, admission)),
      complete: true,
    });
  }

  private getTerms(userId: string, poolId: string): QuickJoinEntryTerms | QuoteRefusal {
    const pool = this.ports.pools.get(poolId);
    if (!pool) return 'poolNotFound';
    if (!pool.isOpen) return 'poolDisabled';
    if (pool.refusal) return pool.refusal;
    if (this.findOpen(userId, poolId)) return 'alreadyOwned';
    return this.ports.book.getTerms(userId, pool);
  }

  private getRefusal({ userId, quickJoinGroupId, amount }: PoolRequest): string | null {
    const terms = this.getTerms(userId, quickJoinGroupId);
    if (typeof terms === 'string') return terms;
    // Compared in cents, with both limits allowed: for 40 to 100 dollars, 3999 is too little and
    // 4000 is enough. Under protection both limits are the stack the player left with.
    if (amount < toCents(terms.minBuyIn)! || amount > toCents(terms.maxBuyIn)!) {
      return terms.ratholeProtected ? 'ratholeBuyInRequired' : 'invalidBuyIn';
    }
    // Reserve doesn't check the wallet itself and relies on this line.
    return amount > this.ports.book.getWallet(userId) ? 'insufficientFunds' : null;
  }

  private find(userId: string, requestId: string): PoolAdmission | undefined {
    const known = this.ports.book.findRequest(userId, requestId);
    return known && isPoolAdmission(known) ? known : undefined;
  }

  private findOpen(userId: string, poolId: string): PoolAdmission | undefined {
    const admissions = this.ports.book.getAdmissions(userId);
    // One at most is open in each pool, because join refuses another while this finds one.
    return admissions.find((admission) => admission.active && admission.quickJoinGroupId === poolId);
  }
}
