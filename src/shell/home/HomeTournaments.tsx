import { createContext, useContext, useMemo, type ReactNode } from 'react';
import type { TournamentRecord } from '../../protocol/tournament';
import { compareStarts } from '../../tournaments/record/compareStarts';
import { upcomingTournamentStatuses } from '../../tournaments/schedule/scheduleFilters';
import { homeSummaryLimit, useHomeTournamentSummary } from '../../tournaments/schedule/useHomeTournamentSummary';
import { useAppState } from '../AppShellContext';

interface HomeTournaments {
  /** The player's own first. */
  tournaments: readonly TournamentRecord[];
  upcomingTournaments: readonly TournamentRecord[];
  registeredTournaments: readonly TournamentRecord[];
  /** Nothing has come yet. */
  isLoading: boolean;
}

const comingStatuses: ReadonlySet<string> = new Set(upcomingTournamentStatuses);
const none = [] as const;

const HomeTournamentsContext = createContext<HomeTournaments>({
  tournaments: none,
  upcomingTournaments: none,
  registeredTournaments: none,
  isLoading: true,
});

/** Asks once for all parts of the home: each of them would otherwise begin with nothing. */
export function HomeTournamentsProvider({ children }: { children: ReactNode }) {
  const { isLoading, registeredTournaments, tournaments, upcomingTournaments } = useHomeTournamentSummary();
  // The lobby's feed comes first, together with the tables.
  const feed = useAppState(({ lobbyTournament }) => (isLoading ? lobbyTournament : null));
  const value = useMemo((): HomeTournaments => {
    if (!feed?.upcomingTournaments) return { isLoading, registeredTournaments, tournaments, upcomingTournaments };
    const coming = selectComing(feed.tournaments);
    const own = coming.filter(({ isUserRegistered }) => isUserRegistered);
    const next = coming.slice(0, homeSummaryLimit);
    return {
      isLoading: false,
      tournaments: [...new Set([...own, ...next])],
      upcomingTournaments: next,
      registeredTournaments: own,
    };
  }, [feed, isLoading, registeredTournaments, tournaments, upcomingTournaments]);
  return <HomeTournamentsContext value={value}>{children}</HomeTournamentsContext>;
}

export function useHomeTournaments(): HomeTournaments {
  return useContext(HomeTournamentsContext);
}

/** As the schedule tells of them: the next one first, and none that has begun. */
function selectComing(tournaments: readonly TournamentRecord[]): TournamentRecord[] {
  return tournaments.filter(({ status }) => comingStatuses.has(status.toUpperCase())).sort(compareStarts);
}
