import type { BrowserContext, Page } from 'playwright-core';
import { startPracticeServer } from '../../practice-server/index';
import { planTables } from '../../practice-server/tables/defaultTables';
import { launchBrowser } from '../browser/support/browser';
import type { Measure } from './Measure';
import { signIn } from './PlayedTables';

const ROWS = 500;
const FRAMES = 300;
const STEP_PIXELS = 20;
const FRAME_MS = 1000 / 60;
/** Of one run to the next. */
const CHANCE_FRAMES = 3;

/** The list of tables, scrolled at a steady speed, beside the plainest list that does the same. */
export async function measureLists(): Promise<Measure[]> {
  const server = await startPracticeServer({ clientFolder: 'dist', seed: 'bench', tables: planTables(ROWS) });
  const browser = await launchBrowser();
  try {
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
    const droppedByMachine = await countDroppedFrames(await openPlainList(context));
    const page = await context.newPage();
    await signIn(page, server.url);
    await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
    await page.getByRole('grid').locator('[data-id]').first().waitFor();
    return [
      {
        name: `List of ${ROWS} tables: dropped frames of ${FRAMES}`,
        figure: await countDroppedFrames(page),
        limit: droppedByMachine + CHANCE_FRAMES,
        unit: 'frames',
      },
    ];
  } finally {
    await browser.close();
    await server.stop();
  }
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
    list.querySelector('div')!.style.height = `${rowCount * rowHeight}px`;
    list.addEventListener('scroll', build);
    build();
  }, ROWS);
  return page;
}

function countDroppedFrames(page: Page): Promise<number> {
  return page.evaluate(
    async ({ frames, step, frameMs }) => {
      const list = document.querySelector('[role="grid"]')!;
      const nextFrame = () => new Promise<number>(requestAnimationFrame);
      let dropped = 0;
      let last = await nextFrame();
      for (let frame = 0; frame < frames; frame += 1) {
        list.scrollTop += step;
        const now = await nextFrame();
        dropped += Math.round((now - last) / frameMs) - 1;
        last = now;
      }
      return dropped;
    },
    { frames: FRAMES, step: STEP_PIXELS, frameMs: FRAME_MS },
  );
}
