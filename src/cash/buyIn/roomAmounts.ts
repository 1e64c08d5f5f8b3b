import type { PoolTable } from '../../core/rooms/quickJoinPool';
import { roundAtDecimals } from '../../figures/decimals';
import { withCurrencyCode } from '../../figures/money';
import { formatDecimals } from '../../figures/numbers';
import { t } from '../../i18n/textFiles';
import { getBuyInPrecision } from '../vocabulary/cashAmounts';
import { validateQuickJoinBuyIn } from '../vocabulary/quickJoinRules';

/** An amount with exactly the decimals that it may have. */
export function formatRoomAmount(amount: unknown, precision: number): string {
  const isKnown = typeof amount === 'number' && Number.isFinite(amount);
  return isKnown ? formatDecimals(roundAtDecimals(amount, precision), precision) : t('Cash:buyIn.unavailable');
}

/** As in "1,040.00 USD". */
export function formatRoomMoney(amount: unknown, precision: number, currency?: string): string {
  return withCurrencyCode(formatRoomAmount(amount, precision), currency);
}

/** The amounts offered for a buy-in: the lowest, the one in the middle and the highest. */
export function buyInAmountOptions(table: PoolTable, limits: { min?: number; max?: number } = {}): number[] {
  const { min = table.minBuyIn, max = table.maxBuyIn } = limits;
  if (!Number.isFinite(min) || !Number.isFinite(max) || min! > max!) return [];
  const middle = Number((min! + (max! - min!) / 2).toFixed(getBuyInPrecision(table)));
  const amounts = new Set([min!, middle, max!]);
  return [...amounts].filter((amount) => validateQuickJoinBuyIn(table, amount, { min, max }) === null);
}
