/*
 * Shows an amount as a rack of chip columns, one for each denomination that `stackChips` returns,
 * with an optional label. `ChipStack` works out the layout, the front column and the sizes in
 * pixels, then passes the chip's size down as CSS variables and the step as a prop. `ChipColumn`
 * builds its height from both. Placement and alignment of the label go out as data attributes.
 */
import { memo, useContext, type CSSProperties } from 'react';
import { countVisibleCharacters } from '../../i18n/setApart';
import { classNames } from '../../ui/classNames';
import { denomFor, type ChipCount } from './chipDenominations';
import { chipPicture } from './chipPicture';
import { ChipScale } from './ChipScale';
import { chipHeightFor, POKER_CHIP_WIDTHS } from './chipSizes';
import styles from './ChipStack.module.css';
import { resolveChipStackDenominationLayout, resolveChipStackTriangleFrontIndex, stackChips } from './chipStackLayout';

/** By how much each chip stands above the one below: a share of its width, and at least so many pixels. */
const STEP_PER_WIDTH = 0.2;
const SMALLEST_STEP = 3;

interface ChipStackProps {
  /**
   * Null and undefined count as 0.
   */
  amount: number | null | undefined;
  label?: string;
  /** Pixels, at a table of regular size. */
  chipWidth?: number;
  maxColumns?: number;
  maxPerColumn?: number;
  denominationDirection?: 'horizontal' | 'vertical';
  labelPlacement?: 'after-rack' | 'before-rack' | 'below-rack' | 'below-rack-fixed';
  labelCrossAxisAlignment?: 'center' | 'start' | 'end';
  /** Moves the label, in pixels downwards. */
  amountOffsetY?: number;
}

/** An amount as a few columns of chips, with its label beside them. */
const ChipStack = memo(function ChipStack({
  amount,
  label,
  chipWidth = POKER_CHIP_WIDTHS.defaultStack,
  maxColumns = 3,
  maxPerColumn = 8,
  denominationDirection = 'horizontal',
  labelPlacement = 'after-rack',
  labelCrossAxisAlignment = 'center',
  amountOffsetY = 0,
}: ChipStackProps) {
  const scale = useContext(ChipScale);
  // Without columns nothing is drawn at all, not even the label.
  const columns = stackChips(amount ?? 0, maxColumns, maxPerColumn);
  if (columns.length === 0) return null;

  const layout = resolveChipStackDenominationLayout(denominationDirection, columns.length);
  // Worked out for every layout: the front class goes to the column with this index, while the
  // data attribute is written for triangles only.
  const frontIndex = resolveChipStackTriangleFrontIndex(columns.map(({ count }) => count));
  // Rounded to hundredths of a pixel; the height is derived from this rounded width, so both fit
  // together.
  const width = Math.round(chipWidth * scale * 100) / 100;
  // The minimum holds before scaling. A width of 20 gives a step of 4; a width of 10 gives 2,
  // raised to 3, and at a scale of 1.5 that becomes 4.5.
  const step = Math.max(SMALLEST_STEP, Math.round(chipWidth * STEP_PER_WIDTH)) * scale;
  const chipSize: CSSProperties = { '--chip-width': `${width}px`, '--chip-height': `${chipHeightFor(width)}px` };
  return (
    <div
      className={styles.stack}
      data-chip-stack-label-placement={labelPlacement}
      data-chip-stack-label-cross-axis-alignment={labelCrossAxisAlignment}
      data-chip-stack-rests={layout === 'horizontal-linear' && !labelPlacement.startsWith('below')}
    >
      <div
        className={styles.rack}
        style={chipSize}
        data-chip-stack-rack="true"
        data-chip-stack-layout={layout}
        data-chip-stack-denomination-direction={denominationDirection}
        data-chip-stack-denomination-count={columns.length}
        data-chip-stack-base-chip-width={chipWidth}
        data-chip-stack-static-scale={scale}
        data-chip-stack-chip-width={width}
        {...(layout === 'triangle' && {
          'data-chip-stack-triangle-row-overlap': chipHeightFor(width) / 2,
          'data-chip-stack-triangle-column-gap': 0,
          'data-chip-stack-triangle-front-index': frontIndex,
        })}
      >
        {columns.map((column, index) => (
          <ChipColumn
            key={column.value}
            {...column}
            index={index}
            step={step}
            className={classNames(styles.column, index === frontIndex && styles.front)}
          />
        ))}
      </div>
      {label && (
        <span
          className={styles.label}
          style={{
            '--characters': countVisibleCharacters(label),
            translate: amountOffsetY === 0 ? undefined : `0 ${amountOffsetY}px`,
          }}
          data-chip-stack-amount="true"
          data-chip-stack-amount-offset-y={amountOffsetY}
        >
          {label}
        </span>
      )}
    </div>
  );
});

export default ChipStack;

/**
 * The value also serves as the column's React key, so a denomination may appear only once in a
 * rack.
 */
interface ChipColumnProps extends ChipCount {
  index: number;
  /** Pixels from a chip to the next. */
  step: number;
  className: string;
}

/**
 * The column's own background is one chip, and an element is added for each of the other `count -
 * 1`, so a count of at least 1 is expected. A value that is no known denomination gets the picture
 * of the smallest one.
 */
function ChipColumn({ value, count, index, step, className }: ChipColumnProps) {
  // What the upper chips add to the height of one: four chips at a step of 4 add 12 pixels, which
  // is also the offset of the topmost; a single chip adds none.
  const rise = (count - 1) * step;
  return (
    <div
      className={className}
      style={{ height: `calc(var(--chip-height) + ${rise}px)`, backgroundImage: chipPicture(denomFor(value)) }}
      data-chip-stack-denomination-index={index}
      data-chip-stack-denomination-chip-count={count}
    >
      {Array.from({ length: count - 1 }, (_, place) => (
        <i key={place} className={styles.upper} style={{ bottom: (place + 1) * step }} />
      ))}
    </div>
  );
}
