/*
 * Breaks, delays or replaces what a page loads, and checks that the page recovers, says what is
 * wrong, or waits with a new build until the player loses nothing by it. The tests share the
 * server, context and page that `setStage` hands over, and some put a new page in place of the
 * first. Faults come from two sides: the server breaks files until `mendFiles`, while routes
 * answer inside the browser before the server is asked. Listeners for a reload have to be in place
 * before the step that sets it off.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { telephone } from './support/browser';
import { LaterBuild } from './support/LaterBuild';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import { setStage } from './support/stage';

let context: BrowserContext;
let server: ScriptedServer;
let page: Page;
// The parentheses make this an assignment to the three variables above. The helpers read `page`
// and `server` when they are called, so they follow a test that replaces `page`.
setStage((stage) => ({ server, context, page } = stage));

const tryAgain = (target: Page) => target.getByRole('button', { name: 'Please try again' });
const language = (name: string) => page.getByRole('option', { name });

/**
 * Lets the target find a build other than its own: the request for `?served` gets a page that
 * names `main-next.js`. The page's normal address isn't routed, so after a reload it still gets
 * the server's own build, and is told of another one again. The routes hold for this page only,
 * not for the rest of its context.
 */
async function serveNextBuild(target: Page): Promise<void> {
  const program = 'assets/main-next.js';
  await target.route(`${server.url}?served`, (route) =>
    route.fulfill({ body: `<script src="./${program}"></script>` }),
  );
  // The named program has to be found as well, so it comes with the type of a script and an empty
  // body.
  await target.route(server.url + program, (route) => route.fulfill({ contentType: 'text/javascript', body: '' }));
}

const welcome = { authenticated: true, id: 'u1', username: 'North', balance: 1000, sessionToken: 'S1' };

/**
 * Only sends the form. Whoever calls this has to wait for the request or for the next view.
 */
async function signIn(): Promise<void> {
  await page.fill('#username', 'North');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
}

test.each(['assets/main-', 'assets/bothPages-', '.css', 'lazy/controller'])(
  'a page that the browser keeps in place of %s holds nobody back when the file is there',
  async (part) => {
    server.breakFiles(part, 'page');
    await page.goto(server.url);
    await page.getByText('Reconnecting automatically').waitFor();
    // The new page shares the context and so the browser's HTTP cache. What was kept in place of
    // the file is therefore still there after the server is mended.
    await page.close();
    server.mendFiles();
    page = await context.newPage();
    await page.goto(server.url);
    // The font shows that the style sheet has been applied, which the `.css` case is about; the
    // form alone wouldn't prove it.
    await page.waitForFunction(() => getComputedStyle(document.body).fontFamily.includes('Inter'));
    await signIn();
    // The message shows that the code behind the form runs too, which matters for the
    // `lazy/controller` case.
    await server.expect('authentication/login');
  },
);

test('a replay starts although the browser keeps a page in place of its script', async () => {
  server.breakFiles('assets/handReplay-', 'page');
  await page.goto(`${server.url}hand-replay.html`);
  await page.getByText('The hand replay could not be loaded.').waitFor();
  await page.close();
  server.mendFiles();
  page = await context.newPage();
  await page.goto(`${server.url}hand-replay.html`);
  // The address names no channel, so a text about it comes from the script that has now started.
  // The notice of the failure has no such word.
  await page.getByText('channel').waitFor();
});

test('a page whose program is missing says so, and starts when it is there', async () => {
  server.breakFiles('assets/main-');
  await page.goto(server.url);
  await page.getByRole('alert').getByText('Reconnecting automatically').waitFor();
  // Nothing in the test reloads the page from here on, so it has to notice by itself that the file
  // is back.
  server.mendFiles();
  await page.locator('#username').waitFor();
});

/** Takes note of when the page starts, from now on. */
function watchStarts(target: Page): number[] {
  const starts: number[] = [];
  // The times are taken in the test's own process. The page's clock begins again with each start
  // and couldn't measure the pauses between them.
  target.on('domcontentloaded', () => starts.push(performance.now()));
  return starts;
}

test('a page whose scripts come with a wrong type starts anew after ever longer pauses', async () => {
  await page.route(/assets\/main-.*js/, (route) => route.fulfill({ contentType: 'text/plain', body: '' }));
  const starts = watchStarts(page);
  await page.goto(server.url);
  await expect.poll(() => starts.length, { timeout: 20_000 }).toBe(4);
  // With starts at 0, 1, 3 and 7 seconds, for example, the last pause is 4 and the one before it
  // 2, and 4 is more than 1.5 times 2.
  expect(starts[3]! - starts[2]!).toBeGreaterThan(1.5 * (starts[2]! - starts[1]!));
});

// The first body is a syntax error, which the browser reports. The empty one runs without any
// error, so the page has to notice that nothing has started.
test.each(['const half = {', ''])('a page of whose program only "%s" has come starts anew', async (body) => {
  // Elsewhere an error on the page fails the test.
  const visitor = await context.browser()!.newContext();
  const visit = await visitor.newPage();
  const half = { contentType: 'text/javascript', body };
  // Only the first request gets the half; the next start fetches the real program from the server.
  await visit.route(/assets\/main-.*js/, (route) => route.fulfill(half), { times: 1 });
  await visit.goto(server.url);
  await visit.locator('#username').waitFor();
  await visitor.close();
});

test('a page that can’t open its link, since half a file came, starts anew when there is more of it', async () => {
  server.breakFiles('lazy/controller', 'half');
  const starts = watchStarts(page);
  await page.goto(server.url);
  await page.getByText('Reconnecting automatically').waitFor();
  // A reload would only bring the same half again, so the page has to stay at its first start
  // until the file has changed.
  await page.waitForTimeout(1500);
  expect(starts).toHaveLength(1);
  server.mendFiles();
  await page.locator('#username').waitFor();
  await signIn();
  await server.expect('authentication/login');
});

test('a file of which nothing has come holds nobody back who had begun to type his name', async () => {
  // The promise calls its executor at once, so `deliver` is already the real resolver when the
  // route is set. The empty function only gives the variable a value until then.
  let deliver = (): void => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  await page.route(/lazy\/controller/, async (route) => {
    await delivery;
    await route.fulfill({ contentType: 'text/javascript', body: '' });
  });
  await page.goto(server.url);
  await page.click('#username');
  await page.keyboard.type('Nor');
  // The empty file arrives only now, so the failure meets a player who is already typing.
  deliver();
  await page.getByText('Reconnecting automatically').waitFor();
  // Without the route the next attempt gets the real file from the server.
  await page.unrouteAll();
  await page.locator('#username').waitFor();
});

test('a part that throws by itself isn’t fetched once more', async () => {
  let requests = 0;
  await page.route(/assets\/lazy\/SearchMenuPanel.*js/, (route) => {
    requests += 1;
    // The file comes whole and with the right type, so another fetch would bring the same error. A
    // third request would mean that the throw was taken for a loading fault.
    return route.fulfill({ contentType: 'text/javascript', body: 'throw new Error("Broken");' });
  });
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Language' }).click();
  await tryAgain(page).waitFor();
  // First looked for, and then imported.
  expect(requests).toBe(2);
});

test.each(['allow', 'block'] as const)(
  'a dialog of which the browser has kept half comes with the next page, with workers: %s',
  async (serviceWorkers) => {
    const visitor = await context.browser()!.newContext({ serviceWorkers });
    const lobby = await new ScriptedTable(server).signIn(visitor);
    const openAbout = async (): Promise<void> => {
      await lobby.getByRole('button', { name: 'User avatar' }).click();
      await lobby.getByRole('menuitem', { name: 'About' }).click();
    };
    const waitForWorker = async (): Promise<void> => {
      // With workers blocked no controller ever comes, and waiting for one would run into the
      // timeout.
      if (serviceWorkers === 'allow') await lobby.waitForFunction(() => navigator.serviceWorker.controller !== null);
    };
    await waitForWorker();
    server.breakFiles('lazy/AboutModal', 'half');
    await openAbout();
    await tryAgain(lobby).waitFor();
    server.mendFiles();
    // Trying again renews the whole page here and not just the dialog, so the wait for its load is
    // set up before the click.
    const renewal = lobby.waitForEvent('load');
    await tryAgain(lobby).click();
    await renewal;
    await waitForWorker();
    // Now the worker is in control where there is one, and this load too has to find the whole
    // file and not the kept half.
    await lobby.reload();
    await openAbout();
    await lobby.getByRole('dialog', { name: 'About' }).waitFor();
    await visitor.close();
  },
);

test('two builds that answer by turns leave the player his page, also where the browser refuses storage', async () => {
  await page.addInitScript(() => {
    const refuse = (): never => {
      throw new DOMException('Refused', 'SecurityError');
    };
    // The getters throw on the mere access to the storage, so a guard around `getItem` alone
    // wouldn't be enough.
    for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { get: refuse });
  });
  // Whichever build the page has, the server speaks of another.
  await serveNextBuild(page);
  const starts = watchStarts(page);
  await page.goto(server.url);
  // The first start is the visit, the second the attempt to get the other build. As the server
  // still speaks of another one afterwards, a page that forgot its attempt would go on reloading.
  await expect.poll(() => starts.length).toBe(2);
  await page.locator('#username').waitFor();
  await page.waitForTimeout(2000);
  expect(starts).toHaveLength(2);
});

test('a page that can’t open its link becomes the new build, also where it has just been renewed', async () => {
  // Runs before the page's own scripts at each start. An entry without a state is marked as
  // renewed a minute ago, while a state that is already there stays, so what the page writes
  // itself outlasts its reload.
  await page.addInitScript(() => history.replaceState(history.state ?? { renewedAt: Date.now() - 60_000 }, ''));
  server.breakFiles('lazy/controller');
  await serveNextBuild(page);
  const starts = watchStarts(page);
  await page.goto(server.url);
  await expect.poll(() => starts.length, { timeout: 15_000 }).toBe(2);
  server.mendFiles();
  await page.locator('#username').waitFor();
});

test('a new build that comes later than the server it belongs to isn’t overlooked', async () => {
  // The clock has to be replaced before the page sets its timers, or `fastForward` wouldn't reach
  // them.
  await page.clock.install();
  await page.goto(server.url);
  await page.locator('#username').waitFor();
  server.refuseConnections();
  await page.getByText('Reconnecting automatically').waitFor();
  server.acceptConnections();
  await page.locator('#username').waitFor();
  // The other build appears only after the link is back, so a look made on reconnecting can't have
  // found it. A later one has to, within the ten minutes that are skipped below.
  await serveNextBuild(page);
  const reload = page.waitForEvent('load');
  await page.clock.fastForward(600_000);
  await reload;
});

test.each([
  { place: 'beside the lobby', isDetached: false },
  { place: 'in a window of its own', isDetached: true },
])('a new build waits while the player writes in the chat $place', async ({ isDetached }) => {
  // Set on the context, since the chat may move to a second window, which a route on `page`
  // wouldn't cover.
  await context.route('https://chat.example/', (route) =>
    route.fulfill({ contentType: 'text/html', body: '<textarea></textarea>' }),
  );
  server.answerGraphql('CreateChatSession', () => ({
    createChatSession: { chatSessionId: 'c1', chatUrl: 'https://chat.example/' },
  }));
  server.answer('authentication/login', () => server.send('authentication', 'loginSuccess', welcome));
  // The missing menu file is what makes the page look for another build; opening the menu further
  // down sets it off.
  server.breakFiles('SearchMenuPanel');
  await page.goto(server.url);
  await serveNextBuild(page);
  await signIn();
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByText('A new version is ready.').waitFor();
  await page.keyboard.press('Escape');
  const findChat = (target: Page) => target.frameLocator('iframe[title="Community chat"]');
  let chatPage = page;
  if (isDetached) {
    const opening = context.waitForEvent('page');
    const detach = { type: 'vlm.chat.detach', chatSessionId: 'c1' };
    // Evaluated inside the frame, where `parent` is the page around it, so the message comes from
    // the chat's own window and origin.
    await findChat(page)
      .locator('body')
      .evaluate((_, message) => parent.postMessage(message, '*'), detach);
    chatPage = await opening;
  }
  const message = findChat(chatPage).getByRole('textbox');
  await message.click();
  // First the field has only the focus, then it has text as well. Neither may let the new build
  // in.
  await page.waitForTimeout(4800);
  await message.fill('Hello');

  // Waits only for a load from here on; one that came while the player was writing wouldn't count.
  const reload = page.waitForEvent('load');
  if (isDetached) await chatPage.close();
  // The click takes the focus out of the chat, after which nothing holds the new build back any
  // more.
  await page.getByRole('heading', { name: 'Featured Tables' }).click();
  await reload;
});

test('a sign-in form that the browser has filled in by itself holds up no new build', async () => {
  await page.addInitScript(() => {
    // Tells the page that nobody has clicked or pressed a key, as is the case when the browser
    // fills in the form.
    Object.defineProperty(navigator, 'userActivation', { value: { isActive: false, hasBeenActive: false } });
    document.addEventListener('focusin', ({ target }) => {
      // React puts a setter of its own on the element to keep track of the value. Calling the
      // prototype's setter goes past it, so the `input` event that follows counts as a change.
      Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(target, 'North');
      target!.dispatchEvent(new Event('input', { bubbles: true }));
    });
  });
  await page.goto(server.url);
  await expect.poll(() => page.inputValue('#username')).toBe('North');
  await serveNextBuild(page);
  const reload = page.waitForEvent('load');
  // The outage is what makes the page look for another build, once the link is back.
  server.refuseConnections();
  await page.getByText('Reconnecting automatically').waitFor();
  server.acceptConnections();
  await reload;
});

test('a new build takes no half-filled sign-in form from the player', async () => {
  server.breakFiles('SearchMenuPanel');
  await page.goto(server.url);
  await serveNextBuild(page);
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByText('A new version is ready.').waitFor();
  await page.keyboard.press('Escape');
  await page.fill('#username', 'North');
  await page.focus('#password');
  // Meanwhile the form is gone.
  server.refuseConnections();
  await page.getByText('Reconnecting automatically').waitFor();
  // The name has to survive although its form is gone for now. Neither this pause nor the second
  // after the form's return may bring the new build, as a reload would empty the field.
  await page.waitForTimeout(4800);
  server.acceptConnections();
  await page.locator('#username').waitFor();
  await page.waitForTimeout(1000);
  expect(await page.inputValue('#username')).toBe('North');

  const reload = page.waitForEvent('load');
  // With the field empty the player has nothing left to lose, so the waiting build may come.
  await page.fill('#username', '');
  await reload;
  server.mendFiles();
});

test('what the player has begun to write, and left for other windows, holds up no new build all evening', async () => {
  await page.clock.install();
  server.breakFiles('SearchMenuPanel');
  await page.goto(server.url);
  await serveNextBuild(page);
  await page.fill('#username', 'North');
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByText('A new version is ready.').waitFor();
  // Makes the page believe that the player is in another window; the typed name itself stays in
  // the field.
  await page.evaluate(() => (document.hasFocus = () => false));
  const starts = watchStarts(page);
  // These are five minutes, after which the name still holds the build back. After the next five
  // it no longer does, so the limit lies between the two.
  await page.clock.fastForward(300_000);
  await page.waitForTimeout(1500);
  expect(starts).toEqual([]);
  await page.clock.fastForward(300_000);
  await expect.poll(() => starts.length).toBe(1);
  server.mendFiles();
});

test.each(['allow', 'block'] as const)(
  'a new build comes although its page has the mark of the last one, with workers: %s',
  async (serviceWorkers) => {
    const visitor = await context.browser()!.newContext({ serviceWorkers });
    const visit = await visitor.newPage();
    // The mark belongs to the server and not to a build, so the later page carries it too and
    // can't be told from the first by it.
    server.pageMark = '"same"';
    await visit.goto(server.url);
    if (serviceWorkers === 'allow') await visit.waitForFunction(() => navigator.serviceWorker.controller !== null);
    server.laterBuild = new LaterBuild();
    await visit.getByRole('button', { name: 'Language' }).click();
    await visit.getByText('A new version is ready.').waitFor();
    await visit.keyboard.press('Escape');
    await visit.waitForFunction(() => document.head.innerHTML.includes('-later.js'));
    await visitor.close();
  },
);

test('a page that the browser has kept becomes the new build at once', async () => {
  // Has to be set before the visit, since the page is kept from that response. The second page is
  // opened in the same context and so meets the kept one.
  server.isPageKept = true;
  // Also all that it fetches ahead: what it misses would show it that it is old.
  await page.goto(server.url, { waitUntil: 'networkidle' });
  await page.close();
  server.laterBuild = new LaterBuild();
  page = await context.newPage();
  await page.goto(server.url);
  await page.waitForFunction(() => document.head.innerHTML.includes('-later.js'));
});

test('a menu, a table and a dialog fail in their own places, and come when they are tried again', async () => {
  for (const file of ['SearchMenuPanel', 'lazy/table', 'BuyinModal']) server.breakFiles(file);
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Language' }).click();
  await tryAgain(page).waitFor();
  await page.keyboard.press('Escape');
  await page.close();

  // Not awaited yet, because the table can't finish opening while its part is broken. Its two
  // pages are caught in the order in which they open, first the lobby and then the table.
  const opening = new ScriptedTable(server).open(context);
  const main = await context.waitForEvent('page');
  const table = await context.waitForEvent('page');
  await tryAgain(table).waitFor();
  await main.getByRole('heading', { name: 'Featured Tables' }).waitFor();
  server.mendFiles();
  // `mendFiles` has mended the dialog's file along with the others, so it is broken again before
  // its turn comes.
  server.breakFiles('BuyinModal');
  await tryAgain(table).click();
  await opening;

  await main.evaluate(() => {
    const sitOptions = { seatIndex: 1, buyInLimits: { min: 40, max: 200 }, gameState: { isGameActive: true } };
    // Only the fields that this dialog needs are given, and `as never` lets the incomplete object
    // pass the type check.
    const state = { showSitOptionsModal: true, sitOptions: sitOptions as never };
    window.interactionHandler!.updateRoomState({ roomId: 'r1', state });
  });
  await tryAgain(table).waitFor();
  // The pot is still shown behind the failed dialog, so the fault hasn't taken the table with it.
  expect(await table.getByText('Pot: $3.00').count()).toBe(1);
  server.mendFiles();
  await tryAgain(table).click();
  await table.getByRole('button', { name: 'Play', exact: true }).waitFor();
});

test('a menu that is still on its way comes, and a second press on its button doesn’t undo the first', async () => {
  let deliver = (): void => {};
  const delivery = new Promise<void>((resolve) => (deliver = resolve));
  // Set on the context because one menu belongs to the lobby and the other to the table's window.
  // Both files wait for the same `deliver`, and then come from the server unchanged.
  await context.route(/assets\/(SearchMenuPanel|AppearanceMenu)/, async (route) => {
    await delivery;
    await route.continue();
  });
  const table = await new ScriptedTable(server).open(context);
  const flag = page.getByRole('button', { name: 'Language' });
  await flag.click();
  // The file is still held back at this press. Taken as a plain toggle, it would close a menu that
  // the player hasn't seen yet.
  await flag.click();
  const looks = table.getByRole('button', { name: /^Appearance/ });
  await looks.click();
  await looks.click();

  deliver();
  await page.getByPlaceholder('Search...').waitFor();
  await table.getByRole('menu', { name: 'GameRoom appearance' }).waitFor();
});

test('a preparation that failed does not stand in the way of the player', async () => {
  server.answer('authentication/login', () => server.send('authentication', 'loginSuccess', welcome));
  server.breakFiles('lazy/signedIn');
  // Comes before any sign-in, which shows that the page fetches this part ahead of its use.
  const failure = page.waitForEvent('response', (response) => response.status() === 404);
  await page.goto(server.url);
  await failure;
  // The preparation tries it once more.
  await page.waitForTimeout(1000);
  // The file is back before the player signs in, so a failure that was remembered from the
  // preparation would show now.
  server.mendFiles();
  await signIn();
  await page.getByRole('heading', { name: 'Featured Tables' }).waitFor();
});

test('a language that can’t be loaded leaves the last one, and can be chosen again', async () => {
  server.breakFiles('/locales/fr/');
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Language' }).click();
  await language('Français').click();
  await expect.poll(() => page.getByPlaceholder('Search...').count()).toBe(0);
  // The page's language must not change before its texts are there, so a failed choice leaves
  // `en`.
  expect(await page.evaluate(() => document.documentElement.lang)).toBe('en');

  server.mendFiles();
  await page.getByRole('button', { name: 'Language' }).click();
  await language('Français').click();
  await page.getByText('Le saviez-vous ?').waitFor();
});

test('a stored session that has ended when the link stands leads to the login form', async () => {
  server.answer('authentication/loginWithToken', () => server.send('authentication', 'loginFailed', {}));
  // The page starts with a stored token but without a link, so the refusal reaches it only after
  // the reconnection, when it already shows the notice.
  server.refuseConnections();
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S0'));
  await page.goto(server.url);
  await page.getByText('Reconnecting automatically').waitFor();
  server.acceptConnections();
  await page.locator('#username').waitFor();
});

test('a style sheet that never comes holds back no table', async () => {
  const table = new ScriptedTable(server);
  // The request gets no answer at all, so whoever waits for this file hears neither of success nor
  // of failure. The table has to open without waiting for it.
  server.breakFiles('assets/AboutModal', 'silent');
  await page.goto(server.url);
  await signIn();
  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'About' }).click();
  const popup = await table.openFrom(page);
  await popup.getByText('Loading poker room...').waitFor({ state: 'hidden' });
});

test('who opens the chat on a telephone sees that it is on its way', async () => {
  const phone = await context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  // The panel stays on its way for the whole test, so the status can't vanish before it is seen.
  server.breakFiles('CommunityChatPanel', 'silent');
  const lobby = await new ScriptedTable(server).signIn(phone);
  await lobby.getByRole('button', { name: 'Open community chat' }).tap();
  await lobby.getByRole('dialog').getByRole('status', { name: 'Loading' }).waitFor();
  await phone.close();
});

test('a telephone, whose tables have no windows, says only once that its build is gone', async () => {
  const phone = await context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  const table = await new ScriptedTable(server).openOnTelephone(phone);
  server.breakFiles('assets/AppearanceMenu');
  await serveNextBuild(table);
  await table.getByRole('button', { name: 'Appearance' }).tap();
  const notice = table.getByText('A new version is ready.');
  await notice.first().waitFor();
  // Leaves time for a second notice, which would make the count 2.
  await table.waitForTimeout(500);
  expect(await notice.count()).toBe(1);
  await phone.close();
});

/**
 * With winners the hand is over, and with North folded he has nothing left to decide in it. Either
 * one lets the waiting build in.
 */
const winners = [{ userId: 'u1', username: 'North', winAmount: 3 }];
const players = [{ ...north, isFolded: true }, east, south];
test.each([
  { end: 'after the hand', go: (table: ScriptedTable) => table.snapshot({ winners }) },
  { end: 'when the player has folded', go: (table: ScriptedTable) => table.snapshot({ players }) },
  { end: 'when he asks again for what this one lacks', go: () => tryAgain(page).click() },
])('a page whose build is gone says so, and starts anew $end', async ({ go }) => {
  const table = new ScriptedTable(server);
  // `open` brings a lobby of its own. With the stage's page gone, the lobby is the one page in the
  // context that isn't the popup.
  await page.close();
  const popup = await table.open(context);
  page = context.pages().find((candidate) => candidate !== popup)!;
  server.breakFiles('assets/AboutModal');
  await serveNextBuild(page);

  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'About' }).click();
  for (const window of [page, popup]) await window.getByText('A new version is ready.').first().waitFor();
  // The hand is still running and nobody has asked again, so both windows have to stay during this
  // pause.
  await page.waitForTimeout(4800);
  expect(popup.isClosed()).toBe(false);

  const questions: string[] = [];
  // A question on leaving the page would hold up the reload until it is answered. Each one is
  // accepted and noted, and the empty list at the end shows that the player was asked nothing.
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    void dialog.accept();
  });
  const reload = page.waitForEvent('load');
  await go(table);
  await reload;
  expect(questions).toEqual([]);
});

test('a new build that comes with an outage waits until the hand is over', async () => {
  const phone = await context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  const table = new ScriptedTable(server);
  const client = await table.openOnTelephone(phone);
  await serveNextBuild(client);
  const starts = watchStarts(client);
  // No file is missing here: the page learns of the other build when it links up again.
  server.dropLink();
  await client.getByText('A new version is ready.').waitFor();
  await client.waitForTimeout(4800);
  expect(starts).toEqual([]);
  // It keeps the focus, but nothing is being written there.
  await client.getByRole('button', { name: 'Open table menu' }).tap();
  await client.getByRole('checkbox', { name: 'Sit Out Next Hand' }).tap();
  // The hand ends only now, so the one start that follows belongs to this snapshot and not to the
  // outage.
  table.snapshot({ winners });
  await expect.poll(() => starts.length).toBe(1);
  await phone.close();
});
