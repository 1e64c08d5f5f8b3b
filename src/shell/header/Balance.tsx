import { useState } from 'react';
import { formatDollarsAndCents } from '../../figures/money';
import { useAppState } from '../AppShellContext';
import styles from './Balance.module.css';

/** What the player's wallet holds. It flashes when that changes. */
export function Balance() {
  const balance = useAppState(({ user }) => user.balance);
  const [shown, setShown] = useState({ balance, changes: 0 });
  if (shown.balance !== balance) setShown({ balance, changes: shown.changes + 1 });
  // A new key starts the flash again.
  return (
    <span key={shown.changes} className={styles.balance} data-updated={shown.changes > 0 || undefined}>
      {formatDollarsAndCents(balance || 0)}
    </span>
  );
}
