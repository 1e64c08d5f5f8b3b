/*
 * Draws a progress bar and tells assistive technology the same share in whole percent.
 */
import { classNames } from './classNames';
import styles from './Progress.module.css';

interface ProgressProps {
  label: string;
  /** From 0 to 1; null while nobody knows how far it is. */
  value: number | null;
  className?: string;
}

export function Progress({ label, value, className }: ProgressProps) {
  // Null stays null, as 0 would claim that nothing is done yet. Numbers are held between 0 and 1:
  // 1.2 fills the bar and reads as 100, 0.456 reads as 46.
  const part = value === null ? null : Math.min(Math.max(value, 0), 1);
  return (
    <div
      role="progressbar"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={part === null ? undefined : Math.round(part * 100)}
      className={classNames(styles.track, className)}
    >
      <div
        className={classNames(styles.bar, part === null && styles.unknown)}
        style={part === null ? undefined : { transform: `scaleX(${part})` }}
      />
    </div>
  );
}
