import type { ReactNode, Ref } from 'react';
import styles from './ActionGrid.module.css';

const MOST_COLUMNS = 5;

interface ActionGridProps {
  count: number;
  /** For who wants to give it the focus. */
  ref?: Ref<HTMLDivElement>;
  children: ReactNode;
}

/** The row of action buttons. Five of them break into two rows on the narrowest telephones. */
export function ActionGrid({ count, ref, children }: ActionGridProps) {
  const columns = Math.min(count, MOST_COLUMNS);
  return (
    <div
      ref={ref}
      tabIndex={-1}
      className={styles.grid}
      style={{ '--columns': columns }}
      data-action-count={count}
      data-compact-layout={count === MOST_COLUMNS ? 'five-column-responsive' : 'single-row'}
    >
      {children}
    </div>
  );
}
