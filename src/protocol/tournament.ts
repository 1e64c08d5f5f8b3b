export type TournamentStatus =
  | 'registering'
  | 'registration'
  | 'late_registration'
  | 'starting'
  | 'running'
  | 'paused'
  | 'completed'
  | 'cancelled';

export interface TournamentTicket {
  id?: string;
  ticketId?: string;
  name?: string;
  status?: string;
  expiresAt?: string | null;
  [field: string]: unknown;
}

export interface TournamentActiveRoom {
  roomId: string;
  tableName: string;
  playerCount: number;
  maximumPlayers: number;
  isFinalTournamentTable: boolean;
}

export interface TournamentPlayer {
  userId: string;
  username?: string;
  [field: string]: unknown;
}

/** The flags by which a password-protected tournament shows itself in any record. */
export interface TournamentAccessFlags {
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
  accessRequired?: boolean;
  accessCode?: string;
}

export interface TournamentRecord extends TournamentAccessFlags {
  tournamentId: string;
  gameId: string;
  tournamentGameId?: string;
  tournamentTemplateId?: string;
  name: string;
  imageName?: string;
  /** Records of the lobby feed may still say "scheduled". */
  status: TournamentStatus | 'scheduled';
  type: string;
  startTime: string;
  endTime?: string;
  buyIn: number;
  entryFee: number;
  prizePool: number;
  guaranteedPrizePool?: number;
  minPlayers: number;
  maxPlayers: number;
  registeredPlayerCount: number;
  totalRegisteredPlayerCount?: number;
  playerCount?: number;
  activePlayerCount?: number;
  isUserRegistered?: boolean;
  registeredPlayers: TournamentPlayer[];
  playerList: TournamentPlayer[];
  rankings: unknown[];
  tables: unknown[];
  activeRooms: TournamentActiveRoom[];
  currentLevel: number;
  blindStructureSnapshot: unknown[];
  tournamentExtraInformation?: Record<string, unknown>;
  registrationEndsAt?: string | null;
  lateRegistrationClosedAt?: string | null;
  isRegistrationOpen?: boolean;
  isLateRegistrationActive?: boolean;
  registrationEntryMode?: string;
  isSatellite: boolean;
  isEvent: boolean;
  viewerRoomId: string | null;
  currency: string;
  currencyType: string;
  updatedAt?: string;
  serverTime?: string;
}

/** A password-protected tournament asks for access before it takes a request. */
export interface TournamentAccessChallenge {
  gameId: string;
  requestId?: string;
  source?: string;
  code: string;
  terminal: boolean;
  challenge: boolean;
  canRetryAfterUnlock: boolean;
  retryAfterMs?: number;
  serverTs?: string;
}
