import type { AppState } from '../core/model/AppState';
import { findPlayer, isInHand, isUserSeated } from '../core/rooms/presence';
import { readOwnClock } from '../core/ServerClock';
import { t } from '../i18n/textFiles';
import { onMissingFile } from '../loading/importWithFiles';
import { offerNewBuild } from '../loading/newBuild';
import type { IJoinedRoomState } from '../core/model/IJoinedRoomState';
import type { AppShell } from './AppShell';
import { fetchServedBuild, findBuild } from './installation/servedBuild';
import { hasText, isWriting } from './isWriting';
import { reloadWithoutPrompt } from './roomBar/useBeforeUnloadPrompt';
import { keepUnreadNotices, showUnreadNotices } from './unreadNotices';
import { readUserActivation } from './windows/DetachedWindowRegistry';
import { getPlayersWindowId } from './windows/playersWindow';

/** Left to the next page in the browser's history, which is also kept where storage is refused. */
interface Renewal {
  /** When the page last started anew for another build. */
  renewedAt: number;
}

/** While servers of two builds answer by turns, a page must not go to and fro between them. */
const PAUSE_MS = 600_000;
/** The same for a page that lacks what it needs to speak with its server: it is worth less. */
const PAUSE_IF_BROKEN_MS = 30_000;
/** The player can read first why the page goes. */
const NOTICE_MS = 4000;
const CHECK_MS = 500;
/** Who has been in other windows for so long has forgotten what he had begun to write in this one. */
const FORGOTTEN_MS = 600_000;
const NOTICE_KEY = 'newVersion';

/**
 * When the server has a new build, the files of this one are gone. The first that is missed starts the page anew, as
 * soon as no hand is being played. A page that a worker or the browser has kept may be old from the start: so each asks at
 * once. It also asks when its server was away, and from then on every ten minutes: the server may have come back as a new
 * one before the client's files. A page that is minimised while the player sits at tables in windows of their own waits
 * until he sees it: they would close.
 */
export class PageRenewal {
  private readonly ownBuild = findBuild(document.head.innerHTML);
  /** The browser had kept half a file, and has the whole one for the next page. */
  private isMended = false;
  private isDue = false;
  private isAnnounced = false;
  /** The sign-in form is gone with the link, and comes back with it and with what he has typed. */
  private hidesTyping = false;
  /** When the player was last seen in this window. */
  private wasHereAt = 0;
  /** By `performance.now`, which begins anew with every page. */
  private readonly renewedAt: number;

  constructor(private readonly shell: AppShell) {
    const renewedAt = (history.state as Partial<Renewal> | null)?.renewedAt ?? 0;
    this.renewedAt = performance.now() - Math.max(0, readOwnClock() - renewedAt);
  }

  start(): void {
    showUnreadNotices(this.shell.notices, this.shell.environment.sessionStorage);
    onMissingFile((isMended) => {
      this.isMended ||= isMended;
      void this.look();
    });
    void this.look();
    let wasAway = false;
    let nextLooks: unknown = null;
    this.shell.subscribe(() => {
      const isAway = this.shell.getState().wasDisconnected;
      if (isAway === wasAway) return;
      wasAway = isAway;
      this.hidesTyping = isAway && this.shell.isComplete && isTyping();
      if (!isAway) void this.look();
      nextLooks ??= setInterval(() => void this.look(), PAUSE_MS);
    });
  }

  private async look(): Promise<void> {
    const servedBuild = await fetchServedBuild(this.ownBuild).catch(() => null);
    if (!this.ownBuild || !servedBuild || (this.ownBuild === servedBuild && !this.isMended)) return;
    offerNewBuild(() => void this.reload());
    const pauseMs = this.renewedAt + (this.shell.isComplete ? PAUSE_MS : PAUSE_IF_BROKEN_MS) - performance.now();
    if (pauseMs > 0) {
      setTimeout(() => void this.look(), pauseMs);
      return;
    }
    if (this.isDue) return;
    this.isDue = true;
    this.wasHereAt = performance.now();
    // Who has just opened the page, and done nothing yet, needn't be told.
    if (isUntouched()) return this.reloadWhenIdle();
    this.announce();
    setTimeout(this.reloadWhenIdle, NOTICE_MS);
  }

  /** Once, wherever the player may look. */
  private announce(): void {
    if (this.isAnnounced) return;
    this.isAnnounced = true;
    const notice = { key: NOTICE_KEY, message: t('newVersion'), variant: 'info', persist: true } as const;
    this.shell.interactionHandler.tell({ ...notice, urgency: 'urgent' });
  }

  /** A browser opens no windows for the next page, and in a minimised one turns would run out unseen. */
  private wouldHideSeats(): boolean {
    const { joinedRooms, user } = this.shell.model.getState();
    const { detachedRooms } = this.shell.getState();
    return document.hidden && joinedRooms.some((room) => detachedRooms.get(room.roomId) && isUserSeated(room, user.id));
  }

  /** The next page brings back the tables, but not the chat's own window, in which he may be writing. */
  private isInOtherWindow(): boolean {
    const id = getPlayersWindowId();
    return id !== null && !this.shell.getState().detachedRooms.get(id);
  }

  /** Also while he has gone to a table for a moment, in a window of its own. */
  private isBusyHere(): boolean {
    if (document.hasFocus()) this.wasHereAt = performance.now();
    if (performance.now() - this.wasHereAt > FORGOTTEN_MS) return false;
    return this.hidesTyping || isTyping();
  }

  private readonly isIdle = (): boolean =>
    !isAtOperator() &&
    !this.isBusyHere() &&
    !this.isInOtherWindow() &&
    !isPlaying(this.shell.model.getState()) &&
    !this.wouldHideSeats();

  private readonly reloadWhenIdle = async (): Promise<void> => {
    if (this.isIdle() && (await this.reload(this.isIdle))) return;
    this.announce();
    setTimeout(this.reloadWhenIdle, CHECK_MS);
  };

  /** False while the server is away, when the browser would show a page of its own, or if it may not be any more. */
  private async reload(isAllowed = () => true): Promise<boolean> {
    const servedBuild = await fetchServedBuild(this.ownBuild).catch(() => null);
    if (!servedBuild) return false;
    await leaveWorker();
    // The browser asks for its page by the mark that the server gave to this one, and the next may have the same.
    await fetch(location.href, { cache: 'reload' }).catch(() => {});
    if (!isAllowed()) return false;
    const { environment, notices } = this.shell;
    history.replaceState({ ...history.state, renewedAt: readOwnClock() } satisfies Renewal, '');
    notices.close(NOTICE_KEY);
    keepUnreadNotices(notices, environment.sessionStorage);
    reloadWithoutPrompt();
    return true;
  }
}

/** It would send this page again. The next brings its own. */
async function leaveWorker(): Promise<void> {
  // Some browsers have workers, and refuse to speak of them.
  const registration = await navigator.serviceWorker?.getRegistration().catch(() => undefined);
  if (registration?.scope === new URL('./', location.href).href) await registration.unregister();
}

/** Then the sign-in form holds nothing but what the browser has filled in, and will fill in again. */
function isUntouched(): boolean {
  return readUserActivation(window)?.hasBeenActive === false;
}

/** Also who has filled in half of the sign-in form, and may be looking for his password. */
function isTyping(): boolean {
  return !isUntouched() && (isWriting() || [...document.querySelectorAll('#username, #password')].some(hasText));
}

/** Perhaps paying, in a dialog that frames one of his pages, and for long in another program. */
function isAtOperator(): boolean {
  return document.querySelector('[role="dialog"] iframe') !== null;
}

function isPlaying({ joinedRooms, user }: AppState): boolean {
  return joinedRooms.some((room) => isInHand(room, user.id) || isBuyingIn(room, user.id));
}

function isBuyingIn(room: IJoinedRoomState, userId: string): boolean {
  const player = findPlayer(room, userId);
  // Who has a seat, and nothing left, is asked for another buy-in by the next page, too.
  const isChoosingSeat = room.showSitOptionsModal && !player;
  return Boolean(isChoosingSeat || room.cashAdmissionUnresolved || player?.seatPending || player?.reloadPending);
}
