import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { launchBrowser } from './support/browser';
import { LaterBuild } from './support/LaterBuild';
import { ScriptedServer } from './support/ScriptedServer';

let browser: Browser;
let context: BrowserContext;
let server: ScriptedServer;
let page: Page;

beforeAll(async () => {
  browser = await launchBrowser();
});
afterAll(() => browser.close());

beforeEach(async () => {
  server = await ScriptedServer.start();
  context = await browser.newContext({ serviceWorkers: 'allow' });
  page = await context.newPage();
  await page.goto(server.url);
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null);
});
afterEach(async () => {
  await context.close();
  await server.close();
});

const getProgram = (target: Page) =>
  target.evaluate(() => /main-[\w-]+\.js/.exec(document.head.innerHTML)?.[0]).catch(() => undefined);
const getWorkers = () =>
  page.evaluate(async () => (await navigator.serviceWorker.getRegistrations()).map(({ active }) => active?.scriptURL));

test('the page starts without a network after one visit, and goes on when it is back', async () => {
  await context.setOffline(true);
  await page.goto(`${server.url}lobby/cash?from=mail`);
  await page.getByText('Reconnecting automatically').waitFor();
  expect(page.url()).toBe(`${server.url}?from=mail`);
  await expect.poll(() => page.evaluate(() => document.querySelector('img')?.naturalWidth)).toBeGreaterThan(0);
  await context.setOffline(false);
  await page.locator('#username').waitFor();
});

test.each([
  { name: 'its worker brings the new build', broken: [] },
  { name: 'the worker’s script is gone', broken: ['/sw.js'] },
  { name: 'a file that the worker needs is missing', broken: ['assets/AboutModal'] },
])('a page opened after a release starts anew with it: $name', async ({ broken }) => {
  server.laterBuild = new LaterBuild('second');
  for (const file of broken) server.breakFiles(file);
  const other = await context.newPage();
  await other.goto(server.url);
  await expect.poll(() => getProgram(other)).toBe('main-second.js');
  await other.locator('#username').waitFor();
  await other.waitForTimeout(1500);
  expect(await getProgram(other)).toBe('main-second.js');
  console.log(await getWorkers());
});
