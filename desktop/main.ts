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
