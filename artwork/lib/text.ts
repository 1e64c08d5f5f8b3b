import { letterforms, type Typeface } from './letterforms';
import { placeOutline } from './svg';

type TextStyle = {
  typeface: Typeface;
  /** Height of the capitals. */
  height: number;
  /** Space added between letters, as a share of the height. */
  tracking?: number;
  /** The widest that the text may get; it is condensed to fit. */
  maxWidth?: number;
};

const letterOf = (typeface: Typeface, character: string) => {
  const letter = letterforms[typeface][character];
  if (!letter) throw new Error(`The typeface '${typeface}' has no letter '${character}'`);
  return letter;
};

function advances(text: string, { typeface, tracking = 0 }: TextStyle): number[] {
  return [...text].map((character) =>
    character === ' ' ? 35 + tracking * 100 : letterOf(typeface, character)[0] + tracking * 100,
  );
}

export function measureText(text: string, style: TextStyle): number {
  const total = advances(text, style).reduce((sum, advance) => sum + advance, 0);
  const width = ((total - (style.tracking ?? 0) * 100) * style.height) / 100;
  return Math.min(width, style.maxWidth ?? Infinity);
}

/** The outline of a line of text whose capitals begin at the given left and top edge. */
export function textOutline(text: string, left: number, top: number, style: TextStyle): string {
  const natural = measureText(text, { ...style, maxWidth: Infinity });
  const stretch = measureText(text, style) / natural;
  const widths = advances(text, style);
  const scale = style.height / 100;
  let x = left;
  return [...text]
    .map((character, index) => {
      const at = x;
      x += (widths[index] ?? 0) * scale * stretch;
      if (character === ' ') return '';
      return placeOutline(letterOf(style.typeface, character)[1], { x: at, y: top, scale, stretch });
    })
    .join('');
}
