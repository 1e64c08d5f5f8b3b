import { useId, useLayoutEffect, useRef, type KeyboardEvent, type MouseEvent } from 'react';
import { useTexts } from '../../i18n';
import { isComposing } from '../../ui/isComposing';
import { Tooltip } from '../../ui/Tooltip';
import styles from './AmountField.module.css';
import { formatAmountText } from './amountText';

interface AmountFieldProps {
  name: string;
  amount: number;
  /** Stands in the field while it is not empty. */
  typedText: string;
  /** What is typed is no amount: nothing can be sent until it is changed. */
  isUnreadable: boolean;
  decimals: number;
  onType: (text: string) => void;
  onLeave: () => void;
  onSubmit: () => void;
}

export function AmountField(props: AmountFieldProps) {
  const { name, amount, typedText, isUnreadable, decimals, onType, onLeave, onSubmit } = props;
  const t = useTexts('common');
  const faultId = useId();
  const field = useRef<HTMLInputElement>(null);
  const isEntering = useRef(false);

  // The field never stands empty: the next digit replaces the amount that it shows again.
  useLayoutEffect(() => {
    const input = field.current;
    if (typedText === '' && input && input.ownerDocument.activeElement === input) input.select();
  }, [typedText]);

  const notePress = ({ currentTarget: input }: MouseEvent): void => {
    isEntering.current = input.ownerDocument.activeElement !== input;
  };

  /** At the end of the press that leads into the field, Safari would put the caret there, and select nothing. */
  const keepSelection = (event: MouseEvent): void => {
    if (isEntering.current) event.preventDefault();
  };

  const submitOnEnter = (event: KeyboardEvent): void => {
    if (event.key !== 'Enter' || isComposing(event)) return;
    event.preventDefault();
    if (!isUnreadable) onSubmit();
  };
  const text = typedText || formatAmountText(amount, decimals);
  return (
    <Tooltip content={name}>
      <span
        className={styles.field}
        style={{ '--decimals': decimals, '--characters': text.length }}
        data-invalid={isUnreadable || undefined}
      >
        <input
          ref={field}
          type="text"
          className={styles.input}
          aria-label={name}
          aria-invalid={isUnreadable || undefined}
          aria-describedby={isUnreadable ? faultId : undefined}
          autoComplete="off"
          inputMode={decimals === 0 ? 'numeric' : 'decimal'}
          value={text}
          onChange={(event) => onType(event.currentTarget.value)}
          onFocus={(event) => event.currentTarget.select()}
          onMouseDown={notePress}
          onMouseUp={keepSelection}
          onBlur={onLeave}
          onKeyDown={submitOnEnter}
        />
        {isUnreadable && (
          <span id={faultId} role="alert" className={styles.fault}>
            {t('errors.notAnAmount')}
          </span>
        )}
      </span>
    </Tooltip>
  );
}
