const LEFT_TO_RIGHT = '\u2066';
const END = '\u2069';

let isReadFromRight = false;

/** To be called whenever the page speaks another language. */
export function followReadingDirection(language: string): void {
  isReadFromRight = language === 'ar';
}

/**
 * For amounts and ranges, which stand in texts of every language: beside Arabic letters "$3.00" would turn into
 * "3.00$", and the larger blind would come first.
 */
export function setApart(figures: string): string {
  return isReadFromRight ? LEFT_TO_RIGHT + figures + END : figures;
}

/** Without the marks around what is set apart: for texts that are drawn the smaller, the longer they are. */
export function countVisibleCharacters(text: string): number {
  return isReadFromRight ? text.replace(/[\u2066\u2069]/g, '').length : text.length;
}
