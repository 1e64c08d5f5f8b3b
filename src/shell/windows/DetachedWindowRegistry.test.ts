/*
 * Follows popup windows through the registry: reserved in a click, taken over by a table, passed
 * on to another, or closed when their time is up. Fake windows record what they open, and fake
 * timers let the 30 seconds pass at once. The registry keeps its records on the page, so a new
 * fake page for each test also means empty records.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { FakeTimers } from '../../core/testing/FakeTimers';
import { DetachedIssueLog } from './DetachedIssueLog';
import { DetachedWindowRegistry } from './DetachedWindowRegistry';
import { FakeWindow } from './testing/FakeWindow';

let page: FakeWindow;
let timers: FakeTimers;
let registry: DetachedWindowRegistry;

beforeEach(() => {
  page = new FakeWindow();
  timers = new FakeTimers();
  registry = new DetachedWindowRegistry(page.asWindow(), timers, new DetachedIssueLog(page.asWindow()));
});

describe('reservations', () => {
  it('hands a reserved window to the table that consumes it, and keeps it open', () => {
    registry.reserveDetachedWindow('a');
    const popup = registry.consumeReservedWindow('a');
    // Twice the time a reservation has. The window survives because consuming it stopped the
    // timer.
    timers.advance(60_000);
    expect(popup).toBe(page.opened[0]);
    expect(popup?.closed).toBe(false);
    expect(registry.hasReservedWindow('a')).toBe(false);
    expect(registry.getActiveWindow('a')).toBe(popup);
  });

  it('closes a window that nobody has taken over in 30 seconds', () => {
    registry.reserveDetachedWindow('a');
    // One millisecond short of the 30,000; the next step completes them.
    timers.advance(29_999);
    expect(registry.hasReservedWindow('a')).toBe(true);
    timers.advance(1);
    expect(registry.hasReservedWindow('a')).toBe(false);
    expect(page.opened[0]?.closed).toBe(true);
  });

  it('opens one window for two clicks, and forgets one that the player has closed', () => {
    registry.reserveDetachedWindow('a');
    // Finds the window that still waits and takes it again, which also starts its 30 seconds anew.
    registry.reserveDetachedWindow('a');
    expect(page.opened).toHaveLength(1);
    page.opened[0]?.close();
    // Asking is what drops the closed window from the records, so the next reservation opens a
    // second one.
    expect(registry.hasReservedWindow('a')).toBe(false);
    registry.reserveDetachedWindow('a');
    expect(page.opened).toHaveLength(2);
  });

  it('notes a blocked window, and answers none', () => {
    page.blocksPopups = true;
    expect(registry.reserveDetachedWindow('a')).toBeNull();
    // The issue is found on the page, where the log keeps it, even though this event prints
    // nothing by default.
    expect(page.asWindow().__VLM_DETACHED_ISSUES).toMatchObject([{ event: 'reserve_failed', data: { roomId: 'a' } }]);
  });

  it('opens from the window of the click, but leaves the popup to the page', () => {
    const lobby = new FakeWindow();
    registry.reserveDetachedWindow('a', undefined, lobby.asWindow());
    // The lobby's window opened the popup, but the registry then sets the page as its opener, so
    // that the page can find it by name.
    expect(lobby.opened[0]?.opener).toBe(page);
  });
});

describe('a window that goes along to another table', () => {
  it('becomes the reservation of the new table, for as long as that needs', () => {
    registry.reserveDetachedWindow('a');
    const popup = registry.consumeReservedWindow('a')!;
    // The new table already has an empty window of its own, the second that the page opened.
    registry.reserveDetachedWindow('b');
    expect(registry.transferReservedWindow('a', 'b')).toBe(popup);
    // Neither table's timer may still run: one would close the window that has just moved. The new
    // table's empty one was closed by the transfer itself, not by the time.
    timers.advance(60_000);
    expect(page.opened[1]?.closed).toBe(true);
    expect(registry.isTransferringWindow(popup)).toBe(true);
    expect(registry.getActiveWindow('a')).toBeNull();
    // The transfer stored the window as a reservation too, so the new table takes it over in the
    // usual way.
    expect(registry.consumeReservedWindow('b')).toBe(popup);
    expect(popup.closed).toBe(false);
  });

  it('changes nothing when the old table has no window', () => {
    registry.reserveDetachedWindow('b');
    expect(registry.transferReservedWindow('a', 'b')).toBeNull();
    // The transfer gives up before it touches the new table, whose own reservation must survive.
    expect(registry.hasReservedWindow('b')).toBe(true);
  });
});
