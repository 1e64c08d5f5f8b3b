/*
 * Walks through the client in a browser from which newer functions have been removed, against a
 * practice server serving the built client. The removal is set on the context before its first
 * page exists, so the lobby and the table window both start without them. Uncaught errors from the
 * context's pages gather in one list, which must still be empty at the end.
 */
import type { Browser, BrowserContext } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'old browsers' });
  browser = await launchBrowser();
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

/** What Safari 16.4 or Firefox 115 don't have, and a library or we ourselves could reach for. */
async function forgetNewerFunctions(context: BrowserContext): Promise<void> {
  await context.addInitScript(() => {
    // The first step up from an array's iterator is the prototype of array iterators, the second
    // the one shared by all built-in iterators, where helpers such as map and take live.
    const iterators = Object.getPrototypeOf(Object.getPrototypeOf([].values()));
    const newer: [owner: object, names: string][] = [
      [URL, 'canParse parse'],
      [AbortSignal, 'any'],
      [Response, 'json'],
      [Promise, 'withResolvers try'],
      [Object, 'groupBy'],
      [Map, 'groupBy'],
      [Intl, 'Segmenter DurationFormat'],
      [RegExp, 'escape'],
      [Set.prototype, 'union intersection difference symmetricDifference isSubsetOf isSupersetOf isDisjointFrom'],
      [iterators, 'map filter take drop flatMap reduce toArray forEach some every find'],
      [HTMLElement.prototype, 'popover showPopover hidePopover togglePopover'],
      [Document.prototype, 'startViewTransition'],
      [Navigator.prototype, 'userActivation wakeLock'],
      [window, 'Iterator URLPattern navigation cookieStore scheduler requestIdleCallback cancelIdleCallback'],
    ];
    // Each text splits into single names: 'canParse parse' removes two functions from URL. A name
    // that the browser doesn't have is passed over without an error.
    for (const [owner, names] of newer) for (const name of names.split(' ')) Reflect.deleteProperty(owner, name);
  });
}

test('in an old browser one plays, looks at hands again, and hears when a menu can’t be loaded', async () => {
  const context = await browser.newContext({
    viewport: { width: 1400, height: 800 },
    reducedMotion: 'no-preference',
  });
  const errors: string[] = [];
  context.on('page', (page) => page.on('pageerror', (error) => errors.push(error.message)));
  await forgetNewerFunctions(context);
  const page = await context.newPage();
  await page.goto(server.url);
  await page.fill('#username', 'newcomer');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
  // The wait is set up before the click, as the window could open before a later wait began.
  const opening = context.waitForEvent('page');
  await page
    .getByRole('row', { name: /Harbour/ })
    .getByRole('button', { name: 'Open Table' })
    .click();
  const table = await opening;

  // A trial click waits until the button could be pressed but doesn't press it, so the table is
  // ready before the next step blocks a file.
  await table.getByRole('button', { name: 'Game Info' }).click({ trial: true });
  // Only the menu's own script is refused, so its loading fails while the rest of the table goes
  // on working.
  await context.route('**/AppearanceMenu-*', (route) => route.abort());
  const looks = table.getByRole('button', { name: /^Appearance/ });
  await looks.click();
  const failure = table.getByRole('alert').filter({ has: table.getByRole('button', { name: 'Try again' }) });
  await failure.waitFor();
  // A second press of the same button has to take the failure notice away again.
  await looks.click();
  await failure.waitFor({ state: 'detached' });

  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'History' }).click();
  await page.getByRole('dialog', { name: 'History' }).getByRole('tab').first().waitFor();
  await page.goto(`${server.url}site/replays`);
  // The replay is drawn inside a frame, which locators on the page itself don't look into.
  await page.frameLocator('iframe').first().locator('[data-hand-replay-id]').waitFor();
  expect(errors).toEqual([]);
});
