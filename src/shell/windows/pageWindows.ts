import { createBrowserEnvironment } from '../../core/browserEnvironment';
import type { TableWindows } from '../../core/controller/ControllerContext';
import { t } from '../../i18n/textFiles';
import { watchPresses } from '../../ui/presses';
import { DetachedIssueLog } from './DetachedIssueLog';
import { DetachedWindowRegistry } from './DetachedWindowRegistry';
import { followPlayer, getPlayersWindowId } from './playersWindow';
import { restWhenRaised } from './restWhenRaised';
import { WindowFocusManager } from './WindowFocusManager';

/** The popup windows of this page: one registry and one focus manager, for everybody who opens any. */
export const detachedIssues = new DetachedIssueLog(window);

export const detachedWindows = new DetachedWindowRegistry(
  window,
  createBrowserEnvironment(window).timers,
  detachedIssues,
);

export const windowFocusManager = (window.__VLM_WINDOW_FOCUS_MANAGER ??= new WindowFocusManager(
  window,
  detachedWindows,
));

window.addEventListener('pagehide', detachedWindows.releaseAll);
followPlayer(window, null);
watchPresses(window);

/** What the controller may do with the tables' windows. */
export const tableWindows: TableWindows = {
  hasReservedWindow: detachedWindows.hasReservedWindow,
  hasWindow: (roomId) => detachedWindows.hasReservedWindow(roomId) || detachedWindows.getActiveWindow(roomId) !== null,
  reserveDetachedWindow: (roomId, requestWindow, onExpired) => {
    const features = windowFocusManager.buildPlacedFeatures();
    detachedWindows.reserveDetachedWindow(roomId, features, requestWindow ?? undefined, onExpired);
    detachedWindows.labelReservedWindow(roomId, t('RoomInformation:loadingRoom'));
  },
  labelReservedWindow: detachedWindows.labelReservedWindow,
  releaseReservedWindow: detachedWindows.releaseReservedWindow,
  isReservationTurnedDown: detachedWindows.isReservationTurnedDown,
  closeWithWord: detachedWindows.closeWithWord,
  focusWindow: (roomId, requestWindow) => windowFocusManager.focusWindow(roomId, requestWindow),
  focusPage: () => {
    restWhenRaised(window, windowFocusManager.coversOthers(window));
    windowFocusManager.focusPage();
  },
  getPlayersWindowId,
  reportJoinFailure: (roomId, data) => detachedIssues.logDetachedIssue('join_failed', { roomId, data }, 'error'),
  transferWindow: (fromRoomId, toRoomId) => {
    detachedWindows.transferReservedWindow(fromRoomId, toRoomId);
    windowFocusManager.transferWindow(fromRoomId, toRoomId);
  },
};
