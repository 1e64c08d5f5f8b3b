import type { Browser, Page } from 'playwright-core';

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** For how long the thread had worked by then, and how long it worked on this, in microseconds. */
  tts?: number;
  tdur?: number;
}

const PAGE_MARK = 'the page under test';
const MICROSECONDS_PER_MS = 1000;

/**
 * What the thread did that runs a page and all its popup windows. Its times are those in which it really worked, in
 * milliseconds: while other programs have the processor they stand still.
 */
export class MainThread {
  private constructor(private readonly events: readonly TraceEvent[]) {}

  /** Watches it while `work` runs. */
  static async watch(browser: Browser, page: Page, work: () => Promise<unknown>): Promise<MainThread> {
    await browser.startTracing(page, { categories: ['-*', 'toplevel', 'blink.user_timing'] });
    await page.evaluate((name) => performance.mark(name), PAGE_MARK);
    await work();
    const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as { traceEvents: TraceEvent[] };
    const marked = traceEvents.find(({ name }) => name === PAGE_MARK);
    if (!marked) throw new Error('The page is missing in its own trace.');
    return new MainThread(traceEvents.filter(({ pid, tid }) => pid === marked.pid && tid === marked.tid));
  }

  get longestTask(): number {
    const tasks = this.events.filter(({ name }) => name === 'ThreadControllerImpl::RunTask');
    return Math.max(...tasks.map(({ tdur = 0 }) => tdur)) / MICROSECONDS_PER_MS;
  }

  /** The marks that the page set, and how long the thread had worked by then. */
  get marks(): { name: string; workedMs: number }[] {
    return this.events.map(({ name, tts = 0 }) => ({ name, workedMs: tts / MICROSECONDS_PER_MS }));
  }
}
