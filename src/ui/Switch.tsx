/*
 * Draws an on-off switch as a native checkbox inside a label, so a click on the name toggles it
 * too.
 */
import type { ComponentProps, ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './Switch.module.css';

/**
 * The switch sets the properties left out here itself, after `rest` is spread, so `rest` can't
 * turn the input into another type.
 */
export interface SwitchProps extends Omit<ComponentProps<'input'>, 'type' | 'role' | 'onChange'> {
  onChange?: (checked: boolean) => void;
  /** The control's name, before the switch; without it give an `aria-label`. */
  children?: ReactNode;
}

export function Switch({ onChange, className, children, ...rest }: SwitchProps) {
  return (
    <label className={classNames(styles.switch, className)} data-disabled={rest.disabled || undefined}>
      {children && <span className={styles.name}>{children}</span>}
      <input {...rest} type="checkbox" role="switch" onChange={(event) => onChange?.(event.currentTarget.checked)} />
    </label>
  );
}
