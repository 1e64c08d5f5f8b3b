/*
 * Draws a single chip as a box with the chip's picture behind it, its height following from the
 * width given in pixels.
 */
import { memo } from 'react';
import type { ChipDenomination } from './chipDenominations';
import { chipPicture } from './chipPicture';
import { chipHeightFor } from './chipSizes';

interface ChipGlyphProps {
  denom: ChipDenomination;
  /** Pixels. */
  width: number;
}

export const ChipGlyph = memo(function ChipGlyph({ denom, width }: ChipGlyphProps) {
  return <div style={{ width, height: chipHeightFor(width), backgroundImage: chipPicture(denom) }} />;
});
