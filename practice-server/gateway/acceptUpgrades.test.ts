/*
 * Checks that the server keeps running when clients ask for a WebSocket and break the connection
 * off at once, on different paths.
 */
import { connect } from 'node:net';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { startPracticeServer, type PracticeServer } from '../index';

let server: PracticeServer;

beforeEach(async () => {
  server = await startPracticeServer({ tables: 0 });
});
afterEach(() => server.stop());

/** Asks for a WebSocket, and is gone before the answer. */
function askAndHangUp(path: string): Promise<void> {
  const socket = connect(Number(new URL(server.url).port), '127.0.0.1', () => {
    socket.write(`GET ${path} HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n`);
    // Waits a turn so that the request can go out first, then resets the connection instead of
    // ending it in the ordinary way.
    setImmediate(() => socket.resetAndDestroy());
  });
  return new Promise((resolve) => socket.on('close', () => resolve()));
}

it.each(['/socket', '/websocket/', '/nowhere'])('outlives those who ask for %s and hang up', async (path) => {
  // When the reset arrives is a matter of timing, so one try would prove little.
  for (let count = 0; count < 50; count += 1) await askAndHangUp(path);
  expect((await fetch(server.url)).status).toBe(200);
});
