import { roundAtDecimals } from '../../figures/decimals';
import { formatFixed } from '../../figures/numbers';
import { readAmounts } from '../../figures/readAmounts';
import type { BetSizing } from './betSizing';

const CENT_DECIMALS = 2;

type BetRange = Pick<BetSizing, 'minAmount' | 'maxAmount'>;

/**
 * What the player has typed, or null when it is no amount of this money. Of two readings the one counts that can be
 * bet: a figure too many in "12.500" puts nobody's 200 in, and "1,500" is no one and a half where 100 is the least.
 */
export function parseAmountText(text: string, { minAmount, maxAmount }: BetRange, decimals: number): number | null {
  const readings = readAmounts(text, decimals);
  const amount = readings.find((reading) => reading >= minAmount && reading <= maxAmount) ?? readings[0];
  return amount !== undefined && roundAtDecimals(amount, decimals) === amount ? amount : null;
}

/** "4.00", "0.007": of a coin's many decimals no zeros at the end, which would leave no room for the others. */
export function formatAmountText(amount: number, decimals: number): string {
  if (amount === 0) return '0';
  const text = formatFixed(amount, decimals);
  return decimals > CENT_DECIMALS ? text.replace(/(\.\d\d\d*?)0+$/, '$1') : text;
}
