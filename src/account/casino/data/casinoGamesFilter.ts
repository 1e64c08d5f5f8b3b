/**
 * Turns a games filter into one canonical form, which serves both as part of the query key and as
 * the variables sent to the server. Blank texts and empty lists fall away, a missing status
 * becomes the active one, and an isMobile of false is kept. Lists are trimmed, then deduplicated
 * and sorted, so [' b', 'a', 'b'] and ['a', 'b'] share one cache entry.
 */
export interface CasinoGamesFilter {
  status?: string;
  mainProvider?: string;
  isMobile?: boolean;
  searchTitle?: string;
  providerIds?: readonly string[];
  categoryIds?: readonly string[];
  tagSlugs?: readonly string[];
}

/** Games that can be played. */
const ACTIVE = 'Active';

/** Holds only what narrows the list, and the same for the same games. */
export function normalizeCasinoGamesFilter(filter: CasinoGamesFilter = {}): CasinoGamesFilter {
  const { isMobile } = filter;
  return {
    status: filter.status?.trim() || ACTIVE,
    ...named('mainProvider', filter.mainProvider?.trim()),
    ...(typeof isMobile === 'boolean' && { isMobile }),
    ...named('searchTitle', filter.searchTitle?.trim()),
    ...named('providerIds', normalizeTexts(filter.providerIds)),
    ...named('categoryIds', normalizeTexts(filter.categoryIds)),
    ...named('tagSlugs', normalizeTexts(filter.tagSlugs)),
  };
}

function named<Name extends keyof CasinoGamesFilter>(
  name: Name,
  value: (CasinoGamesFilter[Name] & (string | readonly string[])) | undefined,
): CasinoGamesFilter {
  return value?.length ? { [name]: value } : {};
}

function normalizeTexts(texts: readonly string[] = []): string[] {
  return [...new Set(texts.map((text) => text.trim()).filter(Boolean))].sort();
}
