import type { CSSProperties } from 'react';
import styles from './TestBenchAlignmentGrid.module.css';
import type { TestBenchGridOption } from './testBenchGridOptions';

/** Lines over the table, to see what stands where. */
export function TestBenchAlignmentGrid({ grid: { columns, rows } }: { grid: TestBenchGridOption }) {
  return (
    <div
      className={styles.grid}
      style={{ '--columns': columns, '--rows': rows } as CSSProperties}
      aria-hidden
      data-testid="game-room-test-bench-alignment-grid"
      data-alignment-grid-rows={rows}
      data-alignment-grid-columns={columns}
    />
  );
}
