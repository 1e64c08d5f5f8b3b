/*
 * Builds the reply to a question about joining a pool. Both ids are checked first; only if they
 * pass does the caller's callback run, and what it returns, terms or the name of a refusal,
 * decides the shape of the reply. The status of a refusal comes from one table, from which the
 * type of its names is derived too.
 */
import type { QuickJoinEntryTerms, QuickJoinQuoteResult, QuickJoinQuoteStatus } from '../../src/protocol/quickJoin';
import { toIsoTime } from '../ground/clock';

const QUERY_ID = /^[A-Za-z0-9._:-]{1,96}$/;
/**
 * Must begin with a letter or digit, unlike a query id: "-elm" fails here and passes above.
 */
const POOL_ID = /^[A-Za-z0-9][A-Za-z0-9._:-]{0,95}$/;

/** Why a pool names no terms: it stays so, it may change, or the question was asked too soon. */
const quoteRefusals = {
  poolNotFound: 'blocked',
  poolDisabled: 'blocked',
  accessDenied: 'blocked',
  alreadyOwned: 'blocked',
  cashRecoveryRequired: 'blocked',
  ratholePayoutPending: 'blocked',
  poolRecoveryRequired: 'blocked',
  serverStopping: 'unavailable',
  poolUnavailable: 'unavailable',
  configurationChanged: 'unavailable',
  cashRecoveryUnavailable: 'unavailable',
  ratholeUnavailable: 'unavailable',
  quoteUnavailable: 'unavailable',
  quoteBusy: 'busy',
  rateLimited: 'busy',
} as const satisfies Record<string, QuickJoinQuoteStatus>;

export type QuoteRefusal = keyof typeof quoteRefusals;

interface QuoteQuestion {
  readonly queryId: string;
  readonly quickJoinGroupId: string;
}

export interface QuoteHead {
  readonly serverBootId: string;
  readonly now: number;
}

/** `answer`: looks for the terms only once the question is sound. */
export function quote(
  { queryId, quickJoinGroupId }: QuoteQuestion,
  { serverBootId, now }: QuoteHead,
  answer: () => QuickJoinEntryTerms | QuoteRefusal,
): QuickJoinQuoteResult {
  const head = { version: 1, serverBootId, quotedAt: toIsoTime(now) } as const;
  const ids = {
    queryId: QUERY_ID.test(queryId) ? queryId : null,
    quickJoinGroupId: POOL_ID.test(quickJoinGroupId) ? quickJoinGroupId : null,
  };
  // The id that failed goes back as null, the other as it came.
  if (!ids.queryId || !ids.quickJoinGroupId) {
    return { ...head, ...ids, status: 'invalidRequest', reason: 'invalidRequest' };
  }
  const result = answer();
  if (typeof result !== 'string') return { ...head, ...ids, status: 'ok', terms: result };
  const status = quoteRefusals[result];
  // Spreading false adds nothing, so rateLimited carries a retryAfterMs of 1000 and poolDisabled
  // has no such field.
  return { ...head, ...ids, status, reason: result, ...(status === 'busy' && { retryAfterMs: 1000 }) };
}
