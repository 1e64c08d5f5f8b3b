import { useId } from 'react';
import type { ChipDenomination } from './chipDenominations';
import { CHIP_BOX } from './chipSizes';
import { faceMarks, wallMarks } from './chipMarks';
import { getChipDrawingId, useChipSprites } from './ChipSprites';

interface ChipDrawingProps {
  denom: ChipDenomination;
  /** Downwards, in the drawing's own units. */
  y?: number;
  isMirrored?: boolean;
}

/** A chip inside a drawing. On a table it only refers to the one that is drawn for all. */
export function ChipDrawing({ denom, y = 0, isMirrored = false }: ChipDrawingProps) {
  const { drawingPrefix } = useChipSprites();
  const ownId = useId();
  const place = isMirrored ? `translate(${CHIP_BOX.width} ${y}) scale(-1 1)` : `translate(0 ${y})`;
  if (drawingPrefix) return <use href={`#${getChipDrawingId(drawingPrefix, denom)}`} transform={place} />;
  return (
    <g transform={place}>
      <ChipShapes denom={denom} gradientId={`${ownId}-gradient`} />
    </g>
  );
}

interface ChipShapesProps {
  denom: ChipDenomination;
  /** Has to be the only one of its name on the page. */
  gradientId: string;
}

/** A chip that lies on the table, seen from the player's chair: the wall, the face with its marks, the light. */
export function ChipShapes({ denom, gradientId }: ChipShapesProps) {
  const { fill, faceTop, faceBottom, center, wall, tick } = denom;
  return (
    <>
      <linearGradient id={gradientId} x1="0.2" y1="0" x2="0.5" y2="1">
        <stop offset="0" stopColor={faceTop} />
        <stop offset="0.55" stopColor={fill} />
        <stop offset="1" stopColor={faceBottom} />
      </linearGradient>
      <path d="M1 13V20A19 12 0 0 0 39 20V13Z" fill={wall} />
      <path d={wallMarks} fill={tick} opacity="0.8" />
      <path d="M1 13V20A19 12 0 0 0 39 20V13" fill="none" stroke="#00000073" strokeWidth="1" />
      <ellipse cx="20" cy="13" rx="19" ry="12" fill={`url(#${gradientId})`} stroke="#00000059" strokeWidth="0.7" />
      <path d={faceMarks} fill={tick} />
      <ellipse cx="20" cy="13" rx="12" ry="7.3" fill="none" stroke={tick} strokeWidth="1" opacity="0.85" />
      <ellipse cx="20" cy="13" rx="10.6" ry="6.4" fill={center} stroke="#00000029" strokeWidth="0.8" />
      <ellipse cx="14.6" cy="8.8" rx="7.4" ry="3.2" transform="rotate(-17 14.6 8.8)" fill="#ffffff4d" />
      <ellipse cx="20" cy="12.6" rx="18.2" ry="11.3" fill="none" stroke="#ffffff6b" strokeWidth="0.75" />
    </>
  );
}
