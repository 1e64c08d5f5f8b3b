import type { Timers } from '../../core/environment';
import { attempt } from './attempt';
import { setLoadingLabel, showLastWord, showLoadingPage } from './detachedPage';
import type { DetachedIssueLog } from './DetachedIssueLog';
import type { Place } from './placing';
import type { Size } from './tiling';

/** The windows that this page has opened, by the id of what they show: a table, a casino game, the chat. */
export interface DetachedWindowManager {
  /** Opened while the player clicked, and waiting for what they are to show. */
  readonly reservations: Map<string, Window>;
  readonly activeWindows: Map<string, Window>;
  /** They stay open when their table goes: on their way to another one, or with a last word to the player. */
  readonly transferringWindows: Set<Window>;
  readonly reservationTimeouts: Map<string, unknown>;
}

export interface ActiveWindow {
  id: string;
  window: Window;
}

/** An answer to a join that takes longer finds its window closed. */
const RESERVATION_MS = 30_000;
/** The player may have several windows to read. */
const LAST_WORD_MS = 20_000;

export const TABLE_WINDOW: Size = { width: 1024, height: 640 };

/** Without a place the browser chooses one. */
export function buildPopupFeatures(width = TABLE_WINDOW.width, height = TABLE_WINDOW.height, place?: Place): string {
  const features = `width=${width},height=${height},menubar=no,toolbar=no,location=no,resizable=yes,scrollbars=yes,status=no`;
  return place ? `${features},left=${place.left},top=${place.top}` : features;
}

/**
 * A browser opens a new window only while it handles the player's click, but a table is joined some time later. So
 * an empty window is reserved in the click, and the table takes it over when it comes.
 */
export class DetachedWindowRegistry {
  private readonly manager: DetachedWindowManager;
  /** Their tables are gone, and they say why. */
  private readonly lastWords = new Set<Window>();

  constructor(
    private readonly page: Window,
    private readonly timers: Timers,
    private readonly issues: DetachedIssueLog,
  ) {
    this.manager = getDetachedWindowManager(page);
  }

  /** Must run in the click itself, before anything is waited for. */
  readonly reserveDetachedWindow = (
    roomId: string,
    features: string = buildPopupFeatures(),
    opener: Window = this.page,
    onExpired?: () => void,
  ): Window | null => {
    const popup = this.getReservedWindow(roomId) ?? this.openEmptyWindow(roomId, features, opener);
    if (!popup) return null;
    this.manager.reservations.set(roomId, popup);
    this.startExpiry(roomId, popup, onExpired);
    return popup;
  };

  /** Says in the window what it waits for. */
  readonly labelReservedWindow = (roomId: string, label: string): void => {
    const popup = this.getReservedWindow(roomId);
    if (popup) attempt(() => setLoadingLabel(popup.document, label));
  };

  readonly hasReservedWindow = (roomId: string): boolean => this.getReservedWindow(roomId) !== null;

  /** The player has closed the window that waited. One that has waited too long is forgotten, and doesn't count. */
  readonly isReservationTurnedDown = (roomId: string): boolean =>
    this.manager.reservations.get(roomId)?.closed === true;

  readonly releaseReservedWindow = (roomId: string): void => {
    this.stopExpiry(roomId);
    const popup = this.manager.reservations.get(roomId);
    this.manager.reservations.delete(roomId);
    if (popup) closeWindow(popup);
  };

  /** What the window is to show has got its id only now. */
  readonly renameReservation = (fromId: string, toId: string): void => {
    const popup = this.getReservedWindow(fromId);
    if (!popup || fromId === toId) return;
    this.releaseReservedWindow(toId);
    this.stopExpiry(fromId);
    this.manager.reservations.delete(fromId);
    this.manager.reservations.set(toId, popup);
    this.startExpiry(toId, popup);
  };

  /** The player may have closed the window meanwhile: the caller has to look. */
  readonly consumeReservedWindow = (roomId: string): Window | null => {
    const popup = this.manager.reservations.get(roomId);
    if (!popup) return null;
    this.stopExpiry(roomId);
    this.manager.reservations.delete(roomId);
    this.manager.activeWindows.set(roomId, popup);
    return popup;
  };

  readonly registerActiveWindow = (id: string, window: Window | null | undefined): void => {
    if (id && isOpen(window)) this.manager.activeWindows.set(id, window);
  };

  readonly unregisterActiveWindow = (id: string): void => {
    this.manager.activeWindows.delete(id);
  };

  readonly getActiveWindow = (id: string): Window | null => {
    const window = this.manager.activeWindows.get(id);
    if (isOpen(window)) return window;
    this.manager.activeWindows.delete(id);
    return null;
  };

  /** Also those that wait for what they are to show. */
  readonly listOpenWindows = (): Window[] => {
    const { activeWindows, reservations } = this.manager;
    return [...new Set([...activeWindows.values(), ...reservations.values()])].filter(isOpen);
  };

  /** In the order in which they came. */
  readonly listActiveWindows = (): ActiveWindow[] =>
    [...this.manager.activeWindows.keys()].flatMap((id) => {
      const window = this.getActiveWindow(id);
      return window ? [{ id, window }] : [];
    });

  /** A tournament has moved the player: the new table takes over the window of the old one. */
  readonly transferReservedWindow = (fromRoomId: string, toRoomId: string): Window | null => {
    const { reservations, activeWindows, transferringWindows } = this.manager;
    const window = reservations.get(fromRoomId) ?? activeWindows.get(fromRoomId);
    if (!isOpen(window)) return null;
    this.stopExpiry(fromRoomId);
    this.stopExpiry(toRoomId);
    if (reservations.get(toRoomId) !== window) this.releaseReservedWindow(toRoomId);
    reservations.delete(fromRoomId);
    activeWindows.delete(fromRoomId);
    reservations.set(toRoomId, window);
    activeWindows.set(toRoomId, window);
    transferringWindows.add(window);
    return window;
  };

  readonly isTransferringWindow = (window: Window): boolean => this.manager.transferringWindows.has(window);

  readonly clearTransferringWindow = (window: Window): void => {
    this.manager.transferringWindows.delete(window);
  };

  /** The table is gone, and its window may be the only one that the player sees: it says why before it closes. */
  readonly closeWithWord = (roomId: string, word: string): void => {
    const popup = this.getActiveWindow(roomId);
    if (!popup) return;
    this.manager.transferringWindows.add(popup);
    this.manager.activeWindows.delete(roomId);
    attempt(() => {
      // The table's next window is found by this name.
      popup.name = '';
      showLastWord(popup.document, word);
    });
    this.lastWords.add(popup);
    this.timers.setTimeout(() => this.endLastWord(popup), LAST_WORD_MS);
  };

  /** The player has done what they ask for. */
  readonly endLastWords = (): void => this.lastWords.forEach(this.endLastWord);

  /** The page goes, and with it whoever would have taken them over. */
  readonly releaseAll = (): void => {
    for (const roomId of this.manager.reservations.keys()) this.releaseReservedWindow(roomId);
    for (const popup of this.manager.transferringWindows) closeWindow(popup);
  };

  private readonly endLastWord = (popup: Window): void => {
    this.lastWords.delete(popup);
    this.clearTransferringWindow(popup);
    closeWindow(popup);
  };

  private getReservedWindow(roomId: string): Window | null {
    const popup = this.manager.reservations.get(roomId);
    if (!popup) return null;
    if (isOpen(popup)) return popup;
    this.releaseReservedWindow(roomId);
    return null;
  }

  private openEmptyWindow(roomId: string, features: string, opener: Window): Window | null {
    const popup = attempt(() => opener.open('', '', features));
    if (!popup) {
      this.issues.logDetachedIssue('reserve_failed', {
        roomId,
        userActivation: readUserActivation(opener),
        ...(opener !== this.page && { mainUserActivation: readUserActivation(this.page) }),
      });
      return null;
    }
    // Whatever window the click came from, the page must find this one by its name later.
    if (opener !== this.page) attempt(() => (popup.opener = this.page));
    attempt(() => showLoadingPage(popup.document));
    return popup;
  }

  private startExpiry(roomId: string, popup: Window, onExpired?: () => void): void {
    this.stopExpiry(roomId);
    const expire = (): void => {
      if (this.getReservedWindow(roomId) !== popup) return;
      this.releaseReservedWindow(roomId);
      onExpired?.();
    };
    this.manager.reservationTimeouts.set(roomId, this.timers.setTimeout(expire, RESERVATION_MS));
  }

  private stopExpiry(roomId: string): void {
    this.timers.clearTimeout(this.manager.reservationTimeouts.get(roomId));
    this.manager.reservationTimeouts.delete(roomId);
  }
}

/** One record for the page, so that parts that are loaded apart, or twice, see the same windows. */
export function getDetachedWindowManager(page: Window): DetachedWindowManager {
  const create = (): DetachedWindowManager => ({
    reservations: new Map(),
    activeWindows: new Map(),
    transferringWindows: new Set(),
    reservationTimeouts: new Map(),
  });
  return attempt(() => (page.__VLM_DETACHED_WINDOW_MANAGER ??= create())) ?? create();
}

export function isOpen(window: Window | null | undefined): window is Window {
  return Boolean(window) && window?.closed === false;
}

export function closeWindow(window: Window): void {
  attempt(() => {
    if (!window.closed) window.close();
  });
}

/** Whether the browser takes what the window does now for the player's own wish. */
export function readUserActivation(window: Window): { isActive: boolean; hasBeenActive: boolean } | undefined {
  // oxlint-disable-next-line no-restricted-properties -- who asks gets along without an answer
  const activation = attempt(() => window.navigator.userActivation);
  return activation ? { isActive: activation.isActive, hasBeenActive: activation.hasBeenActive } : undefined;
}
