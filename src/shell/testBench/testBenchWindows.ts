import type { TestBenchWindows } from '../../devtools/bench/TestBenchSurfaceStore';
import { TestBenchWindowManager } from '../../devtools/bench/windows/TestBenchWindowManager';
import { detachedWindows, windowFocusManager } from '../windows/pageWindows';

const tileGrid = (): void => void windowFocusManager.applyTilePreset('grid');

/** The bench's windows, for as long as the page lives. */
export const testBenchWindowManager = new TestBenchWindowManager({
  reserve: (id) => detachedWindows.reserveDetachedWindow(id) !== null,
  release: detachedWindows.releaseReservedWindow,
  focus: (id) => void windowFocusManager.focusWindow(id),
  tileGrid,
});

export const closeGameRoomTestBenchWindow = testBenchWindowManager.close;

/** What the toolbars do with them. */
export const testBenchWindows: TestBenchWindows = {
  openGameRoomTestBenchWindow: () => testBenchWindowManager.openOne().blockedCount === 0,
  openGameRoomTestBenchWindowBatch: testBenchWindowManager.openBatch,
  tileGrid,
};
