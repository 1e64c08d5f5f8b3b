import {
  useInfiniteQuery,
  useQueryClient,
  type InfiniteData,
  type QueryClient,
  type QueryKey,
  type UseInfiniteQueryOptions,
} from '@tanstack/react-query';
import { useLayoutEffect } from 'react';
import type { HistoryCursor, HistoryPage } from './historyRecords';

type Pages<Item> = InfiniteData<HistoryPage<Item>, HistoryCursor>;

/**
 * A list of the history. One that was shown before starts with its first page again: whatever it holds is asked for
 * anew, and thousands of hands would take minutes.
 */
export function useHistoryPages<Item, Key extends QueryKey>(
  options: UseInfiniteQueryOptions<HistoryPage<Item>, Error, Pages<Item>, Key, HistoryCursor>,
) {
  const queryClient = useQueryClient();
  const id = JSON.stringify(options.queryKey);
  useLayoutEffect(() => {
    queryClient.setQueryData<Pages<Item>>(JSON.parse(id) as QueryKey, keepFirstPage);
  }, [queryClient, id]);
  return useInfiniteQuery(options);
}

/** For when the player applies his filters: a list that couldn't be had is asked for again. */
export function forgetFailure(queryClient: QueryClient, queryKey: QueryKey): void {
  queryClient.removeQueries({ queryKey, exact: true, predicate: ({ state }) => state.status === 'error' });
}

function keepFirstPage<Item>(data: Pages<Item> | undefined): Pages<Item> | undefined {
  return data && { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) };
}
