/*
 * Takes one player on a telephone through buying a place in a tournament and giving it back,
 * against the practice server and in a real browser. The page is driven by taps, while the wallet
 * is read straight from the server's book, so that each sum is checked where it is kept. Browser
 * and server are started once for the file, and the browser is closed before the server stops.
 */
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { eveningProgramme } from '../../practice-server/tournaments/programme';
import { launchBrowser, telephone } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'thumb', tables: 0, tournaments: eveningProgramme });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

test('on a telephone: from the list of tournaments into one, through its lobby, and out again', async () => {
  const context = await browser.newContext({ viewport: { width: 360, height: 640 }, ...telephone });
  const page = await context.newPage();
  // Looks the account up at each call, so it gives the present sum. It throws if the book has no
  // such player.
  const getWallet = () => server.room.book.find(({ username }) => username === 'thumb')!.wallet;
  await page.goto(server.url);
  await page.locator('#username').fill('thumb');
  await page.locator('#password').fill('secret');
  await page.getByRole('button', { name: 'Login' }).tap();
  await page.getByRole('navigation', { name: 'Lobbies' }).getByText('Tourneys').tap();

  await page.getByRole('button', { name: 'Filters', exact: true }).tap();
  await page.getByLabel('Search tournaments').fill('the summit');
  // Late in the day those that are over would fill the first page.
  await page.getByRole('button', { name: 'Registration', exact: true }).tap();
  await page.getByRole('button', { name: 'Filters', exact: true }).last().tap();
  const name = page.getByRole('button', { name: 'The Summit', exact: true });
  // The anchors keep out longer names such as 'Registered'. 'Unregister' counts as well, so that
  // the row can still be found once the place is bought.
  const isOpen = page.getByRole('button', { name: /^(Register|Unregister)$/ });
  const row = page.getByRole('listitem').filter({ has: name }).filter({ has: isOpen }).first();

  // Two taps in a row buy one place, and don't open the lobby.
  const register = row.getByRole('button', { name: 'Register', exact: true });
  const nextPage = page.getByRole('button', { name: 'Next tournaments' });
  // In the evening those that are over fill the first page.
  const findRow = async (): Promise<boolean> => {
    if (await register.count()) return true;
    // Goes one page forward and reports false, which leaves the new page until the next poll to be
    // drawn.
    if (await nextPage.isEnabled()) await nextPage.tap();
    return false;
  };
  await expect.poll(findRow, { interval: 1000 }).toBe(true);
  // A list that has just come takes no tap.
  await register.tap({ trial: true });
  // Measured once, since the button may change after the first tap. Both taps go to the same point
  // without waiting for any element.
  const { x, y, width, height } = (await register.boundingBox())!;
  for (let tap = 0; tap < 2; tap += 1) await page.touchscreen.tap(x + width / 2, y + height / 2);
  await row.getByText('Registered').waitFor();
  // One place costs 5,500: 100,000 - 5,500 = 94,500. A second purchase would have left 89,000.
  expect(getWallet()).toBe(94_500);
  expect(await page.getByRole('dialog').count()).toBe(0);

  await row.getByText('The Summit').tap();
  const lobby = page.getByRole('dialog', { name: 'The Summit' });
  await lobby.getByRole('button', { name: 'Unregister' }).tap();
  // The name must be exact, because 'Unregister' contains 'register' and would match too.
  await lobby.getByRole('button', { name: 'Register', exact: true }).waitFor();
  expect(getWallet()).toBe(100_000);
});
