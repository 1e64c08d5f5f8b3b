/*
 * Remembers which window shows which table, so that one page can have another's window raised.
 * Pages fill the map through the bridge and ask by the same room id; `configureWindow` has the
 * entries dropped once a window is closed.
 */
import { BrowserWindow, ipcMain } from 'electron';
import { isAppPage } from './addresses';
import { followPageLanguage } from './texts';

/** The window that each table was last shown in. */
const windowsByRoomId = new Map<string, BrowserWindow>();

/** What pages say through the bridge. Others than the client's are not heard. */
export function listenToPages(): void {
  ipcMain.on('register-window-room-id', ({ sender, senderFrame }, roomId: string) => {
    if (isAppPage(senderFrame)) registerWindowRoomId(BrowserWindow.fromWebContents(sender), roomId);
  });
  ipcMain.on('focus-window-by-room-id', ({ senderFrame }, roomId: string) => {
    if (isAppPage(senderFrame)) focusWindowByRoomId(roomId);
  });
  ipcMain.on('follow-page-language', ({ senderFrame }, code: string) => {
    if (isAppPage(senderFrame)) followPageLanguage(code);
  });
}

export function registerWindowRoomId(window: BrowserWindow | null, roomId: string): void {
  if (roomId && window && !window.isDestroyed()) windowsByRoomId.set(roomId, window);
}

export function cleanupWindowRoomIds(window: BrowserWindow): void {
  for (const [roomId, shownIn] of windowsByRoomId) {
    // A table that has since registered from another window keeps its entry: if window A showed
    // table 7 and B took it over, closing A leaves 7 with B.
    if (shownIn === window) windowsByRoomId.delete(roomId);
  }
}

function focusWindowByRoomId(roomId: string): void {
  const window = windowsByRoomId.get(roomId);
  if (window && !window.isDestroyed()) window.focus();
  else console.warn(`No window found for roomId: ${roomId}`);
}
