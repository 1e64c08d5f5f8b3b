import type { QuickJoinParticipation } from '../../core/model/cashState';
import { isQuickJoinPoolRoom, type PoolTable } from '../../core/rooms/quickJoinPool';
import { withCurrencyCode } from '../../figures/money';
import { formatPlainNumber } from '../../figures/numbers';
import { setApart } from '../../i18n/setApart';
import { t } from '../../i18n/textFiles';
import { getRoomCurrencyPrecision, isSameCurrency, toExactAmount } from './cashAmounts';
import { isCashRequestId, isOffsetTimestamp } from './cashShapes';

export interface ReentryBuyInLimits {
  min: number;
  max: number;
  requiredBuyIn: number;
  normalBuyinResetAt: string;
  currency: string;
  requestId: string;
}

const GROUP_ID_LENGTH = 96;
const finalStatuses: readonly string[] = ['cancelled', 'failed', 'idle'];

type Participation = QuickJoinParticipation | null | undefined;

/** Whether the request still holds its pool, or may hold it. */
export function isQuickJoinParticipationActive(participation: Participation): boolean {
  if (!participation) return false;
  return participation.reconciliationRequired === true || !finalStatuses.includes(participation.status);
}

/** The pool has refused the buy-in, and would take the player back for a higher one. */
export function isReentryOffer(participation: QuickJoinParticipation): boolean {
  const { status, reason, reconciliationRequired } = participation;
  return status === 'failed' && reason === 'ratholeBuyInRequired' && !reconciliationRequired;
}

/** Whether the player may be offered the higher buy-in that the pool asks after a recent exit. */
export function isReentryOfferActionable(participation: Participation): boolean {
  if (!participation || !isCashRequestId(participation.requestId)) return false;
  const groupId = participation.quickJoinGroupId;
  if (typeof groupId !== 'string' || groupId.trim() === '' || groupId.length > GROUP_ID_LENGTH) return false;
  if (participation.status !== 'failed' || participation.reason !== 'ratholeBuyInRequired') return false;
  return !hasOpenQuestion(participation) && !hasOpenLeave(participation);
}

export function isOfferDismissed(participation: QuickJoinParticipation): boolean {
  return participation.reentryOfferDismissed === true && isReentryOfferActionable(participation);
}

function hasOpenQuestion(participation: QuickJoinParticipation): boolean {
  return Boolean(
    participation.persistenceError ||
    participation.reconciliationRequired ||
    participation.missingFromInventory ||
    participation.ownershipConflict ||
    participation.cancelRequested ||
    participation.unresolvedPreviousRequestId !== undefined ||
    participation.unclassifiedRecoveryRoomId !== undefined ||
    participation.unresolvedRequestIds?.length,
  );
}

function hasOpenLeave(participation: QuickJoinParticipation): boolean {
  if (participation.finalLeaveConfirmed) return false;
  return Boolean(participation.leaveIntentId || participation.leaveIntentRequestId || participation.leaveIntentRoomId);
}

export function getReentryBuyInLimits(table: PoolTable, participation: Participation): ReentryBuyInLimits | null {
  if (!participation || participation.status !== 'failed' || participation.reconciliationRequired) return null;
  if (participation.reason !== 'ratholeBuyInRequired') return null;
  if (!isQuickJoinPoolRoom(table) || participation.quickJoinGroupId !== table.quickJoinGroupId) return null;
  if (!table.currency || !isSameCurrency(participation.currency, table.currency)) return null;

  const { currency } = table;
  const { requestId, requiredBuyIn, normalBuyinResetAt } = participation;
  if (!isFiniteNumber(requiredBuyIn) || requiredBuyIn <= 0 || !isOffsetTimestamp(normalBuyinResetAt)) return null;
  const normal = readBuyInLimits(table);
  if (!normal) return null;

  const min = Math.max(normal.min, requiredBuyIn);
  const hasFixedBuyIn = table.type === 'aof' || normal.min === normal.max;
  // The required amount may lie above what the table normally takes.
  const max = hasFixedBuyIn ? min : Math.max(normal.max, min);
  if (validateQuickJoinBuyIn(table, requiredBuyIn, { min, max }) !== null) return null;
  return { min, max, requiredBuyIn, normalBuyinResetAt, currency, requestId };
}

/** The reason why a pool refuses the amount, or null when it takes it. */
export function validateQuickJoinBuyIn(
  table: PoolTable,
  amount: unknown,
  limits: { min?: number; max?: number } = {},
): string | null {
  if (!isQuickJoinPoolRoom(table) || table.quickJoinEnabled !== true) return t('Cash:rules.unavailable');
  const normal = readBuyInLimits(table);
  if (!normal) return t('Cash:rules.limitsUnavailable');

  const min = limits.min ?? normal.min;
  const max = limits.max ?? normal.max;
  if (!isFiniteNumber(min) || !isFiniteNumber(max) || min < normal.min || max < min) {
    return t('Cash:rules.reentryLimitsUnavailable');
  }
  if (!isFiniteNumber(amount) || amount <= 0 || amount < min || amount > max) {
    return explainRefusedBuyIn({ min, max }, table.currency);
  }
  const precision = getRoomCurrencyPrecision(table);
  return toExactAmount(amount, precision) === null ? describeTooManyDecimals(precision) : null;
}

/** "Choose a buy-in between 2 and 200 USD." */
export function explainRefusedBuyIn({ min, max }: { min: number; max: number }, currency?: string): string {
  const highest = withCurrencyCode(formatPlainNumber(max), currency);
  return t('Cash:rules.range', { min: setApart(formatPlainNumber(min)), max: highest });
}

function describeTooManyDecimals(precision: number): string {
  return t('Cash:rules.tooManyDecimals', { decimals: precision });
}

function readBuyInLimits(table: PoolTable): { min: number; max: number } | null {
  const { minBuyIn: min, maxBuyIn: max } = table;
  return isFiniteNumber(min) && isFiniteNumber(max) && min >= 0 && max >= min ? { min, max } : null;
}

function isFiniteNumber(value: unknown): value is number {
  return typeof value === 'number' && Number.isFinite(value);
}
