import RotateCw from 'lucide-react/icons/rotate-cw';
import { Button } from '../ui/Button';
import styles from './FullPage.module.css';

/** Without its settings the client knows no server, and has no texts to rely on. */
export function StartFailure({ reason }: { reason: string }) {
  return (
    <main className={styles.page} role="alert">
      <img src="images/app-icon.svg" alt="" width={56} height={56} />
      <h1 className={styles.title}>Velmora Poker can’t start</h1>
      <p className={styles.text}>{reason}</p>
      <Button icon={<RotateCw aria-hidden />} onClick={() => location.reload()}>
        Try again
      </Button>
    </main>
  );
}
