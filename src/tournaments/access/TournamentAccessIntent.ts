import type { TournamentAccessRequest } from '../../core/controller/tournamentAccess';

/** A wish at a tournament, under way. */
export interface TournamentAccessIntent extends TournamentAccessRequest {
  requestId: string;
  /** Where the player asked for it, and is asked for the password. Null: in the main window. */
  windowId: string | null;
  /** 1 when it is sent once more after the password was given. */
  retryAttempt: 0 | 1;
  /** The player, his session, the link and the screen that asked are still the same. */
  isCurrent(): boolean;
}
