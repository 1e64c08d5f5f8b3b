/*
 * Shows the formatted number of connected players from the app state, beside the online dot and a
 * label that the caller has already translated.
 */
import { formatNumber } from '../../figures/numbers';
import { useAppState } from '../AppShellContext';
import { OnlineDot } from './OnlineDot';
import styles from './PlayersOnline.module.css';

export function PlayersOnline({ label }: { label: string }) {
  const count = useAppState((state) => state.userConnectedCount);
  return (
    <p className={styles.players}>
      <span className={styles.count}>{formatNumber(count)}</span>
      <OnlineDot />
      <span>{label}</span>
    </p>
  );
}
