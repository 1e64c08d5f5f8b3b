const LEFT_TO_RIGHT = '\u2066';
const AS_ITS_LETTERS_RUN = '\u2068';
const END = '\u2069';

/** Of Hebrew, Arabic and their neighbours. */
const LETTER_FROM_RIGHT = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/;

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
  return text.replace(/[\u2066\u2068\u2069]/g, '').length;
}

/** For names that people chose: a sentence that begins with an Arabic one would else run from right to left, too. */
export function setNameApart(name: string): string {
  return isReadFromRight || LETTER_FROM_RIGHT.test(name) ? AS_ITS_LETTERS_RUN + name + END : name;
}
