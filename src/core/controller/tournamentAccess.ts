/** What the controller and the keeper of the tournaments' passwords say to each other. */

export type TournamentAccessKind =
  | 'details'
  | 'register'
  | 'registerWithTicket'
  | 'rebuy'
  | 'addon'
  | 'joinRoom'
  | 'openTable'
  | 'reconnectRoom';

/** What the caller or the lists know of a tournament's protection. */
export interface TournamentAccessHints {
  tournamentName?: string;
  isPasswordProtected?: boolean;
  hasPasswordAccess?: boolean;
  accessRequired?: boolean;
  accessCode?: string;
}

/** A wish at a tournament, which may need the tournament's password first. */
export interface TournamentAccessRequest extends TournamentAccessHints {
  kind: TournamentAccessKind;
  gameId: string;
  roomId?: string;
  ticketId?: string;
  /** Whether the screen that asked still wants it. Absent: it does. */
  isCurrent?(): boolean;
}

/** The same under way. */
export interface TournamentAccessIntent extends TournamentAccessRequest {
  requestId: string;
  /** 1 when it is sent once more after the password was given. */
  retryAttempt: 0 | 1;
  isCurrent(): boolean;
}

export interface TournamentAccessObservation extends TournamentAccessHints {
  gameId: string;
}

export type TournamentChallengeCode = 'PASSWORD_REQUIRED' | 'ACCESS_CONFIGURATION_ERROR' | 'TOURNAMENT_NOT_FOUND';

/** The server refuses a tournament until its password is given. */
export interface TournamentAccessChallengePayload {
  gameId: string;
  tournamentName?: string;
  /** Of the refused request. */
  requestId?: string;
  /** The server looked by itself, without a request. */
  source?: 'loginReconnect' | 'playerSatConfirmed';
  code: TournamentChallengeCode;
  /** False: another answer to the same request will follow. */
  terminal: boolean;
  challenge: boolean;
  canRetryAfterUnlock: boolean;
  retryAfterMs: number | null;
  serverTs?: string;
}

export interface TournamentAccessChallengeControls {
  isCurrent(): boolean;
  /** Of the refused request. */
  intentKind?: TournamentAccessKind;
  hasRetryableIntent: boolean;
  /** True when the request has been sent once more. */
  retryAfterUnlock(): boolean;
  cancel(): void;
}

/** What a tournament's answer means for the request that it answers. */
export interface TournamentAccessProtocolResult {
  event: string;
  gameId: string | null;
  requestId: string | null;
  code: string | null;
  /** False: another answer to the same request will follow. */
  terminal: boolean;
  challenged: boolean;
  /** The access dialog speaks for this answer; nobody else does. */
  suppressUserFeedback: boolean;
  suppressCleanup: boolean;
}

/** Knows which tournaments are open to the player, and asks him for the passwords of the others. */
export interface TournamentAccessDelegate {
  /** Calls `proceed` once the tournament is open, else `cancel`. `proceed` says whether it did anything. */
  runWithAccess(intent: TournamentAccessIntent, proceed: () => boolean, cancel: () => void): void;
  handleAccessRequired(challenge: TournamentAccessChallengePayload, controls: TournamentAccessChallengeControls): void;
  observeTournamentAccess(observation: TournamentAccessObservation): void;
  /** As the server has said. Undefined while it hasn't. */
  getAuthoritativeAccess(gameId: string): boolean | undefined;
  /** As far as anybody has said. */
  getKnownAccess(gameId: string): boolean | undefined;
  /** The request is given up, and with it the question for the password. */
  retireIntent(gameId: string, requestId: string): void;
  cancelObsoleteChallenges(): void;
  reset(): void;
}
