/*
 * Checks the casino lobby and the windows in which its games run. Most tests use a scripted server
 * with a made-up list of 100 games, and change how a launch ends by replacing launch or the answer
 * to it. Several hold an answer back with a promise, so that the order of click, window and reply
 * is fixed and not left to timing. The last ones start a practice server and play real rounds in
 * its games.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { startPracticeServer } from '../../practice-server/index';
import type { ScriptedServer } from './support/ScriptedServer';
import { signIn } from './support/signIn';
import { keepStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
const spendStage = keepStage((stage) => ({ server, context, page } = stage));

declare global {
  interface Window {
    openedLast?: Window | null;
  }
}

const GAMES = 100;
const GAME_PAGE = 'data:text/html,a game';

/** Each test says how a launch ends. */
let launch: () => unknown;

beforeEach(() => {
  // The address is put together when a launch is asked for. The angle brackets in the title show
  // later whether it is treated as text or as markup.
  launch = () => ({ url: `${server.url}images/favicon.svg`, sessionToken: 's1', game: { title: 'Star <1>' } });
  const welcome = { authenticated: true, id: 'u1', username: 'north', balance: 500, sessionToken: 'S1' };
  for (const name of ['authentication/login', 'authentication/loginWithToken'] as const) {
    server.answer(name, () => server.send('authentication', 'loginSuccess', welcome));
  }
  server.answerGraphql('Providers', () => ({ casinoProviders: [{ id: 'p1', title: 'slotegrator Oak', position: 1 }] }));
  server.answerGraphql('Categories', () => ({ casinoCategories: [{ id: 'c1', title: 'dice games' }] }));
  server.answerGraphql('CasinoGames', ({ page: number, pageSize }) => createPage(Number(number), Number(pageSize)));
  // The variable is read at each request, so a test can give launch a new value after this answer
  // has been set up.
  server.answerGraphql('Launch', () => ({ launchCasinoGame: launch() }));
});

function createPage(number: number, pageSize: number) {
  // The last page is cut to what is left. With 36 to a page, the second holds games 37 to 72 and
  // the third only 28. A fourth would come to -8, which Array.from treats as an empty list.
  const items = Array.from({ length: Math.min(pageSize, GAMES - (number - 1) * pageSize) }, (_, index) => {
    const place = (number - 1) * pageSize + index + 1;
    const title = `Star ${place}`;
    return { id: `g${place}`, slug: `star-${place}`, title, providerId: 'p1', desktopClient: true, demoWorking: true };
  });
  return { casinoGames: { total: GAMES, page: number, pageSize, items } };
}

async function openCasino(): Promise<void> {
  await signIn(page, server.url);
  await page.getByRole('banner').getByText('Casino').click();
  // A game can stand both in the charts and in the full list, so the first one found is enough to
  // show that the lobby is there.
  await game(1).first().waitFor();
}

/**
 * Without the exact match, Star 1 would also find Star 10 and Star 100.
 */
const game = (place: number) => page.getByRole('article', { name: `Star ${place}`, exact: true });
const chartsHeading = () => page.getByRole('heading', { name: 'Top of the Charts' });
const askedFor = (operation: string) =>
  server.graphqlRequests.filter(({ query }) => query.includes(` ${operation}`)).map(({ variables }) => variables);

async function pressOn(place: number, name: 'Play' | 'Demo'): Promise<void> {
  // The last copy in the document is used, because the first may be the one in the charts. The
  // hover comes before the press, as it would with a player's mouse.
  await game(place).last().hover();
  await game(place).last().getByRole('button', { name }).click();
}

test('the lobby asks once for what the player looks for', async () => {
  spendStage();
  await openCasino();
  expect(askedFor('Providers')).toEqual([{ slotegratorOnly: true }]);
  expect(askedFor('CasinoGames')).toEqual(
    expect.arrayContaining([
      { page: 1, pageSize: 36, filter: { status: 'Active', mainProvider: 'slotegrator', isMobile: false } },
      { page: 1, pageSize: 20, filter: { status: 'Active', tagSlugs: ['top-of-the-charts'], isMobile: false } },
    ]),
  );

  await page.getByRole('textbox', { name: 'Search games' }).pressSequentially('star', { delay: 30 });
  await chartsHeading().waitFor({ state: 'detached' });
  const searches = () =>
    askedFor('CasinoGames').filter((asked) => asked.page === 1 && 'searchTitle' in (asked.filter as object));
  // The list must hold exactly one search. A question for each letter typed would add others with
  // "s", "st" and "sta".
  await expect.poll(searches).toMatchObject([{ filter: { searchTitle: 'star' } }]);

  await page.getByRole('textbox', { name: 'Search games' }).fill('');
  await page.getByRole('checkbox', { name: 'Oak' }).check();
  await expect.poll(() => askedFor('CasinoGames').at(-1)?.filter).toMatchObject({ providerIds: ['p1'] });
  expect(await chartsHeading().count()).toBe(0);

  // The player looks at something else, and finds his filters again.
  await page.getByRole('banner').getByText('Poker').click();
  await game(1).waitFor({ state: 'detached' });
  await page.getByRole('banner').getByText('Casino').click();
  expect(await page.getByRole('checkbox', { name: 'Oak' }).isChecked()).toBe(true);
});

test('the next games are asked for once, however often the player turns the wheel', async () => {
  spendStage();
  // Starts as an empty function only so that it has a value before the promise's callback replaces
  // it.
  let answerSecondPage = (): void => {};
  const secondPage = new Promise<void>((resolve) => (answerSecondPage = resolve));
  server.answerGraphql('CasinoGames', async ({ page: number, pageSize }) => {
    if (number === 2) await secondPage;
    const { casinoGames } = createPage(Number(number), Number(pageSize));
    // The answer does not say which page it is, so the client has to go by the page it asked for.
    return { casinoGames: { ...casinoGames, page: null } };
  });
  await openCasino();
  // The wheel turns what is under the pointer, so the pointer is first put over the list.
  await game(6).last().hover();
  // Down, up and down again reaches the end of the list twice while the second page is still held
  // back. This must not lead to a second question.
  for (const distance of [5000, -800, 5000]) {
    await page.mouse.wheel(0, distance);
    await page.waitForTimeout(150);
  }
  const countQuestions = () => askedFor('CasinoGames').filter((variables) => variables.page === 2).length;
  await expect.poll(countQuestions).toBe(1);
  answerSecondPage();
  await page.mouse.wheel(0, 300);
  // Game 45 belongs to the second page, games 37 to 72, so its arrival shows that the held answer
  // was used.
  await game(45).waitFor();
  await page.mouse.wheel(0, 5000);
  await page.waitForTimeout(300);
  expect(countQuestions()).toBe(1);
});

test('pictures are shown whole at every width, and in rows that follow their height', async () => {
  await openCasino();
  for (const width of [760, 1024, 1400]) {
    await page.setViewportSize({ width, height: 800 });
    const measure = () =>
      page.locator('article:has(img)').evaluateAll((cards) => {
        const boxes = cards.map((card) => card.getBoundingClientRect());
        const pictures = cards.map((card) => card.querySelector('img')!);
        // Proportions are rounded to one decimal and listed once each. Two cards overlap if the
        // top of one lies strictly between the top and bottom of another; cards in one row share
        // their top and so do not count.
        return {
          shapes: [...new Set(pictures.map((img) => (img.offsetWidth / img.offsetHeight).toFixed(1)))],
          overlaps: boxes.some((box) => boxes.some(({ top }) => top > box.top && top < box.bottom)),
        };
      });
    // Those on top are upright.
    await expect.poll(measure).toEqual({ shapes: ['0.9', '1.3'], overlaps: false });
  }
});

test('a game opens in the click that asks for it, and closes with its window', async () => {
  await openCasino();
  // The wait has to exist before the click, as the window may open at once.
  const opening = context.waitForEvent('page');
  let answerLaunch = (): void => {};
  const launched = new Promise<void>((resolve) => (answerLaunch = resolve));
  // The reply is held until the test has seen the window. If the client opened it only after the
  // reply, the wait for it would never end.
  server.answerGraphql('Launch', async () => {
    await launched;
    return { launchCasinoGame: launch() };
  });
  await pressOn(1, 'Demo');
  // The window is there before the server has answered: later on a browser would block it.
  const popup = await opening;
  answerLaunch();
  await popup.locator('iframe').waitFor();
  expect(askedFor('Launch')).toEqual([{ input: { slug: 'star-1', demo: true, language: 'en', isMobile: false } }]);
  // The brackets of the title appear as they are, both here and in the lobby's list of open games.
  expect(await popup.title()).toBe('Velmora - Star <1>');
  const [width, height] = await popup.evaluate(() => [innerWidth, innerHeight]);
  // The game's frame has to fill the window exactly, without margins.
  expect(await popup.locator('iframe').boundingBox()).toEqual({ x: 0, y: 0, width, height });
  expect(await popup.locator('iframe').getAttribute('src')).toBe(`${server.url}images/favicon.svg`);
  const tab = page.getByRole('listitem').filter({ hasText: 'Star <1>' });
  await tab.waitFor();
  // The window may be gone before the click has been reported.
  await popup
    .getByRole('button', { name: 'Close' })
    .click()
    .catch(() => {});
  await tab.waitFor({ state: 'detached' });
});

test.each([
  ['has been launched', () => launch()],
  ['can’t be had', () => null],
])('a player who closes the waiting window hears no more of his game, when it %s', async (_ending, answer) => {
  await openCasino();
  const opening = context.waitForEvent('page');
  let answerLaunch = (): void => {};
  const launched = new Promise<void>((resolve) => (answerLaunch = resolve));
  server.answerGraphql('Launch', async () => {
    await launched;
    return { launchCasinoGame: answer() };
  });
  await page.evaluate(() => {
    // The client's call still opens the window, but the result is also kept, so that the test can
    // ask from the opener's side whether it is closed.
    const { open } = window;
    window.open = (...call) => (window.openedLast = open.apply(window, call));
  });
  await pressOn(1, 'Play');
  await (await opening).close();
  // The page that opened it learns of this a moment later.
  await page.waitForFunction(() => window.openedLast!.closed);
  // The server's answer is released only now, so both endings, a launched game and none, meet a
  // window that is already gone.
  answerLaunch();
  const play = game(1).last().getByRole('button', { name: 'Play' });
  // The button coming back marks the end of the launch. The checks that nothing was opened,
  // reported or kept make sense only after it.
  await expect.poll(() => play.isEnabled()).toBe(true);
  expect(context.pages()).toHaveLength(1);
  expect(await page.getByRole('alert').count()).toBe(0);
  expect(await page.evaluate(() => window.interactionHandler!.model.getState().casinoSessions)).toEqual([]);
});

test('a game’s window can be closed with its button when the client has been reloaded', async () => {
  spendStage();
  await openCasino();
  const opening = context.waitForEvent('page');
  await pressOn(1, 'Play');
  const popup = await opening;
  await popup.locator('iframe').waitFor();
  // If the page asks before it is left, the reload goes ahead only when the question is accepted.
  page.on('dialog', (dialog) => void dialog.accept());
  await page.reload();
  // The reloaded page no longer holds the reference it got when it opened the window, so the
  // button has to work without it.
  await popup
    .getByRole('button', { name: 'Close' })
    .click()
    .catch(() => {});
  await expect.poll(() => popup.isClosed()).toBe(true);
});

test.each(['javascript:alert(1)', GAME_PAGE, ''])(
  'a launch that leads to "%s" leaves no window behind',
  async (url) => {
    launch = () => ({ url });
    await openCasino();
    await pressOn(1, 'Play');
    await page.getByText('Missing launch url').waitFor();
    // The window was opened before the address was known, so refusing the address also means
    // closing that window again.
    await expect.poll(() => context.pages().length).toBe(1);
    expect(await game(1).last().getByRole('button', { name: 'Play' }).isEnabled()).toBe(true);
  },
);

test('a browser that blocks the window is said to block it, and no game is called open', async () => {
  spendStage();
  await openCasino();
  // A browser that blocks a window returns null from open, and this stands in for it.
  await page.evaluate(() => void (window.open = () => null));
  await pressOn(1, 'Play');
  await page.getByText('Your browser blocked the game’s window').waitFor();
  expect(await page.evaluate(() => window.interactionHandler!.model.getState().casinoSessions)).toEqual([]);
});

async function openAtPractice(url: string, title: string): Promise<Page> {
  await page.goto(url);
  await page.fill('#username', 'north');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('banner').getByText('Casino').click();
  await page.getByRole('textbox', { name: 'Search games' }).fill(title);
  // Set up before the click and returned at the end, so the caller gets the game's window and not
  // the lobby's page.
  const opening = context.waitForEvent('page');
  const card = page.getByRole('article', { name: title }).first();
  await card.hover();
  await card.getByRole('button', { name: 'Play' }).click();
  return opening;
}

test.each([
  [320, 454],
  [568, 320],
])('a practice game has all its buttons in sight at %i by %i', async (width, height) => {
  spendStage();
  const practice = await startPracticeServer({ clientFolder: 'dist', seed: 'casino', tables: 1 });
  try {
    const window = await openAtPractice(practice.url, 'Over or Under');
    await window.setViewportSize({ width, height });
    const last = window.frameLocator('iframe').getByRole('button', { name: 'Over 7' });
    const getEnd = async (): Promise<number> => {
      // The inner height is the button's and hides the viewport's. The box is measured from the
      // window's corner even though the button lies in a frame, so its end can be compared with
      // the window's height.
      const { y, height } = (await last.boundingBox())!;
      return y + height;
    };
    await last.waitFor();
    await expect.poll(getEnd).toBeLessThanOrEqual(height);
  } finally {
    // Stopping in finally ends the server also when an expectation fails.
    await practice.stop();
  }
});

test('at the practice server a machine plays for the player’s own money, once a round', async () => {
  spendStage();
  const practice = await startPracticeServer({ clientFolder: 'dist', seed: 'casino', tables: 1 });
  try {
    const machine = (await openAtPractice(practice.url, 'Copper Fox')).frameLocator('iframe');
    await machine.getByText('$1,000.00').waitFor();
    await machine.getByRole('button', { name: 'Spin' }).click();
    await machine.getByText(/You win|Nothing this time|Almost/).waitFor();

    const shown = await machine.locator('.balance').textContent();
    expect(shown).not.toBe('$1,000.00');
    // The lobby's banner must show the same amount as the machine, which proves that both use one
    // balance.
    await page.getByRole('banner').getByText(shown!).waitFor();

    const answers: unknown[] = [];
    await context.route('**/site/casino/round', async (route) => {
      // The request reaches the server before its first answer is thrown away. The round has then
      // been played, but the machine does not know it.
      const response = await route.fetch();
      answers.push(await response.json());
      await (answers.length === 1 ? route.abort() : route.fulfill({ response }));
    });
    await machine.getByRole('button', { name: 'Spin' }).click();
    await machine.getByText('The casino can’t be reached').waitFor();
    // No second click is made here, so the machine has to ask again by itself.
    await machine.getByText(/You win|Nothing this time|Almost/).waitFor();
    // The repeated question gets the same answer as the lost one, so the server has not played a
    // new round for it.
    expect(answers[1]).toEqual(answers[0]);
  } finally {
    await practice.stop();
  }
});
