import type {
  AllInEquityUpdatedEvent,
  GameplayEvent,
  HandEndedEvent,
  HandStartedEvent,
  PlayerActionEvent,
  ShowdownCardsRevealedEvent,
  ShowdownStartedEvent,
  StreetDealtEvent,
  WinnerDeclaredEvent,
} from '../../protocol/gameplay';
import { findByName } from '../../protocol/values';
import { CommunityCardMotion, type CommunityCardPlacement } from './CommunityCardMotion';
import type { GameplayAudioManager } from './GameplayAudioManager';
import { getHandKey, type HandIdentity } from './handIdentity';
import { PresentationTimers, type PresentationClock } from './PresentationTimers';
import {
  COMMUNITY_CARD_MOTION,
  COMMUNITY_CARD_MOVE_FLIP_MS,
  COMPLETED_HAND_FADE_MS,
  EQUITY_PRESENTATION_HOLD_MS,
  WINNER_PRESENTATION_DWELL_MS,
} from './timings';

/** What the timeline asks of the table when its moment has come. */
export interface TimelineCallbacks {
  getRoomIdentity(): HandIdentity;
  getPresentationEpoch(): number;
  setActionBadge(event: PlayerActionEvent): void;
  clearActionBadge(userId: string | null | undefined): void;
  clearActionBadges(): void;
  clearNonTerminalActionBadges(options?: { preserveShowdownCalls?: boolean }): void;
  retainShowdownActionBadges(event: ShowdownStartedEvent | WinnerDeclaredEvent): void;
  setWinnerIndicators(event: WinnerDeclaredEvent): void;
  clearWinnerIndicators(): void;
  clearCommunityCards(): void;
  /** Whether a finished hand stays on the table: no other one follows. */
  keepsCompletedHand?(): boolean;
  /** The finished hand leaves the table. */
  clearCompletedHandPresentation(playerCardsVisibleAfterClear: boolean): void;
  /** Whether the board changed. */
  revealCommunityCard(placement: CommunityCardPlacement): boolean;
  setAnimatedCommunityCardDelaysMs(delays: ReadonlyMap<number, number>): void;
  setShowdownCardsRevealKey(handKey: string | null): void;
  setPlayerCardsVisible(isVisible: boolean): void;
  /** Whether the display changed. */
  setShowdownEquityFromEvent(event: AllInEquityUpdatedEvent): boolean;
  advanceShowdownEquityStreet(event: StreetDealtEvent): void;
  freezeShowdownEquityForWinner(): void;
  clearShowdownEquity(): void;
  /** All that a runout had to show is shown. Not called when the hand ends with it. */
  onRunoutPresentationIdle?(handKey: string): void;
}

export interface HandResetOptions {
  fadeCompletedHandPresentation?: boolean;
  /** True when absent. */
  playerCardsVisibleAfterClear?: boolean;
}

/** A change of the table that waits for its turn. */
type RunoutStep = { handKey: string } & (
  | {
      type: 'communityCard';
      placement: CommunityCardPlacement;
      /** On the first card of a street. */
      streetEvent: StreetDealtEvent | null;
      isLastCardForStreet: boolean;
    }
  | { type: 'equity'; event: AllInEquityUpdatedEvent }
  | { type: 'showdownCards'; event: ShowdownCardsRevealedEvent }
  | { type: 'winner'; event: WinnerDeclaredEvent }
  | {
      type: 'handEnded';
      event: HandEndedEvent;
      /** Its winner was already shown when it came: the seats may hold the next hand's cards by now. */
      priorHandCleanupOnly: boolean;
    }
);

/** A page that was held up for longer goes on at its pace, rather than hurry through what it missed. */
const LONGEST_CATCH_UP_MS = 50;

const boardIndicesByStreet = {
  flop: [0, 1, 2],
  turn: [3],
  river: [4],
};

export function boardIndicesForStreet(street: string): readonly number[] {
  return findByName(boardIndicesByStreet, street) ?? [];
}

/**
 * Shows a hand at a pace that people can follow, however fast its events arrive. Badges and turns show at once.
 * What changes the table (cards, chances, winners, the end) goes through a queue that one timer works off.
 *
 * So a card comes later than its event while what was queued before it has its time, and while the last hand's winner is
 * shown. Before it gets here, an event waits until the table shows the snapshot that it follows (`core/rooms/`).
 */
export class GameplayPresentationTimeline {
  private readonly timers: PresentationTimers;
  private readonly cardMotion: CommunityCardMotion;

  private pendingRunoutPresentationSteps: RunoutStep[] = [];
  /** Steps of a new hand, held back while the last hand's winner is shown. */
  private deferredNextHandPresentationSteps: RunoutStep[] = [];
  private readonly handledCommunityCardPlacementKeys = new Set<string>();

  private runoutPresentationTimer: unknown = null;
  private runoutStepDueAt = 0;
  private deferredNextHandStartTimer: unknown = null;
  private winnerIndicatorTimeout: unknown = null;

  private activeRunoutHandKey: string | null = null;
  /** Something was queued that the idle call is to follow. */
  private runoutContentActive = false;
  private activeWinnerHandKey: string | null = null;
  private confirmedHandStartedKey: string | null = null;
  private completedHandKey: string | null = null;

  constructor(
    private readonly callbacks: TimelineCallbacks,
    private readonly audioManager: GameplayAudioManager,
    clock?: PresentationClock,
  ) {
    this.timers = new PresentationTimers(() => callbacks.getPresentationEpoch(), clock);
    this.cardMotion = new CommunityCardMotion({
      timers: this.timers,
      isOnTable: (placement) => getHandKey(placement) === this.getCurrentHandKey(),
      playCommunityCardPlacement: () => audioManager.playCommunityCardPlacement(),
      setAnimatedCommunityCardDelaysMs: (delays) => callbacks.setAnimatedCommunityCardDelaysMs(delays),
    });
  }

  getCurrentHandKey(): string {
    return getHandKey(this.callbacks.getRoomIdentity());
  }

  /** False only for the start of a hand that is not on the table or has started already. */
  handleGameplayEvent(event: GameplayEvent): boolean {
    const handKey = getHandKey(event);
    switch (event.kind) {
      case 'handStarted':
        return this.confirmHandStarted(event);
      case 'streetDealt':
        this.enqueueStreetDealtEvent(event);
        return true;
      case 'allInEquityUpdated':
        this.enqueueRunoutPresentationStep({ type: 'equity', handKey, event });
        return true;
      case 'showdownCardsRevealed':
        this.enqueueRunoutPresentationStep({ type: 'showdownCards', handKey, event });
        return true;
      case 'winnerDeclared':
        this.enqueueRunoutPresentationStep({ type: 'winner', handKey, event });
        return true;
      case 'handEnded': {
        const priorHandCleanupOnly = handKey === this.activeWinnerHandKey;
        this.enqueueRunoutPresentationStep({ type: 'handEnded', handKey, event, priorHandCleanupOnly });
        return true;
      }
      case 'showdownStarted':
        this.callbacks.retainShowdownActionBadges(event);
        return true;
      case 'playerAction':
        this.callbacks.setActionBadge(event);
        break;
      case 'turnStarted':
        this.callbacks.clearActionBadge(event.actorUserId);
        break;
      case 'timerWarning':
        break;
    }
    this.audioManager.playGameplayEvent(event);
    return true;
  }

  establishPresentationEpoch(epoch: number, force = false): void {
    if (!force && epoch === this.timers.getEpoch()) return;
    this.timers.setEpoch(epoch);
    this.confirmedHandStartedKey = null;
    this.resetHand();
    this.callbacks.clearActionBadges();
    this.audioManager.reset();
  }

  isRunoutAnimationActive(handKey = this.getCurrentHandKey()): boolean {
    const isWorking = this.runoutPresentationTimer !== null || this.pendingRunoutPresentationSteps.length > 0;
    return this.activeRunoutHandKey === handKey && this.runoutContentActive && isWorking;
  }

  isHandPresentationPending(handKey = this.getCurrentHandKey()): boolean {
    if (this.activeWinnerHandKey === handKey || this.isRunoutAnimationActive(handKey)) return true;
    const waiting = [...this.pendingRunoutPresentationSteps, ...this.deferredNextHandPresentationSteps];
    return waiting.some((step) => step.handKey === handKey);
  }

  /** Cards may be put on the board out of turn: nothing waits that would change it, and the hand isn't over. */
  isBoardFree(): boolean {
    const handKey = this.getCurrentHandKey();
    const isShowingOtherHand = this.activeWinnerHandKey !== null && this.activeWinnerHandKey !== handKey;
    return (
      !isShowingOtherHand &&
      this.completedHandKey !== handKey &&
      !this.pendingRunoutPresentationSteps.some(isContentStep)
    );
  }

  resetHand({ fadeCompletedHandPresentation, playerCardsVisibleAfterClear = true }: HandResetOptions = {}): void {
    this.cancelDeferredSteps();
    this.discardQueue();
    this.cancelWinnerClear();
    this.activeWinnerHandKey = null;
    this.completedHandKey = null;
    this.handledCommunityCardPlacementKeys.clear();
    this.cardMotion.reset();
    this.callbacks.setShowdownCardsRevealKey(null);
    this.callbacks.clearShowdownEquity();
    if (fadeCompletedHandPresentation) {
      this.callbacks.clearCompletedHandPresentation(playerCardsVisibleAfterClear);
    } else {
      this.callbacks.clearWinnerIndicators();
      this.callbacks.clearCommunityCards();
      this.callbacks.setPlayerCardsVisible(playerCardsVisibleAfterClear);
    }
    this.audioManager.stopCommunityCardPlacementAudio();
  }

  resetRoom(): void {
    this.resetHand();
    this.confirmedHandStartedKey = null;
    this.timers.setEpoch(this.callbacks.getPresentationEpoch());
    this.audioManager.reset();
  }

  dispose(): void {
    this.resetRoom();
  }

  private confirmHandStarted(event: HandStartedEvent): boolean {
    const handKey = getHandKey(event);
    if (handKey !== this.getCurrentHandKey() || handKey === this.confirmedHandStartedKey) return false;
    this.confirmedHandStartedKey = handKey;
    this.audioManager.playGameplayEvent(event);
    return true;
  }

  private enqueueStreetDealtEvent(event: StreetDealtEvent): void {
    const boardIndices = boardIndicesForStreet(event.street);
    if (boardIndices.length === 0 || event.cards?.length !== boardIndices.length) return;
    const { roomId, gameId, handId } = event;
    boardIndices.forEach((cardIndex, position) => {
      const placement = {
        key: `${event.eventId}:${cardIndex}`,
        roomId,
        gameId,
        handId,
        cardIndex,
        card: event.cards[position] ?? '',
      };
      if (this.handledCommunityCardPlacementKeys.has(placement.key)) return;
      this.enqueueRunoutPresentationStep({
        type: 'communityCard',
        handKey: getHandKey(event),
        placement,
        streetEvent: position === 0 ? event : null,
        isLastCardForStreet: position === boardIndices.length - 1,
      });
    });
  }

  private enqueueRunoutPresentationStep(step: RunoutStep): void {
    const isCurrentHand = step.handKey === this.getCurrentHandKey();
    const isWinnerShown = step.handKey === this.activeWinnerHandKey;
    if (this.activeWinnerHandKey !== null && isCurrentHand && !isWinnerShown) {
      this.deferredNextHandPresentationSteps.push(step);
      return;
    }
    if (!isCurrentHand && !isPriorHandCleanup(step)) return;
    if (this.activeRunoutHandKey !== null && this.activeRunoutHandKey !== step.handKey) return;

    this.activeRunoutHandKey = step.handKey;
    if (isContentStep(step)) this.runoutContentActive = true;
    if (step.type === 'handEnded') this.cancelWinnerClear();
    this.pendingRunoutPresentationSteps.push(step);
    this.continueAfter(0);
  }

  private continueAfter(delayMs: number): void {
    if (this.runoutPresentationTimer !== null) return;
    // Every timer fires a little late. Each step makes up for the last one, so that a long runout keeps its times.
    const now = performance.now();
    const waitMs = Math.max(0, delayMs - Math.min(now - this.runoutStepDueAt, LONGEST_CATCH_UP_MS));
    this.runoutStepDueAt = now + waitMs;
    this.runoutPresentationTimer = this.timers.start(() => {
      this.runoutPresentationTimer = null;
      this.processNextRunoutPresentationStep();
    }, waitMs);
  }

  private processNextRunoutPresentationStep(): void {
    const step = this.pendingRunoutPresentationSteps.shift();
    if (!step) return this.finishRunout();
    if (step.handKey !== this.getCurrentHandKey() && !isPriorHandCleanup(step)) return this.continueAfter(0);
    if (step.type === 'handEnded') {
      this.clearCompletedHand(step.handKey, { keepsQueue: false, showsPlayerCards: step.priorHandCleanupOnly });
      return;
    }
    this.continueAfter(this.presentStep(step));
  }

  /** Shows a step and says how long the table rests on it, in milliseconds. */
  private presentStep(step: Exclude<RunoutStep, { type: 'handEnded' }>): number {
    switch (step.type) {
      case 'showdownCards':
        this.callbacks.setShowdownCardsRevealKey(step.handKey);
        this.callbacks.setPlayerCardsVisible(true);
        this.audioManager.playGameplayEvent(step.event);
        return COMMUNITY_CARD_MOTION.revealCadenceMs;
      case 'communityCard': {
        if (step.streetEvent) {
          this.callbacks.clearNonTerminalActionBadges();
          this.callbacks.advanceShowdownEquityStreet(step.streetEvent);
        }
        this.revealCommunityCardPlacement(step.placement);
        // Chances come up when the last card has been turned over.
        const isEquityNext = this.pendingRunoutPresentationSteps[0]?.type === 'equity';
        const turnsOverFirst = step.isLastCardForStreet && isEquityNext;
        return turnsOverFirst ? COMMUNITY_CARD_MOVE_FLIP_MS : COMMUNITY_CARD_MOTION.revealCadenceMs;
      }
      case 'equity':
        return this.callbacks.setShowdownEquityFromEvent(step.event) ? EQUITY_PRESENTATION_HOLD_MS : 0;
      case 'winner':
        this.presentWinner(step.event);
        return WINNER_PRESENTATION_DWELL_MS;
    }
  }

  private revealCommunityCardPlacement(placement: CommunityCardPlacement): void {
    if (!this.callbacks.revealCommunityCard(placement)) return;
    this.handledCommunityCardPlacementKeys.add(placement.key);
    this.cardMotion.start(placement);
  }

  private presentWinner(event: WinnerDeclaredEvent): void {
    this.activeWinnerHandKey = getHandKey(event);
    if (event.foldWin || event.byDefault) {
      this.callbacks.clearNonTerminalActionBadges({ preserveShowdownCalls: false });
    } else {
      this.callbacks.retainShowdownActionBadges(event);
    }
    this.callbacks.freezeShowdownEquityForWinner();
    this.callbacks.setWinnerIndicators(event);
    const isEndQueued = this.pendingRunoutPresentationSteps.some((step) => step.type === 'handEnded');
    if (!isEndQueued) this.scheduleWinnerClear(this.activeWinnerHandKey);
    this.audioManager.playGameplayEvent(event);
  }

  private scheduleWinnerClear(handKey: string): void {
    this.cancelWinnerClear();
    this.winnerIndicatorTimeout = this.timers.start(() => {
      this.winnerIndicatorTimeout = null;
      if (this.activeWinnerHandKey !== handKey) return;
      this.clearCompletedHand(handKey, { keepsQueue: true, showsPlayerCards: false });
    }, WINNER_PRESENTATION_DWELL_MS);
  }

  private cancelWinnerClear(): void {
    this.timers.cancel(this.winnerIndicatorTimeout);
    this.winnerIndicatorTimeout = null;
  }

  private clearCompletedHand(handKey: string, options: { keepsQueue: boolean; showsPlayerCards: boolean }): void {
    if (this.callbacks.keepsCompletedHand?.()) return;
    const isNextHandFree = !options.keepsQueue || this.pendingRunoutPresentationSteps.length === 0;
    this.activeWinnerHandKey = null;
    this.completedHandKey = handKey;
    if (!options.keepsQueue) this.discardQueue();
    this.cardMotion.cancel();
    this.callbacks.clearCompletedHandPresentation(options.showsPlayerCards);
    this.audioManager.stopCommunityCardPlacementAudio();
    if (isNextHandFree) this.scheduleDeferredSteps();
  }

  private scheduleDeferredSteps(): void {
    if (this.deferredNextHandPresentationSteps.length === 0 || this.deferredNextHandStartTimer !== null) return;
    this.deferredNextHandStartTimer = this.timers.start(() => {
      this.deferredNextHandStartTimer = null;
      const steps = this.deferredNextHandPresentationSteps;
      this.deferredNextHandPresentationSteps = [];
      const handKey = this.getCurrentHandKey();
      for (const step of steps) if (step.handKey === handKey) this.enqueueRunoutPresentationStep(step);
    }, COMPLETED_HAND_FADE_MS);
  }

  private cancelDeferredSteps(): void {
    this.timers.cancel(this.deferredNextHandStartTimer);
    this.deferredNextHandStartTimer = null;
    this.deferredNextHandPresentationSteps = [];
  }

  private finishRunout(): void {
    const handKey = this.activeRunoutHandKey;
    const hadContent = this.runoutContentActive;
    this.runoutContentActive = false;
    if (hadContent && handKey !== null) this.callbacks.onRunoutPresentationIdle?.(handKey);
    this.activeRunoutHandKey = null;
  }

  private discardQueue(): void {
    this.timers.cancel(this.runoutPresentationTimer);
    this.runoutPresentationTimer = null;
    this.runoutStepDueAt = 0;
    this.pendingRunoutPresentationSteps = [];
    this.activeRunoutHandKey = null;
    this.runoutContentActive = false;
  }
}

/** Winners and ends close a hand; the others show something of it. */
function isContentStep(step: RunoutStep): boolean {
  return step.type === 'communityCard' || step.type === 'equity' || step.type === 'showdownCards';
}

function isPriorHandCleanup(step: RunoutStep): boolean {
  return step.type === 'handEnded' && step.priorHandCleanupOnly;
}
