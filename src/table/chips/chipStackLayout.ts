import { breakIntoChips, type ChipCount } from './chipDenominations';

export type ChipStackLayout = 'triangle' | 'horizontal-linear' | 'vertical-linear';

/** The largest denominations of an amount, one to a column. The label names the amount; a column needs no more. */
export function stackChips(amount: number, maxColumns: number, maxPerColumn: number): ChipCount[] {
  const columns = breakIntoChips(amount).slice(0, maxColumns);
  return columns.map(({ value, count }) => ({ value, count: Math.min(count, maxPerColumn) }));
}

/** Three columns stand as people put them: two behind, one in front. */
export function resolveChipStackDenominationLayout(
  direction: 'horizontal' | 'vertical',
  columnCount: number,
): ChipStackLayout {
  return columnCount === 3 ? 'triangle' : `${direction}-linear`;
}

/** The lowest column stands in front, so that it hides nothing; -1 without a triangle. */
export function resolveChipStackTriangleFrontIndex(chipCounts: readonly number[]): number {
  return chipCounts.length === 3 ? chipCounts.indexOf(Math.min(...chipCounts)) : -1;
}
