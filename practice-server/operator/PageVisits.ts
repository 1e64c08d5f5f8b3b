import { createToken } from '../accounts/secrets';
import type { Clock } from '../ground/clock';
import { MOST_PAGE_VISITS } from '../ground/limits';

export const pageNames = ['account', 'cashier', 'chat', 'replays', 'wheel'] as const;
export type PageName = (typeof pageNames)[number];

export interface PageVisit {
  readonly id: string;
  readonly page: PageName;
  readonly userId: string;
  /** Milliseconds since the epoch. */
  readonly expiresAt: number;
}

export const PAGES_PATH = '/site/pages/';
export const VISIT_PARAMETER = 'visit';
const VISIT_MS = 3_600_000;

export function getPagePath({ id, page }: PageVisit): string {
  return `${PAGES_PATH}${page}?${VISIT_PARAMETER}=${id}`;
}

/** Who may see which of the operator's pages. The id of a visit opens that one page, and nothing else of the account. */
export class PageVisits {
  static readonly seconds = VISIT_MS / 1000;

  private readonly visits = new Map<string, PageVisit>();

  constructor(private readonly clock: Clock) {}

  open(page: PageName, userId: string): PageVisit {
    const now = this.clock.now();
    for (const [id, { expiresAt }] of this.visits) if (expiresAt < now) this.visits.delete(id);
    const own = [...this.visits.values()].filter((visit) => visit.userId === userId);
    if (own.length >= MOST_PAGE_VISITS) this.visits.delete(own[0]!.id);
    const visit: PageVisit = { id: createToken(), page, userId, expiresAt: now + VISIT_MS };
    this.visits.set(visit.id, visit);
    return visit;
  }

  /** The player has signed out. His pages may still stand open on the screen, for whoever comes next. */
  closeAll(userId: string): void {
    for (const visit of this.visits.values()) if (visit.userId === userId) this.visits.delete(visit.id);
  }

  find(page: PageName, id: string): PageVisit | undefined {
    const visit = this.visits.get(id);
    return visit?.page === page && visit.expiresAt >= this.clock.now() ? visit : undefined;
  }
}
