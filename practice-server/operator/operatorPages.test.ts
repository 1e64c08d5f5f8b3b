/*
 * Drives the operator's pages as a browser would, over HTTP against a practice server that is
 * started anew for each test. A helper makes a player, another opens a visit through GraphQL and
 * gets the page's address, and a third posts an action to that address and answers its status
 * along with its body. Time passes only when a test advances the fake clock, so expiry, payments
 * and the change of day come exactly when wanted. Some tests also reach into the server's room for
 * what no page shows.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { SignIn } from '../accounts/SignIns';
import { MOST_PAGE_VISITS } from '../ground/limits';
import { writeHand } from '../history/HandRecord';
import { inventHands } from '../history/inventHands';
import { startPracticeServer, type PracticeServer } from '../index';
import { seededRandom } from '../poker/random';
import type { ChatMessage } from './CommunityChat';

interface Visitor {
  readonly signIn: SignIn;
  /** What the wallet holds, in cents. */
  readonly wallet: () => number;
}

let clock: FakeTimers;
let server: PracticeServer;
let ann: Visitor;

beforeEach(async () => {
  // Two hours before midnight, UTC, when the wheel's new day begins. Tests that advance the clock
  // by two hours land in the next day.
  clock = new FakeTimers(Date.parse('2026-05-01T22:00:00Z'));
  server = await startPracticeServer({ tables: 1, clock, seed: 'pages' });
  ann = createPlayer('Ann');
});
afterEach(() => server.stop());

function createPlayer(name: string): Visitor {
  const signIn = server.room.signIns.withPassword(name, { salt: 'aa', hash: 'bb' }) as SignIn;
  // Looks the account up at each call, because a payment saves a new account object and an old one
  // would still show the old balance.
  return { signIn, wallet: () => server.room.book.get(signIn.account.id).wallet };
}

/** Opens a visit as the client does. Answers the page's address. */
async function visit(kind: 'Deposit' | 'Wheel' | 'Chat' | 'Account', { signIn }: Visitor): Promise<URL> {
  // The cashier is the one page whose field is not named after its session: Wheel gives wheelUrl,
  // but Deposit gives cashierUrl.
  const field = `${kind === 'Deposit' ? 'cashier' : kind.toLowerCase()}Url`;
  const root = `create${kind}Session`;
  const answer = await fetch(`${server.url}graphql`, {
    method: 'POST',
    body: JSON.stringify({ query: `mutation Create${kind}Session { ${root} { ${field} } }` }),
    headers: { Authorization: `Bearer ${signIn.sessionToken}` },
  });
  const { data } = (await answer.json()) as { data: Record<string, Record<string, string>> };
  return new URL(data[root]![field]!);
}

async function act(page: URL, action: string, wish: unknown = {}): Promise<Record<string, unknown>> {
  // The action goes between path and query, as in /site/pages/cashier/take?visit=..., so the visit
  // stays in the address.
  const address = `${page.origin}${page.pathname}/${action}${page.search}`;
  const answer = await fetch(address, { method: 'POST', body: JSON.stringify(wish) });
  return { status: answer.status, ...((await answer.json()) as object) };
}

test('the cashier gives what was chosen, to its visitor alone and for an hour', async () => {
  const page = await visit('Deposit', ann);
  const before = ann.wallet();
  expect(await act(page, 'take', { gift: 2 })).toMatchObject({ status: 200, balance: before / 100 + 5000 });
  // An index beyond either end, a fraction, a numeral as text and the name of something that every
  // array inherits: none of them may pass for a gift.
  for (const gift of [3, -1, 0.5, '1', 'constructor'])
    expect(await act(page, 'take', { gift })).toMatchObject({ status: 409 });
  // An inherited name is no action either, though a plain lookup on the object would find it.
  expect(await act(page, 'constructor')).toMatchObject({ status: 404 });

  // The same visit id under another page's name must be refused, because find compares the page,
  // too.
  page.pathname = page.pathname.replace('cashier', 'wheel');
  expect(await act(page, 'spin')).toMatchObject({ status: 401 });
  page.pathname = page.pathname.replace('wheel', 'cashier');
  // One millisecond past the hour, since a visit still holds at the very moment it expires.
  clock.advance(3_600_001);
  expect(await act(page, 'take', { gift: 2 })).toMatchObject({ status: 401 });
  expect(ann.wallet()).toBe(before + 500_000);
});

test('a page of somebody who has signed out is closed to whoever comes next', async () => {
  const page = await visit('Account', ann);
  const link = server.room.connect({
    send: () => {},
    close: () => {},
    probe: () => {},
    serverAddress: server.url,
    ipAddress: '',
    userAgent: '',
  });
  const say = (event: string, data: object): void =>
    link.receive(JSON.stringify({ type: 'authentication', event, data }));
  say('loginWithToken', { token: ann.signIn.sessionToken });
  // Shows that the visit worked until then, so the 401 after the logout can only come from signing
  // out.
  expect(await act(page, 'look')).toMatchObject({ status: 200 });
  say('logout', { userId: ann.signIn.account.id });
  expect(await act(page, 'look')).toMatchObject({ status: 401 });
});

test('links from the client lead to the pages without the session in their address', async () => {
  const link = `${server.url}site/account/payment/deposit?pokerToken=`;
  // Fetch follows the redirect, so the address looked at below is the one where the browser would
  // end up.
  const page = await fetch(link + ann.signIn.sessionToken);
  expect(page.url).toMatch(/\/site\/pages\/cashier\?visit=\w+$/);
  expect(page.url).not.toContain(ann.signIn.sessionToken);
  expect((await fetch(`${link}nobody`)).status).toBe(401);
});

test('the wheel turns once a day, and pays its prize once, also to who left before it stood still', async () => {
  const page = await visit('Wheel', ann);
  const before = ann.wallet();
  const { prizes } = (await act(page, 'look')) as { prizes?: number[] };
  const { index, waitMs } = await act(page, 'spin');
  // The prize is owed but not yet in the wallet, and from 22:00 it is two hours until the next
  // spin.
  expect([ann.wallet(), waitMs]).toEqual([before, 2 * 3_600_000]);
  const repeated = (await act(page, 'spin')) as { index: number };
  // Compares prizes, not indexes: a repeated spin answers the first place on the wheel with that
  // amount, so after index 4 it says 0, and both are 50 dollars.
  expect(prizes![repeated.index]).toBe(prizes![index as number]);

  const later = await visit('Wheel', ann);
  clock.advance(10_000);
  // The timer, look and collect all try to pay now. Whichever comes first sets what is owed to 0,
  // so the wallet grows once.
  await Promise.all([act(later, 'look'), act(later, 'collect')]);
  expect(ann.wallet()).toBe(before + prizes![index as number]! * 100);
  // With nothing owed any more, a second spin on the same day is refused instead of repeated.
  expect(await act(later, 'spin')).toMatchObject({ status: 409 });
  clock.advance(2 * 3_600_000);
  // Needs a new visit, because the old one ran out after an hour.
  expect(await act(await visit('Wheel', ann), 'spin')).toMatchObject({ status: 200 });
});

test('a restart pays what the wheel still owed, and loses nothing that came later', async () => {
  const page = await visit('Wheel', ann);
  const before = ann.wallet();
  const { prizes } = (await act(page, 'look')) as { prizes?: number[] };
  const { index } = await act(page, 'spin');
  // The clock has not moved since the spin, so the timer can’t have paid: the prize must come from
  // the restart itself.
  await server.restart();
  const withPrize = before + prizes![index as number]! * 100;
  expect(ann.wallet()).toBe(withPrize);

  server.room.operator.actions.cashier.take!(ann.signIn.account.id, { gift: 0 }, server.url);
  // Now the ten seconds of the spin before the restart run out. A payment made from then would
  // spoil the sum below, which is the prize and the gift of 20,000 cents, each once.
  clock.advance(10_000);
  await server.restart();
  expect(ann.wallet()).toBe(withPrize + 20_000);
});

test('players read what the others say, also what was said while their link was down', async () => {
  const heard: ChatMessage[] = [];
  const bob = createPlayer('Bob');
  const { chat } = server.room.operator;
  const listener = {
    userId: bob.signIn.account.id,
    onMessage: (message: ChatMessage) => heard.push(message),
    onCrowd: () => {},
  };
  const [annsPage, bobsPage] = [await visit('Chat', ann), await visit('Chat', bob)];

  const hangUp = chat.listen(listener, 0);
  await act(annsPage, 'say', {
    text: ' <b>Hello</b> ',
    userId: 'bob',
    link: { kind: 'table', id: 't1', name: 'Oak', x: 1 },
  });
  // Bob says his message while nobody listens. The second listen names the last id heard, so it
  // brings that message and does not repeat Ann's.
  hangUp();
  await act(bobsPage, 'say', { text: 'Hi' });
  chat.listen(listener, heard[0]!.id);
  expect(heard).toMatchObject([
    { username: 'Ann', text: '<b>Hello</b>', link: { kind: 'table', id: 't1', name: 'Oak' } },
    { username: 'Bob', text: 'Hi' },
  ]);
  // The link reader keeps only the fields it knows, so what a page adds does not reach the others.
  expect(heard[0]!.link).not.toHaveProperty('x');

  // Only blanks, one character too many, and a text that is no string.
  for (const text of ['  ', 'x'.repeat(501), 7])
    expect(await act(annsPage, 'say', { text })).toMatchObject({ status: 409 });
  // Ann's greeting counted already and the three refused messages did not, so 7 of these 10 pass
  // and the eighth in a row is too much.
  const answers = await Promise.all(Array.from({ length: 10 }, () => act(annsPage, 'say', { text: 'Again' })));
  expect(answers.filter(({ status }) => status === 409)).toHaveLength(3);
});

test('the account keeps a picture that there is, a name and a flag', async () => {
  const page = await visit('Account', ann);
  const picture = './images/avatar/default-avatar-7.jpg';
  expect(await act(page, 'choosePicture', { avatarUrl: picture })).toMatchObject({ status: 200 });
  expect(await act(page, 'choosePicture', { avatarUrl: 'https://elsewhere.example/a.png' })).toMatchObject({
    status: 409,
  });
  const profile = { firstName: 'Ann', lastName: '', countryCode: 'PT' };
  await act(page, 'save', profile);
  // The code of the country must be in capitals, and a refused profile leaves the saved one as it
  // was.
  expect(await act(page, 'save', { ...profile, countryCode: 'pt' })).toMatchObject({ status: 409 });
  expect(server.room.book.get(ann.signIn.account.id)).toMatchObject({ avatarUrl: picture, profile });
});

test('the race counts what a player wagers today, among others who race on', () => {
  const { race } = server.room.operator;
  const { id } = ann.signIn.account;
  expect(race.describe(id, 300).currentUser).toBeNull();
  // Wagers are counted in cents and described in dollars, so 5,000,050 becomes 50,000.5.
  race.addWager(id, 5_000_050);
  const { currentUser, leaderboard, totalEntries } = race.describe(id, 300);
  expect(currentUser).toMatchObject({ rank: 1, amount: 50_000.5, isCurrentUser: true, prize: { totalNumber: 2500 } });
  expect(leaderboard).toHaveLength(totalEntries);
  expect(totalEntries).toBeGreaterThan(20);
  const amounts = leaderboard.map(({ amount }) => amount);
  // Sorts a copy, because sort changes its array and would then compare the list with itself.
  expect(amounts).toEqual([...amounts].sort((one, other) => other - one));
  clock.advance(2 * 3_600_000);
  expect(race.describe(id, 300).currentUser).toBeNull();
});

test('players see their own hands again, and everybody the samples', async () => {
  const { id } = ann.signIn.account;
  const [hand] = inventHands(1, seededRandom('hand'), clock.now());
  server.room.handHistory.give(id, [writeHand(hand!)]);
  const { replaysPath } = await act(await visit('Account', ann), 'look');
  // The account answers a path without a host, so the server's address has to complete it.
  const annsPage = new URL(replaysPath as string, server.url);
  const openSamples = async (): Promise<URL> => new URL((await fetch(`${server.url}site/replays`)).url);
  const guestsPage = await openSamples();
  // Nobody takes them from the others by opening them again and again.
  for (let count = 0; count < MOST_PAGE_VISITS; count += 1) await openSamples();

  expect(await act(annsPage, 'look')).toMatchObject({ hands: [{ id: hand!.id }] });
  const { samples, hands } = (await act(guestsPage, 'look')) as { samples?: { id: string }[]; hands?: unknown };
  expect([samples!.length, hands]).toEqual([5, []]);
  const open = async (page: URL, wish: object) => (await act(page, 'open', wish)).status;
  expect(await open(annsPage, { id: hand!.id })).toBe(200);
  // A guest has no hands of his own, so even the right id of Ann's hand opens nothing.
  expect(await open(guestsPage, { id: hand!.id })).toBe(409);
  expect(await open(guestsPage, samples![1]!)).toBe(200);
});
