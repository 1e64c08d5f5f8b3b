import { launchBrowser } from '../browser/support/browser';
import { ScriptedServer } from '../browser/support/ScriptedServer';
import { ScriptedTable } from '../browser/support/ScriptedTable';
import { measureInMoves, playChessBeside } from './chessBoard';
import { MainThread } from './MainThread';
import type { Measure } from './Measure';

const BURSTS = [500, 1000];
const ROUNDS = 5;
/**
 * In moves. The longer a burst is under way, the more often its newest notices are drawn: from 0.08 to 0.31 moves for
 * each were measured. It would be 1.6 if each were drawn by itself.
 */
const WORK_PER_NOTICE = 0.4;
const FIRST_SENT = 'the first notice is sent';
const LAST_SHOWN = 'the last notice is shown';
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
    await playChessBeside(page);
    const results: Measure[] = [];
    for (const count of BURSTS) {
      const rounds: MainThread[] = [];
      while (rounds.length < ROUNDS) {
        const name = (number: number): string => `Notice ${number} of ${count} in round ${rounds.length}`;
        const sendAll = async (): Promise<void> => {
          await page.evaluate((mark) => performance.mark(mark), FIRST_SENT);
          for (let number = 1; number <= count; number += 1) {
            server.send('app', 'message', { message: name(number), type: 'SYSTEM_INFO' });
          }
          await page.getByText(name(count)).waitFor({ timeout: PATIENCE_MS });
          await page.evaluate((mark) => performance.mark(mark), LAST_SHOWN);
          await page.waitForTimeout(LEAVING_MS);
        };
        rounds.push(await MainThread.watch(browser, page, sendAll));
      }
      results.push(
        measureInMoves(`${count} notices at once: longest task`, 8.5, rounds, ({ longestTask }) => longestTask),
        measureInMoves(
          `${count} notices at once: work until the last is shown`,
          count * WORK_PER_NOTICE,
          rounds,
          measureWork,
        ),
      );
    }
    return results;
  } finally {
    await browser.close();
    await server.close();
  }
}

function measureWork({ marks }: MainThread): number {
  const workedUntil = (mark: string): number => marks.find(({ name }) => name === mark)!.workedMs;
  return workedUntil(LAST_SHOWN) - workedUntil(FIRST_SENT);
}
