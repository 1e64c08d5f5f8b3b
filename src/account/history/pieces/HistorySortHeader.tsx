/*
 * Draws the titles of list columns, as a button with two arrows where the column can be sorted and
 * as plain text where it can't.
 */
import { classNames } from '../../../ui/classNames';
import styles from './HistorySortHeader.module.css';

interface HistorySortHeaderProps {
  label: string;
  /** The list is sorted by this column. */
  active: boolean;
  direction: 'asc' | 'desc';
  onClick: () => void;
}

/**
 * An active column with direction 'desc' marks only ▼, and an inactive one marks neither. The
 * arrows are hidden from screen readers.
 */
export function HistorySortHeader({ active, direction, label, onClick }: HistorySortHeaderProps) {
  return (
    <button type="button" className={styles.header} data-active={active || undefined} onClick={onClick}>
      <span className={styles.label}>{label}</span>
      <span aria-hidden className={styles.arrows}>
        <span className={classNames(active && direction === 'asc' && styles.current)}>▲</span>
        <span className={classNames(active && direction === 'desc' && styles.current)}>▼</span>
      </span>
    </button>
  );
}

/** Above a column that can't be sorted. */
export function HistoryColumnLabel({ label }: { label: string }) {
  return <span className={styles.header}>{label}</span>;
}
