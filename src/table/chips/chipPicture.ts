import type { ChipDenomination } from './chipDenominations';
import { faceMarks, wallMarks } from './chipMarks';
import { CHIP_BOX } from './chipSizes';

const pictures = new Map<ChipDenomination, string>();

/**
 * A chip as a background image. As shapes in the page, the chips of a bet took the browser longer
 * to lay out than everything else that changes at a table.
 */
export function chipPicture(denom: ChipDenomination): string {
  const known = pictures.get(denom);
  if (known) return known;
  const picture = `url("data:image/svg+xml,${encodeURIComponent(drawChip(denom))}")`;
  pictures.set(denom, picture);
  return picture;
}

/** It lies on the table, seen from the player's chair: its shadow, the wall, the face with its marks, the light. */
function drawChip({ fill, faceTop, faceBottom, center, wall, tick }: ChipDenomination): string {
  const { width, height } = CHIP_BOX;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
<linearGradient id="face" x1=".2" y1="0" x2=".5" y2="1">
<stop stop-color="${faceTop}"/><stop offset=".55" stop-color="${fill}"/><stop offset="1" stop-color="${faceBottom}"/>
</linearGradient>
<ellipse cx="20" cy="20.5" rx="20" ry="12.5" opacity=".35"/>
<path d="M1 13V20A19 12 0 0 0 39 20V13Z" fill="${wall}"/>
<path d="${wallMarks}" fill="${tick}" opacity=".8"/>
<path d="M1 13V20A19 12 0 0 0 39 20V13" fill="none" stroke="#00000073"/>
<ellipse cx="20" cy="13" rx="19" ry="12" fill="url(#face)" stroke="#00000059" stroke-width=".7"/>
<path d="${faceMarks}" fill="${tick}"/>
<ellipse cx="20" cy="13" rx="12" ry="7.3" fill="none" stroke="${tick}" opacity=".85"/>
<ellipse cx="20" cy="13" rx="10.6" ry="6.4" fill="${center}" stroke="#00000029" stroke-width=".8"/>
<ellipse cx="14.6" cy="8.8" rx="7.4" ry="3.2" transform="rotate(-17 14.6 8.8)" fill="#ffffff4d"/>
<ellipse cx="20" cy="12.6" rx="18.2" ry="11.3" fill="none" stroke="#ffffff6b" stroke-width=".75"/>
</svg>`;
}
