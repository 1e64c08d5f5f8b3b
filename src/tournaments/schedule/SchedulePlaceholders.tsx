/*
 * Fills the place of the schedule's grid while it loads or when it has no rows. Both parts are
 * status regions, so that screen readers can announce them without moving the focus.
 */
import CalendarSearch from 'lucide-react/icons/calendar-search';
import CloudOff from 'lucide-react/icons/cloud-off';
import { useTexts } from '../../i18n';
import { TryAgainButton } from '../../ui/PartFailure';
import type { ScheduleList } from './useScheduleList';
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

type EmptyScheduleProps = Pick<ScheduleList, 'hasFailed' | 'isFetching' | 'tryAgain'>;

/** Where there are no tournaments, or none could be had. */
export function EmptySchedule({ hasFailed, isFetching, tryAgain }: EmptyScheduleProps) {
  const t = useTexts('Tournament');
  // A failure must not look like a day without tournaments: it gets its own sign and text, and a
  // button to try again in place of the hint. `isFetching` tells that button that a try is under
  // way.
  const Icon = hasFailed ? CloudOff : CalendarSearch;
  return (
    <div className={styles.place} role="status">
      <Icon className={styles.sign} aria-hidden />
      <p className={styles.title}>{t(hasFailed ? 'errors.genericError' : 'Tournament:schedule.empty')}</p>
      {hasFailed ? (
        <TryAgainButton tryAgain={tryAgain} isTrying={isFetching} />
      ) : (
        <p>{t('Tournament:schedule.emptyHint')}</p>
      )}
    </div>
  );
}
