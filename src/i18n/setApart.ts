const LEFT_TO_RIGHT = '\u2066';
const AS_ITS_LETTERS_RUN = '\u2068';
const END = '\u2069';

const MARKS = /[\u2066-\u2069]/g;

/** Of Hebrew, Arabic and their neighbours, and the invisible ones that turn around what follows. */
const LETTER_FROM_RIGHT = /[\u0590-\u08FF\u200F\u202A-\u202E\u2066-\u2069\uFB1D-\uFDFF\uFE70-\uFEFC]/;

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

/** For dates within a sentence. Arabic ones run from right to left, though all their characters are figures. */
export function setDateApart(date: string): string {
  return isReadFromRight ? AS_ITS_LETTERS_RUN + date + END : date;
}

/** Without the marks around what is set apart: for texts that are drawn the smaller, the longer they are. */
export function countVisibleCharacters(text: string): number {
  return text.replace(MARKS, '').length;
}

/**
 * For names that people chose: a sentence that begins with an Arabic one would else run from right to left, too. Marks
 * within a name are left out, or it could end before its end.
 */
export function setNameApart(name: string): string {
  const isTurned = isReadFromRight || LETTER_FROM_RIGHT.test(name);
  return isTurned ? AS_ITS_LETTERS_RUN + name.replace(MARKS, '') + END : name;
}
