import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { serverClock } from '../../core/ServerClock';
import type { TournamentRecord } from '../../protocol/tournament';
import { toList } from '../../protocol/values';
import { mergeLiveRowsIntoSchedule } from '../record/mergeTournaments';
import { useKnownRegistrations, withKnownRegistration } from '../registration/knownRegistrations';
import { lobbyPollIntervalMs } from './lobbyPolls';
import { homeSummaryVariables } from './scheduleFilters';
import { scheduleKeys } from './scheduleKeys';
import { fetchTournamentSchedulePage } from './scheduleRequests';
import { liveRowItems, liveRowsRequestFor, useLobbyLiveRows } from './useLobbyPolls';
import { readScheduleItems } from './useTournamentSchedule';

export const homeSummaryLimit = 20;

export interface HomeTournamentSummary {
  /** The player's own first, then what is coming up. */
  tournaments: TournamentRecord[];
  upcomingTournaments: TournamentRecord[];
  registeredTournaments: TournamentRecord[];
  /** Nothing has come yet. */
  isLoading: boolean;
  isFetching: boolean;
  error: unknown;
}

/** What the next seven days bring. */
export function useHomeTournamentSummary(): HomeTournamentSummary {
  const summary = useQuery({
    queryKey: scheduleKeys.homeSummary,
    refetchInterval: lobbyPollIntervalMs,
    // The chat, which comes a moment after the home screen, takes the same answer.
    staleTime: lobbyPollIntervalMs,
    queryFn: async ({ signal }) => {
      const variables = { ...homeSummaryVariables(new Date(serverClock.now())), first: homeSummaryLimit };
      return toList((await fetchTournamentSchedulePage(variables, signal)).items);
    },
  });
  const records = useMemo(() => readScheduleItems(summary.data).slice(0, homeSummaryLimit), [summary.data]);
  const request = useMemo(() => liveRowsRequestFor(records), [records]);
  const live = useLobbyLiveRows(request);
  const registrations = useKnownRegistrations();

  // The same lists until something has changed: others work theirs out from them.
  const lists = useMemo(() => {
    const upcomingTournaments = mergeLiveRowsIntoSchedule(records, liveRowItems(request, live.data)).map((record) =>
      withKnownRegistration(record, registrations),
    );
    const registeredTournaments = upcomingTournaments.filter(({ isUserRegistered }) => isUserRegistered);
    const tournaments = [...new Set([...registeredTournaments, ...upcomingTournaments])];
    return { tournaments, upcomingTournaments, registeredTournaments };
  }, [records, request, live.data, registrations]);
  return {
    ...lists,
    // Also while a first answer was given up for a fresh one, and before the live rows have been asked for.
    isLoading: summary.isPending || (request !== null && !live.data && live.failureCount === 0),
    isFetching: summary.isFetching || live.isFetching,
    error: summary.error ?? live.error,
  };
}
