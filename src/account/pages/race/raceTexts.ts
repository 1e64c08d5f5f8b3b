import { getCurrentLanguage } from '../../../i18n';
import { toFiniteNumber } from '../../../protocol/values';
import type { CasinoRacePrize } from './fetchCasinoRace';

const CLEAR_LETTERS = 3;

export function formatRacePoints(points: unknown): string {
  return toFiniteNumber(points)?.toLocaleString(getCurrentLanguage(), { maximumFractionDigits: 2 }) ?? '-';
}

export function formatRacePrize(prize: CasinoRacePrize | null | undefined): string {
  if (typeof prize?.totalNumber === 'number') return `$${formatRacePoints(prize.totalNumber)}`;
  return prize?.total ? `$${prize.total}` : '-';
}

/** Only the first part may be read. */
export function maskRaceUsername(username: string | null | undefined): { clear: string; hidden: string } {
  const name = username ?? '';
  return { clear: name.slice(0, CLEAR_LETTERS), hidden: name.slice(CLEAR_LETTERS) };
}
