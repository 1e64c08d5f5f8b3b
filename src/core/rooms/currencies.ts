const DEFAULT_DECIMALS = 2;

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
