import type { Timers } from '../../core/environment';
import { AppSection, singleRoomSection } from '../../core/model/AppSection';
import { hasToAct, isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { Store } from '../../store/Store';
import { noteChoice } from '../../ui/presses';
import {
  reconcileDetachedRooms,
  withoutRoomIds,
  type DetachedRooms,
  type RoomTransfer,
} from '../windows/reconcileDetachedRooms';
import { Raising } from './Raising';
import { isTournamentOver, isTournamentRoom } from './tournamentRooms';
import { TurnQueue, type Waiting } from './TurnQueue';

/** What the room bar is given, as far as the tables' windows depend on it. */
export interface DetachedTablesView {
  userId: string;
  joinedRooms: readonly IJoinedRoomState[];
  singleViewRoomId: string | null;
  section: string;
  /** Which of the page's windows is in front, by the table that it shows. Null: the main one. Undefined: he sees none. */
  frontWindowId: string | null | undefined;
  roomTransfer: RoomTransfer | null;
  setSection(section: string): void;
  leaveRoom(roomId: string): void;
  /** At once, or, while the player decides at the table there, with a mark that it is held back. */
  bringToMainView(roomId: string): void;
  /** The table needs to be held back no longer. */
  releaseTable(roomId: string): void;
  /** Takes what the table has to say to the player, and says it in the main window. */
  speakForTable(room: IJoinedRoomState): void;
  onDetachedRoomsChange(rooms: DetachedRooms): void;
}

export interface DetachedTablesState {
  /** True: the table is shown in its own window. */
  readonly detachedRooms: DetachedRooms;
  /** Tables that get no window by themselves: the player has closed it, or the browser has blocked it. */
  readonly manuallyClosedRooms: ReadonlySet<string>;
  readonly popupBlockedRooms: ReadonlySet<string>;
  /** Cash tables whose window the player has closed: they are being left. */
  readonly closedWindowRooms: ReadonlySet<string>;
  /** How often a table's window had to be replaced. A new number draws a new window. */
  readonly windowNumbers: ReadonlyMap<string, number>;
  readonly autoFocusEnabled: boolean;
  /** It is the player's turn there, and it doesn't come to the front by itself. */
  readonly unseenRoomId: string | null;
}

/** What may be done with the popup windows. */
export interface DetachedTablesWindows {
  /** From the window in which the player clicked, and in the place of one that shows the table. False: it is blocked. */
  reserveDetachedWindow(roomId: string, requestWindow?: Window): boolean;
  focusWindow(roomId: string): boolean;
  focusPage(): void;
  /** Whether the player sees another one: the table's is minimised, or lies under it. */
  isHidden(roomId: string): boolean;
  /** It may come over another one in which the player is about to click. */
  restWhenRaised(roomId: string): void;
  logDetachedIssue(event: string, data: { roomId: string }): void;
}

interface DetachedTablesOptions {
  windows: DetachedTablesWindows;
  timers: Timers;
  isMobileLayout: boolean;
}

const MAIN_VIEW_FALLBACK_MS = 5000;

const initialState: DetachedTablesState = {
  detachedRooms: new Map(),
  manuallyClosedRooms: new Set(),
  popupBlockedRooms: new Set(),
  closedWindowRooms: new Set(),
  windowNumbers: new Map(),
  autoFocusEnabled: true,
  unseenRoomId: null,
};

/** Decides which joined tables have windows of their own, and brings the one to the front at which the player has to act. */
export class DetachedTables extends Store<DetachedTablesState> {
  private readonly windows: DetachedTablesWindows;
  private readonly timers: Timers;
  private readonly isMobileLayout: boolean;
  private view: DetachedTablesView | null = null;

  /** Tables whose window stands, so that it can be raised. */
  private readonly readyRooms = new Set<string>();
  /** Tables whose window has been in front. */
  private readonly seenRooms = new Set<string>();
  private readonly turns: TurnQueue;
  private readonly raising: Raising;
  private pendingMainViewRoomId: string | null = null;
  private pendingTimer: unknown = null;

  constructor({ windows, timers, isMobileLayout }: DetachedTablesOptions) {
    super(initialState);
    this.windows = windows;
    this.timers = timers;
    this.isMobileLayout = isMobileLayout;
    this.turns = new TurnQueue(timers.now);
    this.raising = new Raising(timers, this.isInFrontOrGone);
  }

  /** Called after each drawing of the room bar, and so after each change of this state too. */
  readonly follow = (view: DetachedTablesView): void => {
    const isFirst = this.view === null;
    this.view = view;
    if (isFirst) view.onDetachedRoomsChange(this.state.detachedRooms);
    this.settle();
  };

  readonly dispose = (): void => {
    this.stopWaiting();
    this.raising.stop();
  };

  // What the player does

  readonly toggleDetachedRoom = (roomId: string): void => {
    if (this.isMobileLayout) return;
    if (this.isDetached(roomId)) {
      this.handleDetachedWindowClose(roomId);
      return;
    }
    this.windows.reserveDetachedWindow(roomId);
    this.showInNewWindow(roomId);
  };

  /** A browser that doesn't raise the table's window still opens a new one for the player's click. */
  readonly selectRoom = (roomId: string, requestWindow?: Window): void => {
    // Out of another window a double click may still hit what comes in its place.
    if (!requestWindow) noteChoice(roomId);
    this.bringToFront(roomId, () => {
      const isOpened = this.windows.isHidden(roomId) && this.windows.reserveDetachedWindow(roomId, requestWindow);
      if (isOpened) this.showInNewWindow(roomId);
    });
  };

  readonly toggleAutoFocus = (): void => {
    this.setState({ autoFocusEnabled: !this.state.autoFocusEnabled });
  };

  readonly goToLobby = (): void => {
    this.view?.setSection(AppSection.LOBBY_HOME);
  };

  // What the windows report

  readonly handleDetachedWindowClose = (roomId: string): void => {
    const room = this.findRoom(roomId);
    if (!room || !this.view) return;
    const isTournament = isTournamentRoom(room);
    const { manuallyClosedRooms, closedWindowRooms } = this.state;
    this.forgetWindow(roomId);
    this.setState({
      ...this.markDetached(roomId, false),
      manuallyClosedRooms: withRoomId(manuallyClosedRooms, roomId),
      closedWindowRooms: isTournament ? closedWindowRooms : withRoomId(closedWindowRooms, roomId),
    });
    const isStillPlaying = room.joinSource === 'server_request' || isUserSeated(room, this.view.userId);
    if (isTournament && !isTournamentOver(room) && isStillPlaying) this.view.bringToMainView(roomId);
    else this.view.leaveRoom(roomId);
  };

  readonly handleDetachedPopupBlocked = (roomId: string): void => {
    this.windows.logDetachedIssue('fallback_to_main_view', { roomId });
    const { manuallyClosedRooms, popupBlockedRooms } = this.state;
    this.waitForMainView(roomId);
    this.setState({
      ...this.markDetached(roomId, false),
      manuallyClosedRooms: withRoomId(manuallyClosedRooms, roomId),
      popupBlockedRooms: withRoomId(popupBlockedRooms, roomId),
    });
  };

  readonly handleDetachedWindowReady = (roomId: string): void => {
    this.readyRooms.add(roomId);
    this.raiseTableOfTurn();
  };

  /** Whether the table has a window of its own, or is about to get one. */
  readonly isShownDetached = (roomId: string): boolean =>
    !this.isMobileLayout && (this.isDetached(roomId) || !this.state.manuallyClosedRooms.has(roomId));

  // What follows from it

  private readonly settle = (): void => {
    if (!this.view) return;
    this.keepMovedTableInMainView();
    this.forgetLeftRooms();
    this.noteFront();
    this.reconcile();
    this.showPendingRoom();
    this.leaveGridView();
    this.speakForClosedTables();
    const isRaising = this.raiseTableOfTurn();
    if (!isRaising) this.showHeldBackTable();
  };

  /** Who plays in the main window goes on there when the tournament moves him. */
  private keepMovedTableInMainView(): void {
    const { from = '', to = '' } = this.view?.roomTransfer ?? {};
    const { manuallyClosedRooms, popupBlockedRooms } = this.state;
    if (!manuallyClosedRooms.has(from) || !this.findRoom(to)) return;
    this.setState({
      manuallyClosedRooms: withRoomId(manuallyClosedRooms, to),
      ...(popupBlockedRooms.has(from) && { popupBlockedRooms: withRoomId(popupBlockedRooms, to) }),
    });
  }

  private forgetLeftRooms(): void {
    const { manuallyClosedRooms, popupBlockedRooms, closedWindowRooms } = this.state;
    const marked = [...manuallyClosedRooms, ...popupBlockedRooms, ...closedWindowRooms, ...this.readyRooms];
    const left = marked.filter((roomId) => !this.findRoom(roomId));
    if (left.length === 0) return;
    for (const roomId of left) this.forgetWindow(roomId);
    this.setState({
      manuallyClosedRooms: withoutRoomIds(manuallyClosedRooms, left),
      popupBlockedRooms: withoutRoomIds(popupBlockedRooms, left),
      closedWindowRooms: withoutRoomIds(closedWindowRooms, left),
    });
  }

  private reconcile(): void {
    const { view, isMobileLayout } = this;
    if (!view) return;
    const { roomTransfer } = view;
    const { detachedRooms } = reconcileDetachedRooms({
      detachedRooms: this.state.detachedRooms,
      joinedRoomsState: view.joinedRooms,
      manuallyClosedRooms: this.state.manuallyClosedRooms,
      roomTransfer: roomTransfer && this.isDetached(roomTransfer.from) ? roomTransfer : null,
      enableAutoDetach: true,
      isMobile: isMobileLayout,
    });
    this.setState({ detachedRooms });
  }

  private showPendingRoom(): void {
    const roomId = this.pendingMainViewRoomId;
    if (!roomId || !this.findRoom(roomId)) return;
    this.stopWaiting();
    this.view?.bringToMainView(roomId);
  }

  private waitForMainView(roomId: string): void {
    this.stopWaiting();
    this.pendingMainViewRoomId = roomId;
    this.pendingTimer = this.timers.setTimeout(() => {
      this.windows.logDetachedIssue('fallback_timeout', { roomId });
      this.stopWaiting();
    }, MAIN_VIEW_FALLBACK_MS);
  }

  private stopWaiting(): void {
    this.timers.clearTimeout(this.pendingTimer);
    this.pendingMainViewRoomId = null;
  }

  /** Their windows are gone, and so is the place where they would say it. */
  private speakForClosedTables(): void {
    for (const room of this.view?.joinedRooms ?? []) {
      if (room.pendingNotification && !this.isInSight(room)) this.view?.speakForTable(room);
    }
  }

  /** The view of several tables in one window has given way to the tables' own windows. */
  private leaveGridView(): void {
    if (this.view?.section !== AppSection.POKER_GRID_ROOM_VIEW) return;
    const { length } = this.view.joinedRooms;
    if (length === 1) this.view.setSection(AppSection.POKER_SINGLE_ROOM_VIEW);
    if (length === 0) this.view.setSection(AppSection.LOBBY_AOF_FIAT);
  }

  // Raising the table at which the player has to act

  private noteFront(): void {
    const front = this.view?.joinedRooms.find((room) => this.isInFront(room));
    if (!front) return;
    this.raising.noteFront(front.roomId);
    if (!this.isDetached(front.roomId) || this.seenRooms.has(front.roomId)) return;
    // A new window opens over whatever the player has in front.
    this.seenRooms.add(front.roomId);
    this.turns.forgetPlace();
  }

  private raiseTableOfTurn(): boolean {
    const waiting = this.findWaiting();
    const next = this.turns.callNext(waiting);
    if (next) this.raise(next.roomId);
    const unseen = this.raising.isBlocked ? this.turns.findNext(waiting) : this.turns.findPostponed(waiting);
    this.setState({ unseenRoomId: unseen && this.windows.isHidden(unseen.roomId) ? unseen.roomId : null });
    return next !== undefined;
  }

  private findWaiting(): Waiting {
    const joinedRooms = this.view?.joinedRooms ?? [];
    const waiting = joinedRooms.filter((room) => this.hasToAct(room) && this.isInSight(room));
    return {
      rooms: this.state.autoFocusEnabled ? waiting : [],
      front: joinedRooms.find((room) => this.isInFront(room)),
      isAway: this.view?.frontWindowId === undefined,
      canCome: (room) => this.canCome(room),
    };
  }

  private canCome(room: IJoinedRoomState): boolean {
    // A window that is still being opened comes to the front by itself, and reports when it is there.
    if (this.isDetached(room.roomId)) return this.readyRooms.has(room.roomId);
    // Nothing takes the place of a table that waits in the main window, even while another window is in front.
    return this.isInMainView(room) || !this.isDeciding();
  }

  private raise(roomId: string): void {
    if (this.isDetached(roomId)) this.windows.restWhenRaised(roomId);
    this.bringToFront(roomId, this.settle);
  }

  private isDeciding(): boolean {
    const shown = this.view?.joinedRooms.find((room) => this.isInMainView(room));
    return shown !== undefined && this.hasToAct(shown);
  }

  private hasToAct(room: IJoinedRoomState): boolean {
    return this.view !== null && hasToAct(room, this.view.userId);
  }

  /** As soon as the player has nothing to decide in the main window: where it is his turn, else what came last. */
  private showHeldBackTable(): void {
    const rooms = this.view?.joinedRooms.filter(({ roomId }) => !this.isDetached(roomId)) ?? [];
    const heldBack = rooms.filter((room) => room.isHeldBack);
    const shown = heldBack.find((room) => this.isInMainView(room));
    if (shown) this.view?.releaseTable(shown.roomId);
    if (shown || this.isDeciding()) return;
    const next = heldBack.find((room) => this.hasToAct(room)) ?? heldBack.at(-1);
    if (!next) return;
    for (const { roomId } of heldBack) this.view?.releaseTable(roomId);
    this.showInMainView(next.roomId);
  }

  // Small steps

  private bringToFront(roomId: string, whenBlocked: () => void): void {
    this.raising.watch(roomId, whenBlocked);
    if (this.isDetached(roomId)) {
      this.focusDetachedRoom(roomId);
      return;
    }
    this.showInMainView(roomId);
    if (this.view?.frontWindowId !== null) this.windows.focusPage();
  }

  private focusDetachedRoom(roomId: string): void {
    if (this.windows.focusWindow(roomId)) return;
    this.windows.logDetachedIssue('focus_failed', { roomId });
    this.setState(this.replaceWindow(roomId));
  }

  private showInNewWindow(roomId: string): void {
    this.leaveMainView(roomId);
    const { popupBlockedRooms, closedWindowRooms } = this.state;
    this.setState({
      ...this.markDetached(roomId, true),
      ...this.replaceWindow(roomId),
      popupBlockedRooms: withoutRoomIds(popupBlockedRooms, [roomId]),
      closedWindowRooms: withoutRoomIds(closedWindowRooms, [roomId]),
    });
  }

  private replaceWindow(roomId: string): Pick<DetachedTablesState, 'windowNumbers'> {
    this.forgetWindow(roomId);
    const { windowNumbers } = this.state;
    return { windowNumbers: new Map(windowNumbers).set(roomId, (windowNumbers.get(roomId) ?? 0) + 1) };
  }

  private forgetWindow(roomId: string): void {
    this.readyRooms.delete(roomId);
    this.seenRooms.delete(roomId);
  }

  private showInMainView(roomId: string): void {
    this.view?.setSection(singleRoomSection(roomId));
  }

  /** Makes room in the main view for what comes after this table. */
  private leaveMainView(roomId: string): void {
    const { section, singleViewRoomId, joinedRooms = [] } = this.view ?? {};
    if (section !== AppSection.POKER_SINGLE_ROOM_VIEW || singleViewRoomId !== roomId) return;
    const next = joinedRooms.find((room) => room.roomId !== roomId);
    if (next) this.showInMainView(next.roomId);
    else this.goToLobby();
  }

  private findRoom(roomId: string): IJoinedRoomState | undefined {
    return this.view?.joinedRooms.find((room) => room.roomId === roomId);
  }

  private isInFront(room: IJoinedRoomState): boolean {
    const windowId = this.isDetached(room.roomId) ? room.roomId : null;
    return this.view?.frontWindowId === windowId && (windowId !== null || this.isInMainView(room));
  }

  private readonly isInFrontOrGone = (roomId: string): boolean => {
    const room = this.findRoom(roomId);
    return !room || this.isInFront(room);
  };

  private isInMainView({ roomId }: IJoinedRoomState): boolean {
    const isShown = this.view?.section === AppSection.POKER_SINGLE_ROOM_VIEW && this.view.singleViewRoomId === roomId;
    return isShown && !this.isDetached(roomId);
  }

  /** False for a table that goes on although the player has closed its window: he is leaving it. */
  private isInSight(room: IJoinedRoomState): boolean {
    return !this.state.closedWindowRooms.has(room.roomId) || this.isInMainView(room);
  }

  private isDetached(roomId: string): boolean {
    return this.state.detachedRooms.get(roomId) === true;
  }

  private markDetached(roomId: string, isDetached: boolean): Pick<DetachedTablesState, 'detachedRooms'> {
    return { detachedRooms: new Map(this.state.detachedRooms).set(roomId, isDetached) };
  }

  private setState(change: Partial<DetachedTablesState>): void {
    const before = this.state;
    const isNew = Object.entries(change).some(([field, value]) => before[field as keyof typeof before] !== value);
    if (!isNew) return;
    this.replace({ ...before, ...change });
    if (this.state.detachedRooms !== before.detachedRooms) {
      this.view?.onDetachedRoomsChange(this.state.detachedRooms);
    }
  }
}

function withRoomId(rooms: ReadonlySet<string>, roomId: string): ReadonlySet<string> {
  return new Set([...rooms, roomId]);
}
