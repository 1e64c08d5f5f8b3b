/*
 * Clicks the call button of a scripted table once in each of many hands, and counts the animation
 * frames until a button shows that it is busy. The counting happens in the page and ends in
 * `window.framesUntilAnswer`. The loop waits for the server to get the response and for the count
 * to arrive before it deals the next hand, so there is one entry for each turn.
 */
import { launchBrowser } from '../browser/support/browser';
import { ScriptedServer } from '../browser/support/ScriptedServer';
import { ScriptedTable } from '../browser/support/ScriptedTable';
import { percentile95, type Measure } from './Measure';

const TURNS = 30;

declare global {
  interface Window {
    framesUntilAnswer: number[];
  }
}

export async function measureTurnButton(): Promise<Measure[]> {
  const server = await ScriptedServer.start();
  const browser = await launchBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 1024, height: 640 } });
    const table = new ScriptedTable(server);
    const page = await table.open(context);
    await page.evaluate(() => {
      window.framesUntilAnswer = [];
      const countFrames = (): void => {
        let frames = 0;
        // Runs at the start of a frame, before it is painted. A button that is busy by then gives
        // 1, the limit; each further frame without one adds 1.
        const look = (): void => {
          frames += 1;
          if (document.querySelector('button[data-action-type][aria-busy]')) window.framesUntilAnswer.push(frames);
          else requestAnimationFrame(look);
        };
        requestAnimationFrame(look);
      };
      // In the capture phase the document hears of the click before the button does, so counting
      // starts ahead of the client's handlers, and none on the button can stop it.
      document.addEventListener('click', countFrames, { capture: true });
    });
    for (let turn = 1; turn <= TURNS; turn += 1) {
      table.startHand(`h${turn + 1}`, { currentTurnStartTime: new Date().toISOString() });
      table.offerTurn([
        { type: 'fold', minAmount: 0, maxAmount: 0 },
        { type: 'call', minAmount: 2, maxAmount: 2 },
      ]);
      // Buttons that stand where the last hand's stood take no click at first.
      await page
        .locator('[data-control-mode]:not([data-resting]) button[data-action-type="call"]:not([aria-busy])')
        .click();
      await server.expect('room/playerTurnResponse');
      // Before the next hand takes the answer off the screen.
      await page.waitForFunction((count) => window.framesUntilAnswer.length === count, turn);
    }
    const frames = await page.evaluate(() => window.framesUntilAnswer);
    return [{ name: 'A turn button answers within', figure: percentile95(frames), limit: 1, unit: 'frames' }];
  } finally {
    await browser.close();
    await server.close();
  }
}
