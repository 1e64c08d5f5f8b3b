/*
 * Tests the home screen of the built client against a practice server with two tables and a
 * reduced programme of tournaments. The first test follows the ways that lead away from the
 * screen, by mouse and by keyboard; the second watches the page from within for shifts and
 * redrawing. Server and browser are shared, while `signIn` opens a new context for each player,
 * which is closed after the test together with its windows.
 */
import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { allInOrFoldTable, holdemTable } from '../../practice-server/tables/TableSettings';
import { eveningProgramme } from '../../practice-server/tournaments/programme';
import { launchBrowser } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  const bots = { least: 1, most: 1 };
  const tables = [
    allInOrFoldTable({ roomId: 't1', name: 'Ember', bots }, 100),
    holdemTable({ roomId: 't2', name: 'Harbour', bots }, 25, 50),
  ];
  const tournaments = eveningProgramme.filter(({ templateId }) => templateId === 'summit');
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'home', tables, tournaments });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});
afterEach(async () => {
  for (const context of browser.contexts()) await context.close();
});

async function signIn(name: string, prepare?: () => void): Promise<{ context: BrowserContext; page: Page }> {
  const context = await browser.newContext({ viewport: { width: 1400, height: 900 }, reducedMotion: 'reduce' });
  const page = await context.newPage();
  // Runs before the page's own scripts, so an observer set up here misses nothing of the first
  // drawing. It has to be registered before `goto`.
  if (prepare) await page.addInitScript(prepare);
  await page.goto(server.url);
  await page.fill('#username', name);
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  return { context, page };
}

test('each card, row and banner leads where it says, with the keyboard too', async () => {
  const { context, page } = await signIn('Ann');
  const openWith = async (act: () => Promise<void>): Promise<Page> => {
    // Begins to listen before acting, or a window that opens quickly would be missed.
    const opening = context.waitForEvent('page');
    await act();
    return opening;
  };

  const card = page.getByRole('button', { name: 'Open Ember' });
  const table = await openWith(() => card.press('Enter'));
  await table.getByRole('button', { name: 'Game Info' }).waitFor();
  await table.close();

  const row = page.getByRole('row', { name: 'Harbour' });
  const otherTable = await openWith(() => row.getByRole('button', { name: 'Quick Join' }).click());
  await otherTable.getByRole('button', { name: 'Game Info' }).waitFor();
  await row.getByRole('button', { name: 'Table Opened' }).waitFor();

  const tournament = page.getByRole('article').first();
  // The name is taken from the card, so the lobby that opens must be that of this very tournament.
  const name = (await tournament.getByRole('button').textContent())!;
  const lobby = await openWith(() => tournament.getByRole('button').press('Enter'));
  await lobby.getByText(name).first().waitFor();

  const race = await openWith(() =>
    page.getByRole('button', { name: 'JOIN $10K DAILY RACE LEADERBOARD' }).press('Space'),
  );
  await race.waitForURL(/\/site\/casino-race\/all-race\?pokerToken=/);
  // The race's page must have no handle on the window that opened it.
  expect(await race.evaluate(() => window.opener)).toBeNull();

  await page.getByRole('button', { name: 'Deposit Now' }).press('Enter');
  // The deposit appears in a frame of the same page, so `openWith` is not used here.
  await page.locator('iframe[title="Deposit"]').waitFor();
});

/**
 * The general entry type has no `sources`, which name the nodes that have moved.
 */
interface LayoutShift extends PerformanceEntry {
  sources: { node: Node | null }[];
}

declare global {
  interface Window {
    /** What has moved on the home screen since the page began. */
    moved: string[];
  }
}

test('nothing jumps while the home screen fills, and then only its clocks are drawn', async () => {
  const { page } = await signIn('Bob', () => {
    window.moved = [];
    const note = (node: Node | null): void => {
      // A shift may name a text node, whose parent is then noted, or none at all, which is passed
      // over. Nodes outside of `main` do not count.
      const element = node instanceof Element ? node : node?.parentElement;
      if (element?.closest('main')) window.moved.push(element.outerHTML.slice(0, 200));
    };
    new PerformanceObserver((list) => {
      for (const shift of list.getEntries() as LayoutShift[]) for (const { node } of shift.sources) note(node);
    }).observe({ type: 'layout-shift', buffered: true });
  });
  await page.getByRole('button', { name: 'Open Ember' }).waitFor();
  await page.getByRole('article').first().waitFor();
  // Leaves time for late shifts; without it an empty list could mean that nothing had moved yet.
  await page.waitForTimeout(1000);
  expect(await page.evaluate(() => window.moved)).toEqual([]);

  const changes = await page.evaluate(async () => {
    const kinds = new Set<string>();
    const watch = new MutationObserver((records) => {
      for (const { type } of records) kinds.add(type);
    });
    // Watches for elements, texts and attributes alike, so that another way of drawing would show
    // up as a further kind.
    const everything = { subtree: true, childList: true, characterData: true, attributes: true };
    watch.observe(document.querySelector('main')!, everything);
    // Long enough for a clock that counts seconds to tick at least twice. If nothing changed the
    // list would be empty, and the test would fail as well.
    await new Promise((resolve) => setTimeout(resolve, 2500));
    return [...kinds];
  });
  // A few digits, and not one element.
  expect(changes).toEqual(['characterData']);
});
