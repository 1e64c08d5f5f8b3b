/*
 * Draws what a history list shows in place of its rows, or over its end: a message for emptiness,
 * progress or failure. The caller picks the one that fits the state of its query.
 */
import { useTexts } from '../../../i18n';
import { Spinner } from '../../../ui/Spinner';
import styles from './HistoryStates.module.css';

export function HistoryEmptyState({ message }: { message: string }) {
  return (
    <div className={styles.state}>
      <span aria-hidden className={styles.sign}>
        ?
      </span>
      <p>{message}</p>
    </div>
  );
}

export function HistoryLoadingState() {
  const t = useTexts('common');
  return (
    <div className={styles.state} role="status">
      <Spinner size={28} />
      <p>{t('common:actions.loading')}</p>
    </div>
  );
}

/** Over the end of a list: its next page is on its way, or what the player has opened there. */
export function HistoryLoadingMore({ isOpening }: { isOpening: boolean }) {
  const t = useTexts('common', 'History');
  return (
    <p className={styles.more} role="status">
      {t(isOpening ? 'common:actions.loading' : 'History:loadingMore')}
    </p>
  );
}

/**
 * The role `alert` has screen readers announce the failure at once, while the `status` of the
 * loading states waits for a pause.
 */
export function HistoryErrorState() {
  const t = useTexts('common');
  return (
    <div className={styles.state} role="alert">
      <p className={styles.error}>{t('common:errors.genericError')}</p>
    </div>
  );
}
