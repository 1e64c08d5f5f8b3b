/*
 * Drives the tournament lobby in a real browser against a scripted server. The GraphQL answers are
 * worked out from `items` and `live` at the moment of each request, so a test changes the server's
 * data midway by assigning to them, and the page learns of it at its next request or live poll.
 * Both are emptied before each test, so a test fills them first and then calls `openSchedule`,
 * which fixes time zone and clock before the page loads. What the page asked for is read from the
 * server's request log, which `takeRequests` empties.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

type Item = Record<string, unknown>;

/** What the server has in its schedule, whatever it is asked for. */
let items: Item[];
/** Over the live rows: by game id. */
let live: Map<string, Item>;

beforeEach(async () => {
  items = [];
  live = new Map();
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', ({ after, first }) => {
    // The cursor is simply an offset written as text. With 250 items and `first` 200, the first
    // answer holds 0 to 199 and the cursor '200'; the second starts at 200, holds the last 50 and
    // has a null cursor.
    const from = Number(after ?? 0);
    const end = from + Number(first);
    const hasNextPage = end < items.length;
    return {
      tournamentSchedule: { items: items.slice(from, end), hasNextPage, nextCursor: hasNextPage ? String(end) : null },
    };
  });
  server.answerGraphql('TournamentLobbyLiveRows', ({ gameIdsIn }) => {
    const rows = (gameIdsIn as string[]).map((gameId) => {
      // Each id asked for must still be in `items`, since a missing one would throw here.
      const { registeredPlayerCount, status } = items.find((item) => item.gameId === gameId)!;
      // The entry from `live` is spread last, so it wins over the schedule's own status and count.
      return { gameId, status, registeredPlayerCount, isViewerRegistered: false, ...live.get(gameId) };
    });
    return { tournamentLobbyLiveRows: { items: rows } };
  });
  // An init script runs before the page's own scripts at every load, so the token is already there
  // when the client first looks for it.
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
});

/**
 * Builds a tournament that is open, costs 10 plus 1 and has 12 of 100 places taken. `changes`
 * comes last and can replace any field, including the ids made from `gameId`.
 */
function createItem(gameId: string, changes: Item = {}): Item {
  return {
    id: gameId,
    gameId,
    tournamentId: `t-${gameId}`,
    name: 'Night Vault',
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    maxPlayers: 100,
    registeredPlayerCount: 12,
    buyIn: 10,
    entryFee: 1,
    prizePool: 120,
    guaranteedPrizePool: 500,
    startTime: '2026-03-10T14:00:00.000Z',
    isRegistrationOpen: true,
    isLateRegistrationActive: false,
    registrationEntryMode: 'CASH_ONLY',
    isPasswordProtected: false,
    hasPasswordAccess: true,
    ...changes,
  };
}

/**
 * Opens the tournament list at a chosen moment and in a chosen time zone. The default noon lies
 * two hours before the start time in `createItem`, on the same day, so such an item falls into
 * today's list. It waits for the grid only, not for rows, so a test must wait for its rows itself.
 */
async function openSchedule({ time = '2026-03-10T12:00:00Z', timezoneId = 'UTC' } = {}): Promise<void> {
  const browser = await page.context().newCDPSession(page);
  await browser.send('Emulation.setTimezoneOverride', { timezoneId });
  // The clock has to be installed before the page loads; otherwise the first reading of today's
  // date would come from the machine.
  await page.clock.install({ time });
  await page.goto(server.url);
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'Tournament' }).click();
  await page.getByRole('grid', { name: 'Tournaments' }).waitFor();
}

const seesText = (text: string): Promise<void> => page.getByText(text, { exact: true }).first().waitFor();
const row = (gameId: string) => page.locator(`[data-id="${gameId}"]`);
const panel = () => page.getByRole('region', { name: 'Tournament Info' });
const preset = (name: string) => page.getByRole('button', { name, exact: true });

/** The variables of all requests since the last call. */
function takeRequests(operation: string): Item[] {
  // The opening bracket is part of the search, so an operation whose name merely begins the same
  // way is not counted.
  const sent = server.graphqlRequests.filter(({ query }) => query.includes(`query ${operation}(`));
  // This empties the log for all operations, not just the one asked for. Look at any other
  // requests you need before calling it.
  server.graphqlRequests.length = 0;
  return sent.map(({ variables }) => variables);
}

test('a long day is read page by page, shown in parts, and followed live only where it can be seen', async () => {
  // More than the 200 the page asks for at a time, so the day takes two requests.
  items = Array.from({ length: 250 }, (_, index) => createItem(`g${index}`));
  await openSchedule();
  await seesText('1-20 of 250 tournaments');
  // 250 rows at 20 to a page make 12.5, hence 13 pages.
  await seesText('2026-03-10 (1/13)');
  // The last column shows the guaranteed 500, not the smaller prize pool of 120.
  expect(await row('g0').innerText()).toMatch(
    /Today, 14:00\s+Night Vault\s+Hold'em\s+\$10 \+ \$1\s+12\s+Registration\s+\$500\.00/i,
  );
  // Waited for before `takeRequests` below, which would throw the live request away along with the
  // rest.
  await expect.poll(() => server.graphqlRequests.some(({ query }) => query.includes('LiveRows'))).toBe(true);
  const liveRequest = server.graphqlRequests.find(({ query }) => query.includes('LiveRows'))!;
  // Only the 20 rows of the page on show are followed, not all 250.
  expect(liveRequest.variables.gameIdsIn).toHaveLength(20);

  const pages = takeRequests('TournamentSchedule').filter(({ first }) => first === 200);
  const day = { startTimeFrom: '2026-03-10T00:00:00.000Z', startTimeTo: '2026-03-10T23:59:59.999Z', gameType: 'TEXAS' };
  // The second request repeats the day's bounds and adds the cursor from the first answer. Only
  // the first two are compared, so later readings of the same day don't matter.
  expect(pages.slice(0, 2)).toEqual([
    { ...day, first: 200 },
    { ...day, first: 200, after: '200' },
  ]);

  const grid = page.getByRole('grid', { name: 'Tournaments' });
  const scrollDown = () => grid.evaluate((list) => list.scrollTo(0, list.scrollHeight));
  const getScrollTop = () => grid.evaluate((list) => list.scrollTop);
  // Without scrolling down first, the check for 0 after turning the page would prove nothing.
  await scrollDown();
  await page.getByRole('button', { name: 'Next' }).click();
  await seesText('21-40 of 250 tournaments');
  expect(await getScrollTop()).toBe(0);
  expect(await preset('Current').getAttribute('aria-pressed')).toBe('false');

  // Three from before are gone. What the player looks at stays where it is.
  items = items.slice(3);
  // The message names only g0, yet the total falls by three, so the count comes from reading the
  // schedule again. The top row g20 was number 21 and is now number 18, which makes the range
  // 18-37 of 247 instead of a jump back to a page boundary.
  server.send('tournament', 'removePlayerSuccess', { gameId: 'g0' });
  await seesText('18-37 of 247 tournaments');

  await scrollDown();
  // Beside the word.
  await page.getByRole('columnheader', { name: 'Name' }).click();
  // A new sort order starts again at the first page, unlike the reload above, which kept its
  // place.
  await seesText('1-20 of 247 tournaments');
  expect(await getScrollTop()).toBe(0);
});

test('a preset looks a year ahead, and gives the day back when it is put away', async () => {
  items = [createItem('g1')];
  await openSchedule();
  await seesText('1-1 of 1 tournaments');
  // Drops the requests made while opening, so that what follows was caused by the preset.
  takeRequests('TournamentSchedule');
  await preset('Satellites').click();
  const listWindows = () => server.graphqlRequests.filter(({ variables }) => variables.isSatellite === true);
  // The long span is split over six requests. The last one ends a little more than a year after
  // the page's own date of 2026-03-10.
  await expect.poll(() => listWindows().length).toBe(6);
  expect(listWindows().at(-1)!.variables).toMatchObject({
    startTimeTo: '2027-03-15T23:59:59.999Z',
    statusIn: ['REGISTRATION', 'SCHEDULED', 'STARTING'],
  });
  // A second click on the same preset switches it off.
  await preset('Satellites').click();
  await seesText('2026-03-10');
  expect(await page.getByRole('group', { name: 'Type' }).getByRole('button', { pressed: true }).count()).toBe(0);
});

test('a ticket is used once however often one clicks, and the outcome shows when the server has it', async () => {
  // The two tickets below fit this item in different ways, one by template id and one by game id.
  items = [createItem('g1', { registrationEntryMode: 'CASH_OR_TICKET', tournamentTemplateId: 'tpl1' })];
  await openSchedule();
  // The ticket that expires first is listed second, so picking the first that fits would give the
  // wrong one.
  server.send('player', 'ticketsUpdate', {
    tickets: [
      { _id: 'late', expiryDate: '2026-06-01T00:00:00Z', allowedTournaments: [{ templateId: 'tpl1' }] },
      { _id: 'soon', expiryDate: '2026-04-01T00:00:00Z', allowedTournaments: [{ gameId: 'g1' }] },
    ],
  });
  await row('g1').click();
  // Both clicks land before the server has said anything, so the page itself must hold back the
  // second.
  await panel().getByRole('button', { name: 'Register with ticket' }).dblclick();
  const { data } = await server.expect('tournament/registerWithTicket');
  expect(data).toMatchObject({ gameId: 'g1', ticketId: 'soon' });
  expect(await panel().getByRole('button', { name: 'Register', exact: true }).isEnabled()).toBe(false);

  // Set before the result is sent, so that a reading of the live rows prompted by the result
  // already finds the player registered.
  live.set('g1', { isViewerRegistered: true, registeredPlayerCount: 13 });
  // The request id is sent back as received, tying the outcome to this attempt.
  const result = { gameId: 'g1', requestId: String(data.requestId), success: true };
  server.send('tournament', 'registerWithTicketResult', result);
  await row('g1').getByText('Registered').waitFor();
  await panel().getByRole('button', { name: 'Unregister' }).click();
  expect((await server.expect('tournament/removePlayer')).data).toEqual({ gameId: 'g1' });
  // Counted at the very end, when a late second request would have had time to arrive.
  expect(server.count('tournament/registerWithTicket')).toBe(1);
});

test('a tournament that fills up or is cancelled while one looks at it takes no more players', async () => {
  items = [createItem('g1')];
  await openSchedule();
  await row('g1').click();
  await panel().getByRole('button', { name: 'Register' }).waitFor();
  // 100 equals the item's `maxPlayers`, so no place is left.
  live.set('g1', { registeredPlayerCount: 100 });
  // Moves the page's timers on by five seconds, so the next live poll comes without real waiting.
  await page.clock.runFor(5000);
  await panel().getByRole('button', { name: 'Tournament Full' }).waitFor();
  // This replaces the whole live entry, so the count falls back to 12. The closed registration is
  // therefore due to the status alone.
  live.set('g1', { status: 'CANCELLED' });
  await page.clock.runFor(5000);
  await panel().getByRole('button', { name: 'Registration Closed' }).waitFor();
  await row('g1').getByText('Cancelled').first().waitFor();
});

test('a page that is enlarged four times shows the list, and what is selected in it', async () => {
  items = [createItem('g1')];
  // A window of 1280 by 1024 has this much room left when enlarged four times.
  await page.setViewportSize({ width: 320, height: 256 });
  await openSchedule();
  await row('g1').click();
  // A trial click checks that the button can be seen and is not covered, without pressing it.
  await panel().getByRole('button', { name: 'Open Lobby' }).click({ trial: true });
  const focusTables = (await page.getByRole('button', { name: 'auto-focus table on your turn' }).boundingBox())!;
  expect(focusTables.x + focusTables.width).toBeLessThanOrEqual(320);
});

test('the price of a dear tournament is shown whole in a narrow window', async () => {
  items = [createItem('g1', { buyIn: 10_500, entryFee: 525.5 })];
  await page.setViewportSize({ width: 1280, height: 720 });
  await openSchedule();
  const price = row('g1').getByText('$10500');
  // Content wider than its box would be cut off, so the difference must not be above 0.
  expect(await price.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBeLessThanOrEqual(0);
});

test('a protected tournament’s name is shown whole wherever the list stands beside what is selected', async () => {
  items = [createItem('g1', { name: 'Midnight Thunder Challenge', isPasswordProtected: true })];
  await openSchedule();
  const name = row('g1').getByTitle('Midnight Thunder Challenge');
  // The widths include 1279 and 1280, to catch a layout that changes exactly there.
  for (const width of [1024, 1140, 1279, 1280]) {
    await page.setViewportSize({ width, height: 720 });
    // Height is compared here, not width, because a name that wraps onto too many lines is cut off
    // at the bottom.
    const hidden = () => name.evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight);
    await expect.poll(hidden, { message: `at ${width} pixels` }).toBeLessThanOrEqual(0);
  }
});

test('at midnight today’s list goes over to the new day, also to one of 23 hours', async () => {
  // Berlin is an hour ahead of UTC on this evening, so the page opens at 23:50 local time.
  await openSchedule({ time: '2026-03-28T22:50:00Z', timezoneId: 'Europe/Berlin' });
  await seesText('2026-03-28');
  // Stopped ten seconds before local midnight, so the day can't change until the log is empty and
  // the new day's item is in place.
  await page.clock.pauseAt('2026-03-28T22:59:50Z');
  takeRequests('TournamentSchedule');
  items = [createItem('g1', { startTime: '2026-03-29T01:30:00Z' })];
  // Eleven seconds take the clock to one second past midnight.
  await page.clock.runFor(11_000);
  await page.clock.resume();
  await seesText('2026-03-29');
  const findDay = () => server.graphqlRequests.findLast(({ variables }) => variables.first === 200)?.variables;
  // Clocks go forward this night, so the day runs from 23:00 UTC to just before 22:00 UTC, which
  // is 23 hours. The item at 01:30 UTC then starts at 03:30 local time.
  await expect
    .poll(findDay)
    .toMatchObject({ startTimeFrom: '2026-03-28T23:00:00.000Z', startTimeTo: '2026-03-29T21:59:59.999Z' });
  await row('g1').getByText('Today, 03:30').waitFor();

  // Steps must go by the calendar. Taking 24 hours from midnight on the 30th would land at 23:00
  // on the 28th and skip the short day.
  await page.getByRole('button', { name: 'Next' }).click();
  await seesText('2026-03-30');
  await page.getByRole('button', { name: 'Previous' }).click();
  await seesText('2026-03-29');
});

test('a day can be typed digit by digit, and a field left empty keeps the day that is shown', async () => {
  await openSchedule();
  await seesText('2026-03-10');
  const date = page.getByLabel('Date');
  // A click near the left edge puts the cursor in the first part of the field. The digits then
  // read as month, day and year: 01, 02, 2027.
  await date.click({ position: { x: 18, y: 18 } });
  await page.keyboard.type('01022027');
  await seesText('2027-01-02');
  await date.fill('');
  await date.blur();
  expect(await date.inputValue()).toBe('2027-01-02');
});

test('who types a name sees matches at once, before the server has answered', async () => {
  items = [createItem('g1'), createItem('g2', { name: 'Harbour Lights' })];
  await openSchedule();
  await row('g2').waitFor();
  let askedFor = '';
  // Replaced only after the first list is in. From here on the server returns no schedule, so g1
  // can only vanish because the page filters the rows it already has.
  server.answerGraphql('TournamentSchedule', ({ nameContains }) => {
    askedFor = String(nameContains);
    return null;
  });
  await page.getByRole('searchbox', { name: 'Search tournaments' }).fill('harb');
  await row('g1').waitFor({ state: 'detached' });
  expect(await row('g2').isVisible()).toBe(true);
  await expect.poll(() => askedFor).toBe('harb');
});

test('a schedule that can’t be had says so, and can be asked for again', async () => {
  server.answerGraphql('TournamentSchedule', () => null);
  // The wait for the grid may fail here, since there is no schedule to show, and that must not end
  // the test.
  await openSchedule().catch(() => {});
  await page.clock.runFor(20_000);
  await seesText('0-0 of 0 tournaments');
  items = [createItem('g1')];
  // This answer leaves out `hasNextPage` and `nextCursor`, and the row must appear all the same.
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items } }));
  await page.getByRole('button', { name: 'Please try again' }).click();
  await row('g1').waitFor();
});
