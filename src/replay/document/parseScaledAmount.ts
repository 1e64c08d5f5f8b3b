const AMOUNT = /^(?:0|[1-9][0-9]*)(?:\.([0-9]+))?$/;
const MOST_CHARACTERS = 64;
export const MOST_FRACTION_DIGITS = 18;

/** An amount in the smallest unit of its currency, so that sums are exact. */
export interface ScaledAmount {
  atoms: bigint;
  fractionDigits: number;
}

/** "12.5" with two fraction digits is 1250 atoms. Undefined for what isn't an amount, or has more digits than that. */
export function parseScaledAmount(text: unknown, fractionDigits: number): ScaledAmount | undefined {
  if (typeof text !== 'string' || text.length > MOST_CHARACTERS) return undefined;
  const isScale = Number.isInteger(fractionDigits) && fractionDigits >= 0 && fractionDigits <= MOST_FRACTION_DIGITS;
  const match = AMOUNT.exec(text);
  if (!isScale || !match) return undefined;
  const fraction = match[1] ?? '';
  if (fraction.length > fractionDigits) return undefined;
  const whole = text.split('.', 1)[0];
  return { atoms: BigInt(whole + fraction.padEnd(fractionDigits, '0')), fractionDigits };
}
