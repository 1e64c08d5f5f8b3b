import { getCurrentLanguage } from '../../../i18n';
import type { CasinoGroup, CasinoProvider } from './casinoRecords';

const volatilityLabels = ['UNKNOWN', 'LOW', 'MEDIUM LOW', 'MEDIUM', 'MEDIUM HIGH', 'HIGH', 'VARIABLE'];
const UNKNOWN = volatilityLabels[0]!;

/** The makers' titles bear the name of the one who gathers their games. */
export function casinoProviderDisplayName(provider: CasinoProvider | undefined): string {
  return provider?.title?.replace(/^slotegrator\s*/i, '').trim() ?? '';
}

/** By their ids, to name a game's maker and kinds. */
export function indexCasinoGroupsById(groups: readonly CasinoGroup[]): Map<string, CasinoGroup> {
  return new Map(groups.map((group) => [group.id, group]));
}

/** How much a game's wins vary: a level from 1 to 6, or already a label. */
export function casinoVolatilityLabel(volatility: number | string | null | undefined): string {
  if (typeof volatility !== 'string') return labelOfLevel(volatility ?? 0);
  const text = volatility.trim().toUpperCase();
  return volatilityLabels.includes(text) ? text : labelOfLevel(Number(text));
}

function labelOfLevel(level: number): string {
  return volatilityLabels[Math.floor(level)] ?? UNKNOWN;
}

/** Null when nothing is known. */
export function formatCasinoRtp(rtp: number | null | undefined): string | null {
  if (typeof rtp !== 'number' || !Number.isFinite(rtp)) return null;
  const percentage = rtp <= 1 ? rtp * 100 : rtp;
  return `${percentage.toLocaleString(getCurrentLanguage(), { maximumFractionDigits: 2 })}%`;
}
