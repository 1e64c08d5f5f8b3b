import styles from './HistoryMonthHeader.module.css';

interface HistoryMonthHeaderProps {
  label: string;
  count: number;
  /** In the singular. */
  unit: string;
}

export function HistoryMonthHeader({ count, label, unit }: HistoryMonthHeaderProps) {
  return (
    <div className={styles.month}>
      <span className={styles.label}>{label}</span>
      <span className={styles.line} />
      <span>
        {count} {count === 1 ? unit : `${unit}s`}
      </span>
    </div>
  );
}
