/*
 * Checks a tournament's lobby: its standings and tables, what it keeps when the schedule drops the
 * tournament, how it bears a lost link, and how often it asks for news. The GraphQL handlers read
 * `listed` and `details` at each request, so a test changes the server's state by assigning them
 * and then dispatches an event that makes the page ask again. The hook refills both and opens the
 * list of tournaments before each test. From there openLobby double-clicks the row; the telephone
 * test builds a context of its own instead.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
setStage((stage) => ({ server, page, context } = stage));

/** What the schedule lists; without a tournament it has dropped it. */
let listed: Record<string, unknown>[];
let details: Record<string, unknown>;

/**
 * The row of the schedule. It carries the price and the limit of 100 players, which the tournament
 * in `details` lacks, so a lobby that shows them has them from here.
 */
const tournament = {
  gameId: 'g1',
  tournamentId: 't1',
  tournamentTemplateId: 'tpl1',
  name: 'Night Vault',
  gameType: 'TEXAS',
  status: 'RUNNING',
  startTime: new Date(Date.now() - 60_000).toISOString(),
  maxPlayers: 100,
  registeredPlayerCount: 12,
  buyIn: 10,
  entryFee: 1,
  prizePool: 120,
  guaranteedPrizePool: 500,
  isRegistrationOpen: false,
  isLateRegistrationActive: false,
  registrationEntryMode: 'CASH_ONLY',
  isPasswordProtected: false,
  hasPasswordAccess: true,
};

const standing = (username: string, balance: number) => ({ userId: username, username, balance });

beforeEach(async () => {
  listed = [tournament];
  // The rankings are out of order on purpose of the check: ANN comes first with the fewest chips.
  // Twelve registered players fall into the payout bracket of 1 to 50.
  details = {
    tournament: { gameId: 'g1', name: 'Night Vault', status: 'RUNNING', registeredPlayerCount: 12 },
    live: { status: 'RUNNING', isViewerRegistered: false },
    rankings: [standing('ANN', 1000), standing('Bob', 9000), standing('Joanna', 5000)],
    payoutStructure: [
      {
        minPlayers: 1,
        maxPlayers: 50,
        payouts: [
          { position: 1, percentage: 50 },
          { position: 2, percentage: 30 },
        ],
      },
    ],
    activeRooms: [{ roomId: 'r7', tableName: 'Night Vault Table 7', playerCount: 3, isFinalTournamentTable: true }],
  };
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', () => ({
    tournamentSchedule: { items: listed, nextCursor: null, hasNextPage: false },
  }));
  server.answerGraphql('TournamentLobbyLiveRows', () => ({ tournamentLobbyLiveRows: { items: [] } }));
  server.answerGraphql('TournamentLobbyDetails', () => ({ tournamentLobbyDetails: details }));
  // The token has to be in the storage before the page's own scripts run, hence an init script
  // ahead of goto.
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Tournament', exact: true }).click();
});

async function openLobby(): Promise<Page> {
  // The wait starts before the double click, or the new window could open unnoticed.
  const opened = context.waitForEvent('page');
  await page.getByRole('row').filter({ hasText: 'Night Vault' }).dblclick();
  const lobby = await opened;
  await lobby.getByRole('heading', { name: 'Night Vault' }).waitFor();
  return lobby;
}

const readRows = (lobby: Page) => lobby.getByRole('tabpanel').getByRole('row').allInnerTexts();

test("a tournament's lobby in its own window: the standings keep their places in a search, and a table opens", async () => {
  const lobby = await openLobby();
  expect(await lobby.title()).toBe('Lobby for: Night Vault');
  expect(await lobby.evaluate(() => window.name)).toBe('tournament-lobby-g1');
  await lobby.getByText('Bob').waitFor();
  // The first row holds the column heads and is left out.
  const [, ...standings] = await readRows(lobby);
  // Places follow the chips, not the order in which the server sent them. The prizes come from the
  // guaranteed 500, which is more than the pool of 120: 50% is $250 and 30% is $150. Third place
  // has no payout, so nothing is asked of ANN's prize.
  expect(standings.map((row) => row.split(/\s+/))).toEqual(
    [
      ['1', 'Bob', '9,000', '$250.00'],
      ['2', 'Joanna', '5,000', '$150.00'],
      ['3', 'ANN', '1,000'],
    ].map((row) => expect.arrayContaining(row)),
  );

  // The search ignores the blanks around the word and the case of letters, and also finds it
  // inside a name: "ann" keeps ANN and Joanna. Joanna now stands first in the list but must still
  // show place 2 and her $150.
  await lobby.getByRole('searchbox').fill(' ann ');
  await lobby.getByText('Bob').waitFor({ state: 'detached' });
  expect((await readRows(lobby))[1]).toMatch(/^2\s+Joanna\s+5,000\s+\$150\.00/);

  // The window is raised, not opened twice.
  await page.getByRole('row').filter({ hasText: 'Night Vault' }).dblclick();
  await lobby.getByRole('tab', { name: 'Tables' }).click();
  await lobby.getByRole('button', { name: 'Open Table: Table 7' }).click();
  expect((await server.expect('room/join')).data).toMatchObject({ roomId: 'r7' });
  // Besides the main page and the lobby just one more page may be there, the table. A lobby opened
  // twice would make it two.
  expect(context.pages().filter((other) => other !== page && other !== lobby)).toHaveLength(1);
});

test('a lobby keeps the price and the size of a tournament that the schedule has dropped', async () => {
  const lobby = await openLobby();
  await lobby.getByText('12 / 100').first().waitFor();
  // From here the server no longer names the limit or the price. In "13 / 100" the 13 is new and
  // the 100 must have been kept from the dropped row, as must $10.00 + $1.00. With `live` empty,
  // "On Break" can only come from the status PAUSED.
  listed = [];
  details = {
    ...details,
    tournament: { gameId: 'g1', name: 'Night Vault', status: 'PAUSED', registeredPlayerCount: 13 },
    live: {},
  };
  await page.evaluate(() => window.dispatchEvent(new Event('vlmTournamentLobbyPollingRefresh')));
  await lobby.getByText('On Break').waitFor();
  await lobby.getByText('13 / 100').first().waitFor();
  await lobby.getByText('$10.00 + $1.00').first().waitFor();
});

test('a lobby’s window stays while the link is lost, and takes no press until it is back', async () => {
  const lobby = await openLobby();
  const sign = lobby.getByRole('dialog', { name: 'Reconnecting automatically' });
  server.dropLink();
  // The sign has to come first and then go without any press. After that the same window must take
  // text again, so it was neither closed nor replaced.
  await sign.waitFor();
  await sign.waitFor({ state: 'detached' });
  await lobby.getByRole('searchbox').fill('Ann');
});

test('on a telephone, "Rankings" shows them to who was looking at the tables when the tournament ended', async () => {
  // A new context shares no storage with the one of the stage, so the token is set again, and the
  // test closes the context itself.
  const other = await context.browser()!.newContext({ viewport: { width: 390, height: 780 }, ...telephone });
  const phone = await other.newPage();
  await phone.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await phone.goto(server.url);
  await phone.getByRole('navigation', { name: 'Lobbies' }).getByText('Tourneys').tap();
  await phone.getByText('Night Vault').first().tap();
  const lobby = phone.getByRole('dialog', { name: 'Night Vault' });
  await lobby.getByRole('button', { name: 'Tables' }).tap();
  await lobby.getByText('Table 7').waitFor();

  const ended = { gameId: 'g1', name: 'Night Vault', status: 'COMPLETED', registeredPlayerCount: 12 };
  // The tables vanish while their tab is open. The rankings are carried over by the spread, so
  // there is still something to show.
  details = { ...details, tournament: ended, live: {}, activeRooms: [] };
  listed = [{ ...tournament, status: 'COMPLETED' }];
  await phone.evaluate(() => window.dispatchEvent(new Event('vlmTournamentLobbyPollingRefresh')));
  await lobby.getByRole('button', { name: 'Rankings' }).tap();
  await lobby.getByText('Joanna').waitFor();
  await other.close();
});

test('when a tournament starts, its lobby and the list ask once how it stands', async () => {
  await openLobby();
  // In a page that nobody sees they don't ask by themselves.
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    window.dispatchEvent(new Event('visibilitychange'));
  });
  // Requests that are already under way get time to finish before forget(), so that what is
  // counted below was caused by the start of the tournament.
  await page.waitForTimeout(500);
  server.forget();
  server.send('tournament', 'tournamentStarted', { name: 'Night Vault', tournamentGameId: 'g1' });
  await page.waitForTimeout(1500);
  // Queries with another name give an empty list and drop out. The names are sorted because either
  // request may come first; a repeated question would add a third entry and fail the comparison.
  const asked = server.graphqlRequests.flatMap(({ query }) => /TournamentLobby\w+/.exec(query) ?? []);
  expect(asked.sort()).toEqual(['TournamentLobbyDetails', 'TournamentLobbyLiveRows']);
});
