/*
 * Draws the heading of a month in the history list: its label, a line, and a count that the text
 * lookup puts into words.
 */
import { useTexts } from '../../../i18n';
import styles from './HistoryMonthHeader.module.css';

interface HistoryMonthHeaderProps {
  label: string;
  /** Of the month's tournaments. */
  count: number;
}

export function HistoryMonthHeader({ count, label }: HistoryMonthHeaderProps) {
  const t = useTexts('History');
  return (
    <div className={styles.month}>
      <span className={styles.label}>{label}</span>
      <span className={styles.line} />
      <span>{t('History:tournamentCount', { count })}</span>
    </div>
  );
}
