/*
 * Runs the client in a browser against a scripted server and checks how tables behave in windows
 * of their own: how they open and are left, what a lost link does to them, and how a tournament
 * moves the player. Before each test the server's answers are set and the player signs in. A test
 * then changes an answer, sends a message or drops the link, and reads the outcome from the main
 * page, the popup and the server's count of requests. The wait for a new window starts before the
 * step that opens it, so its event can't be missed.
 */
import type { BrowserContext, Locator, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import type { LobbyRoom } from '../../src/protocol/lobby';
import type { ServerMessages } from '../../src/protocol/messages';
import type { RoomServerState } from '../../src/protocol/room';
import { LaterBuild } from './support/LaterBuild';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

declare global {
  interface Window {
    /** Whether a table's new window takes a click, and a key, as soon as it shows the table. */
    takesInput?: Promise<boolean[]>;
  }
}

let context: BrowserContext;
let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, context, page } = stage));

beforeEach(async () => {
  // The answers are registered before the page loads, so the login below already finds them. The
  // constants further down are read only when a request comes, after the module has been
  // evaluated.
  server.answer('authentication/login', () => server.send('authentication', 'loginSuccess', welcome));
  server.answer('lobby/join', () => {
    const rooms = Object.entries(names).map(([roomId, name]) => ({ ...stakes, roomId, name }) as LobbyRoom);
    server.send('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { rooms } });
  });
  // Answers with the room that was asked for. Tests that need silence, a refusal or a delay
  // register another answer for the same request.
  server.answer('room/join', ({ data }) => server.send('room', 'joinSuccessful', table(String(data.roomId))));
  await page.goto(server.url);
  await page.fill('#username', 'north');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
  // The lobby's navigation marks the end of the login; the tests start from there.
  await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
});

const welcome = { authenticated: true, id: 'u1', username: 'north', balance: 1234.5, sessionToken: 'S1' };
const names: Record<string, string> = { r1: 'Oak', r2: 'Elm', r3: 'Yew' };
const stakes = { type: 'texas', currency: 'USD', currencyType: 'fiat', minPlayers: 2, maxPlayers: 6 };

/** The player sits at all tables, in the middle of a hand. */
function table(roomId: string, state: RoomServerState = {}, seq = 12): ServerMessages['room']['joinSuccessful'] {
  // One number serves as state version and as sequence, so an update sent with 13 is newer than
  // the join with 12. Gameplay events are counted apart: 10 have been applied, and the next one is
  // 11.
  return {
    roomId,
    gameId: 'g1',
    handId: 'h1',
    stateVersion: seq,
    seq,
    lastAppliedGameplaySequence: 10,
    state: {
      name: names[roomId],
      type: 'texas',
      players: [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 1000, cards: ['AS', 'KD'] }],
      ...state,
    },
  };
}

async function openTable(roomId: string): Promise<Page> {
  // Started before the join, since a window that opens at once would otherwise be missed.
  const opening = context.waitForEvent('page');
  // Joins through the page's own handler and not through the lobby, which keeps most tests
  // independent of the lobby's rows.
  await page.evaluate((id) => window.interactionHandler!.joinRoom(id), roomId);
  const popup = await opening;
  await isShown(popup);
  return popup;
}

const tableControl = (target: Page) => target.getByRole('button', { name: 'Game Info' });
/**
 * The button exists only once the table is drawn, so waiting for it tells a shown table from a
 * window that is still loading.
 */
const isShown = (target: Page) => tableControl(target).waitFor();
const tabs = () => page.getByRole('navigation', { name: 'Open tables and games' });
const tab = (name: string) => tabs().getByRole('listitem').filter({ hasText: name });
/** Long before a window that has its last word closes by itself. */
const isClosedSoon = (target: Page) => expect.poll(() => target.isClosed(), { timeout: 5000 }).toBe(true);
/**
 * The main page is one of the context's pages and is taken off.
 */
const windowCount = () => context.pages().length - 1;

test('a window whose table doesn’t come says what it waits for, asks once more over the next link, and why it goes', async () => {
  // The link breaks on the join itself, so the window has opened but has no table yet.
  server.answer('room/join', () => server.dropLink());
  // With the page's clock in the test's hands, the long waits below take hardly any real time.
  await page.clock.install();
  const opening = context.waitForEvent('page');
  await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
  const popup = await opening;
  await popup.getByText('The connection was lost. The table opens as soon as it is back.').waitFor();

  // From here on a join gets no answer, while the login by token succeeds. The link is back, but
  // the table still doesn't come.
  server.answer('room/join', () => {});
  server.answer('authentication/loginWithToken', () => server.send('authentication', 'loginSuccess', welcome));
  await page.clock.runFor(3000);
  // One join before the loss and one after it: the request is repeated over the new link.
  await expect.poll(() => server.count('room/join')).toBe(2);
  await popup.getByText('Loading poker room...').waitFor();

  const reason = page.getByText('The table was not opened because the server did not answer. Please try again.');
  // Second by second, since the reason doesn't stand there for long.
  for (let second = 1; second <= 30 && !(await reason.isVisible()); second += 1) await page.clock.runFor(1000);
  await reason.waitFor();
  // The reason is read in the main page, because the window that waited goes away.
  await expect.poll(() => popup.isClosed()).toBe(true);
});

// The last value is the number of tabs expected for the table. In the first case he has no seat in
// the answer, in the second he has one with 1000 on it.
test.each([
  ['is not opened', {}, 0],
  [
    'is shown all the same where his money lies',
    { players: [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 1000 }] },
    1,
  ],
])('a table whose waiting window the player has closed %s', async (_, state, tables) => {
  // The join stays unanswered until the test sends the answer itself, so the player can close the
  // window in between.
  server.answer('room/join', () => {});
  const opening = context.waitForEvent('page');
  await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
  const popup = await opening;
  await popup.getByText('Loading poker room...').waitFor();
  await popup.close();
  // The page must have noticed that the window is closed before the answer goes out; otherwise the
  // test would race against it.
  await page.waitForFunction(() => window.__VLM_DETACHED_WINDOW_MANAGER!.reservations.get('r1')!.closed);
  server.send('room', 'joinSuccessful', table('r1', { players: [], ...state }));
  // Whatever the answer leads to has happened by then.
  server.send('room', 'joinSuccessful', table('r2'));
  await tab('Elm').waitFor();
  expect(await tab('Oak').count()).toBe(tables);
  // A table that isn't opened is left once, and one that is shown isn't left: 1 - 0 and 1 - 1.
  expect(server.count('room/leave')).toBe(1 - tables);
});

describe('tables', () => {
  test('open in their own windows, which can be laid out', async () => {
    const popups = [await openTable('r1'), await openTable('r2'), await openTable('r3')];
    expect(await Promise.all(popups.map((popup) => popup.title()))).toEqual([
      "Velmora - Oak - Hold'em NL",
      "Velmora - Elm - Hold'em NL",
      "Velmora - Yew - Hold'em NL",
    ]);
    const tile = page.getByRole('button', { name: 'tile detached windows' });
    await tile.click();
    // Outer sizes, since the layout places whole windows with their frames.
    const sizes = () => Promise.all(popups.map((popup) => popup.evaluate(() => [outerWidth, outerHeight])));
    await expect.poll(sizes).toEqual(popups.map(() => [700, 400]));
    expect(windowCount()).toBe(3);

    await tile.hover();
    // The button is held down until the menu appears, because a short click would only tile the
    // windows again.
    await page.mouse.down();
    await page.getByRole('menuitem', { name: 'Main + Row' }).waitFor();
    await page.mouse.up();
    await page.getByRole('menuitem', { name: 'Main + Row' }).click();
    // None of the three windows may still have the size that tiling gave it.
    await expect.poll(sizes).not.toContainEqual([700, 400]);
    await expect.poll(() => page.getByRole('menuitem').count()).toBe(0);
  });

  test('open once, however fast they are asked for, and leave the main window where it was', async () => {
    // The answer takes 300 milliseconds and the second click comes after 100, so it falls into the
    // time when the table has been asked for but isn't there.
    server.answer('room/join', ({ data }) => {
      setTimeout(() => server.send('room', 'joinSuccessful', table(String(data.roomId))), 300);
    });
    await page.getByRole('navigation', { name: 'Lobbies' }).getByRole('button', { name: /Hold/ }).click();
    const opening = context.waitForEvent('page');
    const row = page.getByRole('row', { name: /Oak/ });
    // Both clicks are made inside the page, so their distance doesn't depend on how fast the test
    // can send commands.
    await row.getByRole('button', { name: 'Open Table' }).evaluate((button: HTMLElement) => {
      button.click();
      setTimeout(() => button.click(), 100);
    });
    await isShown(await opening);
    await server.expect('room/join');
    await server.expect('room/join');
    // Gives a second window time to appear, as its absence can't be waited for.
    await page.waitForTimeout(500);
    expect(windowCount()).toBe(1);
    // The lobby's row is still there, so the main window hasn't switched to the table.
    expect(await row.count()).toBe(1);
  });

  test('are left from their own window, after a question that appears there', async () => {
    const popup = await openTable('r1');
    await openTable('r2');
    await popup.getByRole('button', { name: 'Leave this table' }).click();
    // The button only asks; nothing goes to the server before the question is answered.
    expect(server.count('room/leave')).toBe(0);
    await popup.getByRole('dialog').getByRole('button', { name: 'Leave Room' }).click();
    await server.expect('room/leave');

    // A deferred leave is only a promise: the window stays and tells the player so. The same
    // message without the flag takes the window and its tab away.
    server.send('room', 'leaveSuccessful', { roomId: 'r1', deferred: true });
    await popup.getByText('You will leave the table after the current hand ends').waitFor();
    expect(windowCount()).toBe(2);
    server.send('room', 'leaveSuccessful', { roomId: 'r1' });
    await expect.poll(windowCount).toBe(1);
    await tab('Oak').waitFor({ state: 'detached' });
  });

  test('call the player from under their own dialogs, and leave those of the main window alone', async () => {
    await page.getByRole('button', { name: 'User avatar' }).click();
    await page.getByRole('menuitem', { name: 'Settings' }).click();
    const settings = page.getByRole('dialog', { name: 'Settings' });
    await settings.waitFor();
    const popup = await openTable('r1');
    await popup.getByRole('button', { name: 'Leave this table' }).click();
    const question = popup.getByRole('dialog');
    await question.waitFor();
    // Sequence 13 follows the 12 of the join and gives the player the turn while his question is
    // open.
    server.send('room', 'stateUpdate', table('r1', { activePlayerId: 'u1' }, 13));
    const way = popup.getByRole('button', { name: 'Oak: it is your turn' });
    // The call is pressed only once it has lost its data-resting mark.
    await way.and(popup.locator(':not([data-resting])')).click();
    await question.waitFor({ state: 'detached' });
    // The settings in the main window stay open and nothing has been left: the call closes the
    // dialog of its own window without confirming it.
    expect(await settings.isVisible()).toBe(true);
    expect(server.count('room/leave')).toBe(0);
  });

  test('are left by closing their window, unless the whole page goes', async () => {
    const popup = await openTable('r1');
    await openTable('r2');
    // Lets the page's unload handlers run, as they do when a player closes the window. By default
    // Playwright skips them.
    await popup.close({ runBeforeUnload: true });
    expect((await server.expect('room/leave')).data).toEqual({ roomId: 'r1' });
    await expect.poll(() => tab('Oak').getByRole('button').count()).toBe(1);
    server.send('room', 'leaveSuccessful', { roomId: 'r1', deferred: true });
    await page.getByText('You will leave the table after the current hand ends').waitFor();

    // The reload may ask whether to leave the page, and that dialog would hold it up if nobody
    // answered.
    page.on('dialog', (dialog) => void dialog.accept());
    await page.reload();
    await expect.poll(windowCount).toBe(0);
    // Still the one leave of the first table: its window was closed alone, whereas the second went
    // with the page.
    expect(server.count('room/leave')).toBe(1);
  });

  test('can be reached, with the switch beside their tabs, while a notice stays', async () => {
    await openTable('r1');
    await page.evaluate(() => {
      window.interactionHandler!.tell({ message: 'Your position is #4', urgency: 'important', persist: true });
    });
    await page.getByText('Your position is #4').waitFor();
    // A trial click checks that the button is visible and not covered, but doesn't press it, so
    // the notice and the table remain as they are.
    await tab('Oak').getByRole('button').first().click({ trial: true });
    await page.getByRole('button', { name: 'auto-focus table on your turn' }).click({ trial: true });
  });

  test.each([320, 800])('have a tab that is seen whole in a main window of %i pixels', async (width) => {
    await openTable('r1');
    await page.setViewportSize({ width, height: 600 });
    // The width of the list that has to be scrolled to; 0 means that the tab fits whole.
    const hidden = () =>
      tabs()
        .getByRole('list')
        .evaluate((list) => list.scrollWidth - list.clientWidth);
    await expect.poll(hidden).toBe(0);
  });

  test('say why a seat was refused', async () => {
    const popup = await openTable('r1');
    // The first refusal comes as a native dialog, which blocks its page until it is accepted. The
    // second one is a dialog drawn in the page.
    const refusal = popup.waitForEvent('dialog');
    server.send('room', 'sitFailed', { roomId: 'r1', reason: 'invalidSit' });
    const alert = await refusal;
    expect(alert.message()).toBe('Invalid sit request');
    await alert.accept();

    server.send('room', 'sitFailedNoMoney', { roomId: 'r1' });
    const dialog = popup.getByRole('dialog', { name: 'Insufficient Balance' });
    await dialog.getByRole('button', { name: 'Close' }).click();
    await dialog.waitFor({ state: 'detached' });
  });

  test('are heard after a reload as soon as the player presses something in one of them', async () => {
    server.answer('authentication/loginWithToken', () => server.send('authentication', 'loginSuccess', welcome));
    await page.reload();
    await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
    const popup = await openTable('r1');
    // The sound is requested by the main page although the press happens in the popup, so the wait
    // is on the main page.
    const sound = page.waitForRequest(/\/audio\//);
    await popup.getByRole('checkbox', { name: 'Sit Out Next Hand' }).click();
    await sound;
  });

  test('follow a new name', async () => {
    const popup = await openTable('r1');
    // The name arrives in an ordinary state update, and both the window's title and the tab have
    // to follow it.
    server.send('room', 'stateUpdate', table('r1', { name: 'Ash' }, 13));
    await expect.poll(() => popup.title()).toBe("Velmora - Ash - Hold'em NL");
    await tab('Ash').waitFor();
  });
});

describe('a table’s window when the link is lost', () => {
  const sign = (popup: Page) => popup.getByRole('dialog', { name: 'Reconnecting automatically' });
  const refuse = (roomId: string): void => server.send('room', 'joinFailed', { roomId, code: 'ROOM_NOT_FOUND' });
  const tournament = { isTournamentTable: true, tournamentGameId: 't1' };
  const seat = (roomId: string): void => {
    // This message carries the same state under roomState, so it is taken out of the join's answer
    // and put back under that name.
    const { state, ...head } = table(roomId, tournament);
    server.send('room', 'joinInClient', { ...head, roomState: state });
  };

  beforeEach(() => {
    // A page that has lost its link signs in with its token; unless this is answered, it wouldn't
    // get back to its tables.
    server.answer('authentication/loginWithToken', () => server.send('authentication', 'loginSuccess', welcome));
  });

  test('says so and takes no press until the table is back, and then goes on as it was', async () => {
    const popup = await openTable('r1');
    await popup.getByRole('button', { name: 'Leave this table' }).click();
    const answer = popup.getByRole('button', { name: 'Leave Room' });
    // The question is open before the link goes, so the test can see whether it survives.
    await answer.waitFor();
    const other = await openTable('r2');

    // The joins stay unanswered, so both tables remain in the waiting state until the test brings
    // one back.
    server.answer('room/join', () => {});
    server.dropLink();
    // So keys do nothing below it.
    for (const target of [popup, other]) await sign(target).and(target.locator(':focus')).waitFor();
    await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
    // Neither the usual key for closing a dialog nor a click beside it may remove the sign.
    await popup.keyboard.press('Escape');
    await popup.mouse.click(5, 5);
    expect(await sign(popup).isVisible()).toBe(true);

    server.send('room', 'joinSuccessful', table('r1', {}, 13));
    await sign(popup).waitFor({ state: 'detached' });
    // The question from before the loss is still there and its answer now reaches the server.
    await answer.click();
    await server.expect('room/leave');
    // The same pages as before and in the same order, so no window was closed or replaced.
    expect(context.pages()).toEqual([page, popup, other]);
  });

  test('says why the table doesn’t come back, and closes', async () => {
    // Installed before the table opens, so that the timers of the whole test follow the clock that
    // is moved by hand.
    await page.clock.install();
    const popup = await openTable('r1');
    server.answer('room/join', ({ data }) => refuse(String(data.roomId)));
    server.dropLink();
    await sign(popup).waitFor();
    await page.clock.runFor(3000);
    await popup.getByText('Oak is closed. You are no longer at this table.').waitFor();
    // The reason stays readable: after these 10 seconds the window is still open, and after 10
    // more it has closed.
    await page.clock.runFor(10_000);
    expect(popup.isClosed()).toBe(false);
    await page.clock.runFor(10_000);
    await expect.poll(() => popup.isClosed()).toBe(true);
  });

  test('goes along when the tournament has moved the player meanwhile', async () => {
    const opening = context.waitForEvent('page');
    seat('r1');
    const popup = await opening;
    await isShown(popup);
    // The refusal of the old table and the seat at the new one come right after each other, so the
    // window must not close on the first message.
    server.answer('room/join', () => {
      refuse('r1');
      seat('r2');
    });
    server.dropLink();
    await expect.poll(() => popup.title()).toContain('Elm');
    await sign(popup).waitFor({ state: 'detached' });
    await popup.getByRole('button', { name: 'Game Info' }).click();
    // No further window was opened: the popup is the old one with the new table in it.
    expect(context.pages()).toEqual([page, popup]);
  });

  test('stays while the main one is minimised and the server has come back with a new build', async () => {
    const betweenHands = { players: [{ userId: 'u1', username: 'north', seatIndex: 0, balance: 1000 }] };
    server.answer('room/join', () => server.send('room', 'joinSuccessful', table('r1', betweenHands)));
    await page.clock.install();
    const popup = await openTable('r1');
    // Overrides document.hidden, which a test browser wouldn't set by itself. It is configurable
    // so that the second call can define it again.
    const minimise = (isMinimised: boolean): Promise<unknown> =>
      page.evaluate((value) => Object.defineProperty(document, 'hidden', { configurable: true, value }), isMinimised);
    await minimise(true);
    // Set before the link is dropped, so the client meets the new build when it connects again.
    server.laterBuild = new LaterBuild();
    server.dropLink();
    await popup.getByText('A new version is ready.').waitFor();
    // Moves the page's timers past any short delay, after which the window has to be there still.
    await page.clock.runFor(10_000);
    // So long a new page may take to come.
    await page.waitForTimeout(2000);
    expect(popup.isClosed()).toBe(false);

    // The reload is awaited from before the page becomes visible again, since that is what sets it
    // off.
    const reload = page.waitForEvent('load');
    await minimise(false);
    await reload;
  });

  test('can be closed, which leaves the table as soon as the link is back', async () => {
    const popup = await openTable('r1');
    // Unlike a dropped link, this keeps the client from coming back until connections are accepted
    // again, so the window can be closed in between.
    server.refuseConnections();
    await sign(popup).waitFor();
    await popup.close({ runBeforeUnload: true });
    await expect.poll(windowCount).toBe(0);
    server.acceptConnections();
    // The leave couldn't be sent while the link was down, so it has to be remembered and sent
    // afterwards, without the table's window opening again.
    await server.expect('room/leave');
    expect(windowCount()).toBe(0);
  });

  test.each([
    ['loginFailed', 'Your session has ended. Please log in again.'],
    ['forceLogout', /^New login was detected from another location/],
  ] as const)('says why nobody is signed in any more, and closes: %s', async (event, reason) => {
    // The window closes after a time for reading, which the test passes with the clock instead of
    // waiting.
    await page.clock.install();
    const popup = await openTable('r1');
    server.answer('authentication/loginWithToken', () => server.send('authentication', event, {}));
    server.dropLink();
    await sign(popup).waitFor();
    await page.clock.runFor(3000);
    await popup.getByText(reason).waitFor();
    // The main page gives the same reason, so the player finds it there after the popup has gone.
    await page.getByText(reason).waitFor();
    await page.clock.runFor(20_000);
    await expect.poll(() => popup.isClosed()).toBe(true);
  });

  test('says where he is asked when the server takes his own lost link for another session', async () => {
    const popup = await openTable('r1');
    server.answer('authentication/loginWithToken', () =>
      server.send('authentication', 'loginConflict', { conflictId: 'c1' }),
    );
    server.dropLink();
    // The popup can't settle the conflict itself; it points to the main window, where the buttons
    // are.
    await popup.getByText('answer the question in the main window').waitFor();

    const opening = context.waitForEvent('page');
    await page.getByRole('button', { name: 'Log in here' }).click();
    await server.expect('authentication/confirmLoginTakeover');
    server.send('authentication', 'loginSuccess', welcome);
    // After the takeover the table opens in a new window, while the one from before closes.
    await isShown(await opening);
    await isClosedSoon(popup);
  });

  test('closes with his answer when he leaves the account to the other session', async () => {
    const popup = await openTable('r1');
    server.answer('authentication/loginWithToken', () =>
      server.send('authentication', 'loginConflict', { conflictId: 'c1' }),
    );
    server.dropLink();
    await popup.getByText('answer the question in the main window').waitFor();
    // Giving the account to the other session ends this one, so nothing remains for the popup to
    // wait for.
    await page.getByRole('button', { name: 'Keep other' }).click();
    await isClosedSoon(popup);
  });

  test('closes when he has signed in again after his session has ended', async () => {
    const popup = await openTable('r1');
    server.answer('authentication/loginWithToken', () => server.send('authentication', 'loginFailed', {}));
    server.dropLink();
    await popup.getByText('Your session has ended').waitFor();
    // The new login goes through the form as in the beginning, because the token has been refused.
    await page.fill('#username', 'north');
    await page.fill('#password', 'secret');
    await page.keyboard.press('Enter');
    await page.getByRole('navigation', { name: 'Lobbies' }).waitFor();
    await isClosedSoon(popup);
  });
});

test('the button of the shown lobby stays in sight in a narrow bar', async () => {
  const lobbies = page.getByRole('navigation', { name: 'Lobbies' });
  await lobbies.getByRole('button', { name: 'Tournament' }).click();
  await page.setViewportSize({ width: 320, height: 700 });
  // Rounded down, so that a fraction of a pixel doesn't count as sticking out.
  const rightEdge = (target: Locator) =>
    target.evaluate((element) => Math.floor(element.getBoundingClientRect().right));
  const current = lobbies.locator('[aria-current]');
  // The shown lobby's button must end no further right than the bar that holds it.
  await expect.poll(async () => (await rightEdge(current)) <= (await rightEdge(lobbies))).toBe(true);
});

test('the last tab of a long row is seen whole when the others have gone', async () => {
  await page.setViewportSize({ width: 900, height: 700 });
  // Opened one after another, so the tabs stand in the order Oak, Elm, Yew.
  for (const roomId of Object.keys(names)) await openTable(roomId);
  const row = tabs().getByRole('list');
  const fadeAtStart = () => row.evaluate((element) => getComputedStyle(element).getPropertyValue('--fade-left'));
  // Scrolls the row to its end, so the first tabs are partly out of sight and the fade at the
  // start appears.
  await row.evaluate((element) => (element.scrollLeft = element.scrollWidth));
  await expect.poll(fadeAtStart).toBe('32px');
  for (const roomId of ['r1', 'r2']) server.send('room', 'leaveSuccessful', { roomId });
  await expect.poll(() => tabs().getByRole('listitem').count()).toBe(1);
  // With one tab left nothing lies before the start any more. A fade that stayed would cover part
  // of that tab.
  await expect.poll(fadeAtStart).toBe('0px');
});

test('a tournament’s table comes back to the main window, and leaves it again', async () => {
  // Tournament tables are answered here because the test moves one between the popup and the main
  // window.
  server.answer('room/join', () => server.send('room', 'joinSuccessful', table('r1', { isTournamentTable: true })));
  const popup = await openTable('r1');
  await tab('Oak').getByRole('button', { name: 'close detached window' }).click();
  await isShown(page);
  await expect.poll(() => popup.isClosed()).toBe(true);

  const opening = context.waitForEvent('page');
  await tab('Oak').getByRole('button', { name: 'open in new window' }).click();
  await isShown(await opening);
  // The main window has given the table up, so it isn't shown in two places at once.
  await expect.poll(() => tableControl(page).count()).toBe(0);
  // Moving a table closes a window, too, but it must not count as leaving.
  expect(server.count('room/leave')).toBe(0);
});

test('a tournament’s table says first how the player came there, and closes with the tournament', async () => {
  const opening = context.waitForEvent('page');
  const { state, ...head } = table('r1', { isTournamentTable: true });
  server.send('room', 'joinInClient', { ...head, roomState: state, tournamentGameId: 't1' });
  const popup = await opening;
  await popup.getByText('You have joined tournament table').waitFor();

  const lobbies = page.getByRole('navigation', { name: 'Lobbies' });
  // The player looks at another lobby before the tournament ends, which lets the last check see
  // whether he is taken away from it.
  await lobbies.getByRole('button', { name: /Hold/ }).click();
  // The end is put straight into the room's state, with one second until the last table closes.
  await page.evaluate(() => {
    const tournamentEndedInfo = { closeLastTableUponWinSeconds: 1 };
    window.interactionHandler!.updateRoomState({
      roomId: 'r1',
      state: { showTournamentWinModal: true, tournamentEndedInfo },
    });
  });
  await server.expect('room/leave');
  await expect.poll(windowCount).toBe(0);
  // The closing window and the end of the tournament could both ask to leave; one request is
  // expected in all.
  expect(server.count('room/leave')).toBe(1);
  // The main window stays where the player has gone.
  expect(await lobbies.locator('[aria-current]').innerText()).toMatch(/Hold/);
});

test('a tournament’s table says that the tournament has ended elsewhere, and closes', async () => {
  await page.clock.install();
  const opening = context.waitForEvent('page');
  const { state, ...head } = table('r1', { isTournamentTable: true, tournamentGameId: 't1' });
  server.send('room', 'joinInClient', { ...head, roomState: state });
  const popup = await opening;
  await isShown(popup);
  // The message comes from the tournament and not from the table, and is matched to it by the id
  // t1.
  server.send('tournament', 'tournamentEnded', { tournamentGameId: 't1', name: 'Sunday', position: 7 });
  await popup.getByText(/Sunday.*7/).waitFor();
  await page.clock.runFor(20_000);
  await expect.poll(() => popup.isClosed()).toBe(true);
});

test('a window that comes by itself takes no click or key at first', async () => {
  await openTable('r1');
  const opening = context.waitForEvent('page');
  // The page tries it itself: a test might come too late.
  await page.evaluate(() => {
    const tryInput = async ({ document }: Window): Promise<boolean[]> => {
      const isUncovered = () => document.querySelector<HTMLElement>('#loading-indicator')?.hidden;
      // Looks once per frame until the loading indicator is hidden, so the attempt falls into the
      // first moments of the shown table.
      while (!isUncovered()) await new Promise(requestAnimationFrame);
      const button = document.querySelector('button')!;
      const { x, y, width, height } = button.getBoundingClientRect();
      // False when something else lies over the middle of the button, so that a click would not
      // reach it.
      const isHit = button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      const enter = new KeyboardEvent('keydown', { key: 'Enter', bubbles: true, cancelable: true });
      // dispatchEvent gives false when a handler has cancelled the event. Two times false
      // therefore means that neither click nor key got through.
      return [isHit, button.dispatchEvent(enter)];
    };
    const { open } = window;
    // The page's own open is kept and called with the same arguments; the wrapper only starts the
    // attempt on the window that it returns.
    window.open = (...call) => {
      const popup = open.apply(window, call);
      if (popup) window.takesInput = tryInput(popup);
      return popup;
    };
  });
  const { state, ...head } = table('r2', { isTournamentTable: true });
  server.send('room', 'joinInClient', { ...head, roomState: state, tournamentGameId: 't1' });
  const popup = await opening;
  expect(await page.evaluate(() => window.takesInput)).toEqual([false, false]);
  // The protection passes: Playwright waits until the button can be hit and then presses it.
  await popup.getByRole('button', { name: 'Game Info' }).click();
});

test("a tournament moves the player without closing his window, and the old table's hand stays out of it", async () => {
  const move = (roomId: string): void => {
    const { state, ...head } = table(roomId, { isTournamentTable: true, tournamentGameId: 't1', communityCards: [] });
    server.send('room', 'joinInClient', { ...head, roomState: state });
  };
  // Sequence 11 is the one after the 10 that the join reports as applied, so the event follows on
  // directly.
  const deal = (roomId: string, cards: string[]): void =>
    server.send('room', 'gameplayEvent', {
      roomId,
      gameId: 'g1',
      handId: 'h1',
      eventId: `${roomId}-11`,
      serverTime: new Date().toISOString(),
      sequence: 11,
      kind: 'streetDealt',
      street: 'flop',
      cards,
      cardsCount: 3,
      communityCardsCount: 3,
    } as unknown as ServerMessages['room']['gameplayEvent']);
  const opening = context.waitForEvent('page');
  move('r1');
  const popup = await opening;
  await isShown(popup);

  move('r2');
  await popup.getByText('You have been moved to a new tournament table').waitFor();
  await expect.poll(() => popup.title()).toContain('Elm');
  // The old table's cards are sent first. Once the three nines of the new one are seen, the fours
  // have had their chance to appear wrongly.
  deal('r1', ['4S', '4D', '4C']);
  deal('r2', ['9S', '9D', '9C']);
  await expect.poll(() => popup.getByAltText(/^9/).count()).toBe(3);
  expect(await popup.getByAltText(/^4/).count()).toBe(0);
  expect(windowCount()).toBe(1);
  expect(server.count('room/leave')).toBe(0);

  // Dealt before the window can show it: the client sees it all the same, or asks how the table stands.
  const requests = server.count('room/requestState');
  move('r1');
  deal('r1', ['4S', '4D', '4C']);
  // Either outcome is right: the three cards are on show, or the client has asked for the table's
  // state once more. What must not happen is that the deal gets lost unnoticed.
  const isKnown = async (): Promise<boolean> =>
    (await popup.getByAltText(/^4/).count()) === 3 || server.count('room/requestState') > requests;
  await expect.poll(isKnown).toBe(true);
});

test('a table whose window is blocked is played in the main window', async () => {
  await page.evaluate(() => {
    // A blocked popup gives null, which is what the client sees here.
    window.open = () => null;
  });
  await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
  await isShown(page);
  const events = await page.evaluate(() => window.vlmDetached!.getIssues().map(({ event }) => event));
  // The order matters: the reservation fails first, the block is noted, and then the table goes to
  // the main view.
  expect(events).toEqual(['reserve_failed', 'popup_blocked', 'fallback_to_main_view']);
});

test('a table whose window is blocked waits until the player has acted at the one in the main window', async () => {
  await page.evaluate(() => {
    window.open = () => null;
  });
  // Each table gets a tournament id of its own, t-r1 and t-r2, so the second one isn't taken for a
  // move of the first.
  const seat = (roomId: string, state: RoomServerState): void => {
    const { state: roomState, ...head } = table(roomId, { isTournamentTable: true, ...state });
    server.send('room', 'joinInClient', { ...head, roomState, tournamentGameId: `t-${roomId}` });
  };
  // The search is limited to the main part, because the names also stand in the tabs.
  const shown = (name: string) => page.getByRole('main').getByText(name, { exact: true });
  seat('r1', { activePlayerId: 'u1' });
  await isShown(page);
  seat('r2', {});
  await tab('Elm').waitFor();
  // The tab of the second table is already there; a short wait gives a wrong switch time to
  // happen.
  await page.waitForTimeout(300);
  expect(await shown('Oak').count()).toBe(1);

  // The turn passes to another player, and only then may the waiting table take the main window.
  server.send('room', 'stateUpdate', table('r1', { isTournamentTable: true, activePlayerId: 'u2' }, 13));
  await shown('Elm').waitFor();
});

test('with several tables in the main window, the player is led to each turn, and never away from one', async () => {
  await page.evaluate(() => {
    window.open = () => null;
  });
  // Asks the client itself which room it shows, since all three tables share the one page.
  const shownRoomId = () => page.evaluate(() => window.interactionHandler!.getSingleViewRoomId());
  for (const roomId of Object.keys(names)) {
    await page.evaluate((id) => window.interactionHandler!.joinRoom(id), roomId);
    await expect.poll(shownRoomId).toBe(roomId);
  }
  const activePlayerAt = (roomId: string) =>
    page.evaluate((id) => window.interactionHandler!.getRoomState(id)?.activePlayerId, roomId);
  // The counter is shared by the three rooms and raised with each update, so no update looks older
  // than one before it.
  let seq = 12;
  const giveTurn = (roomId: string, activePlayerId: string): void =>
    server.send('room', 'stateUpdate', table(roomId, { activePlayerId }, (seq += 1)));

  // What he has ticked keeps the focus.
  await page.getByRole('checkbox', { name: 'Sit Out Next Hand' }).click();
  giveTurn('r1', 'u1');
  await expect.poll(shownRoomId).toBe('r1');
  // At every moment a table waits, and each has its turn again.
  for (const [roomId, next] of ['r1 r2', 'r2 r3', 'r3 r1', 'r1 r2'].map((pair) => pair.split(' '))) {
    giveTurn(next!, 'u1');
    // The update must have arrived before the next line can prove anything: the table that waits
    // for the player keeps the view although another one calls him.
    await expect.poll(() => activePlayerAt(next!)).toBe('u1');
    expect(await shownRoomId()).toBe(roomId);
    // His turn here ends, and the view moves on to the table that has been waiting.
    giveTurn(roomId!, 'u2');
    await expect.poll(shownRoomId).toBe(next);
  }
});
