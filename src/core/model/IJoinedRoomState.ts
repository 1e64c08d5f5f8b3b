import type { AllInEquityUpdate, HandResult, WinnerDeclaredEvent } from '../../protocol/gameplay';
import type {
  ActivityMessage,
  AutoActionIntent,
  BalanceWarning,
  DebugHandRanking,
  PendingBalanceUpdate,
  PlayerTurnRecord,
  PostOrWaitOptions,
  RoomPlayer,
  ShowCardsOptions,
  ShowdownCards,
  SidePot,
  TournamentEndedInfo,
  TurnCommand,
} from '../../protocol/room';
import type { JsonRecord } from '../../protocol/values';

export interface RebuyOffer {
  tournamentId: string;
  chips: number;
  price: number;
  secondsToExpire: number;
  /** Counted from when the offer came. */
  expiresAt: string;
}

export interface AddonOffer {
  tournamentId: string;
  endsAt: string | number;
  price: number;
  chips: number;
  maxPerPlayer: number;
}

/** What the buy-in dialog of a table offers; null on the record when no dialog is pending. */
export interface SitOptions {
  /** -1: a top-up of a seated player rather than a choice of seat. */
  seatIndex: number;
  buyInLimits: { min: number; max: number };
  gameState: {
    isGameActive: boolean;
    requiresChoice: boolean;
    waitForBB?: boolean;
    postOrWaitOptions?: PostOrWaitOptions;
    balanceWarning?: BalanceWarning;
  };
  stoodAt?: string | number | null;
  normalBuyinResetAt?: string | number | null;
  timeUntilNormalBuyinResets?: string | null;
  currency?: string;
  currencyType?: string;
  exchangeRate?: number;
  exchangeCurrencyValue?: number;
  rebuyOffer?: RebuyOffer;
  addonOffer?: AddonOffer;
}

export interface TableNotification {
  message: string;
  type: string;
  /** In the server's time. */
  timestamp: number;
}

/**
 * The client's record of one joined table: all that the table view, the room bar and the table's own window
 * show. It is replaced, never changed in place. It also carries server fields that nobody here reads.
 */
export interface IJoinedRoomState {
  roomId: string;
  name: string;
  type: string;
  gameType: string;
  gameId: string;
  handId: string;
  /** The game id that the table header shows. */
  gameId_?: string;
  currentGameId: string;
  joinSource: 'lobby' | 'server_request';
  joinedAt: string;
  initialized: boolean;
  tableNumber?: number;

  smallBlind: number;
  bigBlind: number;
  ante: number;
  minBuyIn: number;
  maxBuyIn: number;
  minPlayers: number;
  maxPlayers: number;
  currencyType: string;
  currency: string;
  currencyPrecision?: number;
  exchangeCurrencyValue: number;
  stakeLevel: string;
  seatingMode?: string;
  quickJoinGroupId?: string;
  quickJoinEnabled?: boolean;
  canAcceptQuickJoinSeat?: boolean;
  isActive: boolean;
  isTableClosed: boolean;
  isPausedForTableOperation: boolean;
  /** Seconds. */
  turnTime: number;
  secondsBeforeRemovingSitOutPlayers: number;

  players: RoomPlayer[];
  spectators: unknown;
  playerSeatIndex: number | null;
  playerSatCount: number;
  dealerId: string | null;
  smallBlindId: string | null;
  bigBlindId: string | null;
  /** Collections of user ids; readers only test membership (`includesUser`). */
  topUpNextHandPlayers: Iterable<string>;
  topUpAllHandsPlayers: Iterable<string>;
  willSitOutNextHandPlayers: Iterable<string>;
  willSitOutNextBbPlayers: Iterable<string>;
  playersWaitingForBB: Iterable<string>;
  pendingBalanceUpdates: PendingBalanceUpdate[] | null;

  stateName: string | null;
  roundName: string | null;
  communityCards: string[];
  deck: string[];
  pot: number | null;
  mainPot: number;
  sidePots: SidePot[];
  visibleSidePots: SidePot[];
  visiblePot: number;
  eligiblePotPlayers: string[];
  currentBet: number | null;
  potBeforeDistribution: number;
  roundingDust: number;
  winners: HandResult[];
  nonWinners: HandResult[];
  winnersPotDistribution: unknown[];
  showdown: boolean;
  foldWin: boolean;
  byDefault: boolean;
  shouldShowdown: boolean;
  shouldEndRound: boolean;
  showdownCards: ShowdownCards[];
  playersActedThisRound: number;
  playerTurnHistory: PlayerTurnRecord[];
  playerEquities: unknown;
  showdownEquity: AllInEquityUpdate | null;
  consecutiveGamesCount: number;
  secondsUntilNextGame: number;
  gameStartingIn?: number | null;

  /** The link was lost, or the page has slept: the table may have gone on, and a turn that it shows may be over. */
  isUnconfirmed?: boolean;
  activePlayerId: string | null;
  currentTurnStartTime: string | null;
  availableActions: TurnCommand | null;
  turnId?: string;
  actionRequestId?: string;
  privateStateViewerId?: string;
  autoActionIntent?: AutoActionIntent | null;
  autoActionRoundName?: string | null;
  showCardsOptions?: ShowCardsOptions;

  stateVersion: number;
  snapshotSeq: number;
  lastAppliedGameplaySequence?: number;
  lastGameplayEventSequence?: number;
  lastGameplayEventId?: string;
  serverTime?: string;

  /** A change makes the table view drop its running presentation and start again from the record. */
  presentationEpoch: number;
  /** Equals `presentationEpoch` when the blinds and antes of a new hand are to be animated. */
  forcedBetPresentationEpoch: number | null;
  /** Rises with every snapshot whose word on the players' chances counts: the others may be old. */
  showdownEquityHydrationRevision: number;
  /** Rises with every snapshot that may make good a showdown which the table has missed. */
  showdownPresentationHydrationRevision: number;
  /** Rises with every snapshot that answers a request for a fresh one: the board catches up with it. */
  boardRepairRevision?: number;
  lastWinnerDeclaredEvent?: WinnerDeclaredEvent;
  /** By `performance.now`, as the timers count. */
  lastWinnerDeclaredReceivedAt?: number;

  debugCommunityCards?: string[];
  debugHandRankings?: DebugHandRanking[];

  /** A buy-in may still be open here: no other money goes to the table. */
  cashAdmissionUnresolved?: boolean;
  cashQuickJoinRequestId?: string;
  cashQuickJoinReloadPending?: boolean;
  /** What the player reads of his last top-up here. The account's field of this name is the key of another text. */
  cashQuickJoinReloadError?: string | null;
  cashRecoveryFundingBlocked?: boolean;

  isTournamentTable: boolean;
  isFinalTournamentTable: boolean;
  tournamentGameId?: string;
  tournamentId?: string;
  tournamentName?: string;
  addonEnabled: boolean;
  addonEndsAt: string | number | null;
  tournamentExtraInformation?: Record<string, unknown> | null;
  isTournamentStarting: boolean;
  /** Of the tournament, in dollars. */
  prizePool?: number;
  guaranteedPrizePool?: number;
  /** The player is out of the tournament. */
  tournamentEliminated?: boolean;
  tournamentEliminationTime?: string | null;
  tournamentPosition?: number | null;
  /**
   * The server's word that the player is out, while his chips still lie here: he may have bought back in before it
   * came. What the table says next tells.
   */
  earlyElimination?: JsonRecord | null;
  /** How the player came out, until he has read it. */
  eliminationNotice?: string | null;
  newRoomId?: string;
  tableAssignment?: unknown;
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
  /** How the tournament has ended for the player. Null: he has seen it here. */
  resultNotice?: string | null;
  showTournamentWinModal?: boolean;
  tournamentEndedInfo?: TournamentEndedInfo | null;
  /** In the server's time. */
  tournamentCloseAt?: number | null;

  showSitOptionsModal: boolean;
  sitOptions: SitOptions | null;
  showLeaveSeatDialog: boolean;
  showLeaveRoomDialog: boolean;
  showSitFailedNoMoneyAlert: boolean;
  isGameInfoExpanded: boolean;
  pendingNotification?: TableNotification | null;
  /** It has come while the table in front waited for the player, and is still to be shown. */
  isHeldBack?: boolean;
  activityMessages: ActivityMessage[];
  chatMessages: unknown[];
}

export type RoomPatch = Partial<IJoinedRoomState>;
