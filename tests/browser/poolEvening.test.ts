/*
 * Takes one new player through a pool on the practice server, from logging in to leaving, with a
 * broken link and a restarted server on the way. What the page shows is checked against the
 * server's own book, which is read directly since both run from this test. Browser and server are
 * started once for the file, and the client comes from the dist folder, which must have been built
 * before.
 */
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { planPools } from '../../practice-server/pools/defaultPools';
import { launchBrowser } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'pools', speed: 10, tables: planPools() });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

test('one tap leads into a pool and another one out, though the link breaks and the server, too', async () => {
  const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
  const main = await context.newPage();
  await main.goto(server.url);
  await main.fill('#username', 'newcomer');
  await main.fill('#password', 'secret');
  await main.keyboard.press('Enter');

  await main.getByRole('button', { name: 'Open Quick Join' }).click();
  await main.getByRole('button', { name: 'Quick Join AoF' }).click();
  await main.getByRole('button', { name: /^Ante 0.25 USD/ }).click();
  // Planned before the click, so that it strikes this very join.
  server.faults.planned.push({ event: 'quickJoin', fault: 'cutAfter' });
  await main.getByRole('button', { name: /^Join pool/ }).click();
  const getAccount = () => server.room.book.find(({ username }) => username === 'newcomer')!;
  await expect.poll(() => getAccount().stays.length).toBe(1);
  // The wallet counts hundredths, so this is 995.00. A join repeated after the cut and charged
  // twice would leave less, and add a second stay.
  expect(getAccount().wallet).toBe(99_500);
  await expect.poll(() => context.pages().length).toBe(2);

  // Awaited from before the restart, or the new link could come unnoticed.
  const nextLink = main.waitForEvent('websocket');
  await server.restart();
  // By now the page has noticed, and puts away what was open.
  await nextLink;
  const openPanel = main.getByRole('button', { name: 'Open Quick Join' });
  // The panel may or may not have survived the reconnection, so the button is pressed only if it
  // isn't expanded.
  if ((await openPanel.getAttribute('aria-expanded')) !== 'true') await openPanel.click();
  const leave = main.getByRole('button', { name: 'Leave table' });
  await leave.click();
  await expect.poll(() => getAccount().stays.length).toBe(0);
  await leave.waitFor({ state: 'detached' });
  await expect.poll(() => context.pages().length).toBe(1);
  const shown = await main.evaluate(() => window.interactionHandler!.model.getState().user.balance);
  // The page holds the balance in whole units as a fraction; rounding removes what floating point
  // adds when it is turned into hundredths.
  expect(Math.round(shown * 100)).toBe(getAccount().wallet);
});
