import type { ReactNode } from 'react';
import styles from './GameStamp.module.css';

/** A game's name in a list, in the colours of that game. */
export function GameStamp({ type, children }: { type: string; children: ReactNode }) {
  return (
    <span className={styles.stamp} data-game={type}>
      {children}
    </span>
  );
}
