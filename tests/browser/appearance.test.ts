/*
 * Checks how a table's appearance is chosen, loaded, replaced when files fail, and worked by
 * mouse, keys and touch. Each test gets a new scripted server and table, and opens its own browser
 * context through openContext, which also stores it for the cleanup. Most tests then pick an entry
 * with choose and read the result from data attributes with look. Errors thrown in the pages are
 * gathered on the way and fail the test at its end.
 */
import axe from 'axe-core';
import type { Browser, BrowserContext, Locator, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { launchBrowser, telephone } from './support/browser';
import { ScriptedServer } from './support/ScriptedServer';
import { ScriptedTable } from './support/ScriptedTable';

declare global {
  interface Window {
    /** How often a living room was drawn. */
    paintedPictures: number;
  }
}

const turn = [
  { type: 'fold', minAmount: 0, maxAmount: 0 },
  { type: 'call', minAmount: 2, maxAmount: 2 },
];

let browser: Browser;
let server: ScriptedServer;
let table: ScriptedTable;
let context: BrowserContext;
/**
 * Filled by the listener in openContext and emptied before each test, so an error counts against
 * the test in which it was thrown.
 */
let errors: string[];

beforeAll(async () => {
  browser = await launchBrowser();
});
afterAll(() => browser.close());

beforeEach(async () => {
  server = await ScriptedServer.start();
  table = new ScriptedTable(server);
  errors = [];
});
afterEach(async () => {
  await context.close();
  await server.close();
  // This comes after both are closed, so that a page error does not leave a context or a server
  // open for the next test.
  expect(errors).toEqual([]);
});

/**
 * The context is returned and also kept in the shared variable, which is what afterEach closes. A
 * second call overwrites the first, so a test that needs two contexts has to close the earlier one
 * itself.
 */
async function openContext(options: Parameters<Browser['newContext']>[0]): Promise<BrowserContext> {
  context = await browser.newContext(options);
  // Listening on the context covers windows that a page opens as well as pages opened by the test.
  // It has to be set before the first page exists.
  context.on('page', (page) => page.on('pageerror', (error) => errors.push(error.message)));
  return context;
}

const openTable = async (): Promise<Page> => table.open(await openContext({ viewport: { width: 1400, height: 800 } }));
const menuButton = (page: Page): Locator => page.getByRole('button', { name: /^Appearance/ });
const menu = (page: Page): Locator => page.getByRole('menu', { name: 'GameRoom appearance' });
const look = (page: Page, part: string): Promise<string | null> =>
  page.locator('[data-game-room-view-mode]').getAttribute(`data-game-room-appearance-${part}`);
/**
 * The label wins over the text. The text is read only if the focused element has no aria-label at
 * all.
 */
const focusedName = (page: Page): Promise<string | null | undefined> =>
  page.evaluate(() => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent);

/** Resolves when so many requests for files with this in their address have failed. */
async function waitForFailures(page: Page, part: string, count: number): Promise<void> {
  // Counting starts with the call, so the promise has to be made before the choice that causes the
  // requests and awaited after it. With a count of 4, the first three matching 404 answers return
  // false and the fourth resolves the wait.
  let failures = 0;
  await page.waitForEvent('response', (response) => {
    if (response.status() === 404 && response.url().includes(part)) failures += 1;
    return failures === count;
  });
}

async function choose(page: Page, name: string): Promise<void> {
  await menuButton(page).click();
  // Where several entries bear the same name, the first in the document is taken. The exact match
  // keeps a name from also finding longer ones that contain it.
  await page.getByRole('menuitemradio', { name, exact: true }).first().click();
  // Waiting for the menu to go lets the next call click the button without closing a menu that is
  // still open.
  await menu(page).waitFor({ state: 'detached' });
}

test('a look is chosen whole or in parts, and stays with its table', async () => {
  const page = await openTable();
  expect(await menuButton(page).getAttribute('aria-label')).toBe(
    'Appearance, profile Classic, effect None, table Automatic Table, pot tray None, ' +
      'card deck Classic, flop reveal Classic Deal, GameRoom BG Room Default',
  );
  await choose(page, 'Obsidian Heat');
  expect(await look(page, 'profile')).toBe('obsidian-heat');
  expect(await look(page, 'background')).toBe('obsidian-ember');
  expect(await look(page, 'table')).toBe('obsidian-ember');
  expect(await look(page, 'flop-reveal')).toBe('snap');
  expect(await focusedName(page)).toMatch(/^Appearance, profile Obsidian Heat/);

  // Changing one part by itself makes the profile custom, although the other parts still come from
  // Obsidian Heat.
  await choose(page, 'Silk Scarf');
  expect(await look(page, 'profile')).toBe('custom');
  // The pointer is moved away first, so that the hover enters the button anew and brings up its
  // hint.
  await page.mouse.move(10, 10);
  await menuButton(page).hover();
  await page.getByText('Appearance: Custom').waitFor();

  await page.getByRole('button', { name: 'Leave this table' }).click();
  await page.getByRole('button', { name: 'Leave Room' }).click();
  await server.expect('room/leave');
  // The wait is set up before the server sends its message, since the window could otherwise be
  // closed before anyone listens.
  const closed = page.waitForEvent('close');
  server.send('room', 'leaveSuccessful', { roomId: 'r1' });
  await closed;
  // The first page of the context is the one from which the table was opened. The table's own
  // window is gone by now.
  const main = context.pages()[0]!;
  const again = await table.openFrom(main);
  expect(await look(again, 'pot-tray')).toBe('silk-scarf');
});

test('the table keeps its felt and its cards while others are on their way, and a flop its way of coming', async () => {
  const page = await openTable();
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await menuButton(page).click();
  await page.getByRole('menuitemradio', { name: 'Fan Out' }).waitFor();
  // Not awaited yet: the observer has to be watching before the flop is dealt below.
  const entrance = page.evaluate(
    () =>
      new Promise((resolve) => {
        new MutationObserver((_changes, observer) => {
          const card = document.querySelector('.community-card-container--animated');
          if (!card) return;
          observer.disconnect();
          // Clicking inside the observer's callback changes the flop reveal just after the first
          // animated card has entered the document. The animation is read one frame later, when a
          // wrong switch to the new reveal would show.
          document.querySelector<HTMLElement>('[title="Fan Out"]')!.click();
          requestAnimationFrame(() => resolve(getComputedStyle(card).animationName));
        }).observe(document.body, { childList: true, subtree: true });
      }),
  );
  const cards = ['AH', 'KH', '2C'];
  table.event('streetDealt', { street: 'flop', cards, cardsCount: 3, communityCardsCount: 3 });
  // The flop under way keeps the classic animation, while the table's attribute already names the
  // new choice for later flops.
  expect(await entrance).toBe('vlm-deal-classic');
  expect(await look(page, 'flop-reveal')).toBe('fan');

  const ace = page.locator('img[alt="AS"]');
  // The handle holds this very element, whereas the locator would find any successor. If it is
  // still connected after the deck has changed, the card was given a new picture and not replaced
  // by a new image.
  const element = await ace.elementHandle();
  await choose(page, 'Sakura Lacquer');
  await expect.poll(() => ace.getAttribute('src')).toContain('sakura-lacquer');
  expect(await element!.evaluate((card) => card.isConnected)).toBe(true);

  server.breakFiles('game-table-usdt', 'silent');
  await choose(page, 'USDT');
  const felt = page.locator('[data-poker-table-native-handoff]');
  // While the USDT felt is outstanding, the layer goes on showing the felt that was there before.
  // Choosing the automatic table then ends the wait and removes the layer.
  expect(await felt.evaluate((layer) => layer.style.backgroundImage)).toContain('desktop-game-table.svg');
  await choose(page, 'Automatic Table');
  await felt.waitFor({ state: 'detached' });
});

test('a felt or a deck that can not be had leaves the one before it, and the player his cards', async () => {
  // Of the Neon Pulse deck only the ace of spades is broken, which shows that one missing face is
  // enough to keep the whole deck from being used.
  for (const part of ['game-table-usdc', 'neon-pulse/faces/AS']) server.breakFiles(part);
  const page = await openTable();
  await choose(page, 'DAI');
  await choose(page, 'Sakura Lacquer');
  const ace = page.locator('img[alt="AS"]');
  await expect.poll(() => ace.getAttribute('src')).toContain('sakura-lacquer');

  const hasGivenUp = waitForFailures(page, 'game-table-usdc', 1);
  await choose(page, 'USDC');
  await hasGivenUp;
  const felt = page.locator('[data-poker-table-native-handoff]');
  // The DAI felt chosen earlier must stay, not the table's first one. This shows that the fallback
  // is the last felt that did load.
  expect(await felt.evaluate((layer) => layer.style.backgroundImage)).toContain('game-table-dai.svg');

  // The deck's failures are counted on the context's first page, not on the table's window. Four
  // of them have to come before the old deck is checked, or the check would pass while tries are
  // still to follow.
  const hasGivenUpDeck = waitForFailures(context.pages()[0]!, 'neon-pulse/faces/AS', 4);
  await choose(page, 'Neon Pulse');
  await hasGivenUpDeck;
  expect(await ace.getAttribute('src')).toContain('sakura-lacquer');
});

test('card backs come at a later try when their first requests fail', async () => {
  // This local name hides the shared variable, but openContext has set that one too, so the
  // cleanup still closes the context.
  const context = await openContext({ viewport: { width: 360, height: 640 }, ...telephone });
  let failures = 0;
  await context.route(/\/1B\.svg/, (route) => {
    // The first three image requests are aborted, with failures going from 0 to 3, and every later
    // one goes through. Requests of other kinds for the same file are let through without being
    // counted.
    if (route.request().resourceType() !== 'image' || failures === 3) return route.continue();
    failures += 1;
    return route.abort();
  });
  const page = await table.openOnTelephone(context);
  const backs = page.locator('[data-player-id="u2"] img[alt="1B"]');
  // An image that has not loaded has a natural width of 0, and one that shows another source is
  // counted as 0 too. So the expected pair is reached only when both backs have really been drawn
  // from the file.
  const readWidths = (): Promise<number[]> =>
    backs.evaluateAll((images) =>
      images.map((image) =>
        image instanceof HTMLImageElement && image.src.endsWith('1B.svg') ? image.naturalWidth : 0,
      ),
    );
  await expect.poll(readWidths).toEqual([123, 123]);
  expect(failures).toBe(3);
});

test('without a felt of its own a table has a plain one, to which looks are cut', async () => {
  // This part of the address matches every felt whose file name contains it, so the table has to
  // do without any of them.
  server.breakFiles('game-table');
  const page = await openTable();
  await choose(page, 'Obsidian Heat');
  const felt = page.locator('[data-poker-table-appearance="obsidian-ember"]');
  // The mask is a data address, so the shape to which the look is cut needs no request that could
  // fail.
  expect(await felt.evaluate((layer) => layer.style.maskImage)).toContain('data:image/svg+xml');
});

test('what can not be loaded gives way to the look of the room, and that to a plain ground', async () => {
  // One broken part hits both the room's background and the felt, as the two checks on their
  // fallback attributes show.
  server.breakFiles('obsidian-ember');
  const page = await openTable();
  const room = page.locator('[data-game-room-background="obsidian-ember"]');
  await choose(page, 'Obsidian Heat');
  await expect.poll(() => room.getAttribute('data-game-room-background-image-fallback')).toBe('native');
  const felt = page.locator('[data-poker-table-appearance="obsidian-ember"]');
  expect(await felt.getAttribute('data-poker-table-appearance-image-fallback')).toBe('native');

  // Now the room's own picture fails as well, so the second fallback, a plain colour, has to take
  // over from the first.
  server.breakFiles('/images/table/desktop-background');
  await context.close();
  const again = await openTable();
  // A new context starts without the choice made in the old one, so the look has to be chosen
  // again.
  expect(await look(again, 'profile')).toBe('classic');
  await choose(again, 'Obsidian Heat');
  const plain = again.locator('[data-game-room-background="obsidian-ember"]');
  await expect.poll(() => plain.getAttribute('data-game-room-background-image-fallback')).toBe('color');
});

test('the menu is led by the keyboard, and keeps to itself what is typed there', async () => {
  const page = await openTable();
  // With a turn on offer, a key that escaped the menu could act on the hand. The count at the end
  // of the test shows that none did.
  table.offerTurn(turn);
  await menuButton(page).focus();
  await page.keyboard.press('Enter');
  await menu(page).waitFor();
  await expect.poll(() => focusedName(page)).toBe('GameRoom appearance');
  // The library is put into the page as source text and then found on window, hence the cast
  // below. Its check is limited to the menu.
  await page.evaluate(axe.source);
  const violations = await page.evaluate(async () => {
    const { violations } = await (window as unknown as { axe: typeof axe }).axe.run('[role="menu"]');
    return violations;
  });
  // Comparing the ids alone makes a failure name the broken rules without printing whole elements.
  expect(violations.map(({ id }) => id)).toEqual([]);

  await page.keyboard.press('ArrowDown');
  expect(await focusedName(page)).toBe('Presets');
  // The sections below the first come a moment later.
  await menu(page).getByText('GameRoom BG').waitFor();
  // Going up from the first entry leads round to the last. That is why the lower sections must be
  // there first: before that, another entry would be the last.
  await page.keyboard.press('ArrowUp');
  expect(await focusedName(page)).toBe('Synthwave Klassik');
  // Letters typed in quick succession look for an entry by its beginning. The space has to count
  // as part of the name here and must not choose the entry that has focus.
  await page.keyboard.type('royal n');
  expect(await focusedName(page)).toBe('Royal Noir');
  await page.keyboard.press('Enter');
  await menu(page).waitFor({ state: 'detached' });
  expect(await look(page, 'profile')).toBe('royal-noir');
  expect(await focusedName(page)).toMatch(/^Appearance/);

  // Each round begins with focus back on the menu's button, so Enter opens it again. Tab is
  // expected to close the menu just as Escape does, not to move on to the next control.
  for (const key of ['Escape', 'Tab']) {
    await page.keyboard.press('Enter');
    await expect.poll(() => focusedName(page)).toBe('GameRoom appearance');
    await page.keyboard.press(key);
    await menu(page).waitFor({ state: 'detached' });
    expect(await focusedName(page)).toMatch(/^Appearance/);
  }
  expect(server.count('room/playerTurnResponse')).toBe(0);
});

test('a second click on its button closes the menu, and so does one on the table', async () => {
  const page = await openTable();
  await menuButton(page).click();
  await menu(page).waitFor();
  await page.getByRole('menuitem', { name: 'Presets' }).click();
  expect(await page.getByRole('menuitemradio', { name: 'Royal Noir' }).count()).toBe(0);
  await menuButton(page).click();
  await menu(page).waitFor({ state: 'detached' });
  // A menu closed by the press and opened again by the click would be back by now, so its absence
  // is checked once more after a pause.
  await page.waitForTimeout(200);
  expect(await menu(page).count()).toBe(0);

  await menuButton(page).click();
  await menu(page).waitFor();
  await page.mouse.click(300, 300);
  await menu(page).waitFor({ state: 'detached' });
});

test('on a telephone the menu fits the screen, and a tap beside it folds no hand', async () => {
  const size = { width: 360, height: 640 };
  const page = await table.openOnTelephone(await openContext({ viewport: size, ...telephone }));
  table.offerTurn(turn);
  const fold = page.getByRole('button', { name: 'Fold' });
  await fold.waitFor();
  await menuButton(page).tap();
  const { x, y, width, height } = (await menu(page).boundingBox())!;
  // The menu must keep 8 pixels from the left, right and bottom edges: on this screen it may reach
  // from 8 to 352 across and down to 632. At the top it only has to stay on the screen.
  expect([x >= 8, y >= 0, x + width <= size.width - 8, y + height <= size.height - 8]).toEqual([
    true,
    true,
    true,
    true,
  ]);

  // The tap lands beside the menu near the bottom of the screen while the turn's buttons are
  // offered. It may close the menu but must not reach what lies below it.
  await page.touchscreen.tap(20, 600);
  await menu(page).waitFor({ state: 'detached' });
  expect(server.count('room/playerTurnResponse')).toBe(0);
  await menuButton(page).tap();
  await page.getByRole('menuitemradio', { name: 'Emerald Hall' }).tap();
  await expect.poll(() => look(page, 'profile')).toBe('emerald-hall');
});

test('a living room moves at a steady pace, and stands still where nobody sees or wishes it', async () => {
  const context = await openContext({ viewport: { width: 1400, height: 800 } });
  await context.addInitScript(() => {
    // The script runs before the page's own, so every later drawing goes through this wrapper.
    // Only canvases marked as a background scene are counted, and the original is still called
    // with the same canvas and arguments.
    const { drawImage } = CanvasRenderingContext2D.prototype;
    window.paintedPictures = 0;
    CanvasRenderingContext2D.prototype.drawImage = function (this: CanvasRenderingContext2D, ...picture: unknown[]) {
      if (this.canvas.dataset.gameRoomBackgroundScene) window.paintedPictures += 1;
      return Reflect.apply(drawImage, this, picture);
    };
  });
  const page = await table.open(context);
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // Pictures and the page's clock are read in one call, so that the rate rests on the time that
  // really passed and not on the length asked of a timeout.
  const measure = () => page.evaluate(() => ({ pictures: window.paintedPictures, seconds: performance.now() / 1000 }));
  const expectStandstill = async (): Promise<void> => {
    const { pictures } = await measure();
    await page.waitForTimeout(500);
    expect((await measure()).pictures).toBe(pictures);
  };
  const setHidden = (isHidden: boolean): Promise<void> =>
    page.evaluate((hidden) => {
      // The page is only made to say that it is hidden. The event has to be sent by hand, because
      // redefining the property sends none.
      Object.defineProperty(document, 'hidden', { value: hidden, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    }, isHidden);

  await choose(page, 'Reef Depths');
  const scene = page.locator('canvas[data-game-room-background-scene="underwater"]');
  await scene.waitFor();
  // These are the pixels of the canvas itself, not the size at which it is shown.
  expect(await scene.evaluate(({ width, height }: HTMLCanvasElement) => [width, height])).toEqual([240, 122]);
  const start = await measure();
  await page.waitForTimeout(2000);
  await expect.poll(async () => (await measure()).pictures - start.pictures).toBeGreaterThan(5);
  const end = await measure();
  // At most 24 pictures a second are allowed, plus one for a picture at the edge of the span. Over
  // exactly two seconds that makes 49.
  expect(end.pictures - start.pictures).toBeLessThanOrEqual(24 * (end.seconds - start.seconds) + 1);

  await setHidden(true);
  await expectStandstill();
  // The count is taken while the page is still hidden, so only pictures drawn after its return can
  // satisfy the poll below.
  const { pictures } = await measure();
  await setHidden(false);
  await expect.poll(async () => (await measure()).pictures - pictures).toBeGreaterThan(2);

  await page.emulateMedia({ reducedMotion: 'reduce' });
  await page.locator('[data-game-room-background-motion="reduced"] canvas').waitFor();
  await expectStandstill();
});
