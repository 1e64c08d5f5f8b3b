/*
 * Plays one session on an emulated telephone: login, a seat from Quick Join, one action in
 * landscape, and leaving. The practice server runs in the test's own process, so its book can be
 * read directly and compared with the balance held in the client.
 */
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { planPools } from '../../practice-server/pools/defaultPools';
import { launchBrowser, telephone } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'thumb', speed: 5, tables: planPools() });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

test('an evening on a telephone: one tap to a seat, a hand on a turned screen, and the money back', async () => {
  const context = await browser.newContext({ viewport: { width: 360, height: 640 }, ...telephone });
  const page = await context.newPage();
  // A name given as a string also matches as part of a longer one, and an action on several
  // matches throws; the last in document order is taken.
  const tap = (name: string | RegExp) => page.getByRole('button', { name }).last().tap();
  const getAccount = () => server.room.book.find(({ username }) => username === 'thumb')!;

  await page.goto(server.url);
  await page.locator('#username').tap();
  await page.keyboard.type('thumb');
  await page.locator('#password').tap();
  await page.keyboard.type('secret');
  await tap('Login');

  await tap('Poker');
  await page.getByRole('heading', { name: "Hold'em: Tables" }).waitFor();
  await tap('Home');
  await tap('Open Quick Join');
  await tap('Quick Join AoF');
  await page.getByRole('button', { name: 'Join pool' }).waitFor();
  await page.goBack();
  await tap('Quick Join AoF');
  await tap(/^Ante 0.25 USD/);
  await tap(/^Join pool/);
  await page.getByText('thumb (You)').waitFor();
  // The book counts in cents: 99,500 is $995.00.
  expect(getAccount().wallet).toBe(99_500);

  await page.setViewportSize({ width: 640, height: 360 });
  const choice = page.locator('[data-control-mode="turn-action"]').getByRole('button', { name: 'Fold' });
  await choice.tap();
  await choice.waitFor({ state: 'detached' });

  await tap('Open table menu');
  await tap('Leave this table');
  await tap('Leave Room');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
  // The wallet below is read once as the expected value, so the stay must have ended first.
  await expect.poll(() => getAccount().stays.length).toBe(0);
  const readMoney = () => page.evaluate(() => window.interactionHandler!.model.getState().user.balance);
  // Rounding removes floating-point remainders: 1.1 * 100 gives 110.00000000000001.
  await expect.poll(async () => Math.round((await readMoney()) * 100)).toBe(getAccount().wallet);
});
