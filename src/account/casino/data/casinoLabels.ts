import { formatNumber } from '../../../figures/numbers';
import type { TextLookUp } from '../../../i18n';
import type { CasinoGroup, CasinoProvider } from './casinoRecords';

const volatilityLabels = ['UNKNOWN', 'LOW', 'MEDIUM LOW', 'MEDIUM', 'MEDIUM HIGH', 'HIGH', 'VARIABLE'];
const volatilityNames = ['unknown', 'low', 'mediumLow', 'medium', 'mediumHigh', 'high', 'variable'];

/** The makers' titles bear the name of the one who gathers their games. */
export function casinoProviderDisplayName(provider: CasinoProvider | undefined): string {
  return provider?.title?.replace(/^slotegrator\s*/i, '').trim() ?? '';
}

/** By their ids, to name a game's maker and kinds. */
export function indexCasinoGroupsById(groups: readonly CasinoGroup[]): Map<string, CasinoGroup> {
  return new Map(groups.map((group) => [group.id, group]));
}

/** How much a game's wins vary: a level from 1 to 6, or already a label. */
export function casinoVolatilityLabel(volatility: number | string | null | undefined, t: TextLookUp): string {
  if (typeof volatility !== 'string') return labelOfLevel(volatility ?? 0, t);
  const text = volatility.trim().toUpperCase();
  const level = volatilityLabels.indexOf(text);
  return labelOfLevel(level < 0 ? Number(text) : level, t);
}

function labelOfLevel(level: number, t: TextLookUp): string {
  return t(`Casino:volatility.${volatilityNames[Math.floor(level)] ?? 'unknown'}`);
}

/** Null when nothing is known. */
export function formatCasinoRtp(rtp: number | null | undefined): string | null {
  if (typeof rtp !== 'number' || !Number.isFinite(rtp)) return null;
  const percentage = rtp <= 1 ? rtp * 100 : rtp;
  return `${formatNumber(percentage)}%`;
}
