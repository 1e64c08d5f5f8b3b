import { copyStyleSheets, type StyleSheetCopy } from '../../ui/copyStyleSheets';
import { rest, watchPresses } from '../../ui/presses';
import { skipAnimationRounds } from '../../ui/skipAnimationRounds';
import { hideBrokenPictures } from '../hideBrokenPictures';
import { attempt } from './attempt';
import { formatDetachedWindowTitle, writeDetachedPage, type DetachedPage } from './detachedPage';
import { closeWindow, isOpen, readUserActivation } from './DetachedWindowRegistry';
import { followSight } from './pageSight';
import { pageTime } from './pageTime';
import { detachedIssues, detachedWindows, windowFocusManager } from './pageWindows';
import { followPlayer } from './playersWindow';

export interface PopupWindowOptions {
  /** The id under which the window may be reserved, and by which it is found and raised. */
  roomId?: string;
  title: string;
  /** What stands in the window's frame. Absent: the title behind the house's name. */
  formatTitle?: (title: string) => string;
  width: number;
  height: number;
  loadingLabel: string;
  /** The player has closed the window, or loads it anew. */
  onClosed: () => void;
}

/** One popup window that the main page draws into. */
export class PopupWindow {
  readonly window: Window;
  private readonly page: DetachedPage;
  private readonly styles: StyleSheetCopy;
  private readonly roomId: string | undefined;
  private readonly formatTitle: (title: string) => string;
  private readonly wasOpenedByPlayer: boolean;
  private readonly endings: (() => void)[] = [];

  /** The reserved window, else a new one. Null when the browser lets none open. */
  static open(options: PopupWindowOptions): PopupWindow | null {
    const { roomId, title, width, height } = options;
    const reserved = roomId ? detachedWindows.consumeReservedWindow(roomId) : null;
    const openAnew = (): Window | null =>
      attempt(() => window.open('', '', windowFocusManager.buildPlacedFeatures({ width, height })));
    const popup = isOpen(reserved) ? reserved : openAnew();
    if (popup) {
      // A table to which the tournament moves the player comes by itself, into the window of the last one.
      const wasOpenedByPlayer = popup === reserved && !detachedWindows.isTransferringWindow(popup);
      return new PopupWindow(popup, options, wasOpenedByPlayer);
    }
    detachedIssues.logDetachedIssue('popup_blocked', {
      roomId,
      title,
      action: 'main_view_after_popup_blocked',
      hadReserved: reserved !== null,
      ...(reserved && { reservedWasClosed: reserved.closed }),
      userActivation: readUserActivation(window),
    });
    return null;
  }

  private constructor(popup: Window, options: PopupWindowOptions, wasOpenedByPlayer: boolean) {
    const { formatTitle = formatDetachedWindowTitle, loadingLabel, onClosed, roomId, title } = options;
    this.window = popup;
    this.formatTitle = formatTitle;
    this.page = writeDetachedPage(popup.document, formatTitle(title), loadingLabel);
    this.wasOpenedByPlayer = wasOpenedByPlayer;
    rest(popup.document.documentElement, Infinity);
    this.roomId = roomId;
    this.introduceToDesktop();
    this.endings.push(pageTime.join(popup), followSight(popup.document), followPlayer(popup, roomId ?? null));
    this.endings.push(watchPresses(popup));
    detachedWindows.clearTransferringWindow(popup);

    hideBrokenPictures(popup.document);
    skipAnimationRounds(popup);
    this.styles = copyStyleSheets(document, popup.document);
    this.endings.push(this.styles.stop);

    this.listen(popup, 'pagehide', () => {
      this.unregister();
      onClosed();
    });
    // The windows go with the page that draws them. That is no wish to leave the tables.
    this.listen(window, 'pagehide', () => this.close());
  }

  /** The content is drawn in here. */
  get root(): HTMLElement {
    return this.page.root;
  }

  /** The content has been drawn; it is uncovered once it has its style sheets, and takes no press for a moment. */
  readonly uncover = (): void => {
    void this.styles.whenStyled().then(() => {
      this.page.uncover();
      // A window that can't be seen yet has no frames. It counts their time from its own beginning.
      attempt(() => this.window.requestAnimationFrame(this.letPressesIn));
    });
  };

  /** Who has opened the window with a click has been on his way to it since then. */
  private readonly letPressesIn = (ageMs: number): void => {
    rest(this.window.document.documentElement, performance.now() - (this.wasOpenedByPlayer ? ageMs : 0));
  };

  setLanguage(code: string): void {
    this.window.document.documentElement.lang = code;
  }

  /** With every new title; the window's place in the order of all stays. */
  register(title: string, tileable: boolean): void {
    if (!isOpen(this.window)) return;
    this.window.document.title = this.formatTitle(title);
    if (!this.roomId) return;
    windowFocusManager.registerWindow(this.roomId, this.window, title, { tileable });
    detachedWindows.registerActiveWindow(this.roomId, this.window);
  }

  /** Unless another table takes the window over, or the player has yet to read why this one is gone. */
  close(): void {
    for (const end of this.endings.splice(0)) end();
    this.unregister();
    if (detachedWindows.isTransferringWindow(this.window)) return;
    closeWindow(this.window);
    if (this.roomId) detachedWindows.unregisterActiveWindow(this.roomId);
  }

  private unregister(): void {
    if (this.roomId) windowFocusManager.unregisterWindow(this.roomId);
  }

  /** So that the desktop's own program can raise the window later. */
  private introduceToDesktop(): void {
    const { roomId, window: popup } = this;
    if (!roomId) return;
    const introduce = (): void => void attempt(() => popup.vlm?.registerWindowRoomId?.(roomId));
    introduce();
    this.listen(popup, 'load', introduce);
  }

  private listen(target: Window, event: string, listener: () => void): void {
    target.addEventListener(event, listener);
    this.endings.push(() => void attempt(() => target.removeEventListener(event, listener)));
  }
}
