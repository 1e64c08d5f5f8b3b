import styles from './OnlineDot.module.css';

/** Says that people are here now. */
export function OnlineDot() {
  return <span className={styles.dot} aria-hidden />;
}
