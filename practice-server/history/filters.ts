import { GraphQLError } from 'graphql';
import { toDollars } from '../ground/money';
import { CURRENCY } from '../tables/TableSettings';

/** What is left out or null doesn't count. */
type Wish<T> = T | null | undefined;

export function isBetween(value: number, least: Wish<number>, most: Wish<number>): boolean {
  return (least == null || value >= least) && (most == null || value <= most);
}

export function isAmountBetween(cents: number, least: Wish<number>, most: Wish<number>): boolean {
  return isBetween(toDollars(cents), least, most);
}

export function hasText(text: string, part: Wish<string>): boolean {
  return part == null || text.toLowerCase().includes(part.trim().toLowerCase());
}

/** All money here is the same. */
export function isOurMoney(currency: Wish<string>, currencyType: Wish<string>): boolean {
  return (currency == null || currency.toUpperCase() === CURRENCY) && (currencyType == null || currencyType === 'FIAT');
}

/** Clients name a time by its milliseconds since the epoch, or in ISO 8601. */
export function readTime(value: unknown): number | null {
  if (value == null) return null;
  const time = typeof value === 'string' ? Date.parse(value) : value;
  if (typeof time !== 'number' || !Number.isFinite(time)) throw new GraphQLError(`Not a time: ${String(value)}`);
  return time;
}
