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
      {busy && <Spinner className={styles.spinner} />}
      <span className={styles.content}>
        {icon}
        {children}
      </span>
    </button>
  );
}
