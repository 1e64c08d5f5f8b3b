import type { TournamentAccessKind } from '../../core/controller/tournamentAccess';

/** The server refuses a tournament until its password is given. */
export interface TournamentAccessChallengePayload {
  gameId: string;
  tournamentName?: string;
  /** Of the refused request. */
  requestId?: string;
  /** The server has looked by itself, without a request. */
  source?: 'loginReconnect' | 'playerSatConfirmed';
  code: 'PASSWORD_REQUIRED' | 'ACCESS_CONFIGURATION_ERROR' | 'TOURNAMENT_NOT_FOUND';
  /** False: another answer to the same request will follow. */
  terminal: boolean;
  challenge: boolean;
  canRetryAfterUnlock: boolean;
  retryAfterMs: number | null;
}

export interface TournamentAccessChallengeControls {
  isCurrent(): boolean;
  /** Of the refused request. */
  intentKind?: TournamentAccessKind;
  windowId: string | null;
  hasRetryableIntent: boolean;
  /** True when the request has been sent once more. */
  retryAfterUnlock(): boolean;
  cancel(): void;
}
