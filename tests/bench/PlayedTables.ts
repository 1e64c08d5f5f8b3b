import type { Browser, Page } from 'playwright-core';
import { holdemTable, startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser } from '../browser/support/browser';
import { markFrames } from './frameMarks';

const SPEED = 10;
const SETTLE_MS = 2000;
/** Nine of them find room on an ordinary screen. */
const TABLE_SIZE = { width: 640, height: 400 };

/** Full tables of bots, each in a window of its own. */
export class PlayedTables {
  readonly browser: Browser;
  readonly page: Page;
  private readonly server: PracticeServer;

  private constructor(browser: Browser, page: Page, server: PracticeServer) {
    this.browser = browser;
    this.page = page;
    this.server = server;
  }

  static async open(count: number, speed = SPEED): Promise<PlayedTables> {
    const roomIds = Array.from({ length: count }, (_, index) => `t${index + 1}`);
    const tables = roomIds.map((roomId) => holdemTable({ roomId, name: roomId, bots: { least: 5, most: 6 } }, 100, 200));
    const server = await startPracticeServer({ clientFolder: 'dist', seed: 'bench', speed, tables });
    const browser = await launchBrowser();
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
    await markFrames(context);
    const played = new PlayedTables(browser, await context.newPage(), server);
    try {
      await signIn(played.page, server.url);
      for (const roomId of roomIds) await openTable(played.page, roomId);
      await played.page.waitForTimeout(SETTLE_MS);
    } catch (error) {
      await played.close();
      throw error;
    }
    return played;
  }

  get handsPlayed(): number {
    return [...this.server.room.tables.values()].reduce((sum, { table }) => sum + table.handsPlayed, 0);
  }

  async close(): Promise<void> {
    await this.browser.close();
    await this.server.stop();
  }
}

export async function signIn(page: Page, url: string): Promise<void> {
  await page.goto(url);
  await page.fill('#username', 'bench');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
}

async function openTable(page: Page, roomId: string): Promise<void> {
  const opening = page.context().waitForEvent('page');
  await page.evaluate((id) => window.interactionHandler!.joinRoom(id), roomId);
  const popup = await opening;
  await popup.setViewportSize(TABLE_SIZE);
  await popup.locator('[data-game-room-view-mode]').waitFor({ state: 'attached' });
}
