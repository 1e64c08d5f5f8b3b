/*
 * Runs the client in a browser against a scripted server, with stub pages standing in for the
 * operator's chat, wheel, cashier and account pages. The stub notes every message it gets in
 * window.heard, and the tests speak in its place through postMessage from inside the frame. What
 * the client made of it is then read from the visible page, from the size and number of its
 * frames, and from the GraphQL requests that reached the server. Answers and routes laid down
 * before each test are the normal case; a test that needs another one registers it over them,
 * mostly before it opens the page.
 */
import type { BrowserContext, Frame, Page } from 'playwright-core';
import { beforeEach, describe, expect, test } from 'vitest';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

/**
 * Assigned by the callback below and read afresh by the hook, the helpers and the tests, so none
 * of them may be copied into a constant while the module loads.
 */
let server: ScriptedServer;
let page: Page;
let context: BrowserContext;
// The outer parentheses are needed: without them the braces would be read as a function body
// instead of an assignment by destructuring.
setStage((stage) => ({ server, page, context } = stage));

declare global {
  interface Window {
    /** Set by code that must never run. */
    hit?: unknown;
    /** What a framed page has been told. */
    heard?: Record<string, unknown>[];
  }
}

const SITE = 'https://pages.operator.example';
const OTHER_SITE = 'https://elsewhere.example';

/**
 * The array and the listener are made in one script, so whoever sees window.heard from outside
 * knows that the listener is there as well.
 */
const emptyPage = `<!doctype html><script>
  window.heard = [];
  addEventListener('message', ({ data }) => heard.push(data));
</script>`;

beforeEach(async () => {
  for (const site of [SITE, OTHER_SITE]) {
    // Nothing under these two sites goes out to the network. A route registered later goes before
    // an earlier one, which is how single tests replace this page for one address.
    await context.route(`${site}/**`, (route) => route.fulfill({ contentType: 'text/html', body: emptyPage }));
  }
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answerGraphql('TournamentSchedule', () => ({ tournamentSchedule: { items: [], hasNextPage: false } }));
  answer('Chat', { chatSessionId: 'c1', chatUrl: `${SITE}/chat` });
  answer('Wheel', { wheelSessionId: 'w1', wheelUrl: `${SITE}/wheel` });
  answer('Deposit', { cashierSessionId: 'd1', cashierUrl: `${SITE}/cashier` });
  answer('Account', { accountSessionId: 'a1', accountUrl: `${SITE}/account` });
  // Init scripts run in framed documents too. The check for top keeps the token in the client's
  // own storage and out of that of the framed sites.
  await page.addInitScript(() => {
    if (window === top) localStorage.setItem('sessionToken', 'S1');
  });
});

/**
 * One word gives both names: 'Chat' answers the operation CreateChatSession with the field
 * createChatSession. With null the field is there but holds no session.
 */
function answer(kind: 'Chat' | 'Wheel' | 'Deposit' | 'Account', session: Record<string, unknown> | null): void {
  server.answerGraphql(`Create${kind}Session`, () => ({ [`create${kind}Session`]: session }));
}

/**
 * Finds requests by a piece of their query text and gives back their variables, so the length
 * tells how often something was asked, and an empty list that it never was. A name that is part of
 * another operation's text would count that one as well.
 */
function asked(operation: string): Record<string, unknown>[] {
  return server.graphqlRequests.filter(({ query }) => query.includes(operation)).map(({ variables }) => variables);
}

/** The page that stands in the frame of this title. */
async function findFrame(title: string): Promise<Frame> {
  // Waits until the frame's element exists; the title is therefore part of what the tests demand
  // of the client.
  const element = await page.locator(`iframe[title="${title}"]`).elementHandle();
  const frame = await element!.contentFrame();
  // Even an empty array is truthy, so this waits for the stub's script and not for a message. It
  // never ends for a page that doesn't set heard, such as the one that reports by itself further
  // down.
  await frame!.waitForFunction(() => window.heard);
  return frame!;
}

/** As if the framed page said it. */
function say(frame: Frame, message: unknown): Promise<void> {
  // It has to run inside the frame: only then does the message carry that frame's window as its
  // source and that page's origin, by which the client can tell senders apart.
  return frame.evaluate((data) => parent.postMessage(data, '*'), message);
}

/** All that has been said before has arrived. */
async function settle(): Promise<void> {
  // Used before checks that something has not happened. There is no condition to wait for in that
  // case, and a check made at once would pass before the client had read the message.
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 100)));
}

async function openChat(): Promise<Frame> {
  await page.goto(server.url);
  const chat = await findFrame('Community chat');
  await say(chat, { type: 'vlm.chat.loaded', chatSessionId: 'c1' });
  // The client's first message back shows that it has taken this frame for its chat, so what a
  // test says next doesn't come too early.
  await chat.waitForFunction(() => window.heard!.length > 0);
  return chat;
}

/**
 * The wheel is opened by a message from the chat, so each test that needs it goes through a loaded
 * chat first.
 */
async function openWheel(): Promise<Frame> {
  await say(await openChat(), { type: 'vlm.chat.openWheel', chatSessionId: 'c1' });
  return findFrame('Velmora Wheel');
}

test('the wheel gives, says so in plain words, and leads to the cashier', async () => {
  const wheel = await openWheel();
  expect(asked('CreateWheelSession')).toEqual([{ input: { lang: 'en' } }]);
  // The id belongs to no visit of this test, so the cover must stay. The same report with w1 lifts
  // it, and there it comes as JSON text, which has to be understood like an object.
  await say(wheel, { type: 'vlm.wheel.loaded', wheelSessionId: 'old' });
  await settle();
  expect(await page.getByText('Loading wheel...').isVisible()).toBe(true);
  await say(wheel, JSON.stringify({ type: 'vlm.wheel.loaded', wheelSessionId: 'w1' }));
  await page.getByText('Loading wheel...').waitFor({ state: 'hidden' });

  // Had this been inserted as markup, the image's handler or the script would have set hit on the
  // top window.
  const message = '<b>You  won</b> <img src=x onerror="top.hit=1"><script>top.hit=2</script>';
  await say(wheel, { type: 'vlm.wheel.notification', level: 'SUCCESS', message });
  // The anchors in the pattern demand that nothing else is shown: neither the tags nor the
  // script's text top.hit=2 may be left beside the two words.
  await page
    .getByRole('alert')
    .filter({ hasText: /^You won$/ })
    .waitFor();
  expect(await page.evaluate(() => window.hit)).toBeUndefined();

  for (let count = 0; count < 5; count += 1) {
    // Ten characters 5000 times over make 50,000, and a persistent notice isn't expected to leave
    // by itself. Five of these must still leave every close button within reach.
    const endless = { type: 'vlm.wheel.notification', message: 'and so on '.repeat(5000), persistent: true };
    await say(wheel, endless);
  }
  const notices = page.getByRole('alert').filter({ hasText: 'and so on' });
  await expect.poll(() => notices.count()).toBe(5);
  // Goes from the last notice to the first, and waits for the count to drop before the next click,
  // since nth() is looked up anew each time and a notice still on its way out would shift the
  // choice.
  for (let count = 5; count > 0; count -= 1) {
    await notices
      .nth(count - 1)
      .getByRole('button', { name: 'close' })
      .click();
    await expect.poll(() => notices.count()).toBe(count - 1);
  }

  // Holds back the server's answer: the promise stays open until the test calls the function
  // stored here. In between, the cover must be shown and the wheel already gone, though no cashier
  // address has come yet.
  let openCashier = (): void => {};
  server.answerGraphql('CreateDepositSession', async () => {
    await new Promise<void>((resolve) => (openCashier = resolve));
    return { createDepositSession: { cashierSessionId: 'd1', cashierUrl: `${SITE}/cashier` } };
  });
  await say(wheel, { type: 'vlm.wheel.depositRequested' });
  await page.getByText('Preparing cashier...').waitFor();
  await expect.poll(() => page.locator('iframe[title="Velmora Wheel"]').count()).toBe(0);
  expect(asked('CreateDepositSession')).toEqual([
    { input: { language: 'en', returnUrl: `${new URL(server.url).origin}/cashier` } },
  ]);
  openCashier();

  // Larger than the greatest size expected below, so that the window itself doesn't limit the
  // cashier's frame.
  await page.setViewportSize({ width: 1400, height: 1000 });
  const cashier = await findFrame('Deposit');
  const measure = () => page.locator('iframe[title="Deposit"]').boundingBox();
  expect(await measure()).toMatchObject({ width: 560, height: 820 });
  await say(cashier, { type: 'vlm.deposit.started', cashierSessionId: 'd1' });
  // Both values lie outside the limits: 2000, given as text, becomes 900, and 300 becomes 420. The
  // message names no visit and is obeyed all the same.
  await say(cashier, { type: 'vlm.deposit.resize', width: '2000', height: 300 });
  await expect.poll(measure).toMatchObject({ width: 900, height: 420 });
  // A wrong id is ignored, whereas the close without any id further down is obeyed. The width is
  // still 900 in between, so the frame was neither closed nor set back.
  await say(cashier, { type: 'vlm.deposit.closed', cashierSessionId: 'd2' });
  await settle();
  expect(await measure()).toMatchObject({ width: 900 });
  await say(cashier, { type: 'vlm.deposit.closed' });
  await expect.poll(() => page.locator('iframe[title="Deposit"]').count()).toBe(0);
});

test('a cashier whose visits have numbers is heard', async () => {
  // The id is a number here. 8 must be refused and 7 accepted, so the comparison has to work for
  // numbers as it does for text.
  answer('Deposit', { cashierSessionId: 7, cashierUrl: `${SITE}/cashier` });
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Deposit', exact: true }).click();
  const cover = page.getByText('Preparing cashier...');
  const cashier = await findFrame('Deposit');
  await say(cashier, { type: 'vlm.deposit.loaded', cashierSessionId: 8 });
  await settle();
  expect(await cover.isVisible()).toBe(true);
  await say(cashier, { type: 'vlm.deposit.loaded', cashierSessionId: 7 });
  await cover.waitFor({ state: 'detached' });
});

test('a cashier that never reports is given up after ten seconds', async () => {
  // Has to come before the page is opened, so that the client's timers are started on the clock
  // that the test moves.
  await page.clock.install();
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Deposit', exact: true }).click();
  // This report carries no cashierSessionId, and the wait runs on in spite of it.
  await say(await findFrame('Deposit'), { type: 'vlm.deposit.loaded' });
  // Two steps of 5000 ms make the ten seconds. The frame was already open when they began, so its
  // whole time must have passed by the end of the second.
  await page.clock.pauseAt(Date.now() + 5000);
  await page.clock.runFor(5000);
  await page.getByText('Deposit cashier URL was not returned.').waitFor();
});

test('a page that reports while the client is still busy opening it is heard', async () => {
  // The page speaks once, as soon as it is parsed, and never again: if the client begins to listen
  // too late, the cover stays for good. It keeps no heard, so the frame is awaited by its locator
  // and not by findFrame.
  const body = `<script>parent.postMessage({ type: 'vlm.account.loaded' }, '*')</script>`;
  await context.route(`${SITE}/account`, (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(server.url);
  await page.getByRole('button', { name: 'User avatar' }).click();
  // Done only once the menu is open, so that it is the opening of the account page that drags on.
  // Each such message goes out 500 ms late, and the framed page's report falls into the gap.
  await page.evaluate(() => {
    // By such messages the view library reminds itself of what it has put off.
    const { postMessage } = MessagePort.prototype;
    MessagePort.prototype.postMessage = function (this: MessagePort, ...message: unknown[]) {
      setTimeout(() => Reflect.apply(postMessage, this, message), 500);
    };
  });
  await page.getByRole('menuitem', { name: 'My Account' }).click();
  await page.locator('iframe[title="My Account"]').waitFor();
  await page.getByText('Loading account...').waitFor({ state: 'detached' });
});

describe('only the framed page is heard', () => {
  // A complete and valid request. The tests below change only who sends it or which part is
  // missing, and so show what it is refused for.
  const wish = { type: 'vlm.chat.openWheel', chatSessionId: 'c1' };

  test('and not another one that knows everything', async () => {
    const chat = await openChat();
    // The stranger has the same address, origin and content as the chat and even knows the
    // session's id. Only its window differs, so a check of the origin alone would let it through.
    await page.evaluate((address) => {
      document.body.append(Object.assign(document.createElement('iframe'), { src: address, title: 'Stranger' }));
    }, `${SITE}/chat`);
    await say(await findFrame('Stranger'), wish);
    // Here the client's own page is the sender. After it the real chat leaves out the id, and then
    // asks for a cash table without saying which; neither may have any effect.
    await page.evaluate((data) => window.postMessage(data, '*'), wish);
    await say(chat, { ...wish, chatSessionId: undefined });
    await say(chat, { type: 'vlm.chat.openPokerCashTable', chatSessionId: 'c1' });
    await settle();
    expect(asked('CreateWheelSession')).toEqual([]);
    expect(server.count('room/join')).toBe(0);
    // The counter-check: the same request from the right frame works at once, so the silence
    // before wasn't due to the request itself.
    await say(chat, wish);
    await expect.poll(() => asked('CreateWheelSession').length).toBe(1);
  });

  test('and not when it has gone elsewhere', async () => {
    const chat = await openChat();
    // The frame keeps its window when it moves to another address, so the source still fits and
    // only the origin gives the change away.
    await chat.goto(`${OTHER_SITE}/chat`);
    await say(chat, wish);
    await settle();
    expect(asked('CreateWheelSession')).toEqual([]);
  });

  test('and the account’s by the operator’s other names, too', async () => {
    // Widens the circle from the account page's own host to names under this domain:
    // login.operator.example is heard, elsewhere.example is not.
    server.settings = { makerSiteDomain: 'operator.example' };
    await page.goto(server.url);
    await page.getByRole('button', { name: 'User avatar' }).click();
    await page.getByRole('menuitem', { name: 'My Account' }).click();
    const account = await findFrame('My Account');
    await account.goto(`${OTHER_SITE}/account`);
    await say(account, { type: 'vlm.account.loaded' });
    await settle();
    expect(await page.getByText('Loading account...').isVisible()).toBe(true);
    // The routes laid before each test cover two other hosts only, so this one needs its own stub.
    await context.route('https://login.operator.example/**', (route) =>
      route.fulfill({ contentType: 'text/html', body: emptyPage }),
    );
    await account.goto('https://login.operator.example/account');
    // Comes from an accepted host but isn't the report that the page is ready, so the cover has to
    // stay until that report follows.
    await say(account, { type: 'vlm.account.avatarUpdated' });
    await settle();
    expect(await page.getByText('Loading account...').isVisible()).toBe(true);
    await say(account, { type: 'vlm.account.loaded' });
    await page.getByText('Loading account...').waitFor({ state: 'hidden' });
  });
});

/**
 * A browser that got this as a frame's address would run it and leave hit on the top window. The
 * account's variant begins with a space, which URL parsing drops, so a bare look at the first
 * letters wouldn't recognise it.
 */
const attack = 'javascript:top.hit=1';

test.each([
  [
    'that isn’t a web page',
    {
      chat: { chatSessionId: 'c1', chatUrl: attack },
      deposit: { cashierSessionId: 'd1', cashierUrl: attack },
      account: { accountSessionId: 'a1', accountUrl: ` ${attack}` },
    },
  ],
  ['that isn’t there', { chat: null, deposit: null, account: null }],
])('an address %s is never framed', async (_which, { account, chat, deposit }) => {
  // Replaces the defaults while the page isn't open yet, because the chat's session is asked for
  // without any click.
  answer('Chat', chat);
  answer('Deposit', deposit);
  answer('Account', account);
  await page.goto(server.url);
  await page.getByText('Community chat URL was not returned.').waitFor();
  await page.getByRole('button', { name: 'Deposit', exact: true }).click();
  await page.getByText('Deposit cashier URL was not returned.').waitFor();
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  await page.getByRole('button', { name: 'User avatar' }).click();
  await page.getByRole('menuitem', { name: 'My Account' }).click();
  await page.getByText('Account profile is unavailable.').waitFor();
  // Counts all frames and not just those with a known title, so an empty or renamed one would be
  // noticed too.
  expect(await page.locator('iframe').count()).toBe(0);
  expect(await page.evaluate(() => window.hit)).toBeUndefined();
});

test('the chat is told what can be linked, and of two questions only the second is answered', async () => {
  const chat = await openChat();
  const heard = (type: string) =>
    chat.evaluate((name) => window.heard!.filter((message) => message.type === name), type);
  // Takes the last catalogue, since the client may send it more than once. Both lists are empty
  // because the scripted server has offered neither tables nor tournaments.
  expect((await heard('vlm.chat.pokerLinkCatalog')).at(-1)).toEqual({
    type: 'vlm.chat.pokerLinkCatalog',
    chatSessionId: 'c1',
    cashTables: [],
    tournaments: [],
    tournamentPagination: true,
  });

  let answerFirst = (): void => {};
  server.answerGraphql('ChatPokerLinkTournamentCatalog', async ({ nameContains }) => {
    // Only the question for 'slow' waits; any other is answered straight away with its own search
    // text as the tournament's name, which shows later whose answer arrived.
    if (nameContains === 'slow') await new Promise<void>((resolve) => (answerFirst = resolve));
    const items = [{ gameId: 'g1', name: nameContains, status: 'RUNNING' }];
    return { tournamentSchedule: { items, nextCursor: 'x', hasNextPage: true } };
  });
  const ask = (requestId: string, query: string) =>
    say(chat, {
      type: 'vlm.chat.pokerLinkCatalogRequest',
      chatSessionId: 'c1',
      kind: 'mtt',
      requestId,
      query,
      limit: 1,
    });
  await ask('1', 'slow');
  // The first question must have reached the server before the second is put. Otherwise it might
  // never have been sent, and no late answer would exist to be dropped.
  await expect.poll(() => asked('ChatPokerLinkTournamentCatalog').length).toBe(1);
  await ask('2', ' quick ');
  await expect.poll(() => heard('vlm.chat.pokerLinkCatalogPage')).toHaveLength(1);
  answerFirst();
  await settle();
  // The list must hold exactly one page, so the late answer to '1' was dropped. The search goes to
  // the server without its spaces, hence the name 'quick', but comes back to the chat as ' quick
  // ', just as it was asked.
  expect(await heard('vlm.chat.pokerLinkCatalogPage')).toMatchObject([
    { requestId: '2', query: ' quick ', items: [{ id: 'g1', name: 'quick', meta: 'Running' }], hasNextPage: true },
  ]);
});

test('a chat whose visit ends soon is opened anew, and one that can’t be had can be tried again', async () => {
  // Twenty seconds are short enough for the renewal to happen within the test. It comes without a
  // click, and only after the first visit has opened is the next answer turned into null, so that
  // it fails.
  answer('Chat', { chatSessionId: 'c1', chatUrl: `${SITE}/chat`, ttlSeconds: 20 });
  await openChat();
  server.answerGraphql('CreateChatSession', () => ({ createChatSession: null }));
  await page.getByText('Community chat URL was not returned.').waitFor();
  // Must be in place before the click on Retry. The ?2 in the address tells the new page from the
  // old one.
  answer('Chat', { chatSessionId: 'c2', chatUrl: `${SITE}/chat?2` });
  await page.getByRole('button', { name: 'Retry' }).click();
  expect((await findFrame('Community chat')).url()).toBe(`${SITE}/chat?2`);
});

test('the race stands over the chat, with the names of others half hidden', async () => {
  const standing = (rank: number, username: string, amount: number) => ({ rank, userId: username, username, amount });
  // Four entries give two rows: null and the one without rank and amount are left out. 1234.567 is
  // shown as 1,234.57, the prize 1500 as $1,500, and the ready-made text '1.5K' only gets its
  // sign.
  server.answerGraphql('CasinoRace', () => ({
    casinoRace: {
      status: 'active',
      totalEntries: 2,
      currentUser: { ...standing(2, 'north', 10.5), isCurrentUser: true },
      leaderboard: [
        { ...standing(1, 'Roberta', 1234.567), prize: { totalNumber: 1500 } },
        null,
        { ...standing(2, 'north', 10.5), isCurrentUser: true, prize: { total: '1.5K' } },
        { username: 'nowhere', prize: 5 },
      ],
    },
  }));
  await say(await openChat(), { type: 'vlm.chat.openCasinoRace', chatSessionId: 'c1' });
  const race = page.getByRole('region', { name: 'Daily Leaderboard' });
  // Waits for the answer to be drawn, because allInnerTexts reads what is there at that moment
  // without waiting.
  await race.getByText('ACTIVE').waitFor();
  expect(asked('CasinoRace')).toEqual([{ slug: 'all-race', limit: 300 }]);
  const rows = await race.getByRole('listitem').allInnerTexts();
  expect(rows.map((row) => row.replace(/\s+/g, ' '))).toEqual([
    '#1 R Roberta 1,234.57 pts $1,500',
    '#2 N You 10.5 pts $1.5K',
  ]);
  // Of the seven letters of Roberta the last four are marked as hidden and 'Rob' stays. The
  // player's own row says You instead of the name.
  expect(await race.getByRole('listitem').first().locator('strong > [aria-hidden]').innerText()).toBe('erta');

  await race.getByRole('button', { name: 'Close' }).click();
  expect(await race.count()).toBe(0);
  expect(await page.locator('iframe[title="Community chat"]').count()).toBe(1);
});

test('a chat page that can’t be had isn’t the browser’s to excuse: it can be tried again', async () => {
  // The browser fills the frame with its own error page in this case; the test demands the
  // client's words and a Retry button instead.
  await context.route(`${SITE}/chat`, (route) => route.abort('connectionrefused'));
  await page.goto(server.url);
  await page.getByText('Community chat is currently not available.').waitFor();
  // Takes away only the refusal, so the stub laid before the test answers again.
  await context.unroute(`${SITE}/chat`);
  await page.getByRole('button', { name: 'Retry' }).click();
  await findFrame('Community chat');
  await page.getByText('Loading community chat...').waitFor({ state: 'hidden' });
});

test('the cashier and the chat’s window outlive the game’s link, and go with their player', async () => {
  const chat = await openChat();
  // Begins to wait before the message is sent, as a window that opened first would be missed.
  const opening = page.waitForEvent('popup');
  await say(chat, { type: 'vlm.chat.detach', chatSessionId: 'c1' });
  const popup = await opening;
  await page.getByRole('button', { name: 'Deposit', exact: true }).click();
  const cashier = await findFrame('Deposit');
  await say(cashier, { type: 'vlm.deposit.loaded', cashierSessionId: 'd1' });
  // The chat is counted twice, once for the frame and once for its own window. The same pair after
  // the break proves that reconnecting opened no new visit.
  const visits = () => [asked('CreateChatSession').length, asked('CreateDepositSession').length];
  await expect.poll(visits).toEqual([2, 1]);

  // Text typed into a field added by hand lives only as long as this very document. If the frame
  // were reloaded or put elsewhere in the page, the field would be gone.
  await cashier.evaluate(() => document.body.append(document.createElement('input')));
  await cashier.locator('input').pressSequentially('4111 ');
  server.refuseConnections();
  await page.getByText('Reconnecting automatically').waitFor();
  // Goes to whatever has the focus, not to a given field, so these digits also prove that the
  // break and the return took no focus from the cashier.
  await page.keyboard.type('2222 ');
  server.acceptConnections();
  await page.getByRole('button', { name: 'User avatar', includeHidden: true }).waitFor();
  await page.keyboard.type('3333');
  expect(await cashier.locator('input').inputValue()).toBe('4111 2222 3333');
  expect(popup.isClosed()).toBe(false);
  expect(visits()).toEqual([2, 1]);

  // Logging out is the one end that must take everything along: the chat's window and each frame
  // in the page.
  await page.evaluate(() => window.interactionHandler!.logout());
  await expect.poll(() => popup.isClosed()).toBe(true);
  expect(await page.locator('iframe').count()).toBe(0);
});

const casinoLink = {
  type: 'vlm.chat.casinoLink',
  chatSessionId: 'c1',
  casinoAction: { type: 'provider', id: 'p1' },
};

test('a link to a provider’s games chooses them, also when a message comes while the casino is drawn', async () => {
  server.answerGraphql('Providers', () => ({ casinoProviders: [{ id: 'p1', title: 'Oak' }] }));
  const chat = await openChat();
  await page.evaluate(() => {
    const { postMessage } = MessagePort.prototype;
    const { getItem } = Storage.prototype;
    // Reading this key serves as the sign that the casino is just being drawn. The original goes
    // back at the first match, so the disturbance happens once, and the caller gets the true value
    // either way.
    Storage.prototype.getItem = function (this: Storage, key: string) {
      if (key.startsWith('casinoLobbyPreset')) {
        Storage.prototype.getItem = getItem;
        // The view library pauses after a while, and by such a message it reminds itself to go on.
        MessagePort.prototype.postMessage = function (this: MessagePort, ...message: unknown[]) {
          setTimeout(() => Reflect.apply(postMessage, this, message), 100);
        };
        // Queued now, this change of state runs in the first pause of the drawing. The 20 ms of
        // idling use up the time after which the library pauses, and the delayed message leaves
        // the gap open long enough.
        setTimeout(() => window.interactionHandler!.model.setState({ userConnectedCount: 7 }));
        const start = performance.now();
        while (performance.now() - start < 20);
      }
      return getItem.call(this, key);
    };
  });
  await say(chat, casinoLink);
  const provider = page.getByRole('checkbox', { name: 'Oak' });
  await provider.waitFor();
  expect(await provider.isChecked()).toBe(true);
});

test('on a telephone a link into the casino closes the chat that lies over it', async () => {
  // Set before the client's scripts run, so that they find the changed value from the start.
  await page.addInitScript(() => Object.defineProperty(navigator, 'userAgent', { value: 'Mobile' }));
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto(server.url);
  // From the home at first, then in the casino itself.
  for (let visit = 1; visit <= 2; visit += 1) {
    // The second round starts where the first one ended, so the link leads to the place already
    // shown, and the chat must close nevertheless.
    await page.getByRole('button', { name: 'Open community chat' }).click();
    await say(await findFrame('Community chat'), casinoLink);
    await page.locator('iframe').waitFor({ state: 'detached' });
    await page.getByRole('heading', { name: 'All Games' }).waitFor();
  }
});
