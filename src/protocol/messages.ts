/*
 * Ties message types and event names to the shape of their data, in one map for what the client
 * sends and another for what the server sends. The outer key is the type, the inner key the event
 * and the value its data; ClientEvent and ServerEvent take the event names of one type out of the
 * maps. All of this is gone at run time, so a payload of another shape goes unnoticed unless its
 * reader tests it. Requests and answers are separate events, linked by ids that both carry, such
 * as requestId or turnId, and not by the types.
 */
import type { CashRecoveryQuery, CashRecoverySnapshot } from './cashRecovery';
import type { ClientCapabilities } from './envelope';
import type { GameplayEvent } from './gameplay';
import type { ChatMessage, JoinableLobbyKind, LobbyRoom } from './lobby';
import type { QuickJoinQuoteResult, QuickJoinSnapshot, QuickJoinUpdate } from './quickJoin';
import type {
  ActivityMessage,
  AutoActionIntent,
  EmbeddedDebugCards,
  PostOrWaitOptions,
  RoomServerState,
  RoomSnapshotHead,
  ShowCardsOptions,
  TableAction,
  TablePreferenceCommand,
  TablePreferenceLists,
  TablePreferences,
  TournamentEndedInfo,
} from './room';
import type { TableReactionEvent, TableReactionRejectionReason } from './tableReaction';
import type { TournamentAccessChallenge, TournamentRecord, TournamentTicket } from './tournament';
import type { TournamentRankingsRecord } from './tournamentRankings';
import type { LoginConflictMessage, PokerUserSettings, ServerUser } from './user';

/**
 * An object without entries; the plain type {} would let through texts, numbers and filled
 * objects.
 */
type Empty = Record<string, never>;
/**
 * HandTarget adds gameId and handId, RoundTarget the roundName on top, so data of a RoundTarget
 * also fits wherever a RoomTarget is read.
 */
interface RoomTarget {
  roomId: string;
}
interface PreferenceRequest extends RoomTarget {
  requestId: string;
}
interface HandTarget extends RoomTarget {
  gameId: string;
  handId: string;
}
interface RoundTarget extends HandTarget {
  roundName: string;
}

/** Everything that a client may say: type, event, data. */
export interface ClientMessages {
  authentication: {
    login: { username: string; password: string };
    loginWithToken: { token: string };
    loginWithVlmToken: { token: string };
    logout: { userId: string };
    confirmLoginTakeover: { conflictId: string };
    cancelLoginTakeover: { conflictId: string };
  };
  app: {
    clientCapabilities: ClientCapabilities;
    getUserConnectedCount: Empty;
  };
  lobby: {
    join: { type: JoinableLobbyKind; [option: string]: unknown };
    leave: { type: JoinableLobbyKind };
    requestLobbyUpdate: { type: JoinableLobbyKind };
    /** The text itself. */
    chatMessage: string;
  };
  room: {
    join: RoomTarget & ClientCapabilities & { requestId?: string };
    /**
     * leaveSuccessful may bring leaveIntentId back, so that a late answer can be told from the one
     * to a newer request.
     */
    leave: RoomTarget & { leaveIntentId?: string };
    requestState: RoomTarget;
    requestSitOptions: RoomTarget & { seatIndex: number };
    sit: RoomTarget & {
      seatIndex: number;
      buyInAmount: number;
      postOrWaitChoice?: 'post' | 'wait';
      requestId?: string;
    };
    stand: RoomTarget;
    sitBackIn: RoomTarget;
    requestBalanceOptions: RoomTarget & { userId: string };
    /**
     * A top-up, which the cash desk calls a reload. With a request id it is journalled and harmless to repeat; with a user
     * id it is neither.
     */
    balanceUpdate: RoomTarget & { amount: number; requestId?: string; userId?: string };
    balanceUpdateStatus: RoomTarget & { requestId?: string };
    topUpNextHand: PreferenceRequest;
    topUpAlways: PreferenceRequest;
    cancelTopUp: PreferenceRequest;
    sitOutNextHand: PreferenceRequest;
    cancelSitOutNextHand: PreferenceRequest;
    sitOutNextBb: PreferenceRequest;
    cancelSitOutNextBb: PreferenceRequest;
    /**
     * The ids are those of the playerTurn that is being answered: hand, turnId and
     * actionRequestId. The amount is required for every action, a fold included.
     */
    playerTurnResponse: HandTarget & {
      turnId: string;
      actionRequestId: string;
      action: string;
      amount: number;
      userId: string;
    };
    rejoinNextHand: RoomTarget & { userId: string };
    setAutoAction: RoundTarget & { intent: AutoActionIntent; maxCallAmount?: number };
    cancelAutoAction: RoundTarget;
    sendTableReaction: RoomTarget & { targetUserId: string; reactionId: string };
    playerShowCards: RoomTarget & { cards: string[] };
    cashRecoveryStatus: CashRecoveryQuery;
    /**
     * Names a pool and no table. As multiPool is the literal true, leaving it out or sending false
     * doesn't compile.
     */
    quickJoin: ClientCapabilities & {
      requestId: string;
      quickJoinGroupId: string;
      buyInAmount: number;
      multiPool: true;
    };
    quickJoinQuote: { queryId: string; quickJoinGroupId: string };
    quickJoinStatus: { allPools?: true; requestId?: string; quickJoinGroupId?: string };
    quickJoinCancel: { requestId: string; quickJoinGroupId: string };
  };
  player: {
    updateUserSettings: Partial<PokerUserSettings>;
    /**
     * The file travels inside the JSON as text, and Base64 turns 3 bytes into 4 characters: a
     * picture of 300 kB takes about 400 kB in the frame.
     */
    updateAvatar: { requestId: string; filename: string; mimeType: string; contentBase64: string };
    requestAvatarCatalog: Empty;
    selectPredefinedAvatar: { requestId: string; avatarId: string };
  };
  /**
   * Four of these carry a requestId, by which a result can be matched; removing, declining and
   * asking for the add-on offer have none.
   */
  tournament: {
    addPlayer: { gameId: string; requestId: string };
    registerWithTicket: { gameId: string; ticketId: string; requestId: string };
    rebuyAccept: { gameId: string; requestId: string };
    addonAccept: { gameId: string; requestId: string };
    removePlayer: { gameId: string };
    rebuyDecline: { gameId: string };
    addonDecline: { gameId: string };
    addonGetOffer: { gameId: string };
  };
}

/**
 * The text may come as message, as messageKey with params, or inside data, and none of them is
 * promised, so a reader needs an answer for a notice without any.
 */
export interface ServerNotice {
  message?: string;
  messageKey?: string;
  params?: Record<string, unknown>;
  data?: { message?: string };
  scope?: 'app' | 'room';
  roomId?: string;
  tournamentGameId?: string;
  tournamentId?: string;
  type?: string;
  isEliminationMessage?: boolean;
}

export interface LobbyData {
  type?: string;
  rooms?: LobbyRoom[];
  /** In the rankings lobby, its own records. */
  tournaments?: TournamentRecord[] | TournamentRankingsRecord[];
  upcomingTournaments?: TournamentRecord[];
  registeredTournaments?: TournamentRecord[];
  chatMessages?: ChatMessage[];
}

/**
 * The bounds come under two pairs of names, both optional, so a reader has to look at minBuyIn and
 * min, maxBuyIn and max, and cope with neither.
 */
interface BuyInLimits {
  minBuyIn?: number;
  maxBuyIn?: number;
  min?: number;
  max?: number;
}

/** Only of a quick join it says which request it is about, and what its pool asks for. */
type SeatRefusal = Partial<RoomTarget> &
  Pick<
    QuickJoinUpdate,
    'reason' | 'requestId' | 'quickJoinGroupId' | 'currency' | 'requiredBuyIn' | 'normalBuyinResetAt'
  >;

/** The outcome of a request that bore an id. */
export interface TournamentRequestResult {
  gameId: string;
  requestId?: string;
  success: boolean;
  code?: string;
  reason?: string;
  message?: string;
  messageKey?: string;
  terminal?: boolean;
}

/** Everything that a server says. The client reads it field by field and trusts none of it. */
export interface ServerMessages {
  authentication: {
    /**
     * The user's fields lie at the top, with sessionToken among them rather than beside a nested
     * user.
     */
    loginSuccess: ServerUser & { sessionToken?: string };
    loginFailed: {
      reason?: string;
      code?: string;
      authenticated?: boolean;
      conflictId?: string;
      message?: string;
      messageKey?: string;
    };
    tokenExpired: Empty;
    notAuthenticated: Empty;
    loginConflict: LoginConflictMessage;
    loginTakeoverCancelled: { conflictId?: string; message?: string };
    forceLogout: { reason?: string };
  };
  app: {
    userConnectedCount: { count: number };
    /**
     * Either the bare text or a notice: the kind has to be tested before a field is read.
     */
    message: string | ServerNotice;
    serverMessage: string | ServerNotice;
  };
  lobby: {
    /**
     * The lobby's data is nested under lobbyData here, while lobbyUpdate is that data itself.
     */
    joinSuccessful: { type: string; lobbyData: LobbyData };
    joinFailed: { type: string; reason: string };
    error: { messageKey: string; params?: Record<string, unknown> };
    lobbyUpdate: LobbyData;
    chatMessage: ChatMessage;
    chatHistory: { chatMessages: ChatMessage[] };
  };
  room: {
    joinSuccessful: RoomSnapshotHead & {
      state: RoomServerState;
      isTournament?: boolean;
      tournamentGameId?: string;
      tournamentId?: string;
    };
    /**
     * The table's state is called roomState here, but state in joinSuccessful and stateUpdate, so
     * one reader for the three has to look under both names.
     */
    joinInClient: RoomSnapshotHead & {
      roomState: RoomServerState;
      tournamentGameId?: string;
      tournamentId?: string;
      newRoomId?: string;
      tableAssignment?: unknown;
    };
    stateUpdate: RoomSnapshotHead & { state: RoomServerState };
    joinFailed: RoomTarget & { requestId?: string; code?: string; reason?: string };
    rejoinSuccessful: RoomTarget & { requestId?: string };
    rejoinFailed: RoomTarget & { requestId?: string; code?: string; reason?: string; message?: string };
    /**
     * The action may be stand as well as leaveRoom, so the event alone doesn't say that the player
     * has left the table.
     */
    leaveSuccessful: RoomTarget & { action?: 'stand' | 'leaveRoom'; deferred?: boolean; leaveIntentId?: string };
    leaveFailed: RoomTarget & { reason?: string };
    gameplayEvent: GameplayEvent;
    playerTurn: HandTarget & {
      turnId: string;
      actionRequestId: string;
      playerId: string;
      stateVersion?: number;
      availableActions: TableAction[];
      state?: EmbeddedDebugCards;
    };
    autoActionUpdated: RoundTarget & { intent: AutoActionIntent };
    autoActionCancelled: RoundTarget;
    autoActionRejected: RoundTarget;
    showCardsOption: RoomTarget & ShowCardsOptions;
    tableReaction: TableReactionEvent;
    tableReactionRejected: RoomTarget & { reason: TableReactionRejectionReason; retryAfterMs?: number };
    sitOptionsResponse: RoomTarget & {
      seatIndex: number;
      buyInLimits: BuyInLimits;
      gameState: {
        isGameActive: boolean;
        requiresChoice: boolean;
        waitForBB?: boolean;
        postOrWaitOptions?: PostOrWaitOptions;
      };
      currency?: string;
      currencyType?: string;
      exchangeRate?: number;
      exchangeCurrencyValue?: number;
      stoodAt?: string | null;
      normalBuyinResetAt?: string | null;
      timeUntilNormalBuyinResets?: string | null;
    };
    postOrWaitOptions: RoomTarget & { options: PostOrWaitOptions };
    balanceWarning: RoomTarget & {
      type: string;
      currentBalance: number;
      requiredAmount: number;
      recommendedAmount: number;
      willSitOut: boolean;
      limits: BuyInLimits;
    };
    balanceOptionsResponse: RoomTarget & {
      currentBalance: number;
      requiredTopUp: number;
      fixedBuyIn?: number;
      limits: BuyInLimits;
    };
    sitSuccessful: RoomTarget;
    sitSuccessNextRound: RoomTarget;
    /**
     * SeatRefusal makes even roomId optional, unlike sitSuccessful, so a refusal may not say which
     * table it concerns.
     */
    sitFailed: SeatRefusal;
    sitFailedNoMoney: SeatRefusal;
    /**
     * The arrival of a result is no success yet: status may also be pending, unknown or rejected.
     */
    balanceUpdateResult: RoomTarget & {
      status: 'pending' | 'unknown' | 'completed' | 'rejected';
      requestId?: string;
      operationId?: string;
      cashParticipationId?: string;
      amount?: number;
      currency?: string;
      reason?: string;
      simulated?: boolean;
      walletAmountUsd?: number;
      walletBalance?: number;
    };
    balanceUpdateFailed: RoomTarget & {
      status?: string;
      requestId?: string;
      reason?: string;
      limits?: BuyInLimits;
      currentBalance?: number;
      requiredAmount?: number;
      recommendedAmount?: number;
    };
    /**
     * May be a refusal as well, so accepted has to be read before the preferences are taken over.
     */
    tablePreferenceResult: PreferenceRequest & {
      command: TablePreferenceCommand;
      accepted: boolean;
      reason?: string;
      gameId?: string;
      handId?: string;
      stateVersion?: number;
      preferences?: TablePreferences;
      state?: TablePreferenceLists & Partial<EmbeddedDebugCards>;
    };
    activityMessage: RoomTarget & { message: ActivityMessage };
    gameStarting: RoomTarget & { seconds: number };
    setGameId: RoomTarget & { gameId: string };
    cashRecoverySnapshot: CashRecoverySnapshot;
    quickJoinUpdate: QuickJoinUpdate;
    quickJoinSnapshot: QuickJoinSnapshot;
    quickJoinQuoteResult: QuickJoinQuoteResult;
    tournamentEliminationStatus: Record<string, unknown>;
  };
  player: {
    walletBalanceUpdate: { amount: number };
    ticketsUpdate: { tickets: TournamentTicket[] };
    updatePlayerConnectionStatus: RoomTarget & { userId: string; isDisconnected: boolean };
    userSettingsUpdated: { success: true; pokerUserSettings: PokerUserSettings; keysChanged: string[] };
    userSettingsUpdateFailed: { error?: string };
    avatarUpdate: { avatarUrl: string; userId?: string; requestId?: string };
    avatarUpdateFailed: { requestId?: string; code?: string; message?: string };
    /**
     * An open record rather than an AvatarCatalog, which has to be built from it field by field.
     */
    avatarCatalog: Record<string, unknown>;
    avatarCatalogFailed: { message: string };
  };
  tournament: {
    accessRequired: TournamentAccessChallenge;
    addPlayerResult: TournamentRequestResult;
    addPlayerSuccess: TournamentRequestResult;
    registerWithTicketResult: TournamentRequestResult;
    openTableResult: TournamentRequestResult;
    removePlayerSuccess: { gameId: string };
    /**
     * Two shapes share this event: one has the flag success, the other the text result. Testing
     * for the field result tells them apart, and only the first has a gameId.
     */
    rebuyResult: TournamentRequestResult | { requestId: string; result: 'success' | 'failed'; code?: string };
    addonResult: {
      tournamentId: string;
      requestId?: string;
      result: 'success' | 'failed';
      chipsGranted?: number;
      code?: string;
    };
    playerUnregistered: { tournamentGameId: string; userId: string };
    tournamentStarted: { name: string; tournamentGameId?: string };
    tournamentEnded: TournamentEndedInfo;
    /**
     * Gives the time left in seconds, whereas addonOffer names its end in endsAt, so the two
     * deadlines can't be read alike.
     */
    rebuyOffer: { tournamentId: string; chips: number; price: number; secondsToExpire: number };
    addonOffer: { tournamentId: string; endsAt: string; price: number; chips: number; maxPerPlayer: number };
    error: { message: string; messageKey?: string; gameId?: string; requestId?: string; code?: string };
    /** The schedule has changed. */
    configUpdated: Record<string, unknown>;
  };
}

/**
 * For 'app' this gives 'clientCapabilities' or 'getUserConnectedCount'; the intersection with
 * string leaves out keys that are numbers or symbols, so the result fits the event of an envelope.
 */
export type ClientEvent<T extends keyof ClientMessages> = keyof ClientMessages[T] & string;
/**
 * Kept apart from ClientEvent because one name may differ in its data: chatMessage in the lobby is
 * a bare text from the client and a ChatMessage from the server.
 */
export type ServerEvent<T extends keyof ServerMessages> = keyof ServerMessages[T] & string;
