import type { AllInEquityUpdate, HandResult, PlayerActionType } from './gameplay';

export interface TableAction {
  type: PlayerActionType | (string & {});
  minAmount: number;
  maxAmount: number;
  /** Milliseconds. */
  timer?: number;
}

/** The open turn of the signed-in player: answered at most once, by echoing its ids. */
export interface TurnCommand {
  userId: string;
  gameId: string;
  handId: string;
  turnId: string;
  actionRequestId: string;
  stateVersion?: number;
  actions: TableAction[];
}

export interface SitOutBank {
  isActive: boolean;
  remainingSeconds: number;
  expiresAt?: string | null;
}

/** One seated player. The server's entry; fields that a table does not use may be missing. */
export interface RoomPlayer {
  userId: string;
  username: string;
  seatIndex: number;
  balance?: number;
  avatarUrl?: string;
  countryCode?: string;
  /** The seat is reserved but not yet taken. */
  seatPending?: boolean;
  cashParticipationId?: string;
  isDisconnected?: boolean;
  /** Null when hidden. */
  cards?: string[] | null;
  availableActions?: TableAction[] | null;
  potentialActions?: TableAction[] | null;
  currentBet?: number;
  totalBet?: number;
  betAmount?: number;
  pot?: number;
  isDealer?: boolean;
  position?: string;
  /** Where the player stands at the table and in the hand, in the server's own words. */
  status?: string;
  subStatus?: string;
  isIdle?: boolean;
  missedTurnsCount?: number;
  isPlayingCurrentGame?: boolean;
  isActiveInCurrentGame?: boolean;
  isWaitingForNextHand?: boolean;
  hasFolded?: boolean;
  isFolded?: boolean;
  hasFoldedInCurrentGame?: boolean;
  hasActed?: boolean;
  hasActedThisRound?: boolean;
  hasActedThisTurn?: boolean;
  hasTimedOutThisGame?: boolean;
  missedLastTurnBeforeGameEnd?: boolean;
  isAutoActionEnabled?: boolean;
  autoAction?: unknown;
  isSitOut?: boolean;
  isTournamentSitOut?: boolean;
  willSitOutNextGame?: boolean;
  sitOutBank?: SitOutBank | null;
  reloadPending?: boolean;
  reloadOperationId?: string;
}

export interface SidePot {
  amount: number;
  potIndex?: number;
  id?: string;
  eligiblePlayerIds?: string[];
  /** Some servers call the ids so. */
  eligiblePlayers?: string[];
  contributors?: unknown[];
}

export interface ShowdownCards {
  userId: string;
  username?: string;
  cards: string[];
  show: boolean;
}

/** One entry of the hand's history, as the hand results list it. */
export interface PlayerTurnRecord {
  time: string;
  roundName: string;
  userId: string;
  username: string;
  selectedAction: { action: string; amount: number };
  availableActions?: TableAction[];
  pot?: number;
  communityCards?: string[];
  playerBalances?: { userId: string; username?: string; amount: number }[];
  playerCurrentBets?: { userId: string; amount: number }[];
  playerCards?: { userId: string; cards: string[] | null }[];
  dealerId?: string | null;
  smallBlindId?: string | null;
  bigBlindId?: string | null;
}

export interface DebugHandRanking {
  userId: string;
  place: number;
  handName: string;
  isBest: boolean;
  tied: boolean;
  isTu: boolean;
}

/** All cards of a hand, in a message that is no snapshot. Only for accounts that test the game. */
export interface EmbeddedDebugCards {
  roomId: string;
  gameId: string;
  handId: string;
  stateVersion: number;
  players: Pick<RoomPlayer, 'userId' | 'seatIndex' | 'cards'>[];
  debugCommunityCards: string[];
  debugHandRankings: DebugHandRanking[];
}

export interface PostOrWaitOptions {
  canPost: boolean;
  postAmount: number;
  postType: string;
  blinds?: { small: number; big: number };
}

export interface BalanceWarning {
  type: string;
  currentBalance: number;
  requiredAmount: number;
  recommendedAmount: number;
  willSitOut: boolean;
  limits?: { minBuyIn?: number; maxBuyIn?: number; min?: number; max?: number };
}

export const autoActionIntents = ['checkOrFold', 'fold', 'call', 'callAny', 'allIn'] as const;
export type AutoActionIntent = (typeof autoActionIntents)[number];

export interface ActivityMessage {
  template: string;
  data?: Record<string, unknown>;
  messageKey?: string;
  params?: Record<string, unknown>;
}

export interface ShowCardsOptions {
  canShow?: boolean;
  isMuckEnabled?: boolean;
  opponents?: unknown;
  cards?: string[];
}

export interface PendingBalanceUpdate {
  playerId: string;
  amount: number;
}

export interface TournamentEndedInfo {
  name?: string;
  position?: number;
  winnerInformation?: { username?: string; country?: string; prize?: number; chips?: number };
  rankingData?: {
    id?: string;
    position?: number;
    username?: string;
    country?: string;
    balance?: number;
    prize?: number;
  }[];
  [field: string]: unknown;
}

/** What the server says about a table: the state of a snapshot. */
export interface RoomServerState {
  name?: string;
  type?: string;
  gameType?: string;
  currentGameId?: string;
  tableNumber?: number;
  smallBlind?: number;
  bigBlind?: number;
  ante?: number;
  minBuyIn?: number;
  maxBuyIn?: number;
  minPlayers?: number;
  maxPlayers?: number;
  currencyType?: string;
  currency?: string;
  currencyPrecision?: number;
  exchangeCurrencyValue?: number;
  stakeLevel?: string;
  seatingMode?: string;
  quickJoinGroupId?: string;
  quickJoinEnabled?: boolean;
  canAcceptQuickJoinSeat?: boolean;
  isActive?: boolean;
  isTableClosed?: boolean;
  isPausedForTableOperation?: boolean;
  /** Seconds. */
  turnTime?: number;
  secondsBeforeRemovingSitOutPlayers?: number;

  players?: RoomPlayer[];
  spectators?: unknown;
  playerSeatIndex?: number | null;
  playerSatCount?: number;
  dealerId?: string | null;
  smallBlindId?: string | null;
  bigBlindId?: string | null;
  topUpNextHandPlayers?: Iterable<string>;
  topUpAllHandsPlayers?: Iterable<string>;
  willSitOutNextHandPlayers?: Iterable<string>;
  willSitOutNextBbPlayers?: Iterable<string>;
  playersWaitingForBB?: Iterable<string>;
  pendingBalanceUpdates?: PendingBalanceUpdate[] | null;

  stateName?: string | null;
  roundName?: string | null;
  communityCards?: string[];
  deck?: string[];
  pot?: number | null;
  mainPot?: number;
  sidePots?: SidePot[];
  visibleSidePots?: SidePot[];
  visiblePot?: number;
  eligiblePotPlayers?: string[];
  currentBet?: number | null;
  potBeforeDistribution?: number;
  roundingDust?: number;
  winners?: HandResult[];
  nonWinners?: HandResult[];
  winnersPotDistribution?: unknown[];
  showdown?: boolean;
  foldWin?: boolean;
  byDefault?: boolean;
  shouldShowdown?: boolean;
  shouldEndRound?: boolean;
  showdownCards?: ShowdownCards[];
  playersActedThisRound?: number;
  playerTurnHistory?: PlayerTurnRecord[];
  playerEquities?: unknown;
  showdownEquity?: AllInEquityUpdate | null;
  consecutiveGamesCount?: number;
  secondsUntilNextGame?: number;

  activePlayerId?: string | null;
  currentTurnStartTime?: string | null;
  debugCommunityCards?: string[];
  debugHandRankings?: DebugHandRanking[];

  isTournamentTable?: boolean;
  isFinalTournamentTable?: boolean;
  tournamentGameId?: string;
  tournamentId?: string;
  tournamentName?: string;
  addonEnabled?: boolean;
  addonEndsAt?: string | number | null;
  tournamentExtraInformation?: Record<string, unknown> | null;
  isTournamentStarting?: boolean;
  /** Of the tournament, in dollars. */
  prizePool?: number;
  guaranteedPrizePool?: number;
}

/** The head of every table snapshot. Also between two hands it names a game and a hand. */
export interface RoomSnapshotHead {
  roomId: string;
  gameId: string;
  handId: string;
  /** Never falls. */
  stateVersion: number;
  /** Rises with every snapshot sent. */
  seq?: number;
  /** The last gameplay event that is already part of the state. */
  lastAppliedGameplaySequence?: number;
  serverTime?: string;
  name?: string;
  type?: string;
  requestId?: string;
}

const tablePreferenceCommands = [
  'topUpNextHand',
  'topUpAlways',
  'cancelTopUp',
  'sitOutNextHand',
  'cancelSitOutNextHand',
  'sitOutNextBb',
  'cancelSitOutNextBb',
] as const;
export type TablePreferenceCommand = (typeof tablePreferenceCommands)[number];

export interface TablePreferences {
  topUpMode: 'nextHand' | 'always' | null;
  sitOutNextHand: boolean;
  sitOutNextBb?: boolean;
}

export interface TablePreferenceLists {
  topUpNextHandPlayers: string[];
  topUpAllHandsPlayers: string[];
  willSitOutNextHandPlayers: string[];
  willSitOutNextBbPlayers?: string[];
}
