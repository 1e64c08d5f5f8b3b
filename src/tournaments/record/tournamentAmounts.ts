/*
 * Works out the prize pool, entry price and number of paid places that are shown for a tournament.
 * The two price functions share one routine and differ only in the money format they hand it.
 */
import { formatDollarsAndCents, formatPlainMoney } from '../../figures/money';
import type { TextLookUp } from '../../i18n';
import { setApart } from '../../i18n/setApart';
import type { TournamentRecord } from '../../protocol/tournament';

type EntryPrice = Pick<TournamentRecord, 'buyIn' | 'entryFee'>;

export function displayPrizePool({ guaranteedPrizePool, prizePool }: TournamentRecord): number {
  // A missing amount counts as 0: a pool of 300 with 500 guaranteed shows 500.
  return Math.max(prizePool || 0, guaranteedPrizePool || 0);
}

/** "$10 + $1" */
export function describeEntryPrice(price: EntryPrice, t: TextLookUp): string {
  return describePrice(price, t, formatPlainMoney);
}

/** "$10.00 + $1.00" */
export function formatEntryPrice(price: EntryPrice, t: TextLookUp): string {
  return describePrice(price, t, formatDollarsAndCents);
}

function describePrice({ buyIn, entryFee }: EntryPrice, t: TextLookUp, format: (amount: number) => string): string {
  // Null means that the price isn't known, whereas a buy-in of 0 reads as a freeroll and leaves
  // the fee out.
  if (buyIn === null) return t('Tournament:labels.na');
  return buyIn ? setApart(`${format(buyIn)} + ${format(entryFee)}`) : t('Tournament:gameTypes.freeroll');
}

/** How many players win money: "9 Players". */
export function formatPaidPlayersCount({ rankings }: TournamentRecord, t: TextLookUp): string {
  // Without rankings the answer is a bare 0; rankings without prizes still go through the
  // translated text.
  if (!rankings?.length) return '0';
  const paid = rankings.filter(({ prize }) => typeof prize === 'number' && prize > 0);
  return t('Tournament:info.paidPlayers', { count: paid.length });
}
