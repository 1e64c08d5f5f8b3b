/*
 * Decides which all-in chances may be seen at a table whose board is dealt bit by bit. Events and
 * snapshots are parsed, held against the current hand, and put on show only when their card count
 * equals the count on the table; some that come early wait for it. A dealt street turns shown
 * chances into an updating state that keeps the last figures. Two counts drive this, the cards
 * presented and the cards expected, and the second may run ahead of the first. Once frozen for a
 * winner, the figures stay until the next hand is reset.
 */
import { parseAllInEquityUpdate } from '../../core/rooms/allInEquity';
import type { AllInEquityUpdate, GameplayEvent, PotEquity } from '../../protocol/gameplay';
import { isSameHandOfTable, type HandIdentity } from './handIdentity';

const WHOLE_BOARD = 5;

export type UpdatingPot = Pick<PotEquity, 'potId' | 'kind' | 'amount' | 'eligiblePlayerIds'>;

/** What the seats show of the players' chances. "updating": the next street is being dealt. */
export type EquityDisplayState =
  | { readonly mode: 'hidden' }
  | { readonly mode: 'visible'; readonly equity: AllInEquityUpdate }
  | { readonly mode: 'updating'; readonly pots: readonly UpdatingPot[]; readonly previous: AllInEquityUpdate };

/** Only a snapshot that answers a question may bring back chances; ordinary ones ("live") may be old. */
export type EquitySnapshotReason = 'initial' | 'reconnect' | 'resync' | 'live';

export interface EquityPresentationOptions {
  getRoomIdentity(): HandIdentity;
  isSupported(): boolean;
  onDisplayStateChange(state: EquityDisplayState): void;
  initialCommunityCardsCount: number;
}

/**
 * One shared object, so that setting the hidden state again can be recognised by identity and
 * reported to nobody.
 */
export const hiddenEquity: EquityDisplayState = Object.freeze({ mode: 'hidden' });

/** Shows the players' chances only for the board that lies on the table, which may lag behind the server's. */
export class EquityPresentation {
  private displayState: EquityDisplayState = hiddenEquity;
  /** Waits for its last card. */
  private pendingEquity: AllInEquityUpdate | null = null;
  private presentedCommunityCardsCount: number;
  /** Counts the street that is being dealt. */
  private expectedCommunityCardsCount: number;
  /**
   * Starts at -1 so that an event numbered 0 still counts as new.
   */
  private lastEquityGameplaySequence = -1;
  /**
   * Only resetForHand clears this again.
   */
  private frozenForWinner = false;

  constructor(private readonly options: EquityPresentationOptions) {
    this.presentedCommunityCardsCount = options.initialCommunityCardsCount;
    this.expectedCommunityCardsCount = options.initialCommunityCardsCount;
  }

  getDisplayState(): EquityDisplayState {
    return this.displayState;
  }

  getDisplayedEquity(): AllInEquityUpdate | null {
    return this.displayState.mode === 'visible' ? this.displayState.equity : null;
  }

  resetForHand(count = 0): void {
    // A count that no board can have falls back to 0. The sequence below must go back too, or a
    // hand whose numbers start lower would have its events dropped as old.
    const cards = isBoardCount(count) ? count : 0;
    this.presentedCommunityCardsCount = cards;
    this.expectedCommunityCardsCount = cards;
    this.pendingEquity = null;
    this.lastEquityGameplaySequence = -1;
    this.frozenForWinner = false;
    this.display(hiddenEquity);
  }

  /** Whether the chances are shown now. */
  handleGameplayEvent(event: GameplayEvent): boolean {
    if (event.kind !== 'allInEquityUpdated' || this.frozenForWinner || !this.options.isSupported()) return false;
    const equity = this.readEquityOfHand(event);
    // An event without a sequence is refused, and so is a repeat: after 7, both 7 and 6 are
    // dropped.
    if (equity?.sequence === undefined || equity.sequence <= this.lastEquityGameplaySequence) return false;
    // Moves on even when the card count then turns the chances away, so that nothing older can be
    // shown after them.
    this.lastEquityGameplaySequence = equity.sequence;
    if (equity.communityCardsCount !== this.expectedCommunityCardsCount) return false;
    return this.showOrKeepForBoard(equity);
  }

  handleStreetDealt(event: GameplayEvent): void {
    if (event.kind !== 'streetDealt' || this.frozenForWinner) return;
    if (!isSameHandOfTable(event, this.options.getRoomIdentity())) return;
    // An impossible count leaves the expectation as it was, yet the shown chances still go stale
    // below.
    if (isBoardCount(event.communityCardsCount)) this.expectedCommunityCardsCount = event.communityCardsCount;
    // Whatever was waiting is dropped, so the chances for this street have to arrive after its
    // event.
    this.pendingEquity = null;
    this.markAsUpdating();
  }

  setPresentedCommunityCardsCount(count: number): void {
    if (!isBoardCount(count)) return;
    this.presentedCommunityCardsCount = count;
    const equity = this.pendingEquity;
    // With chances for the turn waiting and 4 cards expected, a call with 3 leaves them waiting
    // and a call with 4 shows them.
    if (equity?.communityCardsCount === this.expectedCommunityCardsCount) this.showOrKeepForBoard(equity);
  }

  /** The board has taken the record's cards without a street event. */
  followRepairedBoard(count: number): void {
    if (!this.frozenForWinner && isBoardCount(count)) {
      // Must be set before the presented count is passed on, since waiting chances are compared
      // with it there. A frozen display skips this block and keeps its figures, but still follows
      // the count.
      this.expectedCommunityCardsCount = count;
      if (!equityMatchesBoard(this.getDisplayedEquity(), count)) this.markAsUpdating();
    }
    this.setPresentedCommunityCardsCount(count);
  }

  /** Whether the display now agrees with the snapshot. */
  syncSnapshot(snapshot: AllInEquityUpdate | null | undefined, reason: EquitySnapshotReason): boolean {
    // Comes before the reason is looked at, so a live snapshot without chances also clears the
    // waiting ones. Those on show stay.
    if (!snapshot) {
      this.pendingEquity = null;
      return this.displayState.mode === 'hidden';
    }
    if (reason === 'live' || this.frozenForWinner || !this.options.isSupported()) return false;
    const equity = this.readEquityOfHand(snapshot);
    if (!equity) return false;
    // A snapshot without a sequence counts as -1 and changes nothing here. One with a higher
    // number shuts out events up to that number; a lower number does not keep the snapshot itself
    // from being shown.
    this.lastEquityGameplaySequence = Math.max(this.lastEquityGameplaySequence, equity.sequence ?? -1);
    if (equityMatchesBoard(equity, this.presentedCommunityCardsCount)) {
      this.expectedCommunityCardsCount = equity.communityCardsCount;
      return this.showOrKeepForBoard(equity);
    }
    // Chances ahead of the table wait, those behind it are dropped. The expected count is left
    // alone, so it too must reach theirs before they show, as followRepairedBoard sees to.
    if (equity.communityCardsCount > this.presentedCommunityCardsCount) this.pendingEquity = equity;
    return false;
  }

  /**
   * Leaves the display alone, so the figures on show stay beside the winner.
   */
  freezeForWinner(): void {
    this.frozenForWinner = true;
    this.pendingEquity = null;
  }

  private readEquityOfHand(payload: unknown): AllInEquityUpdate | null {
    const equity = parseAllInEquityUpdate(payload);
    return equity && isSameHandOfTable(equity, this.options.getRoomIdentity()) ? equity : null;
  }

  private showOrKeepForBoard(equity: AllInEquityUpdate): boolean {
    const fits = equityMatchesBoard(equity, this.presentedCommunityCardsCount);
    this.pendingEquity = fits ? null : equity;
    if (fits) this.display({ mode: 'visible', equity });
    return fits;
  }

  private markAsUpdating(): void {
    const previous = this.getDisplayedEquity();
    // Only visible chances can go stale. A display that is already updating keeps its earlier
    // figures, and a hidden one stays hidden.
    if (!previous) return;
    const pots = previous.pots.map(({ potId, kind, amount, eligiblePlayerIds }) => ({
      potId,
      kind,
      amount,
      eligiblePlayerIds: [...eligiblePlayerIds],
    }));
    this.display({ mode: 'updating', pots, previous });
  }

  private display(state: EquityDisplayState): void {
    // Compares by identity, so a new visible state is reported even when its figures are the same.
    if (state === this.displayState) return;
    this.displayState = state;
    this.options.onDisplayStateChange(state);
  }
}

/** The parser holds each street to its number of cards, so the count alone tells. */
export function equityMatchesBoard(equity: AllInEquityUpdate | null, count: number): boolean {
  // Missing chances match no board, not even an empty one, because undefined is not 0.
  return equity?.communityCardsCount === count;
}

function isBoardCount(count: number): boolean {
  // 1 and 2 pass as well, though no street ends with so few cards.
  return Number.isInteger(count) && count >= 0 && count <= WHOLE_BOARD;
}
