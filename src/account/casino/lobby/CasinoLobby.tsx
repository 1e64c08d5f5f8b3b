/*
 * Puts the casino's lobby together from three queries: providers, categories and the games that
 * fit the current filters. The filter state is shared: the panel changes it, the games query
 * follows it, and the grid is rebuilt when its key changes. The row on top and the grid start
 * games through the same useGameLaunch, so one launchingId serves both. The scrolling column
 * belongs to this component, which lends it to the grid and to useKeptScroll.
 */
import { useQueryClient } from '@tanstack/react-query';
import ArrowUp from 'lucide-react/icons/arrow-up';
import Gamepad2 from 'lucide-react/icons/gamepad-2';
import { useEffect, useMemo, useRef } from 'react';
import { useTexts } from '../../../i18n';
import { Button } from '../../../ui/Button';
import { IconButton } from '../../../ui/IconButton';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { useElementSize } from '../../../ui/useElementSize';
import { indexCasinoGroupsById } from '../data/casinoLabels';
import { refetchFailedCasinoQueries } from '../data/casinoQueries';
import { useCasinoCategories, useCasinoGames, useCasinoProviders } from '../data/useCasinoQueries';
import { useGameLaunch } from '../launch/useGameLaunch';
import { CasinoGamesGrid } from './CasinoGamesGrid';
import styles from './CasinoLobby.module.css';
import { FilterPanel } from './FilterPanel';
import { SkeletonCard } from './GameCard';
import { sortCasinoGroups, toCategoryOption, toProviderOption } from './groupOptions';
import { usePreloadedGames, usePreloadedIcons } from './preloadCasinoImages';
import { TopOfTheCharts } from './TopOfTheCharts';
import { useCasinoLobbyFilters } from './useCasinoLobbyFilters';
import { useKeptScroll } from './useKeptScroll';

interface CasinoLobbyProps {
  showError: (message: string) => void;
}

/**
 * A full page of 36 games in four columns makes nine rows, so the grid asks for the next page once
 * the row with index 6 is built.
 */
const PAGE_SIZE = 36;
const SKELETONS = 20;

/** The casino's games: to look through, to narrow down, and to play. */
export default function CasinoLobby({ showError }: CasinoLobbyProps) {
  const t = useTexts('Casino');
  const filters = useCasinoLobbyFilters();
  const providersQuery = useCasinoProviders();
  const categoriesQuery = useCasinoCategories();
  const games = useCasinoGames(filters.gamesFilter, PAGE_SIZE);
  useShownErrors(showError, [
    [providersQuery.error, t('Casino:errors.loadProvidersFailed')],
    [categoriesQuery.error, t('Casino:errors.loadCategoriesFailed')],
    [games.error, t('Casino:errors.loadGamesFailed')],
  ]);

  // Until the data arrives the list is empty. The fallback stands inside the memo, so it doesn't
  // make a new array, and with it new derived lists, on every render.
  const providers = useMemo(() => sortCasinoGroups(providersQuery.data ?? []), [providersQuery.data]);
  const categories = useMemo(() => sortCasinoGroups(categoriesQuery.data ?? []), [categoriesQuery.data]);
  // Cards look their provider up by the game's providerId, which spares a search through the list
  // for each card.
  const providersById = useMemo(() => indexCasinoGroupsById(providers), [providers]);
  const providerOptions = useMemo(() => providers.map(toProviderOption), [providers]);
  const categoryOptions = useMemo(() => categories.map(toCategoryOption), [categories]);
  usePreloadedIcons(providers, categories);
  usePreloadedGames(games.allGames, filters.filterKey);

  const cache = useQueryClient();
  const startAgain = (): void => {
    filters.clear();
    // There may be no games because they couldn't be had.
    void refetchFailedCasinoQueries(cache);
  };

  const { launchingId, launch } = useGameLaunch(showError);
  const column = useRef<HTMLDivElement>(null);
  // The width is taken from this inner element, not from the column that scrolls around it. It is
  // rendered in every state, so it can be measured before there are games.
  const content = useRef<HTMLDivElement>(null);
  const width = useElementSize(content)?.width;
  // The last argument turns true once the width is known; before that the grid can't lay out its
  // cards and isn't rendered.
  const scroll = useKeptScroll(column, filters, width !== undefined);

  // Under the heading stand skeletons during the first load, then either the notice that there are
  // no games or the grid. A new filterKey mounts a new grid, which forgets from which place the
  // old one last asked for more.
  return (
    <div className={styles.lobby} data-mobile={isMobileLayout || undefined}>
      <FilterPanel
        filters={filters}
        providers={providerOptions}
        categories={categoryOptions}
        isLoading={providersQuery.isLoading || categoriesQuery.isLoading}
      />
      <div ref={column} className={styles.column} onScroll={scroll.handleScroll}>
        <div ref={content}>
          {!filters.isFiltered && (
            <TopOfTheCharts providers={providersById} launchingId={launchingId} onLaunch={launch} />
          )}
          <h2 className={styles.heading}>{t('Casino:lobby.allGames')}</h2>
          {games.isLoading && <SkeletonGrid />}
          {!games.isLoading && games.allGames.length === 0 && <NoGames onClear={startAgain} />}
          {games.allGames.length > 0 && width !== undefined && (
            <CasinoGamesGrid
              key={filters.filterKey}
              games={games.allGames}
              total={games.total}
              providers={providersById}
              launchingId={launchingId}
              isLoadingMore={games.isFetchingNextPage}
              width={width}
              scroller={column}
              onLaunch={launch}
              onLoadMore={games.loadMore}
            />
          )}
        </div>
      </div>
      {scroll.isFarDown && (
        <IconButton
          label={t('Casino:lobby.scrollToTop')}
          variant="filled"
          size="large"
          className={styles.toTop}
          onClick={scroll.toTop}
        >
          <ArrowUp />
        </IconButton>
      )}
    </div>
  );
}

function SkeletonGrid() {
  return (
    <div className={styles.skeletons}>
      {Array.from({ length: SKELETONS }, (_, index) => (
        <div key={index} className={styles.skeleton}>
          <SkeletonCard />
        </div>
      ))}
    </div>
  );
}

/**
 * This also appears when the games failed to load, which is why its button leads to startAgain and
 * not just to clearing the filters.
 */
function NoGames({ onClear }: { onClear: () => void }) {
  const t = useTexts('Casino');
  return (
    <div className={styles.empty}>
      <Gamepad2 aria-hidden />
      <p>{t('Casino:lobby.noGamesFound')}</p>
      <Button onClick={onClear}>{t('Casino:lobby.clearFilters')}</Button>
    </div>
  );
}

/** Each failure is told once. */
function useShownErrors(showError: (message: string) => void, errors: [Error | null, string][]): void {
  // Errors are remembered by identity, so the same object stays quiet over later renders, while a
  // new error with the same text is told again.
  const shown = useRef(new WeakSet<Error>());
  // The effect has no dependency list because the array of errors is new on each render; the set
  // keeps the repeated runs from repeating messages.
  useEffect(() => {
    for (const [error, fallback] of errors) {
      if (!error || shown.current.has(error)) continue;
      shown.current.add(error);
      // An error with an empty message gets the translated fallback.
      showError(error.message || fallback);
    }
  });
}
