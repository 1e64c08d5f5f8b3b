import type { ReadableStore } from '../../store/Store';

/** What the controller, the screens and the keeper of the tournaments' passwords say to each other. */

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
  /** Of a former request for the same, if the server has not answered it: it does once what has one id. */
  requestId?: string;
  /** Whether the screen that asked still wants it. Absent: it does. */
  isCurrent?(): boolean;
}

export interface TournamentAccessObservation extends TournamentAccessHints {
  gameId: string;
}

/** How sure it is that a player may not see a tournament. */
export type TournamentDenial =
  /** It has to be checked, and nobody has said that there is a password. */
  | 'unchecked'
  /** A list says so, and lists may be old. */
  | 'listed'
  /** The server has refused it. */
  | 'confirmed';

/** What a tournament's answer means for the request that it answers. */
export interface TournamentAccessProtocolResult {
  /** False: another answer to the same request will follow. */
  terminal: boolean;
  /** The access dialog speaks for this answer; nobody else does. */
  suppressUserFeedback: boolean;
  suppressCleanup: boolean;
}

/** The tournament whose password the player is asked for, and how his last attempt has ended. */
export interface TournamentPasswordPrompt {
  /** Names the request that waits for the password. */
  key: string;
  gameId: string;
  tournamentName: string;
  /** The window in which the player is asked, by the id of what it shows. Null: the main window. */
  windowId: string | null;
  isSubmitting: boolean;
  errorMessage: string | null;
  /** No further attempt is possible. */
  terminalFailure: boolean;
  /** No attempt before this moment, by `performance.now`, as the timers count. */
  rateLimitUntil: number | null;
}

export interface TournamentAccessState {
  /** Rises whenever the answers about any tournament may have changed. */
  revision: number;
  prompt: TournamentPasswordPrompt | null;
}

/** Knows which tournaments are open to the player, and asks him for the passwords of the others. */
export interface TournamentAccessKeeper extends ReadableStore<TournamentAccessState> {
  /** Hears what a list, a badge or a table says of a tournament. */
  observeTournament(observation: TournamentAccessObservation): void;
  /** Undefined while nobody has said anything. */
  getKnownAccess(gameId: string): boolean | undefined;
  getKnownProtection(gameId: string): boolean | undefined;
  submitPassword(password: string): Promise<void>;
  cancelPrompt(): void;
  /** Withdraws the questions on which nothing depends any more. */
  cancelObsoleteChallenges(): void;
}
