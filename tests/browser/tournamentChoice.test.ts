/*
 * Checks that a player enters the tournament he meant, and isn't offered one he has or may have
 * entered already, however lists and answers change or fail. The scripted server builds its
 * GraphQL answers from two variables, items for the schedule and own for the player's
 * registrations; a test changes these, and the client learns of it at its next read. Results of a
 * registration are sent by hand, so a test decides when they come, or that they don't. Some tests
 * use the stage's page as a desktop, others open a telephone of their own and close it at the end.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import { telephone } from './support/browser';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

type Item = Record<string, unknown>;

/** What the schedule lists. */
let items: Item[];
/** For which the player has registered. */
let own: Set<string>;

const HOUR_MS = 3_600_000;

function createItem(gameId: string, index: number): Item {
  return {
    gameId,
    tournamentId: `t-${gameId}`,
    name: `Vault ${gameId}`,
    gameType: 'TEXAS',
    status: 'REGISTRATION',
    maxPlayers: 100,
    registeredPlayerCount: 12,
    buyIn: 10,
    entryFee: 1,
    startTime: new Date(Date.now() + HOUR_MS + index * 60_000).toISOString(),
    isRegistrationOpen: true,
    registrationEntryMode: 'CASH_ONLY',
    isPasswordProtected: false,
    hasPasswordAccess: true,
  };
}

/**
 * A function, so that each request gets the items as they stand then. Both items and own are
 * replaced before every test.
 */
const schedule = (): unknown => ({ tournamentSchedule: { items, hasNextPage: false } });

/**
 * Answers for just the ids that were asked for, in their order, and takes from own whether the
 * player is in.
 */
const liveRows = ({ gameIdsIn }: Item): unknown => ({
  tournamentLobbyLiveRows: {
    items: (gameIdsIn as string[]).map((gameId) => ({
      gameId,
      status: 'REGISTRATION',
      registeredPlayerCount: 12,
      isViewerRegistered: own.has(gameId),
    })),
  },
});

const details = ({ gameId }: Item): unknown => ({
  tournamentLobbyDetails: {
    tournament: { gameId, name: `Vault ${String(gameId)}`, status: 'REGISTRATION', registeredPlayerCount: 12 },
    live: { status: 'REGISTRATION', isViewerRegistered: own.has(String(gameId)) },
    playerList: [{ userId: 'u7', username: 'Joanna' }],
  },
});

beforeEach(() => {
  items = ['a', 'b', 'c', 'd', 'e', 'f'].map(createItem);
  own = new Set();
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', schedule);
  server.answerGraphql('TournamentLobbyLiveRows', liveRows);
  server.answerGraphql('TournamentLobbyDetails', details);
});

/** The list loses its first. */
const startNext = (): void => {
  // The item must be gone before the message is sent, because the client may read the schedule as
  // soon as it hears it. The list must not be empty.
  const [next] = items.splice(0, 1);
  server.send('tournament', 'tournamentStarted', { name: String(next!.name) });
};

/**
 * Makes a context of its own, since the touch settings belong to a context and the stage's page
 * has been opened already. The caller has to close it.
 */
async function openOnTelephone(): Promise<Page> {
  const context = await page
    .context()
    .browser()!
    .newContext({ viewport: { width: 390, height: 844 }, ...telephone });
  const phone = await context.newPage();
  await signIn(phone);
  await phone.getByRole('navigation', { name: 'Lobbies' }).getByText('Tourneys').tap();
  return phone;
}

async function signIn(view: Page): Promise<void> {
  // Runs before the scripts of the page at each load, so the client finds a token at once and
  // signs in without the form.
  await view.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await view.goto(server.url);
}

/**
 * The text matches as a part: 'Vault 2' would also find 'Vault 20'. Ask for an id that doesn't
 * begin another one in the list.
 */
const rowOf = (phone: Page, gameId: string) =>
  phone
    .getByRole('list', { name: 'Tournaments' })
    .getByRole('listitem')
    .filter({ hasText: `Vault ${gameId}` });
const registerOf = (phone: Page, gameId: string) =>
  rowOf(phone, gameId).getByRole('button', { name: 'Register', exact: true });

test('a finger enters the tournament on which it came down, however the list has changed since', async () => {
  const phone = await openOnTelephone();
  await registerOf(phone, 'b').tap({ trial: true });
  const { x, y, width, height } = (await registerOf(phone, 'b').boundingBox())!;
  // A tap of Playwright puts the finger down and lifts it in one go. Here the list has to change
  // in between, so the two touches are sent one by one.
  const finger = await phone.context().newCDPSession(phone);
  const touch = (type: 'touchStart' | 'touchEnd'): Promise<unknown> =>
    finger.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchStart' ? [{ x: x + width / 2, y: y + height / 2 }] : [],
    });

  await touch('touchStart');
  // Only requests after this count, as the client has asked for live rows before.
  const reads = server.graphqlRequests.length;
  startNext();
  // The list without the first, and how the others stand.
  await expect
    .poll(() => server.graphqlRequests.slice(reads).some(({ variables }) => asksFor(variables, 'b', 'c')))
    .toBe(true);
  // The page looks itself, since its rows rest only for a moment.
  const canBeTapped = phone.getByRole('list', { name: 'Tournaments' }).evaluate(async (list) => {
    const find = (name: string) => [...list.children].find(({ textContent }) => textContent.includes(name));
    await new Promise<void>((haveMoved) => {
      // Settles once 'Vault a' has left the list. It watches for a change, so it has to be in
      // place before the finger is lifted; had the row gone earlier, it would wait for ever.
      new MutationObserver((_changes, observer) => {
        if (find('Vault a')) return;
        observer.disconnect();
        haveMoved();
      }).observe(list, { childList: true });
    });
    const buttons = [...find('Vault c')!.querySelectorAll('button')];
    const button = buttons.find(({ textContent }) => textContent === 'Register')!;
    const { x, y, width, height } = button.getBoundingClientRect();
    // Asks which element lies at the middle of the button. If it isn't the button or something
    // within it, a tap there wouldn't reach it.
    return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });
  // The watcher is sent to the page before this, but not awaited, since the row leaves only after
  // the finger has been lifted.
  await touch('touchEnd');
  expect((await server.expect('tournament/addPlayer')).data).toMatchObject({ gameId: 'b' });

  // Then the others move up, and take no tap that was meant for the one before.
  expect(await canBeTapped).toBe(false);
  // tap() waits until the button can be reached, so it also shows that the rest comes to an end.
  await registerOf(phone, 'c').tap();
  expect((await server.expect('tournament/addPlayer')).data).toMatchObject({ gameId: 'c' });
  await phone.context().close();
});

/**
 * True when the ids asked for begin with these two: ['b', 'c', 'd'] passes, ['a', 'b', 'c']
 * doesn't. Other requests have no such list and give false.
 */
const asksFor = ({ gameIdsIn }: Item, first: string, second: string): boolean =>
  Array.isArray(gameIdsIn) && gameIdsIn[0] === first && gameIdsIn[1] === second;

test('who has registered is never offered it again because an answer fails or is late', async () => {
  own.add('b');
  // Must come before the page is loaded, so that its timers run on this clock and can be moved on
  // below.
  await page.clock.install();
  await signIn(page);
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'Tournament' }).click();
  const row = page.locator('[data-id="b"]');
  await row.click();
  const panel = page.getByRole('region', { name: 'Tournament Info' });
  // The client must know of the registration before the answers begin to fail.
  await panel.getByRole('button', { name: 'Unregister' }).waitFor();

  const isOffered = (view: Page): Promise<number> =>
    view.getByRole('button', { name: 'Register', exact: true }).count();
  const refuse = (): unknown => new Error('BUSY');
  // A promise that never settles: the request stays open for the rest of the test, or until the
  // page gives it up.
  const isLate = (): Promise<unknown> => new Promise(() => {});
  for (const fault of [refuse, isLate]) {
    for (const operation of ['TournamentSchedule', 'TournamentLobbyLiveRows', 'TournamentLobbyDetails']) {
      server.answerGraphql(operation, fault);
    }
    const asked = server.graphqlRequests.length;
    await page.clock.runFor(6000);
    // The client must have asked again under the fault, or the check below would prove nothing.
    await expect.poll(() => server.graphqlRequests.length).toBeGreaterThan(asked);
    await page.clock.runFor(1000);
    expect(await isOffered(page)).toBe(0);
  }

  // Nor after he has just registered, when nothing else has been heard since.
  await page.locator('[data-id="c"]').click();
  await panel.getByRole('button', { name: 'Register', exact: true }).press('Enter');
  const { requestId } = (await server.expect('tournament/addPlayer')).data;
  // 'c' isn't put into own, and the live answers still hang, so this result is all that the client
  // has to go by.
  server.send('tournament', 'addPlayerResult', { gameId: 'c', requestId: String(requestId), success: true });
  await panel.getByRole('button', { name: 'Unregister', disabled: false }).waitFor();
  // The keyboard hasn't lost its place over it.
  await page.keyboard.press('Tab');
  // One Tab from where 'Register' stood has to lead to 'Unregister'.
  await panel.getByRole('button', { name: 'Unregister' }).and(page.locator(':focus')).waitFor();

  // With the link goes the list, and comes again before it is known how its tournaments stand.
  server.answerGraphql('TournamentSchedule', schedule);
  const unanswered = page.locator('[data-id="d"]');
  await page.clock.runFor(2000);
  await unanswered.click();
  await panel.getByRole('button', { name: 'Register', exact: true }).press('Enter');
  // The server has got the request but sends no result, so the client can't know whether he is in.
  await server.expect('tournament/addPlayer');
  server.dropLink();
  await page.clock.runFor(10_000);
  // Once for the first sign-in, and once more after the link was dropped.
  await expect.poll(() => server.count('authentication/loginWithToken')).toBe(2);
  await row.click();
  await panel.getByRole('button', { name: 'Unregister' }).waitFor();
  // He may have paid for this one, too.
  await unanswered.click();
  // Until the panel shows 'd' it may still show 'b', where there is no 'Register' either.
  await panel.getByText('Vault d').waitFor();
  expect(await isOffered(page)).toBe(0);

  // Its lobby has heard nothing yet, and knows it all the same.
  const opened = page.context().waitForEvent('page');
  // The wait for the new page is begun before the double click, or the event could be missed.
  await row.dblclick();
  const lobby = await opened;
  // The request for the details still gets no answer, so the lobby must take this from what the
  // client knew before.
  await lobby.getByRole('button', { name: 'Unregister' }).waitFor();
  await lobby.close();

  // Another player hasn't registered, whatever was known of the one before.
  await page.evaluate(() => window.interactionHandler!.logout());
  server.answer('authentication/login', () =>
    server.send('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u2',
      username: 'south',
      balance: 500,
      sessionToken: 'S2',
    }),
  );
  await page.locator('#username').fill('south');
  await page.locator('#password').fill('secret');
  await page.getByRole('button', { name: 'Login' }).click();
  await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: 'Tournament' }).click();
  await row.click();
  await panel.getByRole('button', { name: 'Open Lobby' }).waitFor();
  // Ignores case and takes parts of names, so 'Register', 'Unregister' and 'Registered' are all
  // ruled out while the live rows are unanswered.
  expect(await panel.getByRole('button', { name: /register/i }).count()).toBe(0);
  // own isn't kept by user. It has to be emptied before live rows are answered again, or the
  // second player would be told that he is in 'b'.
  own.clear();
  server.answerGraphql('TournamentLobbyLiveRows', liveRows);
  await page.clock.runFor(20_000);
  await panel.getByRole('button', { name: 'Register', exact: true }).waitFor();
});

test('a tap on "Register" is answered at once, and moves no other row until the thumb has left', async () => {
  const phone = await openOnTelephone();
  await registerOf(phone, 'b').waitFor();
  // A list that has just been opened needn't rest.
  expect(await rowOf(phone, 'b').getAttribute('data-resting')).toBeNull();
  await registerOf(phone, 'b').tap();
  const { requestId } = (await server.expect('tournament/addPlayer')).data;
  const before = await rowOf(phone, 'c').boundingBox();
  const finger = await phone.context().newCDPSession(phone);
  // Rests a finger on row 'c', not on the row that is about to change, and keeps it there until
  // touchEnd.
  await finger.send('Input.dispatchTouchEvent', {
    type: 'touchStart',
    touchPoints: [{ x: before!.x + 50, y: before!.y + 50 }],
  });
  own.add('b');
  server.send('tournament', 'addPlayerResult', { gameId: 'b', requestId: String(requestId), success: true });
  // While the finger is down the answer shows as 'Registered'. 'Unregister' takes its place after
  // the finger has left.
  await rowOf(phone, 'b').getByRole('button', { name: 'Registered' }).waitFor();
  // Compares place and size, so neither a shift nor a change of height goes unseen.
  expect(await rowOf(phone, 'c').boundingBox()).toEqual(before);
  await finger.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await rowOf(phone, 'b').getByRole('button', { name: 'Unregister' }).waitFor();
  await phone.context().close();
});

test('a telephone’s list scrolls below its tools, and a long name keeps its lock in sight', async () => {
  items = Array.from({ length: 30 }, (_, index) => createItem(String(index), index));
  Object.assign(items[0]!, { name: `Vault ${'of the Grand Championship '.repeat(4)}`, isPasswordProtected: true });
  const phone = await openOnTelephone();
  const lock = phone.getByRole('img', { name: /Password protected/ });
  const { x, width } = (await lock.boundingBox())!;
  // 390 is the width of the telephone's window, so the lock's right edge must lie within it.
  expect(x + width).toBeLessThan(390);

  const next = phone.getByRole('button', { name: 'Next tournaments' });
  const place = await next.boundingBox();
  await rowOf(phone, '19').scrollIntoViewIfNeeded();
  // Row 19 is the last of the first page. Had the whole page scrolled to it, the button would have
  // moved too.
  expect(await next.boundingBox()).toEqual(place);
  await next.tap();
  // The client shows 20 rows at a time, 0 to 19, so the next page begins with 20.
  const first = rowOf(phone, '20');
  await first.waitFor();
  const { y } = (await first.boundingBox())!;
  expect(y).toBeGreaterThan(place!.y + place!.height);
  // The first row must begin less than one button's height below the button, so the list is back
  // at its top. For a button at 100 with a height of 40 this means between 140 and 180.
  expect(y).toBeLessThan(place!.y + 2 * place!.height);
  await phone.context().close();
});
