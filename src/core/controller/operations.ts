import type { AvatarCatalog } from '../../protocol/avatars';
import type { GameplayEvent } from '../../protocol/gameplay';
import type { LobbyKind, LobbyRoom } from '../../protocol/lobby';
import type { IJoinedRoomState, RoomPatch } from '../model/IJoinedRoomState';
import type {
  AutoActionIntent,
  RoomPlayer,
  RoomServerState,
  TablePreferenceCommand,
  TurnCommand,
} from '../../protocol/room';
import type { TournamentRecord } from '../../protocol/tournament';
import type { PokerUserSettings } from '../../protocol/user';
import type { JsonRecord } from '../../protocol/values';
import type { CasinoGameSession, SignInRefusal, TakeoverAnswer, UserState } from '../model/AppState';
import type { CashReloadObservationContext, QuickJoinParticipation } from '../model/cashState';
import type { QuickJoinQuotes } from '../model/quickJoinQuotes';
import type { SentRequest } from '../names/SentRequests';
import type { PoolTable } from '../rooms/quickJoinPool';
import type { TableState } from '../rooms/tableState';
import type {
  TournamentAccessKeeper,
  TournamentAccessProtocolResult,
  TournamentAccessRequest,
  TournamentDenial,
} from './tournamentAccess';

/**
 * Every operation of the client's one controller, under the names by which screens, the message router, other
 * windows and outside checks call it. Data that comes from the server enters as `unknown`.
 *
 * The classes that do what an interface lists implement it, some only a part of it: so an editor's "go to
 * implementation" leads from an operation to what it does.
 */
export interface ControllerOperations
  extends
    SessionOperations,
    UserSettingsOperations,
    LoginConflictOperations,
    SectionOperations,
    LobbyOperations,
    NoticeOperations,
    PushedFactOperations,
    RoomRecordOperations,
    RoomProtocolOperations,
    SnapshotOperations,
    GameplayEventOperations,
    TableReactionOperations,
    PlayerTurnOperations,
    DebugCardOperations,
    JoiningOperations,
    RejoiningOperations,
    LeavingOperations,
    SeatOperations,
    TurnOperations,
    TablePreferenceOperations,
    CashOperations,
    TournamentOperations,
    AvatarOperations,
    CasinoOperations {}

export type NotificationVariant = 'default' | 'info' | 'success' | 'warning' | 'error';

export interface NotificationOptions {
  variant?: NotificationVariant;
  /** Milliseconds; absent: the queue's own duration; null: until closed. */
  autoHideDuration?: number | null;
  persist?: boolean;
  preventDuplicate?: boolean;
  key?: string;
  /** Address of a small picture that replaces the variant's icon. */
  vlmIcon?: string;
}

/** Something that the player should know. Which of his windows say it, `tell` decides alone. */
export interface Notice extends NotificationOptions {
  message: string;
  /** The table that it is about. */
  roomId?: string | null;
  /** Only who looks at that table needs to know, as long as it is there. */
  scope?: 'room';
  /**
   * An ordinary notice comes only as often as he wants to see any. One that he waits for, or must not miss, is important
   * and always comes. An urgent one reaches him wherever he may look, but at its table, which shows by itself what it is
   * about. A blocking one is a dialog that he has to close.
   */
  urgency?: 'important' | 'urgent' | 'blocking';
  /** The table goes right after it: its window says why before it closes. */
  isLastWord?: boolean;
  /** One of `notificationKinds`. Left out, the variant says how it looks. */
  type?: string;
}

export type EnqueueSnackbar = (message: string, options?: NotificationOptions) => string | number | undefined;
export type CloseSnackbar = (key?: string | number) => void;

export interface NoticeOperations {
  setEnqueueSnackbar(enqueue: EnqueueSnackbar): void;
  setCloseSnackbar(close: CloseSnackbar): void;
  /** Takes the notice of this key away; without one, all. */
  closeSnackbar: CloseSnackbar;
  /** Whoever has something to say to the player says it here. */
  tell(notice: Notice): void;
  /** The gate to the main window. A forced notice passes the throttle without moving it. */
  showNotification(message: string, options?: NotificationOptions, force?: boolean): void;
  handleServerMessage(data: unknown): void;
  /** The player has closed the window in which the table would say what it has to: now the main one does. */
  speakForTable(roomId: string): void;
}

/** The small facts that the server pushes beside the play. */
export interface PushedFactOperations {
  updateWalletBalance(data: unknown): void;
  updateUserTickets(tickets: unknown): void;
  updatePlayerConnectionStatus(data: unknown): void;
  addRoomActivityMessage(data: unknown): void;
  handleBalanceUpdateFailed(data: unknown): void;
}

/** What a sign-in lays over the user: the server's fields, and where the view goes. */
export type UserUpdate = Partial<UserState> & { id?: string; authenticated?: boolean };

export interface SessionOperations {
  login(username: string, password: string): void;
  logout(): void;
  setUserState(update: UserUpdate): void;
  setConnected(connected: boolean): void;
  resetState(): void;
  rejoinSubscriptionsAfterAuth(userId?: string): void;
  setUserLoginCredentialError(hasError: boolean, refusal?: SignInRefusal | null): void;
  setForcedLogoutMaxClients(forced: boolean): void;
  setUserConnectedCount(count: number): void;
  isAuthenticated(): boolean;
  toggleProfileModal(): void;
  /** Whether a table may take what the server shows of the others' cards. */
  acceptsDebugCards(): boolean;
}

export interface UserSettingsOperations {
  updateUserSettings(changes: Partial<PokerUserSettings>): void;
  updateUserSettingsSilent(changes: Partial<PokerUserSettings>): void;
  handleUserSettingsUpdated(data: unknown): void;
  handleUserSettingsUpdateFailed(data: unknown): void;
}

export interface LoginConflictOperations {
  handleLoginConflict(data: unknown): void;
  handleLoginTakeoverCancelled(data: unknown): void;
  handleLoginConflictExpired(data: unknown): void;
  confirmLoginTakeover(conflictId: string): void;
  cancelLoginTakeover(conflictId: string): void;
  hasActiveLoginConflict(): boolean;
  /** Reserves the one answer to a conflict. False when it has been given, or is not this conflict's to give. */
  claimLoginTakeoverSubmission(conflictId: string, action: TakeoverAnswer): boolean;
  clearLoginConflictRuntime(): void;
}

export interface SectionOperations {
  setSection(value: string): void;
  switchToLobby(): void;
  getCurrentSection(): string;
  isUserInSection(section: string): boolean;
  getSingleViewRoomId(): string | null;
  getLobbyTypeFromSection(section: string): LobbyKind | null;
  isNormalLobbySection(section: string): boolean;
  joinLobbyType(kind: LobbyKind): void;
  joinLobbyOfSection(): void;
  leaveTransientLobby(kind: LobbyKind | null): void;
  setSingleViewRoomId(roomId: string | null, afterwards?: () => void): void;
  clearSingleViewRoomId(): void;
  setSingleViewCasinoGameId(sessionId: string | null, afterwards?: () => void): void;
  clearSingleViewCasinoGameId(): void;
}

export interface LobbyOperations {
  getLobbyRooms(): LobbyRoom[];
  updateLobbyState(payload: unknown): void;
  /** A tournament of the home screen with all its lists; locked where its password keeps the player out. */
  normalizeHomeLobbyTournament(record: object, isUserRegistered: boolean): TournamentRecord;
  /** A tournament for which the player has registered is not listed once more as upcoming. */
  mergeHomeLobbyTournaments(registered?: TournamentRecord[], upcoming?: TournamentRecord[]): TournamentRecord[];
  requestLobbyUpdate(): void;
  addChatMessage(message: string, user: string): void;
  setChatHistory(data: unknown): void;
  sendChatMessage(text: string): void;
}

/** The parsed form of a table snapshot. */
export interface RoomProtocolSnapshot {
  roomId: string;
  gameId: string;
  handId: string;
  stateVersion: number;
  seq: number;
  lastAppliedGameplaySequence?: number;
  serverTime?: string;
  state: TableState;
}

/** The snapshot that a record shows. */
export type SnapshotMark = Pick<IJoinedRoomState, 'roomId' | 'gameId' | 'handId' | 'stateVersion' | 'snapshotSeq'>;

/** The controller's memory of one table's protocol, since the last snapshot that named its hand. */
export interface RoomProtocolCache {
  roomId: string;
  gameId: string;
  handId: string;
  stateVersion: number;
  lastSnapshotSeq: number;
  lastGameplayEventSequence: number;
  lastAppliedGameplaySequence?: number;
  seenGameplayEventIds: string[];
  playerIds: Set<string>;
  viewerId: string;
  viewerSeatIndex?: number;
  viewerCashParticipationId?: string;
  latestPlayerTurnVersion?: number;
  retiredTurnCommands?: string[];
}

export interface RoomRecordOperations {
  getRoomState(roomId: string): IJoinedRoomState | undefined;
  getJoinedRoomIds(): string[];
  updateRoomState(patch: { roomId: string; state: RoomPatch }): void;
}

export interface RoomProtocolOperations {
  requestRoomState(roomId: string): void;
  requestRoomStateForProtocolError(roomId: string | null, reason: string, payload?: unknown): void;
  resetRoomProtocolConnectionGeneration(): void;
  /** False: the joined tables may have gone on unseen. True: the link has brought whatever they did. */
  confirmTables(isConfirmed: boolean): void;
  getProtocolCache(roomId: string): RoomProtocolCache | null;
  /** Says that the views have drawn this record, so that the events waiting behind its snapshot may go out. */
  completeRoomSnapshotCommit(room: SnapshotMark): void;
}

export interface SnapshotOperations {
  handleRoomStateUpdate(frame: unknown): void;
  handleRoomJoinSuccessful(frame: unknown): void;
  joinRoomFromServerRequest(frame: unknown): void;
  isPlayerInTournamentTable(): boolean;
  /** Adds the table that the server has seated the player at; `state` is a whole table in one flat record. */
  handleFirstRoomJoin(state: JsonRecord, isTournament: boolean): void;
}

export interface GameplayEventOperations {
  handleGameplayEvent(frame: unknown): void;
  publishCommittedGameplayEvent(event: GameplayEvent): boolean;
}

export interface TableReactionOperations {
  handleTableReaction(frame: unknown): void;
  handleTableReactionRejected(frame: unknown): void;
}

export interface PlayerTurnOperations {
  handlePlayerTurnRequest(frame: unknown): void;
  retireRoomTurnCommand(roomId: string, command: TurnCommand | null | undefined): void;
}

export interface DebugCardOperations {
  revokeDebugCardVisibility(): void;
}

export interface JoiningOperations {
  /** `requestWindow`: where the player clicked; `tournamentGameId`: of a tournament's table. */
  joinRoom(roomId: string, seatIndex?: number | null, requestWindow?: Window | null, tournamentGameId?: string): void;
  handleJoinNewRoom(roomId: string, seatIndex?: number | null, requestId?: string): void;
  handleAlreadyInRoom(roomId: string, seatIndex?: number | null, requestWindow?: Window | null): void;
  switchToRoomInMainView(roomId: string, seatIndex?: number | null): void;
  /**
   * For a table that comes by itself and has no window of its own. While the one in front waits for the player, it only
   * stands in the room bar.
   */
  bringToMainView(roomId: string): void;
  /** Whether the table in the main view waits for him. */
  isPlayerDeciding(exceptAtRoomId?: string): boolean;
  resolveTournamentGameIdForRoom(roomId: string): string | null;
  /** Returns what unregisters the callback again. */
  registerQuickJoinDetachedPresentation(isShownDetached: (roomId: string) => boolean): () => void;
  presentQuickJoinAssignment(roomId: string): void;
  setDetachedRooms(rooms: ReadonlyMap<string, boolean>): void;

  /** Whether the player has asked for this table and the answer is still to come. */
  isExplicitRoomJoin(roomId: string): boolean;
  expectExplicitRoomJoin(roomId: string): void;
  forgetExplicitRoomJoin(roomId: string): void;
  /** The player is signed in again: the tables whose windows still wait are asked for once more. */
  repeatInterruptedJoins(): void;
  /** `focus`: bring the table to the front as soon as it has a record. */
  setQuickJoinAssignment(roomId: string, assignment: { requestId: string; focus: boolean }): void;
  getQuickJoinAssignment(roomId: string): { requestId: string; focus: boolean } | undefined;
}

export interface RejoiningOperations {
  /** A lost link is back. */
  rejoinTables(): void;
  /** The server may have put the player out of a table to which he has come back. */
  rejoinTable(roomId: string): void;
  /** False when the table isn't joined. */
  handleRejoinRefusal(answer: unknown): boolean;
  handleRejoinFailed(data: unknown): void;
}

export interface LeavingOperations {
  requestLeaveRoom(roomId: string): void;
  removeJoinedRoom(roomId: string): void;
  /** Removes a table that the player is out of, and leaves its view if it is shown. */
  removeLeftRoom(roomId: string): void;
}

export interface SeatOperations {
  requestSitOptions(roomId: string, seatIndex: number): void;
  requestSit(roomId: string, seatIndex: number, buyInAmount: number, postOrWaitChoice?: 'post' | 'wait'): void;
  requestSitOnRoom(roomId: string, seatIndex: number, buyInAmount: number): void;
  requestStandFromRoom(roomId: string): void;
  requestSitBackIn(roomId: string): void;
  requestBalanceOptions(roomId: string, userId: string): void;
  handleSitOptionsResponse(data: unknown): void;
  handlePostOrWaitOptions(data: unknown): void;
  handleBalanceWarning(data: unknown): void;
  handleBalanceOptionsResponse(roomId: string, options: unknown): void;
  handleSitOnRoomSuccessful(data: unknown): void;
  handleSitOnRoomFailedNoMoney(data: unknown): void;
}

export interface TurnOperations {
  sendAction(roomId: string, type: string, amount: number, userId: string): void;
  requestSetAutoAction(roomId: string, intent: AutoActionIntent, maxCallAmount?: number): void;
  requestCancelAutoAction(roomId: string): void;
  handleAutoActionUpdated(data: unknown): void;
  handleAutoActionCancelled(data: unknown): void;
  handleAutoActionRejected(data: unknown): void;
  requestSendTableReaction(roomId: string, targetUserId: string, reactionId: string): void;
  handleShowCardsOption(data: unknown): void;
  requestShowCardsOption(roomId: string, cards: string[]): void;
}

export interface TablePreferenceOperations {
  requestTopUpNextHand(roomId: string): void;
  requestTopUpAlways(roomId: string): void;
  requestCancelTopUp(roomId: string): void;
  requestSitOutNextHand(roomId: string): void;
  requestCancelSitOutNextHand(roomId: string): void;
  requestSitOutNextBb(roomId: string): void;
  requestCancelSitOutNextBb(roomId: string): void;
  sendTablePreferenceRequest(roomId: string, command: TablePreferenceCommand): void;
  handleTablePreferenceResult(data: unknown): void;
  clearPendingTablePreferenceRequests(roomId?: string): void;
}

/** All that the joined tables ask of money, and tell it: the `money` of the controller's context. */
export interface TableMoney {
  // His seats

  isCashFundingBlocked(roomId: string): boolean;
  hasPendingCashSeat(roomId: string): boolean;
  /** False when nothing was sent. */
  submitApprovedSit(
    roomId: string,
    seatIndex: number,
    buyInAmount: number,
    postOrWaitChoice?: 'post' | 'wait',
    direct?: boolean,
  ): boolean;
  /** The server says that the seat is the player's, now or with the next hand. */
  noteSeatConfirmed(answer: unknown): void;
  /** He stands up, or leaves a table at which no seat is his yet: whatever he has asked for there, he gives back. */
  noteSeatForgone(roomId: string): void;
  requestDurableCashRecovery(roomId?: string): void;

  // Snapshots

  shouldIgnoreExitedQuickJoinHydration(roomId: string | null | undefined): boolean;
  hasSnapshotViewerSeat(holder: { state?: RoomServerState }): boolean;
  isCashAdmissionUnresolved(snapshot: RoomProtocolSnapshot, frame?: unknown): boolean;
  hasUnresolvedCashReload(roomId: string): boolean;
  observeQuickJoinRosterRecovery(snapshot: RoomProtocolSnapshot, requestId?: string | null, frame?: unknown): void;
  /** Checks the cash fields of a snapshot, and follows what they reveal. */
  observeCashReloadSnapshot(roomId: string, state: TableState): TableState;
  /** The table's players, without the mark of a top-up that is known to be settled. */
  normalizeCashReloadMarker(
    roomId: string,
    state: TableState,
    record?: IJoinedRoomState,
    isTrusted?: boolean,
  ): RoomPlayer[];

  // Pools' tables

  isQuickJoinRoom(roomId: string | null | undefined): boolean;
  getPublishedCashRoom(roomId: string): LobbyRoom | undefined;
  /** What a pool's tables have in common: stakes, limits, currency. */
  getQuickJoinPoolTerms(quickJoinGroupId: string): LobbyRoom | undefined;
  /** The quick join that owns the player's seat at a table. */
  getQuickJoinParticipation(roomId: string): QuickJoinParticipation | undefined;
  requestQuickJoinStatus(requestId?: string, quickJoinGroupId?: string, userInitiated?: boolean): void;
  /** Journals the wish to leave a pool's table. Null when it can't be journalled: then nothing may be sent. */
  beginRoomLeave(roomId: string): string | null;
  /**
   * A pool wanted more money than the player brought, so he was never seated at this table. Undefined when that isn't so;
   * false when his leaving can't be journalled: then nothing may be sent.
   */
  closeRefusedReentry(room: IJoinedRoomState): boolean | undefined;
}

/** Cash seats, reloads and their recovery: money that must neither vanish nor move twice. */
export interface CashOperations extends TableMoney {
  /** A new socket has a confirmed session. Comes before lobby and tables are joined again. */
  beginCashSession(accountId: string): void;
  /** Lobby and tables have been asked for: now the stores may ask how the account's money stands. */
  resumeCashSession(accountId: string): void;
  /** The quotes of a quick join belong to one account on one link. */
  endCashQuotes(): void;

  /** The server says that the player has left the table, or a seat there. `since`: what he has asked for after that. */
  noteSeatLeft(roomId: string | undefined, since: readonly SentRequest[]): void;
  handleCashRecoverySnapshot(data: unknown): void;
  maintainCashRecovery(): void;
  getCashRecoveryMessage(): string | null;

  sendBalanceUpdate(roomId: string, userId: string, amount: number): void;
  handleCashReloadResult(data: unknown): void;
  noteCashReloadRefusal(roomId: string, reason?: string): void;
  requestCashReloadStatus(roomId?: string, accountId?: string): void;
  requestCashReloadObservationStatus(roomId?: string, accountId?: string): void;
  /** `observation`: the store of quick joins says that a seat was left with every top-up settled. */
  handleReloadObservationResolved(observation: unknown): void;
  syncCashReloadState(accountId?: string, skippedRoomId?: string): void;
  getCashReloadPlayers(roomId: string, state: TableState, record?: IJoinedRoomState, isTrusted?: boolean): RoomPlayer[];
  /** Names the player's stay at the table, so that the top-ups of two stays are kept apart. */
  getCashReloadParticipation(roomId: string, state?: TableState): string;
  getCashReloadObservationContext(
    roomId: string,
    state: TableState | undefined,
    participationId: string,
  ): CashReloadObservationContext | undefined;

  /** The seat that a quick join has found for the player is not his yet. */
  hasUnresolvedOwnedAdmission(roomId: string): boolean;
  isCashQuickJoinFundingBlocked(): boolean;
  reconcileCashRoomClassification(rooms: LobbyRoom[]): void;

  /** The entry terms of pools. Null in a client without quick joins. */
  readonly cashQuickJoinQuoteController: QuickJoinQuotes | null;
  /** False when nothing was sent. */
  quickJoin(table: PoolTable, amount: number, options: { quoteQueryId: string }): boolean;
  cancelQuickJoin(requestId: string, quickJoinGroupId: string): void;
  /** Declines the offer to come back for a higher buy-in. False when that could not be done. */
  dismissQuickJoinReentry(requestId: string, quickJoinGroupId: string): boolean;
  /** Under which server and account a request may be repeated. Null while that isn't known. */
  getDurableCashApprovalScope(): string | null;
  handleQuickJoinQuoteResult(data: unknown): void;
  handleQuickJoinUpdate(data: unknown): void;
  handleQuickJoinSnapshot(data: unknown): void;
  /** True when nothing else is to be shown: it belonged to a quick join, or the player has heard of it already. */
  handleQuickJoinSitFailure(data: unknown): boolean;
  reconcileQuickJoinRoomLeave(data: unknown): boolean;
  isCurrentQuickJoinLeaveAcknowledgement(data: unknown): boolean;
  /** The server has heard that the player leaves, and lets him go after the hand. */
  noteDeferredRoomLeave(data: unknown): void;
  focusQuickJoinRoom(roomId: string): void;
}

export interface TournamentOperations {
  /**
   * Runs `action` once the tournament is open to the player. The answer is the request's id, or null when it was
   * refused at once; `cancel` runs when nothing comes of it.
   */
  guardTournamentIntent(request: TournamentAccessRequest, action: () => void, cancel?: () => void): string | null;
  /** The same for a message to the server, which bears the request's id. It may be sent again after a challenge. */
  sendWithTournamentAccess(
    request: TournamentAccessRequest,
    send: (requestId: string) => void,
    cancel?: () => void,
  ): string | null;
  /** Null in a client that cannot ask for passwords. */
  readonly tournamentAccess: TournamentAccessKeeper | null;
  /** What it returns says whether the player, his session and the link are still the same. */
  captureTournamentAccessSession(): () => boolean;
  cancelTournamentAccessUiIntent(requestId: string, gameId: string): void;
  reportTournamentAccessFailure(gameId: string, message: string): void;
  /** Of one table or tournament, else all. */
  invalidateTournamentAccessUiIntents(roomId?: string, gameId?: string): void;
  clearTournamentAccessRuntime(): void;
  resetTournamentAccessConnection(): void;
  handleTournamentAccessRequired(data: unknown): void;
  handleTournamentAccessProtocolResult(event: string, data: unknown): TournamentAccessProtocolResult;

  isProtectedTournamentRoomFrameDenied(frame: unknown): boolean;
  rememberExplicitRoomAccessDenial(gameId: string | null, frame: unknown): void;
  getTournamentGameIdFromRoomPayload(frame: unknown): string | null;
  /** Undefined while nobody knows whether the player may see the tournament. */
  getTournamentAccessForStorage(gameId: string | null): boolean | undefined;
  setTournamentAccessAuthority(gameId: string, isGranted: boolean): void;
  rememberTournamentDenial(gameId: string, roomIds: string[]): void;
  purgeNewExplicitTournamentDenials(records: object[]): void;
  filterTournamentRoomsForAccess(rooms: LobbyRoom[]): LobbyRoom[];
  /** The record without what only players with access may see. */
  redactProtectedTournament(tournament: TournamentRecord, isPasswordProtected?: boolean): TournamentRecord;
  /**
   * Takes everything that only players with access may see out of the client. Until the denial is confirmed, whoever
   * sits at one of its tables keeps the table.
   */
  clearProtectedTournamentData(gameId: string, denial: TournamentDenial): void;

  signUpForTournament(gameId: string): void;
  unsignFromTournament(gameId: string): void;
  registerForTournamentWithTicket(gameId: string, ticketId: string): void;
  /** The player is signed in again: the server is asked what has become of the places whose answer got lost. */
  askForInterruptedRegistrations(): void;
  requestTournamentAddonGetOffer(gameId: string): void;
  sendTournamentRebuyAccept(gameId: string): void;
  sendTournamentRebuyDecline(gameId: string): void;
  sendTournamentAddonAccept(gameId: string): void;
  sendTournamentAddonDecline(gameId: string): void;

  attachRebuyOfferToTournamentRoom(data: unknown): void;
  attachAddonOfferToTournamentRoom(data: unknown): void;
  handleTournamentRebuyResult(data: unknown): void;
  handleTournamentAddonResult(data: unknown): void;
  handleTournamentError(data: unknown): void;
  handleTournamentPlayerUnregistered(data: unknown): void;
  notifyTournamentStarted(data: unknown): void;
  notifyTournamentEnded(data: unknown): void;
  handleTournamentEliminationStatus(data: unknown): void;
  /** A notice of the server is about to tell him his place. False when he knows it from his table. */
  noteTournamentPlace(tournament: string, position: number | null): boolean;
  /** He is in again, and his next place is news. */
  forgetTournamentPlace(tournament: string): void;
  handleTournamentTableMove(state: unknown): void;
  /** Both tables are joined; the player was watching the second. */
  moveToWatchedTable(fromRoomId: string, toRoomId: string): void;
  setGameId(data: unknown): void;
  updateLobbyTournamentRankingsState(payload: unknown): void;
  /** Makes every list of the schedule load again, also those in other windows. */
  refreshTournamentSchedule(): void;
}

export interface AvatarOperations {
  uploadAvatar(file: File): Promise<void>;
  getCachedAvatarCatalog(): AvatarCatalog | null;
  requestAvatarCatalog(): Promise<AvatarCatalog>;
  refreshAvatarCatalog(): Promise<AvatarCatalog>;
  selectPredefinedAvatar(avatarId: string): Promise<void>;
  handleAvatarCatalog(data: unknown): void;
  handleAvatarCatalogFailed(data: unknown): void;
  handleAvatarUpdate(data: unknown): void;
  handleAvatarUpdateFailed(data: unknown): void;
  /** Ends the requests under way with this reason, and forgets the catalog. */
  resetAvatarCatalogProtocol(reason: string): void;
}

/** An empty window that waits for a game. */
export interface ReservedCasinoWindow {
  /** The player has closed it before the game came: he wants none any more. */
  isTurnedDown(): boolean;
  /** The game with this session takes it over when it is opened. */
  keepFor(sessionId: string): void;
  /** Closes it, unless a game has taken it over. */
  release(): void;
}

export interface CasinoOperations {
  /** Must run in the click that asks for a game: the game is launched some time later, when no window may open. */
  reserveCasinoGameWindow(title: string): ReservedCasinoWindow;
  openCasinoGameSession(session: CasinoGameSession): void;
  closeCasinoGameSession(sessionId: string): void;
}
