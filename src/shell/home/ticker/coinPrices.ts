import { formatDollarsAndCents } from '../../../figures/money';
import { isRecord, toRecord } from '../../../protocol/values';

export const shownCoins = ['BTC', 'ETH'] as const;

export type Coin = (typeof shownCoins)[number];

export interface CoinPrice {
  /** As it is shown. */
  price: string;
  /** Which way it has moved last. */
  delta: 'up' | 'down';
}

export const PRICE_TOPIC = 'crypto-exchange';
const QUOTE_CURRENCY = 'USD';

/** What an event of the price feed says. Null when it speaks of something else, or names no price. */
export function readCoinPrice(topic: unknown, content: unknown): { coin: Coin; price: CoinPrice } | null {
  if (topic !== PRICE_TOPIC || !isRecord(content)) return null;
  const { exchangeBaseCurrency, exchangeCurrency, value, valueChange } = toRecord(content.data);
  const coin = shownCoins.find((symbol) => symbol === exchangeCurrency);
  const amount = readNumber(value);
  if (!coin || exchangeBaseCurrency !== QUOTE_CURRENCY || !Number.isFinite(amount)) return null;
  return { coin, price: { price: formatDollarsAndCents(amount), delta: readNumber(valueChange) >= 0 ? 'up' : 'down' } };
}

/** Also of a text that goes on behind its number. */
function readNumber(value: unknown): number {
  return typeof value === 'number' || typeof value === 'string' ? Number.parseFloat(String(value)) : Number.NaN;
}
