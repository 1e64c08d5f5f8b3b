/*
 * Joins the parts that handle cash into the one object that the controller talks to. All parts
 * work on the same stores; the stores report back through callbacks, which the desk passes to the
 * part concerned. Calls from outside go the other way, through getters and short methods that hand
 * them to a part or a store. The desk itself decides little beyond the order in which the parts
 * are built and in which a session is begun, resumed, suspended and ended.
 */
import type { ControllerContext } from '../core/controller/ControllerContext';
import type { CashOperations } from '../core/controller/operations';
import { CashRecovery } from './desk/CashRecovery';
import { CashReloads } from './desk/CashReloads';
import { CashRooms } from './desk/CashRooms';
import { CashSeats } from './desk/CashSeats';
import type { CashStores } from './desk/CashStores';
import { createCashStores } from './desk/createCashStores';
import { QuickJoinAssignments } from './desk/QuickJoinAssignments';
import { QuickJoinExits } from './desk/QuickJoinExits';
import { QuickJoinReplays } from './desk/QuickJoinReplays';
import { QuickJoins } from './desk/QuickJoins';
import { QuickJoinTerms } from './desk/QuickJoinTerms';
import { ReloadSnapshots } from './desk/ReloadSnapshots';
import { ReloadStays } from './desk/ReloadStays';
import { SeatRefusals } from './desk/SeatRefusals';
import { isReentryOfferActionable } from './vocabulary/quickJoinRules';

/**
 * All of the controller's dealings with the player's money: seats, top-ups, and the recovery of whatever was on
 * its way when a link or a page broke.
 */
export class CashDesk implements CashOperations {
  private readonly context: ControllerContext;
  private readonly stores: CashStores;
  /**
   * Shared by the exits, recovery, seats, stays, reloads, snapshots and quick joins, and therefore
   * built right after the stores.
   */
  private readonly rooms: CashRooms;
  private readonly recovery: CashRecovery;
  private readonly seats: CashSeats;
  private readonly refusals: SeatRefusals;
  /**
   * The reloads and the snapshots are given this same object, so that both work from one record of
   * stays.
   */
  private readonly stays: ReloadStays;
  private readonly reloads: CashReloads;
  private readonly snapshots: ReloadSnapshots;
  private readonly quickJoins: QuickJoins;
  private readonly terms: QuickJoinTerms;
  private readonly exits: QuickJoinExits;
  private readonly replays: QuickJoinReplays;
  private readonly assignments: QuickJoinAssignments;

  constructor(context: ControllerContext) {
    this.context = context;
    // The callbacks look up their part when they are called, not when they are written down. None
    // of the parts exists yet at this point, so a store that called back while it was being
    // created would fail on an undefined field.
    this.stores = createCashStores(context, {
      getKnownRequestIds: () => this.recovery.getKnownRequestIds(),
      getKnownParticipationIds: () => this.recovery.getKnownParticipationIds(),
      onRecords: (records) => this.recovery.applyRecords(records),
      onSnapshot: (snapshot) => this.replays.observeCashRecoveryReplayResult(snapshot),
      onSeatRefused: (admission) => this.refusals.observe(admission),
      onRecoveryChange: (state) => this.recovery.publish(state),
      getDurableApprovalScope: () => this.replays.getDurableCashApprovalScope(),
      onApproved: (requestId) => this.replays.watch(requestId),
      // The status is dropped; the observer works from the room, the request and the options
      // alone.
      onAssignment: (roomId, _status, requestId, options) => this.assignments.observe(roomId, requestId, options),
      onExit: (roomId, requestId) => this.exits.handleQuickJoinParticipationEnded(roomId, requestId),
      onReloadObservationResolved: (observation) => this.reloads.handleReloadObservationResolved(observation),
    });
    this.rooms = new CashRooms(context, this.stores);
    // These three come before the recovery, which takes all of them; the quick joins later take
    // the same terms and exits. A second instance for either would split what they remember.
    const terms = new QuickJoinTerms(this.stores);
    const exits = new QuickJoinExits(context, this.stores, this.rooms);
    const replays = new QuickJoinReplays(context, this.stores);
    this.terms = terms;
    this.exits = exits;
    this.replays = replays;
    this.assignments = new QuickJoinAssignments(context, this.stores);
    this.recovery = new CashRecovery(context, this.stores, this.rooms, { terms, exits, replays });
    this.seats = new CashSeats(context, this.stores, this.rooms);
    this.refusals = new SeatRefusals(context, this.stores);
    this.stays = new ReloadStays(context, this.stores, this.rooms);
    this.reloads = new CashReloads(context, this.stores, this.rooms, this.stays);
    // Needs both the stays and the recovery, so it can't move above them.
    this.snapshots = new ReloadSnapshots(context, this.stores, this.rooms, this.stays, this.recovery);
    this.quickJoins = new QuickJoins(context, this.stores, this.rooms, { terms, exits });
  }

  // The session

  readonly beginCashSession = (accountId: string): void => {
    // The session is begun for the account before the parts are started. The model is written
    // last, with the rooms whose reloads the store still lists as pending for this account, so a
    // page that was loaded anew shows them at once.
    const { connection, model } = this.context;
    const { quotes, reloads, session } = this.stores;
    session.begin(accountId);
    this.replays.clear();
    this.assignments.start();
    this.exits.start();
    this.snapshots.start();
    // The quotes are tied to the account and to this very link. As JSON the two values stay apart
    // whatever they contain: a scope "a" without a socket id gives ["a",null], and a new socket
    // gives another text.
    const link = [connection.getCashRecoveryScope(), connection.getSocketId() || null];
    quotes.setSession(accountId, JSON.stringify(link));
    model.setState({ cashQuickJoinReloadRooms: reloads.listPending(accountId) });
  };

  /**
   * Unlike beginCashSession, this starts the recovery and asks for the state of reloads. The local
   * reload state is synchronized before the question goes out.
   */
  readonly resumeCashSession = (accountId: string): void => {
    this.stores.quickJoins.authenticate(accountId);
    this.recovery.start(accountId);
    this.reloads.syncCashReloadState(accountId);
    this.reloads.requestCashReloadStatus(undefined, accountId);
  };

  /**
   * Ends the quotes, the session and the stores' link state, but leaves the quick joins themselves
   * running. That last step is what endCashSession adds, so the two must not be exchanged for one
   * another.
   */
  readonly suspendCashSession = (): void => {
    this.endCashQuotes();
    this.replays.clear();
    this.stores.session.end();
    this.stores.recovery.disconnect();
    this.stores.quickJoins.disconnect();
  };

  /**
   * The order matters to anyone who changes QuickJoins.end: by then the session has ended and its
   * store has been disconnected.
   */
  readonly endCashSession = (): void => {
    this.suspendCashSession();
    this.quickJoins.end();
  };

  readonly endCashQuotes = (): void => this.stores.quotes.setSession('', '');

  /**
   * Reaches just the three parts named here. Another part that begins to keep something by room
   * needs its own line, or its entry would outlast the room.
   */
  readonly forgetCashRoom = (roomId: string): void => {
    this.stays.forgetRoom(roomId);
    this.snapshots.forgetRoom(roomId);
    this.assignments.forgetRoom(roomId);
  };

  // Kinds of tables, and whether money may go there
  get isQuickJoinRoom() { return this.rooms.isQuickJoinRoom; }
  /**
   * These getters return the part's own function without binding it. Called as desk.name(), it
   * would see the desk as its "this", so the functions in the parts have to be bound to their
   * part, for instance as arrow properties.
   */
  get hasUnresolvedOwnedAdmission() { return this.rooms.hasUnresolvedOwnedAdmission; }
  get isCashFundingBlocked() { return this.rooms.isCashFundingBlocked; }
  get isCashQuickJoinFundingBlocked() { return this.rooms.isCashQuickJoinFundingBlocked; }
  get hasPendingCashSeat() { return this.rooms.hasPendingCashSeat; }
  get hasUnresolvedCashReload() { return this.rooms.hasUnresolvedCashReload; }
  get hasSnapshotViewerSeat() { return this.rooms.hasSnapshotViewerSeat; }
  get getPublishedCashRoom() { return this.rooms.getPublishedCashRoom; }
  get isCashAdmissionUnresolved() { return this.rooms.isCashAdmissionUnresolved; }
  get shouldIgnoreExitedQuickJoinHydration() { return this.rooms.shouldIgnoreExitedQuickJoinHydration; }
  get reconcileCashRoomClassification() { return this.rooms.reconcileCashRoomClassification; }
  get observeQuickJoinRosterRecovery() { return this.rooms.observeQuickJoinRosterRecovery; }

  // Seats
  get submitApprovedSit() { return this.seats.submitApprovedSit; }
  /**
   * The quick joins are asked first, and the refusals see the answer only if those return false.
   * Swapping the two would change who gets an answer that both would accept.
   */
  readonly handleQuickJoinSitFailure = (data: unknown): boolean =>
    this.quickJoins.handleQuickJoinSitFailure(data) || this.refusals.handleAnswer(data);

  // Recovery
  get handleCashRecoverySnapshot() { return this.recovery.handleCashRecoverySnapshot; }
  get maintainCashRecovery() { return this.recovery.maintainCashRecovery; }
  get getCashRecoveryMessage() { return this.recovery.getCashRecoveryMessage; }
  get requestDurableCashRecovery() { return this.recovery.requestDurableCashRecovery; }

  // Top-ups
  get sendBalanceUpdate() { return this.reloads.sendBalanceUpdate; }
  get handleCashReloadResult() { return this.reloads.handleCashReloadResult; }
  get requestCashReloadStatus() { return this.reloads.requestCashReloadStatus; }
  get syncCashReloadState() { return this.reloads.syncCashReloadState; }
  get requestCashReloadObservationStatus() { return this.reloads.requestCashReloadObservationStatus; }
  /**
   * The stores reach this method too, through onReloadObservationResolved, so a change to it is
   * felt on both ways in.
   */
  get handleReloadObservationResolved() { return this.reloads.handleReloadObservationResolved; }
  get observeCashReloadSnapshot() { return this.snapshots.observeCashReloadSnapshot; }
  get normalizeCashReloadMarker() { return this.snapshots.normalizeCashReloadMarker; }
  get getCashReloadPlayers() { return this.snapshots.getCashReloadPlayers; }
  /**
   * The stays answer this directly, though reloads and snapshots use the same object.
   */
  get getCashReloadParticipation() { return this.stays.getCashReloadParticipation; }
  get getCashReloadObservationContext() { return this.stays.getCashReloadObservationContext; }

  // Quick joins
  get cashQuickJoinQuoteController() { return this.stores.quotes; }
  get quickJoin() { return this.quickJoins.quickJoin; }
  get cancelQuickJoin() { return this.quickJoins.cancelQuickJoin; }
  get dismissQuickJoinReentry() { return this.quickJoins.dismissQuickJoinReentry; }
  get requestQuickJoinStatus() { return this.quickJoins.requestQuickJoinStatus; }
  get handleQuickJoinUpdate() { return this.quickJoins.handleQuickJoinUpdate; }
  get handleQuickJoinSnapshot() { return this.quickJoins.handleQuickJoinSnapshot; }
  get getQuickJoinParticipation() { return this.quickJoins.getQuickJoinParticipation; }
  get getQuickJoinPoolTerms() { return this.quickJoins.getQuickJoinPoolTerms; }
  /**
   * From here on some calls go past QuickJoins to the terms, exits, replays and assignments. The
   * terms and exits are the very objects that QuickJoins holds, so both ways see the same state.
   */
  get handleQuickJoinQuoteResult() { return this.terms.handleQuickJoinQuoteResult; }
  get beginRoomLeave() { return this.exits.beginRoomLeave; }
  get reconcileQuickJoinRoomLeave() { return this.exits.reconcileQuickJoinRoomLeave; }
  get isCurrentQuickJoinLeaveAcknowledgement() { return this.exits.isCurrentQuickJoinLeaveAcknowledgement; }
  /**
   * The stores ask for the same scope through their callback, so they and the controller get their
   * answer from one place.
   */
  get getDurableCashApprovalScope() { return this.replays.getDurableCashApprovalScope; }
  get focusQuickJoinRoom() { return this.assignments.focusQuickJoinRoom; }

  /**
   * A plain function of the rules, which needs nothing from the desk.
   */
  readonly isReentryOfferActionable = isReentryOfferActionable;
  /**
   * Property initializers run before the constructor's body, when the stores are not yet set. The
   * arrow puts off reading them until the call, and calls the method on its own store.
   */
  readonly observeRecoveryAssignment: CashOperations['observeRecoveryAssignment'] = (assignment) =>
    this.stores.quickJoins.observeRecoveryAssignment(assignment);
  readonly markRejectedReentryRoomClosed = (requestId: string, roomId: string): boolean =>
    this.stores.quickJoins.markRejectedReentryRoomClosed(requestId, roomId);
}
