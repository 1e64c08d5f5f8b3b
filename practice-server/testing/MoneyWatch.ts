import { getCashFundingNotice } from '../../src/cash/vocabulary/fundingNotice';
import type { Frame } from '../links/FaultScript';
import type { OrdinaryVisit } from './OrdinaryVisit';

const purchases: readonly string[] = ['sit', 'balanceUpdate', 'quickJoin'];
const seatAnswers: readonly string[] = ['sitFailed', 'sitFailedNoMoney', 'sitSuccessful', 'sitSuccessNextRound'];
const lastWords: readonly string[] = ['completed', 'rejected'];
/** Ten seconds after an answer, which was under way for one. */
const LONGEST_BLOCK_MS = 11_000;
/** When the answer was lost with its link, the books are asked for a minute, perhaps only from the next hand on. */
const LONGEST_DOUBT_MS = 120_000;
/** An answer is on its way, and he reads it. */
const READING_MS = 2_000;
const TOP_UP_NOTICE = /^(Pool )?reload /i;

/** From the moment in which he approves the chips. */
interface TopUp {
  readonly sentAt: number;
  readonly noticesBefore: number;
  /** When the server has said its last word. The chips may wait for the next hand. */
  settledAt: number;
}

/** Sees whether the player can buy a seat when nothing is open at the server, and reads what becomes of his top-ups. */
export class MoneyWatch {
  /** When he has bought something, or heard what came of it. */
  private busyAt = -Infinity;
  private blockedSince = Infinity;
  private topUp: TopUp | null = null;

  constructor(private readonly visit: OrdinaryVisit) {}

  note({ data, direction, event }: Frame): void {
    const { client, now } = this.visit;
    const isOpen = this.topUp?.settledAt === Infinity;
    const isSettled = isOpen && event === 'balanceUpdateResult' && lastWords.includes(String(data.status));
    if (purchases.includes(event) || seatAnswers.includes(event) || isSettled) this.busyAt = now;
    if (isSettled) this.topUp!.settledAt = now;
    // The dialog tells it.
    if (event === 'balanceUpdateFailed') this.topUp = null;
    if (event !== 'balanceUpdate' || direction !== 'toServer') return;
    this.judgeTopUp();
    this.topUp = { sentAt: now, noticesBefore: client.notices.length, settledAt: Infinity };
  }

  look(): void {
    const { client, now, room, userId } = this.visit;
    if (this.topUp && now - this.topUp.settledAt > READING_MS) this.judgeTopUp();
    const isQueued = room.book.get(userId).records.some(({ participationState }) => participationState === 'queued');
    // Unless its answer was lost with the link.
    const isToppingUp = this.topUp?.settledAt === Infinity && this.visit.hasHeardAllSince(this.topUp.sentAt);
    const isBlocked = client.handler.isCashQuickJoinFundingBlocked();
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

  private judgeTopUp(): void {
    const { client } = this.visit;
    const { topUp } = this;
    this.topUp = null;
    if (!topUp || topUp.settledAt === Infinity || !this.visit.hasHeardAllSince(topUp.sentAt)) return;
    const told = client.notices.slice(topUp.noticesBefore).filter(({ message }) => TOP_UP_NOTICE.test(message)).length;
    if (told === 0) this.visit.complain('read nothing', 'a top-up');
    if (told > 1) this.visit.complain('read it twice', 'a top-up');
  }
}
