import type { ComponentProps, ReactNode } from 'react';
import { classNames } from './classNames';
import { Spinner } from './Spinner';
import styles from './Button.module.css';

export type ButtonVariant = 'primary' | 'secondary' | 'outline' | 'quiet' | 'success' | 'danger';
export type ControlSize = 'small' | 'medium' | 'large';

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: ButtonVariant;
  size?: ControlSize;
  icon?: ReactNode;
  /** Shows that the click is being carried out, and takes no other. */
  busy?: boolean;
  /** What is under way. Absent: the sign that something is takes the place of the button's own text. */
  busyLabel?: ReactNode;
  fullWidth?: boolean;
}

/**
 * A class of the caller's own can give it other colours through `--button-face`, `--button-hover`, `--button-press`
 * and `--button-text`.
 */
export function Button({
  variant = 'secondary',
  size = 'medium',
  icon,
  busy = false,
  busyLabel,
  fullWidth = false,
  disabled,
  className,
  children,
  type = 'button',
  ...rest
}: ButtonProps) {
  return (
    <button
      {...rest}
      type={type}
      disabled={disabled || busy}
      aria-busy={busy || undefined}
      className={classNames(styles.button, styles[variant], styles[size], fullWidth && styles.fullWidth, className)}
    >
      {busy && !busyLabel && <Spinner className={styles.spinner} />}
      <span className={styles.content}>
        {busy && busyLabel ? <Spinner /> : icon}
        {(busy && busyLabel) || children}
      </span>
    </button>
  );
}
