/*
 * Gives a tournament's lobby a browser window of its own. The desk reserves a popup under the
 * window's id and can raise or release it, and the component later draws the lobby into a portal
 * with the same id. A sign for a lost connection and the app shell's notices are drawn along with
 * it.
 */
import { isOnline } from '../../core/model/AppState';
import { LOBBY_WINDOW_HEIGHT_PX, LOBBY_WINDOW_WIDTH_PX } from '../../tournaments/lobby/windows/lobbyWindows';
import type { LobbyWindowDesk } from '../../tournaments/lobby/windows/LobbyWindowList';
import type { LobbyPopupProps } from '../../tournaments/lobby/windows/TournamentLobbyWindowProvider';
import { ToastView } from '../../ui/ToastView';
import { VLMToast } from '../../ui/VLMToast';
import { useAppShell, useAppState } from '../AppShellContext';
import { LostLinkSign } from '../reconnecting/LostLinkSign';
import { attempt } from './attempt';
import { detachedWindows, windowFocusManager } from './pageWindows';
import { WindowPortal } from './WindowPortal';

/** The window of a tournament's lobby, which is reserved while the player clicks. */
export const lobbyWindowDesk: LobbyWindowDesk = {
  reserve: (windowId, title, opener, features) => {
    const popup = detachedWindows.reserveDetachedWindow(windowId, features, opener);
    if (!popup) return false;
    attempt(() => {
      // The bare id, which is also what WindowFocusManager calls a lobby's window, so that opening
      // this name again finds it.
      popup.name = windowId;
      popup.document.title = title;
    });
    return true;
  },
  isReserved: detachedWindows.hasReservedWindow,
  release: detachedWindows.releaseReservedWindow,
  // The answer is dropped, so the caller doesn't learn whether a window was found.
  focus: (windowId, opener) => void windowFocusManager.focusWindow(windowId, opener),
};

export function TournamentLobbyPopupWindow({ windowId, title, onClose, children }: LobbyPopupProps) {
  const { notices } = useAppShell();
  return (
    <WindowPortal
      roomId={windowId}
      title={title}
      formatTitle={asItIs}
      width={LOBBY_WINDOW_WIDTH_PX}
      height={LOBBY_WINDOW_HEIGHT_PX}
      loadingLabel=""
      tileable={false}
      onClose={onClose}
      onPopupBlocked={onClose}
    >
      {children}
      <LostLinkSign open={!useAppState(isOnline)} />
      {/* The player registers here, and the main window may be hidden behind this one. */}
      <ToastView queue={notices} content={VLMToast} />
    </WindowPortal>
  );
}

/**
 * Kept outside the component, so that each render passes the same function.
 */
function asItIs(title: string): string {
  return title;
}
