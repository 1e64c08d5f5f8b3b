import type { Browser, BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest';
import { launchBrowser } from './browser';
import { ScriptedServer } from './ScriptedServer';

export interface Stage {
  server: ScriptedServer;
  context: BrowserContext;
  page: Page;
}

type TakeStage = (stage: Stage) => void;

const desktop: BrowserContextOptions = { viewport: { width: 1400, height: 800 } };

/**
 * Gives each test of a file a server of its own and a page, before the file's own preparations run. An error on the
 * page, or in a window that it opens, fails the test.
 */
export function setStage(takeStage: TakeStage): void {
  const clearStage = keepStage(takeStage);
  beforeEach(clearStage);
}

/**
 * As `setStage`, but the page stays for the next test, signed in and back at the lobby: to load the client costs far
 * more than to open a table. A test that leaves behind more than its tables calls the function that this one answers,
 * and the next test gets a new stage, as after a failure.
 */
export function keepStage(takeStage: TakeStage, device = desktop): () => void {
  let browser: Browser;
  let stage: Stage | null = null;
  const errors: string[] = [];
  let isSpent = false;

  beforeAll(async () => {
    browser = await launchBrowser();
  });
  afterAll(async () => {
    await browser.close();
    await stage?.server.close();
  });

  beforeEach(async () => {
    isSpent = false;
    if (!stage) {
      const server = await ScriptedServer.start();
      const context = await browser.newContext(device);
      context.on('page', (opened) => opened.on('pageerror', (error) => errors.push(error.message)));
      stage = { server, context, page: await context.newPage() };
    }
    takeStage(stage);
  });
  afterEach(async ({ task }) => {
    const used = stage!;
    stage = null;
    if (isSpent || task.result?.state === 'fail') {
      await used.context.close();
      await used.server.close();
    } else {
      await returnToLobby(used);
      stage = used;
    }
    expect(errors.splice(0)).toEqual([]);
  });
  return () => void (isSpent = true);
}

/** Without tables, their windows or a notice that the next test could take for its own. */
async function returnToLobby({ server, context, page }: Stage): Promise<void> {
  const joined = await page.evaluate(() => {
    window.interactionHandler!.closeSnackbar();
    return window.interactionHandler!.getJoinedRoomIds();
  });
  for (const roomId of joined) server.send('room', 'leaveSuccessful', { roomId });
  await page.waitForFunction(() => window.interactionHandler!.getJoinedRoomIds().length === 0);
  await expect.poll(() => context.pages().length).toBe(1);
  await page.evaluate(() => window.interactionHandler!.setSection('lobby_home'));
  const notices = page.getByRole('alert').filter({ has: page.getByRole('button', { name: 'close' }) });
  await expect.poll(() => notices.count()).toBe(0);
  server.forget();
}
