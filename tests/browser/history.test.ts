/*
 * Opens the History dialog against a server with scripted GraphQL answers and checks its lists of
 * hands and tournaments, the story of a hand, and the unlocking of a tournament. The setup gives
 * an answer for each operation before the page loads, and a test may replace one later to change
 * what the next request gets. What the dialog asked for is read back from the variables the server
 * has recorded. The flag hasAccess links the answers: unlocking sets it, and the tournament list
 * and access status read it whenever they are asked.
 */
import type { Locator, Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

/**
 * Months count from zero here, so 2 is March, which the telephone test reads back as "Mar 7".
 */
const LAST_HAND_AT = Date.UTC(2026, 2, 7, 21, 5);
const PASSWORD = 'Woodpecker-47';

/**
 * Each index is a minute older than the one before, so rising indexes run from the newest hand
 * back. Hand 0 wins 12.50, which agrees with the balances of 100 and 112.50 in its story, and the
 * others lose 2.
 */
const makeHand = (index: number) => ({
  gameId: `hand-${index}`,
  roomName: `Oak ${index}`,
  gameType: 'TEXAS',
  startedAt: LAST_HAND_AT - index * 60_000,
  blinds: { small: 1, big: 2, ante: 0 },
  communityCards: ['AH', '10D', '7C'],
  pot: 24,
  currency: 'USD',
  user: { userId: 'u1', username: 'north', holeCards: ['AS', 'AD'], netAmount: index === 0 ? 12.5 : -2 },
});

/**
 * The details of hand 0. The second player has neither id nor name, and the rake is an entry
 * without a player: both are there for the test of the story.
 */
const handStory = {
  ...makeHand(0),
  players: [
    { userId: 'u1', username: 'north', initialBalance: 100, finalBalance: 112.5 },
    { initialBalance: 80, finalBalance: 67.5 },
  ],
  // Nobody is named: these are not the cards of the nameless player above.
  showdownCards: [{ cards: ['KS', 'KD'] }],
  turnHistory: [
    { roundName: 'preFlop', username: 'north', action: 'raise', amount: 6 },
    { roundName: 'flop', username: 'north', action: 'all_in', amount: 94 },
    { roundName: 'rake', action: 'rake', amount: 1 },
  ],
  winners: [{ username: 'north', amount: 24, handRankName: 'Three of a Kind' }],
};

let hasAccess: boolean;

beforeEach(async () => {
  // Unlocking in one test must not leave the tournament open for the next.
  hasAccess = false;
  server.settings = { allowInsecureTournamentUnlock: true };
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  // There are two pages. Without a cursor come hands 0 to 29 and the cursor for more, and with one
  // come hands 30 to 59 and null, which ends the list.
  server.answerGraphql('CashHistory', ({ cursor }) => {
    const from = cursor === undefined ? 0 : 30;
    const items = Array.from({ length: 30 }, (_, index) => makeHand(from + index));
    return { userCashHandHistory: { items, nextCursor: from === 0 ? 1_700_000_000_000 : null } };
  });
  server.answerGraphql('CashHandDetails', () => ({ userCashHandDetails: handStory }));
  server.answerGraphql('CashCurrencies', () => ({ cashCurrencyOptions: [] }));
  server.answerGraphql('MttHistory', () => ({
    userTournamentHistory: {
      items: [
        {
          tournamentGameId: 'g1',
          name: 'Night Vault',
          status: 'COMPLETED',
          startTime: LAST_HAND_AT,
          isPasswordProtected: true,
          hasPasswordAccess: hasAccess,
          user: { userId: 'u1', username: 'north', position: 3, prize: 50 },
        },
      ],
    },
  }));
  server.answerGraphql('TournamentLeaderboard', () => ({
    tournamentLeaderboard: [{ position: 3, userId: 'u1', username: 'north', prize: 50 }],
  }));
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items: [] } }));
  // A function, not an object, so that hasAccess is read at the time of each answer.
  const standing = () => ({ gameId: 'g1', isPasswordProtected: true, hasAccess, isRegistered: false });
  server.answerGraphql('TournamentAccessStatus', () => ({ tournamentAccessStatus: standing() }));
  server.answerGraphql('UnlockTournamentAccess', ({ input }) => {
    // Must come before standing() is called below, or the reply would grant access and deny it at
    // once.
    hasAccess = true;
    const { requestId } = input as Record<string, string>;
    return { unlockTournamentAccess: { ...standing(), code: 'ACCESS_GRANTED', requestId, success: true } };
  });
  // Runs before the page's own scripts, so the token is already there when they start, and no
  // login form has to be filled in.
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await page.goto(server.url);
  await openHistory();
});

/**
 * Looks up the page at each call, because the telephone test puts another one in its place.
 */
const history = (): Locator => page.getByRole('dialog', { name: 'History' });

async function openHistory(): Promise<void> {
  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'History' }).click();
}

/**
 * Gives the variables of each request for one query, oldest first. The bracket after the name
 * keeps out operations whose names merely begin the same way.
 */
const requests = (operation: string) =>
  server.graphqlRequests.filter(({ query }) => query.includes(`query ${operation}(`)).map(({ variables }) => variables);

const firstPage = { userId: 'u1', limit: 30, sortBy: 'startedAt', sortDirection: 'DESC' };

test('hands come page by page, and filters keep what was typed', async () => {
  await history().getByText('Oak 0', { exact: true }).waitFor();
  expect(requests('CashHistory')).toEqual([firstPage]);

  // Reaching the end of the list is what asks for the next page, with the cursor the first one
  // brought.
  await history()
    .getByRole('grid')
    .evaluate((grid) => grid.scrollTo(0, grid.scrollHeight));
  await expect.poll(() => requests('CashHistory')).toEqual([firstPage, { ...firstPage, cursor: 1_700_000_000_000 }]);
  // The poll above proves only that the second page was asked for. Oak 59, the last of its 30
  // hands, proves that it has come and can be reached.
  await history().getByRole('grid').press('End');
  await history().getByText('Oak 59', { exact: true }).waitFor();

  await history().getByRole('button', { name: 'Filters' }).click();
  await history().getByLabel('Room Name').fill('Oak');
  await history().getByRole('button', { name: "Texas Hold'em" }).click();
  const texas = { gameType: 'TEXAS', roomNameContains: 'Oak', currency: 'USD', currencyType: 'FIAT' };
  // No cursor is among these variables: a changed filter starts again from the first page.
  await expect.poll(() => requests('CashHistory').at(-1)).toEqual({ ...firstPage, ...texas });

  // Opening a hand and coming back must not clear the filter typed above.
  await history().getByText('Oak 0', { exact: true }).click();
  await history().getByRole('button', { name: 'Back to the list' }).click();
  expect(await history().getByLabel('Room Name').inputValue()).toBe('Oak');
});

test("a click on a column's title sorts by it, and a list that failed comes when the filters are applied again", async () => {
  await history().getByText('Oak 0', { exact: true }).waitFor();
  server.answerGraphql('CashHistory', () => ({ userCashHandHistory: null }));
  // A point in the corner of the header cell, so the whole cell has to sort and not just the word
  // in it.
  const besideTheWord = { x: 3, y: 3 };
  await history().getByRole('columnheader', { name: 'Pot' }).click({ position: besideTheWord });
  await history().getByText('Something went wrong').waitFor();
  expect(requests('CashHistory').at(-1)).toEqual({ ...firstPage, sortBy: 'pot' });

  // The list has failed by now, so the hand awaited below can only come from a new request, which
  // this answer serves.
  server.answerGraphql('CashHistory', () => ({ userCashHandHistory: { items: [makeHand(7)] } }));
  await history().getByRole('button', { name: 'All Games' }).click();
  await history().getByText('Oak 7', { exact: true }).waitFor();
});

test('the keyboard sorts and comes back from a hand without losing its place', async () => {
  const pot = history().getByRole('columnheader', { name: 'Pot' }).getByRole('button');
  await pot.press('Enter');
  await expect.poll(() => requests('CashHistory').at(-1)).toEqual({ ...firstPage, sortBy: 'pot' });
  await expect.poll(() => pot.evaluate((title) => title === document.activeElement)).toBe(true);
  // Pressed on the page and not on the button, so it sorts only if the focus is still on the title
  // after the list has loaded anew. The second press on the same column turns the order round.
  await page.keyboard.press('Enter');
  await expect
    .poll(() => requests('CashHistory').at(-1))
    .toEqual({ ...firstPage, sortBy: 'pot', sortDirection: 'ASC' });

  // The name is matched as part of the row's text, so hands 30 to 39 would fit as well if the
  // second page were loaded. The first match is Oak 3.
  await history().getByRole('row', { name: 'Oak 3' }).first().press('Enter');
  await history().getByRole('button', { name: 'Back to the list' }).press('Enter');
  await expect.poll(() => pot.evaluate((title) => title === document.activeElement)).toBe(true);
});

test('a copied id is named beside its button, and its hand stays closed', async () => {
  await history().getByRole('button', { name: 'Copy game ID: hand-2', exact: true }).click();
  await page.getByText('Copied Id: hand-2').waitFor();
  // The button lies within a row that opens its hand on a click, so this proves that the click
  // went no further.
  expect(requests('CashHandDetails')).toEqual([]);
});

test('a hand reads as a story, in which nobody holds the cards of somebody else', async () => {
  await history().getByText('Oak 0', { exact: true }).click();
  const story = history().getByRole('region', { name: 'Action Log' });
  await story.waitFor();
  // Splitting at runs of line breaks makes the check independent of empty lines in the layout. The
  // rake has neither a heading nor a line here, though it is in the turn history.
  expect((await story.innerText()).split(/\n+/)).toEqual([
    'Action Log',
    'PREFLOP',
    'north',
    'Raise $6.00',
    '—',
    'FLOP',
    'north',
    'All In $94.00',
    '—',
  ]);
  // Row 0 holds the titles, so row 1 is north and row 2 the nameless player. The kings in the
  // answer belong to nobody by name and must not be shown as his.
  const players = history().getByRole('table', { name: 'Players' }).getByRole('row');
  await players.nth(1).getByAltText('AS').waitFor();
  await players.nth(2).getByRole('img', { name: 'Not shown' }).waitFor();
});

test('a hand that is still being played is asked for again until it has its winners', async () => {
  const open = { ...handStory, winners: [], turnHistory: [] };
  server.answerGraphql('CashHandDetails', () => ({ userCashHandDetails: open }));
  await history().getByText('Oak 0', { exact: true }).click();
  await expect.poll(() => requests('CashHandDetails').length).toBe(1);
  // Replaced once the first request has been made. Nothing is clicked after this, so the log can
  // appear only if the dialog asks again by itself.
  server.answerGraphql('CashHandDetails', () => ({ userCashHandDetails: handStory }));
  await history().getByRole('region', { name: 'Action Log' }).waitFor();
});

test('a locked tournament tells nothing before its password is given, and opens then', async () => {
  await history().getByRole('tab', { name: 'Tournaments' }).click();
  const row = history().getByRole('row', { name: 'Night Vault' });
  await row.waitFor();
  const cells = await row.getByRole('gridcell').allInnerTexts();
  // The answer does carry a place and a prize for this tournament, yet these cells must show a
  // dash while it is locked.
  expect([cells[0], cells[3], cells.at(-1)]).toEqual(['—', '—', '—']);

  await row.click();
  const prompt = page.getByRole('dialog', { name: 'Unlock Night Vault' });
  await prompt.waitFor();
  // The result must not even be asked for before the password is given, let alone shown.
  expect(requests('TournamentLeaderboard')).toEqual([]);
  await prompt.getByLabel('Password for Night Vault').fill(PASSWORD);
  await prompt.getByRole('button', { name: 'Unlock' }).click();
  await history().getByRole('heading', { name: 'Night Vault' }).waitFor();
  await history().getByText('north (you)').waitFor();
});

test('a tournament that was locked opens when its result has come, and not without it', async () => {
  await history().getByRole('tab', { name: 'Tournaments' }).click();
  await history().getByText('Night Vault').click();
  let refuse = (): void => {};
  // The promise runs its function at once, so refuse already has its real work on the next line.
  // The answer stays open until the test calls it, and then it is an Error as a value, not a
  // rejection.
  const refusal = new Promise<Error>((resolve) => (refuse = () => resolve(new Error('INTERNAL'))));
  // Set after the list has been read once, so it is the reading after the unlocking that hangs and
  // then fails.
  server.answerGraphql('MttHistory', () => refusal);
  await page.getByLabel('Password for Night Vault').fill(PASSWORD);
  await page.keyboard.press('Enter');
  await history().getByRole('status').getByText('Loading...').waitFor();

  refuse();
  await history().getByText('Something went wrong').waitFor();
  expect(await history().getByText('Your Result').count()).toBe(0);
});

test('a tournament opens no more when the player has gone to his hands meanwhile', async () => {
  await history().getByRole('tab', { name: 'Tournaments' }).click();
  await history().getByText('Night Vault').click();
  const prompt = page.getByRole('dialog', { name: 'Unlock Night Vault' });
  await prompt.getByLabel('Password for Night Vault').fill(PASSWORD);
  // Clicks the tab from within the page, which works while the prompt is open because none of
  // Playwright's checks for a free and visible target apply.
  await page.evaluate(() => {
    for (const tab of document.querySelectorAll<HTMLElement>('[role="tab"]')) if (tab.innerText === 'Cash') tab.click();
  });
  await prompt.waitFor({ state: 'hidden' });
  await history().getByText('Oak 0', { exact: true }).waitFor();
  // Unlocking may still succeed on the server, but its result must not be fetched for a player who
  // has moved on.
  expect(requests('TournamentLeaderboard')).toEqual([]);
});

test.each([320, 360])(
  'at %i px a state stands in one line, and a large prize in sight and clear of its date',
  async (width) => {
    // The two tournaments differ only in id and state, so a difference in height between their
    // states can come only from the wording.
    const items = ['SCHEDULED', 'COMPLETED'].map((status, index) => ({
      tournamentGameId: `g${index}`,
      name: 'Night Vault',
      status,
      startTime: LAST_HAND_AT,
      user: { userId: 'u1', username: 'north', position: 1, prize: 12_345_678.9 },
    }));
    server.answerGraphql('MttHistory', () => ({ userTournamentHistory: { items } }));
    const browser = page.context().browser()!;
    // A new context starts with empty storage, so the token has to be set again before the page
    // opens.
    const context = await browser.newContext({ viewport: { width, height: 640 }, ...telephone });
    // Replaces the shared page, so that history() finds the dialog on the telephone from here on.
    page = await context.newPage();
    await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
    await page.goto(server.url);
    await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'north' }).tap();
    await page.getByRole('menuitem', { name: 'History' }).tap();
    await history().getByRole('tab', { name: 'Tournaments' }).tap();

    const measure = async (text: string | RegExp) => (await history().getByText(text).last().boundingBox())!;
    const longState = await measure('SCHEDULED');
    // The same height as the shorter word means that the longer one hasn't wrapped. Text is
    // matched without regard to case, so the spelling here needn't be the one on the screen.
    expect(longState.height).toBe((await measure('Completed')).height);
    // The hour is left open because it depends on the time zone of the browser, while the minutes
    // don't. The prize may have a currency sign before its plus, and its last digits are left
    // open.
    const [day, time, prize] = [
      await measure(/^2026, Mar 7$/),
      await measure(/:05 [AP]M$/),
      await measure(/^\W*\+12,345/),
    ];
    expect(prize.x).toBeGreaterThan(time.x + time.width);
    // One pixel of overlap is allowed, as measured boxes can end on fractions of a pixel.
    expect(prize.y).toBeGreaterThanOrEqual(day.y + day.height - 1);
    expect(prize.x + prize.width).toBeLessThan(width);
    await context.close();
  },
);
