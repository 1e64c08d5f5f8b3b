import type { ComponentProps, ReactNode } from 'react';
import { classNames } from './classNames';
import styles from './Checkbox.module.css';

export interface CheckboxProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onChange?: (checked: boolean) => void;
  /** The control's name; without it give an `aria-label`. */
  children?: ReactNode;
}

export function Checkbox({ onChange, className, children, ...rest }: CheckboxProps) {
  return (
    <label className={classNames(styles.checkbox, className)} data-disabled={rest.disabled || undefined}>
      <input {...rest} type="checkbox" onChange={(event) => onChange?.(event.currentTarget.checked)} />
      {children && <span>{children}</span>}
    </label>
  );
}
