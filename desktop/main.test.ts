import { resolve } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import settings from './settings.json';
import { ElectronStandIn, type WindowStandIn } from './testing/ElectronStandIn';

const ORIGIN = `app://${settings.appHost}`;
const LAUNCH = settings.gameLaunchAddress;
const CASINO = new URL(LAUNCH).origin;
/**
 * Neither the client nor the casino: somebody else's page, in a frame or in a window that it has
 * opened.
 */
const SITE = 'https://site.example';
/**
 * The place of the button among Cancel and Quit, which is how the dialog reports an answer.
 */
const QUIT = 1;

let electron: ElectronStandIn;
let main: WindowStandIn;
let updater: {
  on: ReturnType<typeof vi.fn>;
  checkForUpdatesAndNotify: ReturnType<typeof vi.fn>;
  quitAndInstall: ReturnType<typeof vi.fn>;
};

beforeEach(async () => {
  // Before the import, so that the timers the program sets while it starts are faked, too.
  vi.useFakeTimers();
  // The program keeps its state in its modules. Without this, ./main would not run a second time.
  vi.resetModules();
  electron = new ElectronStandIn();
  updater = {
    on: vi.fn(),
    checkForUpdatesAndNotify: vi.fn(async () => {
      // The check fails in every test, and the program has to go on regardless. News of a download
      // comes from downloadUpdate instead.
      throw new Error('The feed is silent');
    }),
    quitAndInstall: vi.fn(),
  };
  vi.doMock('electron', () => electron.module);
  vi.doMock('electron-updater', () => ({ default: { autoUpdater: updater } }));
  // The texts lie there as in a build.
  vi.doMock('./settings', async (load) => ({ ...(await load<object>()), BUILD_DIR: resolve('public') }));
  await import('./main');
  // Lets the start get past its promises, for the window is there only after them.
  await vi.advanceTimersByTimeAsync(0);
  main = electron.windows[0]!;
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
});

/**
 * Moves the clock by nothing, but lets waiting promises and timers that are due run.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

/**
 * Waits until the program has looked for updates, then plays the updater's part: it calls the
 * listener that the program has registered, with the version that the tests look for in the
 * question.
 */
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
  // Nothing but the load, so the window isn't shown before its page is drawn.
  expect(main.calls).toEqual([`load ${ORIGIN}`]);
  main.emit('ready-to-show');
  expect(main.calls).toContain('show');
  const privileges = { standard: true, secure: true, supportFetchAPI: true, corsEnabled: true, stream: true };
  expect(electron.schemes).toEqual([{ scheme: 'app', privileges }]);
});

// The near misses matter most. The launch address with "pad" behind it shares the beginning but
// not the path, and with ".other" behind the host it is another origin; both are web pages for the
// browser. The same tricks with the client's address lead nowhere, as its scheme means nothing to
// a browser.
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
    // Both windows write to the same list, so the second round has to start with an empty one.
    electron.openedOutside.length = 0;
    const opened = window.webContents.open(address);
    expect(opened !== null).toBe(place === 'window');
    expect(electron.openedOutside).toEqual(place === 'browser' ? [address] : []);
    if (opened) {
      // The path of the preload script depends on the machine and is checked by its end only. The
      // other preferences must match exactly, so an added one fails here.
      const { preload, ...rest } = opened.options.webPreferences!;
      expect(opened.options).toMatchObject({
        backgroundColor: '#191A1F',
        minWidth: 480,
        minHeight: 240,
        useContentSize: true,
      });
      expect(preload).toMatch(/bridge\.js$/);
      expect(rest).toEqual({ nodeIntegration: false, contextIsolation: true, sandbox: true });
    }
  }
});

// The frame is the page that is to be replaced, the initiator the one that wants it; they are the
// same unless a row ends with null, which stands for a page that has gone. An empty url marks a
// new window, which has the origin of its opener: there the client may start a game, while from
// its own page the same address goes to the browser. A missing initiator does not stop the client
// from restarting, but opens it to no window of others.
test.each([
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, `${ORIGIN}/lobby`, 'there'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, 'https://site.example/', 'browser'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, LAUNCH, 'browser'],
  ['client', { origin: ORIGIN, url: `${ORIGIN}/` }, 'file:///etc/passwd', 'nowhere'],
  ['client in a new window', { origin: ORIGIN, url: '' }, LAUNCH, 'there'],
  ['client that starts anew', { origin: ORIGIN, url: `${ORIGIN}/` }, `${ORIGIN}/`, 'there', null],
  ['casino game', { origin: CASINO, url: LAUNCH }, 'https://maker.example/slots', 'there'],
  ['casino game', { origin: CASINO, url: LAUNCH }, `${ORIGIN}/?token=another-player`, 'nowhere'],
  ['framed one’s new window', { origin: SITE, url: '' }, `${ORIGIN}/?token=another-player`, 'nowhere'],
  ['framed one’s new window', { origin: SITE, url: '' }, 'https://other.example/', 'browser'],
  ['framed one’s new window', { origin: SITE, url: 'about:blank' }, 'https://other.example/', 'browser'],
  ['framed one’s new window', { origin: SITE, url: '' }, LAUNCH, 'there'],
  ['framed one that has gone', { origin: SITE, url: '' }, `${ORIGIN}/?token=another-player`, 'nowhere', null],
])('a page of the %s (%o) that goes to %s gets: %s', (_page, frame, url, place, initiator: unknown = frame) => {
  const preventDefault = vi.fn();
  main.webContents.emit('will-navigate', { url, frame, initiator, preventDefault });
  // An address for the browser is stopped here as well, since it opens there instead.
  expect(preventDefault).toHaveBeenCalledTimes(place === 'there' ? 0 : 1);
  expect(electron.openedOutside).toEqual(place === 'browser' ? [url] : []);
});

test('a page in a frame leads neither the client elsewhere nor the player to other programs', () => {
  const client = { origin: ORIGIN, url: `${ORIGIN}/` };
  const framed = { origin: SITE, url: `${SITE}/chat`, top: client };
  // True when the event was let through. The framed page is the initiator each time, also when it
  // is the client's frame that is to move.
  const go = (event: string, url: string, frame: object = framed): boolean => {
    const preventDefault = vi.fn();
    main.webContents.emit(event, { url, frame, isMainFrame: frame !== framed, initiator: framed, preventDefault });
    return preventDefault.mock.calls.length === 0;
  };
  // The framed page tries to send the client around it to another account, directly and by way of
  // a redirect.
  expect(go('will-navigate', `${ORIGIN}/?token=another-player`, client)).toBe(false);
  expect(go('will-redirect', `${ORIGIN}/?token=another-player`, client)).toBe(false);
  for (const event of ['will-frame-navigate', 'will-redirect']) {
    // Keeps the addresses that got through, so the empty list says that none did.
    expect(['mailto:a@b.example', 'search-ms:query=x', 'file:///etc/passwd'].filter((url) => go(event, url))).toEqual(
      [],
    );
    const pages = ['https://site.example/rules', 'about:srcdoc', 'blob:https://site.example/1', `${ORIGIN}/cashier`];
    expect(pages.filter((url) => go(event, url))).toEqual(pages);
    // Now the site is its own top page. It may still frame all the others, but no longer the
    // client.
    framed.top = { origin: SITE, url: `${SITE}/` };
    expect(pages.filter((url) => !go(event, url))).toEqual([`${ORIGIN}/cashier`]);
    // The next event of the loop starts with the client on top again.
    framed.top = client;
  }
  expect(electron.openedOutside).toEqual([]);
});

test('no page opens the client while one of somebody else might ask for it', () => {
  const { frames } = main.webContents;
  const address = `${ORIGIN}/?token=another-player`;
  // A foreign frame inside the client's page is enough to refuse the address, although the client
  // itself may open it, as the second try without that frame shows.
  frames.push({ origin: SITE });
  expect(main.webContents.open(address)).toBeNull();
  frames.pop();
  expect(main.webContents.open(address)).not.toBeNull();
  expect(electron.openedOutside).toEqual([]);
});

describe('what a page may have of the player', () => {
  type Ask = (
    page: { origin: string; isFramed?: boolean },
    permission: string,
    mediaTypes?: string[],
  ) => Promise<boolean>;
  // Electron has two ways to a permission: a request, which may wait for the player's answer, and
  // a check, which must answer at once. The tests put the same question to both.
  let ask: Ask;
  let isGranted: (origin: string, permission: string, mediaType?: string) => boolean;

  // Runs after the outer setup, so the program already listens for new sessions. The two handlers
  // it gives to this one are taken out and called directly.
  beforeEach(() => {
    const session = { setPermissionRequestHandler: vi.fn(), setPermissionCheckHandler: vi.fn() };
    electron.module.app.emit('session-created', session);
    const [decide] = session.setPermissionRequestHandler.mock.calls[0] as [(...request: unknown[]) => void];
    const [check] = session.setPermissionCheckHandler.mock.calls[0] as [(...request: unknown[]) => boolean];
    ask = ({ origin, isFramed = false }, permission, mediaTypes) => {
      // A framed page asks from within the main window. Any other gets a window of its own, whose
      // first frame is given the page's origin.
      const window = isFramed ? main : main.webContents.open('')!;
      if (!isFramed) window.webContents.frames[0]!.origin = origin;
      // Of sound and picture, the program hears who asks in another way.
      const asker = mediaTypes
        ? { requestingUrl: `${ORIGIN}/`, isMainFrame: true, securityOrigin: `${origin}/` }
        : { requestingUrl: `${origin}/chat`, isMainFrame: !isFramed };
      return new Promise((answer) => decide(window.webContents, permission, answer, { ...asker, mediaTypes }));
    };
    // Checks know the same difference: with a media type the client's origin is passed and the
    // asker stands in the details.
    isGranted = (origin, permission, mediaType) =>
      mediaType
        ? check(null, permission, `${ORIGIN}/`, { mediaType, securityOrigin: `${origin}/` })
        : check(null, permission, `${origin}/`, {});
  });

  test.each([
    ['the client', { origin: ORIGIN }, ['media', 'geolocation', 'clipboard-read', 'fullscreen']],
    ['a casino game in its own window', { origin: CASINO }, ['fullscreen']],
    ['a page in a frame', { origin: SITE, isFramed: true }, ['fullscreen']],
  ])('%s', async (_name, page, expected) => {
    const all = ['media', 'geolocation', 'clipboard-read', 'fullscreen'];
    const given = await Promise.all(
      all.map((name) => ask(page, name, name === 'media' ? ['audio', 'video'] : undefined)),
    );
    // Requests and checks have to agree for each permission.
    expect(all.filter((_, index) => given[index])).toEqual(expected);
    expect(all.filter((name) => isGranted(page.origin, name, name === 'media' ? 'video' : undefined))).toEqual(
      expected,
    );
  });

  test.each([
    ['yes', 1, true],
    ['no', 0, false],
  ])('the chat hears him if he says so, and asks once: %s', async (_word, answer, isHeard) => {
    electron.answer = answer;
    const chat = { origin: SITE, isFramed: true };
    // A check can't ask the player, so before his answer it says no.
    expect(isGranted(SITE, 'media', 'audio')).toBe(false);
    // Two requests at the same time share one question and get the same answer.
    expect(await Promise.all([ask(chat, 'media', ['audio']), ask(chat, 'media', ['audio'])])).toEqual([
      isHeard,
      isHeard,
    ]);
    // The third comes after the answer and is decided from memory; the list below still holds a
    // single question.
    expect(await ask(chat, 'media', ['audio'])).toBe(isHeard);
    expect(electron.questions.map(({ message }) => message)).toEqual([
      'Do you allow site.example to use your microphone?',
    ]);
    expect(isGranted(SITE, 'media', 'audio')).toBe(isHeard);
    // The answer counts for this origin and for sound alone, not for other sites or the camera.
    expect(isGranted('https://other.example', 'media', 'audio')).toBe(false);
    expect(isGranted(SITE, 'media', 'video')).toBe(false);
  });
});

test('a table is raised in the window that has shown it last', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const [first, second] = [main.webContents.open('')!, main.webContents.open('')!];
  // Both windows register the same room, so the later one takes it over.
  const register = (window: WindowStandIn, origin?: string) =>
    electron.send(window, 'register-window-room-id', 'r1', origin);
  const raise = (origin = ORIGIN) => electron.send(main, 'focus-window-by-room-id', 'r1', origin);
  register(first);
  register(second, ORIGIN);
  // Comes last and would win the room back for the first window, were it not sent by a casino
  // page.
  register(first, CASINO);
  // Closing a window that no longer holds the room must leave the entry of the second untouched.
  first.close();
  raise();
  raise(CASINO);
  expect(first.calls).toEqual([]);
  // One focus for two calls, as the one from the casino's origin is ignored.
  expect(second.calls).toEqual(['focus']);
  expect(warn).not.toHaveBeenCalled();

  second.close();
  // With its window closed the room is forgotten, and the call ends in a warning instead of an
  // error.
  raise();
  expect(warn).toHaveBeenCalledExactlyOnceWith('No window found for roomId: r1');
});

test('only the main window asks before it closes, and the others go with it', async () => {
  const table = main.webContents.open('')!;
  // Opened by the table, but it doesn't depend on it: when the table closes, the lobby stays.
  const lobby = table.webContents.open('')!;
  table.close();
  expect(electron.windows).toEqual([main, lobby]);
  expect(electron.questions).toEqual([]);

  main.close();
  // Closing again while the question is still open must not bring up a second one.
  main.close();
  await settle();
  expect(electron.questions).toEqual([
    {
      type: 'question',
      message: 'Are you sure you want to quit?',
      buttons: ['Cancel', 'Quit'],
      defaultId: 0,
      cancelId: 0,
    },
  ]);
  // The first answer was to cancel, so the window is still there and can be asked about again.
  expect(electron.windows).toContain(main);

  electron.answer = QUIT;
  main.close();
  await settle();
  expect(electron.windows).toEqual([]);
  expect(electron.hasQuit).toBe(true);
});

// The numbers are the button that is pressed and how often the updater is then told to install.
// Later is no refusal to quit: closing the main window afterwards ends the program without the
// usual question.
test.each([
  ['Restart now', 0, 1],
  ['Later', 1, 0],
])('after an update and "%s" the program goes without a question', async (_button, answer, restarts) => {
  electron.answer = answer;
  await downloadUpdate();
  expect(electron.questions).toMatchObject([
    { title: 'Update ready', message: expect.stringMatching(/^Version 1\.62\.0 of/) },
  ]);
  expect(updater.quitAndInstall).toHaveBeenCalledTimes(restarts);
  main.close();
  // Still the one about the update.
  expect(electron.questions).toHaveLength(1);
  expect(electron.hasQuit).toBe(true);
});

// What the client speaks goes before the system's languages. Without it the first of those that
// has texts is taken: nb-NO is passed over, de-AT gets the German ones and fr is no longer
// reached. If none fits, it is English.
test.each([
  ['de', ['en-US'], 'Möchtest du Velmora Poker wirklich beenden?', 'Beenden'],
  ['nothing yet', ['nb-NO', 'de-AT', 'fr'], 'Möchtest du Velmora Poker wirklich beenden?', 'Beenden'],
  ['en', ['de-DE'], 'Are you sure you want to quit?', 'Quit'],
  ['nothing yet', ['nb-NO'], 'Are you sure you want to quit?', 'Quit'],
])('where the client speaks %s and the system %o, the player is asked: %s', async (spoken, system, message, quit) => {
  electron.systemLanguages = system;
  if (spoken !== 'nothing yet') electron.send(main, 'follow-page-language', spoken, ORIGIN);
  // Comes after the client's own word, and being from a casino page it must change none of the
  // expected texts.
  electron.send(main, 'follow-page-language', 'fr', CASINO);
  main.close();
  await settle();
  expect(electron.questions).toMatchObject([{ message, buttons: [expect.any(String), quit] }]);
});

test('of an update, too, he reads in his language', async () => {
  electron.send(main, 'follow-page-language', 'de', ORIGIN);
  await downloadUpdate();
  // The version is still a placeholder here, because the updater fills it in when it shows the
  // notice.
  expect(updater.checkForUpdatesAndNotify).toHaveBeenCalledWith({
    title: 'Ein Update steht zur Installation bereit',
    body: expect.stringContaining('Velmora Poker {version} wurde'),
  });
  expect(electron.questions).toMatchObject([
    { title: 'Update bereit', message: expect.stringMatching(/^Version 1\.62\.0 von/) },
  ]);
});

test('a Mac keeps the program, and opens a new main window when it is called', async () => {
  // Takes effect although the program has already started, so the platform is looked up when the
  // windows close and not at the start.
  vi.stubGlobal('process', { ...process, platform: 'darwin' });
  electron.answer = QUIT;
  main.close();
  await settle();
  expect(electron.hasQuit).toBe(false);
  electron.module.app.emit('activate');
  // The second call finds a window and must not open another, so the list below holds just one.
  electron.module.app.emit('activate');
  expect(electron.windows.map(({ calls }) => calls)).toEqual([[`load ${ORIGIN}`]]);
});

test('a program that is told to quit asks before any window closes', async () => {
  // On a Mac it would stay in the Dock without a window.
  vi.stubGlobal('process', { ...process, platform: 'darwin' });
  const table = main.webContents.open('')!;
  const preventDefault = vi.fn();
  // The program has to stop this event at once and ask afterwards, as Electron would not wait for
  // an answer.
  electron.module.app.emit('before-quit', { preventDefault });
  await settle();
  expect(preventDefault).toHaveBeenCalledOnce();
  expect(electron.questions).toHaveLength(1);
  // Cancelled, so even the table that closes without a question is still open.
  expect(electron.windows).toEqual([main, table]);

  electron.answer = QUIT;
  electron.module.app.emit('before-quit', { preventDefault });
  await settle();
  expect(electron.windows).toEqual([]);
  expect(electron.hasQuit).toBe(true);
  // After the player's yes the event passes: the count stays at the two from before. Stopped
  // again, the program could never end.
  electron.module.app.emit('before-quit', { preventDefault });
  expect(preventDefault).toHaveBeenCalledTimes(2);
});
