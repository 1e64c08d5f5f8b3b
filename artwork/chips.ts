// Draws the small chips and suits that stand in lines of text: node scripts/run.mjs artwork/chips.ts
import { mix, lightnessOf } from './lib/color';
import { emblem } from './lib/emblem';
import { suitNames, suitOutlines, suits } from './lib/suits';
import { drawing, lean, reportPictures, writePicture } from './lib/svg';
import { measureText, textOutline } from './lib/text';

/**
 * The face is a middle tone: drawChip lightens and darkens it for the gradient. The mark colours
 * the stripes on the edge, the ring around the inlay and the value or letter on it, so it has to
 * stand out from the face.
 */
type ChipColors = { face: string; mark: string };

/** The colours that the same chips have on the table; amounts without a chip take a free one. */
const numberedChips: Record<string, ChipColors> = {
  1: { face: '#e9e6dc', mark: '#4467c9' },
  2: { face: '#5aa7e0', mark: '#f2efe6' },
  3: { face: '#c77b4a', mark: '#f2efe6' },
  4: { face: '#9aa0a8', mark: '#f2efe6' },
  5: { face: '#d63a45', mark: '#f2efe6' },
  6: { face: '#e06a94', mark: '#f2efe6' },
  7: { face: '#35b8ae', mark: '#f2efe6' },
  8: { face: '#b85c38', mark: '#f2efe6' },
  9: { face: '#4a6cf0', mark: '#f2efe6' },
  10: { face: '#3f7fd6', mark: '#f2efe6' },
  20: { face: '#2fa45c', mark: '#f2efe6' },
  50: { face: '#e8b33c', mark: '#ffffff' },
  100: { face: '#33353c', mark: '#e8e6df' },
  300: { face: '#8b5cf6', mark: '#f2efe6' },
};

// Eight marks around the edge: a circle of radius 17 is 106.8 long, so each mark and gap is 6.68.
function drawChip({ face, mark }: ChipColors, inlay: string): string {
  // A very light face keeps its colour on the inlay; any other is darkened a little there.
  const inlayColor = lightnessOf(face) > 0.8 ? face : mix(face, '#000000', 0.12);
  // The single dash length also serves as the gap. The offset is half a mark, so the circle starts
  // in the middle of one, and marks sit centred at the right, bottom, left and top.
  return drawing(
    40,
    40,
    `<linearGradient id="f" x2=".3" y2="1">
      <stop stop-color="${mix(face, '#ffffff', 0.22)}"/><stop offset="1" stop-color="${mix(face, '#000000', 0.18)}"/>
    </linearGradient>
    <circle cx="20" cy="20" r="19.5" fill="url(#f)"/>
    <circle cx="20" cy="20" r="17" fill="none" stroke="${mark}" stroke-width="5"
      stroke-dasharray="6.68" stroke-dashoffset="3.34"/>
    <circle cx="20" cy="20" r="13.6" fill="${inlayColor}" stroke="${mark}" stroke-width="1"/>
    <circle cx="20" cy="20" r="19.3" fill="none" stroke="#000" stroke-opacity=".3" stroke-width=".7"/>
    ${inlay}`,
  );
}

function drawNumberedChip(value: string, colors: ChipColors): string {
  // By the number of characters: "5" is 16 high, "50" is 13.5 and "100" is 10.5. Longer values get
  // 10.
  const heights: Record<number, number> = { 1: 16, 2: 13.5, 3: 10.5 };
  const style = { typeface: 'sans', height: heights[value.length] ?? 10, maxWidth: 22 } as const;
  // Measured with the same style that draws it; with another one the value would be off centre.
  const left = 20 - measureText(value, style) / 2;
  const outline = textOutline(value, left, 20 - style.height / 2, style);
  return drawChip(colors, `<path fill="${colors.mark}" d="${outline}"/>`);
}

/**
 * The scale and shift bring the emblem's point 50 50 to 20 19, just above the middle of the chip.
 */
const drawEmblemChip = (colors: ChipColors, gem: string) =>
  drawChip(
    colors,
    `<g transform="translate(11.5 10.5)scale(.17)"><path fill="${colors.mark}" d="${emblem.letter}"/>
      <path fill="${gem}" d="${emblem.gem}"/></g>`,
  );

const drawSuit = (outline: string, color: string) =>
  lean(`<svg xmlns="http://www.w3.org/2000/svg" width="12" height="12" viewBox="0 0 100 100">
    <path fill="${color}" d="${outline}"/></svg>`);

// Runs as soon as the module is loaded, so importing it writes the pictures. The keys of
// numberedChips become file names: a new entry for 25 would add chip-25.svg.
reportPictures([
  ...Object.entries(numberedChips).map(([value, colors]) =>
    writePicture(`table/chip-${value}.svg`, drawNumberedChip(value, colors)),
  ),
  writePicture('table/chip.svg', drawEmblemChip({ face: '#ef1552', mark: '#ffffff' }, '#ffd27a')),
  writePicture('table/chip-alt.svg', drawEmblemChip({ face: '#d0922c', mark: '#fffaf0' }, '#ef1552')),
  ...suits.map((suit) =>
    writePicture(
      `suits/${suitNames[suit]}.svg`,
      drawSuit(suitOutlines[suit], suit === 'H' || suit === 'D' ? '#ff0000' : '#000000'),
    ),
  ),
]);
