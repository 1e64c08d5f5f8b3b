/*
 * Plays tournament offers and the player's turn to a telephone browser against a scripted server,
 * and checks where they turn up while something else is in view. Before each test the player sits
 * at Oak and looks at Elm, two tables of the tournament t1. The tests send what a server would
 * send, tap what the page shows, and read from the server what the client answered. Server and
 * context come from the stage, while dealer and page are made anew for each test.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import { createTableFrame } from '../../src/core/testing/createTestHandler';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, ScriptedTable } from './support/ScriptedTable';
import { keepStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
let dealer: ScriptedTable;
const spendStage = keepStage((stage) => ({ server, context } = stage), {
  viewport: { width: 390, height: 844 },
  ...telephone,
});

const tournament = { isTournamentTable: true, tournamentGameId: 't1', currencyType: 'tournament_chips' };
/**
 * The name matches as a part, so 'Oak' would also find a tab whose button reads 'Oak: it is your
 * turn'.
 */
const tabOf = (name: string) => page.getByRole('listitem').filter({ has: page.getByRole('button', { name }) });

/** The player sits at Oak, and looks at Elm. */
beforeEach(async () => {
  dealer = new ScriptedTable(server, { ...tournament, activePlayerId: 'u2' });
  page = await dealer.openOnTelephone(context);
  const addOn = { addonEnabled: true, addonEndsAt: new Date(Date.now() + 60_000).toISOString() };
  const state = { ...tournament, ...addOn, name: 'Elm', type: 'texas', players: [east] };
  await page.evaluate(() => window.interactionHandler!.joinRoom('r2'));
  server.send('room', 'joinSuccessful', createTableFrame('r2', { state }) as never);
  // Without this wait a test could send its offer while Oak is still the table in view.
  await tabOf('Elm').and(page.locator('[data-shown]')).waitFor();
});

test('who looks at another table of his tournament is led to his own to buy back in, also when he has closed that one', async () => {
  server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 });
  const mark = tabOf('Oak').getByRole('button', { name: 'You can re-enter the tournament' });
  await mark.waitFor();
  // count() doesn't wait. The mark must have come first, as it proves that the offer has reached
  // the page.
  expect(await page.getByRole('dialog').count()).toBe(0);
  server.send('room', 'leaveSuccessful', { roomId: 'r2' });
  await tabOf('Elm').waitFor({ state: 'detached' });
  await mark.tap();
  await page.getByRole('dialog', { name: 'Oak' }).getByRole('button', { name: 'Accept' }).tap();
  const { requestId } = (await server.expect('tournament/rebuyAccept')).data;
  server.send('tournament', 'rebuyResult', { gameId: 't1', requestId: String(requestId), success: true });
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});

test('who asks for the add-on beside another table of his tournament finds it at his own', async () => {
  await tabOf('Elm').getByRole('button', { name: 'get add-on offer' }).tap();
  await server.expect('tournament/addonGetOffer');
  const endsAt = new Date(Date.now() + 60_000).toISOString();
  server.send('tournament', 'addonOffer', { tournamentId: 't1', chips: 3000, price: 10, endsAt, maxPerPlayer: 1 });
  await page.getByRole('dialog', { name: 'Oak' }).getByRole('button', { name: 'Buy Add-on' }).tap();
  await server.expect('tournament/addonAccept');
  // The offer stays until it is answered.
  spendStage();
});

describe('his turn under the lobby of his tournament, which hides the whole table', () => {
  const lobby = () => page.getByRole('dialog', { name: 'Lobby for' });
  // Leaves the button out while it carries data-resting itself, so waiting for it means waiting
  // until it has stopped resting.
  const way = () =>
    page.getByRole('button', { name: 'Oak: it is your turn' }).and(page.locator(':not([data-resting])'));

  beforeEach(async () => {
    await tabOf('Oak').getByRole('button', { name: 'Oak' }).tap();
    await page.getByRole('button', { name: 'Open table menu' }).tap();
    await page.getByRole('button', { name: 'Open Tournament Lobby' }).tap();
    await lobby().waitFor();
    dealer.snapshot({ activePlayerId: 'u1', currentTurnStartTime: new Date().toISOString() });
    dealer.offerTurn([{ type: 'fold', minAmount: 0, maxAmount: 0 }]);
    await way().waitFor();
  });

  test('is told, and one press leads to the buttons, also of who presses twice', async () => {
    // Measured before the first press, because the second goes to bare coordinates and waits for
    // nothing. If it led back to the lobby, 'Fold' would be out of reach.
    const { x, y } = (await page.getByLabel('Go to the lobby').boundingBox())!;
    await way().tap();
    await page.touchscreen.tap(x + 10, y + 10);
    await page.getByRole('button', { name: 'Fold' }).tap();
    expect((await server.expect('room/playerTurnResponse')).data).toMatchObject({ action: 'fold' });
  });

  test('is told over a further dialog, too, and the press closes none that comes under the hand', async () => {
    const offer = page.locator(':not([data-resting]) > [role="dialog"]', { hasText: 'Do you wish to Re-Enter' });
    // The page itself looks at each frame for a dialog that still rests, and presses 50 ms later;
    // a press sent from the test could come too late. pressSoon returns at once, so the watch is
    // already running when the offer is sent.
    await way().evaluate((button: HTMLElement) => {
      const pressSoon = (): void => {
        if (document.querySelector('[data-resting] [role="dialog"]')) setTimeout(() => button.click(), 50);
        else requestAnimationFrame(pressSoon);
      };
      pressSoon();
    });
    server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 });
    // The early press takes the lobby away, yet the offer stays and stops resting. Only the next
    // press closes it.
    await lobby().waitFor({ state: 'detached' });
    await offer.waitFor();
    await way().tap();
    await offer.waitFor({ state: 'detached' });
    // Closing the offer this way is no answer to it, so the server must not hear a refusal.
    expect(server.count('tournament/rebuyDecline')).toBe(0);
    spendStage();
  });
});
