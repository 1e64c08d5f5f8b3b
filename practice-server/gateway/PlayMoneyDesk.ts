/*
 * Gives play money to players who come with a visit id. invite makes the id, renderOffer shows the
 * page with the button, and give pays out and uses the id up. Visits live in memory only, so a
 * restart ends them all.
 */
import { createToken } from '../accounts/secrets';
import type { CashBook } from '../accounts/CashBook';
import type { Clock } from '../clock';
import { escapeHtml, renderPage } from './page';

const GIFT_CENTS = 100_000;
const VISIT_MS = 600_000;

interface Visit {
  readonly userId: string;
  readonly expiresAt: number;
}

const visitOverPage = renderPage('This visit is over', 'Press the deposit button once more.');

/** What stands here in place of the operator's cashier: whoever comes through the client gets new play money. */
export class PlayMoneyDesk {
  static readonly path = '/site/play-money';
  static readonly visitSeconds = VISIT_MS / 1000;

  private readonly cash: CashBook;
  private readonly clock: Clock;
  /** Each is good for one gift. */
  private readonly visits = new Map<string, Visit>();

  constructor(cash: CashBook, clock: Clock) {
    this.cash = cash;
    this.clock = clock;
  }

  /** The id under which the player may come. */
  invite(userId: string): string {
    const now = this.clock.now();
    // Ids that nobody used would otherwise stay in the map, as only give removes one elsewhere.
    for (const [id, visit] of this.visits) if (visit.expiresAt < now) this.visits.delete(id);
    const visitId = createToken();
    this.visits.set(visitId, { userId, expiresAt: now + VISIT_MS });
    return visitId;
  }

  renderOffer(visitId: string): string {
    // Looking doesn't use the visit up, so the page can be loaded again until the gift is taken.
    if (!this.findVisit(visitId)) return visitOverPage;
    // An address of only a query posts back to the path of the page itself.
    const action = `?visit=${escapeHtml(encodeURIComponent(visitId))}`;
    return renderPage(
      'More play money',
      'Here nobody pays for chips. Take another $1,000 and play on.',
      `<form method="post" action="${action}"><button>Take $1,000</button></form>`,
    );
  }

  give(visitId: string): string {
    const visit = this.findVisit(visitId);
    // Removed before the money is given, so pressing the button twice pays once and then shows
    // that the visit is over.
    this.visits.delete(visitId);
    if (!visit) return visitOverPage;
    this.cash.give(visit.userId, GIFT_CENTS);
    return renderPage('$1,000 is yours', 'It is in your balance already. You can close this window.');
  }

  private findVisit(visitId: string): Visit | undefined {
    const visit = this.visits.get(visitId);
    return visit && visit.expiresAt >= this.clock.now() ? visit : undefined;
  }
}
