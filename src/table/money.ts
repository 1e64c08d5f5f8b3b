import { isTournamentChipRoom } from '../core/rooms/tournamentMarks';
import { getCurrencyDecimals, getWrittenDecimals } from '../figures/decimals';
import { setApart } from '../i18n/setApart';
import type { IJoinedRoomState } from '../protocol/room';

/** In which money a table plays. Tournament chips have no currency of their own. */
export interface TableCurrency {
  readonly currencyType: string;
  readonly currency: string;
  /** How many decimals the table's record gives its amounts. */
  readonly currencyPrecision?: number;
}

type StakedRoom = Pick<
  IJoinedRoomState,
  'isTournamentTable' | 'currencyType' | 'currency' | 'currencyPrecision' | 'tournamentGameId' | 'tournamentId'
>;

const CENT_DECIMALS = 2;
const COIN_DECIMALS = 8;
/** More than that no number can be written with. */
const MOST_DECIMALS = 18;
/** Far below every currency's smallest unit, and far above what the binary form of a number is off by. */
const NOISE_DECIMALS = 6;

const wholeNumbers = new Intl.NumberFormat(undefined, { maximumFractionDigits: 0 });
const fiatFormats = new Map<string, Intl.NumberFormat>();

export function getTableCurrency(room: StakedRoom): TableCurrency {
  if (isTournamentChipRoom(room)) return { currencyType: 'tournament_chips', currency: '' };
  const { currencyType, currency, currencyPrecision } = room;
  return { currencyType, currency, currencyPrecision };
}

/** How finely amounts are chosen and shown: whole chips, cents, and what a crypto currency needs beyond them. */
export function getAmountDecimals({ currencyType, currency, currencyPrecision = 0 }: TableCurrency): number {
  if (currencyType === 'tournament_chips') return 0;
  const isPrecise = Number.isInteger(currencyPrecision) && currencyPrecision <= MOST_DECIMALS;
  return Math.max(CENT_DECIMALS, getCurrencyDecimals(currencyType, currency), isPrecise ? currencyPrecision : 0);
}

/** What is less isn't worth showing. Coins may be worth much, whatever is known of their decimals. */
export function getSmallestAmount(currency: TableCurrency): number {
  const decimals = getAmountDecimals(currency);
  return 1 / 10 ** (currency.currencyType === 'crypto' ? Math.max(COIN_DECIMALS, decimals) : decimals);
}

/** Half up. The epsilon lifts amounts such as 1.005, whose binary form lies just below the half. */
export function roundAtDecimals(amount: number, decimals: number): number {
  const scale = 10 ** decimals;
  return Math.round((amount + Number.EPSILON) * scale) / scale;
}

/** Amounts on the table: "$1,234.56", "0.1 BNB", "1,234" chips. Never more than there is: the rest is cut off. */
export function formatMoney(amount: number | null | undefined, table: TableCurrency): string {
  if (amount == null) return '';
  const { currencyType, currency } = table;
  if (currencyType === 'tournament_chips') return wholeNumbers.format(Math.floor(amount));
  const decimals = getAmountDecimals(table);
  if (currencyType === 'crypto' && currency) return formatCrypto(amount, currency, decimals);
  return formatFiat(amount, currency, decimals);
}

/** Amounts of the buy-in dialog: as on the table, but chips without grouping and crypto cents in full. */
export function formatBuyInAmount(amount: number, currency: TableCurrency): string {
  if (currency.currencyType === 'tournament_chips') return String(Math.floor(amount));
  const isCrypto = currency.currencyType === 'crypto' && currency.currency !== '';
  if (!isCrypto || getAmountDecimals(currency) > CENT_DECIMALS) return formatMoney(amount, currency);
  const decimals = getWrittenDecimals(amount, CENT_DECIMALS);
  return setApart(`${cutAtDecimals(amount, decimals).toFixed(decimals)} ${currency.currency.toUpperCase()}`);
}

/** Money outside the table's own currency: wallets, and what a rebuy costs. */
export function formatFiat(amount: number, currency = 'USD', leastDecimals = CENT_DECIMALS): string {
  const decimals = getWrittenDecimals(amount, leastDecimals);
  return setApart(getFiatFormat(currency, decimals).format(cutAtDecimals(amount, decimals)));
}

/** Prizes are dollars, also at a table that plays for chips: "$1,200", "$12.50". */
export function formatPrize(amount: number): string {
  return Number.isInteger(amount) ? setApart(`$${wholeNumbers.format(amount)}`) : formatFiat(amount);
}

/** The amount beside a stack of bet chips: "$12", "€0.50", "USDT 0.25", "40" chips. */
export function formatBet(amount: number, currency: TableCurrency): string {
  const sign = getSign(currency);
  if (Number.isInteger(amount)) return `${sign}${amount}`;
  const decimals = getWrittenDecimals(amount, getAmountDecimals(currency));
  if (decimals > CENT_DECIMALS) return `${sign}${trimZeros(amount.toFixed(decimals))}`;
  return `${sign}${amount.toFixed(CENT_DECIMALS)}`;
}

/** Chips that join a stack with the next hand: "+$20.00", "+0.5 BNB". */
export function formatTopUp(amount: number, currency: TableCurrency): string {
  if (currency.currencyType === 'crypto') return `+${formatMoney(amount, currency)}`;
  return `+${getSign(currency)}${amount.toFixed(getWrittenDecimals(amount, CENT_DECIMALS))}`;
}

/** What stands before a plain number: "$", "€", "CHF ", "USDT ", and nothing before chips. */
function getSign({ currencyType, currency }: TableCurrency): string {
  if (currencyType === 'tournament_chips') return '';
  if (currencyType === 'crypto') return `${currency} `;
  return getFiatFormat(currency, CENT_DECIMALS).format(0).replace('0.00', '');
}

/** Cuts the decimal value: 19.99 stays 19.99, though its binary form times 100 is less than 1999. */
function cutAtDecimals(amount: number, decimals: number): number {
  const scale = 10 ** decimals;
  return Math.floor(Number((amount * scale).toFixed(NOISE_DECIMALS))) / scale;
}

function formatCrypto(amount: number, currency: string, leastDecimals: number): string {
  const decimals = getWrittenDecimals(amount, leastDecimals);
  return setApart(`${trimZeros(roundAtDecimals(amount, decimals).toFixed(decimals))} ${currency.toUpperCase()}`);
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
