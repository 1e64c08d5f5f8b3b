import { dialog } from 'electron';
import updater, { type UpdateDownloadedEvent } from 'electron-updater';

const RESTART_NOW = 0;
const LATER = 1;

/** From the moment an update lies ready: the next time, the program goes without a question. */
export let isQuittingForUpdate = false;

export function checkForUpdates(): void {
  updater.autoUpdater.on('update-downloaded', (info) => void onUpdateDownloaded(info));
  // What goes wrong has been logged by the updater.
  updater.autoUpdater.checkForUpdatesAndNotify().catch(() => {});
}

export async function onUpdateDownloaded(info: UpdateDownloadedEvent): Promise<void> {
  console.log('Update downloaded:', info);
  isQuittingForUpdate = true;
  const { response } = await dialog.showMessageBox({
    type: 'info',
    title: 'Update ready',
    message: `Version ${info.version} of the Velmora Poker App has been downloaded. The app will now restart to apply the update.`,
    buttons: ['Restart now', 'Later'],
    defaultId: RESTART_NOW,
    cancelId: LATER,
  });
  if (response === RESTART_NOW) setImmediate(() => updater.autoUpdater.quitAndInstall());
}
