import Search from 'lucide-react/icons/search';
import styles from './ScheduleSearchField.module.css';

interface ScheduleSearchFieldProps {
  value: string;
  onChange: (text: string) => void;
  /** Only its icon shows while it is empty and nobody writes in it. */
  collapses: boolean;
}

export function ScheduleSearchField({ value, onChange, collapses }: ScheduleSearchFieldProps) {
  return (
    <div className={styles.field} data-collapses={(collapses && value === '') || undefined}>
      <Search className={styles.icon} aria-hidden />
      <input
        type="search"
        aria-label="Search tournaments"
        placeholder="Search"
        autoComplete="off"
        spellCheck={false}
        className={styles.input}
        value={value}
        onChange={(event) => onChange(event.target.value)}
      />
    </div>
  );
}
