import styles from './HandReplayCommentator.module.css';

/** The parrot that says the comments. His beak moves while he speaks. */
export function HandReplayCommentator({ speaking = false }: { speaking?: boolean }) {
  return (
    <div
      className={styles.parrot}
      aria-hidden="true"
      data-hand-replay-commentator
      data-hand-replay-commentator-speaking={speaking}
    />
  );
}
