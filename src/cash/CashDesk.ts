import type { ControllerContext } from '../core/controller/ControllerContext';
import type { CashOperations } from '../core/controller/operations';
import { CashRecovery } from './desk/CashRecovery';
import { CashReloads } from './desk/CashReloads';
import { CashRooms } from './desk/CashRooms';
import { CashSeats } from './desk/CashSeats';
import { CashSession } from './desk/CashSession';
import type { CashStores } from './desk/CashStores';
import { QuickJoins } from './desk/QuickJoins';
import { ReloadSnapshots } from './desk/ReloadSnapshots';
import { ReloadStays } from './desk/ReloadStays';
import { QuickJoinInventory } from './quickJoin/QuickJoinInventory';
import { CashRecoveryController } from './recovery/CashRecoveryController';
import { CashQuickJoinReloadGuard } from './reload/CashQuickJoinReloadGuard';
import { isReentryOfferActionable } from './vocabulary/quickJoinRules';

/**
 * All of the controller's dealings with the player's money: seats, top-ups, and the recovery of whatever was on
 * its way when a link or a page broke.
 */
export class CashDesk implements CashOperations {
  private readonly context: ControllerContext;
  private readonly stores: CashStores;
  private readonly rooms: CashRooms;
  private readonly recovery: CashRecovery;
  private readonly seats: CashSeats;
  private readonly stays: ReloadStays;
  private readonly reloads: CashReloads;
  private readonly snapshots: ReloadSnapshots;
  private readonly quickJoins: QuickJoins;

  constructor(context: ControllerContext) {
    this.context = context;
    this.stores = this.createStores();
    this.rooms = new CashRooms(context, this.stores);
    this.recovery = new CashRecovery(context, this.stores, this.rooms);
    this.seats = new CashSeats(context, this.stores, this.rooms);
    this.stays = new ReloadStays(context, this.stores, this.rooms);
    this.reloads = new CashReloads(context, this.stores, this.rooms, this.stays);
    this.snapshots = new ReloadSnapshots(context, this.stores, this.rooms, this.stays);
    this.quickJoins = new QuickJoins(context, this.stores, this.rooms);
  }

  // The session

  readonly beginCashSession = (accountId: string): void => {
    this.stores.session.begin(accountId);
    this.snapshots.start();
    this.context.model.setState({ cashQuickJoinReloadRooms: this.stores.reloads.listPending(accountId) });
  };

  readonly resumeCashSession = (accountId: string): void => {
    this.stores.quickJoins.authenticate(accountId);
    this.recovery.start(accountId);
    this.reloads.syncCashReloadState(accountId);
    this.reloads.requestCashReloadStatus(undefined, accountId);
  };

  readonly suspendCashSession = (): void => {
    this.stores.session.end();
    this.stores.recovery.disconnect();
    this.stores.quickJoins.disconnect();
  };

  readonly endCashSession = (): void => this.suspendCashSession();

  readonly forgetCashRoom = (roomId: string): void => {
    this.stays.forgetRoom(roomId);
    this.snapshots.forgetRoom(roomId);
  };

  // Kinds of tables, and whether money may go there
  get isQuickJoinRoom() { return this.rooms.isQuickJoinRoom; }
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
  get handleReloadObservationResolved() { return this.reloads.handleReloadObservationResolved; }
  get observeCashReloadSnapshot() { return this.snapshots.observeCashReloadSnapshot; }
  get normalizeCashReloadMarker() { return this.snapshots.normalizeCashReloadMarker; }
  get getCashReloadPlayers() { return this.snapshots.getCashReloadPlayers; }
  get getCashReloadParticipation() { return this.stays.getCashReloadParticipation; }
  get getCashReloadObservationContext() { return this.stays.getCashReloadObservationContext; }

  // Quick joins
  get handleQuickJoinUpdate() { return this.quickJoins.handleQuickJoinUpdate; }
  get handleQuickJoinSnapshot() { return this.quickJoins.handleQuickJoinSnapshot; }
  get handleQuickJoinSitFailure() { return this.quickJoins.handleQuickJoinSitFailure; }
  get reconcileQuickJoinRoomLeave() { return this.quickJoins.reconcileQuickJoinRoomLeave; }
  get isCurrentQuickJoinLeaveAcknowledgement() { return this.quickJoins.isCurrentQuickJoinLeaveAcknowledgement; }
  get requestQuickJoinStatus() { return this.quickJoins.requestQuickJoinStatus; }
  get focusQuickJoinRoom() { return this.quickJoins.focusQuickJoinRoom; }
  get getQuickJoinParticipation() { return this.quickJoins.getQuickJoinParticipation; }
  get getQuickJoinPoolTerms() { return this.quickJoins.getQuickJoinPoolTerms; }

  readonly isReentryOfferActionable = isReentryOfferActionable;
  readonly observeRecoveryAssignment: CashOperations['observeRecoveryAssignment'] = (assignment) =>
    this.stores.quickJoins.observeRecoveryAssignment(assignment);

  // This client starts no quick join: it has no quotes, and no seat in a pool to leave by a journalled intent.
  readonly cashQuickJoinQuoteController = null;
  readonly quickJoin = (): boolean => false;
  readonly cancelQuickJoin = (): void => {};
  readonly dismissQuickJoinReentry = (): boolean => false;
  readonly getDurableCashApprovalScope = (): string | null => null;
  readonly handleQuickJoinQuoteResult = (): void => {};
  readonly endCashQuotes = (): void => {};
  readonly beginRoomLeave = (): string | null => null;
  readonly markRejectedReentryRoomClosed = (): boolean => false;

  private createStores(): CashStores {
    const { connection, createUuid, model, operations, sessionStorage, timers } = this.context;
    const now = (): number => timers.now();
    return {
      session: new CashSession(this.context),
      reloads: new CashQuickJoinReloadGuard(sessionStorage, now),
      quickJoins: new QuickJoinInventory({
        now,
        send: (query) => connection.send('room', 'quickJoinStatus', query),
        onAccountChange: (cashQuickJoinAccount) =>
          model.setState({ cashQuickJoinAccount }, () => {
            const { cashQuickJoinPools, lobby } = model.getState();
            operations.reconcileCashRoomClassification([...lobby.rooms, ...cashQuickJoinPools]);
          }),
      }),
      recovery: new CashRecoveryController({
        now,
        storage: sessionStorage,
        send: (query) => connection.send('room', 'cashRecoveryStatus', query),
        createRequestId: createUuid,
        createQueryId: createUuid,
        getKnownRequestIds: () => this.recovery.getKnownRequestIds(),
        getKnownParticipationIds: () => this.recovery.getKnownParticipationIds(),
        onRecords: (records) => this.recovery.applyRecords(records),
        onSnapshot: () => {},
        onChange: (state) => this.recovery.publish(state),
      }),
    };
  }
}
