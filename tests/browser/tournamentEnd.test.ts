/*
 * Tells the end of a tournament in four ways, each with the table in a window of its own and again
 * on a telephone. Before each test the scripted server seats the player at a table of tournament
 * t1, and `main` becomes the window that opened the table. Messages from the server then decide
 * whether the news is read at the table or in the main window, and the helpers check that it isn't
 * told a second time.
 */
import type { BrowserContext, BrowserContextOptions, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { east, ScriptedTable } from './support/ScriptedTable';
import { keepStage } from './support/stage';

type OpenTable = (scripted: ScriptedTable, context: BrowserContext) => Promise<Page>;

describe.each<[string, BrowserContextOptions, OpenTable]>([
  ['in a window of its own', { viewport: { width: 1400, height: 800 } }, (scripted, context) => scripted.open(context)],
  [
    'on a telephone',
    { viewport: { width: 390, height: 844 }, ...telephone },
    (scripted, context) => scripted.openOnTelephone(context),
  ],
])('how a player came out of a tournament, whose table is %s,', (_, device, open) => {
  let server: ScriptedServer;
  let context: BrowserContext;
  let scripted: ScriptedTable;
  let table: Page;
  let main: Page;
  keepStage((stage) => ({ server, context } = stage), device);

  beforeEach(async () => {
    server.answerGraphql('TournamentLobbyDetails', () => ({ tournamentLobbyDetails: null }));
    server.answer('room/leave', () => server.send('room', 'leaveSuccessful', { roomId: 'r1' }));
    scripted = new ScriptedTable(server, { isTournamentTable: true, tournamentGameId: 't1' });
    table = await open(scripted, context);
    // Where no other page opened the table, opener() gives null and both names mean the same page.
    // The tests compare them to tell the two cases apart.
    main = (await table.opener()) ?? table;
  });

  const status = { userId: 'u1', tournamentGameId: 't1', tournamentName: 'Oak Cup', eliminated: true, position: 12 };
  const result = {
    roomId: 'r1',
    tournamentGameId: 't1',
    name: 'Oak Cup',
    position: 1,
    winnerInformation: { username: 'North' },
    rankingData: [{ id: 'u1', position: 1, username: 'North', balance: 5000, prize: 50 }],
    closeLastTableUponWinSeconds: 5,
  };
  // One filter serves both messages: `result` puts the player at position 1 and `status` at
  // position 12, each with its own wording.
  const notice = () => main.getByRole('alert').filter({ hasText: /position is #1|rank #12/ });

  const lookAtLobby = async (): Promise<void> => {
    await main.evaluate(() => window.interactionHandler!.setSection('lobby_home'));
    // The library that drives the browser lets every window believe that it is in front.
    if (table !== main) await table.evaluate(() => (document.hasFocus = () => false));
  };
  const readInMainWindow = async (): Promise<void> => {
    await notice().getByRole('button', { name: 'close' }).click();
    await notice().waitFor({ state: 'detached' });
  };
  // That something stays away can't be waited for. So a later message is sent once no room is
  // joined any more, and when it is on the screen an earlier notice would have had its turn.
  const hearNothingMore = async (): Promise<void> => {
    await main.waitForFunction(() => window.interactionHandler!.getJoinedRoomIds().length === 0);
    server.send('app', 'serverMessage', { message: 'Later news', type: 'SYSTEM_INFO', scope: 'app' });
    await main.getByText('Later news').waitFor();
    expect(await notice().count()).toBe(0);
  };

  test('is told in the main window when the last table has closed behind his back', async () => {
    await lookAtLobby();
    server.send('tournament', 'tournamentEnded', result);
    await server.expect('room/leave');
    await readInMainWindow();
  });

  test('is told once when he has looked at the last table', async () => {
    server.send('tournament', 'tournamentEnded', result);
    await table.getByRole('dialog', { name: 'MTT Winner' }).waitFor();
    await server.expect('room/leave');
    await hearNothingMore();
  });

  test('is told in the main window when the table is gone after a lost link', async () => {
    // Both answers must stand before the link drops, since the page logs in again by itself. The
    // login brings the elimination, and the failed join leaves no table to read it at.
    server.answer('authentication/loginWithToken', () => {
      server.send('authentication', 'loginSuccess', {
        authenticated: true,
        id: 'u1',
        username: 'North',
        balance: 1000,
      });
      server.send('room', 'tournamentEliminationStatus', status);
    });
    server.answer('room/join', () => server.send('room', 'joinFailed', { roomId: 'r1', code: 'ROOM_NOT_FOUND' }));
    server.dropLink();
    await readInMainWindow();
    // It says for a while why the table is gone.
    if (table !== main) await table.close();
  });

  test('is told once when he has read it at the table, and leaves', async () => {
    server.send('room', 'tournamentEliminationStatus', status);
    scripted.snapshot({ players: [east] });
    await table.getByText('You were eliminated in rank #12').waitFor();
    // Where the table is the main page, the button for leaving is reached through the menu.
    if (table === main) await table.getByRole('button', { name: 'Menu' }).click();
    await table.getByRole('button', { name: 'Leave this table' }).click();
    await hearNothingMore();
  });
});
