import type { ComponentProps } from 'react';
import { classNames } from '../../ui/classNames';
import { HandReplayControlIcon, type HandReplayControlIconName } from './HandReplayControlIcon';
import styles from './ReplayButton.module.css';

interface ReplayButtonProps extends Omit<ComponentProps<'button'>, 'aria-label' | 'aria-pressed' | 'title'> {
  label: string;
  tip: string;
  icon?: HandReplayControlIconName;
  /** For a button that stays in when pressed. */
  pressed?: boolean;
}

/** Its tip is the browser's own: the kit's would lie outside of what fills the screen. */
export function ReplayButton({ label, tip, icon, pressed, className, children, ...rest }: ReplayButtonProps) {
  return (
    <button
      {...rest}
      type="button"
      className={classNames(styles.button, className)}
      aria-label={label}
      aria-pressed={pressed}
      title={tip}
    >
      {icon ? <HandReplayControlIcon name={icon} className={styles.icon} /> : children}
    </button>
  );
}
