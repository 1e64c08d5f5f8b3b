import type { GameplayEvent, WinnerDeclaredEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { hasFolded, hasToAct, isPlayedFor } from '../../core/rooms/presence';
import type { RoomPlayer } from '../../protocol/room';
import { isHandUnchanged } from '../../protocol/sameHand';
import { removeHandActionBadges } from './actionBadges';
import { supportsAllInEquity } from './allInEquitySupport';
import { PokerPresentationCoordinator, type PresentationHost } from './PokerPresentationCoordinator';
import {
  isHandParticipant,
  releaseHandRoster,
  selectPresentationRoster,
  type PresentationRosterStore,
} from './presentationRosterStore';
import { PresentationStateApplier } from './PresentationStateApplier';
import { COMPLETED_HAND_FADE_MS } from './timings';
import type { AudioPresetManager } from '../sound/AudioPresetManager';
import {
  addFoldsOfRecord,
  addWinningCardsOfRecord,
  capturePresentationRosterForGameplayEvent,
  capturePresentationRosterFromRoomState,
  freezeSeatsWithShowdown,
} from './frozenSeats';
import { getPresentationEpoch, getTurnKey, type HandState } from './GameRoomViewState';
import { getTotalPot, holdsPots } from './potFigures';
import { settleBalances } from './settleBalances';
import { getSnapshotShowdownCardsRevealKey, getSnapshotShowdownHandRanks } from './showdownOfRecord';
import { hasHoleCards, isShowdownStage } from './tableStages';
import type { TableContext } from './TableContext';

const noResults = {
  winnerIndicators: new Map(),
  returnIndicators: new Map(),
  showdownHandRanks: new Map(),
  animatedCommunityCardDelaysMs: new Map(),
  showdownCardsRevealKey: null,
} satisfies Partial<HandState>;

/** Shows a hand from its first event until its last trace has faded, while the record may be ahead of it. */
export class HandPresentation {
  private readonly coordinator: PokerPresentationCoordinator;
  private readonly presentationStateApplier: PresentationStateApplier;
  /** How far the hand has come on this table. "gone": it has left it. */
  private stage: 'played' | 'won' | 'gone' = 'played';
  /** Holds a showdown that was missed, until the cards before it have been dealt. */
  private missedShowdown: IJoinedRoomState | null = null;
  /** The player's turn began while the server seemed to act for him: he is called if it needs him after all. */
  private isCallHeld = false;
  /** He was called when the record showed that his turn needs him. Its event may still come. */
  private isCalled = false;
  private fadeTimer: unknown = null;

  constructor(
    private readonly context: TableContext,
    audioPresetManager: AudioPresetManager,
  ) {
    this.presentationStateApplier = new PresentationStateApplier({
      updateState: context.store.change,
      triggerBalanceChangeAnimation: this.flashBalance,
      // The chips themselves show that the pot grows.
      queueAnimation: () => {},
    });
    this.coordinator = new PokerPresentationCoordinator(this.createHost(audioPresetManager));
  }

  /** Shows a table's first record, and a winner who was declared just before the table was opened. */
  start(): void {
    const room = this.getRoom();
    this.showRetainedWinner(room);
    this.coordinator.syncShowdownEquitySnapshot(room.showdownEquity, 'initial');
  }

  dispose(): void {
    this.cancelFade();
    this.missedShowdown = null;
    this.coordinator.dispose();
  }

  /** Whether the event was shown: it is of the hand on the table, and new. */
  present(event: GameplayEvent): boolean {
    if (!this.coordinator.handleAcceptedGameplayEvent(event)) return false;
    if (event.kind !== 'timerWarning') this.isCallHeld = this.isSilentTurn(event);
    if (event.kind === 'playerAction') this.isCalled = false;
    this.changeFrozenSeats((seats) =>
      capturePresentationRosterForGameplayEvent(seats, event, this.getRoom(), this.getViewerId()),
    );
    return true;
  }

  /** To be called with every new record, when the screen shows it. */
  follow(room: IJoinedRoomState, previous: IJoinedRoomState): void {
    this.freezeSeats(room, previous);
    const isSameStart =
      isHandUnchanged(room, previous) && getPresentationEpoch(room) === getPresentationEpoch(previous);
    if (!isSameStart) this.startHand(room);
    else if (room.communityCards !== previous.communityCards) this.followBoard(room);

    this.callAfterAll(room, previous);

    const wasRepaired = (room.boardRepairRevision ?? 0) !== (previous.boardRepairRevision ?? 0);
    if (wasRepaired) this.coordinator.repairVisibleCommunityCards();
    if (room.showdownEquityHydrationRevision !== previous.showdownEquityHydrationRevision) {
      this.coordinator.syncShowdownEquitySnapshot(room.showdownEquity, 'resync');
    }
    if (room.showdownPresentationHydrationRevision !== previous.showdownPresentationHydrationRevision) {
      this.recoverShowdown(room);
    }
    const isNewWinner =
      room.lastWinnerDeclaredEvent?.eventId !== previous.lastWinnerDeclaredEvent?.eventId ||
      room.lastWinnerDeclaredReceivedAt !== previous.lastWinnerDeclaredReceivedAt;
    if (isNewWinner) this.showRetainedWinner(room);
    if (room.winners !== previous.winners && room.winners.length > 0) this.keepFinalActionBadges(room);
  }

  private createHost(audioPresetManager: AudioPresetManager): PresentationHost {
    const { context, presentationStateApplier } = this;
    const { change } = context.store;
    const getProps = () => context.getProps();
    return {
      audioPresetManager,
      presentationClock: getProps().presentationClock ?? context.window,
      initialCommunityCards: this.getRoom().communityCards,
      getRecordCommunityCards: () => this.getRoom().communityCards,
      getRoomIdentity: () => this.getRoom(),
      getPresentationEpoch: () => context.store.getState().presentationEpoch,
      getRoomType: () => this.getRoom().type,
      getCurrentUserId: () => this.getViewerId(),
      isCallNeeded: this.isCallNeeded,
      isPlaybackAllowed: () => this.isPlaybackAllowed(),
      isAllInEquitySupported: () => supportsAllInEquity(this.getRoom()),

      applyActionBadge: presentationStateApplier.applyActionBadgePresentation,
      clearActionBadge: presentationStateApplier.clearActionBadge,
      clearActionBadges: presentationStateApplier.clearActionBadges,
      clearNonTerminalActionBadges: presentationStateApplier.clearNonTerminalActionBadges,
      retainShowdownActionBadges: presentationStateApplier.retainShowdownActionBadges,
      applyWinnerIndicators: presentationStateApplier.applyWinnerIndicatorsPresentation,
      clearWinnerIndicators: presentationStateApplier.clearWinnerIndicators,

      setVisibleCommunityCards: (visibleCommunityCards) =>
        change({ visibleCommunityCards, completedHandPresentationFadingOut: false }),
      setAnimatedCommunityCardDelaysMs: (animatedCommunityCardDelaysMs) => change({ animatedCommunityCardDelaysMs }),
      setShowdownCardsRevealKey: (showdownCardsRevealKey) => change({ showdownCardsRevealKey }),
      setShowdownEquityDisplayState: (showdownEquityDisplayState) => change({ showdownEquityDisplayState }),
      setPlayerCardsVisible: (playerCardsVisible) =>
        change(
          playerCardsVisible
            ? { playerCardsVisible, completedHandPresentationFadingOut: false }
            : { playerCardsVisible },
        ),
      keepsCompletedHand: () => getProps().viewMode === 'replay',
      clearCompletedHandPresentation: this.fadeOut,
      onRunoutPresentationIdle: this.showMissedShowdownWhenIdle,
      onWinnerPresentationStarted: this.settle,
    };
  }

  /** The server says in any order that his turn has begun, and that it needs his answer. */
  private callAfterAll(room: IJoinedRoomState, previous: IJoinedRoomState): void {
    const viewerId = this.getViewerId();
    const isSameTurn = getTurnKey(room) === getTurnKey(previous);
    if (!isSameTurn) this.isCalled = false;
    const beganSilently = this.isCallHeld || (isSameTurn && isPlayedFor(previous, viewerId));
    if (this.isCalled || !beganSilently || !hasToAct(room, viewerId)) return;
    this.isCallHeld = false;
    this.isCalled = true;
    this.coordinator.playYourTurn();
  }

  private readonly isCallNeeded = ({ kind }: GameplayEvent): boolean => {
    const wasCalled = kind === 'turnStarted' && this.isCalled;
    return !wasCalled && !isPlayedFor(this.getRoom(), this.getViewerId());
  };

  private isSilentTurn(event: GameplayEvent): boolean {
    const viewerId = this.getViewerId();
    return event.kind === 'turnStarted' && event.actorUserId === viewerId && isPlayedFor(this.getRoom(), viewerId);
  }

  private startHand(room: IJoinedRoomState): void {
    this.cancelFade();
    this.stage = 'played';
    this.missedShowdown = null;
    const { store } = this.context;
    const { presentationEpoch } = store.getState();
    store.holdDuring(() => this.coordinator.establishSnapshotEpoch(presentationEpoch, room.communityCards, true));
  }

  private followBoard(room: IJoinedRoomState): void {
    const { viewMode } = this.context.getProps();
    if (viewMode === 'replay' || this.hasFrozenSeats()) return;
    const visibleCommunityCards = this.coordinator.syncVisibleCommunityCardsToSnapshot(room.communityCards);
    if (!visibleCommunityCards) return;
    this.context.store.change({ visibleCommunityCards, completedHandPresentationFadingOut: false });
  }

  private freezeSeats(room: IJoinedRoomState, previous: IJoinedRoomState): void {
    if (!room.handId || this.stage === 'gone') return;
    const isDecided = isShowdownStage(room.stateName);
    this.changeFrozenSeats((seats) => {
      const frozen = isDecided ? capturePresentationRosterFromRoomState(seats, room, this.getViewerId()) : seats;
      const hasNewSeats = frozen !== seats;
      const withFolds = hasNewSeats || room.players !== previous.players ? addFoldsOfRecord(frozen, room) : frozen;
      return hasNewSeats || room.winners !== previous.winners ? addWinningCardsOfRecord(withFolds, room) : withFolds;
    });
  }

  private hasFrozenSeats(): boolean {
    const { presentationRosterStore } = this.context.store.getState();
    return selectPresentationRoster(presentationRosterStore, this.getRoom().roomId) !== null;
  }

  private changeFrozenSeats(change: (seats: PresentationRosterStore) => PresentationRosterStore): void {
    const { store } = this.context;
    const state = store.getState();
    const seats = state.presentationRosterStore;
    const presentationRosterStore = change(seats);
    if (presentationRosterStore === seats) return;
    // A fold that waits for its hand's seats shows nothing yet.
    const isSeen = presentationRosterStore.rostersByKey !== seats.rostersByKey;
    if (isSeen) store.change({ presentationRosterStore });
    else store.adopt({ ...state, presentationRosterStore });
  }

  /** Bets, raises and checks go once the hand is decided; what ended a player's part in it stays. */
  private keepFinalActionBadges(room: IJoinedRoomState): void {
    const isWonByFolds = room.foldWin || room.byDefault || room.stateName === 'showdownFold' || !room.handId;
    if (isWonByFolds) this.presentationStateApplier.clearNonTerminalActionBadges({ preserveShowdownCalls: false });
    else this.presentationStateApplier.retainShowdownActionBadges(room);
  }

  private showRetainedWinner(room: IJoinedRoomState): void {
    this.coordinator.applyRetainedWinnerDeclaredEvent(room.lastWinnerDeclaredEvent, room.lastWinnerDeclaredReceivedAt);
  }

  private readonly settle = (event: WinnerDeclaredEvent): void => {
    this.stage = 'won';
    const room = this.getRoom();
    const isReplay = this.context.getProps().viewMode === 'replay';
    this.context.store.change((state) => ({
      ...settleBalances(state, event, room, getTotalPot(room, room, isReplay)),
      ...(holdsPots(room, isReplay) && { heldPots: null, arePotsReleased: true }),
    }));
    this.showMissedShowdown();
  };

  private recoverShowdown(room: IJoinedRoomState): void {
    // Before the showdown there is nothing to recover, and seats that froze now would miss the rest of the hand.
    const hasShowdown = isShowdownStage(room.stateName) || getSnapshotShowdownCardsRevealKey(room) !== null;
    if (this.stage === 'gone' || !room.handId || !hasShowdown) return;
    this.missedShowdown = room;
    if (this.stage === 'won') this.showMissedShowdown();
    else this.showMissedShowdownWhenIdle();
  }

  private readonly showMissedShowdownWhenIdle = (): void => {
    const { coordinator } = this;
    if (!coordinator.isHandPresentationPending(coordinator.getCurrentHandKey())) this.showMissedShowdown();
  };

  private showMissedShowdown(): void {
    const room = this.missedShowdown;
    if (!room) return;
    this.missedShowdown = null;
    const showdownCardsRevealKey = getSnapshotShowdownCardsRevealKey(room);
    this.changeFrozenSeats((seats) => freezeSeatsWithShowdown(seats, room, this.getViewerId()));
    this.context.store.change(({ playerCardsVisible }) => ({
      showdownHandRanks: getSnapshotShowdownHandRanks(room),
      showdownCardsRevealKey,
      playerCardsVisible: playerCardsVisible || showdownCardsRevealKey !== null,
    }));
  }

  /** The finished hand leaves the table; afterwards the given board lies there. */
  private readonly fadeOut = (board: string[], playerCardsVisible: boolean): void => {
    const { store, window } = this.context;
    this.cancelFade();
    if (!this.isAnythingOnTheTable()) return this.clear(board, playerCardsVisible);
    store.change({ completedHandPresentationFadingOut: true });
    const end = store.whileHandLasts(() => this.endFade(board, playerCardsVisible));
    this.fadeTimer = window.setTimeout(end, COMPLETED_HAND_FADE_MS);
  };

  private endFade(board: string[], playerCardsVisible: boolean): void {
    if (this.context.store.getState().completedHandPresentationFadingOut) return this.clear(board, playerCardsVisible);
    // Something new was shown meanwhile: it stays, and with it the hand.
    this.coordinator.releaseCompletedHandPresentation();
    this.context.store.change(noResults);
    this.showMissedShowdownWhenIdle();
  }

  private clear(visibleCommunityCards: string[], playerCardsVisible: boolean): void {
    this.stage = 'gone';
    this.missedShowdown = null;
    this.coordinator.releaseCompletedHandPresentation();
    const room = this.getRoom();
    this.context.store.change((state) => ({
      ...noResults,
      actionBadges: removeHandActionBadges(state.actionBadges, room),
      visibleCommunityCards,
      playerCardsVisible,
      completedHandPresentationFadingOut: false,
      presentationRosterStore: releaseHandRoster(state.presentationRosterStore, room.roomId),
    }));
  }

  private cancelFade(): void {
    if (this.fadeTimer !== null) this.context.window.clearTimeout(this.fadeTimer);
    this.fadeTimer = null;
  }

  private isAnythingOnTheTable(): boolean {
    const { visibleCommunityCards, winnerIndicators, returnIndicators, showdownHandRanks, playerCardsVisible } =
      this.context.store.getState();
    const marks = winnerIndicators.size + returnIndicators.size + showdownHandRanks.size;
    if (visibleCommunityCards.length + marks > 0) return true;
    const { type, stateName, players, showdownCards } = this.getRoom();
    if (!playerCardsVisible) return false;
    const isInTheHand = (player: RoomPlayer): boolean => isHandParticipant(player) && !hasFolded(player);
    return showdownCards.length > 0 || (hasHoleCards(type, stateName) && players.some(isInTheHand));
  }

  private readonly flashBalance = (userId: string): void => {
    this.context.store.change(({ balanceChanges }) => ({
      balanceChanges: new Map(balanceChanges).set(userId, (balanceChanges.get(userId) ?? 0) + 1),
    }));
  };

  /** One table sounds at a time: the one that the player looks at. */
  private isPlaybackAllowed(): boolean {
    const { gameplayAudioEnabled = true, isDetached, isSingleRoomView } = this.context.getProps();
    return gameplayAudioEnabled && Boolean(isDetached || isSingleRoomView) && this.context.window.hasFocus();
  }

  private getRoom(): IJoinedRoomState {
    return this.context.getProps().roomState;
  }

  private getViewerId(): string {
    return this.context.getProps().userState.id;
  }
}
