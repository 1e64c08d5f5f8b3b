import { formatHistoryGain } from '../data/historyFormat';
import styles from './HistoryAmount.module.css';

interface HistoryAmountProps {
  amount: number | null;
  currency?: string | null;
}

/** What was won or lost: a gain is green, a loss red. */
export function HistoryAmount({ amount, currency }: HistoryAmountProps) {
  return (
    <span className={styles.amount} data-sign={Math.sign(amount ?? 0)}>
      {formatHistoryGain(amount, currency)}
    </span>
  );
}
