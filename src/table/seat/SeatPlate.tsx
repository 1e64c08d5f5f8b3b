import { memo, useId } from 'react';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { formatMoney, type TableCurrency } from '../money';
import type { BalancePulse } from './SeatPicture';
import styles from './SeatPlate.module.css';
import { seatPlate } from './seatSizes';

interface SeatPlateProps {
  username: string;
  balance: number | null;
  balancePulse: BalancePulse | null;
  balanceChange: number;
  currency: TableCurrency;
  isViewer: boolean;
  isOnTurn: boolean;
  outline: 'winner' | 'folded' | 'turn' | 'viewer' | 'other';
}

/** A player's name and stack. */
export const SeatPlate = memo(function SeatPlate(props: SeatPlateProps) {
  const { username, balance, balancePulse, balanceChange, currency, isViewer, isOnTurn, outline } = props;
  const { plateWidth, plateHeight, platePath } = seatPlate;
  const faceId = useId();
  return (
    <div className={styles.plate} data-outline={outline}>
      <svg className="seat-plate-shape" viewBox={`0 0 ${plateWidth} ${plateHeight}`} aria-hidden="true">
        <linearGradient id={faceId} x2="0" y2="1">
          <stop stopColor="rgba(44, 49, 61, 0.97)" />
          <stop offset="1" stopColor="rgba(14, 16, 21, 0.97)" />
        </linearGradient>
        <path d={platePath} fill={`url(#${faceId})`} />
      </svg>
      {isOnTurn && (
        <div className={styles.sheen} style={{ clipPath: `path("${platePath}")` }}>
          <i />
        </div>
      )}
      <span className={styles.name}>
        {username}
        {isViewer && isMobileLayout && ' (You)'}
      </span>
      {balance !== null && (
        <span
          key={balancePulse?.key ?? balanceChange}
          className={styles.balance}
          data-pulse={balancePulse?.tone ?? (balanceChange > 0 ? 'change' : undefined)}
          data-winner-balance-pulse={balancePulse?.tone === 'winner' ? balancePulse.key : undefined}
          data-return-balance-pulse={balancePulse?.tone === 'return' ? balancePulse.key : undefined}
        >
          {formatMoney(balance, currency)}
        </span>
      )}
    </div>
  );
});
