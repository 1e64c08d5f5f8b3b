/*
 * Puts one hidden drawing of each denomination into the page and passes its id prefix down by
 * context, together with the scale for resting chips. Chips drawn inside then refer to these
 * shapes instead of repeating them.
 */
import { useId, useMemo, type ReactNode } from 'react';
import { CHIP_DENOMS } from './chipDenominations';
import { ChipShapes } from './ChipDrawing';
import { ChipSpriteContext, getChipDrawingId } from './ChipSprites';

interface ChipSpriteProviderProps {
  staticChipScale?: number;
  children: ReactNode;
}

/** Hiding it by "display" would take the gradients away too. */
const outOfSight = { position: 'absolute', width: 0, height: 0, pointerEvents: 'none' } as const;

/** Draws each chip once for everything inside. */
export function ChipSpriteProvider({ staticChipScale = 1, children }: ChipSpriteProviderProps) {
  // Strips the punctuation that `useId` may contain, as the prefix ends up in ids and in `url(#…)`
  // references.
  const drawingPrefix = `vlm-chip-${useId().replace(/[^\w-]/g, '')}`;
  // A stable object keeps readers of the context from drawing again whenever the provider does.
  const sprites = useMemo(() => ({ drawingPrefix, staticChipScale }), [drawingPrefix, staticChipScale]);
  return (
    <ChipSpriteContext value={sprites}>
      <svg style={outOfSight} aria-hidden="true">
        <defs>
          {CHIP_DENOMS.map((denom) => {
            const id = getChipDrawingId(drawingPrefix, denom);
            return <g key={id} id={id}><ChipShapes denom={denom} gradientId={`${id}-gradient`} /></g>;
          })}
        </defs>
      </svg>
      {children}
    </ChipSpriteContext>
  );
}
