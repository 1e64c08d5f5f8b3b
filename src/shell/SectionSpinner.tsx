import { useTexts } from '../i18n';
import { Spinner } from '../ui/Spinner';
import styles from './SectionSpinner.module.css';

export function SectionSpinner() {
  const t = useTexts('Login');
  return (
    <div className={styles.section}>
      <Spinner size={36} label={t('Login:loadingSection')} />
    </div>
  );
}
