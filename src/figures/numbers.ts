import { dropNoise, getWrittenDecimals, roundAtDecimals } from './decimals';

/** Numbers have English digit grouping in every language, so that no two screens write one in two ways. */

const HUNDREDTHS = 2;
const COIN_DECIMALS = 8;

// Made once each: tables and scrolling lists write hundreds of numbers a second.
const formats = new Map<number, Intl.NumberFormat>();
const plainFormat = new Intl.NumberFormat('en-US', { useGrouping: false, maximumFractionDigits: 20 });

/** "1,234", "2.5", "33.33", and as many decimals as a small number needs: "0.001". */
export function formatNumber(number: number): string {
  return formatDecimals(number, 0, getWrittenDecimals(number, HUNDREDTHS));
}

/** "1,000", "2.50", and what is less than one in full: "0.125". */
export function formatAmount(amount: number): string {
  if (Number.isInteger(amount)) return formatDecimals(amount, 0);
  return formatDecimals(amount, HUNDREDTHS, Math.abs(amount) < 1 ? COIN_DECIMALS : HUNDREDTHS);
}

/** "1,234.50" with two decimals. Zeros that say nothing are left out down to the least. */
export function formatDecimals(number: number, least: number, most = least): string {
  const key = least * 100 + most;
  const format = formats.get(key) ?? createFormat(least, most);
  formats.set(key, format);
  return format.format(number);
}

/** A difference may be a zero below zero, which would read "-0". */
function createFormat(minimumFractionDigits: number, maximumFractionDigits: number): Intl.NumberFormat {
  return new Intl.NumberFormat('en-US', { minimumFractionDigits, maximumFractionDigits, signDisplay: 'negative' });
}

/** "1234.50" with two decimals: always as many, and without grouping. */
export function formatFixed(number: number, decimals: number): string {
  return formatDecimals(dropNoise(roundAtDecimals(number, decimals)), decimals).replaceAll(',', '');
}

/** "1234.5": the shortest text of the whole number, never in powers of ten. */
export function formatPlainNumber(number: number): string {
  return plainFormat.format(number);
}

/** "1000.50" is written "1,000.5". Digit by digit: a text may have more of them than a number can hold. */
export function groupDigits(text: string): string {
  const [whole = '', fraction = ''] = text.split('.');
  const decimals = fraction.replace(/0+$/, '');
  return `${whole.replace(/\B(?=(?:\d{3})+$)/g, ',')}${decimals && `.${decimals}`}`;
}
