import type { CasinoGameWindows } from '../../account/casino/CasinoGames';
import { casinoLaunchSettings } from '../../account/casino/launch/casinoLaunchSettings';
import type { ReservedCasinoWindow } from '../../core/controller/operations';
import type { CasinoGameSession } from '../../core/model/AppState';
import { t } from '../../i18n/textFiles';
import { copyStyleSheets } from '../../ui/copyStyleSheets';
import { watchPresses } from '../../ui/presses';
import { attempt } from './attempt';
import { casinoGameStyles, renderCasinoGamePage } from './casinoGamePage';
import { formatDetachedWindowTitle, writePage } from './detachedPage';
import { isOpen, readUserActivation } from './DetachedWindowRegistry';
import { detachedWindows, windowFocusManager } from './pageWindows';
import { followPlayer } from './playersWindow';

let launches = 0;

/** How each game's window is left alone again. */
const followed = new WeakMap<Window, () => void>();

// The games go on when this page is loaded anew. What it has drawn there would lead nowhere.
window.addEventListener('pagehide', () => {
  for (const { window: popup } of detachedWindows.listActiveWindows()) {
    popup.document.querySelector('[data-notices]')?.remove();
  }
});

function casinoWindowId(sessionId: string): string {
  return `casino-${sessionId}`;
}

/** Null when the browser lets none open. */
export function openCasinoGameWindow(
  session: CasinoGameSession,
  fallbackTitle = t('Casino:gameView.title'),
): Window | null {
  const id = casinoWindowId(session.sessionId);
  const title = session.title || fallbackTitle;
  const popup = findGameWindow(id);
  if (!popup) return null;

  const { document } = popup;
  const page = renderCasinoGamePage({ title, url: session.url, closeLabel: t('actions.close') });
  writePage(document, page, casinoGameStyles);
  document.title = formatDetachedWindowTitle(title);
  document.querySelector('button')?.addEventListener('click', () => closeCasinoGameWindow(session.sessionId));

  windowFocusManager.registerWindow(id, popup, title, { tileable: true });
  detachedWindows.registerActiveWindow(id, popup);
  follow(id, popup);
  return popup;
}

/** While the player is there, he is told there that it is his turn at a table. */
function follow(id: string, popup: Window): void {
  // A game that is launched once more is written into the same window, which has lost its listeners.
  followed.get(popup)?.();
  const endings = [followPlayer(popup, id), watchPresses(popup), copyStyleSheets(document, popup.document).stop];
  const leave = (): void => endings.forEach((end) => end());
  followed.set(popup, leave);
  popup.addEventListener('pagehide', leave);
}

/** A game in the main view has no window. */
export function raiseCasinoGameWindow(sessionId: string): void {
  windowFocusManager.focusWindow(casinoWindowId(sessionId));
}

/** Forgets the window. Whoever calls it closes it. */
export function closeCasinoGameWindow(sessionId: string): void {
  const id = casinoWindowId(sessionId);
  windowFocusManager.unregisterWindow(id);
  detachedWindows.unregisterActiveWindow(id);
}

/** Opens an empty window while the player clicks, for a game that is yet to be launched. */
function reserveCasinoGameWindow(title: string): ReservedCasinoWindow {
  launches += 1;
  let id = casinoWindowId(`launch-${launches}`);
  const { detachedWindowFeatures } = casinoLaunchSettings;
  const popup = detachedWindows.reserveDetachedWindow(id, detachedWindowFeatures, findClickedWindow());
  if (popup) attempt(() => (popup.document.title = formatDetachedWindowTitle(title || t('Casino:gameView.title'))));
  return {
    isTurnedDown: () => detachedWindows.isReservationTurnedDown(id),
    keepFor: (sessionId) => {
      detachedWindows.renameReservation(id, casinoWindowId(sessionId));
      id = casinoWindowId(sessionId);
    },
    release: () => detachedWindows.releaseReservedWindow(id),
  };
}

export const casinoGameWindows: CasinoGameWindows = {
  openCasinoGameWindow,
  closeCasinoGameWindow,
  reserveCasinoGameWindow,
};

/** The one that shows the game already, the one reserved for it, or a new one. */
function findGameWindow(id: string): Window | null {
  const shown = detachedWindows.getActiveWindow(id);
  if (shown) {
    // It may lie behind the window in which the player has asked for the game once more.
    windowFocusManager.focusWindow(id);
    return shown;
  }
  const reserved = detachedWindows.consumeReservedWindow(id);
  if (isOpen(reserved)) return reserved;
  const name = windowFocusManager.getDetachedWindowName(id);
  return attempt(() => window.open('', name, casinoLaunchSettings.detachedWindowFeatures));
}

/** A game can be asked for in the chat's own window too, and only that one may open another then. */
function findClickedWindow(): Window {
  const others = detachedWindows.listActiveWindows().map((entry) => entry.window);
  return [window, ...others].find((candidate) => readUserActivation(candidate)?.isActive) ?? window;
}
