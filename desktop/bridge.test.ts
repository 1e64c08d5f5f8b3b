/*
 * Runs the preload script under several page origins and looks at what it hands to the page. The
 * script decides while it loads, so a test stubs the globals first and imports it afterwards, and
 * the modules are reset in between.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

const exposeInMainWorld = vi.fn();
const send = vi.fn();
// The factory runs only when a test imports the bridge; by then both mocks exist.
vi.mock('electron', () => ({ contextBridge: { exposeInMainWorld }, ipcRenderer: { send } }));

beforeEach(() => {
  vi.clearAllMocks();
  vi.resetModules();
});
afterEach(() => vi.unstubAllGlobals());

test('pages of the client get the bridge', async () => {
  vi.stubGlobal('origin', 'app://poker.velmora.example');
  vi.stubGlobal('document', {});
  vi.stubGlobal(
    'MutationObserver',
    class {
      observe() {}
    },
  );
  await import('./bridge');
  const [name, bridge] = exposeInMainWorld.mock.calls[0] as [string, Window['vlm'] & { version: string }];
  expect([name, bridge.version]).toEqual(['vlm', '1.0.0']);
  expect(bridge.registerWindowRoomId?.('r1')).toBeUndefined();
  expect(bridge.focusWindowByRoomId?.('r2')).toBeUndefined();
  expect(send.mock.calls).toEqual([
    ['register-window-room-id', 'r1'],
    ['focus-window-by-room-id', 'r2'],
  ]);
});

// An origin of null is the word that pages without an origin of their own report.
test.each(['https://games.velmora.example', 'null'])('a casino game of the origin %s gets none', async (origin) => {
  vi.stubGlobal('origin', origin);
  await import('./bridge');
  expect(exposeInMainWorld).not.toHaveBeenCalled();
});
