/*
 * Tries out the debug panel of a table window: its contents, pausing and copying, its place and
 * size, and who gets to see it. `ScriptedTable` opens the table and sends it new states, while
 * `way` finds the button that opens the panel and `panel` the dialog itself. The server's settings
 * name north as a developer before each test; the last test replaces them before it opens a page.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { telephone } from './support/browser';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let context: BrowserContext;
let server: ScriptedServer;
setStage((stage) => ({ server, context } = stage));

const way = (page: Page) => page.getByRole('button', { name: 'Debug Info' });
const panel = (page: Page) => page.getByRole('dialog', { name: 'Debug Panel' });
const button = (page: Page, name: string) => panel(page).getByRole('button', { name });

beforeEach(() => {
  server.settings = { developerUserNames: ['north'] };
});

test('a developer pauses the table, copies it, and lets it go on', async () => {
  // Without these permissions the test could not read back what the panel has copied.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const table = new ScriptedTable(server);
  const page = await table.open(context);
  await way(page).click();
  await panel(page).getByText('pot: $3').first().waitFor();
  expect(await panel(page).innerText()).toContain('No sidepots');

  await button(page, 'Pause').click();
  const sidePots = [{ amount: 4, eligiblePlayerIds: ['u2', 'u9'] }];
  // u9 sits nowhere at the table, so the panel must fall back on the id and later shows "East,
  // u9".
  table.snapshot({ pot: 9, sidePots, players: [{ ...north, balance: 77 }, { ...east, cards: ['7C', '2H'] }, south] });
  // The table itself goes on.
  await page.getByText('$77.00').first().waitFor();
  // The new balance is already on the page, so the old pot proves that the panel stands still and
  // not that the state is late.
  expect(await panel(page).innerText()).toContain('pot: $3');
  await button(page, 'Copy').click();
  const copied = JSON.parse(await page.evaluate(() => navigator.clipboard.readText()));
  expect(Object.keys(copied)).toEqual(['Room Info', 'Game State', 'Pot Info', 'Round Info', 'Current Turn', 'Players']);
  expect(copied['Pot Info'].pot).toBe('$3');

  await button(page, 'Resume').click();
  await panel(page).getByText('Eligible Players: East, u9').waitFor();
  expect(await panel(page).innerText()).toContain('pot: $9');
  expect(await panel(page).innerText()).toContain('Cards: 7C,2H');

  await button(page, 'Pause').click();
  await button(page, 'Close').click();
  await way(page).click();
  // The panel was closed while paused; offering `Pause` again shows that it reopens running.
  await button(page, 'Pause').waitFor();
});

test('it is moved by its bar and resized by its edges, and never leaves the window', async () => {
  const page = await new ScriptedTable(server).open(context);
  await page.setViewportSize({ width: 1000, height: 700 });
  await way(page).click();
  const drag = async (from: [number, number], to: [number, number]): Promise<void> => {
    await page.mouse.move(...from);
    await page.mouse.down();
    await page.mouse.move(...to, { steps: 3 });
    await page.mouse.up();
  };
  const measure = () => panel(page).boundingBox();
  await expect.poll(measure).toEqual({ x: 20, y: 20, width: 850, height: 500 });
  // Moves the bar by 50 and 60, which takes the corner from 20, 20 to 70, 80.
  await drag([200, 40], [250, 100]);
  await expect.poll(measure).toEqual({ x: 70, y: 80, width: 850, height: 500 });
  // Grips the lower right corner, at 70 + 850 = 920 and 80 + 500 = 580. Pulling it by -200 and -20
  // leaves 650 by 480.
  await drag([920, 580], [720, 560]);
  await expect.poll(measure).toEqual({ x: 70, y: 80, width: 650, height: 480 });
  // By 700 and 590 the panel would land at 770, 670. It is held at 1000 - 650 = 350 and 700 - 480
  // = 220, where it still fits.
  await drag([200, 100], [900, 690]);
  await expect.poll(measure).toEqual({ x: 350, y: 220, width: 650, height: 480 });
  // Now the window is smaller than the panel, which has to shrink as well as move.
  await page.setViewportSize({ width: 600, height: 380 });
  await expect.poll(measure).toEqual({ x: 0, y: 0, width: 600, height: 380 });
});

test("a telephone's back button closes it, and not the table", async () => {
  const device = await context.browser()!.newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  const page = await new ScriptedTable(server).openOnTelephone(device);
  await page.getByRole('button', { name: 'Open table menu' }).tap();
  await way(page).tap();
  await panel(page).waitFor();
  await page.goBack();
  await panel(page).waitFor({ state: 'detached' });
  // Going back has used up the panel's step alone, and the table is still there.
  expect(await page.locator('[data-game-room-view-mode]').count()).toBe(1);
  await device.close();
});

test('nobody else is offered it', async () => {
  server.settings = { developerUserNames: ['south'] };
  const page = await new ScriptedTable(server).open(context);
  await page.getByRole('button', { name: 'Game Info' }).waitFor();
  expect(await way(page).count()).toBe(0);
});
