import type { ReactNode } from 'react';
import styles from './ActionGrid.module.css';

const MOST_COLUMNS = 5;

/** The row of action buttons. Five of them break into two rows on the narrowest telephones. */
export function ActionGrid({ count, children }: { count: number; children: ReactNode }) {
  const columns = Math.min(count, MOST_COLUMNS);
  return (
    <div
      className={styles.grid}
      style={{ '--columns': columns }}
      data-action-count={count}
      data-compact-layout={count === MOST_COLUMNS ? 'five-column-responsive' : 'single-row'}
    >
      {children}
    </div>
  );
}
