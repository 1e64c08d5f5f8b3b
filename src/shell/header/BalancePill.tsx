import Plus from 'lucide-react/icons/plus';
import { useState } from 'react';
import { useAppState } from '../AppShellContext';
import { DepositCashierModal } from './dialogs';
import { useDepositSession } from './useDepositSession';
import styles from './BalancePill.module.css';

const balanceFormat = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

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
      {deposit.isOpen && (
        <DepositCashierModal
          open
          loading={deposit.loading}
          error={deposit.error}
          session={deposit.session}
          onClose={deposit.close}
        />
      )}
    </div>
  );
}

function Balance() {
  const balance = useAppState(({ user }) => user.balance);
  const [shown, setShown] = useState({ balance, changes: 0 });
  if (shown.balance !== balance) setShown({ balance, changes: shown.changes + 1 });
  // A new key starts the flash again.
  return (
    <span key={shown.changes} className={styles.balance} data-updated={shown.changes > 0 || undefined}>
      ${balanceFormat.format(balance || 0)}
    </span>
  );
}
