import { queryOptions, type QueryClient } from '@tanstack/react-query';
import { POLLING_REFRESH_EVENT, tournamentScheduleQueryKey } from '../../schedule/scheduleKeys';
import { TournamentUnlockRequestError } from './accessOutcomes';
import { fetchTournamentAccessStatus } from './accessRequests';
import type { TournamentAccessStatusRecord } from './accessStatus';

/** In front of all that the page's cache holds of games past. */
export const historyQueryKey = ['history'] as const;
export const tournamentHistoryQueryKey = ['history', 'mtt'] as const;

const MAX_RETRIES = 2;

interface AccessStatusOf {
  gameId: string;
  accountId?: string;
}

export const tournamentAccessQueryKeys = {
  all: ['tournamentAccess'] as const,
  status: ({ accountId, gameId }: AccessStatusOf) =>
    ['tournamentAccess', 'status', { accountId: accountId || 'current-account', gameId }] as const,
};

export function tournamentAccessStatusQuery(of: AccessStatusOf) {
  return queryOptions({
    queryKey: tournamentAccessQueryKeys.status(of),
    queryFn: ({ signal }) => fetchTournamentAccessStatus(of.gameId, signal),
    retry: (failures, error) => failures < MAX_RETRIES && !isAuthenticationFailure(error),
  });
}

function isAuthenticationFailure(error: unknown): boolean {
  return error instanceof TournamentUnlockRequestError && error.kind === 'authentication';
}

/** The server's word of this moment, whatever was kept before. */
export async function refetchTournamentAccessStatus(
  queryClient: QueryClient,
  of: AccessStatusOf,
): Promise<TournamentAccessStatusRecord> {
  if (!of.gameId) throw new Error('Tournament gameId is required');
  await queryClient.invalidateQueries({ queryKey: tournamentAccessQueryKeys.status(of), exact: true });
  return queryClient.fetchQuery(tournamentAccessStatusQuery(of));
}

/** Makes every list and lobby of tournaments that is shown ask again, in whichever window. */
export async function refreshTournamentSchedule(queryClient: QueryClient): Promise<void> {
  const refreshed = queryClient.invalidateQueries({ queryKey: tournamentScheduleQueryKey });
  // While all of them are asking: those that hear it only afterwards would ask once more.
  if (typeof window !== 'undefined') window.dispatchEvent(new Event(POLLING_REFRESH_EVENT));
  await refreshed;
}
