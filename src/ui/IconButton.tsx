import type { ComponentProps, ReactNode } from 'react';
import type { ControlSize } from './Button';
import { classNames } from './classNames';
import styles from './IconButton.module.css';

export interface IconButtonProps extends Omit<ComponentProps<'button'>, 'aria-label' | 'aria-pressed'> {
  /** The control's name; a tooltip around it may repeat it for the eye. */
  label: string;
  size?: ControlSize;
  variant?: 'quiet' | 'filled' | 'outline';
  /** For a button that stays in when pressed. */
  pressed?: boolean;
  children: ReactNode;
}

export function IconButton({
  label,
  size = 'medium',
  variant = 'quiet',
  pressed,
  className,
  children,
  type = 'button',
  ...rest
}: IconButtonProps) {
  return (
    <button
      {...rest}
      type={type}
      aria-label={label}
      aria-pressed={pressed}
      className={classNames(styles.button, styles[variant], styles[size], className)}
    >
      {children}
    </button>
  );
}
