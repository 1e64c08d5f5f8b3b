/*
 * Starts practice servers in this process and talks to them over real HTTP and WebSocket
 * connections. Each test gets a new temporary folder and an empty list of servers. What start()
 * opens goes into that list, so that the clean-up can stop it even when a test fails halfway.
 * Tests that need time to pass hand in a fake clock, while the sockets stay real and their events
 * have to be awaited. The last test needs no server and plays evenings directly.
 */
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { FakeTimers } from '../src/core/testing/FakeTimers';
import { PROBE_MS } from './gateway/webSocketLinks';
import { MOST_LINKS_PER_ADDRESS } from './ground/limits';
import { startPracticeServer, type PracticeServer, type PracticeServerOptions } from './index';
import { planFault, readFault } from './links/planFault';
import { planTables } from './tables/defaultTables';
import { Evening } from './testing/Evening';

let folder: string;
let servers: PracticeServer[];

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'practice-'));
  servers = [];
});

afterEach(async () => {
  // Servers stop before the folder goes, because their accounts file may lie in it.
  await Promise.all(servers.map((server) => server.stop()));
  rmSync(folder, { recursive: true });
});

async function start(options: PracticeServerOptions = {}): Promise<PracticeServer> {
  // One table unless the options say otherwise, since they are spread last. Without a port the
  // system picks a free one, so servers don't collide.
  const server = await startPracticeServer({ tables: 1, ...options });
  servers.push(server);
  return server;
}

/** Sends these frames and waits for the answer of that name. */
function ask(server: PracticeServer, frames: readonly string[], answer: string): Promise<Record<string, unknown>> {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}socket`);
  socket.on('open', () => frames.forEach((frame) => socket.send(frame)));
  return new Promise((resolve, reject) => {
    socket.on('error', reject);
    socket.on('message', (content) => {
      const text = String(content);
      // This is bare text and no JSON, so parsing it would throw.
      if (text === 'pong') return;
      const { type, event, data } = JSON.parse(text) as { type: string; event: string; data: Record<string, unknown> };
      // Everything else that the server tells is passed over. If the answer never comes, the
      // promise stays open until the test times out.
      if (`${type}/${event}` !== answer) return;
      socket.close();
      resolve(data);
    });
  });
}

const login = JSON.stringify({ type: 'authentication', event: 'login', data: { username: 'Ann', password: 'secret' } });
const join1 = JSON.stringify({ type: 'room', event: 'join', data: { roomId: 't1' } });

test('one address serves the client, its socket and GraphQL', async () => {
  writeFileSync(join(folder, 'index.html'), 'the client');
  mkdirSync(join(folder, 'cashier'), { recursive: true });
  writeFileSync(join(folder, 'cashier/index.html'), 'back from the cashier');
  const server = await start({ clientFolder: folder });
  const read = async (path: string, init?: RequestInit): Promise<string> => {
    const response = await fetch(server.url + path, init);
    return `${response.status} ${await response.text()}`;
  };
  expect(await read('')).toBe('200 the client');
  expect(await read('cashier?paid=1')).toBe('200 back from the cashier');
  // A plain "../" would be resolved by fetch itself. With the slashes encoded, the dots reach the
  // server.
  expect(await read('..%2F..%2Fetc%2Fpasswd')).toMatch(/^404/);
  // Unlike a dot, [^] also matches line breaks, so the words may stand anywhere in the page.
  expect(await read('site/casino')).toMatch(/^200[^]*Not part of practice/);
  expect(await read('site/account/register')).toMatch(/^200[^]*Choose any <b>user name/);

  expect(await ask(server, ['ping', login, join1], 'room/joinSuccessful')).toMatchObject({ roomId: 't1' });
  const { sessionToken } = await ask(server, [login], 'authentication/loginSuccess');
  expect(await read('site/casino-race/all-race')).toMatch(/^200[^]*>1\. \w+[^]*\$2,500/);
  expect(await read(`site/casino/category/blackjack?pokerToken=${String(sessionToken)}`)).toMatch(
    /^200[^]*<title>Blackjack/,
  );
  const query = JSON.stringify({ query: 'query DebugCardAccessStatus { debugCardAccessStatus { eligible enabled } }' });
  const headers = { Authorization: `Bearer ${String(sessionToken)}`, 'Content-Type': 'application/json' };
  expect(await read('graphql', { method: 'POST', body: query })).toMatch(/^401/);
  const answer = '200 {"data":{"debugCardAccessStatus":{"eligible":false,"enabled":false}}}';
  expect(await read('graphql', { method: 'POST', body: query, headers })).toBe(answer);

  // A planned fault is used up by the first frame that meets it: the next query gets no answer and
  // gives up after 200 ms, and the same query after it is answered as before.
  planFault(server, readFault('DebugCardAccessStatus=lose'));
  const lost = read('graphql', { method: 'POST', body: query, headers, signal: AbortSignal.timeout(200) });
  await expect(lost).rejects.toThrow('timeout');
  expect(await read('graphql', { method: 'POST', body: query, headers })).toBe(answer);
});

test('links are opened for the client’s own page and for tools, and for one address not without end', async () => {
  const { url } = await start();
  // Resolves either way, with "open" or with the error text, in which ws names the HTTP status of
  // the refusal. The sockets stay open, as the count below needs.
  const open = (origin?: string): Promise<string> => {
    const socket = new WebSocket(`${url.replace('http', 'ws')}socket`, { origin });
    return new Promise((resolve) => {
      socket.on('open', () => resolve('open'));
      socket.on('error', (error) => resolve(error.message));
    });
  };
  expect(await open('https://elsewhere.example')).toContain('403');
  expect(await open(new URL(url).origin)).toBe('open');
  // The link from the page's own origin is still open and counts too. With a limit of 10, these 10
  // would make 11, so exactly one must be refused.
  const others = await Promise.all(Array.from({ length: MOST_LINKS_PER_ADDRESS }, () => open()));
  expect(others.filter((answer) => answer !== 'open')).toEqual([expect.stringContaining('503')]);
});

test('a silent client keeps its link as long as it is there', async () => {
  const clock = new FakeTimers();
  const server = await start({ clock });
  const connect = async (autoPong: boolean): Promise<WebSocket> => {
    // Without autoPong, ws leaves the server's pings unanswered, as a client would that has
    // vanished without closing.
    const socket = new WebSocket(`${server.url.replace('http', 'ws')}socket`, { autoPong });
    await once(socket, 'open');
    return socket;
  };
  const [idle, dead] = [await connect(true), await connect(false)];
  // The listeners are there before the clock moves, so no ping can be missed.
  const asked = [once(idle, 'ping'), once(dead, 'ping')];
  clock.advance(45_000);
  await Promise.all(asked);
  // Frames of one link keep their order. When the pong to this ping is back, the server must
  // already have read the automatic pong that was sent before it. Otherwise the clock could run on
  // too early and the idle link would seem dead as well.
  const answered = once(idle, 'pong');
  idle.ping();
  await answered;
  clock.advance(PROBE_MS);
  await once(dead, 'close');
  expect(idle.readyState).toBe(WebSocket.OPEN);
  idle.close();
});

test('accounts are kept in a file, which no half-written one replaces', async () => {
  const accounts = join(folder, 'data', 'accounts.json');
  const first = await start({ accounts });
  const { id } = await ask(first, [login], 'authentication/loginSuccess');
  await first.stop();
  // The first server has been stopped already, and the clean-up must not stop it again.
  servers = [];
  // A broken file beside the whole one does no harm: the same id comes back.
  writeFileSync(`${accounts}.new`, '{"version":1,"acc');
  expect(await ask(await start({ accounts }), [login], 'authentication/loginSuccess')).toMatchObject({ id });
  // When the accounts file itself is broken, the start fails instead of going on with no accounts.
  writeFileSync(accounts, '{"version":1,"acc');
  await expect(start({ accounts })).rejects.toThrow("can't be read");
});

test('a message can bring the server down, which starts again at its place with the same accounts', async () => {
  const server = await start();
  const { id } = await ask(server, [login], 'authentication/loginSuccess');
  planFault(server, readFault('getUserConnectedCount=restart'));
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}socket`);
  await once(socket, 'open');
  // Kept for comparison: a restart puts a new room in the place of this one.
  const { room } = server;
  for (const frame of [login, JSON.stringify({ type: 'app', event: 'getUserConnectedCount', data: {} })])
    socket.send(frame);
  await once(socket, 'close');
  // The socket closes while the old run is ending, before the new one listens, so the change of
  // rooms has to be waited for. The address stays good because a restart takes the same port.
  await expect.poll(() => server.room !== room).toBe(true);
  expect(await ask(server, [login], 'authentication/loginSuccess')).toMatchObject({ id });
});

test.each<[string, PracticeServerOptions, string, boolean]>([
  ['serves on the own machine', {}, 'glass table', true],
  ['serves nobody when others can get in', { host: '0.0.0.0' }, 'glass table', false],
  ['gives way to a chosen one', { host: '0.0.0.0', debugPassword: 'my own' }, 'glass table', false],
  ['can be chosen', { host: '0.0.0.0', debugPassword: 'my own' }, 'my own', true],
])('the password for all cards %s', async (_, options, password, isGood) => {
  const { room, url } = await start(options);
  const socket = new WebSocket(`${url.replace('http', 'ws')}socket`);
  socket.on('open', () => socket.send(login.replace('Ann', 'engineer')));
  // The account appears only once the sign-in has gone through, some time after the socket has
  // opened.
  await expect.poll(() => room.book.all.length).toBe(1);
  const { id } = room.book.all[0]!;
  // Null means that the password was accepted.
  expect(room.debugCardDesk.enable(id, password)).toBe(isGood ? null : 'denied');
  socket.close();
});

test('the first free port is taken', async () => {
  const first = await start();
  const port = Number(new URL(first.url).port);
  // The first port is taken, so the server moves on to 0, which stands for any free one. A single
  // port leaves nothing to move on to, and the error comes through.
  const second = await start({ port: [port, 0] });
  expect(second.url).not.toBe(first.url);
  await expect(start({ port })).rejects.toThrow('EADDRINUSE');
});

test('the same seed deals and plays the same again, but no id ever comes back', () => {
  // Ids are hexadecimal and at least 16 digits long. They are blanked out before the two evenings
  // are compared, since they alone may differ.
  const ids = /\b[0-9a-f]{16,}\b/g;
  const play = (seed: string): { told: string; ids: string[] } => {
    const evening = new Evening({ tables: planTables(3), clock: new FakeTimers(), seed });
    const guest = evening.invite('Ann');
    evening.clock.advance(300_000);
    const told = JSON.stringify(guest.told);
    return { told: told.replace(ids, 'id'), ids: told.match(ids)! };
  };
  const [first, second] = [play('river'), play('river')];
  // Two evenings in which nothing happened would also be equal.
  expect(first.told.length).toBeGreaterThan(100_000);
  expect(second.told).toBe(first.told);
  // The sizes add up only if the evenings share no id: 3 and 4 ids with one in common would make
  // 6, not 7.
  expect(new Set([...first.ids, ...second.ids]).size).toBe(new Set(first.ids).size + new Set(second.ids).size);
  expect(play('flop').told).not.toBe(first.told);
});
