/*
 * Describes the casino's games, makers and categories in the shape that clients ask for. A request
 * for games first picks the list by tag, then filters it, cuts out one page and only then
 * describes what is left. The origin is put before the picture paths, so the same catalogue serves
 * under whatever address the caller passes in.
 */
import { categories, listCategoryIds } from './categories';
import { casinoGames, popularGames, type CasinoGame } from './games';
import { makers } from './makers';
import { PICTURES_PATH } from './paths';
import { getPayTable, getReturnToPlayer } from './rules/slots';

/** As clients name it. */
export interface CasinoGamesFilter {
  /**
   * Null, a missing value and an empty list all mean that this filter doesn't restrict anything. A
   * status other than "Active" matches no game, since all are described as active.
   */
  readonly status?: string | null;
  readonly mainProvider?: string | null;
  readonly searchTitle?: string | null;
  readonly providerIds?: readonly string[] | null;
  readonly categoryIds?: readonly string[] | null;
  readonly tagSlugs?: readonly string[] | null;
}

/** Under whose name clients ask for the games of all makers. */
const AGGREGATOR = 'slotegrator';
const LARGEST_PAGE = 100;
/** The maker whose games the telephone's home shows, and the name under which it asks for them. */
const featured = { makerId: 'velmora', slug: 'slotegrator-hacksawgaming' };
const popular = { id: 'top', slug: 'top-of-the-charts', title: 'Top of the Charts' };

/** What one chip on red, on the bank or on "under" brings back in the long run. */
const returnsOfTables = { roulette: 36 / 37, baccarat: 0.9894, dice: (15 / 36) * 2.3, blackjack: null };

/**
 * Page numbers start at 1, and values out of range are pulled in rather than refused: page 0
 * becomes 1, a size of 500 becomes 100. Page 2 of size 24 takes the places 24 to 47. Beyond the
 * last page the items are empty, but the total still counts all matches.
 */
export function listGames(page: number, pageSize: number, filter: CasinoGamesFilter, origin: string) {
  const size = Math.min(Math.max(pageSize, 1), LARGEST_PAGE);
  const number = Math.max(page, 1);
  const games = findTagged(filter.tagSlugs).filter((game) => matches(game, filter));
  const items = games.slice((number - 1) * size, number * size).map((game) => describeGame(game, origin));
  return { total: games.length, page: number, pageSize: size, items };
}

export function listProviders(origin: string) {
  // The featured maker's slug differs from its id. The games and their filter use the id.
  return makers.map(({ id, title }, position) => {
    const iconUrl = `${origin}${PICTURES_PATH}makers/${id}.svg`;
    return { id, slug: id === featured.makerId ? featured.slug : id, title, position, iconUrl, imageUrl: iconUrl };
  });
}

export function listCategories(origin: string) {
  return categories.map(({ id, title }, position) => {
    const iconUrl = `${origin}${PICTURES_PATH}categories/${id}.svg`;
    return { id, slug: id, title, position, iconUrl, imageUrl: iconUrl };
  });
}

/** The popular ones have an order of their own. No others have a tag. */
function findTagged(tagSlugs: CasinoGamesFilter['tagSlugs']): readonly CasinoGame[] {
  // Without tags the whole catalogue stays in its mixed order. With tags, only the popular one
  // finds anything, even if others stand beside it.
  if (!tagSlugs?.length) return casinoGames;
  return tagSlugs.includes(popular.slug) ? popularGames : [];
}

function matches(game: CasinoGame, filter: CasinoGamesFilter): boolean {
  const { categoryIds, mainProvider, providerIds, searchTitle, status } = filter;
  const text = fold(searchTitle ?? '');
  // All filters must agree, but within a list one hit is enough: a blackjack game passes for the
  // categories "dice" and "blackjack" together. A missing title folds to empty text, which every
  // title includes.
  return (
    (!status || status === 'Active') &&
    (!mainProvider || mainProvider === AGGREGATOR) &&
    fold(game.title).includes(text) &&
    (!providerIds?.length || providerIds.includes(game.makerId)) &&
    (!categoryIds?.length || listCategoryIds(game).some((id) => categoryIds.includes(id)))
  );
}

/** Nobody types the apostrophe of a title. */
function fold(text: string): string {
  // Title and search text both go through here, so "LAMPLIGHTERS-luck " finds "Lamplighter’s
  // Luck": both become "lamplighters luck". Trimming comes last because hyphens at the ends have
  // turned into spaces by then.
  return text
    .toLowerCase()
    .replace(/[’']/g, '')
    .replace(/[\s-]+/g, ' ')
    .trim();
}

function describeGame(game: CasinoGame, origin: string) {
  const { kind, makerId, slug, title, volatility } = game;
  const pictures = `${origin}${PICTURES_PATH}games/${slug}/`;
  // The position is the place in the whole catalogue, so it doesn't shift with filter or page. The
  // return of a slot machine is worked out from the pay table of its volatility; tables take
  // theirs by kind, for dice 15/36 × 2.3, about 0.958.
  return {
    id: slug,
    slug,
    externalId: slug,
    title,
    description: null,
    image: `${pictures}wide.svg`,
    alternativeImageFile: { id: slug, url: `${pictures}upright.svg`, type: 'image/svg+xml' },
    providerId: makerId,
    categoryIds: listCategoryIds(game),
    mobileClient: true,
    desktopClient: true,
    demoWorking: true,
    status: 'Active',
    mainProvider: AGGREGATOR,
    position: casinoGames.indexOf(game),
    rtp: kind === 'slots' ? getReturnToPlayer(getPayTable(volatility)) : returnsOfTables[kind],
    volatility,
    isBonusBuy: false,
    isMegaways: false,
    tags: popularGames.includes(game) ? [popular] : [],
  };
}
