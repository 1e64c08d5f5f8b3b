import { Select as BaseSelect } from '@base-ui/react/select';
import Check from 'lucide-react/icons/check';
import ChevronDown from 'lucide-react/icons/chevron-down';
import type { ReactNode } from 'react';
import { classNames } from './classNames';
import fields from './fields.module.css';
import { isMobileLayout } from './isMobileLayout';
import list from './popupList.module.css';
import { SelectList, type SelectOption } from './Select';
import styles from './Select.module.css';
import { Spinner } from './Spinner';

export interface MultiSelectProps {
  /** Also what the closed control says while nothing is chosen. */
  label: string;
  options: readonly SelectOption<string>[];
  values: readonly string[];
  onChange: (values: string[]) => void;
  /** What the closed control shows of the options that are chosen. */
  children: ReactNode;
  isLoading?: boolean;
}

/** Any number of options, in a list that stays open while the player chooses. */
export function MultiSelect({ label, options, values, onChange, children, isLoading = false }: MultiSelectProps) {
  return (
    <BaseSelect.Root
      multiple
      items={options}
      value={[...values]}
      onValueChange={onChange}
      // A tap beside it only puts it away: it must not also start a game that lies there.
      modal={isMobileLayout}
    >
      <div className={fields.field}>
        <BaseSelect.Trigger
          className={classNames(styles.trigger, fields.medium)}
          aria-label={label}
          aria-busy={isLoading || undefined}
        >
          <span className={styles.value}>{values.length > 0 ? children : label}</span>
          {isLoading ? <Spinner /> : <ChevronDown className={styles.arrow} aria-hidden />}
        </BaseSelect.Trigger>
      </div>
      <SelectList>
        {options.map(({ value, label: name, icon, disabled }) => (
          <BaseSelect.Item key={value} value={value} disabled={disabled} className={list.item}>
            {icon}
            <BaseSelect.ItemText className={list.itemText}>{name}</BaseSelect.ItemText>
            <span className={styles.box}>
              <BaseSelect.ItemIndicator render={<Check />} />
            </span>
          </BaseSelect.Item>
        ))}
      </SelectList>
    </BaseSelect.Root>
  );
}
