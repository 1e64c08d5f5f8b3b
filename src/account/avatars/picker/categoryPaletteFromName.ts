import { hashText } from '../../../core/hashText';

export interface CategoryPalette {
  readonly background: string;
  readonly activeBackground: string;
  readonly hoverBackground: string;
  readonly border: string;
  readonly activeBorder: string;
  readonly text: string;
}

/** Spreads neighbouring numbers far apart on the colour wheel. */
const GOLDEN_ANGLE = 137.508;

/** The same name has the same colours, every time. */
export function categoryPaletteFromName(name: string): CategoryPalette {
  const hue = Math.round((hashText(name.trim().toLocaleLowerCase('en')) * GOLDEN_ANGLE) % 360);
  return {
    background: `hsla(${hue}, 68%, 72%, 0.14)`,
    activeBackground: `hsla(${hue}, 72%, 74%, 0.27)`,
    hoverBackground: `hsla(${hue}, 70%, 74%, 0.22)`,
    border: `hsla(${hue}, 68%, 80%, 0.38)`,
    activeBorder: `hsla(${hue}, 74%, 84%, 0.72)`,
    text: `hsl(${hue}, 72%, 88%)`,
  };
}
