import { countDecimals, dropNoise, getCurrencyDecimals, readPrecision, UNCERTAIN_UNITS } from '../../figures/decimals';
import { isAmount } from './cashShapes';

/** The fields of a lobby's room or a joined table that say what its money is. */
export interface CashRoomCurrency {
  currency?: string;
  currencyType?: string;
  currencyPrecision?: number;
  smallBlind?: number;
  bigBlind?: number;
  ante?: number;
  tournamentId?: string;
  isTournamentTable?: boolean;
}

const CENT_DECIMALS = 2;

/**
 * The amount as a count of minor units; null when it is no whole count. Only the noise of binary fractions is
 * forgiven: 10.1 + 0.2 is 1030 cents, while 10.005 dollars are refused and never rounded.
 */
export function toMinorUnits(amount: unknown, decimals: number): number | null {
  if (typeof amount !== 'number') return null;
  const scaled = amount * 10 ** decimals;
  const units = Math.round(scaled);
  const noise = 4 * Number.EPSILON * Math.max(1, Math.abs(scaled));
  return Math.abs(scaled) < UNCERTAIN_UNITS && Math.abs(scaled - units) <= noise ? units : null;
}

/**
 * The same number for the same amount. Dollars are whole cents, else null. How fine a coin is, its code doesn't say: its
 * amounts needn't be whole.
 */
export function toComparableUnits(amount: number, currency: string): number | null {
  const decimals = getCurrencyDecimals(undefined, currency);
  const units = toMinorUnits(amount, decimals);
  return units === null && !isSameCurrency(currency, 'USD') ? dropNoise(amount * 10 ** decimals) : units;
}

/** The amount without the noise of binary fractions, as it is journalled and sent; null when it is refused. */
export function toExactAmount(amount: unknown, decimals: number): number | null {
  const scale = 10 ** decimals;
  const units = toMinorUnits(amount, decimals);
  if (units !== null) return units / scale;
  // A larger number hasn't so many decimals.
  const isLarger = isAmount(amount) && amount * scale >= UNCERTAIN_UNITS;
  return isLarger ? dropNoise(amount) : null;
}

/** What a tab has written down outlives its page, and may hold a currency as an older one got it: "usd". */
export function normalizeCurrency(currency: unknown): string {
  return typeof currency === 'string' ? currency.trim().toUpperCase() : '';
}

export function isSameCurrency(one: unknown, other: unknown): boolean {
  return normalizeCurrency(one) === normalizeCurrency(other);
}

export function isSameCashAmount(one: number, other: number, currency: string): boolean {
  if (one === other) return true;
  const units = toComparableUnits(one, currency);
  return units !== null && units === toComparableUnits(other, currency);
}

export function isCentAmount(value: unknown): value is number {
  return typeof value === 'number' && value > 0 && toMinorUnits(value, CENT_DECIMALS) !== null;
}

/** How many decimals an amount may have at this table: as it says, or as its currency has, but enough for its stakes. */
export function getRoomCurrencyPrecision(room: CashRoomCurrency): number {
  const usual = readPrecision(room.currencyPrecision) ?? getCurrencyDecimals(room.currencyType, room.currency);
  const stakes = [room.smallBlind, room.bigBlind, room.ante];
  return Math.max(usual, ...stakes.map((stake) => countDecimals(stake ?? 0)));
}

/** How many decimals chips are bought with there: dollars leave the wallet in cents, however small the blinds are. */
export function getBuyInPrecision(room: CashRoomCurrency): number {
  const precision = getRoomCurrencyPrecision(room);
  return isSameCurrency(room.currency, 'USD') ? Math.min(precision, CENT_DECIMALS) : precision;
}

/** What the player can put on this table, or null: only the account's dollars fund cash tables. */
export function getAvailableCashFunds(room: CashRoomCurrency, balance: unknown): number | null {
  if (room.currencyType === 'tournament_chips' || room.tournamentId || room.isTournamentTable) return null;
  if (!isSameCurrency(room.currency, 'USD')) return null;
  return typeof balance === 'number' && Number.isFinite(balance) && balance >= 0 ? balance : null;
}
