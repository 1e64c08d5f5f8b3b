/*
 * Draws the mobile home page's button for the daily race, which opens the race's page on the site.
 * A small bar inside it follows the seconds of the current minute; being a component of its own,
 * it redraws without the button.
 */
import Flag from 'lucide-react/icons/flag';
import { useTexts } from '../../../i18n';
import { useEverySecond } from '../../../tournaments/schedule/secondClock';
import { openSitePage } from '../../header/openSitePage';
import styles from './DailyRaceCard.module.css';

const SECONDS_A_MINUTE = 60;

export function DailyRaceCard() {
  const t = useTexts('DesktopHomeLobby');
  return (
    <button type="button" className={styles.card} onClick={() => openSitePage('/casino-race/all-race')}>
      <Flag aria-hidden />
      {t('DesktopHomeLobby:promo.dailyRace')}
      <span className={styles.period}>{t('DesktopHomeLobby:promo.raceLength')}</span>
      <MinuteBar />
    </button>
  );
}

/** Full when a minute begins, and drained towards its end. */
function MinuteBar() {
  // At second 0 the bar is 60 / 60 and full, at second 15 it is 45 / 60, or three quarters. At
  // second 59 one sixtieth is left, so it does not empty before it fills again.
  const { left } = useEverySecond((now) => ({ left: SECONDS_A_MINUTE - new Date(now).getSeconds() }));
  return (
    <span className={styles.track} aria-hidden>
      <span className={styles.bar} style={{ transform: `scaleX(${left / SECONDS_A_MINUTE})` }} />
    </span>
  );
}
