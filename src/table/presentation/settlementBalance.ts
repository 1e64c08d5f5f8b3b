import { toFiniteNumber } from '../../protocol/values';

/** Stacks that differ by less are the same stack. */
const BALANCE_TOLERANCE = 1e-9;

export interface Settlement {
  /** The stack when the hand was decided. */
  frozenBalance?: number | null;
  /** The stack in the latest snapshot, which may or may not hold the win already. */
  authoritativeBalance?: number | null;
  winAmount?: number | null;
  balanceAfterSettlement?: number | null;
  /** The latest snapshot still shows the hand. */
  isCanonicalHand: boolean;
  canonicalWinnerPublished: boolean;
  canonicalPotTotal: number;
}

/** The stack that a seat shows while its winner is shown, or null when nothing is known. */
export function resolveSettlementDisplayBalance(settlement: Settlement): number | null {
  const balanceAfterSettlement = toAmount(settlement.balanceAfterSettlement);
  if (balanceAfterSettlement !== null) return balanceAfterSettlement;

  const frozen = toAmount(settlement.frozenBalance);
  const authoritative = toAmount(settlement.authoritativeBalance);
  const winAmount = toAmount(settlement.winAmount) ?? 0;
  if (winAmount === 0) return authoritative ?? frozen;
  if (frozen === null) return authoritative;

  const isPaidOut =
    settlement.canonicalWinnerPublished ||
    settlement.canonicalPotTotal === 0 ||
    (authoritative !== null && Math.abs(frozen - authoritative) > BALANCE_TOLERANCE);
  return settlement.isCanonicalHand && isPaidOut && authoritative !== null ? authoritative : frozen + winAmount;
}

function toAmount(value: unknown): number | null {
  const amount = toFiniteNumber(value);
  return amount !== null && amount >= 0 ? amount : null;
}
