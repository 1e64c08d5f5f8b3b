import { createContext, useContext } from 'react';
import type { TournamentAccessObservation, TournamentAccessRequest } from '../../../core/controller/tournamentAccess';

/** What the client knows of the player's access to tournaments. A new value whenever that has changed. */
export interface TournamentAccessStore {
  /** Tells what a list or a badge says of a tournament. */
  observeTournament(observation: TournamentAccessObservation): void;
  /** Undefined while nobody knows. */
  getKnownAccess(gameId: string): boolean | undefined;
  getKnownProtection(gameId: string): boolean | undefined;
  /** Runs `proceed` once the tournament is open to the player. Returns the request's id, or null if refused. */
  guardIntent(request: TournamentAccessRequest, proceed: () => void): string | null;
  cancelIntent(requestId: string, gameId: string): void;
  readonly revision: number;
}

export const TournamentAccessContext = createContext<TournamentAccessStore | null>(null);

/** Null outside the provider; then a tournament's own flags are all that is known. */
export function useTournamentAccess(): TournamentAccessStore | null {
  return useContext(TournamentAccessContext);
}
