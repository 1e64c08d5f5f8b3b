/*
 * Checks which file an address of the program's own scheme leads to, and that nothing outside the
 * build's folder is ever handed out. The files are real ones in a temporary folder, since links
 * and missing files are judged by asking the disk; only Electron and the settings are replaced.
 * Each test calls serveFrom first, which loads appFiles anew for a given folder, and then uses
 * what that module exports.
 */
import { mkdirSync, mkdtempSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';

const folder = mkdtempSync(join(tmpdir(), 'app-files-'));
const build = join(folder, 'build');

/**
 * Calls of vi.mock are moved above the rest of the file, so what they name has to be moved up with
 * them.
 */
const { fetchFile, handle } = vi.hoisted(() => ({ fetchFile: vi.fn(), handle: vi.fn() }));
vi.mock('electron', () => ({ net: { fetch: fetchFile }, protocol: { handle } }));

/** The handler as it serves that folder. */
async function serveFrom(BUILD_DIR: string) {
  // The module works out its start page while it loads, so another folder needs a fresh copy.
  vi.resetModules();
  // The address of game launches can be left out, as only isGameLaunch reads it and nothing here
  // calls that.
  vi.doMock('./settings', () => ({ APP_PROTOCOL: 'app', APP_HOST: 'poker.example', BUILD_DIR }));
  return (await import('./appFiles')).getAppProtocolFilePath;
}

beforeAll(() => {
  mkdirSync(join(build, 'images'), { recursive: true });
  // Begins with the same letters as the build's folder, so a comparison without the separator
  // would let it through.
  mkdirSync(join(folder, 'build-secrets'));
  for (const file of ['build/index.html', 'build/images/a b.webp', 'secret', 'build-secrets/key']) {
    writeFileSync(join(folder, file), file);
  }
  // Its path lies within the build and only its real path leads out.
  symlinkSync(join(folder, 'secret'), join(build, 'link'));
});
afterAll(() => rmSync(folder, { recursive: true }));

const startPage = join(build, 'index.html');
const nothing = null;

// Plain dots are already resolved by the URL parser, so /../../secret arrives as /secret, which is
// no file of the build and gives the start page. Encoded slashes survive the parser and lead out
// only once decoded, which gives null.
test.each([
  ['app://poker.example', startPage],
  ['app://poker.example/', startPage],
  ['app://poker.example/images/a%20b.webp?appearance-rev=2#x', join(build, 'images/a b.webp')],
  ['app://poker.example//images/a b.webp', join(build, 'images/a b.webp')],
  ['app://poker.example/images%5Ca%20b.webp', join(build, 'images/a b.webp')],
  ['app://poker.example/lobby/cash', startPage],
  ['app://poker.example/images/', startPage],
  ['app://poker.example/assets/gone.js', startPage],
  ['app://poker.example/index.html%00.js', startPage],
  ['app://poker.example/../../secret', startPage],
  ['app://poker.example/..%2fsecret', nothing],
  ['app://poker.example/images/..%2f..%2Fsecret', nothing],
  ['app://poker.example/%2e%2e%5csecret', nothing],
  ['app://poker.example/..%2fbuild-secrets%2fkey', nothing],
  ['app://poker.example/link', nothing],
  ['app://poker.example/%E0%A4%A', nothing],
  ['app://other.example/index.html', nothing],
  ['app://poker.example.other/', nothing],
  ['app://poker.example@other/', nothing],
  ['https://poker.example/', nothing],
  ['nonsense', nothing],
])('%s serves %s', async (address, file) => {
  const getAppProtocolFilePath = await serveFrom(build);
  expect(getAppProtocolFilePath(address)).toBe(file);
});

test('a video gets the piece of its file that it asks for', async () => {
  await serveFrom(build);
  // This import yields the copy that serveFrom has just loaded, as nothing was reset in between.
  (await import('./appFiles')).registerAppProtocol();
  const serve = handle.mock.calls[0]![1] as (request: Request) => unknown;
  serve(
    new Request('app://poker.example/images/a%20b.webp', {
      headers: { Range: 'bytes=4-', Origin: 'app://poker.example' },
    }),
  );
  const address = pathToFileURL(join(build, 'images/a b.webp')).href;
  // The range is passed on, the origin is not.
  expect(fetchFile).toHaveBeenCalledExactlyOnceWith(address, { headers: { Range: 'bytes=4-' } });
});

test('on Windows no other drive or machine is asked', async () => {
  vi.doMock('node:path', async () => (await vi.importActual<typeof import('node:path')>('node:path')).win32);
  const getAppProtocolFilePath = await serveFrom('C:\\Velmora\\build');
  // The loaded module keeps the Windows paths; only later imports get the real ones again.
  vi.doUnmock('node:path');
  const serve = (path: string) => getAppProtocolFilePath(`app://poker.example/${path}`);
  // The third one resolves to C:\Velmora\build:stream, beside the folder and not below it.
  const away = ['D:/secret', 'D:secret', 'C:%5CUsers', '..%5cbuild:stream', '%5C..%5c..%5CUsers'];
  expect(away.map(serve)).toEqual(away.map(() => null));
  // Leading slashes are dropped, so machine and share become mere folders in the build. They don't
  // exist there, hence the start page.
  const own = ['%5c%5Cmachine%5cshare%5cfile', '//machine/share/file', 'lobby/cash'];
  expect(own.map(serve)).toEqual(own.map(() => 'C:\\Velmora\\build\\index.html'));
});
