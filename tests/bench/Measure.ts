/** One line of the report. */
export interface Measure {
  name: string;
  figure: number;
  /** The largest figure that is still good. */
  limit: number;
  unit: string;
  /** The same in time, of a figure that is counted in something else. */
  milliseconds?: number;
}

const SLOWEST_SHARE = 0.05;

/** What all but the slowest twentieth stay under. */
export function percentile95(values: readonly number[]): number {
  return pick(values, 1 - SLOWEST_SHARE);
}

export function median(values: readonly number[]): number {
  return pick(values, 0.5);
}

function pick(values: readonly number[], share: number): number {
  if (values.length === 0) throw new Error('Nothing was measured.');
  const sorted = values.toSorted((one, other) => one - other);
  return sorted[Math.ceil(sorted.length * share) - 1]!;
}
