import { useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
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

export function useCasinoGamesPage(
  filter: CasinoGamesFilter,
  page = 1,
  pageSize = PAGE_SIZE,
  { enabled = true } = {},
) {
  return useQuery({ ...casinoGamesPageQuery(filter, page, pageSize), enabled });
}

/** All pages that have been loaded so far, as one list. */
export function useCasinoGames(filter: CasinoGamesFilter, pageSize = PAGE_SIZE) {
  const query = useInfiniteQuery(casinoGamesInfiniteQuery(filter, pageSize));
  const pages = query.data?.pages;
  const allGames = useMemo(() => pages?.flatMap(({ items }) => items) ?? [], [pages]);
  const total = pages?.[0]?.total ?? 0;
  const { error, fetchNextPage, isFetchingNextPage, isLoading } = query;
  return { allGames, total, hasMore: allGames.length < total, error, fetchNextPage, isFetchingNextPage, isLoading };
}
