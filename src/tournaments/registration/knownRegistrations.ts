import { skipToken, useQuery, type QueryClient } from '@tanstack/react-query';
import type { TournamentRecord } from '../../protocol/tournament';
import { scheduleKeys } from '../schedule/scheduleKeys';

/** Whether the player is in, by game id: what the server has said last, in whichever answer. */
type KnownRegistrations = ReadonlyMap<string, boolean>;

const nothingKnown: KnownRegistrations = new Map();

/** Kept with the schedule, and so forgotten with it when another player signs in. */
export function rememberRegistrations(cache: QueryClient, answered: readonly TournamentRecord[]): void {
  cache.setQueryData<KnownRegistrations>(scheduleKeys.registrations, (known = nothingKnown) => {
    const news = answered
      .map(({ gameId, isUserRegistered = false }) => [gameId, isUserRegistered] as const)
      .filter(([gameId, isIn]) => known.get(gameId) !== isIn);
    return news.length === 0 ? known : new Map([...known, ...news]);
  });
}

export function useKnownRegistrations(): KnownRegistrations {
  const { data } = useQuery<KnownRegistrations>({ queryKey: scheduleKeys.registrations, queryFn: skipToken });
  return data ?? nothingKnown;
}

/** A schedule says nothing of the player, and the answer that does may be late or fail. */
export function withKnownRegistration(tournament: TournamentRecord, known: KnownRegistrations): TournamentRecord {
  const isUserRegistered = known.get(tournament.gameId) ?? tournament.isUserRegistered;
  return isUserRegistered === tournament.isUserRegistered ? tournament : { ...tournament, isUserRegistered };
}
