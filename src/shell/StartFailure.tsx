import RotateCw from 'lucide-react/icons/rotate-cw';
import { hasText, useTexts } from '../i18n';
import { Button } from '../ui/Button';
import styles from './FullPage.module.css';

/** Without its settings the client knows no server. The reason is for whoever has put them there. */
export function StartFailure({ reason }: { reason: string }) {
  const t = useTexts();
  // Where the settings are missing, the texts may be missing too.
  const read = (key: string, english: string): string => (hasText(key) ? t(key) : english);
  return (
    <main className={styles.page} role="alert">
      <img src="images/app-icon.svg" alt="" width={56} height={56} />
      <h1 className={styles.title}>{read('errors.startFailed', 'Velmora Poker can’t start')}</h1>
      <p className={styles.text}>{reason}</p>
      <Button icon={<RotateCw aria-hidden />} onClick={() => location.reload()}>
        {read('errors.tryAgain', 'Try again')}
      </Button>
    </main>
  );
}
