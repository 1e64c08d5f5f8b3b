/*
 * Finds one tournament by its game id and keeps it fresh until it is over, and reads separately
 * which tickets it pays. The lookup starts from the copy that a loaded schedule list may hold,
 * which also lends its start time when the caller gives none. Id and start time form the query
 * key, and the start time goes to findInSchedule as well. The cache holds the raw item, and the
 * readable record is made from it in a memo.
 */
import { useQuery, useQueryClient, type QueryClient, type UseQueryResult } from '@tanstack/react-query';
import { useMemo } from 'react';
import { normalizeTournamentStatus } from '../../core/model/readTournament';
import type { TicketPrize, TournamentRecord } from '../../protocol/tournament';
import type { JsonRecord } from '../../protocol/values';
import { detailsTournament, normalizeLobbyDetails, normalizeScheduleItem } from '../record/normalizeTournaments';
import { isFinishedTournamentStatus } from '../record/registration';
import { findScheduleItemByGameId } from '../record/tournamentNames';
import { findInSchedule } from './findInSchedule';
import { scheduleKeys, tournamentScheduleQueryKey } from './scheduleKeys';
import { fetchTournamentLobbyDetails } from './scheduleRequests';
import { scheduleRefetchIntervalMs } from './useTournamentSchedule';

interface TournamentQueryOptions {
  enabled?: boolean;
  refetchInterval?: number | false;
  refetchIntervalInBackground?: boolean;
  refetchOnMount?: boolean | 'always';
}

/** In any list that the page has loaded. */
export function findCachedScheduleItem(cache: QueryClient, gameId: string): JsonRecord | undefined {
  // The key matches as a prefix, so the lists of all filters under it are searched. The first hit
  // is taken, even if another list holds a newer copy.
  for (const [, data] of cache.getQueriesData({ queryKey: tournamentScheduleQueryKey })) {
    const item = findScheduleItemByGameId(data, gameId);
    if (item) return item;
  }
  return undefined;
}

/** Asked for again and again until the tournament is over: then nothing changes any more. */
export function useTournamentByGameId(
  gameId: string | null | undefined,
  startTime?: string,
  { enabled = true, refetchInterval = false, ...options }: TournamentQueryOptions = {},
): UseQueryResult<JsonRecord | null> & { tournament: TournamentRecord | null } {
  const cache = useQueryClient();
  const cached = useMemo(() => (gameId ? findCachedScheduleItem(cache, gameId) : undefined), [cache, gameId]);
  const anchor = startTime ?? (cached?.startTime as string | undefined);
  // With no start time known, '' is parsed and gives NaN, as an unreadable time does. That keeps
  // the query below disabled.
  const start = Date.parse(anchor ?? '');
  const queryKey = scheduleKeys.game(gameId ?? '', anchor);
  const query = useQuery<JsonRecord | null>({
    ...options,
    queryKey,
    enabled: Boolean(gameId) && !Number.isNaN(start) && enabled,
    queryFn: ({ signal }) => findInSchedule(gameId!, start, cache.getQueryData<JsonRecord | null>(queryKey), signal),
    // Worked out from the stored item, so the polling ends by itself once a fetch brings a
    // finished status. With the default of false there is no polling at all.
    refetchInterval: ({ state }) => !isOver(state.data) && refetchInterval,
    staleTime: scheduleRefetchIntervalMs,
    // Shown at once, and asked for again at once.
    ...(cached && { initialData: cached, initialDataUpdatedAt: 0 }),
  });
  const { data } = query;
  const tournament = useMemo(() => (data ? normalizeScheduleItem(data) : null), [data]);
  return { ...query, tournament };
}

function isOver(item: JsonRecord | null | undefined): boolean {
  return isFinishedTournamentStatus(normalizeTournamentStatus(item?.status) ?? undefined);
}

/**
 * One shared array, so that callers without prizes get the same reference on each render and memos
 * that depend on it hold.
 */
const noPrizes: TicketPrize[] = [];

export function useTournamentTicketPrizes(gameId: string | null | undefined, enabled = true): TicketPrize[] {
  const { data } = useQuery({
    queryKey: scheduleKeys.ticketPrizes(gameId ?? ''),
    enabled: Boolean(gameId) && enabled,
    staleTime: Infinity,
    // The id can't be missing here, as the query is enabled only with a non-empty one. Details
    // without a tournament or without prizes are stored as the empty list, which counts as an
    // answer and never grows stale.
    queryFn: async ({ signal }) => {
      const answer = normalizeLobbyDetails(await fetchTournamentLobbyDetails({ gameId: gameId! }, signal));
      return detailsTournament(answer)?.ticketPrizes ?? noPrizes;
    },
  });
  return data ?? noPrizes;
}
