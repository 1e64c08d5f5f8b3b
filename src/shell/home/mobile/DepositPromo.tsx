/*
 * Sends the player to the deposit page of the operator's site. The text is translated, while the
 * badge beside it is fixed in the code.
 */
import { useTexts } from '../../../i18n';
import { openSitePage } from '../../header/openSitePage';
import styles from './DepositPromo.module.css';

export function DepositPromo() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <button type="button" className={styles.promo} onClick={() => openSitePage('/account/payment/deposit')}>
      <span className={styles.text}>{t('DesktopHomeLobby:promo.playPokerCrypto')}</span>
      <span className={styles.badge}>+5%</span>
    </button>
  );
}
