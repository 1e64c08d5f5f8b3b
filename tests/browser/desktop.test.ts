/*
 * Stages the client as a desktop program in a temporary folder and runs it through
 * `DesktopProgram`, whose `electron` and windows record what the program asks of them. The
 * practice server has to run before the staging, because its settings, completed with its address,
 * go into the folder. The three tests share that folder, which is removed at the end.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
// @ts-expect-error A script without types.
import { stageDesktop, withWholeAddresses } from '../../scripts/lib/stageDesktop.mjs';
import { launchBrowser } from './support/browser';
import { DesktopProgram } from './support/DesktopProgram';

let browser: Browser;
let server: PracticeServer;
let serverUrl: string;
let folder: string;

beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'desktop-'));
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'desktop' });
  serverUrl = server.url.replace('127.0.0.1', 'localhost');
  const settings: unknown = await (await fetch(`${serverUrl}settings.json`)).json();
  await stageDesktop(withWholeAddresses(settings, serverUrl), folder);
  browser = await launchBrowser();
});
afterAll(async () => {
  await browser.close();
  await server.stop();
  rmSync(folder, { recursive: true });
});

/**
 * A picture that has finished loading but has no width could not be shown. One that is still
 * loading is not counted.
 */
const listBrokenPictures = (page: Page): Promise<string[]> =>
  page.evaluate(() =>
    [...document.images].filter((image) => image.complete && !image.naturalWidth).map(({ src }) => src),
  );

test('as a desktop program the client signs in, opens a table in its own window and raises it', async () => {
  const context = await browser.newContext({
    viewport: { width: 1400, height: 800 },
    reducedMotion: 'no-preference',
  });
  const complaints: string[] = [];
  // Both listeners are attached before the program starts, and the second one follows each new
  // page, so the table's window is covered too.
  context.on('console', (message) => message.type() === 'error' && complaints.push(message.text()));
  context.on('page', (page) => page.on('pageerror', (error) => complaints.push(error.message)));
  const program = new DesktopProgram(context, folder);
  const main = await program.start();

  await main.getByRole('link', { name: /Register/i }).click();
  // The link must be handed over to be opened outside of the program.
  await expect.poll(() => program.electron.openedOutside).toEqual([`${serverUrl}site/account/register`]);

  await main.fill('#username', 'newcomer');
  await main.fill('#password', 'secret');
  await main.keyboard.press('Enter');
  await main.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
  const opening = context.waitForEvent('page');
  await main
    .getByRole('row', { name: /Harbour/ })
    .getByRole('button', { name: 'Open Table' })
    .click();
  const table = await opening;
  // A trial click does the checks of a real one without pressing, so the button must be visible
  // and not covered.
  await table.getByRole('button', { name: 'Game Info' }).click({ trial: true });
  expect([await listBrokenPictures(main), await listBrokenPictures(table)]).toEqual([[], []]);

  const window = await program.getWindow(table);
  // Nothing has been asked of the window yet, so the `focus` below comes from the click on the
  // open table.
  expect(window.calls).toEqual([]);
  await main.getByRole('navigation', { name: 'Open tables and games' }).getByRole('button').first().click();
  await expect.poll(() => window.calls).toContain('focus');
  expect(complaints).toEqual([]);
});

test('the program brings the licences of all that it is made of', () => {
  const licences = readFileSync(join(folder, 'build/licences.txt'), 'utf8');
  const libraries = ['react', '@fontsource-variable/inter', 'flag-icons', 'workbox-core', 'electron-updater'];
  // The line break before and the space after the name demand the whole name at the start of a
  // line: "react-dom" would not pass for "react".
  expect(libraries.filter((name) => !licences.includes(`\n${name} `))).toEqual([]);
});

test('the program asks its questions in the language that the client speaks', async () => {
  const program = new DesktopProgram(
    await browser.newContext({ locale: 'de-DE', reducedMotion: 'no-preference' }),
    folder,
  );
  const main = await program.start();
  const window = await program.getWindow(main);
  // The poll calls this repeatedly, and each call tries to close the window anew. Until a question
  // has been asked the result is undefined.
  const askToQuit = async (): Promise<string | undefined> => {
    window.close();
    return program.electron.questions.at(-1)?.message;
  };
  await expect.poll(askToQuit).toBe('Möchtest du Velmora Poker wirklich beenden?');
  program.close();
});
