export type TournamentStatus =
  | 'registering'
  | 'registration'
  | 'late_registration'
  | 'starting'
  | 'running'
  | 'paused'
  | 'completed'
  | 'cancelled';

/** A tournament that a ticket admits to, by whatever the server names it with. */
export interface TicketTournament {
  templateId?: string;
  templateID?: string;
  tournamentTemplateId?: string;
  gameId?: string;
  tournamentId?: string;
  name?: string;
}

export interface TournamentTicket {
  _id: string;
  ticketName?: string;
  /** The tournament for which it was given out. */
  tournamentId?: string;
  gameId?: string;
  tournamentData?: { name?: string };
  allowedTournaments?: TicketTournament[];
  expiryDate?: string;
  created?: string;
  createdAt?: string;
  used?: boolean;
  expired?: boolean;
}

export interface TournamentActiveRoom {
  roomId: string;
  tableName: string;
  playerCount?: number;
  maximumPlayers?: number;
  isFinalTournamentTable?: boolean;
}

export interface TournamentPlayer {
  userId: string;
  username?: string;
  [field: string]: unknown;
}

/** A player's place in the standings. */
export interface TournamentRankingRow {
  userId: string;
  username: string;
  countryCode?: string;
  balance: number;
  position?: number;
  prize?: number;
  eliminationTime?: string | null;
  registrationTime?: string | null;
  chipsBeforeElimination?: number | null;
  [field: string]: unknown;
}

/** A place that wins a ticket. */
export interface TicketPrize {
  position: number;
  ticketName: string;
}

/** The flags by which a password-protected tournament shows itself in any record. */
export interface TournamentAccessFlags {
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
  accessRequired?: boolean;
  accessCode?: string;
}

/** One tournament, in the shape in which every screen reads it. Lists are there even where they are empty. */
export interface TournamentRecord extends TournamentAccessFlags {
  tournamentId: string;
  gameId: string;
  tournamentGameId?: string;
  tournamentTemplateId?: string;
  templateId?: string;
  templateName?: string;
  name: string;
  imageName?: string;
  /** Records of the lobby feed may still say "scheduled". */
  status: TournamentStatus | 'scheduled';
  type: string;
  startTime: string;
  endTime?: string;

  /** Null when the server hasn't said. That is no freeroll. */
  buyIn: number | null;
  entryFee: number;
  prizePool: number;
  guaranteedPrizePool?: number;
  currency: string;
  currencyType: string;
  startingChips?: number;

  minPlayers: number;
  maxPlayers: number;
  registeredPlayerCount: number;
  totalRegisteredPlayerCount?: number;
  playerCount?: number;
  activePlayerCount?: number;
  /** The server uses both names. */
  playersRemaining?: number;
  remainingPlayerCount?: number;
  isUserRegistered?: boolean;
  registeredPlayers: TournamentPlayer[];
  playerList: TournamentPlayer[];
  rankings: TournamentRankingRow[];
  results?: unknown[];

  tables: unknown[];
  activeRooms: TournamentActiveRoom[];
  /** Of the player's own table in this tournament. */
  viewerRoomId: string | null;
  currentLevel: number;
  currentBlindLevel?: unknown;
  blindStructureSnapshot: unknown[];
  payoutStructure?: unknown;
  ticketPrizes?: TicketPrize[];
  /** How registration, rebuys, add-ons, breaks and the final table stand. */
  tournamentExtraInformation?: Record<string, unknown>;
  scheduledBreakActive?: boolean;
  addonBreakActive?: boolean;

  registrationEndsAt?: string | null;
  /** Set once late registration has closed. */
  lateRegistrationClosedAt?: string | null;
  lateRegistrationMinutes?: number;
  registrationDurationMinutes?: number;
  isRegistrationOpen?: boolean;
  isLateRegistrationActive?: boolean;
  registrationEntryMode?: string;
  isSatellite: boolean;
  isEvent: boolean;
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
