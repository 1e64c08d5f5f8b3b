import styles from './LoadingOverlay.module.css';

/** Covers the panel around it, and takes every click, until the content is there. */
export function LoadingOverlay({ label }: { label: string }) {
  return (
    <div className={styles.overlay} role="status">
      <img src="images/animated-icon.svg" alt="" width={96} height={96} draggable={false} />
      <p>{label}</p>
    </div>
  );
}
