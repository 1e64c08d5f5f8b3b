import type { ServerConnection } from '../connection/ServerConnection';
import type { Environment } from '../environment';
import type { AppModel } from '../model/AppModel';
import { createRoomConcerns, type RoomConcerns } from '../rooms';
import type { ControllerContext, TableWindows, Texts } from './ControllerContext';
import { createInertDebugCardAccess, type DebugCardAccess } from './debugCardAccess';
import { createInertAvatars } from './inertAvatars';
import { createInertCash } from './inertCash';
import { createInertCasino } from './inertCasino';
import { createInertTournaments } from './inertTournaments';
import { Lobbies } from './Lobbies';
import { LoginConflicts } from './LoginConflicts';
import { Notices } from './Notices';
import { NotificationThrottle } from './NotificationThrottle';
import type {
  AvatarOperations,
  CashOperations,
  CasinoOperations,
  ControllerOperations,
  TournamentOperations,
} from './operations';
import { Sections } from './Sections';
import { ServerHandler } from './ServerHandler';
import { Session } from './Session';
import { UserSettings } from './UserSettings';
import { UserSettingsManager, type LanguagePort, type SoundPort } from './UserSettingsManager';

/** What the features contribute. In the place of one that is missing, the client does nothing. */
export interface ControllerFeatures {
  createCash?(context: ControllerContext): CashOperations;
  createTournaments?(context: ControllerContext): TournamentOperations;
  createAvatars?(context: ControllerContext): AvatarOperations;
  createCasino?(context: ControllerContext): CasinoOperations;
  createDebugCardAccess?(context: ControllerContext): DebugCardAccess;
}

export interface InteractionHandlerOptions extends ControllerFeatures {
  model: AppModel;
  connection: ServerConnection;
  environment: Pick<Environment, 'timers' | 'sessionStorage' | 'createUuid'>;
  texts: Texts;
  windows: TableWindows;
  sound: SoundPort;
  language: LanguagePort;
  isMobileLayout: boolean;
  alert: ControllerContext['alert'];
}

/**
 * The client's one controller: what screens, other windows and the router of server messages call. Each
 * operation lives in the concern to which it is forwarded here.
 */
export class InteractionHandler implements ControllerOperations {
  readonly model: AppModel;
  readonly connection: ServerConnection;
  readonly userSettingsManager: UserSettingsManager;

  private readonly session: Session;
  private readonly loginConflicts: LoginConflicts;
  private readonly userSettings: UserSettings;
  private readonly sections: Sections;
  private readonly lobbies: Lobbies;
  private readonly notices: Notices;
  private readonly rooms: RoomConcerns;
  private cash: CashOperations;
  private tournaments: TournamentOperations;
  private avatars: AvatarOperations;
  private casino: CasinoOperations;
  private debugCardAccess: DebugCardAccess;
  private readonly context: ControllerContext;

  constructor(options: InteractionHandlerOptions) {
    const { model, connection, texts, windows, isMobileLayout, alert, sound, language } = options;
    const { timers, sessionStorage, createUuid } = options.environment;
    const context: ControllerContext = {
      model,
      connection,
      operations: this,
      timers,
      sessionStorage,
      texts,
      windows,
      isMobileLayout,
      createUuid,
      alert,
    };
    const throttle = new NotificationThrottle(timers);

    this.context = context;
    this.model = model;
    this.connection = connection;
    this.userSettingsManager = new UserSettingsManager({ connection, timers, throttle, sound, language });

    this.session = new Session(context, () => this.debugCardAccess, this.userSettingsManager);
    this.loginConflicts = new LoginConflicts(context);
    this.userSettings = new UserSettings(context, this.userSettingsManager);
    this.sections = new Sections(context);
    this.lobbies = new Lobbies(context);
    this.notices = new Notices(context, throttle);
    this.rooms = createRoomConcerns(context);
    this.cash = createInertCash();
    this.tournaments = createInertTournaments(context);
    this.avatars = createInertAvatars();
    this.casino = createInertCasino();
    this.debugCardAccess = createInertDebugCardAccess();
    this.addFeatures(options);

    connection.on.message = new ServerHandler(context).handleMessage;
    connection.on.maintenance = () => this.maintainCashRecovery();
    connection.on.disconnected = this.handleDisconnected;
  }

  /** Only before the link opens: a feature must hear of a session from its beginning. */
  addFeatures(features: ControllerFeatures): void {
    const { createAvatars, createCash, createCasino, createDebugCardAccess, createTournaments } = features;
    if (createCash) this.cash = createCash(this.context);
    if (createTournaments) this.tournaments = createTournaments(this.context);
    if (createAvatars) this.avatars = createAvatars(this.context);
    if (createCasino) this.casino = createCasino(this.context);
    if (createDebugCardAccess) this.debugCardAccess = createDebugCardAccess(this.context);
  }

  private readonly handleDisconnected = (): void => {
    this.debugCardAccess.clearSession();
    this.resetRoomProtocolConnectionGeneration();
    this.setConnected(false);
  };

  // The session
  get login() { return this.session.login; }
  get logout() { return this.session.logout; }
  get setUserState() { return this.session.setUserState; }
  get setConnected() { return this.session.setConnected; }
  get resetState() { return this.session.resetState; }
  get rejoinSubscriptionsAfterAuth() { return this.session.rejoinSubscriptionsAfterAuth; }
  get setUserLoginCredentialError() { return this.session.setUserLoginCredentialError; }
  get setForcedLogoutMaxClients() { return this.session.setForcedLogoutMaxClients; }
  get setUserConnectedCount() { return this.session.setUserConnectedCount; }
  get isAuthenticated() { return this.session.isAuthenticated; }
  get toggleProfileModal() { return this.session.toggleProfileModal; }
  get acceptsDebugCards() { return this.session.acceptsDebugCards; }
  get debugCardAccessController() { return this.debugCardAccess; }

  // An account that is in use elsewhere
  get handleLoginConflict() { return this.loginConflicts.handleLoginConflict; }
  get handleLoginTakeoverCancelled() { return this.loginConflicts.handleLoginTakeoverCancelled; }
  get handleLoginConflictExpired() { return this.loginConflicts.handleLoginConflictExpired; }
  get confirmLoginTakeover() { return this.loginConflicts.confirmLoginTakeover; }
  get cancelLoginTakeover() { return this.loginConflicts.cancelLoginTakeover; }
  get hasActiveLoginConflict() { return this.loginConflicts.hasActiveLoginConflict; }
  get claimLoginTakeoverSubmission() { return this.loginConflicts.claimLoginTakeoverSubmission; }
  get clearLoginConflictRuntime() { return this.loginConflicts.clearLoginConflictRuntime; }

  // The player's settings
  get updateUserSettings() { return this.userSettings.updateUserSettings; }
  get updateUserSettingsSilent() { return this.userSettings.updateUserSettingsSilent; }
  get handleUserSettingsUpdated() { return this.userSettings.handleUserSettingsUpdated; }
  get handleUserSettingsUpdateFailed() { return this.userSettings.handleUserSettingsUpdateFailed; }

  // Sections
  get setSection() { return this.sections.setSection; }
  get switchToLobby() { return this.sections.switchToLobby; }
  get getCurrentSection() { return this.sections.getCurrentSection; }
  get isUserInSection() { return this.sections.isUserInSection; }
  get getSingleViewRoomId() { return this.sections.getSingleViewRoomId; }
  get getLobbyTypeFromSection() { return this.sections.getLobbyTypeFromSection; }
  get isNormalLobbySection() { return this.sections.isNormalLobbySection; }
  get joinLobbyType() { return this.sections.joinLobbyType; }
  get joinLobbyOfSection() { return this.sections.joinLobbyOfSection; }
  get leaveTransientLobby() { return this.sections.leaveTransientLobby; }
  get setSingleViewRoomId() { return this.sections.setSingleViewRoomId; }
  get clearSingleViewRoomId() { return this.sections.clearSingleViewRoomId; }
  get setSingleViewCasinoGameId() { return this.sections.setSingleViewCasinoGameId; }
  get clearSingleViewCasinoGameId() { return this.sections.clearSingleViewCasinoGameId; }

  // The lobby
  get updateLobbyState() { return this.lobbies.updateLobbyState; }
  get normalizeHomeLobbyTournament() { return this.lobbies.normalizeHomeLobbyTournament; }
  get mergeHomeLobbyTournaments() { return this.lobbies.mergeHomeLobbyTournaments; }
  get requestLobbyUpdate() { return this.lobbies.requestLobbyUpdate; }
  get addChatMessage() { return this.lobbies.addChatMessage; }
  get setChatHistory() { return this.lobbies.setChatHistory; }
  get sendChatMessage() { return this.lobbies.sendChatMessage; }
  get getLobbyRooms() { return this.lobbies.getLobbyRooms; }

  // Notices
  get setEnqueueSnackbar() { return this.notices.setEnqueueSnackbar; }
  get setCloseSnackbar() { return this.notices.setCloseSnackbar; }
  get closeSnackbar() { return this.notices.closeSnackbar; }
  get showNotification() { return this.notices.showNotification; }
  get updateWalletBalance() { return this.notices.updateWalletBalance; }
  get updateUserTickets() { return this.notices.updateUserTickets; }
  get updatePlayerConnectionStatus() { return this.notices.updatePlayerConnectionStatus; }
  get addRoomActivityMessage() { return this.notices.addRoomActivityMessage; }
  get handleBalanceUpdateFailed() { return this.notices.handleBalanceUpdateFailed; }
  get handleServerMessage() { return this.notices.handleServerMessage; }
  get warnAboutTable() { return this.notices.warnAboutTable; }

  // Joined tables
  get getRoomState() { return this.rooms.getRoomState; }
  get getJoinedRoomIds() { return this.rooms.getJoinedRoomIds; }
  get updateRoomState() { return this.rooms.updateRoomState; }
  get requestRoomState() { return this.rooms.requestRoomState; }
  get requestRoomStateForProtocolError() { return this.rooms.requestRoomStateForProtocolError; }
  get handleRoomStateUpdate() { return this.rooms.handleRoomStateUpdate; }
  get resetRoomProtocolConnectionGeneration() { return this.rooms.resetRoomProtocolConnectionGeneration; }
  get getProtocolCache() { return this.rooms.getProtocolCache; }
  get completeRoomSnapshotCommit() { return this.rooms.completeRoomSnapshotCommit; }
  get clearRoomProtocolMemory() { return this.rooms.clearRoomProtocolMemory; }
  get handleGameplayEvent() { return this.rooms.handleGameplayEvent; }
  get publishCommittedGameplayEvent() { return this.rooms.publishCommittedGameplayEvent; }
  get handleTableReaction() { return this.rooms.handleTableReaction; }
  get handleTableReactionRejected() { return this.rooms.handleTableReactionRejected; }
  get handlePlayerTurnRequest() { return this.rooms.handlePlayerTurnRequest; }
  get retireRoomTurnCommand() { return this.rooms.retireRoomTurnCommand; }
  get revokeDebugCardVisibility() { return this.rooms.revokeDebugCardVisibility; }

  // Joining and leaving
  get joinRoom() { return this.rooms.joinRoom; }
  get handleJoinNewRoom() { return this.rooms.handleJoinNewRoom; }
  get handleAlreadyInRoom() { return this.rooms.handleAlreadyInRoom; }
  get switchToRoomInMainView() { return this.rooms.switchToRoomInMainView; }
  get bringToMainView() { return this.rooms.bringToMainView; }
  get isPlayerDeciding() { return this.rooms.isPlayerDeciding; }
  get resolveTournamentGameIdForRoom() { return this.rooms.resolveTournamentGameIdForRoom; }
  get registerQuickJoinDetachedPresentation() { return this.rooms.registerQuickJoinDetachedPresentation; }
  get presentQuickJoinAssignment() { return this.rooms.presentQuickJoinAssignment; }
  get setDetachedRooms() { return this.rooms.setDetachedRooms; }
  get handleRoomJoinSuccessful() { return this.rooms.handleRoomJoinSuccessful; }
  get joinRoomFromServerRequest() { return this.rooms.joinRoomFromServerRequest; }
  get isPlayerInTournamentTable() { return this.rooms.isPlayerInTournamentTable; }
  get handleFirstRoomJoin() { return this.rooms.handleFirstRoomJoin; }
  get isExplicitRoomJoin() { return this.rooms.isExplicitRoomJoin; }
  get expectExplicitRoomJoin() { return this.rooms.expectExplicitRoomJoin; }
  get forgetExplicitRoomJoin() { return this.rooms.forgetExplicitRoomJoin; }
  get setQuickJoinAssignment() { return this.rooms.setQuickJoinAssignment; }
  get getQuickJoinAssignment() { return this.rooms.getQuickJoinAssignment; }
  get clearQuickJoinAssignments() { return this.rooms.clearQuickJoinAssignments; }
  get rejoinTables() { return this.rooms.rejoinTables; }
  get expectTournamentResult() { return this.rooms.expectTournamentResult; }
  get handleRejoinRefusal() { return this.rooms.handleRejoinRefusal; }
  get requestLeaveRoom() { return this.rooms.requestLeaveRoom; }
  get removeJoinedRoom() { return this.rooms.removeJoinedRoom; }
  get removeLeftRoom() { return this.rooms.removeLeftRoom; }
  get handleRejoinFailed() { return this.rooms.handleRejoinFailed; }

  // Seats
  get requestSitOptions() { return this.rooms.requestSitOptions; }
  get requestSit() { return this.rooms.requestSit; }
  get requestSitOnRoom() { return this.rooms.requestSitOnRoom; }
  get requestStandFromRoom() { return this.rooms.requestStandFromRoom; }
  get requestSitBackIn() { return this.rooms.requestSitBackIn; }
  get requestBalanceOptions() { return this.rooms.requestBalanceOptions; }
  get handleSitOptionsResponse() { return this.rooms.handleSitOptionsResponse; }
  get handlePostOrWaitOptions() { return this.rooms.handlePostOrWaitOptions; }
  get handleBalanceWarning() { return this.rooms.handleBalanceWarning; }
  get handleBalanceOptionsResponse() { return this.rooms.handleBalanceOptionsResponse; }
  get handleSitOnRoomSuccessful() { return this.rooms.handleSitOnRoomSuccessful; }
  get handleSitOnRoomFailedNoMoney() { return this.rooms.handleSitOnRoomFailedNoMoney; }

  // Turns
  get sendAction() { return this.rooms.sendAction; }
  get requestSetAutoAction() { return this.rooms.requestSetAutoAction; }
  get requestCancelAutoAction() { return this.rooms.requestCancelAutoAction; }
  get handleAutoActionUpdated() { return this.rooms.handleAutoActionUpdated; }
  get handleAutoActionCancelled() { return this.rooms.handleAutoActionCancelled; }
  get handleAutoActionRejected() { return this.rooms.handleAutoActionRejected; }
  get requestSendTableReaction() { return this.rooms.requestSendTableReaction; }
  get handleShowCardsOption() { return this.rooms.handleShowCardsOption; }
  get requestShowCardsOption() { return this.rooms.requestShowCardsOption; }

  // Table preferences
  get requestTopUpNextHand() { return this.rooms.requestTopUpNextHand; }
  get requestTopUpAlways() { return this.rooms.requestTopUpAlways; }
  get requestCancelTopUp() { return this.rooms.requestCancelTopUp; }
  get requestSitOutNextHand() { return this.rooms.requestSitOutNextHand; }
  get requestCancelSitOutNextHand() { return this.rooms.requestCancelSitOutNextHand; }
  get requestSitOutNextBb() { return this.rooms.requestSitOutNextBb; }
  get requestCancelSitOutNextBb() { return this.rooms.requestCancelSitOutNextBb; }
  get sendTablePreferenceRequest() { return this.rooms.sendTablePreferenceRequest; }
  get handleTablePreferenceResult() { return this.rooms.handleTablePreferenceResult; }
  get clearPendingTablePreferenceRequests() { return this.rooms.clearPendingTablePreferenceRequests; }

  // Cash seats
  get beginCashSession() { return this.cash.beginCashSession; }
  get resumeCashSession() { return this.cash.resumeCashSession; }
  get suspendCashSession() { return this.cash.suspendCashSession; }
  get endCashSession() { return this.cash.endCashSession; }
  get endCashQuotes() { return this.cash.endCashQuotes; }
  get submitApprovedSit() { return this.cash.submitApprovedSit; }
  get handleCashRecoverySnapshot() { return this.cash.handleCashRecoverySnapshot; }
  get maintainCashRecovery() { return this.cash.maintainCashRecovery; }
  get getCashRecoveryMessage() { return this.cash.getCashRecoveryMessage; }
  get requestDurableCashRecovery() { return this.cash.requestDurableCashRecovery; }
  get sendBalanceUpdate() { return this.cash.sendBalanceUpdate; }
  get handleCashReloadResult() { return this.cash.handleCashReloadResult; }
  get requestCashReloadStatus() { return this.cash.requestCashReloadStatus; }
  get syncCashReloadState() { return this.cash.syncCashReloadState; }
  get observeCashReloadSnapshot() { return this.cash.observeCashReloadSnapshot; }
  get normalizeCashReloadMarker() { return this.cash.normalizeCashReloadMarker; }
  get requestCashReloadObservationStatus() { return this.cash.requestCashReloadObservationStatus; }
  get handleReloadObservationResolved() { return this.cash.handleReloadObservationResolved; }
  get getCashReloadPlayers() { return this.cash.getCashReloadPlayers; }
  get getCashReloadParticipation() { return this.cash.getCashReloadParticipation; }
  get getCashReloadObservationContext() { return this.cash.getCashReloadObservationContext; }
  get hasUnresolvedCashReload() { return this.cash.hasUnresolvedCashReload; }
  get isQuickJoinRoom() { return this.cash.isQuickJoinRoom; }
  get hasUnresolvedOwnedAdmission() { return this.cash.hasUnresolvedOwnedAdmission; }
  get isCashFundingBlocked() { return this.cash.isCashFundingBlocked; }
  get isCashQuickJoinFundingBlocked() { return this.cash.isCashQuickJoinFundingBlocked; }
  get hasPendingCashSeat() { return this.cash.hasPendingCashSeat; }
  get hasSnapshotViewerSeat() { return this.cash.hasSnapshotViewerSeat; }
  get getPublishedCashRoom() { return this.cash.getPublishedCashRoom; }
  get isCashAdmissionUnresolved() { return this.cash.isCashAdmissionUnresolved; }
  get shouldIgnoreExitedQuickJoinHydration() { return this.cash.shouldIgnoreExitedQuickJoinHydration; }
  get reconcileCashRoomClassification() { return this.cash.reconcileCashRoomClassification; }
  get observeQuickJoinRosterRecovery() { return this.cash.observeQuickJoinRosterRecovery; }
  get cashQuickJoinQuoteController() { return this.cash.cashQuickJoinQuoteController; }
  get quickJoin() { return this.cash.quickJoin; }
  get cancelQuickJoin() { return this.cash.cancelQuickJoin; }
  get dismissQuickJoinReentry() { return this.cash.dismissQuickJoinReentry; }
  get getDurableCashApprovalScope() { return this.cash.getDurableCashApprovalScope; }
  get handleQuickJoinQuoteResult() { return this.cash.handleQuickJoinQuoteResult; }
  get handleQuickJoinUpdate() { return this.cash.handleQuickJoinUpdate; }
  get handleQuickJoinSnapshot() { return this.cash.handleQuickJoinSnapshot; }
  get handleQuickJoinSitFailure() { return this.cash.handleQuickJoinSitFailure; }
  get reconcileQuickJoinRoomLeave() { return this.cash.reconcileQuickJoinRoomLeave; }
  get isCurrentQuickJoinLeaveAcknowledgement() { return this.cash.isCurrentQuickJoinLeaveAcknowledgement; }
  get requestQuickJoinStatus() { return this.cash.requestQuickJoinStatus; }
  get focusQuickJoinRoom() { return this.cash.focusQuickJoinRoom; }
  get getQuickJoinParticipation() { return this.cash.getQuickJoinParticipation; }
  get getQuickJoinPoolTerms() { return this.cash.getQuickJoinPoolTerms; }
  get observeRecoveryAssignment() { return this.cash.observeRecoveryAssignment; }
  get beginRoomLeave() { return this.cash.beginRoomLeave; }
  get isReentryOfferActionable() { return this.cash.isReentryOfferActionable; }
  get markRejectedReentryRoomClosed() { return this.cash.markRejectedReentryRoomClosed; }
  get forgetCashRoom() { return this.cash.forgetCashRoom; }

  // Tournaments
  get guardTournamentIntent() { return this.tournaments.guardTournamentIntent; }
  get sendWithTournamentAccess() { return this.tournaments.sendWithTournamentAccess; }
  get tournamentAccess() { return this.tournaments.tournamentAccess; }
  get captureTournamentAccessSession() { return this.tournaments.captureTournamentAccessSession; }
  get cancelTournamentAccessUiIntent() { return this.tournaments.cancelTournamentAccessUiIntent; }
  get reportTournamentAccessFailure() { return this.tournaments.reportTournamentAccessFailure; }
  get invalidateTournamentAccessUiIntents() { return this.tournaments.invalidateTournamentAccessUiIntents; }
  get clearTournamentAccessRuntime() { return this.tournaments.clearTournamentAccessRuntime; }
  get resetTournamentAccessConnection() { return this.tournaments.resetTournamentAccessConnection; }
  get handleTournamentAccessRequired() { return this.tournaments.handleTournamentAccessRequired; }
  get handleTournamentAccessProtocolResult() { return this.tournaments.handleTournamentAccessProtocolResult; }
  get isProtectedTournamentRoomFrameDenied() { return this.tournaments.isProtectedTournamentRoomFrameDenied; }
  get rememberExplicitRoomAccessDenial() { return this.tournaments.rememberExplicitRoomAccessDenial; }
  get getTournamentGameIdFromRoomPayload() { return this.tournaments.getTournamentGameIdFromRoomPayload; }
  get getTournamentAccessForStorage() { return this.tournaments.getTournamentAccessForStorage; }
  get setTournamentAccessAuthority() { return this.tournaments.setTournamentAccessAuthority; }
  get rememberTournamentDenial() { return this.tournaments.rememberTournamentDenial; }
  get purgeNewExplicitTournamentDenials() { return this.tournaments.purgeNewExplicitTournamentDenials; }
  get filterTournamentRoomsForAccess() { return this.tournaments.filterTournamentRoomsForAccess; }
  get redactProtectedTournament() { return this.tournaments.redactProtectedTournament; }
  get clearProtectedTournamentData() { return this.tournaments.clearProtectedTournamentData; }
  get signUpForTournament() { return this.tournaments.signUpForTournament; }
  get unsignFromTournament() { return this.tournaments.unsignFromTournament; }
  get registerForTournamentWithTicket() { return this.tournaments.registerForTournamentWithTicket; }
  get requestTournamentAddonGetOffer() { return this.tournaments.requestTournamentAddonGetOffer; }
  get sendTournamentRebuyAccept() { return this.tournaments.sendTournamentRebuyAccept; }
  get sendTournamentRebuyDecline() { return this.tournaments.sendTournamentRebuyDecline; }
  get sendTournamentAddonAccept() { return this.tournaments.sendTournamentAddonAccept; }
  get sendTournamentAddonDecline() { return this.tournaments.sendTournamentAddonDecline; }
  get attachRebuyOfferToTournamentRoom() { return this.tournaments.attachRebuyOfferToTournamentRoom; }
  get attachAddonOfferToTournamentRoom() { return this.tournaments.attachAddonOfferToTournamentRoom; }
  get handleTournamentRebuyResult() { return this.tournaments.handleTournamentRebuyResult; }
  get handleTournamentAddonResult() { return this.tournaments.handleTournamentAddonResult; }
  get handleTournamentError() { return this.tournaments.handleTournamentError; }
  get handleTournamentPlayerUnregistered() { return this.tournaments.handleTournamentPlayerUnregistered; }
  get notifyTournamentStarted() { return this.tournaments.notifyTournamentStarted; }
  get notifyTournamentEnded() { return this.tournaments.notifyTournamentEnded; }
  get handleTournamentEliminationStatus() { return this.tournaments.handleTournamentEliminationStatus; }
  get handleTournamentTableMove() { return this.tournaments.handleTournamentTableMove; }
  get moveToWatchedTable() { return this.tournaments.moveToWatchedTable; }
  get setGameId() { return this.tournaments.setGameId; }
  get updateLobbyTournamentRankingsState() { return this.tournaments.updateLobbyTournamentRankingsState; }
  get refreshTournamentSchedule() { return this.tournaments.refreshTournamentSchedule; }

  // Avatars
  get uploadAvatar() { return this.avatars.uploadAvatar; }
  get getCachedAvatarCatalog() { return this.avatars.getCachedAvatarCatalog; }
  get requestAvatarCatalog() { return this.avatars.requestAvatarCatalog; }
  get refreshAvatarCatalog() { return this.avatars.refreshAvatarCatalog; }
  get selectPredefinedAvatar() { return this.avatars.selectPredefinedAvatar; }
  get handleAvatarCatalog() { return this.avatars.handleAvatarCatalog; }
  get handleAvatarCatalogFailed() { return this.avatars.handleAvatarCatalogFailed; }
  get handleAvatarUpdate() { return this.avatars.handleAvatarUpdate; }
  get handleAvatarUpdateFailed() { return this.avatars.handleAvatarUpdateFailed; }
  get resetAvatarCatalogProtocol() { return this.avatars.resetAvatarCatalogProtocol; }

  // Casino games
  get reserveCasinoGameWindow() { return this.casino.reserveCasinoGameWindow; }
  get openCasinoGameSession() { return this.casino.openCasinoGameSession; }
  get closeCasinoGameSession() { return this.casino.closeCasinoGameSession; }
}
