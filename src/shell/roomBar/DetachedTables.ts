import type { Timers } from '../../core/environment';
import { AppSection, singleRoomSection } from '../../core/model/AppSection';
import { findDecision, hasToAct, isUserSeated } from '../../core/rooms/presence';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { Store } from '../../store/Store';
import { noteChoice } from '../../ui/presses';
import { reconcileDetachedRooms, type DetachedRooms, type RoomTransfer } from '../windows/reconcileDetachedRooms';
import { Raising } from './Raising';
import { isTournamentOver, isTournamentRoom } from './tournamentRooms';
import { findMostUrgent, TurnQueue, type Waiting } from './TurnQueue';

/** On what the tables' windows depend. */
export interface DetachedTablesView {
  userId: string;
  joinedRooms: readonly IJoinedRoomState[];
  singleViewRoomId: string | null;
  section: string;
  /** Which of the page's windows is in front, by the table that it shows. Null: the main one. Undefined: he sees none. */
  frontWindowId: string | null | undefined;
  /** He is in none of them, but in another program, or in another tab of the browser. */
  isAway: boolean;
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

/** Where a joined table is shown. */
export type TablePlace =
  | 'ownWindow'
  /** The player has closed its window, and goes on in the main one. */
  | 'mainWindow'
  /** The browser has blocked its window. */
  | 'blocked'
  /** Nowhere: the player has closed its window, and so is leaving it. */
  | 'closed';

export interface ShownTable {
  readonly place: TablePlace;
  /** With another number another window is drawn. */
  readonly windowNumber: number;
  /** Its window stands, so that it can be raised. */
  readonly isReady: boolean;
  /** Its window has been in front. */
  readonly wasSeen: boolean;
}

export interface DetachedTablesState {
  /** By the table's id. One that has just been joined has no place yet. */
  readonly tables: ReadonlyMap<string, ShownTable>;
  readonly autoFocusEnabled: boolean;
  /** It is the player's turn there, and he doesn't see it: the window before him says so. */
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
  /** Whether a dialog lies over the table. */
  isCovered(roomId: string): boolean;
  uncover(roomId: string): void;
  /** In the main window, or in a frame there. */
  isWriting(): boolean;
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

const newWindow = { place: 'ownWindow', windowNumber: 0, isReady: false, wasSeen: false } satisfies ShownTable;

const initialState: DetachedTablesState = {
  tables: new Map(),
  autoFocusEnabled: true,
  unseenRoomId: null,
};

/** Decides which joined tables have windows of their own, and brings the one to the front at which the player has to act. */
export class DetachedTables extends Store<DetachedTablesState> {
  private readonly windows: DetachedTablesWindows;
  private readonly timers: Timers;
  private readonly isMobileLayout: boolean;
  private view: DetachedTablesView | null = null;

  private readonly turns = new TurnQueue();
  private readonly raising: Raising;
  private pendingMainViewRoomId: string | null = null;
  private pendingTimer: unknown = null;

  constructor({ windows, timers, isMobileLayout }: DetachedTablesOptions) {
    super(initialState);
    this.windows = windows;
    this.timers = timers;
    this.isMobileLayout = isMobileLayout;
    this.raising = new Raising(timers);
  }

  /** Called after each drawing of `TableWindows`, and so after each change of this state too. */
  readonly follow = (view: DetachedTablesView): void => {
    const isFirst = this.view === null;
    this.view = view;
    if (isFirst) view.onDetachedRoomsChange(this.listDetachedRooms());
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
    // Only the notice promises the buttons. A tab may lead to the dialog over them, say to an offer.
    else this.windows.uncover(roomId);
    this.bringToFront(roomId, () => {
      const isOpened = this.windows.isHidden(roomId) && this.windows.reserveDetachedWindow(roomId, requestWindow);
      if (isOpened) this.showInNewWindow(roomId);
      else this.settle();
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
    this.show(roomId, isTournament ? 'mainWindow' : 'closed');
    const isStillPlaying = room.joinSource === 'server_request' || isUserSeated(room, this.view.userId);
    if (isTournament && !isTournamentOver(room) && isStillPlaying) this.view.bringToMainView(roomId);
    else this.view.leaveRoom(roomId);
  };

  readonly handleDetachedPopupBlocked = (roomId: string): void => {
    this.windows.logDetachedIssue('fallback_to_main_view', { roomId });
    this.waitForMainView(roomId);
    this.show(roomId, 'blocked');
  };

  readonly handleDetachedWindowReady = (roomId: string): void => {
    this.change(roomId, { isReady: true });
    this.raiseTableOfTurn();
  };

  /** Whether the table has a window of its own, or is about to get one. */
  readonly isShownDetached = (roomId: string): boolean =>
    !this.isMobileLayout && (this.state.tables.get(roomId) ?? newWindow).place === 'ownWindow';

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
    const place = this.state.tables.get(from)?.place ?? 'ownWindow';
    if (place !== 'ownWindow' && this.findRoom(to)) this.show(to, place);
  }

  private forgetLeftRooms(): void {
    const { tables } = this.state;
    const joined = [...tables].filter(([roomId]) => this.findRoom(roomId));
    if (joined.length === tables.size) return;
    this.setState({ tables: new Map(joined) });
    if (!this.findRoom(this.raising.roomId)) this.raising.stop();
    this.view?.onDetachedRoomsChange(this.listDetachedRooms());
  }

  private reconcile(): void {
    const { isMobileLayout, view } = this;
    if (!view) return;
    const { tables } = this.state;
    const { detachedRooms } = reconcileDetachedRooms({
      detachedRooms: this.listDetachedRooms(),
      joinedRoomsState: view.joinedRooms,
      manuallyClosedRooms: new Set([...tables.keys()].filter((roomId) => !this.isDetached(roomId))),
      roomTransfer: view.roomTransfer && this.isDetached(view.roomTransfer.from) ? view.roomTransfer : null,
      enableAutoDetach: true,
      isMobile: isMobileLayout,
    });
    for (const [roomId, isDetached] of detachedRooms) {
      if (isDetached && !this.isDetached(roomId)) this.show(roomId, 'ownWindow');
    }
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
    if (front.roomId === this.raising.roomId) this.raising.stop();
    const shown = this.state.tables.get(front.roomId);
    if (shown?.place !== 'ownWindow' || shown.wasSeen) return;
    // A new window opens over whatever the player has in front.
    this.change(front.roomId, { wasSeen: true });
    this.turns.forgetPlace();
  }

  private raiseTableOfTurn(): boolean {
    const waiting = this.findWaiting();
    const next = this.state.autoFocusEnabled ? this.turns.callNext(waiting) : undefined;
    const isRaising = next !== undefined && !this.wouldLoseText(next);
    if (isRaising) this.raise(next.roomId);
    this.setState({ unseenRoomId: this.findUnseen(waiting)?.roomId ?? null });
    return isRaising;
  }

  /** What he has begun to write would go with what the main window shows. Only a game stays behind the table. */
  private wouldLoseText(room: IJoinedRoomState): boolean {
    return !this.hasPlace(room) && this.view?.section !== AppSection.CASINO_GAME_VIEW && this.windows.isWriting();
  }

  private findWaiting(): Waiting {
    const joinedRooms = this.view?.joinedRooms ?? [];
    return {
      rooms: joinedRooms.filter((room) => this.hasToAct(room) && this.isInSight(room)),
      front: joinedRooms.find((room) => this.isInFront(room)),
      isAway: this.view?.isAway ?? true,
      isComing: this.raising.roomId !== null,
      canCome: (room) => this.canCome(room),
    };
  }

  /** None while he decides where the time ends first: the others come when he has acted. */
  private findUnseen({ rooms, front }: Waiting): IJoinedRoomState | undefined {
    const seen = front && !this.windows.isCovered(front.roomId) ? front : undefined;
    const next = findMostUrgent(
      rooms.filter((room) => room === seen || (this.mayBeNamed(room) && this.isHidden(room))),
    );
    return next === seen ? undefined : next;
  }

  /** As long as one may still come by itself, no other name appears under his hand, and none goes. */
  private mayBeNamed(room: IJoinedRoomState): boolean {
    return !this.isOpening(room) && (this.raising.roomId === null || room.roomId === this.state.unseenRoomId);
  }

  /** Wherever he looks: its window is hidden, or shows something else. */
  private isHidden(room: IJoinedRoomState): boolean {
    const { roomId } = room;
    return !this.hasPlace(room) || this.windows.isHidden(roomId) || this.windows.isCovered(roomId);
  }

  private canCome(room: IJoinedRoomState): boolean {
    if (this.isDetached(room.roomId)) return !this.isOpening(room);
    // Nothing takes the place of a table that waits in the main window, even while another window is in front.
    return this.isInMainView(room) || !this.isDeciding();
  }

  /** Its window comes to the front by itself, and reports when it is there. */
  private isOpening({ roomId }: IJoinedRoomState): boolean {
    return this.isDetached(roomId) && this.state.tables.get(roomId)?.isReady !== true;
  }

  private raise(roomId: string): void {
    if (this.isDetached(roomId)) this.windows.restWhenRaised(roomId);
    this.bringToFront(roomId, this.settle);
  }

  private isDeciding(): boolean {
    const { joinedRooms = [], userId: id = '', section = '', singleViewRoomId = null } = this.view ?? {};
    return findDecision(joinedRooms, { id, section, singleViewRoomId }) !== undefined;
  }

  private hasToAct(room: IJoinedRoomState): boolean {
    return this.view !== null && hasToAct(room, this.view.userId);
  }

  /** As soon as the player has nothing to decide in the main window: where it is his turn, else what came last. */
  private showHeldBackTable(): void {
    const heldBack = this.view?.joinedRooms.filter((room) => room.isHeldBack) ?? [];
    const shown = heldBack.find((room) => this.hasPlace(room));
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
    this.show(roomId, 'ownWindow');
  }

  private showInNewWindow(roomId: string): void {
    this.leaveMainView(roomId);
    this.show(roomId, 'ownWindow');
  }

  private showInMainView(roomId: string): void {
    this.view?.setSection(singleRoomSection(roomId));
  }

  /** Makes room in the main view for what comes after this table. */
  private leaveMainView(roomId: string): void {
    const { section, singleViewRoomId, joinedRooms = [] } = this.view ?? {};
    if (section !== AppSection.POKER_SINGLE_ROOM_VIEW || singleViewRoomId !== roomId) return;
    const next = joinedRooms.find((room) => room.roomId !== roomId && !this.isDetached(room.roomId));
    if (next) this.showInMainView(next.roomId);
    else this.goToLobby();
  }

  private findRoom(roomId: string | null): IJoinedRoomState | undefined {
    return this.view?.joinedRooms.find((room) => room.roomId === roomId);
  }

  private isInFront(room: IJoinedRoomState): boolean {
    const windowId = this.isDetached(room.roomId) ? room.roomId : null;
    return this.view?.frontWindowId === windowId && (windowId !== null || this.isInMainView(room));
  }

  private isInMainView({ roomId }: IJoinedRoomState): boolean {
    const isShown = this.view?.section === AppSection.POKER_SINGLE_ROOM_VIEW && this.view.singleViewRoomId === roomId;
    return isShown && !this.isDetached(roomId);
  }

  /** Some window shows it now, be it in front or not. */
  private hasPlace(room: IJoinedRoomState): boolean {
    return this.isDetached(room.roomId) || this.isInMainView(room);
  }

  /** False for a table that goes on although the player has closed its window: he is leaving it. */
  private isInSight(room: IJoinedRoomState): boolean {
    return this.state.tables.get(room.roomId)?.place !== 'closed' || this.isInMainView(room);
  }

  private isDetached(roomId: string): boolean {
    return this.state.tables.get(roomId)?.place === 'ownWindow';
  }

  private listDetachedRooms(): DetachedRooms {
    return new Map([...this.state.tables].map(([roomId, { place }]) => [roomId, place === 'ownWindow']));
  }

  /** In another place than before, or in a new window there. */
  private show(roomId: string, place: TablePlace): void {
    const old = this.state.tables.get(roomId);
    if (old?.place === place && place !== 'ownWindow') return;
    const windowNumber = old ? old.windowNumber + 1 : 0;
    this.change(roomId, { ...newWindow, place, windowNumber });
    if (old?.place !== place) this.view?.onDetachedRoomsChange(this.listDetachedRooms());
  }

  private change(roomId: string, change: Partial<ShownTable>): void {
    const { tables } = this.state;
    this.setState({ tables: new Map(tables).set(roomId, { ...newWindow, ...tables.get(roomId), ...change }) });
  }

  private setState(change: Partial<DetachedTablesState>): void {
    const before = this.state;
    const isNew = Object.entries(change).some(([field, value]) => before[field as keyof typeof before] !== value);
    if (isNew) this.replace({ ...before, ...change });
  }
}
