import {
  shell,
  type BrowserWindow,
  type BrowserWindowConstructorOptions,
  type WebContentsWillFrameNavigateEventParams,
  type WebContentsWillNavigateEventParams,
  type WebFrameMain,
  type WindowOpenHandlerResponse,
} from 'electron';
import { isAppAddress, isAppPage, isInternalPopupUrl, isPageAddress, isSurelyAppPage, isWebAddress } from './addresses';
import { cleanupWindowRoomIds } from './roomWindows';
import { BACKGROUND_COLOR, BRIDGE_FILE } from './settings';

/** Of a table that lies beside many others (`src/shell/windows/tiling.ts`). A larger one would lie over them. */
const LEAST_WIDTH = 480;
const LEAST_HEIGHT = 240;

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
  webContents.setWindowOpenHandler(({ url }) => decideWindow(url, webContents.mainFrame.framesInSubtree));
  webContents.on('did-create-window', (child) => configureWindow(child));
  webContents.on('will-navigate', (event) => {
    if (mayLeadOn(event)) return;
    event.preventDefault();
    openInBrowser(event.url);
  });
  webContents.on('will-frame-navigate', (event) => {
    if (!mayFrameGoOn(event)) event.preventDefault();
  });
  webContents.on('will-redirect', (event) => {
    const isLedToClient = event.isMainFrame && isAppAddress(event.url);
    if (isLedToClient || !mayFrameGoOn(event)) event.preventDefault();
  });
  // The program has a question of its own. A page's would not be shown, and would keep the window open without a word.
  webContents.on('will-prevent-unload', (event) => event.preventDefault());
  window.on('closed', () => cleanupWindowRoomIds(window));
}

/**
 * A casino game goes its own ways. The client stays, and no page in one of its frames leads it elsewhere. Nor does any
 * other page lead to the client: an address of it can sign in somebody else. A window that was opened empty only goes to
 * where it could have been opened.
 */
function mayLeadOn({ frame, initiator, url }: WebContentsWillNavigateEventParams): boolean {
  const isReload = !initiator && url === frame?.url;
  if (isAppAddress(url)) return isSurelyAppPage(initiator) || isReload;
  const address = frame?.url ?? '';
  const isNewWindow = !isAppAddress(address) && !isWebAddress(address);
  if (isNewWindow && !isInternalPopupUrl(url)) return false;
  return !isAppPage(frame) || (isNewWindow && isAppPage(initiator));
}

/**
 * Also the pages in frames, which could start any program of this machine otherwise. The cashier comes back to an address
 * of the client, but only in a window of the client.
 */
function mayFrameGoOn({ frame, isMainFrame, url }: WebContentsWillFrameNavigateEventParams): boolean {
  return isPageAddress(url) && (isMainFrame || !isAppAddress(url) || isSurelyAppPage(frame?.top));
}

/** It isn't said which of the window's frames asks. So none opens the client while a page of somebody else is there. */
function decideWindow(address: string, asking: WebFrameMain[]): WindowOpenHandlerResponse {
  const mayOpen = !isAppAddress(address) || asking.every(isSurelyAppPage);
  if (mayOpen && isInternalPopupUrl(address)) {
    // A table that was opened from a tournament's window must not go with it.
    return { action: 'allow', outlivesOpener: true, overrideBrowserWindowOptions: getChildWindowOptions() };
  }
  openInBrowser(address);
  return { action: 'deny' };
}

function openInBrowser(address: string): void {
  if (isWebAddress(address)) void shell.openExternal(address);
}
