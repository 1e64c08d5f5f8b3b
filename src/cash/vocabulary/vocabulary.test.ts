import { describe, expect, it } from 'vitest';
import type { QuickJoinParticipation } from '../../core/model/cashState';
import type { PoolTable } from '../../core/rooms/quickJoinPool';
import {
  getAvailableCashFunds,
  getRoomCurrencyPrecision,
  isSameCashAmount,
  toExactAmount,
  toMinorUnits,
} from './cashAmounts';
import { isCashParticipationId, isOffsetTimestamp, isUtcMillisecondTimestamp } from './cashShapes';
import { getReentryBuyInLimits, isReentryOfferActionable, validateQuickJoinBuyIn } from './quickJoinRules';
import { describeQuickJoinReason, describeQuickJoinStatus } from './quickJoinTexts';
import { describeQuoteStatus } from './quoteTexts';
import { formatResetTime } from './resetTime';

const pool: PoolTable = {
  type: 'texas',
  seatingMode: 'pool',
  quickJoinGroupId: 'g',
  quickJoinEnabled: true,
  currency: 'USD',
  currencyType: 'fiat',
  minBuyIn: 2,
  maxBuyIn: 200,
};
const refused: QuickJoinParticipation = {
  requestId: 'r',
  quickJoinGroupId: 'g',
  status: 'failed',
  reason: 'ratholeBuyInRequired',
  requiredBuyIn: 50,
  currency: 'USD',
  normalBuyinResetAt: '2026-01-01T10:00:00Z',
};

describe('amounts', () => {
  it.each([
    [10.299999999999999, 1030, 10.3],
    [0.1 + 0.2, 30, 0.3],
    [10.005, null, null],
    [Number.POSITIVE_INFINITY, null, null],
    ['10', null, null],
  ])('%s in cents', (amount, units, exact) => {
    expect(toMinorUnits(amount, 2)).toBe(units);
    expect(toExactAmount(amount, 2)).toBe(exact);
  });

  it.each([
    [5_000_000.1 + 0.2, 5_000_000.3],
    [10_000, 10_000],
    [4_184.47, 4_184.47],
    [0.1 + 0.2, 0.3],
    [0.1234567890123, null],
  ])('%s of a coin with twelve decimals', (amount, exact) => expect(toExactAmount(amount, 12)).toBe(exact));

  it.each([
    [50_000_000.2 + 0.7, 50_000_000.9, 'SHIB', true],
    [50_000_000.91, 50_000_000.9, 'SHIB', false],
    [0.002, 0.0021, 'BTC', false],
    [10.005, 10.01, 'USD', false],
  ])('%s and %s %s are the same: %s', (one, other, currency, isSame) => {
    expect(isSameCashAmount(one, other, currency)).toBe(isSame);
  });

  it('have the decimals that the table states, else those of its currency', () => {
    const precisions = [0, 19, 2.5].map((currencyPrecision) =>
      getRoomCurrencyPrecision({ currency: 'DOGE', currencyPrecision }),
    );
    expect(precisions).toEqual([0, 6, 6]);
  });

  it('come from the dollar wallet alone', () => {
    expect(getAvailableCashFunds({ currency: ' usd ' }, 0)).toBe(0);
    expect(getAvailableCashFunds({ currency: 'USDT' }, 5)).toBeNull();
    expect(getAvailableCashFunds({ currency: 'USD', tournamentId: 't' }, 5)).toBeNull();
    expect(getAvailableCashFunds({ currency: 'USD' }, -1)).toBeNull();
  });
});

describe('a pool', () => {
  it.each([
    [2, {}, null],
    [0.1 + 2, {}, null],
    [200.01, {}, 'Choose a buy-in between 2 and 200 USD.'],
    [10.005, {}, 'Use no more than 2 decimal places for this currency.'],
    [250, { min: 250, max: 250 }, null],
    [5, { min: 1 }, 'The pool re-entry limits are unavailable. Please check your Quick Join status.'],
  ])('answers a buy-in of %s', (amount, limits, message) => {
    expect(validateQuickJoinBuyIn(pool, amount, limits)).toBe(message);
  });

  it.each([
    [pool, 50, [50, 200]],
    [pool, 250, [250, 250]],
    [{ ...pool, type: 'aof', minBuyIn: 5, maxBuyIn: 5 }, 12, [12, 12]],
    [{ ...pool, quickJoinEnabled: false }, 50, null],
  ])('asks for more after a recent exit', (table, requiredBuyIn, range) => {
    const limits = getReentryBuyInLimits(table, { ...refused, requiredBuyIn });
    expect(limits && [limits.min, limits.max]).toEqual(range);
  });

  it('offers a re-entry only when nothing else is open', () => {
    expect(isReentryOfferActionable(refused)).toBe(true);
    const leaving = { ...refused, leaveIntentId: 'l' };
    expect(isReentryOfferActionable(leaving)).toBe(false);
    expect(isReentryOfferActionable({ ...leaving, finalLeaveConfirmed: true })).toBe(true);
  });
});

it('puts a quick join into words', () => {
  expect(describeQuickJoinReason('seatUnavailable')).toBe('seat Unavailable');
  expect(describeQuickJoinReason('pool_closed')).toBe('pool closed');
  const cancelled: QuickJoinParticipation = { ...refused, status: 'queued', cancelRequested: true };
  expect(describeQuickJoinStatus(cancelled)).toBe('Cancelling Quick Join…');
  expect(describeQuickJoinStatus(refused)).toBe(
    'Quick Join failed: This pool requires a higher re-entry buy-in based on your previous exit stack.' +
      ` Required buy-in: 50 USD. Normal buy-in limits reset at ${formatResetTime('2026-01-01T10:00:00Z')}.`,
  );
  expect(describeQuoteStatus({ status: 'unavailable' })).toMatch(/^Current entry terms are unavailable/);
  expect(describeQuoteStatus({ status: 'idle', reason: 'admissionPending' })).toBe('');
});

it('tells ids and timestamps by their form', () => {
  expect(isCashParticipationId('0a'.repeat(32))).toBe(true);
  expect(isCashParticipationId('0A'.repeat(32))).toBe(false);
  expect(isOffsetTimestamp('2026-01-01T10:00:00+02:00')).toBe(true);
  expect(isUtcMillisecondTimestamp('2026-02-30T10:00:00.000Z')).toBe(false);
});
