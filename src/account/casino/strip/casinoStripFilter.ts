import { trimmedOrUndefined } from '../../../protocol/values';
import type { CasinoGamesFilter } from '../data/casinoGamesFilter';

interface StripFilter extends CasinoGamesFilter {
  /** Says what the fields beside it leave open. */
  filter?: CasinoGamesFilter;
}

const DEFAULT_PAGE_SIZE = 20;

/** Undefined when nothing was said at all. */
export function mergeCasinoStripFilter({ filter, ...own }: StripFilter): CasinoGamesFilter | undefined {
  if (!filter && Object.values(own).every((value) => value == null)) return undefined;
  return {
    ...filter,
    status: trimmedOrUndefined(own.status) ?? trimmedOrUndefined(filter?.status),
    mainProvider: trimmedOrUndefined(own.mainProvider) ?? trimmedOrUndefined(filter?.mainProvider),
    isMobile: own.isMobile ?? filter?.isMobile,
    searchTitle: trimmedOrUndefined(own.searchTitle) ?? trimmedOrUndefined(filter?.searchTitle),
    providerIds: readTexts(own.providerIds) ?? readTexts(filter?.providerIds),
    categoryIds: readTexts(own.categoryIds) ?? readTexts(filter?.categoryIds),
    tagSlugs: readTexts(own.tagSlugs) ?? readTexts(filter?.tagSlugs),
  };
}

/** The makers that are asked for, as they are compared. The list counts for more than the single one. */
export function readProviderSlugs(providerSlugs: readonly string[] | undefined, providerSlug = ''): string[] {
  return (readTexts(providerSlugs) ?? readTexts([providerSlug]) ?? []).map((slug) => slug.toLowerCase());
}

export interface StripPage {
  page: number;
  pageSize: number;
  /** Of shown games. */
  limit: number;
}

/** Numbers that make no sense give way to the usual ones. */
export function readStripPage({ page, pageSize, limit }: Partial<StripPage>): StripPage {
  const size = readCount(pageSize) ?? DEFAULT_PAGE_SIZE;
  const most = limit ? (readCount(limit) ?? DEFAULT_PAGE_SIZE) : null;
  return { page: readCount(page) ?? 1, pageSize: Math.max(size, most ?? 0), limit: most ?? Infinity };
}

function readCount(value = 0): number | null {
  return Number.isFinite(value) && value >= 1 ? Math.floor(value) : null;
}

function readTexts(texts: readonly string[] | undefined): string[] | undefined {
  const usable = (texts ?? []).map((text) => text.trim()).filter(Boolean);
  return usable.length > 0 ? usable : undefined;
}
