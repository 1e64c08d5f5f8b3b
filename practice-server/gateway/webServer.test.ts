/*
 * Starts the real practice server for each test and talks to it over real sockets, while a fake
 * clock stands in for its time. The tests reach into `server.room` to sign a player in or open a
 * page visit, then send HTTP requests as a client would. They cover how many connections one
 * address may hold, how many requests one player may make, and the scheme in the addresses the
 * server names.
 */
import { connect, type Socket } from 'node:net';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { FakeTimers } from '../../src/core/testing/FakeTimers';
import type { SignIn } from '../accounts/SignIns';
import { casinoGames } from '../casino/games';
import { ROUND_PATH } from '../casino/paths';
import { MOST_CONNECTIONS_PER_ADDRESS, REQUESTS } from '../ground/limits';
import { startPracticeServer, type PracticeServer } from '../index';
import { getPagePath } from '../operator/PageVisits';

let clock: FakeTimers;
let server: PracticeServer;

// A new server and clock for each test, so nothing counted in one test weighs on the next.
beforeEach(async () => {
  clock = new FakeTimers();
  server = await startPracticeServer({ tables: 0, clock });
});
afterEach(() => server.stop());

it('gives nobody all of its connections', async () => {
  const port = Number(new URL(server.url).port);
  const open = (): Promise<Socket> =>
    new Promise((resolve) => {
      // Without an `error` listener a reset socket would throw and end the run. The promise
      // resolves on connecting only, so a connection that fails leaves `open` waiting.
      const socket = connect(port, '127.0.0.1', () => resolve(socket)).on('error', () => {});
    });
  // These sockets connect and send nothing: idle ones take up places, too.
  const sockets = await Promise.all(Array.from({ length: MOST_CONNECTIONS_PER_ADDRESS }, open));
  await expect(fetch(server.url)).rejects.toThrow();
  for (const socket of sockets) socket.destroy();
  // The server hears of the destroyed sockets a little later, so a refused fetch becomes null and
  // is tried again.
  await expect
    .poll(() =>
      fetch(server.url).then(
        ({ status }) => status,
        () => null,
      ),
    )
    .toBe(200);
});

it.each<[string, (player: SignIn) => { path: string; body: object }]>([
  ['GraphQL', () => ({ path: '/graphql', body: { query: '{ casinoCategories { id } }' } })],
  [
    'a game',
    ({ account }) => {
      const visit = server.room.casinoDesk.open(casinoGames[0]!, account.id, false);
      return { path: ROUND_PATH, body: { visit, stake: 20 } };
    },
  ],
  [
    'the cashier',
    ({ account }) => {
      const page = getPagePath(server.room.operator.visits.open('cashier', account.id));
      // The visit is named in the query, so the action has to go in front of the question mark.
      return { path: page.replace('?', '/take?'), body: { gift: 0 } };
    },
  ],
])('lets nobody keep the server busy with %s', async (_, prepare) => {
  const player = server.room.signIns.withPassword('Ann', { salt: 'aa', hash: 'bb' }) as SignIn;
  const { path, body } = prepare(player);
  const headers = { Authorization: `Bearer ${player.sessionToken}` };
  const ask = async (): Promise<number> =>
    (await fetch(new URL(path, server.url), { method: 'POST', headers, body: JSON.stringify(body) })).status;
  // The clock stands still here, so all 150 requests fall into one span however slow the machine
  // is.
  for (let count = 0; count < REQUESTS.most; count += 1) expect(await ask()).toBe(200);
  expect([409, 429]).toContain(await ask());
  // `Brake` forgets a count that is exactly `perMs` old, so not a millisecond more is needed.
  clock.advance(REQUESTS.perMs);
  expect(await ask()).toBe(200);
});

it('names its own pages by https when a server in front of it speaks that', async () => {
  const player = server.room.signIns.withPassword('Ann', { salt: 'aa', hash: 'bb' }) as SignIn;
  const headers = { Authorization: `Bearer ${player.sessionToken}`, 'X-Forwarded-Proto': 'https' };
  const body = JSON.stringify({ query: '{ casinoCategories { imageUrl } }' });
  const answer = await fetch(new URL('/graphql', server.url), { method: 'POST', headers, body });
  expect(await answer.text()).toContain(`"https://${new URL(server.url).host}/`);
});
