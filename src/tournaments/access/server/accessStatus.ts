import type { TournamentAccessObservation, TournamentDenial } from '../../../core/controller/tournamentAccess';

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

export function observationAllowsAccess(observation: TournamentAccessObservation): boolean | undefined {
  const { hasPasswordAccess, isPasswordProtected } = observation;
  if (hasPasswordAccess === true || isPasswordProtected === false) return true;
  return isPasswordProtected === true && hasPasswordAccess === false ? false : undefined;
}

const denials: readonly TournamentDenial[] = ['unchecked', 'listed', 'confirmed'];

export function isSurerDenial(denial: TournamentDenial, former: TournamentDenial | undefined): boolean {
  return !former || denials.indexOf(denial) > denials.indexOf(former);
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
