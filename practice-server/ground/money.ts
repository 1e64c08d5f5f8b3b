/**
 * Inside the server money is whole cents. On the wire it is dollars, or the coin that a table plays for: the smallest
 * part of either is worth a cent, so that none is lost on the way.
 */
export interface Money {
  readonly currency: string;
  readonly currencyType: 'fiat' | 'crypto';
  readonly currencyPrecision: number;
}

export const dollars: Money = { currency: 'USD', currencyType: 'fiat', currencyPrecision: 2 };
/** The price of a coin never changes here: nobody should lose at the table what he has won at the exchange. */
export const coins: Money = { currency: 'SOL', currencyType: 'crypto', currencyPrecision: 4 };
/** Of a coin that is worth so much a table plays for millionths. */
export const preciousCoins: Money = { currency: 'BTC', currencyType: 'crypto', currencyPrecision: 8 };
export const currencies: readonly Money[] = [dollars, coins, preciousCoins];

export function findMoney(code: string | undefined): Money {
  return currencies.find(({ currency }) => currency === code) ?? dollars;
}

/** How many dollars one of it is worth. */
export function getRate({ currencyPrecision }: Money): number {
  return 10 ** (currencyPrecision - dollars.currencyPrecision);
}

export function toDollars(cents: number): number {
  return toAmount(cents, dollars);
}

export function toAmount(cents: number, { currencyPrecision }: Money): number {
  return cents / 10 ** currencyPrecision;
}

/** Null when the amount is no whole count of cents. Only the noise of binary fractions is forgiven. */
export function toCents(amount: number, { currencyPrecision }: Money = dollars): number | null {
  const scaled = amount * 10 ** currencyPrecision;
  const cents = Math.round(scaled);
  const noise = 4 * Number.EPSILON * Math.max(1, Math.abs(scaled));
  return Number.isSafeInteger(cents) && Math.abs(scaled - cents) <= noise ? cents : null;
}
