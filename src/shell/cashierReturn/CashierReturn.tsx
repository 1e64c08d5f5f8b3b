import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import styles from '../FullPage.module.css';
import { findWayBack } from './besideClient';

/** Whether anything was paid is only known to the cashier, and soon to the balance. */
export function CashierReturn() {
  const t = useTexts();
  const leave = findWayBack(window);
  return (
    <main className={styles.page}>
      <img src="images/app-icon.svg" alt="" width={56} height={56} />
      <h1 className={styles.title}>{t('cashierReturn.title')}</h1>
      <p className={styles.text}>{t('cashierReturn.text')}</p>
      {leave && (
        <Button variant="primary" onClick={leave}>
          {t('actions.close')}
        </Button>
      )}
    </main>
  );
}
