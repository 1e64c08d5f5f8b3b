/*
 * Describes the history requests for React Query: their cache keys, how they are fetched, and when
 * they are retried or refreshed. The two lists load page by page through historyApi, each page
 * handing on the cursor for the next. Filters are compacted once, and the same result goes into
 * both key and request, so what is cached matches what was asked.
 */
import { infiniteQueryOptions, queryOptions } from '@tanstack/react-query';
import { PokerGraphqlRequestError } from '../../../core/connection/pokerGraphqlRequest';
import { historyQueryKey, tournamentHistoryQueryKey } from '../../../tournaments/access/server/accessQueries';
import type { CashHistoryFilters } from './cashHistoryFilters';
import { compactHistoryFilters } from './filterValues';
import { historyApi } from './historyApi';
import type { CashHandDetailsRecord, HistoryCursor } from './historyRecords';
import type { HistorySortVariables } from './historySort';
import type { TournamentHistoryFilters } from './tournamentHistoryFilters';

const PAGE_SIZE = 30;
const MAX_RETRIES = 2;
const OPEN_HAND_MS = 5000;

interface HistoryListRequest<Filters> extends HistorySortVariables {
  userId: string;
  filters: Filters | null;
}

interface HistoryListKey<Filters> extends HistoryListRequest<Filters> {
  pageSize: number;
}

/** The keeper of access to tournaments finds by them what a player may no longer see. */
const historyQueryKeys = {
  // The whole request is part of the key, so another player, filter, sorting or page size starts a
  // list of its own. The shared beginnings let a group of entries be found together.
  cash: (list: HistoryListKey<CashHistoryFilters>) => [...historyQueryKey, 'cash', list] as const,
  cashDetails: (hand: { userId: string; gameId: string }) => [...historyQueryKey, 'cashDetails', hand] as const,
  cashCurrencies: (gameType: 'TEXAS' | null) => [...historyQueryKey, 'cashCurrencies', { gameType }] as const,
  tournaments: (list: HistoryListKey<TournamentHistoryFilters>) => [...tournamentHistoryQueryKey, list] as const,
  tournamentLeaderboard: (tournamentGameId: string) =>
    [...historyQueryKey, 'mttLeaderboard', { tournamentGameId }] as const,
};

/** A broken link may mend by itself; a server that refuses will do so again. */
function retry(failures: number, error: Error): boolean {
  // React Query counts from 0 at the first failure, so failures 0 and 1 are retried and the third
  // attempt is the last.
  return failures < MAX_RETRIES && error instanceof PokerGraphqlRequestError && error.kind === 'connection';
}

/** Coming back to the browser's window would ask for every page again. */
const listSettings = { retry, refetchOnWindowFocus: false, refetchOnReconnect: false } as const;

export function cashHistoryQuery(request: HistoryListRequest<CashHistoryFilters>) {
  const { sortBy, sortDirection, userId } = request;
  // Dropping empty values first makes an untouched form and null filters the same key, and so one
  // cached list.
  const filters = compactHistoryFilters(request.filters);
  return infiniteQueryOptions({
    ...listSettings,
    queryKey: historyQueryKeys.cash({ userId, filters, pageSize: PAGE_SIZE, sortBy, sortDirection }),
    queryFn: ({ pageParam: cursor, signal }) =>
      historyApi.getCashHandHistory({ userId, limit: PAGE_SIZE, cursor, filters, sortBy, sortDirection, signal }),
    initialPageParam: null as HistoryCursor,
    // A null cursor tells React Query that there are no more pages.
    getNextPageParam: (lastPage) => lastPage.nextCursor,
    enabled: userId !== '',
  });
}

export function tournamentHistoryQuery(request: HistoryListRequest<TournamentHistoryFilters>) {
  const { sortBy, sortDirection, userId } = request;
  const filters = compactHistoryFilters(request.filters);
  return infiniteQueryOptions({
    ...listSettings,
    queryKey: historyQueryKeys.tournaments({ userId, filters, pageSize: PAGE_SIZE, sortBy, sortDirection }),
    // The pages arrive redacted from historyApi, so the cache holds them in that form.
    queryFn: ({ pageParam: cursor, signal }) =>
      historyApi.getTournamentHistory({ userId, limit: PAGE_SIZE, cursor, filters, sortBy, sortDirection, signal }),
    initialPageParam: null as HistoryCursor,
    getNextPageParam: (lastPage) => lastPage.nextCursor,
    enabled: userId !== '',
  });
}

export function cashHandDetailsQuery(hand: { userId: string; gameId: string }) {
  return queryOptions({
    queryKey: historyQueryKeys.cashDetails(hand),
    queryFn: ({ signal }) => historyApi.getCashHandDetails({ ...hand, signal }),
    retry,
    // Only a hand that was played stays as it is. Some servers list one that is still going on.
    staleTime: ({ state }) => (isFinished(state.data) ? Infinity : 0),
    // An open hand is asked for again every 5000 ms until it counts as finished. Null, for a hand
    // the server doesn't remember, starts no polling.
    refetchInterval: ({ state }) => (state.data && !isFinished(state.data) ? OPEN_HAND_MS : false),
  });
}

function isFinished(hand: CashHandDetailsRecord | null | undefined): boolean {
  // Either sign is enough: a hand with winners but no finishing time counts as finished. The loose
  // comparison covers undefined, while nothing has loaded, as well as null.
  return hand != null && (hand.finishedAt !== null || hand.winners.length > 0);
}

export function cashCurrenciesQuery(gameType: 'TEXAS' | null) {
  return queryOptions({
    queryKey: historyQueryKeys.cashCurrencies(gameType),
    // The key says null for all games, whereas the request leaves the game type undefined.
    queryFn: ({ signal }) => historyApi.getCashCurrencyOptions({ gameType: gameType ?? undefined, signal }),
    retry,
    refetchOnWindowFocus: false,
  });
}

export function tournamentLeaderboardQuery(tournamentGameId: string) {
  return queryOptions({
    queryKey: historyQueryKeys.tournamentLeaderboard(tournamentGameId),
    queryFn: ({ signal }) => historyApi.getTournamentLeaderboard({ tournamentGameId, signal }),
    retry,
    refetchOnWindowFocus: false,
  });
}
