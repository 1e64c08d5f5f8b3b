import type { ReactNode } from 'react';
import { classNames } from '../../../ui/classNames';
import styles from './HistorySection.module.css';

interface HistorySectionProps {
  title?: string;
  /** Framed in green, for what was won. */
  isWin?: boolean;
  children: ReactNode;
}

/** A card within the details of a hand or a tournament. */
export function HistorySection({ children, isWin = false, title }: HistorySectionProps) {
  return (
    <section className={classNames(styles.section, isWin && styles.win)} aria-label={title}>
      {title && <h4 className={styles.title}>{title}</h4>}
      {children}
    </section>
  );
}
