/*
 * Stands between incoming snapshots and the display of chances while a runout is dealt. Chances
 * that come during the animation are stored with the key of their hand, the newest replacing the
 * one before. When the runout of that hand is reported idle, they are passed on as a resync,
 * unless the display already fits the visible board.
 */
import type { AllInEquityUpdate } from '../../protocol/gameplay';
import { equityMatchesBoard, type EquitySnapshotReason } from './EquityPresentation';

type SnapshotEquity = AllInEquityUpdate | null | undefined;

export interface EquitySnapshotOptions {
  getCurrentHandKey(): string;
  isRunoutAnimationActive(): boolean;
  getDisplayedEquity(): AllInEquityUpdate | null;
  getVisibleCommunityCardsCount(): number;
  syncSnapshot(equity: SnapshotEquity, reason: EquitySnapshotReason): boolean;
}

/** Holds a snapshot's chances back while the cards that they are for are still being dealt. */
export class EquitySnapshotCoordinator {
  private deferredSnapshot: { handKey: string; equity: AllInEquityUpdate } | null = null;

  constructor(private readonly options: EquitySnapshotOptions) {}

  syncSnapshot(equity: SnapshotEquity, reason: EquitySnapshotReason): boolean {
    if (equity && reason !== 'live' && this.options.isRunoutAnimationActive()) {
      this.deferredSnapshot = { handKey: this.options.getCurrentHandKey(), equity };
      return false;
    }
    // A snapshot that goes straight through, even a live or an empty one, discards what was held,
    // so older chances cannot come back after it.
    this.deferredSnapshot = null;
    return this.options.syncSnapshot(equity, reason);
  }

  handleRunoutPresentationIdle(handKey: string): void {
    const deferred = this.deferredSnapshot;
    // Also ends here when nothing is held. A report for another hand leaves the held chances in
    // place.
    if (deferred?.handKey !== handKey || handKey !== this.options.getCurrentHandKey()) return;
    this.deferredSnapshot = null;
    const isUpToDate = equityMatchesBoard(
      this.options.getDisplayedEquity(),
      this.options.getVisibleCommunityCardsCount(),
    );
    if (!isUpToDate) this.options.syncSnapshot(deferred.equity, 'resync');
  }

  reset(): void {
    this.deferredSnapshot = null;
  }
}
