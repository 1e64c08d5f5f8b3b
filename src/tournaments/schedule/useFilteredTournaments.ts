import { useState } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import type { TournamentScheduleFilters, TournamentScheduleVariables } from './scheduleFilters';
import { useTournamentSchedule } from './useTournamentSchedule';

interface FilteredTournaments {
  tournaments: readonly TournamentRecord[];
  /** There is nothing to show yet. */
  isLoading: boolean;
  isFetching: boolean;
  /** The schedule couldn't be had, and nothing of it is there from before. */
  hasFailed: boolean;
  tryAgain: () => void;
}

/**
 * The server's list for these filters. Whoever types a name sees the matches among the tournaments that are here
 * already, until the server has looked through the whole year.
 */
export function useFilteredTournaments(
  { nameContains, status }: TournamentScheduleFilters,
  variables: TournamentScheduleVariables,
): FilteredTournaments {
  const { data, isFetching, isLoading, refetch, tournaments } = useTournamentSchedule({ filters: variables });
  const [known, setKnown] = useState({ tournaments, status });
  if (data && known.tournaments !== tournaments) setKnown({ tournaments, status });

  const name = nameContains.trim().toLowerCase();
  const canPreview = isLoading && name !== '' && known.status === status;
  const matches = canPreview ? known.tournaments.filter((other) => other.name.toLowerCase().includes(name)) : [];
  return {
    tournaments: canPreview ? matches : tournaments,
    isLoading: isLoading && matches.length === 0,
    isFetching,
    hasFailed: data === undefined && !isLoading,
    tryAgain: () => void refetch(),
  };
}
