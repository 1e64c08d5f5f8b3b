import { useLayoutEffect, useRef, type KeyboardEvent } from 'react';
import { Tooltip } from '../../ui/Tooltip';
import styles from './AmountField.module.css';
import { amountPattern, formatAmountText, isAmountText, parseAmountText } from './amountText';

interface AmountFieldProps {
  name: string;
  amount: number;
  /** Stands in the field while it is not empty. */
  typedText: string;
  decimals: number;
  onType: (amount: number, text: string) => void;
  onClear: () => void;
  onLeave: () => void;
  onSubmit: () => void;
}

export function AmountField(props: AmountFieldProps) {
  const { name, amount, typedText, decimals, onType, onClear, onLeave, onSubmit } = props;
  const field = useRef<HTMLInputElement>(null);

  // The field never stands empty: the next digit replaces the amount that it shows again.
  useLayoutEffect(() => {
    const input = field.current;
    if (typedText === '' && input && input.ownerDocument.activeElement === input) input.select();
  }, [typedText]);

  const change = (text: string): void => {
    if (text === '') onClear();
    else if (isAmountText(text, decimals)) onType(parseAmountText(text) ?? amount, text);
  };
  const submitOnEnter = (event: KeyboardEvent): void => {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (typedText === '' || parseAmountText(typedText) !== null) onSubmit();
  };
  const text = typedText || formatAmountText(amount, decimals);
  return (
    <Tooltip content={name}>
      <span className={styles.field} style={{ '--decimals': decimals, '--characters': text.length }}>
        <input
          ref={field}
          type="text"
          className={styles.input}
          aria-label={name}
          autoComplete="off"
          inputMode={decimals === 0 ? 'numeric' : 'decimal'}
          pattern={amountPattern(decimals)}
          value={text}
          onChange={(event) => change(event.currentTarget.value)}
          onFocus={(event) => event.currentTarget.select()}
          onBlur={onLeave}
          onKeyDown={submitOnEnter}
        />
      </span>
    </Tooltip>
  );
}
