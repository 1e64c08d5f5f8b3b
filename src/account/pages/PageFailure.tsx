import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { StatusBox } from '../../ui/StatusBox';
import styles from './PageFailure.module.css';

/** Stands in the place of a page that can't be had. */
export function PageFailure({ message, onRetry }: { message: string; onRetry?: () => void }) {
  const t = useTexts('OperatorPages');
  return (
    <div className={styles.failure}>
      <StatusBox severity="error">{message}</StatusBox>
      {onRetry && <Button onClick={onRetry}>{t('OperatorPages:retry')}</Button>}
    </div>
  );
}
