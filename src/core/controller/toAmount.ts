/** The server writes amounts as numbers or as their text. Null for anything else. */
export function toAmount(value: unknown): number | null {
  const isNumeric = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  const amount = isNumeric ? Number(value) : NaN;
  return Number.isFinite(amount) ? amount : null;
}
