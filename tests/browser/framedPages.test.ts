/*
 * Checks what foreign pages in the client's frames, a chat, a casino game and a cashier, can and
 * can't do to the player's windows. Before each test he is signed in with a stored token, and the
 * outside addresses are served from routes. openGame adds a second window whose frame holds the
 * game, and clickThatRuns lets a frame run code inside a genuine click. The middle tests are about
 * focus: how a table whose turn has come reaches a player who is in a frame. The last group
 * follows the cashier's way back to the client.
 */
import type { BrowserContext, Frame, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { ScriptedTable } from './support/ScriptedTable';
import { setStage } from './support/stage';

let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
setStage((stage) => ({ server, page, context } = stage));

const SITE = 'https://pages.operator.example';
const FALSE_LOGIN = 'https://false-login.example/';

beforeEach(async () => {
  // Both addresses get an empty page from here. The routes have to stand before goto, because the
  // chat's frame is loaded as soon as the player is signed in.
  for (const address of [`${SITE}/**`, `${FALSE_LOGIN}**`]) {
    await context.route(address, (route) => route.fulfill({ contentType: 'text/html', body: '<!doctype html>' }));
  }
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items: [], hasNextPage: false } }));
  server.answerGraphql('CreateChatSession', () => ({
    createChatSession: { chatSessionId: 'c1', chatUrl: `${SITE}/chat` },
  }));
  server.answerGraphql('Launch', () => ({ launchCasinoGame: { url: `${SITE}/game`, sessionToken: 's1' } }));
  await page.addInitScript(() => {
    // An init script runs in frames as well, so the condition keeps the token out of the storage
    // of foreign ones. It is stored before the client's code runs, which then signs in with it.
    if (window === top) localStorage.setItem('sessionToken', 'S1');
  });
  await page.goto(server.url);
  // By now the player is signed in.
  await findFrame(page, `${SITE}/chat`);
});

async function findFrame(owner: Page, address: string): Promise<Frame> {
  // The frame may be added later than the call and may still be loading, so both are awaited
  // before it is handed out.
  await expect.poll(() => owner.frame({ url: address })).not.toBeNull();
  const frame = owner.frame({ url: address })!;
  await frame.waitForLoadState();
  return frame;
}

async function openGame(): Promise<Page> {
  // The wait begins before the window is opened, since the event isn't repeated for those who come
  // late.
  const opening = context.waitForEvent('page');
  // This function runs in the page and can't see SITE, so the game's address is written out in it.
  await page.evaluate(() => {
    const { openCasinoGameSession } = window.interactionHandler!;
    const session = { sessionId: 's1', gameId: 'g1', slug: 'star', title: 'Star', image: null, providerId: 'p1' };
    openCasinoGameSession({
      ...session,
      url: 'https://pages.operator.example/game',
      demo: true,
      openedAt: 1,
      isMobile: false,
    });
  });
  return opening;
}

/** As the frame's own code would, in a click of the player's. */
async function clickThatRuns(frame: Frame, code: string): Promise<void> {
  // The button fills the frame, so the click is sure to hit it. The program runs in its click
  // handler because browsers make new windows, and some ways of leading the top window, depend on
  // a real action of the user. The button replaces whatever an earlier call has left in the body,
  // so a frame can be used again and again.
  await frame.evaluate((program) => {
    const button = document.createElement('button');
    button.textContent = 'Free spins';
    button.style.cssText = 'position: fixed; inset: 0';
    button.addEventListener('click', () => new Function('address', program)('https://false-login.example/'));
    document.body.replaceChildren(button);
    // Where a page may not lead others, a browser throws.
  }, `try { ${code} } catch {}`);
  await frame.getByRole('button', { name: 'Free spins' }).click();
}

const link = (target: string) =>
  `const link = document.createElement('a'); link.href = address; link.target = '${target}';
   document.body.append(link); link.click();`;

/**
 * Each entry is the text of a program with address as its parameter. Together they try the
 * location of top and parent, links, a form and open with such targets, a frame within the frame,
 * the opener, and an empty window that reaches back through its own opener.
 */
const attacks = [
  'top.location = address',
  'parent.location.replace(address)',
  `open(address, '_top')`,
  `open(address, '_parent')`,
  link('_top'),
  link('_parent'),
  `const form = document.createElement('form'); form.action = address; form.target = '_top';
   document.body.append(form); form.submit();`,
  `const inner = document.createElement('iframe'); document.body.append(inner);
   inner.srcdoc = '<script>try { top.location = "' + address + '" } catch {}</scr' + 'ipt>';`,
  'parent.opener.location = address',
  `const helper = open('about:blank'); const script = helper.document.createElement('script');
   script.textContent = 'for (const find of [() => opener.top, () => opener.parent, () => opener.top.opener])' +
     'try { find().location = "' + address + '" } catch {}';
   helper.document.body.append(script);`,
];

test('neither the chat nor a game can lead the player’s windows elsewhere', async () => {
  const popup = await openGame();
  const frames = [await findFrame(page, `${SITE}/chat`), await findFrame(popup, `${SITE}/game`)];
  for (const frame of frames) {
    for (const attack of attacks) {
      await clickThatRuns(frame, attack);
      // A navigation takes a moment to show in the URL, so a look straight after the click would
      // prove little.
      await page.waitForTimeout(150);
      // The game's window itself stays at about:blank, for the game is in a frame inside it. The
      // text of the program is the message, so a failure names the one that got through.
      expect([page.url(), popup.url()], attack).toEqual([server.url, 'about:blank']);
    }
  }
});

test.each(['chat', 'game'])(
  'his table comes to the front when it is his turn while he is in a frame: %s',
  async (name) => {
    const popup = await openGame();
    const dealer = new ScriptedTable(server, { activePlayerId: 'u2' });
    const opening = context.waitForEvent('page');
    await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
    const table = await opening;
    await table.getByRole('button', { name: 'Game Info' }).waitFor();

    const owner = name === 'chat' ? page : popup;
    const frame = await findFrame(owner, `${SITE}/${name}`);
    await frame.locator('html').click();
    // The driver gives every window the focus, where a browser gives it to one.
    for (const each of [page, popup, table]) {
      // Each window gets its own isFront, true at first for the owner alone. A call of
      // window.focus is what turns it true in another one, so the wait at the end is over when the
      // client has called focus in the table's window. This must be in place before the snapshot
      // begins the turn.
      await each.evaluate((isFront) => {
        document.hasFocus = () => isFront;
        window.focus = () => (isFront = true);
      }, each === owner);
    }
    dealer.snapshot({ activePlayerId: 'u1', currentTurnStartTime: new Date().toISOString() });
    await table.waitForFunction(() => document.hasFocus());
  },
);

test('a table without a window of its own leaves him in the chat, with what he has begun to write', async () => {
  const dealer = new ScriptedTable(server, { activePlayerId: 'u2' });
  await page.evaluate(() => {
    // With no window to be had, the client has to show the table inside the page itself.
    window.open = () => null;
    window.interactionHandler!.joinRoom('r1');
  });
  const table = page.getByRole('button', { name: 'Game Info' });
  await table.waitFor();
  await page.getByRole('button', { name: 'Home' }).click();
  const chat = await findFrame(page, `${SITE}/chat`);
  await chat.locator('html').click();
  dealer.snapshot({ activePlayerId: 'u1', currentTurnStartTime: new Date().toISOString() });
  const name = page.getByRole('button', { name: 'Oak: it is your turn' }).and(page.locator(':not([data-resting])'));
  await name.waitFor();
  // A frame that was taken out and put in again would have lost what was typed in it, so the very
  // same frame must still be there after the call to the table.
  expect(chat.isDetached()).toBe(false);
  await name.click();
  await table.waitFor();
});

test('the window in which he is names the table that waits, also when he goes from one frame straight into another', async () => {
  const popup = await openGame();
  const dealer = new ScriptedTable(server, { activePlayerId: 'u2' });
  const opening = context.waitForEvent('page');
  await page.evaluate(() => window.interactionHandler!.joinRoom('r1'));
  const table = await opening;
  /** Long before his time is over. */
  const isSaidSoon = (place: Page) => place.getByText('Oak: it is your turn').waitFor({ timeout: 6000 });
  // The driver gives every window the focus. Here none hears of it, as when it goes from frame to frame.
  const goTo = async (place: Page): Promise<void> => {
    for (const each of [page, popup, table]) {
      // The answer of hasFocus changes, but no focus or blur event is sent, so a window can learn
      // of the change by asking again.
      await each.evaluate((hasFocus) => (document.hasFocus = () => hasFocus), each === place);
    }
  };
  await goTo(table);
  dealer.snapshot({ activePlayerId: 'u1', currentTurnStartTime: new Date().toISOString() });
  await table.getByRole('button', { name: 'Game Info' }).waitFor();
  await table.waitForTimeout(1000);
  await goTo(page);
  await isSaidSoon(page);
  await goTo(popup);
  await isSaidSoon(popup);
});

describe('who comes back from the cashier', () => {
  /** Another origin, and yet of this machine: no browser lets pages of the network lead a frame there. */
  async function openCashier(): Promise<Frame> {
    const cashierUrl = `${server.url.replace('127.0.0.1', 'localhost')}changelog.json`;
    server.answerGraphql('CreateDepositSession', () => ({
      createDepositSession: { cashierSessionId: 'd1', cashierUrl },
    }));
    await page.getByRole('button', { name: 'Deposit', exact: true }).click();
    const cashier = await findFrame(page, cashierUrl);
    // Posted from inside the cashier's frame, with the session id from the answer above. The
    // client's notice that the cashier is being prepared is expected to go after this message.
    await cashier.evaluate(() => parent.postMessage({ type: 'vlm.deposit.loaded', cashierSessionId: 'd1' }, '*'));
    await page.getByText('Preparing cashier...').waitFor({ state: 'hidden' });
    return cashier;
  }
  // The timer lets evaluate return before the page is left. A direct assign could destroy the
  // context in which the call is still running.
  const leadTo = (place: Frame | Page, address: string) =>
    place.evaluate((target) => void setTimeout(() => location.assign(target)), address);
  // The address for the way back as the client itself gave it in its latest request, so the test
  // follows it instead of assuming one.
  const returnUrl = () => {
    const request = server.graphqlRequests.findLast(({ query }) => query.includes('CreateDepositSession'))!;
    return String((request.variables.input as Record<string, unknown>).returnUrl);
  };

  test.each(['cashier?paid=1', ''])('finds no second client in the dialog at "/%s", and closes it', async (path) => {
    const cashier = await openCashier();
    // The logins so far, counted before the return. If the client started as usual inside the
    // dialog it would sign in with the token too, and the number would rise.
    const sockets = server.received.filter(({ event }) => event === 'loginWithToken').length;
    await leadTo(cashier, server.url + path);
    const dialog = page.frameLocator('iframe[title="Deposit"]');
    await dialog.getByRole('heading', { name: 'All done here' }).waitFor();
    await dialog.getByRole('button', { name: 'Close' }).click();
    await expect.poll(() => page.locator('iframe[title="Deposit"]').count()).toBe(0);
    expect(server.received.filter(({ event }) => event === 'loginWithToken')).toHaveLength(sockets);
  });

  test('closes the bank’s own window, which was as free as any', async () => {
    const cashier = await openCashier();
    const opening = context.waitForEvent('page');
    await clickThatRuns(cashier, 'open(address)');
    const bank = await opening;
    await bank.waitForURL(FALSE_LOGIN);
    // A sandboxed window could report its origin as null. Its real origin together with an opener
    // shows that the window has kept both.
    expect(await bank.evaluate(() => [origin, opener !== null])).toEqual([new URL(FALSE_LOGIN).origin, true]);
    await leadTo(bank, returnUrl());
    // The window may be gone before the click has been reported.
    await bank
      .getByRole('button', { name: 'Close' })
      .click()
      .catch(() => {});
    await expect.poll(() => bank.isClosed()).toBe(true);
  });
});
