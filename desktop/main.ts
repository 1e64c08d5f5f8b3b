/**
 * The desktop program. It shows the built client under an address of its own, `app://` and the room's host.
 *
 * - For every address that a page opens it decides (`windowRules.ts`): a window of the program, the system's browser,
 *   or nothing. Only the client's own pages lead to an address of the client, which could sign in somebody else.
 * - What a framed page wants to hear or read, the player is asked about (`permissions.ts`).
 * - Over the bridge, `window.vlm`, pages say which window shows which table, and have it raised. They also tell the
 *   program their language, in which it asks its own questions (`DesktopProgram.json` among the texts).
 * - The tests run it without Electron, for which `testing` stands in.
 */
import { app, BrowserWindow, Menu } from 'electron';
import { grantAppProtocol, registerAppProtocol } from './appFiles';
import { askBeforeQuitting, createMainWindow } from './mainWindow';
import { guardPermissions } from './permissions';
import { listenToPages } from './roomWindows';
import { APP_NAME } from './settings';
import { checkForUpdates } from './updates';

const UPDATE_CHECK_DELAY_MS = 2000;

grantAppProtocol();
guardPermissions();
listenToPages();
askBeforeQuitting();

app.on('window-all-closed', () => {
  if (process.platform !== 'darwin') app.quit();
});
void app.whenReady().then(() => {
  registerAppProtocol();
  app.name = APP_NAME;
  Menu.setApplicationMenu(null);
  createMainWindow();
  setTimeout(checkForUpdates, UPDATE_CHECK_DELAY_MS);
  // On a Mac the program stays when its windows have gone.
  app.on('activate', () => {
    if (BrowserWindow.getAllWindows().length === 0) createMainWindow();
  });
});
