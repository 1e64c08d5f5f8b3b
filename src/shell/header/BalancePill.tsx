/*
 * Shows the wallet's balance beside a button that starts a deposit visit. The visit belongs to the
 * framed pages, which also draw its dialog, so it can outlive this pill. While its request is
 * under way the button is disabled.
 */
import Plus from 'lucide-react/icons/plus';
import { useTexts } from '../../i18n';
import { useFramedPages } from '../framedPages/FramedPagesContext';
import { Balance } from './Balance';
import styles from './BalancePill.module.css';

/** The player's wallet, and the way to fill it. */
export function BalancePill() {
  const t = useTexts('DesktopHeader', 'RoomInformation');
  const { cashier } = useFramedPages();
  return (
    <div className={styles.pill}>
      <img
        src="images/dollar-coin.svg"
        alt={t('RoomInformation:coinIcon', { coin: 'USD' })}
        height={20}
        draggable={false}
      />
      <Balance />
      <button
        type="button"
        className={styles.deposit}
        aria-label={t('DesktopHeader:depositFlow.title')}
        disabled={cashier.loading}
        onClick={cashier.open}
      >
        <Plus aria-hidden />
      </button>
    </div>
  );
}
