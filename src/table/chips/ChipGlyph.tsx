import { memo } from 'react';
import type { ChipDenomination } from './chipDenominations';
import { ChipDrawing } from './ChipDrawing';
import { CHIP_BOX, chipHeightFor } from './chipSizes';

interface ChipGlyphProps {
  denom: ChipDenomination;
  /** Pixels. */
  width: number;
}

export const ChipGlyph = memo(function ChipGlyph({ denom, width }: ChipGlyphProps) {
  return (
    <svg
      width={width}
      height={chipHeightFor(width)}
      viewBox={`0 0 ${CHIP_BOX.width} ${CHIP_BOX.height}`}
      style={{ display: 'block', overflow: 'visible' }}
      aria-hidden="true"
    >
      <ChipDrawing denom={denom} />
    </svg>
  );
});
