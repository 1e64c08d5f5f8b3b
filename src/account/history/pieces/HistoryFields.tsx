/*
 * The fields from which the history's filter forms are built: text, moments, choices and ranges
 * with two ends. None of them keeps a value of its own. Each shows what the form holds and reports
 * a change as text or as a small object with just the changed key, which the caller has to merge
 * into its form. Ranges are described as data, and HistoryRangeFields ties each description to the
 * form.
 */
import Info from 'lucide-react/icons/info';
import type { ReactNode } from 'react';
import { useTexts } from '../../../i18n';
import { isMobileLayout } from '../../../ui/isMobileLayout';
import { Select, type SelectOption } from '../../../ui/Select';
import { TextField } from '../../../ui/TextField';
import { toDecimal, toWholeNumber } from '../data/filterValues';
import styles from './HistoryFields.module.css';

export function HistoryFilterGrid({ children }: { children: ReactNode }) {
  // React would write a false as data-mobile="false", which a selector for the bare attribute
  // still matches; undefined leaves the attribute out.
  return (
    <div className={styles.grid} data-mobile={isMobileLayout || undefined}>
      {children}
    </div>
  );
}

interface HistoryTextFieldProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  placeholder?: string;
  /**
   * A field of type "datetime-local" reports local time without a zone, and an empty text as long
   * as the date is incomplete.
   */
  type?: 'text' | 'datetime-local';
}

/**
 * `onChange` is taken out of the rest because callers want the text, while TextField hands over
 * the event.
 */
export function HistoryTextField({ onChange, ...field }: HistoryTextFieldProps) {
  return (
    <TextField {...field} size="small" className={styles.field} onChange={(event) => onChange(event.target.value)} />
  );
}

interface HistoryTimeFieldsProps {
  from: string;
  to: string;
  /**
   * One end at a time, never both.
   */
  onChange: (change: { startTimeFrom: string } | { startTimeTo: string }) => void;
}

/** Between which two moments something has begun. */
export function HistoryTimeFields({ from, onChange, to }: HistoryTimeFieldsProps) {
  const t = useTexts('History');
  return (
    <>
      <HistoryTextField
        label={t('History:filters.from')}
        type="datetime-local"
        value={from}
        onChange={(startTimeFrom) => onChange({ startTimeFrom })}
      />
      <HistoryTextField
        label={t('History:filters.to')}
        type="datetime-local"
        value={to}
        onChange={(startTimeTo) => onChange({ startTimeTo })}
      />
    </>
  );
}

interface HistoryChoiceFieldProps<Value extends string> {
  label: string;
  options: readonly SelectOption<Value>[];
  value: Value;
  onChange: (value: Value) => void;
}

export function HistoryChoiceField<Value extends string>(props: HistoryChoiceFieldProps<Value>) {
  return <Select {...props} size="small" className={styles.field} />;
}

interface HistoryRange<Name extends string> {
  /** Under which the form keeps its two ends. */
  min: Name;
  max: Name;
  /**
   * Names the text of the legend and also serves as the React key, so it must be unique within one
   * list of ranges.
   */
  textKey: string;
  /** What the figures mean. */
  infoKey?: string;
  /**
   * Left out, the range takes decimals.
   */
  isWholeNumber?: boolean;
}

/**
 * Name ties the two together: a range can only point to keys for which the form has a text.
 */
interface HistoryRangeFieldsProps<Name extends string> {
  ranges: readonly HistoryRange<Name>[];
  form: Readonly<Record<Name, string>>;
  onChange: (change: Partial<Record<Name, string>>) => void;
}

export function HistoryRangeFields<Name extends string>({ form, onChange, ranges }: HistoryRangeFieldsProps<Name>) {
  // A computed key of a generic type is widened by TypeScript, hence the cast. For minBuyIn and
  // "5" the change is { minBuyIn: "5" }.
  const changeEnd = (end: Name, text: string): void => onChange({ [end]: text } as Partial<Record<Name, string>>);
  return ranges.map(({ max, min, ...field }) => (
    <HistoryRangeField
      {...field}
      key={field.textKey}
      minValue={form[min]}
      maxValue={form[max]}
      onMinChange={(text) => changeEnd(min, text)}
      onMaxChange={(text) => changeEnd(max, text)}
    />
  ));
}

interface HistoryRangeFieldProps extends Pick<HistoryRange<string>, 'infoKey' | 'isWholeNumber' | 'textKey'> {
  minValue: string;
  maxValue: string;
  onMinChange: (text: string) => void;
  onMaxChange: (text: string) => void;
}

function HistoryRangeField({
  infoKey,
  isWholeNumber = false,
  maxValue,
  minValue,
  onMaxChange,
  onMinChange,
  textKey,
}: HistoryRangeFieldProps) {
  const t = useTexts('common', 'History', 'BuyInModal');
  const label = t(textKey);
  // Without an infoKey this stays undefined and the icon is left out.
  const info = infoKey && t(infoKey);
  const [min, max] = [t('BuyInModal:min'), t('BuyInModal:max')];
  // No field of type "number": browsers drop what they don't expect there, and "1,5" becomes 15.
  const number = { size: 'small', hideLabel: true, inputMode: isWholeNumber ? 'numeric' : 'decimal' } as const;
  // These are the readers with which the tournament filters are converted on sending.
  // `isWholeNumber` must fit the conversion of the same field, or the form would accept what the
  // conversion can't read.
  const read = isWholeNumber ? toWholeNumber : toDecimal;
  // An empty or blank field is no fault, as it means no limit. Any other text that the reader
  // turns into undefined gets the message, but it still goes to the form, so the player can go on
  // typing.
  const findFault = (text: string): string | undefined =>
    text.trim() !== '' && read(text) === undefined ? t('errors.notAnAmount') : undefined;
  return (
    <fieldset className={styles.range}>
      <legend className={styles.legend}>
        {label}
        {info && (
          <span role="img" aria-label={info} data-tooltip={info} className={styles.info}>
            <Info aria-hidden />
          </span>
        )}
      </legend>
      <TextField
        {...number}
        label={`${label}: ${min}`}
        placeholder={min}
        value={minValue}
        error={findFault(minValue)}
        onChange={(event) => onMinChange(event.target.value)}
      />
      <TextField
        {...number}
        label={`${label}: ${max}`}
        placeholder={max}
        value={maxValue}
        error={findFault(maxValue)}
        onChange={(event) => onMaxChange(event.target.value)}
      />
    </fieldset>
  );
}
