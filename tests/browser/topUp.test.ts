/*
 * Lets a player lose his whole stack again and again, and buy in anew while the link breaks or the
 * page reloads. The cards are scripted on the practice server, a fault is planned for the message
 * that moves the money, and the buttons are pressed until the server's own book shows the expected
 * sum. The table opens in a window of its own, while the main page stays the place where the
 * balance is read.
 */
import type { Browser } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PlannedFault } from '../../practice-server/links/FaultScript';
import { allInOrFoldTable, startPracticeServer, type PracticeServer } from '../../practice-server/index';
import { launchBrowser } from './support/browser';

const BUY_IN_CENTS = 2_000;
const worst = ['2C', '7D'] as const;
const best = ['AS', 'AH'] as const;
/**
 * With the aces this makes kings full of aces. The seven and the two don't play, which leaves
 * three kings with queen and jack.
 */
const board = ['KS', 'KD', 'KH', 'QS', 'JD'] as const;

let browser: Browser;
let server: PracticeServer;

beforeAll(async () => {
  browser = await launchBrowser();
  const table = allInOrFoldTable({ roomId: 't1', name: 'Ember', bots: { least: 1, most: 1 } }, 100);
  server = await startPracticeServer({ clientFolder: 'dist', tables: [table], speed: 10 });
});
afterAll(async () => {
  await browser.close();
  await server.stop();
});

test('who loses everything tops up through broken links and page reloads, and pays once each time', async () => {
  const context = await browser.newContext({ viewport: { width: 1400, height: 800 } });
  const main = await context.newPage();
  await main.goto(server.url);
  await main.fill('#username', 'unlucky');
  await main.fill('#password', 'secret');
  await main.keyboard.press('Enter');
  await main.getByRole('button', { name: 'Open Ember' }).click();

  const account = () => server.room.book.find(({ username }) => username === 'unlucky')!;
  // Undefined when he has no seat, which is not the same as 0, an empty stack.
  const stack = (): number | undefined => account().stays[0]?.stack;
  // Presses a button if there is one and otherwise goes on: the table's window may be closed,
  // loading or without that button just now. The failed click is swallowed after 300 ms, because
  // pressUntil comes round again.
  const press = async (name: string): Promise<void> => {
    const table = context.pages().find((page) => page !== main && !page.isClosed());
    const button = table?.getByRole('button', { name, exact: name === 'Play' });
    await button
      ?.last()
      .click({ timeout: 300 })
      .catch(() => {});
    // Needed even when nothing was pressed. With no table window the loop would otherwise never
    // let go, and neither browser nor timers would get their turn.
    await main.waitForTimeout(50);
  };
  const pressUntil = async (names: string[], isDone: () => boolean): Promise<void> => {
    while (!isDone()) for (const name of names) await press(name);
  };
  /** The worst hand of all, against the best. */
  const loseEverything = async (): Promise<void> => {
    const { script } = server.table('t1');
    const ownSeat = server.table('t1').findPlayer(account().id)!.seat;
    // The later key wins, so his own seat gets the worst hand: at seat 1 this is best, worst,
    // best. Only one bot plays, so the aces are held once.
    const holeCards = { 0: best, 1: best, 2: best, [ownSeat]: worst };
    script.cards = Array.from({ length: 20 }, () => ({ holeCards, board }));
    await pressUntil(['All In'], () => stack() === 0);
    script.cards = [];
  };

  await pressUntil(['Sit Here', 'Play'], () => stack() === BUY_IN_CENTS);
  const mishaps: PlannedFault['fault'][] = ['cutBefore', 'cutAfter', () => void main.reload()];
  for (const fault of mishaps) {
    await loseEverything();
    // Reckoned before the purchase: exactly one buy-in less than now.
    const wallet = account().wallet - BUY_IN_CENTS;
    server.faults.planned.push({ event: 'balanceUpdate', fault });
    // Chips that were not bought are offered again when the player wants to go on.
    await pressUntil(['Play', 'Rejoin Game'], () => account().wallet === wallet);
    // The planned fault has been used up, so the purchase really ran into it.
    expect(server.faults.planned).toEqual([]);
    const balance = () => main.evaluate(() => window.interactionHandler?.model.getState().user.balance);
    await expect.poll(balance).toBe(wallet / 100);
    // Looks again once the page has caught up, as a second charge could come after the first.
    expect(account().wallet).toBe(wallet);
  }
});
