import type { ReactNode } from 'react';
import styles from './SpokenHeading.module.css';

/** The title of a screen whose navigation already says it to the eye. */
export function SpokenHeading({ children }: { children: ReactNode }) {
  return <h1 className={styles.heading}>{children}</h1>;
}
