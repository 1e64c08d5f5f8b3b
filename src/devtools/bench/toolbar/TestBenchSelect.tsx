/*
 * Puts a native select with a caption and a tooltip into the toolbar; the parent holds the value,
 * so a choice lasts only if the parent passes it back.
 */
import { Toolbar } from '@base-ui/react/toolbar';
import { Tooltip } from '../../../ui/Tooltip';
import styles from './TestBenchSelect.module.css';

interface TestBenchSelectProps {
  text: string;
  label: string;
  /** Absent: the label. */
  tooltip?: string;
  /**
   * The values are React keys as well, so they must differ from each other.
   */
  options: readonly { value: string | number; label: string | number }[];
  value: string | number;
  /**
   * Gets a string even where the option's value is a number, because the DOM keeps option values
   * as text.
   */
  onChange: (value: string) => void;
}

/** The browser's own list: it opens beyond the edge of a small window. */
export function TestBenchSelect({ text, label, tooltip = label, options, value, onChange }: TestBenchSelectProps) {
  return (
    <Tooltip content={tooltip} side="bottom">
      <label className={styles.field}>
        {text}
        <Toolbar.Input
          render={
            <select
              className={styles.list}
              aria-label={label}
              value={value}
              onChange={(event) => onChange(event.target.value)}
            >
              {options.map((option) => (
                <option key={option.value} value={option.value}>
                  {option.label}
                </option>
              ))}
            </select>
          }
        />
      </label>
    </Tooltip>
  );
}
