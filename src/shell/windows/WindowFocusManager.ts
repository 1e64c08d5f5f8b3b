import { serverClock } from '../../core/ServerClock';
import { attempt } from './attempt';
import {
  buildPopupFeatures,
  isOpen,
  readUserActivation,
  TABLE_WINDOW,
  type DetachedWindowRegistry,
} from './DetachedWindowRegistry';
import { findFreePlace, getSharedArea, SHIFT_PX } from './placing';
import {
  fitInCell,
  getTileGeometry,
  layOutGrid,
  layOutMainRow,
  layOutMainStack,
  type Cell,
  type Size,
  type TileGeometry,
  type WorkArea,
} from './tiling';

export interface DetachedWindowInfo {
  window: Window;
  /** The id of what the window shows: a table's, or that of a game, the chat or a lobby. */
  roomId: string;
  title: string;
  /** Whether the layouts move this window. */
  tileable: boolean;
}

export type TilePreset = 'grid' | 'main-stack' | 'main-row';

interface WindowOptions {
  tileable?: boolean;
}

const SMALLEST_WORK_AREA: Size = { width: 640, height: 480 };
const ASSUMED_WORK_AREA: Size = { width: 1280, height: 720 };

/** Knows the page's popup windows by what they show, brings them to the front and lays them out on the screen. */
export class WindowFocusManager {
  /** Their order decides the layouts: the last one is the main window. */
  readonly windows = new Map<string, DetachedWindowInfo>();
  /** Of the title bars that don't count to their windows' own place and height. */
  private titleBarHeight = 0;
  /** Where these stand says nothing of their title bars any more. */
  private readonly laidOut = new WeakSet<Window>();

  constructor(
    private readonly page: Window,
    private readonly registry: DetachedWindowRegistry,
  ) {}

  isTileableWindowId(id: string): boolean {
    return id !== 'community-chat' && !isLobbyWindow(id);
  }

  createWindowInfo(id: string, window: Window, title: string, options: WindowOptions = {}): DetachedWindowInfo {
    return { window, roomId: id, title, tileable: options.tileable ?? this.isTileableWindowId(id) };
  }

  pruneClosedWindows(): DetachedWindowInfo[] {
    for (const [id, info] of this.windows) {
      if (!isOpen(info.window)) this.windows.delete(id);
    }
    return [...this.windows.values()];
  }

  getOpenWindowsForTiling(): DetachedWindowInfo[] {
    const known = new Set(this.pruneClosedWindows().map(({ window }) => window));
    for (const { id, window } of this.registry.listActiveWindows()) {
      if (this.windows.has(id) || known.has(window)) continue;
      this.windows.set(id, this.createWindowInfo(id, window, 'Detached Window'));
    }
    return [...this.windows.values()].filter(({ tileable }) => tileable);
  }

  getDetachedWindowName(id: string): string {
    return isLobbyWindow(id) ? id : `vlm-room-${id}`;
  }

  registerWindow(id: string, window: Window, title: string, options?: WindowOptions): void {
    this.nameWindow(id, window);
    this.windows.set(id, this.createWindowInfo(id, window, title, options));
  }

  unregisterWindow(id: string): void {
    this.windows.delete(id);
  }

  /** False when nothing shows this id, so that the caller shows it elsewhere. */
  focusWindow(id: string, preferredOpener?: Window | null): boolean {
    try {
      const info = this.findWindow(id);
      if (!info) return false;
      attempt(() => this.page.vlm?.focusWindowByRoomId?.(id));
      this.nameWindow(id, info.window);
      attempt(() => info.window.focus());
      this.raiseByName(info, preferredOpener);
      return true;
    } catch (error) {
      console.warn('Could not focus window:', error);
      return false;
    }
  }

  /** Brings the main window to the front, which has to be asked for in another one. */
  focusPage(): void {
    const { page, registry } = this;
    const name = (page.name ||= `vlm-page-${serverClock.now()}`);
    attempt(() => page.vlm?.registerWindowRoomId?.(name));
    attempt(() => page.vlm?.focusWindowByRoomId?.(name));
    attempt(() => page.focus());
    for (const popup of new Set([this.findPressedWindow(page), ...registry.listOpenWindows()])) {
      if (!popup || popup === page) continue;
      const found = attempt(() => popup.open('', name));
      if (found === page) return;
      attempt(() => found?.close());
    }
  }

  /** The window shows another table from now on. */
  transferWindow(fromId: string, toId: string): void {
    const info = this.windows.get(fromId);
    if (!info) return;
    this.windows.delete(fromId);
    this.nameWindow(toId, info.window);
    this.windows.set(toId, this.createWindowInfo(toId, info.window, info.title));
  }

  /** What the frames of these windows add to their content, at most. */
  getWindowChromeSize(infos: readonly Pick<DetachedWindowInfo, 'window'>[]): Size {
    const windows = infos.map(({ window }) => window).filter(isOpen);
    const widths = windows.map((window) => (window.outerWidth || 0) - (window.innerWidth || 0));
    const heights = windows.map((window) => (window.outerHeight || 0) - (window.innerHeight || 0));
    return { width: Math.ceil(Math.max(0, ...widths)), height: Math.ceil(Math.max(0, ...heights)) };
  }

  getScreenWorkArea(): WorkArea {
    const { screen, innerWidth, innerHeight } = this.page;
    const { availLeft, availTop, availWidth, availHeight } = (screen ?? {}) as Partial<AvailableScreen>;
    return {
      screenLeft: availLeft ?? 0,
      screenTop: availTop ?? 0,
      screenWidth: Math.max(SMALLEST_WORK_AREA.width, availWidth || innerWidth || ASSUMED_WORK_AREA.width),
      screenHeight: Math.max(SMALLEST_WORK_AREA.height, availHeight || innerHeight || ASSUMED_WORK_AREA.height),
    };
  }

  /** For a new window. Left alone, a browser opens each exactly over the last, with its buttons in the same spot. */
  buildPlacedFeatures({ width, height } = TABLE_WINDOW): string {
    const others = this.registry.listOpenWindows();
    if (others.length === 0) return buildPopupFeatures(width, height);
    this.measureTitleBar();
    const frame = this.addTitleBar(this.getWindowChromeSize(others.map((window) => ({ window }))));
    const size = { width: width + frame.width, height: height + frame.height };
    const { left, top } = findFreePlace(size, others.map(this.getCell), this.getScreenWorkArea());
    return buildPopupFeatures(width, height, { left, top: top + this.titleBarHeight });
  }

  /**
   * Whether the window lies over another one, or would if it were raised. The page counts while the player is there, and
   * a minimised window nowhere.
   */
  coversOthers(popup: Window): boolean {
    const others = this.registry.listOpenWindows().filter((window) => window !== popup && !window.document.hidden);
    if (this.page.document.hasFocus()) others.push(this.page);
    return others.some((other) => getSharedArea(this.getCell(popup), this.getCell(other)) > 0);
  }

  placeWindowInCell({ roomId, window }: DetachedWindowInfo, chrome: Size, cell: Cell): void {
    const { titleBarHeight } = this;
    const size = fitInCell({ width: cell.width, height: cell.height - titleBarHeight }, chrome);
    const wasLarger = window.outerWidth > size.width || window.outerHeight > size.height;
    this.laidOut.add(window);
    attempt(() => window.resizeTo(size.width, size.height));
    const move = (): void => window.moveTo(cell.left, cell.top + titleBarHeight);
    attempt(move);
    // Firefox keeps a window on the screen with the size that it had, and may take seconds to change it. After that,
    // whoever resizes the window is the player.
    if (wasLarger) {
      attempt(() => window.addEventListener('resize', move, { once: true, signal: AbortSignal.timeout(6000) }));
    }
    this.focusWindow(roomId);
  }

  getTileGeometry(windowCount: number, chrome: Size): TileGeometry {
    return getTileGeometry(windowCount, this.addTitleBar(chrome), this.getScreenWorkArea());
  }

  applyGrid(infos: readonly DetachedWindowInfo[], chrome: Size): void {
    this.placeWindows(infos, chrome, layOutGrid(infos.length, this.addTitleBar(chrome), this.getScreenWorkArea()));
  }

  applyMainStack(infos: readonly DetachedWindowInfo[], chrome: Size): void {
    this.placeWindows(infos, chrome, layOutMainStack(infos.length, this.getScreenWorkArea()));
  }

  applyMainRow(infos: readonly DetachedWindowInfo[], chrome: Size): void {
    this.placeWindows(infos, chrome, layOutMainRow(infos.length, this.getScreenWorkArea()));
  }

  /** Answers how many windows have been laid out. */
  applyTilePreset(preset: TilePreset | (string & {})): number {
    const infos = this.getOpenWindowsForTiling();
    const main = infos.at(-1);
    if (!main) return 0;
    const chrome = this.getWindowChromeSize(infos);
    this.measureTitleBar();
    if (preset === 'main-stack') this.applyMainStack(infos, chrome);
    else if (preset === 'main-row') this.applyMainRow(infos, chrome);
    else this.applyGrid(infos, chrome);
    this.focusWindow(main.roomId);
    return infos.length;
  }

  tileWindows(): number {
    return this.applyTilePreset('grid');
  }

  getTileableWindowCount(): number {
    return this.getOpenWindowsForTiling().length;
  }

  /**
   * Some window managers draw title bars that no page knows of. They push a new window down until its bar can be seen,
   * but let a page move it above the screen's edge later. Until it has been placed, a window has no height.
   */
  private measureTitleBar(): void {
    const { screenTop } = this.getScreenWorkArea();
    const distances = this.registry
      .listOpenWindows()
      .filter((window) => !this.laidOut.has(window) && window.outerHeight > 0)
      .map(({ screenY }) => screenY - screenTop)
      .filter((distance) => distance >= 0 && distance < SHIFT_PX);
    if (distances.length > 0) this.titleBarHeight = Math.min(...distances);
  }

  private addTitleBar({ width, height }: Size): Size {
    return { width, height: height + this.titleBarHeight };
  }

  /** The window with its title bar. */
  private readonly getCell = ({ screenX, screenY, outerWidth, outerHeight }: Window): Cell => {
    const { titleBarHeight } = this;
    return { left: screenX, top: screenY - titleBarHeight, width: outerWidth, height: outerHeight + titleBarHeight };
  };

  /** From the bottom up: where they overlap, each covers the title bar of another one, and not its table's buttons. */
  private placeWindows(infos: readonly DetachedWindowInfo[], chrome: Size, cells: readonly Cell[]): void {
    infos
      .map((info, index) => ({ info, cell: cells[index]! }))
      .sort((one, other) => other.cell.top - one.cell.top)
      .forEach(({ info, cell }) => this.placeWindowInCell(info, chrome, cell));
  }

  /** Also a window that only the registry knows. */
  private findWindow(id: string): DetachedWindowInfo | null {
    const known = this.windows.get(id);
    if (known && isOpen(known.window)) return known;
    const active = this.registry.getActiveWindow(id);
    if (active) return this.adoptWindow(id, active, known);
    this.windows.delete(id);
    return null;
  }

  private adoptWindow(id: string, window: Window, known?: DetachedWindowInfo): DetachedWindowInfo {
    const info = this.createWindowInfo(id, window, known?.title ?? 'Poker Room', known);
    this.windows.set(id, info);
    return info;
  }

  private nameWindow(id: string, window: Window): void {
    const name = this.getDetachedWindowName(id);
    attempt(() => {
      if (window.name !== name) window.name = name;
    });
  }

  /** Browsers raise a window only for another one in which the player has pressed something a few seconds ago. */
  private findPressedWindow(raised: Window): Window | undefined {
    const others = [this.page, ...this.registry.listOpenWindows()].filter((window) => window !== raised);
    return others.find((window) => readUserActivation(window)?.isActive);
  }

  /**
   * Browsers ignore `focus` for most windows, but raise a window that is opened again under its name. It is found
   * only from a window that is related to it; from any other this opens an empty one, which has to go again.
   */
  private raiseByName(info: DetachedWindowInfo, preferredOpener?: Window | null): void {
    const { roomId: id, window } = info;
    const opener = attempt(() => window.opener as Window | null);
    const openers = new Set([preferredOpener, this.findPressedWindow(window), opener, this.page]);
    for (const opener of openers) {
      if (opener !== this.page && !isOpen(opener)) continue;
      const found = attempt(() => opener.open('', this.getDetachedWindowName(id)));
      if (!found) continue;
      if (found === window || attempt(() => found.document.body.dataset.detached) === 'true') {
        this.adoptWindow(id, found, info);
        attempt(() => found.focus());
        return;
      }
      attempt(() => found.close());
    }
  }
}

function isLobbyWindow(id: string): boolean {
  return id.startsWith('tournament-lobby-');
}

interface AvailableScreen {
  availLeft: number;
  availTop: number;
  availWidth: number;
  availHeight: number;
}
