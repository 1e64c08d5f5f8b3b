import type { QuickJoinEntryTerms } from '../../src/protocol/quickJoin';
import { toIsoTime } from '../ground/clock';
import { toDollars } from '../ground/money';
import type { TableSettings } from '../tables/TableSettings';

export interface PoolExit {
  /** Cents. */
  readonly stack: number;
  /** Milliseconds since the epoch. */
  readonly leftAt: number;
}

export interface ReentryRule {
  readonly now: number;
  /** For so long who has left with more than anybody may bring must come back with as much. */
  readonly protectionMs: number;
}

/** For what the pool of these tables takes a player in. */
export function getEntryTerms(
  { minBuyIn, maxBuyIn }: TableSettings,
  lastExit: PoolExit | null,
  { now, protectionMs }: ReentryRule,
): QuickJoinEntryTerms {
  const normal = {
    normalMinBuyIn: toDollars(minBuyIn),
    normalMaxBuyIn: toDollars(maxBuyIn),
    currency: 'USD',
    currencyPrecision: 2,
    amountStep: 0.01,
  } as const;
  const resetAt = (lastExit?.leftAt ?? 0) + protectionMs;
  if (!lastExit || lastExit.stack <= maxBuyIn || resetAt <= now) {
    return { ...normal, minBuyIn: normal.normalMinBuyIn, maxBuyIn: normal.normalMaxBuyIn, ratholeProtected: false };
  }
  const requiredBuyIn = toDollars(lastExit.stack);
  return {
    ...normal,
    minBuyIn: requiredBuyIn,
    maxBuyIn: requiredBuyIn,
    ratholeProtected: true,
    requiredBuyIn,
    normalBuyinResetAt: toIsoTime(resetAt),
  };
}
