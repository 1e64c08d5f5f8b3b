/*
 * Follows the Quick Join dialog through joins that stay open, are refused or are blocked. `signIn`
 * prepares the server's answers and opens the dialog, `pick` chooses a stake and answers the
 * page's request for terms, and `joinFirstPool` goes on to send the join itself. No answer is
 * prepared for `room/quickJoin`, so a join stays undecided until a test sends its outcome.
 */
import type { BrowserContext, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { answer } from '../../src/cash/testing/recoveryFixtures';
import type { CashRecoveryQuery } from '../../src/protocol/cashRecovery';
import { createPool } from './quickJoin/scenes';
import { setClock, startWithClock } from './support/ownClock';
import type { ClientFrame, ScriptedServer } from './support/ScriptedServer';
import { setStage } from './support/stage';

let server: ScriptedServer;
let context: BrowserContext;
let page: Page;
setStage((stage) => ({ server, context, page } = stage));

/**
 * The two pools differ in name and blinds, which gives each its own button label for `pick`.
 */
const pools = [createPool('g1', { name: 'Pool 1' }), createPool('g2', { name: 'Pool 2', smallBlind: 2, bigBlind: 4 })];
/**
 * The player's own limits equal the normal ones, so nothing in these terms narrows the buy-in.
 */
const terms = {
  normalMinBuyIn: 20,
  normalMaxBuyIn: 200,
  minBuyIn: 20,
  maxBuyIn: 200,
  currency: 'USD',
  currencyPrecision: 2,
  amountStep: 0.01,
  ratholeProtected: false,
} as const;

/**
 * All answers are registered before the page is opened, because the client starts asking as soon
 * as it loads.
 */
async function signIn(): Promise<void> {
  server.answer('authentication/loginWithToken', () =>
    server.send('authentication', 'loginSuccess', { authenticated: true, id: 'u1', username: 'north', balance: 500 }),
  );
  server.answer('lobby/join', () =>
    server.send('lobby', 'joinSuccessful', { type: 'normal', lobbyData: { type: 'normal', rooms: pools } }),
  );
  server.answer('room/quickJoinStatus', ({ data }) => {
    // Only the question about all pools is answered. One about a single pool stays open, and a
    // test below counts those.
    if (data.allPools) server.send('room', 'quickJoinSnapshot', { participations: [], complete: true });
  });
  server.answer('room/cashRecoveryStatus', ({ data }) => {
    const query = data as unknown as CashRecoveryQuery;
    // A question about a particular request gets the status 'unknown', so the server neither
    // confirms nor refuses an open join and the page can't let go of it.
    server.send('room', 'cashRecoverySnapshot', answer(query, [], query.requestId ? { status: 'unknown' } : {}));
  });
  // This runs again on a reload, so the player is still signed in afterwards.
  await page.addInitScript(() => localStorage.setItem('sessionToken', 'S1'));
  await page.goto(server.url);
  await page.getByRole('button', { name: 'Open Quick Join' }).click();
}

/**
 * The click must come first, since it is what makes the page ask for terms. The reply carries back
 * the query id and group id from that question, so it fits the question just asked.
 */
async function pick(stake: string, reply: Record<string, unknown>): Promise<void> {
  await page.getByRole('button', { name: stake, exact: true }).click();
  const { queryId, quickJoinGroupId } = (await server.expect('room/quickJoinQuote')).data;
  const heading = { version: 1, serverBootId: 'b1', quotedAt: '2026-01-01T10:00:00.000Z', queryId, quickJoinGroupId };
  server.sendText(JSON.stringify({ type: 'room', event: 'quickJoinQuoteResult', data: { ...heading, ...reply } }));
}

/**
 * Returns the join as the server received it, so a test can use its request id to answer it.
 */
async function joinFirstPool(): Promise<ClientFrame> {
  await page.getByRole('button', { name: 'Quick Join Texas' }).click();
  await pick('Blinds 1.00 USD / 2.00 USD — Published buy-in 20.00 USD · Pool 1', { status: 'ok', terms });
  await page.getByRole('button', { name: 'Join pool' }).click();
  return server.expect('room/quickJoin');
}

test('a join that nobody has answered locks the next one over a page reload, until the server has', async () => {
  await signIn();
  const { requestId } = (await joinFirstPool()).data;

  // The reload wipes the page's memory, yet the open join must still be known afterwards.
  await page.reload();
  await page.getByRole('button', { name: 'Open Quick Join' }).click();
  const panel = page.getByRole('dialog', { name: 'Quick Join pools' });
  const open = panel.getByRole('region', { name: 'Quick Join g1' });
  await open.getByText('Your previous buy-in is still unconfirmed. Please wait before joining again.').waitFor();
  await panel.getByText('We’re confirming your previous buy-in. Please wait before joining again.').waitFor();
  expect(await page.getByRole('button', { name: 'Quick Join Texas' }).isDisabled()).toBe(true);
  // Still one: the page has not sent the join a second time after the reload.
  expect(server.count('room/quickJoin')).toBe(1);

  // The refusal carries the id of the first join, which is what ends the lock.
  const refusal = { requestId, quickJoinGroupId: 'g1', status: 'failed', reason: 'poolDisabled' };
  server.sendText(JSON.stringify({ type: 'room', event: 'quickJoinUpdate', data: refusal }));
  await open.getByText('Quick Join failed: Quick Join is currently disabled for this pool.').waitFor();
  // The new attempt needs an id of its own, or a late answer to the old join could be taken for
  // its result.
  expect((await joinFirstPool()).data.requestId).not.toBe(requestId);
});

test('a pool that the player is in already is asked how he stands there', async () => {
  await signIn();
  await page.getByRole('button', { name: 'Quick Join Texas' }).click();
  await pick('Blinds 2.00 USD / 4.00 USD — Published buy-in 110.00 USD · Pool 2', {
    status: 'blocked',
    reason: 'alreadyOwned',
  });
  await page.getByText('You’re already in this pool.').waitFor();
  // Leaves out the general question about all pools, so only those about a single pool are
  // counted.
  const questions = () => server.received.filter(({ event, data }) => event === 'quickJoinStatus' && !data.allPools);
  await expect.poll(questions).toHaveLength(1);
  // The question names the pool and nothing else, as there is no request of the page's own to ask
  // about.
  expect(questions()[0]!.data).toEqual({ quickJoinGroupId: 'g2' });
});

test('the next terms come as soon when the computer’s clock has been set back meanwhile', async () => {
  // The page's clock has to be under control before `signIn` loads the page.
  await startWithClock(context, 0);
  await signIn();
  await page.getByRole('button', { name: 'Quick Join Texas' }).click();
  await pick('Blinds 2.00 USD / 4.00 USD — Published buy-in 110.00 USD · Pool 2', {
    status: 'blocked',
    reason: 'full',
  });
  // One hour back, in milliseconds. A pause measured by the time of day would now last an hour
  // longer, and the question that the next `pick` waits for would not come in time.
  await setClock(page, -3_600_000);
  await pick('Blinds 1.00 USD / 2.00 USD — Published buy-in 20.00 USD · Pool 1', { status: 'ok', terms });
  await page.getByRole('button', { name: 'Join pool' }).click();
  await server.expect('room/quickJoin');
});
