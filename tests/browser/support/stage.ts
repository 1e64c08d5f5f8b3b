import type { Browser, BrowserContext, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, beforeEach, expect } from 'vitest';
import { launchBrowser } from './browser';
import { ScriptedServer } from './ScriptedServer';

export interface Stage {
  server: ScriptedServer;
  context: BrowserContext;
  page: Page;
}

/**
 * Gives each test of a file a server of its own and a page, before the file's own preparations run. An error on the
 * page, or in a window that it opens, fails the test.
 */
export function setStage(takeStage: (stage: Stage) => void): void {
  let browser: Browser;
  let stage: Stage;
  let errors: string[];

  beforeAll(async () => {
    browser = await launchBrowser();
  });
  afterAll(() => browser.close());

  beforeEach(async () => {
    errors = [];
    const server = await ScriptedServer.start();
    const context = await browser.newContext({ viewport: { width: 1400, height: 800 }, reducedMotion: 'reduce' });
    context.on('page', (opened) => opened.on('pageerror', (error) => errors.push(error.message)));
    stage = { server, context, page: await context.newPage() };
    takeStage(stage);
  });
  afterEach(async () => {
    await stage.context.close();
    await stage.server.close();
    expect(errors).toEqual([]);
  });
}
