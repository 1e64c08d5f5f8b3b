/*
 * Leads to the affiliate page of the operator's site. The title breaks before its first " & ", so
 * "A & B" becomes "A<br>& B"; a translation without that sign stays in one piece.
 */
import { useTexts } from '../../../i18n';
import { MarkedText } from '../../../ui/MarkedText';
import { openSitePage } from '../../header/openSitePage';
import { breakLineBefore } from './breakLineBefore';
import styles from './ReferBanner.module.css';

export function ReferBanner() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <button type="button" className={styles.banner} onClick={() => openSitePage('/account/affiliate')}>
      <MarkedText className={styles.text} text={breakLineBefore(t('DesktopHomeLobby:promo.referFriend'), ' & ')} />
      <img src="images/lobby/refer-graphic.webp" alt="" height={84} loading="lazy" draggable={false} />
    </button>
  );
}
