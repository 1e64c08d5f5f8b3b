/*
 * Turns the values of a race into the short texts that the panel and its rows show, with a dash
 * for points or a prize that is not known.
 */
import { formatShortDollars } from '../../../figures/money';
import { formatNumber } from '../../../figures/numbers';
import { setApart } from '../../../i18n/setApart';
import { t } from '../../../i18n/textFiles';
import type { CasinoRacePrize } from './fetchCasinoRace';

const CLEAR_LETTERS = 3;

export function formatRacePoints(points: number | null): string {
  return points === null ? '-' : formatNumber(points);
}

export function formatRacePrize(prize: CasinoRacePrize | null): string {
  // Compared with null and not by truth, so a total of 0 is still formatted as money. The server's
  // own text is the second choice.
  if (prize && prize.totalNumber !== null) return formatShortDollars(prize.totalNumber);
  return prize?.total ? setApart(`$${prize.total}`) : '-';
}

/** In capitals. The server may have words of its own for it. */
export function describeRaceStatus(status: string | null): string {
  if (!status) return t('OperatorPages:race.status.unknown');
  return status.toLowerCase() === 'active' ? t('OperatorPages:race.status.active') : status.toUpperCase();
}

/** Only the first part may be read. */
export function maskRaceUsername(username: string | null): { clear: string; hidden: string } {
  const name = username ?? '';
  // 'player7' gives 'pla' and 'yer7'; a missing name gives two empty strings.
  return { clear: name.slice(0, CLEAR_LETTERS), hidden: name.slice(CLEAR_LETTERS) };
}
