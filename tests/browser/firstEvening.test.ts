/*
 * Plays a newcomer's whole evening in a real browser against the practice server, and compares the
 * money on both sides at the end. One context holds two windows: main, where he signs in and whose
 * client state is read, and the table's window, where the buttons are pressed. The browser reaches
 * the server through a link that the test can cut and mend. The steps build on one another in one
 * long test, and playHands fills the time between them.
 */
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { BreakableLink } from './support/BreakableLink';
import { launchBrowser } from './support/browser';

const HANDS = 20;

let browser: Browser;
let server: PracticeServer;
let link: BreakableLink;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'first evening', speed: 10 });
  link = await BreakableLink.to(server.url);
});
afterAll(async () => {
  await browser.close();
  await link.close();
  await server.stop();
});

/** The table's window: another one after each reload of the page. */
function tableWindow(context: BrowserContext, main: Page): Page | undefined {
  return context.pages().find((page) => page !== main && !page.isClosed());
}

async function waitForTable(context: BrowserContext, main: Page): Promise<Page> {
  await expect.poll(() => tableWindow(context, main)).toBeTruthy();
  const table = tableWindow(context, main)!;
  await table.getByRole('button', { name: 'Game Info' }).waitFor();
  return table;
}

/** Checks or folds, as a careful beginner does, until that many hands are over. */
async function playHands(context: BrowserContext, main: Page, count: number): Promise<void> {
  const hands = new Set<string>();
  // The hand under way at the start counts as seen but not as over, so one id more than count is
  // needed: for 20 hands the loop ends when the 21st id shows up.
  while (hands.size <= count) {
    const table = tableWindow(context, main);
    // The state is read in the main window, since the table's window may be missing for a while
    // between two looks.
    const hand = await main.evaluate(() => {
      const handler = window.interactionHandler!;
      const room = handler.getRoomState(handler.getJoinedRoomIds()[0] ?? '');
      return room && { id: room.handId, canAct: room.availableActions !== null };
    });
    if (hand) hands.add(hand.id);
    if (table && hand?.canAct) {
      const action = table.getByRole('button', { name: /^(Check|Fold)$/ }).last();
      // The hand may have moved on between the look and the click, so a click that fails within
      // its second is dropped and the next round looks again.
      await action.click({ timeout: 1000 }).catch(() => {});
    }
    await main.waitForTimeout(100);
  }
}

const readMoney = async (page: Page): Promise<number> =>
  page.evaluate(() => window.interactionHandler!.model.getState().user.balance);

test('a first evening: a seat, twenty hands, a reload, a lost link, and the money is right to the cent', async () => {
  const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
  const main = await context.newPage();
  const errors: string[] = [];
  context.on('page', (page) => page.on('pageerror', (error) => errors.push(error.message)));

  await main.goto(link.url);
  await main.fill('#username', 'newcomer');
  await main.fill('#password', 'secret');
  await main.keyboard.press('Enter');
  await main.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
  await main
    .getByRole('row', { name: /Harbour/ })
    .getByRole('button', { name: 'Open Table' })
    .click();
  let table = await waitForTable(context, main);
  await table.getByText('Sit Here').first().click();
  await table.getByRole('button', { name: 'Play', exact: true }).click();
  // A balance below 1000 shows that the buy-in has been taken, which is awaited before hands are
  // counted.
  await expect.poll(() => readMoney(main)).toBeLessThan(1000);

  await playHands(context, main, HANDS);

  await main.reload();
  await waitForTable(context, main);
  await playHands(context, main, 1);

  link.cut();
  await main.getByText('Reconnecting automatically').waitFor();
  await main.waitForTimeout(10_000);
  link.mend();
  // The reload replaced the window that this variable stood for, and the buttons pressed below
  // need the present one.
  table = await waitForTable(context, main);
  await playHands(context, main, 1);

  await table.getByRole('button', { name: 'Leave this table' }).click();
  await table.getByRole('button', { name: 'Leave Room' }).click();
  const joinedTables = () => main.evaluate(() => window.interactionHandler!.getJoinedRoomIds());
  await expect.poll(joinedTables).toEqual([]);

  const account = server.room.book.find(({ username }) => username === 'newcomer')!;
  expect(account.stays).toEqual([]);
  // The client keeps whole units with fractions, the server's book cents. Rounding removes what
  // the multiplication adds: 19.99 * 100 gives 1998.9999999999998, which becomes 1999.
  await expect.poll(async () => Math.round((await readMoney(main)) * 100)).toBe(account.wallet);
  expect(errors).toEqual([]);
});
