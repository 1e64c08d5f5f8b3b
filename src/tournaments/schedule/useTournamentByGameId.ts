import { useQuery, useQueryClient, type QueryClient, type UseQueryResult } from '@tanstack/react-query';
import { useMemo } from 'react';
import type { TicketPrize, TournamentRecord } from '../../protocol/tournament';
import type { JsonRecord } from '../../protocol/values';
import { detailsTournament, normalizeLobbyDetails, normalizeScheduleItem } from '../record/normalizeTournaments';
import { findScheduleItemByGameId } from '../record/tournamentNames';
import { scheduleKeys, tournamentScheduleQueryKey } from './scheduleKeys';
import { DAY_MS, fetchTournamentScheduleRange } from './scheduleRange';
import { fetchTournamentLobbyDetails } from './scheduleRequests';
import { scheduleRefetchIntervalMs } from './useTournamentSchedule';

interface TournamentQueryOptions {
  enabled?: boolean;
  refetchInterval?: number;
  refetchIntervalInBackground?: boolean;
  refetchOnMount?: boolean | 'always';
}

/** In any list that the page has loaded. */
export function findCachedScheduleItem(cache: QueryClient, gameId: string): JsonRecord | undefined {
  for (const [, data] of cache.getQueriesData({ queryKey: tournamentScheduleQueryKey })) {
    const item = findScheduleItemByGameId(data, gameId);
    if (item) return item;
  }
  return undefined;
}

/** The server finds tournaments by their time only, so a tournament is looked for around its start. */
export function useTournamentByGameId(
  gameId: string | null | undefined,
  startTime?: string,
  { enabled = true, ...options }: TournamentQueryOptions = {},
): UseQueryResult<JsonRecord | null> & { tournament: TournamentRecord | null } {
  const cache = useQueryClient();
  const cached = useMemo(() => (gameId ? findCachedScheduleItem(cache, gameId) : undefined), [cache, gameId]);
  const anchor = startTime ?? (cached?.startTime as string | undefined);
  const start = Date.parse(anchor ?? '');
  const query = useQuery<JsonRecord | null>({
    ...options,
    queryKey: scheduleKeys.game(gameId ?? '', anchor),
    enabled: Boolean(gameId) && !Number.isNaN(start) && enabled,
    queryFn: async ({ signal }) => {
      const range = {
        startTimeFrom: new Date(start - DAY_MS).toISOString(),
        startTimeTo: new Date(start + DAY_MS).toISOString(),
      };
      return findScheduleItemByGameId(await fetchTournamentScheduleRange(range, signal), gameId) ?? null;
    },
    staleTime: scheduleRefetchIntervalMs,
    // Shown at once, and asked for again at once.
    ...(cached && { initialData: cached, initialDataUpdatedAt: 0 }),
  });
  const { data } = query;
  const tournament = useMemo(() => (data ? normalizeScheduleItem(data) : null), [data]);
  return { ...query, tournament };
}

const noPrizes: TicketPrize[] = [];

export function useTournamentTicketPrizes(gameId: string | null | undefined, enabled = true): TicketPrize[] {
  const { data } = useQuery({
    queryKey: scheduleKeys.ticketPrizes(gameId ?? ''),
    enabled: Boolean(gameId) && enabled,
    staleTime: Infinity,
    queryFn: async ({ signal }) => {
      const answer = normalizeLobbyDetails(await fetchTournamentLobbyDetails({ gameId: gameId! }, signal));
      return detailsTournament(answer)?.ticketPrizes ?? noPrizes;
    },
  });
  return data ?? noPrizes;
}
