import { shell, type BrowserWindow, type BrowserWindowConstructorOptions, type WindowOpenHandlerResponse } from 'electron';
import { isAppPage, isInternalPopupUrl, isWebAddress } from './addresses';
import { cleanupWindowRoomIds } from './roomWindows';
import { BACKGROUND_COLOR, BRIDGE_FILE } from './settings';

const LEAST_WIDTH = 800;
const LEAST_HEIGHT = 600;

const configuredWindows = new WeakSet<BrowserWindow>();

/** Of every window: its page reaches the machine only through the bridge. */
export const sharedWindowOptions: BrowserWindowConstructorOptions = {
  backgroundColor: BACKGROUND_COLOR,
  autoHideMenuBar: true,
  webPreferences: { preload: BRIDGE_FILE, nodeIntegration: false, contextIsolation: true, sandbox: true },
};

export function getChildWindowOptions(): BrowserWindowConstructorOptions {
  return {
    ...sharedWindowOptions,
    resizable: true,
    useContentSize: true,
    minWidth: LEAST_WIDTH,
    minHeight: LEAST_HEIGHT,
  };
}

/** Says where the addresses go that a window's page wants to open. The windows that it opens follow the same rules. */
export function configureWindow(window: BrowserWindow | null): void {
  if (!window || window.isDestroyed() || configuredWindows.has(window)) return;
  configuredWindows.add(window);
  const { webContents } = window;
  webContents.setWindowOpenHandler(({ url }) => decideWindow(url));
  webContents.on('did-create-window', (child) => configureWindow(child));
  webContents.on('will-navigate', (event) => {
    // A casino game goes its own ways. The client stays.
    if (!isAppPage(event.frame) || isInternalPopupUrl(event.url)) return;
    event.preventDefault();
    openInBrowser(event.url);
  });
  // The program has a question of its own. A page's would not be shown, and would keep the window open without a word.
  webContents.on('will-prevent-unload', (event) => event.preventDefault());
  window.on('closed', () => cleanupWindowRoomIds(window));
}

function decideWindow(address: string): WindowOpenHandlerResponse {
  if (isInternalPopupUrl(address)) {
    // A table that was opened from a tournament's window must not go with it.
    return { action: 'allow', outlivesOpener: true, overrideBrowserWindowOptions: getChildWindowOptions() };
  }
  openInBrowser(address);
  return { action: 'deny' };
}

/** Other addresses could start any program of this machine. */
function openInBrowser(address: string): void {
  if (isWebAddress(address)) void shell.openExternal(address);
}
