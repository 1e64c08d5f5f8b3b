/** Card codes: a rank ("2" to "10", "J", "Q", "K", "A") and a suit letter, such as "10H". */

const FACE_CODE = /^(?:[2-9]|10|[JQKA])[CDHS]$/;
const SHORT_TEN = /^T(?=[CDHS]$)/;

/** Trims, upper-cases and writes ten as "10". Other texts, such as the backs "1B" and "2B", pass through. */
export function normalizeCardCode(text: string): string {
  return text.trim().toUpperCase().replace(SHORT_TEN, '10');
}

/** Cards that are hidden may stand there as null. */
export function isCardList(value: unknown): value is string[] {
  return Array.isArray(value) && value.every((card) => card === null || typeof card === 'string');
}

export function isValidCardCode(text: string): boolean {
  return FACE_CODE.test(normalizeCardCode(text));
}
