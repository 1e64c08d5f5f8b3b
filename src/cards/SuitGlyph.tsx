/*
 * Draws one suit as an inline SVG, with the outline looked up by the suit's letter and filled with
 * the colour that the caller passes. The picture is hidden from screen readers and can't take the
 * focus, so whoever shows it has to give the suit in words where it matters.
 */
import type { CSSProperties } from 'react';
import type { Suit } from './cardDecks';

/** In a box of 100 by 100, as on the cards. */
const outlines: Record<Suit, string> = {
  C: 'M31.9 40.5A22 22 0 1 1 68.1 40.5A22 22 0 1 1 54 73.1C54.6 83 58 90 66 95H34C42 90 45.4 83 46 73.1A22 22 0 1 1 31.9 40.5Z',
  D: 'M50 3C60 21 72 36 87 50C72 64 60 79 50 97C40 79 28 64 13 50C28 36 40 21 50 3Z',
  H: 'M50 94C42 80 7 59 7 33C7 18 18 8 30 8C39 8 46 13 50 22C54 13 61 8 70 8C82 8 93 18 93 33C93 59 58 80 50 94Z',
  S: 'M50 4C56 18 91 38 91 61C91 73 82 81 71 81C64 81 58 78 54 72.5C54.6 83 58 91 66 96H34C42 91 45.4 83 46 72.5C42 78 36 81 29 81C18 81 9 73 9 61C9 38 44 18 50 4Z',
};

interface SuitGlyphProps {
  suit: Suit;
  color: string;
  className?: string;
  style?: CSSProperties;
}

export function SuitGlyph({ suit, color, className, style }: SuitGlyphProps) {
  return (
    <svg viewBox="0 0 100 100" className={className} style={style} aria-hidden="true" focusable="false">
      <path d={outlines[suit]} fill={color} />
    </svg>
  );
}
