import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect } from 'vitest';
import { launchBrowser } from './browser';
import { serveStage, type StageServer } from './stageServer';

type PlayScene = (scene: string, options: BrowserContextOptions) => Promise<Page>;

/**
 * For the tests of a file that play scenes on one page. Each scene has a browser context of its own, which is closed
 * behind the test. Answers the page on which a scene is played: a popup window when the scene asks for one.
 */
export function setScenes(stagePage: string): PlayScene {
  let stage: StageServer;
  let browser: Browser;
  const errors: string[] = [];

  beforeAll(async () => {
    stage = await serveStage(stagePage);
    browser = await launchBrowser();
  });
  afterAll(async () => {
    await browser?.close();
    await stage?.close();
  });
  afterEach(async () => {
    for (const context of browser.contexts()) await context.close();
    expect(errors.splice(0)).toEqual([]);
  });

  return async (scene, options) => {
    const context = await browser.newContext(options);
    const page = await context.newPage();
    page.on('pageerror', (error) => errors.push(error.message));
    const popup = scene.includes('popup') ? context.waitForEvent('page') : null;
    await page.goto(`${stage.address}${stagePage}?scene=${scene}`);
    return (await popup) ?? page;
  };
}
