/*
 * Plays the built client from `dist` in a browser against a practice server. Both are started once
 * for the file and nothing is reset between the tests, which is why these sign in under different
 * names. A signed-in page comes from `signIn`, `framedPage` reaches into a frame that such a page
 * embeds, and `write` sends a chat line through that frame. Effects are awaited where another
 * player or another part of the page would see them.
 */
import type { Browser, FrameLocator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'community', tables: 2 });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

/** Each on a machine of his own. */
async function signIn(name: string): Promise<Page> {
  // A new context shares no cookies or storage with the others, so Ann and Bob can be signed in
  // side by side.
  const context = await browser.newContext({ viewport: { width: 1400, height: 860 }, reducedMotion: 'reduce' });
  const page = await context.newPage();
  await page.goto(server.url);
  await page.fill('#username', name);
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  return page;
}

function framedPage(page: Page, title: string): FrameLocator {
  return page.frameLocator(`iframe[title="${title}"]`);
}

async function write(chat: FrameLocator, text: string): Promise<void> {
  await chat.getByLabel('Message').fill(text);
  await chat.getByLabel('Message').press('Enter');
}

test('players talk, show each other a table and meet there, also from the chat’s own window', async () => {
  const [ann, bob] = await Promise.all([signIn('Ann'), signIn('Bob')]);
  // These hold no frame but look it up at each use, so `bobsChat` works again at the end, when the
  // frame has gone and come back.
  const [annsChat, bobsChat] = [framedPage(ann, 'Community chat'), framedPage(bob, 'Community chat')];
  await write(annsChat, '<b>Anyone</b> up for a table?');
  // The tags must show up as plain letters; had they been taken as markup, this text would not be
  // found.
  await bobsChat.getByText('<b>Anyone</b> up for a table?').waitFor();

  // Listening starts before the click, since a window that opens earlier would be missed.
  const opening = bob.waitForEvent('popup');
  await bobsChat.getByRole('button', { name: 'Open in a window' }).click();
  const popup = await opening;
  await expect.poll(() => bob.locator('iframe').count()).toBe(0);
  const detachedChat = framedPage(popup, 'Community chat');
  await detachedChat.getByRole('button', { name: /^Share/ }).click();
  await detachedChat.locator('.sheet li button').first().click();
  await write(detachedChat, 'This one');

  const table = ann.waitForEvent('popup');
  await annsChat.getByRole('button', { name: /^Table/ }).click();
  await (await table).getByRole('button', { name: 'Game Info' }).waitFor();

  await popup.close();
  await bobsChat.getByText('This one').waitFor();
});

test('the wheel pays what it says, once it stands still', async () => {
  const page = await signIn('Cleo');
  await page.getByText('$1,000.00').waitFor();
  await framedPage(page, 'Community chat').getByRole('button', { name: 'Prize wheel' }).click();
  const wheel = framedPage(page, 'Velmora Wheel');
  await wheel.getByRole('button', { name: 'Spin the wheel' }).click();
  // A heading such as "$2,500 is yours" gives the prize "$2,500", hence 2500, a balance of 3500
  // and the text "$3,500.00".
  const [prize] = (await wheel.getByRole('heading', { name: /is yours$/ }).innerText()).split(' ');
  const balance = 1000 + Number(prize!.replace(/[$,]/g, ''));
  await page.getByText(`$${balance.toLocaleString('en-US')}.00`).waitFor();
  await page
    .getByRole('alert')
    .filter({ hasText: `The wheel gave you ${prize}.` })
    .waitFor();
});

test('a picture that is chosen on the account’s page is worn at once', async () => {
  const page = await signIn('Dora');
  const button = page.getByRole('button', { name: 'User avatar', includeHidden: true });
  await button.click();
  await page.getByRole('menuitem', { name: 'My Account' }).click();
  // Until the page has said that it is there, it is covered.
  await page.getByText('Loading account...').waitFor({ state: 'detached' });
  await framedPage(page, 'My Account').getByLabel('Joker').check({ force: true });
  await expect.poll(() => button.locator('img').getAttribute('src')).toContain('joker');
});
