import type { TextLookUp } from '../../i18n';
import type { TournamentRecord } from '../../protocol/tournament';

const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });
const shortDollars = new Intl.NumberFormat('en-US', {
  style: 'currency',
  currency: 'USD',
  minimumFractionDigits: 0,
  maximumFractionDigits: 2,
});
const grouped = new Intl.NumberFormat('en-US');

export function displayPrizePool({ guaranteedPrizePool, prizePool }: TournamentRecord): number {
  return Math.max(prizePool || 0, guaranteedPrizePool || 0);
}

/** $1,000.00 */
export function formatUsdAmount(amount: number): string {
  return dollars.format(amount);
}

/** $1,000 and $2.5 */
export function formatUsdAmountCompact(amount: number): string {
  return shortDollars.format(amount);
}

/** 1000 and 2.50 */
export function formatPlainAmount(amount: number | null | undefined): string {
  if (!amount) return '0';
  return Number.isInteger(amount) ? String(amount) : amount.toFixed(2);
}

/** "$10 + $1" */
export function describeBuyIn({ buyIn, entryFee }: TournamentRecord, t: (key: string) => string): string {
  if (buyIn === null) return t('Tournament:labels.na');
  return buyIn ? `$${formatPlainAmount(buyIn)} + $${formatPlainAmount(entryFee)}` : t('Tournament:gameTypes.freeroll');
}

/** "$10.00 + $1.00" */
export function formatEntryPrice({ buyIn, entryFee }: TournamentRecord, t: (key: string) => string): string {
  if (buyIn === null) return t('Tournament:labels.na');
  if (buyIn === 0) return t('Tournament:gameTypes.freeroll');
  return `${formatUsdAmount(buyIn)} + ${formatUsdAmount(entryFee)}`;
}

/** 1,000 */
export function formatGroupedNumber(amount: number | null | undefined): string {
  return amount ? grouped.format(amount) : '0';
}

/** How many players win money: "9 Players". */
export function formatPaidPlayersCount({ rankings }: TournamentRecord, t: TextLookUp): string {
  if (!rankings?.length) return '0';
  const paid = rankings.filter(({ prize }) => typeof prize === 'number' && prize > 0);
  return t('Tournament:info.paidPlayers', { count: paid.length });
}
