import { BrowserWindow, dialog, nativeImage } from 'electron';
import { APP_NAME, APP_ORIGIN, ICON_FILE } from './settings';
import { isQuittingForUpdate } from './updates';
import { configureWindow, sharedWindowOptions } from './windowRules';

const CANCEL = 0;
const QUIT = 1;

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
  window.once('ready-to-show', () => window.show());
  configureWindow(window);
  window.loadURL(APP_ORIGIN).catch((error: unknown) => console.error(`Failed to load ${APP_ORIGIN}`, error));
  window.on('close', (event) => {
    if (isQuittingForUpdate) return;
    event.preventDefault();
    void askToQuit(window);
  });
  window.on('closed', closeOtherWindows);
}

async function askToQuit(window: BrowserWindow): Promise<void> {
  const { response } = await dialog.showMessageBox(window, {
    type: 'question',
    message: 'Are you sure you want to quit?',
    buttons: ['Cancel', 'Quit'],
    defaultId: CANCEL,
    cancelId: CANCEL,
  });
  if (response === QUIT) window.destroy();
}

/** The main page has drawn them all. */
function closeOtherWindows(): void {
  for (const window of BrowserWindow.getAllWindows()) {
    if (!window.isDestroyed()) window.destroy();
  }
}
