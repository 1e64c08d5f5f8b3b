/*
 * Writes settings to a temporary file and reads them back through `readRoomSettings`. Usable
 * settings must come back unchanged; others must give one complaint on the console and the exit
 * code 2.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
// @ts-expect-error A script without types.
import { readRoomSettings } from './lib/stageDesktop.mjs';

const settings = {
  serverSocketUrl: 'wss://room.example/socket',
  graphqlUrl: 'https://room.example/graphql',
  siteBaseUrl: 'https://room.example/site',
  makerSiteDomain: 'room.example',
};

test.each([
  ['whole addresses', settings, null],
  ['a server without encryption', { ...settings, serverSocketUrl: 'ws://room.example/socket' }, null],
  ['a list', [], 'must be a JSON object'],
  ['no addresses', {}, '"serverSocketUrl" is missing'],
  [
    'a relative address',
    { ...settings, graphqlUrl: './graphql' },
    '"graphqlUrl" must be a whole address, not "./graphql"',
  ],
])('a program is put together with settings of %s, or says why not', async (_name, content, refusal) => {
  const exit = vi.spyOn(process, 'exit').mockReturnValue(undefined as never);
  const complain = vi.spyOn(console, 'error').mockReturnValue();
  const folder = mkdtempSync(join(tmpdir(), 'settings-'));
  const file = join(folder, 'settings.json');
  writeFileSync(file, JSON.stringify(content));
  const read: unknown = await readRoomSettings(file);
  rmSync(folder, { recursive: true });
  if (refusal) {
    expect(complain).toHaveBeenCalledExactlyOnceWith(expect.stringContaining(refusal));
    expect(exit).toHaveBeenCalledExactlyOnceWith(2);
  } else expect(read).toEqual(content);
  // The spies count calls, and the next row expects exactly one, so they are taken off again.
  vi.restoreAllMocks();
});
