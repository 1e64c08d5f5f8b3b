import { setApart } from '../i18n/setApart';
import { cutAtDecimals, getCurrencyDecimals, getWrittenDecimals, readPrecision } from './decimals';
import { formatAmount, formatDecimals, formatFixed, formatNumber } from './numbers';

/** Money, set apart from the text around it. Who joins two amounts, as in "$1 / $2", sets both apart together. */

/** In which money a table plays. Tournament chips have no currency of their own. */
export interface TableCurrency {
  readonly currencyType: string;
  readonly currency: string;
  /** How many decimals an amount has that is chosen at the table. */
  readonly currencyPrecision?: number;
}

const CENT_DECIMALS = 2;
const COIN_DECIMALS = 8;
const MILLION = 1_000_000;
const THOUSAND = 1_000;

const dollars: TableCurrency = { currencyType: 'fiat', currency: 'USD' };
const dollarCurrencies = ['USD', 'USDT', 'USDC'];
const fiatFormats = new Map<string, Intl.NumberFormat>();

// Dollars

/** "$1,234.50", "$1,000.00" */
export function formatDollarsAndCents(amount: number): string {
  return withDollarSign(formatDecimals(amount, CENT_DECIMALS));
}

/** "$1,000", "$2.50", and "$0.001" in full. */
export function formatDollars(amount: number): string {
  return withDollarSign(formatAmount(amount));
}

/** "$1,000", "$2.5" */
export function formatShortDollars(amount: number): string {
  return withDollarSign(formatNumber(amount));
}

/** "$1500", "$0.5": the number as the server has sent it. */
export function formatDollarsAsGiven(amount: number): string {
  return withDollarSign(String(amount));
}

function withDollarSign(amount: string): string {
  return setApart(amount.startsWith('-') ? `-$${amount.slice(1)}` : `$${amount}`);
}

// Any currency

/** "40.00 USD", "1 / 2 USDT" */
export function withCurrencyCode(amounts: string, code = ''): string {
  return setApart(`${amounts} ${code}`.trim());
}

/** "$1.50K", "$2K", "$0.25"; coins without the dollar sign. */
export function abbreviateMoney(amount: number, currencyType: string): string {
  const size = Math.abs(amount);
  const text =
    size >= MILLION
      ? `${formatAmount(amount / MILLION)}M`
      : size >= THOUSAND
        ? `${formatAmount(amount / THOUSAND)}K`
        : formatAmount(amount);
  return currencyType === 'crypto' ? text : withDollarSign(text);
}

/** As an account's records have it: "-$1,234.50", "0.50 BTC", "1.2345 BTC", and "-0.50" without a currency. */
export function formatRecordedMoney(amount: number, currency?: string | null): string {
  const code = currency?.toUpperCase() ?? '';
  const isInCents = !code || dollarCurrencies.includes(code);
  // A hundredth of a coin may be worth more than the whole hand, but not where a hand is worth a million of them.
  const isLarge = Math.abs(amount) >= MILLION;
  const areCentsEnough = isLarge || (isInCents && getWrittenDecimals(amount, CENT_DECIMALS) === CENT_DECIMALS);
  const text = formatDecimals(amount, CENT_DECIMALS, areCentsEnough ? CENT_DECIMALS : COIN_DECIMALS);
  return code && isInCents ? withDollarSign(text) : withCurrencyCode(text, code);
}

// At a table

/** How finely amounts are written: whole chips, cents, and all of a coin where a table plays for less than its cents. */
function getAmountDecimals({ currencyType, currency, currencyPrecision }: TableCurrency): number {
  if (currencyType === 'tournament_chips') return 0;
  const precision = readPrecision(currencyPrecision) ?? 0;
  const isInCoins = currencyType === 'crypto' && precision > CENT_DECIMALS;
  return Math.max(isInCoins ? COIN_DECIMALS : CENT_DECIMALS, getCurrencyDecimals(currencyType, currency), precision);
}

/** What is less isn't worth showing. Coins may be worth much, whatever is known of their decimals. */
export function getSmallestAmount(currency: TableCurrency): number {
  const decimals = getAmountDecimals(currency);
  return 1 / 10 ** (currency.currencyType === 'crypto' ? Math.max(COIN_DECIMALS, decimals) : decimals);
}

/** "$1,234.56", "0.1 BNB", "1,234" chips. What is less than a cent or a chip is cut off: nobody has more than he has. */
export function formatMoney(amount: number | null | undefined, table: TableCurrency): string {
  if (amount == null) return '';
  const { currencyType, currency } = table;
  if (currencyType === 'tournament_chips') return formatDecimals(Math.floor(amount), 0);
  const decimals = getWrittenDecimals(amount, getAmountDecimals(table));
  if (currencyType === 'crypto' && currency) {
    return withCurrencyCode(trimZeros(formatFixed(amount, decimals)), currency.toUpperCase());
  }
  return setApart(getFiatFormat(currency, decimals).format(cutAtDecimals(amount, decimals)));
}

/** Amounts of the buy-in dialog: as on the table, but chips without grouping and crypto cents in full. */
export function formatBuyInAmount(amount: number, currency: TableCurrency): string {
  if (currency.currencyType === 'tournament_chips') return String(Math.floor(amount));
  const isCrypto = currency.currencyType === 'crypto' && currency.currency !== '';
  if (!isCrypto || getAmountDecimals(currency) > CENT_DECIMALS) return formatMoney(amount, currency);
  const decimals = getWrittenDecimals(amount, CENT_DECIMALS);
  return withCurrencyCode(cutAtDecimals(amount, decimals).toFixed(decimals), currency.currency.toUpperCase());
}

/** Short, without grouping, as beside a stack of bet chips: "$12", "€0.50", "USDT 0.25", "40" chips. */
export function formatPlainMoney(amount: number, currency = dollars): string {
  const sign = getSign(currency);
  if (Number.isInteger(amount)) return setApart(`${sign}${amount}`);
  const decimals = getWrittenDecimals(amount, getAmountDecimals(currency));
  const text = decimals > CENT_DECIMALS ? trimZeros(formatFixed(amount, decimals)) : amount.toFixed(CENT_DECIMALS);
  return setApart(sign + text);
}

/** Chips that join a stack with the next hand: "+$20.00", "+0.5 BNB". */
export function formatTopUp(amount: number, currency: TableCurrency): string {
  if (currency.currencyType === 'crypto') return setApart(`+${formatMoney(amount, currency)}`);
  return setApart(`+${getSign(currency)}${amount.toFixed(getWrittenDecimals(amount, CENT_DECIMALS))}`);
}

/** What stands before a plain number: "$", "€", "CHF ", "USDT ", and nothing before chips. */
function getSign({ currencyType, currency }: TableCurrency): string {
  if (currencyType === 'tournament_chips') return '';
  if (currencyType === 'crypto') return `${currency} `;
  return getFiatFormat(currency, CENT_DECIMALS).format(0).replace('0.00', '');
}

function trimZeros(amount: string): string {
  return amount.includes('.') ? amount.replace(/\.?0+$/, '') : amount;
}

function getFiatFormat(currency: string, decimals: number): Intl.NumberFormat {
  const code = /^[a-z]{3}$/i.test(currency) && !/^xxx$/i.test(currency) ? currency.toUpperCase() : 'USD';
  const key = `${code} ${decimals}`;
  const format = fiatFormats.get(key) ?? createFiatFormat(code, decimals);
  fiatFormats.set(key, format);
  return format;
}

function createFiatFormat(currency: string, decimals: number): Intl.NumberFormat {
  return new Intl.NumberFormat('en-US', {
    style: 'currency',
    currency,
    minimumFractionDigits: CENT_DECIMALS,
    maximumFractionDigits: decimals,
  });
}
