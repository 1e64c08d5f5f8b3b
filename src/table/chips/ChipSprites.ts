import { createContext, useContext } from 'react';
import type { ChipDenomination } from './chipDenominations';

interface ChipSprites {
  /** Null outside a table: every chip is then drawn in full. */
  drawingPrefix: string | null;
  /** Chips of a small table are drawn larger than the table, to stay readable. */
  staticChipScale: number;
}

export const ChipSpriteContext = createContext<ChipSprites>({ drawingPrefix: null, staticChipScale: 1 });

export function useChipSprites(): ChipSprites {
  return useContext(ChipSpriteContext);
}

export function getChipDrawingId(drawingPrefix: string, { value }: ChipDenomination): string {
  return `${drawingPrefix}-${String(value).replace('.', '_')}`;
}
