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
  readonly blindsLabel?: string;
  readonly anteLabel?: string;
  readonly currencyLabel: string;
  readonly playedAt?: string;
  readonly playedAtLabel?: string;
  readonly playedAtCompactLabel?: string;
  readonly rowCount: number;
  readonly layout: HandReplayMetadataLayout;
}

export type HandReplayMetadataLayout = 'standard' | 'tall';

const FEWEST_ROWS = 4;
const ROWS_OF_TALL_LAYOUT = 6;

const structureLabels = {
  'no-limit': { full: 'No-Limit', compact: 'NL' },
  'pot-limit': { full: 'Pot-Limit', compact: 'PL' },
  'fixed-limit': { full: 'Fixed-Limit', compact: 'Limit' },
} satisfies Record<ReplaySource['bettingStructure'], { full: string; compact: string }>;

const variantLabels = { texas: 'Hold’em', aof: 'AoF' } satisfies Record<ReplaySource['variant'], string>;

const currencySymbols = new Map([
  ['USD', '$'],
  ['EUR', '€'],
  ['GBP', '£'],
  ['JPY', '¥'],
]);

/** Dates are written as the given locale does it; absent: the viewer's own. */
export function buildReplayMetadataPresentation(
  replay: HandReplayDocument,
  locale?: string,
): HandReplayMetadataPresentation {
  const { source, table, players } = replay;
  const headline = replay.title?.trim() || table.name.trim();
  const description = replay.description?.trim();
  const siteName = source.provenance.siteName?.trim();
  const structure = structureLabels[source.bettingStructure];
  const variant = variantLabels[source.variant];
  const played = describePlayedAt(replay.playedAt, locale);
  const rowCount = FEWEST_ROWS + (description ? 1 : 0) + (played ? 1 : 0);
  return {
    headline,
    ...(description && { description }),
    ...(!isSameName(table.name, headline) && { tableName: table.name.trim() }),
    playerLabel: String(players.length),
    playerAriaLabel: `${players.length} players at a ${table.maxSeats}-seat table`,
    ...(siteName && { siteName }),
    gameLabel: `${structure.full} ${variant}`,
    compactGameLabel: `${structure.compact} ${variant}`,
    modeLabel: source.mode === 'cash' ? 'Cash' : 'TRNY',
    ...(source.mode === 'tournament' && source.tournamentStage === 'final' && { tournamentStageLabel: 'Final table' }),
    ...describeStakes(replay.stakes, nameCurrency(replay.currency)),
    ...played,
    rowCount,
    layout: rowCount >= ROWS_OF_TALL_LAYOUT ? 'tall' : 'standard',
  };
}

function describeStakes(stakes: ReplayStakes, currencyLabel: string) {
  const blindsLabel = hasBlinds(stakes)
    ? `${formatAmount(stakes.smallBlind)} / ${formatAmount(stakes.bigBlind)}`
    : undefined;
  const anteLabel = isZeroAmount(stakes.ante) ? undefined : formatAmount(stakes.ante);
  const parts = [blindsLabel && `Blinds ${blindsLabel}`, anteLabel && `Ante ${anteLabel}`].filter(Boolean);
  return {
    stakesLabel: `${parts.join(' · ') || 'Stakes 0'} ${currencyLabel}`,
    ...(blindsLabel && { blindsLabel }),
    ...(anteLabel && { anteLabel }),
    currencyLabel,
  };
}

function nameCurrency({ type, code }: ReplayCurrency): string {
  if (type === 'tournament_chips') return 'chips';
  return (type === 'fiat' && currencySymbols.get(code)) || code;
}

/** "1000.50" is written "1,000.5". Digit by digit: an amount may have more of them than a number can hold. */
function formatAmount(amount: string): string {
  const [whole = '', fraction = ''] = amount.split('.');
  const decimals = fraction.replace(/0+$/, '');
  return `${whole.replace(/\B(?=(?:\d{3})+$)/g, ',')}${decimals && `.${decimals}`}`;
}

function describePlayedAt(playedAt: string | undefined, locale: string | undefined) {
  const time = new Date(playedAt ?? Number.NaN);
  if (!playedAt || Number.isNaN(time.getTime())) return undefined;
  const parts = { year: 'numeric', month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;
  return {
    playedAt,
    playedAtLabel: new Intl.DateTimeFormat(locale, { ...parts, timeZoneName: 'short' }).format(time),
    playedAtCompactLabel: new Intl.DateTimeFormat(locale, parts).format(time),
  };
}

function isSameName(first: string, second: string): boolean {
  const simplify = (name: string): string => name.trim().replace(/\s+/g, ' ').toLocaleLowerCase('en-US');
  return simplify(first) === simplify(second);
}
