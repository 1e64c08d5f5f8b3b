/*
 * Drives WindowFocusManager with fake windows and reads back where they stand, which were raised
 * and which were left open. Each test starts with a new page, registry and manager, on a screen of
 * 1920 by 1040 with window frames of 16 by 39. It matters who knows a popup: layouts take windows
 * from the manager and the registry, while title bars, overlaps and pressed popups are looked up
 * in the registry alone.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { FakeTimers } from '../../core/testing/FakeTimers';
import { DetachedIssueLog } from './DetachedIssueLog';
import { DetachedWindowRegistry } from './DetachedWindowRegistry';
import { FakeWindow } from './testing/FakeWindow';
import { WindowFocusManager } from './WindowFocusManager';

const screen = { availLeft: 0, availTop: 0, availWidth: 1920, availHeight: 1040 };
const chrome = { width: 16, height: 39 };

let page: FakeWindow;
let registry: DetachedWindowRegistry;
let manager: WindowFocusManager;

/**
 * All three are replaced together, since the registry and the manager must work on the same page.
 * A test may call this again for another screen.
 */
function start(options: ConstructorParameters<typeof FakeWindow>[0]): void {
  page = new FakeWindow(options);
  registry = new DetachedWindowRegistry(page.asWindow(), new FakeTimers(), new DetachedIssueLog(page.asWindow()));
  manager = new WindowFocusManager(page.asWindow(), registry);
}

/**
 * Makes the windows known to the manager only. Tests that need them in the registry add them there
 * under the same ids, `r0`, `r1` and so on.
 */
function openTables(count: number): FakeWindow[] {
  return Array.from({ length: count }, (_, index) => {
    const popup = page.open('', '')!;
    manager.registerWindow(`r${index}`, popup.asWindow(), `Table ${index}`);
    return popup;
  });
}

function placesOf(popups: FakeWindow[]): number[][] {
  return popups.map(({ position, outerWidth, outerHeight }) => [position.left, position.top, outerWidth, outerHeight]);
}

beforeEach(() => start({ screen, chrome }));

describe('layouts', () => {
  // Places are listed in the order of opening, so the last is the main window: it gets the full
  // height in `main-stack` and the full width in `main-row`. 1904 is 1920 less the frame's 16, and
  // 1001 is 1040 less its 39.
  it.each([
    ['grid', 1, [[0, 0, 1904, 1001]]],
    [
      'grid',
      5,
      [
        [0, 0, 640, 481],
        [640, 0, 640, 481],
        [1280, 0, 640, 481],
        [0, 520, 640, 481],
        [640, 520, 640, 481],
      ],
    ],
    [
      'main-stack',
      3,
      [
        [1190, 0, 720, 481],
        [1190, 520, 720, 481],
        [0, 0, 1174, 1001],
      ],
    ],
    [
      'main-row',
      3,
      [
        [0, 645, 944, 395],
        [960, 645, 944, 395],
        [0, 0, 1904, 606],
      ],
    ],
  ])('%s of %i windows', (preset, count, places) => {
    const popups = openTables(count);
    expect(manager.applyTilePreset(preset)).toBe(count);
    expect(placesOf(popups)).toEqual(places);
  });

  it('assumes a small screen where the browser tells nothing of it', () => {
    start({});
    Object.assign(page, { outerWidth: 0, outerHeight: 0 });
    const popups = openTables(4);
    manager.tileWindows();
    // With neither a screen nor an inner size to go by, the work area is 1280 by 720, so two
    // columns and two rows start 640 and 360 apart.
    expect(popups.map(({ position }) => [position.left, position.top])).toEqual([
      [0, 0],
      [640, 0],
      [0, 360],
      [640, 360],
    ]);
  });

  it('moves tables and games, also those that only the registry knows, but no chat and no lobby', () => {
    const [table] = openTables(1);
    manager.registerWindow('community-chat', page.open('', '')!.asWindow(), 'Chat');
    manager.registerWindow('tournament-lobby-7', page.open('', '')!.asWindow(), 'Sunday');
    registry.registerActiveWindow('casino-1', page.open('', '')!.asWindow());
    // The registry's window is adopted last and so comes after `r0`. The chat and the lobby stay
    // known, but their ids make them not tileable.
    expect(manager.getOpenWindowsForTiling().map(({ roomId }) => roomId)).toEqual(['r0', 'casino-1']);
    table?.close();
    expect(manager.getTileableWindowCount()).toBe(1);
  });

  it('leaves room for title bars that only the window manager knows of', () => {
    const popups = openTables(2);
    popups.forEach((popup, index) => {
      registry.registerActiveWindow(`r${index}`, popup.asWindow());
      popup.moveTo(0, index === 0 ? 20 : 300);
    });
    manager.tileWindows();
    // The smallest distance from the screen's top, 20, counts as the title bar: windows start that
    // much lower and are 1040 - 20 - 39 = 981 high.
    expect(placesOf(popups)).toEqual([
      [0, 20, 944, 981],
      [960, 20, 944, 981],
    ]);
    // Where the player puts a window that has been laid out says nothing of its title bar.
    popups.forEach((popup) => popup.moveTo(0, 5));
    manager.tileWindows();
    // Measured again, the windows would give a bar of 5 and be placed there.
    expect(popups[0]!.position.top).toBe(20);
  });

  it('move a window once more that gets smaller late, and never one that the player resizes', () => {
    const [popup] = openTables(1);
    const events = new EventTarget();
    // A real EventTarget honours `once`. The width of 1920 is more than the 1904 to come, and only
    // a window that has to shrink gets a listener.
    Object.assign(popup!, { addEventListener: events.addEventListener.bind(events), outerWidth: 1920 });
    manager.applyTilePreset('grid');
    popup!.moveTo(-8, 40);
    events.dispatchEvent(new Event('resize'));
    expect(popup!.position).toEqual({ left: 0, top: 0 });

    // The window has its size by now, so this layout adds no listener, and the first one went with
    // its single event.
    manager.applyTilePreset('grid');
    popup!.moveTo(300, 200);
    events.dispatchEvent(new Event('resize'));
    expect(popup!.position).toEqual({ left: 300, top: 200 });
  });

  it('does nothing without windows', () => {
    expect(manager.applyTilePreset('grid')).toBe(0);
  });

  it('lays upper tables over lower ones, whose title bars may be covered, but not the buttons below a table', () => {
    const placed: number[] = [];
    openTables(7).forEach((popup, index) => (popup.moveTo = () => void placed.push(index)));
    manager.tileWindows();
    // Seven windows fill three rows, and the lowest row is placed first. Within a row the tops are
    // equal, and a stable sort keeps the order.
    expect(placed).toEqual([6, 3, 4, 5, 0, 1, 2]);
  });
});

it('places a new window beside those that stand or are reserved, frames included', () => {
  // With no other window open, the place is left to the browser.
  expect(manager.buildPlacedFeatures()).not.toContain('left');
  const popup = registry.reserveDetachedWindow('r0')!;
  expect(manager.buildPlacedFeatures()).toContain('width=1024,height=640,');
  // With its frame the window takes 1040 by 679, so the lower right corner is at 1920 - 1040 = 880
  // and 1040 - 679 = 361.
  expect(manager.buildPlacedFeatures()).toMatch(/left=880,top=361$/);
  // A consumed window still counts as open. It moves to the right next, which frees the left side.
  registry.consumeReservedWindow('r0');
  popup.moveTo(1000, 0);
  expect(manager.buildPlacedFeatures()).toMatch(/left=0,top=361$/);
});

describe('raising a window', () => {
  it('covers a table that it overlaps, if that isn’t minimised, and the main page only while the player is there', () => {
    const [table, other] = openTables(2) as [FakeWindow, FakeWindow];
    // Only the other table has to be in the registry, as the one asked about is passed in.
    registry.registerActiveWindow('r1', other.asWindow());
    expect(manager.coversOthers(table.asWindow())).toBe(true);
    other.document.hidden = true;
    expect(manager.coversOthers(table.asWindow())).toBe(false);
    other.document.hidden = false;
    // Only a shared area above zero counts, and from here on the two have none.
    other.moveTo(1024, 0);
    expect(manager.coversOthers(table.asWindow())).toBe(false);
    page.hasFocus = true;
    expect(manager.coversOthers(table.asWindow())).toBe(true);
  });

  it('asks for it where the player has just pressed something, or the browser would do nothing', () => {
    const [table, other] = openTables(2) as [FakeWindow, FakeWindow];
    registry.registerActiveWindow('r0', table.asWindow());
    registry.registerActiveWindow('r1', other.asWindow());
    other.isPressed = true;
    // Both calls go through `other`, the only pressed window, and stop at the first that finds its
    // target, hence one raise each.
    manager.focusWindow('r0');
    manager.focusPage();
    expect([table.raised, page.raised]).toEqual([1, 1]);
  });

  it('asks for it in another window than the one to be raised, even if he pressed something there, too', () => {
    const [table, other] = openTables(2) as [FakeWindow, FakeWindow];
    registry.registerActiveWindow('r0', table.asWindow());
    registry.registerActiveWindow('r1', other.asWindow());
    // The window to be raised is left out of the search, so `other` is chosen although the table
    // comes first.
    other.isPressed = table.isPressed = true;
    manager.focusWindow('r0');
    table.isPressed = false;
    page.isPressed = true;
    manager.focusPage();
    expect([table.raised, page.raised]).toEqual([1, 1]);
  });

  it('finds it by its name, and leaves no other window behind', () => {
    const [table] = openTables(1);
    const lobby = new FakeWindow();
    // The lobby is asked first but isn't related to the table, so it opens an empty window that is
    // closed again. The page then finds the real one.
    expect(manager.focusWindow('r0', lobby.asWindow())).toBe(true);
    expect(table?.focused).toBeGreaterThan(0);
    expect(lobby.opened.every(({ closed }) => closed)).toBe(true);
    expect(page.opened).toEqual([table]);
  });

  it('finds the main one from any other, and leaves no other window behind', () => {
    const stranger = new FakeWindow();
    registry.registerActiveWindow('r0', stranger.asWindow());
    registry.registerActiveWindow('r1', page.open('', '')!.asWindow());
    manager.focusPage();
    // The stranger is asked first and gets an empty window under the page's name. The page's own
    // popup then finds the page and opens nothing.
    expect(stranger.opened).toMatchObject([{ name: page.name, closed: true }]);
    expect(page.opened[0]!.opened).toEqual([]);
  });

  it('forgets a window that the player has closed', () => {
    const [table] = openTables(1);
    table?.close();
    expect(manager.focusWindow('r0')).toBe(false);
    // The failed search itself removes the entry, without a call to `unregisterWindow`.
    expect(manager.windows.size).toBe(0);
  });

  it('adopts a window that only the registry knows', () => {
    const popup = page.open('', '')!;
    registry.registerActiveWindow('r7', popup.asWindow());
    expect(manager.focusWindow('r7')).toBe(true);
    expect(popup.name).toBe('vlm-room-r7');
    // The registry's entry brings no title, so the adopted window gets the default one.
    expect(manager.windows.get('r7')?.title).toBe('Poker Room');
  });

  it('finds a window under the table to which it has gone over', () => {
    const [table] = openTables(1);
    manager.transferWindow('r0', 'r9');
    // The name has to change with the id, because a window is raised by opening its name again.
    expect(table?.name).toBe('vlm-room-r9');
    expect(manager.focusWindow('r0')).toBe(false);
    expect(manager.focusWindow('r9')).toBe(true);
  });
});
