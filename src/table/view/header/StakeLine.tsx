/*
 * Sets one figure of a table's stakes behind its label and a colon.
 */
import type { ReactNode } from 'react';
import styles from './TableInformation.module.css';

export function StakeLine({ label, children }: { label: string; children: ReactNode }) {
  return (
    <p className={styles.stakes}>
      <span className={styles.label}>{label}: </span>
      {children}
    </p>
  );
}
