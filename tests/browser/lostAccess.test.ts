/*
 * Plays a tournament table whose player loses access when the link comes back, and checks what is
 * shown and what is left in memory. The table runs in a window opened by the lobby page, so the
 * test reads the notices and the memory from that opener. The order matters: the player's name
 * must be found in memory before the refusal, or its absence afterwards would prove nothing.
 */
import type { BrowserContext } from 'playwright-core';
import { expect, test } from 'vitest';
import { readMemory } from './support/readMemory';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, north, ScriptedTable, south } from './support/ScriptedTable';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
setStage((stage) => ({ server, context } = stage));

/** Only players with access may know who takes part. */
const PLAYER = 'Zebedee-the-Quiet';

/**
 * Runs inside the page through evaluate, so it can use nothing from this module's scope.
 */
const isJoined = () => window.interactionHandler?.getRoomState('r1') !== undefined;

test('who loses the access to a tournament at its table reads why and how to come back, and nothing of it stays', async () => {
  let hasAccess = true;
  server.answerGraphql('TournamentAccessStatus', ({ gameId }) => ({
    tournamentAccessStatus: { gameId, isPasswordProtected: true, hasAccess, isRegistered: true },
  }));
  const dealer = new ScriptedTable(server, {
    isTournamentTable: true,
    tournamentGameId: 'g7',
    players: [north, { ...east, username: PLAYER }, south],
  });
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'North', balance: 1000 }),
  );
  const table = await dealer.open(context);
  const page = (await table.opener())!;

  // A table that comes back after a lost link has been asked for once more.
  await server.expect('room/join');
  server.dropLink();
  await server.expect('room/join');
  expect(await readMemory(page)).toContain(PLAYER);

  // The scripted access answer reads this variable at each request, so it has to change before the
  // refusal is sent; a status query made in response then gets the same verdict.
  hasAccess = false;
  const refusal = { gameId: 'g7', source: 'loginReconnect', code: 'PASSWORD_REQUIRED', terminal: false };
  server.sendText(JSON.stringify({ type: 'tournament', event: 'accessRequired', data: refusal }));
  await page.getByText('Your access to Oak has ended').waitFor();
  await page.getByText('go on paying blinds').waitFor();
  await expect.poll(() => table.isClosed()).toBe(true);
  expect(await page.evaluate(isJoined)).toBe(false);
  // Comparing a boolean keeps the whole memory text out of the message when this fails.
  expect((await readMemory(page)).includes(PLAYER)).toBe(false);
});
