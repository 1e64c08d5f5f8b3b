import type { TournamentScheduleVariables } from './scheduleFilters';

/** In front of all that the page's cache holds of the schedule, so that it can be reached as a whole. */
export const tournamentScheduleQueryKey = ['tournamentSchedule'] as const;

/** Asks every open list and lobby window to look again at once. */
export const POLLING_REFRESH_EVENT = 'vlmTournamentLobbyPollingRefresh';

export const scheduleKeys = {
  list: (variables: TournamentScheduleVariables) => [...tournamentScheduleQueryKey, 'lobby', variables] as const,
  homeSummary: [...tournamentScheduleQueryKey, 'homeSummary'] as const,
  game: (gameId: string, startTime: string | undefined) =>
    [...tournamentScheduleQueryKey, 'game', gameId, startTime ?? 'unknown'] as const,
  ticketPrizes: (gameId: string) => [...tournamentScheduleQueryKey, 'ticketPrizes', gameId] as const,
  liveRows: (gameIds: readonly string[]) => [...tournamentScheduleQueryKey, 'liveRows', ...gameIds] as const,
  details: (gameId: string) => [...tournamentScheduleQueryKey, 'details', gameId] as const,
};
