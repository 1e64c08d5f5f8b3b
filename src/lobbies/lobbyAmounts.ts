/** Amounts in lobby lists have English digit grouping, whatever the language. */

const MILLION = 1_000_000;
const THOUSAND = 1_000;

/** 1,000 and 2.50. */
export function formatLobbyAmount(amount: number): string {
  const decimals = Number.isInteger(amount) ? 0 : 2;
  return amount.toLocaleString('en-US', { minimumFractionDigits: decimals, maximumFractionDigits: decimals });
}

/** $1,000 and $2.50. */
export function formatDollars(amount: number): string {
  return `$${formatLobbyAmount(amount)}`;
}

/** $1.50K and $2K; coins without the dollar sign. */
export function abbreviateLobbyAmount(amount: number, currencyType: string): string {
  const prefix = currencyType === 'crypto' ? '' : '$';
  const size = Math.abs(amount);
  if (size >= MILLION) return `${prefix}${formatLobbyAmount(amount / MILLION)}M`;
  if (size >= THOUSAND) return `${prefix}${formatLobbyAmount(amount / THOUSAND)}K`;
  return prefix + formatLobbyAmount(amount);
}
