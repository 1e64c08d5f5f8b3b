/*
 * Turns clicks and choices at the table into calls on the functions that the host passes as props,
 * after checking them against the room's record. The handlers read the props through the context
 * when they run, so they act on the record of that moment. Which dialog or notice is open is
 * changed through patchRoom, while the size of a bet goes to the store. Leaving runs from
 * requestToLeave, by way of a dialog for a seated cash player, to handleLeaveRoom. The one thing
 * kept here is a counter that tells a newer request for the tournament lobby from an older one.
 */
import { isUserSeated, markPlaceRead } from '../../core/rooms/presence';
import { isManualSeatingRoom } from '../../core/rooms/quickJoinPool';
import type { IJoinedRoomState, RoomPatch } from '../../core/model/IJoinedRoomState';
import { playSound } from '../../sound';
import { getAutoActionIntent } from '../controls/preActions';
import type { TopUpOption } from '../controls/TopUpOptions';
import type { BetPreset } from '../controls/TurnActionControls';
import type { PostOrWait } from '../panels/BuyinModal';
import { chooseBetAmount, clampToAction } from '../controls/betAmount';
import type { GameRoomViewProps } from './GameRoomViewProps';
import { getPreActionFoldLabel } from '../controls/preActionRules';
import type { TableContext } from '../presentation/TableContext';
import { describeViewer, isMoneyPending, type ViewerAtTable } from '../picture/viewer';

const CLICK_SOUND = 'click.mp3';

/** Turns what the player does at the table into requests. */
export class TableRequests {
  /** Each makes those before it void. */
  private tournamentLobbyIntentGeneration = 0;

  /**
   * The handlers below are arrow properties bound to this object, so they can be handed on singly
   * as callbacks and keep their identity for as long as it lives.
   */
  constructor(private readonly context: TableContext<GameRoomViewProps>) {}

  readonly handleBetAmountChange = (choice: number | BetPreset): void => {
    const { room, viewer } = this.describe();
    // A viewer who is no player here counts as having bet nothing. When the answer is null, the
    // amount in the store stays as it is.
    const betAmount = chooseBetAmount(choice, room, viewer.player?.currentBet ?? 0);
    if (betAmount !== null) this.context.store.change({ betAmount });
  };

  readonly sendAction = (type: string, amount: number): void => {
    const { props, room } = this.describe();
    // The action is looked up by its exact type among those on offer. Without a turn or a match
    // nothing is sent, so a click that comes after the offer has changed has no effect.
    const action = room.availableActions?.actions.find((candidate) => candidate.type === type);
    if (!action) return;
    const hasSize = type !== 'check' && type !== 'fold';
    // Check and fold carry their own minAmount and ignore the amount passed in. The others are
    // fitted to the action: with a raise from 4 to 90, 700 becomes 90.
    const sized = hasSize ? clampToAction(action, amount, room) : action.minAmount;
    // All-in sends the action's maximum whatever was asked: 7 goes out as 100 where 100 is the
    // maximum.
    props.sendAction(room.roomId, type, type === 'all-in' ? action.maxAmount : sized, props.userState.id);
  };

  /** Null, or what is chosen already, takes the choice back. */
  readonly handleAutoActionSelect = (type: string | null, amount?: number): void => {
    const { props, room, viewer } = this.describe();
    // Null passes through as "no intent" and ends in a cancel, while a type for which there is no
    // intent is dropped without a request.
    const intent = type && getAutoActionIntent(type, getPreActionFoldLabel(room, viewer));
    if (type && !intent) return;
    // Compares the intent, which is also what the request sends, and not the type that was
    // clicked.
    const isChosen = intent === this.context.store.getState().selectedAutoAction?.type;
    if (!intent || isChosen) props.requestCancelAutoAction(room.roomId);
    else props.requestSetAutoAction(room.roomId, intent, amount);
  };

  readonly handleTopUpOptionChange = (option: TopUpOption): void => {
    const { props, room, viewer } = this.describe();
    // Cancelling comes before the check for pending money, so a top-up can be taken back even
    // then; the two ways of asking for one are held up.
    if (option === 'cancel') props.requestCancelTopUp(room.roomId);
    else if (isMoneyPending(viewer)) return;
    else if (option === 'next') props.requestTopUpNextHand(room.roomId);
    else props.requestTopUpAlways(room.roomId);
  };

  readonly handleSitOutOptionChange = (isChosen: boolean): void => {
    // Both functions are taken off the props and called on their own, so the host has to pass
    // functions that do not depend on "this".
    const { requestSitOutNextHand, requestCancelSitOutNextHand, roomState } = this.context.getProps();
    (isChosen ? requestSitOutNextHand : requestCancelSitOutNextHand)(roomState.roomId);
  };

  readonly handleSitOutBbOptionChange = (isChosen: boolean): void => {
    const { requestSitOutNextBb, requestCancelSitOutNextBb, roomState } = this.context.getProps();
    (isChosen ? requestSitOutNextBb : requestCancelSitOutNextBb)(roomState.roomId);
  };

  readonly handleShowCards = (cards: string[]): void => {
    const { requestShowCardsOption, roomState } = this.context.getProps();
    requestShowCardsOption(roomState.roomId, cards);
  };

  readonly handleSitButtonClick = (seatIndex: number): void => {
    const { props, room, viewer } = this.describe();
    // This asks for the options of a seat; the seat itself is requested by
    // handleSitOptionsConfirm, once an amount has been chosen.
    if (props.viewMode === 'replay' || !isManualSeatingRoom(room) || isMoneyPending(viewer)) return;
    props.requestSitOptions(room.roomId, seatIndex);
  };

  readonly handleSitOptionsConfirm = (amount: number, choice: PostOrWait): void => {
    const { props, room, viewer } = this.describe();
    const { sitOptions, roomId } = room;
    const isTopUp = Boolean(sitOptions?.gameState?.balanceWarning);
    // Without manual seating the dialog serves only to top up somebody who sits here already: a
    // buy-in stops here, and so does a top-up by a user without a seat.
    const isPoolSeat = !isManualSeatingRoom(room) && !(isTopUp && isUserSeated(room, props.userState.id));
    if (props.viewMode === 'replay' || isMoneyPending(viewer) || isPoolSeat) return;
    // A balance warning decides between the two: the amount then goes out as a balance update,
    // otherwise it buys the seat named in the options. Without options nothing is sent, yet the
    // dialog still closes.
    if (isTopUp) props.sendBalanceUpdate(roomId, props.userState.id, amount);
    else if (sitOptions) props.requestSit(roomId, sitOptions.seatIndex, amount, choice);
    this.closeSitOptions();
  };

  /** A tournament's offer is only put aside: it stands until it is answered or its time is up. */
  readonly closeSitOptions = (): void => {
    const { sitOptions } = this.context.getProps().roomState;
    const hasOffer = Boolean(sitOptions?.rebuyOffer || sitOptions?.addonOffer);
    this.patchRoom({ showSitOptionsModal: false, sitOptions: hasOffer ? sitOptions : null });
  };

  readonly reopenOffer = (): void => this.patchRoom({ showSitOptionsModal: true });

  readonly closeEliminationNotice = (): void => this.patchRoom({ eliminationNotice: null });

  readonly closeNoMoneyAlert = (): void => this.patchRoom({ showSitFailedNoMoneyAlert: false });

  readonly handleRejoinButtonClick = (): void => {
    // This is the host's sendAction and not the method above, so the action is not looked up among
    // those on offer and goes out with the amount 0.
    const { sendAction, roomState, userState } = this.context.getProps();
    sendAction(roomState.roomId, 'rejoinNextHand', 0, userState.id);
    playSound(CLICK_SOUND);
  };

  readonly handleSitBackInClick = (): void => {
    const { requestSitBackIn, roomState } = this.context.getProps();
    requestSitBackIn(roomState.roomId);
    playSound(CLICK_SOUND);
  };

  readonly askToStand = (): void => this.patchRoom({ showLeaveSeatDialog: true });

  readonly keepSeat = (): void => this.patchRoom({ showLeaveSeatDialog: false });

  readonly handleStandFromTable = (): void => {
    const { standFromRoom, roomState } = this.context.getProps();
    // At a tournament table this ends before the dialog's flag is touched.
    if (roomState.isTournamentTable) return;
    standFromRoom(roomState.roomId);
    this.keepSeat();
  };

  /** Whoever has a stack at a cash table is asked first. */
  readonly requestToLeave = (): void => {
    const { room, viewer } = this.describe();
    if (viewer.isSeated && !room.isTournamentTable) {
      this.patchRoom({ showLeaveRoomDialog: true });
      return;
    }
    this.patchRoom(markPlaceRead(room));
    this.handleLeaveRoom();
  };

  readonly stayInRoom = (): void => this.patchRoom({ showLeaveRoomDialog: false });

  readonly handleLeaveRoom = (): void => {
    const { leaveRoom, roomState } = this.context.getProps();
    this.stayInRoom();
    leaveRoom(roomState.roomId);
  };

  readonly confirmLeave = (): void => {
    const { confirmLeaveRoom } = this.context.getProps();
    if (confirmLeaveRoom) confirmLeaveRoom();
    else this.handleLeaveRoom();
  };

  readonly handleSwitchToLobby = (): void => this.context.getProps().switchToLobby();

  readonly handleTournamentLobbyClick = (): void => {
    const { openTournamentLobby, roomState, userState } = this.context.getProps();
    const { roomId, tournamentGameId } = roomState;
    if (!tournamentGameId) return;
    // Raised before its value is taken: after a second click the first intent still holds 1 while
    // the counter says 2, so its isCurrent answers false.
    this.tournamentLobbyIntentGeneration += 1;
    const intent = this.tournamentLobbyIntentGeneration;
    // May be asked long after the click, so it reads the props anew: another user or another
    // tournament in the room also ends the intent.
    const isCurrent = (): boolean => {
      const now = this.context.getProps();
      const isSameTournament = now.roomState.tournamentGameId === tournamentGameId;
      return intent === this.tournamentLobbyIntentGeneration && now.userState.id === userState.id && isSameTournament;
    };
    openTournamentLobby({
      tournamentGameId,
      isCurrent,
      sourceRoomId: roomId,
      roomTournamentData: roomState,
      sourceWindow: this.context.window.popup,
    });
  };

  readonly noteResultRead = (): void => this.patchRoom({ resultNotice: null });

  /** The tournament's winner has been shown for long enough. */
  readonly closeTournament = (): void => {
    const { isDetached, switchToLobby } = this.context.getProps();
    this.patchRoom({ showTournamentWinModal: false });
    // On the way to the lobby a window of the table's own closes, and with it the table is left.
    if (!isDetached) this.confirmLeave();
    switchToLobby();
  };

  /** The screen is gone: nothing may open on its behalf any more. */
  dispose(): void {
    this.tournamentLobbyIntentGeneration += 1;
  }

  /**
   * Takes the room's id at the time of the call, so the handlers name only the fields that they
   * change.
   */
  patchRoom(state: RoomPatch): void {
    const { updateRoomState, roomState } = this.context.getProps();
    updateRoomState({ roomId: roomState.roomId, state });
  }

  /**
   * One read of the props serves all three values, so room and viewer belong to the same record
   * within a handler.
   */
  private describe(): { props: GameRoomViewProps; room: IJoinedRoomState; viewer: ViewerAtTable } {
    const props = this.context.getProps();
    return { props, room: props.roomState, viewer: describeViewer(props.roomState, props.userState.id) };
  }
}
