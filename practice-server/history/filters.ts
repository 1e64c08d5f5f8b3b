/*
 * Small tests from which a history query is put together. A wish that is null or undefined lets
 * everything pass, while 0 is a real limit. `readTime` prepares time limits for `isBetween`.
 */
import { GraphQLError } from 'graphql';
import { dollars, toAmount, type Money } from '../ground/money';

/** What is left out or null doesn't count. */
type Wish<T> = T | null | undefined;

/**
 * Both ends count: with limits 10 and 20, the values 10 and 20 pass.
 */
export function isBetween(value: number, least: Wish<number>, most: Wish<number>): boolean {
  return (least == null || value >= least) && (most == null || value <= most);
}

/**
 * The limits are in the unit that `toAmount` returns, so the cents are converted before comparing.
 */
export function isAmountBetween(cents: number, least: Wish<number>, most: Wish<number>, money = dollars): boolean {
  return isBetween(toAmount(cents, money), least, most);
}

/**
 * A part of nothing but spaces is trimmed to nothing and so fits every text.
 */
export function hasText(text: string, part: Wish<string>): boolean {
  return part == null || text.toLowerCase().includes(part.trim().toLowerCase());
}

export function isInMoney(money: Money, currency: Wish<string>, currencyType: Wish<string>): boolean {
  const isWanted = (wish: Wish<string>, name: string): boolean =>
    wish == null || wish.toUpperCase() === name.toUpperCase();
  return isWanted(currency, money.currency) && isWanted(currencyType, money.currencyType);
}

/** Clients name a time by its milliseconds since the epoch, or in ISO 8601. */
export function readTime(value: unknown): number | null {
  if (value == null) return null;
  // An unreadable string becomes NaN and is refused below.
  const time = typeof value === 'string' ? Date.parse(value) : value;
  if (typeof time !== 'number' || !Number.isFinite(time)) throw new GraphQLError(`Not a time: ${String(value)}`);
  return time;
}
