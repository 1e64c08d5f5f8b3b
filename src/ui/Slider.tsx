/*
 * Wraps the base library's slider parts into one labelled control whose value belongs to the
 * owner. A move calls `onChange`, and the thumb follows when the owner passes the new `value`
 * back. The bounds, the steps and the orientation go to the root, while the name and the spoken
 * value go to the thumb.
 */
import { Slider as BaseSlider } from '@base-ui/react/slider';
import { classNames } from './classNames';
import styles from './Slider.module.css';

export interface SliderProps {
  /**
   * Spoken only: it becomes the thumb's `aria-label` and isn't drawn.
   */
  label: string;
  value: number;
  /** While it moves. */
  onChange: (value: number) => void;
  /** When it has been let go. */
  onCommit?: (value: number) => void;
  /**
   * Without bounds or a step the slider runs from 0 to 100 in steps of 1.
   */
  min?: number;
  max?: number;
  step?: number;
  /** Page Up, Page Down and the arrows with Shift. */
  largeStep?: number;
  disabled?: boolean;
  vertical?: boolean;
  /** The value as it is spoken, with its unit. */
  formatValue?: (value: number) => string;
  className?: string;
}

export function Slider({
  label,
  value,
  onChange,
  onCommit,
  min = 0,
  max = 100,
  step = 1,
  largeStep,
  disabled,
  vertical = false,
  formatValue,
  className,
}: SliderProps) {
  return (
    <BaseSlider.Root
      value={value}
      onValueChange={onChange}
      onValueCommitted={onCommit}
      min={min}
      max={max}
      step={step}
      largeStep={largeStep}
      disabled={disabled}
      orientation={vertical ? 'vertical' : 'horizontal'}
      className={classNames(styles.slider, className)}
    >
      <BaseSlider.Control className={styles.control}>
        <BaseSlider.Track className={styles.track}>
          <BaseSlider.Indicator className={styles.filled} />
          <BaseSlider.Thumb
            className={styles.thumb}
            aria-label={label}
            getAriaValueText={formatValue && ((_text, current) => formatValue(current))}
          />
        </BaseSlider.Track>
      </BaseSlider.Control>
    </BaseSlider.Root>
  );
}
