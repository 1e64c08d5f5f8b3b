/*
 * Drives a browser against a scripted server to see how a page with a service worker starts
 * offline, after a release, and when its kept files are broken or gone. One browser serves the
 * whole run, while each test gets its own server and context, so nothing kept in one test reaches
 * the next. The setup leaves `page` on the first build and already controlled by its worker. The
 * tests then change what the server has or whether it can be reached, reload or open pages, and
 * tell the builds apart by the script names in the document's head.
 */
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
  // The first load comes from the server, and the worker takes control later. A test that went
  // offline or reloaded before that would pass the worker by.
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null);
});
afterEach(async () => {
  await context.close();
  await server.close();
});

/**
 * Gives undefined when the evaluation fails, as it does during a navigation. A poll for true then
 * goes on through a reload, and a check for false doesn't take a page in between for the old
 * build.
 */
const isLaterBuild = (target: Page) =>
  target.evaluate(() => document.head.innerHTML.includes('-later.js')).catch(() => undefined);

/** The worker asks the server while the page starts, and goes when that has another build, or not all files. */
async function waitForWorkerToGo(visit = page): Promise<void> {
  // Asks for the registration and not for `controller`, since an unregistered worker still
  // controls the page that it has until that page is left.
  const isThere = () => visit.evaluate(async () => (await navigator.serviceWorker.getRegistration()) !== undefined);
  await expect.poll(isThere).toBe(false);
}

/** What came before there was a worker to keep it, which asks for it a moment later. */
const areLogoAndTextsKept = () =>
  page.evaluate(async () => {
    // The names come from what this page has fetched, so they fit whatever language it chose.
    // `caches.match` gives undefined for a file that no cache has, which makes the result false.
    const texts = performance.getEntriesByType('resource').filter(({ name }) => name.includes('/locales/'));
    const kept = await Promise.all(
      ['/images/logo.svg', ...texts.map(({ name }) => name)].map((name) => caches.match(name)),
    );
    return kept.every(Boolean);
  });

test('the page starts without a network after one visit, and goes on when it is back', async () => {
  await expect.poll(areLogoAndTextsKept).toBe(true);
  await context.setOffline(true);
  // This address was never visited, so the kept page has to answer for it. The path is dropped and
  // the query stays: `lobby/cash?from=mail` ends as `?from=mail`.
  await page.goto(`${server.url}lobby/cash?from=mail`);
  await page.getByText('Reconnecting automatically').waitFor();
  expect(page.url()).toBe(`${server.url}?from=mail`);
  await context.setOffline(false);
  await page.locator('#username').waitFor();
});

test('a worker comes although the browser keeps a page in place of a file', async () => {
  // The context from the setup already has a worker. A new one lets this visit go through the
  // first installation while the file is broken.
  const visitor = await browser.newContext({ serviceWorkers: 'allow' });
  const visit = await visitor.newPage();
  server.breakFiles('assets/AboutModal', 'page');
  const asked = visitor.waitForEvent('response', (response) => response.url().includes('assets/AboutModal'));
  await visit.goto(server.url);
  await asked;
  await waitForWorkerToGo(visit);
  server.mendFiles();
  await visit.reload();
  // One that comes just as the page starts anew only takes the next.
  await visit.waitForFunction(() => navigator.serviceWorker.ready);
  await visitor.close();
});

test.each([
  { name: 'its worker brings it', broken: [] },
  { name: 'the worker’s script is gone', broken: ['/sw.js'] },
  { name: 'a file that the worker needs is missing', broken: ['assets/AboutModal'] },
])('a page opened after a release becomes the new build: $name', async ({ broken }) => {
  server.laterBuild = new LaterBuild();
  for (const file of broken) server.breakFiles(file);
  const other = await context.newPage();
  await other.goto(server.url);
  // The worker may still answer with the old page first, hence a poll. The form is awaited only
  // afterwards, as the old build has one too.
  await expect.poll(() => isLaterBuild(other)).toBe(true);
  await other.locator('#username').waitFor();
  // `page` was open before the release and isn't reloaded here, so it has to stay as it was.
  expect(await isLaterBuild(page)).toBe(false);
});

test('a kept page that can’t start goes when there is another build, even without a new worker', async () => {
  await page.evaluate(async () => {
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      const programs = (await cache.keys()).filter(({ url }) => url.includes('assets/main-') && url.endsWith('.js'));
      // The script throws as soon as it runs, so the kept page loads but can't start. A response
      // body can be used only once, hence a new one for each `put`.
      const broken = () => new Response('throw 0', { headers: { 'Content-Type': 'text/javascript' } });
      await Promise.all(programs.map((program) => cache.put(program, broken())));
    }
  });
  server.laterBuild = new LaterBuild();
  // Without this script no new worker can replace the kept files, so the old one has to leave by
  // itself.
  server.breakFiles('/sw.js');
  await page.reload();
  // The first reload still gets the broken kept page. The worker goes during that visit, and only
  // the next reload reaches the server.
  expect(await isLaterBuild(page)).toBe(false);
  await waitForWorkerToGo();
  await page.reload();
  await page.locator('#username').waitFor();
});

test('a page whose kept files are gone comes from the server, and is kept anew', async () => {
  const countKept = () =>
    page.evaluate(async () => {
      const name = (await caches.keys()).find((key) => key.includes('precache'));
      return name ? (await (await caches.open(name)).keys()).length : 0;
    });
  const all = await countKept();
  await page.evaluate(async () => {
    for (const name of await caches.keys()) {
      const cache = await caches.open(name);
      // The kept page itself stays, so the worker has an `index.html` whose files are gone.
      const files = (await cache.keys()).filter(({ url }) => !url.includes('index.html'));
      await Promise.all(files.map((file) => cache.delete(file)));
    }
  });
  const browserStore = await context.newCDPSession(page);
  // The browser's HTTP cache is separate from the worker's caches and could still supply the
  // deleted files.
  await browserStore.send('Network.clearBrowserCache');
  await context.setOffline(true);
  // The browser says so itself then, and looks for the network, which an empty page wouldn't.
  await expect(page.reload()).rejects.toThrow('ERR_FAILED');
  await context.setOffline(false);
  await page.goto(server.url);
  await page.locator('#username').waitFor();
  // The files are kept after the page has started, so the count is polled until it is back at its
  // first value.
  await expect.poll(countKept).toBe(all);
  await expect.poll(areLogoAndTextsKept).toBe(true);
  await context.setOffline(true);
  await page.reload();
  await page.getByText('Reconnecting automatically').waitFor();
});

test('another program in the place of this one isn’t hidden by the kept page', async () => {
  const rewrite = () => '<title>Another program</title>';
  server.laterBuild = Object.assign(new LaterBuild(), { rewrite });
  await page.reload();
  // This reload is still answered by the kept page. Its worker then finds something else on the
  // server and goes, which leaves the second reload to the server.
  await page.locator('#username').waitFor();
  await waitForWorkerToGo();
  await page.reload();
  expect(await page.title()).toBe('Another program');
});

test('a kept page stays while a new build is still being copied to the server', async () => {
  server.laterBuild = new LaterBuild();
  server.breakFiles('assets/main-');
  // What the first reload sets off in the worker may show only at the next one, so a single visit
  // would prove too little.
  for (let visit = 1; visit <= 2; visit += 1) {
    await page.reload();
    await page.waitForTimeout(1500);
    await page.locator('#username').waitFor();
    expect(await isLaterBuild(page)).toBe(false);
  }
  server.mendFiles();
  await page.reload();
  await expect.poll(() => isLaterBuild(page)).toBe(true);
});

test('a page that was open before a release says so when it misses a file, and becomes the new build', async () => {
  server.laterBuild = new LaterBuild();
  // The menu's file is fetched when the menu is opened, and the server no longer has the one that
  // this build names.
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByText('A new version is ready.').waitFor();
  await page.keyboard.press('Escape');
  await expect.poll(() => isLaterBuild(page)).toBe(true);
  await page.locator('#username').waitFor();
});

test('a page whose server was away for a release comes back as the new build', async () => {
  // The field has the focus but no text, which must not hold the new build back.
  await page.locator('#username').click();
  server.refuseConnections();
  await page.getByText('Reconnecting automatically').waitFor();
  server.laterBuild = new LaterBuild();
  server.acceptConnections();
  await expect.poll(() => isLaterBuild(page)).toBe(true);
  await page.locator('#username').waitFor();
});

test('a page doesn’t go to and fro while servers of two builds answer by turns', async () => {
  server.laterBuild = new LaterBuild();
  await page.reload();
  await expect.poll(() => isLaterBuild(page)).toBe(true);
  await page.locator('#username').waitFor();
  server.laterBuild = null;
  let loads = 0;
  page.on('load', () => (loads += 1));
  await page.reload();
  await page.waitForTimeout(3000);
  // The listener was added just before the reload, which counts as the one load. Another start
  // within the three seconds would make it 2.
  expect(loads).toBe(1);
});

test('the server itself answers for replays, texts and the operator’s pages', async () => {
  for (const path of ['hand-replay.html?channel=c1', 'locales/en/common.json']) {
    const response = await page.goto(server.url + path);
    expect(response!.fromServiceWorker(), path).toBe(false);
  }
  // This one has no such pages.
  await expect(page.goto(`${server.url}site/account`)).rejects.toThrow('ERR_HTTP_RESPONSE_CODE_FAILURE');
});
