/*
 * One summary query is made in the provider and shared through a context, so that its readers see
 * the same lists and the same loading state.
 */
import { createContext, useContext, useMemo, type ReactNode } from 'react';
import { useHomeTournamentSummary, type HomeTournamentSummary } from '../../../tournaments/schedule/useHomeTournamentSummary';

type HomeTournaments = Omit<HomeTournamentSummary, 'error' | 'isFetching'>;

/**
 * A reader outside the provider gets this value: empty lists that count as still loading.
 */
const none: HomeTournaments = {
  tournaments: [],
  upcomingTournaments: [],
  registeredTournaments: [],
  isLoading: true,
};

const HomeTournamentsContext = createContext(none);

/** Asks once for all parts of the home: each of them would otherwise begin with nothing. */
export function HomeTournamentsProvider({ children }: { children: ReactNode }) {
  const { isLoading, registeredTournaments, tournaments, upcomingTournaments } = useHomeTournamentSummary();
  // The object stays the same until one of these four fields changes, so a new error or isFetching
  // alone doesn't redraw the readers.
  const value = useMemo(
    () => ({ isLoading, registeredTournaments, tournaments, upcomingTournaments }),
    [isLoading, registeredTournaments, tournaments, upcomingTournaments],
  );
  return <HomeTournamentsContext value={value}>{children}</HomeTournamentsContext>;
}

export function useHomeTournaments(): HomeTournaments {
  return useContext(HomeTournamentsContext);
}
