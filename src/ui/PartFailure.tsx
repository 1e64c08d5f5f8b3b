/*
 * Shows that a part of the client could not be loaded or drawn, and offers the ways on: trying
 * again, and closing where the caller passes `onClose`. The retry button is a component of its
 * own, so that smaller failure notices can put it under their own text.
 */
import CloudOff from 'lucide-react/icons/cloud-off';
import RotateCw from 'lucide-react/icons/rotate-cw';
import { useTexts } from '../i18n';
import { goToNewBuild } from '../loading/newBuild';
import { Button } from './Button';
import styles from './PartFailure.module.css';

export interface FailureProps {
  tryAgain: () => void;
  /** It is being tried. */
  isTrying?: boolean;
}

interface PartFailureProps extends FailureProps {
  /** Absent: it stays until it has come. */
  onClose?: () => void;
}

/** In the place of a part that could not be loaded or drawn. */
export function PartFailure({ tryAgain, isTrying, onClose }: PartFailureProps) {
  const t = useTexts();
  return (
    <div className={styles.place} role="alert">
      <CloudOff className={styles.sign} aria-hidden />
      <p className={styles.title}>{t('errors.genericError')}</p>
      <div className={styles.ways}>
        <TryAgainButton tryAgain={tryAgain} isTrying={isTrying} />
        {onClose && (
          <Button variant="outline" onClick={onClose}>
            {t('actions.close')}
          </Button>
        )}
      </div>
    </div>
  );
}

/**
 * The click asks `goToNewBuild` first, and `tryAgain` runs only if that returns something falsy.
 */
export function TryAgainButton({ tryAgain, isTrying }: FailureProps) {
  const t = useTexts();
  return (
    <Button icon={<RotateCw aria-hidden />} busy={isTrying} onClick={() => goToNewBuild() || tryAgain()}>
      {t('errors.tryAgain')}
    </Button>
  );
}
