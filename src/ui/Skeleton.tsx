import { classNames } from './classNames';
import styles from './Skeleton.module.css';

interface SkeletonProps {
  width?: number | string;
  height?: number | string;
  round?: boolean;
  className?: string;
}

/** Keeps the place of something that is still being loaded. */
export function Skeleton({ width = '100%', height = '1em', round = false, className }: SkeletonProps) {
  return (
    <span
      aria-hidden
      className={classNames(styles.skeleton, round && styles.round, className)}
      style={{ width, height }}
    />
  );
}
