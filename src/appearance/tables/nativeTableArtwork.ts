/*
 * Holds the table of native felts and picks one from what is known of a table.
 * resolveNativeTableArtwork lets chooseArtwork find the felt and then takes the address for the
 * viewport asked for. Tournament flags are looked at first, then the type of game, and only 'aof'
 * tables go on to stake level and coin. Addresses and swatches are made once, when the module
 * loads.
 */
import { withAppearanceRevision } from '../../cards/appearanceRevision';
import type { AppearanceViewport } from '../AppearanceViewport';
import { gradient } from '../gradient';
import { normalizeText } from './roomConditions';

/** The picture of a felt in both layouts. */
export interface NativeTableArtwork {
  readonly desktop: string;
  readonly mobile: string;
  /** A background by which a menu shows it. */
  readonly swatch: string;
}

/**
 * A catalogue of another make can be passed to resolveNativeTableArtwork, as long as it fills each
 * of these places; the maps may be empty, since the fallback then answers.
 */
export interface NativeTableArtworkCatalog {
  readonly standard: NativeTableArtwork;
  readonly tournament: NativeTableArtwork;
  readonly tournamentFinal: NativeTableArtwork;
  readonly aof: {
    readonly fallback: NativeTableArtwork;
    readonly byStakeLevel: ReadonlyMap<string, NativeTableArtwork>;
    readonly byCryptoCurrency: ReadonlyMap<string, NativeTableArtwork>;
  };
}

/** What is known of a table when its felt is chosen; a lobby knows it as well as the table itself. */
export interface NativeArtworkContext {
  viewport: AppearanceViewport;
  /**
   * The text fields are normalized before they are compared, so ' AoF' and 'aof' mean the same. A
   * missing field simply matches none of the special cases.
   */
  gameType?: string;
  currencyType?: string;
  currency?: string;
  stakeLevel?: string;
  isTournamentTable?: boolean;
  isFinalTournamentTable?: boolean;
}

/**
 * One object serves both as the 'low' level and as the fallback, so the two can't drift apart. It
 * has to be declared above the catalogue, which reads it at once.
 */
const lowStakes = describeArtwork('-low', '#5e3d3c', '#efd845');

export const nativeTableArtworkCatalog: NativeTableArtworkCatalog = {
  standard: describeArtwork('', '#5e3d3c', '#efd845'),
  tournament: describeArtwork('-tournament', '#8d4035', '#f52740'),
  tournamentFinal: describeArtwork('-tournament-final', '#8d4035', '#fae0c9'),
  aof: {
    fallback: lowStakes,
    byStakeLevel: new Map([
      ['low', lowStakes],
      ['mid', describeArtwork('-mid', '#9c1f38', '#d33e55')],
      ['high', describeArtwork('-high', '#19181b', '#686a70')],
    ]),
    byCryptoCurrency: describeCoinArtworks([
      ['aura', '#af2133', '#f52740'],
      ['bnb', '#4a381e', '#ffdc3e'],
      ['busd', '#b68f17', '#fff12c'],
      ['dai', '#f5ac37', '#fff12c'],
      ['doge', '#6e5130', '#cfb66c'],
      ['dot', '#ff4aa2', '#ffdc3e'],
      ['kltv', '#3f2418', '#b27d41'],
      ['opl', '#565aa6', '#ff154c'],
      ['shib', '#f65e5a', '#ffa409'],
      ['sol', '#4ad7b0', '#957aa6'],
      ['solama', '#9f6f2d', '#ffdc3e'],
      ['usdc', '#3274a5', '#3ec8ff'],
      ['usdt', '#2f8f72', '#4ad7b0'],
      ['vlx', '#5e3d8d', '#5e8bff'],
      ['xmr', '#9f3518', '#ff732b'],
    ]),
  },
};

/** The address of the felt that a table has of its own: by tournament, stake level or coin. */
export function resolveNativeTableArtwork(
  context: NativeArtworkContext,
  catalog: NativeTableArtworkCatalog = nativeTableArtworkCatalog,
): string {
  // The viewport is itself the key: 'desktop' or 'mobile' picks the field of the same name.
  return chooseArtwork(context, catalog)[context.viewport];
}

function chooseArtwork(context: NativeArtworkContext, catalog: NativeTableArtworkCatalog): NativeTableArtwork {
  // The final comes first because such a table may carry both flags; the other way round it would
  // get the ordinary tournament felt.
  if (context.isFinalTournamentTable) return catalog.tournamentFinal;
  if (context.isTournamentTable) return catalog.tournament;
  if (normalizeText(context.gameType) !== 'aof') return catalog.standard;

  const { fallback, byStakeLevel, byCryptoCurrency } = catalog.aof;
  // An unknown or missing level gives the fallback. A Map finds only what was put in, so even
  // 'constructor' counts as unknown.
  const ofStakeLevel = byStakeLevel.get(normalizeText(context.stakeLevel)) ?? fallback;
  if (normalizeText(context.currencyType) !== 'crypto') return ofStakeLevel;
  // A known coin outranks the stake level: 'mid' with 'USDT' gives '-usdt', while 'btc' isn't in
  // the map and leaves '-mid'. For fiat money the coin is never looked up.
  return byCryptoCurrency.get(normalizeText(context.currency)) ?? ofStakeLevel;
}

function describeArtwork(suffix: string, from: string, to: string): NativeTableArtwork {
  return {
    desktop: getArtworkUrl(`desktop-game-table${suffix}.svg`),
    mobile: getArtworkUrl(`mobile-game-table${suffix}.svg`),
    swatch: gradient(from, to),
  };
}

/** Relative to the page, which may lie in any folder. */
function getArtworkUrl(file: string): string {
  return withAppearanceRevision(`./images/table/${file}`);
}

function describeCoinArtworks(coins: [code: string, from: string, to: string][]): Map<string, NativeTableArtwork> {
  // The code is both the key of the map and the suffix of the file. It must be in lower case, as
  // the lookup asks with normalized text.
  return new Map(coins.map(([code, from, to]) => [code, describeArtwork(`-${code}`, from, to)]));
}
