/*
 * Draws a banner that is one whole button and opens the race's page on the site. Its text goes
 * through MarkedText rather than being printed as it is.
 */
import { useTexts } from '../../../i18n';
import { MarkedText } from '../../../ui/MarkedText';
import { openSitePage } from '../../header/openSitePage';
import styles from './RaceBanner.module.css';

/** Leads to the standings of the casino's race. */
export function RaceBanner() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <button type="button" className={styles.banner} onClick={() => openSitePage('/casino-race/all-race')}>
      <MarkedText className={styles.text} text={t('DesktopHomeLobby:promo.joinDailyRaceLeaderboard')} />
    </button>
  );
}
