/*
 * Lets the desktop program's scripts run with no real windows: these are plain event emitters, and
 * what is done, asked or opened outside is written down. The program reaches it through `module`;
 * a test plays the page, the player and the system, then reads the lists. The windows share one
 * list: the constructor puts each in, `destroy` takes it out and tells the app when none is left.
 */
import { EventEmitter } from 'node:events';
import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { BrowserWindowConstructorOptions, MessageBoxOptions, WindowOpenHandlerResponse } from 'electron';

type SchemeHandler = (request: { url: string }) => Response | Promise<Response>;

const contentTypes = new Map([
  ['.css', 'text/css'],
  ['.html', 'text/html'],
  ['.js', 'text/javascript'],
  ['.json', 'application/json'],
  ['.mp3', 'audio/mpeg'],
  ['.svg', 'image/svg+xml'],
  ['.webm', 'video/webm'],
  ['.webp', 'image/webp'],
  ['.woff2', 'font/woff2'],
]);

/** The page of a window, as the main process sees it. */
class ContentsStandIn extends EventEmitter {
  /** The page's own, then those of the pages framed in it. */
  readonly frames: { origin: string }[];
  private decide: (details: { url: string }) => WindowOpenHandlerResponse = () => ({ action: 'allow' });

  constructor(
    private readonly electron: ElectronStandIn,
    origin: string,
  ) {
    super();
    this.frames = [{ origin }];
  }

  get mainFrame() {
    return { origin: this.frames[0]!.origin, framesInSubtree: this.frames };
  }

  setWindowOpenHandler(decide: (details: { url: string }) => WindowOpenHandlerResponse): void {
    this.decide = decide;
  }

  /** The page calls `window.open`. Answers the new window, if there is to be one. */
  open(url: string): WindowStandIn | null {
    const decision = this.decide({ url });
    if (decision.action === 'deny') return null;
    // The child starts with its opener's origin, as an empty window does. Nothing is loaded: the
    // listeners of `did-create-window` are merely told the address.
    const child = new WindowStandIn(this.electron, decision.overrideBrowserWindowOptions, this.mainFrame.origin);
    this.emit('did-create-window', child, { url });
    return child;
  }
}

export class WindowStandIn extends EventEmitter {
  readonly webContents: ContentsStandIn;
  readonly calls: string[] = [];
  private isGone = false;

  constructor(
    private readonly electron: ElectronStandIn,
    readonly options: BrowserWindowConstructorOptions = {},
    origin = '',
  ) {
    super();
    this.webContents = new ContentsStandIn(electron, origin);
    electron.windows.push(this);
  }

  isDestroyed = (): boolean => this.isGone;
  show = (): void => void this.calls.push('show');

  focus(): void {
    this.calls.push('focus');
    this.electron.onFocus?.(this);
  }

  async loadURL(address: string): Promise<void> {
    this.calls.push(`load ${address}`);
    // Emptied in place, so the old page's frames go with it. This comes before `onLoad`, in which
    // a test can add frames or fail the load by throwing.
    this.webContents.frames.splice(0, Infinity, { origin: address });
    await this.electron.onLoad?.(this, address);
  }

  /** The player presses the window's cross. */
  close(): void {
    let isKept = false;
    // Only a `preventDefault` called while the listeners run counts. The main window's listener
    // calls it at once, asks afterwards and then uses `destroy`, which sends no `close`.
    this.emit('close', { preventDefault: () => (isKept = true) });
    if (!isKept) this.destroy();
  }

  destroy(): void {
    this.isGone = true;
    const { windows } = this.electron;
    // Out of the list before `closed` is sent, so that a listener going through `getAllWindows`
    // finds only the others.
    windows.splice(windows.indexOf(this), 1);
    this.emit('closed');
    if (windows.length === 0) this.electron.module.app.emit('window-all-closed');
  }
}

/**
 * Plays the desktop program for its main script: as much of it as that uses. What a player, a page or the system does
 * is said by the test.
 */
export class ElectronStandIn {
  readonly windows: WindowStandIn[] = [];
  readonly questions: MessageBoxOptions[] = [];
  readonly openedOutside: string[] = [];
  readonly schemes: unknown[] = [];
  /** The button that the player presses in each of the program's questions. */
  answer = 0;
  systemLanguages = ['en-US'];
  hasQuit = false;
  onLoad?: (window: WindowStandIn, address: string) => Promise<void>;
  onFocus?: (window: WindowStandIn) => void;
  private handler: SchemeHandler | null = null;

  /** What `require('electron')` gives. */
  readonly module = this.createModule();

  async request(url: string): Promise<Response> {
    return this.handler!({ url });
  }

  /** A page of that origin speaks through the bridge. */
  send(window: WindowStandIn, channel: string, content: unknown, origin?: string): void {
    // The listeners have run when this returns. Without an origin, the message comes from no
    // frame.
    this.module.ipcMain.emit(channel, { sender: window.webContents, senderFrame: origin ? { origin } : null }, content);
  }

  private createModule() {
    // These arrays must exist before `module` is made, so their fields stand above it. What a test
    // may replace later, such as `answer`, is read through `this` at each call.
    const { openedOutside, questions, schemes, windows } = this;
    const createWindow = (options: BrowserWindowConstructorOptions): WindowStandIn => new WindowStandIn(this, options);
    const BrowserWindow = Object.assign(
      // Called with `new`, as the real one.
      function BrowserWindow(options: BrowserWindowConstructorOptions) {
        return createWindow(options);
      },
      {
        // A copy, since `destroy` shortens the list. Looping over the list itself with windows A
        // and B, destroying A would move B to place 0 and the loop would end without it.
        getAllWindows: () => [...windows],
        fromWebContents: (contents: ContentsStandIn) =>
          windows.find(({ webContents }) => webContents === contents) ?? null,
      },
    );
    const app = Object.assign(new EventEmitter(), {
      name: 'Electron',
      isPackaged: false,
      getVersion: () => '1.61.0',
      getPreferredSystemLanguages: () => this.systemLanguages,
      whenReady: () => Promise.resolve(),
      // Only noted: no window closes and no `before-quit` is sent.
      quit: () => void (this.hasQuit = true),
    });
    return {
      app,
      BrowserWindow,
      ipcMain: new EventEmitter(),
      Menu: { setApplicationMenu: () => {} },
      nativeImage: { createFromPath: () => ({ isEmpty: () => true }) },
      shell: { openExternal: async (address: string) => void openedOutside.push(address) },
      protocol: {
        registerSchemesAsPrivileged: (granted: unknown[]) => void schemes.push(...granted),
        handle: (_scheme: string, handler: SchemeHandler) => void (this.handler = handler),
      },
      net: { fetch: fetchFile },
      dialog: {
        showMessageBox: async (...given: unknown[]) => {
          // The options come last, whether or not a window is given before them. With `answer` at
          // 0 the first button is pressed: cancel when quitting, but restart for an update.
          questions.push(given.at(-1) as MessageBoxOptions);
          return { response: this.answer };
        },
      },
    };
  }
}

async function fetchFile(address: string): Promise<Response> {
  // A missing file, or an address that isn't `file:`, rejects instead of giving a response with an
  // error status.
  const file = fileURLToPath(address);
  const type = contentTypes.get(extname(file)) ?? 'application/octet-stream';
  return new Response(new Uint8Array(await readFile(file)), { headers: { 'Content-Type': type } });
}
