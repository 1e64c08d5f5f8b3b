/*
 * Starts a practice server and a browser, signs in on one page and opens each table from it in a
 * popup. The server gets a clock that can be paused: it runs from the opening until the first
 * round of play ends, and stands still between rounds. Each round ends only when the client has
 * the same state versions as the server's tables, so that what is read afterwards belongs to a
 * finished round.
 */
import type { Browser, Page } from 'playwright-core';
import { holdemTable, startPracticeServer, type PracticeServer } from '../../practice-server/index';
import type { Table } from '../../practice-server/tables/Table';
import { launchBrowser } from '../browser/support/browser';
import { markFrames } from './frameMarks';
import { PausableClock } from './PausableClock';

const SPEED = 10;
const SETTLE_MS = 2000;
const CATCH_UP_LOOK_MS = 20;
const CATCH_UP_MS = 60_000;
/** Nine of them find room on an ordinary screen. */
const TABLE_SIZE = { width: 640, height: 400 };

/** Full tables of bots, each in a window of its own. */
export class PlayedTables {
  private constructor(
    readonly browser: Browser,
    readonly page: Page,
    private readonly server: PracticeServer,
    private readonly clock: PausableClock,
  ) {}

  static async open(count: number, speed = SPEED): Promise<PlayedTables> {
    // A count of 3 gives t1, t2 and t3, which serve as both ids and names.
    const roomIds = Array.from({ length: count }, (_, index) => `t${index + 1}`);
    const tables = roomIds.map((roomId) =>
      holdemTable({ roomId, name: roomId, bots: { least: 5, most: 6 } }, 100, 200),
    );
    const clock = new PausableClock();
    const server = await startPracticeServer({ clientFolder: 'dist', seed: 'bench', speed, tables, clock });
    const browser = await launchBrowser();
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
    await markFrames(context);
    const played = new PlayedTables(browser, await context.newPage(), server, clock);
    // From here on a failure closes the browser and the server before the error goes on to the
    // caller.
    try {
      await signIn(played.page, server.url);
      // One after another, because each call takes the next new page of the context for its own
      // popup.
      for (const roomId of roomIds) await openTable(played.page, roomId);
      await played.page.waitForTimeout(SETTLE_MS);
    } catch (error) {
      await played.close();
      throw error;
    }
    return played;
  }

  /** A look for each table, by the name that it has in the menu. */
  async choose(looks: readonly string[]): Promise<void> {
    // All pages but the one that signed in are tables. There may be fewer looks than tables, but
    // not more.
    const tables = this.page
      .context()
      .pages()
      .filter((page) => page !== this.page);
    for (const [index, look] of looks.entries()) {
      await tables[index]!.getByRole('button', { name: /^Appearance/ }).click();
      await tables[index]!.getByRole('menuitemradio', { name: look, exact: true }).first().click();
    }
    if (looks.length > 0) await this.page.waitForTimeout(SETTLE_MS);
  }

  get handsPlayed(): number {
    return this.tables.reduce((sum, table) => sum + table.handsPlayed, 0);
  }

  /** Lets the tables play for a while, and then wait until the client shows how they stand. */
  async play(durationMs: number): Promise<void> {
    this.clock.resume();
    await this.page.waitForTimeout(durationMs);
    // Paused before the versions are read: if a table played on, the client could pass the
    // expected number, and the exact comparison would fail until the timeout.
    this.clock.pause();
    const versions = this.tables.map(({ settings, feed }) => [settings.roomId, feed.stateVersion] as const);
    await this.page.waitForFunction(
      (expected) =>
        expected.every(([id, version]) => window.interactionHandler!.getRoomState(id)?.stateVersion === version),
      versions,
      { polling: CATCH_UP_LOOK_MS, timeout: CATCH_UP_MS },
    );
  }

  private get tables(): Table[] {
    return [...this.server.room.tables.values()].map(({ table }) => table);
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
  // Filling the password has left the focus in its field, so Enter is pressed there.
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
}

async function openTable(page: Page, roomId: string): Promise<void> {
  // Listens before the room is joined, or the popup's event could pass unnoticed.
  const opening = page.context().waitForEvent('page');
  await page.evaluate((id) => window.interactionHandler!.joinRoom(id), roomId);
  const popup = await opening;
  await popup.setViewportSize(TABLE_SIZE);
  await popup.locator('[data-game-room-view-mode]').waitFor({ state: 'attached' });
}
