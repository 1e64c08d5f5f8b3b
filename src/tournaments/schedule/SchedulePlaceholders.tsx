import CalendarSearch from 'lucide-react/icons/calendar-search';
import CloudOff from 'lucide-react/icons/cloud-off';
import { useTexts } from '../../i18n';
import { TryAgainButton } from '../../ui/PartFailure';
import styles from './SchedulePlaceholders.module.css';

export function LoadingSchedule() {
  const t = useTexts('Tournament');
  const text = t('Tournament:info.loading');
  return (
    <div className={styles.place} role="status">
      <img src="images/tournament/velmora-trophy-animated.webp" alt={text} width={80} height={80} draggable={false} />
      <p>{text}</p>
    </div>
  );
}

interface EmptyScheduleProps {
  /** It isn't empty: it couldn't be had. */
  hasFailed: boolean;
  tryAgain: () => void;
}

export function EmptySchedule({ hasFailed, tryAgain }: EmptyScheduleProps) {
  const t = useTexts('Tournament');
  const Icon = hasFailed ? CloudOff : CalendarSearch;
  return (
    <div className={styles.place} role="status">
      <Icon className={styles.sign} aria-hidden />
      <p className={styles.title}>{t(hasFailed ? 'errors.genericError' : 'Tournament:schedule.empty')}</p>
      {hasFailed ? <TryAgainButton tryAgain={tryAgain} /> : <p>{t('Tournament:schedule.emptyHint')}</p>}
    </div>
  );
}
