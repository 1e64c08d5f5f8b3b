import { useEffect, useRef, type ChangeEvent } from 'react';
import { useTexts } from '../../../i18n';
import { TextField, type TextFieldProps } from '../../../ui/TextField';

/** Who types a year passes through the years 2, 20 and 202. */
const FIRST_YEAR = '1000';

interface DateFilterProps extends Pick<TextFieldProps, 'hideLabel' | 'size' | 'className'> {
  value: string;
  onChange: (date: string) => void;
}

/**
 * Reports whole dates only. The browser forgets what somebody has begun to type when it is told a value, so it is
 * told one only when the day has been changed elsewhere.
 */
export function DateFilter({ value, onChange, ...look }: DateFilterProps) {
  const t = useTexts('Tournament');
  const input = useRef<HTMLInputElement>(null);

  const showValue = (): void => {
    if (input.current && input.current.value !== value) input.current.value = value;
  };
  useEffect(showValue, [value]);

  const handleChange = ({ target }: ChangeEvent<HTMLInputElement>): void => {
    if (target.value >= FIRST_YEAR) onChange(target.value);
  };

  return (
    <TextField
      {...look}
      ref={input}
      type="date"
      label={t('Tournament:schedule.date')}
      defaultValue={value}
      onChange={handleChange}
      // A field that was left empty or half written keeps the day that the list shows.
      onBlur={showValue}
    />
  );
}
