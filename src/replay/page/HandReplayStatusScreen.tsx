import styles from './HandReplayStatusScreen.module.css';

interface HandReplayStatusScreenProps {
  state: 'loading' | 'error';
  message?: string;
}

/** What is seen until there is a replay, or instead of it. */
export function HandReplayStatusScreen({ state, message = 'Waiting for hand replay…' }: HandReplayStatusScreenProps) {
  if (state === 'error') {
    return (
      <div className={styles.screen} data-hand-replay-state={state} role="alert">
        <h1 className={styles.heading}>Replay unavailable</h1>
        <p className={styles.message}>{message}</p>
      </div>
    );
  }
  return (
    <div className={styles.screen} data-hand-replay-state={state} aria-busy="true">
      <span className={styles.dealing} aria-hidden="true">
        <i />
        <i />
        <i />
      </span>
      <p className={styles.message}>{message}</p>
    </div>
  );
}
