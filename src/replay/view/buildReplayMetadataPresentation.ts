/*
 * Turns a replay document into the short texts that its header shows. The builder trims the names,
 * looks up the labels and merges in two partial results, one for the stakes and one for the time.
 * Optional values are spread in under a condition, so a missing one leaves no key behind. The
 * number of rows is counted from the same values and decides the layout.
 */
import { formatDate } from '../../figures/dates';
import { groupDigits } from '../../figures/numbers';
import type { TextLookUp } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import type { HandReplayDocument, ReplayCurrency, ReplaySource, ReplayStakes } from '../document/HandReplayDocument';
import { hasBlinds, isZeroAmount } from '../narration/narrationWords';

/** What the header says about a hand. What doesn't apply is absent. */
export interface HandReplayMetadataPresentation {
  readonly headline: string;
  readonly description?: string;
  /** Only when the headline is another. */
  readonly tableName?: string;
  readonly playerLabel: string;
  readonly playerAriaLabel: string;
  readonly siteName?: string;
  readonly gameLabel: string;
  readonly compactGameLabel: string;
  readonly modeLabel: string;
  readonly tournamentStageLabel?: string;
  readonly stakesLabel: string;
  /**
   * Carries the currency only when there is no ante, since otherwise the ante comes last and
   * carries it.
   */
  readonly blindsLabel?: string;
  readonly anteLabel?: string;
  readonly playedAt?: string;
  readonly playedAtLabel?: string;
  readonly playedAtCompactLabel?: string;
  /**
   * Counts the description and the time on top of a fixed base. Table, stage and site don't change
   * it.
   */
  readonly rowCount: number;
  readonly layout: HandReplayMetadataLayout;
}

export type HandReplayMetadataLayout = 'standard' | 'tall';

const FEWEST_ROWS = 4;
const ROWS_OF_TALL_LAYOUT = 6;

/**
 * The check against the document's type makes a new betting structure a compile error until it has
 * a key here.
 */
const structureKeys = {
  'no-limit': 'noLimit',
  'pot-limit': 'potLimit',
  'fixed-limit': 'fixedLimit',
} satisfies Record<ReplaySource['bettingStructure'], string>;

const currencySymbols = new Map([
  ['USD', '$'],
  ['EUR', '€'],
  ['GBP', '£'],
  ['JPY', '¥'],
]);

export function buildReplayMetadataPresentation(
  replay: HandReplayDocument,
  t: TextLookUp,
): HandReplayMetadataPresentation {
  const { source, table, players } = replay;
  // A title of nothing but spaces trims to an empty string, and `||` passes over that to the
  // table's name, where `??` would keep it.
  const headline = replay.title?.trim() || table.name.trim();
  const description = replay.description?.trim();
  const siteName = source.provenance.siteName?.trim();
  // The same path serves the long and the short names: "aof" with "no-limit" gives "aof.noLimit",
  // which both groups of texts must have.
  const game = `${source.variant}.${structureKeys[source.bettingStructure]}`;
  const isTournament = source.mode === 'tournament';
  const played = describePlayedAt(replay.playedAt);
  // Description or time alone makes 5 rows, still the standard layout; both make 6, the tall one.
  const rowCount = FEWEST_ROWS + (description ? 1 : 0) + (played ? 1 : 0);
  return {
    headline,
    ...(description && { description }),
    ...(!isSameName(table.name, headline) && { tableName: table.name.trim() }),
    playerLabel: String(players.length),
    playerAriaLabel: t('HandReplay:details.playersAtTable', { count: players.length, seats: table.maxSeats }),
    ...(siteName && { siteName }),
    gameLabel: t(`HandReplay:details.games.${game}`),
    compactGameLabel: t(`HandReplay:details.shortGames.${game}`),
    modeLabel: t(isTournament ? 'HandReplay:details.tournament' : 'HandReplay:details.cash'),
    ...(isTournament &&
      source.tournamentStage === 'final' && { tournamentStageLabel: t('HandReplay:details.finalTable') }),
    ...describeStakes(replay.stakes, replay.currency, t),
    ...played,
    rowCount,
    layout: rowCount >= ROWS_OF_TALL_LAYOUT ? 'tall' : 'standard',
  };
}

/** The currency stands once, behind the last amount. */
function describeStakes(stakes: ReplayStakes, currency: ReplayCurrency, t: TextLookUp) {
  const { smallBlind, bigBlind, ante } = stakes;
  // Amounts are strings, so zero may be written "0" or "0.00"; a plain comparison with "0" would
  // miss the second.
  const hasAnte = !isZeroAmount(ante);
  const anteLabel = hasAnte ? withCurrency(groupDigits(ante), ante, currency, t) : undefined;
  const blinds = `${groupDigits(smallBlind)} / ${groupDigits(bigBlind)}`;
  const blindsLabel = hasAnte ? setApart(blinds) : withCurrency(blinds, bigBlind, currency, t);
  // Blinds of 50 and 100 with an ante of 10 chips become "Blinds 50 / 100 · Ante 10 chips". A part
  // that doesn't apply is filtered out, and if none is left the text for no stakes takes over.
  const parts = [
    hasBlinds(stakes) && t('HandReplay:details.blinds', { amounts: blindsLabel }),
    anteLabel && t('HandReplay:details.ante', { amount: anteLabel }),
  ].filter(Boolean);
  return {
    stakesLabel: parts.join(' · ') || t('HandReplay:details.noStakes', { amount: withCurrency('0', '0', currency, t) }),
    ...(hasBlinds(stakes) && { blindsLabel }),
    ...(anteLabel && { anteLabel }),
  };
}

function withCurrency(amounts: string, lastAmount: string, { type, code }: ReplayCurrency, t: TextLookUp): string {
  if (type === 'tournament_chips') {
    // The last amount stands next to the word for chips, so it is the one that decides between
    // singular and plural.
    return t('HandReplay:details.chips', { amounts: setApart(amounts), count: Number(lastAmount) });
  }
  // The symbol is looked up for fiat money alone. Any other type, or a code without a symbol,
  // shows the code.
  return setApart(`${amounts} ${(type === 'fiat' && currencySymbols.get(code)) || code}`);
}

function describePlayedAt(playedAt: string | undefined) {
  // A missing time becomes an invalid date, so one test catches both that and a string which can't
  // be parsed.
  const time = new Date(playedAt ?? Number.NaN);
  if (!playedAt || Number.isNaN(time.getTime())) return undefined;
  const parts = { year: 'numeric', month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
  return {
    playedAt,
    playedAtLabel: formatDate(time, { ...parts, timeZoneName: 'short' }),
    playedAtCompactLabel: formatDate(time, parts),
  };
}

function isSameName(first: string, second: string): boolean {
  const simplify = (name: string): string => name.trim().replace(/\s+/g, ' ').toLocaleLowerCase('en-US');
  return simplify(first) === simplify(second);
}
