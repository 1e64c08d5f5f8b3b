import Plus from 'lucide-react/icons/plus';
import { Balance } from './Balance';
import { DepositCashier } from './DepositCashier';
import { useDepositSession } from './useDepositSession';
import styles from './BalancePill.module.css';

/** The player's wallet, and the way to fill it. */
export function BalancePill() {
  const deposit = useDepositSession();
  return (
    <div className={styles.pill}>
      <img src="images/dollar-coin.svg" alt="USD Icon" height={20} draggable={false} />
      <Balance />
      <button
        type="button"
        className={styles.deposit}
        aria-label="Deposit"
        disabled={deposit.loading}
        onClick={deposit.open}
      >
        <Plus aria-hidden />
      </button>
      <DepositCashier deposit={deposit} />
    </div>
  );
}
