import { launchBrowser } from '../browser/support/browser';
import { ScriptedServer } from '../browser/support/ScriptedServer';
import { ScriptedTable } from '../browser/support/ScriptedTable';
import { MainThread } from './MainThread';
import type { Measure } from './Measure';

const BURSTS = [500, 1000];
/** The longest that a task may be before the player feels it. */
const LONG_TASK_MS = 50;
const LONGEST_WAIT_MS = 500;
/** Until the notices that gave way to others have left the screen. */
const LEAVING_MS = 500;
const PATIENCE_MS = 300_000;

/** Many notices from the server at once, of which only the last few are read. */
export async function measureNotices(): Promise<Measure[]> {
  const server = await ScriptedServer.start();
  const browser = await launchBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
    await new ScriptedTable(server).open(context);
    const page = context.pages()[0]!;
    const results: Measure[] = [];
    for (const count of BURSTS) {
      let waited = 0;
      const work = await MainThread.watch(browser, page, async () => {
        const start = performance.now();
        for (let number = 1; number <= count; number += 1) {
          server.send('app', 'message', { message: `Notice ${number} of ${count}`, type: 'SYSTEM_INFO' });
        }
        await page.getByText(`Notice ${count} of ${count}`).waitFor({ timeout: PATIENCE_MS });
        waited = performance.now() - start;
        await page.waitForTimeout(LEAVING_MS);
      });
      results.push(
        { name: `${count} notices at once: longest task`, figure: work.longestTask, limit: LONG_TASK_MS, unit: 'ms' },
        { name: `${count} notices at once: the last is shown after`, figure: waited, limit: LONGEST_WAIT_MS, unit: 'ms' },
      );
    }
    return results;
  } finally {
    await browser.close();
    await server.close();
  }
}
