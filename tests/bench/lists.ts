/*
 * Scrolls two long lists of the client in a real browser and counts the frames that fail to come
 * in time. `measureScrolling` alternates such runs with a bare list built here, whose own losses
 * set the limit, so a slow machine doesn't count against the client. One client page serves both
 * measures: first its tables, then the history, which `openHistory` lays over them and fills
 * through answers of its own. The order matters, since each run scrolls the last grid in the
 * document.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { startPracticeServer } from '../../practice-server/index';
import { planTables } from '../../practice-server/tables/defaultTables';
import { launchBrowser } from '../browser/support/browser';
import { median, type Measure } from './Measure';
import { signIn } from './PlayedTables';

/**
 * Also the length of the plain list: 500 rows of 50 pixels are 25,000. A run moves it 100 times 20
 * pixels and starts where the last one ended, so the ten runs of both measures cover 20,000 and
 * stay within its rows. More rounds or larger steps need more rows.
 */
const ROWS = 500;
const ROUNDS = 5;
const FRAMES = 100;
const STEP_PIXELS = 20;
/**
 * Takes a screen of 60 pictures a second for granted; at another rate the count of dropped frames
 * would be off.
 */
const FRAME_MS = 1000 / 60;
/** Of one run to the next. */
const CHANCE_FRAMES = 3;
/**
 * Keep it a multiple of HANDS_PER_PAGE, as each answer brings a full page, the last one too.
 */
const HANDS = 20_000;
const HANDS_PER_PAGE = 1000;

/** Long lists, scrolled at a steady speed, beside the plainest list that does the same. */
export async function measureLists(): Promise<Measure[]> {
  const server = await startPracticeServer({ clientFolder: 'dist', seed: 'bench', tables: planTables(ROWS) });
  const browser = await launchBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
    const plainList = await openPlainList(context);
    const page = await context.newPage();
    await signIn(page, server.url);
    await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
    await page.getByRole('grid').locator('[data-id]').first().waitFor();
    const ofTables = await measureScrolling(`List of ${ROWS} tables`, page, plainList);
    await openHistory(page);
    return [ofTables, await measureScrolling(`History of ${HANDS} hands`, page, plainList)];
  } finally {
    await browser.close();
    await server.stop();
  }
}

/** By turns with the plain list, so that a busy moment hits both. */
async function measureScrolling(list: string, page: Page, plainList: Page): Promise<Measure> {
  const dropped: number[] = [];
  const ofPlainList: number[] = [];
  while (dropped.length < ROUNDS) {
    ofPlainList.push(await countDroppedFrames(plainList));
    dropped.push(await countDroppedFrames(page));
  }
  // If the plain list drops 1 frame in its median run, the limit is 4.
  const limit = median(ofPlainList) + CHANCE_FRAMES;
  return { name: `${list}: dropped frames of ${FRAMES}`, figure: median(dropped), limit, unit: 'frames' };
}

/** Nobody can play so many hands before each measure. They come in large pages, to be there soon. */
async function openHistory(page: Page): Promise<void> {
  // In place before the history is opened, so that its first query is caught already. Other
  // queries go on to the server.
  await page.route('**/graphql', async (route) => {
    const { query, variables } = route.request().postDataJSON() as { query: string; variables: { cursor?: number } };
    if (!query.includes('userCashHandHistory')) return route.continue();
    const first = variables.cursor ?? 0;
    // Without a cursor a page starts at hand 0 and names 1000 as the next. The page from 19,000
    // reaches 20,000 and answers null, which ends the list.
    const next = first + HANDS_PER_PAGE;
    const items = Array.from({ length: HANDS_PER_PAGE }, (_, index) => makeHand(first + index));
    return route.fulfill({
      json: { data: { userCashHandHistory: { items, nextCursor: next < HANDS ? next : null } } },
    });
  });
  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'History' }).click();
  // Going to the end again and again makes the list ask for page after page. It stops once the row
  // count is above the number of hands, so the grid has to count at least one row more than it has
  // hands.
  await page.getByRole('grid', { name: 'Cash hands' }).evaluate(async (list, hands) => {
    while (Number(list.ariaRowCount) <= hands) {
      list.scrollTop = list.scrollHeight;
      await new Promise(requestAnimationFrame);
    }
    // Back to the start, so that the runs have the whole list ahead of them.
    list.scrollTop = 0;
  }, HANDS);
}

/**
 * Each hand began a minute before the one with the index below it, so the pages come newest first.
 * Hand 7 is a TEXAS one at Table 7 that won 3.
 */
function makeHand(index: number) {
  return {
    gameId: `hand-${index}`,
    roomName: `Table ${index % 40}`,
    gameType: index % 5 === 0 ? 'AOF' : 'TEXAS',
    startedAt: Date.UTC(2026, 0, 1) - index * 60_000,
    blinds: { small: 0.5, big: 1, ante: 0 },
    communityCards: ['AH', '10D', '7C', '2S', 'KH'],
    pot: 24.5,
    currency: 'USD',
    user: { userId: 'u1', holeCards: ['AS', 'AD'], netAmount: (index % 9) - 4 },
  };
}

/** Whatever frames this one drops, the machine was too slow for. */
async function openPlainList(context: BrowserContext): Promise<Page> {
  const page = await context.newPage();
  await page.setContent('<div role="grid" style="position: relative; height: 650px; overflow: auto"><div></div></div>');
  await page.evaluate((rowCount) => {
    const rowHeight = 50;
    const rowsBuilt = 30;
    const list = document.querySelector('[role="grid"]')!;
    const rows = new Map<number, HTMLElement>();
    const build = (): void => {
      // At a scroll position of 2000, row 40 is the uppermost in sight and rows 32 to 61 are
      // built: 8 above, the 13 that fit into 650 pixels, and 9 below. Rows that stay in this range
      // are kept, so a step of 20 pixels builds one new row at most.
      const first = Math.max(Math.floor(list.scrollTop / rowHeight) - 8, 0);
      for (const [index, row] of rows) {
        if (index >= first && index < first + rowsBuilt) continue;
        row.remove();
        rows.delete(index);
      }
      for (let index = first; index < first + rowsBuilt; index += 1) {
        if (rows.has(index)) continue;
        const row = document.createElement('div');
        row.style.cssText = `position: absolute; top: ${index * rowHeight}px; display: flex; width: 100%`;
        row.innerHTML = `<span style="flex: 1">Cell of ${index}</span>`.repeat(6);
        list.append(row);
        rows.set(index, row);
      }
    };
    // The rows are positioned absolutely and take up no room, so this empty block gives the list
    // its full height from the start.
    list.querySelector('div')!.style.height = `${rowCount * rowHeight}px`;
    list.addEventListener('scroll', build);
    build();
  }, ROWS);
  return page;
}

async function countDroppedFrames(page: Page): Promise<number> {
  // The others get fewer frames.
  await page.bringToFront();
  return page.evaluate(
    async ({ frames, step, frameMs }) => {
      // A dialog's list lies behind the page's own in the document.
      const list = [...document.querySelectorAll('[role="grid"]')].at(-1)!;
      const nextFrame = () => new Promise<number>(requestAnimationFrame);
      let dropped = 0;
      let last = await nextFrame();
      for (let frame = 0; frame < frames; frame += 1) {
        list.scrollTop += step;
        const now = await nextFrame();
        // A gap of 50 ms is three frames long, so two were dropped; one of 16 ms rounds to a
        // single frame and adds nothing.
        dropped += Math.round((now - last) / frameMs) - 1;
        last = now;
      }
      // Two frames may come close to each other after a late one.
      return Math.max(dropped, 0);
    },
    { frames: FRAMES, step: STEP_PIXELS, frameMs: FRAME_MS },
  );
}
