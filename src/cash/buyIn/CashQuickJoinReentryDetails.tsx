import type { QuickJoinParticipation } from '../../core/model/cashState';
import { formatPlainNumber, getRoomCurrencyPrecision } from '../vocabulary/cashAmounts';
import styles from './CashQuickJoinReentryDetails.module.css';
import { ResetTime } from './ResetTime';
import { formatAmount } from './roomAmounts';
import type { PoolRoom } from './stakes';

interface CashQuickJoinReentryDetailsProps {
  /** Absent when the pool is no longer listed. */
  room?: PoolRoom;
  state: QuickJoinParticipation;
}

/** For what the pool takes the player back after a recent exit. */
export function CashQuickJoinReentryDetails({ room, state }: CashQuickJoinReentryDetailsProps) {
  const { currency = '', requiredBuyIn, normalBuyinResetAt } = state;
  const amount =
    room?.currency === currency
      ? formatAmount(requiredBuyIn, getRoomCurrencyPrecision(room))
      : formatLoneAmount(requiredBuyIn);
  return (
    <section className={styles.details} aria-label="Re-entry requirement">
      <p>From the server response to your previous attempt.</p>
      <p className={styles.required}>
        Required buy-in: {amount} {currency}
      </p>
      <p>
        Normal buy-in reset time: <ResetTime time={normalBuyinResetAt} withYear />.
      </p>
    </section>
  );
}

function formatLoneAmount(amount: number | undefined): string {
  return amount !== undefined && Number.isFinite(amount) ? formatPlainNumber(amount) : 'Unavailable';
}
