import { useState } from 'react';
import { classNames } from './classNames';
import styles from './RunningBar.module.css';

interface RunningBarProps {
  seconds: number;
  /** Of them, when the bar appears. */
  elapsedMs: number;
  /** For its height above the edge, and its colour. */
  className?: string;
}

/** What is left of a time. It runs down by itself: nothing has to be drawn again for it. Another time needs another `key`. */
export function RunningBar({ seconds, elapsedMs, className }: RunningBarProps) {
  const [animationDelay] = useState(`${-elapsedMs}ms`);
  return (
    <span className={classNames(styles.bar, className)} style={{ animationDuration: `${seconds}s`, animationDelay }} />
  );
}
