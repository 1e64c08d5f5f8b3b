import type { ReactNode } from 'react';
import styles from './HistoryControls.module.css';

/** What stands above a list: its chips and its filters. */
export function HistoryControls({ children }: { children: ReactNode }) {
  return <div className={styles.controls}>{children}</div>;
}
