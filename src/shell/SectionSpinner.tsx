import { Spinner } from '../ui/Spinner';
import styles from './SectionSpinner.module.css';

export function SectionSpinner() {
  return (
    <div className={styles.section}>
      <Spinner size={36} label="Loading section" />
    </div>
  );
}
