/*
 * Drives the client's sign-in, session and sign-out in a real browser against a scripted server. A
 * test usually waits with server.expect for a message from the page and then sends the reply
 * itself, which lets it look at the state in between; server.answer replies without such a pause.
 * The tests follow the login form through refusals and broken links, then a session through
 * reconnects, second windows and logout, and last the dialog for an account in use elsewhere. The
 * variables server, context and page are set anew by setStage, and one test points page at a
 * second window so that the helpers act there.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import type { ServerMessages } from '../../src/protocol/messages';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
setStage((stage) => ({ server, context, page } = stage));

/**
 * Later expectations lean on these values: the token S1 is what a reconnecting page must present,
 * and u1 is the id that logout carries.
 */
const welcome: ServerMessages['authentication']['loginSuccess'] = {
  authenticated: true,
  id: 'u1',
  username: 'north',
  balance: 1234.5,
  sessionToken: 'S1',
  tickets: [],
  pokerUserSettings: { clientVolume: 0.7, notificationFrequency: 1, language: 'en' },
};

const lobby: ServerMessages['lobby']['joinSuccessful'] = {
  type: 'normal',
  lobbyData: {
    rooms: [
      {
        roomId: 'r1',
        name: 'Oak',
        type: 'texas',
        currency: 'USD',
        currencyType: 'fiat',
        smallBlind: 10,
        bigBlind: 20,
        minBuyIn: 400,
        maxBuyIn: 2000,
        minPlayers: 2,
        maxPlayers: 6,
        playerSatCount: 2,
        isActive: true,
        players: [],
      },
    ],
  },
};

/**
 * The joinInClient message carries the same snapshot, but with state under the name roomState, so
 * the tests that send it rename the field.
 */
const table: ServerMessages['room']['joinSuccessful'] = {
  roomId: 'r1',
  gameId: 'g1',
  handId: 'h1',
  stateVersion: 7,
  seq: 12,
  lastAppliedGameplaySequence: 10,
  state: { name: 'Oak', type: 'texas', players: [] },
};

/**
 * Admits the player at the moment the test chooses, so that the waiting state before it can be
 * examined.
 */
const acceptPlayer = (): void => server.send('authentication', 'loginSuccess', welcome);

async function submit(username = 'north', password = 'secret'): Promise<void> {
  await page.fill('#username', username);
  await page.fill('#password', password);
  await page.keyboard.press('Enter');
}

/**
 * Returns as soon as the welcome is sent. A test that needs the signed-in page on screen waits for
 * isSignedIn as well.
 */
async function signIn(): Promise<void> {
  await page.goto(server.url);
  await submit();
  await server.expect('authentication/login');
  acceptPlayer();
}

async function signOut(): Promise<void> {
  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'Logout' }).click();
}

const loginButton = () => page.getByRole('button', { name: 'Login', exact: true });
/**
 * The balance of 1234.5 from the welcome, as the page formats it, serves as the sign that the
 * player is in.
 */
const isSignedIn = () => page.getByText('$1,234.50').waitFor();

describe('the login form', () => {
  test('is refused as often as it takes, keeps what was typed, and then signs in on the same link', async () => {
    await page.goto(server.url);
    // Two rounds show that a refusal leaves the form usable. The button is locked while the answer
    // is awaited and free again after it.
    for (let attempt = 1; attempt <= 2; attempt += 1) {
      await submit();
      await server.expect('authentication/login');
      await expect.poll(() => loginButton().isDisabled()).toBe(true);
      server.send('authentication', 'loginFailed', { reason: 'invalidCredentials' });
      // The refusal is shown at two places, hence the count of 2.
      await expect.poll(() => page.getByText('Invalid credentials.').count()).toBe(2);
      expect(await loginButton().isEnabled()).toBe(true);
      expect([await page.inputValue('#username'), await page.inputValue('#password')]).toEqual(['north', 'secret']);
    }

    await loginButton().click();
    await server.expect('authentication/login');
    // This code means that an attempt is still running, not that it was refused. No error may
    // appear and the button stays locked until the real answer comes.
    server.send('authentication', 'loginFailed', { code: 'authentication-in-progress' });
    // The absence of a message can't be waited for, so the page gets 300 ms in which a wrong one
    // would show up.
    await page.waitForTimeout(300);
    expect(await page.getByText('Invalid credentials.').count()).toBe(0);
    expect(await loginButton().isDisabled()).toBe(true);

    // The count is taken before the player is admitted, so a ping that raises it must come after
    // that.
    const pings = server.pings;
    acceptPlayer();
    await isSignedIn();
    // The refusals had stopped the heartbeat.
    await expect.poll(() => server.pings).toBeGreaterThan(pings);
  });

  test('tells why a sign-in was refused, and calls the credentials wrong only when they are', async () => {
    // The token must be in storage before the page's own code runs, because that code decides at
    // its start whether to sign in with it.
    await page.addInitScript(() => localStorage.setItem('sessionToken', 'S0'));
    await page.goto(server.url);
    await server.expect('authentication/loginWithToken');
    server.send('authentication', 'loginFailed', { code: 'INVALID_TOKEN', message: 'jwt expired' });
    // Reads the texts of the page's alerts together, so an extra message would fail the comparison
    // too.
    const read = () => page.getByRole('alert').allTextContents();
    await expect.poll(read).toEqual(['Your session has ended. Please log in again.']);

    const refuse = async (failure: ServerMessages['authentication']['loginFailed']): Promise<void> => {
      await submit();
      await server.expect('authentication/login');
      server.send('authentication', 'loginFailed', failure);
    };
    // With a messageKey, the page's own text for that key is shown instead of the server's
    // message.
    await refuse({ message: 'Too many', messageKey: 'refusals.tooManyAttempts' });
    await expect.poll(read).toEqual(['Too many attempts from here. Please try again later.']);
    // A reason for which the page shows no text of its own lets the server's message through.
    await refuse({ reason: 'account_locked', message: 'This account is locked.' });
    await expect.poll(read).toEqual(['This account is locked.']);
    // Wrong credentials are again told in the page's own words and at both places, not with the
    // server's message.
    await refuse({ code: 'INVALID_CREDENTIALS', message: 'Invalid username or password' });
    await expect.poll(read).toEqual(['Invalid credentials.', 'Invalid credentials.']);
  });

  test('comes to who waits in vain to be signed in by himself, and keeps what he types', async () => {
    // The clock is replaced before the page loads, so its timers run on it. The two waits of 15
    // seconds then pass without real waiting.
    await context.clock.install();
    await page.addInitScript(() => localStorage.setItem('sessionToken', 'S0'));
    await page.goto(server.url);
    // The first token login gets no answer for 15 seconds, and the page tries again on a second
    // connection. When that one stays silent as well, it gives up and shows the form with an
    // error.
    for (const connection of [1, 2]) {
      expect(await server.expect('authentication/loginWithToken')).toMatchObject({ connection });
      await page.getByAltText('Velmora Poker Loading Animation').waitFor();
      await context.clock.runFor(15_000);
    }
    await page.getByText('Something went wrong on the server. Please try again.').waitFor();

    await submit();
    // The typed login goes out on a third connection, not on one of those that stayed silent.
    expect(await server.expect('authentication/login')).toMatchObject({ connection: 3 });
    server.send('authentication', 'loginFailed', { reason: 'invalidCredentials' });
    await expect.poll(() => page.getByText('Invalid credentials.').count()).toBe(2);
    expect([await page.inputValue('#username'), await page.inputValue('#password')]).toEqual(['north', 'secret']);
  });

  test('keeps what was typed when the link breaks before the answer, until the player is in', async () => {
    await page.goto(server.url);
    await submit();
    await server.expect('authentication/login');
    server.dropLink();
    await page.getByText('Something went wrong on the server. Please try again.').waitFor();
    const readForm = async () => [await page.inputValue('#username'), await page.inputValue('#password')];
    expect(await readForm()).toEqual(['north', 'secret']);

    await loginButton().click();
    await server.expect('authentication/login');
    acceptPlayer();
    await isSignedIn();
    // Being admitted is what clears the form. After the forced logout it comes back empty, whereas
    // the broken link above left both fields filled.
    server.send('authentication', 'forceLogout', {});
    await page.locator('#username').waitFor();
    expect(await readForm()).toEqual(['', '']);
  });

  test.each([899, 900])('has room for what is typed in a window %i pixels wide', async (width) => {
    await page.setViewportSize({ width, height: 700 });
    await page.goto(server.url);
    // Before the field is laid out there is no box and the width is undefined. The poll then
    // simply tries again.
    await expect.poll(async () => (await page.locator('#username').boundingBox())?.width).toBeGreaterThan(300);
  });

  test('sends nothing to the operator’s pages, and gives them no hold of the client', async () => {
    await page.goto(server.url);
    await page.locator('#username').waitFor();
    // With these rel values the opened page gets neither a handle on this window through
    // window.opener nor a referrer. The attributes are read as written in the document.
    const links = await page
      .locator('form a')
      .evaluateAll((all) => all.map((link) => [link.getAttribute('href'), link.getAttribute('rel')]));
    expect(links).toEqual([
      [`${server.url}site/security/password-reset`, 'noopener noreferrer'],
      [`${server.url}site/account/register`, 'noopener noreferrer'],
    ]);
  });
});

describe('a session', () => {
  test('starts with the operator’s token, outlives a lost link, and never repeats a buy-in', async () => {
    // Both answers stay in force for the whole test, so the table can be joined a second time
    // after the lost link.
    server.answer('lobby/join', () => server.send('lobby', 'joinSuccessful', lobby));
    server.answer('room/join', () => server.send('room', 'joinSuccessful', table));
    await page.addInitScript(() => localStorage.setItem('sessionToken', 'S0'));
    // The address carries the token P1 while storage holds S0. P1 must win, and the single
    // received message proves that S0 wasn't tried as well.
    await page.goto(`${server.url}?token=P1&x=1#f`);
    expect((await server.expect('authentication/loginWithVlmToken')).data).toEqual({ token: 'P1' });
    expect(server.received).toHaveLength(1);
    acceptPlayer();
    await isSignedIn();
    // The token is gone from the address once the player is in, but the other parameter and the
    // fragment are kept.
    expect(page.url()).toBe(`${server.url}?x=1#f`);

    await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
    await server.expect('room/join');
    await expect.poll(() => page.evaluate(() => window.interactionHandler!.getJoinedRoomIds())).toEqual(['r1']);

    server.dropLink();
    await page.getByText('Reconnecting automatically').waitFor();
    // Marks where the messages after the lost link begin. Those before it are cut off below.
    const sentBefore = server.received.length;
    // Both requests are made while the link is down. Standing up may be sent late, but sitting
    // down with 500 would spend money at a moment the player no longer expects.
    await page.evaluate(() => {
      window.interactionHandler!.requestStandFromRoom('r1');
      window.interactionHandler!.connection.sitOnRoom('r1', 2, 500);
    });
    // The reconnect uses S1 from the welcome, not the older S0 that the init script put into
    // storage.
    expect((await server.expect('authentication/loginWithToken')).data).toEqual({ token: 'S1' });
    await server.expect('room/stand');
    // Until the server answers, nobody is asked for his name.
    await page.getByAltText('Velmora Poker Loading Animation').waitFor();
    acceptPlayer();
    // The client joins its table again by itself, once the new login is accepted.
    expect((await server.expect('room/join')).data).toMatchObject({ roomId: 'r1' });
    await isSignedIn();

    const names = server.received.slice(sentBefore).map(({ type, event }) => `${type}/${event}`);
    // The login has to be the first message on the new link. The request to stand follows at once,
    // without waiting for the login's answer.
    expect(names.slice(0, 2)).toEqual(['authentication/loginWithToken', 'room/stand']);
    expect(names).not.toContain('room/sit');
  });

  test('stays in its list when the server opens a table', async () => {
    await signIn();
    await page.getByRole('button', { name: 'Hold’em', exact: true }).click();
    const section = () => page.evaluate(() => window.interactionHandler!.getCurrentSection());
    expect(await section()).toBe('lobby_poker_texas_cash');

    const { state: roomState, ...snapshot } = table;
    // The wait starts before the message is sent, so a popup that opens quickly isn't missed.
    const popup = page.waitForEvent('popup');
    server.send('room', 'joinInClient', { ...snapshot, roomState });
    await popup;
    await expect.poll(section).toBe('lobby_poker_texas_cash');
  });

  test('waits for the texts with which it speaks of a table that comes at once', async () => {
    // Holds the texts back for 1.5 seconds, while the table arrives right behind the login. The
    // notice must still appear in words.
    await page.route('**/locales/en/SignedIn.json*', async (route) => {
      await page.waitForTimeout(1500);
      await route.continue();
    });
    // Both messages leave in the same answer, so the page has no pause between being admitted and
    // getting the table.
    server.answer('authentication/loginWithToken', () => {
      const { state: roomState, ...snapshot } = table;
      acceptPlayer();
      server.send('room', 'joinInClient', { ...snapshot, roomState, tournamentGameId: 't1' });
    });
    await page.addInitScript(() => localStorage.setItem('sessionToken', 'S0'));
    const popup = page.waitForEvent('popup');
    await page.goto(server.url);
    await (await popup).getByText('You have joined tournament table').waitFor();
  });

  test('outlives a second window in which the player steps back', async () => {
    await signIn();
    await isSignedIn();

    // Pages of one context share local storage. The second window therefore finds the token of the
    // first and tries to sign in with it, which leads to the conflict.
    const secondPage = await context.newPage();
    await secondPage.goto(server.url);
    await server.expect('authentication/loginWithToken');
    server.send('authentication', 'loginConflict', { conflictId: 'c1' });
    await secondPage.getByRole('button', { name: 'Keep other' }).click();
    await server.expect('authentication/cancelLoginTakeover');
    server.send('authentication', 'loginTakeoverCancelled', { conflictId: 'c1' });
    await secondPage.locator('#username').waitFor();
    // Forgotten here, and brought back by the first window, which needs it after a lost link.
    await expect.poll(() => secondPage.evaluate(() => localStorage.getItem('sessionToken'))).toBe('S1');
  });

  test('stays with its page when somebody else signs in at another one', async () => {
    // The token names the player, so a later login shows whose session a page has kept.
    server.answer('authentication/login', ({ data }) =>
      server.send('authentication', 'loginSuccess', { ...welcome, sessionToken: `of ${String(data.username)}` }),
    );
    await page.goto(server.url);
    await submit('north');
    await isSignedIn();
    const firstPage = page;
    // The helpers submit and isSignedIn work on page. Pointing it at the new window makes them act
    // there, while firstPage keeps the old one.
    page = await context.newPage();
    // Without this mark the new window would sign in with the token of north, which it finds in
    // the shared storage, instead of showing its form.
    await page.addInitScript(() => sessionStorage.setItem('vlmPoker.suppressAutoLogin', '1'));
    await page.goto(server.url);
    await submit('south');
    await isSignedIn();

    const findWhoSignsIn = async () => (await server.expect('authentication/loginWithToken')).data.token;
    // By now south has signed in last in the shared storage. The first page must still come back
    // as north, here after a lost link and then after a reload.
    await firstPage.evaluate(() => window.interactionHandler!.connection.closeConnection());
    expect(await findWhoSignsIn()).toBe('of north');
    await firstPage.reload();
    expect(await findWhoSignsIn()).toBe('of north');
    // So a page comes back that the browser has unloaded to save memory.
    await firstPage.addInitScript(() => Object.defineProperty(document, 'wasDiscarded', { value: true }));
    // Leaving and going back loads the page anew, with the init script that makes it look
    // discarded.
    await firstPage.goto('about:blank');
    await firstPage.goBack();
    expect(await findWhoSignsIn()).toBe('of north');
    // The other page still plays, and fills the storage again.
    await firstPage.evaluate(() => localStorage.clear());
    // A fresh window has no player of its own and takes the token from local storage. After the
    // clearing, that is the one the second page has put back.
    await (await context.newPage()).goto(server.url);
    expect(await findWhoSignsIn()).toBe('of south');
  });

  test('can be ended in a page that is enlarged four times, and under a notice that is being read', async () => {
    // A window of 1280 by 1024 pixels at fourfold magnification leaves 320 by 256 for the page.
    await page.setViewportSize({ width: 320, height: 256 });
    // Blocking the German texts makes the change of language fail, which brings up the notice that
    // lies over the page.
    await page.route('**/locales/de/**', (route) => route.abort());
    await signIn();
    await page.getByRole('button', { name: 'Language' }).click();
    await page.getByRole('option', { name: 'Deutsch' }).click();
    await page.getByText("The language can't be loaded.").hover();
    // The closed list gives the keyboard back, which would close another menu.
    await page.getByRole('button', { name: 'Language' }).and(page.locator(':focus')).waitFor();
    const avatar = (await page.getByRole('button', { name: 'User avatar' }).boundingBox())!;
    expect(avatar.x + avatar.width).toBeLessThanOrEqual(320);
    // A click at plain coordinates hits whatever lies on top there and doesn't scroll first. If
    // the notice covered the avatar, the menu wouldn't open.
    await page.mouse.click(avatar.x + 5, avatar.y + 5);
    // A trial click makes the checks of a real one without pressing, so it proves that the item
    // can be reached and leaves the menu open.
    await page.getByRole('menuitem', { name: 'Change avatar' }).click({ trial: true });
    await page.getByRole('menuitem', { name: 'Logout' }).click();
    await server.expect('authentication/logout');
  });

  test('ends with the player’s wish, and stays ended after a reload', async () => {
    await signIn();
    await signOut();
    expect((await server.expect('authentication/logout')).data).toEqual({ userId: 'u1' });
    await page.locator('#username').waitFor();
    await page.reload();
    await page.locator('#username').waitFor();
    // A reload that still found a token would try to sign in with it, so a count of zero shows
    // that the logout has removed it.
    expect(server.count('authentication/loginWithToken')).toBe(0);
  });

  test('ends with the player’s wish though the link breaks first, and another one waits for the next', async () => {
    // This promise never settles, so the request stays unanswered for the whole test and the
    // sign-out has to end without it.
    server.answerGraphql('DisableDebugCardAccess', () => new Promise(() => {}));
    await signIn();
    await signOut();
    server.refuseConnections();
    await page.getByText('Reconnecting automatically').waitFor();
    await page.locator('#username').waitFor();

    // The server still refuses connections, so this login can't be sent yet. It must be kept until
    // a link exists.
    await submit('south');
    await page.getByText('Reconnecting automatically').waitFor();
    server.acceptConnections();
    // The event tells the page that the network is back, as a browser would. The login that then
    // arrives must be the one of south.
    await page.evaluate(() => window.dispatchEvent(new Event('online')));
    expect((await server.expect('authentication/login')).data).toMatchObject({ username: 'south' });
  });
});

describe('an account that is in use elsewhere', () => {
  // The markup in the device label has to appear as plain text. The second session has neither a
  // label nor a forwarded address, so the dialog must cope without them.
  const conflict: ServerMessages['authentication']['loginConflict'] = {
    conflictId: 'c1',
    user: { username: 'north' },
    existingSessions: [
      { clientId: 'a', deviceLabel: 'Firefox <b>on</b> Linux', ipAddress: '10.0.0.7', forwardedFor: '84.12.3.4' },
      { clientId: 'b', ipAddress: '10.0.0.9' },
    ],
  };

  beforeEach(async () => {
    // Here a login is answered with the conflict instead of a welcome, so each test of this group
    // starts with the dialog open.
    server.answer('authentication/login', () => server.send('authentication', 'loginConflict', conflict));
    await page.goto(server.url);
    await submit();
    await page.getByRole('alertdialog', { name: 'Account already active' }).waitFor();
  });

  test('is taken over with one answer', async () => {
    await page.getByText('Firefox <b>on</b> Linux').waitFor();
    await page.getByText('10.0.0.7 (84.12.3.4)').waitFor();
    await page.getByRole('button', { name: 'Log in here' }).click();
    expect((await server.expect('authentication/confirmLoginTakeover')).data).toEqual({ conflictId: 'c1' });
    // Until the server confirms the takeover both buttons are locked, so the player can't send a
    // second or an opposite answer.
    expect(await page.getByRole('button', { name: 'Logging in...' }).isDisabled()).toBe(true);
    expect(await page.getByRole('button', { name: 'Keep other' }).isDisabled()).toBe(true);
    acceptPlayer();
    await isSignedIn();
  });

  test('is left alone, and the form is there again with what was typed', async () => {
    await page.getByRole('button', { name: 'Keep other' }).click();
    await server.expect('authentication/cancelLoginTakeover');
    server.send('authentication', 'loginTakeoverCancelled', { conflictId: 'c1' });
    await page.getByText('Login cancelled. The existing session remains active.').waitFor();
    // Stepping back leaves the player on the form with the name still typed and the button free
    // for another attempt.
    expect(await page.inputValue('#username')).toBe('north');
    expect(await loginButton().isEnabled()).toBe(true);
  });
});

test('settings that can’t be read are a sentence on the page', async () => {
  // A number stands where a text is required. It is set before the page is opened, so the page
  // meets it while starting.
  server.settings = { graphqlUrl: 7 };
  await page.goto(server.url);
  await page.getByText('The setting "graphqlUrl" is missing or not a text.').waitFor();
});
