/*
 * Checks that a buy-in, a table exit and a chip reload each survive a reload of the page without
 * money being moved twice. Before each test the server is scripted, the page's storage and socket
 * writes are recorded in one trail, and the player logs in. The helpers join and takeSeat then
 * bring the player into a pool or onto a seat. What the server says about existing joins comes
 * from held, which a test must update before it reloads the page.
 */
import type { Page } from 'playwright-core';
import { beforeEach, expect, test } from 'vitest';
import type { CashRecoveryLookup } from '../../src/protocol/cashRecovery';
import type { QuickJoinUpdate } from '../../src/protocol/quickJoin';
import type { ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

declare global {
  interface Window {
    /** What the page has written to session storage, and what it has sent, in one order. */
    moneyTrail: [what: string, text: string][];
    /**
     * While this is true, writes to session storage throw. Local storage goes on working.
     */
    isStorageFull: boolean;
  }
}

let server: ScriptedServer;
let page: Page;
setStage((stage) => ({ server, page } = stage));

/**
 * Both journal keys end in the id of the user whom the scripted login admits.
 */
const JOURNAL = 'cashQuickJoin.v1.u1';
const RELOAD_JOURNAL = 'cashQuickJoin.reload.v2.u1';
const stakes = {
  type: 'texas',
  currency: 'USD',
  currencyType: 'fiat',
  currencyPrecision: 2,
  smallBlind: 1,
  bigBlind: 2,
  minBuyIn: 20,
  maxBuyIn: 200,
  maxPlayers: 6,
  seatingMode: 'pool',
  quickJoinGroupId: 'g1',
};
const pool = {
  ...stakes,
  roomId: 'p1',
  name: 'Pool 1',
  quickJoinEnabled: true,
  minPlayers: 2,
  playerSatCount: 2,
  isActive: true,
};
const terms = { normalMinBuyIn: 20, normalMaxBuyIn: 200, minBuyIn: 20, maxBuyIn: 200, ratholeProtected: false };
const viewer = {
  userId: 'u1',
  username: 'North',
  seatIndex: 3,
  balance: 1,
  isSitOut: true,
  cashParticipationId: 'a'.repeat(64),
};

/** What the server says when it is asked for the account's quick joins. */
let held: (QuickJoinUpdate & { requestId: string; quickJoinGroupId: string })[];

beforeEach(async () => {
  // Without this, a seat from an earlier test would be reported to the next one.
  held = [];
  // The same welcome serves the typed login and the token login, because a reloaded page comes
  // back without anybody filling in the form.
  const admit = (): void =>
    server.send('authentication', 'loginSuccess', {
      authenticated: true,
      id: 'u1',
      username: 'North',
      balance: 500,
      sessionToken: 'S1',
      tickets: [],
    });
  server.answer('authentication/login', admit);
  server.answer('authentication/loginWithToken', admit);
  server.answer('lobby/join', () => {
    server.send('lobby', 'joinSuccessful', {
      type: 'normal',
      lobbyData: { rooms: [{ ...pool, players: [] }], chatMessages: [] },
    });
  });
  server.answer('room/quickJoinStatus', ({ data }) => {
    // Questions about a single pool stay unanswered, so what the page shows for it comes from its
    // own journal or from pushed updates.
    if (data.allPools) server.send('room', 'quickJoinSnapshot', { participations: held, complete: true });
  });
  server.answer('room/cashRecoveryStatus', ({ data: { queryId, ...query } }) => {
    // Apart from its queryId, an empty query asks about everything outstanding and gets a
    // complete, empty list. A query about one item gets unknown, with the question echoed as its
    // lookup.
    const isAboutAll = Object.keys(query).length === 0;
    server.send('room', 'cashRecoverySnapshot', {
      version: 1,
      serverBootId: 'b1',
      status: isAboutAll ? 'ok' : 'unknown',
      records: [],
      complete: true,
      nextCursor: null,
      lookup: isAboutAll ? { outstanding: true } : (query as CashRecoveryLookup),
      queryId: String(queryId),
    });
  });
  server.answer('room/quickJoinQuote', ({ data }) => {
    const money = { currency: 'USD', currencyPrecision: 2, amountStep: 0.01 } as const;
    const quotedAt = new Date().toISOString();
    // The id is echoed so that the page can match the quote to its question.
    const query = { queryId: String(data.queryId), quickJoinGroupId: 'g1' };
    server.send('room', 'quickJoinQuoteResult', {
      version: 1,
      serverBootId: 'b1',
      ...query,
      quotedAt,
      status: 'ok',
      terms: { ...terms, ...money },
    });
  });
  server.answer('room/requestState', () => {
    const state = { ...stakes, name: 'Pool 1', players: [viewer], playerSeatIndex: 3 };
    server.send('room', 'stateUpdate', { roomId: 'p1', gameId: 'g', handId: 'h', stateVersion: 1, seq: 1, state });
  });

  // Init scripts run on each load before the page's own code. The trail therefore starts empty
  // after a reload, while session storage keeps the journals.
  await page.addInitScript(() => {
    window.moneyTrail = [];
    const write = Storage.prototype.setItem;
    Storage.prototype.setItem = function (key, text) {
      // The throw comes before the push, so a refused write leaves no entry in the trail.
      if (this === sessionStorage && window.isStorageFull) throw new Error('The storage is full');
      window.moneyTrail.push([key, text]);
      write.call(this, key, text);
    };
    const send = WebSocket.prototype.send;
    WebSocket.prototype.send = function (text) {
      window.moneyTrail.push(['sent', String(text)]);
      send.call(this, text);
    };
  });
  await page.goto(server.url);
  await page.fill('#username', 'North');
  await page.fill('#password', 'secret');
  await page.keyboard.press('Enter');
});

const button = (name: string | RegExp) => page.getByRole('button', { name });
/**
 * The group id stands before the spread, so an update that names its own group wins over g1.
 */
const say = (update: QuickJoinUpdate): void =>
  server.send('room', 'quickJoinUpdate', { quickJoinGroupId: 'g1', ...update });

/** Buys in for the pool's least amount. The panel may be open. */
async function join(): Promise<string> {
  const panel = page.getByRole('dialog', { name: 'Quick Join pools' });
  if (!(await panel.isVisible())) await button('Open Quick Join').click();
  await button('Quick Join Texas').click();
  await button('Blinds 1.00 USD / 2.00 USD — Published buy-in 20.00 USD · Pool 1').click();
  await button('Join pool').click();
  const { data } = await server.expect('room/quickJoin');
  return String(data.requestId);
}

/**
 * Resolves to the popup window that the client opens for the table once the server reports the
 * seat.
 */
async function takeSeat(): Promise<Page> {
  const requestId = await join();
  const seat = { requestId, quickJoinGroupId: 'g1', status: 'seated', roomId: 'p1', seatIndex: 3 } as const;
  // The snapshot after a reload must report the same seat, or the page would be told that the
  // player has none.
  held = [seat];
  // The wait begins before the update is sent, since a popup opened earlier than the listener
  // would be missed.
  const window = page.waitForEvent('popup');
  say(seat);
  return window;
}

async function reload(): Promise<void> {
  await page.reload();
  await button('Open Quick Join').click();
}

test('a buy-in is written down before it is sent, and a reload of the page neither repeats nor forgets it', async () => {
  const requestId = await join();
  const trail = await page.evaluate(() => window.moneyTrail);
  const sentAt = trail.findIndex(([, text]) => text.includes('"event":"quickJoin"'));
  // The entry directly before the sent message has to be the journal. If nothing was sent, sentAt
  // is -1 and the destructuring throws, which fails the test as well.
  const [journal, text] = trail[sentAt - 1]!;
  expect([journal, JSON.parse(text)]).toMatchObject([
    JOURNAL,
    { version: 3, participations: [{ requestId, status: 'submitting' }] },
  ]);
  // The text is compared literally, so the order of the keys counts too. The amount 20 is the
  // pool's minBuyIn.
  const request =
    `{"requestId":"${requestId}","quickJoinGroupId":"g1","buyInAmount":20,"multiPool":true,"protocolVersion":2,` +
    '"clientType":"human","stateProfile":"human-ui","gameplayEvents":true}';
  expect(trail[sentAt]![1]).toBe(`{"type":"room","event":"quickJoin","data":${request}}`);

  // The list in held is still empty here, so the warning about the unconfirmed buy-in can come
  // from the journal alone.
  await reload();
  await page
    .getByRole('region', { name: 'Quick Join g1' })
    .getByText('Your previous buy-in is still unconfirmed.')
    .waitFor();
  expect(await button('Quick Join Texas').isDisabled()).toBe(true);
  expect(server.count('room/quickJoin')).toBe(1);

  // A definite failure ends the doubt. The pool can then be joined again, under a new request id.
  say({ requestId, status: 'failed', reason: 'poolDisabled' });
  await page.getByText('Quick Join failed: Quick Join is currently disabled for this pool.').waitFor();
  expect(await join()).not.toBe(requestId);
});

test('who can’t leave a pool’s table is told, and a leave that got lost is said again', async () => {
  const table = await takeSeat();
  await button('Open Quick Join').click();
  // A leave that can't be written down must not be sent, so the count below stays at zero and both
  // windows say that the player is still seated.
  await page.evaluate(() => (window.isStorageFull = true));
  await button('Leave table').click();
  for (const place of [page, table]) await place.getByText('You are still at this table').waitFor();
  expect(server.count('room/leave')).toBe(0);

  await page.evaluate(() => (window.isStorageFull = false));
  await button('Leave table').click();
  const { data } = await server.expect('room/leave');
  const doubt = table.getByText('Your table exit is still unconfirmed.');
  await doubt.waitFor();
  // The answer may only be slow.
  await table.waitForTimeout(1600);
  // Playwright counts an element with opacity 0 as visible, so the wait above proves just that the
  // text is in the document. The computed style shows that the player doesn't see it yet.
  expect(await doubt.evaluate((text) => getComputedStyle(text.closest('[role="status"]')!).opacity)).toBe('0');
  const confirm = (deferred: boolean): void => {
    const leaveIntentId = String(data.leaveIntentId);
    server.send('room', 'leaveSuccessful', { roomId: 'p1', action: 'leaveRoom', deferred, leaveIntentId });
  };
  // A deferred exit takes effect after the hand, so the intent stays open: the reloaded page sends
  // the same data again, including its leaveIntentId. The answer with deferred false finally
  // removes the button.
  confirm(true);
  await table.getByText('You will leave the table after the current hand ends').waitFor();
  await doubt.waitFor({ state: 'detached' });
  await reload();
  expect((await server.expect('room/leave')).data).toEqual(data);
  confirm(false);
  await button('Leave table').waitFor({ state: 'detached' });
});

test('chips are bought once, whatever the server answers after a reload of the page', async () => {
  const table = await takeSeat();
  const warn = (): void => {
    // The 50 chosen below lies within these limits and equals the recommended amount.
    const limits = { minBuyIn: 10, maxBuyIn: 100 };
    const balance = { currentBalance: 1, requiredAmount: 2, recommendedAmount: 50, willSitOut: true };
    server.send('room', 'balanceWarning', { roomId: 'p1', type: 'insufficientBalance', ...balance, limits });
  };
  await table.getByText('North').first().waitFor();
  warn();
  await table.getByRole('slider').fill('50');
  await table.getByRole('button', { name: 'Play' }).click();
  const requestId = String((await server.expect('room/balanceUpdate')).data.requestId);

  await reload();
  // After the reload the page asks what became of the old request id instead of buying again.
  expect((await server.expect('room/balanceUpdateStatus')).data).toEqual({ roomId: 'p1', requestId });
  const answer = { roomId: 'p1', requestId, status: 'completed', operationId: 'op1', currency: 'USD' } as const;
  // The answer of 49.99 differs from the 50 that was asked for and must not complete the reload.
  // The first 50 does, and the second is a duplicate that may not raise another notice.
  for (const amount of [49.99, 50, 50]) server.send('room', 'balanceUpdateResult', { ...answer, amount });
  await page.getByText('Reload completed: 50 USD.').waitFor();
  expect(await page.getByText('Reload completed').count()).toBe(1);
  const journal = JSON.parse((await page.evaluate((key) => sessionStorage.getItem(key), RELOAD_JOURNAL))!);
  expect(journal).toMatchObject({ owners: [], completed: [{ requestId, amount: 50 }] });
  expect(server.count('room/balanceUpdate')).toBe(1);
});
