import type { TournamentAccessObservation } from '../../core/controller/tournamentAccess';

/** How the player stands to a tournament, as the server says when it is asked. */
export interface TournamentAccessStatusRecord {
  gameId: string;
  isPasswordProtected: boolean;
  hasAccess: boolean;
  isRegistered: boolean;
}

export function tournamentStatusAllowsAccess(status: TournamentAccessStatusRecord): boolean {
  return status.hasAccess || !status.isPasswordProtected;
}

function observationAllowsAccess(observation: TournamentAccessObservation): boolean | undefined {
  const { hasPasswordAccess, isPasswordProtected } = observation;
  if (hasPasswordAccess === true || isPasswordProtected === false) return true;
  return isPasswordProtected === true && hasPasswordAccess === false ? false : undefined;
}

interface TournamentAccessKnowledge {
  statuses: ReadonlyMap<string, TournamentAccessStatusRecord>;
  observations: ReadonlyMap<string, TournamentAccessObservation>;
  /** Tournaments whose status is the server's own word. */
  authoritativeGameIds: ReadonlySet<string>;
  /** Tournaments that are being asked about. */
  verificationPending: ReadonlySet<string>;
}

/** As far as anybody has said; undefined where nobody has. */
export function resolveKnownTournamentAccess(
  gameId: string,
  { observations, statuses, verificationPending }: Omit<TournamentAccessKnowledge, 'authoritativeGameIds'>,
): boolean | undefined {
  if (verificationPending.has(gameId)) return false;
  const status = statuses.get(gameId);
  if (status) return tournamentStatusAllowsAccess(status);
  const observation = observations.get(gameId);
  return observation && observationAllowsAccess(observation);
}

/** As the server has said; undefined while it hasn't. */
export function resolveAuthoritativeTournamentAccess(
  gameId: string,
  { authoritativeGameIds, statuses, verificationPending }: Omit<TournamentAccessKnowledge, 'observations'>,
): boolean | undefined {
  if (verificationPending.has(gameId)) return false;
  const status = authoritativeGameIds.has(gameId) ? statuses.get(gameId) : undefined;
  return status && tournamentStatusAllowsAccess(status);
}

/** What a list says is believed until it contradicts what is known. Then the server is asked. */
export function decideListingAccess(
  current: TournamentAccessStatusRecord | undefined,
  listing: TournamentAccessStatusRecord,
  isVerificationPending: boolean,
): 'ignore' | 'remember' | 'verify' {
  if (isVerificationPending) return 'ignore';
  if (!current) return 'remember';
  return tournamentStatusAllowsAccess(current) === tournamentStatusAllowsAccess(listing) ? 'remember' : 'verify';
}

/** Names one request at one tournament. */
export function toChallengeKey(gameId: string, requestId: string): string {
  return `${gameId}\u0000${requestId}`;
}

interface QueuedChallenge {
  gameId: string;
  key: string;
}

/** One password opens the tournament to everything that has waited for it; each request goes out once. */
export function splitRetryOnce<Challenge extends QueuedChallenge>(
  unlocked: Challenge,
  queued: readonly Challenge[],
): { retryOnce: Challenge[]; remaining: Challenge[] } {
  const ofThisGame = [unlocked, ...queued].filter(({ gameId }) => gameId === unlocked.gameId);
  const isFirstWithItsKey = ({ key }: Challenge, index: number): boolean =>
    ofThisGame.findIndex((challenge) => challenge.key === key) === index;
  return {
    retryOnce: ofThisGame.filter(isFirstWithItsKey),
    remaining: queued.filter(({ gameId }) => gameId !== unlocked.gameId),
  };
}
