import type { CSSProperties, ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './Paper.module.css';

interface PaperProps {
  /** Degrees. */
  hue?: number;
  /** Seconds into its round at which the glint starts; null: no glint. */
  glintDelaySeconds?: number | null;
  className?: string;
  /** What is printed on the stub, left of the perforation. */
  stub: ReactNode;
  children: ReactNode;
}

/**
 * A slip of paper with a stub: the ground of tickets and notices. Its colours come from `--hue`, or from a class of
 * the caller's that sets them one by one.
 */
export function Paper({ hue, glintDelaySeconds = 0, className, stub, children }: PaperProps) {
  const glintStyle: CSSProperties = { animationDelay: `${-(glintDelaySeconds ?? 0)}s` };
  return (
    <div className={classNames(styles.outline, className)} style={hue === undefined ? undefined : { '--hue': hue }}>
      {glintDelaySeconds !== null && <span className={styles.glint} style={glintStyle} aria-hidden />}
      <div className={styles.paper}>
        <img className={styles.watermark} src="images/logo-mark.svg" alt="" draggable={false} />
        <div className={styles.stub}>{stub}</div>
        <div className={styles.content}>{children}</div>
      </div>
    </div>
  );
}
