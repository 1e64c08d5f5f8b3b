/*
 * Plays from the lobby to a first fold with the keyboard alone, against a practice server and the
 * built client. Focus is the thing under test: where it stays after the player sits down, and
 * where Tab leads once a turn begins. Fields shared by the test are set up once, and the table
 * runs in a window of its own.
 */
import type { Browser, Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser } from './support/browser';

let browser: Browser;
let server: PracticeServer;
let main: Page;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'by keyboard', speed: 3 });
  main = await browser.newPage({ viewport: { width: 1400, height: 800 } });
  await main.goto(server.url);
  await main.fill('#username', 'typist');
  await main.fill('#password', 'secret');
  await main.keyboard.press('Enter');
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

/** What comes by itself takes no key for a moment. */
async function pressEnter(button: Locator): Promise<void> {
  await button.focus();
  // If nothing is resting, this wait ends at once.
  await button.page().locator('[data-resting]').first().waitFor({ state: 'detached' });
  await button.press('Enter');
}

test('a seat keeps the keyboard’s place, and a turn’s buttons come next, but not under a key for something else', async () => {
  await pressEnter(main.getByRole('button', { name: 'Hold’em', exact: true }));
  const popup = main.waitForEvent('popup');
  await pressEnter(main.getByRole('row', { name: /Juniper/ }).getByRole('button', { name: 'Open Table' }));
  const table = await popup;
  await pressEnter(table.getByRole('button', { name: 'Sit Here' }).first());
  await pressEnter(table.getByRole('button', { name: 'Play', exact: true }));
  // Both locators must hit the same element, so this waits until the player's own seat has the
  // focus.
  await table.getByRole('group', { name: 'typist (you)' }).and(table.locator(':focus')).waitFor();

  // Focus is on another control when the turn comes. The turn's buttons must not take it by
  // themselves, but one Tab has to lead to Fold.
  await table.getByRole('button', { name: 'Audio preset' }).focus();
  await table.locator('[data-control-mode="turn-action"]:not([data-resting])').waitFor();
  await table.keyboard.press('Tab');
  await table.getByRole('button', { name: 'Fold' }).and(table.locator(':focus')).waitFor();
  // An Enter right behind the Tab must not fold. The same button does fold below, where pressEnter
  // first waits out the rest.
  await table.keyboard.press('Enter');
  expect(await table.locator('[data-live-action-pending]').count()).toBe(0);
  await pressEnter(table.getByRole('button', { name: 'Fold' }));
  await table.locator('[data-control-mode="turn-action"]').waitFor({ state: 'detached' });
});
