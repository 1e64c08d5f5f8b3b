/*
 * Keeps a list of issues on the page's window and prints some of them to the console. Each logged
 * issue is added and the list trimmed before it is decided whether a line is printed, so an issue
 * that stays silent can still be looked up. The console commands work on that same list. The list
 * belongs to the page, but the times of the last prints belong to one log.
 */
import { serverClock } from '../../core/ServerClock';
import { findByName } from '../../protocol/values';
import { attempt } from './attempt';
import type { DetachedDiagnostics } from './pageGlobals';

export interface DetachedIssue {
  /** Milliseconds since the epoch. */
  ts: number;
  event: string;
  data?: Record<string, unknown>;
}

type IssueLevel = 'warn' | 'error';

const MOST_ISSUES = 100;

/** The others are only kept, unless the page asks for all. */
const detachedIssueConsoleEvents = new Set(['popup_blocked', 'fallback_timeout', 'join_failed', 'focus_failed']);

/** The least time between two lines about the same table. */
const detachedIssueThrottleMs = {
  reserve_failed: 2000,
  popup_blocked: 2000,
  fallback_to_main_view: 2000,
  fallback_timeout: 5000,
  focus_failed: 2000,
};

/** Everything that went wrong with the tables' windows, for whoever has to find out why. */
export class DetachedIssueLog {
  /**
   * By event and table, as in "popup_blocked:a", or by the event alone when no table is named.
   * Only printed lines set a time, so issues that are held back don't lengthen the wait.
   */
  private readonly lastPrints = new Map<string, number>();

  constructor(
    private readonly page: Window,
    private readonly now: () => number = () => serverClock.now(),
  ) {}

  readonly logDetachedIssue = (event: string, data?: Record<string, unknown>, level: IssueLevel = 'warn'): void => {
    attempt(() => {
      const issues = this.getIssues();
      issues.push({ ts: this.now(), event, data });
      // Drops the oldest: with 101 issues one goes from the front. Below 100 the count is
      // negative, and splice then removes nothing.
      issues.splice(0, issues.length - MOST_ISSUES);
      if (this.isPrinted(event, data, level)) console[level](`[vlmDetached] ${event}`, data ?? {});
    });
  };

  readonly installDetachedDiagnostics = (): void => {
    // Commands that the page already has stay in place.
    attempt(() => (this.page.vlmDetached ??= this.createDiagnostics()));
  };

  private getIssues(): DetachedIssue[] {
    // When the page's list can't be had, the issue goes into an array that nobody keeps, and the
    // caller needn't care.
    return attempt(() => (this.page.__VLM_DETACHED_ISSUES ??= [])) ?? [];
  }

  private isPrinted(event: string, data: Record<string, unknown> | undefined, level: IssueLevel): boolean {
    // This comes first, so an event that isn't shown sets no print time, and errors must pass it
    // too.
    if (!detachedIssueConsoleEvents.has(event) && this.page.__VLM_POPUP_DEBUG !== true) return false;
    if (level === 'error') return true;
    const key = typeof data?.roomId === 'string' && data.roomId ? `${event}:${data.roomId}` : event;
    const now = this.now();
    const last = this.lastPrints.get(key);
    // A popup_blocked printed at 0 holds back one at 1999 but not one at 2000. An event without a
    // time of its own gets 0 and isn't held back.
    if (last !== undefined && now - last < (findByName(detachedIssueThrottleMs, event) ?? 0)) return false;
    this.lastPrints.set(key, now);
    return true;
  }

  private createDiagnostics(): DetachedDiagnostics {
    return {
      help: () => {
        console.log('vlmDetached commands:');
        console.log('- vlmDetached.getIssues()');
        console.log('- vlmDetached.clearIssues()');
        console.log('- vlmDetached.dumpIssues()');
        return true;
      },
      // A copy of the list, so that issues logged later don't appear in what the caller holds.
      getIssues: () => [...this.getIssues()],
      clearIssues: () => {
        // Empties the array itself, because the page's global refers to the same one.
        this.getIssues().length = 0;
        return true;
      },
      dumpIssues: () => {
        const text = JSON.stringify(this.getIssues(), null, 2);
        console.log(text);
        return text;
      },
    };
  }
}
