import { formatHistoryGain, formatHistoryMoney } from '../data/historyFormat';
import styles from './HistoryAmount.module.css';

interface HistoryAmountProps {
  amount: number | null;
  currency?: string | null;
}

/** In a narrow column the coin's name stands under a large amount. */
export function HistoryMoney({ amount, currency }: HistoryAmountProps) {
  return <span className={styles.amount}>{formatHistoryMoney(amount, currency)}</span>;
}

/** What was won or lost: a gain is green, a loss red. */
export function HistoryAmount({ amount, currency }: HistoryAmountProps) {
  return (
    <span className={styles.amount} data-sign={Math.sign(amount ?? 0)}>
      {formatHistoryGain(amount, currency)}
    </span>
  );
}
