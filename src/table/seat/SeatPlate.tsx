/*
 * Draws a player's name and stack over a plate whose outline comes from the seat's metrics. Two
 * signals reach the stack by different ways: the pulse goes into the markup as a key and
 * attributes, while the count of balance changes starts an animation from an effect after the
 * render. With a balance of null there is no stack element, and that effect finds nothing to
 * animate.
 */
import { memo, useId, useLayoutEffect, useRef } from 'react';
import { formatMoney, type TableCurrency } from '../../figures/money';
import { useTexts } from '../../i18n';
import { countVisibleCharacters } from '../../i18n/setApart';
import { prefersReducedMotion } from '../../ui/useMediaQueryMatch';
import { useWindowContext } from '../../ui/WindowContext';
import { getSeatPlateMetrics } from '../geometry/seatPlateMetrics';
import type { BalancePulse } from './SeatPicture';
import styles from './SeatPlate.module.css';

/** Red, yellow, and red again. Turning the hue doesn't paint the seat anew for every step, as another colour would. */
const balanceFlash: Keyframe[] = [
  { filter: 'brightness(0.6) hue-rotate(-50deg) saturate(4)' },
  { filter: 'brightness(1.2) hue-rotate(12deg) saturate(1)' },
  { filter: 'brightness(0.6) hue-rotate(-50deg) saturate(4)' },
];
const BALANCE_FLASH_MS = 500;

interface SeatPlateProps {
  username: string;
  balance: number | null;
  balancePulse: BalancePulse | null;
  /**
   * A count, not a sum of money: it is not printed, and a change in it starts the flash.
   */
  balanceChange: number;
  currency: TableCurrency;
  isViewer: boolean;
  isUpright: boolean;
  outline: 'winner' | 'folded' | 'turn' | 'viewer' | 'other';
}

/** A player's name and stack. */
export const SeatPlate = memo(function SeatPlate(props: SeatPlateProps) {
  const { username, balance, balancePulse, balanceChange, currency, isViewer, isUpright, outline } = props;
  const t = useTexts('GameRoom');
  const { plateWidth, plateHeight, platePath } = getSeatPlateMetrics(isUpright);
  const stack = formatMoney(balance, currency);
  // Ids hold for the whole document. With one fixed id, the fill of every plate would point at the
  // first gradient found there.
  const faceId = useId();
  const balanceText = useRef<HTMLSpanElement>(null);
  const { window } = useWindowContext();
  // A layout effect runs before the browser paints, so the new sum isn't seen for a frame without
  // its flash. A new balance alone doesn't start it, as the balance is not among the dependencies.
  useLayoutEffect(() => {
    if (balanceChange === 0 || prefersReducedMotion(window)) return;
    balanceText.current?.animate(balanceFlash, BALANCE_FLASH_MS);
  }, [window, balanceChange]);
  // A new pulse key mounts a new stack element, so what its style animates can start over even
  // when the tone stays the same.
  return (
    <div className={styles.plate} data-outline={outline}>
      <svg className="seat-plate-shape" viewBox={`0 0 ${plateWidth} ${plateHeight}`} aria-hidden="true">
        <linearGradient id={faceId} x2="0" y2="1">
          <stop stopColor="rgba(44, 49, 61, 0.97)" />
          <stop offset="1" stopColor="rgba(14, 16, 21, 0.97)" />
        </linearGradient>
        <path d={platePath} fill={`url(#${faceId})`} />
      </svg>
      <span className={styles.name}>
        {isViewer && isUpright ? (
          <span className={styles.own}>
            <span>{username}</span> <span>{t('GameRoom:seat.me')}</span>
          </span>
        ) : (
          username
        )}
      </span>
      {balance !== null && (
        <span
          key={balancePulse?.key}
          ref={balanceText}
          className={styles.balance}
          style={{ '--characters': countVisibleCharacters(stack) }}
          data-pulse={balancePulse?.tone}
          data-winner-balance-pulse={balancePulse?.tone === 'winner' ? balancePulse.key : undefined}
          data-return-balance-pulse={balancePulse?.tone === 'return' ? balancePulse.key : undefined}
        >
          {stack}
        </span>
      )}
    </div>
  );
});
