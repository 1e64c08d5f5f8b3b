const DEFAULT_DECIMALS = 2;
/** No amount that is played for is finer, and what the binary form of a number is off by lies far below. */
const MOST_DECIMALS = 8;
const MOST_DECLARED_DECIMALS = 18;
/** What a number can hold besides some thousand whole coins. */
const MOST_EXACT_DECIMALS = 12;
/** Far below every currency's smallest unit, and far above what the binary form of a number is off by. */
const NOISE_DECIMALS = 6;
/** What a number has beyond them is noise, too, however large it is. */
const EXACT_DIGITS = 14;
/** From here on an amount times its scale may be off by half a unit, and rounding would make that a whole one. */
export const UNCERTAIN_UNITS = 2 ** 51;

const decimalsOfCurrency = new Map([
  ['CHIPS', 0],
  ['DOGE', 6],
  ['SOLAMA', 6],
  ['DOT', 6],
  ['BNB', 8],
  ['SHIB', 8],
  ['VLX', 8],
  ['XMR', 12],
]);

/** How many decimals an amount of a currency has. Tournament chips are whole, whatever the currency says. */
export function getCurrencyDecimals(
  currencyType: string | null | undefined,
  currency: string | null | undefined,
): number {
  if (currencyType === 'tournament_chips') return 0;
  return decimalsOfCurrency.get((currency ?? '').trim().toUpperCase()) ?? DEFAULT_DECIMALS;
}

/** How many decimals a table says that its amounts have, as far as numbers can hold them. Null when it doesn't say. */
export function readPrecision(declared: number | undefined): number | null {
  const isPrecision = Number.isInteger(declared) && declared! >= 0 && declared! <= MOST_DECLARED_DECIMALS;
  return isPrecision ? Math.min(declared!, MOST_EXACT_DECIMALS) : null;
}

/** How many decimals it takes to write an amount in full: 4 for 0.0042. */
export function countDecimals(amount: number): number {
  const [, decimals = ''] = amount.toFixed(MOST_DECIMALS).split('.');
  return decimals.replace(/0+$/, '').length;
}

/** The decimals that are asked for, or more where the amount would read as nothing. */
export function getWrittenDecimals(amount: number, decimals: number): number {
  const isLost = Math.abs(amount) < 1 / 10 ** decimals;
  return isLost ? Math.max(decimals, countDecimals(amount)) : decimals;
}

/** 100000000.30000001 is 100000000.3. */
export function dropNoise(amount: number): number {
  return Number(amount.toPrecision(EXACT_DIGITS));
}

/** Half up. The epsilon lifts amounts such as 1.005, whose binary form lies just below the half. */
export function roundAtDecimals(amount: number, decimals: number): number {
  const scale = 10 ** decimals;
  const units = Math.round((amount + Number.EPSILON) * scale);
  // A larger number hasn't so many decimals.
  return Math.abs(units) < UNCERTAIN_UNITS ? units / scale : amount;
}

/** Cuts the decimal value: 19.99 stays 19.99, though its binary form times 100 is less than 1999. */
export function cutAtDecimals(amount: number, decimals: number): number {
  const scale = 10 ** decimals;
  return dropNoise(Math.floor(Number((amount * scale).toFixed(NOISE_DECIMALS))) / scale);
}
