import type { ComponentProps, ReactNode } from 'react';
import { HistoryDetailsHeader } from './HistoryDetailsHeader';
import styles from './HistoryDetails.module.css';

interface HistoryDetailsProps extends ComponentProps<typeof HistoryDetailsHeader> {
  children: ReactNode;
}

/** What takes the list's place when one of its rows is opened. */
export function HistoryDetails({ children, ...header }: HistoryDetailsProps) {
  return (
    <div className={styles.details}>
      <HistoryDetailsHeader {...header} />
      <div className={styles.content}>{children}</div>
    </div>
  );
}
