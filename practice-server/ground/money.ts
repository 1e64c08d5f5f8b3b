/** Inside the server money is whole cents; on the wire it is dollars. */

const CENTS = 100;

export function toDollars(cents: number): number {
  return cents / CENTS;
}

/** Null when the amount is no whole count of cents. Only the noise of binary fractions is forgiven. */
export function toCents(dollars: number): number | null {
  const scaled = dollars * CENTS;
  const cents = Math.round(scaled);
  const noise = 4 * Number.EPSILON * Math.max(1, Math.abs(scaled));
  return Number.isSafeInteger(cents) && Math.abs(scaled - cents) <= noise ? cents : null;
}
