import { mkdtempSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { createServer, get, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { serveFile } from './staticFiles';

let folder: string;
let server: Server;

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'static-'));
  for (const name of ['main.js', 'main.js.br', 'main.js.gz', 'logo.png']) writeFileSync(join(folder, name), name);
  server = createServer((request, response) => void serveFile(folder, request.url!, request, response));
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
});
afterEach(() => {
  server.close();
  rmSync(folder, { recursive: true });
});

/** Without `fetch`, which would unpack what it gets. */
async function ask(path: string, headers: Record<string, string> = {}): Promise<IncomingMessage & { body: string }> {
  const { port } = server.address() as AddressInfo;
  const response = await new Promise<IncomingMessage>((resolve, reject) => {
    get({ port, path, headers, agent: false }, resolve).on('error', reject);
  });
  return Object.assign(response, { body: await text(response) });
}

it.each([
  ['/main.js', 'gzip, deflate, br, zstd', 'main.js.br', 'br'],
  // Browsers read the smaller form only over a safe connection.
  ['/main.js', 'gzip, deflate', 'main.js.gz', 'gzip'],
  ['/main.js', 'br;q=0, gzip; q=0.5', 'main.js.gz', 'gzip'],
  ['/main.js', '', 'main.js', undefined],
  ['/logo.png', 'gzip, br', 'logo.png', undefined],
])('%s for who reads "%s" is %s', async (path, accepted, body, encoding) => {
  const answer = await ask(path, { 'Accept-Encoding': accepted });
  expect([answer.body, answer.headers['content-encoding']]).toEqual([body, encoding]);
  expect(answer.headers['content-type']).toBe(path === '/main.js' ? 'text/javascript; charset=utf-8' : 'image/png');
});

it('keeps the forms of a file apart for those who store them', async () => {
  const { headers } = await ask('/main.js', { 'Accept-Encoding': 'gzip' });
  expect(headers.vary).toBe('Accept-Encoding');
  const askAgain = (accepted: string) =>
    ask('/main.js', { 'Accept-Encoding': accepted, 'If-None-Match': headers.etag! });
  expect((await askAgain('gzip')).statusCode).toBe(304);
  expect((await askAgain('br')).body).toBe('main.js.br');
});

it('sends a file itself that has changed since it was compressed', async () => {
  const later = new Date(Date.now() + 5000);
  utimesSync(join(folder, 'main.js'), later, later);
  expect((await ask('/main.js', { 'Accept-Encoding': 'gzip, br' })).body).toBe('main.js');
});
