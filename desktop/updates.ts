import { dialog } from 'electron';
import updater, { type UpdateDownloadedEvent } from 'electron-updater';
import { getTexts } from './texts';

const RESTART_NOW = 0;
const LATER = 1;

/** From the moment an update lies ready: the next time, the program goes without a question. */
export let isQuittingForUpdate = false;

export function checkForUpdates(): void {
  updater.autoUpdater.on('update-downloaded', (info) => void onUpdateDownloaded(info));
  const t = getTexts();
  // The updater puts the version in.
  const notice = { title: t('updateNoticeTitle'), body: t('updateNotice', { version: '{version}' }) };
  // What goes wrong has been logged by the updater.
  updater.autoUpdater.checkForUpdatesAndNotify(notice).catch(() => {});
}

export async function onUpdateDownloaded(info: UpdateDownloadedEvent): Promise<void> {
  console.log('Update downloaded:', info);
  isQuittingForUpdate = true;
  const t = getTexts();
  const { response } = await dialog.showMessageBox({
    type: 'info',
    title: t('updateTitle'),
    message: t('updateMessage', { version: info.version }),
    buttons: [t('restartNow'), t('later')],
    defaultId: RESTART_NOW,
    cancelId: LATER,
  });
  if (response === RESTART_NOW) setImmediate(() => updater.autoUpdater.quitAndInstall());
}
