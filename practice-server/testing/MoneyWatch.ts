import { getCashFundingNotice } from '../../src/cash/vocabulary/fundingNotice';
import type { Frame } from '../links/FaultScript';
import type { OrdinaryVisit } from './OrdinaryVisit';

const purchases: readonly string[] = ['sit', 'balanceUpdate', 'quickJoin'];
const seatAnswers: readonly string[] = ['sitFailed', 'sitFailedNoMoney', 'sitSuccessful', 'sitSuccessNextRound'];
/** Ten seconds after an answer, which was under way for one. */
const LONGEST_BLOCK_MS = 11_000;
/** When the answer was lost with its link, the books are asked for a minute, perhaps only from the next hand on. */
const LONGEST_DOUBT_MS = 120_000;
const LONGEST_TOP_UP_MS = 5_000;
const TOP_UP_NOTICE = /^(Pool )?reload /i;

/** One, or several in a row. */
interface TopUps {
  readonly count: number;
  readonly sentAt: number;
  readonly noticesBefore: number;
}

/** Sees whether the player can buy a seat when nothing is open at the server, and reads what becomes of his top-ups. */
export class MoneyWatch {
  /** When he has bought something, or heard what came of it. */
  private busyAt = -Infinity;
  private isToppingUp = false;
  private blockedSince = Infinity;
  private topUps: TopUps | null = null;

  constructor(private readonly visit: OrdinaryVisit) {}

  note({ data, direction, event }: Frame): void {
    const { client, now } = this.visit;
    const isOutcome = this.isToppingUp && event === 'balanceUpdateResult' && data.status !== 'pending';
    if (purchases.includes(event) || seatAnswers.includes(event) || isOutcome) this.busyAt = now;
    if (isOutcome) this.isToppingUp = false;
    if (event !== 'balanceUpdate' || direction !== 'toServer') return;
    this.isToppingUp = true;
    const { count, noticesBefore } = this.topUps ?? { count: 0, noticesBefore: client.notices.length };
    this.topUps = { count: count + 1, noticesBefore, sentAt: now };
  }

  look(): void {
    const { client, now, room, userId } = this.visit;
    if (this.topUps && now - this.topUps.sentAt > LONGEST_TOP_UP_MS) this.judgeTopUps(this.topUps);
    const isQueued = room.book.get(userId).records.some(({ participationState }) => participationState === 'queued');
    const isBlocked = client.handler.isCashQuickJoinFundingBlocked();
    // Unless the answer was lost with its link.
    const isToppingUp = this.isToppingUp && this.visit.hasHeardAllSince(this.busyAt);
    if (isQueued || isToppingUp || !getCashFundingNotice(client.model.getState(), isBlocked)) this.endBlock();
    else this.blockedSince = Math.min(this.blockedSince, now);
  }

  /** Also when the evening is over. */
  endBlock(): void {
    const { now, page } = this.visit;
    const blockedMs = Math.min(now - Math.max(this.blockedSince, this.busyAt), page.presentMs);
    const limitMs = this.visit.hasHeardAllSince(this.busyAt) ? LONGEST_BLOCK_MS : LONGEST_DOUBT_MS;
    if (blockedMs > limitMs) this.visit.complain('could not buy', `for ${Math.round(blockedMs / 1_000)} s`);
    this.blockedSince = Infinity;
  }

  private judgeTopUps({ count, noticesBefore, sentAt }: TopUps): void {
    const { client } = this.visit;
    this.topUps = null;
    if (!this.visit.hasHeardAllSince(sentAt)) return;
    const told = client.notices.slice(noticesBefore).filter(({ message }) => TOP_UP_NOTICE.test(message)).length;
    if (told < count) this.visit.complain('read nothing', 'a top-up');
    if (told > count) this.visit.complain('read it twice', 'a top-up');
  }
}
