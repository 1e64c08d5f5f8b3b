import { Slider } from '@base-ui/react/slider';
import { useState } from 'react';
import { roundAtDecimals } from '../../figures/decimals';
import { classNames } from '../../ui/classNames';
import styles from './AmountSlider.module.css';

interface AmountSliderProps {
  label: string;
  value: number;
  min: number;
  max: number;
  decimals: number;
  marks?: readonly number[];
  formatAmount: (amount: number) => string;
  /** Shows the amount above the thumb while it moves. */
  showValue?: boolean;
  disabled?: boolean;
  onChange: (amount: number) => void;
  onCommit?: (amount: number) => void;
  className?: string;
}

const CENT_DECIMALS = 2;
/** Nobody chooses more finely by hand. */
const MOST_STEPS = 10_000;

/** A slider for money. Its steps are chips or cents, and of a coin no smaller than a hand can choose them. */
export function AmountSlider({
  label,
  value,
  min,
  max,
  decimals,
  marks = [],
  formatAmount,
  showValue,
  disabled,
  onChange,
  onCommit,
  className,
}: AmountSliderProps) {
  const range = Math.max(max - min, 0);
  const stepDecimals = Math.min(decimals, Math.max(CENT_DECIMALS, Math.floor(Math.log10(MOST_STEPS / range))));
  const step = 1 / 10 ** stepDecimals;
  const [isMoving, setIsMoving] = useState(false);
  /** The limits may be finer than a step: no rounding leaves them, and the end of the slider is the highest amount. */
  const settle = (amount: number): number =>
    amount >= max ? max : Math.min(Math.max(roundAtDecimals(amount, stepDecimals), min), max);
  const change = (amount: number): void => {
    setIsMoving(true);
    onChange(settle(amount));
  };
  const commit = (amount: number): void => {
    setIsMoving(false);
    onCommit?.(settle(amount));
  };
  return (
    <Slider.Root
      value={value}
      onValueChange={change}
      onValueCommitted={commit}
      min={min}
      max={Math.max(max, min + step)}
      step={step}
      largeStep={Math.max((max - min) / 10, step)}
      disabled={disabled}
      className={classNames(styles.slider, className)}
    >
      <Slider.Control className={styles.control}>
        <Slider.Track className={styles.track}>
          <Slider.Indicator className={styles.filled} />
          {marks.map((mark) => (
            <span
              key={mark}
              className={styles.mark}
              style={{ '--share': max > min ? (mark - min) / (max - min) : 0 }}
              data-passed={mark <= value || undefined}
            />
          ))}
          <Slider.Thumb
            className={styles.thumb}
            aria-label={label}
            getAriaValueText={(_text, amount) => formatAmount(amount)}
          >
            {showValue && isMoving && <span className={styles.value}>{formatAmount(value)}</span>}
          </Slider.Thumb>
        </Slider.Track>
      </Slider.Control>
    </Slider.Root>
  );
}
