import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import settings from './settings.json';
import { ElectronStandIn, type WindowStandIn } from './testing/ElectronStandIn';

const ORIGIN = `app://${settings.appHost}`;
const LAUNCH = settings.gameLaunchAddress;
const CASINO = new URL(LAUNCH).origin;
const QUIT = 1;

let electron: ElectronStandIn;
let main: WindowStandIn;
let updater: { on: ReturnType<typeof vi.fn>; checkForUpdatesAndNotify: ReturnType<typeof vi.fn>; quitAndInstall: ReturnType<typeof vi.fn> };

beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetModules();
  electron = new ElectronStandIn();
  updater = {
    on: vi.fn(),
    checkForUpdatesAndNotify: vi.fn(async () => {
      throw new Error('The feed is silent');
    }),
    quitAndInstall: vi.fn(),
  };
  vi.doMock('electron', () => electron.module);
  vi.doMock('electron-updater', () => ({ default: { autoUpdater: updater } }));
  await import('./main');
  await vi.advanceTimersByTimeAsync(0);
  main = electron.windows[0]!;
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

const settle = () => vi.advanceTimersByTimeAsync(0);

async function downloadUpdate(): Promise<void> {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  await vi.advanceTimersByTimeAsync(2000);
  expect(updater.checkForUpdatesAndNotify).toHaveBeenCalledOnce();
  const [event, listener] = updater.on.mock.calls[0] as [string, (info: unknown) => void];
  expect(event).toBe('update-downloaded');
  listener({ version: '1.62.0' });
  await settle();
}

test('the main window loads the client and shows itself when that is drawn', () => {
  expect(main.options).toMatchObject({ width: 1400, height: 800, show: false, title: 'Velmora Poker' });
  expect(main.calls).toEqual([`load ${ORIGIN}`]);
  main.emit('ready-to-show');
  expect(main.calls).toContain('show');
  const privileges = { standard: true, secure: true, supportFetchAPI: true, corsEnabled: true, stream: true };
  expect(electron.schemes).toEqual([{ scheme: 'app', privileges }]);
});

test.each([
  ['', 'window'],
  ['about:blank', 'window'],
  [`${ORIGIN}/lobby`, 'window'],
  [`${LAUNCH}?game=7`, 'window'],
  [`${LAUNCH}pad`, 'browser'],
  [`${CASINO}/other`, 'browser'],
  [LAUNCH.replace(CASINO, `${CASINO}.other`), 'browser'],
  ['HTTPS://site.example/', 'browser'],
  ['http://site.example/', 'browser'],
  [`${ORIGIN}.other/`, 'nowhere'],
  [`${ORIGIN}@other/`, 'nowhere'],
  ['mailto:help@site.example', 'nowhere'],
  ['file:///etc/passwd', 'nowhere'],
])('a page that opens "%s" finds it in: %s', (address, place) => {
  // Windows that a window opens follow the same rules.
  const child = main.webContents.open('about:blank')!;
  for (const window of [main, child]) {
    electron.openedOutside.length = 0;
    const opened = window.webContents.open(address);
    expect(opened !== null).toBe(place === 'window');
    expect(electron.openedOutside).toEqual(place === 'browser' ? [address] : []);
    if (opened) {
      const { preload, ...rest } = opened.options.webPreferences!;
      expect(opened.options).toMatchObject({ backgroundColor: '#191A1F', minWidth: 800, minHeight: 600, useContentSize: true });
      expect(preload).toMatch(/bridge\.js$/);
      expect(rest).toEqual({ nodeIntegration: false, contextIsolation: true, sandbox: true });
    }
  }
});

test.each([
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, `${ORIGIN}/lobby`, 'there'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, 'https://site.example/', 'browser'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, LAUNCH, 'browser'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, 'file:///etc/passwd', 'nowhere'],
  ['client in a new window', { origin: ORIGIN, url: '' }, LAUNCH, 'there'],
  ['casino game', { origin: CASINO, url: LAUNCH }, 'https://maker.example/slots', 'there'],
])('a page of the %s (%o) that goes to %s gets: %s', (_page, frame, url, place) => {
  const preventDefault = vi.fn();
  main.webContents.emit('will-navigate', { url, frame, initiator: frame, preventDefault });
  expect(preventDefault).toHaveBeenCalledTimes(place === 'there' ? 0 : 1);
  expect(electron.openedOutside).toEqual(place === 'browser' ? [url] : []);
});

test('a page in a frame leads neither the client elsewhere nor the player to other programs', () => {
  const framed = { origin: 'https://site.example', url: 'https://site.example/chat' };
  const go = (event: string, url: string): boolean => {
    const preventDefault = vi.fn();
    const frame = event === 'will-navigate' ? { origin: ORIGIN, url: `${ORIGIN}/` } : framed;
    main.webContents.emit(event, { url, frame, initiator: framed, preventDefault });
    return preventDefault.mock.calls.length === 0;
  };
  expect(go('will-navigate', `${ORIGIN}/?token=another-player`)).toBe(false);
  for (const event of ['will-frame-navigate', 'will-redirect']) {
    expect(['mailto:a@b.example', 'search-ms:query=x', 'file:///etc/passwd'].filter((url) => go(event, url))).toEqual([]);
    const pages = ['https://site.example/rules', 'about:srcdoc', 'blob:https://site.example/1', `${ORIGIN}/hand-replay.html`];
    expect(pages.filter((url) => go(event, url))).toEqual(pages);
  }
  expect(electron.openedOutside).toEqual([]);
});

test('a casino game in a window of its own neither hears nor sees the player', () => {
  const setPermissionRequestHandler = vi.fn();
  electron.module.app.emit('session-created', { setPermissionRequestHandler });
  const [decide] = setPermissionRequestHandler.mock.calls[0] as [(...request: unknown[]) => void];
  const ask = (origin: string, permission: string): boolean => {
    const answer = vi.fn<(isGranted: boolean) => void>();
    decide({ mainFrame: { origin } }, permission, answer);
    return answer.mock.calls[0]![0];
  };
  expect(['media', 'geolocation', 'fileSystem', 'fullscreen'].filter((permission) => ask(CASINO, permission))).toEqual(['fullscreen']);
  expect(ask(ORIGIN, 'media')).toBe(true);
});

test('a table is raised in the window that has shown it last', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const [first, second] = [main.webContents.open('')!, main.webContents.open('')!];
  const register = (window: WindowStandIn, origin?: string) => electron.send(window, 'register-window-room-id', 'r1', origin);
  const raise = (origin = ORIGIN) => electron.send(main, 'focus-window-by-room-id', 'r1', origin);
  register(first);
  register(second, ORIGIN);
  register(first, CASINO);
  first.close();
  raise();
  raise(CASINO);
  expect(first.calls).toEqual([]);
  expect(second.calls).toEqual(['focus']);
  expect(warn).not.toHaveBeenCalled();

  second.close();
  raise();
  expect(warn).toHaveBeenCalledExactlyOnceWith('No window found for roomId: r1');
});

test('only the main window asks before it closes, and the others go with it', async () => {
  const table = main.webContents.open('')!;
  const lobby = table.webContents.open('')!;
  table.close();
  expect(electron.windows).toEqual([main, lobby]);
  expect(electron.questions).toEqual([]);

  main.close();
  main.close();
  await settle();
  expect(electron.questions).toEqual([
    { type: 'question', message: 'Are you sure you want to quit?', buttons: ['Cancel', 'Quit'], defaultId: 0, cancelId: 0 },
  ]);
  expect(electron.windows).toContain(main);

  electron.answer = QUIT;
  main.close();
  await settle();
  expect(electron.windows).toEqual([]);
  expect(electron.hasQuit).toBe(true);
});

test.each([
  ['Restart now', 0, 1],
  ['Later', 1, 0],
])('after an update and "%s" the program goes without a question', async (_button, answer, restarts) => {
  electron.answer = answer;
  await downloadUpdate();
  expect(electron.questions).toMatchObject([{ title: 'Update ready', message: expect.stringMatching(/^Version 1\.62\.0 of/) }]);
  expect(updater.quitAndInstall).toHaveBeenCalledTimes(restarts);
  main.close();
  expect(electron.questions).toHaveLength(1);
  expect(electron.hasQuit).toBe(true);
});

test('a Mac keeps the program, and opens a new main window when it is called', async () => {
  vi.stubGlobal('process', { ...process, platform: 'darwin' });
  electron.answer = QUIT;
  main.close();
  await settle();
  expect(electron.hasQuit).toBe(false);
  electron.module.app.emit('activate');
  electron.module.app.emit('activate');
  expect(electron.windows.map(({ calls }) => calls)).toEqual([[`load ${ORIGIN}`]]);
});

test('a program that is told to quit asks before any window closes', async () => {
  // On a Mac it would stay in the Dock without a window.
  vi.stubGlobal('process', { ...process, platform: 'darwin' });
  const table = main.webContents.open('')!;
  const preventDefault = vi.fn();
  electron.module.app.emit('before-quit', { preventDefault });
  await settle();
  expect(preventDefault).toHaveBeenCalledOnce();
  expect(electron.questions).toHaveLength(1);
  expect(electron.windows).toEqual([main, table]);

  electron.answer = QUIT;
  electron.module.app.emit('before-quit', { preventDefault });
  await settle();
  expect(electron.windows).toEqual([]);
  expect(electron.hasQuit).toBe(true);
  electron.module.app.emit('before-quit', { preventDefault });
  expect(preventDefault).toHaveBeenCalledTimes(2);
});
