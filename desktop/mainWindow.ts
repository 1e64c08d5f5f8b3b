import { app, BrowserWindow, dialog, nativeImage } from 'electron';
import { APP_NAME, APP_ORIGIN, ICON_FILE } from './settings';
import { getTexts } from './texts';
import { isQuittingForUpdate } from './updates';
import { configureWindow, sharedWindowOptions } from './windowRules';

const CANCEL = 0;
const QUIT = 1;

let mainWindow: BrowserWindow | null = null;
/** The window can be told to close while its question stands open. */
let isAsking = false;
/** Not only its window was told to: on a Mac, the program stays without one. */
let isProgramToGo = false;

/** Before the tables' windows close, with which the player would leave his tables, he is asked. */
export function askBeforeQuitting(): void {
  app.on('before-quit', (event) => {
    if (!mainWindow || isQuittingForUpdate) return;
    event.preventDefault();
    isProgramToGo = true;
    mainWindow.close();
  });
}

export function createMainWindow(): void {
  const icon = nativeImage.createFromPath(ICON_FILE);
  const window = new BrowserWindow({
    ...sharedWindowOptions,
    width: 1400,
    height: 800,
    show: false,
    title: APP_NAME,
    // Without one, the window has that of the program's file.
    ...(!icon.isEmpty() && { icon }),
  });
  mainWindow = window;
  window.once('ready-to-show', () => window.show());
  configureWindow(window);
  window.loadURL(APP_ORIGIN).catch((error: unknown) => console.error(`Failed to load ${APP_ORIGIN}`, error));
  window.on('close', (event) => {
    if (isQuittingForUpdate) return;
    event.preventDefault();
    if (!isAsking) void askToQuit(window);
  });
  window.on('closed', () => {
    mainWindow = null;
    closeOtherWindows();
  });
}

async function askToQuit(window: BrowserWindow): Promise<void> {
  isAsking = true;
  const t = getTexts();
  const { response } = await dialog.showMessageBox(window, {
    type: 'question',
    message: t('quitQuestion'),
    buttons: [t('cancel'), t('quit')],
    defaultId: CANCEL,
    cancelId: CANCEL,
  });
  isAsking = false;
  if (response === QUIT) {
    window.destroy();
    if (isProgramToGo) app.quit();
  }
  isProgramToGo = false;
}

/** The main page has drawn them all. */
function closeOtherWindows(): void {
  for (const window of BrowserWindow.getAllWindows()) {
    if (!window.isDestroyed()) window.destroy();
  }
}
