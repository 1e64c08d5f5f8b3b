import { useTexts } from '../../i18n';
import styles from './MaintenancePage.module.css';

export function ReconnectingStatus() {
  const t = useTexts('Login');
  return (
    <div role="status">
      <h1 className={styles.status}>
        <span className={styles.pulse} aria-hidden />
        {t('Login:reconnecting.automatically')}
        <span className={styles.dots} aria-hidden>
          <span>.</span>
          <span>.</span>
          <span>.</span>
        </span>
      </h1>
    </div>
  );
}
