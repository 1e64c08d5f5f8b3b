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

/** Which bench windows are open. Several that are opened at once are laid out as soon as the last one is drawn. */
export class TestBenchWindowManager {
  private readonly ports: TestBenchWindowPorts;
  private readonly listeners = new Set<() => void>();
  private readonly readyWindowIds = new Set<string>();
  private pendingTileWindowIds: Set<string> | null = null;
  private snapshot: readonly string[] = [];

  constructor(ports: TestBenchWindowPorts) {
    this.ports = ports;
  }

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** The open windows' ids, by number. */
  readonly getSnapshot = (): readonly string[] => this.snapshot;

  /** Raises the first window when it is open already. */
  readonly openOne = (): TestBenchWindowCountResult => this.ensureWindowCount(1, false);

  readonly openBatch = (count: number): TestBenchWindowCountResult => this.ensureWindowCount(count, true);

  /** The window shows its table. */
  readonly markReady = (id: string): void => {
    if (!this.snapshot.includes(id)) return;
    this.readyWindowIds.add(id);
    this.tileWhenReady();
  };

  readonly close = (id: string): void => {
    if (!this.snapshot.includes(id)) return;
    this.readyWindowIds.delete(id);
    this.pendingTileWindowIds?.delete(id);
    this.snapshot = this.snapshot.filter((openId) => openId !== id);
    this.ports.release(id);
    this.notify();
    // The others of its batch may have waited for this one only.
    this.tileWhenReady();
  };

  readonly closeAll = (): void => {
    if (this.snapshot.length === 0) return;
    this.readyWindowIds.clear();
    this.pendingTileWindowIds = null;
    const closedIds = this.snapshot;
    this.snapshot = [];
    for (const id of closedIds) this.ports.release(id);
    this.notify();
  };

  private ensureWindowCount(count: number, tile: boolean): TestBenchWindowCountResult {
    const ids = Array.from({ length: count }, (_, index) => testBenchWindowId(index));
    const missing = ids.filter((id) => !this.snapshot.includes(id));
    const opened = missing.filter((id) => this.ports.reserve(id));
    const [firstId] = ids;

    if (opened.length > 0) {
      this.snapshot = [...this.snapshot, ...opened].sort(compareWindowNumbers);
      this.notify();
    } else if (firstId && count === 1 && missing.length === 0) {
      this.ports.focus(firstId);
    }

    if (tile) {
      this.pendingTileWindowIds = new Set(ids.filter((id) => this.snapshot.includes(id)));
      this.tileWhenReady();
    }
    return {
      requestedCount: count,
      openedCount: opened.length,
      alreadyOpenCount: count - missing.length,
      blockedCount: missing.length - opened.length,
      totalOpenCount: this.snapshot.length,
    };
  }

  private tileWhenReady(): void {
    const pending = this.pendingTileWindowIds;
    if (!pending || pending.size === 0) return;
    if (![...pending].every((id) => this.readyWindowIds.has(id))) return;
    this.pendingTileWindowIds = null;
    this.ports.tileGrid();
  }

  private notify(): void {
    for (const listener of this.listeners) listener();
  }
}

function compareWindowNumbers(a: string, b: string): number {
  return parseTestBenchWindowNumber(a) - parseTestBenchWindowNumber(b);
}
