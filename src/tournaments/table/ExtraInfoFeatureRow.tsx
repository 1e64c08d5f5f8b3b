/*
 * Draws one feature of a tournament as a list item with icon, title and status, and below them a
 * countdown and a note. That lower line is left out only when both are empty.
 */
import Clock from 'lucide-react/icons/clock';
import Coffee from 'lucide-react/icons/coffee';
import PackagePlus from 'lucide-react/icons/package-plus';
import RefreshCw from 'lucide-react/icons/refresh-cw';
import UserPlus from 'lucide-react/icons/user-plus';
import { useTexts } from '../../i18n';
import type { ExtraInfoFeature } from './extraInfoFeatures';
import styles from './ExtraInfoFeatureRow.module.css';

/**
 * Keyed by the feature's name, which also ends the text key of its title. A further feature
 * therefore needs an entry here and a text of the same name.
 */
const icons = {
  lateRegistration: UserPlus,
  rebuys: RefreshCw,
  addons: PackagePlus,
  scheduledBreaks: Coffee,
};

export function ExtraInfoFeatureRow({ name, status, statusText, countdown, note }: ExtraInfoFeature) {
  const t = useTexts('GameRoom');
  const Icon = icons[name];
  return (
    <li className={styles.feature} data-status={status}>
      <Icon aria-hidden className={styles.icon} />
      <span className={styles.title}>{t(`GameRoom:tournamentExtraInfo.${name}`)}</span>
      <span className={styles.status}>{statusText}</span>
      {(countdown || note) && (
        <p className={styles.times}>
          {countdown && (
            <span className={styles.countdown}>
              <Clock aria-hidden />
              {countdown}
            </span>
          )}
          {note && <span className={styles.note}>{note}</span>}
        </p>
      )}
    </li>
  );
}
