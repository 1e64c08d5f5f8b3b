/*
 * Translates server codes and failed requests into one shape that tells the player what happened
 * and whether another attempt makes sense. Codes are looked up directly in one table; errors are
 * first classified into a kind, which then picks the outcome from a second table. The key types
 * are derived from the tables, so a new row extends its type as well.
 */
import { isRecord } from '../../../protocol/values';

/** What an attempt to open a tournament came to, as the player is told. */
export interface TournamentAccessOutcome {
  /**
   * Absent when access is granted and when attempts are rate limited.
   */
  message?: string;
  /** Another attempt would come to the same. */
  terminal: boolean;
  /** The answer says how long to wait before the next attempt. */
  rateLimited: boolean;
}

const granted: TournamentAccessOutcome = { terminal: false, rateLimited: false };
const tryAgain = (message: string): TournamentAccessOutcome => ({ message, terminal: false, rateLimited: false });
const final = (message: string): TournamentAccessOutcome => ({ message, terminal: true, rateLimited: false });

/** By the code with which the server answers a password. */
export const tournamentAccessCodeOutcomes = {
  ACCESS_GRANTED: granted,
  ALREADY_GRANTED: granted,
  PASSWORD_NOT_REQUIRED: granted,
  PASSWORD_REQUIRED: tryAgain('A password is required for this tournament.'),
  INVALID_PASSWORD: tryAgain('Incorrect password. Please try again.'),
  RATE_LIMITED: { terminal: false, rateLimited: true } as TournamentAccessOutcome,
  TOURNAMENT_NOT_FOUND: final('This tournament is no longer available.'),
  INVALID_REQUEST: final('The access request was rejected. Please reopen the tournament and try again.'),
  ACCESS_CONFIGURATION_ERROR: final('Tournament access is temporarily unavailable. Please try again later.'),
};

export type TournamentAccessCode = keyof typeof tournamentAccessCodeOutcomes;

/**
 * Typed as unknown so that `includes` takes any value without a cast. It repeats the codes that
 * map to `granted` above, and the two have to agree.
 */
const grantedCodes: readonly unknown[] = ['ACCESS_GRANTED', 'ALREADY_GRANTED', 'PASSWORD_NOT_REQUIRED'];

export function isAccessGrantedCode(code: unknown): boolean {
  return grantedCodes.includes(code);
}

/**
 * Looks at own keys only: with `in`, an inherited name such as 'toString' would pass for a code.
 */
export function isKnownTournamentAccessCode(code: unknown): code is TournamentAccessCode {
  return typeof code === 'string' && Object.hasOwn(tournamentAccessCodeOutcomes, code);
}

/** By the way in which a request failed. */
export const tournamentAccessErrorMessages = {
  authentication: final('Your session has expired. Please sign in again before unlocking this tournament.'),
  connection: tryAgain('Could not connect to tournament access. Check your connection and try again.'),
  insecureTransport: final(
    'Tournament access requires a secure connection. Please reopen the client securely and try again.',
  ),
  serverResponse: tryAgain('The tournament access service returned an error. Please try again.'),
  malformedResponse: final('The tournament access service returned an invalid response. Please try again later.'),
};

export type TournamentAccessErrorKind = keyof typeof tournamentAccessErrorMessages;

export const accessRefreshFailedOutcome = final(
  'Access was granted, but tournament data could not be refreshed. Close and reopen the tournament to continue.',
);

/**
 * Carries the kind of failure along with the error, so that `classifyTournamentAccessError` can
 * return it unchanged. Without an argument it counts as a connection failure.
 */
export class TournamentUnlockRequestError extends Error {
  override readonly name = 'TournamentUnlockRequestError';

  constructor(readonly kind: TournamentAccessErrorKind = 'connection') {
    super('Tournament access request failed');
  }
}

/**
 * The kinds taken over from a `PokerGraphqlRequestError`; whatever else it carries is reported as
 * 'serverResponse'.
 */
const requestErrorKinds: readonly unknown[] = ['authentication', 'connection', 'serverResponse', 'malformedResponse'];

/**
 * The order matters: an unlock error already knows its kind, and of the rest only errors with the
 * expected name have their `kind` read. Anything else, even a thrown string, counts as
 * 'connection', which lets the player try again.
 */
export function classifyTournamentAccessError(error: unknown): TournamentAccessErrorKind {
  if (error instanceof TournamentUnlockRequestError) return error.kind;
  // Recognised by its name rather than by `instanceof`, so no class has to be imported here.
  if (!isRecord(error) || error.name !== 'PokerGraphqlRequestError') return 'connection';
  return requestErrorKinds.includes(error.kind) ? (error.kind as TournamentAccessErrorKind) : 'serverResponse';
}

/**
 * Every thrown value gets an outcome, since the classification always ends in a key of the table.
 */
export function getAccessErrorOutcome(error: unknown): TournamentAccessOutcome {
  return tournamentAccessErrorMessages[classifyTournamentAccessError(error)];
}
