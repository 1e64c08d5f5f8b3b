/*
 * Offers a few choices as a row of buttons, one of which is pressed. The parent holds the value
 * and hears of each press.
 */
import styles from './HistoryFilterChips.module.css';

interface HistoryFilterChipsProps<Value extends string> {
  label: string;
  choices: readonly { value: Value; label: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

/** The filter that matters most, one press away. */
export function HistoryFilterChips<Value extends string>({
  choices,
  label,
  onChange,
  value,
}: HistoryFilterChipsProps<Value>) {
  // Pressing the current chip doesn't release it: onChange gets the same value again. A value that
  // none of the choices has leaves all chips unpressed.
  return (
    <div role="group" aria-label={label} className={styles.chips}>
      {choices.map((choice) => (
        <button
          key={choice.value}
          type="button"
          aria-pressed={choice.value === value}
          className={styles.chip}
          onClick={() => onChange(choice.value)}
        >
          {choice.label}
        </button>
      ))}
    </div>
  );
}
