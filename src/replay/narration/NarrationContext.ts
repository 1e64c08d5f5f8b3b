import type { HandReplayDocument, ReplayCurrency, ReplaySource } from '../document/HandReplayDocument';
import { elideNarrationText, sanitizeNarrationText } from './narrationText';
import { hasBlinds, isZeroAmount } from './narrationWords';

/** What the narrator knows of a hand before it begins. */
export interface NarrationContext {
  readonly tableName: string;
  readonly playerCount: number;
  readonly playerNames: ReadonlyMap<string, string>;
  readonly currencyCode: string;
  readonly currencyType: ReplayCurrency['type'];
  readonly siteName?: string;
  readonly gameLabel: string;
  readonly modeLabel: string;
  readonly stakesLabel: string;
  readonly winners: ReadonlyMap<string, NarratedWinner>;
}

export interface NarratedWinner {
  readonly totalAward: string;
  readonly handCategory?: string;
  readonly potIds: readonly string[];
}

const STAKE_LENGTH = 18;

const structureLabels = {
  'no-limit': 'No-Limit',
  'pot-limit': 'Pot-Limit',
  'fixed-limit': 'Fixed-Limit',
} satisfies Record<ReplaySource['bettingStructure'], string>;

export function buildNarrationContext(replay: HandReplayDocument): NarrationContext {
  const { source, table, players, currency, result } = replay;
  const { siteName } = source.provenance;
  const game = source.variant === 'texas' ? 'Hold’em' : 'All-In or Fold';
  return {
    tableName: sanitizeNarrationText(table.name),
    playerCount: players.length,
    playerNames: new Map(players.map(({ id, displayName }) => [id, sanitizeNarrationText(displayName)])),
    currencyCode: sanitizeNarrationText(currency.code),
    currencyType: currency.type,
    ...(siteName !== undefined && { siteName: sanitizeNarrationText(siteName) }),
    gameLabel: `${structureLabels[source.bettingStructure]} ${game}`,
    modeLabel: describeMode(source),
    stakesLabel: formatNarrationStakesLabel(replay),
    winners: new Map(
      result.winners.map(({ playerId, totalAward, handCategory, awards }) => [
        playerId,
        {
          totalAward,
          ...(handCategory !== undefined && { handCategory: sanitizeNarrationText(handCategory) }),
          potIds: awards.map(({ potId }) => potId),
        },
      ]),
    ),
  };
}

/** "blinds 1/2 USD", "blinds 50/100, ante 10 chips". */
export function formatNarrationStakesLabel({ stakes, currency }: HandReplayDocument): string {
  const shorten = (amount: string): string => elideNarrationText(amount, STAKE_LENGTH);
  const parts = [
    hasBlinds(stakes) && `blinds ${shorten(stakes.smallBlind)}/${shorten(stakes.bigBlind)}`,
    !isZeroAmount(stakes.ante) && `ante ${shorten(stakes.ante)}`,
  ].filter(Boolean);
  return `${parts.join(', ')} ${nameUnit(hasBlinds(stakes) ? null : stakes.ante, currency)}`;
}

/** "2.50 USD", "1500 chips", "1 chip". */
export function formatNarrationAmount(amount: string, currency: Pick<ReplayCurrency, 'code' | 'type'>): string {
  return `${amount} ${nameUnit(amount, currency)}`;
}

function nameUnit(amount: string | null, { code, type }: Pick<ReplayCurrency, 'code' | 'type'>): string {
  if (type !== 'tournament_chips') return sanitizeNarrationText(code);
  return amount !== null && /^1(?:\.0+)?$/.test(amount) ? 'chip' : 'chips';
}

function describeMode({ mode, tournamentStage }: ReplaySource): string {
  if (mode === 'cash') return 'cash game';
  return tournamentStage === 'final' ? 'final-table tournament' : 'tournament';
}
