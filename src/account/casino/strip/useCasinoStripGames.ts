/*
 * Loads one page of games for a strip and turns it into cards. Makers named by slug are first
 * looked up in the provider list, and the games query waits until at least one id is found. The
 * page is then cut to the limit and joined with the makers.
 */
import { useMemo } from 'react';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import type { CasinoGamesFilter } from '../data/casinoGamesFilter';
import { indexCasinoGroupsById } from '../data/casinoLabels';
import { useCasinoGamesPage, useCasinoProviders } from '../data/useCasinoQueries';
import { toCasinoGameCard, type CasinoGameCard } from './casinoGameCard';
import { mergeCasinoStripFilter, readProviderSlugs, readStripPage, type StripPage } from './casinoStripFilter';

export interface CasinoStripRequest extends CasinoGamesFilter, Partial<StripPage> {
  filter?: CasinoGamesFilter;
  /** A maker's name, where his id isn't known. */
  providerSlug?: string;
  providerSlugs?: readonly string[];
}

/**
 * One shared array: a new one in each render would change the memo's dependencies and rebuild the
 * cards.
 */
const noProviders = [] as const;

export function useCasinoStripGames(request: CasinoStripRequest): {
  cards: readonly CasinoGameCard[];
  isLoading: boolean;
  error: Error | null;
} {
  const { filter, page, pageSize, limit, providerSlug, providerSlugs, ...own } = request;
  const slugs = readProviderSlugs(providerSlugs, providerSlug);
  const { data: providers = noProviders } = useCasinoProviders(true, { enabled: slugs.length > 0 });
  const slugIds = providers.filter(({ slug }) => slug && slugs.includes(slug.trim().toLowerCase())).map(({ id }) => id);

  const wanted = readStripPage({ page, pageSize, limit });
  // Ids given directly go before those found by slug. If there are neither, the merge takes the
  // empty list as unset and uses the filter's.
  const games = useCasinoGamesPage(
    mergeCasinoStripFilter({
      filter,
      ...own,
      isMobile: own.isMobile ?? isMobileLayout,
      providerIds: own.providerIds ?? slugIds,
    }) ?? {},
    wanted.page,
    wanted.pageSize,
    // Without their maker these would be anybody's games.
    { enabled: slugs.length === 0 || slugIds.length > 0 },
  );
  const items = games.data?.items;
  // Without a limit it is Infinity, and slice keeps the whole page. With limit 7, a page of 20
  // games gives cards with index 1 to 7.
  const cards = useMemo(() => {
    const providersById = indexCasinoGroupsById(providers);
    return (items ?? [])
      .slice(0, wanted.limit)
      .map((game, position) => toCasinoGameCard(game, position + 1, providersById));
  }, [items, providers, wanted.limit]);
  return { cards, isLoading: games.isLoading, error: games.error };
}
