/*
 * Leads to the prize wheel on the operator's site. The icon takes two class names because its
 * wheel is styled apart from the rest.
 */
import { useTexts } from '../../../i18n';
import { openSitePage } from '../../header/openSitePage';
import { PrizeWheelIcon } from './homeIcons';
import styles from './PrizeWheelBar.module.css';

export function PrizeWheelBar() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <button type="button" className={styles.bar} onClick={() => openSitePage('/wheel')}>
      <PrizeWheelIcon className={styles.icon} wheelClassName={styles.wheel} />
      {t('DesktopHomeLobby:promo.spinNowForFree')}
    </button>
  );
}
