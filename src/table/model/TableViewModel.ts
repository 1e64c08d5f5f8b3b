/*
 * Holds the state behind one table's screen and turns new properties, gameplay events and the
 * player's choices into changes of one store. For a drawing, resolveState derives and stores the
 * state, draw makes the picture from it, and follow then compares the new room with the kept one
 * and reacts to the difference. Events enter through listen and go to the hand's presentation
 * first, which decides whether they also leave an activity message. Requests and presentation
 * share the store, the window and the current properties through one context.
 */
import { replaceEqualDeep } from '@tanstack/react-query';
import { hideDebugCards } from '../../core/rooms/debugCards';
import type { GameplayEventBus } from '../../core/rooms/gameplayEventBus';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { IJoinedRoomState } from '../../core/model/IJoinedRoomState';
import { getHandKey } from '../presentation/handIdentity';
import type { SeatMarks } from '../seat/seatMarks';
import type { AudioPresetManager } from '../sound/AudioPresetManager';
import { findSizingAction } from '../controls/betSizing';
import { followTurn } from '../controls/betAmount';
import { deriveViewState } from '../presentation/deriveViewState';
import { drawTable, type TableLayout, type TablePicture } from '../picture/drawTable';
import { createGameplayActivityMessage } from '../presentation/gameplayActivity';
import type { GameRoomViewProps } from './GameRoomViewProps';
import {
  readAutoAction,
  startHand,
  type FinishedHand,
  type GameRoomViewState,
} from '../presentation/GameRoomViewState';
import { HandPresentation } from '../presentation/HandPresentation';
import { recallHand } from '../presentation/recallHand';
import type { TableContext, TableWindow } from '../presentation/TableContext';
import { TableRequests } from './TableRequests';
import { TableViewStore } from '../presentation/TableViewStore';

const STATUS_NOTIFICATION_MS = 4000;
const MOST_ACTIVITY_MESSAGES = 80;

/** The logic of one table's screen, for as long as the screen shows that table. */
export class TableViewModel {
  readonly store: TableViewStore;
  readonly requests: TableRequests;
  readonly seatMarks: SeatMarks;
  private readonly hand: HandPresentation;
  private picture: TablePicture | null = null;
  private statusNotificationTimer: unknown = null;

  constructor(
    private props: GameRoomViewProps,
    private readonly window: TableWindow,
    readonly audioPresetManager: AudioPresetManager,
  ) {
    this.store = new TableViewStore(createViewState(props));
    // The getter reads the field at each call. Handing over the properties themselves would leave
    // requests and presentation with those of the first drawing, since follow replaces them.
    const context: TableContext<GameRoomViewProps> = { store: this.store, window, getProps: () => this.props };
    this.requests = new TableRequests(context);
    this.hand = new HandPresentation(context, audioPresetManager);
    // Seats ask by user id and get plain values out of the store's current state; a player without
    // a balance change gets 0.
    this.seatMarks = {
      subscribe: this.store.subscribe,
      getAction: (userId) => getShownAction(this.store.getState(), userId),
      getBalanceChange: (userId) => this.store.getState().balanceChanges.get(userId) ?? 0,
    };
  }

  /** To be called when the table is on the screen: events that wait behind its record come right after. */
  listen(bus: GameplayEventBus): () => void {
    // The caller must keep the returned function and call it, because dispose doesn't end this
    // subscription.
    return bus.subscribe(this.handleAcceptedGameplayEvent);
  }

  /**
   * Handles a notification the room already carried when the table was made; follow would pass it
   * by, as it reacts only to a different room object.
   */
  start(): void {
    this.showPendingNotification(this.props.roomState);
    this.hand.start();
  }

  /** What the table shows with these properties. Its seats read their marks from it while they are drawn. */
  resolveState(props: GameRoomViewProps): GameRoomViewState {
    const state = deriveViewState(this.store.getState(), props);
    // Must come before the seats are drawn: they read their marks from the store, not from the
    // returned state, and would otherwise show those of the last drawing.
    this.store.adopt(state);
    return state;
  }

  /** What looks as it did before is the very same object, so that nothing is drawn anew for it. */
  draw(props: GameRoomViewProps, state: GameRoomViewState, layout: TableLayout): TablePicture {
    this.picture = replaceEqualDeep(this.picture, drawTable(props, state, layout)) as TablePicture;
    return this.picture;
  }

  /** To be called after every drawing, with what was drawn. */
  follow(props: GameRoomViewProps): void {
    const { roomState: room } = props;
    const { roomState: previous } = this.props;
    // Replaced before anything reacts, so that getProps already answers with the new room; the
    // previous one is taken out first for the comparisons.
    this.props = props;
    // Compared by identity: a room changed in place would go unnoticed here.
    if (room === previous) return;

    this.showPendingNotification(room);
    this.hand.follow(room, previous);
    this.followChoices(room, previous);
  }

  dispose(): void {
    this.hand.dispose();
    this.requests.dispose();
    this.window.clearTimeout(this.statusNotificationTimer);
  }

  readonly showStatusNotification = (message: string, type: string): void => {
    if (!message.trim()) return;
    // Without this, a message shown at 0 ms would take down one shown at 3000 ms when its own time
    // ends at 4000. With it, the second stays until 7000.
    this.window.clearTimeout(this.statusNotificationTimer);
    this.store.change({ statusNotification: { message, type, key: this.window.now() } });
    this.statusNotificationTimer = this.window.setTimeout(
      () => this.store.change({ statusNotification: null }),
      STATUS_NOTIFICATION_MS,
    );
  };

  /** Shows the last hand's results and holds the board meanwhile, or lets it go on. */
  readonly handlePinToggle = (): void => {
    const { communityCards } = this.props.roomState;
    // Opened results close. Otherwise the last hand opens with the board of this moment, and if no
    // hand has finished yet, nothing opens.
    this.store.change(({ lastResults, openedResults }) => ({
      openedResults: openedResults || !lastResults ? null : { hand: lastResults, heldBoard: communityCards },
    }));
  };

  readonly closeResults = (): void => this.store.change({ openedResults: null });

  /** The player may see the others' cards no more. */
  readonly coverResults = (): void =>
    this.store.change(({ lastResults, openedResults }) => {
      // Opened results hold their own reference to a hand, so covering only the last results would
      // leave the cards visible there.
      const cover = (hand: FinishedHand): FinishedHand => hideDebugCards(hand, this.props.userState.id);
      return {
        lastResults: lastResults && cover(lastResults),
        openedResults: openedResults && { ...openedResults, hand: cover(openedResults.hand) },
      };
    });

  readonly toggleDebugPanel = (): void =>
    this.store.change(({ showDebugPanel }) => ({ showDebugPanel: !showDebugPanel, isDebugPaused: false }));

  readonly closeDebugPanel = (): void => this.store.change({ showDebugPanel: false, isDebugPaused: false });

  readonly toggleDebugPause = (): void => this.store.change(({ isDebugPaused }) => ({ isDebugPaused: !isDebugPaused }));

  private readonly handleAcceptedGameplayEvent = (event: GameplayEvent): void => {
    // The presentation sees each event first, and one for which it returns false adds no message.
    if (!this.hand.present(event)) return;
    const message = createGameplayActivityMessage(event, this.props.roomState);
    if (!message) return;
    this.store.change(({ gameplayActivityMessages }) => ({
      gameplayActivityMessages: [...gameplayActivityMessages, message].slice(-MOST_ACTIVITY_MESSAGES),
    }));
  };

  private showPendingNotification({ pendingNotification }: IJoinedRoomState): void {
    if (!pendingNotification) return;
    const { message, type } = pendingNotification;
    // The table may be closed right after it, or lie behind another one.
    const isElimination = type.toUpperCase() === 'TOURNAMENT_ELIMINATED';
    if (!isElimination) this.showStatusNotification(message, type);
    // Cleared once handled, or the next room object would show it again. An elimination moves to
    // its own field instead, which has no timer.
    this.requests.patchRoom({ pendingNotification: null, ...(isElimination && { eliminationNotice: message }) });
  }

  /**
   * Each choice is touched only when its own source changed. An unrelated room update therefore
   * doesn't overwrite the amount a player is just setting.
   */
  private followChoices(room: IJoinedRoomState, previous: IJoinedRoomState): void {
    if (room.availableActions !== previous.availableActions) {
      this.store.change(({ betAmount }) => ({ betAmount: followTurn(betAmount, room, previous.availableActions) }));
    }
    if (room.autoActionIntent !== previous.autoActionIntent) {
      this.store.change({ selectedAutoAction: readAutoAction(room) });
    }
    const hadSidePots = previous.visibleSidePots.length > 0;
    const hasSidePots = room.visibleSidePots.length > 0;
    // Only the step between none and some counts: from 0 to 2 side pots hides the chips, from 2 to
    // 3 changes nothing, and back to 0 shows them.
    if (room.type === 'texas' && hasSidePots !== hadSidePots) {
      this.store.change({ hideCurrentBetChipsThisHand: hasSidePots });
    }
  }
}

/** An ante is shown by its chips. */
function getShownAction({ actionBadges, presentationHandKey }: GameRoomViewState, userId: string): string | null {
  const badge = actionBadges.get(userId);
  // The hand key must match too, so a badge left from another hand yields null, just as a missing
  // one does.
  return badge && badge.action !== 'ante' && getHandKey(badge) === presentationHandKey ? badge.action : null;
}

/**
 * The order of the spreads matters: recalled values replace those of a fresh hand, and the fields
 * below replace both. The bet starts at the sizing action's minimum, or at 0 without one.
 */
function createViewState(props: GameRoomViewProps): GameRoomViewState {
  const { roomState: room, userState } = props;
  return {
    ...startHand(room, userState.id),
    ...recallHand(props),
    betAmount: findSizingAction(room.availableActions?.actions ?? [])?.minAmount ?? 0,
    gameplayActivityMessages: [],
    statusNotification: null,
    lastResults: null,
    calledTurnKey: null,
    openedResults: null,
    showDebugPanel: false,
    isDebugPaused: false,
  };
}
