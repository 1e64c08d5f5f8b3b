/*
 * Checks the home, the lobbies and the open tables of the client on small touch screens: what
 * covers what, what stays in sight, and where the back button leads. One browser and one practice
 * server serve the whole run, while each test logs in again in a context of its own. Situations
 * that are hard to reach by play are made by writing into the client's state through
 * window.interactionHandler, and the result is then read from the page. Layout is judged by
 * measured boxes, mostly polled until it settles.
 */
import type { Browser, BrowserContext, Locator, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { holdemTable, startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { eveningProgramme } from '../../practice-server/tournaments/programme';
import { launchBrowser, telephone } from './support/browser';

let browser: Browser;
let server: PracticeServer;
let context: BrowserContext;
let page: Page;

beforeAll(async () => {
  browser = await launchBrowser();
  // Only Oak has bots. The other tables stay without them, so tests can write players or a turn
  // into Elm and Fir with no bots playing there.
  server = await startPracticeServer({
    clientFolder: 'dist',
    tables: [
      holdemTable({ roomId: 't1', name: 'Oak', bots: { least: 2, most: 2 } }, 1, 2),
      holdemTable({ roomId: 't2', name: 'Elm', bots: { least: 0, most: 0 } }, 1, 2),
      holdemTable({ roomId: 't3', name: 'Fir', bots: { least: 0, most: 0 } }, 1, 2),
      holdemTable({ roomId: 't4', name: 'Harbour of the Northern Lights', bots: { least: 0, most: 0 } }, 1, 2),
    ],
    tournaments: eveningProgramme,
  });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});
beforeEach(async () => {
  // A new context starts without cookies or storage, hence the login below; the server, by
  // contrast, keeps running from test to test.
  context = await browser.newContext({ viewport: { width: 360, height: 640 }, ...telephone });
  page = await context.newPage();
  await page.goto(server.url);
  await page.locator('#username').fill('thumb');
  await page.locator('#password').fill('secret');
  await page.keyboard.press('Enter');
});
// This also closes the tabs that follow() has opened in the context.
afterEach(() => context.close());

async function follow(name: string): Promise<Page> {
  // Listening has to begin before the tap, or a tab that opens quickly would be missed and the
  // wait would time out.
  const [opened] = await Promise.all([
    context.waitForEvent('page'),
    page.locator('main').getByRole('button', { name }).tap(),
  ]);
  await opened.waitForLoadState();
  return opened;
}

/** Between the lower edge of one and the upper edge of the other. */
async function measureGap(upper: Locator, lower: Locator): Promise<number> {
  const [above, below] = [await upper.boundingBox(), await lower.boundingBox()];
  // An upper box at y 40 with height 20 and a lower one at y 70 give 10; overlapping boxes give a
  // negative number. An element that isn't visible has no box, and the test fails here.
  return below!.y - above!.y - above!.height;
}

test('the table is on its way before the player opens one', async () => {
  // Nothing has been tapped since the login, so the request comes from the client itself. Only
  // responses that arrive after this call are noticed.
  await page.waitForResponse(/\/lazy\/table-[^/]+\.js$/);
});

test('one tap leads to a table, which then stands on top of the home', async () => {
  await page.getByRole('region', { name: "Hold'em Poker Tables" }).getByRole('button', { name: 'Open Oak' }).tap();
  await page.locator('[data-game-room-view-mode]').waitFor();
  await page.getByRole('button', { name: 'Go to the lobby' }).tap();
  // The same button is now looked for in another region, the one for the player's own tables.
  await page.getByRole('region', { name: 'Your Tables' }).getByRole('button', { name: 'Open Oak' }).waitFor();
});

test('a table that comes by itself leaves no menu of the lobby standing over it', async () => {
  await page.getByRole('button', { name: 'Open Oak' }).first().tap();
  await page.getByRole('button', { name: 'Go to the lobby' }).tap();
  await page.getByRole('button', { name: 'thumb' }).tap();
  await page.getByRole('menuitem', { name: 'Logout' }).waitFor();
  // As when it is the player's turn there.
  await page.evaluate(() => {
    // Changing the section directly involves no tap, which might have closed the menu by itself.
    const { model, setSection } = window.interactionHandler!;
    setSection(`poker_single_room_view:${model.getState().joinedRooms[0]!.roomId}`);
  });
  await page.getByRole('button', { name: 'Open table menu' }).waitFor();
  // The table can appear a moment before the menu is gone, so the count is polled.
  await expect.poll(() => page.getByRole('menuitem').count()).toBe(0);
});

test('the tab of the shown table stays in sight when it comes to say more', async () => {
  // Opens a table, writes a sitting-out player into its state so that its tab gains the words
  // "Sitting out", and returns that tab. It has to start from the lobby, where the tables are
  // listed.
  const sitOutAt = async (name: string) => {
    await page
      .getByRole('button', { name: `Open ${name}` })
      .first()
      .tap();
    const tab = page.getByRole('list', { name: 'Open tables and games' }).getByRole('button', { name });
    await tab.waitFor();
    await page.evaluate(() => {
      const { model, updateRoomState } = window.interactionHandler!;
      const { joinedRooms, user } = model.getState();
      const player = { userId: user.id!, username: 'thumb', seatIndex: 0, balance: 100, isSitOut: true };
      // The room just opened is taken to be the last of the joined ones, which matters on the
      // second call, when Elm is there as well.
      updateRoomState({ roomId: joinedRooms.at(-1)!.roomId, state: { players: [player] } });
    });
    await tab.getByText('Sitting out').waitFor();
    return tab;
  };
  await sitOutAt('Elm');
  await page.getByRole('button', { name: 'Go to the lobby' }).tap();
  const tab = await sitOutAt('Fir');

  // A tab ending at 372 in a list ending at 360 gives 12 hidden pixels. Less than 2 is accepted,
  // which leaves room for fractions of a pixel.
  const getHiddenPx = () =>
    tab.evaluate((button) => {
      const list = button.closest('ul')!.getBoundingClientRect();
      return button.getBoundingClientRect().right - list.right;
    });
  await expect.poll(getHiddenPx).toBeLessThan(2);
});

test('a notice of the page stands below one of the table', async () => {
  await page.getByRole('button', { name: 'Open Elm' }).first().tap();
  // Switching this setting makes the page show its own notice, the one ending in "Inactive" that
  // is measured below.
  await page.getByRole('button', { name: 'auto-focus table on your turn' }).tap();
  await page.evaluate(() => {
    const { model, updateRoomState } = window.interactionHandler!;
    const pendingNotification = { message: 'The blinds rise.', type: 'SYSTEM_INFO', timestamp: Date.now() };
    updateRoomState({ roomId: model.getState().joinedRooms[0]!.roomId, state: { pendingNotification } });
  });
  // It slides in.
  await page.waitForTimeout(700);
  const getGap = () => measureGap(page.getByText('The blinds rise.'), page.getByText(/^Auto-focus .* Inactive$/));
  // Polling ends at the first positive gap, so without the pause a value from the middle of the
  // movement could pass.
  await expect.poll(getGap).toBeGreaterThan(0);
});

test('a notice that stays lies neither on the menu of a table nor on the open tables', async () => {
  await page.getByRole('button', { name: 'Open Elm' }).first().tap();
  await page.getByRole('button', { name: 'Open table menu' }).tap();
  await page.evaluate(() => {
    window.interactionHandler!.tell({ message: 'Your position is #15', urgency: 'important', persist: true });
  });
  await page.getByText('Your position is #15').waitFor();
  // The taps are the check here: Playwright waits until the target itself would receive the touch,
  // so a notice lying over it would make the test time out.
  await page.getByRole('button', { name: 'Go to Lobby' }).tap();
  await page.getByRole('list', { name: 'Open tables and games' }).getByRole('button', { name: 'Elm' }).tap();
  await page.getByRole('button', { name: 'Open table menu' }).waitFor();
});

test('a long name is cut, and leaves every list as narrow as the screen', async () => {
  // The row must end within the window, and its content must not be wider than the row itself. The
  // locator is looked up again on each call, so the same check serves the home and the poker
  // lobby.
  const isOnScreen = (): Promise<boolean> =>
    page
      .getByRole('button', { name: 'Open Harbour' })
      .first()
      .evaluate((row) => row.getBoundingClientRect().right < innerWidth && row.scrollWidth <= row.clientWidth);
  await expect.poll(isOnScreen).toBe(true);
  await page.getByRole('navigation').getByRole('button', { name: 'Poker' }).tap();
  await page.getByRole('heading', { name: "Hold'em: Tables" }).waitFor();
  await expect.poll(isOnScreen).toBe(true);
});

test('a balance of millions leaves the way to deposit on the screen', async () => {
  // The balance from the server must have arrived first, or it could replace the one written
  // below.
  await page.getByText('$1,000.00').waitFor();
  for (const width of [320, 360, 390]) {
    await page.setViewportSize({ width, height: 640 });
    await page.evaluate(() => {
      const { model } = window.interactionHandler!;
      // The other fields of the user are copied, since a new user object takes the place of the
      // old one.
      model.setState({ user: { ...model.getState().user, balance: 12_345_678.9 } });
    });
    for (const shown of [
      page.getByText('$12,345,678.90'),
      page.getByRole('button', { name: 'Deposit', exact: true }),
    ]) {
      const isOnScreen = () =>
        shown.evaluate((element) => {
          const { left, right } = element.getBoundingClientRect();
          return left > 0 && right < innerWidth;
        });
      await expect.poll(isOnScreen).toBe(true);
    }
    // Without exact, the text would match "on" inside any word, in either case.
    expect(await page.getByText('ON', { exact: true }).isVisible()).toBe(true);
  }
});

test('the back button closes a list of which several can be chosen, and leaves the player where he is', async () => {
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'thumb' }).tap();
  await page.getByRole('menuitem', { name: 'Casino' }).tap();
  const makers = page.getByRole('combobox', { name: 'Providers' });
  await makers.tap();
  const list = page.getByRole('listbox');
  await list.waitFor();
  await page.goBack();
  await list.waitFor({ state: 'detached' });
  // If going back had also left the casino, this field would be gone with it.
  expect(await makers.isVisible()).toBe(true);
});

test('a tap beside a list or the pools only puts them away, whatever lies there', async () => {
  // The place to tap is measured before the list opens and touched by coordinates: a box at 20,
  // 600 is touched at 30, 610. A tap through the locator would instead wait for the covered
  // element to become reachable.
  const expectOnlyClosing = async (opener: Locator, beside: Locator, opened: Locator) => {
    const { x, y } = (await beside.boundingBox())!;
    await opener.tap();
    await opened.waitFor();
    await page.touchscreen.tap(x + 10, y + 10);
    await opened.waitFor({ state: 'detached' });
    // What the tap must not do would come a moment later.
    await page.waitForTimeout(500);
    // Had the tap reached the lobby button or the game beneath, the player would have been led
    // elsewhere and the opener would no longer be in view.
    expect(await opener.isVisible()).toBe(true);
  };
  const navigation = page.getByRole('navigation', { name: 'Lobbies' });
  const pools = page.getByRole('dialog', { name: 'Quick Join pools' });
  await expectOnlyClosing(page.getByRole('button', { name: 'Open Quick Join' }), navigation.getByText('Poker'), pools);

  await navigation.getByRole('button', { name: 'thumb' }).tap();
  await page.getByRole('menuitem', { name: 'Casino' }).tap();
  const game = page.locator('main').getByRole('button', { name: 'Play' }).first();
  // An element that isn't visible yet has no box to measure.
  await game.waitFor();
  await expectOnlyClosing(page.getByRole('combobox', { name: 'Categories' }), game, page.getByRole('listbox'));
});

test('an open keyboard pushes nothing together, neither in the header nor beside what is typed', async () => {
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'Tourneys' }).tap();
  // No real keyboard opens; the lower viewport stands for the space it leaves.
  await page.setViewportSize({ width: 390, height: 440 });
  const getGap = () => measureGap(page.getByText('$1,000.00'), page.getByText('ON', { exact: true }));
  await expect.poll(getGap).toBeGreaterThan(0);
  await page.getByRole('button', { name: 'Filters', exact: true }).tap();
  // The field must keep more than 300 of the 390 pixels, whatever stands beside it.
  expect((await page.getByRole('searchbox').boundingBox())!.width).toBeGreaterThan(300);
});

test('the name of a table that waits leaves the field free in which a password is written', async () => {
  await page.getByRole('button', { name: 'Open Elm' }).first().tap();
  await page.getByRole('button', { name: 'Go to the lobby' }).tap();
  const tournaments = page.getByRole('region', { name: 'Upcoming Tournaments' });
  await tournaments.getByRole('button', { name: 'Cellar Club' }).first().tap();
  const field = page.getByLabel('Password for Cellar Club');
  await field.fill('copper');
  // The height shrinks as under an open keyboard, which brings the waiting table's name and the
  // field close together.
  await page.setViewportSize({ width: 360, height: 350 });
  await page.evaluate(() => {
    const { model, updateRoomState } = window.interactionHandler!;
    const { joinedRooms, user } = model.getState();
    const player = { userId: user.id!, username: 'thumb', seatIndex: 0, balance: 100, isPlayingCurrentGame: true };
    // The turn starts now, so that it doesn't run out before the gap is measured.
    const turn = { activePlayerId: user.id!, turnTime: 60, currentTurnStartTime: new Date().toISOString() };
    updateRoomState({ roomId: joinedRooms[0]!.roomId, state: { players: [player], ...turn } });
  });
  const name = page.getByRole('button', { name: 'Elm: it is your turn' });
  await name.waitFor();
  expect(await measureGap(name, field)).toBeGreaterThan(0);
});

test('the back button closes a menu, then leads home, and only then out of the client', async () => {
  const navigation = page.getByRole('navigation', { name: 'Lobbies' });
  const poker = navigation.getByRole('button', { name: 'Poker' });
  await poker.tap();
  await navigation.getByRole('button', { name: 'thumb' }).tap();
  const entry = page.getByRole('menuitem', { name: 'Logout' });
  await entry.waitFor();

  await page.goBack();
  await entry.waitFor({ state: 'detached' });
  // Focus must land on some element once the menu is gone, but without the visible ring, as the
  // player has been using touch.
  await expect.poll(() => page.locator(':focus').count()).toBe(1);
  expect(await page.locator(':focus-visible').count()).toBe(0);
  // The first step back was used up by the menu alone; the poker lobby is still the current page.
  expect(await poker.getAttribute('aria-current')).toBe('page');
  await page.goBack();
  await page.getByRole('region', { name: 'Upcoming Tournaments' }).waitFor();
  await page.goBack();
  // A new page begins at about:blank, before the client was loaded. Reaching it with this third
  // step shows that the menu and the lobby left no extra entries in the history.
  await expect.poll(() => page.url()).toBe('about:blank');
});

test('a tournament opens over the home, and stands on top once the player is in', async () => {
  // The next one may start while the player looks at it.
  const card = page
    .getByRole('region', { name: 'Upcoming Tournaments' })
    .getByRole('button', { name: 'The Summit' })
    .last();
  await card.tap();
  const lobby = page.getByRole('dialog', { name: 'The Summit' });
  await lobby.getByRole('button', { name: 'Register', exact: true }).tap();
  await lobby.getByRole('button', { name: 'Unregister' }).waitFor();
  await lobby.getByRole('button', { name: 'Close' }).tap();
  const own = page.getByRole('region', { name: 'Your Tournaments' });
  await own.getByRole('button', { name: 'The Summit' }).waitFor();
  // Its lobby is the place to leave it.
  expect(await own.getByRole('button').count()).toBe(1);

  // The next time it is there from the start and pushes nothing down, even if the server tells of it late.
  server.faults.lateMs = 700;
  // Both ways are slowed by the same 700 ms: the server's event here, and the GraphQL requests by
  // the route below.
  server.faults.planned.push({ event: 'lobbyUpdate', fault: 'late' });
  await page.route('**/graphql', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 700));
    await route.continue();
  });
  await page.reload();
  const below = page.locator('main').getByRole('button', { name: 'Slots' });
  // Taken as soon as the button is drawn after the reload, to be compared with its place once the
  // late answers are in.
  const place = await below.boundingBox();
  await own.waitFor();
  // Longer than the 700 ms delay, so a late shift would have happened by now.
  await page.waitForTimeout(1000);
  expect(await below.boundingBox()).toEqual(place);
});

test('pages of the operator get the session, pages of others don’t, and none gets hold of the client', async () => {
  const predictions = await follow('Predict');
  expect(predictions.url()).toMatch(/\/site\/prediction\?pokerToken=.+/);
  const messenger = await follow('OPEN VELMORA TELEGRAM APP');
  // The server's address already ends in a slash. Comparing the whole address also shows that no
  // token was added.
  expect(messenger.url()).toBe(`${server.url}site/telegram/app?start=true`);
  for (const opened of [predictions, messenger]) {
    // A null opener gives the new page no handle on the client's window, and an empty referrer
    // doesn't tell it where the player came from.
    expect(await opened.evaluate(() => [window.opener, document.referrer])).toEqual([null, '']);
  }
});

test('a casino game starts from its picture, and coins have their prices', async () => {
  const game = await follow('Baccarat');
  await game.locator('iframe').waitFor();
  // The prices are read on the home, which stays open behind the game's tab. They may come late,
  // hence the poll; "BTC $1,234.50 ETH $99.00" would match.
  await expect.poll(() => page.locator('dl').innerText()).toMatch(/BTC\s+\$[\d,]+\.\d\d\s+ETH\s+\$[\d,]+\.\d\d/);
});
