/** Amounts travel in units of their currency. Money is compared and added in whole minor units. */

const CURRENCY_DECIMALS: Readonly<Record<string, number>> = {
  USD: 2,
  USDT: 2,
  USDC: 2,
  BUSD: 2,
  DAI: 2,
  CHIPS: 0,
  DOGE: 6,
  SOLAMA: 6,
  DOT: 6,
  BNB: 8,
  SHIB: 8,
  VLX: 8,
  XMR: 12,
};
const DEFAULT_DECIMALS = 2;

export function getCurrencyDecimals(currencyType?: string | null, currency?: string | null): number {
  if (currencyType === 'tournament_chips') return 0;
  const code = typeof currency === 'string' ? currency.trim().toUpperCase() : '';
  return Object.hasOwn(CURRENCY_DECIMALS, code) ? CURRENCY_DECIMALS[code]! : DEFAULT_DECIMALS;
}

/**
 * The amount as a count of minor units; null when it is no whole count. Only the noise of binary fractions is
 * forgiven (10.1 + 0.2 is 1030 cents), 10.005 dollars are refused and never rounded.
 */
export function toMinorUnits(amount: unknown, decimals: number): number | null {
  if (typeof amount !== 'number' || !Number.isFinite(amount)) return null;
  const scaled = amount * 10 ** decimals;
  const units = Math.round(scaled);
  const noise = 4 * Number.EPSILON * Math.max(1, Math.abs(scaled));
  return Number.isSafeInteger(units) && Math.abs(scaled - units) <= noise ? units : null;
}

export function fromMinorUnits(units: number, decimals: number): number {
  return units / 10 ** decimals;
}
