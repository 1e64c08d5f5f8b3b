import {
  infiniteQueryOptions,
  queryOptions,
  type EnsureQueryDataOptions,
  type QueryClient,
  type QueryKey,
} from '@tanstack/react-query';
import { CasinoApi } from './CasinoApi';
import { normalizeCasinoGamesFilter, type CasinoGamesFilter } from './casinoGamesFilter';
import type { CasinoGame, CasinoGamesPage } from './casinoRecords';

/** The maker behind which the server gathers the games of all others. */
export const GAMES_AGGREGATOR = 'slotegrator';

/** The casino's catalogue changes rarely. A return within this time asks the server nothing. */
const FRESH_MS = 5 * 60_000;
const KEPT_MS = 15 * 60_000;
const LOOK_UP_PAGE_SIZE = 80;

const lifetime = { staleTime: FRESH_MS, gcTime: KEPT_MS, retry: 1, refetchOnWindowFocus: false } as const;

export const casinoQueryKeys = {
  gameById: (id: string) => ['casino', 'gameById', id],
  gameBySlug: (slug: string, isMobile: boolean) => ['casino', 'gameBySlug', slug, isMobile],
  providers: (slotegratorOnly: boolean) => ['casino', 'providers', slotegratorOnly],
  categories: () => ['casino', 'categories'],
  games: (filter: CasinoGamesFilter, pageSize: number) => ['casino', 'games', filter, pageSize],
  gamesPage: (filter: CasinoGamesFilter, page: number, pageSize: number) => [
    'casino',
    'gamesPage',
    filter,
    page,
    pageSize,
  ],
};

export function casinoProvidersQuery(slotegratorOnly = true) {
  return queryOptions({
    ...lifetime,
    queryKey: casinoQueryKeys.providers(slotegratorOnly),
    queryFn: ({ signal }) => CasinoApi.getProviders(slotegratorOnly, signal),
  });
}

export function casinoCategoriesQuery() {
  return queryOptions({
    ...lifetime,
    queryKey: casinoQueryKeys.categories(),
    queryFn: ({ signal }) => CasinoApi.getCategories(signal),
  });
}

/** The whole list, which grows page by page. */
export function casinoGamesInfiniteQuery(filter: CasinoGamesFilter, pageSize: number) {
  const wanted = normalizeCasinoGamesFilter(filter);
  return infiniteQueryOptions({
    ...lifetime,
    queryKey: casinoQueryKeys.games(wanted, pageSize),
    queryFn: ({ client, pageParam, signal }) => fetchGames(client, wanted, pageParam, pageSize, signal),
    initialPageParam: 1,
    getNextPageParam: (page, _pages, askedPage) => getNextCasinoGamesPage(askedPage, page, pageSize),
  });
}

export function casinoGamesPageQuery(filter: CasinoGamesFilter, page: number, pageSize: number) {
  const wanted = normalizeCasinoGamesFilter(filter);
  const wantedPage = isPositive(page) ? page : 1;
  return queryOptions({
    ...lifetime,
    queryKey: casinoQueryKeys.gamesPage(wanted, wantedPage, pageSize),
    queryFn: ({ client, signal }) => fetchGames(client, wanted, wantedPage, pageSize, signal),
  });
}

/** Undefined behind the last one. Which page it was, the client knows better than the answer. */
export function getNextCasinoGamesPage(
  page: number,
  { pageSize, total }: Pick<CasinoGamesPage, 'pageSize' | 'total'>,
  requestedPageSize: number,
): number | undefined {
  const lastPage = Math.ceil(total / (isPositive(pageSize) ? pageSize : requestedPageSize));
  return page + 1 <= lastPage ? page + 1 : undefined;
}

/** One game whose title isn't known for certain. The server finds games by their titles only. */
export function casinoGameBySlugQuery(slug: string, isMobile: boolean, titleHint = '') {
  return queryOptions<CasinoGame | null>({
    ...lifetime,
    // A launch waits for it, and goes on without it.
    retry: false,
    queryKey: casinoQueryKeys.gameBySlug(slug.trim(), isMobile),
    queryFn: ({ client, signal }) => fetchCasinoGameBySlug(client, { slug, isMobile, titleHint }, signal),
  });
}

export async function fetchCasinoGameBySlug(
  cache: QueryClient,
  { slug, isMobile, titleHint }: { slug: string; isMobile: boolean; titleHint: string },
  signal?: AbortSignal,
): Promise<CasinoGame | null> {
  const wanted = slug.trim();
  if (!wanted) return null;
  const titles = new Set([titleHint.trim(), slugToSearchTitle(wanted)].filter(Boolean));
  for (const searchTitle of titles) {
    const filter = normalizeCasinoGamesFilter({ mainProvider: GAMES_AGGREGATOR, isMobile, searchTitle });
    // One after the other: the second title is only asked for when the first has found nothing.
    const { items } = await fetchGames(cache, filter, 1, LOOK_UP_PAGE_SIZE, signal);
    const game = items.find((item) => item.slug === wanted);
    if (game) return game;
  }
  return null;
}

export function slugToSearchTitle(slug: string): string {
  return slug
    .trim()
    .replace(/-mobile$/i, '')
    .replace(/[-_]+/g, ' ')
    .trim();
}

export function getCachedCasinoGameBySlug(cache: QueryClient, slug: string, isMobile: boolean): CasinoGame | undefined {
  const wanted = slug.trim();
  if (!wanted) return undefined;
  return cache.getQueryData<CasinoGame>(casinoQueryKeys.gameBySlug(wanted, isMobile)) ?? undefined;
}

/** The cached data of a query, or its fetch, which the signal ends. */
export async function ensureCasinoQuery<Data, Key extends QueryKey>(
  cache: QueryClient,
  query: EnsureQueryDataOptions<Data, Error, Data, Key>,
  signal?: AbortSignal,
): Promise<Data> {
  if (signal?.aborted) throw new DOMException('Aborted', 'AbortError');
  const cancel = (): void => void cache.cancelQueries({ queryKey: query.queryKey, exact: true });
  signal?.addEventListener('abort', cancel, { once: true });
  try {
    return await cache.ensureQueryData(query);
  } finally {
    signal?.removeEventListener('abort', cancel);
  }
}

/** Those that the screen shows. */
export async function refetchFailedCasinoQueries(cache: QueryClient): Promise<void> {
  await cache.refetchQueries({
    queryKey: ['casino'],
    type: 'active',
    predicate: ({ state }) => state.status === 'error',
  });
}

async function fetchGames(
  cache: QueryClient,
  filter: CasinoGamesFilter,
  page: number,
  pageSize: number,
  signal?: AbortSignal,
): Promise<CasinoGamesPage> {
  const games = await CasinoApi.getGames(page, pageSize, filter, signal);
  primeCasinoGameCache(cache, games.items);
  return games;
}

/** Whoever has seen a game in a list needn't ask for it again. */
function primeCasinoGameCache(cache: QueryClient, games: readonly CasinoGame[]): void {
  for (const game of games) {
    cache.setQueryData(casinoQueryKeys.gameById(game.id), game);
    const slug = game.slug?.trim();
    if (slug && game.mobileClient) cache.setQueryData(casinoQueryKeys.gameBySlug(slug, true), game);
    if (slug && game.desktopClient) cache.setQueryData(casinoQueryKeys.gameBySlug(slug, false), game);
  }
}

function isPositive(value: number): boolean {
  return Number.isFinite(value) && value > 0;
}
