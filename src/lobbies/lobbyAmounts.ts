import { setApart } from '../i18n/setApart';

/** Amounts in lobby lists have English digit grouping, whatever the language. */

const MILLION = 1_000_000;
const THOUSAND = 1_000;

// Made once: a scrolling list writes hundreds of amounts a second.
const wholeNumbers = new Intl.NumberFormat('en-US', { maximumFractionDigits: 0 });
const hundredths = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** 1,000 and 2.50. */
export function formatLobbyAmount(amount: number): string {
  return (Number.isInteger(amount) ? wholeNumbers : hundredths).format(amount);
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
