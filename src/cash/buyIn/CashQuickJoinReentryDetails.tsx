/*
 * Shows which buy-in a pool demands after a recent exit, and when its normal one applies again.
 * The figures come from the participation state rather than from a live quote, so they can be
 * shown even without a listed room. The room serves only to format the amount.
 */
import type { QuickJoinParticipation } from '../../core/model/cashState';
import { withCurrencyCode } from '../../figures/money';
import { formatPlainNumber } from '../../figures/numbers';
import { t, useLoadedTexts } from '../../i18n';
import { getRoomCurrencyPrecision, isSameCurrency } from '../vocabulary/cashAmounts';
import styles from './CashQuickJoinReentryDetails.module.css';
import { ResetTime } from './ResetTime';
import { formatRoomAmount } from './roomAmounts';
import type { PoolRoom } from './stakes';

interface CashQuickJoinReentryDetailsProps {
  /** Absent when the pool is no longer listed. */
  room?: PoolRoom;
  state: QuickJoinParticipation;
}

/** For what the pool takes the player back after a recent exit. */
export function CashQuickJoinReentryDetails({ room, state }: CashQuickJoinReentryDetailsProps) {
  useLoadedTexts('Cash');
  const { currency = '', requiredBuyIn, normalBuyinResetAt } = state;
  // The room's precision fits only its own currency. If the room is absent or the currencies
  // differ, the amount is formatted without it, as digits cut for another currency could misstate
  // the sum.
  const amount =
    room && isSameCurrency(room.currency, currency)
      ? formatRoomAmount(requiredBuyIn, getRoomCurrencyPrecision(room))
      : formatLoneAmount(requiredBuyIn);
  return (
    <section className={styles.details} aria-label={t('Cash:reentry.requirement')}>
      <p>{t('Cash:reentry.fromServer')}</p>
      <p className={styles.required}>{t('Cash:reentry.required', { amount: withCurrencyCode(amount, currency) })}</p>
      <p>
        <ResetTime textKey="Cash:reentry.normalReset" time={normalBuyinResetAt} withYear />
      </p>
    </section>
  );
}

/**
 * Zero is a real amount and is formatted; only undefined, NaN and the infinities become the
 * "unavailable" text.
 */
function formatLoneAmount(amount: number | undefined): string {
  return amount !== undefined && Number.isFinite(amount) ? formatPlainNumber(amount) : t('Cash:buyIn.unavailable');
}
