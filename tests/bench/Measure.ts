/** One line of the report. */
export interface Measure {
  name: string;
  figure: number;
  /** The largest figure that is still good. */
  limit: number;
  unit: string;
}

const SLOWEST_SHARE = 0.05;

/** What all but the slowest twentieth stay under. */
export function percentile95(values: readonly number[]): number {
  if (values.length === 0) throw new Error('Nothing was measured.');
  const sorted = values.toSorted((one, other) => one - other);
  return sorted[Math.ceil(sorted.length * (1 - SLOWEST_SHARE)) - 1]!;
}
