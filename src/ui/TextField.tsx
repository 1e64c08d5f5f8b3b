import { useId, type ComponentProps, type ReactNode } from 'react';
import type { ControlSize } from './Button';
import { classNames } from './classNames';
import fields from './fields.module.css';
import styles from './TextField.module.css';

export interface TextFieldProps extends Omit<ComponentProps<'input'>, 'size' | 'prefix'> {
  label: string;
  /** The name is spoken only; for a search field whose placeholder and icon say enough. */
  hideLabel?: boolean;
  size?: ControlSize;
  hint?: ReactNode;
  /** Marks the field as wrong and takes the hint's place. */
  error?: ReactNode;
  /** Inside the frame, before and after the text: an icon, a unit, a small button. */
  start?: ReactNode;
  end?: ReactNode;
}

/** Takes everything that a plain input takes; `className` goes to the whole, `ref` to the input. */
export function TextField({
  label,
  hideLabel = false,
  size = 'medium',
  hint,
  error,
  start,
  end,
  className,
  id,
  ...rest
}: TextFieldProps) {
  const ownId = useId();
  const inputId = id ?? ownId;
  const note = error || hint;
  return (
    <div className={classNames(fields.field, className)}>
      {!hideLabel && (
        <label htmlFor={inputId} className={fields.label}>
          {label}
        </label>
      )}
      <div
        className={classNames(styles.frame, fields[size])}
        data-invalid={error ? '' : undefined}
        data-disabled={rest.disabled || undefined}
      >
        {start && <span className={styles.start}>{start}</span>}
        <input
          {...rest}
          id={inputId}
          className={styles.input}
          aria-label={hideLabel ? label : rest['aria-label']}
          aria-invalid={error ? true : undefined}
          aria-describedby={note ? `${inputId}-note` : undefined}
        />
        {end && <span className={styles.end}>{end}</span>}
      </div>
      {note && (
        <p id={`${inputId}-note`} className={error ? styles.error : styles.hint} role={error ? 'alert' : undefined}>
          {note}
        </p>
      )}
    </div>
  );
}
