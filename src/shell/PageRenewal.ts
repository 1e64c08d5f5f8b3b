import type { AppState } from '../core/model/AppState';
import { findPlayer } from '../core/rooms/presence';
import { readStored, writeStored } from '../core/storage';
import { t } from '../i18n';
import { onMissingFile } from '../loading/importWithFiles';
import type { IJoinedRoomState } from '../protocol/room';
import type { AppShell } from './AppShell';
import { reloadWithoutPrompt } from './roomBar/useBeforeUnloadPrompt';

/** The page's program has another name in every build. */
const PROGRAM = /assets\/main-[\w-]+\.js/;
/** Under this name a page remembers which build it has left, so that it never reloads twice for the same. */
const LEFT_BUILD_KEY = 'vlmPoker.leftBuild';
/** The player can read first why the page goes. */
const NOTICE_MS = 4000;
const CHECK_MS = 500;

/**
 * When the server has a new build, the files of this one are gone. The first that is missed starts the page anew, as
 * soon as no hand is being played.
 */
export class PageRenewal {
  private readonly shell: AppShell;
  private isDue = false;

  constructor(shell: AppShell) {
    this.shell = shell;
  }

  start(): void {
    onMissingFile(() => void this.look());
  }

  private async look(): Promise<void> {
    const { sessionStorage } = this.shell.environment;
    const ownBuild = findBuild(document.head.innerHTML);
    const servedBuild = findBuild(await fetchPage());
    if (this.isDue || !ownBuild || !servedBuild || ownBuild === servedBuild) return;
    if (readStored(sessionStorage, LEFT_BUILD_KEY) === ownBuild) return;
    this.isDue = true;
    writeStored(sessionStorage, LEFT_BUILD_KEY, ownBuild);
    this.announce();
    setTimeout(this.reloadWhenIdle, NOTICE_MS);
  }

  /** In the main window, and at every table. */
  private announce(): void {
    const { model, interactionHandler, notices } = this.shell;
    const message = t('newVersion');
    notices.enqueue(message, { variant: 'info', persist: true });
    const pendingNotification = { message, type: 'SYSTEM_INFO', timestamp: Date.now() };
    for (const { roomId } of model.getState().joinedRooms) {
      interactionHandler.updateRoomState({ roomId, state: { pendingNotification } });
    }
  }

  private readonly reloadWhenIdle = async (): Promise<void> => {
    const isIdle = (): boolean => !isTyping() && !isAtOperator() && !isPlaying(this.shell.model.getState());
    // While the server is away, the browser would show a page of its own.
    if (isIdle() && findBuild(await fetchPage()) && isIdle()) reloadWithoutPrompt();
    else setTimeout(this.reloadWhenIdle, CHECK_MS);
  };
}

function findBuild(page: string): string | null {
  return PROGRAM.exec(page)?.[0] ?? null;
}

async function fetchPage(): Promise<string> {
  try {
    return await (await fetch(location.pathname, { cache: 'no-cache' })).text();
  } catch {
    return '';
  }
}

function isTyping(): boolean {
  return document.activeElement instanceof HTMLInputElement && document.activeElement.value !== '';
}

/** Perhaps paying, in a dialog that frames one of his pages. */
function isAtOperator(): boolean {
  return document.querySelector('[role="dialog"] iframe') !== null;
}

function isPlaying({ joinedRooms, user }: AppState): boolean {
  return joinedRooms.some((room) => isInHand(room, user.id) || isBuyingIn(room, user.id));
}

/** Until its winners are known. */
function isInHand(room: IJoinedRoomState, userId: string): boolean {
  const player = findPlayer(room, userId);
  const hasCards = Boolean(player?.isPlayingCurrentGame || player?.cards?.length);
  return hasCards && room.winners.length === 0;
}

function isBuyingIn(room: IJoinedRoomState, userId: string): boolean {
  const player = findPlayer(room, userId);
  return Boolean(
    room.showSitOptionsModal || room.cashAdmissionUnresolved || player?.seatPending || player?.reloadPending,
  );
}
