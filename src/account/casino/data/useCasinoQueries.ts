/*
 * Binds the casino queries to React components. Keys, lifetimes and fetching come from
 * casinoQueries; these hooks add only the enabled switch, a default page size and, for the growing
 * list, one flat array and a guarded way to load more.
 */
import { useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useCallback, useMemo, useRef } from 'react';
import type { CasinoGamesFilter } from './casinoGamesFilter';
import {
  casinoCategoriesQuery,
  casinoGamesInfiniteQuery,
  casinoGamesPageQuery,
  casinoProvidersQuery,
} from './casinoQueries';

const PAGE_SIZE = 40;

export function useCasinoProviders(slotegratorOnly = true, { enabled = true } = {}) {
  return useQuery({ ...casinoProvidersQuery(slotegratorOnly), enabled });
}

export function useCasinoCategories() {
  return useQuery(casinoCategoriesQuery());
}

export function useCasinoGamesPage(filter: CasinoGamesFilter, page = 1, pageSize = PAGE_SIZE, { enabled = true } = {}) {
  return useQuery({ ...casinoGamesPageQuery(filter, page, pageSize), enabled });
}

/** All pages that have been loaded so far, as one list. */
export function useCasinoGames(filter: CasinoGamesFilter, pageSize = PAGE_SIZE) {
  const query = useInfiniteQuery(casinoGamesInfiniteQuery(filter, pageSize));
  const pages = query.data?.pages;
  // Keeps the same array between renders until the pages change, so memoized children needn't draw
  // again.
  const allGames = useMemo(() => pages?.flatMap(({ items }) => items) ?? [], [pages]);
  const total = pages?.[0]?.total ?? 0;
  const { error, fetchNextPage, hasNextPage, isFetchingNextPage, isLoading } = query;

  // Whoever scrolls asks many times before the first answer has even been drawn.
  const isAsked = useRef(false);
  // The ref changes at once, while isFetchingNextPage is only seen after a render. By default
  // fetchNextPage resolves even when the fetch fails, so the ref is released and a later call can
  // try again.
  const loadMore = useCallback(async () => {
    if (isAsked.current || !hasNextPage) return;
    isAsked.current = true;
    await fetchNextPage();
    isAsked.current = false;
  }, [fetchNextPage, hasNextPage]);
  return { allGames, total, error, isLoading, isFetchingNextPage, loadMore };
}
