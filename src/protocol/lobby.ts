export interface LobbyRoomPlayer {
  userId: string;
  username: string;
  avatarUrl: string;
  seatIndex: number;
  isSitOut: boolean;
}

export type CurrencyType = 'fiat' | 'crypto' | 'tournament_chips';

/** One table as the lobby feed describes it. A change arrives as a new list. */
export interface LobbyRoom {
  roomId: string;
  name: string;
  /** "texas", "aof"; other games are shown by their name. */
  type: string;
  /** Read only where `type` is empty. */
  gameType?: string;
  currency: string;
  currencyType: CurrencyType | string;
  currencyPrecision?: number;
  exchangeCurrencyValue?: number;
  ante?: number;
  smallBlind: number;
  bigBlind: number;
  minBuyIn: number;
  maxBuyIn: number;
  playerSatCount: number;
  minPlayers: number;
  maxPlayers: number;
  players: LobbyRoomPlayer[];
  isActive: boolean;
  isTableClosed?: boolean;
  /** "pool": the server seats the players of a quick-join pool. */
  seatingMode?: string;
  quickJoinGroupId?: string;
  quickJoinEnabled?: boolean;
  canAcceptQuickJoinSeat?: boolean;
  tableNumber?: number;
  stakeLevel?: string;
  isTournamentTable?: boolean;
  isFinalTournamentTable?: boolean;
  tournamentId?: string;
  tournamentGameId?: string;
  tournamentName?: string;
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
}

export interface ChatMessage {
  message: string;
  user: string;
}

/** One lobby is subscribed at a time; "tournament" is never joined. */
export type LobbyKind = 'normal' | 'tournament' | 'tournament_rooms' | 'tournament_rankings';
export type JoinableLobbyKind = Exclude<LobbyKind, 'tournament'>;
