/*
 * Tests pictures from end to end: a real server on a temporary folder, real sockets, and fetch for
 * the files. Each test starts with Ann signed in. A Player records whatever the server sends, and
 * hear waits until a fitting message is among it, so the tests follow the server's answers instead
 * of fixed delays.
 */
import { existsSync, mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { parseAvatarCatalog } from '../../src/account/avatars/parseAvatarCatalog';
import { startPracticeServer, type PracticeServer } from '../index';

const pixel = Buffer.from('R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7', 'base64');
/** Of a few bytes, and with nearly as many points as a file can have. */
const enormous = Buffer.from(pixel);
// Buffer.from copies a buffer, so pixel itself stays unchanged.
enormous.fill(0xff, 32, 36);
const MEGABYTE = 1024 * 1024;

type Data = Record<string, unknown>;

/** A player at a real socket. */
class Player {
  /**
   * Messages are never taken out, so hear also finds those that came before it was called.
   */
  readonly told: { name: string; data: Data }[] = [];
  readonly socket: WebSocket;
  isCutOff = false;

  constructor(url: string) {
    // Replaces the first "http" alone, which turns http into ws and https into wss.
    this.socket = new WebSocket(`${url.replace('http', 'ws')}socket`);
    this.socket.on('close', () => (this.isCutOff = true));
    this.socket.on('message', (content) => {
      const { type, event, data } = JSON.parse(String(content)) as { type: string; event: string; data: Data };
      this.told.push({ name: `${type}/${event}`, data });
    });
  }

  async signIn(username: string): Promise<string> {
    // Has to be called right after the player is made: a socket that is open already won't emit
    // 'open' again, and this would wait forever.
    await new Promise((resolve) => this.socket.on('open', resolve));
    const data = { username, password: 'secret' };
    this.socket.send(JSON.stringify({ type: 'authentication', event: 'login', data }));
    return String((await this.hear('authentication/loginSuccess')).id);
  }

  say(event: string, data: Data): void {
    this.socket.send(JSON.stringify({ type: 'player', event, data }));
  }

  /**
   * Claims PNG whatever the content is. The pixel is served as image/gif later, which shows that
   * the claim doesn't count.
   */
  upload(requestId: string, content: Buffer): void {
    this.say('updateAvatar', {
      requestId,
      filename: 'x',
      mimeType: 'image/png',
      contentBase64: content.toString('base64'),
    });
  }

  /**
   * Answers the earliest message that fits, so repeated requests need ids of their own; otherwise
   * an old answer would pass for the new one. Fields are compared with ===, which suits plain
   * values but not objects.
   */
  async hear(name: string, fields: Data = {}): Promise<Data> {
    const fits = (frame: { name: string; data: Data }): boolean =>
      frame.name === name && Object.entries(fields).every(([field, value]) => frame.data[field] === value);
    await expect.poll(() => this.told.some(fits)).toBe(true);
    return this.told.find(fits)!.data;
  }
}

let folder: string;
let server: PracticeServer;
let ann: Player;
let annsId: string;

// A new folder for each test keeps accounts and pictures apart, and lets a restarted server find
// them again.
beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'pictures-'));
  server = await startPracticeServer({ tables: 1, accounts: join(folder, 'accounts.json') });
  ann = new Player(server.url);
  annsId = await ann.signIn('Ann');
});
afterEach(async () => {
  // The server stops before its folder is removed, so it isn't running on files that vanish.
  await server.stop();
  rmSync(folder, { recursive: true });
});

test('the catalog is one that clients take, and every picture in it is there', async () => {
  ann.say('requestAvatarCatalog', {});
  const data = await ann.hear('player/avatarCatalog');
  // The test server speaks plain http, so the strict reading has to fail; this also shows that the
  // addresses are whole ones.
  expect(() => parseAvatarCatalog(data, { allowInsecure: false })).toThrow('HTTPS');
  const { avatars } = parseAvatarCatalog(data, { allowInsecure: true });
  for (const { avatarUrl } of avatars) {
    expect(avatarUrl.startsWith(server.url)).toBe(true);
    expect(existsSync(join('public', new URL(avatarUrl).pathname)), avatarUrl).toBe(true);
  }
});

test('a new picture is seen by everybody at once, and still after a restart', async () => {
  const table = server.table('t1');
  // Ann is seated before the upload, so that the change must also reach a player already at a
  // table.
  table.takeSeat(
    { userId: annsId, username: 'Ann', avatarUrl: './images/avatar/default-avatar-1.jpg' },
    { seat: table.settings.seats - 1, stack: 100 },
  );
  const bob = new Player(server.url);
  await bob.signIn('Bob');

  ann.upload('avatar-1', pixel);
  const { avatarUrl } = await ann.hear('player/avatarUpdate', { requestId: 'avatar-1', userId: annsId });
  // The desktop program's pages lie elsewhere, and can't find what is named from the page on.
  await bob.hear('player/avatarUpdate', { userId: annsId, avatarUrl });
  // The seat may hold the address relative to the page, so it is made whole before comparing.
  expect(new URL(table.findPlayer(annsId)!.avatarUrl, server.url).href).toBe(avatarUrl);

  await server.restart();
  const picture = await fetch(String(avatarUrl));
  expect(picture.headers.get('content-type')).toBe('image/gif');
  expect(picture.headers.get('x-content-type-options')).toBe('nosniff');
  expect(Buffer.from(await picture.arrayBuffer()).equals(pixel)).toBe(true);
});

test('players keep one own picture at most', async () => {
  const files = (): string[] => readdirSync(join(folder, 'accounts.json.pictures'));
  ann.upload('avatar-1', pixel);
  await ann.hear('player/avatarUpdate', { requestId: 'avatar-1' });
  // The name is kept to check later that this very file is gone, not merely that one file is left.
  const [first] = files();
  expect((await fetch(`${server.url}site/pictures/${first}`)).status).toBe(200);
  ann.upload('avatar-2', pixel);
  await ann.hear('player/avatarUpdate', { requestId: 'avatar-2' });
  expect(files()).toHaveLength(1);
  expect(files()).not.toContain(first);
  ann.say('selectPredefinedAvatar', { requestId: 'avatar-select-1', avatarId: 'owl' });
  await ann.hear('player/avatarUpdate', { requestId: 'avatar-select-1' });
  expect(files()).toEqual([]);
  expect((await fetch(`${server.url}site/pictures/${first}`)).status).toBe(404);
  // The encoded slash keeps the URL from being shortened on the way, so the server receives the
  // name with its two dots and must not hand out the accounts file.
  expect((await fetch(`${server.url}site/pictures/..%2Faccounts.json`)).status).toBe(404);
});

test('only pictures are taken, up to three megabytes; anything else of that length ends the link', async () => {
  // Zeros after the pixel bring it to exactly 3,145,728 bytes, the largest size allowed; as base64
  // that is 4,194,304 characters. The first refused picture has one byte more.
  const largest = Buffer.concat([pixel, Buffer.alloc(3 * MEGABYTE - pixel.length)]);
  ann.upload('largest', largest);
  await ann.hear('player/avatarUpdate', { requestId: 'largest' });
  const refused: [string, Buffer][] = [
    ['tooLarge', Buffer.concat([largest, Buffer.alloc(1)])],
    ['drawing', Buffer.from('<svg xmlns="http://www.w3.org/2000/svg"><script>alert(1)</script></svg>')],
    ['page', Buffer.from('<!doctype html>GIF89a')],
    ['nothing', Buffer.alloc(0)],
    ['cutOff', pixel.subarray(0, 20)],
    ['enormous', enormous],
  ];
  // One at a time, each waiting for its own refusal, so a missing answer is noticed at the upload
  // that caused it.
  for (const [requestId, content] of refused) {
    ann.upload(requestId, content);
    await ann.hear('player/avatarUpdateFailed', { requestId });
  }
  ann.say('selectPredefinedAvatar', { requestId: 'unknown', avatarId: 'unicorn' });
  // This is Ann's eighth change in a row. The code arrives only if the brake still allows it,
  // because the brake's own refusal has none.
  await ann.hear('player/avatarUpdateFailed', { requestId: 'unknown', code: 'AVATAR_NOT_FOUND' });

  expect(ann.isCutOff).toBe(false);
  // Far shorter than the pictures above, yet too long for a message that carries none.
  ann.say('updateUserSettings', { language: 'x'.repeat(MEGABYTE) });
  await expect.poll(() => ann.isCutOff).toBe(true);
});
