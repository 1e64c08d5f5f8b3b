/*
 * Shows either a spinner or an error with buttons to retry and to close, depending on one flag.
 */
import RefreshCw from 'lucide-react/icons/refresh-cw';
import X from 'lucide-react/icons/x';
import { useTexts } from '../../i18n';
import { Button } from '../../ui/Button';
import { isMobileLayout } from '../../ui/isMobileLayout';
import { Spinner } from '../../ui/Spinner';
import styles from './TournamentLobbyStatusPanel.module.css';

interface TournamentLobbyStatusPanelProps {
  /**
   * There is no third state: false is shown as a failure. A caller must therefore render this
   * panel just while it has no tournament.
   */
  isLoading: boolean;
  onRetry: () => void;
  onClose: () => void;
}

/** In place of a lobby whose tournament is still to come, or can't be had. */
export function TournamentLobbyStatusPanel({ isLoading, onRetry, onClose }: TournamentLobbyStatusPanelProps) {
  const t = useTexts();
  // Falling back to undefined leaves the data-mobile attribute out on the desktop. React would
  // write a plain false as the text "false", and a style selector that asks just for the attribute
  // would still match it.
  return (
    <div className={styles.panel} data-mobile={isMobileLayout || undefined} role="status">
      {isLoading ? (
        <>
          <Spinner size={34} className={styles.spinner} />
          <p>{t('Tournament:info.loading')}</p>
        </>
      ) : (
        <>
          <h2 className={styles.title}>{t('errors.genericError')}</h2>
          <p className={styles.advice}>{t('errors.tryAgain')}</p>
          <div className={styles.actions}>
            <Button variant="primary" icon={<RefreshCw aria-hidden />} onClick={onRetry}>
              {t('errors.tryAgain')}
            </Button>
            <Button variant="outline" icon={<X aria-hidden />} onClick={onClose}>
              {t('actions.close')}
            </Button>
          </div>
        </>
      )}
    </div>
  );
}
