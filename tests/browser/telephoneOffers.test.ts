import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { createTableFrame } from '../../src/core/testing/createTestHandler';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, ScriptedTable } from './support/ScriptedTable';
import { keepStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
keepStage((stage) => ({ server, context } = stage), { viewport: { width: 390, height: 844 }, ...telephone });

const tournament = { isTournamentTable: true, tournamentGameId: 't1', currencyType: 'tournament_chips' };
const tabOf = (name: string) => page.getByRole('listitem').filter({ has: page.getByRole('button', { name }) });

/** The player sits at Oak, and looks at Elm. */
beforeEach(async () => {
  page = await new ScriptedTable(server, { ...tournament, activePlayerId: 'u2' }).openOnTelephone(context);
  const addOn = { addonEnabled: true, addonEndsAt: new Date(Date.now() + 60_000).toISOString() };
  const state = { ...tournament, ...addOn, name: 'Elm', type: 'texas', players: [east] };
  await page.evaluate(() => window.interactionHandler!.joinRoom('r2'));
  server.send('room', 'joinSuccessful', createTableFrame('r2', { state }) as never);
  await tabOf('Elm').and(page.locator('[data-shown]')).waitFor();
});

test('who looks at another table of his tournament is led to his own to buy back in, also when he has closed that one', async () => {
  server.send('tournament', 'rebuyOffer', { tournamentId: 't1', chips: 5000, price: 10, secondsToExpire: 60 });
  const mark = tabOf('Oak').getByRole('button', { name: 'You can re-enter the tournament' });
  await mark.waitFor();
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
});
