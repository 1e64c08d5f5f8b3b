/*
 * Checks prices from outside, through real sockets to a server without tables, and the wandering
 * of a single market directly. The server is started anew for each test, so no reader or count of
 * frames is carried over.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { WebSocket } from 'ws';
import { FRAMES } from '../ground/limits';
import { startPracticeServer, type PracticeServer } from '../index';
import { seededRandom } from '../poker/random';
import { CoinMarket } from './CoinMarket';

let server: PracticeServer;

beforeEach(async () => {
  server = await startPracticeServer({ tables: 0 });
});
afterEach(() => server.stop());

it('tells who asks what coins cost, at once and whenever it changes', async () => {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}websocket/`, 'wamp');
  const heard: unknown[] = [];
  socket.on('message', (text) => heard.push(JSON.parse(String(text))));
  socket.on('open', () => {
    // The first two must be passed over without closing the socket: one can't be parsed, the other
    // has a code that isn't a subscription's.
    for (const text of ['no JSON', '[6,"ping",{}]', '[5,"crypto-exchange",{"match":"exact"}]']) socket.send(text);
  });
  const quote = (coin: string): unknown => {
    const data = { exchangeCurrency: coin, exchangeBaseCurrency: 'USD', value: expect.stringMatching(/^\d+(\.\d+)?$/) };
    return [8, 'crypto-exchange', { data: expect.objectContaining({ ...data, valueChange: expect.any(Number) }) }];
  };
  // The greeting and two quotes at once make three, so a fourth message shows that the timer has
  // sent one by itself.
  await expect.poll(() => heard.length).toBeGreaterThan(3);
  expect(heard.slice(0, 3)).toEqual([[0, 'session'], quote('BTC'), quote('ETH')]);
  socket.terminate();
});

it('has no time for who talks without end', async () => {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}websocket/`, 'wamp');
  const talk = (): void => {
    // Counting from zero up to and including the limit sends one frame more than it.
    for (let count = 0; count <= FRAMES.most; count += 1) socket.send('[6,"ping",{}]');
  };
  // An error event that nobody listens to would be thrown.
  socket.on('open', talk).on('error', () => {});
  await expect.poll(() => socket.readyState).toBe(WebSocket.CLOSED);
});

it.each(['https://elsewhere.example', 'null'])('tells pages of %s nothing', async (origin) => {
  const socket = new WebSocket(`${server.url.replace('http', 'ws')}websocket/`, 'wamp', { origin });
  // A handshake turned down by verifyClient reaches the client as an error that names the HTTP
  // status.
  const error = await new Promise<Error>((resolve) => void socket.on('error', resolve));
  expect(error.message).toContain('401');
});

it('lets a price wander for days without getting lost', () => {
  const market = new CoinMarket(64_000, seededRandom('days'));
  const values = Array.from({ length: 100_000 }, () => market.move().value);
  expect(Math.min(...values)).toBeGreaterThan(60_000);
  expect(Math.max(...values)).toBeLessThan(68_000);
  expect(new Set(values).size).toBeGreaterThan(50_000);
});
