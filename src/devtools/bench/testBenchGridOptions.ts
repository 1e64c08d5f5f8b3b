/**
 * Offers the grids to choose from: none at all, or one made from a pair of columns and rows, so
 * that [4, 3] becomes the value '4x3' with the label '4 × 3'.
 */
export interface TestBenchGridOption {
  readonly value: string;
  readonly label: string;
  readonly columns: number;
  readonly rows: number;
}

/**
 * Zero columns and rows stand for no grid; it comes first in the list below.
 */
export const NO_GRID: TestBenchGridOption = { value: 'off', label: 'Off', columns: 0, rows: 0 };

/** Columns by rows. */
const sizes = [
  [2, 2],
  [3, 3],
  [4, 3],
  [4, 4],
  [6, 4],
  [6, 6],
  [8, 4],
  [8, 6],
  [8, 8],
  [12, 6],
  [12, 8],
  [12, 12],
  [16, 8],
  [16, 9],
  [16, 12],
] as const;

export const testBenchGridOptions: readonly TestBenchGridOption[] = [
  NO_GRID,
  ...sizes.map(([columns, rows]) => ({
    value: `${columns}x${rows}`,
    label: `${columns} × ${rows}`,
    columns,
    rows,
  })),
];
