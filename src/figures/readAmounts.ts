/** Money as people type it: in the figures of their language, with its separators, and with a sign or a code. */

const CENT_DECIMALS = 2;

/** Arabic, Persian, Hindi, Bengali, Thai, and those of Chinese and Japanese keyboards. */
const foreignFigures = ['٠١٢٣٤٥٦٧٨٩', '۰۱۲۳۴۵۶۷۸۹', '०१२३४५६७८९', '০১২৩৪৫৬৭৮৯', '๐๑๒๓๔๕๖๗๘๙', '０１２３４５６７８９'];
/** A point, a comma, and what stands between thousands only. */
const foreignSeparators = [
  ['.', '٫．。'],
  [',', '،，、'],
  ["'", '٬’＇'],
] as const;

const ownCharacters = new Map([
  ...foreignFigures.flatMap((figures) => [...figures].map((figure, value) => [figure, String(value)] as const)),
  ...foreignSeparators.flatMap(([own, others]) => [...others].map((other) => [other, own] as const)),
]);

/** "$", "R$", "SOL" */
const CURRENCY = String.raw`(?:[A-Z]{0,2}\p{Sc}|[A-Z]{3,})`;
const currencyAround = new RegExp(`^${CURRENCY}\\s*|\\s*${CURRENCY}$`, 'gu');
const invisible = /\p{Cf}/gu;
/** "1500", "1,500", and in India "1,50,000". */
const wholeNumber = /^(?:\d+|[1-9]\d{0,2}([.,'])(?:\d{2,3}\1)*\d{3})$/;
const decimalNumber = /^(.*)([.,])(\d*)$/;

/**
 * What a text can mean as an amount, the likeliest first; nothing when it is none. "1,500" can be two: thousands where
 * money has cents at most, one and a half where it is finer. `decimals`: how many the money has.
 */
export function readAmounts(text: string, decimals: number): number[] {
  const written = toOwnCharacters(text);
  const whole = wholeNumber.test(written) ? Number(written.replace(/\D/g, '')) : null;
  const fractional = readDecimalNumber(written);
  const readings = [whole, fractional].filter((amount) => amount !== null && Number.isFinite(amount)) as number[];
  if (decimals === 0) return readings.slice(0, 1);
  return decimals <= CENT_DECIMALS ? readings : readings.reverse();
}

function toOwnCharacters(text: string): string {
  const amount = text.replace(invisible, '').trim().replace(currencyAround, '').replace(/\s/g, "'");
  return Array.from(amount, (character) => ownCharacters.get(character) ?? character).join('');
}

function readDecimalNumber(written: string): number | null {
  const [, whole = '', point = '', fraction = ''] = decimalNumber.exec(written) ?? [];
  const isNumber = (whole === '' ? fraction !== '' : wholeNumber.test(whole)) && !whole.includes(point);
  return isNumber ? Number(`${whole.replace(/\D/g, '')}.${fraction}`) : null;
}
