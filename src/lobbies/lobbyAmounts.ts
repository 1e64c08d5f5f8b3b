import { countDecimals } from '../figures/decimals';
import { setApart } from '../i18n/setApart';

/** Amounts in lobby lists have English digit grouping, whatever the language. */

const MILLION = 1_000_000;
const THOUSAND = 1_000;
const HUNDREDTHS = 2;

// Made once: a scrolling list writes hundreds of amounts a second.
const wholeNumbers = new Intl.NumberFormat('en-US', { maximumFractionDigits: 0 });
const hundredths = new Intl.NumberFormat('en-US', {
  minimumFractionDigits: HUNDREDTHS,
  maximumFractionDigits: HUNDREDTHS,
});

/** 1,000 and 2.50; the small stakes of coins in full, such as 0.001. */
export function formatLobbyAmount(amount: number): string {
  if (Number.isInteger(amount)) return wholeNumbers.format(amount);
  const decimals = Math.abs(amount) < 1 ? countDecimals(amount) : HUNDREDTHS;
  return decimals > HUNDREDTHS ? amount.toFixed(decimals) : hundredths.format(amount);
}

/** $1,000 and $2.50. */
export function formatDollars(amount: number): string {
  return setApart(`$${formatLobbyAmount(amount)}`);
}

/** $1.50K and $2K; coins without the dollar sign. */
export function abbreviateLobbyAmount(amount: number, currencyType: string): string {
  const prefix = currencyType === 'crypto' ? '' : '$';
  const size = Math.abs(amount);
  if (size >= MILLION) return `${prefix}${formatLobbyAmount(amount / MILLION)}M`;
  if (size >= THOUSAND) return `${prefix}${formatLobbyAmount(amount / THOUSAND)}K`;
  return prefix + formatLobbyAmount(amount);
}
