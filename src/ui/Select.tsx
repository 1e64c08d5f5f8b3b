/*
 * Shows one chosen option in a closed control and opens a list to choose another. The caller owns
 * the value: a choice only reaches `onChange`, and the control follows when the new value comes
 * back as a prop. The popup around the rows is `SelectList`, which has to stand inside a Select
 * root and leaves the rows to its caller, so that `MultiSelect` can fill it with its own.
 */
import { CSPProvider } from '@base-ui/react/csp-provider';
import { Select as BaseSelect } from '@base-ui/react/select';
import Check from 'lucide-react/icons/check';
import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';
import type { ControlSize } from './Button';
import { classNames } from './classNames';
import fields from './fields.module.css';
import { isMobileLayout } from './isMobileLayout';
import { useWindowContext } from './WindowContext';
import list from './popupList.module.css';
import styles from './Select.module.css';

export interface SelectOption<Value extends string | number> {
  /**
   * Also the row's React key, so no two options of a list may share it.
   */
  value: Value;
  label: string;
  /** A second line in the list. */
  note?: string;
  icon?: ReactNode;
  disabled?: boolean;
}

export interface SelectProps<Value extends string | number> {
  label: string;
  /** The name is spoken only. */
  hideLabel?: boolean;
  options: readonly SelectOption<Value>[];
  /**
   * Null while nothing is chosen. It is taken here but never handed to `onChange`.
   */
  value: Value | null;
  onChange: (value: Value) => void;
  placeholder?: string;
  /** In front of what is chosen; absent: the chosen option's own. */
  icon?: ReactNode;
  /** What the closed control says; absent: the chosen option's label. */
  shownText?: string;
  /**
   * Picks the class of the same name from `fields.module.css`.
   */
  size?: ControlSize;
  disabled?: boolean;
  className?: string;
}

export function Select<Value extends string | number>({
  label,
  hideLabel = false,
  options,
  value,
  onChange,
  placeholder,
  icon,
  shownText,
  size = 'medium',
  disabled,
  className,
}: SelectProps<Value>) {
  // Looked up for its icon only; the root finds the label by itself through `items`. It is
  // undefined when no option has the value, and the control then has just the icon that the caller
  // gives.
  const chosen = options.find((option) => option.value === value);
  // The root can report null, which `onChange` doesn't accept, so that is dropped. A hidden label
  // moves into the trigger's `aria-label`, which keeps the control named. An `icon` of null counts
  // as absent and gives way to the option's own.
  return (
    <BaseSelect.Root
      items={options}
      value={value}
      onValueChange={(next) => next !== null && onChange(next)}
      disabled={disabled}
      // On a telephone a tap beside it only puts it away.
      modal={isMobileLayout}
    >
      <div className={classNames(fields.field, className)}>
        {!hideLabel && <BaseSelect.Label className={fields.label}>{label}</BaseSelect.Label>}
        <BaseSelect.Trigger
          className={classNames(styles.trigger, fields[size])}
          aria-label={hideLabel ? label : undefined}
        >
          {icon ?? chosen?.icon}
          <BaseSelect.Value className={styles.value} placeholder={placeholder}>
            {shownText}
          </BaseSelect.Value>
          <ChevronDown className={styles.arrow} aria-hidden />
        </BaseSelect.Trigger>
      </div>
      <SelectList>
        {options.map((option) => (
          <BaseSelect.Item key={option.value} value={option.value} disabled={option.disabled} className={list.item}>
            {option.icon}
            <span className={list.itemText}>
              <BaseSelect.ItemText className={styles.optionLabel}>{option.label}</BaseSelect.ItemText>
              {option.note && <span className={styles.optionNote}>{option.note}</span>}
            </span>
            <span className={list.check}>
              <BaseSelect.ItemIndicator render={<Check />} />
            </span>
          </BaseSelect.Item>
        ))}
      </SelectList>
    </BaseSelect.Root>
  );
}

/** What opens under the control. */
export function SelectList({ children }: { children: ReactNode }) {
  const { overlays } = useWindowContext();
  // With `alignItemWithTrigger` on, the popup would lie over the trigger to bring the chosen row
  // level with it; off, it opens beside the trigger at the offset given.
  return (
    <BaseSelect.Portal container={overlays}>
      <BaseSelect.Positioner className={list.positioner} sideOffset={4} alignItemWithTrigger={false}>
        {/* It would bring a style element along, which servers may forbid, for arrows that this list doesn't have. */}
        <CSPProvider disableStyleElements>
          <BaseSelect.Popup className={list.popup}>
            <BaseSelect.List>{children}</BaseSelect.List>
          </BaseSelect.Popup>
        </CSPProvider>
      </BaseSelect.Positioner>
    </BaseSelect.Portal>
  );
}
