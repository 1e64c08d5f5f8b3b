import { useTexts } from '../i18n';
import { Spinner } from './Spinner';
import styles from './PartToCome.module.css';

/** In the middle of the window, over all that is there, while a part is being loaded that opens above it. */
export function PartToCome() {
  const t = useTexts();
  return (
    <div className={styles.window}>
      <Spinner size={36} label={t('actions.loading')} />
    </div>
  );
}
