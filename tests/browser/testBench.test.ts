/*
 * Tests the GameRoom Test Bench, a section of the client for developers, in the main page and in
 * windows of its own. Each test signs in through the form, works the toolbar of one bench, and
 * reads the state from the data attributes of its surface. The scripted server names the
 * developers in its settings and records what it receives, which shows whether a bench has kept to
 * itself. The settings and the login answer are put in place before each test, and must be there
 * before signIn.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let context: BrowserContext;
let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, context, page } = stage));

beforeEach(() => {
  // The tests sign in as 'Ada', so the client has to find the name in this list whatever its case.
  server.settings = { developerUserNames: ['ada'] };
  server.answer('authentication/login', ({ data }) => {
    const user = { authenticated: true, id: 'u1', username: String(data.username), balance: 1000 };
    server.send('authentication', 'loginSuccess', { ...user, sessionToken: 'S1' });
  });
});

async function signIn(name: string): Promise<void> {
  await page.goto(server.url);
  await page.fill('#username', name);
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
}

const bench = (target: Page) => target.locator('[data-game-room-test-bench-surface]');
const toolbar = (target: Page) => target.getByRole('toolbar', { name: 'GameRoom Test Bench controls' });
const control = (name: string | RegExp, target = page) => toolbar(target).getByRole('button', { name });
/**
 * Looks at the context anew at each call, so windows opened or closed since are taken into
 * account.
 */
const popups = () => context.pages().filter((candidate) => candidate !== page);
/**
 * Waits until the bench of the target carries the given value in its data attribute, and fails if
 * that doesn't happen in time.
 */
const show = (target: Page, name: string, value: string) =>
  target.locator(`[data-game-room-test-bench-surface][data-game-room-test-bench-${name}="${value}"]`).waitFor();

test('a developer changes what the bench shows, and sees a hand settled', async () => {
  await signIn('Ada');
  await page.getByRole('button', { name: 'GameRoom Test Bench' }).click();
  await control('Reveal all player hands').click();
  await toolbar(page).getByLabel('Occupied seats, maximum 6').selectOption('4');
  await control('Animate to Flop').click();
  await expect.poll(() => page.locator('[data-game-room-test-bench-room] img[alt="AS"]').count()).toBe(1);

  await control(/Simulate tied winners/).click();
  await page.getByText('+$350.00').waitFor();
  // The toolbar is away while the result is shown. count() reads at once, so this must directly
  // follow the wait for the winnings.
  expect(await toolbar(page).count()).toBe(0);
  await toolbar(page).waitFor();
  // dataset turns the attribute names into camel case. The '4' is the number of seats chosen
  // above, and the '3' stands for the cards of the flop, which are still there after the hand.
  const shown = await bench(page).evaluate((element) => ({ ...(element as HTMLElement).dataset }));
  expect(shown).toMatchObject({
    gameRoomTestBenchPlayerCards: 'private',
    gameRoomTestBenchOccupiedSeats: '4',
    gameRoomTestBenchCommunityCards: '3',
  });
});

test.each([
  [1280, 720],
  [1400, 800],
  [1024, 900],
])('at a window of %d by %d the results of a hand leave its pots in sight', async (width, height) => {
  await page.setViewportSize({ width, height });
  await signIn('Ada');
  await page.evaluate(() => window.interactionHandler!.setSection('game_room_test_bench'));
  await control('AOF').click();
  await control(/Simulate tied winners/).click();
  const returned = page.getByRole('status', { name: /Uncalled chips returned/ });
  await returned.waitFor();
  const { y: resultsTop } = (await returned.boundingBox())!;
  const pots = await page.locator('[data-poker-pot-amount]').all();
  for (const pot of pots) {
    const { y, height } = (await pot.boundingBox())!;
    // The lower edge of a pot must lie above the upper edge of the results. A pot at y = 300 with
    // a height of 20 needs results that begin below 320.
    expect(y + height).toBeLessThan(resultsTop);
  }
  // With no pot found the loop would check nothing and pass, so the number is checked as well.
  expect(pots).toHaveLength(2);
});

test('its windows are benches of their own, laid out together, and go with the developer', async () => {
  await signIn('Ada');
  await page.getByRole('button', { name: 'GameRoom Test Bench' }).click();
  await control('Open one detached').click();
  await expect.poll(() => popups().length).toBe(1);
  // One window is open already and the count ends at 4, not 5: the button fills up to four.
  await control('Spawn 4').click();
  await expect.poll(() => popups().length).toBe(4);
  await toolbar(page).getByText('4 open').waitFor();
  const places = () => Promise.all(popups().map((popup) => popup.evaluate(() => `${screenX},${screenY}`)));
  // Four different corners mean that no window lies exactly upon another. It is polled, as a
  // window may be placed after it has opened.
  await expect.poll(async () => new Set(await places()).size).toBe(4);

  const [first, second] = popups() as [Page, Page];
  await control('AOF', first).click();
  await show(first, 'variant', 'aof');
  await show(second, 'variant', 'texas');

  // With runBeforeUnload, close() doesn't wait until the window is gone. The toolbar's count shows
  // when the bench has noticed.
  await second.close({ runBeforeUnload: true });
  await toolbar(page).getByText('3 open').waitFor();
  await page.evaluate(() => window.interactionHandler!.logout());
  await expect.poll(() => popups().length).toBe(0);
});

test('what happens at one bench happens there alone, once, and the server hears nothing of it', async () => {
  await signIn('Ada');
  await page.getByRole('button', { name: 'GameRoom Test Bench' }).click();
  await control('Open one detached').click();
  await expect.poll(() => popups().length).toBe(1);
  const [popup] = popups() as [Page];
  // The new window must be ready before the messages are counted, or what it sends while opening
  // would be taken for a result of the clicks below.
  await control('Animate to Turn', popup).waitFor();
  const heardBefore = server.received.length;
  const board = (target: Page) => target.locator('[data-poker-table-center="community-board"] > *').count();

  await control('Animate to Turn', popup).click();
  // The board has to fall below four cards before it reaches four. Waiting for the four alone
  // wouldn't show that the cards were dealt anew.
  await expect.poll(() => board(popup)).toBeLessThan(4);
  await expect.poll(() => board(popup)).toBe(4);
  expect(await board(page)).toBe(5);
  // Its table is drawn anew, but not dealt anew.
  await control('Simulate player turn', popup).click();
  await show(popup, 'hero-turn-active', 'false');
  expect(await board(popup)).toBe(4);

  await popup.getByText('QuietRiver').click();
  await popup.getByRole('button', { name: 'Beer' }).click();
  // waitFor fails when more than one element matches, so this also checks that the throw is told
  // once.
  await popup.getByText(/Ada threw/).waitFor();
  expect(await page.getByText(/Ada threw/).count()).toBe(0);
  // It goes on asking for the player's money, which nobody here tells.
  const heard = server.received.slice(heardBefore).map(({ event }) => event);
  // Compares the names and not their number, so that a failure tells which event went out.
  expect(heard.filter((event) => !['cashRecoveryStatus', 'quickJoinStatus'].includes(event))).toEqual([]);
});

test('nobody else sees the bench or fetches its files', async () => {
  const fetched: string[] = [];
  // Listens before the page is opened, so that the files of the first load are counted too.
  page.on('request', (request) => void fetched.push(request.url()));
  await signIn('North');
  expect(await page.getByRole('button', { name: 'GameRoom Test Bench' }).count()).toBe(0);
  // Goes to the section without its button, since hiding the button alone wouldn't keep the bench
  // from being loaded.
  await page.evaluate(() => window.interactionHandler!.setSection('game_room_test_bench'));
  await expect.poll(() => page.getByRole('main').innerText()).toBe('');
  // Goes by the URL: a file of the bench is noticed here as long as its name contains 'TestBench'.
  expect(fetched.filter((url) => url.includes('TestBench'))).toEqual([]);
});
