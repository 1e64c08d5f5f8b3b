import type { QuickJoinEntryTerms } from '../../src/protocol/quickJoin';
import { toIsoTime } from '../clock';
import { toDollars } from '../money';
import type { TableSettings } from '../tables/TableSettings';

/** Who has left a pool with more than anybody may bring must come back with as much, for a while. */
export interface ReentryRule {
  /** Cents. */
  readonly requiredBuyIn: number;
  /** Milliseconds since the epoch. */
  readonly endsAt: number;
}

export function describeTerms({ minBuyIn, maxBuyIn }: TableSettings, rule: ReentryRule | null): QuickJoinEntryTerms {
  const least = rule?.requiredBuyIn ?? minBuyIn;
  return {
    normalMinBuyIn: toDollars(minBuyIn),
    normalMaxBuyIn: toDollars(maxBuyIn),
    minBuyIn: toDollars(least),
    maxBuyIn: toDollars(Math.max(maxBuyIn, least)),
    currency: 'USD',
    currencyPrecision: 2,
    amountStep: 0.01,
    ratholeProtected: rule !== null,
    ...(rule && { requiredBuyIn: toDollars(least), normalBuyinResetAt: toIsoTime(rule.endsAt) }),
  };
}
