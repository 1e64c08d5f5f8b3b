import type { ReactNode } from 'react';
import { useLostFocus } from '../../ui/useLostFocus';
import styles from './ActionGrid.module.css';
import { useNextTab } from './useNextTab';

const MOST_COLUMNS = 5;

interface ActionGridProps {
  count: number;
  /** The clock is running: the keyboard's next step leads here. */
  takesNextTab?: boolean;
  children: ReactNode;
}

/** The row of action buttons. Five of them break into two rows on the narrowest telephones. */
export function ActionGrid({ count, takesNextTab = false, children }: ActionGridProps) {
  const row = useLostFocus<HTMLDivElement>();
  useNextTab(row, takesNextTab);
  const columns = Math.min(count, MOST_COLUMNS);
  return (
    <div
      ref={row}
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
