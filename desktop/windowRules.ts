import {
  shell,
  type BrowserWindow,
  type BrowserWindowConstructorOptions,
  type WebContentsWillNavigateEventParams,
  type WindowOpenHandlerResponse,
} from 'electron';
import { isAppAddress, isAppPage, isInternalPopupUrl, isPageAddress, isWebAddress } from './addresses';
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
    if (mayLeadOn(event)) return;
    event.preventDefault();
    openInBrowser(event.url);
  });
  // Also those of the pages in its frames, which could start any program of this machine otherwise.
  const keepToPages = (event: { url: string; preventDefault(): void }): void => {
    if (!isPageAddress(event.url)) event.preventDefault();
  };
  webContents.on('will-frame-navigate', keepToPages);
  webContents.on('will-redirect', keepToPages);
  // The program has a question of its own. A page's would not be shown, and would keep the window open without a word.
  webContents.on('will-prevent-unload', (event) => event.preventDefault());
  window.on('closed', () => cleanupWindowRoomIds(window));
}

/** A casino game goes its own ways. The client stays, and no page in one of its frames leads it elsewhere. */
function mayLeadOn({ frame, initiator, url }: WebContentsWillNavigateEventParams): boolean {
  if (!isAppPage(frame)) return true;
  if (!isAppPage(initiator)) return false;
  const isNewWindow = !isAppAddress(frame?.url ?? '');
  return isAppAddress(url) || (isNewWindow && isInternalPopupUrl(url));
}

function decideWindow(address: string): WindowOpenHandlerResponse {
  if (isInternalPopupUrl(address)) {
    // A table that was opened from a tournament's window must not go with it.
    return { action: 'allow', outlivesOpener: true, overrideBrowserWindowOptions: getChildWindowOptions() };
  }
  openInBrowser(address);
  return { action: 'deny' };
}

function openInBrowser(address: string): void {
  if (isWebAddress(address)) void shell.openExternal(address);
}
