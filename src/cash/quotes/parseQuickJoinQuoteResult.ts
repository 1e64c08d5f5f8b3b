/*
 * Turns an untyped quote answer into a frozen, typed result, or into null as soon as a check
 * fails. The fields that both kinds of answer share are checked first; the status then sends the
 * data on to the terms of an offer or to the reason of a refusal. Results are built from the
 * checked fields alone, so an unknown extra field is dropped, while a known field in the wrong
 * kind of answer makes the whole answer null.
 */
import type { QuickJoinEntryTerms, QuickJoinQuoteResult, QuickJoinQuoteStatus } from '../../protocol/quickJoin';
import { isRecord, type JsonRecord } from '../../protocol/values';
import { isCentAmount } from '../vocabulary/cashAmounts';
import { isCashQueryId, isUtcMillisecondTimestamp } from '../vocabulary/cashShapes';
import { QUOTE_REASONS_BY_STATUS } from '../vocabulary/quoteTexts';

/**
 * From 1 to 96 characters: a letter or digit first, then up to 95 more, which may include dots,
 * underscores, colons and hyphens.
 */
const POOL_ID = /^[A-Za-z0-9][A-Za-z0-9._:-]{0,95}$/;
const BOOT_ID_LENGTH = 256;
const RETRY_AFTER_MS = 1_000;

type Heading = Pick<
  QuickJoinQuoteResult,
  'version' | 'serverBootId' | 'queryId' | 'quickJoinGroupId' | 'quotedAt' | 'status'
>;

export function isQuotePoolId(value: unknown): value is string {
  return typeof value === 'string' && POOL_ID.test(value);
}

/**
 * The server's answer with exactly the fields that it may have. Null for anything else: a player approves an amount on
 * its word, so nothing in it is guessed or mended.
 */
export function parseQuickJoinQuoteResult(data: unknown): QuickJoinQuoteResult | null {
  if (!isRecord(data)) return null;
  const heading = readHeading(data);
  if (!heading) return null;
  return heading.status === 'ok' ? readOffer(heading, data) : readRefusal(heading, data);
}

function readHeading(data: JsonRecord): Heading | null {
  const { version, serverBootId, queryId, quickJoinGroupId, quotedAt, status } = data;
  if (version !== 1 || !isQuoteStatus(status) || !isUtcMillisecondTimestamp(quotedAt)) return null;
  if (typeof serverBootId !== 'string' || serverBootId === '' || serverBootId.length > BOOT_ID_LENGTH) return null;

  // Null ids pass for this status alone. An absent pool id is undefined, not null, and is still
  // refused.
  const mayBeNameless = status === 'invalidRequest';
  if (!isCashQueryId(queryId) && !(queryId === null && mayBeNameless)) return null;
  if (!isQuotePoolId(quickJoinGroupId) && !(quickJoinGroupId === null && mayBeNameless)) return null;
  return { version, serverBootId, queryId, quickJoinGroupId, quotedAt, status };
}

function isQuoteStatus(value: unknown): value is QuickJoinQuoteStatus {
  // Object.hasOwn keeps inherited names such as 'toString' from passing as a status, which the
  // `in` operator would let through.
  return typeof value === 'string' && Object.hasOwn(QUOTE_REASONS_BY_STATUS, value);
}

function readRefusal(heading: Heading, data: JsonRecord): QuickJoinQuoteResult | null {
  const { reason } = data;
  const reasons: readonly string[] = QUOTE_REASONS_BY_STATUS[heading.status];
  const isKnown = typeof reason === 'string' && reasons.includes(reason);
  if (!isKnown || 'terms' in data) return null;
  // The delay belongs to 'busy' alone. The test is for the key, so even an undefined retryAfterMs
  // spoils another refusal.
  if (heading.status !== 'busy') return 'retryAfterMs' in data ? null : Object.freeze({ ...heading, reason });
  if (data.retryAfterMs !== RETRY_AFTER_MS) return null;
  return Object.freeze({ ...heading, reason, retryAfterMs: RETRY_AFTER_MS });
}

function readOffer(heading: Heading, data: JsonRecord): QuickJoinQuoteResult | null {
  if ('reason' in data || 'retryAfterMs' in data || !isRecord(data.terms)) return null;
  const terms = readTerms(data.terms);
  return terms && Object.freeze({ ...heading, terms });
}

function readTerms(data: JsonRecord): QuickJoinEntryTerms | null {
  const { normalMinBuyIn, normalMaxBuyIn, minBuyIn, maxBuyIn, currency, currencyPrecision, amountStep } = data;
  if (currency !== 'USD' || currencyPrecision !== 2 || amountStep !== 0.01) return null;
  if (!isCentAmount(normalMinBuyIn) || !isCentAmount(normalMaxBuyIn) || normalMaxBuyIn < normalMinBuyIn) return null;
  if (!isCentAmount(minBuyIn) || minBuyIn < normalMinBuyIn) return null;
  // A raised minimum may pass the normal maximum and then lifts it: with normal limits of 40 to
  // 100, a minBuyIn of 150 needs a maxBuyIn of 150, while a minBuyIn of 60 leaves it at 100.
  if (!isCentAmount(maxBuyIn) || maxBuyIn !== Math.max(normalMaxBuyIn, minBuyIn)) return null;

  const money = { currency, currencyPrecision, amountStep } as const;
  const amounts = { normalMinBuyIn, normalMaxBuyIn, minBuyIn, maxBuyIn, ...money };
  const { ratholeProtected, requiredBuyIn, normalBuyinResetAt } = data;
  if (ratholeProtected === true) {
    // Protection must really raise the minimum, and requiredBuyIn must repeat that raised amount;
    // equal minimums are refused here.
    const isRaised = minBuyIn > normalMinBuyIn && requiredBuyIn === minBuyIn;
    if (!isRaised || !isUtcMillisecondTimestamp(normalBuyinResetAt)) return null;
    return Object.freeze({ ...amounts, ratholeProtected, requiredBuyIn: minBuyIn, normalBuyinResetAt });
  }
  const isNormal = ratholeProtected === false && minBuyIn === normalMinBuyIn && maxBuyIn === normalMaxBuyIn;
  if (!isNormal || 'requiredBuyIn' in data || 'normalBuyinResetAt' in data) return null;
  return Object.freeze({ ...amounts, ratholeProtected });
}
