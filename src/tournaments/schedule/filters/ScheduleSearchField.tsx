/*
 * Draws the search box of the schedule, whose text is held by the parent and reported at each
 * keystroke.
 */
import Search from 'lucide-react/icons/search';
import { useTexts } from '../../../i18n';
import styles from './ScheduleSearchField.module.css';

interface ScheduleSearchFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** Only its icon shows while it is empty and nobody writes in it. */
  collapses: boolean;
}

export function ScheduleSearchField({ value, onChange, collapses }: ScheduleSearchFieldProps) {
  const t = useTexts('Tournament');
  // `undefined` removes the attribute, whereas React would write `false` out as "false" and a
  // selector for its mere presence would still match. Whether somebody is writing isn't known
  // here, so that half of the rule is left to styling.
  return (
    <div className={styles.field} data-collapses={(collapses && value === '') || undefined}>
      <Search className={styles.icon} aria-hidden />
      <input
        type="search"
        aria-label={t('Tournament:schedule.searchTournaments')}
        placeholder={t('Tournament:schedule.search')}
        autoComplete="off"
        spellCheck={false}
        className={styles.input}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </div>
  );
}
