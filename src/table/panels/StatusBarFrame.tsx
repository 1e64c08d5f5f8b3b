import type { ReactNode } from 'react';
import { Paper } from '../../ui/Paper';
import styles from './StatusBarFrame.module.css';

interface StatusBarFrameProps {
  /** Degrees. */
  hue: number;
  icon: ReactNode;
  children: ReactNode;
}

/** The strip that hangs from the upper edge of a table, in the look of the notices. */
export function StatusBarFrame({ hue, icon, children }: StatusBarFrameProps) {
  return (
    <Paper hue={hue} className={styles.frame} stub={icon}>
      <div className={styles.content}>{children}</div>
    </Paper>
  );
}
