import type { AllInEquityUpdate, GameplayEvent, WinnerDeclaredEvent } from '../../protocol/gameplay';
import type { AudioPresetManager } from '../sound/AudioPresetManager';
import { buildActionBadgePresentation, type ActionBadgePresentation, type TerminalBadgeOptions } from './actionBadges';
import { BoardPresentation } from './BoardPresentation';
import type { CommunityCardPlacement } from './CommunityCardMotion';
import { EquityPresentation, type EquityDisplayState, type EquitySnapshotReason } from './EquityPresentation';
import { EquitySnapshotCoordinator } from './EquitySnapshotCoordinator';
import { GameplayAudioManager } from './GameplayAudioManager';
import { GameplayEventAcceptance } from './GameplayEventAcceptance';
import { GameplayPresentationTimeline, type HandResetOptions } from './GameplayPresentationTimeline';
import { isSameHandOfTable, type HandIdentity } from './handIdentity';
import type { PresentationClock } from './PresentationTimers';
import { WINNER_PRESENTATION_DWELL_MS } from './timings';
import { buildWinnerIndicators, type WinnerPresentation } from './winnerPresentation';

/**
 * What the coordinator asks of its table view, which applies each change as it comes. Whatever was still to happen in a
 * hand that has left the table comes to nothing by its presentation epoch (`PresentationTimers`).
 */
export interface PresentationHost {
  initialCommunityCards: readonly string[];
  /** The board in the table's record, ahead of the shown one while cards are being dealt. */
  getRecordCommunityCards(): readonly string[];
  getRoomIdentity(): HandIdentity;
  getPresentationEpoch(): number;
  getRoomType(): string;
  getCurrentUserId(): string;
  isCallNeeded(event: GameplayEvent): boolean;
  audioPresetManager: AudioPresetManager;
  isPlaybackAllowed(): boolean;
  isAllInEquitySupported(): boolean;

  applyActionBadge(presentation: ActionBadgePresentation): void;
  clearActionBadge(userId: string | null | undefined): void;
  clearActionBadges(): void;
  clearNonTerminalActionBadges(options?: TerminalBadgeOptions): void;
  retainShowdownActionBadges(hand: HandIdentity): void;
  applyWinnerIndicators(presentation: WinnerPresentation): void;
  clearWinnerIndicators(): void;

  setVisibleCommunityCards(cards: string[]): void;
  setAnimatedCommunityCardDelaysMs(delays: ReadonlyMap<number, number>): void;
  setShowdownCardsRevealKey(handKey: string | null): void;
  setPlayerCardsVisible(isVisible: boolean): void;
  setShowdownEquityDisplayState(state: EquityDisplayState): void;
  /** Whether a finished hand stays on the table: no other one follows. */
  keepsCompletedHand?(): boolean;
  /** The finished hand fades out; afterwards the table shows the board that is given. */
  clearCompletedHandPresentation(board: string[], playerCardsVisibleAfterClear: boolean): void;

  onRunoutPresentationIdle?(handKey: string): void;
  onWinnerPresentationStarted?(event: WinnerDeclaredEvent): void;
  presentationClock?: PresentationClock;
}

/**
 * The one way in which a table view shows a hand. Events of the bus go in; at their time the board, the chances,
 * the badges and the winners come out.
 */
export class PokerPresentationCoordinator {
  private readonly boardPresentation: BoardPresentation;
  private readonly audioManager: GameplayAudioManager;
  private readonly equityPresentation: EquityPresentation;
  private readonly timeline: GameplayPresentationTimeline;
  private readonly equitySnapshotCoordinator: EquitySnapshotCoordinator;
  private readonly gameplayEventAcceptance = new GameplayEventAcceptance();
  private isBoardRepairWaiting = false;

  constructor(private readonly host: PresentationHost) {
    this.boardPresentation = new BoardPresentation(host.initialCommunityCards);
    this.audioManager = new GameplayAudioManager({
      audioPresetManager: host.audioPresetManager,
      isPlaybackAllowed: () => host.isPlaybackAllowed(),
      getRoomType: () => host.getRoomType(),
      getRoomId: () => host.getRoomIdentity().roomId,
      getCurrentUserId: () => host.getCurrentUserId(),
      isCallNeeded: (event) => host.isCallNeeded(event),
    });
    this.equityPresentation = new EquityPresentation({
      getRoomIdentity: () => host.getRoomIdentity(),
      isSupported: () => host.isAllInEquitySupported(),
      onDisplayStateChange: (state) => host.setShowdownEquityDisplayState(state),
      initialCommunityCardsCount: host.initialCommunityCards.length,
    });
    this.timeline = this.createTimeline();
    this.equitySnapshotCoordinator = new EquitySnapshotCoordinator({
      getCurrentHandKey: () => this.getCurrentHandKey(),
      isRunoutAnimationActive: () => this.timeline.isRunoutAnimationActive(),
      getDisplayedEquity: () => this.equityPresentation.getDisplayedEquity(),
      getVisibleCommunityCardsCount: () => this.boardPresentation.getCount(),
      syncSnapshot: (equity, reason) => this.equityPresentation.syncSnapshot(equity, reason),
    });
  }

  getCurrentHandKey(): string {
    return this.timeline.getCurrentHandKey();
  }

  getVisibleCommunityCards(): string[] {
    return this.boardPresentation.getVisibleCommunityCards();
  }

  /** Whether the event was shown: it is of the hand on the table, and new. */
  handleAcceptedGameplayEvent(event: GameplayEvent): boolean {
    if (!isSameHandOfTable(event, this.host.getRoomIdentity())) return false;
    return this.gameplayEventAcceptance.accept(event) && this.timeline.handleGameplayEvent(event);
  }

  playYourTurn(): void {
    this.audioManager.playYourTurn();
  }

  /** Shows a winner also in a view that opens while the others still show it. */
  applyRetainedWinnerDeclaredEvent(
    event: WinnerDeclaredEvent | null | undefined,
    receivedAt: number | null | undefined,
  ): void {
    if (event?.kind !== 'winnerDeclared' || receivedAt == null) return;
    if (performance.now() - receivedAt <= WINNER_PRESENTATION_DWELL_MS) this.handleAcceptedGameplayEvent(event);
  }

  /** The board follows a snapshot that takes cards away. New cards wait for their events. */
  syncVisibleCommunityCardsToSnapshot(cards: readonly string[] = []): string[] | null {
    const board = this.boardPresentation.syncSnapshot(cards);
    if (board) this.equityPresentation.setPresentedCommunityCardsCount(board.length);
    return board;
  }

  resetVisibleCommunityCardsToSnapshot(cards: readonly string[] = []): string[] {
    this.boardPresentation.resetToSnapshot(cards);
    this.equityPresentation.setPresentedCommunityCardsCount(cards.length);
    return this.getVisibleCommunityCards();
  }

  /**
   * To be called when the record was made good after a lost event: its board is then the only source of the cards
   * that the event had. Cards that are still being dealt come first.
   */
  repairVisibleCommunityCards(): void {
    this.isBoardRepairWaiting = !this.timeline.isBoardFree();
    if (this.isBoardRepairWaiting) return;
    // A server that has cleared up its finished hand must not empty the table under the winner.
    const cards = this.host.getRecordCommunityCards();
    if (cards.length < this.boardPresentation.getCount()) return;
    const board = this.boardPresentation.resetToSnapshot(cards);
    if (!board) return;
    this.host.setVisibleCommunityCards(board);
    this.equityPresentation.followRepairedBoard(board.length);
  }

  /** Whether the snapshot's chances are shown now. */
  syncShowdownEquitySnapshot(equity: AllInEquityUpdate | null | undefined, reason: EquitySnapshotReason): boolean {
    return this.equitySnapshotCoordinator.syncSnapshot(equity, reason);
  }

  isRunoutAnimationActive(): boolean {
    return this.timeline.isRunoutAnimationActive();
  }

  isHandPresentationPending(handKey: string): boolean {
    return this.timeline.isHandPresentationPending(handKey);
  }

  /** Starts anew from a snapshot, and gives back its board. */
  establishSnapshotEpoch(epoch: number, cards: readonly string[] = [], force = false): string[] {
    this.forgetWaitingSnapshots();
    this.gameplayEventAcceptance.reset();
    this.timeline.establishPresentationEpoch(epoch, force);
    this.boardPresentation.resetToSnapshot(cards);
    this.equityPresentation.resetForHand(cards.length);
    const board = this.getVisibleCommunityCards();
    this.host.setVisibleCommunityCards(board);
    return board;
  }

  resetHand(options?: HandResetOptions): void {
    this.forgetWaitingSnapshots();
    this.timeline.resetHand(options);
  }

  /** The finished hand has left the table. */
  releaseCompletedHandPresentation(): void {
    this.equitySnapshotCoordinator.reset();
    this.equityPresentation.resetForHand();
  }

  resetRoom(): void {
    this.forgetWaitingSnapshots();
    this.timeline.resetRoom();
    this.gameplayEventAcceptance.reset();
  }

  dispose(): void {
    this.forgetWaitingSnapshots();
    this.timeline.dispose();
  }

  private createTimeline(): GameplayPresentationTimeline {
    const { host, equityPresentation } = this;
    return new GameplayPresentationTimeline(
      {
        getRoomIdentity: () => host.getRoomIdentity(),
        getPresentationEpoch: () => host.getPresentationEpoch(),
        setActionBadge: (event) => {
          const presentation = buildActionBadgePresentation(event, host.getCurrentUserId());
          if (presentation) host.applyActionBadge(presentation);
        },
        clearActionBadge: (userId) => host.clearActionBadge(userId),
        clearActionBadges: () => host.clearActionBadges(),
        clearNonTerminalActionBadges: (options) => host.clearNonTerminalActionBadges(options),
        retainShowdownActionBadges: (event) => host.retainShowdownActionBadges(event),
        setWinnerIndicators: (event) => this.showWinner(event),
        clearWinnerIndicators: () => host.clearWinnerIndicators(),
        revealCommunityCard: (placement) => this.revealCommunityCard(placement),
        clearCommunityCards: () => host.setVisibleCommunityCards(this.emptyBoard()),
        keepsCompletedHand: () => host.keepsCompletedHand?.() ?? false,
        clearCompletedHandPresentation: (playerCardsVisibleAfterClear) =>
          host.clearCompletedHandPresentation(this.emptyBoard(), playerCardsVisibleAfterClear),
        setAnimatedCommunityCardDelaysMs: (delays) => host.setAnimatedCommunityCardDelaysMs(delays),
        setShowdownCardsRevealKey: (handKey) => host.setShowdownCardsRevealKey(handKey),
        setPlayerCardsVisible: (isVisible) => host.setPlayerCardsVisible(isVisible),
        setShowdownEquityFromEvent: (event) => equityPresentation.handleGameplayEvent(event),
        advanceShowdownEquityStreet: (event) => equityPresentation.handleStreetDealt(event),
        freezeShowdownEquityForWinner: () => equityPresentation.freezeForWinner(),
        clearShowdownEquity: () => this.releaseCompletedHandPresentation(),
        onRunoutPresentationIdle: (handKey) => this.handleRunoutPresentationIdle(handKey),
      },
      this.audioManager,
      host.presentationClock,
    );
  }

  private showWinner(event: WinnerDeclaredEvent): void {
    this.applyWaitingBoardRepair();
    const presentation = buildWinnerIndicators(event);
    if (!presentation) return;
    this.host.applyWinnerIndicators(presentation);
    this.host.onWinnerPresentationStarted?.(event);
  }

  private revealCommunityCard(placement: CommunityCardPlacement): boolean {
    const board = this.boardPresentation.revealCard(placement, this.host.getRecordCommunityCards());
    if (!board) return false;
    this.host.setVisibleCommunityCards(board);
    this.equityPresentation.setPresentedCommunityCardsCount(board.length);
    return true;
  }

  private emptyBoard(): string[] {
    return this.resetVisibleCommunityCardsToSnapshot([]);
  }

  private handleRunoutPresentationIdle(handKey: string): void {
    this.applyWaitingBoardRepair();
    this.equitySnapshotCoordinator.handleRunoutPresentationIdle(handKey);
    this.host.onRunoutPresentationIdle?.(handKey);
  }

  private applyWaitingBoardRepair(): void {
    if (this.isBoardRepairWaiting) this.repairVisibleCommunityCards();
  }

  private forgetWaitingSnapshots(): void {
    this.isBoardRepairWaiting = false;
    this.equitySnapshotCoordinator.reset();
  }
}
