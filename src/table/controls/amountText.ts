import { formatFixed } from '../../figures/numbers';

/** What may stand in an amount field while it is typed: "12", "12.", "12,5", and no finer than the currency. */
export function isAmountText(text: string, decimals: number): boolean {
  const accepted = decimals === 0 ? /^\d*$/ : new RegExp(`^\\d*(?:[.,]\\d{0,${decimals}})?$`);
  return accepted.test(text);
}

/** For the field's `pattern`. */
export function amountPattern(decimals: number): string {
  return decimals === 0 ? '[0-9]*' : `[0-9]+([.,][0-9]{0,${decimals}})?`;
}

/** Null for a text without a number in it. */
export function parseAmountText(text: string): number | null {
  const amount = Number.parseFloat(text.replace(',', '.'));
  return Number.isFinite(amount) ? amount : null;
}

export function formatAmountText(amount: number, decimals: number): string {
  return amount === 0 ? '0' : formatFixed(amount, decimals);
}
