import { useEffect, useMemo, useState } from 'react';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import type { CasinoGamesFilter } from '../data/casinoGamesFilter';
import { GAMES_AGGREGATOR } from '../data/casinoQueries';
import {
  readCasinoLobbyPreset,
  subscribeCasinoLobbyPreset,
  takeCasinoLobbyPreset,
  type CasinoLobbyPreset,
} from '../launch/casinoLobbyPreset';
import { restoreCasinoLobbyState } from './keptCasinoLobbyState';

const SEARCH_DELAY_MS = 300;

export interface CasinoLobbyFilters extends CasinoLobbyPreset {
  /** From the first letter on. */
  isFiltered: boolean;
  /** The same for the same list of games. */
  filterKey: string;
  gamesFilter: CasinoGamesFilter;
  /** Where a player who comes back left off. */
  firstScrollOffset: number;
  /** How many links have changed the filters since. */
  presetCount: number;
  setSearchInput: (text: string) => void;
  setProviderIds: (ids: string[]) => void;
  setCategoryIds: (ids: string[]) => void;
  clear: () => void;
}

const noFilters: CasinoLobbyPreset = { searchInput: '', providerIds: [], categoryIds: [] };

/** What narrows the list of games. A link into the casino counts for more than what the player set before. */
export function useCasinoLobbyFilters(): CasinoLobbyFilters {
  const [start] = useState(() => {
    const preset = readCasinoLobbyPreset();
    return preset ? { ...preset, scrollOffset: 0 } : (restoreCasinoLobbyState() ?? { ...noFilters, scrollOffset: 0 });
  });
  const [filters, setFilters] = useState<CasinoLobbyPreset>(start);
  const [searchTerm, setSearchTerm] = useState(start.searchInput.trim());
  const [presetCount, setPresetCount] = useState(0);
  const { searchInput, providerIds, categoryIds } = filters;

  useEffect(() => {
    const timer = setTimeout(() => setSearchTerm(searchInput.trim()), SEARCH_DELAY_MS);
    return () => clearTimeout(timer);
  }, [searchInput]);

  useEffect(() => {
    // Not before the lobby stands on the screen: until then the view library may begin it anew.
    takeCasinoLobbyPreset();
    return subscribeCasinoLobbyPreset((announced) => {
      const preset = takeCasinoLobbyPreset() ?? announced;
      setFilters(preset);
      setSearchTerm(preset.searchInput.trim());
      setPresetCount((count) => count + 1);
    });
  }, []);

  const gamesFilter = useMemo(
    () => ({
      mainProvider: GAMES_AGGREGATOR,
      isMobile: isMobileLayout,
      searchTitle: searchTerm,
      providerIds,
      categoryIds,
    }),
    [searchTerm, providerIds, categoryIds],
  );

  const change = (changes: Partial<CasinoLobbyPreset>): void => setFilters((last) => ({ ...last, ...changes }));
  return {
    ...filters,
    isFiltered: searchInput !== '' || providerIds.length > 0 || categoryIds.length > 0,
    filterKey: [searchTerm, providerIds.join(','), categoryIds.join(',')].join('|'),
    gamesFilter,
    firstScrollOffset: start.scrollOffset,
    presetCount,
    setSearchInput: (text) => change({ searchInput: text }),
    setProviderIds: (ids) => change({ providerIds: ids }),
    setCategoryIds: (ids) => change({ categoryIds: ids }),
    clear: () => {
      setFilters(noFilters);
      setSearchTerm('');
    },
  };
}
