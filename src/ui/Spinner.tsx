import { classNames } from './classNames';
import styles from './Spinner.module.css';

interface SpinnerProps {
  /** Pixels; absent: the height of the text around it. */
  size?: number;
  /** What is under way. Absent where the text beside it says so. */
  label?: string;
  className?: string;
}

export function Spinner({ size, label, className }: SpinnerProps) {
  const style = size ? { width: size, height: size } : undefined;
  const naming = label ? { role: 'status', 'aria-label': label } : { 'aria-hidden': true };
  return (
    <span {...naming} className={classNames(styles.spinner, className)} style={style}>
      <svg viewBox="0 0 24 24" fill="none">
        <circle className={styles.track} cx="12" cy="12" r="10" />
        <path className={styles.arc} d="M12 2a10 10 0 0 1 10 10" />
      </svg>
    </span>
  );
}
