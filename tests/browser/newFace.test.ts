/*
 * Changes a player's avatar by keyboard alone while a second player watches the same table,
 * against a practice server running in the test's own process. The test seats the first player
 * directly on the server's table object and lets the watcher join through its page. The first
 * attempt is cut off by a planned fault and must change nothing; the second, after the link has
 * returned, must reach both the watcher and the server.
 */
import type { Browser, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser, telephone } from './support/browser';

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  server = await startPracticeServer({ clientFolder: 'dist', seed: 'faces', tables: 1 });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

/**
 * Each call opens a context of its own, so the two players share no storage or session in the one
 * browser.
 */
async function signIn(username: string, options = {}): Promise<Page> {
  const page = await (await browser.newContext(options)).newPage();
  await page.goto(server.url);
  await page.fill('#username', username);
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: /User avatar/ }).waitFor();
  return page;
}

/**
 * The function runs in the page and can't see the outer variables, so the name is passed in as an
 * argument. It yields undefined while no room is joined or the player isn't in it, which is why
 * callers poll.
 */
const findFace = (page: Page, username: string) =>
  page.evaluate((name) => {
    const rooms = window.interactionHandler!.model.getState().joinedRooms;
    return rooms[0]?.players.find((player) => player.username === name)?.avatarUrl;
  }, username);

test('with the keys alone a player becomes an owl, though the link breaks; everybody at the table sees it', async () => {
  const page = await signIn('ann', { viewport: { width: 1000, height: 600 }, reducedMotion: 'reduce' });
  const watcher = await signIn('bob', { viewport: { width: 360, height: 640 }, ...telephone });
  // Half a second after a sign-in the server leads the player to her seats. Here it is to do so only with the next link.
  await page.waitForTimeout(500);
  const { table } = server.room.findTable('t1')!;
  const { id } = server.room.book.find(({ username }) => username === 'ann')!;
  const [bot] = table.players;
  // Sends one bot away, if there is one, so that a seat is free for the search below.
  if (bot) table.leave(bot.userId, 'leaveRoom');
  const seat = Array.from({ length: table.settings.seats }, (_, index) => index).find((index) =>
    table.isSeatFree(index),
  )!;
  table.takeSeat(
    { userId: id, username: 'ann', avatarUrl: './images/avatar/default-avatar-1.jpg' },
    { seat, stack: 5000 },
  );
  // The watcher has to be at the table before the change, since it is the watcher's copy of the
  // players that findFace reads.
  await watcher.evaluate(() => window.interactionHandler!.joinRoom('t1'));
  await expect.poll(() => findFace(watcher, 'ann')).toContain('default-avatar-1.jpg');

  const press = async (...keys: string[]): Promise<void> => {
    for (const key of keys) await page.keyboard.press(key);
  };
  const openPicker = async (): Promise<void> => {
    await page.getByRole('button', { name: 'User avatar' }).focus();
    await press('Enter');
    // The menu is there a moment before the keyboard is led into it.
    await page.getByRole('menuitem', { name: 'Change avatar' }).and(page.locator(':focus')).waitFor();
    await press('Enter');
    // The arrow keys start from the focused picture, so the focus must have reached the fox before
    // becomeAnOwl may begin.
    await expect.poll(() => page.evaluate(() => document.activeElement?.getAttribute('aria-label'))).toMatch(/^Fox/);
  };
  const becomeAnOwl = (): Promise<void> => press('ArrowRight', 'Enter', 'Tab', 'Tab', 'Enter');

  await openPicker();
  // The wait begins before the link is cut, so that a window opened early during the reconnection
  // isn't missed.
  const returning = page.waitForEvent('popup');
  server.faults.planned.push({ event: 'selectPredefinedAvatar', fault: 'cutBefore' });
  await becomeAnOwl();
  await page.getByText('Reconnecting automatically').waitFor();
  // The dialog may say it, too, before it goes.
  await page.getByText('Avatar request was cancelled because the connection closed.').first().waitFor();
  // The cut request must have left the old picture in place for the others.
  expect(await findFace(watcher, 'ann')).toContain('default-avatar-1.jpg');

  // With the link her table comes back, too, and takes the place of what is open.
  await (await returning).getByRole('button', { name: 'Game Info' }).waitFor();
  await page.getByRole('button', { name: 'User avatar' }).waitFor();
  await openPicker();
  await becomeAnOwl();
  await page.getByText('Settings updated successfully').waitFor();
  await expect.poll(() => findFace(watcher, 'ann')).toContain('default-avatar-2.jpg');
  // Checks the server's own record too, not only what was passed on to the watcher.
  expect(table.findPlayer(id)?.avatarUrl).toContain('default-avatar-2.jpg');
});
