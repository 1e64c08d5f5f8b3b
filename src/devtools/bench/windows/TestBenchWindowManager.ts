import { Store } from '../../../store/Store';
import { parseTestBenchWindowNumber, testBenchWindowId } from './testBenchWindowIds';

/** What the manager may do with popup windows. */
export interface TestBenchWindowPorts {
  /** Opens an empty window. Works only while a click is being handled; false when the browser has blocked it. */
  reserve(id: string): boolean;
  /** Closes a window that still waits for its content. */
  release(id: string): void;
  focus(id: string): void;
  tileGrid(): void;
}

export interface TestBenchWindowCountResult {
  readonly requestedCount: number;
  readonly openedCount: number;
  readonly alreadyOpenCount: number;
  readonly blockedCount: number;
  readonly totalOpenCount: number;
}

/**
 * The open bench windows' ids, by number. Several that are opened at once are laid out as soon as the last one is
 * drawn.
 */
export class TestBenchWindowManager extends Store<readonly string[]> {
  private readonly readyWindowIds = new Set<string>();
  private pendingTileWindowIds: Set<string> | null = null;

  constructor(private readonly ports: TestBenchWindowPorts) {
    super([]);
  }

  /** Raises the first window when it is open already. */
  readonly openOne = (): TestBenchWindowCountResult => this.ensureWindowCount(1, false);

  readonly openBatch = (count: number): TestBenchWindowCountResult => this.ensureWindowCount(count, true);

  /** The window shows its table. */
  readonly markReady = (id: string): void => {
    if (!this.state.includes(id)) return;
    this.readyWindowIds.add(id);
    this.tileWhenReady();
  };

  readonly close = (id: string): void => {
    if (!this.state.includes(id)) return;
    this.readyWindowIds.delete(id);
    this.pendingTileWindowIds?.delete(id);
    this.state = this.state.filter((openId) => openId !== id);
    this.ports.release(id);
    this.notify();
    // The others of its batch may have waited for this one only.
    this.tileWhenReady();
  };

  readonly closeAll = (): void => {
    if (this.state.length === 0) return;
    this.readyWindowIds.clear();
    this.pendingTileWindowIds = null;
    const closedIds = this.state;
    this.state = [];
    for (const id of closedIds) this.ports.release(id);
    this.notify();
  };

  private ensureWindowCount(count: number, tile: boolean): TestBenchWindowCountResult {
    const ids = Array.from({ length: count }, (_, index) => testBenchWindowId(index));
    const missing = ids.filter((id) => !this.state.includes(id));
    const opened = missing.filter((id) => this.ports.reserve(id));
    const [firstId] = ids;

    if (opened.length > 0) {
      this.replace([...this.state, ...opened].sort(compareWindowNumbers));
    } else if (firstId && count === 1 && missing.length === 0) {
      this.ports.focus(firstId);
    }

    if (tile) {
      this.pendingTileWindowIds = new Set(ids.filter((id) => this.state.includes(id)));
      this.tileWhenReady();
    }
    return {
      requestedCount: count,
      openedCount: opened.length,
      alreadyOpenCount: count - missing.length,
      blockedCount: missing.length - opened.length,
      totalOpenCount: this.state.length,
    };
  }

  private tileWhenReady(): void {
    const pending = this.pendingTileWindowIds;
    if (!pending || pending.size === 0) return;
    if (![...pending].every((id) => this.readyWindowIds.has(id))) return;
    this.pendingTileWindowIds = null;
    this.ports.tileGrid();
  }
}

function compareWindowNumbers(a: string, b: string): number {
  return parseTestBenchWindowNumber(a) - parseTestBenchWindowNumber(b);
}
